// A space of the board: what stands there, whose it is, who is on it.
#pragma once
#include "ui/framework/screen.h"

class SLGRichManGameLattice : public GUIGridCell {
 public:
  void SetLattice(int id, glm::vec3 place);
  int LatticeId() const { return mLatticeId; }
  void ReloadDatas();

  void RefreshPlayerNum(int count);
  void ShowNowPos(bool isShown);                       // the player stands here
  void ShowScoreGetEffect();                           // what a step brings flies up
  void SetShowBuffEffect(const std::string& effect);   // none: hides the last one
  enum FrameKind { None, Usable, Barred };
  void UseItemActive(FrameKind kind);   // while a card is aimed
  FrameKind Frame() const { return mFrame; }

 private:
  void ShowWay();   // to the next space
  void OnClick();
  Child<Sprite> mWay{this, "Way"};
  Child<Sprite> mGround{this, "Texture"}, mAttribute{this, "attribute"};
  Child<Texture> mCardResource{this, "CardResource"};
  Child<Label> mLabel{this, "Label"}, mPlayerNum{this, "PlayerNum"};
  Node mNowPosBg{this, "NowPosBg"}, mUseItme{this, "UseItme"}, mBuff{this, "Buff"};
  Click mTouch{this, ".", &SLGRichManGameLattice::OnClick, nullptr, "touziyinxiao008"};
  int mLatticeId = 0;
  FrameKind mFrame = None;
};
