// Finds out where the player belongs, and which ways into battle are open.
#include "lobby/play.h"

#include "core/doors/match.h"
#include "core/lookups/match_modes.h"
#include "core/text/calendar.h"
#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/global/esports/season.h"
#include "data/global/guild/bosses.h"
#include "data/global/guild/clan_war_cup.h"
#include "data/global/matches/rooms.h"
#include "data/global/matches/team.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/social/social_team.h"
#include "data/tables/meta_data.h"
#include "data/tables/queries.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "handlers/social/team.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_CW_CUP.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "tables/StdGroupOpenTimes.h"
#include "tables/StdRoomMatchMode.h"
#include "ui/common/QuickUI.h"
#include "ui/common/feature_locks.h"
#include "ui/common/lobby_entries.h"
#include "ui/common/purchases.h"
#include "ui/framework/screen.h"
using namespace FunctionPreviewHelper;

// Leads the play and team buttons to where the player already is, and only then to something new.
// A team comes first, then a room or a contest; after that Play offers the modes or starts a
// match, while OnClickTeamPlayButton offers team modes or creates a team. Play hands players with
// a team over to OnClickTeamPlayButton, so the locks there hold for them too. InTeamText and
// OpenOwnTeam go through the kinds of team in the same order.
constexpr int kBossTeamSize = 5, kCupTeamSize = 10;

static Ref<PROTO_CW_CUP::TSM_CWCUB_TEAM> OwnCupTeam() {   // none: the player isn't in it
  const auto& cup = Datas<ClanWarCup>();
  // A record of the team isn't enough: the player must also be among the cup's members.
  return cup.CucubTeamInfo && cup.GetCwcubMemberInfo(Datas<Player>().RoleId()) ? cup.CucubTeamInfo : nullptr;
}

std::string InTeamText() {
  if (!Datas<Team>().IsTheTeam()) return "";
  const auto text = [](std::size_t members, std::size_t places) {
    return Localise("ID_InTheTeamDesc", int(members), int(places));
  };
  if (const auto team = Datas<SocialTeam>().SocialTeamInfo)
    return text(team->Team->Members.size(), team->Team->Member_CountMax);
  if (const auto team = Datas<GuildBoss>().BossTeamInfo) return text(team->member.size(), kBossTeamSize);
  if (OwnCupTeam()) return text(OwnCupTeam()->member.size(), kCupTeamSize);
  // Reached only when IsTheTeam() holds and no other kind of team has answered.
  const auto team = Datas<Team>().TeamInfo;
  return text(team->MemberInfo.size(), team->Max_Team_Count);
}

// The caller checks IsTheTeam() first. An ordinary team without members opens nothing.
static void OpenOwnTeam() {
  const int kind = Datas<SocialTeam>().GetSocialETeamType();
  if (kind == PROTO_SOCIAL_TEAM::ETeamType_PVP)
    OpenByName("SocialPVPTeamUILogic");
  else if (kind == PROTO_SOCIAL_TEAM::ETeamType_PVE)
    OpenByName("SocialPveTeamUILogic");
  else if (Datas<GuildBoss>().BossTeamInfo)
    OpenByName("GuildBossTeamUILogic");
  else if (OwnCupTeam())
    OpenByName("TerritorialWar2ReadyUILogic");
  else if (!Datas<Team>().TeamInfo->MemberInfo.empty())
    OpenByName("TeamMainUILogic");
}

static bool OpenRoomOrContest() {   // false: the player is in none
  constexpr int kPeaks = 1;         // PeaksBattleType
  const auto match = Datas<EsportsSeason>().EsportMatchInfo;
  if (Datas<BattleRoom>().RoomData) {
    OpenByName("BattleRoomMainUILogic");
    return true;
  }
  if (match && match->match_status == 1) {
    OpenByName("NewBattlePeaksMainUILogic", kPeaks);
    return true;
  }
  return false;
}

static bool HasSeveralModes() {
  // In the domestic area one visible feature is enough; elsewhere the switch must be on and the
  // player's level at least min_level, with a missing row or role counting as no.
  if (GameUtil::IsDomesticArea())
    return GetIsFunctionVisible(TianTi) || GetIsFunctionVisible(Fangjian) || GetIsFunctionVisible(Carrer) ||
           GetIsFunctionVisible(FuncitonType::DiamondBattle);
  const auto mode = GetMetaData<StdRoomMatchMode>(emMatchMode_Athletics);
  const auto role = Datas<Player>().PlayerInfo;
  return GameUtil::IsFunctionActive(FunctionSwitch::MatchModes) && mode && role && int(role->Level) >= mode->min_level;
}

static void Play(bool choosesMode) {
  if (Datas<Team>().IsTheTeam()) return OnClickTeamPlayButton();
  if (OpenRoomOrContest()) return;
  // The choice of mode comes before CheckEngery(), which therefore matters here only to a match
  // that would start at once.
  if (choosesMode)
    OpenByName("MatchModeUILogic");
  else if (GameUtil::CheckEngery())
    ShowEngeryTipsUI();
  else
    StartToMatchGame(emMatchMode_Normal);
}
void OnClickPlayGame() { Play(HasSeveralModes()); }
// Skips the choice of mode, but not a team, room or contest.
void PlayAtOnce() { Play(false); }

void OnClickTeamPlayButton() {
  if (!GetIsFunctionVisible(ZuiDui)) return ShowFunctionLockedTips(ZuiDui);
  if (TellRankLock(ZuiDui)) return;
  // Play has asked this already, but the team button and the jump below come here directly.
  if (Datas<Team>().IsTheTeam()) return OpenOwnTeam();
  if (OpenRoomOrContest()) return;
  if (GameUtil::IsFunctionActive(FunctionSwitch::TeamModes))
    OpenByName("TeamModeUILogic");
  else
    SendToServerCreateTeam({.WarshipStdID = 0, .Team_Mode = 1, .Battle_Mode = 0});
}

constexpr int kTeamPlay = 130;   // where tasks that ask for a team lead
// The jump's parameter is ignored: the player goes the same way as with the button.
static const QuickUI::Jump kToTeam{kTeamPlay, [](const Any&) { OnClickTeamPlayButton(); }};

static std::string PlayButtonName() {
  return Localise(Datas<Team>().IsTheTeam() ? "ID_main_TeamInfo" : "ID_Main_StartBattle");
}
std::string PlayButtonTip() {
  constexpr int kGreatBattle = 1, kSunday = 7;   // Type; weekdays begin with 0 for Sunday, which may be 7 too
  const int today = LocalTime(CurServerTime()).DayOfWeek();
  const auto times = FirstRow<StdGroupOpenTimes>([=](const StdGroupOpenTimes& row) {
    // On a Sunday today is 0, and rows with Week 0 or 7 match; on a Wednesday it is 3, and only
    // Week 3 does.
    return row.Type == kGreatBattle && (row.Week == today || (row.Week == kSunday && today == 0));
  });
  // The day alone isn't enough: the text appears only within the row's show times, and is empty
  // otherwise.
  const bool isOn = times && GameUtil::TheTimeSpan(today, times->ShowOpentime, times->ShowClose, CurServerTime());
  return isOn ? ToText(times->Describe3) : "";
}

const LobbyEntry kEntries[]{
    {"PlayButton", "ID_Main_StartBattle", OnClickPlayGame, 0, {.name = PlayButtonName}},
    {"TeamPlayButton", "ID_Team_InviteTitle", OnClickTeamPlayButton, ZuiDui, {.needsRank = true}},
};
