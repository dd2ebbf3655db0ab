import { afterNextFrame } from "@sunvale/foundation/events/afterNextFrame";
import { useLatest } from "@sunvale/host/useLatest";
import { useEffect, useLayoutEffect, useState } from "react";

/** An item waits for those before it, then it is drawn, then it has loaded. An item that fails counts as loaded. */
export type LoadState = "waiting" | "drawing" | "loaded";

const PATIENCE = 2000;

export interface LoadGate {
  stateOf(index: number): LoadState;
  finish(index: number): void;
  isAllLoaded(): boolean;
  setCount(count: number): void;
  subscribe(listener: () => void): () => void;
  /** Starts the time limit for items that do not report; returns the function that ends it. */
  watch(): () => void;
}

/** Shows the items of a screen one after the other. An item that does not report delays the others only for a while. */
export function createLoadGate(isSequential: boolean, initialCount: number, start = 0): LoadGate {
  const loaded = new Set<number>();
  const listeners = new Set<() => void>();
  let count = initialCount;
  /** The first item that has not loaded. */
  let head = start;
  /** After an item has loaded, it is painted and takes the focus before the next one starts. */
  let isPausing = false;
  let isWatching = false;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const announce = () => {
    for (const listener of [...listeners]) listener();
  };

  function waitForHead() {
    clearTimeout(timer);
    if (isWatching && head < count) timer = setTimeout(() => finish(head), PATIENCE);
  }

  function finish(index: number) {
    if (loaded.has(index)) return;
    loaded.add(index);
    if (index === head) {
      while (loaded.has(head)) head += 1;
      waitForHead();
      pause();
    }
    announce();
  }

  function pause() {
    isPausing = true;
    afterNextFrame(() => {
      isPausing = false;
      announce();
    });
  }

  return {
    stateOf(index) {
      if (!isSequential || index < head) return "loaded";
      return index === head && !isPausing ? "drawing" : "waiting";
    },
    finish,
    isAllLoaded: () => head >= count,
    setCount(next) {
      if (next === count) return;
      count = next;
      waitForHead();
      announce();
    },
    subscribe(listener) {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
    watch() {
      isWatching = isSequential;
      waitForHead();
      return () => {
        isWatching = false;
        clearTimeout(timer);
      };
    },
  };
}

/** The first state is read while drawing, so that an item that loads at once is shown from its first frame on. */
export function useLoadState(gate: LoadGate, index: number): LoadState {
  const [state, setState] = useState(() => gate.stateOf(index));
  useLayoutEffect(() => {
    const update = () => setState(gate.stateOf(index));
    update();
    return gate.subscribe(update);
  }, [gate, index]);
  return state;
}

interface SequentialLoaderOptions {
  /** The first item to be shown; items before it are not waited for. */
  start?: number;
  onAllLoaded?: () => void;
}

/** Creates the gate for a list of this length, and reports once all items have loaded. */
export function useSequentialLoader(
  isSequential: boolean,
  count: number,
  { start, onAllLoaded }: SequentialLoaderOptions = {},
): LoadGate {
  const [gate] = useState(() => createLoadGate(isSequential, count, start));
  useEffect(() => gate.watch(), [gate]);
  useEffect(() => gate.setCount(count), [gate, count]);
  const latest = useLatest(onAllLoaded);
  useEffect(() => {
    let wasLoaded = false;
    const report = () => {
      const isLoaded = gate.isAllLoaded();
      if (isLoaded && !wasLoaded) latest.current?.();
      wasLoaded = isLoaded;
    };
    report();
    return gate.subscribe(report);
  }, [gate]);
  return gate;
}
