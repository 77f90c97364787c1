// Outcomes are a table: what was done, and the texts for success and failure.
#include "market/trades.h"

#include "core/doors/toasts.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/laboratory/texts.h"
#include "data/global/market/goods_payload.h"
#include "data/global/market/market_queries.h"
#include "data/global/player/second_password.h"
#include "engine/lang/localise.h"
#include "engine/scene/routine.h"
#include "handlers/market/bourse.h"
#include "handlers/market/gateway.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_BOURSE.h"
#include "messages/PROTO_LABORATORY.h"
#include "profile/security/SecondPasswordUILogic.h"
#include "tables/StdItem_Stuff.h"
using namespace PROTO_BOURSE;

// Guards trades, sends them to the gateway and tells the player how they ended. IsMarketOpen and
// AfterPassword are checks for the caller to make first, as the sending functions do not repeat
// them. Each of those notes its goods in Traded before sending, so that whoever handles the answer
// can find the lot through LastTraded and ask for its new state. TellOutcome turns the gateway's
// result into a message and a plain yes or no.
bool IsMarketOpen(MarketWindow window) {
  const auto activity =
      Datas<Activities>().GetActivityByActivityTypeAndId(PROTO_ACTIVITY::ID_ActivityBourse, int(window));
  const std::int64_t now = CurServerTime();
  // Both ends of the window count as open.
  if (activity && activity->Status != PROTO_ACTIVITY::EActivityStatus_Close && activity->StartTime <= now &&
      now <= activity->StopTime)
    return true;
  ShowToast(Localise(window == MarketWindow::Buying    ? "ID_Bourse_BuyAcitivityClosed"
                     : window == MarketWindow::Selling ? "ID_Bourse_SellAcitivityClosed"
                                                       : "ID_Bourse_ShelfDownAcitivityClosed"));
  return false;
}
// Without a second password the trade is dropped, not kept for later, and the player has to start
// it again after setting one. If the password must be entered, the trade is handed to that window;
// otherwise it runs at once.
void AfterPassword(std::function<void()> trade) {
  const auto& password = Datas<SecondPassword>();
  if (!password.IshaveSecondPassword()) return SecondPasswordUILogic::AutoOpen();   // he sets one first
  password.IsNeedPassword() ? SecondPasswordUILogic::AutoOpen(trade) : trade();
}

namespace {
// Holds one lot, so a second trade sent before the first is answered replaces it.
struct Traded : Facet {
  Ref<BourseGoodsInfo> last;
};
}
Ref<BourseGoodsInfo> LastTraded() { return Datas<Traded>().last; }
void BuyGoods(const Ref<BourseGoodsInfo>& goods) {
  Datas<Traded>().last = goods;
  SendToServerBourseBuyGoods(goods->GooodsId);
}
void BidFor(const Ref<BourseGoodsInfo>& goods, std::uint32_t price) {
  Datas<Traded>().last = goods;
  SendToServerBourseAUCTIONGoods(goods->GooodsId, price);
}
void Withdraw(const Ref<BourseGoodsInfo>& goods) {
  Datas<Traded>().last = goods;
  SendToServerBourseOffShelfGoods(goods->GooodsId);
}
// The number is taken by value because the routine outlives the call, and a reference could dangle
// after the wait.
static Routine AskSoon(std::string goodsNo, BourseSubUIType tab) {
  constexpr float kMoment = 0.5f;   // seconds
  co_await Seconds(kMoment);
  // The list may have changed during the wait, so a lot that has left this tab is not asked about.
  if (Datas<Bourse>().ByGoodsNo(goodsNo, tab)) RequestBourseGoodsList(GoodsQuery(goodsNo), tab, false);
}
void AskAboutLot(const std::string& goodsNo, BourseSubUIType tab) { AskSoon(goodsNo, tab); }
void AskAboutTraded(BourseSubUIType tab) {
  if (const auto goods = LastTraded()) AskAboutLot(goods->GooodsId, tab);
}

// A manual with a skill goes by its book name, anything else by its item name, and an unknown item
// gives an empty text. Empty ProtoData is not deserialised.
static std::string NameOf(const TSCM_BOURSE_RESULT& result) {
  const auto item = FindMetaData<StdItem_Stuff>(int(result.ItemStdID));
  const Any thing = ToText(result.ProtoData).empty()
                        ? Any()
                        : DeSerializerGoodsByGoodsInfo(result.ItemStdID, ToText(result.ProtoData), 1);
  const auto* book = thing.TryGet<Ref<PROTO_LABORATORY::TTacticalManual>>();
  return book && !(*book)->Skill.empty() ? LaboratoryTexts::BookName(**book) : item ? ToText(item->item_name) : "";
}
bool TellOutcome(const TSCM_BOURSE_RESULT& result) {
  struct Texts {
    EBourseType type;
    const char *success, *failure;
  };
  constexpr Texts kTexts[] = {{EOnShelf, "ID_Bourse_OnShelfGoodsSuccessTips", "ID_Bourse_OnShelfGoodsFailTips"},
                              {EOffSHelf, "ID_Bourse_OffShelfGoodsSuccessTips", "ID_Bourse_OffShelfGoodsFailTips"},
                              {EBuy, "ID_Bourse_BuyGoodsSuccessTips", "ID_Bourse_BuyGoodsFailTips"},
                              {EAuction, "ID_Bourse_jingpai010", "ID_Bourse_jingpai011"}};
  enum { ByCode = 1, ByGateway };   // ErrorType
  // The two kinds count success differently: kind 1 succeeds with code 0, kind 2 with code 1. So
  // kind 2 with code 0 is a failure and shows the failure text with both numbers and the gateway's
  // message.
  const bool isDone =
      (result.ErrorType == ByCode && result.ErrorCode == 0) || (result.ErrorType == ByGateway && result.ErrorCode == 1);
  const auto texts = std::ranges::find(kTexts, result.Type, &Texts::type);
  // A failure by code has its own message whatever the trade was, so it comes before the table. A
  // type missing from the table shows no toast, yet the result is still returned.
  if (!isDone && result.ErrorType == ByCode)
    ShowErrorMsg(result.ErrorCode);
  else if (texts != std::end(kTexts))
    ShowToast(isDone ? Localise(texts->success, NameOf(result))
                     : Localise(texts->failure, result.ErrorType, result.ErrorCode, ToText(result.Msg)),
              isDone ? Positive : UnPositive);
  return isDone;
}
