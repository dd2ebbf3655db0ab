/*
 * Lists the endpoints the app may call, as a table from address to method, content type and the
 * context values to send. The values are written in a short notation that contextKey parses, keys
 * applies to several at once, and endpoint turns into the two forms the file holds. Most addresses
 * are built from the origin passed in, which must not end in a slash because the paths are
 * appended directly.
 */
import { APP } from "@sunvale/host/appIdentity";
import type { PipesContextKey, PipesEndpoint, PipesEndpointsFile } from "../formats";
import { CATALOGUE_PATH, LISTS_PATH, SIGNER_PATH, WEB_PATH } from "./feeds";
import { idOf } from "./ids";

const LOGIN = "kiteframe-login-flow";
const JSON_TYPE = "application/json";
/**
 * For the two app endpoints that are posted as forms; the others made by endpoint keep JSON,
 * except the web pages.
 */
const FORM_TYPE = "application/x-www-form-urlencoded";

/** Reads "key" or "key > name under which it is sent"; a "?" at the end marks an optional value. */
function contextKey(type: PipesContextKey["type"], written: string): PipesContextKey {
  // The mark has to be the very last character, after the second name if there is one. "user_id >
  // userId?" gives the key user_id, the mapper userId and required false; plain "staging" gives a
  // null mapper and required true.
  const required = !written.endsWith("?");
  const [key = "", mapper = null] = written.replace(/\?$/, "").split(" > ");
  return { key, mapper, type, required };
}

const keys = (type: PipesContextKey["type"], ...written: string[]) =>
  written.map((key) => contextKey(type, key));

/**
 * The same key may be sent several times under different names, so context_keys drops duplicates
 * while context_obj keeps each use. The events endpoint under mpx has six uses but four distinct
 * keys, because the access token occurs three times.
 */
const endpoint = (
  method: PipesEndpoint["method"],
  context: PipesContextKey[] = [],
  mime_type = JSON_TYPE,
): PipesEndpoint => ({
  method,
  mime_type,
  context_keys: [...new Set(context.map(({ key }) => key))],
  context_obj: context,
  tags: null,
});

