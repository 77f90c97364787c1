// Asks the platform which pages there are, and tells it how the player fares.
#include "platform/community/community.h"

#include <nlohmann/json.hpp>
#include <optional>
#include <set>

#include "core/device/game_prefs.h"
#include "core/device/game_quality.h"
#include "core/doors/community.h"
#include "core/doors/links.h"
#include "core/game_manager.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/ship_grades.h"
#include "core/main_thread.h"
#include "core/switches.h"
#include "core/text/calendar.h"
#include "core/timers.h"
#include "data/global/player/battle_totals.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/login_account.h"
#include "data/global/player/player.h"
#include "data/global/player/whole_datas.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/feature_ids.h"
#include "data/tables/ladder_ids.h"
#include "data/tables/meta_data.h"
#include "engine/device/web_requests.h"
#include "engine/lang/json.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "platform/connector.h"
#include "platform/heard.h"
#include "platform/native_class.h"
#include "platform/platform_messages.h"
#include "tables/StdSundrel_Head.h"
#include "ui/common/QuickUI.h"
using nlohmann::json;

// Stands between the game and the platform's community class, in both directions. Going out, it
// asks which pages exist, opens them, and tells the player's record, scores and ships when the
// server's messages in kTold arrive. Coming in, the platform calls the receivers at the end by
// name with a text; they change the news, the music or the screen. The news is shared: reports add
// to and take from it, opening a page takes from it, and after either OnCommunityChanged makes the
// buttons look again.
static constexpr NativeClass kCommunity("com.games.Zunq.SDK.QuilletSDK.QuilletSDKConnector");
// The order here is the order of the buttons. A row's kind must be the platform's number, since
// its news reports are matched by it. Help has no methods, so whoever uses isThere or show has to
// deal with that row first.
static const CommunityPage kPages[]{
    {CommunityPage::Tactic, "ID_Quillet_Tactic", "isTacticActivate", "showTactic",
     FunctionPreviewHelper::QuilletSDKSheQu},
    {CommunityPage::Match, "ID_Quillet_Match", "isMatchActivate", "showMacth", FunctionPreviewHelper::QuilletSDKSaiShi},
    {CommunityPage::Spread, "ID_Quillet_Spread", "isSpreadActivate", "showSpread",
     FunctionPreviewHelper::QuilletSDKYaoQing},
    {CommunityPage::Shop, "ID_Quillet_Shop", "isShopActivate", "showForum",
     FunctionPreviewHelper::QuilletSDKShangCheng},
    {CommunityPage::Club, "ID_Quillet_Club", "isClubActivate", "showClub", FunctionPreviewHelper::QuilletSDKJuLeBu},
    {CommunityPage::Live, "ID_Quillet_Live", "isBroadcastCenterActivate", "showBroadcastCenter",
     FunctionPreviewHelper::QuilletSDKZhibo},
    {CommunityPage::Pray, "ID_Quillet_Pray", "isPrayActivate", "showPray", FunctionPreviewHelper::QuilletSDKMiJing},
    {CommunityPage::Activity, "ID_Quillet_Activity", "isActivityActivate", "showActivity",
     FunctionPreviewHelper::QuilletSDKWenJuan},
    {CommunityPage::Help, "ID_Quillet_GoodGift", nullptr, nullptr, 0}};

namespace {
struct News : Facet {
  // Page kinds with unread news, as last reported. Help isn't among them: its state lies in
  // GamePrefs and outlasts the run.
  std::set<int> kinds;
  List<std::int32_t> record;   // that it was told
};
}
// The role is part of the key, so that each role on a device has its own red point.
static std::string HelpKey() { return "WXHelp_" + Datas<Player>().RoleId(); }
bool HasCommunityNews(int kind) {
  // A role that never opened Help has nothing stored and gets the default 1, which is news;
  // OpenHelp stores 0 and ends it.
  return kind == CommunityPage::Help ? GamePrefs::GetInt(HelpKey(), 1) > 0 : Datas<News>().kinds.contains(kind);
}

