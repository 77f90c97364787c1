// Answers the page. What it asks for is checked like any other purchase.
#include "mall/web/WebShopUILogic.h"

#include "core/doors/toasts.h"
#include "core/event_points.h"
#include "core/game_manager.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/shops/mall_json.h"
#include "data/global/shops/recharge.h"
#include "engine/device/web_requests.h"
#include "engine/lang/json.h"
#include "engine/widgets/interface.h"
#include "handlers/shops/payments.h"
#include "messages/PROTO_SOCIAL_GMDP_SHOP.h"
#include "messages/WARSHIP.h"
#include "ui/framework/ui_manager.h"
using nlohmann::ordered_json;

// Runs the mall's page and carries out what it asks. A wish to buy goes from SendGoodsBuy to
// AskToBuy, by way of a request if the goods are not known yet; a yes leads on to Buy, and the
// outcome returns to the page through Tell. mWish holds the one pending purchase, and a price in
// it marks that the question is open.
const TemplateOf<WebShopUILogic> kTemplate{"WebShop/PCWebShopFrame"};

static std::string Address() {   // none: the mall has no such page
  const auto& mall = Datas<WebShop>();
  const auto info = mall.GetWebShopInfo();
  const auto way = mall.GetWebShopEnterance(WebShopMain);
  if (!way || !info || !info->IsH5WebShop || !IsTrustedUrl(info->H5WebShopUrl)) return "";
  const std::string who = EncodeForm(WebShopRequest::GetCommonParam(way->MallID));
  // Joined with "&", so the configured address has to bring a query of its own.
  return Format("{0}&pf=0&param={1}", info->H5WebShopUrl, who);
}
bool OpenMallOnTheWeb() {
  if (!gMakeWebView || Address().empty()) return false;
  Open<WebShopUILogic>();
  return true;
}

void WebShopUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  if (!gMakeWebView) return Close();
  mView = gMakeWebView();
  // Both handlers are set before Reload loads the page, so that its first message or error finds
  // them.
  mView->onMessage = [this](const std::string& path, const auto& arguments) { OnMessage(path, arguments); };
  mView->onError = [this](int code, const std::string& text) {
    LogWarn(Net, "the mall's page: {0} {1}", code, text);
    if (code == WebView::kNoServer) {
      ShowToast(Localise("ID_Bourse_RequestDataURLError") + text);
      Close();
    }
  };
  Reload();
}
void WebShopUILogic::OnUpdate() {
  if (!mView) return;
  const bool isCovered = GameManager::UIManager().GetTopUI().Get() != this;   // by a question, or by what was bought
  Bounds place;
  if (!isCovered) {
    const Bounds own = BoundsOf(mMobile.Object(), mMobile.Object());
    // The node's place is added to each edge: with own.left at -400 and at.x at 960, the page
    // begins at 560.
    const glm::vec2 at = PlaceOnScreen(mMobile.Object());
    place = {own.left + at.x, own.bottom + at.y, own.right + at.x, own.top + at.y, own.isEmpty};
  }
  mView->Update(place);
}
void WebShopUILogic::HideUI() {
  // Once the view is gone, OnUpdate returns early and Tell runs nothing.
  mView = nullptr;
  Screen::HideUI();
}

static void Record(const std::string& text) {   // "event_id" and the fields of its mark
  const ordered_json json = ParseOrderedJson(text);
  const MallRecord record(json);
  const int id = ParseOrZero(record.Words("event_id"));
  if (id == 0) return LogError(Net, "网页上报事件ID异常");
  static constexpr const char* kFields[] = {"page2_id", "page2_name", "page3_id",    "page3_name",
                                            "shop_id",  "shop_type",  "shop_number", "shop_information"};
  std::string fields = Format("{0}|{1}", Datas<Player>().MilitaryRank(), Datas<Recharge>().CurVIPLV);
  // The event decides how many fields follow rank and VIP level: WebShopOpenH5_2 takes page2_id
  // and page2_name, others up to all eight or none. A missing field is written as 0, which keeps
  // those after it in position.
  const int count = id == WebShopOpenH5_2 ? 2 : id == WebShopOpenH5_3 ? 4 : id == WebShopOpenH5_4 ? 8 : 0;
  for (int i = 0; i < count; ++i) fields += "|" + record.Words(kFields[i], "0");
  PointEvent(id, fields);
}
void WebShopUILogic::OnMessage(const std::string& path, const Dict<std::string, std::string>& arguments) {
  if (path == "OnClickClose") return Close();
  const auto argument = [&](const char* name) {
    const std::string* text = arguments.TryGet(name);
    return text ? *text : "";
  };
  if (path == "GetCoinNumByType" && arguments.Contains("cointype")) TellCoins(ParseOrZero(argument("cointype")));
  if (path == "OnClickBuyGood") SendGoodsBuy(argument("goodsinfo"));
  if (path == "RecordAction") Record(argument("RecordData"));
}
// The value has to be JSON already, since it is pasted into the script as the call's argument;
// JsonText's quoting keeps a text in one piece.
void WebShopUILogic::Tell(const char* call, const std::string& json) {
  if (mView) mView->Run(Format("{0}({1});", call, json));
}
void WebShopUILogic::TellCoins(int type) {
  using namespace WARSHIP;
  ordered_json coins = ordered_json::object();
  // A type of -1 asks for several currencies at once. The page gets an object keyed by the type's
  // number in either case.
  for (const int one : type == -1 ? List<int>{ECurrencyType_Gold, ECurrencyType_Diamond, ECurrencyType_SuperDiamond, 0}
                                  : List<int>{type})
    coins[ToText(one)] = GameUtil::GetCurrencyNum(one);
  Tell("GetCoinNumCallBack", JsonText(coins));
}

