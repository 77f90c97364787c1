// Ships as cards: in lists, as what a draw has won, and as a plate over a ship in the scene. A touch opens the ship's
// own screen. Fragments `ShipCard2025`, `LotteryShip` and `ShipPlate`.
#pragma once
#include "engine/widgets/tween.h"
#include "engine/world/particle_effect.h"
#include "ui/cells/Common2023Item.h"

class AWarship;
struct StdWarship;

struct CommonShipConvertItemData {   // a ship that a draw gave
  int ShipId = 0;
  std::uint32_t Param = 0;   // 1: she was at her highest already, and became something else
  List<Common2023ItemData> Items;
};

class Common2025UIShip : public GUIGridCell {
 public:
  static std::unique_ptr<Common2025UIShip> Create(MemberOwner& owner, SceneObject& parent, float scale);
  void Init() override;
  void InitData(std::function<void(int shipId)> action) { mAction = std::move(action); }   // before her screen opens
  void SetShip(int id) {
    mShipId = id;
    RefreshData();
  }
  void RefreshData();
  void RefreshData(const Ref<AWarship>& warship);   // none: stays as it was
  void UpdateScore();

 private:
  void OnClick();
  void ShowHints(const AWarship& warship);

  Child<Sprite> mQuality{this, "sprQuality"}, mType{this, "sprShipType"}, mStars{this, "sprStar"};
  Child<Sprite> mRankTip{this, "sprPrefermentTips"}, mLeapTip{this, "sprZoomTips"};
  Child<Sprite> mRefit{this, "sprShipRevamp?"};
  Child<Label> mName{this, "lblName"}, mRank{this, "lblShipRevamp"}, mScore{this, "lblScore"};
  Child<Label> mScoreTitle{this, "lblScoreTips?", "ID_collection_45_system"};
  Child<Texture> mPicture{this, "texShip"};
  Node mLock{this, "sprLock"}, mProgress{this, "ShipProgress"}, mScoreNode{this, "ShipScore"}, mTips{this, "grdTips"};
  Node mSteps[5]{{this, "sprProgress1"},
                 {this, "sprProgress2"},
                 {this, "sprProgress3"},
                 {this, "sprProgress4"},
                 {this, "sprProgress5"}};
  int mShipId = 0;
  std::function<void(int)> mAction;
};

class Common2025UILotteryShip : public GUIGridCell {
 public:
  void Init() override;
  void RefreshData(const CommonShipConvertItemData& convert);
  void PlayEffects();   // for the best ones

 private:
  void OnClick();
  void ShowConversion(const AWarship& warship, const StdWarship& ship, const List<Common2023ItemData>& items);

  Child<Texture> mQuality{this, "texQuality"}, mPicture{this, "texShip"}, mItemIcon{this, "texItemIcon"};
  Child<Sprite> mType{this, "sprShipType"};
  Child<Label> mName{this, "lblName"}, mNew{this, "lblNew", "ID_Sundrel_Dajunxu_15"};
  Child<Label> mIsHighest{this, "lblConverMax", "ID_Sundrel_Dajunxu_16"}, mMayLeap{this, "lblPermitUpZoom"};
  Child<Label> mItemCount{this, "lblItemNum"}, mItemName{this, "lblItemName"};
  Child<ParticleEffect> mEffect{this, "YRLA_fx_ui_LotteryShipRewardShowFrame_teshuka?"};
  int mShipId = 0;
};

// Her quality in a word and a sign.
class CommonShipQualify : public GUIGridCell {
 public:
  void Refresh(Row<StdWarship> ship);

 private:
  Child<Sprite> mSign{this, "sprShipQuality?"};
  Child<Label> mWord{this, "lblShipQuality?"}, mAdvanced{this, "lblShipAdvancedQuality?"};
};

class Common2025UIPrefabShipInfo : public GUIGridCell {
 public:
  static std::unique_ptr<Common2025UIPrefabShipInfo> Create(MemberOwner& owner, SceneObject& parent);
  void Init() override;
  void Refresh(int shipId, glm::vec3 position,
               int mode);                                        // mode 1, 2: two grounds; any other keeps what it has
  void SetShowQuickUI(bool show) { mTouched.SetActive(show); }   // whether a touch leads to her screen
  void SetActive(bool active) { SetRootActive(active); }
  void AddCommonTweenAlpha();
  void PlayTweenAlpha(float startDelay, float duration);   // fades in

 private:
  void OnClick();
  Slot<CommonShipQualify> mQualify{this, "."};
  Child<Sprite> mType{this, "sprShipType"}, mPointer{this, "sprPointTo?"}, mGround{this, "sprBGQuality?"};
  Child<Label> mName{this, "lblShipName"};
  Node mTouched{this, "btnShow?"};
  Weak<TweenAlpha> mFade;
  int mShipId = 0;
};
