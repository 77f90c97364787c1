// Gives each of the ship's skills its button, and keeps up with those that come, go and change places.
#include "battle/hud/skills/BattleSkillLogic.h"

#include <cmath>

#include "battle/control/battle_events.h"
#include "battle/control/controller_manager.h"
#include "battle/hud/hud_places.h"
#include "battle/hud/modes.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/royale_skills.h"
#include "core/device/game_quality.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/match_modes.h"
#include "core/lookups/ship_names.h"
#include "core/scenes/scene_objects.h"
#include "data/global/matches/arena.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "engine/world/camera.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdSkill.h"
#include "ui/framework/objects.h"
using namespace PROTO_ARENA_LOGIC;

// Counted down in OnUpdate by mCaptionTime. Placing captions measures all the buttons and panels,
// so it is done about four times a second and not in each frame.
constexpr float kCaptionGap = 0.25f;   // seconds

BattleSkillLogic::BattleSkillLogic() = default;
BattleSkillLogic::~BattleSkillLogic() = default;

// Everywhere, or only on some maps against the computer.
static bool IsAntiAircraftGunOpen(bool hasGuns) {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  if (!battle || !hasGuns) return false;
  // A value of 1 or more opens the guns on every map. Below that the row of the map decides, and
  // outside emMatchMode_GlobalPVE the row stays empty, so the answer there is no.
  if (GameUtil::GetStdGlobalVariablesInt(Variable::FlakIsMannedEverywhere, 1) >= 1) return true;
  const auto map =
      battle->map_mode == emMatchMode_GlobalPVE ? GetMetaData<StdGlobalPVE>(battle->map_id) : Row<StdGlobalPVE>();
  return map && map->Air_Defense == 1;
}

static bool IsRoyale() { return BattleMode() == WARSHIP::emBattleType_DiamondBattle; }
static Weak<PlayerShipController> Own() { return PlayerShipController::GetMainPlayerController(); }

// Skills that have a place of their own, by their type or by where they come from.
namespace {
// All are negative so that they can't be mistaken for a slot. SlotFor turns kOrdinary and kOfShip
// into real slots; kNone passes through as -1, and InitSkills then binds no button in
// mSkillButtons.
constexpr int kNone = -1, kOrdinary = -2, kOfShip = -3;   // the next free one of its kind
constexpr int kFirstOfShip = 9, kLastOfShip = 11;
struct Place {
  int what, slot;   // among mSkillButtons
};
}
// Asked before the other tables, so the type wins over the source: an ST_SummonSkill stands in
// slot 11 wherever it comes from. The flak group has kNone here because BindWeaponState gives it a
// button outside the row.
constexpr Place kByType[] = {{ST_RallyInfoSkill, 12},
                             {ST_DefendInfoSkill, 13},
                             {ST_SummonSkill, 11},
                             {ST_SelectReviveSkill, 11},
                             {ST_MissileViceGroupSkill, kNone},
                             {ST_AntiAircraftGunGroupSkill, kNone},
                             {ST_CircleSkill, kNone},
                             {ST_SelectOneFromMultipleSkill, kNone}};
constexpr Place kBySource[] = {{ESkillSource_Ghouls, 11}, {ESkillSource_Warship, kOfShip}, {ESkillSource_Device, 14},
                               {ESkillSource_Client, 0},  {ESkillSource_Anger, 15},        {ESkillSource_Boss, kNone}};
// Only for a commander's skills with skill_type 2. One that isn't listed here goes to slot 8.
constexpr Place kOfCommander[] = {{ST_MadoxSonSkill, 11},    {ST_DallowmereBSkill, 11},
                                  {ST_ChangeABSkill, kNone}, {ST_SurpriseAttackSingleSkill_1, kNone},
                                  {ST_EMPActiveSkill, 7},    {ST_EMPAttackSkill, 8},
                                  {ST_ChooseSkill, 7},       {ST_CatelinaWaterBombSkill, 7}};

// The first match wins, and null means that the table has no opinion, so the caller goes on to its
// next rule.
static const Place* Find(std::span<const Place> places, int what) {
  for (const Place& place : places)
    if (place.what == what) return &place;
  return nullptr;
}

// The rules run from the most special to the most general: type, then fired commander skill, then
// source, then star. A commander's skill with another skill_type finds nothing in kBySource
// either, so its star decides: 10001 gives slot 11, 10000 gives kOrdinary.
static int PlaceOf(const StdSkill& skill) {
  constexpr int kFired = 2;   // skill_type
  if (const Place* place = Find(kByType, skill.type)) return place->slot;
  if (skill.Skill_Source == ESkillSource_Commander && skill.skill_type == kFired) {
    const Place* place = Find(kOfCommander, skill.type);
    return place ? place->slot : 8;
  }
  if (const Place* place = Find(kBySource, skill.Skill_Source)) return place->slot;
  constexpr int kApart = 10001;   // star: beside a ship's usual skills
  return skill.star >= kApart ? kLastOfShip : kOrdinary;
}

