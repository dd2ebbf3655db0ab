import type { Middleware } from "redux";
import type { Feed, StoreState } from "../model";
import { orvoPipesLogger } from "../pipes/loggers";
import { moduleOperation } from "../plugins/operations";
import { messageOf } from "../values/messageOf";
import { isFeed, isFeedCompletion } from "./feeds";

/** Plugins may change every feed before it is stored; one that fails leaves it as it was. */
export const orvoPipesMiddleware: Middleware<unknown, StoreState> =
  ({ getState }) =>
  (next) =>
  (action) => {
    if (!isFeedCompletion(action)) return next(action);
    let feed: Feed = action.payload.data;
    for (const { module, name } of getState().plugins) {
      const decorateFeed = moduleOperation(module, "decorateFeed");
      if (!decorateFeed) continue;
      try {
        const decorated = decorateFeed(feed);
        if (isFeed(decorated)) feed = decorated;
      } catch (error) {
        orvoPipesLogger.warning({
          message: `Failed to decorate feed with plugin ${name}: ${messageOf(error)}`,
          data: { name, feed },
        });
      }
    }
    return next({ ...action, payload: { ...action.payload, data: feed } });
  };
