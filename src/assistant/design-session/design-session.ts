/*
 * Holds the state of the talk about a design: the question that waits for an answer, the last
 * choice of the user and whether a form is open. A first design_start without a style creates a
 * question with an askId; a second one with style, askId and userReply turns it into the
 * remembered choice. Later calls get that choice back until it has gone unused for thirty minutes.
 * Results carry a next text that tells the assistant what to do.
 */
import { nowMs } from '../../base/clock.ts';
import { newId } from '../../base/ids.ts';
import type { designStyles } from '../../design-kit/directions/design-options.ts';
import { failed, type ToolResult } from '../calls/tool-result.ts';
import type { ArgsOf } from '../catalogue/catalogue.ts';
import {
  type DesignForm,
  designQuestionsForm,
  designQuestionsMessage,
} from './design-questions.ts';
import { pickQuestionSet, type QuestionSet } from './question-sets.ts';

export type DesignStartArgs = ArgsOf<'design_start'>;

/** What the user wants of the screens that come next. */
export interface DesignChoice {
  readonly style: (typeof designStyles)[number];
  readonly answers: readonly string[];
  readonly interactions: readonly string[];
  /**
   * The request the answers were given for; handle compares it with later ones.
   */
  readonly request?: string;
  readonly via: 'form' | 'chat';
}

const rememberedMs = 30 * 60_000;

/** Asks the user before an assistant designs, and remembers the answer while it does. */
export class DesignSession {
  /**
   * Stays here after it has expired, as only current() looks at the age. Read it through
   * current(), not directly.
   */
  #choice?: DesignChoice;
  #lastUse = 0;
  /**
   * One question at most can be answered, whether it was put in the chat or in a form.
   */
  #pending?: { readonly id: string; readonly set: QuestionSet };
  #formOpen = false;

  isOpen(): boolean {
    return this.current() !== undefined;
  }

  current(): DesignChoice | undefined {
    // The limit itself is outside: after 1,799,999 ms the choice still holds, after 1,800,000 ms
    // it doesn't.
    return nowMs() - this.#lastUse < rememberedMs ? this.#choice : undefined;
  }

  /** The answer is remembered from now on. */
  touch(): void {
    // The age isn't checked here, so touching after the limit makes an old choice current again.
    // handle touches only once current() has returned a choice.
    this.#lastUse = nowMs();
  }

  /** Nothing while another form waits for its answer. */
  openForm(
    args: DesignStartArgs,
  ): { readonly askId: string; readonly form: DesignForm } | undefined {
    if (this.#formOpen) return undefined;
    // No await stands between the check and this line, so two calls can't both get a form.
    this.#formOpen = true;
    const { id, set } = this.#ask(args);
    return { askId: id, form: designQuestionsForm(set) };
  }

  closeForm(): void {
    this.#formOpen = false;
  }

  /** What design_start answers. */
  handle(args: DesignStartArgs): ToolResult {
    // The style tells the two calls apart: with one, the call brings an answer, and force has no
    // effect.
    if (args.style) return this.#answer(args, args.style);
    const choice = args.force ? undefined : this.current();
    if (choice) {
      this.touch();
      const again = 'The user already answered in this session: do not ask again. ';
      const { request } = choice;
      // Compared as exact text. For another request the empty list leaves the old interactions out
      // of the next step, though the data still shows them.
      return request === args.request
        ? answered('already-started', choice, again)
        : answered('already-started', choice, again + ofOtherRequest(request), []);
    }
    const { id, set } = this.#ask(args);
    return {
      ok: true,
      data: { status: 'ask-user', askId: id, message: designQuestionsMessage(set), next: askNext },
    };
  }

  /** A new question takes the place of one without an answer. */
  #ask(args: DesignStartArgs) {
    this.#pending = { id: newId().slice(0, 8), set: pickQuestionSet(args) };
    return this.#pending;
  }

  #answer(args: DesignStartArgs, style: DesignChoice['style']): ToolResult {
    const { askId, answers = [], interactions = [], request, userReply } = args;
    if (!askId) {
      return failed(
        'precondition-failed',
        'The user has not been asked yet.',
        'Call design_start without style first, show its message to the user and wait for the reply.',
      );
    }
    // With nothing pending every askId fails here, including one that has already been used.
    if (askId !== this.#pending?.id) {
      return failed(
        'invalid-argument',
        `Unknown or outdated askId "${askId}".`,
        'Call design_start without style to ask the user again.',
      );
    }
    // The question stays pending after this failure, so the call can be repeated with the same
    // askId. The form flow passes a fixed text to get through this check.
    if (!userReply?.trim()) {
      return failed(
        'invalid-argument',
        'userReply is missing.',
        "Pass the user's reply word for word; ask the user if they have not replied yet.",
      );
    }
    const via = this.#formOpen ? 'form' : 'chat';
    this.#choice = { style, answers, interactions, request, via };
    // An askId is good for one answer.
    this.#pending = undefined;
    this.touch();
    return answered('started', this.#choice);
  }
}

const askNext =
  'Show "message" to the user exactly as written (you may translate it into the user\'s language), then END YOUR TURN and wait for the reply. Do not answer the questions yourself, do not guess, and do not call any design tool before the user has replied. After the reply call design_start again with this askId, style (A = "safe", B = "individual", C = "auto"), answers, interactions and userReply (the user\'s own words).';

/** The style holds for every screen, while what the user said of one may not suit the next. */
const ofOtherRequest = (request = '') =>
  `The style holds for this request too; answers and interactions were given for "${request}", so follow them only where they fit. `;

/** `wanted`: the interactions that this screen is to have. */
function answered(
  status: string,
  choice: DesignChoice,
  before = '',
  wanted = choice.interactions,
): ToolResult {
  const { style, answers, interactions } = choice;
  const next = before + designNextStep(style, wanted);
  return { ok: true, data: { status, style, answers, interactions, next } };
}

function designNextStep(
  style: DesignChoice['style'],
  interactions: DesignChoice['interactions'],
): string {
  // Auto takes the safe road here, as the question promised the user, but the choice keeps 'auto'
  // as its style.
  const road =
    style === 'individual'
      ? 'Individual style: call design_options with mode "brief", then lay the screen out yourself with ops_apply and the small parts from pattern_list mode "free"; avoid the ready-made blocks.'
      : 'Safe style: call design_options (mode "ready"), pick a direction and run its calls with the user\'s real content.';
  // Two interactions 'a' and 'b' end the sentence with ": a; b"; an empty list adds nothing, so
  // that only the general request to wire the buttons is left.
  const wanted =
    interactions.length > 0
      ? ` - at least the interactions the user asked for: ${interactions.join('; ')}`
      : '';
  return `${road} Wire every button with widget_set_events${wanted}. Finish with design_autofix and design_lint (no warnings, no dead-control left), and tell the user which style you used and that they can ask for the other one.`;
}
