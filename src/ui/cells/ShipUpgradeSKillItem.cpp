// Finds the rank that opens a skill or a part.
#include "ui/cells/ShipUpgradeSKillItem.h"

#include <array>

#include "core/device/path_manager.h"
#include "core/game_manager.h"
#include "core/text/numbers.h"
#include "core/timers.h"
#include "data/gains/AProperty.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/ship_collections.h"
#include "data/global/ships/ship_gains.h"
#include "data/global/ships/six_star_skills.h"
#include "engine/lang/localise.h"
#include "tables/Std6StarWarshipRank.h"
#include "tables/StdAmendParts.h"
#include "tables/StdAmendPartsProp.h"
#include "tables/StdFightparts.h"
#include "tables/StdPropShow.h"
#include "tables/StdSkill.h"
#include "ui/common/six_star_tips.h"
#include "ui/framework/objects.h"
#include "ui/framework/touch.h"

// Draws skills and parts as icons that are open or locked, and explains them while they are
// pressed. The shared Init routes presses to the virtual OnPress, and each item's own Init stores
// the row, ship and flags which OnPress later needs. For the rank that opens something, both kinds
// search the ship's rank rows with a test of their own. A press before a row is stored does
// nothing.
void SixStarGain::Init() {
  AddPressCallback(mRoot, {this, &SixStarGain::OnPress});
  mUnlockEffect.SetActive(false);
}
// A locked gain is painted black, icon and background alike, and gets the lock.
void SixStarGain::Show(const std::string& icon, bool isUnlocked) {
  const Colour4 tint = isUnlocked ? Colour4() : Colour4{0, 0, 0, 1};
  mIcon->path = icon;
  mIcon->color = mBg->color = tint;
  mLock.SetActive(!isUnlocked);
}
void SixStarGain::Play(const Node& effect) {
  constexpr float kLasts = 0.8f;   // seconds
  if (!effect) return;
  Replay(effect);
  // The cell may be destroyed before the 0.8 seconds are over. The callback therefore holds a weak
  // reference and checks it, and doesn't capture the cell itself.
  const Weak<SceneObject> object = effect;
  GameManager::TimeManager().RegisteTime(kLasts, [object] {
    if (object) object->SetActive(false);
  });
}

// The first rank at which she has it; 0: none brings it.
template <class HasIt>
static int UnlockRankOf(int ship, HasIt hasIt) {
  // The first match ends the search, so the result is the lowest rank only as long as
  // SixStarRanksOf gives the rows in rising order.
  for (const auto& row : SixStarRanksOf(ship))
    if (hasIt(*row)) return row->WarshipRank;
  return 0;
}
static std::string WhenUnlocked(int rank) { return Localise("ID_SixStar_SkillUnlockLv", rank); }

// Skills

void ShipUpgradeSKillItem::Init() {
  SixStarGain::Init();
  mLevelUpEffect.SetActive(false);
  mLevelUpTipsEffect.SetActive(false);
}
// Rank 0 overrides the flags: with rank 0, isUnlock true and level 3, the skill is still drawn
// locked, shows no level, and its tip names the rank that opens it.
void ShipUpgradeSKillItem::Init(Row<StdSkill> skill, int ship, std::uint32_t rank, TipsType side, bool showDes,
                                bool isUnlock, int level) {
  mStdSkill = skill;
  mWarShipID = ship;
  mTipsType = side;
  mShowDes = rank == 0 || showDes;
  mLevel = level;
  Show(PathManager::GetSkillIconPath(skill->icon), isUnlock && rank != 0);
  mSkillLevel.Set(&Label::text, level > 0 && rank != 0 ? Localise("ID_Lv", level) : "");
}
// Only the start of a press opens the tip; the release returns at once.
void ShipUpgradeSKillItem::OnPress(SceneObject& pressed, bool isPressed) {
  if (!isPressed || !mStdSkill) return;
  const int id = mStdSkill->id;
  // A rank row can name a skill while its level is still 0. The level must be above 0 too, or the
  // tip would name a rank that doesn't bring the skill yet.
  const int rank = UnlockRankOf(mWarShipID, [id](const Std6StarWarshipRank& row) {
    return (row.Skill1 == id && row.Skill1lv > 0) || (row.Skill2 == id && row.Skill2lv > 0) ||
           (row.Skill3 == id && row.Skill3lv > 0) || (row.Skill4 == id && row.Skill4lv > 0);
  });
  // A skill not yet learned has level 0 and is described as it is at level 1.
  const std::string about = ASkill::GetSkillDesc(id, std::max(mLevel, 1), 1, 1);
  ShowSixStarShipSkillTip({mStdSkill->name, about, mShowDes ? WhenUnlocked(rank) : "", mTipsType}, &pressed);
}

