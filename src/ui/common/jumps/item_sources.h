// Where items come from, as the rules list it, and the way there.
#pragma once
#include <string>

#include "engine/lang/list.h"

struct ItemSource {
  int jump = 0;   // QuickUIType
  std::string parameter;
  std::string Name() const;
  bool IsOpen() const;
  void Go() const;   // closes pop-ups and windows first
  bool operator==(const ItemSource&) const = default;
};
List<ItemSource> SourcesOf(int itemId);