/** The endpoints from which the app may request feeds, each with the values that it requires. */
export function pipesEndpoints(origin: string): PipesEndpointsFile {
  // These hosts are fixed and do not follow the origin. If the origin were the staging host, both
  // would produce the same address for mpx/self, and the later entry would replace the earlier
  // one, with its different list of values.
  const staging = "https://staging.service.sunvale.example";
  const development = "https://development.service.sunvale.example";
  const demo = "https://demo.sunvale.example";
  // Required as it stands; adding "?" at the end, as the staging user lists do, makes it optional.
  const token = `${LOGIN}.access_token > mpx_token`;
  // All three are optional, so a feed can be requested before they are known.
  const known = ["languageCode?", "platform?", "timeZoneOffset?"];
  // One object serves two addresses, so a change to it affects both.
  const withBegun = endpoint("get", keys("ctx", ...known, "continue-watching.ids?"));
  const staticFeeds = (account: string) =>
    `${origin}/orvo/assets/accounts/${account}/static_feeds/`;
  // One entry is written out by hand and has no mime_type or tags, which endpoint would set.
  return {
    endpoints: {
      [`${origin}${CATALOGUE_PATH}`]: endpoint("get", keys("ctx", ...known)),
      [`${origin}${CATALOGUE_PATH}begun`]: withBegun,
      [`${origin}${CATALOGUE_PATH}entries/`]: withBegun,
      [`${origin}${WEB_PATH}`]: endpoint("get", keys("ctx", "languageCode?"), "text/html"),
      [`${origin}${LISTS_PATH}`]: endpoint("get", [
        ...keys("ctx", "languageCode?"),
        ...keys("bearerHeader", `${LOGIN}.access_token?`),
      ]),
      [`${origin}${LISTS_PATH}events`]: endpoint("post"),
      [`${origin}${SIGNER_PATH}`]: endpoint("get", keys("bearerHeader", `${LOGIN}.access_token?`)),
      [`${origin}/mpx/entertainment/`]: endpoint(
        "get",
        keys("ctx", "signedDeviceInfoToken", "platform", "deviceType", "staging"),
      ),
      [`${origin}/mpx/user-lists`]: endpoint("get", keys("ctx", token, "staging", "deviceType?")),
      [`${origin}/mpx/bookmarks`]: endpoint("get", keys("ctx", token, "staging")),
      [`${origin}/mpx/self`]: endpoint(
        "get",
        keys("ctx", token, "platform", "staging", "browser?"),
      ),
      [`${origin}/mpx/refresh`]: endpoint("post", [
        ...keys("bodyParam", `${LOGIN}.refresh_token > refreshToken`),
        ...keys("ctx", "staging"),
      ]),
      [`${origin}/mpx/events`]: endpoint("post", [
        ...keys("bodyParam", `${LOGIN}.access_token > userIdentifier`),
        ...keys("ctx", "platform", "staging"),
        ...keys(
          "bodyParam",
          `${LOGIN}.user_id > userId?`,
          `${LOGIN}.access_token > userAccessToken?`,
        ),
        ...keys("ctx", `${LOGIN}.access_token > ${LOGIN}.access_token?`),
      ]),
      [`${staging}/mpx/self`]: endpoint("get", keys("ctx", token, "platform", "browser?")),
      [`${staging}/mpx/user-lists`]: endpoint(
        "get",
        keys("ctx", `${token}?`, "deviceType?", "platform?", "staging?"),
      ),
      [`${development}/mpx/entertainment/`]: endpoint(
        "get",
        keys("ctx", "signedDeviceInfoToken?", "platform?", "deviceType?", "staging?"),
      ),
      [`${development}/mpx/self`]: endpoint(
        "get",
        keys("ctx", `${LOGIN}.access_token?`, "platform?", "staging?", "browser?"),
      ),
      "https://10.0.0.12:3000": endpoint("get"),
      "pipesv2://continue-watching": endpoint("get"),
      "pipesv2://local_storage_favourites_action": endpoint("get"),
      "pipesv2://offline-content-button": endpoint("get"),
      [`${staticFeeds(APP.accountId)}feed-${idOf("static-feed")}.json`]: endpoint("get"),
      [staticFeeds("5d8a34e1b7f90c62ae15d3b8")]: {
        method: "get",
        context_keys: [],
        context_obj: [],
      },
      [`${origin}/tmp/feeds/sunvale.json`]: endpoint("get"),
      [`${origin}/staff/presets/videos.json`]: endpoint("get"),
      [`${origin}/api/app`]: endpoint("post", [], FORM_TYPE),
      [`${origin}/api/app/delete-account`]: endpoint(
        "post",
        keys("bearerHeader", `${LOGIN}.access_token`),
        FORM_TYPE,
      ),
      "https://lanes.sunvale.example/?resource=ConfiguredLane": endpoint(
        "get",
        keys(
          "query",
          "jump.appKey > appKey?",
          "platform?",
          "deviceType?",
          `${LOGIN}.user_id > subscriberId?`,
        ),
      ),
      [`${demo}/`]: endpoint("get"),
      [`${demo}/epg`]: endpoint("get", keys("ctx", "timeZoneOffset")),
      [`${demo}/downloads-test`]: endpoint("get"),
      [`${demo}/resume-watching`]: endpoint("get", keys("query", "namespace.userId > userId")),
      [`${demo}/resume-watching-full`]: endpoint("get", keys("query", "namespace.userId > userId")),
      "https://tables.sunvale.example/airtable/appQ7xVd2LmT9sKe4": endpoint("get"),
      // Not an example for other headers: browsers refuse a name with quotes.
      "https://www.example.com": endpoint(
        "get",
        keys("header", 'token > "X-Authorization-Header"'),
      ),
    },
  };
}
