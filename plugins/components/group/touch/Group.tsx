import type { UIComponentProps } from "@sunvale/rendering/model";
import { View } from "react-native";
import { getEmptyGroup, hasPagination, shouldShowEmptyGroup } from "../groupData";
import {
  useChildren,
  useGroupConfiguration,
  useGroupFeed,
  useGroupRules,
  useLoadReport,
  useSplit,
} from "../useGroup";
import { GroupItem } from "./GroupItem";

const FILL = { flex: 1 };

/** Components that share one feed, one below the other. The screen around them scrolls. */
export function Group(props: UIComponentProps) {
  const { component: group, navigator, loadNextData } = props;
  const { container } = useGroupConfiguration(group);
  const rules = useGroupRules(group);
  const feed = useGroupFeed(props);
  const { children, isEmpty } = useChildren(group, feed);
  const split = useSplit(children, feed);
  const { onLoadFinished, onLoadFailed } = useLoadReport(children.length, isEmpty, props);

  const hides = isEmpty && Boolean(rules.hide_component_if_data_is_empty);
  if (hides && !shouldShowEmptyGroup(group)) return null;
  const loadsPages = hasPagination(group);
  return (
    <View style={FILL}>
      <View style={container}>
        {(hides ? getEmptyGroup(group) : children).map((child, position) => (
          <GroupItem
            data={hides ? feed : split[position]}
            groupHasData={!isEmpty}
            groupId={group.id}
            index={position}
            item={child}
            // biome-ignore lint/suspicious/noArrayIndexKey: copies of a child have its id
            key={`${position}-${child.id}`}
            loadNextData={loadsPages(position) && !hides ? loadNextData : undefined}
            navigator={navigator}
            onLoadFailed={onLoadFailed}
            onLoadFinished={onLoadFinished}
          />
        ))}
      </View>
    </View>
  );
}
