import {
  essential,
  listOf,
  newRecord,
  number,
  record,
  required,
  text,
  type ValueOf,
  yesNo,
} from '../project/record-kinds.ts';
import { conversionFields } from '../resources/image-settings.ts';
import { i18nTable } from '../texts/i18n-table.ts';
import { typography } from '../typographies/typography.ts';
import { componentDef } from './component-def.ts';

const texts = required(listOf(text), []);

/** How an image is converted. Where it is stored is the business of each project. */
export type PackagedImageSettings = ValueOf<typeof packagedImageSettings>;

const packagedImageSettings = record(conversionFields);

const packagedFile = {
  path: essential(text),
  /** Empty, with a size of 0, when the file was missing at export. */
  sha256: required(text, ''),
  size: required(number, 0),
};

const packagedImage = record({ ...packagedFile, settings: packagedImageSettings });

/** `bundled` says that the package holds the file. */
const packagedFont = record({ ...packagedFile, bundled: required(yesNo, false) });

const packageDependencies = record({
  images: required(listOf(packagedImage), []),
  fonts: required(listOf(packagedFont), []),
  typographies: texts,
  i18nKeys: texts,
  languages: texts,
  /** Functions that the user wrote and the components call. */
  customFunctions: texts,
});

/** What the export left out because it means nothing in another project. */
const droppedContent = record({
  screenJumpActions: required(number, 0),
  fontStorageSettings: number,
});

const size = record({ width: required(number, 0), height: required(number, 0) });

/** The project that the components come from. */
const packageSource = record({
  projectName: required(text, ''),
  lvglVersion: required(text, ''),
  display: required(size, newRecord(size)),
});

const packagedComponent = record({
  id: required(text, ''),
  name: required(text, ''),
  w: required(number, 0),
  h: required(number, 0),
  widgetTypes: texts,
});

const packageManifest = record({
  /** 1 is the only version so far; a newer program may have written another. */
  formatVersion: essential(number),
  createdWith: text,
  createdAt: required(text, ''),
  source: required(packageSource, newRecord(packageSource)),
  components: essential(listOf(packagedComponent)),
  dependencies: required(packageDependencies, newRecord(packageDependencies)),
  dropped: required(droppedContent, newRecord(droppedContent)),
});

/** Components with all that they need to work in another project, except the resource files. */
export type ComponentPackage = ValueOf<typeof componentPackage>;

const componentPackage = record({
  manifest: essential(packageManifest),
  components: essential(listOf(componentDef)),
  typographies: required(listOf(typography), []),
  i18n: required(i18nTable, { languages: [], entries: [] }),
});

/** Reads what somebody else has written. Nothing for something that is no package at all. */
export function readComponentPackage(stored: unknown): ComponentPackage | undefined {
  return componentPackage(stored, { count: 0 });
}
