// The pack that comes with a new military rank: by itself over the lobby, and among the gifts.
#pragma once
#include "handlers/shops/promotion_pack.h"
#include "shop/gifts/PackPopUp.h"

class RankPromotionPackUILogic : public PackPopUp {
 public:
  void ReloadDatas() override;

 private:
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