// Each call may use up a place, because it moves one of the two counters. Call it once for a
// skill, and in the order in which the skills shall stand on the bar.
int BattleSkillLogic::SlotFor(const SkillBase& skill, const ShipController& ship) {
  const int place = PlaceOf(*skill.SkillInfo());
  // The first kOfShip skill gets slot 9 and the next one 10. On a ship of Ship_Type_Special they
  // line up with the ordinary skills instead.
  if (place == kOfShip && ship.GetShipType() != Ship_Type_Special) return mNextOfShip++;
  return place == kOrdinary || place == kOfShip ? mNextOrdinary++ : place;
}

// What a commander adds to the ship's own skills stands behind them.
static bool IsAdded(const SkillBase& skill) {
  return skill.Skill_Source() == ESkillSource_Commander && PlaceOf(*skill.SkillInfo()) == kOrdinary;
}

// Some commanders have several sets of skills, and one set at a time is on the bar.
static bool IsOnOtherPage(const SkillBase& skill, const SkillManager& skills) {
  // Only skills without a fixed place belong to a page. Those that the tables put somewhere, and
  // those that IsCommonSkillNew() names, stay on the bar whichever layer is on.
  return skills.ArenaSkillLayer >= 0 && skills.GetSkillByType(ST_AllRoundGod) && !skill.IsCommonSkillNew() &&
         PlaceOf(*skill.SkillInfo()) == kOrdinary && skill.SkillInfo()->skill_team != skills.ArenaSkillLayer;
}

// Builds the whole bar anew, so it can be called again for the same ship or for another one. The
// order matters: the ship's own skills, then added ones, then found ones that fill gaps, and last
// the swaps and the pair, which replace what is already there.
void BattleSkillLogic::InitSkills(ShipController& ship) {
  // Everything is switched off first, because BindRoyale and CreateFoundSkill look for free places
  // by asking IsDisable().
  for (auto& button : mSkillButtons) button->DisableUI();
  for (auto& button : mArenaItemSkillButtons) button->DisableUI();
  for (auto& state : mSkillStates) state->BindSkill(nullptr, "");
  const int distance = ParseOrZero(GameUtil::GetStdGlobalVariablesString(Variable::SkillBarMarks, "24"));
  // Reckoned from the first line of marks and not from the third one's own height, so repeated
  // calls don't push it further down.
  mSkillStates[2]->GetGameObject()->position.y = mSkillStates[0]->GetGameObject()->position.y - float(distance);
  mPetSkillButton->DisableUI();
  mAntiAircraftGunButton->DisableUI();
  mNextOrdinary = 0;
  mNextOfShip = kFirstOfShip;
  mShown = &ship;
  // Set again by BindWeaponState if this ship shows these guns. Otherwise OnUpdate would go on
  // switching the third state for a ship that doesn't.
  mViceGuns = nullptr;
  SkillManager& skills = ship.ASkillManager();
  mWeaponGroups = 0;
  List<Weak<SkillBase>> found, added;
  const auto place = [&](const Weak<SkillBase>& skill) {
    // Asked before the page is checked, so that a skill of another page still moves the counter.
    // If the third ordinary skill is on another page, slot 2 stays empty and the fourth skill
    // still gets slot 3.
    const int slot = SlotFor(*skill, ship);
    if (IsOnOtherPage(*skill, skills)) return;   // its place stays free
    if (slot >= 0 && slot < int(std::size(mSkillButtons))) mSkillButtons[slot]->BindSkill(skill);
    // Also for skills that got no button: types with kNone, such as ST_MissileViceGroupSkill, can
    // still have their marks.
    BindWeaponState(skill, ship);
  };
  for (int i = 0; i < skills.GetSkillCount(); ++i) {
    const Weak<SkillBase> skill = skills.GetSkillByIndex(i);
    // Left out before SlotFor is asked, so an empty group doesn't use up a place.
    if (!skill || (skill->IsGroupSkill() && skill->GetSubSkillCount() == 0)) continue;   // she has no such weapons
    if (IsRoyale()) {
      BindRoyale(skill);
      BindWeaponState(skill, ship);
      continue;
    }
    // Kept back until the others stand, since these take what is free among slots 3 to 5. One with
    // no uses left isn't shown at all.
    if (skill->Skill_Source() == ESkillSource_Festival) {
      if (skill->Times != 0) found.push_back(skill);
      continue;
    }
    IsAdded(*skill) ? added.push_back(skill) : place(skill);
  }
  // The counter goes on from the ship's own skills: if those took slots 0 to 3, the first added
  // one gets slot 4.
  for (const auto& skill : added) place(skill);
  for (const auto& skill : found) CreateFoundSkill(skill);
  // Of several pets the last one is shown. If there is none yet, OnUpdate binds it when it comes.
  if (!skills.GetPetSkills().empty()) mPetSkillButton->BindSkill(&*skills.GetPetSkills().back());
  const auto& items = skills.GetArenaItemSkillSkills();
  for (std::size_t i = 0; i < std::min(items.size(), std::size(mArenaItemSkillButtons)); ++i)
    mArenaItemSkillButtons[i]->BindSkill(&*items[i]);
  // Both work on a bar that is already filled: swaps look for the skills that stand there, and the
  // pair then takes its two slots whatever was in them.
  SwapSkill();
  InitABSkill();
}

