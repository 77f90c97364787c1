// What the server says of skills: new ones, their clocks, uses and charges.
#include "battle/handlers/skills.h"

#include "battle/control/NetPlayerInfo.h"
#include "battle/control/battle_events.h"
#include "battle/handlers/units.h"
#include "battle/hud/modes.h"
#include "battle/hud/skills/BattleChooseSkill.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/BufferEffectManager.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/charge_skills.h"
#include "battle/skills/counted_skills.h"
#include "battle/skills/fire_request_skills.h"
#include "battle/skills/gun_skills.h"
#include "battle/skills/locked_skills.h"
#include "battle/skills/one_press_skills.h"
#include "battle/skills/skill_actions.h"
#include "battle/skills/skill_ids.h"
#include "battle/skills/strike_group_skills.h"
#include "battle/weapons/ShipBattery.h"
#include "core/device/game_quality.h"
#include "core/game_manager.h"
#include "data/global/matches/arena.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ACTION.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

// The test is by address, so it holds for the very controller that is active now, not for another
// ship of the same kind.
static bool IsWatched(const ShipController& ship) {
  const auto active = PlayerShipController::GetActivePlayerController();
  return active.Get() == &ship;
}

// Coming and going

// Where the bar puts one that comes during the battle. An ordinary one is spare: a swap may bring it there.
static void TellBar(const Weak<SkillBase>& skill) {
  // The row is read without a test, so only a skill whose row exists may come here. GiveSkill
  // makes sure of that.
  const StdSkill& row = *skill->SkillInfo();
  // The first match wins, and type goes before source: an ST_SummonSkill whose source is
  // ESkillSource_Warship gets MsgCmd_Create10SkillPos, not MsgCmd_Create8SkillPos. A skill that
  // fits no branch is not told to the bar at all.
  if (row.type == ST_SelectReviveSkill || row.type == ST_SummonSkill || row.Skill_Source == ESkillSource_Ghouls)
    Tell(MsgCmd_Create10SkillPos, skill);
  else if (row.Skill_Source == ESkillSource_Warship)
    Tell(MsgCmd_Create8SkillPos, skill);
  else if (row.Skill_Source == ESkillSource_Festival)
    Tell(MsgCmd_FestivalPVEDropSkill, skill);
  else if (row.ZeroSkillShow == 1)
    Tell(MsgCmd_ResetBindSkillButton, skill);
}
// The first of these that she had when she came says how others may come.
enum class Gains { Usual, Draws, Steals };
// Walks the skills in the order of her NetInfo, not those in her SkillManager, so skills added
// there in battle don't alter the answer unless that list changes. If a theft stands before an
// ST_ChooseSkill, the answer is Steals. GiveSkill uses it both to refuse skills and to choose what
// the bar is told.
static Gains GainsOf(const ShipController& ship) {
  for (const auto& given : ship.Player().NetInfo->Warship->Skills) {
    const int id = int(given->StdSkillID);
    const auto row = FindMetaData<StdSkill>(id);
    if (row && row->type == ST_ChooseSkill) return Gains::Draws;
    if (IsOneOf(id, SkillId::kThefts)) return Gains::Steals;
    // This gives the same value as the end of the function, but it also stops the search: a
    // chooser or a theft further down the list no longer counts.
    if (IsOneOf(id, SkillId::kSetChanges)) return Gains::Usual;
  }
  return Gains::Usual;
}
// The qualified call takes the tips of SkillBase itself, even where a derived skill overrides
// GetSkillTips.
static void Explain(const SkillBase& skill) { OnNewToPlayer(skill.SkillName(), skill.SkillBase::GetSkillTips()); }
// Finds or makes the skill, fills it from the message, and only then tells the HUD, so that
// whoever hears of it finds it complete. A second message for the same skill makes no new one: it
// refreshes the one she has.
void GiveSkill(ShipController& ship, const PROTO_ARENA_LOGIC::TSkillInfo& info) {
  constexpr int kFired = 2;   // skill_type
  const auto row = FindMetaData<StdSkill>(int(info.StdSkillID));
  const Gains gains = GainsOf(ship);
  // A missing row ends it before skill_type is read. A ship that draws her skills takes only those
  // of type kFired; the others are dropped before anything is made.
  if (!row || (gains == Gains::Draws && row->skill_type != kFired)) return;
  Weak<SkillBase> skill = ship.ASkillManager().GetSkillByID(int(info.StdSkillID));
  // The result of CreateSkill serves only as a yes or no. The skill itself is fetched from the
  // manager again, so it counts only if it can be found there by its number.
  if (!skill && SkillFactory::CreateSkill(int(info.StdSkillID), ship, ship.IsRemote()))
    skill = ship.ASkillManager().GetSkillByID(int(info.StdSkillID));
  if (!skill) return;
  skill->SetLvRkCD(info);
  // Both marks must be set before the messages below, since listeners get this same skill.
  skill->ChangePostion = skill->IsAfterCreate = true;
  // The skills of other ships are ready at this point: they have level and clock, but no button
  // and no explanation.
  if (!ship.IsMainActor() || skill->Skill_Source() == ESkillSource_Untold) return;
  // A drawn skill with star 9999 still gets its button; one with 10000 is kept by the ship without
  // the bar hearing of it.
  constexpr int kLastUsual = 9999;                          // star: those above aren't a ship's usual skills
  const bool isCalled = row->id == SkillId::CalledStrike;   // without a place on the bar
  // The server is asked for more about this strike at once, with the client's clock.
  if (isCalled) Send(CM_SKILL_SKY_BOMB_INFO, {.CltTime = float(gClock.seconds), .skill_stdid = SkillId::CalledStrike});
  // The mode is tested before the way of gaining, so here every skill that got this far is told
  // and explained, whatever GainsOf said. In other modes a ship that steals matches neither branch
  // below, and nothing is told.
  if (BattleMode() == WARSHIP::emBattleType_DiamondBattle) {
    Tell(MsgCmd_BattleCreateSkill, skill);
    Explain(*skill);
  } else if (gains == Gains::Usual && !isCalled)
    TellBar(skill);
  else if (gains == Gains::Draws && row->type != ST_AllRoundGod && row->star <= kLastUsual)
    Tell(MsgCmd_BattleCreateSkill, skill);
}
static void CreateSkill(ShipController& ship, const TSM_CREATE_SKILL& msg) { GiveSkill(ship, *msg.skill_info); }
static void DeleteSkill(ShipController& ship, const TSM_DELETE_SKILL& msg) {   // the bar still finds it by its number
  if (ship.IsMainActor()) Tell(MsgCmd_BattleDeleteSkill, int(msg.skill_id));
  ship.ASkillManager().DeleteSkill(int(msg.skill_id));
}

