// Keeps what the chart must know.
#include "battle/hud/chart/BattleMapController.h"

#include "battle/hud/chart/BattleMapLogic.h"
#include "core/game_manager.h"
#include "messages/PROTO_ARENA_LOGIC.h"
using namespace PROTO_ARENA_LOGIC;

static std::optional<BattleMapController> gMap;
BattleMapController& BattleMapController::MapInstance() { return gMap ? *gMap : gMap.emplace(); }
void BattleMapController::ClearMapController() { gMap.reset(); }

void BattleMapController::SetBattleMapLogic(BattleMapLogic& screen) {
  if (!mMapLogic) mMapLogic = &screen;
}

void BattleMapController::AddController(ActorController& actor) {
  mActors.push_back(&actor);
  GameManager::HandleMessage(MsgType_Arena, MsgCmd_BallteSmallMapUpdate);
}

ChartMarks* BattleMapController::Marks() const {
  return mMapLogic && mMapLogic->IsInitUI() ? &mMapLogic->Marks() : nullptr;
}
void BattleMapController::ShowMark(ChartMark kind, int unit, const ChartPlace& place) {
  if (Marks()) Marks()->Show(kind, unit, place);
}
void BattleMapController::ResizeMark(ChartMark kind, int unit, float radius) {
  if (Marks()) Marks()->Resize(kind, unit, radius);
}
void BattleMapController::HideMark(ChartMark kind, int unit) {
  if (Marks()) Marks()->Hide(kind, unit);
}
void BattleMapController::FollowMark(ChartMark kind, ActorController& craft, bool show) {
  if (!Marks()) return;
  show ? Marks()->Follow(kind, craft) : Marks()->Hide(kind, craft.RemoteIndex);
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
