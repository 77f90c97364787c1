// Activities, carnivals and draws of the season.
#include "core/event_points.h"
#include "core/lookups/global_variables.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/casting_event.h"
#include "data/global/activities/navigation.h"
#include "data/global/activities/paid_week.h"
#include "data/global/activities/red_points.h"
#include "data/global/carnival/carnival.h"
#include "data/global/carnival/carnival_rewards.h"
#include "data/global/carnival/open_combat_param.h"
#include "data/global/player/player.h"
#include "data/global/shops/exchange.h"
#include "data/global/shops/recharge.h"
#include "data/tables/feature_ids.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "ui/common/QuickUI.h"
#include "ui/common/lobby_entries.h"
#include "ui/framework/screen.h"
using namespace FunctionPreviewHelper;

// Lists the buttons for seasonal events and holds the openers that need more than a screen's name.
// The carnival's opener serves both its button and a QuickUI jump, so the two lead to the same
// place. The won event has no fixed caption: its name and target are looked up through
// EventWithPrize at each call.
static void OnClickCarnivalInvationButton() {
  // The leading colons pick the data class, since the feature ids brought in above have a Carnival
  // too.
  const auto groups = Datas<::Carnival>().GetCarnivalInviationGroupsByType(kLobbyPasses);
  // The group is looked up in either case but used only when PassStyle isn't 0; otherwise the
  // first pass of the list decides.
  if (const std::uint32_t group = OnlyCarnivalGroup(); GameUtil::GetStdGlobalVariablesInt(Variable::PassStyle) != 0) {
    if (group) OpenByName("CarnivalActivityUILogic", group);
  } else if (!groups.empty()) {
    OpenByName("IntegrationWarorderUILogic", OpenCombatParam{.groupId = int(groups[0]->GroupID)});
  }
}
// The jump's argument is ignored.
const QuickUI::Jump kJump{QuiickUI_CarnivalActivity, [](const Any&) { OnClickCarnivalInvationButton(); }};
static void OnClickActivityNavigation() {
  OpenByName("ActivityNavigationUILogic");
  const auto& data = GetActivityNavigationData();
  PointEvent(ActivityNavigationPoint, Format("{0}|{1}|{2}|{3}|1", Datas<Player>().MilitaryRank(),
                                             Datas<Recharge>().CurVIPLV, data.ThemeID, data.ThemeName));
}
// Needs an event to be there, which the row's hasNews tells; ask that first.
static std::string NameOfWonEvent() { return Localise(ToText(EventWithPrize()->title)); }
static void OpenWonEvent() {
  const auto event = EventWithPrize();
  // The three ids travel as one text: group 3, event 12 and second group 5 become "3|12|5".
  QuickUI::ShowQuickUI(QuickUI_HuoDong, Format("{0}|{1}|{2}", event->GroupID, event->id, event->Group2ID));
}

const LobbyEntry kEntries[]{
    {"ActivityButton", "ID_Activity", "ActivityMainLogic", HuoDong, {.hasNews = HasActivityNews}},
    {"CarnivalInvationButton",
     "ID_PeaksCombat_Title",
     OnClickCarnivalInvationButton,
     0,
     {.isDue = IsCarnivalDue, .hasNews = HasCarnivalNews}},
    {"ActivityNavigationButton",
     "ID_ActivityNavigation_Title",
     OnClickActivityNavigation,
     ActivityNavigation,
     {.isDue = IsNavigationDue, .hasNews = HasNavigationNews}},
    {"PaidWeekButton",
     "ID_QuickUIJump_1017",
     "RechargeLoginActivityUILogic",
     0,
     {.isDue = IsPaidWeekDue, .hasNews = HasPaidWeekNews, .isFirstGift = true}},
    {"",
     nullptr,
     OpenWonEvent,
     HuoDong,
     {.hasNews = [] { return bool(EventWithPrize()); }, .name = NameOfWonEvent, .isFirstGift = true}},
    {"NewExchangeButton",
     "ID_NewExchange_MainBtnTxt",
     "FriendGiftItemsInfoLogic",
     0,
     {.isDue = IsNewExchangeDue, .hasNews = HasNewExchangeNews}},
    {"ZhuJianButton",
     "ID_CastingShip",
     "CastingShipMainUILogic",
     ZhuJian,
     {.isDue = IsCastingDue, .hasNews = HasCastingNews}},
};
