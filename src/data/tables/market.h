// Where the market lists an item: its gateway and its players sort by the same rules.
#pragma once
#include "data/tables/meta_data.h"

struct StdBourseItem;
struct StdBourseShow;
struct StdItem_Stuff;

// Kinds of goods, as tables and the gateway number them: things that are one of a kind go by their item_type.
namespace GoodsKind {
enum : std::uint32_t {
  All = 0,
  Weapon = 3,
  ExtraPart = 17,
  Pet = 39,
  Device = 47,
  Keepsake = 66,
  Rune = 72,
  OfficerGear = 73,
  Book = 83,
  Stack = 9999
};
}
namespace BookPart {         // into which books are sorted
enum { Unread = 1, Read };   // those yet to be read stack
}
namespace StackGroup {   // Type2 of items that stack
enum : std::uint32_t { Materials = 1001, Plans = 1002 };
}
constexpr int kBeforePlans = 89999;   // and a part's number, from 1 on, are the PlanGroupID of what remoulds it

Row<StdItem_Stuff> ItemOnOffer(const StdBourseItem& offer);   // none: the rules lack it
List<int> MarketPartsOf(const Row<StdBourseShow>& kind);      // into which a kind of goods is sorted
int MarketPartOf(const StdBourseItem& offer);                 // within its kind: one of StdBourseShow's SmallType
int MarketShipTypeOf(const StdBourseItem& offer);             // of weapons; 0: of others
