// Keeps what the chart must know.
#include "battle/hud/chart/BattleMapController.h"

#include "battle/hud/chart/BattleMapLogic.h"
#include "core/game_manager.h"
#include "messages/PROTO_ARENA_LOGIC.h"
using namespace PROTO_ARENA_LOGIC;

// Keeps one store between the battle and the chart. Marks that are asked for before the chart can
// draw wait here in their latest state, and ShowWaitingMarks hands them over. Effects and aim
// marks don't wait: where the actor has no mark yet, the call does nothing. ClearMapController
// destroys the store and MapInstance makes a new one when asked, so don't keep its reference
// beyond the battle.
static std::optional<BattleMapController> gMap;
BattleMapController& BattleMapController::MapInstance() { return gMap ? *gMap : gMap.emplace(); }
void BattleMapController::ClearMapController() { gMap.reset(); }

void BattleMapController::SetBattleMapLogic(BattleMapLogic& screen) {
  // The screen is held weakly: once the first one is gone, another can take its place.
  if (!mMapLogic) mMapLogic = &screen;
}

void BattleMapController::AddController(ActorController& actor) {
  mActors.push_back(&actor);
  // The actor must be in the list before this goes out, as the chart answers by taking the list.
  GameManager::HandleMessage(MsgType_Arena, MsgCmd_BallteSmallMapUpdate);
}

ChartMarks* BattleMapController::Marks() const {
  // A chart that is known but hasn't loaded its widgets counts as none, so marks go on waiting.
  return mMapLogic && mMapLogic->IsInitUI() ? &mMapLogic->Marks() : nullptr;
}
BattleMapController::WaitingMark* BattleMapController::Waiting(ChartMark kind, int unit) {
  // Kind and unit together name a mark; the same unit number may stand under another kind.
  const auto mark = std::ranges::find_if(mWaiting, [=](auto& one) { return one.kind == kind && one.unit == unit; });
  return mark == mWaiting.end() ? nullptr : &*mark;
}
void BattleMapController::ShowWaitingMarks() {
  // The list is emptied before it is walked, because ShowMark puts a mark back into mWaiting when
  // there is still no chart.
  for (const WaitingMark& mark : std::exchange(mWaiting, {})) ShowMark(mark.kind, mark.unit, mark.place);
  for (const auto& [kind, craft] : std::exchange(mWaitingCraft, {}))
    if (craft) FollowMark(kind, *craft, true);
}

void BattleMapController::ShowMark(ChartMark kind, int unit, const ChartPlace& place) {
  if (Marks()) return Marks()->Show(kind, unit, place);
  // A mark that already waits is moved, so it is shown once and at its last place.
  if (WaitingMark* known = Waiting(kind, unit))
    known->place = place;
  else
    mWaiting.push_back({kind, unit, place});
}
void BattleMapController::ResizeMark(ChartMark kind, int unit, float radius) {
  if (Marks()) return Marks()->Resize(kind, unit, radius);
  // Resizing a mark that was never shown does nothing; it doesn't create one.
  if (WaitingMark* mark = Waiting(kind, unit)) mark->place.radius = radius;
}
void BattleMapController::HideMark(ChartMark kind, int unit) {
  if (Marks()) return Marks()->Hide(kind, unit);
  std::erase_if(mWaiting, [=](auto& mark) { return mark.kind == kind && mark.unit == unit; });
}
void BattleMapController::FollowMark(ChartMark kind, ActorController& craft, bool show) {
  if (Marks()) return show ? Marks()->Follow(kind, craft) : Marks()->Leave(craft);
  // Looks at the craft and not at the kind: it waits at most once, and the last call decides under
  // which kind, or that it doesn't wait at all.
  std::erase_if(mWaitingCraft, [&](auto& one) { return one.second.Get() == &craft; });
  if (show) mWaitingCraft.push_back({kind, &craft});
}

ShipMapItem* BattleMapController::ItemOf(const ActorController& actor) const {
  return mMapLogic ? mMapLogic->ItemOf(actor) : nullptr;
}
void BattleMapController::ShowShipEffect(const ActorController& actor, const std::string& effect) {
  if (ShipMapItem* item = ItemOf(actor)) item->ShowEffect(effect);
}
void BattleMapController::HideShipEffect(const ActorController& actor, const std::string& effect) {
  if (ShipMapItem* item = ItemOf(actor)) item->HideEffect(effect);
}
void BattleMapController::SetAimCrossVisable(const ActorController& actor, bool visible) {
  // Cross and circle differ in the last argument, true for the cross. Both are for the main actor
  // alone, whereas SetAimTargetSize takes any actor with a mark.
  if (ShipMapItem* item = ItemOf(actor); item && actor.IsMainActor()) item->SetAimTargetVisable(visible, true);
}
void BattleMapController::SetAimCircleVisable(const ActorController& actor, bool visible) {
  if (ShipMapItem* item = ItemOf(actor); item && actor.IsMainActor()) item->SetAimTargetVisable(visible, false);
}
void BattleMapController::SetAimTargetSize(const ActorController& actor, float size) {
  if (ShipMapItem* item = ItemOf(actor)) item->SetAimTargetSize(size);
}
bool BattleMapController::GetAimTargetVisable(const ActorController& actor) const {
  const ShipMapItem* item = ItemOf(actor);
  return item && item->AimTagetVisable();
}

void BattleMapController::AddBattleFlag(const Ref<TSM_INIT_FLAG>& flag) { mFlags.push_back(flag); }
void BattleMapController::AddBattleFlagMultistage(const Ref<TSM_INIT_FLAG_MULTISTAGE>& flag) {
  mFlagsMultistage.push_back(flag);
}
