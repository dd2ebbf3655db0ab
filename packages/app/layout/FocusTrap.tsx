import { ScrollView, StyleSheet, TouchableOpacity, View } from "react-native";

const styles = StyleSheet.create({
  trap: { width: 0, height: 0, flexGrow: 0, flexShrink: 1 },
  /** Android gives the focus only to views that have a size. */
  trapped: { width: 1, height: 1 },
});

/** Holds the system's focus, so that it stays in place while the app moves its own. */
export const FocusTrap = () => (
  <View style={styles.trap}>
    <ScrollView>
      <TouchableOpacity style={styles.trapped} />
    </ScrollView>
  </View>
);
