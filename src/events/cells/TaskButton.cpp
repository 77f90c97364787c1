/*
 * Shows a task's state as caption, face and glow, and decides what a touch does: jump to the
 * task's place or take its prize. Show stores the state and the jump that OnClick later reads.
 */
#include "events/cells/TaskButton.h"

#include "engine/lang/localise.h"
#include "ui/common/QuickUI.h"

void TaskButton::Show(Prize state, int jump) {
  mState = state;
  // A jump is kept only for an unfinished task and a known target, so OnClick can test it first
  // without ever passing over a prize that waits.
  mJump = state == Prize::NotYet && QuickUI::HasQuickUI(jump) ? jump : 0;
  const bool waits = state == Prize::Waits;
  const char* caption = state == Prize::Taken  ? "ID_Task_StatusFinished"
                        : state == Prize::Over ? "ID_Task_StatusExpire"
                        : mJump                ? "ID_Member_GoTo"
                                               : "ID_Receive";
  mButton.SetText(Localise(caption));
  mButton->isEnabled = waits || mJump;
  mFace.Set(&Sprite::spriteName, waits ? "huodong_anhuang" : "huodong_anqianwang");
  mGlow.SetActive(waits);
}
// Show disables the button but also writes a caption, so Say has to come after it.
void TaskButton::Close() {
  Show(Prize::NotYet);
  Say("ID_Activity_NotStarted");
}
void TaskButton::Say(const char* key) const { mButton.SetText(Localise(key)); }
void TaskButton::OnClick() {
  if (mJump)
    QuickUI::GoToTask(mJump);
  else if (mState == Prize::Waits && onTake)
    onTake();
}
