// All shops of a mall for gifts, a tab each, with the gifts of the open one beside them.
#pragma once
#include "mall/gifts/WebShopGiftUILogic.h"
#include "ui/cells/currency_bars.h"

class WebShopAllGiftUILogic : public MallScreen {
 public:
  void OnOpen(const Any& param) override;   // a MallShopPath; none: the first shop
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void OnShops() override;

 private:
  struct ShopTab : TagItem {
    void Selected(bool isChosen) override { mSelect.SetActive(isChosen); }
    Node mSelect{this, "Select"}, mRedPoint{this, "RedPoint"};
    Child<Label> mNormalLabel{this, "NormalLabel"}, mSelectLabel{this, "SelectLabel"};
  };
  void OnClickShop(int index);

  Child<Label> mTitle{this, "lbl_Title", "ID_MallGifts"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  TagUI<ShopTab> mTabs{this, "grd_TypeGrid", &WebShopAllGiftUILogic::OnClickShop, "prefab_Template"};
  Node mMain{this, "go_Main"};
  Click mCloseButton{this, "btn_CloseButton", &WebShopAllGiftUILogic::Close};
  List<Ref<webShopUnit>> mShops;
  MallShopPath mWish;   // of whoever opened it, then what is open
  std::unique_ptr<UIBase> mGifts;
};