// All against all: weapons close up, found skills follow them, and those that help by themselves have a panel of their
// own.
void BattleSkillLogic::BindRoyale(Weak<SkillBase> skill) {
  constexpr int kThirdGroup = 8;
  const int place = PlaceOf(*skill->SkillInfo());
  if (place == kNone || RoyaleSkills::IsPassive(*skill)) return;
  if (skill->IsCommonSkill()) {
    // The count also tells later calls where the skills that aren't weapons begin, through
    // FirstSlot(mWeaponGroups).
    const int group = mWeaponGroups++;
    // Groups count from 0, so the third one has number 2 and goes to slot 8. The others go where
    // FirstSlot puts them.
    return mSkillButtons[group == 2 ? kThirdGroup : RoyaleSkills::FirstSlot(group)]->BindSkill(skill);
  }
  // A fixed place is only taken while it is free. Otherwise the skill is treated like one without
  // a place and looks for a gap below.
  if (place >= 0 && mSkillButtons[place]->IsDisable()) return mSkillButtons[place]->BindSkill(skill);
  // The two slots of the pair lie on the same spot. The second is never picked in the search, and
  // the first only while the second is off, or one button would cover the other.
  const bool hasOther = !mSkillButtons[kSecondOfPair]->IsDisable();   // in the place of the pair
  const int first = place == kOfShip ? kFirstOfShip : RoyaleSkills::FirstSlot(mWeaponGroups);
  // Takes the first free slot up to 11. If there is none, the skill gets no button.
  for (int slot = first; slot <= kLastOfShip; ++slot)
    if (slot != kSecondOfPair && !(slot == kFirstOfPair && hasOther) && mSkillButtons[slot]->IsDisable()) {
      mSkillButtons[slot]->BindSkill(skill);
      return mSkillButtons[slot]->ShowCreateEffect();
    }
}

int BattleSkillLogic::GetInitiavateSkillCount() const {
  constexpr int kLast = 6;
  const int first = RoyaleSkills::FirstSlot(mWeaponGroups);
  // The end of the range is exclusive, hence the + 1: slot 6 is counted too.
  return int(std::count_if(mSkillButtons + first, mSkillButtons + kLast + 1,
                           [](auto& button) { return !button->IsDisable(); }));
}

// A skill has one type, so at most one of these lines binds it, but several skills can share a
// state. For a ship with IsHangMu(), both ST_MissileGroupSkill and ST_TorpedoGroupSkill lead to
// the third.
void BattleSkillLogic::BindWeaponState(Weak<SkillBase> skill, const ShipController& ship) {
  const int type = skill->SkillType();
  const bool hasGunsLast = ship.IsHangMu() || ship.IsQianTing();   // other weapons matter more to them
  CommonSkillState &first = *mSkillStates[0], &second = *mSkillStates[1], &third = *mSkillStates[2];
  if (type == ST_MissileGroupSkill) (hasGunsLast ? third : first).BindAddtionSkill(skill, "shell");
  if (type == ST_TorpedoFlyGroupSkill) first.BindAddtionSkill(skill, "torpedo");
  if (type == ST_BomberFlyGroupSkill) second.BindAddtionSkill(skill, "strike");
  if (type == ST_TorpedoGroupSkill) (ship.IsHangMu() ? third : second).BindAddtionSkill(skill, "torpedo");
  if (type == ST_WaterBombGroupSkill) second.BindAddtionSkill(skill, "mine");
  if (type == ST_TrackingMissileGroupSkill) third.BindAddtionSkill(skill, "missile");
  // The secondary guns only get the third state if nothing else claims it: neither the main guns
  // of ships that have them last, nor missiles.
  const bool hasThirdFree = !hasGunsLast && ship.Missiles().empty();
  if (type == ST_MissileViceGroupSkill && hasThirdFree) {
    third.BindAddtionSkill(skill, "salvo");
    // Remembered so that OnUpdate can show or hide the third state as the player's ChangeMainVice
    // says.
    mViceGuns = skill;
  }
  if (type != ST_AntiAircraftGunGroupSkill) return;
  mAntiAircraftGunButton->BindSkill(skill);
  mAntiAircraftGunSkillStage->BindSkill(skill, "flak");
}

