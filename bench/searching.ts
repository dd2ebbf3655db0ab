/*
 * Opens the subject afresh for each round, walks from the navigation bar to the search field with
 * the keys, types the word and waits for the results. The time runs from the end of typing and is
 * the median of all rounds, while the request counts are those of the last round.
 */
import type { Browser } from "playwright";
import { median, openSubject, press, type Subject } from "./measure";

const TYPED = "saltmakers";
const ROUNDS = 5;

/** Measures ten quick key presses on a search screen with eight rows of results. */
export async function measureSearch(browser: Browser, subject: Subject) {
  const times: number[] = [];
  let [sent, useful] = [0, 0];
  for (let round = 0; round < ROUNDS; round++) {
    const open = await openSubject(browser, subject);
    const { page, close } = open;
    await page.locator("[data-focus^=navbar-item]").waitFor({ state: "attached" });
    const field = page.getByTestId("search_results_screen_test_id");
    while ((await page.locator("html").getAttribute("data-focus"))?.startsWith("navbar-item")) {
      await press(open, "ArrowRight");
    }
    await page.keyboard.press("Enter");
    await field.waitFor();
    await press(open, "ArrowDown");
    await page.keyboard.press("Enter");
    // Reset before the listener is attached, so that only requests caused by this round's typing
    // count.
    [sent, useful] = [0, 0];
    page.on("request", (request) => {
      const query = new URL(request.url()).searchParams.get("q");
      if (query === null) return;
      sent += 1;
      if (query === TYPED) useful += 1;
    });
    await page.keyboard.type(TYPED);
    const start = performance.now();
    // Must match `TYPED` and the feed title that the rails server builds; `last` waits for the
    // lowest row found.
    await page.getByText("Found for saltmakers").last().waitFor();
    times.push(performance.now() - start);
    await close();
  }
  return { sent, useful, time: median(times) };
}
