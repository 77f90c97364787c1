// The list of all of them.
#include "battle/aircraft/AirUnit.h"

#include "battle/ships/PlayerShipController.h"

// The list is made at its first use, so it is there for a unit however early that one is
// constructed. It owns nothing: units enter and leave it by themselves.
static List<AirUnit*>& Units() {
  static List<AirUnit*> units;
  return units;
}
AirUnit::AirUnit() { Units().push_back(this); }
AirUnit::~AirUnit() { std::erase(Units(), this); }
const List<AirUnit*>& AirUnit::All() { return Units(); }
Weak<AirUnit> AirUnit::Find(int unit) {
  // RemoteIndex keeps its value after a flight has ended, so it counts only together with
  // mHasNumber.
  for (AirUnit* one : Units())
    if (one->mHasNumber && one->RemoteIndex == unit) return one;
  return nullptr;
}
Weak<AirUnit> AirUnit::InTheAir(int unit) {
  const auto one = Find(unit);
  return one && one->IsUp() ? one : nullptr;
}
void AirUnit::BeginFlight(int unit, bool isAboard) {
  // Whoever had the number gives it up first, so that it never leads to two units. If it was this
  // unit itself, the lines below give it back.
  if (const auto former = Find(unit)) former->EndFlight();
  RemoteIndex = unit;
  mHasNumber = true;
  // Word of a flight in the air ends the wait; word of one aboard leaves it as it was.
  mAwaitsNews &= isAboard;
}
void AirUnit::AwaitNews() {
  for (AirUnit* one : Units()) one->mAwaitsNews = one->IsUp();
}
List<Weak<AirUnit>> AirUnit::WithoutNews() {
  List<Weak<AirUnit>> forgotten;
  for (AirUnit* one : Units())
    if (std::exchange(one->mAwaitsNews, false) && one->IsUp()) forgotten.push_back(one);
  return forgotten;
}

void AirUnit::UpdateVisible() {
  const auto eyes = PlayerShipController::GetActivePlayerController();
  if (!IsUp() || !eyes) return;
  const bool isNear = glm::distance(GetPosition(), eyes->GetDectectionPostion()) <= eyes->Player().DetectionRange();
  // Friends are seen at any distance, others only within range and while they show on the map.
  // Either way one plane must be left: strengths of 0, 0.3 and 0 are enough, all zeros hide the
  // unit.
  const bool isSeen = (IsTeam() || (isNear && IsVisibleOnMap())) &&
                      std::ranges::any_of(Strength(), [](float part) { return part > 0; });
  SetUnderDetection(isSeen);
  SetVisible(isSeen, false);
}
