import { componentsLogger } from "@sunvale/foundation/logging/loggers";
import { MissingCodeError } from "@sunvale/foundation/plugins/drawOnDemand";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { Component, type ErrorInfo, type ReactNode } from "react";

const logger = componentsLogger.addSubsystem("PartBoundary");

interface Props {
  children: ReactNode;
  /** Drawn in place of a part that has failed; without it, nothing is drawn. */
  fallback?: ReactNode;
  /** The values from which the part is drawn: after a failure it is tried again when one of them changes. */
  drawnFrom: readonly unknown[];
  onFailure?: (error: unknown) => void;
}

interface State {
  failure?: { error: unknown };
  drawnFrom: readonly unknown[];
}

/**
 * Draws one part of a screen, so that an error removes only that part. Errors about missing code are passed on, since
 * the app shows its own message for them.
 */
export class PartBoundary extends Component<Props, State> {
  override state: State = { drawnFrom: this.props.drawnFrom };

  static getDerivedStateFromError(error: unknown): Partial<State> {
    return { failure: { error } };
  }

  static getDerivedStateFromProps({ drawnFrom }: Props, state: State): Partial<State> | null {
    const isSame = drawnFrom.every((value, index) => value === state.drawnFrom[index]);
    return isSame ? null : { drawnFrom, failure: undefined };
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    logger.error({ message: messageOf(error), exception: error, data: { componentStack } });
    this.props.onFailure?.(error);
  }

  override render() {
    const { failure } = this.state;
    if (failure?.error instanceof MissingCodeError) throw failure.error;
    return failure ? this.props.fallback : this.props.children;
  }
}
