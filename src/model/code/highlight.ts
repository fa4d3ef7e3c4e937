/** A stretch of one line. The texts of all tokens, joined, are the line. */
export interface CodeToken {
  readonly text: string;
  readonly color: string;
}

/** Plain text has one colour, however long it is. */
export type CodeLanguage = 'c' | 'json' | 'plain';

export type CodeColors = Readonly<
  Record<
    | 'comment'
    | 'string'
    | 'preproc'
    | 'keyword'
    | 'type'
    | 'func'
    | 'number'
    | 'key'
    | 'jsonBool'
    | 'punct'
    | 'default',
    string
  >
>;

export interface HighlightedLine {
  readonly text: string;
  readonly tokens: readonly CodeToken[];
  /** At least as many digits of the font are as wide as this line. */
  readonly columns: number;
  /** A block comment goes on from the line before. */
  readonly startsInComment: boolean;
  readonly endsInComment: boolean;
}

export function codeLanguageOf(fileName: string): CodeLanguage {
  return fileName.endsWith('.json') ? 'json' : 'c';
}

export function highlightC(text: string, colors: CodeColors): readonly (readonly CodeToken[])[] {
  return highlightLines(text.split('\n'), 'c', colors).map(({ tokens }) => tokens);
}

/** Colours a text that is edited: each call takes over what the one before has made. */
export function createHighlighter() {
  let last: { language: CodeLanguage; colors: CodeColors; lines: readonly HighlightedLine[] };
  return (text: string, language: CodeLanguage, colors: CodeColors) => {
    const isSameKind = last?.language === language && last.colors === colors;
    const before = isSameKind ? last.lines : [];
    last = { language, colors, lines: highlightLines(text.split('\n'), language, colors, before) };
    return last.lines;
  };
}

/**
 * The lines of a text with their colours. What was made of the text before an edit is taken over
 * wherever the edit changed nothing, so that typing stays quick in a long file.
 */
export function highlightLines(
  lines: readonly string[],
  language: CodeLanguage,
  colors: CodeColors,
  before: readonly HighlightedLine[] = [],
): readonly HighlightedLine[] {
  const shift = before.length - lines.length;
  let isInComment = false;
  return lines.map((text, index) => {
    const startsInComment = isInComment;
    // Above the edit a line has kept its place, below it the place from the end.
    const known =
      sameLine(before[index], text, startsInComment) ??
      sameLine(before[index + shift], text, startsInComment);
    const line = known ?? {
      ...highlightLine(text, startsInComment, language, colors),
      text,
      columns: columnsOf(text),
      startsInComment,
    };
    isInComment = line.endsInComment;
    return line;
  });
}

function sameLine(
  line: HighlightedLine | undefined,
  text: string,
  startsInComment: boolean,
): HighlightedLine | undefined {
  return line?.text === text && line.startsInComment === startsInComment ? line : undefined;
}

function highlightLine(
  text: string,
  startsInComment: boolean,
  language: CodeLanguage,
  colors: CodeColors,
): Pick<HighlightedLine, 'tokens' | 'endsInComment'> {
  if (language === 'plain') {
    return { tokens: text ? [{ text, color: colors.default }] : [], endsInComment: false };
  }
  if (language === 'json') {
    const tokens = [...text.matchAll(jsonToken)].map((match) => jsonTokenOf(match, colors));
    return { tokens, endsInComment: false };
  }
  const commentEnd = startsInComment ? text.indexOf('*/') + 2 : 0;
  if (startsInComment && commentEnd < 2) {
    const tokens = text ? [{ text, color: colors.comment }] : [];
    return { tokens, endsInComment: true };
  }
  const tokens: CodeToken[] = [];
  if (startsInComment) tokens.push({ text: text.slice(0, commentEnd), color: colors.comment });
  let endsInComment = false;
  for (const match of text.slice(commentEnd).matchAll(cToken)) {
    tokens.push(...cTokensOf(match, colors));
    const [, comment] = match;
    endsInComment = comment !== undefined && isOpenComment(comment);
  }
  return { tokens, endsInComment };
}

/** Tabs reach up to the eighth column, and letters of other scripts may take two. */
function columnsOf(text: string): number {
  if (/^[ -~]*$/.test(text)) return text.length;
  return [...text].reduce((sum, char) => sum + (char === '\t' ? 8 : char > '~' ? 2 : 1), 0);
}

const cKeywords = new Set(
  (
    'if else for while do switch case break continue return goto default sizeof typedef struct ' +
    'union enum const static extern volatile register inline NULL true false void int char float ' +
    'double long short unsigned signed bool'
  ).split(' '),
);

const cToken = new RegExp(
  [
    /(\/\*.*?(?:\*\/|$)|\/\/.*)/, // a comment
    /("(?:[^"\\]+|\\.?)*"?|'(?:[^'\\]+|\\.?)*'?)/,
    /(#[A-Za-z_]*)(?:([ \t]+)(<[^>]*>))?/, // a directive, with the file that it includes
    /(\d[\dA-Fa-fxX_.uUlL]*)/,
    /([A-Za-z_]\w*)(?=([ \t]*\()?)/, // a word, and whether it is called
    /./,
  ]
    .map(({ source }) => source)
    .join('|'),
  'gsu',
);

function cTokensOf(match: RegExpExecArray, colors: CodeColors): CodeToken[] {
  const [text, comment, string, directive, blanks, path, number, word, call] = match;
  if (comment) return [{ text, color: colors.comment }];
  if (string) return [{ text, color: colors.string }];
  if (directive && blanks && path) {
    return [
      { text: directive, color: colors.preproc },
      { text: blanks, color: colors.default },
      { text: path, color: colors.string },
    ];
  }
  if (directive) return [{ text, color: colors.preproc }];
  if (number) return [{ text, color: colors.number }];
  if (!word) return [{ text, color: colors.default }];
  if (cKeywords.has(word)) return [{ text, color: colors.keyword }];
  if (call) return [{ text, color: colors.func }];
  return [{ text, color: /_[tT]$/.test(word) ? colors.type : colors.default }];
}

/** The slash that opens a comment doesn't close it. */
const isOpenComment = (text: string): boolean =>
  text.startsWith('/*') && (text.length < 4 || !text.endsWith('*/'));

const jsonToken =
  /("(?:[^"\\]+|\\.?)*"?)(?=([ \t]*:)?)|([-\d][\d.eE+-]*)|(true|false|null)(?![a-z])|[a-z]+|(.)/gsu;

function jsonTokenOf(match: RegExpExecArray, colors: CodeColors): CodeToken {
  const [text, string, colon, number, literal, punctuation] = match;
  if (string) return { text, color: colon ? colors.key : colors.string };
  if (number) return { text, color: colors.number };
  if (literal) return { text, color: colors.jsonBool };
  return { text, color: punctuation ? colors.punct : colors.default };
}
