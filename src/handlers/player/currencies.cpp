// Keeps the player's money, and tells what came and went.
#include "handlers/player/currencies.h"

#include <cmath>

#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "data/global/player/currencies.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/port_works.h"
#include "data/tables/item_ids.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_GASHAPON.h"
#include "messages/PROTO_NAVALPORTROLE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/WARSHIP.h"
#include "net/codec/handlers.h"
#include "tables/StdItem_Stuff.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_ROLE;
using namespace WARSHIP;

namespace {
// Turns the balances that the server sends into stored amounts and, for many of them, a toast. A
// message brings the new total, not the difference: SetAmount stores it and returns the change,
// which TellChange words with the help of kNews. UpdateSilently tells nothing, Update tells at
// once, and UpdateHoldable queues the change in CurrencyCaches while CurrencyState is HoldNews.
// UpdateCurrencyTips ends such a hold and tells the queue in the order of arrival.
struct CurrencyNews {
  int type;
  const char *gain, *use;
  int item = 0;   // whose picture a gain shows; 0: that of the currency
};
}   // namespace
// Searched by type; type 0 is the fuel that OnReceiveStamina reports. A currency without a row,
// such as ECurrencyType_Building_Capital, still gets a general text in NewsOf. A row without an
// item, such as that of gold, takes its picture from GetCurrencyItemID.
static constexpr CurrencyNews kNews[] = {
    {0, "ID_Info_GainPower", "ID_Info_UsePower"},
    {ECurrencyType_Diamond, "ID_Info_GainDiamond", "ID_Info_UseDiamond", ItemId::Diamonds},
    {ECurrencyType_Gold, "ID_Info_GainMoney", "ID_Info_UseMoney"},
    {ECurrencyType_Score, "ID_Info_GainJiFen", "ID_Info_UseJiFen", ItemId::ShopPoints},
    {ECurrencyType_Honor, "ID_Info_GainRongYu", "ID_Info_UseRongYu", ItemId::Honour},
    {ECurrencyType_AthleticsPoint, "ID_GainAthletics_Point", "ID_UseAthletics_Point", ItemId::RankedPoints},
    {ECurrencyType_WarshipTaskCurrency, "ID_WarShipTask_GainMoney", "ID_WarShipTask_UseMoney", ItemId::ShipTaskMoney},
    {ECurrencyType_SuperDiamond, "ID_Info_GainSuperDiamond", "ID_Info_UseSuperDiamond"},
    {ECurrencyType_Skin, "ID_Info_GainSkinMoney", "ID_Info_UseSkinMoney", ItemId::PaintPoints},
    {ECurrencyType_Building, "ID_Info_GainMaterial", "ID_Info_UseMaterial", ItemId::BuildingMaterial},
    {ECurrencyType_GashaponCurrency, "ID_Info_GainSuperGashapon", "ID_Info_UseSuperGashapon"},
    {ECurrencyType_GashaponDebris, "ID_Info_GainSuperGashaponDebris", "ID_Info_UseSuperGashaponDebris"},
    {ECurrencyType_GashaponCurrency_1, "ID_Info_GainStarGashapon", "ID_Info_UseStarGashapon"},
    {ECurrencyType_GashaponDebris_1, "ID_Info_GainStarGashaponDebris", "ID_Info_UseStarrGashaponDebris"},
    {ECurrencyType_Stardust, "ID_UpdateCurrency_GetStars", "ID_UpdateCurrency_UseStars"},
    {ECurrencyType_FestivalPVE_Score, "ID_UpdateFestivalPVECurrency_GetStars", "ID_UpdateFestivalPVECurrency_UseStars"},
    {ECurrencyType_BlackGold, "ID_UpdateBlackDiamondCurrency_GetStars", "ID_UpdateBlackDiamondCurrency_UseStars"},
};

