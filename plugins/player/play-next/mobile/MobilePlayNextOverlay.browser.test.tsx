/*
 * Renders the mobile overlay in a phone-sized window and checks which buttons, texts and icons
 * appear. The configuration starts from the initial values of the real field list, so a test names
 * just the fields it changes. The film's mode and visibility come from the stage's navigator,
 * where the overlay's setting reads them.
 */
import { flattenFields } from "@sunvale/config/manifest/fieldTypes";
import { resizeWindow } from "@sunvale/foundation/device/testing/resizeWindow";
import type { VideoModalMode } from "@sunvale/foundation/navigation/model";
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import { MOBILE_FIELDS } from "../mobileFields";
import type { OverlayViewProps } from "../viewProps";
import { MobilePlayNextOverlay } from "./MobilePlayNextOverlay";

/**
 * Groups are flattened first, because the text fields lie nested inside them while the overlay
 * reads one flat record of keys.
 */
const DEFAULTS = Object.fromEntries(
  flattenFields(MOBILE_FIELDS).map(({ key, initial_value }) => [key, initial_value]),
);

/**
 * Own props replace the defaults last. With visible false, the film counts as one outside the
 * modal.
 */
async function offer(mode: VideoModalMode, own: Partial<OverlayViewProps> = {}, visible = true) {
  await resizeWindow(390, 844);
  const videoModalState = {
    visible,
    mode,
    item: null,
    playNextItem: null,
    playNextItemUrl: null,
  };
  const { Stage } = createStage({
    os: "android",
    isTV: false,
    navigator: { videoModalState, minimiseVideoModal: vi.fn() },
  });
  const props: OverlayViewProps = {
    configuration: DEFAULTS,
    countdownMessage: "Up next in 7",
    image: undefined,
    title: "The next one",
    summary: "It goes on",
    closeButtonAsset: "",
    minimizeButtonAsset: "",
    onClose: vi.fn(),
    onDismiss: vi.fn(),
    ...own,
  };
  return render(
    <Stage>
      <MobilePlayNextOverlay {...props} />
    </Stage>,
  );
}

// The last column is the number of minimize buttons. The third film is not in full screen mode,
// yet has none, because outside the modal it fills its screen.
test.each<[string, VideoModalMode, boolean, number]>([
  ["above its details", "MAXIMIZED", true, 1],
  ["in full screen", "FULLSCREEN", true, 0],
  ["on a screen of its own", "MAXIMIZED", false, 0],
])("a film %s can be made small, or not", async (_, mode, isInModal, buttons) => {
  const view = await offer(mode, {}, isInModal);
  // This waits for the drawing. The count below does not wait, so without this line a 0 could pass
  // before anything is on the page.
  await expect.element(view.getByLabelText("close")).toBeVisible();
  expect(view.getByLabelText("minimize").elements()).toHaveLength(buttons);
});

test("each text can be switched off for each way in which the film is shown", async () => {
  // The film is shown inline on a phone, so the title switched off for the full mode must stay
  // visible, while the inline subtitle goes.
  const configuration = {
    ...DEFAULTS,
    play_next_title_text_enable: false,
    mobile_inline_content_subtitle_text_enable: false,
    mobile_full_content_title_text_enable: false,
  };
  const view = await offer("MAXIMIZED", { configuration });
  await expect.element(view.getByText("The next one")).toBeVisible();
  expect(view.getByText("Up next in 7").elements()).toEqual([]);
  expect(view.getByText("It goes on").elements()).toEqual([]);
});

test("its buttons have pictures also where the configuration leaves them blank", async () => {
  // The asset props are blank too, which leaves the built-in icons as the last candidates.
  const configuration = { ...DEFAULTS, close_button_asset: "", minimize_button_asset: null };
  const view = await offer("MAXIMIZED", { configuration });
  for (const name of ["close", "minimize"]) {
    const button = view.getByLabelText(name).element();
    expect(button.querySelector("img")?.src, name).toMatch(/^data:image/);
  }
});
