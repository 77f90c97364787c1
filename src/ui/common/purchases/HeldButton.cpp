// Steps of a button that is held.
#include "ui/common/purchases/HeldButton.h"

#include "core/doors/waiting.h"
#include "engine/scene/clock.h"
#include "engine/widgets/events.h"
#include "engine/widgets/touch_count.h"
#include "ui/framework/touch.h"

namespace {
// Find() puts one of two listeners on the button's object: this one when there is no pace, Asker
// when there is. A press steps at once; once the hold has lasted over a second, Update() steps as
// well. IsHeld() and HeldSeconds() read this listener and Stop() reads Asker, so each fits only
// its own kind of button.
struct Repeater : Touchable {
  Notification<> onStep;
  double pressedAt = -1;   // -1: it isn't held

  float HeldSeconds() const { return pressedAt < 0 ? 0 : float(gClock.seconds - pressedAt); }
  void HearPress(bool isPressed) override {
    pressedAt = isPressed ? gClock.seconds : -1;
    if (isPressed) onStep();
  }
  void OnDisable() override { pressedAt = -1; }
  void Update() override {
    if (HeldSeconds() > 1) onStep();
  }
};

struct Asker : Touchable {
  Notification<> onStep;
  HeldButton::Pace pace = nullptr;
  double next = -1;   // when the next step is due; -1: it isn't held
  int steps = 0;      // since it was pressed

  void HearPress(bool isPressed) override {
    if (isPressed) steps = 0;
    next = isPressed && !gIsUnread ? gClock.seconds + pace(1) : -1;   // unread it is a tap, and asks once
  }
  void HearClick() override {
    // A release leaves `steps` alone, so the click that ends a hold adds nothing if the hold has
    // stepped already.
    if (steps == 0) onStep();
  }
  void OnDisable() override { next = -1; }
  void Update() override {
    constexpr double kRounding = 1e-4;
    if (gIsUnchosen) next = -1;   // a tap, too
    if (next < 0 || gClock.seconds < next - kRounding || HasOpenPayment()) return;
    // Set before onStep(), so that a Stop() from inside the step holds. The max drops a backlog:
    // due at 10.5 but kept waiting until 12, with a pace of 0.5, the next is due at 12, not at 11.
    next = std::max(next + pace(++steps + 1), gClock.seconds);
    onStep();
  }
};
}

void HeldButton::Find(MemberOwner& owner, List<std::string>& missing) {
  NodeMember::Find(owner, missing);
  if (!mObject) return;
  if (!mPace) return void(mObject->GetOrAdd<Repeater>().onStep += mStep);
  Asker& asker = mObject->GetOrAdd<Asker>();
  asker.pace = mPace;
  asker.onStep += mStep;
  AttachUIButtonClickSound(mObject);
}
bool HeldButton::IsHeld() const { return Object().Get<Repeater>()->pressedAt >= 0; }
float HeldButton::HeldSeconds() const { return Object().Get<Repeater>()->HeldSeconds(); }
void HeldButton::Stop() const { Object().Get<Asker>()->next = -1; }
