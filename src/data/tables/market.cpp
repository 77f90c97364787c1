// An item leads to the row of what it stands for.
#include "data/tables/market.h"

#include "tables/StdAmendPartsPlan.h"
#include "tables/StdBourseItem.h"
#include "tables/StdBourseShow.h"
#include "tables/StdExtraPart.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdKeepsake.h"
#include "tables/StdLaboratoryTacticalManual.h"
#include "tables/StdMemberCEquipItem.h"
#include "tables/StdRunes.h"
#include "tables/StdSpecialDevice.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"

// The last digit of an offer's number isn't part of the item's: 123457 leads to item 12345.
Row<StdItem_Stuff> ItemOnOffer(const StdBourseItem& offer) { return FindMetaData<StdItem_Stuff>(offer.ID / 10); }

// Follows an id to one column of its row. A missing row gives 0, which MarketPartsOf() never lists
// as a part.
template <class T>
static int Read(int id, std::int32_t T::* column) {
  const auto row = FindMetaData<T>(id);
  return row ? (*row).*column : 0;
}
List<int> MarketPartsOf(const Row<StdBourseShow>& kind) {
  List<int> parts = GetPropertyList<std::int32_t>(kind, "SmallType");
  // Columns that a kind leaves unused hold 0 and would otherwise show up as a part.
  std::erase(parts, 0);
  return parts;
}
int MarketPartOf(const StdBourseItem& offer) {
  const auto item = ItemOnOffer(offer);
  if (!item) return 0;
  // The id of the thing that the item stands for; the kind of goods tells in which table to look
  // it up.
  const int thing = item->item_to_xxx_param1;
  switch (offer.Type) {
    case GoodsKind::Weapon: return Read(thing, &StdWeapon::Type);
    case GoodsKind::ExtraPart: return Read(thing, &StdExtraPart::type);
    case GoodsKind::Pet: return 1;
    case GoodsKind::Device: return Read(thing, &StdSpecialDevice::shiptype);
    // Two steps: the keepsake names its ship, and the ship's type is the part.
    case GoodsKind::Keepsake: return Read(Read(thing, &StdKeepsake::ShipID), &StdWarship::type);
    case GoodsKind::Rune: return Read(thing, &StdRunes::type);
    case GoodsKind::OfficerGear: return Read(thing, &StdMemberCEquipItem::EquipType);
    case GoodsKind::Book: return BookPart::Read;   // the others are items that stack
    default:
      // Goods that stack are told apart by Type2. Plans count from the number before the first
      // group, so group 90001 is part 2; other stacks share part 1.
      return offer.Type2 == StackGroup::Materials ? item->material_class
             : offer.Type2 == StackGroup::Plans   ? Read(thing, &StdAmendPartsPlan::PlanGroupID) - kBeforePlans
                                                  : 1;
  }
}
int MarketShipTypeOf(const StdBourseItem& offer) {
  // For other kinds the item isn't even looked up, as its parameter would be an id from another
  // table.
  const auto item = offer.Type == GoodsKind::Weapon ? ItemOnOffer(offer) : Row<StdItem_Stuff>();
  return item ? Read(item->item_to_xxx_param1, &StdWeapon::WarshipType1) : 0;
}
