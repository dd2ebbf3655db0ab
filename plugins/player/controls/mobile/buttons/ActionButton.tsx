import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { moduleOperation } from "@sunvale/foundation/plugins/operations";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { useActions } from "@sunvale/rendering/actions/useActions";
import { ActionButton as EntryActionButton } from "@sunvale/rendering/cells/elements/ActionButton";
import { useEffect, useMemo } from "react";
import { logger } from "../logger";

interface ActionButtonProps {
  /** An action plugin's identifier. */
  name: string;
  content?: FeedEntry;
}

/** The button of an action plugin for the playing entry, such as adding it to the favourites. */
export function ActionButton({ name, content }: ActionButtonProps) {
  const { plugins } = usePickFromState("plugins");
  const isRegistered = plugins.some(({ identifier }) => identifier === name);
  useEffect(() => {
    if (!isRegistered || content) return;
    logger.warning({ message: `Button for ${name} failed to render`, data: content });
  }, [isRegistered, name, content]);
  return isRegistered && content ? <ActionButtonComponent content={content} name={name} /> : null;
}

/** The names under which plugins say whether they support an entry; the first one that exists is used. */
const TESTS = ["isSupportDownloads", "isActionSupported", "isActionAvailable"];

function ActionButtonComponent({ name, content }: Required<ActionButtonProps>) {
  const action = useActions(name);
  const isSupported = useMemo(() => {
    const test = TESTS.map((each) => moduleOperation(action, each)).find(Boolean);
    return !test || Boolean(test(content));
  }, [action, content]);
  useEffect(() => {
    if (isSupported) return;
    const message = `Action ${name} not supported for item ${content.title} - skipping button`;
    logger.warning({ message, data: content });
  }, [isSupported, name, content]);
  return isSupported ? (
    <EntryActionButton
      action={{ identifier: name }}
      flavour="flavour_1"
      item={content}
      style={SIZE}
    />
  ) : null;
}

const SIZE = { width: 40, height: 40 };
