// One star card, large. It turns under the finger, and can be kept from being decomposed.
#pragma once
#include "engine/scene/routine.h"
#include "handlers/ships/star_maps.h"
#include "ui/cells/StarCardFace.h"
#include "ui/framework/screen.h"

class StarMapPackageCardInfoUILogic : public Screen {
 public:
  using Card = PROTO_STARMAP::TStarCardData;
  static void Show(const Ref<Card>& starCard);
  static void ShowAim(const Ref<Card>& starCard, const Ref<Card>& starCardAim);   // it has risen: as it was before

  void LoadResource() override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;

 private:
  void ReloadDataLock();
  Routine PlayAim();
  void ShowPlain(bool isPlain);
  void OnTurn(SceneObject&, glm::vec2 by);
  void ShowTurn();
  void OnLock();

  Slot<StarCardFace> mCard{this, "Card"}, mCardAim1{this, "CardAim1"}, mCardAim2{this, "CardAim2"};
  Node mCardObj{this, "Turning"}, mBehind{this, "Behind"}, mAim{this, "Aim"}, mInfo{this, "Info"},
      mTurnArea{this, "TurnArea"}, mFlash{this, "Flash"};
  Child<Label> mTitleLabel{this, "TitleLabel"}, mSuitLabel{this, "DesignColorLabel", "ID_StarCardBag_suits"},
      mQualityLabel{this, "PinzLabel", "ID_StarCardBag_Quality"}, mQuality{this, "Pinz"}, mAttribute{this, "Attribute"},
      mExtraAttribute{this, "ExtraAttribute"};
  Child<Sprite> mDesignColor{this, "DesignColor"};
  Click mLock{this, "Lock", &StarMapPackageCardInfoUILogic::OnLock};
  Click mHideButton{this, "HideButton", &StarMapPackageCardInfoUILogic::Close};
  WhileShown mUpdates{this, &StarMapPackageCardInfoUILogic::ReloadDataLock, OnReceiveStarCardUpdate};

  Ref<Card> mStarCard, mStarCardAim;   // Aim: only while its rise is played
  std::optional<Routine> mPlaying;
  glm::vec2 mTurn{0};   // degrees round the upright and the level axis
};
