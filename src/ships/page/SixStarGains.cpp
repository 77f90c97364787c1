// Compares a rank with the ones after it.
#include "ships/page/SixStarGains.h"

#include <array>

#include "core/device/path_manager.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/global/ships/AWarship.h"
#include "engine/lang/localise.h"
#include "ships/page/ShipResearchPartItem.h"
#include "tables/Std6StarWarshipRank.h"
#include "tables/StdAmendParts.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
#include "ui/framework/touch.h"

// Shows what a ship has at her present rank and finds the next rank that improves a skill. Show
// fills mSkills and mParts and draws a cell for each entry; ShowNextSkill then compares mSkills
// with the skills of later ranks. Celebrate compares both lists with the copies that Remember
// took. So Remember must run while the old rank is on show, then Show for the new rank, then
// Celebrate, which plays its effects on the cells that Show filled.
void SixStarGains::Init() {
  if (mUnlockSkill) AddPressCallback(mUnlockSkill, {this, &SixStarGains::OnPressNextUnlockSkill});
}

// In the order in which her ranks open them.
List<SixStarGains::SpecialPart> SixStarGains::PartsOf(const AWarship& ship) {
  const int id = int(ship.StdWarshipID());
  List<int> order;
  for (const auto& row : SixStarRanksOf(id)) {
    const std::array opened{row->IsAmendParts0, row->IsAmendParts1, row->IsAmendParts2, row->IsAmendParts3};
    // A part counts from the first rank that opens it, and later ranks don't add it again. If one
    // rank opens part 2 and the next opens 0 and 2, the order is 2, 0.
    for (int part = 0; part < AWarship::kParts; ++part)
      if (opened[part] && !order.Contains(part)) order.push_back(part);
  }
  List<SpecialPart> parts;
  // The row's id is the ship's id times 100 plus the part: ship 1234 and part 2 give 123402. A
  // part without such a row is left out, so the list can be shorter than kParts.
  for (const int part : order)
    if (const auto row = FindMetaData<StdAmendParts>(id * 100 + part))
      parts.push_back({row, CanBeRemoulded(ship, part)});
  return parts;
}

void SixStarGains::Show(const AWarship& ship, const Cost& cost) {
  const int id = int(ship.StdWarshipID()), rank = int(ship.Rank());
  mSkills = SixStarSkillsAt(id, rank);
  mParts = PartsOf(ship);
  const List<SixStarSkill> next = SixStarSkillsAt(id, rank + 1);
  bool isMarked = false;
  mSkillList.Fill(mSkills.size(), [&](ShipUpgradeSKillItem& cell, int i) {
    const int level = mSkills[i].level;
    // Marks one skill at most, the first that she already has and that rises with the next rank.
    // With levels 1, 1, 0 now and 2, 2, 1 next, only the first cell is marked. The check against
    // next.size() covers a next rank that has fewer skills or none.
    const bool rises = !isMarked && level > 0 && i < int(next.size()) && next[i].level > level;
    cell.Init(mSkills[i].skill, id, ship.Rank(), Tip_Right, level == 0, level > 0, level);
    cell.ShowLevelUpTipsEffect(rises);
    isMarked |= rises;
  });
  mPartList.Fill(mParts.size(), [&](ShipUpgradePartItem& cell, int i) {
    const auto& [row, isUnlocked] = mParts[i];
    cell.Init(row, id, ship.GetWarshipPartLv(row->shipIndex), !isUnlocked, Tip_Right, isUnlocked);
  });
  if (mMaterialList)
    mMaterialList.Fill(cost.items.size(), [&](MaterialItem& cell, int i) { cell.Show(cost.items[i]); });
  if (mUnlockSkill) ShowNextSkill(ship);
}
void SixStarGains::MaterialItem::Show(const CostItem& item) {
  ShowItem(std::uint32_t(item.itemId), HeldOfNeeded(item));
}

void SixStarGains::ShowNextSkill(const AWarship& ship) {
  const int id = int(ship.StdWarshipID());
  // Cleared first because the title serves twice: an empty one keeps the search below going, and
  // after it tells that nothing was found.
  mNextSkillData = {};
  for (int rank = int(ship.Rank()) + 1; rank <= ship.GetStdWarship()->rank_max && mNextSkillData.Title.empty();
       ++rank) {
    const List<SixStarSkill> then = SixStarSkillsAt(id, rank);
    // Skills are matched by their place in the list, so both ranks must list them in the same
    // order. With levels 1, 0 at rank 3, the same at rank 4 and 1, 1 at rank 5, the second skill
    // is shown with rank 5.
    for (std::size_t i = 0; i < std::min(then.size(), mSkills.size()); ++i) {
      if (then[i].level <= mSkills[i].level) continue;
      const StdSkill& skill = *then[i].skill;
      const std::string about = ASkill::GetSkillDesc(skill.id, then[i].level, 1, 1);
      mNextSkillData = {skill.name, about, Localise("ID_SixStar_SkillUnlockLv", rank), Tip_Top};
      mSkillIcon->path = PathManager::GetSkillIconPath(skill.icon);
      mSkillDes->text = about;
      mSkillLevel->text = Localise("ID_Lv", then[i].level);
      mLockSkillLabel->text = Localise("ID_SixShip_UnlockSkillLevel", rank);
      // Leaves only the inner loop; the outer one ends because the title is now filled.
      break;
    }
  }
  const bool hasNext = !mNextSkillData.Title.empty();
  mUnlockSkill.SetActive(hasNext);
  if (!hasNext) mLockSkillLabel->text = "";
}
void SixStarGains::OnPressNextUnlockSkill(SceneObject& pressed, bool isPressed) {
  if (isPressed) ShowSixStarShipSkillTip(mNextSkillData, &pressed);
}

void SixStarGains::Celebrate() {
  // Lists of different length aren't compared at all, which also covers the case that nothing was
  // remembered yet.
  for (int i = 0; i < int(mSkills.size()) && mSkills.size() == mOldSkills.size(); ++i) {
    const int before = mOldSkills[i].level, now = mSkills[i].level;
    if (before == 0 && now > 0)
      mSkillList[i].PlayUnlockEffect();
    else if (now > before)
      mSkillList[i].PlayLevelUpEffect();
  }
  for (int i = 0; i < int(mParts.size()) && mParts.size() == mOldParts.size(); ++i)
    if (mParts[i].isUnlocked && !mOldParts[i].isUnlocked) mPartList[i].PlayUnlockEffect();
  // What was just celebrated becomes the new base, so a second call without a change plays
  // nothing.
  Remember();
}
