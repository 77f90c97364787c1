// Asks for what a screen needs, or chooses among several.
#include "lobby/openers.h"

#include "core/doors/jumps.h"
#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/ship_names.h"
#include "core/lookups/shop_panels.h"
#include "core/scenes/CloudFadeEffect.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/period.h"
#include "data/global/battle/diamond_battle.h"
#include "data/global/carnival/carnival.h"
#include "data/global/carnival/open_combat_param.h"
#include "data/global/player/RedPontStateController.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/tasks.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/global/shops/web_shop.h"
#include "data/global/worldmap/countries.h"
#include "data/tables/queries.h"
#include "engine/scene/clock.h"
#include "handlers/player/battle_totals.h"
#include "handlers/player/currencies.h"
#include "handlers/player/role.h"
#include "handlers/player/role_titles.h"
#include "handlers/shops/vip.h"
#include "lobby/DepotMainUILogic.h"
#include "lobby/entry_rules.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "messages/PROTO_FIRST_RECHARGE.h"
#include "messages/PROTO_PERIODACTIVITY.h"
#include "messages/PROTO_SOCIAL_PRESENT.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "net/codec/handlers.h"
#include "ships/storage/StorageUILogic.h"
#include "tables/StdPeriod.h"
#include "tables/StdWarship.h"
#include "ui/common/QuickUI.h"

// Turns touches on the lobby's buttons into screens, often after sending requests or setting a
// shared choice. Requests go out before the screen opens, and their answers aren't waited for. The
// world map is the exception: OnClickSLG needs the country record to choose between two screens,
// so it notes when it asked, and OpenWorldMapWhenKnown opens the map in a later frame if the
// record comes soon enough.
void OpenResearch(int shipType) {
  constexpr int kResearchIsHandbook = 176;   // in StdGlobalVariables
  const bool isHandbook = GameUtil::GetStdGlobalVariablesInt(kResearchIsHandbook) == 1;
  if (isHandbook)
    OpenByName("CompleteShipsHandBookUILogic");
  else
    OpenByName("ResearchTreeUILogic", shipType == Ship_Type_ALL ? Any() : Any(shipType));   // none: where it was
}
void OnClickShowResearchTree() { OpenResearch(Ship_Type_ALL); }
void OnClickShowShop() {
  // The panel is handed over in a global, not as a parameter, so it must be set before the screen
  // opens.
  GameUtil::ShopShowDataType = EShowPanel_Shop;
  OpenByName("ShopUILogic");
}
void OnClickShowWebShop() {
  auto& shop = Datas<WebShop>();
  shop.curMallType = shop.GetCurEnteranceAppType(WebShopMain, WebShop::Goods);
  OpenByName("WebShopMainUILogic");
}
void OnClickShowWeaponUpdateUI() { OpenByName("ShipResearchBaseUILogic", Datas<Warships>().SelectPlayerShip()); }
void OnClickComposeButton() {
  constexpr std::uint32_t kWorkshopMoney = 19;
  SendToServerGetCurrency({kWorkshopMoney});
  Open<StorageUILogic>(ComposeSub1);
}
void OnClickShowPet() {
  OpenByName("PetUILogic");
  FunctionPreviewHelper::CheckPreview(FunctionPreviewHelper::Pet);
}

void OnClickShowUserInfo() {
  SendToServerGET_CURRENCY();
  OnSendToServerQueryAdept();
  SendToServerRoleTitleList();
  SendToServerRoleTitleConditionList();
  OpenByName("UserInfoUILogic");
}
void OnClickShowFriendUI() {
  using namespace PROTO_SOCIAL_PRESENT;
  for (const auto list : {CSM_PRESENT_LIST_GIVE_SEND, CSM_PRESENT_LIST_GIVE_RECV, CSM_PRESENT_LIST_BLAG_SEND,
                          CSM_PRESENT_LIST_BLAG_RECV, CSM_PRESENT_LIST_GIVE_RECV_LOG, CSM_PRESENT_LIST_ACTION_ROLE})
    Send(list);
  OpenByName("NewFriendUILogic");
}
void OnClickShowDayTaskUI() {
  // With no tasks the screen stays closed, and only the log tells of it.
  if (Datas<Tasks>().ListSpecialTask.empty()) return LogError(Ui, "Day task enabled but no task now?");
  OpenByName("DayTaskUILogic");
}
void OnClickGuildButton() { OpenByName("GuildMainUILogic", 0); }        // EGuildTagType: home
void OnClickEndLessPveButton() { OpenByName("GuildMainUILogic", 5); }   // its battles
void OnClickVIPButton() {
  // No screen is opened here, only a request is sent, and not even that while AuditIsOpen() holds.
  if (!AuditIsOpen()) SendToServerGetState(true, 0);
}

