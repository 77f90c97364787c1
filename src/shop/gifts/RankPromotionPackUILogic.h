// The pack that comes with a new military rank: by itself over the lobby, and among the gifts.
#pragma once
#include "handlers/shops/promotion_pack.h"
#include "shop/gifts/PackOffer.h"
#include "ui/common/PopUp.h"

class RankPromotionPackUILogic : public PopUp {
 public:
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void OnUpdate() override { mPack->ShowTime(); }
  void OnClose() override;

 private:
  Slot<PackOffer> mPack{this, "."};
  Click mClose{this, "CloseButton", &RankPromotionPackUILogic::OnClose};
  WhileShown mNews{this, &RankPromotionPackUILogic::ReloadDatas, OnDelegateReceiveRankPromotionPack_UPDate};
};

class RankPromotionPackPage : public Screen {
 public:
  void ReloadDatas() override;
  void OnUpdate() override { mPack->ShowTime(); }

 private:
  Slot<PackOffer> mPack{this, "."};
  WhileShown mNews{this, &RankPromotionPackPage::ReloadDatas, OnDelegateReceiveRankPromotionPack_UPDate};
};