// While the battle goes on

Weak<BattleSkillButton> BattleSkillLogic::ButtonOf(int skillId) const {
  // Buttons that are switched off don't count, so a skill that was taken off the bar can be given
  // a button again.
  for (auto& button : mSkillButtons)
    if (!button->IsDisable() && button->GetSkill() && button->GetSkill()->Id() == skillId) return &*button;
  return nullptr;
}

// Drawn by a commander's skill, it stands before that one until it is used.
void BattleSkillLogic::CreateSkill(const Any& body) {
  const auto skill = body.Get<Weak<SkillBase>>();
  // A skill that already has a button is left where it is, so hearing of it twice does no harm.
  if (!skill || !mShown || ButtonOf(skill->Id())) return;
  if (IsRoyale()) return BindRoyale(skill);
  mSkillButtons[kSecondOfPair]->BindSkill(skill);
  // With a Numberator() above 0 the first of the pair stays in front and the new skill waits
  // behind it. Otherwise the new one is in front at once.
  mInFront = skill->Numberator() > 0 ? kFirstOfPair : kSecondOfPair;
}
void BattleSkillLogic::CreateAt(int slot, const Any& body) {
  const auto skill = body.Get<Weak<SkillBase>>();
  if (!skill || !mShown) return;
  // In this mode the slot asked for is ignored: BindRoyale looks for a place itself.
  if (IsRoyale()) return CreateSkill(body);
  // Prevents the same skill from standing in two places. If it already has this very slot, its
  // button stays on and is simply bound again.
  if (const auto old = ButtonOf(skill->Id()); old && old.Get() != &*mSkillButtons[slot]) old->DisableUI();
  mSkillButtons[slot]->BindSkill(skill);
}
constexpr int kFirstFound = 3, kLastFound = 5;                   // places for what the battle brings
void BattleSkillLogic::ResetBindSkillButton(const Any& body) {   // one whose button hides while it is spent
  const auto skill = body.Get<Weak<SkillBase>>();
  if (!skill) return;
  if (skill->Skill_Source() == ESkillSource_Commander) return CreateAt(kSecondOfPair, body);
  // If all three places are taken, nothing happens. CreateFoundSkill, in contrast, then replaces
  // what stands in slot 3.
  for (int slot = kFirstFound; slot <= kLastFound; ++slot)
    if (mSkillButtons[slot]->IsDisable()) return CreateAt(slot, body);
}
void BattleSkillLogic::CreateFoundSkill(const Any& body) {
  const auto skill = body.Get<Weak<SkillBase>>();
  if (!skill || ButtonOf(skill->Id())) return;
  for (int slot = kFirstFound; slot <= kLastFound; ++slot)
    if (mSkillButtons[slot]->IsDisable()) return CreateAt(slot, body);
  CreateAt(kFirstFound, body);
}
void BattleSkillLogic::CreateSkill1(const Any& body) {   // taken from another ship
  constexpr int kSlot = 11;
  const auto skill = body.Get<Weak<SkillBase>>();
  if (IsRoyale()) return CreateSkill(body);
  // PlaceOf knows slot 11 for these three types too, so they aren't bound from here.
  if (skill && mShown && !IsOneOf(skill->SkillType(), {ST_MadoxSonSkill, ST_DallowmereBSkill, ST_SummonSkill}))
    mSkillButtons[kSlot]->BindSkill(skill);
}

// Unlike the messages that create a skill, this one carries only its id.
void BattleSkillLogic::DeleteSkill(const Any& id) {
  if (const auto button = ButtonOf(id.Get<int>())) {
    for (const int slot : {kFirstOfPair, kSecondOfPair})
      if (button.Get() == &*mSkillButtons[slot]) mInFront = kFirstOfPair;
    button->DisableUI();
    if (IsRoyale()) button->ShowDeleteEffect();
  }
  // Done even if no button was found, since a skill may be known to the manager without being on
  // the bar.
  if (mShown) mShown->ASkillManager().DeleteSkill(id.Get<int>());   // one that was there for a time
}

// Pairs, of which one at a time can be used