static bool IsThere(const CommunityPage& page) {
  // This switch takes away all pages, Help included.
  if (!gSwitches.QuilletSDK) return false;
  // Has to come before the question to the platform, as Help has no method to ask with.
  if (!page.isThere) return gSwitches.IsWxHelpOpen;
  return kCommunity.Ask<bool>(page.isThere) && FunctionPreviewHelper::GetIsFunctionVisible(page.feature);
}
// Each call goes through the conditions again, so the list holds for the moment only. The pointers
// lead into kPages and stay valid.
List<const CommunityPage*> CommunityPages() {
  List<const CommunityPage*> pages;
  for (const CommunityPage& page : kPages)
    if (IsThere(page)) pages.push_back(&page);
  return pages;
}
bool HasCommunity() {
  // The list comes last because making it asks the platform about page after page; the cheaper
  // conditions spare that.
  return !AuditIsOpen() && FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::QuilletSDK) &&
         !CommunityPages().empty();
}
bool HasAnyCommunityNews() {
  // Goes by the pages that are there: news about one that this player can't open lights nothing.
  return std::ranges::any_of(CommunityPages(), [](auto* page) { return HasCommunityNews(page->kind); });
}

static std::string ForumQuery() {
  const RoleFacts who = WhoPlays();
  const auto login = Datas<Account>().SvrListLoginData;
  const auto face = FindMetaData<StdSundrel_Head>(Datas<Player>().PlayerStdHeadIconID);
  // Without a login or a known head the field stays in the query with an empty value.
  const FormFields fields{{"userid", login ? ToText(login->UserID) : ""},
                          {"serverid", who.serverId},
                          {"roleid", who.roleId},
                          {"servername", who.serverName},
                          {"rolename", who.name},
                          {"goldnum", who.diamonds},
                          {"headimg", face ? ToText(face->Head_Resource) : ""},
                          {"gametoken", Datas<Account>().sQuilletWebToken}};
  // Begins with "&", so it continues a query and doesn't start one.
  return "&" + EncodeForm(fields);
}
// The red point is put out at once, without waiting for the link, which may come later or not at
// all. Callers fire OnCommunityChanged themselves.
static void OpenHelp() {
  PrivateDomainReport::ReportData(OpenInBrowser);
  PrivateDomainReport::ReportPoint("EVENT_crmClick");
  GamePrefs::SetInt(HelpKey(), 0);
}
// Another way to the same link, from outside the community's screen. It fires the notification
// here because OpenHelp doesn't.
const QuickUI::Jump kHelp{QuickUI_QuilletWXHelp, [](const Any&) {
                            OpenHelp();
                            OnCommunityChanged();
                          }};

void OpenCommunityPage(const CommunityPage& page) {
  // Must happen before the notification below, or the buttons would be filled again with the old
  // red point.
  Datas<News>().kinds.erase(page.kind);
  if (page.kind == CommunityPage::Help) {
    OpenHelp();
  } else if (page.kind == CommunityPage::Shop) {
    // Of the pages, this one alone is given the player's data.
    kCommunity.Do(page.show, ForumQuery());
  } else {
    kCommunity.Do(page.show);
  }
  OnCommunityChanged();
}

// What it is told: how the player fares

