import { ActivityIndicator, StyleSheet, View } from "react-native";

const layout = StyleSheet.create({
  screen: {
    flex: 1,
    width: "100%",
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
  },
});

export const LoginLoadingView = () => (
  <View style={layout.screen}>
    <ActivityIndicator color="#525A5C" size="large" />
  </View>
);
