import { redact } from "@sunvale/foundation/logging/redact";
import { Component, type ReactNode } from "react";

interface Props {
  feedUrl: string | undefined;
  onClose: () => void;
  children: ReactNode;
}

/** When the next film's entry cannot be drawn, closes the film instead of failing the app. */
export class OverlayBoundary extends Component<Props, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidCatch(error: unknown) {
    const { feedUrl, onClose } = this.props;
    console.warn("error loading feed from URL scheme", redact({ playNextFeedUrl: feedUrl, error }));
    onClose();
  }

  override render() {
    return this.state.hasFailed ? null : this.props.children;
  }
}
