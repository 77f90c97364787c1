// Asks the mall's service, and keeps what it tells. It knows the player by a token: no body is logged.
#include "handlers/shops/mall.h"

#include "core/doors/account.h"
#include "core/doors/toasts.h"
#include "core/text/StringMessageLoc.h"
#include "data/global/player/login_account.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/shops/mall_json.h"
#include "data/global/shops/recharge.h"
#include "engine/device/web_requests.h"
#include "engine/lang/json.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_GMDP_SHOP.h"
#include "ui/notices/AsyncImageDownload.h"
using nlohmann::ordered_json;

namespace {
// kUsualSort applies where neither the caller nor a known shop names a sort, and in the questions
// beside the open shop; kUsualSize replaces a page size of 0 or less.
constexpr int kUsualSort = 1001, kUsualSize = 24;
// A question notes its number when it goes out and its answer compares it. Shops and goods count
// apart, so asking for the list of shops doesn't drop a page of goods on its way. Further pages of
// one shop share the number of its first page, so several may be under way at once.
struct Questions : Facet {   // their numbers: an answer to an older one is dropped
  int shops = 0, goods = 0;
  // Mall type, shop, sort and page size in one text, such as "1 7 1001 24". Emptied, it makes the
  // next question go out in any case.
  std::string goodsAsked;   // the last question for a first page
  // Far enough back that the first question of a run can't pass for a repeat within one second.
  double goodsAnsweredAt = -1000;
};
}

// Who asks. It is read each time: the player may be another one by now.
static ordered_json Headers(int mallType) {
  const auto& mall = Datas<WebShop>();
  const auto info = mall.GetWebShopInfo(std::uint32_t(mallType));
  const auto role = Datas<Player>().PlayerInfo;
  const auto login = Datas<Account>().SvrListLoginData;
  const std::string app = info ? ToText(info->AppID) : "", channel = SDKConnectorManager::GetChannelCode();
  // All values must be texts, even the ids: Ask reads each one as a string to make a header line
  // of it, and CommonParam copies the same set into the body.
  return {{"appId", app},
          {"biz_env", info ? ToText(info->Env) : ""},
          {"serverKey", role ? ToText(role->SvrID) : ""},
          {"channelKey", channel.empty() ? "0" : channel},
          {"platform", "Android"},
          {"roleKey", role ? ToText(role->Id) : ""},
          {"userId", login ? ToText(login->UserID) : "user"},
          {"roleId", role ? ToText(role->RoleNumID) : ""},
          {"x-access-token", mall.GetWebShopToken(app)}};
}
// Builds the body that all questions start from; callers add biz, shop or goods to it. The headers
// are merged into "application", so the token stands in the body as well.
static ordered_json CommonParam(int mallType) {
  const auto role = Datas<Player>().PlayerInfo;
  const ordered_json headers = Headers(mallType);
  ordered_json application{{"lang", GameUtil::GetCurLanguage()}, {"clientType", "APP"}}, fields;
  application.update(headers);
  const auto add = [&](const char* key, auto value) {
    // The value travels as text although its type says Number: level 30 goes out as "30". The
    // first push_back turns the empty `fields` into an array.
    fields.push_back({{"fieldKey", key}, {"fieldVal", ToText(value)}, {"fieldType", "Number"}});
  };
  add("vip", Datas<Recharge>().CurVIPLV);
  add("militaryLv", Datas<Player>().MilitaryRank());
  add("lv", role ? role->Level : 0);
  // Here roleId is a number, 0 without a role, whereas the headers carry it as text, empty without
  // a role.
  return {{"application", application},
          {"user",
           {{"roleKey", headers["roleKey"]}, {"userId", headers["userId"]}, {"roleId", role ? role->RoleNumID : 0}}},
          {"extra", {{"fields", fields}}}};
}
// Gives the page on the web the same body that the service gets, for the mall type that is current
// now. The text holds the player's token, so it mustn't be logged either.
std::string WebShopRequest::GetCommonParam(int mallId) {
  const int type = Datas<WebShop>().curMallType;
  ordered_json body = CommonParam(type);
  body["biz"] = "";
  body["mallId"] = mallId;
  body["appID"] = Headers(type)["appId"];
  return body.dump();
}

