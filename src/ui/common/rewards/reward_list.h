// The rewards that a screen shows: the main ones, and those that came along with them.
#pragma once
#include "core/doors/toasts.h"

struct RewardList {
  // Fitted weapons aren't news. If rewards heap, the numbers of an item add up; ships and weapons keep a cell each.
  void Add(const List<ToastData>& toasts, bool heaps);
  void Clear() {
    main.clear();
    added.clear();
  }

  List<ItemToastData> main, added;   // in order of arrival
};
