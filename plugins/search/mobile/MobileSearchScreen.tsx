import { Keyboard, StyleSheet, TouchableWithoutFeedback, View } from "react-native";
import { useWatchSearchContext } from "../query";
import type { SearchScreenProps } from "../SearchScreen";
import { MobileSearchResults } from "./MobileSearchResults";
import { SearchBar } from "./SearchBar";

const sheet = StyleSheet.create({ screen: { flex: 1 } });

export function MobileSearchScreen({ screenData }: SearchScreenProps) {
  const { query } = useWatchSearchContext();
  return (
    <TouchableWithoutFeedback accessible={false} onPress={Keyboard.dismiss}>
      <View style={sheet.screen}>
        <SearchBar screenData={screenData} />
        <MobileSearchResults query={query} screenData={screenData} />
      </View>
    </TouchableWithoutFeedback>
  );
}
