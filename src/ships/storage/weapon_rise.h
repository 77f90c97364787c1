// Raising a weapon by many steps at once: to which rank, and the bill. All screens that raise weapons use them, and
// those of special devices the choice.
#pragma once
#include "data/global/items/cost.h"
#include "ships/storage/GainCell.h"
#include "ui/framework/screen.h"

class AWeapon;

// A button with the ranks that a weapon may reach: `Slot<WeaponRankChoice> mTarget{this, "."};`
class WeaponRankChoice : public GUIGridCell {
 public:
  void Offer(const AWeapon& weapon);
  void Offer(std::uint32_t least, std::uint32_t most);   // the least one, unless the player has chosen more
  void Await(const AWeapon& weapon);                     // none, until the player has chosen one
  void Reset() {
    CloseList();
    mRank = mLeast = 0;
  }
  std::uint32_t Rank() const { return mRank; }   // 0: none
  void OnClickOneKeyLevelOptionButton();
  Notification<> onChoose;

 private:
  struct StorageWeaponLevelUpOptionItem : GUIGridCell {
    Child<Label> mLevelLabel{this, "LevelLabel"};
    Child<Sprite> mGround{this, "LevelBackground"};
    Click mSelf{this, ".", &StorageWeaponLevelUpOptionItem::OnClick};
    void OnClick() { Owner<WeaponRankChoice>().Choose(mRank); }
    std::uint32_t mRank = 0;
  };
  void Choose(std::uint32_t rank);
  void SetRank(std::uint32_t rank);
  void CloseList() { SetListActive(false); }
  void SetListActive(bool active);

  Click mButton{this, "OneKeyLevelOptionButton", &WeaponRankChoice::OnClickOneKeyLevelOptionButton};
  Node mScroll{this, "OneKeyLevelOptions?"};   // where the choice may be long
  GUIGrid<StorageWeaponLevelUpOptionItem> mOptions{this, "OneKeyLevelOptionGrid", "OneKeyLevelBaseButton"};
  Click mMask{this, "ChangeWeaponMask", &WeaponRankChoice::CloseList};
  std::uint32_t mRank = 0, mLeast = 0, mMost = 0;
};

// What the next step takes; each explains itself while it is held. `Slot<WeaponStepCost> mCost{this, "Costs"};`
class WeaponStepCost : public GUIGridCell {
 public:
  void Init() override;
  void Show(const Cost& cost);
  void PlayAnimation();   // it is used up
  void StopAnimation();

 private:
  void OnPressMoney(SceneObject& pressed, bool isPressed);
  void OnPressMaterial(SceneObject& pressed, bool isPressed);
  Node mMoney{this, "Money|WeaponResearchGold"}, mMaterial{this, "Material"};
  Child<Sprite> mMoneyType{this, "MoneyType"}, mSpriteBg{this, "SpriteBg"};
  Child<Label> mMoneyCount{this, "MoneyCount|WeaponResearchGoldValueLabel"},
      mMoneyName{this, "MoneyName|WeaponResearchGoldLabel"}, mStuffCount{this, "StuffCount"},
      mStuffName{this, "StuffName"};
  Child<Texture> mSpriteIcon{this, "SpriteIcon"};
  Node mMoneyUsed{this, "MoneyType/YRLA_fx_ui_peijianjinjie_xiaohao"},
      mMaterialUsed{this, "Material/YRLA_fx_ui_peijianjinjie_xiaohao"};
  Cost mCost;
};

// Shows the bill for the whole way, or tells what its first step lacks; that is false.
bool AskToRaise(const AWeapon& weapon, std::uint32_t rank);

// The bill; OK asks the server for it.
class StorageWeaponOneKeyRankUpExpendDialog : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ShowRankUpExpendDialog(std::uint32_t weaponId, const List<CostItem>& costs, std::uint32_t rank);
  void ReloadDatas() override;

 private:
  void OnClickRankUp();

  Child<Label> mDialogTitle{this, "OneKeyDialogTitle", "ID_OneKeyRankUp_NeedItems"},
      mWeaponNameLabel{this, "WeaponName"}, mRankUpLevelLabel{this, "RankUpLevel"},
      mRankUpTips{this, "Tips", "ID_OneKeyWeaponRankUp_Tips"};
  Child<Texture> mWeaponIcon{this, "WeaponIcon"};
  Child<Sprite> mWeaponStarSprite{this, "WeaponLevelStar"};
  GUIGrid<GainCell> mRankUpExpendGrid{this, "ExpendItemGrid"};
  Click mRankUpOKButton{this, "OKButton", &StorageWeaponOneKeyRankUpExpendDialog::OnClickRankUp, "ID_OneKeyRankUp_OK"};
  Click mCloseButton{this, "CloseRankUpButton", &StorageWeaponOneKeyRankUpExpendDialog::Close};
  std::uint32_t mWeaponId = 0, mRankUpLevel = 0;
  List<CostItem> mExpendItemList;
};

// Asks before a weapon rises by a rank: `Part<WeaponRankUpConfirm> mConfirm{this, "WeaponRankUpConfirmDialog"};`
class WeaponRankUpConfirm : public Screen {
 public:
  void ShowConfirm(const std::string& weaponName, std::uint32_t rank, int star, const Callback& callBack);
  void ShowConfirm(const std::string& tip, const Callback& callBack);
  void HideUI() override;

 private:
  void OnClickConfirm();
  Child<Label> mDesc{this, "Desc"};
  Click mConfirmButton{this, "ConfirmButton", &WeaponRankUpConfirm::OnClickConfirm, "ID_OK"};
  Click mCloseButton{this, "ConfirmCloseButton", &WeaponRankUpConfirm::Close};
  Callback mDelegateCallback;
};
