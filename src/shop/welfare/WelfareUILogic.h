// Offers that pay back: the first recharge, month cards, funds, the subscription.
#pragma once
#include "shop/welfare/WelfareHub.h"

class WelfareUILogic : public WelfareHub {
 public:
  WelfareUILogic() : WelfareHub(FIRSTRECHARGE, "ID_FuLi") {}
  void OnOpen(const Any& param) override;
  void OnPushedAgain(const Any& param) override { ShowUI(param); }   // a way from one of its tabs to another

 private:
  List<int> Tabs() override { return WelfareTabs(); }
};
