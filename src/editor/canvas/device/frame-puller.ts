import type { PreviewFrame } from '../../../bridge/preview-operations.ts';
import { hostApi } from '../../state/host-api.ts';
import { devicePreview } from './device-preview.ts';

const pullMs = 33;

export interface FramePuller {
  /** Fetches what was drawn since, at the next chance. */
  requestFrame(): void;
  stop(): void;
}

/** Fetches the frames of the live preview, one at a time. */
export function pullFrames(): FramePuller {
  let animationFrame = 0;
  let isPulling = false;
  let isStopped = false;

  const pull = async () => {
    animationFrame = 0;
    isPulling = true;
    let isFresh = false;
    try {
      const frame = await hostApi()?.previewGetFrame();
      if (frame && 'buffer' in frame) {
        const picture = await pictureOf(frame);
        if (!isStopped) showPicture(frame, picture);
        isFresh = true;
      }
    } catch {
      // The host tells of a failure by the preview's status.
    }
    isPulling = false;
    // Something moves.
    if (isFresh && !isStopped) requestFrame();
  };
  const requestFrame = () => {
    // The host answers as soon as something is drawn.
    if (!isPulling) animationFrame ||= requestAnimationFrame(pull);
  };
  const interval = setInterval(requestFrame, pullMs);
  return {
    requestFrame,
    stop() {
      isStopped = true;
      clearInterval(interval);
      cancelAnimationFrame(animationFrame);
    },
  };
}

type DrawnFrame = Extract<PreviewFrame, { readonly buffer: Uint8Array }>;

async function pictureOf({ buffer, width, height }: DrawnFrame): Promise<ImageData> {
  // The stream of a blob comes by way of another process, which takes longer than all the rest.
  const { body } = new Response(buffer as Uint8Array<ArrayBuffer>);
  const pixels = body?.pipeThrough(new DecompressionStream('deflate'));
  const bytes = await new Response(pixels).arrayBuffer();
  return new ImageData(new Uint8ClampedArray(bytes), width, height);
}

function showPicture({ width, height, marginLeft, marginTop }: DrawnFrame, picture: ImageData) {
  const { layout } = devicePreview.getState();
  const isSameLayout =
    layout.width === width &&
    layout.height === height &&
    layout.marginLeft === marginLeft &&
    layout.marginTop === marginTop;
  devicePreview.setState({
    picture,
    ...(!isSameLayout && { layout: { width, height, marginLeft, marginTop } }),
  });
}
