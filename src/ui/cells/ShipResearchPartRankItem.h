// A material that a step takes: what there is of what is needed. What is short can be bought at once while the rank is
// low: the screen is a MaterialBuyer then. Fragment `MaterialCell`.
#pragma once
#include "data/global/items/cost.h"
#include "data/tables/variable_ids.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/cells/ItemCell.h"

struct MaterialBuyer {
  virtual ~MaterialBuyer() = default;
  virtual void ShowQuickBuy(const CostItem& item) = 0;
};

class ShipResearchPartRankItem : public ItemCell {
 public:
  ShipResearchPartRankItem();
  void UpdateResearchItem(const CostItem& item, int rank, int sale = Variable::ShipPartSales);
  void PlayAnimation();   // it is used up
  void StopAnimation() { mEffect.SetActive(false); }

 private:
  void OnBuyMaterial();
  Child<Sprite> mQuality{this, "Sprite"};
  Node mEffect{this, "YRLA_fx_ui_peijianjinjie_xiaohao?"}, mLessBg{this, "LessBG"};
  Click mBuyButton{this, "BuyButton", &ShipResearchPartRankItem::OnBuyMaterial};
  CostItem mNeed;
};
