/*
 * Keeps the side panel of battles against the computer up to date, frame by frame. The shared base
 * lists the friends and offers the way out, and asks each derived panel which ships to list and
 * whether leaving is allowed. One panel adds the wave number, the task text and a note for a sunk
 * player, the other the damage done. Both call the base update first.
 */
#include "battle/hud/panels/BattlePveInfoLogic.h"

#include "battle/control/controller_manager.h"
#include "battle/hud/leaving.h"
#include "battle/hud/modes.h"
#include "battle/hud/watching/GameWatchPower.h"
#include "battle/ships/PlayerShipController.h"
#include "data/global/battle/battle_state.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/view/controls.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "tables/StdCampaignCheckPoint.h"
#include "tables/StdGlobalPVE.h"
using namespace WARSHIP;

const TemplateOf<BattlePveInfoLogic> kTemplate{"PveInfo"};
const TemplateOf<BattleBossPveInfoLogic> kBossTemplate{"BossPveInfo"};

// Without a battle this is 0. Which table the number belongs to depends on the mode, so callers
// choose the table.
static int MapId() {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  return battle ? int(battle->map_id) : 0;
}
// True for a spectator and for a player whose own ship is sunk; a missing ship alone isn't enough.
static bool LooksOn() {
  const auto own = PlayerShipController::GetMainPlayerController();
  return Datas<Arena>().GameWatch || (own && own->IsDie());
}

void FriendsPanel::OnUpdate() {
  constexpr float kRoom = 268;   // down to the lever
  // Where whole fleets are seen the list is filled with nothing, so ships don't appear in two
  // places.
  ShowShips(mTeamPlayers, SeesFleets() ? List<Weak<ShipController>>() : Friends(), kRoom);
  ShowWayOut(*mWayOut, MayLeave() && !SeesFleets());   // that list has its own
}

// Waves, missions, storeys

List<Weak<ShipController>> BattlePveInfoLogic::Friends() const {
  List<Weak<ShipController>> friends;
  for (const auto& ship : Battle().GetTeamControllers())
    if (ship && !ship->IsAIShip()) friends.push_back(ship);
  return friends;
}
// A spectator may go at any time. A player has to be sunk first, and in emBattleType_PVE the match
// must also be of the global kind.
bool BattlePveInfoLogic::MayLeave() const {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  return Datas<Arena>().GameWatch ||
         (LooksOn() && (BattleMode() != emBattleType_PVE ||
                        (battle && battle->BattleManagerBattleType == PROTO_BATTLE_MANAGER::EMatch_Type_Global_PVE)));
}

// Some missions have none, and some tell them only once the first has come.
static bool HasWaves(bool hasCome) {
  constexpr int kHunt = 1, kDuel = 9;   // PVEType
  const auto mission = FindMetaData<StdGlobalPVE>(MapId());
  // A map without a row counts as having waves. A hunt has none, and a duel has them only after
  // the first announcement.
  return !mission || (mission->PVEType != kHunt && (mission->PVEType != kDuel || hasCome));
}

void BattlePveInfoLogic::OnWave() { mAnnounced = gClock.seconds; }
static std::string HowItEnded() {   // on the route, where nobody comes back
  const bool isAnyLeft =
      std::ranges::any_of(Battle().GetTeamControllers(), [](auto& ship) { return ship && !ship->IsDie(); });
  return Datas<BattleState>().SunkBy + (isAnyLeft ? "\n" + Localise("ID_Battle_OthersFightOn") : "");
}
void BattlePveInfoLogic::OnUpdate() {
  constexpr double kBanner = 2;   // seconds
  // Has to come first, because the task text and the note below depend on whether mWayOut is
  // active in this frame.
  FriendsPanel::OnUpdate();
  const std::uint32_t round = Battle().Rounds.Times;
  // mAnnounced starts at -100, so a value of 0 or more means that a wave has been announced while
  // this panel listened.
  const bool isTold = HasWaves(mAnnounced >= 0) && round > 0;
  // A wave announced at second 40 shows the big number until 42 and the small one from then on.
  // The starting value of -100 lies too far back to raise a banner.
  const bool isNews = isTold && gClock.seconds < mAnnounced + kBanner;
  mRound.SetActive(isTold && !isNews);
  mRoundBig.SetActive(isNews);
  mRoundLabel->text = mRoundLabelBig->text = Format("{0}", round);
  // The map id is looked up among the checkpoints only in this mode, since the same number may
  // mean something else in another table.
  const auto stage = BattleMode() == emBattleType_MyCareer ? FindMetaData<StdCampaignCheckPoint>(MapId())
                                                           : Row<StdCampaignCheckPoint>();
  mTaskDesc.SetActive(stage && !mWayOut.IsActive());
  mTaskDesc->text = stage ? std::string(stage->text) : "";
  const bool isOut = mWayOut.IsActive() && !Datas<Arena>().GameWatch;
  // A spectator gets no note. Outside the campaign it takes a negative HeroReliveCD in a PVE
  // battle to show one.
  mSunkNote.SetActive(isOut && (stage || (BattleMode() == emBattleType_PVE && Battle().Relive.HeroReliveCD < 0)));
  mSunkNote->text = stage ? HowItEnded() : Localise("ID_Pve_SunkNote");
}

// Bosses

List<Weak<ShipController>> BattleBossPveInfoLogic::Friends() const {
  constexpr std::size_t kMost = 5;
  List<Weak<ShipController>> friends;
  // Computer-steered ships are listed here too, except summoned ones, and the list stops at the
  // first five.
  for (const auto& ship : Battle().GetTeamControllers())
    if (ship && !ship->IsSummonAI() && friends.size() < kMost) friends.push_back(ship);
  return friends;
}
bool BattleBossPveInfoLogic::MayLeave() const {
  return Datas<Arena>().GameWatch ||
         (LooksOn() && !IsOneOf(BattleMode(), {emBattleType_FleetBoss, emBattleType_WorldBoss}));
}
void BattleBossPveInfoLogic::OnUpdate() {
  FriendsPanel::OnUpdate();
  const auto ship = PlayerShipController::GetActivePlayerController();
  const auto player = ship ? ship->Player().NetInfo : nullptr;
  mMyHurt.SetActive(Battle().IsGameStart());   // until then its place says what is waited for
  mMyHurtLabel->text = view::GroupedNumber(player ? player->GetPlayerDamageCount() : 0);
}
