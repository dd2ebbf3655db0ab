import type { Middleware } from "redux";
import { orvoPipesLogger } from "../logging/loggers";
import { moduleOperation } from "../plugins/operations";
import type { StoreState } from "../store/model";
import { messageOf } from "../values/messageOf";
import { feedFrom } from "./feedForm";
import { isFeedCompletion } from "./feeds";
import type { Feed } from "./model";

/** Lets plugins change every feed before it is stored. If a plugin fails, the feed stays as it was. */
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
        feed = feedFrom(decorateFeed(feed)) ?? feed;
      } catch (error) {
        orvoPipesLogger.warning({
          message: `Failed to decorate feed with plugin ${name}: ${messageOf(error)}`,
          data: { name, feed },
        });
      }
    }
    return next({ ...action, payload: { ...action.payload, data: feed } });
  };
