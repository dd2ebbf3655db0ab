import type { UIComponentProps } from "@sunvale/rendering/model";
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { expect, it, vi } from "vitest";
import { render } from "vitest-browser-react";
import { component, entriesOf } from "../../testing/openScreen";
import { Group } from "./plugin";

const RAIL = component("horizontal_list_kf", { id: "rail", rules: { item_limit: 2 } });
const HEADER = component("group-info-kf", { id: "title" });

/** Draws a group whose children do nothing but record what they are given. */
async function openGroup(count: number, rules = {}) {
  const given: UIComponentProps[] = [];
  const Child = (props: UIComponentProps) => {
    given[props.componentIndex] = props;
    return null;
  };
  const plugins = [RAIL, HEADER].map(({ component_type }) => ({
    name: component_type,
    identifier: component_type,
    type: "ui_component",
    module: Child,
  }));
  const { Stage } = createStage({ plugins, isTV: false });
  const reports = { onLoadFinished: vi.fn(), onLoadFailed: vi.fn() };
  const loadNextData = vi.fn();
  const group = component("group-kf", { id: "group", ui_components: [HEADER, RAIL], rules });
  await render(
    <Group
      {...reports}
      component={group}
      componentIndex={7}
      loadNextData={loadNextData}
      orvoPipesData={{ url: "films", loading: false, data: { entry: entriesOf("film", count) } }}
    />,
    { wrapper: Stage },
  );
  return { given, loadNextData, ...reports };
}

it("hands its entries out to children that keep their ids, and waits for none of them", async () => {
  const { given, loadNextData, onLoadFinished } = await openGroup(4, {
    repeat_pattern_type: "last",
  });
  const children = given.map(({ component: { id }, groupId, groupHasData, orvoPipesData }) => [
    id,
    groupId,
    groupHasData,
    orvoPipesData?.data?.entry?.map((entry) => entry.id).join(),
  ]);
  expect(children).toEqual([
    ["title", "group", true, "film0,film1,film2,film3"],
    ["rail", "group", true, "film0,film1"],
    ["rail", "group", true, "film2,film3"],
  ]);
  expect(onLoadFinished).toHaveBeenCalled();
  for (const { loadNextData: load } of given) load?.();
  expect(loadNextData).toHaveBeenCalledTimes(1);
});

it("reports what fails in it as its own failure", async () => {
  const { given, onLoadFailed } = await openGroup(4);
  given[1]?.onLoadFailed?.({ error: "offline", index: 1 });
  expect(onLoadFailed).toHaveBeenCalledWith({ error: "offline", index: 7 });
});

it("draws nothing without entries, unless it is told to stay", async () => {
  const { given, onLoadFinished } = await openGroup(0);
  expect(given).toEqual([]);
  expect(onLoadFinished).toHaveBeenCalled();
  const stays = await openGroup(0, { hide_component_if_data_is_empty: false });
  expect(stays.given.map(({ groupHasData }) => groupHasData)).toEqual([false, false]);
});
