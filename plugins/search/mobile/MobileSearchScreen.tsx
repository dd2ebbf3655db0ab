/*
 * Stacks the search bar above the results and passes the results the text from the watching hook,
 * which is blank on the first drawing of a newly opened search.
 */
import { StyleSheet, View } from "react-native";
import type { SearchScreenProps } from "../model";
import { useWatchSearchContext } from "../query";
import { MobileSearchResults } from "./MobileSearchResults";
import { SearchBar } from "./SearchBar";

const sheet = StyleSheet.create({ screen: { flex: 1 } });

export function MobileSearchScreen({ screenData }: SearchScreenProps) {
  const { query } = useWatchSearchContext();
  return (
    <View style={sheet.screen}>
      <SearchBar screenData={screenData} />
      <MobileSearchResults query={query} screenData={screenData} />
    </View>
  );
}
