import type { ThemeValue } from '../../../model/lvgl/theme-style-tables.ts';
import type { StyleChange, StyleValue } from '../../../model/styles/style-change.ts';
import type { ProfileStyle } from '../../../model/styles/style-parts.ts';
import { isStylePropApplicable } from '../../../model/styles/style-rules.ts';
import { styleValue } from '../../../model/styles/style-value.ts';
import { partThemeOfState, partThemeValue } from '../../preview/styles/part-theme.ts';
import {
  resetStyleKeys,
  type StylePatch,
  type StylePlace,
  upsertStyleValues,
} from './style-edits.ts';

export interface StyledWidget {
  readonly widgetType: string;
  readonly styleChanges: readonly StyleChange[];
  /** What a component gives to the widget; its instance changes that. */
  readonly baseStyleChanges?: readonly StyleChange[];
  readonly versionId: string | undefined;
  /** The display measure that the theme's sizes depend on. */
  readonly resolution: number;
  readonly profileStyle?: ProfileStyle;
}

/** Answers what one part of a widget looks like in one state, and what of that is its own. */
export class StyleView {
  constructor(
    readonly widget: StyledWidget,
    readonly place: StylePlace,
  ) {}

  applies(property: string): boolean {
    const { widgetType, profileStyle } = this.widget;
    return isStylePropApplicable(widgetType, property, this.place.part, profileStyle);
  }

  own(property: string): StyleValue | undefined {
    return this.#set(property, this.place.state);
  }

  /**
   * What shows once the widget has no value of its own. As in LVGL, what the theme does in this
   * state goes before what the widget has by default.
   */
  inherited(property: string): ThemeValue | undefined {
    const { state } = this.place;
    const { widgetType, baseStyleChanges = [] } = this.widget;
    const place = { ...this.place, type: widgetType };
    return (
      this.#set(property, state, baseStyleChanges) ??
      partThemeOfState(place, this.widget)[property] ??
      (state === 'default' ? undefined : this.#set(property, 'default')) ??
      partThemeValue(property, place, this.widget)
    );
  }

  value(property: string): ThemeValue | undefined {
    return this.own(property) ?? this.inherited(property);
  }

  /** The value, unless an older project has something else there. */
  number(property: string, otherwise = 0): number {
    const value = this.value(property);
    return typeof value === 'number' ? value : otherwise;
  }

  /** The widget's changes with these values, as far as they apply, and without others. */
  edited(values: StylePatch, without: readonly string[] = []): readonly StyleChange[] {
    const { styleChanges, baseStyleChanges } = this.widget;
    const applicable = Object.entries(values).filter(([property]) => this.applies(property));
    const kept = resetStyleKeys(styleChanges, without, this.place, baseStyleChanges);
    return upsertStyleValues(kept, Object.fromEntries(applicable), this.place);
  }

  #set(property: string, state: string, changes = this.widget.styleChanges) {
    return styleValue(changes, this.place.part, state, property);
  }
}
