// What a stack of screens shows: its uppermost page and the pop-ups over it, the page first.
#pragma once
#include <algorithm>

#include "ui/framework/ui_base.h"

template <class Screen>   // a Weak<UIBase>
List<Weak<UIBase>> InView(const List<Screen>& stack) {
  const auto page = std::find_if(stack.rbegin(), stack.rend(), [](auto& one) { return one && one->IsHidePreUI(); });
  return {page == stack.rend() ? stack.begin() : std::prev(page.base()), stack.end()};
}
