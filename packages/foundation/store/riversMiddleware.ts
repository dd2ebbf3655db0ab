import type { Middleware } from "redux";
import { sessionStorage } from "../storage/storage";
import { merge } from "./appData";
import type { StoreDispatch } from "./appStore";
import { isLoadOf } from "./configuration";
import type { StoreState } from "./model";

/** Stores which layout is running, and adds to each river the type of the plugin that draws it. */
export const riversMiddleware: Middleware<unknown, StoreState, StoreDispatch> =
  ({ dispatch, getState }) =>
  (next) =>
  (action) => {
    if (!action) throw new Error("The action is missing: nothing was dispatched");
    if (!isLoadOf("rivers", action)) return next(action);

    const layoutId = action.meta?.layoutId;
    if (layoutId) {
      dispatch(merge({ rivers_configuration_id: layoutId }));
      sessionStorage.setItem("rivers_configuration_id", layoutId).catch(() => undefined);
    }
    const { plugins } = getState();
    const rivers = Object.entries(action.payload).map(([id, river]) => {
      const plugin = plugins.find(({ identifier }) => identifier === river.type);
      return [id, { ...river, plugin_type: plugin?.type ?? river.type }];
    });
    return next({ ...action, payload: Object.fromEntries(rivers) });
  };
