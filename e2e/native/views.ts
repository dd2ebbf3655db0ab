import type { Box } from "@sunvale/host/focus/geometry";
import type { Animations } from "./animations";
import { isClipping, layOut } from "./layout";
import type { Frame, Place, Screen, ViewNode } from "./model";

type EventHandler = (handle: unknown, name: string, payload: object) => void;
type Answer = (...numbers: number[]) => void;

const NOWHERE: Frame = { left: 0, top: 0, width: 0, height: 0 };
const UNCOVERED = { top: 0, right: 0, bottom: 0, left: 0 };

/** The views of one screen: the tree that the app drew last, and their frames. */
export class Views {
  roots: ViewNode[] = [];
  private frames = new Map<number, Frame>();
  private scrolled = new Map<number, Place>();
  private tell: EventHandler = () => {};

  constructor(
    private screen: Screen,
    private animations: Animations,
  ) {}

  listen(tell: EventHandler) {
    this.tell = tell;
  }

  /** Sends an event after the current task, as devices do. */
  send(node: ViewNode, name: string, payload: object) {
    setImmediate(() => this.tell(node.handle, name, { target: node.tag, ...payload }));
  }

  frameOf = (node: ViewNode): Frame => this.frames.get(node.tag) ?? NOWHERE;

  all = () => [...everyView(this.roots)];
  find = (tag: number) => this.all().find((node) => node.tag === tag);
  findByName = (kind: string) => this.all().find(({ name }) => name === kind);

  /** The place on the screen, or with `isSeen` false the place without any scrolling and moving. */
  placeOf(node: ViewNode, isSeen = true): Place {
    const { parent, ...frame } = this.frameOf(node);
    const moved = isSeen ? this.movementOf(node) : { x: 0, y: 0 };
    const [left, top] = [frame.left + moved.x, frame.top + moved.y];
    if (!parent) return { x: left, y: top };
    const outer = this.placeOf(parent, isSeen);
    const { x, y } = (isSeen && this.scrolled.get(parent.tag)) || { x: 0, y: 0 };
    return { x: outer.x + left - x, y: outer.y + top - y };
  }

  private movementOf({ tag, props }: ViewNode): Place {
    const transform = this.animations.transformOf(tag) ?? props.transform;
    const steps: Record<string, unknown>[] = Array.isArray(transform) ? transform : [];
    const sum = (name: string) => steps.reduce((total, step) => total + Number(step[name] ?? 0), 0);
    return { x: sum("translateX"), y: sum("translateY") };
  }

  /** What a viewer can see of a view: nothing where it is closed, cut off or beyond the screen. */
  visibleBoxOf(node: ViewNode): Box | undefined {
    const seen = { left: 0, top: 0, right: this.screen.width, bottom: this.screen.height };
    for (let around: ViewNode | undefined = node; around; around = this.frameOf(around).parent) {
      if (around.props.display === "none" || around.props.opacity === 0) return undefined;
      if (around !== node && !isClipping(around)) continue;
      const { left, top, right, bottom } = this.boxOf(around);
      seen.left = Math.max(seen.left, left);
      seen.top = Math.max(seen.top, top);
      seen.right = Math.min(seen.right, right);
      seen.bottom = Math.min(seen.bottom, bottom);
    }
    return seen.right > seen.left && seen.bottom > seen.top ? seen : undefined;
  }

  boxOf(node: ViewNode): Box {
    const { x, y } = this.placeOf(node);
    const { width, height } = this.frameOf(node);
    return { left: x, top: y, right: x + width, bottom: y + height };
  }

  show(roots: ViewNode[]) {
    const before = this.frames;
    this.roots = roots;
    this.frames = layOut(roots, this.screen);
    for (const node of everyView(roots)) {
      const { left: x, top: y, width, height } = this.frameOf(node);
      const old = before.get(node.tag);
      const isResized = old?.width !== width || old.height !== height;
      if (node.props.onLayout && (isResized || old.left !== x || old.top !== y)) {
        this.send(node, "topLayout", { layout: { x, y, width, height } });
      }
      if (node.name === "RNCSafeAreaProvider" && !old) {
        const frame = { x, y, width, height };
        this.send(node, "topInsetsChange", { insets: UNCOVERED, frame });
      }
      const scroller = this.frameOf(node).parent;
      if (this.screen.isRTL && node.name.endsWith("ScrollContentView") && scroller && isResized) {
        setImmediate(() => this.scroll(scroller, { x: width, y: 0 }));
      }
    }
  }

