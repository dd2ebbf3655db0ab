/*
 * Turns outlines into SVG markup and wraps each in a component that the bar and the menu can
 * colour and size. The small helpers return strings, so shapes are combined by joining them before
 * the factory makes a component. A configured picture can take an icon's place and fills the same
 * 40 by 40 box by default.
 */
import { isApplePlatform } from "@sunvale/host/platform";
import { SvgView } from "@sunvale/rendering/views/SvgView";
import { Image, View } from "react-native";

export interface GlyphProps {
  width?: number;
  height?: number;
  fill?: string;
  opacity?: number;
}

/**
 * The viewBox fixes the grid on which the shapes are placed, so a different width or height scales
 * the drawing without touching its coordinates.
 */
const drawing = (size: number, shapes: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${size} ${size}">${shapes}</svg>`;

/**
 * With the even-odd rule, an outline inside another cuts a hole, as in the shackle of the padlock
 * below.
 */
const path = (outline: string) => `<path fill-rule="evenodd" d="${outline}"/>`;

/**
 * Each place becomes one circle: [12, 20] with radius 2 gives a circle with cx 12, cy 20 and r 2.
 */
const dots = (places: readonly (readonly [x: number, y: number])[], radius: number) =>
  places.map(([x, y]) => `<circle cx="${x}" cy="${y}" r="${radius}"/>`).join("");

/** An icon on a grid of the given size. iOS and Android have different icons for some functions. */
function createGlyph(shapes: string | { ios: string; android: string }, size = 40) {
  // Both markups are built once, when the icon is created, so a render only picks one of the
  // strings.
  const markups =
    typeof shapes === "string"
      ? { ios: drawing(size, shapes), android: drawing(size, shapes) }
      : { ios: drawing(size, shapes.ios), android: drawing(size, shapes.android) };
  return function Glyph({ width = size, height = size, fill = "#000", opacity = 1 }: GlyphProps) {
    const markup = isApplePlatform() ? markups.ios : markups.android;
    return <SvgView fill={fill} height={height} markup={markup} opacity={opacity} width={width} />;
  };
}

export const BackButtonIcon = createGlyph(
  path("M24.3 11.3l1.4 1.4-7.3 7.3 7.3 7.3-1.4 1.4-8.7-8.7z"),
);

export const ForwardButtonIcon = createGlyph(
  path("M15.7 11.3l-1.4 1.4 7.3 7.3-7.3 7.3 1.4 1.4 8.7-8.7z"),
);

export const CloseButtonIcon = createGlyph(
  path(
    "M27.3 11.3L20 18.6l-7.3-7.3-1.4 1.4 7.3 7.3-7.3 7.3 1.4 1.4 7.3-7.3 7.3 7.3 1.4-1.4-7.3-7.3 7.3-7.3z",
  ),
);

/**
 * Drawn on a grid of 12, which is also its default size, to suit the small text of the address.
 */
export const HttpIcon = createGlyph(
  path(
    "M3.5 5V3.5a2.5 2.5 0 0 1 5 0V5H9a1 1 0 0 1 1 1v4a1 1 0 0 1-1 1H3a1 1 0 0 1-1-1V6a1 1 0 0 1 1-1zm1 0h3V3.5a1.5 1.5 0 0 0-3 0z",
  ),
  12,
);

export const MoreButtonIcon = createGlyph({
  ios: dots(
    [
      [12, 20],
      [20, 20],
      [28, 20],
    ],
    2,
  ),
  android: dots(
    [
      [20, 12],
      [20, 20],
      [20, 28],
    ],
    2,
  ),
});

/**
 * The outer arc has radius 8 and the inner one 6, which leaves a ring 2 thick with an arrowhead at
 * its open end.
 */
export const ReloadIcon = createGlyph(
  path("M25.66 14.34A8 8 0 1 0 27.73 22.07L25.8 21.55A6 6 0 1 1 24.24 15.76L21.5 18.5H28V12z"),
);

/**
 * On Android the two bars join the centres of the three dots, so moving a dot means moving its bar
 * as well.
 */
export const ShareButtonIcon = createGlyph({
  ios:
    path("M19 24.5V13.8l-2.6 2.6L15 15l5-5 5 5-1.4 1.4-2.6-2.6v10.7z") +
    path("M12 17h4.5v2H14v10h12V19h-2.5v-2H28v14H12z"),
  android:
    dots(
      [
        [26, 13],
        [14, 20],
        [26, 27],
      ],
      3,
    ) +
    path("M14.4 20.8l12-7-.8-1.6-12 7z") +
    path("M13.6 20.8l12 7 .8-1.6-12-7z"),
});

/**
 * Matches the icons' default size, so replacing an icon with a picture does not shift its
 * neighbours. A smaller picture is centred.
 */
const BOX = { width: 40, height: 40, alignItems: "center", justifyContent: "center" } as const;

/** A configured picture in place of an icon. */
export const CustomIcon = ({
  source,
  width = 40,
  height = 40,
}: {
  source: string;
  width?: number;
  height?: number;
}) => (
  <View style={BOX}>
    <Image fadeDuration={0} source={{ uri: source }} style={{ width, height }} />
  </View>
);