void OnClickNavalPortButton() {
  const bool isBuilt = CloudFadeEffect::sChanges[CloudFadeEffect::DEPOT_TO_NAVAL];   // else clouds would hide nothing
  // The cast to void is needed because both arms of the conditional must have the same type, and
  // FadeIn returns nothing.
  isBuilt ? CloudFadeEffect::FadeIn(CloudFadeEffect::DEPOT_TO_NAVAL) : void(OpenByName("NavalPortMainUILogic"));
}
void OnClickAdviserButton() { OpenByName("AdviserUILogic", 1); }
void OnClickBattleLabMainButton() {
  constexpr int kSupportOfficers = 1;   // EBattleLabMainUIState
  const auto ship = Datas<Warships>().SelectPlayerShip();
  // The screen takes its two arguments as one list: the state, then the ship's type, or 0 if no
  // ship is selected.
  OpenByName("BattleLabMainUILogic", List<int>{kSupportOfficers, ship ? ship->GetStdWarship()->type : 0});
}

void OnClickReceiveThreeDayReward() {
  Send(PROTO_FIRST_RECHARGE::CSM_FIRST_RECHARGE_INFO);
  OpenByName("ReceiveThreeDayRewardUILogic");
}
void OnClickDiamondBattleButton() {
  // An id of 0 means that none is open; the touch then does nothing.
  if (const std::uint32_t battle = GetDiamondBattleCurOpenedId()) OpenByName("DiamondBattleUILogic", battle);
}
void OnClickThe7DayButton() {
  const auto carnival = Datas<Activities>().GetActivityByActivityType(PROTO_ACTIVITY::ID_Carnival);
  if (!carnival) return;
  // Both screens serve the same type of activity; TypeEx tells them apart, and only the first is
  // given the activity.
  if (carnival->TypeEx == 1)
    OpenByName("SpringFestivalCarnivalUILogic", carnival);
  else
    OpenByName("CarnivalNewUILogic");
}
void OnClickCarnivalInvationButton() {
  const auto groups = Datas<Carnival>().GetCarnivalInviationGroupsByType(0);
  // A value other than 0 leads to the screen of a single group, if there is one; with 0 the first
  // group of type 0 is taken, and an empty list opens nothing.
  if (const std::uint32_t group = OnlyCarnivalGroup(); GameUtil::GetStdGlobalVariablesInt(172) != 0) {
    if (group) OpenByName("CarnivalActivityUILogic", group);
  } else if (!groups.empty()) {
    OpenByName("IntegrationWarorderUILogic", OpenCombatParam{.groupId = int(groups[0]->GroupID)});
  }
}

static bool MayEnter(const StdPeriod& period) {   // else it tells why not
  std::string lack = PeriodActivityLimit(period.limitType1, period.value1_1, period.value1_2, period.value1_3);
  // The second limit is looked at only if the first is met, so the player reads one reason at a
  // time.
  if (lack.empty()) lack = PeriodActivityLimit(period.limitType2, period.value2_1, period.value2_2, period.value2_3);
  if (!lack.empty()) ShowToast(lack, Refusal);
  return lack.empty();
}
void OnClickPeriodActivityButton() {
  constexpr std::uint32_t kNewPlayers = std::uint32_t(PeriodActivityGroupType::NewPlayer);
  const auto record = Datas<PeriodActivity>().GetPeriodInfoById(kNewPlayers);
  const auto period = record ? GetMetaData<StdPeriod>(int(record->stdid)) : Row<StdPeriod>();
  // Once the record has mileage entries the limits are skipped, and && keeps MayEnter from showing
  // its toast.
  if (!period || (record->mileageinfo.empty() && !MayEnter(*period))) return;
  Send(PROTO_PERIODACTIVITY::CM_GETACTIVITYINFO);
  OpenByName("PeriodActivityMainUILogic", int(kNewPlayers));
}

