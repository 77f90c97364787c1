// The explanation of an item: picture, stars, what it is for and where it comes from.
#pragma once
#include "ui/common/tips.h"
#include "ui/framework/screen.h"

class GUITimer;

// What all tips do: they wait until the press has lasted, and find a place beside the owner, inside the screen.
class AnyTip : public Screen {
 public:
  explicit AnyTip(const char* ground = "Background1");   // the node that is as large as the tip
  ~AnyTip() override;
  bool IsHidePreUI() const override { return false; }
  bool IsWindowUI() const override { return true; }
  bool IsBaseUI() const override { return true; }
  void HideUI() override;

 protected:
  void ShowAfter(float seconds, Weak<SceneObject> owner, TipsType side);

 private:
  void Appear();
  void PlaceBeside(const SceneObject& owner);

  Child<Widget> mBg;
  Weak<SceneObject> mBeside;
  TipsType mSide = Tip_Auto;
  Ref<GUITimer> mPress;
};

class TipUILogic : public AnyTip {
 public:
  void Show(const TipData& data, Weak<SceneObject> owner);
  void ReloadDatas() override;

 private:
  Child<Label> mDescLabel{this, "ItemDesc"}, mNameLebal{this, "ItemName"}, mSourceLabel{this, "Source"};
  Child<Texture> mIcon{this, "Icon"};
  Child<Sprite> mStarSprite{this, "Star"};
  Node mExpSprite{this, "ExpSprite?"};
  TipData mData;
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