static std::string NewsOf(const CurrencyNews* news, int change, const Row<StdItem_Stuff>& item) {
  // The amount goes in without its sign, because gain and use have texts of their own: a change of
  // -30 picks `use` and shows 30.
  if (news) return Localise(change > 0 ? news->gain : news->use, std::abs(change));
  const char* text = change > 0 ? "ID_UpdateCurrency_GetCurrency" : "ID_UpdateCurrency_UseCurrency";
  // The general text has to name the currency, so the item's name goes in before the amount; with
  // no item row either, the name stays empty.
  return Localise(text, item ? ToText(item->item_name) : "", std::abs(change));
}
static void TellChange(int type, int change) {
  // A balance that is sent again, say 500 after 500, gives a change of 0 and no toast.
  if (change == 0) return;
  const auto* news = std::find_if(std::begin(kNews), std::end(kNews), [type](auto& news) { return news.type == type; });
  // std::end points past the table and must not be read. No match becomes null instead, which the
  // next line and NewsOf both test for.
  if (news == std::end(kNews)) news = nullptr;
  const int itemId = news && news->item ? news->item : GameUtil::GetCurrencyItemID(type);
  const auto item = FindMetaData<StdItem_Stuff>(itemId);
  // Spending hands over a function instead of a finished text, so the words can be made anew for
  // another amount. It captures by copy, and `news` points into a static table, so nothing in it
  // refers to the locals of this call.
  if (change < 0) return ShowToast(AmountToast(change, [=](int amount) { return NewsOf(news, amount, item); }));
  ToastData toast{.mDesc = NewsOf(news, change, item), .mMsgType = Positive};
  // Without a row in the item table there is no picture to show, and the toast stays plain text.
  if (item) toast.mItemToastData = ItemToastData{.itemId = itemId, .mNumber = change};
  ShowToast(toast);
}

// Drops the change that SetAmount returns, so no toast appears, but the pages are still refreshed
// with the new balance.
static void UpdateSilently(int type, std::uint32_t amount) {
  Datas<Currencies>().SetAmount(type, amount);
  GameManager::UIManager().Reflesh();
}
// Does not look at CurrencyState: honour or ship task money is told at once even while other news
// is held.
static void Update(int type, std::uint32_t amount) {
  TellChange(type, Datas<Currencies>().SetAmount(type, amount));
  GameManager::UIManager().Reflesh();
}
static void UpdateHoldable(int type, std::uint32_t amount) {
  auto& money = Datas<Currencies>();
  // Stored before the state is looked at, so the balance is right during a hold and only the toast
  // waits. Changes are queued one by one, not summed: 500 to 600 to 570 leaves +100 and -30, which
  // become two toasts later.
  const int change = money.SetAmount(type, amount);
  if (money.CurrencyState != Currencies::HoldNews)
    TellChange(type, change);
  else if (change != 0)
    money.CurrencyCaches.push_back({type, change});
  GameManager::UIManager().Reflesh();
}

inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleUpdateDiamond(const PROTO_DIAMOND::TSM_DIAMOND& msg) {
  UpdateHoldable(ECurrencyType_Diamond, msg.Diamond);
}
static void OnReceiveHandleUpdateMoney(const TSM_GOLD& msg) {
  // A hold comes first: the change is then queued even while SHANG_HUI is being collected, since
  // UpdateSilently would lose it. With no hold, collecting there keeps the gold silent, and
  // otherwise it is told at once.
  const bool isHeld = Datas<Currencies>().CurrencyState == Currencies::HoldNews;   // to be told later, the port's too
  (Datas<MoneyBuildings>().IsCollecting(NavalPortHelper::SHANG_HUI) && !isHeld ? UpdateSilently : UpdateHoldable)(
      ECurrencyType_Gold, msg.gold);
}
static void OnReceiveHandleCurrencyCloseTips(const TSM_CURRENCY_CLOSE_TIPS& msg) {
  auto& money = Datas<Currencies>();
  money.CurrencyState = msg.close_tips;
  // Drops the queued changes untold; to have them told, UpdateCurrencyTips must run before this
  // message. Their amounts were stored on arrival, so the balances don't suffer.
  if (msg.close_tips <= Currencies::TellNews) money.CurrencyCaches.clear();
}
void UpdateCurrencyTips() {
  auto& money = Datas<Currencies>();
  money.CurrencyState = Currencies::TellNews;
  // The queue is swapped for an empty one, and the loop runs over the old list, which lives until
  // the loop ends. News that arrives meanwhile can't disturb it, and a second call finds nothing
  // left to tell.
  for (const CurrencyChange& held : std::exchange(money.CurrencyCaches, {})) TellChange(held.type, held.change);
}

