// Draws keepsakes.
#include "ships/keepsakes/keepsake_cells.h"

#include <cstdlib>
#include <tuple>

#include "core/device/path_manager.h"
#include "core/lookups/items.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_names.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/global/ships/keepsake_growth.h"
#include "data/global/ships/keepsakes.h"
#include "data/global/ships/property_texts.h"
#include "engine/lang/localise.h"
#include "handlers/ships/keepsakes.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "tables/StdKeepsake.h"
#include "tables/StdKeepsakeProp.h"
#include "tables/StdKeepsakeStar.h"
#include "tables/StdPropShow.h"
#include "tables/StdSkill.h"
#include "ui/common/six_star_tips.h"
#include "ui/framework/touch.h"
using PROTO_KEEPSAKE::TKeepsake;
using PROTO_KEEPSAKE::TSubProp;

// Properties

static Row<StdKeepsakeProp> PropertyOf(std::uint32_t id) { return FindMetaData<StdKeepsakeProp>(int(id)); }
// Needs two rows, the property and its StdPropShow. If either is missing the texts are emptied, so
// a cell that is filled again keeps nothing of its former property. `name` may be null, `value`
// may not.
static void ShowProperty(Row<StdKeepsakeProp> property, float worth, Weak<Label> name, Weak<Label> value) {
  const auto show = property ? FindMetaData<StdPropShow>(property->PropID) : Row<StdPropShow>();
  if (name) name->text = show ? ToText(show->Name) : "";
  value->text =
      show ? Format("{0}{1}", GameUtil::PropShownValue(property->PropID, worth), GameUtil::PropUnit(property->PropID))
           : "";
}
void SetSubProp(const TSubProp& property, Weak<Label> name, Weak<Label> value) {
  ShowProperty(PropertyOf(property.PropStdID), float(property.Value), name, value);
}
void SetMainPropValue(Row<StdKeepsakeProp> property, Weak<Label> name, Weak<Label> value, int level) {
  // Level 1 has the base value alone: a base of 100 with 5 a level makes 100 + 5 * 3 = 115 at
  // level 4.
  const float worth = property ? property->BaseValue + property->LevelValue * float(level - 1) : 0;
  ShowProperty(property, worth, name, value);
}

List<Ref<TSubProp>> InOrder(const TKeepsake& keepsake, Ids ids) {
  List<Ref<TSubProp>> properties = keepsake.SubPropS;
  const auto key = [ids](const Ref<TSubProp>& property) {
    const auto row = PropertyOf(property->PropStdID);
    const int id = int(property->PropStdID);
    // Tuples compare from the left and the smallest comes first, hence the minus before RareProp.
    // Of ids 3 and 7, equally rare, Up compares 3 with 7 and puts 3 first; Down compares -3 with
    // -7 and puts 7 first. A property without a row counts as 0, not rare.
    return std::tuple(row ? -row->RareProp : 0, ids == Ids::Up ? id : -id);
  };
  Sort(properties, [&](auto& a, auto& b) { return key(a) < key(b); });
  return properties;
}

void KeepsakeLine::Show(const TSubProp& property) {
  ShowRarity(PropertyOf(property.PropStdID));
  SetSubProp(property, &*lblRankPropName, &*lblRankPropValue);
}
void KeepsakeLine::ShowRarity(Row<StdKeepsakeProp> property) {
  constexpr Colour4 rarePropColor{247 / 255.f, 219 / 255.f, 182 / 255.f, 1},
      normalPropColor{221 / 255.f, 241 / 255.f, 251 / 255.f, 1};
  // A missing row, or any RareProp but 1, gets the normal look.
  const bool isRare = property && property->RareProp == 1;
  sprPropFlag->spriteName = isRare ? "xu_xiyoutubiao" : "xu_xiyoutubiao02";
  lblRankPropName->color = lblRankPropValue->color = isRare ? rarePropColor : normalPropColor;
}

// Compares ids alone, since the value is what a step may change. Null if the keepsake lacks the
// property; the first one if it is there twice.
Ref<TSubProp> SameIn(const TKeepsake& keepsake, const TSubProp& property) {
  for (const auto& one : keepsake.SubPropS)
    if (one->PropStdID == property.PropStdID) return one;
  return nullptr;
}
Gain GainOf(const TSubProp& property, const TKeepsake& before) {
  const auto old = SameIn(before, property);
  if (!old) return Gain::New;
  // Sizes are compared without their signs, so a property that goes from -5 to -8 counts as
  // raised. One that is equal or has shrunk gives None.
  return std::abs(std::int64_t(property.Value)) > std::abs(std::int64_t(old->Value)) ? Gain::Raised : Gain::None;
}
void GrownLine::Show(const TSubProp& property, Gain gain, const Ref<TSubProp>& old) {
  KeepsakeLine::Show(property);
  // Every node is switched both ways, as the cell may have shown another property before.
  lblCommon1.SetActive(bool(old));
  lblOldRankPropValue.SetActive(bool(old));
  // No name label is passed: KeepsakeLine::Show has written the name already.
  if (old) SetSubProp(*old, nullptr, &*lblOldRankPropValue);
  lblRankPropNew.SetActive(gain == Gain::New);
  sprFlag.SetActive(gain == Gain::Raised);
}