// The page only says which goods. What they are called and cost comes from the mall's own record.
void WebShopUILogic::SendGoodsBuy(const std::string& text) {
  // While the question is open a further request is dropped, so the wish can't change under it. A
  // wish that still waits for its goods has no price yet and is replaced.
  if (!mWish.price.empty()) return;
  const ordered_json json = ParseOrderedJson(text);
  const MallRecord asked(json);
  // A missing goodNum counts as 1; 0 becomes 1 and 20000 becomes 9999.
  mWish = {.id = asked.Number("goodID"), .count = std::clamp(asked.Number("goodNum", 1), 1, 9999)};
  for (const auto& one : asked.All("innerItems")) {
    const MallRecord pick(one);
    mWish.picks.push_back({pick.Number("pkgSortNo"), ParseStrict<std::uint32_t>(pick.Words("itemBizID", "0"))});
  }
  // If the record has to be requested, its arrival calls AskToBuy through mGoods.
  Datas<WebShop>().GetWebShopGoodsUnit(mWish.id) ? AskToBuy(mWish.id)
                                                 : WebShopRequest::RequestWebShopGoodsInfo(mWish.id);
}
void WebShopUILogic::AskToBuy(int id) {
  // mGoods also reports goods that were not wished for, and may report the same ones twice. The id
  // must match, and the empty price keeps a second question from opening.
  const auto goods = id && id == mWish.id && mWish.price.empty() ? Datas<WebShop>().GetWebShopGoodsUnit(id) : nullptr;
  if (!goods) return;
  if (goods->payType == MallPrice::Money) mWish.count = 1;   // an order pays for one
  mWish.price = MallPriceText(*goods, mWish.count);
  AskToPay(Format("{0} ×{1}", goods->title, mWish.count), mWish.price, {this, &WebShopUILogic::Buy},
           {this, &WebShopUILogic::OnFailed});
}
void WebShopUILogic::Buy() {   // at the price that he has read
  // Taken out first, so mWish is empty however the purchase goes and the page may ask again.
  const auto wish = std::exchange(mWish, {});
  const auto goods = Datas<WebShop>().GetWebShopGoodsUnit(wish.id);
  // The record may have been renewed while the question stood. If the price now reads 200 instead
  // of 100, nothing is sent and the page hears of a failure.
  const bool isSame = goods && MallPriceText(*goods, wish.count) == wish.price;
  if (!isSame || !SendWebShopGoodBuy(*goods, wish.count, wish.picks)) OnFailed();
}
void WebShopUILogic::OnBought(const PROTO_SOCIAL_GMDP_SHOP::TSCM_GMDP_SHOP_BUY_RESULT& result) {
  constexpr std::uint32_t kOwnWords = 2;   // ErrorType
  // One ErrorType brings its own text in Msg; the others get the general words. The error code
  // follows either.
  const std::string why = result.ErrorType == kOwnWords ? ToText(result.Msg) : Localise("ID_PokerGameFashtBuy_Fail");
  const std::string failure = Format("{0} {1}", why, result.ErrorCode);
  Tell("PayResultCallBack", JsonText(ordered_json(result.IsSuccess ? "success" : failure)));
}
void WebShopUILogic::OnFailed() {
  mWish = {};
  Tell("PayResultCallBack", JsonText(ordered_json(Localise("ID_PokerGameFashtBuy_Fail"))));
}
void WebShopUILogic::Reload() {   // it waits for the answer, and shows what he could buy before
  const std::string address = Address();
  if (address.empty() || !mView) return Close();
  // A price left in here would make SendGoodsBuy drop what the newly loaded page asks for.
  mWish = {};
  mView->Load(address);
}