void BattleSkillLogic::ChangePos() {   // what was drawn has been used: the next one can be drawn
  if (mShown && mShown->ASkillManager().GetSkillByType(ST_ChooseSkill)) mInFront = kFirstOfPair;
}
void BattleSkillLogic::InitABSkill() {
  if (!mShown) return;
  const SkillManager& skills = mShown->ASkillManager();
  // Each half is bound by itself. If one is missing, its slot keeps what InitSkills put there.
  if (const auto skill = skills.GetSkillAB1()) mSkillButtons[kFirstOfPair]->BindSkill(skill);
  if (const auto skill = skills.GetSkillAB2()) mSkillButtons[kSecondOfPair]->BindSkill(skill);
}
void BattleSkillLogic::UseABInfoSkill(const Any& use) {
  const int id = int(use.Get<Ref<PROTO_ARENA_SKILL::TSM_SKILL_USE_AB_INFO>>()->useskillid);
  // The slot that holds the named skill comes to the front. If neither does, the order stays as it
  // was.
  for (const int slot : {kFirstOfPair, kSecondOfPair})
    if (const auto skill = mSkillButtons[slot]->GetSkill(); skill && skill->Id() == id) mInFront = slot;
}
void BattleSkillLogic::EmpSkillChange(const Any& mode) {
  const bool isOn = mode.Get<Ref<PROTO_ARENA_SKILL::TSM_SKILL_EMP_INFO>>()->skill_state == 1;
  mInFront = isOn ? kSecondOfPair : kFirstOfPair;
}

// The server names them one after the other; each takes the place of the next skill that isn't a weapon's or a
// commander's.
void BattleSkillLogic::SwapSkill() {
  // The first is a slot: the search below covers slots 0 to 7 and leaves the later ones alone. The
  // second is compared with Skill_Origin.
  constexpr int kFirstCommander = 8, kOfTwoSets = 10;   // Skill_Origin
  if (!mShown) return;
  const SkillManager& skills = mShown->ASkillManager();
  int cursor = 0;
  // Gives the next button that fits and moves the cursor behind it, so no button is used for two
  // swaps. With a weapon in slot 0 and other skills in 1 and 2, the first swap gets slot 1 and the
  // second slot 2. A search that fails leaves the cursor where it was.
  const auto next = [&](auto fits) -> BattleSkillButton* {
    for (int i = cursor; i < kFirstCommander; ++i) {
      const auto skill = mSkillButtons[i]->GetSkill();
      if (!skill || skill->IsCommonderSkill() || skill->IsCommonSkill() || !fits(*mSkillButtons[i])) continue;
      cursor = i + 1;
      return &*mSkillButtons[i];
    }
    return nullptr;
  };
  for (const SkillSwapInfo& swap : skills.GetSwapSkillList()) {
    // No new skill: the button that shows CackDest is switched off. It counts as used, so the
    // swaps that follow go on behind it.
    if (swap.Dest == 0) {
      const auto isGone = [&](BattleSkillButton& one) {
        return !one.IsDisable() && one.GetSkill()->Id() == swap.CackDest;
      };
      BattleSkillButton* button = swap.Src ? next(isGone) : nullptr;
      if (button) button->DisableUI();
      continue;
    }
    const auto how = swap.Src == swap.Dest ? SkillManager::Swapped::Ignore : SkillManager::Swapped::Follow;
    const auto skill = skills.GetSkillByID(swap.Dest, how);
    if (!skill) continue;
    // Must come before the new binding. The old button may be the very one that next() returns,
    // and switching it off afterwards would hide the skill just bound.
    if (const auto old = ButtonOf(skill->Id())) old->DisableUI();
    BattleSkillButton* button = next([](BattleSkillButton&) { return true; });
    if (!button) continue;
    button->BindSkill(skill);
    if (skill->SkillInfo()->Skill_Origin == kOfTwoSets) button->ShowSwapEffect();
  }
}

