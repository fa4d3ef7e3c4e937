/*
 * Turns one QuestionSet into either a numbered chat message or a form schema, with the fixed
 * wording taken from texts in the language of the set. Both put the style first, then the content
 * questions, then the interactions; the form adds a free note. A chat reply is left to the
 * assistant to interpret, whereas the form brings its own read, which turns the entered values
 * back into the parts of a DesignChoice.
 */
import { designStyles } from '../../design-kit/directions/design-options.ts';
import type { DesignChoice } from './design-session.ts';
import type { QuestionLanguage, QuestionSet } from './question-sets.ts';

// The same questions twice: as a message in the chat, and as a form where the client has them.

interface QuestionTexts {
  readonly opening: string;
  readonly closing: string;
  readonly style: string;
  readonly styles: Readonly<Record<DesignChoice['style'], string>>;
  readonly interactions: string;
  readonly form: string;
  readonly note: string;
}

/**
 * The chat shows the styles in the order of designStyles, and askNext in design-session.ts tells
 * the assistant that A is safe, B individual and C auto. A new order there has to be made in both
 * places.
 */
const texts: Readonly<Record<QuestionLanguage, QuestionTexts>> = {
  en: {
    opening:
      'Before I design, a few quick questions (reply with the letters or in your own words):',
    closing: 'I start designing once you have answered; add anything else you want.',
    style: 'Design style',
    styles: {
      safe: 'Safe: the built-in themes and layouts of Tarnwick first; tidy and common',
      individual: 'Individual: the AI designs freely; more distinctive, depends on the AI',
      auto: 'You decide (treated as Safe)',
    },
    interactions: 'Which interactions? (pick any)',
    form: 'Choose the design style and answer a few questions; the design starts when you submit.',
    note: 'Anything else (optional)',
  },
  zh: {
    opening: '开始设计前，请先回答几个问题（回复字母或直接写想法都可以）：',
    closing: '回答后我就开始设计；还有别的要求也可以一起写上。',
    style: '设计风格',
    styles: {
      safe: '稳妥：内置主题与布局优先（Tarnwick 内置），整齐、常见',
      individual: '个性：AI 自由发挥，更有特色，效果取决于 AI 的能力',
      auto: '你来决定（按稳妥处理）',
    },
    interactions: '需要哪些交互？（可多选）',
    form: '开始设计前请选择设计风格并回答几个问题，提交后开始设计。',
    note: '其他要求（可不填）',
  },
};

export function designQuestionsMessage({ lang, content, interactions }: QuestionSet): string {
  const { opening, closing, ...asked } = texts[lang];
  const questions = [
    { question: asked.style, options: designStyles.map((style) => asked.styles[style]) },
    ...content,
    { question: asked.interactions, options: interactions },
  ];
  // Letters start again at A for each question: 65 + 0 is A and 65 + 3 is D. The scheme holds for
  // up to 26 options.
  const lines = questions.flatMap(({ question, options }, index) => [
    `${index + 1}. ${question}`,
    ...options.map((option, letter) => `   ${String.fromCharCode(65 + letter)}. ${option}`),
  ]);
  return [opening, '', ...lines, '', closing].join('\n');
}

export type FormContent = Readonly<Record<string, unknown>>;

export interface ClientForm {
  readonly message: string;
  readonly requestedSchema: {
    readonly type: 'object';
    readonly properties: Readonly<Record<string, object>>;
    readonly required?: readonly string[];
  };
}

export interface DesignForm extends ClientForm {
  read(content: FormContent): Pick<DesignChoice, 'style' | 'answers' | 'interactions'>;
}

export function designQuestionsForm({ lang, content, interactions }: QuestionSet): DesignForm {
  const { form, style, styles, note } = texts[lang];
  // Keys go by position, so two content questions become q1 and q2, and four interactions i1 to
  // i4. The schema and read share these arrays, which is what ties an entered value to its
  // question.
  const questionKeys = content.map((_, index) => `q${index + 1}`);
  const interactionKeys = interactions.map((_, index) => `i${index + 1}`);
  return {
    message: form,
    requestedSchema: {
      type: 'object',
      properties: {
        style: {
          type: 'string',
          title: style,
          enum: designStyles,
          enumNames: designStyles.map((name) => styles[name]),
          default: 'safe',
        },
        ...Object.fromEntries(
          content.map(({ question, options }, index) => [
            questionKeys[index],
            { type: 'string', title: question, enum: options },
          ]),
        ),
        ...Object.fromEntries(
          interactions.map((title, index) => [
            interactionKeys[index],
            { type: 'boolean', title, default: false },
          ]),
        ),
        note: { type: 'string', title: note, maxLength: 200 },
      },
      required: ['style'],
    },
    // Content comes from the client, so nothing in it is taken for granted: an unknown style
    // becomes safe, blank or non-string answers are dropped, and only a real true ticks an
    // interaction. With q1 'A list', q2 missing, note ' large digits ' and i2 true, the answers
    // are ['A list', 'large digits'] and the interactions hold the second title, not its key.
    read: (given) => ({
      style: designStyles.find((name) => name === given.style) ?? 'safe',
      answers: [...questionKeys, 'note'].map((key) => textOf(given[key])).filter(Boolean),
      interactions: interactions.filter((_, index) => given[interactionKeys[index] ?? ''] === true),
    }),
  };
}

const textOf = (value: unknown) => (typeof value === 'string' ? value.trim() : '');