static std::string Percent(double part) { return Format("{0:0.##}%", 100 * part); }
// Who never tried never failed.
static double Rate(int part, int whole) { return whole > 0 ? double(part) / whole : 1; }
// Sends the battle counts and the rates made of them, unless the counts are the same as last time.
static void TellRecord() {
  using namespace WARSHIP;
  const auto total = [](EWarshipFightTotal which) {
    return std::int32_t(Datas<BattleTotals>().GetTotal(E_TOTAL_TYPE_Global, which));
  };
  const int fights = total(E_WARSHIP_TOTAL_FightCount), wins = total(E_WARSHIP_TOTAL_Win),
            sunk = total(E_WARSHIP_TOTAL_AtkKill);
  const std::pair<const char*, std::int32_t> counts[]{{"setTotalFightNum", fights},
                                                      {"setTotalFightWinNum", wins},
                                                      {"setTotalFightFailNum", fights - wins},
                                                      {"setTotalDestoryNum", sunk},
                                                      {"setTotalDestoriedNum", total(E_WARSHIP_TOTAL_Die)},
                                                      {"setTopDestoryNum", total(E_WARSHIP_TOTAL_AtkKillMax)},
                                                      {"setTopDamageNum", total(E_WARSHIP_TOTAL_AtkOutMax)},
                                                      {"setMVPTime", total(E_WARSHIP_TOTAL_MVP)}};
  List<std::int32_t> record;
  for (const auto& [method, count] : counts) record.push_back(count);
  // Stores the new counts and compares the former ones in one step. At first the former list is
  // empty and so differs from these eight, which lets even a record of zeros through once.
  if (std::exchange(Datas<News>().record, record) == record) return;   // servers tell each kind of battle by itself
  for (const auto& [method, count] : counts) kCommunity.Do(method, count);
  const double won = Rate(wins, fights), hit = Rate(total(E_WARSHIP_TOTAL_AtkHit), total(E_WARSHIP_TOTAL_AtkCount));
  // 6 wins in 10 fights give "60%" and "40%". Before the first fight the rate is 1, hence "100%"
  // and "0%".
  kCommunity.Do("setRateWin", Percent(won));
  kCommunity.Do("setRateFail", Percent(1 - won));
  kCommunity.Do("setRateHit", Percent(hit));
  // Rounded to one decimal: 7 sunk in 3 fights is 23.3 before rounding, then 23, then 2.3. Without
  // fights it is 0, which avoids the division.
  kCommunity.Do("setDestoryNumPerFight", fights ? std::round(10 * float(sunk) / float(fights)) / 10 : 0.f);
}
static void TellScores() {
  const auto role = Datas<Player>().PlayerInfo;
  if (!role) return;
  // The 0 in the list is the lower bound, in case all three scores are negative. The level below
  // is worked out from this same number, so that the two agree.
  const auto ladder = std::int32_t(std::max<std::int64_t>(
      {role->LadderScore, role->LadderScore_single, role->LadderScore_team, 0}));   // the best of the three
  kCommunity.Do("setTotalScore", std::int32_t(role->Score));
  kCommunity.Do("setSeasonScore", std::int32_t(role->ScoreSeason));
  kCommunity.Do("setLadderScore", ladder);
  kCommunity.Do("setLadderLevel", std::int32_t(PlayerShipHelper::GetSprotsLevelByScore(ladder, ELadderType_All)));
}
// Sends the whole list each time, as a sequence: clear, one call for each ship, then setWarShips
// to close it. A player without ships still gets the first and the last call.
static void TellShips() {
  kCommunity.Do("clearWarShips");
  for (const auto& ship : Datas<Warships>().GetWarshipList())
    kCommunity.Do("addWarShip", std::int32_t(ship->StdWarshipID()));
  kCommunity.Do("setWarShips");
}
static void TellShipsOnce() {   // many may change at once
  static bool isDue = false;
  // Five messages before the task runs make one task: the first sets isDue, the other four find it
  // set.
  if (!std::exchange(isDue, true))
    UIRunTaskManager::AddTask([] {
      // Reset before the telling, so that a change from then on gets a task of its own.
      isDue = false;
      TellShips();
    });
}
// Tells everything once the server's data has ended; afterwards the single messages below keep
// their own part up to date. The registration date is told here alone.
static void TellCommunity() {
  TellRecord();
  TellScores();
  if (const auto role = Datas<Player>().PlayerInfo)
    kCommunity.Do("setRegDate", ToText(GameUtil::GetTime(std::int64_t(role->CreateTime)), "yyyy/MM/dd"));
  TellShipsOnce();
}
const Heard kTold{{PROTO_ROOM_MAIN::SM_DATA_END, TellCommunity},
                  {PROTO_WARSHIP::SM_TOTAL, TellRecord},   // after each battle
                  {PROTO_WARSHIP::SM_WARSHIP_LIST_INIT, TellShipsOnce},
                  {PROTO_WARSHIP::SM_WARSHIP_LIST, TellShipsOnce},
                  {PROTO_WARSHIP::SM_WARSHIP_APPEND, TellShipsOnce},
                  {PROTO_WARSHIP::SM_WARSHIP_STDID_1_TO_2, TellShipsOnce},
                  {PROTO_WARSHIP::SM_WARSHIP_UPDATEDUETIME, TellShipsOnce},
                  {PROTO_WARSHIP::SM_WARSHIP_DELETE, TellShipsOnce},
                  {PROTO_ROLE::SM_SCORE, TellScores},
                  {PROTO_ROLE::SM_SCORE_SEASON, TellScores},
                  {PROTO_ROLE::SM_UPDATE_LADDER_SCORE, TellScores}};

