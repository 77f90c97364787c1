// A special prize on a large card, with light and sound. A class of an event derives from it, gives it a title and says
// what a touch does; its template is SpecialGoodsFrame: `Page<WishPrize> mPrize{this, "CenterAnchor"};`.
#pragma once
#include "engine/world/particle_effect.h"
#include "ui/framework/screen.h"

struct StdItem_Stuff;

struct SpecialGoodsItemData {
  std::uint32_t mId = 0, mCount = 0;   // of StdItem_Stuff
};

class SpecialGoodsBase : public Screen {
 public:
  void OnOpen(const Any& param) override;             // SpecialGoodsItemData
  void ShowUI(const Any& param = nullptr) override;   // none hides it
  void ReloadDatas() override;

 protected:
  explicit SpecialGoodsBase(const char* title = "ID_EffectText_GetItems")
      : mTitleEffectLabel(this, "TitleEffectLabel", title) {}
  virtual void OnTouch() { MyHideUI(); }
  void MyHideUI();   // forgets the prize and ends its effects

 private:
  void SetIcon(const StdItem_Stuff& item);
  void SetType(const StdItem_Stuff& item);
  void PlaySpecialEffect();

  Node mGoodsObj{this, "GoodsItem"}, mBottomObj{this, "Bottom"};
  Child<Label> mNumber{this, "ItemLabel"}, mName{this, "ItemName"}, mTitleEffectLabel;
  Child<Sprite> mStar{this, "Star"}, mItemType{this, "ItemType"}, mQuality{this, "Quality"},
      mQuality1{this, "Quality1"};
  Child<Sprite> mBG{this, "Background"};
  Child<Texture> mIcon{this, "ItemIcon"};
  Child<ParticleEffect> mParticleSystem{this, "YRLA_ui_choujiang_yici_da"},
      mQualityParticle{this, "YRLA_ui_choujiang_loop_da"};
  Click mMask{this, "Mask", &SpecialGoodsBase::OnTouch};
  SpecialGoodsItemData mDatas;
};
