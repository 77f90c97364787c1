// The goods that a shop announces, to be confirmed.
#pragma once
#include "ui/common/PopUp.h"
#include "ui/lists/GoodsCell.h"

class CommonGetGoodsUILogic : public PopUp {
 public:
  void ShowUI(const Any& param) override;   // a Ref<PROTO_SHOP::TSM_SHOP_SHOW_ITEM>

 private:
  Child<Label> mTitle{this, "Title", "ID_EffectText_GetItems"};
  GUIGrid<GoodsCell> mGoodGrid{this, "AwardGrid", "AwardItem"};
  Click mConfirm{this, "ConfirmButton", &CommonGetGoodsUILogic::Close, "ID_OK"};
};
