// A pack that the server offers to somebody who is stuck in the career, for a while.
#pragma once
#include "handlers/career/career.h"
#include "shop/gifts/PackOffer.h"
#include "ui/common/PopUp.h"

class PveCarrerPromotionPackUILogic : public PopUp {
 public:
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void OnUpdate() override { mPack->ShowTime(); }
  void OnClose() override;

 private:
  Slot<PackOffer> mPack{this, "."};
  Click mClose{this, "CloseButton", &PveCarrerPromotionPackUILogic::OnClose};
  WhileShown mNews{this, &PveCarrerPromotionPackUILogic::ReloadDatas, OnDelegateRecivePVECarrerPackUpdate};
};
