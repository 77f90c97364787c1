// Medals that have risen to a higher rank, one at a time; a touch shows the next one.
#pragma once
#include "profile/medals/MedalFace.h"
#include "ui/framework/screen.h"

class MedalUpRankTipsUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void OnClose() override;

 private:
  void Refresh();
  Click mMask{this, "sprMask", &MedalUpRankTipsUILogic::OnClose};
  Slot<MedalFace> mMedal{this, "CenterAnchor"};
  Child<Label> mCloseTips{this, "lblCloseTips", "ID_Commond_BlankSpaceClose"};
};
