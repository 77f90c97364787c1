// Follows the timetable of the Monday shop.
#include "lobby/offers/MondayShopBar.h"

#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/text/server_time.h"
#include "data/global/activities/cycle_activities.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/shops/monday_shop.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_ACTIVITY_CYCLE.h"
#include "tables/StdFunctionUnlock.h"
#include "ui/framework/screen.h"
using FunctionPreviewHelper::GetIsFunctionUnlock;

// Keeps a pill in step with the shop's status and with the clock. UpdateMondayShopBtn looks up the
// status, decides whether the pill shows and whether it is folded, then hands over to OnSecond,
// which writes the label. OnSecond goes back to UpdateMondayShopBtn once the status no longer
// equals mStatus, so mStatus must be stored before OnSecond is called, or the two would call each
// other without end. Whether it is folded is kept in Datas<MondayShop>, outside this object.
void MondayShopBar::UpdateMondayShopBtn(bool listRequest) {
  const int status = GetMondayShopCurStatus();
  // The exchange stands left of || so that it runs even when listRequest is true.
  const bool isNew = std::exchange(mStatus, status) != status || listRequest;
  mBar.SetActive(GetIsFunctionUnlock(FunctionPreviewHelper::MondayShop) && status != EACStatus_Close &&
                 status != EACStatus_Countdown);
  if (isNew) {
    // The OnSecond call below already takes one off, so 59 more calls pass before it unfolds.
    mSecondsFolded = status == EACStatus_Foreshow ? 60 : 0;
    mLastMinuteIsNew = status == EACStatus_Foreshow;
  }
  if (isNew && status == EACStatus_Countdown) GameManager::HandleMessage(MsgType_Logic, MsgCmd_ShopMondayStateChange);
  const bool unfolds = status == EACStatus_Open, folds = status == EACStatus_Foreshow || status == EACStatus_Countdown;
  const bool stays = !isNew || (!unfolds && !folds);
  SetMondayShopCardState(stays ? Datas<MondayShop>().mondayShopBarShowStatus : unfolds);
  OnSecond();
}

void MondayShopBar::SetMondayShopCardState(bool isOpen) {
  Datas<MondayShop>().mondayShopBarShowStatus = isOpen;
  mWords.SetActive(isOpen);
}

int MondayShopBar::SecondsLeft() const {
  constexpr std::uint32_t kMondayShop = 1;
  const auto times = Datas<CycleActivities>().GetRycleActivityTimeNodeByStatus(kMondayShop, EACStatus_Open);
  if (times.empty()) return -1;
  // With now at 1000 and this week's time at 1030 it gives 30; from 1030 on, it counts to next
  // week's.
  const bool isThisWeek = CurServerTime() < std::int64_t(times[0]->CurWeekExeTime);
  return int((isThisWeek ? times[0]->CurWeekExeTime : times[0]->NextWeekExeTime) - CurServerTime());
}

void MondayShopBar::OnSecond() {
  if (GetMondayShopCurStatus() != mStatus) return UpdateMondayShopBtn();   // its own message tells nobody
  if (mStatus != EACStatus_Foreshow) {
    const auto shop = GetMetaData<StdFunctionUnlock>(FunctionPreviewHelper::MondayShop);
    mTip->text = shop ? ToText(shop->funcName) : "";
    return;
  }
  if (mSecondsFolded > 0 && --mSecondsFolded == 0) SetMondayShopCardState(true);
  const int left = SecondsLeft();
  const bool isLastMinute = left >= 0 && left < 61;
  // The flag is used up only inside the last minute, so this unfolds the pill once and the player
  // can fold it again.
  if (isLastMinute && std::exchange(mLastMinuteIsNew, false)) {
    mSecondsFolded = 0;
    SetMondayShopCardState(true);
  }
  mTip->text = isLastMinute ? Localise("ID_MondayShopFarmeCountDown", left) : Localise("ID_MondayShopFarme");
}

void MondayShopBar::OnClickShopMonday() {
  if (mStatus == EACStatus_Open) OpenByName("ShopMondayUILogic");
}
void MondayShopBar::OnClickShopMondayClose() {
  if (mStatus != EACStatus_Open && mStatus != EACStatus_Foreshow) return;
  // Drops the pending unfolding, which would otherwise undo the player's choice.
  mSecondsFolded = 0;
  SetMondayShopCardState(!Datas<MondayShop>().mondayShopBarShowStatus);
}