// Gathers two lists and leaves the layout to mCaptions: the captions with their discs, and the
// areas that are already taken. All bounds are measured against the same screen object, so they
// can be compared.
void BattleSkillLogic::PlaceCaptions() {
  const SceneObject& screen = *GetGameObject();
  const HudPlaces& places = HudPlaces::Around(screen);
  List<Bounds> others = places.Panels();
  List<KeyCaptions::Key> keys;
  const auto add = [&](const BattleSkillButton& button) {
    const Bounds disc = BoundsOf(button.Disc(), screen);
    // Marks that can be seen on a button take up room even if the button itself has no caption.
    for (const char* name : {"PadMark/Face", "Tag"})
      if (const auto mark = GetUIGameObject(*button.Disc().Parent(), name); mark && mark->IsActiveInHierarchy())
        others.push_back(BoundsOf(*mark, screen));
    // The last value is the scale at which the button appears: a disc 100 wide that covers 80 on
    // the screen gives 0.8.
    if (const auto caption = button.Caption())
      keys.push_back({caption, disc, disc.Size().x / button.Disc().Get<Sprite>()->width});
  };
  for (std::size_t i = 1; i < std::size(mSkillButtons); ++i)
    add(*mSkillButtons[i]);   // the fire key has its own on itself
  for (auto& button : mArenaItemSkillButtons) add(*button);
  add(*mPetSkillButton);
  others.insert(others.end(), places.Instruments().begin(), places.Instruments().end());
  others.push_back(BoundsOf(mSkillButtons[0]->Disc(), screen));
  for (const Click* view : {&mCamZoom, &mTopView, &mBulletView, &mAirforceView, &mHelperView, &mOpenAntiAircraftGun})
    if (view->IsActive()) others.push_back(BoundsOf(view->Object(), screen));
  mCaptions.Place(keys, others);
}

void BattleSkillLogic::ShowUsesLeft(const Any& body) {   // of what events drop
  const auto skill = body.Get<Weak<SkillBase>>();
  const auto button = skill ? ButtonOf(skill->Id()) : nullptr;
  // The same rule as in InitSkills: any Times but 0 keeps the skill on the bar. CreateFoundSkill
  // ignores one that already has a button, so this can be called after each use.
  if (skill && skill->Times != 0)
    CreateFoundSkill(body);
  else if (button)
    button->DisableUI();
}

void BattleSkillLogic::ShowPair() {
  constexpr int kMinesDue[] = {2069, 2070};   // flags of the ship: her mines stand there, and not the other skill
  // Only if both are there does one hide the other. A skill that stands alone in the pair is shown
  // whatever mInFront says.
  const bool areBothThere = !mSkillButtons[kFirstOfPair]->IsDisable() && !mSkillButtons[kSecondOfPair]->IsDisable();
  const bool areMinesDue =
      mShown && std::ranges::any_of(kMinesDue, [&](int flag) { return mShown->NetFlagEnable(flag); });
  for (int slot = 0; slot < int(std::size(mSkillButtons)); ++slot) {
    const auto skill = mSkillButtons[slot]->GetSkill();
    const int type = skill ? skill->SkillType() : kNone;
    const bool isOfPair = areBothThere && IsOneOf(slot, {kFirstOfPair, kSecondOfPair});
    // The two Catelina types take turns by the ship's flags, in whatever slots they stand. For the
    // rest mInFront decides: if it names the first of the pair, the second is hidden.
    mSkillButtons[slot]->SetBehindOther(type == ST_CatelinaWaterBombSkill ? !areMinesDue
                                        : type == ST_CatelinaSkill        ? areMinesDue
                                                                          : isOfPair && mInFront != slot);
  }
}

void BattleSkillLogic::ReloadDatas() {
  // This is the ship being shown, which can differ from Own(). The bar follows the former, while
  // guns and death at the end follow the latter.
  const auto ship = PlayerShipController::GetActivePlayerController();
  if (!ship) return;
  InitSkills(*ship);
  const bool seesAircraft = ship->HaveAirforce();
  mBulletView.SetActive(!ship->IsHangMu() && !ship->IsQianTing() && !IsRoyale());
  mAirforceView.SetActive(seesAircraft);
  if (IsRoyale()) mTopView.SetActive(!seesAircraft);
  mHelperView.SetActive(!ship->Torpedos().empty());
  EnableRightCamZoom(GameQuality::RightHandCam());
  mVoiceRecord->ReloadDatas();
  ShowGunView(Own() && Own()->IsCameraAntiAircraftGun());
  SetPlayerDie(!Own() || Own()->IsDie());
}
void BattleSkillLogic::ShowCamZoom() {   // aircraft have no guns to man; those of carriers no sights to zoom, either
  const bool right = GameQuality::RightHandCam();
  const bool isAway = Own() && (Own()->IsCameraAirforceView() || Own()->IsCameraLookAtFighter());
  const bool hasZoom = !isAway || !Own()->IsHangMu();
  // At most one of the two is on, on the side that the player has chosen.
  mCamZoom.SetActive(right && hasZoom);
  mCamZoomL.SetActive(!right && hasZoom);
  const bool hasGuns = Own() && Own()->HaveAntiAircraftGun() && !Datas<Arena>().IsGameWatch;
  mOpenAntiAircraftGun.SetActive(!isAway && IsAntiAircraftGunOpen(hasGuns));
}
void BattleSkillLogic::EnableRightCamZoom(bool right) {
  // It reads the side from GameQuality and not from the argument, which only decides about the
  // flak zoom below. The setting has to be stored before this is called.
  ShowCamZoom();
  mAntiAircraftZoom.SetActive(right);
  mAntiAircraftZoomL.SetActive(!right);
}
// Moved out of sight and not switched off, so what is active on the bar stays as it was.
void BattleSkillLogic::ShowOrHide(bool show) { GetGameObject()->position.x = show ? 0 : 3000; }

