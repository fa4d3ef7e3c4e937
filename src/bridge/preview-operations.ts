import type { ProjectDocument } from '../model/project/project-document.ts';
import type { HostResult } from './host-result.ts';
import type { Kinds, Unsubscribe } from './operation.ts';

export interface PreviewSyncRequest {
  readonly projectDir: string;
  /** With the edited widgets merged in. */
  readonly project: ProjectDocument;
  readonly screenId?: string;
  /** The language of the texts to show. */
  readonly language?: string;
  /** Another one when own code, images, their settings or fonts have changed on the disk. */
  readonly filesVersion?: number;
}

/** The frame is the display with a band on each side, where widgets that overhang it are drawn. */
export interface PreviewLayout {
  readonly width: number;
  readonly height: number;
  /** Where the display begins in the frame. */
  readonly marginLeft: number;
  readonly marginTop: number;
}

export type PreviewFrame =
  /** 4 bytes a pixel: red, green, blue, alpha. */
  | (PreviewLayout & { readonly seq: number; readonly buffer: Uint8Array })
  /** Nothing was drawn since the last frame. */
  | (PreviewLayout & { readonly seq: number; readonly stale: true });

export interface PreviewRect {
  readonly widgetId: string;
  readonly x: number;
  readonly y: number;
  readonly w: number;
  readonly h: number;
}

/** Sets one style value in the running preview, or takes it back. */
export type PreviewStyle = PreviewStyleTarget &
  (
    | { readonly num: number }
    /** 0xRRGGBB. */
    | { readonly color: number }
    | { readonly remove: true }
  );

export interface PreviewStyleTarget {
  /** Empty for the screen itself. */
  readonly widgetId: string;
  readonly property: string;
  readonly part: string;
  readonly state: string;
}

export type PreviewStatus =
  | { readonly status: 'idle' | 'ready' }
  | {
      readonly status: 'building';
      /** Until then the picture lacks something that the user has changed. */
      readonly isBehind: boolean;
    }
  | {
      readonly status: 'error';
      readonly error: string;
      /** What the project's own code did, if it is to blame. */
      readonly cause?: 'crash' | 'loop';
    };

export interface PreviewOperations {
  /** The answer has a `seq` when the preview had to be built anew. */
  previewSync(request: PreviewSyncRequest): Promise<HostResult<{ seq?: number }>>;
  previewGetFrame(): Promise<PreviewFrame>;
  /** Seen from the display's top left corner. Widgets that the preview doesn't know are left out. */
  previewGetRects(widgetIds: readonly string[]): Promise<readonly PreviewRect[]>;
  /** Seen from the parent. Answers whether it was applied, like the two below. */
  previewSetGeometry(rect: PreviewRect): Promise<boolean>;
  previewSetStyle(style: PreviewStyle): Promise<boolean>;
  previewLoadScreen(screenId: string): Promise<boolean>;
  previewStop(): Promise<HostResult>;
  onPreviewStatus(listener: (status: PreviewStatus) => void): Unsubscribe;
}

export const previewOperations: Kinds<PreviewOperations> = {
  previewSync: 'request',
  previewGetFrame: 'request',
  previewGetRects: 'request',
  previewSetGeometry: 'request',
  previewSetStyle: 'request',
  previewLoadScreen: 'request',
  previewStop: 'request',
  onPreviewStatus: 'subscription',
};
