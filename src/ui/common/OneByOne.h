// A screen whose news come in turn: what is pushed before the player has closed it follows then.
#pragma once
#include "ui/framework/screen.h"
#include "ui/framework/stands_once.h"
#include "ui/framework/unread.h"

template <class Base>
class OneByOne : public Base, public StandsOnce, public Unread {
 public:
  void OnPushedAgain(const Any& param) override { mLater.push_back(param); }
  void HideUI() override {
    Base::HideUI();
    if (IsOpenByName(this->GetUIID())) return;   // another screen covers it
    for (const Any& next : std::exchange(mLater, {})) PushUI(*this, next);
  }

  List<Any> ToTellAgain(const Any& param) const override {
    List<Any> all{param};
    all.insert(all.end(), mLater.begin(), mLater.end());
    return all;
  }

 private:
  List<Any> mLater;
};
