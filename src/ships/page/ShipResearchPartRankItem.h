// A material that a step takes: what there is of what is needed. What is short can be bought at once, for ships of
// lower ranks. Fragment `MaterialCell`.
#pragma once
#include "data/global/items/cost.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/cells/ItemCell.h"

class ShipResearchPartRankItem : public ItemCell {
 public:
  ShipResearchPartRankItem();
  void UpdateResearchItem(const CostItem& item, int shipRank);
  void PlayAnimation();   // it is used up
  void StopAnimation() { mEffect.SetActive(false); }

 private:
  void OnBuyMaterial();
  Child<Sprite> mQuality{this, "Sprite"};
  Node mEffect{this, "YRLA_fx_ui_peijianjinjie_xiaohao?"}, mLessBg{this, "LessBG"};
  Click mBuyButton{this, "BuyButton", &ShipResearchPartRankItem::OnBuyMaterial};
  CostItem mNeed;
};
