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

/** Who hears Back as Apple TV's Menu button. */
const menus = new Set<() => void>();

/** Back that no screen and no dialog has answered; tells whether a menu does. */
export function answerMenuButton(): boolean {
  const [press] = menus;
  press?.();
  return press !== undefined;
}

interface Props {
  tvEventHandler: (component: unknown, event: { eventType: string }) => void;
  /** Back comes as "menu" when nobody else answers it. */
  takesBack?: boolean;
  children?: ReactNode;
}

/** Tells of each press of the remote's keys while what lies in it is shown. */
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
