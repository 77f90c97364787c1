/*
 * Switches the page between an amount that can be taken now and a countdown to the next time. Draw
 * records in mIsOpen which of the two is shown; OnUpdate compares the live state with it and
 * either reloads everything or just moves the clock. A click sends the ID held in mNextGetInfo and
 * changes nothing on screen itself.
 */
#include "events/centre/StaminaLogic.h"

#include "core/sound/ui_sound_player.h"
#include "core/text/durations.h"
#include "data/global/player/daily_gains.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_STAMINA.h"

const TemplateOf<StaminaLogic> kTemplate{"ActivityFrameSub/StaminaPanel"};
const ActivityPageOf<StaminaLogic> kPage{PROTO_ACTIVITY::ID_Stamina};

void StaminaLogic::Draw() {
  auto& gains = Datas<DailyGains>();
  mIsOpen = gains.GetNextStaminaTime();
  const auto next = gains.mNextGetInfo;
  mAmountPanel.SetActive(mIsOpen);
  mTimePanel.SetActive(!mIsOpen);
  mOkButton->isEnabled = mIsOpen;
  if (mIsOpen) return void(mAmount->text = ToText(next->Value));
  mCountDown->text = Localise(next ? "ID_Activity_Stamina_NextTime" : "ID_Activity_Stamina_Hint");
  // At least 1, since ShowClock reads 0 as no more today and would draw dashes.
  ShowClock(next ? std::max(std::int64_t(GameUtil::RealtimeDelayTimer(float(next->BeginTime))), std::int64_t(1)) : 0);
}
void StaminaLogic::OnUpdate() {
  auto& gains = Datas<DailyGains>();
  if (gains.GetNextStaminaTime() != mIsOpen) return ReloadDatas();
  if (const auto next = gains.mNextGetInfo; next && !mIsOpen)
    ShowClock(std::max(std::int64_t(GameUtil::RealtimeDelayTimer(float(next->BeginTime))), std::int64_t(1)));
}
// 3725 gives 01, 02 and 05; 90 leaves the hours blank behind their two dashes and gives 01 and 30.
void StaminaLogic::ShowClock(std::int64_t left) {
  constexpr int kHour = 3600;
  const auto two = [](std::int64_t number) { return Format("{0:D2}", number); };
  mHours->text = left >= kHour ? two(left / kHour % 24) : "";
  mMinutes->text = left ? two(left / 60 % 60) : "";
  mSeconds->text = left ? two(left % 60) : "";
  for (int i = 0; i < 6; ++i) mDashes[i].SetActive(i < 2 ? left < kHour : !left);
}
void StaminaLogic::OnClickOkButton() {
  constexpr int kTaken = 22;   // StdUiSound
  UISoundPlayer::PlayUISound(kTaken);
  if (const auto next = Datas<DailyGains>().mNextGetInfo) SendToServerStaminaGet(next->ID);
}
