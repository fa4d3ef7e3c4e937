/*
 * Holds the prompts and resources offered to clients and turns requests for them into protocol
 * results. Two constant tables describe the entries, while their texts are read from a folder when
 * asked for. A prompt request is looked up, its arguments are checked, and only then is the file
 * read and its placeholders filled. A resource request needs just the lookup and the read. Unknown
 * names, unknown addresses and bad arguments all end in the same kind of error.
 */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { ownValue } from '../base/own-value.ts';
import type { ToolName } from './catalogue/catalogue.ts';

// The texts that clients find besides the tools. They stand in files that come with the application.

export interface McpPrompt {
  /**
   * The key by which getPrompt finds the entry, so it must be unique: the first match wins.
   */
  readonly name: string;
  readonly title: string;
  readonly description: string;
  /**
   * Relative to the folder given to createMcpContent. It is left out of what clients are told.
   */
  readonly file: string;
  /**
   * The keys are the names that clients send and also those between the double braces in the text,
   * so they may hold only letters, digits and underscores. Renaming one means changing the file
   * too.
   */
  readonly args: Readonly<Record<string, PromptArgument>>;
  /** Offered only while a client sees all of them. */
  readonly requiresTools: readonly ToolName[];
}

interface PromptArgument {
  readonly description: string;
  readonly required: boolean;
  /**
   * Counted in UTF-16 units on the value as given, before it is trimmed. A value of exactly this
   * length passes.
   */
  readonly maxLength: number;
  /** Stands in the text when the user has given nothing. */
  readonly fallback?: string;
}

export interface McpResource {
  readonly name: string;
  readonly uri: string;
  readonly title: string;
  readonly description: string;
  readonly file: string;
  readonly mimeType: string;
}

export interface McpContent {
  readonly prompts: readonly McpPrompt[];
  readonly resources: readonly McpResource[];
  /**
   * Takes the file of a table entry, not something a client sent: both callers look the entry up
   * first. Rejects when the file can't be read.
   */
  read(file: string): Promise<string>;
}

/**
 * The tables stand further down as constants, so this can be called only once the module has
 * loaded. The read function doesn't use "this", which lets readResource take it out of the object.
 */
export const createMcpContent = (folder: string): McpContent => ({
  prompts: mcpPrompts,
  resources: mcpResources,
  read: (file) => readFile(join(folder, file), 'utf8'),
});

/** Prompts that lead a client only to tools that it sees. */
export function offeredPrompts(
  { prompts }: Pick<McpContent, 'prompts'>,
  listedTools: ReadonlySet<string>,
): readonly McpPrompt[] {
  // One missing tool hides the prompt: with build_compile and file_read but no project_validate,
  // fix-build-errors is left out. A prompt with an empty list would always be offered.
  return prompts.filter(({ requiresTools }) =>
    requiresTools.every((tool) => listedTools.has(tool)),
  );
}

/**
 * Turns the record of arguments into the list that clients expect, in the order of the table.
 * Length limits, fallbacks and required tools stay here; a prompt without arguments gets an empty
 * list.
 */
export const describePrompt = ({ name, title, description, args }: McpPrompt) => ({
  name,
  title,
  description,
  arguments: Object.entries(args).map(([argument, { description, required }]) => ({
    name: argument,
    description,
    required,
  })),
});

export const describeResource = ({ name, uri, title, description, mimeType }: McpResource) => ({
  name,
  uri,
  title,
  description,
  mimeType,
});

type GivenArguments = Readonly<Record<string, string>>;

/** What a client asked for isn't there. The code is that of the protocol for wrong parameters. */
export class UnknownContent extends Error {
  readonly code = -32602;
}

export interface PromptRequest {
  readonly name: string;
  readonly arguments?: GivenArguments;
}

/** The text of a prompt, with what the user has given for it. */
export async function getPrompt(
  content: Pick<McpContent, 'prompts' | 'read'>,
  { name, arguments: given = {} }: PromptRequest,
) {
  // The match is exact, including upper and lower case.
  const prompt = content.prompts.find((each) => each.name === name);
  if (!prompt) throw new UnknownContent(`Prompt ${name} not found`);
  // Checked before the file is read, so wrong arguments cost no disk access.
  const issue = promptIssue(prompt, given);
  if (issue) throw new UnknownContent(`Invalid arguments for prompt ${name}: ${issue}`);
  const text = fillPromptTemplate(await content.read(prompt.file), promptArguments(prompt, given));
  return { messages: [{ role: 'user' as const, content: { type: 'text' as const, text } }] };
}

/** What is wrong with what a client gives for a prompt. */
function promptIssue({ args }: McpPrompt, given: GivenArguments): string | undefined {
  // Walks the arguments of the prompt, not those given, so extra ones from a client are ignored.
  // Only the first issue is reported.
  for (const [name, { required, maxLength }] of Object.entries(args)) {
    // An argument that is not given counts as empty: refused when required, otherwise fine.
    const value = ownValue(given, name) ?? '';
    if (required && value === '') return `${name} is required`;
    if (value.length > maxLength) return `${name} is longer than ${maxLength} characters`;
  }
  return undefined;
}

/**
 * Gives an entry for every argument of the prompt. The "||" makes blank text count as not given: a
 * screenName of two spaces is trimmed to nothing and becomes "(not specified: use the active
 * screen)". Without a fallback the entry is an empty string.
 */