void BattleSkillLogic::SetPlayerDie(bool isDead) {
  // Goes on only if the buttons don't match the state yet. That makes it cheap to call in each
  // frame, and the steps for a death run once.
  if (mButtonsObj.IsActive() != isDead) return;
  mButtonsObj.SetActive(!isDead);
  if (!isDead) return;
  // A weapon fires as long as its button is held, so a finger still down at the moment of death
  // has to be lifted here.
  GameLoseFocus();
  if (Own() && Own()->IsCameraAntiAircraftGun()) OnClickCloseAircraftGun();
}
void BattleSkillLogic::GameLoseFocus() {
  for (auto& button : mSkillButtons) button->SetPress(false);
  for (auto& button : mArenaItemSkillButtons) button->SetPress(false);
  mPetSkillButton->SetPress(false);
  mAntiAircraftGunButton->SetPress(false);
}

void BattleSkillLogic::OnUpdate() {
  const auto ship = PlayerShipController::GetActivePlayerController();
  if (!ship) return;
  const int count = ship->ASkillManager().GetSkillCount();
  // The exchange comes first in the condition so that the count is stored for the player's own
  // ship too. Otherwise an old number would look like news when another ship is shown.
  const bool isNews = std::exchange(mSkillCount, count) != count && !ship->IsMainActor();   // nobody tells of others'
  // InitSkills sets mShown, so a change of ship leads to one rebuild and not to one in each frame.
  if (ship != mShown || isNews) ReloadDatas();
  SetPlayerDie(!Own() || Own()->IsDie());
  for (auto& state : mSkillStates) state->Update();
  if (mViceGuns) mSkillStates[2]->SetRootActive(ship->Player().ChangeMainVice);
  for (auto& button : mSkillButtons) button->Update();
  for (auto& button : mArenaItemSkillButtons) button->Update();
  ShowPair();
  if ((mCaptionTime -= gClock.delta) < 0) {
    mCaptionTime = kCaptionGap;
    PlaceCaptions();
  }
  mBattleChooseSkill->Update();
  mVoiceRecord->UpdateRecord();
  // The view can change between the ship and her aircraft at any time, and which buttons fit
  // depends on it.
  if (Own() && Own()->HaveAirforce()) ShowCamZoom();
  mHelps.SetActive(mHelperView.IsActive() && Own() && Own()->IsShowTorpedoIndicator());
  const bool isInTheAir = ship->IsCameraAirforceView();   // a touch leads to the other view
  mAirforceView->normalSprite = isInTheAir ? "disc/ship" : "disc/strike";
  mAirforceViewName->text = Localise(isInTheAir ? "ID_Battle_ShipView" : "ID_Battle_AirforceView");
  const auto& pets = ship->ASkillManager().GetPetSkills();
  // Only while no pet is shown: one that is already on its button isn't replaced by a later one.
  if (mPetSkillButton->IsDisable() && !pets.empty()) mPetSkillButton->BindSkill(&*pets.back());
  mPetSkillButton->Update();
  mAntiAircraftGunButton->Update();
  mAntiAircraftGunSkillStage->Update();
}

// The camera

void BattleSkillLogic::OnClickCameraZoom() {
  if (Own()) Own()->TriggerCameraKickoffMode(false);
  onDeleteGuideStep();
}
void BattleSkillLogic::OnClickTopView() {
  if (!Own()) return;
  Own()->TriggerCameraTopViewMode();
  // Asked after the switch, so it is true for a spectator who has just left the view from above.
  const bool isOver = Datas<Arena>().IsGameWatch && !Own()->GetCamFollow()->CameraTopViewMode();
  if (isOver) GameManager::HandleMessage(MsgType_Arena, MsgCmd_WatchArenaStage);
}
void BattleSkillLogic::HideSomeFuncForGuide() {
  mTopView.SetActive(false);
  mBulletView.SetActive(false);
  mVoiceRecord.SetActive(false);
}
void BattleSkillLogic::OnClickBulletView() {
  if (!Own()) return;
  if (Own()->IsBindFiredBulletCamera()) return Own()->UnbindFiredBulletCamera(true);
  Own()->BindFiredBulletCamera();
  // Asked again after the attempt: if the camera still follows nothing, there was no shot to
  // follow, and the player is told what the button is for.
  const bool isNothingFired = !Own()->IsBindFiredBulletCamera();
  if (isNothingFired) OnAskedByPlayer(Localise("ID_Battle_track"), Localise("ID_Battle_track_Hint"));
}

