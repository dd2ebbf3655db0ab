/*
 * Connects a React subtree to the focus manager. An instance is both a focusable element and the
 * scope of what it encloses: it renders itself as the context value, so a touchable further inside
 * finds it as its scope, and walks outwards follow these links. Mounting attaches it to the
 * manager, unmounting detaches it, and an update reports when it starts or stops accepting focus.
 * The manager calls back through the event methods, which read the current props at each call.
 */
import { Component, type ContextType, createContext, type ReactNode } from "react";
import type { StyleProp, ViewStyle } from "react-native";
import type {
  FocusElement,
  FocusEntrance,
  FocusNeighbours,
  FocusOptions,
  FocusScope,
} from "../model";
import { focusManager } from "./focusManager";
import { takesFocus } from "./focusRules";
import { getSystemFocus } from "./systemFocus";

/**
 * Null at the outermost level, which is where walks over the scopes end.
 */
export const FocusScopeContext = createContext<FocusScope | null>(null);

export interface FocusHandlers {
  onFocus?: (element: FocusElement, options?: FocusOptions) => void;
  onBlur?: (element: FocusElement, options?: FocusOptions) => void;
  onPress?: (element: FocusElement) => void;
  onPressIn?: (element: FocusElement) => void;
  onPressOut?: (element: FocusElement) => void;
  onLongPress?: (element: FocusElement) => void;
}

interface TouchableProps extends FocusHandlers, FocusNeighbours {
  id: string;
  disableFocus?: boolean;
  blockFocus?: boolean;
  isArea?: boolean;
  /**
   * Read only by the system's frame in render; without one it has no effect.
   */
  preferredFocus?: boolean;
  frameStyle?: StyleProp<ViewStyle>;
  onAttach?: (element: FocusElement) => void;
  children?: ReactNode;
}

/** The element that the focus manager works with. */
export class Touchable extends Component<TouchableProps> implements FocusElement, FocusScope {
  static override readonly contextType = FocusScopeContext;
  override context!: ContextType<typeof FocusScopeContext>;

  /**
   * Walks outwards skip a scope without an element, so the scope names itself here to be counted.
   */
  readonly element = this;
  private readonly entrances = new Set<FocusEntrance>();

  /** The scope that the element lies in. When the element is a scope itself, this is also its parent. */
  get scope() {
    return this.context;
  }

  get parent() {
    return this.context;
  }

  onPress(element: FocusElement) {
    this.props.onPress?.(element);
  }

  onPressIn(element: FocusElement) {
    this.props.onPressIn?.(element);
  }

  onPressOut(element: FocusElement) {
    this.props.onPressOut?.(element);
  }

  onLongPress(element: FocusElement) {
    this.props.onLongPress?.(element);
  }

  onFocus(element: FocusElement, options?: FocusOptions) {
    this.props.onFocus?.(element, options);
  }

  onBlur(element: FocusElement, options?: FocusOptions) {
    this.props.onBlur?.(element, options);
  }

  /**
   * If there is one list inside, it takes the focus for the element. If there are several, the content decides once
   * it is drawn.
   */
  getEntrance() {
    // With two entrances, others has length 1 and the result is undefined, as it is with none;
    // enter() then stops at this element.
    const [entrance, ...others] = this.entrances;
    return others.length === 0 ? entrance : undefined;
  }

  isVacant() {
    // Lets a key pass over an area in which nothing can be focused.
    return this.props.isArea === true && !focusManager.findInside(this);
  }

  addEntrance(entrance: FocusEntrance) {
    this.entrances.add(entrance);
    return () => {
      this.entrances.delete(entrance);
    };
  }

  override componentDidMount() {
    // Attaching comes first, so the manager already counts the element as drawn when onAttach
    // runs.
    focusManager.attach(this);
    this.props.onAttach?.(this);
  }

  override componentDidUpdate(previous: TouchableProps) {
    // Only the combined result matters: setting disableFocus while blockFocus is already true
    // changes nothing, so neither open nor close is called.
    const took = takesFocus({ props: previous });
    if (took === takesFocus(this)) return;
    if (took) focusManager.close(this);
    else focusManager.open(this);
  }

  override componentWillUnmount() {
    focusManager.detach(this);
  }

  override render() {
    const { children, preferredFocus, frameStyle } = this.props;
    const Frame = getSystemFocus()?.Frame;
    return (
      <FocusScopeContext value={this}>
        {Frame ? (
          <Frame element={this} isPreferred={preferredFocus} style={frameStyle}>
            {children}
          </Frame>
        ) : (
          children
        )}
      </FocusScopeContext>
    );
  }
}
