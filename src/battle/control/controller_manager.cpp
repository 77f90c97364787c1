// The frame of a battle, its look-ups, and its end.
#include "battle/control/controller_manager.h"

#include "battle/handlers/combat.h"
#include "battle/ships/ConfuseShipController.h"
#include "battle/ships/GameWatchController.h"
#include "battle/ships/PlayerShipController.h"
#include "core/doors/battle.h"
#include "core/doors/match.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/lookups/feature_switches.h"
#include "core/stages/where.h"
#include "data/global/matches/arena.h"
#include "engine/scene/clock.h"
#include "handlers/matches/watching.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "tables/StdWarship.h"
using namespace PROTO_ARENA_LOGIC;

static const StartSubsystem<ControllerManagerSubSystem> kStart{SubSystemType::ControllerManager};

// Needs a living GameManager with this subsystem in it, since the result is dereferenced untested.
// Code that may run at shutdown asks GameManager::Exists() first.
ControllerManagerSubSystem& Battle() {
  return *GameManager::Find<ControllerManagerSubSystem>(SubSystemType::ControllerManager);
}
ControllerManagerSubSystem::ControllerManagerSubSystem() = default;
// Copies nothing: the ships have a single owner, so a copy begins with its members' initial values
// and an empty list.
ControllerManagerSubSystem::ControllerManagerSubSystem(const ControllerManagerSubSystem&) : ISubsystem() {}
ControllerManagerSubSystem::~ControllerManagerSubSystem() = default;

// One ship that fails doesn't hold up the others. The player's own comes last: she reads where they are.
void ControllerManagerSubSystem::ForShips(bool ofPlayer, const std::function<void(ShipController&)>& step) {
  // Goes by index and reads the size anew each time, so a step that adds a ship doesn't break the
  // loop; the new one gets her turn if she fits.
  for (std::size_t i = 0; i < mControllers.size(); ++i)
    if (mControllers[i]->IsMainActor() == ofPlayer) Guard("a ship", [&] { step(*mControllers[i]); });
}
void ControllerManagerSubSystem::ForEachShip(const std::function<void(ShipController&)>& step) {
  ForShips(false, step);
  ForShips(true, step);
}

void ControllerManagerSubSystem::Update() {
  // Backwards, so that removing one doesn't shift those still to be looked at.
  for (std::size_t i = mControllers.size(); i-- > 0;)   // another battle's scene has taken the place of theirs
    if (!mControllers[i]->GetTransform()) RemoveShip(*mControllers[i]);
  // After the clearing and before the updates: ships made now take part in this same frame.
  CreateCacheWarship();
  ForEachShip([](ShipController& ship) { ship.Update(); });
  for (auto& decoy : mConfuseControllers) Guard("a decoy", [&] { decoy->Update(); });
  if (const auto spectator = GameWatchController::GetGameWatchController())
    Guard("a spectator", [&] { spectator->OnUpdate(); });
  Guard("flags", [&] { mFlag.UpdateFlags(); });
  // Before the start only the wait runs, and it may go below 0. Everything under this line belongs
  // to a running battle.
  if (!bGameStart) return void(mGameWaitTime -= gClock.delta);
  // Reckoned from the clock and not summed from frames, so a slow frame or a pause doesn't
  // lengthen the battle. With 300 seconds in all, 12500 ms after the start leave 287.5.
  mCurTime = std::max(0.f, mMaxTime - float(gClock.UnixMilliseconds() - mGameStartTime) / 1000);
  Relive.HeroReliveCD -= gClock.delta;
  Relive.HeroControlReliveCD -= gClock.delta;
  UpdateHints();
}
// Unlike in Update, the decoys come before the player's ship here, so that hers follows everything
// else that has moved.
void ControllerManagerSubSystem::LateUpdate() {
  const auto update = [](ShipController& ship) { ship.LateUpdate(); };
  ForShips(false, update);
  for (auto& decoy : mConfuseControllers) Guard("a decoy", [&] { decoy->LateUpdate(); });
  ForShips(true, update);
}

void ControllerManagerSubSystem::OnApplicationPause(bool pause) {
  if (!IsInBattle() || !bGameStart) return;
  ForEachShip([&](ShipController& ship) {
    // On return the position is set right first, before the ship is told that the pause is over.
    if (!pause) ship.SyncPosition();
    ship.ApplicationPause(pause);
  });
}

void ControllerManagerSubSystem::Init() {
  GameManager::RegisterConsoleCallback({this, &ControllerManagerSubSystem::OnConsoleCallback});
}
void ControllerManagerSubSystem::OnConsoleCallback(const std::string& command, ConsoleSubSystem& console) {
  console.RegisterCommandInfo("Battle", "Queue for a battle.");
  console.RegisterCommandInfo("Watch", "Look on at the battle of the player with that role.");
  if (command == "battle") StartToMatchGame(1);
  // "watch " has six characters, and what follows them is the role.
  if (command.starts_with("watch "))
    SendToServerFriendWatchGame(command.substr(6), PROTO_ROOM_WATCH::EWatchType_Friend);
}

