// The goods that a shop announces, to be confirmed.
#pragma once
#include "ui/framework/screen.h"
#include "ui/lists/GoodsCell.h"

class CommonGetGoodsUILogic : public Screen {
 public:
  CommonGetGoodsUILogic();
  bool IsHidePreUI() const override { return false; }
  void ShowUI(const Any& param) override;   // a Ref<PROTO_SHOP::TSM_SHOP_SHOW_ITEM>

 private:
  Child<Label> mTitle{this, "Title", "ID_EffectText_GetItems"};
  GUIGrid<GoodsCell> mGoodGrid{this, "AwardGrid", "AwardItem"};
  Click mConfirm{this, "ConfirmButton", &CommonGetGoodsUILogic::Close, "ID_OK"};
};
