// Where the market lists an item: its gateway and its players sort by the same rules.
#pragma once
#include "data/tables/meta_data.h"

struct StdBourseItem;
struct StdBourseShow;
struct StdItem_Stuff;

Row<StdItem_Stuff> ItemOnOffer(const StdBourseItem& offer);   // none: the rules lack it
List<int> MarketPartsOf(const Row<StdBourseShow>& kind);      // into which a kind of goods is sorted
int MarketPartOf(const StdBourseItem& offer);                 // within its kind: one of StdBourseShow's SmallType
int MarketShipTypeOf(const StdBourseItem& offer);             // of weapons; 0: of others