// Carriers' formations have no skill of their own: another one carries their clock.
static Weak<SkillBase> ClockOf(ShipController& ship, std::uint32_t id) {
  // Without a row the number is taken as that of an ordinary skill, so the lookup still runs with
  // the id as it came.
  const auto row = GetMetaData<StdSkill>(id);
  // This is a range test on the enum: it relies on the formation types standing together between
  // these two. A new formation type placed outside them would be looked up by its own number.
  const bool isFormation =
      row && row->type >= ST_HangMuBomberAirSwitchFormationSkill_1 && row->type <= ST_HangMuTorpedoAirdropSkill;
  // For a formation, propid1_par5 holds the number of the skill that carries the clock. The result
  // is null if she lacks that skill, so callers test it.
  return ship.ASkillManager().GetSkillByID(isFormation ? int(row->propid1_par5) : int(id));
}

// The notice goes to the ship that is active on this client, not to the one that used the skill.
// It stays for three seconds, and bLocFlag tells whether the user is on the team. Without an
// active ship nothing is shown.
static void NoteCommander(const ShipController& ship, const SkillBase& skill) {
  constexpr float kSeconds = 3;
  const auto own = PlayerShipController::GetActivePlayerController();
  const std::string who = Localise(ship.GetPlayerRoleName(false)), what = skill.SkillInfo()->name;
  if (own && skill.ShowCommanderNotice())
    own->ABufferManager().AddLocBuffer({.mLocMsg = Localise("ID_Arena_Commander_Skill_Notice", who, what),
                                        .mBulletType = -1,
                                        .bLocFlag = ship.IsTeam()},
                                       kSeconds);
}
// Other ships' skills show nothing here but their clock; the player's take effect.
static void SkillFired(ShipController& ship, const TSM_SKILL_FIRE& msg) {
  const auto skill = ship.ASkillManager().GetSkillByID(int(msg.skill_stdid));
  // A number that no skill of hers has is taken for a formation and handed to ChangeFormation.
  // Nothing below runs then.
  if (!skill) return ChangeFormation(ship, int(msg.skill_stdid));
  // For remote ships and pet skills the use state is set here, before the effect is applied. Other
  // skills of a local ship pass by this line.
  if (ship.IsRemote() || skill->IsPetSkill()) skill->SetSkillUsState();
  skill->ApplyServerSkillEffect();
  NoteCommander(ship, *skill);
  // Common skills are left out, and so are those of other ships: only the player's own special
  // ones are explained.
  if (ship.IsMainActor() && !skill->IsCommonSkill()) Explain(*skill);
}

