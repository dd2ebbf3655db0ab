/*
 * Shows on a phone that the look of a group's header decides whether it takes a tap, and whether
 * it is drawn at all.
 */
import { expect, it } from "vitest";
import { component, entriesOf, fedBy, openScreen } from "../testing/openScreen";

it("is pressed on phones where its cell has a button, opens the group's feed, and needs a cell style", async () => {
  const header = (id: string, look: string) =>
    component("group-info-kf", {
      id,
      localizations: { en: { title_override: id } },
      styles: { cell_plugin_configuration_id: look },
    });
  // Only the group is tied to a feed, so what the header opens has to come from the group.
  const group = component("group-kf", {
    ...fedBy("films"),
    ui_components: [header("silent", "plain"), header("open", "button"), header("bare", "unknown")],
  });
  const films = { id: "films", type: { value: "feed" }, entry: entriesOf("film", 3) };
  const { view, navigator } = await openScreen({
    components: [group],
    feeds: { films },
    device: "phone",
  });
  // A forced click skips the browser driver's checks that the element can be clicked, so the test
  // does not wait on a header that takes no press.
  await view.getByText("silent").click({ force: true });
  expect(navigator.push).not.toHaveBeenCalled();
  await view.getByText("open").click();
  // The header's own title goes along with the feed.
  expect(navigator.push).toHaveBeenCalledWith({ ...films, title: "open" });
  expect(view.getByText("bare").query()).toBeNull();
});
