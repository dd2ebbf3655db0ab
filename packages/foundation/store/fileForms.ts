import type {
  CellStyles,
  PipesContextKey,
  PipesEndpointsFile,
  PluginConfigurationRecord,
} from "@sunvale/config/formats";
import { isRecord } from "@sunvale/config/values/isRecord";
import { getMethod } from "../http/getMethod";
import { toBoolean } from "../values/booleans";
import { listOf, mapOf, orNull, recordOf, textFrom, valuesFrom } from "../values/fromOutside";

// These functions make sure that configuration files have all members that the code reads, whatever the service sent.

const sectionsFrom = recordOf({
  assets: valuesFrom,
  data: valuesFrom,
  general: valuesFrom,
  rules: valuesFrom,
  styles: valuesFrom,
});

export const cellStylesFrom: (file: unknown) => CellStyles | undefined = mapOf(
  recordOf(
    {
      plugin_identifier: textFrom,
      configuration: (sections) => sectionsFrom(sections) ?? {},
    },
    "configuration",
  ),
);

export const pluginConfigurationsFrom: (file: unknown) => PluginConfigurationRecord[] | undefined =
  listOf(
    recordOf(
      {
        plugin: recordOf({ identifier: textFrom, type: textFrom, name: textFrom }, "identifier"),
        configuration_json: orNull((json) => (isRecord(json) ? json : textFrom(json))),
      },
      "plugin",
    ),
  );

const PLACES: readonly PipesContextKey["type"][] = [
  "ctx",
  "header",
  "query",
  "bearerHeader",
  "bodyParam",
];

const endpointFrom = recordOf(
  {
    method: (method) => getMethod({ method }),
    mime_type: orNull(textFrom),
    context_obj: listOf(
      recordOf(
        {
          key: textFrom,
          mapper: orNull(textFrom),
          type: (type) => PLACES.find((place) => place === type),
          required: toBoolean,
        },
        "key",
        "type",
      ),
    ),
  },
  "method",
);

/** The file holds only its endpoints, in one member. */
export const endpointsFrom: (file: unknown) => PipesEndpointsFile | undefined = mapOf(
  mapOf(endpointFrom),
);
