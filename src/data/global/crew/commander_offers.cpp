// Compares what commanders ask for with what the player has.
#include "data/global/crew/commander_offers.h"

#include "core/lookups/feature_switches.h"
#include "data/global/crew/members.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "tables/StdMemberProp.h"

// Lists the commanders on offer and tells whether the player meets the price of one. The list
// takes rows by member type and ship type, and drops those of certain countries while AuditIsOpen
// holds. The price is only compared, never spent.
static bool IsHiddenFromStores(const StdMemberProp& commander) {
  static const List<int> kCountries{1, 3, 7};
  return AuditIsOpen() && kCountries.Contains(commander.itemcountry);
}
List<Row<StdMemberProp>> Commander::GetCommanderList() {
  return Where(RowsWhere(&StdMemberProp::membertype, int(Members::kCommander)), [](auto& row) {
    return row->ship_type == int(Members::kCommanderShipType) && !IsHiddenFromStores(*row);
  });
}

bool Commander::CanBeHad(const StdMemberProp& commander) {
  switch (commander.AcquisitionMode) {
    // The mode decides what GetCondition means: a currency here, an item's id under ForItems.
    // GetConditionalValues is the amount in both, and having exactly that much is enough.
    case ForMoney: return GameUtil::GetCurrencyNum(commander.GetCondition) >= commander.GetConditionalValues;
    case ForMerit: return Datas<Members>().GetCommanderCanBuy(std::uint32_t(commander.memberid));
    case ForItems:
      return int(Datas<Storage>().GetStuffCountByStdID(std::uint32_t(commander.GetCondition))) >=
             commander.GetConditionalValues;
    default: return false;
  }
}