static void TellFailure(const std::string& why) { ShowToast(Localise("ID_Bourse_RequestDataURLError") + why); }

// `taken` gets the whole answer, when the service says that it is one.
using Taken = std::function<void(const ordered_json&)>;
// All questions to the service pass through here. `taken` runs for an accepted answer, `failed`
// when no usable one came. Without a usable address nothing is sent and neither of them runs, so a
// caller can't count on being called back.
static void Ask(const char* path, const ordered_json& body, int mallType, Taken taken,
                std::function<void(const std::string&)> failed = TellFailure) {
  const auto info = Datas<WebShop>().GetWebShopInfo(std::uint32_t(mallType));
  const std::string gateway = info ? ToText(info->WebShopGateWayURL) : "";
  if (gateway.empty()) return LogWarn(Net, "@服务器 开启了道具商城没有返回请求地址");
  // This must come before the headers are made and sent, because they carry the player's token to
  // whatever address stands here.
  if (!IsTrustedUrl(gateway)) return LogError(Net, "the mall's address isn't safe: {0}", gateway);
  WebRequest request{.url = gateway + path, .body = body.dump(), .timeout = 3};
  request.headers.push_back("Content-Type: application/json; charset=UTF-8");
  const ordered_json headers = Headers(mallType);
  for (const auto& [name, value] : headers.items()) request.headers.push_back(name + ": " + value.get<std::string>());
  // Remembered by value: if another role is playing when the reply comes, it is dropped before
  // anything is read, kept or shown.
  const std::string player = Datas<Player>().RoleId();
  Request(request, [=](const WebReply& reply) {
    if (Datas<Player>().RoleId() != player) return;
    if (!reply) return failed(reply.error);
    // The try spans `taken` too, so a GameError thrown while an answer is being stored also ends
    // in `failed`.
    try {
      const ordered_json answer = ParseOrderedJson(reply.body);
      const MallRecord record(answer);
      // Upper and lower case don't count: "SUCCESS" passes as "success". The letter is taken as
      // unsigned char because tolower isn't defined for negative values.
      const auto lower = [&](const char* key) {
        std::string text = record.Words(key);
        std::ranges::transform(text, text.begin(), [](unsigned char letter) { return char(std::tolower(letter)); });
        return text;
      };
      // Both fields must agree before the data is believed; either one alone counts as a refusal.
      if (lower("success") == "true" && lower("msg") == "success") return taken(answer);
      // An array or a bare value has no code or msg that could be shown, so it is treated as a
      // failure. What passes here is a refusal by the service, told in its own words and without
      // calling `failed`.
      if (!answer.is_object()) return failed("JSON");
      ShowToast(record.Words("code") + record.Words("msg"));
    } catch (const GameError& fault) {
      LogWarn(Net, "the mall's answer to {0}: {1}", path, fault.what());
      failed(fault.what());
    }
  });
}
// For questions about the mall on screen. If the body was built for another mall type, use the
// longer form, or headers and address won't match it.
static void Ask(const char* path, const ordered_json& body, Taken taken) {
  Ask(path, body, Datas<WebShop>().curMallType, std::move(taken));
}
// For questions that the player didn't ask himself: a failure leaves no toast.
static void JustLog(const std::string& why) { LogWarn(Net, "the mall doesn't answer: {0}", why); }

// Shops

