import type { GeneratedFile } from '../../bridge/codegen-operations.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import type { BuildContext } from './build-context.ts';
import type { TextList } from './languages/list-text-setters.ts';
import type { TextToSet } from './languages/text-setters.ts';
import type { TemplateRenderer } from './templates/template-renderer.ts';

/**
 * What generated code for one LVGL major has of its own. Projects, and the code around this
 * record, speak of everything by its LVGL 8 name.
 */
export interface LvglTarget {
  readonly templates: TemplateRenderer;
  /** The files of a project, in the order in which they are listed. */
  readonly files: readonly FileMaker[];
  /** What a function or a constant of LVGL 8 is called here. */
  readonly lv: (name: string) => string;
  /** A text of C for LVGL 8, as this LVGL takes it. */
  readonly lvText: (text: string) => string;
  /** The name of a style property, as `lv` gives it. Absent: there is no such any more. */
  readonly styleProp: (property: string) => string | undefined;
  readonly flags: FlagCode;
  readonly keyboard: KeyboardCode;
  readonly messageBox: MessageBoxCode;
  /** The members that hold the pixels of a canvas in a struct. */
  readonly canvasBuffer: (name: string, w: number, h: number) => string[];
  /** The first statements of `ui_init`. */
  readonly startCalls: (uses: StartOptions) => string[];
  readonly traits: LvglTraits;
}

/** Makes one file, or some that belong together. None when the project doesn't need them. */
export type FileMaker = (build: BuildContext) => readonly GeneratedFile[];

interface StartOptions {
  readonly hasImageDecoder: boolean;
  readonly hasVectorFonts: boolean;
}

interface FlagCode {
  /** The statements that set or clear flags such as LV_OBJ_FLAG_HIDDEN on an object. */
  readonly set: (object: string, flags: readonly string[], isSet: boolean) => string[];
  readonly toggleHidden: (object: string) => string[];
}

/** A keyboard lies behind its siblings until a text area needs it. */
interface KeyboardCode {
  readonly moveToFront: (keyboard: string) => string;
  readonly moveToBack: (keyboard: string) => string;
  /** Puts the candidates of the Pinyin input method where they are seen. */
  readonly placeCandidates: (inputMethod: string, keyboard: string) => string[];
}

export interface MessageBoxCode {
  /** The label of its text. */
  readonly text: (messageBox: string) => string;
  /** Replaces that text. */
  readonly setText: (text: TextToSet) => string[];
  readonly styleButtons: (widget: WidgetNode, messageBox: string, build: BuildContext) => string[];
  /** Whether screens have the function that hides one though no close button calls it. */
  readonly alwaysHasHideCallback: boolean;
  /** Gives its buttons their texts anew, which are C. */
  readonly setButtonTexts: (list: TextList, texts: readonly string[]) => string[];
}

/** How this LVGL behaves where generated code has to see to it. Core templates read them as well. */
export interface LvglTraits {
  /** The greatest coordinate. It takes what is beyond for a percentage, or keeps the remainder. */
  readonly maxPixels: number;
  /** LVGL redraws only the new area of an object that is turned or zoomed. */
  readonly leavesTraces: boolean;
  /** The value of an arc has 16 bits, and of a greater number the rest. */
  readonly hasShortArcValues: boolean;
  /** LVGL can't scroll in what is zoomed below 100 %, and ends the product. */
  readonly dividesByZoom: boolean;
  /** How many callbacks an object gets. LVGL 8 has room for 63 and needs some for itself. */
  readonly maxCallbacks: number;
  /** LVGL tells of a new value when keys or its buttons change a spinbox. */
  readonly tellsSpinboxValue: boolean;
  /** LVGL forgets to free the x values of charts. */
  readonly leaksXValues: boolean;
  /** With keys it looks for the checked button of a matrix, whether or not there is one. */
  readonly seeksCheckedButton: boolean;
  /** The Pinyin input method leaves its arrays, and writes even when there is no text area. */
  readonly overrunsPinyin: boolean;
  /** LVGL keeps the pointer to the title of a menu page, and frees it with the page. */
  readonly ownsMenuTitles: boolean;
  /** A label that ends with dots goes by the height of its last text when it gets a new one. */
  readonly dotsByOldHeight: boolean;
  /** LVGL reads compressed images without our help. */
  readonly unpacksImages: boolean;
  /** The type of an option's place in a list. */
  readonly optionIndexType: string;
  /** The memory for glyphs that a vector font keeps. Absent: LVGL counts them instead. */
  readonly glyphCacheBytes?: number;
  /** The product starts in the language that the translations name, unless another is asked for. */
  readonly hasStartupLanguage: boolean;
  /** Widgets that still work, but of which compilers warn. */
  readonly deprecatedWidgets: readonly string[];
}
