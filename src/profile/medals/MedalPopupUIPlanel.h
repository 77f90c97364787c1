// The medals that the last battle has left: they fall in once, with how many of each the player has now.
#pragma once
#include "engine/scene/routine.h"
#include "profile/medals/MedalFace.h"
#include "ui/framework/screen.h"

class MedalPopupUIPlanel : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  Routine Unfold();
  Node mTexBG{this, "texBG"}, mSprName{this, "NameSprite"}, mGlow{this, "Glow"};
  GUIGrid<MedalWallMember> mGiftGrid{this, "giftGrid", "FeatsMember"};
  Click mCloseButton{this, "CloseButton", &MedalPopupUIPlanel::Close, "ID_OK"};
};
