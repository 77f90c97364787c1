// Weapons and crews also say what they are for.
#include "shop/goods/GoodsFace.h"

#include "core/lookups/crew_names.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "data/global/shops/shelves.h"
#include "engine/widgets/controls.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWeapon.h"

// Adds to ItemCell what goods need: the kind of weapon or crew, the ship type, the ground for the
// quality and a mark for experience items. Show and ShowAsBundle both set all of these, so a
// reused cell keeps none of them from its last goods.
GoodsFace::GoodsFace()
    : ItemCell({"ItemIcon|BuyItemIcon|tex_ItemIcon", "ItemName|BuyName|lbl_ItemName",
                "ItemHaveNumber|BuyHaveNumber|lbl_ItemHaveNum?", "Star|BuyStar|spr_BuyStar", "LimitTime|go_LimitTime?",
                "LimitTimeValue|lbl_LimitTimeValue?"}) {}

void GoodsFace::Init() {
  // Both flags are set ahead of ItemCell::Init, so that it finds them already changed.
  mListsContents = false;   // a touch buys
  mMarksOwn = false;        // "Owned" stands beside the count
  ItemCell::Init();
}

namespace {
struct Use {
  std::string kind;
  int shipType = 0;   // 0: any
};
}
static Use UseOf(const StdItem_Stuff& item) {
  if (item.item_type == EItemType_Member)
    return {GameUtil::GetMemberTypeName(item.membertype, item.warship_type), item.warship_type};
  const auto weapon =
      item.item_type == EItemType_Weapon ? GetMetaData<StdWeapon>(item.item_to_xxx_param1) : Row<StdWeapon>();
  // A weapon without a row, like goods of other types, gets an empty kind and ship type 0, for
  // which Show hides the icon.
  return weapon ? Use{PlayerShipHelper::GetWeaponTypeName(weapon->Type), weapon->WarshipType1} : Use();
}

void GoodsFace::Show(const StdItem_Stuff& item) {
  ShowItem(std::uint32_t(item.id), ToText(HeldLike(item)));
  const Use use = UseOf(item);
  mKind.Set(&Label::text, use.kind);
  mShipType.SetActive(use.shipType != 0);
  mShipType->spriteName = GameUtil::GetUIShipType(use.shipType, 0);
  mQualityBackground->spriteName = GameUtil::GetUIWeaponStage(item.item_quality);
  const bool isExperience = GameUtil::ItemIsExpMember(item);
  mExpSprite.SetActive(isExperience);
  // Stands after ShowItem, so that nothing done there brings the star back.
  if (isExperience) mStar.SetActive(false);
}

void GoodsFace::ShowAsBundle() {
  constexpr int kFine = 4;
  ForgetItem();
  mShipType.SetActive(false);
  mExpSprite.SetActive(false);
  mStar.SetActive(false);
  mKind.Set(&Label::text, "");
  mQualityBackground->spriteName = GameUtil::GetUIWeaponStage(kFine);
}
