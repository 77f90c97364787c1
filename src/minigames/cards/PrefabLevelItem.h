// A room of the card game: its table, what one needs to sit down, and what one plays for.
#pragma once
#include "ui/framework/screen.h"

struct StdDDZArena;

class PrefabLevelItem : public GUIGridCell {
 public:
  virtual ~PrefabLevelItem() = default;
  void Show(const StdDDZArena& room);
  bool CanPlay() const;
  void SetRoomNum(std::uint32_t players);
  void SetSuccessNum(std::uint32_t streak) { mSuccess->text = ToText(streak); }
  void HideNews();                   // players and wins: only the hall asks for them
  int Id() const { return mRoom; }   // of StdDDZArena

 private:
  virtual void OnClick() {}
  int mRoom = 0;
  Child<Texture> mTxtBackground{this, "txtBackground"}, mTxtBg{this, "txtBg"};
  Child<Sprite> mSignLabel{this, "sprSignLabel"};
  Child<Label> mDesc{this, "lblDesc"}, mPlayers{this, "lblAllPlayerNumber"}, mScoreRange{this, "lblScoreRange"},
      mBaseBean{this, "lblBaseBean"}, mScore{this, "lblScore"}, mSuccessDesc{this, "lblSuccessDesc", "ID_DDZ_WinNum"},
      mSuccess{this, "lblSuccess"}, mFee{this, "Fee"}, mDoubleDescribe{this, "lblDoubleDescribe?"};
  Node mLockMask{this, "goLockMask"}, mPlayersNode{this, "Players"};
  Click mClick{this, ".", &PrefabLevelItem::OnClick};
};
