// Roles and ships come, are seen, and go.
#include "battle/handlers/session.h"
#include "battle/handlers/skills.h"
#include "battle/handlers/units.h"
#include "battle/hud/news/BattleWinRateWndUILogic.h"
#include "battle/hud/sights/ScreenEffect.h"
#include "battle/ships/ConfuseShipController.h"
#include "battle/ships/PlayerShipController.h"
#include "core/doors/battle.h"
#include "core/game_manager.h"
#include "core/lookups/report_fields.h"
#include "core/text/server_time.h"
#include "data/global/battle/battle_state.h"
#include "data/global/matches/arena.h"
#include "data/global/records.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "messages/WARSHIP.h"
using namespace PROTO_ARENA_LOGIC;
using namespace WARSHIP;

// Passes the coming and going of roles, ships and decoys to Battle(), which creates, shows and
// removes them. Appearing and disappearing change only whether a ship is seen; separate messages
// take her out of the battle. Smaller handlers keep facts about a player or a side up to date,
// such as bounties, titles and whether she has been spotted, and some tell listeners or show a
// notice. When the battle is set up anew, decoys are cleared first, so that those told again do
// not stand there twice.
inline namespace NetDataReceiver_Arena {
static void OnReceiveHandleSelfHero(const TSM_SELF_HERO& msg) { Battle().SetMainPlayerIndex(msg); }
static void OnReceiveHandleInitPlayerInfo(const TSM_INIT_ROLE& msg) { Battle().CreatePlayer(msg); }
static void OnReceiveHandleUpdateReports(const TSM_REPORT_UPDATE& msg) { Battle().UpdateReports(msg); }
static void OnReceiveHandleUnitRole(const TSM_UNINIT_ROLE& msg) { Battle().UnunitPlayer(int(msg.Index)); }
// After a lost line it is the only news of skills that she was given meanwhile.
static void OnReceiveHandleInitPlayerWarship(const TSM_INIT_WARSHIP& msg) {
  const auto ship = Battle().GetShipController(int(msg.UnitIndex));
  // Has to be fetched before ReceiveCreateWarship, which may put the new data in its place. The
  // Ref keeps the old data alive for the comparison below.
  const Ref<TSM_INIT_WARSHIP> before = ship ? ship->Player().NetInfo->Warship : nullptr;
  Battle().ReceiveCreateWarship(msg);
  // A ship that was not known before has nothing to compare with.
  if (!before || !ship) return;
  // A skill is given only if it is neither in the old data nor already with the ship. If she had
  // 11 and 12 and the message lists 11, 12 and 15, only 15 is new, and it is not given twice if
  // another message has brought it meanwhile.
  for (const auto& skill : msg.Skills)
    if (!FindBy(before->Skills, &TSkillInfo::StdSkillID, skill->StdSkillID) &&
        !ship->ASkillManager().GetSkillByID(int(skill->StdSkillID)))
      GiveSkill(*ship, *skill);
}
static void OnReceiveHandleShipAppear(const TSM_SHIP_APPEAR& msg) { Battle().AppearPlayer(int(msg.Index), true); }
static void OnReceiveHandleShipDisappear(const TSM_SHIP_DISAPPEAR& msg) {
  Battle().AppearPlayer(int(msg.Index), false);
}

// Elsewhere wrecks stay, but for ships that a skill had summoned.
static void OnReceiveHandleUintUnit(const TSM_UNINIT_UNIT& msg) {
  static const List<int> clearing{
      emBattleType_PVE,        emBattleType_Moba,          emBattleType_MobaPVE,      emBattleType_MyCareer,
      emBattleType_Zombie,     emBattleType_ClimbingTower, emBattleType_TeamSurvival, emBattleType_ClimbingTowerSingle,
      emBattleType_MonsterNian};
  // May be null. In the modes listed above DestroyPlayer is called all the same; the ship matters
  // only for the question whether a skill summoned her.
  const auto ship = Battle().GetShipController(int(msg.Index));
  if (clearing.Contains(Datas<Arena>().ArenaBattleMode()) || (ship && ship->IsSummonAI()))
    Battle().DestroyPlayer(int(msg.Index));
}

static void OnReceiveHandlePlayerFightNotice(const TSM_FIGHT_NOTICE& msg) {
  Tell(MsgCmd_PlayerAttackHitNoticeInfo, msg.NoticeID);
}
static void OnReceiveHandleUpdateCampReport(const TSM_CAMP_REPORT_UPDATE& msg) {
  // Scores are kept only in this mode, but the event at the end goes out in all of them.
  if (Datas<Arena>().ArenaBattleMode() == emBattleType_Bounty) {
    BattleState& state = Datas<BattleState>();
    // Chooses which of the two scores is written. Each camp other than the player's counts as the
    // enemy: with own camp 1, a report for camp 2 goes to EnemyBountyScore.
    const bool isOurs = msg.CampID == Datas<Arena>().GetMyLoadingCamp();
    for (auto& field : msg.Report)
      if (field->ID == EReportField_Bounty) (isOurs ? state.TeamBountyScore : state.EnemyBountyScore) = field->Value;
  }
  // Comes last, so that listeners find the new scores in place.
  Tell(MsgCmd_UpdateCampReport, New<TSM_CAMP_REPORT_UPDATE>(msg));
}
static void OnReciveUpdatePlayerInfo(const TSM_UPDATE_ZOMBIE& msg) { Battle().UpdatePlayerInfoCamp(msg); }
// How long until the player becomes one of the undead: fog closes in.
static void OnReciveZombieChangeTime(const TSM_ZOMBIE_DOWN_CD& msg) {
  const auto info = Battle().GetNetPlayerInfo(int(msg.RoleIndex));
  const auto screen = ScreenEffect::Instance();
  // The message may concern any role, but the fog is for the player's own ship only. Without a
  // screen effect there is nothing to show it on.
  if (!info || !info->Controller || !info->Controller->IsMainActor() || !screen) return;
  // CD is a moment and not a length of time, so the server's clock and GetGameLastTime() are taken
  // off: 1000 - 900 - 60 leaves 40. The result is signed, and a moment that has passed comes out
  // below 1 and is dropped.
  const std::int64_t left = std::int64_t(msg.CD) - CurServerTime() - Battle().GetGameLastTime();
  if (left < 1) return;
  constexpr int kTurnsSoon = 1260;   // StdPveDialog
  // Fog, countdown and dialog all get the same remaining time, so that they end together.
  screen->ShowFogEffect(true, float(left));
  GetUI<BattleZombieInfoUILogic>().ShowBreakTime(float(left));
  ShowPveDialog(kTurnsSoon, float(left));
}
static void UpdateBounty(ShipController& ship, const TSM_BOUNTY& msg) {
  // A reference to the player's own record, so the values outlast this call.
  NetPlayerInfo& captain = *ship.Player().NetInfo;
  captain.mContinuousKill = int(msg.ContinuousKill);
  captain.mContinuousDeath = int(msg.ContinuousDeath);
  captain.mBounty = int(msg.BountyValue);
}
static void UpdateShowTitle(ShipController& ship, const TSM_UPDATE_SHOW_TITLE& msg) {
  ship.Player().NetInfo->Role->RoleTitleStdID = msg.ShowTitle;
}

static void OnReceiveHandleFleetBossInfo(const TSM_FLEETBOSSINFO& msg) {
  Battle().Fleetbosshp = msg.fleetbosshp;
  Battle().Fleetbossownername = msg.fleetbossownername.Get();
}
static void OnReceiveHandleEffectNotify(const TSM_EFFECT& msg) {
  PlayerShipController::PlayerAddLocEffectNotify(int(msg.EffectID));
}

// Takes the first decoy again and again, because each removal shortens the list. The loop ends
// only if DestroyConfusePlayer really takes the decoy out of it.
static void ForgetDecoys() {
  while (!Battle().GetAllDecoys().empty()) Battle().DestroyConfusePlayer(Battle().GetAllDecoys()[0]->RemoteIndex);
}

// The messages on decoys carry the name of their namespace, because only PROTO_ARENA_LOGIC and
// WARSHIP are opened above.
const Handlers kArenaParticipants{
    {SM_INIT_BEGIN, ForgetDecoys},   // those that still sail are told anew
    {SM_SELF_HERO, OnReceiveHandleSelfHero},
    {SM_INIT_ROLE, OnReceiveHandleInitPlayerInfo},
    {SM_REPORT_UPDATE, OnReceiveHandleUpdateReports},
    {SM_UNINIT_ROLE, OnReceiveHandleUnitRole},
    {SM_UNINIT_UNIT, OnReceiveHandleUintUnit},
    {SM_INIT_WARSHIP, OnReceiveHandleInitPlayerWarship},
    {SM_SHIP_APPEAR, OnReceiveHandleShipAppear},
    {SM_SHIP_DISAPPEAR, OnReceiveHandleShipDisappear},
    {SM_FLEETBOSSINFO, OnReceiveHandleFleetBossInfo},
    {SM_EFFECT, OnReceiveHandleEffectNotify},
    {SM_FIGHT_NOTICE, OnReceiveHandlePlayerFightNotice},
    {SM_CAMP_REPORT_UPDATE, OnReceiveHandleUpdateCampReport},
    {SM_UPDATE_ZOMBIE, OnReciveUpdatePlayerInfo},
    {SM_ZOMBIE_DOWN_CD, OnReciveZombieChangeTime},
    ToShip<&UpdateBounty>(SM_BOUNTY),
    ToShip<&UpdateShowTitle>(SM_UPDATE_SHOW_TITLE),
    {PROTO_ARENA_SKILL::SM_SKILL_DOPPELGANGER,
     [](const PROTO_ARENA_SKILL::TSM_SKILL_DOPPELGANGER& msg) {
       Battle().CreateDiffuseBodyWarship(int(msg.UnitIndex), msg.speed, msg.skill_stdid);
     }},
    {PROTO_ARENA_SKILL::SM_SKILL_DOPPELGANGER_DEAD,
     [](const PROTO_ARENA_SKILL::TSM_SKILL_DOPPELGANGER_DEAD& msg) {
       Battle().DestroyConfusePlayer(int(msg.UnitIndex));
     }},
    ToShip(SM_LITTLEMAP_DISAPPEAR,
           [](ShipController& ship, const TSM_LITTLEMAP_DISAPPEAR& msg) { ship.SetMapDisAppear(msg.disappear); }),
    {SM_SMOKE_VISIBLE_LIST,
     [](const TSM_SMOKE_VISIBLE_LIST& msg) {
       // The new list replaces the old one whole, so an empty one clears it.
       if (const auto ship = Battle().GetShipController(int(msg.index)))
         ship->Player().SmokeVisibleList = {msg.visible_list.begin(), msg.visible_list.end()};
     }},
    ToShip(SM_VISIBLE_CHANGE,
           [](ShipController& ship, const TSM_VISIBLE_CHANGE& msg) {
             // Kept for each ship, whoever sails her. The notice below appears only for the ship
             // that the player is following, and only when she is found, not when she is lost from
             // sight again.
             ship.Player().BeFound = msg.state;
             const bool isFollowed = PlayerShipController::GetActivePlayerController().Get() == &ship;
             if (msg.state && isFollowed) PlayerShipController::PlayerAddLocEffectNotify(kSpottedNotice);
           }),
};
}