// The swaps are taken in the order of the message. ArenaSkillLayer is set anew for each one with a
// known row, so in the end it holds the skill_team of the last such swap. A swap with an unknown
// row is still recorded, under the layer that was set before it.
static void SwapSkills(ShipController& ship, const TSM_SKILL_SWAP_SKILL& msg) {
  for (auto& swap : msg.swapskill) {
    const auto row = FindMetaData<StdSkill>(int(swap->skill_stdid_swap));
    if (row) ship.ASkillManager().ArenaSkillLayer = row->skill_team;
    ship.ASkillManager().AddSkillSwap(int(swap->skill_stdid), int(swap->skill_stdid_swap));
  }
  // Told once, after the last swap, so the bar sees them all together. It follows the active ship,
  // which need not be the main player's.
  if (IsWatched(ship)) Tell(MsgCmd_SwapSkill);
}
// The way for offers that come as lists. An empty list opens no window, and neither does one for a
// ship that the player doesn't sail. The offer is taken by value so that it can be moved into the
// message.
static void Offer(ShipController& ship, SkillOffer offer) {
  if (IsSailedByPlayer(ship) && !offer.skills.empty()) Tell(MsgCmd_ShowChooseSkillUI, std::move(offer));
}
// Each listed skill gets its own count and its own right to evolve, while EvoSkillBaseId is the
// one number of the whole message. Skills she doesn't have are passed over without stopping the
// rest. OpenSkillEvo is only switched on here.
static void Evolve(ShipController& ship, const TSM_SKILL_EVOLUTION_SKILL_INFO& msg) {
  for (auto& one : msg.evoSkill) {
    const auto skill = ship.ASkillManager().GetSkillByID(int(one->skill_stdid));
    if (!skill) continue;
    skill->OpenSkillEvo = true;
    skill->CanEvoSkill = one->is_can_evo;
    skill->Evo_cnt = one->evo_cnt;
    skill->EvoSkillBaseId = msg.skill_stdid;
  }
}

// One template for the three messages that throw a locked skill. A new message type can use it as
// long as DoSkill accepts it. DoSkill gets the message first; the effect follows.
static void Throw(LockedSkill& skill, const auto& msg) {
  skill.DoSkill(msg);
  skill.ApplyServerSkillEffect();
}
// The state is stored for whichever ship has the fortress. When it is set, that is all; when it is
// cleared and the fortress belongs to the main player, his ship is brought to a stop.
static void FortressTold(WaterFortressSkill& skill, const TSM_SKILL_WATER_FORTRESS_INFO& msg) {
  skill.SkillState = msg.Skill_State;
  const auto own = PlayerShipController::GetMainPlayerController();
  // The owner is compared by address, so another ship's fortress can't stop the player's own.
  if (skill.SkillState || !own || skill.Owner().Get() != own.Get()) return;
  Tell(MsgCmd_SetShipAutoMoveByFlag, false);
  // Under automatic control only the automatic movement is halted. Otherwise both the automatic
  // course and the manual movement end.
  if (GameQuality::AutoCtlMode()) return own->SetAutoMoveStopNow();
  own->StopAutoMove();
  own->SetManualMoveStopNow();
}

