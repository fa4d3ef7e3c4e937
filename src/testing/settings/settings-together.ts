/*
 * Holds settings by widget type in which several fields change at once, as their effect depends on
 * each other.
 */
import { longModes } from '../../model/widgets/shared-props.ts';
import type { WidgetType } from '../../model/widgets/widget-catalogue.ts';
import type { Setting } from './setting.ts';

/**
 * Each of the two texts meets each long mode in a button of 60 by 30, so a short and a long text
 * show what a mode does.
 */
const smallButtons: readonly Setting[] = ['Save', 'A text that is too long'].flatMap((text) =>
  longModes.map((text_mode) => ({
    name: `small, ${text_mode} "${text}"`,
    changes: { w: 60, h: 30, properties: { text, text_mode } },
  })),
);

/** Settings that matter to each other. */
export const settingsTogether: Partial<Record<WidgetType, readonly Setting[]>> = {
  lv_btn: smallButtons,
  lv_list: [
    {
      name: 'long texts',
      changes: {
        listItems: [
          { type: 'text', text: 'A text that needs more than a line' },
          { type: 'button', text: 'A button that needs more than a line' },
        ],
      },
    },
  ],
};