void BattleSkillLogic::OnClickSwitchAirforceView() {
  const bool wasAboard = Own() && !Own()->IsCameraAirforceView();
  SwitchAirforceView();
  // The switch can fail, which shows in the view being the same as before. wasAboard also guards
  // the access to Own(), as it is false without a ship.
  if (wasAboard && !Own()->IsCameraAirforceView())
    OnAskedByPlayer(Localise("ID_Battle_AirforceView"), Localise("ID_Battle_AirforceView_Hint"));
}

void BattleSkillLogic::OnClickShowHelper() {
  if (!Own()) return;
  Own()->TriggerTorpedoIndicator();
  if (Own()->IsShowTorpedoIndicator())
    OnAskedByPlayer(Localise("ID_Battle_HelperView"), Localise("ID_Battle_HelperView_Hint"));
}

void BattleSkillLogic::ShowGunView(bool isOpen) {
  mButtleButtons.SetActive(!isOpen);
  mAntiAircraftGunButtons.SetActive(isOpen);
}
void BattleSkillLogic::OnClickOpenAircraftGun() {
  if (!Battle().IsGameStart() || !Own()) return;
  ShowGunView(true);
  // The target is cleared on the way in and on the way out, so neither view takes over what the
  // other aimed at.
  Own()->SetTarget(nullptr, glm::vec3(0));
  Own()->SwitchAntiAircraftGunCamera();
  Send(CM_AIRDEFENSE_OPEN_SCOPE, {.CltTime = float(gClock.seconds), .WeaponType = Ship_Weapon_AircraftMachineGun});
}
void BattleSkillLogic::FireAntiAircraftGunUIEffect(glm::vec3 muzzle, glm::vec3 aim) {
  if (!Own() || !Own()->IsCameraAntiAircraftGun()) return;
  const Camera& camera = ActorController::GetCachedCamera();
  const glm::vec3 from = camera.WorldToViewport(muzzle), to = camera.WorldToViewport(aim);
  // The direction on the screen from the aim to the muzzle. A muzzle behind the camera is
  // projected mirrored, so the sign is turned.
  const glm::vec2 way = (glm::vec2(from) - glm::vec2(to)) * (from.z < 0 ? -1.f : 1.f);
  const float longest = std::max(std::abs(way.x), std::abs(way.y));
  const auto flash = GameUtil::CreateParticleGameObject(mAntiAircraftGunButtons, "YRLA_ui_pingmu_fangkong_kaihuo");
  // With both points on the same spot there is no direction, and the division below would be by
  // almost nothing.
  if (!flash || longest < 1e-4f) return;
  const auto [width, height] = InterfaceSize();
  // Dividing by the longer side moves the point to the edge of the screen. A way of (0.2, -0.1)
  // becomes (1, -0.5), and at 1280 by 720 the flash stands at (640, -180).
  flash->position = glm::vec3(way / longest * 0.5f * glm::vec2(width, height), 0);
  constexpr float kUsualSize = 0.1f;   // in which it is drawn
  // Relative to the usual size: 0.1 leaves the flash as it is, 0.2 doubles it.
  flash->scale = glm::vec3(GameUtil::GetStdGlobalVariablesFloat(Variable::FlakFlashSize, kUsualSize) / kUsualSize);
  Replay(flash);
}
void BattleSkillLogic::OnClickAntiAircraftZoom() {
  if (Own() && Own()->IsCameraAntiAircraftGun()) Own()->TriggerAntiAircraft();
}
void BattleSkillLogic::OnClickCloseAircraftGun() {
  // Comes before the check for a ship, so the usual buttons return even if she is gone.
  ShowGunView(false);
  // The button vanishes under the finger and may never hear that it was let go.
  mAntiAircraftGunButton->SetPress(false);
  if (!Own()) return;
  // The zoom is left while the flak camera is still on, before the camera goes back to the ship.
  if (Own()->GetCamFollow()->IsAntiKickoff()) Own()->TriggerAntiAircraft();
  Own()->SetTarget(nullptr, glm::vec3(0));
  Own()->SwitchShipCamera();
  Send(CM_AIRDEFENSE_CLOSE_SCOPE, {.CltTime = float(gClock.seconds), .WeaponType = Ship_Weapon_AircraftMachineGun});
}