static void OnReceiveHandleSuperDiamond(const PROTO_DIAMOND::TSM_SUPER_DIAMOND& msg) {
  const int change = Datas<Currencies>().SetAmount(ECurrencyType_SuperDiamond, msg.Super_Diamond);
  Datas<Currencies>().PlayerTotalSuperDiamond = msg.Super_DiamondTotal;
  // Before the arrival both amounts are kept but nothing is told or refreshed. Without this, a
  // first balance of 300 over a stored 0 would be told as a gain of 300.
  if (!Datas<Player>().HaveArriveDepotSence) return;
  TellChange(ECurrencyType_SuperDiamond, change);
  GameManager::UIManager().Reflesh();
}
static void OnReceiveHandleUpdateShipTaskMoney(const TSM_UPDATE_WARSHIPTASK_CURRENCY& msg) {
  Update(ECurrencyType_WarshipTaskCurrency, msg.warshiptask_currency);
}
static void OnReceiveHandleUpdateRoleCurrencyScore(const TSM_CURRENCY_SCORE& msg) {
  Update(ECurrencyType_Score, msg.currency_score);
}
// Keeps the honour, whatever its name says; the score comes in through the handler above.
static void OnReceiveHandleUpdateCurrencyScore(const TSM_CURRENCY_HONOR& msg) {
  Update(ECurrencyType_Honor, msg.currency_honor);
}
static void OnReceiveHandleUpdataAthleticsPoint(const TSM_UPDATE_ATHLETICS_POINT& msg) {
  Update(ECurrencyType_AthleticsPoint, msg.Athletics_Point);
}
// Neither the fleet score nor the camp fight score below has a row in kNews, and both are stored
// without a toast.
static void OnReceiveHandleGuildScoreCurrency(const TSM_FLEET_SCORE_CURRENCY& msg) {
  UpdateSilently(ECurrencyType_FleetScore, msg.FleetScore_Currency);
}
static void OnReceiveHandleCampFightScoreCurrency(const TSM_UPDATE_CAMPFIGHT_SCORE_CURRENCY& msg) {
  UpdateSilently(ECurrencyType_CampFightScore, msg.score_currency);
}
// Building money, unlike gold, doesn't wait for a hold: it is silent while WU_ZI_ZHONG_XIN is
// being collected, and told at once otherwise.
static void OnReceiveNavalPortBuildMoney(const PROTO_NAVALPORTROLE::TSM_NP_BUILDING_MONEY& msg) {
  (Datas<MoneyBuildings>().IsCollecting(NavalPortHelper::WU_ZI_ZHONG_XIN) ? UpdateSilently : Update)(
      ECurrencyType_Building, msg.building_money);
}
static void OnReceiveHandleSkinMoney(const PROTO_SKIN::TSM_SKIN_MONEY& msg) {
  Update(ECurrencyType_Skin, msg.skin_money);
}
static void OnReceiveCapsuleCoins(const PROTO_GASHAPON::TSCM_GASHAPON_CURRENCY& msg) {
  // The type comes with the message, so one handler can serve several kinds of coin; a kind
  // without a row in kNews gets the general text.
  Update(int(msg.currency_type), msg.currency_num);
}
static void OnReceiveCapsuleFragments(const PROTO_GASHAPON::TSCM_GASHAPON_DEBRIS& msg) {
  Update(int(msg.debris_type), msg.debris_num);
}
static void OnReceiveStamina(const PROTO_STAMINA::TSM_STAMINA& msg) {
  // Kept before Update, whose refresh may redraw pages that read it. Only Value goes on as a
  // currency, under type 0.
  Datas<Player>().PlayerStaminaInfo = msg;
  Update(0, msg.Value);
}

