// A client may name one of his things twice, and it brings no more than once: `for (const Text& id : Once(ask.ids))`.
#pragma once
#include "engine/lang/list.h"

namespace standin {
template <class T>
List<T> Once(const List<T>& named) {
  List<T> once;
  for (const T& one : named)
    if (!once.Contains(one)) once.push_back(one);
  return once;
}
}
