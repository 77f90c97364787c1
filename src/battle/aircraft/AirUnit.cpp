// The list of all of them.
#include "battle/aircraft/AirUnit.h"

#include "battle/ships/PlayerShipController.h"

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

void AirUnit::UpdateVisible() {
  const auto eyes = PlayerShipController::GetActivePlayerController();
  if (!IsUp() || !eyes) return;
  const bool isNear = glm::distance(GetPosition(), eyes->GetDectectionPostion()) <= eyes->Player().DetectionRange();
  const bool isSeen = (IsTeam() || (isNear && IsVisibleOnMap())) &&
                      std::ranges::any_of(Strength(), [](float part) { return part > 0; });
  SetUnderDetection(isSeen), SetVisible(isSeen, false);
}
