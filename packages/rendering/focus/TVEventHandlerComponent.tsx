import type { RemoteKeyEvent, Unsubscribe } from "@sunvale/host/contract";
import { getHost } from "@sunvale/host/current";
import { Component, type ReactNode } from "react";

/** The remote's keys by Android's codes. Apple TV's menu button is Back, which has a way of its own. */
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

interface Props {
  tvEventHandler: (component: unknown, event: { eventType: string }) => void;
  children?: ReactNode;
}

/** Tells of each press of the remote's keys while what lies in it is shown. */
export class TVEventHandlerComponent extends Component<Props> {
  private unsubscribe: Unsubscribe | undefined;

  private readonly onKeyDown = ({ keyCode, repeat }: RemoteKeyEvent) => {
    const eventType = EVENT_TYPES.get(keyCode);
    if (eventType && repeat === 0) this.props.tvEventHandler(this, { eventType });
  };

  override componentDidMount() {
    this.unsubscribe = getHost().events.subscribe("onTvKeyDown", this.onKeyDown);
  }

  override componentWillUnmount() {
    this.unsubscribe?.();
  }

  override render() {
    return this.props.children;
  }
}
