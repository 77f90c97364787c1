// What every screen tells of a paint: its picture, what it gives, and whom it is made for.
#pragma once
#include "data/tables/meta_data.h"

class AProperty;
struct PropDetail;
struct StdPainting;

namespace ShipPaintingHelp {
Ref<AProperty> GetPaintProperty(int id);   // of StdFightProp; the same object each time; none: below 1
std::string GetPaintIcon(int paintId);     // a picture's path; empty: there is no such paint
std::pair<float, std::string> BonusOf(const PropDetail& detail);   // as it is shown, and its unit
std::string GetPaintSuitDesc(const PropDetail& detail);            // "Main gun damage  +2 %"

// "Cruiser Only"
std::string GetShipSkinSpecial(int type);            // EWarShipType; of another one only the "Only"
std::string GetShipSkinSpecialType(int type);        // the same; of another one nothing
std::string DedicatedTo(const StdPainting& paint);   // the type, or the ship; empty: any ship may wear it
}
