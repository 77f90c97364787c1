// A pack that the server offers to somebody who is stuck in the career, for a while.
#pragma once
#include "handlers/career/career.h"
#include "shop/gifts/PackPopUp.h"

class PveCarrerPromotionPackUILogic : public PackPopUp {
 public:
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  std::uint32_t mPackId = 0;
  WhileShown mNews{this, &PveCarrerPromotionPackUILogic::ReloadDatas, OnDelegateRecivePVECarrerPackUpdate};
};
