// The card in a place of a star map: exchanged, removed, or locked there.
#pragma once
#include "ui/cells/StarCardFace.h"
#include "ui/framework/screen.h"

class PnlCardInfo : public Screen {
 public:
  void OnOpen(const Any& param) override;   // the place's id
  void ReloadDatas() override;

 private:
  Ref<PROTO_STARMAP::TStarCardData> Card() const;
  bool IsLocked() const;   // tells the player
  void OnBtnChange();
  void OnBtnRemove();
  void OnBtnUnLock();
  Child<Label> mLblTitle{this, "LblTitle"};
  Slot<StarCardFace> mFace{this, "Face"};
  Click mBtnLock{this, "BtnLock", &PnlCardInfo::OnBtnUnLock};
  Click mBtnRemove{this, "BtnRemove", &PnlCardInfo::OnBtnRemove, "ID_StarMap_CardInlay_RemoveTex"};
  Click mBtnChange{this, "BtnChange", &PnlCardInfo::OnBtnChange, "ID_StarMap_CardInlay_ChangeTex"};
  Click mBtnClose{this, "BtnClose", &PnlCardInfo::HideUI};
  std::uint32_t mSlotId = 1;
};
