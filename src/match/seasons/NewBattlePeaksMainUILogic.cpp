// The event's timetable says whether matches are played now.
#include "match/seasons/NewBattlePeaksMainUILogic.h"

#include "core/game_manager.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/player_names.h"
#include "core/text/calendar.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/activities/cycle_activities.h"
#include "data/global/carnival/open_combat_param.h"
#include "data/global/carnival/war_orders.h"
#include "data/global/esports/season.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/player.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "match/esports/MatchBattleRoomUILogic.h"
#include "messages/PROTO_ACTIVITY_CYCLE.h"
#include "messages/PROTO_ESPORTS_SEASON.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "tables/StdESportsSeason.h"
#include "tables/StdInvitationGroup.h"
#include "tables/StdWarship.h"
#include "ui/common/help.h"
#include "ui/framework/ui_manager.h"
using namespace FunctionPreviewHelper;

static const TemplateOf<NewBattlePeaksMainUILogic> kTemplate{"NewBattlePeaksFrame"};
static const TemplateOf<CupMatchSeasonUILogic> kCups{"CupMatchSeasonFrame"};

constexpr std::uint32_t kEvent = 101051;   // of the peak battle, in CycleActivities
enum { Idle, Searching, Fighting };        // match_status

// Compares addresses, so it is true only for this very screen and not for another of the same
// class.
static bool IsOnTop(UIBase& screen) { return GameManager::UIManager().GetTopUI().Get() == &screen; }
static bool IsOpen(FuncitonType feature) { return GetIsFunctionVisible(feature) && GetIsFunctionUnlock(feature); }

// Both sides

void NewBattlePeaksMainUILogic::OnOpen(const Any& param) {
  // Without an int the side chosen last is kept. Any number other than StarRoad is taken as Peaks,
  // so mOpenType holds one of the two values whatever the caller passes.
  if (const int* type = param.TryGet<int>()) mOpenType = *type == StarRoad ? StarRoad : Peaks;
  // Done whichever side opens first, so that a later switch to the cups needs only Show.
  mCupMatchUI->Begin();
}
// Both requests go out at each showing. Until the answers come, the screen draws from what
// EsportsSeason already holds.
void NewBattlePeaksMainUILogic::ShowUI(const Any& param) {
  SendEsportSeasonInfo();
  SendEsportBattleMatchStatusInfo();
  Screen::ShowUI(param);
}
// The tabs appear only when both sides are open to the player. The peak side is shown if it is
// wanted and open; in every other case the choice falls to the star road, and SetSwitchTag stores
// that in mOpenType.
void NewBattlePeaksMainUILogic::ReloadDatas() {
  const bool hasBoth = IsOpen(StarRoadNew) && IsOpen(PeaksBattle);
  mTagBgs.SetActive(hasBoth);
  mPeaksTag->mLabel->text = Localise("ID_BattlePeaks_PeaksTitle");
  mStarRoadTag->mLabel->text = Localise("ID_BattlePeaks_StarRoadTitle");
  mCombatReward.SetActive(bool(PeaksPass()));
  SetSwitchTag(mOpenType == Peaks && IsOpen(PeaksBattle) ? Peaks : StarRoad);
}
// Keeps mOpenType, the tab marks and the two nodes in step; changing mOpenType elsewhere while the
// screen is up would make OnUpdate drive the hidden side. The node is switched on before its
// content is drawn.
void NewBattlePeaksMainUILogic::SetSwitchTag(PeaksBattleType type) {
  mOpenType = type;
  mPeaksTag->mMark.SetActive(type == Peaks);
  mStarRoadTag->mMark.SetActive(type == StarRoad);
  mPeaksNode.SetActive(type == Peaks);
  mCupNode.SetActive(type == StarRoad);
  type == Peaks ? mPeaksBattleUI->Show() : mCupMatchUI->Show();
}
// The countdowns of the peak side run on even beneath another screen, while the cup boards are
// updated only when this screen is on top.
void NewBattlePeaksMainUILogic::OnUpdate() {
  if (mOpenType == Peaks)
    mPeaksBattleUI->Update();
  else if (IsOnTop(*this))
    mCupMatchUI->Update();
}
void NewBattlePeaksMainUILogic::ClickRankButton() { OpenByName("NewPeakBattleRankUILogic"); }
void NewBattlePeaksMainUILogic::ClickCombat() {
  // Asked again at the touch, since the pass may have ended after ReloadDatas showed the button.
  const auto prizes = PeaksPass();
  if (!prizes) return;
  // The variable chooses between two screens for the same pass: 0 opens the second, anything else
  // the first. Both get the same group id.
  OpenByName(
      GameUtil::GetStdGlobalVariablesInt(Variable::PassStyle) ? "PeaksCombatUILogic" : "IntegrationWarorderUILogic",
      OpenCombatParam{.groupId = prizes->ID});
}
void NewBattlePeaksMainUILogic::OnReciveEsportInfoSelf() { OpenMatchRoom(); }   // a match was found

void CupMatchSeasonUILogic::OnOpen(const Any&) { mBoards->Begin(); }
void CupMatchSeasonUILogic::OnUpdate() {
  if (IsOnTop(*this)) mBoards->Update();
}

// The player's record

