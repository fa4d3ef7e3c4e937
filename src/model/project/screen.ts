import { eventBinding } from '../events/event-binding.ts';
import { timerDef } from '../timers/timer-def.ts';
import { widgetTree } from '../widgets/widget-node.ts';
import {
  listById,
  listOf,
  number,
  oneOf,
  record,
  required,
  text,
  type ValueOf,
} from './record-kinds.ts';

export type Screen = ValueOf<typeof screen>;
export type ScrollbarMode = NonNullable<Screen['scrollbarMode']>;
export type ImageFillMode = NonNullable<Screen['backgroundImageFillMode']>;

export const screen = record({
  id: required(text, ''),
  /** A C identifier: it names the folder and the functions of the screen. */
  name: required(text, ''),
  /** In drawing order: a later widget covers an earlier one. */
  widgets: required(widgetTree, []),
  events: listById(eventBinding),
  timers: listById(timerDef),
  flags: listOf(text),
  background: text,
  /** 0 to 255. Absent reads as 255, yet new screens are stored with 0. */
  backgroundOpacity: number,
  scrollbarMode: oneOf('OFF', 'ON', 'ACTIVE', 'AUTO'),
  backgroundGradDir: text,
  backgroundGradColor: text,
  backgroundGradMainStop: number,
  backgroundGradStop: number,
  backgroundGradDither: text,
  backgroundImage: text,
  backgroundImageOpacity: number,
  backgroundImageRecolor: text,
  backgroundImageRecolorOpacity: number,
  backgroundImageFillMode: oneOf('STRETCH', 'CENTER', 'TILE'),
});
