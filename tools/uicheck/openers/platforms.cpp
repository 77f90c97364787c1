// Gifts of stores and platforms, and a week of gifts of which some are sold.
#include "../opener.h"
#include "core/doors/account.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/facebook_gifts.h"
#include "data/global/player/daily_gains.h"
#include "data/global/player/platform_privileges.h"
#include "data/global/shops/mall_goods.h"
#include "data/global/shops/web_shop.h"
#include "engine/lang/localise.h"
#include "handlers/activities/war_fund.h"
#include "handlers/shops/privilege.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_FACEBOOK.h"
#include "messages/PROTO_PRIVILEGE.h"
#include "messages/PROTO_RECHARGE_LOGIN.h"
#include "messages/PROTO_SUPPLIES.h"
#include "messages/PROTO_VIVUDEZBLUEVIP.h"
#include "platform/channels/PCWebFlashPayUILogic.h"
#include "ui/framework/screen.h"

// The name is a template argument, which gives a function without parameters for each screen. A
// string literal can't be such an argument, but an array with static storage can, hence the two
// arrays below.
template <const char* Screen>
static void OpenAsMember() {
  // The membership is stored before the screen opens: both flags set, level 2, and 8 and 20 on
  // record.
  Datas<PlatformPrivileges>().SetBluePowerData(PROTO_VIVUDEZBLUEVIP::TSM_VIVUDEZBLUEVIP_REFRESHINFO{
      .is_blue_vip = true, .is_blue_year_vip = true, .blue_vip_level = 2, .record = {8, 20}});
  OpenByName(Screen);
}
// Used both as the key in the table and as the template argument, so the name listed and the
// screen opened are the same text.
static constexpr char kAll[] = "BlueDiamondUILogic", kInShort[] = "BlueDiamondPowerUILogic";

static void ShowStoreDays() {
  // A static flag that isn't reset, so it stays true for whatever runs later.
  SDKConnectorManager::gIsFromGameCentre = true;
  // The window opens first and the information comes after it through the handler, in the way a
  // reply would arrive.
  OpenByName("Vivo7daysSingnIn");
  PROTO_PRIVILEGE::TSCM_PRIVILEGE_INFO info{.IsCanGet = true, .day = 2};
  // The items go round in four: days 1 to 7 give 1200102, 103, 104, 101, 102, 103 and 104, and the
  // count equals the day.
  for (std::uint32_t day = 1; day <= 7; ++day)
    info.Awardlist.push_back(PROTO_PRIVILEGE::TGetAward{.ItemID = 1200100 + day % 4 + 1, .Count = day, .Days = day});
  OnDelegateRecivePrivilegeInfo(info);
}
static void ShowPaidWeek() {
  constexpr std::uint32_t kWeek = 2041, kDay = 86'400;
  PROTO_ACTIVITY::TActivity week{.id = kWeek, .type = PROTO_ACTIVITY::ID_Recharge_Login};
  // Two days have passed, so today is the third day of the week. The chained assignment keeps the
  // time of showing equal to that of the event.
  week.StartTime = week.ShowStartTime = std::uint32_t(CurServerTime()) - 2 * kDay;
  // Counted from StartTime, so it has to come after the line above; five days are left.
  week.StopTime = week.ShowStopTime = week.StartTime + 7 * kDay;
  week.Status = PROTO_ACTIVITY::EActivityStatus_Open;
  Datas<Activities>().AddActivityEntry(int(kWeek), week);
  // Only day 1 has a reward status; days 2 to 7 have none in the message.
  Datas<Activities>().SetRechargeLoginInfo(
      {.ActivityID = kWeek, .RewardStatus = {PROTO_RECHARGE_LOGIN::TRewardStatus{1, true, true}}});
  // Makes goods 5201 to 5207, one for each day. The unit is declared inside the loop, so each
  // starts with an empty list of packages.
  for (int day = 1; day <= 7; ++day) {
    webShopGoodsUnit goods;
    goods.id = 5200 + day;
    goods.payType = MallPrice::Coins;
    goods.coinType = 2;
    goods.coinPriceFen = 60;
    // An empty package is added first, because the next line fills element 0.
    goods.itemPkgs.push_back({});
    goods.itemPkgs[0].innerItems = {{2102, 60, 1}, {1200502, 3, 2}};
    // Follows the filling of the package, so both lists hold the same two items.
    goods.itemPkgList = goods.itemPkgs;
    Datas<WebShop>().mOtherGoods[goods.id] = goods;
  }
  OpenByName("RechargeLoginActivityUILogic");
}
static void ShowSocialGifts() {
  using namespace PROTO_FACEBOOK;
  // One gift in each of three states: finished, waiting for its reward and still running.
  Datas<FacebookData>().ReloadDataGift({TGift{.id = 1, .type = EGiftType_Like, .status = EGiftStatus_finish},
                                        TGift{.id = 2, .type = EGiftType_Like, .status = EGiftStatus_waitReward},
                                        TGift{.id = 3, .type = EGiftType_Like, .status = EGiftStatus_runing}});
  OpenByName("FacebookMainUILogic");
}
static void ShowWarFund() {
  using namespace PROTO_SUPPLIES;
  // These counts are in place before the window opens: 3 of 20 raises are used, and the next one
  // costs 50.
  Datas<DailyGains>().RaiseWarFundInfo =
      TSM_RAISE_COUNT{.RaisedCount = 3, .MaxRaiseCount = 20, .NextCostDiamond = 50, .NextReapGold = 12'000};
  const auto now = std::uint32_t(CurServerTime());
  OpenByName("RaiseWarFundLogic", Ref<PROTO_ACTIVITY::TActivity>(PROTO_ACTIVITY::TActivity{
                                      .id = 2003, .type = PROTO_ACTIVITY::ID_RaiseWarFund, .StartTime = now}));
  // Four results come in after the window is open, as if the captain had raised funds four times.
  // The gold follows the multiple, so the second brings 30,000 and the others 10,000, while
  // Diamond stays at 40.
  for (const std::uint32_t multiple : {1, 3, 1, 1})
    OnDelegateReceiveRaiseMultiple({.Multiple = multiple, .Diamond = 40, .Gold = 10'000 * multiple});
}
static void ShowCode() {   // what it leads to is a picture from the web
  const std::string goods = Localise("ID_QQ_BlueDiamond_DayTitle");
  Open<PCWebFlashPayUILogic>(PayCode{"Gui/Textures/pay_code", 150, 150, goods, "¥ 6"});
}
// Keys and functions in pairs; the preparation is done inside each function, so no entry depends
// on another having run.
const Opener kOpeners[] = {{kAll, OpenAsMember<kAll>},          {kInShort, OpenAsMember<kInShort>},
                           {"Vivo7daysSingnIn", ShowStoreDays}, {"RechargeLoginActivityUILogic", ShowPaidWeek},
                           {"PCWebFlashPayUILogic", ShowCode},  {"FacebookMainUILogic", ShowSocialGifts},
                           {"RaiseWarFundLogic", ShowWarFund}};
