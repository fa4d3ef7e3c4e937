import type { CSSProperties } from 'react';
import { profilePropDefaults } from '../../../model/lvgl/profiles.ts';
import type { StyleChange } from '../../../model/styles/style-change.ts';
import { partThemeOfState, partThemeStyle } from './part-theme.ts';
import { styleValuesToCss } from './style-css.ts';
import { styleValuesOf } from './style-values.ts';
import { drawnAsCss } from './theme-css.ts';

export interface PartStyleRequest {
  readonly type: string;
  /** Any part but main. */
  readonly part: string;
  readonly state: string;
  /** The widget's own. */
  readonly changes: readonly StyleChange[];
  /** What the part is given before anybody changes it. */
  readonly base?: readonly StyleChange[];
  readonly resolution: number;
  readonly versionId: string | undefined;
}

/** The look of a part: the theme's, then what the widget type sets, then the widget's own. */
export function partStyleCss(request: PartStyleRequest): CSSProperties {
  const { type, part, state, changes, base = [], versionId } = request;
  const ownIn = (state: string) => ({
    ...styleValuesOf(base, part, state),
    ...styleValuesOf(changes, part, state),
  });
  const theme = drawnAsCss(partThemeStyle({ type, part, state: 'default' }, request));
  const isThemed = Object.keys(theme).length > 0;
  const values = {
    ...(isThemed && drawnAsCss(profilePropDefaults(versionId))),
    ...theme,
    ...ownIn('default'),
    ...drawnAsCss(partThemeOfState({ type, part, state }, request)),
    ...ownIn(state),
  };
  return styleValuesToCss(values, versionId);
}