// Magazines of the guns against aircraft
static void LoadMagazine(ShipController& ship, const TAirDefenseWeapon& info) {
  // Goes from slot to gun, from gun to its first skill, and from there to the anti-aircraft kind.
  // If any of these is missing or of another kind, the pointer is null and the counts are dropped,
  // since a dynamic_cast of null gives null.
  const auto gun = ship.GetWeaponBySlot(int(info.EquipSlot));
  const auto skill = gun ? gun->ASkillManager().GetSkillByIndex(0) : nullptr;
  if (const auto flak = dynamic_cast<AntiAircraftGunSkill*>(skill.Get()))
    flak->UpdateCount(int(info.BulletCount), int(info.BulletMaxCount));
}
// One Cd holds for all her anti-aircraft guns, whether the message lists them or not. The counts
// are loaded after StartReload, so what the server says of the magazines is applied last.
static void ChangeMagazines(ShipController& ship, const TSM_UPDATE_AIRDEFENSE_INFO& msg) {
  for (auto& gun : ship.AntiaircraftGuns())
    if (const auto flak = dynamic_cast<WeaponSkill*>(gun->GetSkillBase().Get())) {
      // Milliseconds become seconds: 2500 gives 2.5. The float divisor keeps the fraction.
      flak->UpdateCD(msg.Cd / 1000.f, false);
      flak->StartReload();
    }
  for (auto& weapon : msg.Weapon) LoadMagazine(ship, *weapon);
}

