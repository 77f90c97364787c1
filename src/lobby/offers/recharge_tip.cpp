// The one offer that suits the player best, among those that the player doesn't have: a button of the lobby.
#include "lobby/offers/recharge_tip.h"

#include <ranges>

#include "data/global/activities/funds.h"
#include "data/global/player/RedPontStateController.h"
#include "data/global/player/player.h"
#include "data/global/shops/cards.h"
#include "data/global/shops/welfare_tabs.h"
#include "data/tables/feature_ids.h"
#include "data/tables/queries.h"
#include "data/tables/switch_ids.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_FUNDTASK.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdRechargeTips.h"
#include "ui/common/lobby_entries.h"
#include "ui/framework/screen.h"
using namespace PROTO_DIAMOND;

// Chooses one row of StdRechargeTips for a button of the lobby. kOffers ties a row's Type to a
// check whether the player has it already and to the page it leads to; GetRechargeTip drops rows
// that are owned, not shown or outside the player's level and takes the first by Order.
// Visibility, text and click each ask GetRechargeTip anew, so a purchase changes all three without
// anything to reset.
static bool HasCard(ECardId id) {
  const auto card = Datas<Cards>().GetCard(id);
  return card && card->Remain != 0;
}
static bool HasFund(std::uint32_t id) {
  const auto fund = Datas<Funds>().GetFundInfo(id);
  // A finished fund counts as owned as well, so it isn't offered a second time.
  return fund && (fund->fundState == PROTO_FUNDTASK::EFundState_Activate ||
                  fund->fundState == PROTO_FUNDTASK::EFundState_Finish);
}
static bool HasRecharged() {
  const auto first = Datas<Cards>().mFirstRecharge;
  // Without a record the player counts as not having recharged, which keeps the offer in the
  // running.
  return first && first->status != ERewardStatus_runing;
}

namespace {
struct Offer {   // by Type in StdRechargeTips
  int type;
  bool (*isOwned)();
  const char* screen;
  WelfarePage page;
};
}   // namespace
// Types 2 and 3 share a tab and differ in the fund's number. Either month card is enough to drop
// type 4.
constexpr Offer kOffers[] = {
    {1, HasRecharged, "WelfareUILogic", {FIRSTRECHARGE}},
    {2, [] { return HasFund(1); }, "WelfareUILogic", {FUND, 1}},
    {3, [] { return HasFund(2); }, "WelfareUILogic", {FUND, 2}},
    {4, [] { return HasCard(ECardId_Month) || HasCard(ECardId_SeniorMonth); }, "WelfareUILogic", {MONTHCARD}},
    {5, [] { return HasCard(ECardId_Week); }, "WelfareCardUILogic", {FOREVERCARD}},
    {6, [] { return HasCard(ECardId_NewPlayer); }, "WelfareCardUILogic", {NEWWELFARE}},
    {7, [] { return HasCard(ECardId_Member); }, "WelfareCardUILogic", {NEWWELFARE1}},
};
static const Offer* OfferOf(const StdRechargeTips& tip) {
  const auto found = std::ranges::find(kOffers, tip.Type, &Offer::type);
  // The pointer leads into the constant table, so it stays valid; null means a Type that has no
  // entry there.
  return found == std::end(kOffers) ? nullptr : &*found;
}

static Row<StdRechargeTips> GetRechargeTip() {
  const auto role = Datas<Player>().PlayerInfo;
  const auto fits = SortedBy(&StdRechargeTips::Order, RowsWhere<StdRechargeTips>([&](const StdRechargeTips& tip) {
    const Offer* offer = OfferOf(tip);
    // Both ends of the level range count: 10 to 20 includes 10 and 20. A Type without an offer
    // can't be owned, so its row stays in.
    return role && tip.Show && tip.Minlevel <= int(role->Level) && int(role->Level) <= tip.MaxLevel &&
           !(offer && offer->isOwned());
  }));
  return fits.empty() ? Row<StdRechargeTips>() : fits[0];
}

bool IsRechargeTipDue() { return HasFirstRechargeOffer() && GetRechargeTip(); }
// The button's entry names the same state under seen; once it is set, the news is gone.
static bool HasRechargeTipNews() {
  return !Datas<RedPontStateController>().HaveState(RedPontStateController::eChongZhiTiShi);
}
std::string RechargeTipText() {
  const auto tip = GetRechargeTip();
  return tip ? ToText(tip->Tip) : "";
}
static void OnClickFuLiButton() {   // the subscription's reward has no tab that would lead to it
  OpenByName("WelfareUILogic", WelfarePage{HasWelfareTabNews(SUBCRIPTION) ? SUBCRIPTION : FIRSTRECHARGE});
}
static void OnClickRechargeTipButton() {
  const auto tip = GetRechargeTip();
  if (const Offer* offer = tip ? OfferOf(*tip) : nullptr) OpenByName(offer->screen, offer->page);
}

const LobbyEntry kEntries[]{
    {"FuLiButton",
     "ID_FuLi",
     OnClickFuLiButton,
     FunctionPreviewHelper::FuLi,
     {.part = FunctionSwitch::Welfare, .hasNews = HasWelfareNews, .timeLeft = WeekCardTime}},
    {"RechargeTipButton",
     "ID_FuLi",
     OnClickRechargeTipButton,
     FunctionPreviewHelper::RechargeTip,
     {.isDue = IsRechargeTipDue,
      .hasNews = HasRechargeTipNews,
      .seen = RedPontStateController::eChongZhiTiShi,
      .name = RechargeTipText}},
};
