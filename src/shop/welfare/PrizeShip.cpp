// Reads the ship behind an item.
#include "shop/welfare/PrizeShip.h"

#include "core/doors/screens.h"
#include "core/lookups/items.h"
#include "data/gains/AProperty.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapons.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPropShow.h"
#include "tables/StdWarship.h"

// Turns an item that stands for a ship into a cell of facts about her. Show finds the ship behind
// the item, hides the whole cell when there is none, and otherwise fills its lines from her
// properties at the highest rank or from plain words. Her id stays in mShipId, which ShowTestDrive
// and the button read, so Show has to run before either of them.
static std::string AtHerBest(const PropDetail& property) {   // at one decimal
  // The first entry is the base and the optional second a ratio on top of it: base 200 and ratio
  // 0.5 give 300. Without a second entry the base stands alone.
  const float base = property.mList[0], ratio = property.mList.size() > 1 ? property.mList[1] : 0;
  const float shown = GameUtil::PropShownValue(property.mId, base + base * ratio);
  const std::string unit = GameUtil::PropUnit(property.mId);   // some begin with a blank of their own
  // Cuts instead of rounding, so 12.39 becomes 12.3. The trim leaves just one blank before the
  // unit.
  return Format("{0} {1}", std::trunc(shown * 10) / 10, Trim(unit));
}

void PrizeShip::Show(int itemId, const List<Fact>& facts) {
  const auto item = GetMetaData<StdItem_Stuff>(itemId);
  const bool isShip = item && item->item_type == EItemType_Warship;
  // The parameter is a ship's id only for items of the warship type; for others the id is 0 and
  // the empty row hides the cell.
  mShipId = isShip ? item->item_to_xxx_param1 : 0;
  const auto row = isShip ? GetMetaData<StdWarship>(mShipId) : Row<StdWarship>();
  SetRootActive(bool(row));
  if (!row) return;
  if (const auto ship = Datas<Warships>().GetAllWarshipDataById(mShipId)) mFace->Show(*ship);
  const auto properties = GetWarShipProperty(std::uint32_t(mShipId), std::uint32_t(row->rank_max));
  List<std::pair<std::string, std::string>> lines;
  for (const Fact& fact : facts) {
    if (fact.property == 0) {
      lines.push_back({Localise(fact.name), Localise(fact.value)});
      continue;
    }
    const auto property = properties ? properties->GetPropDetailWithPropId(fact.property) : nullptr;
    // A property that she lacks, or that has no row for its display, is dropped, so there can be
    // fewer lines than facts.
    if (property && property->mPropShow)
      lines.push_back(
          {Localise("ID_FirstRecharge_Reward_FullLevel") + ToText(property->mPropShow->Name), AtHerBest(*property)});
  }
  mFacts.Fill(lines.size(), [&](Line& line, int i) {
    line.mName->text = lines[i].first;
    line.mValue->text = lines[i].second;
  });
  ShowTestDrive();
}

void PrizeShip::ShowTestDrive() {
  const Warships& ships = Datas<Warships>();
  mTryDrive.SetActive(ships.CanTryDriveWarship(mShipId));
  mDrives->text = Localise("ID_TryDrive_RemainTimes", ships.RemainDryDriveTime);
}
void PrizeShip::OnClickTryDriveButton() { OpenByName("TryDriveUILogic", mShipId); }
