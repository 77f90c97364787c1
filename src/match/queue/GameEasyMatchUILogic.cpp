// Its battles are rare and full at once, so whoever signs up stays for a moment.
#include "match/queue/GameEasyMatchUILogic.h"

#include "core/lookups/global_variables.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/durations.h"
#include "data/global/battle/diamond_battle.h"
#include "data/global/matches/team.h"
#include "data/global/ships/AWarship.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/tween.h"
#include "match/queue/GameMatchUILogic.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdDiamondBattle.h"
#include "ui/common/help.h"

// Runs the waiting window of a search that can't be left at once. OnOpen sets the start and the
// moment from which cancelling is possible, and OnUpdate measures both against gClock. The match
// handlers change the text and the state as messages come in. When the window hides, it drops the
// shared search data unless that is still needed.
static const TemplateOf<GameEasyMatchUILogic> kTemplate{"GameEasyMatchFrame"};

constexpr int kBegunSound = 62, kCancelledSound = 61;

void GameEasyMatchUILogic::OnOpen(const Any&) {
  constexpr int kUsualWait = 60;   // seconds
  const int wait = GameUtil::GetStdGlobalVariablesInt(Variable::SearchCancelDelay, kUsualWait);
  mTimeToMatch = gClock.seconds;
  // A setting below 1 falls back to the usual wait: 0 gives 60 seconds, 30 stays 30.
  mCancelAt = gClock.seconds + (wait < 1 ? kUsualWait : wait);
  mIsWaiting = true;
  mCancelButton.SetActive(false);
  ShowState("ID_Match_Title", false);
  // Catches up on a start that was noted before the window opened; the exchange clears the flag,
  // so it is handled once.
  if (std::exchange(Datas<MatchSearch>().MMatchEnter, false)) OnGameMatchEnter();
  if (const auto search = Datas<MatchSearch>().MatchEnterData) {
    // Built from the id alone at rank 1, so the card doesn't show the rank of the player's own
    // ship.
    const Ref<AWarship::Record> ship = PROTO_WARSHIP::TWarshipData{.StdWarshipID = search->selectWarshipId, .Rank = 1};
    mShip->Show(*New<AWarship>(ship, false));
  }
}
void GameEasyMatchUILogic::HideUI() {
  Screen::HideUI();
  ForgetSearchOf(*this);
}
void GameEasyMatchUILogic::OnClose() {   // the back key
  // While the button is hidden the back key does nothing.
  if (mCancelButton.IsActive()) OnClickCancel();
}

void GameEasyMatchUILogic::ShowState(const char* key, bool isFound) {
  mStateLabel->text = Localise(key);
  mSearching.SetActive(!isFound);
  mFound.SetActive(isFound);
}
void GameEasyMatchUILogic::OnUpdate() {
  mTimeLabel->text = GameUtil::FormatTimerStringMinuteSecond(int(gClock.seconds - mTimeToMatch));
  // After the wait the tip is left alone, so the text from OnGameMatchCancel can stay.
  if (!mIsWaiting) return;
  // Cut to whole seconds: 5.9 reads as 5, and the last second as 0.
  const int left = int(mCancelAt - gClock.seconds);
  mIsWaiting = mCancelAt > gClock.seconds;
  mCancelButton.SetActive(!mIsWaiting);
  mCanTimeTips->text = mIsWaiting ? Localise("ID_CannelTime_Tips", left) : "";
}

void GameEasyMatchUILogic::OnGameMatchEnter() {
  // Restarts the time on display but not mCancelAt, so a late start doesn't lengthen the wait.
  mTimeToMatch = gClock.seconds;
  ShowState("ID_Match_Title", false);
  UISoundPlayer::PlayUISound(kBegunSound);
}
void GameEasyMatchUILogic::OnGameMatchCancel(const PROTO_MATCH::TSM_ROOM_CANCEL_MATCH& answer) {
  mTimeToMatch = gClock.seconds;
  ShowState("ID_Match_Cancel", false);
  mCanTimeTips->text = Localise("ID_Match_Cancel_Time", answer.waittime);
  UISoundPlayer::PlayUISound(kCancelledSound);
}
void GameEasyMatchUILogic::OnGameStart() {
  ShowState("ID_Match_Success", true);
  TweenScale::Begin(mStateLabel.Object(), 0.3f, glm::vec3(1)).from = glm::vec3(1.6f);
  mCancelButton.SetActive(false);
  mCanTimeTips->text = "";
  // Otherwise the next OnUpdate would bring the countdown back, and later the button.
  mIsWaiting = false;
  UISoundPlayer::PlayUISound(kBegunSound);
}
void GameEasyMatchUILogic::OnClickIntroduce() {
  const std::uint32_t open = GetDiamondBattleCurOpenedId();
  if (const auto battle = FindMetaData<StdDiamondBattle>(int(open ? open : GetDiamondBattleRecentOpenedId())))
    ShowHelp(ToText(battle->HelpDescription));
}