static void OnReceiveHandleUpdateCurrencyInfo(const TSM_UPDATE_CURRENCY_INFO& msg) {
  for (auto& currency : msg.Currencys) {
    const int change = Datas<Currencies>().SetAmount(currency->CurrencyType, currency->CurrencyNum);
    // Each balance is stored in any case; InformType decides for the whole message whether the
    // changes are told. A hold is not considered here.
    if (msg.InformType == EInformType_Tips) TellChange(currency->CurrencyType, change);
  }
  // Runs once, after the loop, so listeners find all balances of the message in place.
  OnDelegateReceiveUpdateCurrencyInfo();
  GameManager::UIManager().Reflesh();
}
static void OnReceiveHandleUpdateCapitalInfo(const TSM_UPDATE_CURRENCY_CAPITAL& msg) {
  Update(ECurrencyType_Building_Capital, msg.currency_capital);
}
// The balance comes too
static void OnReceiveHandleUpdateDiamondAddInfo(const PROTO_DIAMOND::TSM_DIAMOND_ADD_INFO&) {}

void SendToServerGetCurrency(const List<std::uint32_t>& types) { Send(CM_GET_CURRENCY, {.CurrencyTypes = types}); }

// The handlers are static and are reached only through this table: a new balance message needs a
// row here as well as a function.
const Handlers kCurrencies{
    {PROTO_DIAMOND::SM_DIAMOND, OnReceiveHandleUpdateDiamond},
    {PROTO_DIAMOND::SM_SUPER_DIAMOND, OnReceiveHandleSuperDiamond},
    {PROTO_DIAMOND::SM_DIAMOND_ADD_INFO, OnReceiveHandleUpdateDiamondAddInfo},
    {SM_GOLD, OnReceiveHandleUpdateMoney},
    {SM_CURRENCY_CLOSE_TIPS, OnReceiveHandleCurrencyCloseTips},
    {SM_UPDATE_WARSHIPTASK_CURRENCY, OnReceiveHandleUpdateShipTaskMoney},
    {SM_CURRENCY_SCORE, OnReceiveHandleUpdateRoleCurrencyScore},
    {SM_CURRENCY_HONOR, OnReceiveHandleUpdateCurrencyScore},
    {SM_UPDATE_ATHLETICS_POINT, OnReceiveHandleUpdataAthleticsPoint},
    {SM_FLEET_SCORE_CURRENCY, OnReceiveHandleGuildScoreCurrency},
    {SM_UPDATE_CAMPFIGHT_SCORE_CURRENCY, OnReceiveHandleCampFightScoreCurrency},
    {PROTO_GASHAPON::SCM_GASHAPON_CURRENCY, OnReceiveCapsuleCoins},
    {PROTO_GASHAPON::SCM_GASHAPON_DEBRIS, OnReceiveCapsuleFragments},
    {SM_UPDATE_CURRENCY_INFO, OnReceiveHandleUpdateCurrencyInfo},
    {SM_UPDATE_CURRENCY_CAPITAL, OnReceiveHandleUpdateCapitalInfo},
    {PROTO_NAVALPORTROLE::SM_NP_BUILDING_MONEY, OnReceiveNavalPortBuildMoney},
    {PROTO_SKIN::SM_SKIN_MONEY, OnReceiveHandleSkinMoney},
    {PROTO_STAMINA::SM_STAMINA, OnReceiveStamina},
};
}
