// Materials for a system of a great ship: the player's own, or one that he helps with.
#pragma once
#include "port/casting/CastChoice.h"
#include "ui/cells/ItemCell.h"
#include "ui/common/PopUp.h"
#include "ui/common/purchases/HeldButton.h"

struct CastTarget {
  std::string owner;   // his role; empty: the player's own ship
  CastShipRecord ship;
  std::uint32_t system = 0;   // of StdCastsys
};

class NavalPortCastShipSelectMaterialUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override;   // a CastTarget
  void ReloadDatas() override;

 private:
  class CastingShipMaterialItem : public ItemCell {
   public:
    CastingShipMaterialItem();
    void Init() override;
    void Show(const Row<StdCastitem>& item);
    void ShowCount();
    void Choose(int count);   // a little less than asked for, if that is all that fits

   private:
    int Step(const HeldButton& button) const;
    void OnAdd();
    void OnMinus();
    void OnMax();
    void OnReset() { Choose(0); }
    void OnSubmitInputValue();

    Child<Sprite> mFrame{this, "ItemBg"}, mShipType{this, "ShipType"};
    Child<Label> mSigleValue{this, "SigleValue"}, mSigleValueNum{this, "SigleValueNum"};
    HeldButton mMinusButton{this, "MinusButton", &CastingShipMaterialItem::OnMinus},
        mAddButton{this, "AddButton", &CastingShipMaterialItem::OnAdd};
    Child<InputField> mInput{this, "Input"};
    Click mMaxButton{this, "MaxButton", &CastingShipMaterialItem::OnMax, "ID_Max"};
    Click mResetButton{this, "ResetButton", &CastingShipMaterialItem::OnReset, "ID_Shop_VIPReset"};
    Row<StdCastitem> mCastItem;
  };

  void ShowProgress();
  void OnClickSelectAllButton();
  void OnClickOKButton();
  void Give();

  CastTarget mTarget;
  CastChoice mChoice;
  Child<Label> mTitle{this, "Title"}, mProgressLabel{this, "ProgressLabel"};
  Child<ProgressBar> mProgress{this, "Progress"};
  GUIGrid<CastingShipMaterialItem> mMaterials{this, "MaterialGrid", "MaterialItem"};
  Child<PopupList> mFilter{this, "SelectButton"};   // which qualities "all" means
  Click mAllSelectButton{this, "AllSelectButton", &NavalPortCastShipSelectMaterialUILogic::OnClickSelectAllButton,
                         "ID_All_Select"};
  Click mOKButton{this, "OKButton", &NavalPortCastShipSelectMaterialUILogic::OnClickOKButton};
  Click mCloseButton{this, "CloseButton", &NavalPortCastShipSelectMaterialUILogic::Close};
};
