// What the player looks for in the storage.
#pragma once
#include "data/global/store.h"

inline namespace GlobalDatas {
struct Storage : Facet {
  std::string StrogeSearchString;                       // emptied when the storage is left
};
}
