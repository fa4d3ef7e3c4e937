import type { GeneratedFile } from '../../bridge/codegen-operations.ts';
import type { LvglProfileId } from '../../model/lvgl/versions.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import type { HeapCosts } from './heap-costs.ts';
import type { ImageEncoder } from './images/image-encoder.ts';
import type { LvglTarget } from './lvgl-target.ts';
import type { LivePreview } from './preview/live-preview.ts';

/** What is made for a project by its LVGL major. */
export interface LvglProfile {
  readonly id: LvglProfileId;
  readonly target: LvglTarget;
  readonly images: ImageEncoder;
  readonly memory: LvglMemory;
  readonly buildScaffold: (options: ScaffoldOptions) => Scaffold;
  /** The program that shows the user interface in a window. */
  readonly buildSimulatorMainC: (displayWidth: number, displayHeight: number) => string;
  /** The simulator's CMakeLists.txt. */
  readonly buildSimulatorCMake: (options: SimulatorCMakeOptions) => string;
  readonly preview: LivePreview;
}

/** What LVGL keeps its objects in. */
interface LvglMemory {
  /** When the project says nothing else. */
  readonly defaultKb: number;
  readonly costs: HeapCosts;
  readonly layers: LayerMemory;
  /** Compressed images may be files as well. Those of LVGL 8 never are. */
  readonly unpacksFiles: boolean;
  /** How many images stay unpacked. */
  readonly keptImages: (project: ProjectDocument) => number;
}

/** Some widgets are drawn on a layer of their own first, which the memory has to hold as long. */
export interface LayerMemory {
  /** What a widget takes that is zoomed or turned. */
  readonly bytesPerPixel: (colorDepth: number) => number;
  /** Others are drawn in strips, which take no more. */
  readonly stripBytes: number;
}

interface SimulatorCMakeOptions {
  readonly projectName: string;
  readonly colorDepth: number;
}

export interface ScaffoldOptions {
  /** The project's folder has the same name. */
  readonly projectName: string;
  readonly projectData: ProjectDocument;
  /** LVGL's own lv_conf_template.h of the project's version; empty without LVGL's sources. */
  readonly lvConfTemplate: string;
}

/** What a new project begins with, so that it can be built before its first generation. */
export interface Scaffold {
  readonly dirs: readonly string[];
  readonly files: readonly GeneratedFile[];
  /** Written only where they are missing. */
  readonly customFiles: readonly GeneratedFile[];
}
