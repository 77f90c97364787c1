// The battle as this client knows it: who takes part, their ships, its phase and clock. There is one for the whole run;
// each battle fills it, and Clear() empties it. Everything that a message names is looked up here by its number.
//   participants.cpp   roles and ships come and go        clock.cpp           ready, start, end
//   moves.cpp          what the server tells of a ship   ArenaFlags          zones on the sea
#pragma once
#include <functional>

#include "battle/control/ArenaFlags.h"
#include "battle/control/NetPlayerInfo.h"
#include "core/subsystem.h"

class ConfuseShipController;
class ConsoleSubSystem;
class ShipController;
struct ShipMoveRemoteData;
namespace PROTO_ARENA_LOGIC {
struct TSM_CHANGE_WARSHIP;
struct TSM_DIE;
struct TSM_READY;
struct TSM_RELIVE_INFO_WORLDBOSS;
struct TSM_REPORT_UPDATE;
struct TSM_SELF_HERO;
struct TSM_SEND_VICTORY_CAMP;
struct TSM_START;
struct TSM_UPDATE_ZOMBIE;
}

// The local player's way back after having been sunk, as the server offers it.
struct ReliveOffer {
  float HeroReliveCD = -1;          // seconds until she comes back by herself; below 0: never said
  float HeroControlReliveCD = -1;   // until the player may ask for it
  std::uint32_t TotalCount = 0, BuyCount = 0, Price = 0, PriceType = 0, CanBuyCount = 0;
  bool CanBuy = false;
  Ref<PROTO_ARENA_LOGIC::TSM_RELIVE_INFO_WORLDBOSS> WorldBoss;     // the last offer against a world boss
  int SupportTimes = 0, FreeRebornCount = 0, VIPReliveTimes = 0;   // returns that are left: of the clan, free, of a VIP
};

// What the server counts in battles against the computer, the undead and of the last one afloat.
struct BattleRounds {
  std::uint32_t Times = 0;                                       // rounds of enemies so far
  std::uint32_t MobaPveDefenTime = 0, MobaPveNextWaveTime = 0;   // to hold out; until the next ones come
  std::uint32_t PoisonRingTime = 0, PoisonState = 0, PoisonRingAllTime = 0;
  std::int64_t ZombieBegainTime = 0;
};

class ControllerManagerSubSystem : public ISubsystem {
 public:
  ControllerManagerSubSystem();
  ControllerManagerSubSystem(const ControllerManagerSubSystem&);
  ~ControllerManagerSubSystem() override;
  void Init() override;
  void Clear() override;   // the battle's scene is left
  void Update() override;
  void LateUpdate() override;
  void OnApplicationPause(bool pause);

  // Look-ups give none for numbers that nobody has.
  Ref<NetPlayerInfo> GetNetPlayerInfo(int index) const;               // by role
  Weak<ShipController> GetShipController(int index) const;            // by unit; a player's ship has her role's number
  Weak<ShipController> GetNetPlayerShipController(int index) const;   // by role
  Weak<ConfuseShipController> GetConfuseShipController(int index) const;   // the decoy of that unit
  const List<std::unique_ptr<ConfuseShipController>>& GetAllDecoys() const { return mConfuseControllers; }
  const List<std::unique_ptr<ShipController>>& GetAllShips() const { return mControllers; }   // in order of arrival
  List<Weak<ShipController>> GetTeamControllers() const;
  List<Weak<ShipController>> GetEnemyControllers() const;
  Weak<ShipController> GetTower(int type, bool ofTeam) const;   // 50 upper, 51 main, 52 lower
  glm::vec3 GetShipControllerPosition(int id) const;            // of the first ship of that class (StdWarship), or 0
  List<Ref<NetPlayerInfo>> GetCampPlayers(bool ofTeam) const;   // in order of arrival
  int GetMainPlayerIndex() const { return mMainPlayerIndex; }

  // Who takes part
  void SetMainPlayerIndex(const PROTO_ARENA_LOGIC::TSM_SELF_HERO& hero);
  void CreatePlayer(const Ref<PROTO_ARENA_LOGIC::TSM_INIT_ROLE>& playerInfo);
  void UnunitPlayer(int index);
  void ReceiveCreateWarship(const Ref<PROTO_ARENA_LOGIC::TSM_INIT_WARSHIP>& warshipInfo);
  void ChangeWarship(const PROTO_ARENA_LOGIC::TSM_CHANGE_WARSHIP& warship);   // a ship anew, or a first one
  void AppearPlayer(int index, bool appears);
  void DiePlayer(const PROTO_ARENA_LOGIC::TSM_DIE& die);
  void DestroyPlayer(int index);
  void CreateDiffuseBodyWarship(int unit, float speed, std::uint32_t skillId);   // a decoy: one for a ship at a time
  void DestroyConfusePlayer(int index);
  void UpdatePlayerHP(int index, int sourceIndex, int deltaHp, int newHp, int damageType, bool showPlayerEffect);
  void OnceShipIsHere(int role, std::function<void(ShipController&)> step);   // at once, or when hers comes
  Notification<ShipController&> OnShipRemoved;   // aims, cameras and spectators let go of her

