import type { RemoteKeyEvent, Unsubscribe } from "@sunvale/host/contract";
import { getHost } from "@sunvale/host/current";
import { Component, type ReactNode } from "react";

/** The remote's keys by Android's codes. */
const EVENT_TYPES = new Map([
  [19, "up"],
  [20, "down"],
  [21, "left"],
  [22, "right"],
  [23, "select"],
  [66, "select"],
  [82, "menu"],
  [85, "playPause"],
  [89, "rewind"],
  [90, "fastForward"],
  [126, "play"],
  [127, "pause"],
]);

/** The handlers that receive Back as Apple TV's Menu button. */
const menus = new Set<() => void>();

/** Passes Back on to a menu if no screen and no dialog has handled it; returns whether there is a menu. */
export function answerMenuButton(): boolean {
  const [press] = menus;
  press?.();
  return press !== undefined;
}

interface Props {
  tvEventHandler: (component: unknown, event: { eventType: string }) => void;
  /** Back arrives as "menu" if nothing else handles it. */
  takesBack?: boolean;
  children?: ReactNode;
}

/** Reports each key press of the remote while its children are shown. */
export class TVEventHandlerComponent extends Component<Props> {
  private unsubscribe: Unsubscribe | undefined;

  private readonly onKeyDown = ({ keyCode, repeat }: RemoteKeyEvent) => {
    const eventType = EVENT_TYPES.get(keyCode);
    if (eventType && repeat === 0) this.props.tvEventHandler(this, { eventType });
  };

  private readonly onMenuButton = () => this.props.tvEventHandler(this, { eventType: "menu" });

  override componentDidMount() {
    if (this.props.takesBack) menus.add(this.onMenuButton);
    this.unsubscribe = getHost().events.subscribe("onTvKeyDown", this.onKeyDown);
  }

  override componentWillUnmount() {
    menus.delete(this.onMenuButton);
    this.unsubscribe?.();
  }

  override render() {
    return this.props.children;
  }
}