// Newcomers aren't disturbed, and neither is a screen that comes up.
void FollowLobby(bool isShown) {
  constexpr float kDelay = 0.25f;   // seconds
  // isWanted is what the lobby wants now, isOpen whether the view was asked for and not yet
  // hidden, isHeard whether the listener is registered. They are static because the timer reads
  // them after this call has returned.
  static bool isWanted = false, isOpen = false, isHeard = false;
  if (isShown && !std::exchange(isHeard, true)) kCommunity.Do("registerStatesListener");   // its news, from now on
  isWanted = isShown && Datas<WholeDatas>().GuideFinish;
  // Hides only what was shown: leaving the lobby before the delay is over sends nothing.
  if (!isShown && std::exchange(isOpen, false)) kCommunity.Do("hideVLiveFloatView");
  if (isWanted)
    GameManager::TimeManager().RegisteTime(kDelay, [] {
      // Asks isWanted again, since the lobby may have gone in the meantime. If the player leaves
      // and returns within 0.25 seconds, two timers are running; the first opens the view and the
      // second finds isOpen set.
      if (isWanted && !std::exchange(isOpen, true)) kCommunity.Do("showVLiveFloatView");
    });
}

// What it reports

// {"type": 7, "hasMessage": true}, where each value may be a text as well. None: it can't be read.
static std::optional<std::pair<int, bool>> ReadReport(const std::string& text, const char* number, const char* state) {
  const json report = ParseJson(text);
  int which = 0;
  // A missing number isn't taken for 0: the whole report is dropped.
  if (!report.is_object() || !TryParse(PlainText(report.value(number, json())), which)) return std::nullopt;
  const std::string is = PlainText(report.value(state, json()));
  // Only these two words count; a state of "1" makes the report unreadable.
  return is == "true" || is == "false" ? std::optional(std::pair(which, is == "true")) : std::nullopt;
}
static void OnQuilletMessageStatus(const std::string& text) {
  const auto news = ReadReport(text, "type", "hasMessage");
  if (!news) return;
  auto& kinds = Datas<News>().kinds;
  // The kinds are a set, so the same report twice changes nothing, and a "false" for a kind
  // without news does no harm.
  if (news->second)
    kinds.insert(news->first);
  else
    kinds.erase(news->first);
  OnCommunityChanged();
}
static void OnQuilletMessageActionExtra(const std::string& text) {
  constexpr int kLiveView = 1;
  const auto action = ReadReport(text, "action", "state");
  // Other actions are passed over, and so is a report that can't be read.
  if (!action || action->first != kLiveView) return;
  // The game's music rests while the live view is on, and goes on when it reports false.
  action->second ? GameQuality::PauseAudioBGMusic() : GameQuality::ResumeAudioBGMusic();
}
// The names are the platform's and must match it letter for letter. The last two ignore the text:
// a changed entrance makes the buttons look again once the platform has been asked anew, and a
// recharge opens the game's own screen.
const PlatformReceiver kReceivers[]{
    {"OnQuilletMessageStatus", OnQuilletMessageStatus},
    {"OnQuilletMessageActionExtra", OnQuilletMessageActionExtra},
    {"OnQuilletMessageEntranceChange", [](const std::string&) { AskPlatformAnew([] { OnCommunityChanged(); }); }},
    {"OnQuilletMessageRecharge", [](const std::string&) { QuickUI::ShowQuickUI(QuickUI_ChongZhi); }}};