function promptArguments({ args }: McpPrompt, given: GivenArguments): GivenArguments {
  return Object.fromEntries(
    Object.entries(args).map(([name, { fallback = '' }]) => [
      name,
      ownValue(given, name)?.trim() || fallback,
    ]),
  );
}

/**
 * One pass with a function as replacement: a "$&" in the user's text is inserted as it stands, and
 * braces within that text are not filled in turn. A name without a value keeps its placeholder,
 * while an empty value removes it.
 */
const fillPromptTemplate = (text: string, values: GivenArguments): string =>
  text.replace(/\{\{(\w+)\}\}/g, (placeholder, name) => ownValue(values, name) ?? placeholder);

export async function readResource(
  { resources, read }: Pick<McpContent, 'resources' | 'read'>,
  uri: string,
) {
  const resource = resources.find((each) => each.uri === uri);
  if (!resource) {
    // The message lists the addresses that exist, so that a client can correct itself from the
    // error alone.
    const known = resources.map((each) => each.uri).join(', ');
    throw new UnknownContent(`Resource ${uri} not found. There are ${known}`);
  }
  return { contents: [{ uri, mimeType: resource.mimeType, text: await read(resource.file) }] };
}

/**
 * Each entry must agree with its text file on the argument names. The tool names are checked by
 * the compiler against ToolName, so renaming a tool in the catalogue shows up here.
 */
const mcpPrompts: readonly McpPrompt[] = [
  {
    name: 'design-screen',
    title: 'Design a screen',
    description:
      'Design a screen from a description: design_start asks the user for the style (safe ready-made layouts or individual free design), the content and the interactions; then choose a direction (design_options gives random layouts, or a design brief in brief mode), apply a theme with your own accent, build it from parts and your own widgets, wire the buttons with events, repair it with the auto-fix and check it with the lint and the text description of the canvas, following the embedded-display design guidelines.',
    file: 'prompts/design-screen.md',
    args: {
      description: {
        description:
          'What the screen should contain and do, e.g. "a settings page with a brightness slider and a back button".',
        required: true,
        maxLength: 4000,
      },
      screenName: {
        description: 'Name of the screen to work on. Omit to use the active screen.',
        required: false,
        maxLength: 100,
        fallback: '(not specified: use the active screen)',
      },
    },
    requiresTools: [
      'project_get_info',
      'screen_create',
      'design_start',
      'theme_apply',
      'design_options',
      'pattern_insert',
      'ops_apply',
      'widget_set_events',
      'widget_catalog',
      'design_autofix',
      'design_lint',
      'canvas_describe',
      'project_validate',
    ],
  },
  {
    name: 'fix-build-errors',
    title: 'Fix build errors',
    description:
      'Compile the project and fix the errors in short rounds: read the code around each error, fix design problems in the design, report problems in user code.',
    file: 'prompts/fix-build-errors.md',
    args: {},
    requiresTools: ['build_compile', 'file_read', 'project_validate'],
  },
  {
    name: 'appwizard-to-lvgl',
    title: 'Convert an AppWizard project to LVGL',
    description:
      'Convert an AppWizard (emWin) project into a KZ54 LVGL UI project: inspect it, ask the user whether they have screenshots of the original project, convert it, then compare every converted screen with those screenshots and fix the clear differences. Only offered when the AppWizard conversion plug-in is installed.',
    file: 'prompts/appwizard-to-lvgl.md',
    args: {
      source: {
        description: 'Absolute path of the .AppWizard file, or of the folder that contains it.',
        required: true,
        maxLength: 500,
      },
      outputDir: {
        description:
          'Absolute ASCII-only folder in which the new project folder is created. Omit to be asked.',
        required: false,
        maxLength: 240,
        fallback: '(not specified: ask the user)',
      },
      lvglVersion: {
        description:
          'LVGL version of the new project, for example v8.3.11. Omit to use the default.',
        required: false,
        maxLength: 20,
        fallback: '(not specified: use the default)',
      },
    },
    requiresTools: [
      'appwizard_inspect',
      'appwizard_convert',
      'appwizard_compare_screens',
      'project_open',
      'project_save',
      'project_close',
    ],
  },
];

/**
 * The uri is what readResource compares, character by character, and what it returns with the
 * text.
 */
const mcpResources: readonly McpResource[] = [
  {
    name: 'design-guidelines',
    uri: 'tarnwick://design-guidelines',
    title: 'Design guidelines',
    description:
      'Margins, touch target size, fonts, spacing, navigation and memory budget for screens on small embedded displays.',
    file: 'resources/design-guidelines.md',
    mimeType: 'text/markdown',
  },
  {
    name: 'design-recipes',
    uri: 'tarnwick://design-recipes',
    title: 'Design recipes',
    description:
      'How to approach a screen (direction, theme with your own accent, parts, your own widgets, checks), which parts fit which kind of screen, the LVGL icon codes, rules for widgets you add yourself, and eight complete tool-call sequences (320x240, 480x272, 800x480, a two-screen app, an oven page with your own mode buttons, an engine dial page, a record player from parts, a standby screen) that run as written.',
    file: 'resources/design-recipes.md',
    mimeType: 'text/markdown',
  },
];