// Keepsakes

void ShowRank(const Child<Sprite>& badge, std::uint32_t rank) {
  badge.SetActive(rank > 0);
  badge->spriteName = GameUtil::GetKeepsakeRankName(int(rank));
}
void ShowStars(const Child<Sprite>& strip, std::uint32_t stars) {
  strip.SetActive(stars > 0);
  strip->spriteName = GameUtil::GetLevelStarSprint(int(stars), false);
}

// Two ranks share a ground, as the division drops the remainder: 4 and 5 both ask for 2, 0 and 1
// for 0.
static std::string GroundOf(std::uint32_t rank) { return GameUtil::GetSpecialDeviceQuality(int(rank) / 2); }

void KeepsakeFace::ShowKind(const StdKeepsake& kind) {
  // Forgets the keepsake shown before; without an id ClickLock sends nothing.
  mKeepsakeId.clear();
  lblName->text = kind.Name;
  lblDes.Set(&Label::text, ToText(kind.Introduction));
  texWeaponIcon->path = PathManager::GetItemIconPath(kind.BigRes);
  // There is no record to take a rank from, so the ground is that of the highest rank this kind
  // can reach.
  mGround->spriteName = GroundOf(std::uint32_t(kind.MaxRank));
  lblLevel->text = "";
  sprRank.SetActive(false);
  sprStar.SetActive(false);
  btnLock.SetActive(false);
}
void KeepsakeFace::UpdateInfo(const TKeepsake& keepsake) {
  // Must come first: ShowKind clears the id and level and hides rank, stars and lock, all of which
  // the lines below set from the record.
  if (const auto kind = KindOf(keepsake)) ShowKind(*kind);
  mKeepsakeId = keepsake.KeepsakeID;
  mIsLock = keepsake.IsLock;
  lblLevel->text = Localise("ID_Keepsake_Level", keepsake.Level);
  mGround->spriteName = GroundOf(keepsake.Rank);
  ShowRank(sprRank, keepsake.Rank);
  ShowStars(sprStar, keepsake.Star);
  btnLock.SetActive(true);
  mLockSign->spriteName = mIsLock ? "xu_suo" : "xu_jiesuo";
}
// The sign changes when the server agrees.
void KeepsakeFace::ClickLock() {
  // Asks for the opposite of the state last drawn. mIsLock is left alone here; UpdateInfo takes it
  // from the record.
  if (!mKeepsakeId.empty()) SendServerKeepsakeLock(mKeepsakeId, !mIsLock);
}

void KeepsakeDetails::Show(const TKeepsake& keepsake, Ids ids) {
  UpdateInfo(keepsake);
  const auto main = PropertyOf(keepsake.MainProp);
  lblMainPropName->text = "";
  lblMainPropValue->text = "";
  // The description needs a real row, so a missing one goes to SetMainPropValue even with Up; that
  // accepts null and leaves both texts empty.
  if (main && ids == Ids::Up)
    GameUtil::GetKeepsakeMainPropDesc(*main, int(keepsake.Level), &*lblMainPropName, &*lblMainPropValue);
  else
    SetMainPropValue(main, &*lblMainPropName, &*lblMainPropValue, int(keepsake.Level));
  const auto properties = InOrder(keepsake, ids);
  grdProp.Fill(properties.size(), [&](KeepsakeLine& line, int i) { line.Show(*properties[i]); });
}

