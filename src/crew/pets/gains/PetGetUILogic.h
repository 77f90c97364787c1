// New pets, one after another; a touch shows the next. Opened with NewPets: what came with them follows.
#pragma once
#include "crew/pets/PetFace.h"
#include "engine/widgets/tween.h"
#include "ui/common/OneByOne.h"
#include "ui/common/PopUp.h"
#include "ui/common/rewards/item_batch.h"

class PetGetUILogic : public OneByOne<PopUp> {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void OnClose() override;   // the next one, or the end

 private:
  void ShowNext();
  void OnSprTwpFinish();

  Slot<PetFace> mPetFace{this, "Pet"};
  Child<TweenScale> mEntry{this, "SprTwp"};
  Child<TweenAlpha> mInfo{this, "PetSimpleInfo"};
  Node mGlow{this, "YRLA_fx_ui_PetGetFrame_hongbao_chongwu_glow"};
  Click mMask{this, "Mask", &PetGetUILogic::OnClose};
  NewPets mNewPets;   // the first one is on show
};
