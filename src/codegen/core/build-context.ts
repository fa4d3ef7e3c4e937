import type { GeneratedFile } from '../../bridge/codegen-operations.ts';
import type { LvglVersionInfo } from '../../model/lvgl/versions.ts';
import type { UiIdTable } from '../../model/object-ids/ui-id-table.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { ImageSettingsMap } from '../../model/resources/image-settings.ts';
import type { VectorFontPlan } from './fonts/vector/vector-font-plan.ts';
import type { Size } from './images/image-names.ts';
import type { LvglTarget } from './lvgl-target.ts';

/** All that the code of a project is made from. Nothing else is read, and nothing written. */
export interface BuildInputs {
  readonly project: ProjectDocument;
  readonly images: ConvertedImages;
  readonly fonts: ConvertedFonts;
  /** LVGL's own lv_conf_template.h of the project's version; empty without LVGL's sources. */
  readonly lvConfTemplate: string;
  /** What stands under custom/, where the user writes. */
  readonly customFiles: readonly GeneratedFile[];
  /** The language in which the product starts. */
  readonly initialLanguage?: string;
  /** For the live preview, which also takes a design whose names clash. */
  readonly isPreview: boolean;
}

/** What code is made from, with what every file needs of it. */
export interface BuildContext extends BuildInputs {
  readonly version: LvglVersionInfo;
  readonly target: LvglTarget;
  /** The project before the translations of blank texts were typed. */
  readonly stored: ProjectDocument;
  readonly ids: UiIdTable;
  /** The C constants of the translation keys that have texts. Bound to others, a text stays as it is. */
  readonly textKeys: ReadonlyMap<string, string>;
  /** The parameter of each function that the user wrote for events, timers and animations. */
  readonly functionParameters: ReadonlyMap<string, string>;
  /**
   * The project without the widgets that this LVGL can't make, and the events that it never sends.
   * The pointers of such widgets stay NULL, so code that runs later (events, timers, changes of
   * language) is made from here.
   */
  readonly created: ProjectDocument;
  /** Absent without vector fonts, and while nobody knows yet who uses them. */
  readonly vectorFonts?: VectorFontPlan;
  /** Where code finds the loaded ones, as C. Only for the code of screens. */
  readonly loadedFonts?: string;
  /** Only for the code of components, which many instances run: what one keeps is in its struct. */
  readonly isComponent?: boolean;
  /** The current language, as C. Only for code that runs after it has changed. */
  readonly language?: string;
}

/** The images of the design, by their path below assets/images. */
export interface ConvertedImages {
  readonly files: readonly GeneratedFile[];
  /** C symbols. A copy that was fitted to a widget stands under its `sizedImageKey`. */
  readonly imageNameByPath: ReadonlyMap<string, string>;
  /** C symbols of the copies that fill the display. */
  readonly screenBackgroundImageNameByPath: ReadonlyMap<string, string>;
  /** Where the product finds the images that aren't compiled in, by their C symbol. */
  readonly filePathBySymbol: ReadonlyMap<string, string>;
  /** The sizes of the same images, which have no descriptor that could tell them. */
  readonly fileImageSizeBySymbol: ReadonlyMap<string, Size>;
  readonly imageSettings: ImageSettingsMap;
  /** Some image can only be read by the decoder that the project then gets. */
  readonly usedCompression: boolean;
  /** Some image stays a file of this kind, which LVGL reads while the product runs. */
  readonly usesFilePng: boolean;
  readonly usesFileBmp: boolean;
  readonly usesFileJpg: boolean;
}

export interface ConvertedFonts {
  /** C symbols by `fontRequestKey`, for typographies by their reference. */
  readonly fontNameByKey: ReadonlyMap<string, string>;
  readonly defaultFontCName?: string;
  /** Some font has more than LVGL can count with its short numbers. */
  readonly hasLargeFont?: boolean;
  /** Widgets with characters that LVGL's own font lacks, such as Chinese. */
  readonly cjkWidgetIds: ReadonlySet<string>;
}

export const noImages: ConvertedImages = {
  files: [],
  imageNameByPath: new Map(),
  screenBackgroundImageNameByPath: new Map(),
  filePathBySymbol: new Map(),
  fileImageSizeBySymbol: new Map(),
  imageSettings: {},
  usedCompression: false,
  usesFilePng: false,
  usesFileBmp: false,
  usesFileJpg: false,
};

export const noFonts: ConvertedFonts = { fontNameByKey: new Map(), cjkWidgetIds: new Set() };
