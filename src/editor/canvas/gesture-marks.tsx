/*
 * Draws what a running canvas gesture leaves in the live store: guide lines, a box with its text,
 * and the selecting rectangle. Both components subscribe to a single slice of that store and draw
 * nothing while it is null, so starting or ending a gesture needs no call to them.
 */
import { markPlace } from './canvas-marks.tsx';
import { useLiveCanvas } from './live-canvas.ts';
import { useDisplaySize } from './use-display-size.ts';

/** What helps to place a widget while it is moved or resized. */
export function GestureMarks() {
  const gesture = useLiveCanvas((live) => live.gesture);
  const { w, h } = useDisplaySize();
  if (!gesture) return null;
  return (
    <div className="mark-layer">
      {gesture.guides.map(({ orientation, position }) => (
        <i
          key={`${orientation} ${position}`}
          className={`mark canvas-guide ${orientation}`}
          style={markPlace(
            orientation === 'vertical'
              ? { x: position, y: 0, w: 0, h }
              : { x: 0, y: position, w, h: 0 },
          )}
        />
      ))}
      <div className="mark gesture-box" style={markPlace(gesture.box)}>
        <span className="canvas-tag">{gesture.text}</span>
      </div>
    </div>
  );
}

/** The rectangle that selects what it covers. */
export function Marquee() {
  const box = useLiveCanvas((live) => live.marquee);
  if (!box) return null;
  // These are already screen pixels in the canvas area, so they go into the style unscaled,
  // without markPlace.
  const { x: left, y: top, w: width, h: height } = box;
  return <i className="canvas-marquee" style={{ left, top, width, height }} />;
}