// Name and picture come from the kind, the rest from the record, so a keepsake whose kind has no
// row still shows its level, ground, rank and stars.
void KeepsakeCell::Show(const TKeepsake& keepsake, bool isChosen) {
  const auto kind = KindOf(keepsake);
  lblItemName->text = kind ? ToText(kind->Name) : "";
  lblItemLevel->text = ToText(keepsake.Level);
  texItemIcon->path = kind ? PathManager::GetItemIconPath(kind->SmallRes) : "";
  sprBg->spriteName = GroundOf(keepsake.Rank);
  ShowRank(sprRank, keepsake.Rank);
  ShowStars(sprStar, keepsake.Star);
  goChoosed.SetActive(isChosen);
}
List<Ref<TKeepsake>> KeepsakesFor(std::uint32_t ship) {
  auto keepsakes = Datas<Keepsakes>().GetCanEqiupKeepsakeByShipId(int(ship));
  const auto key = [](const TKeepsake& one) {
    // The ship's id counts before all else, so worn keepsakes are grouped by their ship and only
    // then compared by stars, rank and level. The minus puts the highest first: 5 stars become -5
    // and precede -3. The cast comes before it because an unsigned number would wrap round, and 0
    // would stay the smallest.
    return std::tuple(one.WarshipStdID, -std::int64_t(one.Star), -std::int64_t(one.Rank), -std::int64_t(one.Level));
  };
  Sort(keepsakes, [&](auto& a, auto& b) { return key(*a) < key(*b); });
  return keepsakes;
}

// Skills

static Row<StdSkill> SkillOf(int id) { return id > 0 ? FindMetaData<StdSkill>(id) : Row<StdSkill>(); }
// An id of 0 or less, or one without a row, gives no text instead of reaching GetSkillDesc.
std::string SkillText(int skill) { return SkillOf(skill) ? ASkill::GetSkillDesc(skill, 1, 1, 1) : ""; }
// Takes the row's name2, and falls back on the full description where that has no words.
std::string StarGain(int skill) {
  const std::string words = SkillOf(skill) ? ToText(SkillOf(skill)->name2) : "";
  return words.empty() ? SkillText(skill) : words;
}

void KeepsakeSkills::Init() {
  AddPressCallback(texSkillCur, {this, &KeepsakeSkills::PressCur});
  AddPressCallback(texSkillChange, {this, &KeepsakeSkills::PressChange});
}
void KeepsakeSkills::Show(const StdKeepsake& kind, std::uint32_t stars, bool isOwned) {
  const auto now = StepToStar(kind.ID, int(stars));
  // Both rows are kept as members because the press callbacks read them later, for the tip. Either
  // may be null, and its icon and texts are then emptied.
  stdSkillCur = SkillOf(kind.BanSkillID);
  stdSkillChange = now ? SkillOf(now->SkillID) : Row<StdSkill>();
  const auto icon = [](Row<StdSkill> skill) { return skill ? PathManager::GetSkillIconPath(skill->icon) : ""; };
  texSkillCur->path = icon(stdSkillCur);
  texSkillChange->path = icon(stdSkillChange);
  lblChangeSkillDesc->text =
      stdSkillCur && stdSkillChange ? Localise("ID_Exclusive_Desc_14", stdSkillCur->name, stdSkillChange->name) : "";
  lblSkillDesc->text = stdSkillChange ? SkillText(stdSkillChange->id) : "";
  const auto steps = StarsOfKeepsake(kind.ID);
  grdStarUnlock.Fill(steps.size(), [&](PrefabStarUnLock& cell, int i) {
    cell.lblStarUnlockLv->text = Localise("ID_LevelStar", steps[i]->UnlockStar);
    cell.lblStarUnlockDesc->text = StarGain(steps[i]->SkillID);
    // For a kind that isn't owned every step stays faded, whatever `stars` says. Owned with 3
    // stars, a step at 3 is solid and one at 4 is half transparent.
    const bool isReached = isOwned && int(stars) >= steps[i]->UnlockStar;
    for (const Child<Label>* label : {&cell.lblStarUnlockLv, &cell.lblStarUnlockDesc})
      (*label)->SetAlpha(isReached ? 1 : 0.5f);
  });
}
// Exactly one of the two skills is solid; the other is faded and has its lock node on.
void KeepsakeSkills::ShowActive(bool isActive) {
  sprSkillLockChange.SetActive(!isActive);
  sprSkillLockCur.SetActive(isActive);
  texSkillChange->SetAlpha(isActive ? 1 : 0.5f);
  texSkillCur->SetAlpha(isActive ? 0.5f : 1);
}

// The callback also reports the release, which is ignored here, as is a picture without a skill.
static void Explain(Row<StdSkill> skill, SceneObject& pressed, bool isPressed) {
  if (isPressed && skill) ShowSixStarShipSkillTip({skill->name, SkillText(skill->id), "", Tip_Bottom, true}, &pressed);
}
void KeepsakeSkills::PressCur(SceneObject& pressed, bool isPressed) { Explain(stdSkillCur, pressed, isPressed); }
void KeepsakeSkills::PressChange(SceneObject& pressed, bool isPressed) { Explain(stdSkillChange, pressed, isPressed); }
