// A screen whose news come in turn: what is pushed while it is shown follows when the player has closed it.
#pragma once
#include "ui/framework/screen.h"

template <class Base>
class OneByOne : public Base {
 public:
  void OnPushedAgain(const Any& param) override { mLater.push_back(param); }
  void HideUI() override {
    Base::HideUI();
    for (const Any& next : std::exchange(mLater, {})) PushUI(*this, next);
  }

 private:
  List<Any> mLater;
};
