import { isRecord } from "@sunvale/config/values/isRecord";
import type { StoreAction } from "./model";

export const actionCreator = <Payload, Meta>(type: string, payload?: Payload, meta?: Meta) => ({
  type,
  payload,
  meta,
});

export const isAction = (action: unknown): action is StoreAction =>
  isRecord(action) && "type" in action;

interface ActionOf<Payload, Meta> extends StoreAction {
  payload: Payload;
  meta: Meta;
}

/** One kind of action: the function that creates it, its type, and the test by which reducers recognise it. */
export function defineAction<Payload = void, Meta = void>(type: string) {
  const create = (payload: Payload, meta: Meta): ActionOf<Payload, Meta> => ({
    type,
    payload,
    meta,
  });
  const matches = (action: unknown): action is ActionOf<Payload, Meta> =>
    isAction(action) && action.type === type;
  return Object.assign(create, { type, matches });
}
