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
#include "data/tables/have_type_ids.h"
#include "engine/lang/localise.h"
#include "handlers/ships/warships.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "ships/page/ShipResearchPartItem.h"
#include "tables/StdWarship.h"
#include "ui/common/jumps/MemberGetApproachUILogic.h"
#include "ui/common/purchases.h"
using Item = PROTO_WARSHIP::TExpendItem;

// Raises a ship by a rank, or tells why that can't be done. RaiseShip checks the military rank and
// then calls CanPay, which judges the cost of the whole rise before any request goes out. If items
// are short, the parts concerned are named one by one through TellLack, which speaks of research
// for a part below level 1 and of ranking up otherwise.
void TellLack(const AWarship& ship, int part, const std::string& what) {
  const bool isNew = ship.GetWarshipPartLv(part) < 1;
  ShowToast(Localise("ID_ShipPartLevelUpLack", NameOfPart(part), Localise(isNew ? "ID_Research" : "ID_RankUp"), what));
}

static void TellPartsInNeed(const AWarship& ship) {
  for (const int part : ShipAdvancement::PartsToRaise(ship))
    if (!ShipResearchUtil::CostOfPart(ship, part).HasItems()) TellLack(ship, part, "");
}
// The currency is tested first, so for any other one no window of ways is opened.
bool OfferSilver(const Cost& cost, int skipId) {
  return cost.currency == WARSHIP::ECurrencyType_Gold && MemberGetApproachUILogic::ShowWaysTo(cost, skipId);
}
// Tells one obstacle at a time: a cost that can't be determined, then items, then money. Someone
// who lacks both items and money hears of the items first.
static bool CanPay(const AWarship& ship) {
  constexpr int kWays = 1;   // in Stdshopskip
  const Cost cost = ShipAdvancement::CostOfRise(ship);
  if (!cost) {
    ShowToast(Localise("ID_Data_Error"));
    return false;
  }
  if (!cost.HasItems()) {
    TellPartsInNeed(ship);
    ShowSkipShopUI(cost.Lacking());
    return false;
  }
  if (cost.HasMoney()) return true;
  // The toast is only for the case that no way to earn the money could be shown.
  if (!OfferSilver(cost, kWays))
    ShowToast(Localise("ID_SixShip_CurrencyNotEnouth", GameUtil::GetCurrencyText(cost.currency)), Refusal);
  return false;
}

void RaiseShip(const AWarship& ship) {
  const auto row = ship.GetStdWarship();
  if (!row) return;
  const bool isBought = row->have_type == HaveType::Bought;
  // The military rank matters only for getting a ship that isn't bought. One that the player
  // already has can rise without it.
  if (Datas<Player>().MilitaryRank() < row->Roleinfo && !isBought && !Datas<Warships>().GetWarship(row->id))
    return ShowToast(Localise("ID_Error_RoleLevelLow"), Refusal);
  if (!CanPay(ship)) return;
  // The requests for the parts must go out ahead of the one for the ship. Each carries only its
  // own items, and the last one those of the rank itself.
  for (const int part : ShipAdvancement::PartsToRaise(ship))
    OnSendToServerResearchPart(ship.StdWarshipID(), part, ShipResearchUtil::CostOfPart(ship, part).Piles<Item>());
  OnSendToServerBuyWarship(ship, ShipResearchUtil::CostOfRank(ship).Piles<Item>());
}