  // What the server tells of a ship
  void RelivePlayer(int index);
  void ResetPosition(int index, glm::vec3 pos, int rotate);
  void RemotePlayerMove(int index, const ShipMoveRemoteData& moveData);
  void UpdatePlayerInfoCamp(const PROTO_ARENA_LOGIC::TSM_UPDATE_ZOMBIE& update);
  void SetReady(bool isReady);   // the player's ship alone
  ReliveOffer Relive;
  BattleRounds Rounds;
  std::uint32_t Fleetbosshp = 0;
  std::string Fleetbossownername;

  // Zones that both sides fight over
  const ArenaFlags& GetArenaFlag() const { return mFlag; }
  void InitArenaFlag(const Ref<PROTO_ARENA_LOGIC::TSM_INIT_FLAG>& flag);
  void InitArenaFlagMultistage(const Ref<PROTO_ARENA_LOGIC::TSM_INIT_FLAG_MULTISTAGE>& flag);
  void UpdateArenaFlag(const auto& update) { mFlag.UpdateFlag(update); }
  void UpdateFlagBelong(const PROTO_ARENA_LOGIC::TSM_FLAG_BELONG& Owner) { mFlag.UpdateBelong(Owner); }

  // Phase and clock
  void PlayerGameReady(int waitTime);
  void PlayerGameStart(std::uint32_t gameTime, std::int64_t startTime, std::int64_t endTime);
  void GuideGameStart();   // its phase alone: the tutorial and the tower have clocks of their own
  void GuideGameEnd();
  void GameTimeAdd(std::uint32_t time, std::int64_t startTime, std::int64_t endTime);
  void ContinueBattle(std::uint32_t seconds);   // after a pause that took so long
  void PlayerGameEnd(int time);                 // seconds until the way back; 0: as usual
  void LeaveArena(int time);
  void OnceStarted(std::function<void()> step);   // at once when the player's ship is here or the battle runs
  void UpdateReports(const PROTO_ARENA_LOGIC::TSM_REPORT_UPDATE& report);
  void SetVictoryCamp(const PROTO_ARENA_LOGIC::TSM_SEND_VICTORY_CAMP& camp);
  bool IsGameStart() const { return bGameStart; }
  bool IsGameEnd() const { return bGameEnd; }               // or none runs
  float GetGameWaitTime() const { return mGameWaitTime; }   // until the start
  float GetGameTimeFloat() const;                           // seconds left
  std::int64_t GetGameLastTime() const;                     // that it lasts already
  std::string GetGameTime() const;                          // "09:59"

 private:
  struct QueuedNews {   // about a ship that isn't built yet
    std::optional<bool> appears;
    std::optional<int> hp;
    Ref<PROTO_ARENA_LOGIC::TSM_DIE> death;
    bool isGone = false;
  };
  void CreateWarship(const Ref<PROTO_ARENA_LOGIC::TSM_INIT_WARSHIP>& message);
  void CreateCacheWarship();
  void RefreshShip(ShipController& ship, const Ref<PROTO_ARENA_LOGIC::TSM_INIT_WARSHIP>& message);
  void AddShip(const Ref<NetPlayerInfo>& info);
  void RemoveShip(ShipController& ship);
  QueuedNews* NewsOf(int unit);   // none: she isn't waiting
  void ShowKill(ShipController& victim, Weak<ShipController> killer, int bulletType);
  void TellTeamKills();
  void ForShips(bool ofPlayer, const std::function<void(ShipController&)>& step);
  void ForEachShip(const std::function<void(ShipController&)>& step);
  void FinishBattle();
  void ShowVictory();
  void UpdateHints();
  void OnConsoleCallback(const std::string& command, ConsoleSubSystem& console);

  Dict<int, Ref<NetPlayerInfo>> mPlayerInfos;   // by role
  List<std::unique_ptr<ShipController>> mControllers;
  List<std::unique_ptr<ConfuseShipController>> mConfuseControllers;
  int mMainPlayerIndex = -1;
  ArenaFlags mFlag;

  List<Ref<PROTO_ARENA_LOGIC::TSM_INIT_WARSHIP>> mCacheWarshipInits;   // built one by one
  Dict<int, QueuedNews> mNews;
  float mCacheWarshipTime = -1;   // until the next one

  List<std::function<void()>> mUntilStart;
  Dict<int, List<std::function<void(ShipController&)>>> mUntilShip;   // by role
  bool bGameStart = false, bGameEnd = true, mIsLeaving = false, bGameTimeUnlimited = false;
  float mMaxTime = 0, mCurTime = 0, mGameWaitTime = 10, mGameEndWaitTime = 0;
  std::int64_t mGameStartTime = 0;   // in milliseconds, by the wall clock: servers don't wait for a client that stops
  std::int64_t mStartTime = 0, mEndTime = 0;   // by the server's clock
  int mHintsLeft = 0;                          // for beginners: the chart points at a flag
  float mNextHint = 0;                         // seconds
  Ref<PROTO_ARENA_LOGIC::TSM_SEND_VICTORY_CAMP> mVictoryCamp;
};
ControllerManagerSubSystem& Battle();
void AskForSkillStates();        // skill_questions.cpp
void AskForSkillState(int id);   // one that the player's ship has just got
