// Sends gifts no faster than the player means to: each costs an item.
#include "reports/GiftButton.h"

#include "core/lookups/global_variables.h"
#include "data/tables/variable_ids.h"
#include "engine/scene/clock.h"
#include "handlers/matches/tip_off.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_TIPOFF.h"
#include "reports/ReportScreen.h"
#include "ui/framework/gui_timer.h"
#include "ui/framework/touch.h"

void GiftButton::Init() {
  AddClickCallback(mRoot, {this, &GiftButton::OnClickGift});
  AddPressCallback(mRoot, {this, &GiftButton::OnPressGift});
}

void GiftButton::SetPlayer(const Ref<PROTO_MATCH::TReportPlayer>& player, GiveType type) {
  // The player is kept along with the button's state, since Give checks him again at the moment of
  // sending.
  mPlayer = player;
  mType = type;
  mButton->isEnabled = bool(player);
}

void GiftButton::OnClickGift() {
  constexpr double kPause = 1;   // seconds
  // A click at 10.0 moves the limit to 11.0. One at 10.6 is dropped and leaves the limit alone, so
  // impatient tapping doesn't push the next gift further away.
  if (gClock.seconds < mNextTouch) return;
  mNextTouch = gClock.seconds + kPause;
  Give();
}

void GiftButton::OnPressGift(SceneObject&, bool isPressed) {
  constexpr float kEach = 1.5f;   // seconds
  ReportScreen& screen = Owner<ReportScreen>();
  // The old timer goes first, on press and release alike. Without this a second press would
  // overwrite mHeld and leave the earlier timer with nobody able to stop it.
  if (mHeld) screen.UnregisteTimer(std::exchange(mHeld, nullptr));
  if (isPressed) mHeld = screen.RegisteAndStartTimer(kEach, {this, &GiftButton::GiveMore}, true);
}
// Gifts from the timer neither check nor move mNextTouch; their pace is that of the timer alone.
void GiftButton::GiveMore() {   // the screen may have gone under his finger
  if (IsVisible())
    Give();
  else
    Owner<ReportScreen>().UnregisteTimer(std::exchange(mHeld, nullptr));
}

void GiftButton::Give() {
  const bool isEgg = mType == GiveType_Egg;
  const int item = GameUtil::GetStdGlobalVariablesInt(isEgg ? Variable::EggItem : Variable::FlowerItem),
            count = GameUtil::GetStdGlobalVariablesInt(isEgg ? Variable::EggItemCount : Variable::FlowerItemCount);
  // Needed for the timer as well as for clicks: SetPlayer may clear the player while the button is
  // still held.
  if (!mPlayer) return;
  SendToServerROOM_TIP_GIVE_REWARDPlayer({.TargetID = mPlayer->RoleID,
                                          .GiveType = mType,
                                          .ItemID = std::uint32_t(item),
                                          .ItemCnt = std::uint32_t(count),
                                          .TargetSvrID = mPlayer->svr_id});
}
