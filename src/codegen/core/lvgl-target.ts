import type { GeneratedFile } from '../../bridge/codegen-operations.ts';
import type { LvglMajor } from '../../model/object-ids/event-codes.ts';
import type { BuildContext } from './build-context.ts';
import type { TemplateRenderer } from './templates/template-renderer.ts';

/**
 * What generated code for one LVGL major has of its own. Projects, and the code around this
 * record, speak of everything by its LVGL 8 name.
 */
export interface LvglTarget {
  readonly major: LvglMajor;
  readonly templates: TemplateRenderer;
  /** The files of a project, in the order in which they are listed. */
  readonly files: readonly FileMaker[];
  /** What a function or a constant of LVGL 8 is called here. */
  readonly lv: (name: string) => string;
  /** The same for a style property. Absent: there is no such any more. */
  readonly styleProp: (property: string) => string | undefined;
  /** The statements that set or clear flags such as LV_OBJ_FLAG_HIDDEN on an object. */
  readonly flagLines: (object: string, flags: readonly string[], isSet: boolean) => string[];
  /** Puts an object behind its siblings. */
  readonly moveToBack: (object: string) => string;
}

/** Makes one file, or some that belong together. None when the project doesn't need them. */
export type FileMaker = (build: BuildContext) => readonly GeneratedFile[];
