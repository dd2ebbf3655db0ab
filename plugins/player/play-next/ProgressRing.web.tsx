/*
 * Draws an SVG ring from two circles of the same geometry: a full track, and above it a single
 * dash as long as the circumference, shifted so that only the given percentage shows.
 */
import "./ProgressRing.css";
import type { ProgressRingProps } from "./ringProps";

export function ProgressRing(props: ProgressRingProps) {
  const { size, strokeWidth, color, trackColor, percent, fillIn } = props;
  const center = size / 2;
  // The stroke lies half outside the circle's line: size 40 and stroke 2 give radius 19.
  const radius = (size - strokeWidth) / 2;
  const length = 2 * Math.PI * radius;
  const circle = { cx: center, cy: center, r: radius, strokeWidth };
  return (
    <svg aria-hidden="true" fill="none" height={size} width={size}>
      <circle {...circle} stroke={trackColor} />
      <circle
        {...circle}
        stroke={color}
        strokeDasharray={length}
        style={{
          strokeDashoffset: length * (1 - percent / 100),
          animation: fillIn ? `progress-ring-fill ${fillIn}ms linear forwards` : undefined,
        }}
        transform={`rotate(-90 ${center} ${center})`}
      />
    </svg>
  );
}
