import type { EventBinding } from '../events/event-binding.ts';
import type { TimerDef } from '../timers/timer-def.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';

export interface Screen {
  readonly id: string;
  /** A C identifier: it names the folder and the functions of the screen. */
  readonly name: string;
  /** In drawing order: a later widget covers an earlier one. */
  readonly widgets: readonly WidgetNode[];
  readonly events?: readonly EventBinding[];
  readonly timers?: readonly TimerDef[];
  readonly flags?: readonly string[];
  readonly background?: string;
  /** 0 to 255. Absent reads as 255, yet new screens are stored with 0. */
  readonly backgroundOpacity?: number;
  readonly scrollbarMode?: ScrollbarMode;
  readonly backgroundGradDir?: string;
  readonly backgroundGradColor?: string;
  readonly backgroundGradMainStop?: number;
  readonly backgroundGradStop?: number;
  readonly backgroundGradDither?: string;
  readonly backgroundImage?: string;
  readonly backgroundImageOpacity?: number;
  readonly backgroundImageRecolor?: string;
  readonly backgroundImageRecolorOpacity?: number;
  readonly backgroundImageFillMode?: ImageFillMode;
}

export type ScrollbarMode = 'OFF' | 'ON' | 'ACTIVE' | 'AUTO';
export type ImageFillMode = 'STRETCH' | 'CENTER' | 'TILE';
