import type { CSSProperties } from 'react';
import { profileIdOf } from '../../../model/lvgl/versions.ts';
import { colorWithOpa } from '../styles/css-colors.ts';

/** A text's colour. LVGL 8 applies an opacity twice to letters, and once to lines under them. */
export function seeThroughText(
  color: unknown,
  opa = 255,
  versionId: string | undefined,
): CSSProperties {
  const letterOpa = profileIdOf(versionId) === 'v8' ? (opa * opa) / 255 : opa;
  return {
    color: colorWithOpa(color, letterOpa),
    textDecorationColor: colorWithOpa(color, opa),
  };
}
