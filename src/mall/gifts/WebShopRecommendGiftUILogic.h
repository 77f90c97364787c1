// Gifts of a mall, a page each; they turn by themselves, and under the player's finger.
#pragma once
#include "mall/MallScreen.h"
#include "mall/cells/InnerItemPn.h"
#include "mall/cells/MallPriceFace.h"
#include "mall/cells/WebShopSubItem.h"

// Holds two grids filled from the same goods, so that page i and dot i belong together, and the
// place the turning has reached. Handlers for time, drags and goods all settle on one page number.
// Child shops have tabs of their own, and choosing one loads other goods and starts again at the
// first page.
class WebShopRecommendGiftUILogic : public MallScreen {
 public:
  void LoadResource() override;
  void ShowUI(const Any& param) override;
  void OnShops() override;
  void OnGoods(bool isFirst) override;
  void OnGoodsInfo(int id) override;
  void RefreshTimes() override;   // turns a page now and then

 private:
  struct PrefabPageGoodsItem : GUIGridCell {
    void Show(const Ref<webShopGoodsUnit>& goods);
    void OnGoodsClick();
    Child<Texture> mPicture{this, "tex_Texture"};
    Child<Label> mName{this, "lbl_ItemName"}, mLimit{this, "lbl_limitSellStr"}, mDiscount{this, "lbl_DisCount"};
    Node mDiscountMark{this, "spr_DisCount"};
    Slot<MallPriceFace> mPrice{this, "Price"};
    Slot<InnerItemPn> mInnerItems{this, "InnerItems"};
    Click mTouch{this, ".", &PrefabPageGoodsItem::OnGoodsClick};
    // Set by Show and read on a touch, which does nothing while it is null.
    Ref<webShopGoodsUnit> mUnit;
  };
  struct PrefabPageItem : GUIGridCell {
    Node mSelect{this, "select"};
  };
  void OnClickShop(int index);
  void OpenShop(int shop);
  void Play(int page);
  void OnDragFinished();

  TagUI<WebShopSubItem> mChildShops{this, "grd_ChildShopGrid", &WebShopRecommendGiftUILogic::OnClickShop,
                                    "ShopsubItem"};
  GUIGrid<PrefabPageGoodsItem> mPages{this, "grd_PageGoods", "prefabPageGoodsItem"};
  GUIGrid<PrefabPageItem> mDots{this, "grd_RecommonPage", "prefabPageItem"};
  Node mHaveNoGoods{this, "go_HaveNoGoods"};
  List<Ref<webShopUnit>> mShops;
  // mSeconds counts calls of RefreshTimes since the last Play, leaving out those during a drag.
  int mPage = 0, mSeconds = 0;   // on show, and since when
  // Valid once a first list of goods has come; the target of page n lies n widths to the left of
  // it.
  glm::vec3 mStart{};            // of the pages' panel
};
