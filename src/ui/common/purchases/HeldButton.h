// A button that goes on while it is held.
#pragma once
#include "ui/framework/members.h"

// `HeldButton mAddButton{this, "AddButton", &Exchange::OnAdd};`: one step at once, and after a second one in every
// frame.
//
// Steps that ask the server take a pace, the seconds before each step from the first on: `HeldButton mRaise{this,
// "RaiseButton", &Skill::OnRaise, [](int step) { return step > 6 ? 0.3f : 0.5f; }};`. A tap is one step; held, each
// waits for the answer to the one before.
class HeldButton : public NodeMember {
 public:
  using Pace = float (*)(int step);
  template <class Screen, class Base>
  HeldButton(Screen* owner, const char* path, void (Base::*step)(), Pace pace = nullptr, const char* caption = nullptr)
      : NodeMember(owner, path, nullptr, caption), mStep(owner, step), mPace(pace) {}
  bool IsHeld() const;
  float HeldSeconds() const;   // 0: it isn't held, or was pressed just now
  void Stop() const;           // with a pace: until it is pressed anew

 private:
  void Find(MemberOwner& owner, List<std::string>& missing) override;
  Notification<>::Method mStep;
  const Pace mPace;
};