static void MarkNew(webShopUnit& shop) {   // and the ways that lead into it
  Datas<WebShop>().SetShopNew(shop, shop.isNew);
  for (const auto& child : shop.subShop) MarkNew(*child);
}
static void ReadShops(const ordered_json& answer) {
  const MallRecord data = MallRecord(answer).In("data");
  // An answer without the tree leaves the old shops standing, while an empty tree empties the
  // list.
  if (!data.Has("storeListTree")) return;
  List<Ref<webShopUnit>> shops;
  for (const auto& shop : data.All("storeListTree")) {
    shops.push_back(webShopUnit());
    shops.back()->initShop(shop);
  }
  // Replaced only when all shops have been read, so an answer that throws halfway leaves the old
  // list whole.
  Datas<WebShop>().webShopList = shops;
  for (const auto& shop : shops) MarkNew(*shop);
}
static ordered_json ShopsQuestion(int mallID) {
  ordered_json body = CommonParam(Datas<WebShop>().curMallType);
  body["biz"] = "";
  body["mallId"] = mallID;
  return body;
}
void WebShopRequest::RequestWebShopList(int mallID) {
  // With questions 4 and 5 under way, only the answer to 5 is kept, whichever comes first.
  const int number = ++Datas<Questions>().shops;
  Ask("/api/sas/op/mall/store/v1/list/tree", ShopsQuestion(mallID), [=](const ordered_json& answer) {
    if (number != Datas<Questions>().shops) return;
    ReadShops(answer);
    OnDelegateWebShopList();
  });
}

// Goods

static Ref<webShopGoodsUnit> ReadGoods(const ordered_json& record, int mallType) {
  webShopGoodsUnit goods;
  // Starts from a copy of the goods already known, so whatever SetData doesn't set keeps its
  // value. The caller decides where the result is stored.
  if (const auto known = Datas<WebShop>().GetWebShopGoodsUnit(MallRecord(record).Number("id"))) goods = *known;
  goods.SetData(record);
  // Later questions and the purchase go to the mall that the goods came from, which needn't be the
  // one on screen.
  goods.mallType = mallType;
  return goods;
}
static ordered_json GoodsQuestion(int shop, int sort, int page, int pageSize, int mallType) {
  ordered_json body = CommonParam(mallType);
  body["biz"] = {{"orderByMethod", "DESC"}, {"orderBy", ToText(sort)}, {"searchWord", ""}};
  body["storeId"] = shop;
  body["pageNo"] = page;
  body["pageSize"] = pageSize;
  // A shop reached by an entrance may not be in the list of shops; the field is then left out.
  if (const auto store = Datas<WebShop>().GetWebShopUnit(shop)) body["storeTemplateType"] = store->storeTemplateType;
  return body;
}

