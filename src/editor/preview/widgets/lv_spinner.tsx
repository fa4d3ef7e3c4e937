/*
 * Draws a spinner as two SVG circles, a still track below a dashed indicator that turns without
 * end. The room inside the padding sets the radius of both.
 */
import { propsOf } from '../../../model/widgets/props-of.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';

export function SpinnerPreview({ widget, look }: PreviewProps) {
  const pads = look.pads();
  const innerSide = Math.min(widget.w - pads.left - pads.right, widget.h - pads.top - pads.bottom);
  const radius = Math.max(innerSide / 2, smallestRadius);
  const { speed, arc_length: arcLength } = propsOf(widget, 'lv_spinner');
  const turnMs = Math.max(100, speed);
  const degrees = Math.min(350, Math.max(10, arcLength));

  const track = look.stroke('arc');
  const indicator = look.stroke('arc', 'indicator');
  // A stroke lies half inside and half outside its circle, so half its width comes off to keep the
  // outer edge within the radius.
  const indicatorRadius = Math.max(radius - indicator.strokeWidth / 2, smallestRadius);
  const turn = 2 * Math.PI * indicatorRadius;
  // An arc length of 90 gives a dash of a quarter of the circumference, and the gap takes the
  // rest, so that a single arc shows.
  const dash = (degrees / 360) * turn;
  return (
    <PreviewBox look={look}>
      <svg style={look.placed({ x: pads.left, y: pads.top, w: 2 * radius, h: 2 * radius })}>
        <circle
          cx={radius}
          cy={radius}
          r={Math.max(radius - track.strokeWidth / 2, smallestRadius)}
          {...track}
        />
        <circle
          cx={radius}
          cy={radius}
          r={indicatorRadius}
          {...indicator}
          strokeDasharray={`${dash} ${turn - dash}`}
        >
          <animateTransform
            attributeName="transform"
            type="rotate"
            from={`-90 ${radius} ${radius}`}
            to={`270 ${radius} ${radius}`}
            dur={`${turnMs}ms`}
            repeatCount="indefinite"
          />
        </circle>
      </svg>
    </PreviewBox>
  );
}

/**
 * Keeps radii above 0 where padding or a thick stroke leaves no room.
 */
const smallestRadius = 0.1;