inline namespace NetDataReceiver_Arena {
// The wrappers differ in what the handler gets: ToShip passes a ship, ToSkill a skill of the class
// its first parameter names, ToWeapon a ship and one of her weapons. Entries in plain braces get
// the message alone and look up what they need.
const Handlers kArenaSkills{
    ToShip<&CreateSkill>(SM_CREATE_SKILL),
    ToShip<&DeleteSkill>(SM_DELETE_SKILL),
    ToSkill(SM_SKILL_COUNTLEFT,
            [](SkillBase& skill, const TSM_SKILL_COUNTLEFT& msg) {
              // The count is stored before the bar hears of it, since the message carries the
              // skill and not the number. Only festival skills of the player's own ship are told
              // this way.
              skill.SetTimesLeft(int(msg.count_left));
              if (skill.Owner()->IsMainActor() && skill.Skill_Source() == ESkillSource_Festival)
                Tell(MsgCmd_FestivalPVEDropSkill_UseCount, Weak<SkillBase>(&skill));
            }),
    ToShip(SM_SKILL_USE_STATE,
           [](ShipController& ship, const TSM_SKILL_USE_STATE& msg) {
             ship.ASkillManager().SkillUseState(int(msg.SkillId));
           }),
    ToShip(SM_SKILL_UPDATE_ANGER,
           [](ShipController& ship, const TSM_SKILL_UPDATE_ANGER& msg) {
             // This value is for the whole ship and goes through her manager, whereas
             // SM_SKILL_UPDATE_STD_ANGER sets the maximum of a single skill.
             ship.ASkillManager().UpdateSkillAnger(msg.AngerValue);
           }),
    ToSkill(SM_SKILL_UPDATE_STD_ANGER,
            [](SkillBase& skill, const TSM_SKILL_UPDATE_STD_ANGER& msg) {
              // Skills that don't run on anger keep their AngerMaxValue even if the server names
              // them.
              if (skill.IsAngerSkill()) skill.AngerMaxValue = msg.StdAnger;
            }),

    // Clocks, in milliseconds
    ToWeapon(SM_RESET_COOLDOWN,
             [](ShipController&, ActorController& weapon, const TSM_RESET_COOLDOWN& msg) {
               // A weapon's clock sits in its first skill, at index 0. A weapon without skills is
               // passed over.
               const auto skill = weapon.ASkillManager().GetSkillByIndex(0);
               if (skill) {
                 // Both take the same time, so the clock starts full: 1500 sets each to 1.5
                 // seconds.
                 skill->SetCoolDownCD(msg.Second / 1000.f);
                 skill->SetNumerator(msg.Second / 1000.f);
               }
             }),
    ToShip(SM_SKILL_COOLDOWN,
           [](ShipController& ship, const TSM_SKILL_COOLDOWN& msg) {
             // Looked up through ClockOf, because the number may be that of a formation. A direct
             // lookup would miss the skill that shows its clock.
             if (const auto skill = ClockOf(ship, msg.id)) skill->SetSkillCoolDownCD(msg.Second / 1000.f);
           }),
    ToShip(SM_SKILL_CHANGE_STD_CD,
           [](ShipController& ship, const TSM_SKILL_CHANGE_STD_CD& msg) {
             if (const auto skill = ClockOf(ship, msg.skill_stdid)) skill->SetChangeBaseCD(msg.change_value / 1000.f);
           }),

    ToShip<&SkillFired>(SM_SKILL_FIRE),
    ToSkill(SM_SKILL_SKILL_STATE,
            [](SkillBase& skill, const TSM_SKILL_SKILL_STATE& msg) { skill.State = int(msg.skill_state); }),
    ToShip(SM_SKILL_CHOOSESKILLID,
           [](ShipController& ship, const TSM_SKILL_CHOOSESKILLID& msg) {
             SkillManager& skills = ship.ASkillManager();
             // The chooser and the chosen skill are looked up apart, so either may be missing
             // without harm to the other. The count is stored as it is, while usetime is turned
             // from milliseconds into seconds.
             if (const auto chooser = skills.GetSkillByID(int(msg.skill_stdid))) chooser->CoolDownTime = int(msg.count);
             if (const auto chosen = skills.GetSkillByID(int(msg.skill_stdidchoose)))
               chosen->SetUseTime(msg.usetime / 1000.f);
           }),
    ToShip(SM_SKILL_CHOOSESKILL,
           [](ShipController& ship, const TSM_SKILL_CHOOSESKILL& msg) {
             if (ship.IsMainActor())   // while he waits for a new ship, too
               Tell(MsgCmd_ShowChooseSkillUI,
                    SkillOffer{SkillOffer::OfSkill, msg.skill_stdidbase, msg.skill_stdid, msg.choosetime / 1000.f});
           }),
    ToShip(SM_SKILL_SELECT_LIST,
           [](ShipController& ship, const TSM_SKILL_SELECT_LIST& msg) {
             // Differs from the summon list below only in the kind of offer, which tells the
             // window what it is choosing for. An end time of 10000 is passed on as 10 seconds.
             Offer(ship, {SkillOffer::OfStage, msg.skill_stdid, msg.skill_ids, msg.select_endtime / 1000.f});
           }),
    ToShip(SM_SKILL_SUMMON_LIST,
           [](ShipController& ship, const TSM_SKILL_SUMMON_LIST& msg) {
             Offer(ship, {SkillOffer::OfSummon, msg.skill_stdid, msg.skill_ids, msg.select_endtime / 1000.f});
           }),
    ToShip<&SwapSkills>(SM_SKILL_SWAP_SKILL),
    ToShip<&Evolve>(SM_SKILL_EVOLUTION_SKILL_INFO),
    {SM_SKILL_CHANGETORPEDOTUBE,
     [](const TSM_SKILL_CHANGETORPEDOTUBE& msg) {
       // No ship is passed in here: the distance goes to the main player's ship, and is dropped if
       // there is none.
       if (const auto ship = PlayerShipController::GetMainPlayerController()) ship->TorpedoTubeDistance = msg.distance;
     }},

    // Single kinds
    ToSkill(SM_SKILL_MISSILE_ATTACK,
            [](LockedSkill& skill, const TSM_SKILL_MISSILE_ATTACK& msg) { Throw(skill, msg); }),
    ToSkill(SM_SKILL_STEAL_BUFF, [](LockedSkill& skill, const TSM_SKILL_STEAL_BUFF& msg) { Throw(skill, msg); }),
    ToSkill(SM_SKILL_DOT_IMMEDIATE, [](LockedSkill& skill, const TSM_SKILL_DOT_IMMEDIATE& msg) { Throw(skill, msg); }),
    ToSkill(SM_SKILL_WATER_FORTRESS_INFO,
            [](WaterFortressSkill& skill, const TSM_SKILL_WATER_FORTRESS_INFO& msg) { FortressTold(skill, msg); }),
    ToSkill(SM_SKILL_DEFEND_INFO,
            [](DefendInfoSkill& skill, const TSM_SKILL_DEFEND_INFO& msg) { skill.Status = msg.state; }),
    ToSkill(SM_SKILL_DELAY_FUSE_INFO,
            [](DelayFuseSkill& skill, const TSM_SKILL_DELAY_FUSE_INFO& msg) {
              skill.HitNum = msg.hit_num;
              skill.MaxHitNum = msg.max_num;
              // Only 1 switches it on. Every other value counts as off, not just 0.
              skill.Skill_State = msg.skill_state == 1;
            }),
    ToSkill(SM_SKILL_DEPTHDIVE,
            [](DeepDivingSkill& skill, const TSM_SKILL_DEPTHDIVE& msg) { skill.SetSkillInfo(msg.param); }),
    ToSkill<&RavensholtSkill::SetSkillInfo>(SM_SKILL_IMPULSEENERGY_INFO),
    ToSkill<&TessarinoSkill::SetSkillInfo>(SM_SKILL_SPECIAL_SHELL_INFO),

    ToSkill<&GhostHunterSkill::SetSkillInfo>(SM_SKILL_GHOST_HUNTER_INFO),
    ToSkill<&MadoxSonSkill::SetInfo>(SM_SKILL_COW_BEANS_INFO),
    ToSkill<&PromoteSkill::SetSkillInfo>(SM_SKILL_PROMOTE_INFO),
    ToSkill<&RabbitArmysoulSkill::SetSkillInfo>(SM_SKILL_RABBIT_ARMYSOUL_INFO),
    ToSkill<&SencondStageSkill::SetSkillInfo>(SM_SKILL_SECONDSTAGE_INFO),
    ToSkill(SM_SKILL_UPDATE_BLOOD_GROOVE_INFO,
            [](ReserveHPSkill& skill, const TSM_SKILL_UPDATE_BLOOD_GROOVE_INFO& msg) {
              skill.MaxBlood = msg.blood_max;
              skill.BloodValue = msg.blood_value;
            }),
    ToSkill(SM_SKILL_BLOOD_GROOVE_INFO,
            [](ReserveHPSkill& skill, const TSM_SKILL_BLOOD_GROOVE_INFO& msg) { skill.State = int(msg.skill_state); }),
    ToSkill(SM_SKILL_COW,
            [](MadoxSkill& skill, const TSM_SKILL_COW& msg) {
              // Any state but 0 means on.
              skill.IsOn = msg.state != 0;
              skill.TargetIndex = msg.target_index;
            }),
    ToShip(SM_SKILL_COW_STATE,
           [](ShipController& ship, const TSM_SKILL_COW_STATE& msg) {
             // Found by its class instead of a number, as this message is handled for the ship as
             // a whole. A ship without such a skill ignores it.
             const auto skill = ship.ASkillManager().GetSkillByType<MadoxSkill>();
             if (skill) {
               skill->IsOn = msg.state != 0;
               skill->MadValue = msg.mad_value;
               skill->MaxMadValue = msg.max_value;
             }
           }),

    ToShip<&ChangeMagazines>(SM_UPDATE_AIRDEFENSE_INFO),
    ToShip(SM_UPDATE_AIRDEFENSE_BULLETS,
           [](ShipController& ship, const TSM_UPDATE_AIRDEFENSE_BULLETS& msg) { LoadMagazine(ship, *msg.Weapon); }),
    {PROTO_ACTION::SM_ACTION, ExecuteRemoteAction},
};
}
