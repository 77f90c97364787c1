// Steps of a button that is held.
#include "ui/common/purchases/HeldButton.h"

#include "engine/scene/clock.h"
#include "engine/widgets/events.h"

namespace {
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
}

void HeldButton::Find(MemberOwner& owner, List<std::string>& missing) {
  NodeMember::Find(owner, missing);
  if (mObject) mObject->GetOrAdd<Repeater>().onStep += mStep;
}
float HeldButton::HeldSeconds() const { return Object().Get<Repeater>()->HeldSeconds(); }
