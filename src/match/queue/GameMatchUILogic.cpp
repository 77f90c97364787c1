// Follows what the server says of the search; the battle's stage takes over when a match is found.
#include "match/queue/GameMatchUILogic.h"

#include "core/sound/ui_sound_player.h"
#include "core/stages/arena_connection.h"
#include "core/text/durations.h"
#include "data/global/matches/team.h"
#include "data/global/player/battle_totals.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_MATCH.h"
#include "messages/WARSHIP.h"

// Shows how long a search has lasted and whether it may be cancelled. Messages about the search
// set the texts, the start time and mMayCancel, while OnUpdate asks in each pass whether a battle
// is coming and lets that override them. Closing the window releases the search data that it
// shares with the other queue window.
static const TemplateOf<GameMatchUILogic> kTemplate{"GameMatchFrame"};

constexpr int kSearchSound = 62, kGivenUpSound = 61;
constexpr int kFirstBattles = 2;   // newcomers can't leave the queue before them

void GameMatchUILogic::OnOpen(const Any&) {
  mTimeToMatch = gClock.seconds;
  mTitleLabel->text = Localise("ID_Match_Title");
  mMatchTimeLabel->text = "";
  if (std::exchange(Datas<MatchSearch>().MMatchEnter, false)) OnGameMatchEnter();
}

void GameMatchUILogic::OnGameMatchEnter() {
  const auto search = Datas<MatchSearch>().MatchEnterData;
  if (!search || IsOpenByName("GamePushMatchUILogic")) return;   // with offers: that one tells of it
  mTimeToMatch = gClock.seconds;
  mTitleLabel->text = Localise("ID_Match_Title");
  mMatchTimeLabel->text = Localise("ID_Match_Server_Time", search->waittime);
  // Leave to cancel comes with the search data; OnGameMatchCancel takes it back until another
  // search begins.
  mMayCancel = search->can_Cancel;
  UISoundPlayer::PlayUISound(kSearchSound);
}

// The server lets go after a moment, and says so.
void GameMatchUILogic::OnGameMatchCancel(const PROTO_MATCH::TSM_ROOM_CANCEL_MATCH& answer) {
  mTimeToMatch = gClock.seconds;
  mTitleLabel->text = Localise("ID_Match_Cancel");
  mMatchTimeLabel->text = Localise("ID_Match_Cancel_Time", answer.waittime);
  mMayCancel = false;
  UISoundPlayer::PlayUISound(kGivenUpSound);
}

void GameMatchUILogic::OnUpdate() {
  const int seconds = int(gClock.seconds - mTimeToMatch);
  mTimeLabel->text = GameUtil::FormatTimerStringMinuteSecond(seconds);
  // Asked anew each time, so the radar and the button return if the battle falls through.
  const bool isFound = IsBattleComing();
  mRadar.SetActive(!isFound);
  mCancelButton.SetActive(mMayCancel && !isFound);
  if (!isFound) return;
  mTitleLabel->text = Localise("ID_Match_Success");
  mMatchTimeLabel->text = "";
}

void GameMatchUILogic::OnClickCancel() {
  const std::int64_t battles = Datas<BattleTotals>().GetTotal(WARSHIP::E_TOTAL_TYPE_Global, 0);
  // With 0 or 1 battles the click sends nothing; from 2 on it does.
  if (battles >= kFirstBattles) SendToServerCancelGameMatch();
}

void ForgetSearchOf(const UIBase& window) {
  MatchSearch& search = Datas<MatchSearch>();
  // Keeps the data while the window is open, and also when MMatchEnter is set: a start is then
  // still waiting for a window to pick it up in OnOpen.
  if (!IsOpenByName(window.GetUIID()) && !search.MMatchEnter) search.MatchEnterData = nullptr;
}
void GameMatchUILogic::HideUI() {
  // The base goes first, because ForgetSearchOf keeps the data as long as this window counts as
  // open.
  Screen::HideUI();
  ForgetSearchOf(*this);
}
