import type { LvglTarget } from '../lvgl-target.ts';
import { renderTemplate } from '../templates/template-renderer.ts';
import cmakeLists from './CMakeLists.txt.hbs?raw';
import { type DiffRuntimeApplicable, diffWithLiveStyles } from './preview-ops.ts';
import { previewStyleProps } from './preview-style-props.ts';

/** How the canvas shows a design as this LVGL draws it. */
export interface LivePreview {
  /** The CMake project of the library that draws it. */
  readonly cmakeLists: string;
  readonly diffRuntimeApplicable: DiffRuntimeApplicable;
}

interface PreviewCMake {
  /** The name of the CMake project. */
  readonly project: string;
  readonly major: number;
  /** By this file LVGL's sources are recognised. */
  readonly header: string;
  readonly notFound: string;
  readonly includeDirs: readonly string[];
  readonly lvConfPath: string;
}

export function livePreview(
  cmake: PreviewCMake,
  target: Pick<LvglTarget, 'styleProp'>,
  numberProps?: readonly string[],
): LivePreview {
  const names = previewStyleProps(target, numberProps).map(({ name }) => name);
  return {
    // Only a build needs it, and the profiles are made when the program starts.
    get cmakeLists() {
      return renderTemplate(cmakeLists, { ...cmake });
    },
    diffRuntimeApplicable: diffWithLiveStyles(new Set(names)),
  };
}
