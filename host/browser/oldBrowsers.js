// What the app uses and the browsers of televisions from 2018 lack; newer browsers never load it.
import "core-js/es/array/at";
import "core-js/es/array/find-last";
import "core-js/es/array/find-last-index";
import "core-js/es/array/flat";
import "core-js/es/array/flat-map";
import "core-js/es/global-this";
import "core-js/es/object/from-entries";
import "core-js/es/object/has-own";
import "core-js/es/promise/all-settled";
import "core-js/es/promise/with-resolvers";
import "core-js/es/string/at";
import "core-js/es/string/replace-all";
import "core-js/web/queue-microtask";
