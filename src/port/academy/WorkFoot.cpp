/*
 * Shows how far a recruitment or training has come, and greys the button that begins one when no
 * place is left. Show keeps the work; each later CountDown reads the clock anew from it.
 */
#include "port/academy/WorkFoot.h"

#include "core/text/durations.h"
#include "data/global/port/port_view.h"
#include "engine/lang/localise.h"

void WorkFoot::Show(const Ref<PortWorks::Work>& work) {
  mWork = work;
  SetRootActive(bool(work));
  CountDown();
}
void WorkFoot::CountDown() {
  if (!mWork) return;
  const WorkClock clock(*mWork);
  mProgress->SetQuietly(clock.Done());
  mTime->text = clock.IsDue() ? Localise("ID_ArsenalComingToAnEnd")
                              : Localise("ID_NavaPortRemainingTime", GameUtil::FormatTimerStringClock(clock.Left()));
}

void ShowRoom(Button& begin, QueueType type) {
  using namespace NavalPortMemberHelp;
  begin.SetState(RoomFor(type) == Room::None ? Button::State::Disabled : Button::State::Normal, true);
}
