// An item, how many of it, and a note that each list reads in its own way.
#pragma once

inline namespace GlobalDatas {
struct SimpleItemData {
  int Id = 0, Count = 0, State = 0;
};
}