// From the first shop for gifts that is open.
void OnClickLimitTimeGiftButton() {
  auto& shop = Datas<WebShop>();
  int gift = WebShopGift_LimitTime;
  while (gift <= WebShopGift_0005 && !shop.IsOpenWebshopFunc(WebShopEntranceEnum(gift))) ++gift;
  // If none is open, gift has run past WebShopGift_0005: curMallType then keeps its earlier value,
  // and the screen opens all the same.
  if (gift <= WebShopGift_0005) shop.curMallType = shop.GetCurEnteranceAppType(gift, 1);
  OpenByName("NewAllWelfareUILogic");
}

// Battles of the peak season: three screens over the years.
void OnClickDianFengButton() {
  using namespace FunctionPreviewHelper;
  constexpr int kPeaks = 1;   // PeaksBattleType
  // PeaksBattleOld is asked first, so it wins while both are visible. With neither visible the
  // same screen opens, but a state is added for the red points as well.
  if (GetIsFunctionVisible(PeaksBattleOld)) return void(OpenByName("BattlePeaksUILogic"));
  if (GetIsFunctionVisible(PeaksBattle)) return void(OpenByName("NewBattlePeaksMainUILogic", kPeaks));
  OpenByName("BattlePeaksUILogic");
  Datas<RedPontStateController>().AddState(RedPontStateController::eDianFengZhiZhan);
}
void OnClickCupMatchSeasonButton() {
  using namespace FunctionPreviewHelper;
  // The first screen appears only if StarRoadOld alone is visible; with both or neither, the
  // second one opens.
  const bool isRoadToStars = !GetIsFunctionVisible(StarRoadNew) && GetIsFunctionVisible(StarRoadOld);
  OpenByName(isRoadToStars ? "CupMatchSeasonUILogic" : "NewBattlePeaksMainUILogic");
}
void OnClickTriggerGlobalPVEButton() { OpenQuickUI(QuickUI_SocialPVE, "8"); }

// Two halls with the same screen
void OnClickSmallGameButton() { OpenByName("SmallGameMainUILogic", 1); }
void OnClickYaojiangButton() { OpenByName("SmallGameMainUILogic", 2); }

// The world map
constexpr double kPatience = 5;        // seconds: a later answer doesn't open anything
static double sAskedForCountry = -1;   // when; below 0: the player doesn't wait for it

// CountryRoleInfo() is used without a check, so both callers make sure of it first. A CountryID of
// 0 stands for a player without a country.
static void OpenWorldMap() {
  const bool hasCountry = Datas<Countries>().CountryRoleInfo()->CountryID != 0;
  OpenByName(hasCountry ? "DazuZaVareCountryUILogic" : "DazuZaVareMainUILogic");
  FunctionPreviewHelper::CheckPreview(FunctionPreviewHelper::SLG);
}
void OnClickSLG() {
  if (Datas<Countries>().CountryRoleInfo()) return OpenWorldMap();
  Send(PROTO_SOCIAL_SLG_COUNTRY::CSM_COUNTRY_ROLE_MYSELF);
  // A second touch while waiting asks again and starts the time afresh.
  sAskedForCountry = gClock.seconds;
}
void OpenWorldMapWhenKnown() {
  if (sAskedForCountry < 0 || !Datas<Countries>().CountryRoleInfo()) return;
  // The exchange ends the wait whether the answer is in time or not. Asked at 100 and first seen
  // at 104, the record opens the map; at 105 it doesn't, and the next touch opens it directly.
  if (gClock.seconds - std::exchange(sAskedForCountry, -1) < kPatience) OpenWorldMap();
}
