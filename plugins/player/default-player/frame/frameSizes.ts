export interface Size {
  width: number;
  height: number;
}

/** In points, or as large as the parent. */
export interface PlayerSize {
  width: number | "100%";
  height: number | "100%";
}

export const defaultAspectRatioHeight = (width: number) => (width / 16) * 9;
export const defaultAspectRatioWidth = (height: number) => (height / 9) * 16;

/** The width beside a sidebar, whose own width is configured in points or percent. */
export function widthBesideSidebar(sidebarWidth: unknown, width: number): number {
  const text = ["string", "number"].includes(typeof sidebarWidth) ? String(sidebarWidth) : "35%";
  const number = Number(text.replace("%", ""));
  if (Number.isNaN(number)) return width * 0.65;
  return text.includes("%") ? width * (1 - number / 100) : width - number;
}

interface FrameOptions {
  /** The size available to the player. */
  area: Size;
  isInlineModal: boolean;
  isDocked: boolean;
  isTabletLandscape: boolean;
  sidebarWidth: unknown;
}

/** The progress bar lies on the lower edge of the picture. */
const ROOM_FOR_BAR = 10;

/** A film with details below or beside it has the aspect ratio of its picture; any other fills its area. */
export function frameSizes(options: FrameOptions): { container: Size; player: Size } {
  const { area, isInlineModal, isDocked, isTabletLandscape, sidebarWidth } = options;
  if (!isInlineModal) return { container: area, player: area };
  if (isDocked) {
    const { height } = area;
    return { container: area, player: { width: defaultAspectRatioWidth(height), height } };
  }
  const width = isTabletLandscape ? widthBesideSidebar(sidebarWidth, area.width) : area.width;
  // A phone that is still in landscape is lower than such a picture.
  const height = Math.min(defaultAspectRatioHeight(width), area.height - ROOM_FOR_BAR);
  return { container: { width, height: height + ROOM_FOR_BAR }, player: { width, height } };
}