// Brings everything back to the state between battles. The controllers are ended while the lists
// are still whole, so that look-ups made on the way still work, and only then are the lists
// emptied. Guard lets the rest go on if one fails. A new member that belongs to a single battle
// has to be reset here too, or it reaches into the next.
void ControllerManagerSubSystem::Clear() {
  for (auto& ship : mControllers) Guard("the end of a ship", [&] { ship->DestroyController(); });
  for (auto& decoy : mConfuseControllers) Guard("the end of a decoy", [&] { decoy->DestroyController(); });
  mConfuseControllers.clear();
  mControllers.clear();
  mPlayerInfos.Clear();
  mCacheWarshipInits.clear();
  mNews.Clear();
  mUntilStart.clear();
  mUntilShip.Clear();
  mFlag = {};
  mHintsLeft = 0;
  Rounds = {};
  ForgetSkillAttacks();
  // -1 stands for no player's ship.
  mMainPlayerIndex = -1;
  mCacheWarshipTime = -1;
  Relive = {};
  mVictoryCamp = nullptr;
  bGameStart = mIsLeaving = false;
  // Between battles the state is ended and not started, so Update runs no clock and OnceStarted
  // keeps its steps.
  bGameEnd = true;
  bGameTimeUnlimited = false;
  mMaxTime = mCurTime = mGameEndWaitTime = 0;
  mGameWaitTime = 10;
  mGameStartTime = 0;
  if (const auto spectator = GameWatchController::GetGameWatchController())
    Destroy(Weak<SceneObject>(&spectator->Object()));

  // The arena's data lives outside this class and would outlast the battle. If IsGameWatch stayed
  // set, Greet would say nothing to the player in his next battle.
  auto& watched = Datas<Arena>();
  watched.GameWatch = nullptr;
  watched.IsGameWatch = false;
  watched.WatchCamp = -2;
}

// Flags are there at once; the battle's screen hears of them when it can show them.
void ControllerManagerSubSystem::InitArenaFlag(const Ref<TSM_INIT_FLAG>& flag) {
  mFlag.CreateFlag(flag);
  // The step holds its own reference to the message, which therefore lives until the start,
  // however late that comes.
  OnceStarted([flag] { GameManager::HandleMessage(MsgType_Arena, MsgCmd_CreateDieFlag, flag); });
}
void ControllerManagerSubSystem::InitArenaFlagMultistage(const Ref<TSM_INIT_FLAG_MULTISTAGE>& flag) {
  mFlag.CreateFlag(flag);
  OnceStarted([flag] { GameManager::HandleMessage(MsgType_Arena, MsgCmd_CreateFlagMultistage, flag); });
}

// Look-ups

Ref<NetPlayerInfo> ControllerManagerSubSystem::GetNetPlayerInfo(int index) const {
  // An index without a participant gives none, so callers have to test the result.
  const auto* info = mPlayerInfos.TryGet(index);
  return info ? *info : nullptr;
}
// Gives the first ship that fits, in the order of the list, or none. The list stays the owner;
// callers get a weak handle.
static Weak<ShipController> FindShip(const List<std::unique_ptr<ShipController>>& ships, auto&& fits) {
  const auto found = std::find_if(ships.begin(), ships.end(), [&](auto& ship) { return fits(*ship); });
  return found == ships.end() ? nullptr : found->get();
}
Weak<ShipController> ControllerManagerSubSystem::GetShipController(int index) const {
  return FindShip(mControllers, [&](const ShipController& ship) { return ship.RemoteIndex == index; });
}
// Goes by role and not by index: the ship found is the first whose role matches the participant's,
// even if she sails under another index. Only a participant without a role falls back on his own
// Controller.
Weak<ShipController> ControllerManagerSubSystem::GetNetPlayerShipController(int index) const {
  const auto info = GetNetPlayerInfo(index);
  if (!info) return nullptr;
  const std::string role = info->Role->RoleID.Get();
  if (role.empty()) return info->Controller;   // many have none
  return FindShip(mControllers, [&](const ShipController& ship) { return ship.GetRoleID() == role; });
}

bool IsTeammateInBattle(const std::string& role) {
  const auto& ships = Battle().GetAllShips();
  return std::any_of(ships.begin(), ships.end(),
                     [&](auto& ship) { return ship->IsTeam() && ship->GetRoleID() == role; });
}

// Weak handles again: a list kept beyond this frame may hold ships that are gone.
static List<Weak<ShipController>> Side(const List<std::unique_ptr<ShipController>>& ships, bool ofTeam) {
  List<Weak<ShipController>> side;
  for (auto& ship : ships)
    if (ship->IsTeam() == ofTeam) side.push_back(ship.get());
  return side;
}
List<Weak<ShipController>> ControllerManagerSubSystem::GetTeamControllers() const { return Side(mControllers, true); }
List<Weak<ShipController>> ControllerManagerSubSystem::GetEnemyControllers() const { return Side(mControllers, false); }
// With several towers of one type on a side, the first in the list is taken.
Weak<ShipController> ControllerManagerSubSystem::GetTower(int type, bool ofTeam) const {
  return FindShip(mControllers,
                  [&](const ShipController& ship) { return ship.GetShipType() == type && ship.IsTeam() == ofTeam; });
}
glm::vec3 ControllerManagerSubSystem::GetShipControllerPosition(int id) const {
  // This id comes from the ship's data and isn't the RemoteIndex that GetShipController looks for.
  const auto ship = FindShip(mControllers, [&](const ShipController& one) { return one.ShipData()->id == id; });
  // The origin stands for a ship that wasn't found.
  return ship ? ship->GetPosition() : glm::vec3(0);
}
// Counts participants, not ships, so one whose ship hasn't come yet is in it too. With false it
// gives everybody whose camp isn't the player's, however many camps there are.
List<Ref<NetPlayerInfo>> ControllerManagerSubSystem::GetCampPlayers(bool ofTeam) const {
  const std::uint32_t own = Datas<Arena>().GetMyLoadingCamp();
  List<Ref<NetPlayerInfo>> players;
  for (auto& [index, info] : mPlayerInfos)
    if ((info->Role->Camp == own) == ofTeam) players.push_back(info);
  return players;
}
