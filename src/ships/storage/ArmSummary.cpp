// Draws what is the same for weapons, devices and parts.
#include "ships/storage/ArmSummary.h"

#include "core/device/path_manager.h"
#include "core/lookups/ship_grades.h"
#include "engine/lang/localise.h"

// Copies prepared facts into labels, icon and sprites, so that a caller fills an ArmFacts and
// calls Show again after a change.
static std::string LevelText(int level) { return Localise("ID_Rank_Level") + ToText(level); }

void ArmSummary::Show(const ArmFacts& facts) {
  // The same last level is shown for all kinds, whereas the last rank comes with the facts.
  constexpr int kLastLevel = 10;
  mItemName->text = facts.name;
  mItemName->color = facts.colour;
  mItemDesc->text = facts.about;
  mWeaponTypeName->text = facts.kind;
  mItemIcon->path = PathManager::GetItemIconPath(facts.icon);
  mItemStage->spriteName = facts.frame;
  mLevelStar->spriteName = facts.stars;
  mItemRank->spriteName = facts.rank;
  mMaxRank->spriteName = facts.lastRank;
  mWeaponLv->text = LevelText(facts.level);
  mMaxLV->text = LevelText(kLastLevel);
  mSuitShip->spriteName = PlayerShipHelper::GetShipType(facts.shipType);
  mWeaponOwner->text = ToText(facts.owned);
}
