// Shops, draws, gifts and cards.
#include "core/lookups/feature_switches.h"
#include "core/lookups/shop_panels.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/beginners.h"
#include "data/global/career/promotion_packs.h"
#include "data/global/player/RedPontStateController.h"
#include "data/global/shops/daily_recharge.h"
#include "data/global/shops/gift_tabs.h"
#include "data/global/shops/gifts.h"
#include "data/global/shops/limit_time_gifts.h"
#include "data/global/shops/recharge.h"
#include "data/global/shops/shelves.h"
#include "data/global/shops/web_shop.h"
#include "data/tables/feature_ids.h"
#include "data/tables/shop_ids.h"
#include "data/tables/switch_ids.h"
#include "handlers/shops/vip.h"
#include "messages/PROTO_FIRST_RECHARGE.h"
#include "messages/PROTO_LEVELUP_PACK.h"
#include "net/codec/handlers.h"
#include "ui/common/lobby_entries.h"
#include "ui/framework/screen.h"
using namespace FunctionPreviewHelper;
using enum RedPontStateController::ERedPonntState;

// Wires the buttons for shops, draws, gifts and cards to their screens. Some handlers first set
// shared state, such as ShopShowDataType or the web shop's curMallType, or send a request to the
// server. The table at the end joins the handlers to conditions, news checks and remaining times.
static void OnClickShowShop() {
  GameUtil::ShopShowDataType = EShowPanel_Shop;
  OpenByName("ShopUILogic");
}
// Requests the first recharge info and opens the screen right after, without waiting here for the
// answer.
static void OnClickReceiveThreeDayReward() {
  Send(PROTO_FIRST_RECHARGE::CSM_FIRST_RECHARGE_INFO);
  OpenByName("ReceiveThreeDayRewardUILogic");
}
// From the first shop for gifts that is open.
static void OnClickLimitTimeGiftButton() {
  auto& shop = Datas<WebShop>();
  // The walk follows the enum values from WebShopGift_LimitTime up to WebShopGift_0005. If none of
  // these shops is open, it ends with gift beyond WebShopGift_0005.
  int gift = WebShopGift_LimitTime;
  while (gift <= WebShopGift_0005 && !shop.IsOpenWebshopFunc(WebShopEntranceEnum(gift))) ++gift;
  // With no gift shop open, curMallType keeps its former value and the screen opens all the same.
  if (gift <= WebShopGift_0005) shop.curMallType = shop.GetCurEnteranceAppType(gift, 1);
  OpenByName("NewAllWelfareUILogic");
}
// The pack of the last promotion comes before those that help in the career.
static void OnClickLiBaoButton() {
  OpenByName(RunningRankPack() ? "RankPromotionPackUILogic" : "PveCarrerPromotionPackUILogic");
}
// Makes the same choice as the click, so time and screen belong to the same pack. A rank pack
// whose ExpireTime lies 3600 above the server's time passes 3600 to TimeLeft; without a rank pack
// the text comes from CareerPackTime.
static std::string LiBaoTime() {
  const auto pack = RunningRankPack();
  return pack ? GameUtil::TimeLeft(std::int64_t(pack->ExpireTime) - CurServerTime()) : CareerPackTime();
}
// Opens no screen here, but asks the server for the VIP state. While AuditIsOpen holds, a click
// does nothing.
static void OnClickVIPButton() {
  if (!AuditIsOpen()) SendToServerGetState(true, 0);
}

// The two lottery entries share feature and switch and differ in button, title and screen.
// LiBaoButton is due while a rank pack or a career pack runs, the same two cases its handler tells
// apart. The chain packs have news until eXianShiLiBao is set, the state that the entry also names
// as seen.
const LobbyEntry kEntries[]{
    {"ShopButton",
     "ID_Shop",
     OnClickShowShop,
     ShangCheng,
     {.hasNews = [] { return HasShopNews(ShopId::VipSpecials); }, .seen = eBuJiZhongXin}},
    {"LotteryButton", "ID_Main_MinLottery", "DepotLotteryUILogic", JunKuMain, {.abroad = FunctionSwitch::Armoury}},
    {"LotteryNewButton",
     "ID_Main_LotteryNew",
     "DepotLotteryNewUILogic",
     JunKuMain,
     {.abroad = FunctionSwitch::Armoury}},
    {"ReceiveThreeDayRewardButton",
     "ID_shouchong_santianmiaoshu",
     OnClickReceiveThreeDayReward,
     0,
     {.isDue = IsThreeDayRewardDue, .hasNews = HasThreeDayRewardNews}},
    {"DailyRechargeButton",
     "ID_DailyRechargeName",
     "DailyRechargeUILogic",
     MeiRiChongZhi,
     {.part = FunctionSwitch::DailyTopUpEntry, .isDue = IsDailyRechargeDue, .hasNews = HasDailyRechargeNews}},
    {"LimitTimeGiftButton",
     "ID_MysteryName",
     OnClickLimitTimeGiftButton,
     LiBao,
     {.isDue = IsLimitTimeGiftDue, .hasNews = HasLimitTimeGiftNews, .timeLeft = LimitTimeGiftTime}},
    {"LiBaoButton",
     "ID_Rank_PromotionPack_LB",
     OnClickLiBaoButton,
     0,
     {.isDue = [] { return RunningRankPack() || RunningCareerPack(); }, .seen = eLibao, .timeLeft = LiBaoTime}},
    {"ChainPackButton",
     "ID_ChainPackButtonName",
     [] { OpenByName("NewAllWelfareUILogic", GiftPath{GiftKind::ChainPacks}); },
     XianShiLiBao,
     {.isDue = GetChainPackOpen,
      .hasNews = [] { return !Datas<RedPontStateController>().HaveState(eXianShiLiBao); },
      .seen = eXianShiLiBao}},
    {"VIPButton", nullptr, OnClickVIPButton, 0, {.hasNews = HasVipNews}},
};
