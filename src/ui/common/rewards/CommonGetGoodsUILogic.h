// The goods that a shop announces, to be confirmed.
#pragma once
#include "ui/cells/Common2023Item.h"
#include "ui/cells/GainedItem.h"
#include "ui/common/OneByOne.h"
#include "ui/common/PopUp.h"

class CommonGetGoodsUILogic : public OneByOne<PopUp> {
 public:
  void OnOpen(const Any& param) override;   // a Ref<PROTO_SHOP::TSM_SHOP_SHOW_ITEM>

 private:
  Child<Label> mTitle{this, "Title", "ID_EffectText_GetItems"};
  GUIGrid<GainedItem<Common2023Item>> mGoodGrid{this, "AwardGrid", "AwardItem"};
  Click mConfirm{this, "ConfirmButton", &CommonGetGoodsUILogic::Close, "ID_OK"};
};
