/*
 * Catches errors thrown while the screens below are drawn, logs them and shows `ErrorScreen`
 * instead. The error is cleared in three ways: by the error screen itself, by a navigation, or by
 * the network's return if code could not be loaded. `ErrorBoundary` reads the navigator's key from
 * context and hands it to the class, which compares it with the key in its state.
 */
import { coreLogger } from "@sunvale/foundation/logging/loggers";
import { NavigationContext } from "@sunvale/foundation/navigation/navigationContext";
import { networkReturn } from "@sunvale/foundation/network/connection";
import { MissingCodeError } from "@sunvale/foundation/plugins/drawOnDemand";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { Component, type ErrorInfo, type ReactNode, useContext } from "react";
import { ErrorScreen, type ErrorScreenProps } from "../offline/ErrorScreen";

const logger = coreLogger.addSubsystem("ErrorBoundary");

interface BoundaryProps extends Pick<ErrorScreenProps, "isWithinLayout"> {
  children?: ReactNode;
}

interface Props extends BoundaryProps {
  /** Changes with every navigation; screens that failed are then drawn again. */
  navigationKey: string;
}

interface State {
  hasError: boolean;
  error?: unknown;
  info?: ErrorInfo;
  /**
   * The key last seen, kept in state because `getDerivedStateFromProps` has no access to the
   * previous properties.
   */
  navigationKey: string;
}

class Boundary extends Component<Props, State> {
  private unsubscribe?: () => void;
  override state: State = { hasError: false, navigationKey: this.props.navigationKey };

  static getDerivedStateFromError(error: unknown): Partial<State> {
    return { hasError: true, error };
  }

  /**
   * React calls this before every render, also after an error. With an unchanged key it returns
   * null and so keeps the error; going from key "a" to "b" clears `hasError` and remembers "b".
   */
  static getDerivedStateFromProps({ navigationKey }: Props, state: State): Partial<State> | null {
    return navigationKey === state.navigationKey ? null : { hasError: false, navigationKey };
  }

  override componentDidCatch(error: unknown, info: ErrorInfo) {
    logger.error({ message: messageOf(error), exception: error, data: info });
    this.setState({ info });
  }

  override componentDidMount() {
    this.unsubscribe = networkReturn.subscribe(() => {
      // Only missing code can be cured by a connection; other errors stay on the screen.
      if (this.state.error instanceof MissingCodeError) this.dismissError();
    });
  }

  override componentWillUnmount() {
    this.unsubscribe?.();
  }

  dismissError = () => this.setState({ hasError: false, error: undefined, info: undefined });

  override render() {
    return this.state.hasError ? (
      <ErrorScreen
        dismissError={this.dismissError}
        isCodeMissing={this.state.error instanceof MissingCodeError}
        isWithinLayout={this.props.isWithinLayout}
      />
    ) : (
      this.props.children
    );
  }
}

/** Shows a way home in place of screens that failed. */
export function ErrorBoundary(props: BoundaryProps) {
  // Without a navigator the key stays constant, so navigation then clears nothing.
  const navigator = useContext(NavigationContext);
  return <Boundary {...props} navigationKey={navigator?.key ?? ""} />;
}
