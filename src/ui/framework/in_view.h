// What a stack of screens shows: its uppermost page and the pop-ups over it, the page first.
#pragma once
#include "ui/framework/ui_base.h"

inline List<Weak<UIBase>> InView(const List<Weak<UIBase>>& stack) {
  auto first = stack.end();
  while (first != stack.begin() && !(first != stack.end() && *first && (*first)->IsHidePreUI())) --first;
  return {first, stack.end()};
}
