// Ships stand in the order in which they came; a small fleet shows its wrecks too.
#include "battle/hud/watching/BattleWatchUILogic.h"

#include "battle/control/controller_manager.h"
#include "battle/handlers/session.h"
#include "battle/hud/leaving.h"
#include "battle/hud/modes.h"
#include "battle/hud/watching/GameWatchPower.h"
#include "battle/ships/GameWatchController.h"
#include "battle/ships/PlayerShipController.h"
#include "core/game_manager.h"
#include "engine/scene/clock.h"
#include "engine/view/controls.h"
#include "engine/widgets/markup.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "ui/framework/singletons.h"
#include "ui/gamepad/light.h"
#include "ui/gamepad/menu_keys.h"
#include "ui/gamepad/pad_mark.h"
using namespace PROTO_BATTLE_MANAGER;
using namespace WARSHIP;

// A side of exactly this many still shows its wrecks.
constexpr std::size_t kShowsWrecks = 10;   // ships of a side at most

static List<Weak<ShipController>> ToList(const List<Weak<ShipController>>& ships) {
  List<Weak<ShipController>> shown;
  for (const auto& ship : ships)
    if (ship && !ship->IsMobaTower() && !ship->IsMobaThirdPart() && !ship->IsSummonAI()) shown.push_back(ship);
  // Counted after towers, third parties and summoned ships are left out: of 11 ships with 2 sunk,
  // 9 stay in the list; of 10 with 2 sunk, all 10 do.
  if (shown.size() > kShowsWrecks) std::erase_if(shown, [](const auto& ship) { return ship->IsDie(); });
  return shown;
}

static bool MayLeave() {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  const std::uint32_t kind = battle ? battle->BattleManagerBattleType : 0;
  // Decided before the kind of match is looked at, so an onlooker may also leave those matches
  // whose players must stay.
  if (Datas<Arena>().GameWatch) return !IsOneOf(BattleMode(), {emBattleType_MobaPVE, emBattleType_PVE});
  if (IsOneOf(int(kind), {EMatch_Type_Custom_Room_Practice, EMatch_Type_Custom_Room_Defiance, EMatch_Type_ESports,
                          EMatch_Type_ESports_Season}))
    return false;   // their players stay to the end
  return HasScores() || BattleMode() == emBattleType_Zombie || kind == EMatch_Type_TestDrive;
}

void BattleWatchUILogic::ReloadDatas() {
  // A button still held from the fight is thereby already known, and FollowByPad won't take it for
  // a new press.
  mPad = TSingleton<InputManagerCompat>::GetInstance().State();   // R1 has fired until now
  mOpenedAt = gClock.seconds;
  // The click handler toggles, so it is called only for a list that is closed; without the check,
  // an open one would fold up.
  if (!mMyTeam->IsActive()) OnClickWatchMyTeamButton();
  if (!mEnemyTeam->IsActive()) OnClickWatchEnemyTeamButton();
}
void BattleWatchUILogic::Fold(GUIGrid<WatchedShip>& list, Child<Sprite>& arrow) {
  const bool opens = !list->IsActive();
  list->SetActive(opens);
  arrow->spriteName = opens ? "arrow/up" : "arrow/down";
}

void BattleWatchUILogic::OnUpdate() {
  constexpr float kRoom = 356;   // down to her skills, and to the way out
  ShowShips(mMyTeam, ToList(Battle().GetTeamControllers()), kRoom);
  const bool isAlone = BattleMode() == emBattleType_MobaPVE;   // against waves
  ShowShips(mEnemyTeam, isAlone ? List<Weak<ShipController>>() : ToList(Battle().GetEnemyControllers()), kRoom);
  const auto watched = PlayerShipController::GetActivePlayerController();
  // While the player's own ship is the active one, the line stays empty.
  mWatched->text =
      watched && !watched->IsMainActor() ? AsWritten(watched->Player().NetInfo->Role->Team_Name.Get()) : "";
  mSkills->Update(false);
  mViews->Update();
  constexpr double kFires = 3;   // seconds: the button stands where he has just fired
  // An onlooker gets the way out at once; a player whose ship is lost waits until the time since
  // opening has passed.
  const bool isReady = Datas<Arena>().GameWatch || gClock.seconds - mOpenedAt > kFires;
  ShowWayOut(*mWayOut, isReady && MayLeave());
  FollowByPad();
}

void BattleWatchUILogic::FollowByPad() {
  constexpr int kL1 = 4, kR1 = 5;
  const bool hasPad = gHand == Hand::Pad;
  ShowPadMark(*mPadBack, hasPad ? "L1" : "");
  ShowPadMark(*mPadOn, hasPad ? "R1" : "");
  // Read in each frame, also under an open page, so that a press made there isn't acted on once
  // the page closes.
  const GamepadState last = std::exchange(mPad, TSingleton<InputManagerCompat>::GetInstance().State());
  const auto isNew = [&](int button) { return mPad.buttons[button] && !last.buttons[button]; };
  // Each new press counts as 1, so R1 gives 1, L1 gives -1, and both in the same frame cancel out
  // to 0.
  if (const int by = isNew(kR1) - isNew(kL1); by && !gHasPage) FollowNext(by);
}
void BattleWatchUILogic::FollowNext(int by) {
  List<Weak<ShipController>> ships = ToList(Battle().GetTeamControllers());
  for (const auto& enemy : ToList(Battle().GetEnemyControllers())) ships.push_back(enemy);
  // Wrecks are passed over here even where the lists show them, and so is each ship that the rules
  // forbid.
  std::erase_if(ships, [](const auto& ship) { return ship->IsDie() || !MayWatch(*ship); });
  if (ships.empty()) return;
  const auto now = std::ranges::find(ships, PlayerShipController::GetActivePlayerController().Get(),
                                     [](const auto& ship) { return ship.Get(); });
  // If the ship now followed isn't among them, for instance because she has sunk, forward starts
  // from -1 and lands on the first; back starts from 0 and lands on the last.
  const int count = int(ships.size()), place = now == ships.end() ? (by > 0 ? -1 : 0) : int(now - ships.begin());
  FollowShip(ships[std::size_t((place + by + count) % count)]);
}

void BattleWatchUILogic::OnClickQuiteWatchGame() {
  if (Datas<Arena>().GameWatch) return LeaveAtOnce();
  const bool isFight = HasScores() || BattleMode() == emBattleType_Zombie;   // test drives of other modes are ended
  // A player in one of these fights leaves it by himself; in the other case the request is to end
  // the arena.
  isFight ? SendToServerQuiteArena() : SendToServerOverArena();
}
