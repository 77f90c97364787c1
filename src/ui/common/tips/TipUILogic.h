// The explanation of an item: picture, stars, what it is for and where it comes from.
#pragma once
#include "core/doors/tips.h"
#include "engine/widgets/layout.h"
#include "ui/common/PopUp.h"
#include "ui/common/jumps/ItemGainUILogic.h"

class GUITimer;

// What all tips do: they wait until the press has lasted, and find a place beside the owner, inside the screen.
class AnyTip : public PopUp {
 public:
  explicit AnyTip(const char* ground = "Background1");   // the node that is as large as the tip
  ~AnyTip() override;
  bool IsWindowUI() const override { return true; }
  void HideUI() override;
  void OnUpdate() override;

 protected:
  void ShowAfter(float seconds, Weak<SceneObject> owner, TipsType side);   // if the finger rests so long
  virtual void OnRelease() { HideUI(); }                                   // the finger that asked for it is up
  virtual bool Stays() const { return false; }                             // true: a short touch is enough

 private:
  void Appear();
  void OnOtherScreen();
  void PlaceBeside(const SceneObject& owner);

 protected:
  Child<Widget> mBg;

 private:
  bool mIsHeld = false;
  bool mHasOwner = false;   // and goes with it
  Weak<SceneObject> mBeside;
  TipsType mSide = Tip_Auto;
  Ref<GUITimer> mPress;
};

class TipUILogic : public AnyTip {
 public:
  void Show(const TipData& data, Weak<SceneObject> owner);
  void ReloadDatas() override;

 private:
  void OnRelease() override;
  void OnClickMask() { HideUI(); }
  void FitToContent();

  Click mMask{this, "Mask", &TipUILogic::OnClickMask};   // while it stays open
  Child<Table> mTip{this, "Tip"};
  Child<Label> mDescLabel{this, "ItemDesc"}, mNameLebal{this, "ItemName"}, mSourceLabel{this, "Source"};
  Child<Sprite> mPicture{this, "Picture"}, mStarSprite{this, "Star"};
  Child<Texture> mIcon{this, "Icon"};
  Node mLine{this, "SourceLine"}, mExpSprite{this, "ExpSprite?"};
  Slot<ItemGainUILogic> ItemGainPn{this, "GainLoader"};   // only where explanations lead on
  TipData mData;
  glm::vec2 mTouch{0};   // where it was asked for
};

class PolicyTipUILogic : public AnyTip {
 public:
  void Show(const PolicyTipData& data, Weak<SceneObject> owner);
  void ReloadDatas() override;

 private:
  Child<Label> mDescLabel{this, "ItemDesc"}, mNameLebal{this, "ItemName"};
  Child<Label> mDesc1{this, "Desc1", "ID_zhengce_tishixinxi001"}, mDesc2{this, "Desc2", "ID_zhengce_tishixinxi003"};
  Child<Label> mDesc3{this, "Desc3", "ID_zhengce_tishixinxi006"};
  Child<Label> mValue1{this, "ItemDesc1value"}, mValue2{this, "ItemDesc2value"};
  Child<Texture> mIcon{this, "Icon"}, mTypeIcon{this, "typeicon?"};
  PolicyTipData mData;
};