static void TakePage(const ordered_json& answer, int mallType) {
  auto& mall = Datas<WebShop>();
  MallShelves& shelves = mall.mShelves;
  const MallRecord data = MallRecord(answer).In("data"), extra = MallRecord(answer).In("extra");
  List<Ref<webShopGoodsUnit>> goods;
  // All goods are read before the shelves are touched, so a record that throws doesn't leave half
  // a page.
  for (const auto& record : data.All("result")) goods.push_back(ReadGoods(record, mallType));
  const auto shop = mall.GetWebShopUnit(shelves.shop);
  // The check comes first because [] on a const answer must not be given a key that is missing.
  if (shop && extra.Has("refreshGoodsConfig")) shop->UpdateData(answer["extra"]["refreshGoodsConfig"]);
  // Must be read before the page is stored below. Fresh shelves are empty, so the first page to
  // arrive gives true; with one page there, the next gives false.
  const bool isFirst = shelves.pages.Count() == 0;
  // A page number below 1 counts as page 1. Pages are stored by number, so one that is asked for
  // again replaces itself.
  shelves.pageNo = std::max(data.Number("pageNo"), 1);
  shelves.totalPages = data.Number("totalPages");
  shelves.pages[shelves.pageNo] = goods;
  WebShopRequest::OnDelegateWebShopGoodsList(isFirst);
}
// Reads shop, sort and size from the shelves, so these must be set first. It doesn't raise the
// number, or pages of the same shop would drop each other.
static void AskForPage(int page) {
  const MallShelves& shelves = Datas<WebShop>().mShelves;
  const int number = Datas<Questions>().goods, type = Datas<WebShop>().curMallType;
  Ask("/api/sas/op/mall/goods/v1/list", GoodsQuestion(shelves.shop, shelves.sort, page, shelves.pageSize, type),
      [=](const ordered_json& answer) {
        if (number != Datas<Questions>().goods) return;
        Datas<Questions>().goodsAnsweredAt = gClock.seconds;
        TakePage(answer, type);
      });
}
// Opens a shop: settles sort and size, then either shows the shelves again or clears them and asks
// for page 1. Pages of the shop before are dropped by the raised number.
void WebShopRequest::RequestWebShopGoodsList(int shop, int sort, int pageSize) {
  if (shop < 1) return LogError(Net, "请求商店ID异常{0}", shop);
  auto& mall = Datas<WebShop>();
  auto& questions = Datas<Questions>();
  const auto store = mall.GetWebShopUnit(shop);
  // For a shop that isn't in the list, sort 0 and size 0 become 1001 and 24; a known shop gives
  // its own default sort instead.
  const MallShelves fresh{.shop = shop,
                          .sort = sort > 0 ? sort
                                  : store  ? store->GetDefaultSort()
                                           : kUsualSort,
                          .pageSize = pageSize > 0 ? pageSize : kUsualSize};
  mall.curSelectShopID = shop;
  // Marks the chosen sort in the shop's own rules, and unmarks the others, even when the question
  // turns out to be a repeat.
  if (store)
    for (auto& rule : store->sortParam) rule.defaultBool = rule.goodsSortRuleCode == fresh.sort;
  const std::string asked = Format("{0} {1} {2} {3}", mall.curMallType, shop, fresh.sort, fresh.pageSize);
  // The same question 0.4 seconds after the last answer is a repeat and is served from the
  // shelves; after 1 second it goes out again. With no page on the shelves it is asked in any
  // case.
  const bool isRepeated = asked == questions.goodsAsked && gClock.seconds - questions.goodsAnsweredAt < 1;
  if (isRepeated && mall.mShelves.pages.Count() > 0) return OnDelegateWebShopGoodsList(true);
  questions.goodsAsked = asked;
  // Number and shelves change before AskForPage, which reads both.
  ++questions.goods;
  mall.mShelves = fresh;
  AskForPage(1);
}
// With 3 pages in all, 1 to 3 give true, 0 and 4 false. The total is the one told by the last page
// that was taken.
bool WebShopRequest::HasPage(int page) { return page >= 1 && page <= Datas<WebShop>().mShelves.totalPages; }
void WebShopRequest::RequestPage(int page) {
  if (HasPage(page)) AskForPage(page);
}

void WebShopRequest::RequestGoodsOf(WebShopEntranceEnum entrance) {
  const auto way = Datas<WebShop>().GetWebShopEnterance(entrance);
  if (!way) return LogWarn(Net, "Call运营=>后台没有配置对应客户端展示位商店:{0}", int(entrance));
  // One page has to hold everything: goods beyond the 80th aren't asked for.
  constexpr int kAll = 80;
  const int type = way->AppType;
  Ask("/api/sas/op/mall/goods/v1/list", GoodsQuestion(way->ShopID, kUsualSort, 1, kAll, type), type,
      [=](const ordered_json& answer) {
        // Goes to mOtherGoods, not to the shelves, and takes no number, so it neither disturbs the
        // open shop nor is dropped by it.
        for (const auto& record : MallRecord(answer).In("data").All("result")) {
          const auto goods = ReadGoods(record, type);
          Datas<WebShop>().mOtherGoods[goods->id] = goods;
        }
        OnDelegateWebShopGoodsInfo(0);
      });
}

