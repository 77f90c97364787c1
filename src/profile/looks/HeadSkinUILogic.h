// Figures: half portraits by class. One of them, large, can be bought and worn; others see the one that is shown.
#pragma once
#include "engine/widgets/effect_picture.h"
#include "handlers/player/head_icons.h"
#include "profile/looks/Wardrobe.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/lists/TagUI.h"

struct StdHeadSkin;

class HeadSkinUILogic : public Wardrobe {
 public:
  bool IsHidePreUI() const override { return true; }
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  using Skin = Row<StdHeadSkin>;
  struct SkinTypeItem : LabelledTag {
    void Selected(bool isChosen) override { mBackground.SetActive(isChosen); }
    void OnTouch() { Owner<HeadSkinUILogic>().OnType(0); }   // also of the one that is open: back to its list
    Node mBackground{this, "Background"};
    Click mTouch{this, ".", &SkinTypeItem::OnTouch};
  };
  struct Line : GUIGridCell {
    Child<Label> mText{this, "Label|property"};
  };
  struct SkinItem : GUIGridCell {
    void Show(const Skin& skin, bool showsProperties, bool isChosen);
    void OnClick();
    void OnBtnWearClick();
    Child<Texture> mIcon{this, "SkinIcon"};
    Child<SkeletalFigure> mFigure{this, "SpinAnimation"};
    Child<Sprite> mNameGround{this, "sprNamebg"};
    Child<Label> mName{this, "SkinName"}, mGains{this, "Gains"};
    Node mCover{this, "CoverSprite"}, mChosen{this, "Selected"}, mProperties{this, "propertys"};
    Click mTouch{this, ".", &SkinItem::OnClick}, mShow{this, "btnWear", &SkinItem::OnBtnWearClick};
    int mId = 0;
  };
  int Class() const;           // of the open tab
  List<Skin> Listed() const;   // of that class
  void OnType(int) {
    mSelected = 0;
    ReloadDatas();
  }
  void OnMode();
  void ShowChosen();
  void ShowTime() override;

  Click mClose{this, "HideButton", &HeadSkinUILogic::OnClose};
  Slot<PlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  TagUI<SkinTypeItem> mTypes{this, "SkinTypeGrid", &HeadSkinUILogic::OnType, "SkinTypeMember"};
  Child<Label> mCount{this, "SkinCount"}, mAllCount{this, "AllSkinCount"};
  Click mMode{this, "btnWearShow", &HeadSkinUILogic::OnMode, "ID_HeadSkin_SkinShow"};
  GUIGrid<SkinItem> mSkins{this, "SkinGrid", "SkinMember"};
  Node mLarge{this, "TwoInterface"}, mGlow{this, "Glow"};
  Child<Texture> mHalfBody{this, "HalfBody"};
  Child<SkeletalFigure> mFigure{this, "TwoInterface/SpinAnimation"};
  Child<Label> mName{this, "DescribeName"}, mDesc{this, "Describe"}, mTime{this, "LimiteTime"},
      mState{this, "NoObtain"}, mPrice{this, "price"};
  Child<Sprite> mPriceIcon{this, "priceIcon"};
  GUIGrid<Line> mGains{this, "PropertyGrid", "property"};
  Click mUse{this, "BuyButton", &HeadSkinUILogic::OnUse};
  WhileShown mChanges{this, &HeadSkinUILogic::ReloadDatas, OnReceiveUpdateObtainSkin};
  List<int> mClasses;             // of the tabs; rules may leave numbers out
  int mSelected = 0;              // the one that is shown large; 0: none
  bool mShowsProperties = true;   // else what others are to see is chosen
};
