// A button that goes on while it is held: one step at once, and after a second one in every frame.
#pragma once
#include "ui/framework/members.h"

// `HeldButton mAddButton{this, "AddButton", &Exchange::OnAdd};`
class HeldButton : public NodeMember {
 public:
  template <class Screen, class Base>
  HeldButton(Screen* owner, const char* path, void (Base::*step)())
      : NodeMember(owner, path, nullptr), mStep(owner, step) {}
  float HeldSeconds() const;   // 0: it isn't held

 private:
  void Find(MemberOwner& owner, List<std::string>& missing) override;
  Notification<>::Method mStep;
};
