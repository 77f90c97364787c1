// The list of all of them.
#include "battle/aircraft/AirUnit.h"

static List<AirUnit*>& Units() {
  static List<AirUnit*> units;
  return units;
}
AirUnit::AirUnit() { Units().push_back(this); }
AirUnit::~AirUnit() { std::erase(Units(), this); }
const List<AirUnit*>& AirUnit::All() { return Units(); }
Weak<AirUnit> AirUnit::Find(int unit) {
  for (AirUnit* one : Units())
    if (one->RemoteIndex == unit && one->IsUp()) return one;
  return nullptr;
}
