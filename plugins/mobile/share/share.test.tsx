/*
 * Tests the share action from its configuration to what the host's dialog receives. A helper
 * renders a cell within the action's provider on a staged platform and catches the context value,
 * which the tests then invoke with an entry.
 */
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { ActionContextValue } from "@sunvale/rendering/actions/useActions";
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { useContext } from "react";
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { SHARE_ACTION } from "./manifest";
import { shareAction } from "./plugin";

/** The action that a cell of a phone gets. */
function offer(os: string, configuration: object = {}) {
  const plugin = { name: "", identifier: SHARE_ACTION, type: "general", module: shareAction };
  const { Stage, host } = createStage({
    os,
    isTV: false,
    plugins: [{ ...plugin, configuration }],
  });
  // Filled while the cell renders; rendering to static markup is enough, as the value comes from
  // the context and needs no effects.
  const offered: ActionContextValue[] = [];
  const Cell = shareAction.contextProvider(() => {
    offered.push(useContext(shareAction.context));
    return null;
  });
  renderToStaticMarkup(
    <Stage>
      <Cell />
    </Stage>,
  );
  const [action = {}] = offered;
  return { action, host };
}

const FILM = { id: 1, title: "Night Ferry", link: { href: "https://a.example/1" } };
const WATCH = { share_message: "Watch {{ title }}" };
const URL = "https://a.example/1";

// Each row holds a name, the platform, the configuration, the entry and the content expected. In
// the row with its own extensions, "{{id}}!" becomes "1!" although the configuration has a message
// too.
test.each<[string, string, object, FeedEntry, object]>([
  ["an iPhone", "ios", WATCH, FILM, { message: "Watch Night Ferry", url: URL }],
  [
    "Android, which has no place for the address,",
    "android",
    WATCH,
    FILM,
    { message: `Watch Night Ferry ${URL}`, title: "Watch Night Ferry" },
  ],
  ["Android without a text", "android", {}, FILM, { message: URL, title: "" }],
  [
    "an entry that says how",
    "ios",
    WATCH,
    { ...FILM, extensions: { share_message: "{{id}}!", share_url: "https://b.example" } },
    { message: "1!", url: "https://b.example" },
  ],
  [
    "an address in the text",
    "ios",
    { share_message: "{{title}}: https://a.example/{{ id }}-{{ title }}" },
    { id: 1, title: "מעבורת לילה" },
    {
      message: `מעבורת לילה: https://a.example/1-${encodeURIComponent("מעבורת לילה")}`,
    },
  ],
  ["an entry without an address", "ios", WATCH, { title: "Ferry" }, { message: "Watch Ferry" }],
])("%s shares", (_, os, configuration, entry, shared) => {
  const { action, host } = offer(os, configuration);
  action.invokeAction?.(entry);
  // No waiting is needed, since `share` runs synchronously up to its first `await` and has called
  // the dialog by then.
  expect(host.shared).toEqual([shared]);
});

test("every entry has the same button, and a share sheet that fails is ignored", async () => {
  const { action, host } = offer("ios", { flavour_2_share_asset: "dark.png" });
  // Replaced after rendering, yet still used, because the action asks for the host when invoked.
  host.dialogs.share = () => Promise.reject(new Error("No sheet"));
  action.invokeAction?.(FILM);
  const state = action.initialEntryState?.(FILM);
  const light = expect.stringMatching(/^data:image\/png/);
  expect(state).toEqual({ state: 0, label: "Share", asset: [light, "dark.png"] });
  // Compares identity, not content: another entry must get the very same object.
  expect(action.initialEntryState?.({ id: 2 })).toBe(state);
  // Gives the rejection time to settle, so that an unhandled one would show up during this test.
  await new Promise((resolve) => setTimeout(resolve));
});