  scroll(node: ViewNode, to: Place) {
    const { width, height } = this.frameOf(node);
    const inner = this.frameOf(node.children[0] ?? node);
    const within = (place: number, room: number) => Math.max(Math.min(place, room), 0);
    const contentOffset = {
      x: within(to.x, inner.width - width),
      y: within(to.y, inner.height - height),
    };
    this.scrolled.set(node.tag, contentOffset);
    this.send(node, "topScroll", {
      contentOffset,
      contentSize: { width: inner.width, height: inner.height },
      layoutMeasurement: { width, height },
      contentInset: UNCOVERED,
      zoomScale: 1,
    });
  }
}

function* everyView(nodes: ViewNode[]): Generator<ViewNode> {
  for (const node of nodes) {
    yield node;
    yield* everyView(node.children);
  }
}

/** The functions that React Native calls to draw and measure views. */
export const uiManager = (views: Views) => ({
  createNode: (
    tag: number,
    name: string,
    _root: number,
    props: object,
    handle: unknown,
  ): ViewNode => ({ tag, name, props: { ...props }, handle, children: [] }),
  cloneNodeWithNewChildren: (node: ViewNode, children: ViewNode[] = []): ViewNode => ({
    ...node,
    children: [...children],
  }),
  cloneNodeWithNewProps: (node: ViewNode, props: object): ViewNode => ({
    ...node,
    props: { ...node.props, ...props },
  }),
  cloneNodeWithNewChildrenAndProps: (
    node: ViewNode,
    ...rest: [ViewNode[], object] | [object]
  ): ViewNode => {
    const [children, props] = rest.length === 2 ? rest : [[], rest[0]];
    return { ...node, children: [...children], props: { ...node.props, ...props } };
  },
  createChildSet: (): ViewNode[] => [],
  appendChild: (parent: ViewNode, child: ViewNode) => parent.children.push(child),
  appendChildToSet: (set: ViewNode[], child: ViewNode) => set.push(child),
  completeRoot: (_root: number, set: ViewNode[]) => views.show(set),
  registerEventHandler: (tell: EventHandler) => views.listen(tell),
  measure(node: ViewNode, answer: Answer) {
    const { left, top, width, height } = views.frameOf(node);
    const { x, y } = views.placeOf(node);
    answer(left, top, width, height, x, y);
  },
  measureInWindow(node: ViewNode, answer: Answer) {
    const { width, height } = views.frameOf(node);
    const { x, y } = views.placeOf(node);
    answer(x, y, width, height);
  },
  measureLayout(node: ViewNode, around: ViewNode, _fail: () => void, answer: Answer) {
    const { width, height } = views.frameOf(node);
    const { x, y } = views.placeOf(node, false);
    const outer = views.placeOf(around, false);
    answer(x - outer.x, y - outer.y, width, height);
  },
  getBoundingClientRect(node: ViewNode) {
    const { width, height } = views.frameOf(node);
    const { x, y } = views.placeOf(node);
    return [x, y, width, height];
  },
  getOffset(node: ViewNode) {
    const { left, top } = views.frameOf(node);
    return [null, top, left];
  },
  getInnerSize(node: ViewNode) {
    const { width, height } = views.frameOf(node);
    return [width, height];
  },
  linkRootNode: () => ({}),
  isConnected: () => true,
  dispatchCommand(node: ViewNode, name: string, [x, y]: unknown[]) {
    if (name === "scrollTo") setImmediate(() => views.scroll(node, { x: Number(x), y: Number(y) }));
  },
  setNativeProps: () => {},
  setIsJSResponder: () => {},
  unstable_DefaultEventPriority: 32,
  unstable_DiscreteEventPriority: 2,
  unstable_ContinuousEventPriority: 8,
  unstable_IdleEventPriority: 268435456,
  unstable_getCurrentEventPriority: () => 32,
});
