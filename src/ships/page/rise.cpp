// Compares what each step takes with what there is, and asks the server.
#include "ships/page/rise.h"

#include "core/doors/toasts.h"
#include "data/global/items/item_sources.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/advancement.h"
#include "data/global/ships/research_costs.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "handlers/ships/warships.h"
#include "messages/PROTO_WARSHIP.h"
#include "ships/page/ShipResearchPartItem.h"
#include "tables/StdWarship.h"
#include "ui/common/purchases.h"
using Item = PROTO_WARSHIP::TExpendItem;

void TellLack(const AWarship& ship, int part, const std::string& what) {
  const bool isNew = ship.GetWarshipPartLv(part) < 1;
  ShowToast(Localise("ID_ShipPartLevelUpLack", NameOfPart(part), Localise(isNew ? "ID_Research" : "ID_RankUp"), what));
}

namespace {
struct Lack {
  List<CostItem> items;
  bool isAny = false;
};
}
static void Check(const AWarship& ship, int part, Lack& lack) {
  const Cost cost = ShipResearchUtil::CostOfPart(ship, part);
  if (!cost) return;
  if (ShipAdvancement::MayRise(ship, part) && !cost.HasItems()) {
    for (const CostItem& item : cost.Lacking()) lack.items.push_back(item);
    TellLack(ship, part, ""), lack.isAny = true;
  }
  if (!cost.HasMoney()) TellLack(ship, part, GameUtil::GetCurrencyText(cost.currency)), lack.isAny = true;
}

static bool RaiseParts(const AWarship& ship) {
  Lack lack;
  for (int part = 0; part < AWarship::kParts; ++part) Check(ship, part, lack);
  if (!lack.items.empty()) ShowSkipShopUI(lack.items);
  if (lack.isAny) return false;
  for (int part = 0; part < AWarship::kParts; ++part) {
    const Cost cost = ShipResearchUtil::CostOfPart(ship, part);
    if (ShipAdvancement::MayRise(ship, part) && !cost.items.empty())
      OnSendToServerResearchPart(ship.StdWarshipID(), part, cost.Piles<Item>());
  }
  return true;
}

bool RaiseShip(const AWarship& ship) {
  const auto row = ship.GetStdWarship();
  if (!row) return false;
  const bool isBought = row->have_type == 1;
  if (Datas<Player>().MilitaryRank() < row->Roleinfo && !isBought && !Datas<Warships>().GetWarship(row->id))
    return ShowToast(Localise("ID_Error_RoleLevelLow")), false;
  const Cost cost = ShipResearchUtil::CostOfRank(ship);
  if (!cost) return ShowToast(Localise("ID_Data_Error")), false;
  if (!(isBought && ship.Rank() == 0) && !RaiseParts(ship)) return false;
  if (!cost.HasItems()) return ShowSkipShopUI(cost.Lacking()), false;
  OnSendToServerBuyWarship(ship, cost.Piles<Item>());
  return true;
}