static std::uint32_t MatchStatusNow() {
  const auto match = Datas<EsportsSeason>().EsportMatchInfo;
  return match ? match->match_status : std::uint32_t(Idle);
}
// Text that cannot be read as a time gives an empty string.
static std::string Date(const std::string& text) {
  const auto time = ReadTime(text);
  return time ? ToText(*time, "yyyy/MM/dd") : "";
}
void NewBattlePeaksUILogic::Show() {
  static constexpr const char* kCaptionsOf[] = {"ID_PeaksBattle_Match", "ID_PeaksBattle_Matching",
                                                "ID_PeaksBattle_Battle"};
  UpdateSeasonInfo();
  UpdateDJSLabel();
  // The status comes from the server and is used as an index, so it is capped at the last caption:
  // a status of 5 would read entry 2, not run past the array.
  mMatchLabel->text = Localise(kCaptionsOf[std::min<std::uint32_t>(MatchStatusNow(), Fighting)]);
}
// Name and portrait come from the player and are drawn at once. The rest needs the season's data;
// until that is there, the labels keep what they show, and mNews calls Show again when it comes.
void NewBattlePeaksUILogic::UpdateSeasonInfo() {
  const Player& player = Datas<Player>();
  mHeadIcon->path = GameUtil::BigHeadIcon(player.PlayerStdHeadIconID);
  mMyName->text = player.PlayerInfo ? ToText(player.PlayerInfo->Name) : "";
  const auto season = Datas<EsportsSeason>().EsportSeasonInfo;
  if (!season) return;
  const auto ship = FindMetaData<StdWarship>(int(season->Warship));
  const std::string first = season->PreESportsRoleName, nobody = Localise("ID_PeaksBatle_FirstRankNull");
  const std::uint32_t counted = season->AddScoreBattleCnt;
  // A ScoreRank of 0 means not listed.
  mRank->text = season->ScoreRank ? ToText(season->ScoreRank) : Localise("ID_Rank_NotListed");
  mRankCount->text = ToText(season->CurSeasonScore);
  mWinRate->text = Format("{0}%", season->BattleWinRate);
  mRateShipName->text = ship ? ToText(ship->name) : nobody;
  mNowCount->text = ToText(season->CurrentFightCnt);
  // Only a limited number of battles counts for the score, so the first figure stops at that
  // limit: 12 fought with 10 counted shows 10/10, while mNowCount still says 12.
  mNowSocre->text = Format("[6dff93]{0}[-]/{1}", std::min(season->CurrentFightCnt, counted), counted);
  mFirstRankName->text = first.empty() ? nobody : first;
  const auto row = FindMetaData<StdESportsSeason>(int(season->StdESportsSeasonID));
  mTitleLableDesc->text = row ? Localise(row->seasonName.c_str()) : "";
  mTitleTime->text = row ? Date(row->startTime) + "—" + Date(row->EndTime) : "";
}

// Looks for the earliest planned time that is not yet past, whatever the order of the nodes; 0 in
// next means none found so far. With now at 1000 and nodes at 900, 1500 and 1200, it picks 1200
// and formats the remaining 200.
static std::string UntilNext(const char* key, EActivityCycleStatus status) {   // empty: nothing is planned
  const std::int64_t now = CurServerTime();
  std::int64_t next = 0;
  for (const auto& node : Datas<CycleActivities>().GetRycleActivityTimeNodeByStatus(kEvent, std::uint32_t(status)))
    if (node->NextExeTime >= now && (!next || node->NextExeTime < next)) next = node->NextExeTime;
  return next ? Localise(key, GameUtil::FormatVavUzTimerString(next - now)) : "";
}
// The first label counts to the opening while the event is closed, and to the close while it is
// open or in its reward phase. The second counts to the reward phase while open, then to the
// close. In any other status both are empty.
void NewBattlePeaksUILogic::UpdateDJSLabel() {
  const int status = Datas<CycleActivities>().GetRycleActivityCurStatus(kEvent);
  mPeaksTimeLeft->text = status == EACStatus_Close ? UntilNext("ID_BattlePeaks_NextTimeLeft", EACStatus_Open)
                         : status == EACStatus_Open || status == EACStatus_Reward
                             ? UntilNext("ID_BattlePeaks_TimeLeft", EACStatus_Close)
                             : "";
  mPeaksBattleTimeLeft->text = status == EACStatus_Open ? UntilNext("ID_BattlePeaks_Reward_TimeLeft", EACStatus_Reward)
                               : status == EACStatus_Reward
                                   ? UntilNext("ID_BattlePeaks_Battle_TimeLeft", EACStatus_Close)
                                   : "";
  mMatchSp->spriteName = status == EACStatus_Open ? "start" : "secondary";
}
// Only the countdowns and the button's sprite are renewed in each frame; the record and the
// button's caption wait for the next Show.
void NewBattlePeaksUILogic::Update() { UpdateDJSLabel(); }

// One button both joins and leaves the queue. Searching cancels, Idle starts, and with a match
// already under way the touch does nothing. The status is the last one the server reported, so the
// caption does not change here.
void NewBattlePeaksUILogic::ClickMatch() {
  const std::uint32_t status = MatchStatusNow();
  if (status == Searching) return SendEsportBattleCancelMatch();
  if (status == Idle) SendEsprotBattleStartMatch();
}
void NewBattlePeaksUILogic::ClickHelp() { ShowHelp("ID_NewBattlePeaks_Help1"); }
void NewBattlePeaksUILogic::SingUpFleetBattle() { OpenByName("PeaksFleetEsportsReadyUILogic"); }
