// What a purchase in the web shop has brought.
#pragma once
#include "ui/cells/Common2023Item.h"
#include "ui/cells/GainedItem.h"
#include "ui/common/OneByOne.h"
#include "ui/common/PopUp.h"

namespace PROTO_SOCIAL_GMDP_SHOP {
struct TItem;
}

class GiftsResultUILogic : public OneByOne<PopUp> {
 public:
  void OnOpen(const Any& param) override;   // a List<Ref<PROTO_SOCIAL_GMDP_SHOP::TItem>>
  void OnClose() override {}                // only its button and a touch beside it close it

 private:
  Child<Label> lbl_Title{this, "lbl_Title", "ID_WebShopGiftResultTitle"};
  Child<Label> lbl_Notice{this, "lbl_Notice", "ID_WebShopGiftResultNotice"};
  GUIGrid<GainedItem<Common2023Item>> grd_ItemRewardList{this, "grd_ItemRewardList", "go_RewardItem"};
  Click go_Mask{this, "go_Mask", &GiftsResultUILogic::Close};
  Click btn_Close{this, "btn_Close", &GiftsResultUILogic::Close};
};
