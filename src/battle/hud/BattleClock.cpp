// Counts aloud in the last seconds before the start and before the end.
#include "battle/hud/BattleClock.h"

#include "battle/control/controller_manager.h"
#include "battle/hud/modes.h"
#include "battle/ships/PlayerShipController.h"
#include "core/device/game_quality.h"
#include "core/lookups/battle_names.h"
#include "core/text/durations.h"
#include "data/global/player/battle_totals.h"
#include "engine/lang/rounding.h"
#include "engine/scene/clock.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_ARENA_LOADING.h"

constexpr int kLastSecondsNotice = 5006, kCountdownNotice = 5002;
constexpr int kLastMinute = 60;
constexpr float kLastSeconds = 30, kTick = 0.1f;
constexpr int kFirstBattles = 3;   // the way to win stays longer in them
constexpr Colour4 kRed{1, 0, 0, 1}, kGreen{0.39f, 0.85f, 0.55f, 1};

void BattleClock::Init() {
  mWaitBeginLabel->text = Localise("ID_Battle_WaitBegin");
  mVictoryCondition->text = Localise("ID_WinCondition");
}

void BattleClock::StandBesideFleet() {
  constexpr float kWidthOfList = 186;
  // The flag makes the shift happen once, however often this is called.
  if (!std::exchange(mIsBesideFleet, true)) mVictoryBG->position.x += kWidthOfList;
}

void BattleClock::Update(ShipController& ship) {
  const bool isWaiting = !Battle().IsGameStart() && Battle().GetGameWaitTime() >= 0;
  if (Battle().IsGameStart()) ShowTime(ship);
  if (isWaiting) ShowCountdown(ship);
  // Has to come after the two calls that write the time, since it may empty the text, and before
  // the face, which is hidden when the text is empty.
  const bool isEmpty = onDeleteGuideStep && onDeleteGuideStep();
  if (isEmpty) mTimer->text = "";
  mFace.SetActive(!mTimer->text.empty());
  mTimerBG.SetActive(isWaiting && !isEmpty);
  mVictoryConditionKeepTime = std::max(mVictoryConditionKeepTime - kTick, 0.f);
  mVictoryBG.SetActive(mVictoryConditionKeepTime > 0 && !ship.IsDie());
}

void BattleClock::ShowTime(ShipController& ship) {
  const bool isQuiet =
      BattleMode() == WARSHIP::emBattleType_Zombie &&   // nobody is undead yet: a tip counts until then
      Battle().Rounds.ZombieBegainTime - Battle().GetGameLastTime() >= 1;
  const bool holdsOut = BattleMode() == WARSHIP::emBattleType_MobaPVE;   // until the towers fall
  mTimer->text = isQuiet    ? ""
                 : holdsOut ? GameUtil::FormatTimerStringMinuteSecond(Battle().GetGameLastTime())
                            : Battle().GetGameTime();
  const float left = Battle().GetGameTimeFloat();
  const int second = WholePart(left);
  const bool isLast = left < kLastSeconds;
  if (second == kLastMinute) GameQuality::ChangeAudioBGMMusic("last_minute");
  // isLast is tested first, so mGameWaitTime changes here only in the last 30 seconds: 29.9
  // announces 29, and 29.8 is silent. A sunk ship's seconds are still marked as announced.
  if (isLast && std::exchange(mGameWaitTime, second) != second && !ship.IsDie())
    ship.AddLocEffectNotify(kLastSecondsNotice);
  mMoreTimeShows -= kTick;
  mTimer->color = mMoreTimeShows > 0 ? kGreen : isLast ? kRed : Colour4{};
  // Grows through each second and drops back at the next: 1.012 at 12.9 left, 1.108 at 12.1. While
  // the clock is green the scale is left to the tween of OnGameTimeAdd.
  if (mMoreTimeShows <= 0) mTimer.Object().scale = glm::vec3(isLast ? 1 + 0.12f * (1 - (left - second)) : 1);
}

void BattleClock::ShowCountdown(ShipController& ship) {
  const int second = int(Battle().GetGameWaitTime());
  // mGameWaitTime starts at -1, so the first second counts as new. Update calls ten times a
  // second, and without this the notice would repeat each time.
  if (std::exchange(mGameWaitTime, second) == second) return;
  mTimer->text = Format("{0}", second);
  if (onDeleteGuideStep) return;
  ship.AddLocEffectNotify(kCountdownNotice);
  // Called again at each new second, which renews the time to stay; the text thus outlasts the
  // countdown by up to that time.
  ShowVictoryCondition();
}

void BattleClock::ShowVictoryCondition() {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  if (!battle || battle->map_type == 0) return;
  mVictoryConditionText->text =
      GameUtil::GetBattleModeDesc(int(battle->map_type), int(Datas<Arena>().GetMyLoadingCamp()));
  const std::int64_t battles = Datas<BattleTotals>().GetTotal(WARSHIP::E_TOTAL_TYPE_Global, 0);
  // Up to three battles give 10 seconds, the fourth and later 5.
  mVictoryConditionKeepTime = battles > kFirstBattles ? 5 : 10;
}

void BattleClock::OnGameTimeAdd() {
  // Update takes off a tenth each time, so green lasts about twenty updates.
  mMoreTimeShows = 2;
  mTimer.Object().scale = glm::vec3(1.5f);
  TweenScale::Begin(mTimer.Object(), 0.4f, glm::vec3(1));
}
