import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type {
  PreviewLayout,
  PreviewRect,
  PreviewStatus,
} from '../../../bridge/preview-operations.ts';
import type { Size } from '../../../model/geometry/box.ts';
import { useDesign } from '../../state/use-design.ts';
import { useLiveCanvas } from '../live-canvas.ts';

/** What the host's live preview has told the page. */
export interface DevicePreview {
  readonly status: PreviewStatus['status'];
  /** Why the last build failed. */
  readonly error?: string;
  readonly cause?: Extract<PreviewStatus, { status: 'error' }>['cause'];
  /** The picture lacks something that the user has changed. */
  readonly isBehind: boolean;
  /** The last frame, which a new canvas element shows at once. */
  readonly picture?: ImageData;
  readonly layout: PreviewLayout;
  /** Where LVGL has put the widgets, by their ids. */
  readonly rects: ReadonlyMap<string, PreviewRect>;
}

const noRects: DevicePreview['rects'] = new Map();

/** What only some statuses tell. */
export const noNews = { error: undefined, cause: undefined, isBehind: false } as const;

const noPreview: DevicePreview = {
  ...noNews,
  status: 'idle',
  picture: undefined,
  layout: { width: 0, height: 0, marginLeft: 0, marginTop: 0 },
  rects: noRects,
};

export const devicePreview = createStore<DevicePreview>(() => noPreview);

export const resetDevicePreview = () => devicePreview.setState(noPreview);

export const useDevicePreview = <Selected>(
  selector: (preview: DevicePreview) => Selected,
): Selected => useStore(devicePreview, selector);

/** How large a widget is drawn, by its id. Empty while the page draws the design. */
export function useDrawnSizes(): ReadonlyMap<string, Size> {
  const rects = useDevicePreview((preview) => preview.rects);
  const isDevice = useIsDevicePreview();
  // What the pointer pulls at is as large as the user has made it.
  const isGesture = useLiveCanvas((live) => live.gesture !== null);
  return isDevice && !isGesture ? rects : noRects;
}

/** Components are always drawn by the page. */
export const useIsDevicePreview = () =>
  useDesign((state) => state.canvasRenderer === 'dll' && state.activeComponentId === null);
