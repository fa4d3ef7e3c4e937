/*
 * Declares the messages that edit a native LVGL canvas and the requests that carry them. A command
 * is a plain object whose `type` decides its other fields, and widgets are named by `widgetId`
 * throughout. Edits go out singly through `sendToLvgl` or, for positions and sizes, many at a
 * time. Pixels come back only in answer to `getLvglFrame`, since no operation here is a
 * subscription.
 */
import type { HostResult } from './host-result.ts';
import type { Kinds } from './operation.ts';

/** One edit of the native canvas. Colours are 0xRRGGBB. */
export type CanvasCommand =
  | { type: 'INIT_CANVAS'; width: number; height: number }
  | { type: 'CREATE_WIDGET'; widgetId: string; widgetType: string; parentId?: string }
  | { type: 'SET_PARENT'; widgetId: string; parentId?: string }
  | { type: 'DELETE_WIDGET' | 'MOVE_FOREGROUND' | 'MOVE_BACKGROUND'; widgetId: string }
  | GeometryCommand
  | PropertyCommand
  | { type: 'MOUSE_EVENT'; x: number; y: number; pressed: boolean }
  | { type: 'CLEAR_SCREEN' | 'STOP' | 'GET_FRAME' }
  | { type: 'BATCH_COMMANDS'; commands: readonly GeometryCommand[] };

/** The commands that may travel in a batch. */
export type GeometryCommand =
  | { type: 'SET_POSITION'; widgetId: string; x: number; y: number }
  | { type: 'SET_SIZE'; widgetId: string; width: number; height: number };

/**
 * Each of these changes one widget. They are kept apart from the geometry commands, so the
 * compiler rejects them in a batch; they have to be sent one by one.
 */
export type PropertyCommand =
  | { type: 'SET_TEXT'; widgetId: string; text: string }
  | { type: 'SET_BG_COLOR' | 'SET_BORDER_COLOR'; widgetId: string; colorArgb: number }
  | { type: 'SET_VALUE'; widgetId: string; value: number }
  | { type: 'SET_RANGE'; widgetId: string; min: number; max: number }
  | { type: 'SET_CHECKED'; widgetId: string; checked: boolean }
  | { type: 'SET_RADIUS'; widgetId: string; radius: number }
  | { type: 'SET_BORDER_WIDTH'; widgetId: string; width: number }
  | { type: 'SET_FONT_SIZE'; widgetId: string; size: number }
  | { type: 'SET_OPACITY'; widgetId: string; opa: number }
  | { type: 'SET_SHADOW'; widgetId: string; width: number; spread: number; colorArgb: number }
  | {
      type: 'SET_PADDING';
      widgetId: string;
      top: number;
      right: number;
      bottom: number;
      left: number;
    }
  /** 0 left, 1 centre, 2 right. */
  | { type: 'SET_TEXT_ALIGN'; widgetId: string; align: number }
  | { type: 'SET_OPTIONS'; widgetId: string; options: string }
  | { type: 'SET_MAP'; widgetId: string; map: string }
  | {
      /**
       * The three share a shape because each carries just a count; `type` alone tells which one is
       * set.
       */
      type: 'SET_COL_COUNT' | 'SET_ROW_COUNT' | 'SET_VISIBLE_ROW_COUNT';
      widgetId: string;
      count: number;
    }
  | { type: 'SET_BRIGHTNESS'; widgetId: string; brightness: number };

/**
 * Taken from the union, nested groups included, so a new command adds its name here by itself.
 */
export type CanvasCommandType = CanvasCommand['type'];

/**
 * A frame of 800 by 480 has 800 * 480 * 4 = 1,536,000 bytes. The browser's ImageData wants red
 * first, so blue and red must change places before the bytes are used there.
 */
export interface CanvasFrame {
  readonly width: number;
  readonly height: number;
  /** 4 bytes a pixel: blue, green, red, alpha. */
  readonly buffer: Uint8Array;
}

export interface NativeWidgetDefinition {
  readonly type: string;
  readonly displayName: string;
  readonly category: string;
  readonly defaultSize: { readonly w: number; readonly h: number };
  readonly props: readonly NativePropDefinition[];
}

export interface NativePropDefinition {
  readonly key: string;
  readonly label: string;
  readonly type: string;
  /**
   * The compiler doesn't tie this to `type`, which is any string; check the value before use.
   */
  readonly defaultValue: string | number | boolean;
  readonly min?: number;
  readonly max?: number;
  readonly options?: readonly string[];
}

export interface CanvasOperations {
  sendToLvgl(command: CanvasCommand): Promise<HostResult>;
  sendBatchToLvgl(commands: readonly GeometryCommand[]): Promise<HostResult>;
  initLvglCanvas(width: number, height: number, lvglVersion: string): Promise<HostResult>;
  getLvglFrame(): Promise<HostResult<CanvasFrame>>;
  stopLvgl(): Promise<HostResult>;
  /**
   * A bare list without `success`, unlike the other answers here, so it has no field for an error.
   */
  getWidgetTypes(): Promise<readonly NativeWidgetDefinition[]>;
}

export const canvasOperations: Kinds<CanvasOperations> = {
  sendToLvgl: 'request',
  sendBatchToLvgl: 'request',
  initLvglCanvas: 'request',
  getLvglFrame: 'request',
  stopLvgl: 'request',
  getWidgetTypes: 'request',
};