static void AskForFirstPageAgain() {
  const MallShelves shelves = Datas<WebShop>().mShelves;
  // Without this, a page answered less than a second ago would count as a repeat and the old
  // shelves would be shown.
  Datas<Questions>().goodsAsked.clear();
  WebShopRequest::RequestWebShopGoodsList(shelves.shop, shelves.sort, shelves.pageSize);
}
void WebShopRequest::RequestWebShopGoodsInfo(int goodsId, bool wasBought) {
  auto& mall = Datas<WebShop>();
  const auto known = mall.GetWebShopGoodsUnit(goodsId);
  const int type = known ? known->mallType : mall.curMallType;
  ordered_json body = CommonParam(type);
  if (const auto store = mall.GetWebShopUnit(mall.curSelectShopID))
    body["storeTemplateType"] = store->storeTemplateType;
  body["biz"] = goodsId;
  Ask("/api/sas/op/mall/goods/v1/detail", body, type, [=](const ordered_json& answer) {
    if (!answer.contains("data") || !answer["data"].is_object()) return;
    const auto fresh = ReadGoods(answer["data"], type);
    // Looked up again, since the goods may have come or gone while the question was under way.
    const auto now = Datas<WebShop>().GetWebShopGoodsUnit(fresh->id);
    const bool isOnShelf = bool(FindBy(Datas<WebShop>().webShopGoodsList(), &webShopGoodsUnit::id, fresh->id));
    // Compared before the known goods are overwritten below; afterwards both would be equal.
    const bool hasChanged = now && now->canBuy != fresh->canBuy;
    // Known goods are overwritten in place, so the shelf goes on holding the same unit. Unknown
    // ones are kept beside it.
    if (now)
      *now = *fresh;
    else
      Datas<WebShop>().mOtherGoods[fresh->id] = fresh;
    OnDelegateWebShopGoodsInfo(fresh->id);
    // Only a purchase that changed canBuy reloads the shop; if some are left and canBuy stays as
    // it was, the notification above is enough.
    if (wasBought && hasChanged && isOnShelf) AskForFirstPageAgain();   // others take its place
  });
}

void WebShopRequest::RePortWebShopGoodsClick(int goodsId) {
  const int type = Datas<WebShop>().curMallType;
  ordered_json body = CommonParam(type);
  body["goodsId"] = goodsId;
  const auto take = [](const ordered_json& answer) {
    const MallRecord data = MallRecord(answer).In("data"), mall = data.In("mall");
    // An answer without a mall id changes no entrance.
    for (const auto& entrance : Datas<WebShop>().WebShopEntranceList)
      if (mall.Has("id") && entrance->MallID == mall.Number("id")) entrance->IsNew = mall.Words("new") == "1";
    for (const auto& shop : data.All("storeList")) Datas<WebShop>().UpdateNewFlage(shop);
    OnDelegateWebShopRedPoint();
  };
  Ask("/api/sas/op/mall/goods/v1/clickSubmit", body, type, take, JustLog);
}

// What nobody looks at yet
void WebShopRequest::FetchPictures(int mallID) {
  // Works in two steps: `look` takes the first shop from the tree and asks for its goods, `keep`
  // hands their pictures on. Nothing is written to the lists of the mall.
  const int type = Datas<WebShop>().GetCurEnteranceAppType(WebShopMain, WebShop::Goods);
  const auto keep = [](const ordered_json& answer) {
    List<Dict<std::string, std::string>> pictures;
    for (const auto& goods : MallRecord(answer).In("data").All("result"))
      for (const auto& image : MallRecord(goods).All("images"))
        pictures.push_back({{"fullPath", MallRecord(image).Words("fullPath")}});
    AsyncImageDownload::PreDownLoadImage(pictures);
  };
  const auto look = [=](const ordered_json& answer) {
    webShopUnit first;
    for (const auto& shop : MallRecord(answer).In("data").All("storeListTree")) {
      first.initShop(shop);
      break;
    }
    // With an empty tree `first` was never filled, and no second question goes out.
    if (first.id > 0)
      Ask("/api/sas/op/mall/goods/v1/list", GoodsQuestion(first.GetFirstShopID(), kUsualSort, 1, 20, type), type, keep,
          JustLog);
  };
  Ask("/api/sas/op/mall/store/v1/list/tree", ShopsQuestion(mallID), type, look, JustLog);
}
