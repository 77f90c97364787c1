// Keeps displays that float beside each other from covering each other.
#pragma once
#include "engine/lang.h"
#include "engine/widgets/widget.h"

inline bool Overlap(const Bounds& a, const Bounds& b) {
  return a.left < b.right && b.left < a.right && a.bottom < b.top && b.bottom < a.top;
}
inline Bounds Raised(Bounds place, float by) {
  place.bottom += by;
  place.top += by;
  return place;
}

// How far one must rise, or sink, to cover none of those that stand already. Then it is one of them.
inline float RoomFor(Bounds wanted, List<Bounds>& taken, bool isBelow) {
  float rise = 0;
  for (std::size_t i = 0; i < taken.size();) {
    if (!Overlap(wanted, taken[i])) {
      ++i;
      continue;
    }
    const float step = isBelow ? taken[i].bottom - wanted.top : taken[i].top - wanted.bottom;
    rise += step;
    wanted = Raised(wanted, step);
    i = 0;   // there it may meet another one
  }
  taken.push_back(wanted);
  return rise;
}
inline float RoomAbove(Bounds wanted, List<Bounds>& taken) { return RoomFor(wanted, taken, false); }
inline float RoomBelow(Bounds wanted, List<Bounds>& taken) { return RoomFor(wanted, taken, true); }

// The same beside panels, which cover what lies below them: up, if that isn't much further than down.
inline float FindRoom(const Bounds& wanted, const List<Bounds>& panels, List<Bounds>& taken) {
  constexpr float kRatherUp = 60;
  List<Bounds> above = taken, all = taken;
  all.insert(all.end(), panels.begin(), panels.end());
  const float rise = RoomAbove(wanted, above), fall = RoomBelow(wanted, all);
  const bool isUnderPanel =
      std::any_of(panels.begin(), panels.end(), [&](const Bounds& panel) { return Overlap(above.back(), panel); });
  const bool goesUp = !isUnderPanel && rise <= kRatherUp - fall;
  taken.push_back(goesUp ? above.back() : all.back());
  return goesUp ? rise : fall;
}