// Parts

void ShipUpgradePartItem::Init(Row<StdAmendParts> part, int ship, int partLevel, bool showDes, TipsType side,
                               bool isUnlock) {
  mStdPart = part;
  mWarShipID = ship;
  mPartLevel = partLevel;
  mShowDes = showDes;
  mTipsType = side;
  Show(PathManager::GetPartsIconPath(part->icon), isUnlock);
}

static std::string Line(const std::string& name, float value, int property) {
  return Format("{0}     [ADD8E6]{1} {2}[-]", name, value, GameUtil::PropUnit(property));
}
// Lists the part's own properties first and the remoulded one last, under a different icon.
// Without a StdFightparts row the list is empty, and the remoulded property isn't looked up
// either.
static List<PartTipsData::Line> GainsOf(int ship, int part, int level) {
  List<PartTipsData::Line> lines;
  // The key joins ship and part: ship 1203 with part 2 gives 120302. The same key finds the
  // remoulded property below.
  const auto row = FindMetaData<StdFightparts>(ship * 100 + part);
  if (!row) return lines;
  for (const Ref<PropDetail>& gain : InOrderOfDisplay(*New<AProperty>(row, part, level)))
    if (gain->mPropShow)
      lines.push_back({Line(gain->mPropShow->Name, GameUtil::Round(ShownValueOf(*gain), 2), gain->mId), "icon_属性"});
  const auto amended = Datas<ShipCollections>().GetSixShipAmendPartProp(std::uint32_t(ship * 100 + part));
  const auto shown = amended ? FindMetaData<StdPropShow>(amended->propID) : Row<StdPropShow>();
  if (!shown) return lines;
  // With param 2 the value is stored in hundredths, so 1250 is shown as 12.5. Other values go
  // through the property's own display rule.
  const float value = amended->param == 2 ? GameUtil::Round(float(amended->value) * 0.01f, 2)
                                          : GameUtil::PropShownValue(amended->propID, float(amended->value));
  lines.push_back({Line(shown->Name, value, amended->propID), "icon_属性-改良"});
  return lines;
}
// The tip has two forms. With mShowDes it says that the part can be remoulded and at which rank;
// otherwise it lists what the part gives at its level.
void ShipUpgradePartItem::OnPress(SceneObject& pressed, bool isPressed) {
  if (!isPressed || !mStdPart) return;
  const int part = mStdPart->shipIndex;
  PartTipsData tip{.Title = mStdPart->name, .mType = mTipsType};
  if (mShowDes) {
    tip.Desc = {{Localise("ID_SixShip_RemouldProperty"), "icon_属性-改良"}};
    tip.UnlockDes = WhenUnlocked(UnlockRankOf(mWarShipID, [part](const Std6StarWarshipRank& row) {
      const std::array isAmended{row.IsAmendParts0, row.IsAmendParts1, row.IsAmendParts2, row.IsAmendParts3};
      // shipIndex selects one of the four flags of the row. The bounds check comes before the
      // access, so an index outside 0 to 3 matches no rank.
      return part >= 0 && part < int(isAmended.size()) && isAmended[std::size_t(part)];
    }));
  } else {
    tip.Desc = GainsOf(mWarShipID, part, mPartLevel);
  }
  ShowSixStarShipPartTip(tip, &pressed);
}
