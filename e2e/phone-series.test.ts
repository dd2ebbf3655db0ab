import { expect, test } from "vitest";
import { deviceOpener } from "./device";
import { jump, playWithThumb, positionOf, sendLink } from "./walk";

const open = deviceOpener();

test.each(["upright", "uprightTablet"] as const)(
  "a series is shared, and plays, from its own screen: %s",
  async (size) => {
    const { page, tap, errors } = await open("ios", {}, { size });
    await tap("The Lighthouse Shift");
    await tap(page.getByTestId("native_share_action_The Lighthouse Shift"));
    // Without a share sheet a dialog shows the text to copy.
    const dialog = page.getByRole("dialog");
    await expect
      .poll(() => dialog.textContent())
      .toMatch(/The Lighthouse Shift.*the-lighthouse-shift/s);
    await tap(dialog.getByRole("button"));

    await tap(page.getByText("Drama").last());
    await expect
      .poll(() => positionOf(page.locator("video")), { timeout: 60_000 })
      .toBeGreaterThan(0.5);
    expect(errors).toEqual([]);
  },
);

test("a series' own screen goes on with the episode begun last, and then with the one after it", async () => {
  const device = await open("android");
  const { page, tap } = device;
  await page.getByText("Trending now").waitFor();
  await sendLink(device, "sunvale://open?type=series&id=the-lighthouse-shift");
  const video = await playWithThumb(device, "the-lighthouse-shift-1-3");
  await jump(video, 20);
  await expect.poll(() => positionOf(video)).toBeGreaterThan(21);
  await device.back();
  await tap(page.getByTestId("transport-button-close"));
  await video.waitFor({ state: "detached" });

  await tap(page.getByText("Drama").last());
  await page.getByText(/^Up next in/).waitFor();
  await page.getByTestId("play-next-card").getByText("4. The Night Watch").waitFor();
});

test.each(["", "&isInternalLink=true"])(
  'a link with "%s" presents a series whole',
  async (mode) => {
    const device = await open("android");
    const { page } = device;
    await page.getByText("Trending now").waitFor();
    const feed = `${new URL(page.url()).origin}/catalogue/collections/series-new`;
    const query = `data_source=${encodeURIComponent(feed)}&entry_id=the-lighthouse-shift`;
    await sendLink(device, `sunvale://present?${query}${mode}`);
    await page.getByRole("tab", { name: "Season 1" }).waitFor();
  },
);
