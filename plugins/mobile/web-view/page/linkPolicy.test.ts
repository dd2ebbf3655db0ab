/*
 * Checks which addresses stay in the web view while its bar is hidden, and that the same ones all
 * stay once the bar is shown.
 */
import { expect, test } from "vitest";
import { createLinkPolicy } from "./linkPolicy";

const HOME = "https://sunvale.example/help";

test.each([
  ["a link", true, "click", "https://other.example/", false],
  ["a script", true, "other", "https://other.example/", true],
  ["a link to another part of the page", true, "click", `${HOME}#top`, true],
  ["any other page", false, undefined, "https://other.example/", false],
  ["the first page", false, undefined, `${HOME}/`, true],
])(
  "where no bar leads back, %s (on an iPhone: %s) stays in the app only if the page does",
  (_, isApple, navigationType, url, expected) => {
    // Each case needs a policy of its own, because a policy remembers the redirects it has seen.
    const allows = createLinkPolicy(HOME);
    const surroundings = { isApple, isBarHidden: true };
    // A site may redirect before it shows a page.
    expect(
      allows({ url: "https://en.sunvale.example/help" }, { ...surroundings, shownUrl: "" }),
    ).toBe(true);
    // From here on a page counts as shown, so new addresses no longer join those of the first
    // page.
    const shown = { ...surroundings, shownUrl: HOME };
    expect(allows({ url, navigationType }, shown)).toBe(expected);
    expect(allows({ url, navigationType }, { ...shown, isBarHidden: false })).toBe(true);
  },
);
