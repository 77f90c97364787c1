// Ships stand in the order in which they came; a small fleet shows its wrecks too.
#include "battle/hud/watching/BattleWatchUILogic.h"

#include "battle/control/controller_manager.h"
#include "battle/handlers/session.h"
#include "battle/hud/modes.h"
#include "battle/hud/watching/GameWatchPower.h"
#include "battle/ships/GameWatchController.h"
#include "battle/ships/PlayerShipController.h"
#include "core/game_manager.h"
#include "engine/scene/clock.h"
#include "engine/view/controls.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ROOM_WATCH.h"
using namespace WARSHIP;

constexpr std::size_t kShowsWrecks = 10;   // ships of a side at most
constexpr std::uint32_t kTestDrive = 14;   // of BattleManagerBattleType
constexpr float kHitShows = 0.4f;

void BattleWatchUILogic::BattleWatchTeamItem::UpdateInfos(Weak<ShipController> ship) {
  if (mController != ship) LastShipHp = 0;
  mController = ship;
  const int hp = ship->IsDie() ? 0 : ship->Player().CurHp();
  if (hp < LastShipHp) mHitTime = kHitShows;
  LastShipHp = hp, mHitTime -= gClock.delta;
  mName->text = ship->GetPlayerRoleName(false);
  mHpLabel->text = view::GroupedNumber(hp);
  mHp->fillAmount = float(hp) / std::max(ship->Player().MaxHp(), 1);
  mHp->spriteName = ship->IsTeam() ? "hullbar/ally" : "hullbar/enemy";
  mShipType->spriteName = Format("class/{0}", ship->GetShipType());
  mShipType->color = hp > 0 ? Colour4{} : Colour4{0.2f, 0.2f, 0.2f, 1};
  mSelect.SetActive(ship == PlayerShipController::GetActivePlayerController());
  mShouJi.SetActive(mHitTime > 0);
}

void BattleWatchUILogic::BattleWatchTeamItem::OnClickWatchTeamItem() {
  if (!mController || !MayWatch(*mController)) return;
  GameManager::HandleMessage(MsgType_Arena, MsgCmd_SmallMapWatchArena, mController->GetPosition());
  WatchShip(mController);
}

void BattleWatchUILogic::ShowTeam(GUIGrid<BattleWatchTeamItem>& grid, const List<Weak<ShipController>>& ships) {
  List<Weak<ShipController>> shown;
  for (const auto& ship : ships)
    if (ship && !ship->IsMobaTower() && !ship->IsMobaThirdPart() && !ship->IsSummonAI() &&
        (ships.size() <= kShowsWrecks || !ship->IsDie()))
      shown.push_back(ship);
  if (int(shown.size()) != grid.Size()) grid.Fill(shown.size(), [](BattleWatchTeamItem&, int) {});
  for (int i = 0; i < grid.Size(); ++i) grid[i].UpdateInfos(shown[i]);
}

static bool MayLeave() {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  if (Datas<Arena>().GameWatch) return !IsOneOf(BattleMode(), {emBattleType_MobaPVE, emBattleType_PVE});
  return HasScores() || BattleMode() == emBattleType_Zombie ||
         (battle && battle->BattleManagerBattleType == kTestDrive);
}

void BattleWatchUILogic::OnUpdate() {
  ShowTeam(mMyTeam, Battle().GetTeamControllers());
  ShowTeam(mEnemyTeam,
           BattleMode() == emBattleType_MobaPVE ? List<Weak<ShipController>>() : Battle().GetEnemyControllers());
  const auto watched = PlayerShipController::GetActivePlayerController();
  mWatched->text = watched ? StripMarkup(watched->Player().NetInfo->Role->Team_Name.Get()) : "";
  mQuiteWatchGame.SetActive(MayLeave());
}

void BattleWatchUILogic::OnClickQuiteWatchGame() {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  const bool isTestDrive = battle && battle->BattleManagerBattleType == kTestDrive;
  if (isTestDrive && !Datas<Arena>().GameWatch) return SendToServerOverArena();
  SendToServerQuiteArena();
  if (Datas<Arena>().GameWatch) Battle().PlayerGameEnd(1);
}

// The camera

void BattleWatchUILogic::OnClickCameraZoom() {
  if (const auto spectator = GameWatchController::GetGameWatchController())
    spectator->TriggerCameraKickoffMode(false);
  else if (const auto own = PlayerShipController::GetMainPlayerController())
    own->TriggerCameraKickoffMode(false);
}
void BattleWatchUILogic::OnClickTopView() {
  if (const auto spectator = GameWatchController::GetGameWatchController())
    spectator->TriggerCameraTopViewMode();
  else if (const auto own = PlayerShipController::GetMainPlayerController())
    own->TriggerCameraTopViewMode();
}
