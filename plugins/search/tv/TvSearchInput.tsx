import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { asText } from "@sunvale/foundation/values/text";
import { toReadingSide } from "@sunvale/rendering/cells/elements/readingSide";
import { type TextInputHandle, TextInputTv } from "@sunvale/rendering/inputs/TextInputTv";
import { type Ref, useState } from "react";
import { StyleSheet, Text, View } from "react-native";
import { useQuery } from "../query";
import type { Status } from "./status";
import { getLabel, getMargins, useStyles } from "./styles";

const sheet = StyleSheet.create({
  row: { flex: 1, flexDirection: "row", alignItems: "center" },
  input: {
    ...StyleSheet.absoluteFill,
    backgroundColor: "transparent",
    color: "transparent",
    borderWidth: 0,
    opacity: 0,
  },
});

interface TvSearchInputProps {
  ref: Ref<TextInputHandle>;
  query: string;
  placeholder: unknown;
  status: Status;
  onBlur: () => void;
}

/** Shows the text of an invisible field, since a television's own fields do not look like the app. */
export function TvSearchInput({ ref, query, placeholder, status, onBlur }: TvSearchInputProps) {
  const styles = useStyles();
  const { setQuery } = useQuery();
  // The field is uncontrolled. It starts with the current query, so that a viewer who comes back can edit it.
  const [first] = useState(query);
  const label = { flex: 1, ...getLabel(styles, status) };
  return (
    <View style={[sheet.row, getMargins(styles)]}>
      <Text numberOfLines={1} {...toReadingSide(label, useIsRTL())}>
        {query || asText(placeholder)}
      </Text>
      <TextInputTv
        autoCorrect={false}
        caretHidden
        defaultValue={first}
        onBlur={onBlur}
        onChangeText={setQuery}
        ref={ref}
        style={sheet.input}
      />
    </View>
  );
}
