// The player among card players: who he is, and the ranks that there are.
#pragma once
#include "minigames/cards/LandMainUILogic.h"
#include "ui/common/OneByOne.h"

// Has two pages, of which one is visible at a time. It opens on the player's own.
class LandInfoUILogic : public Screen {
 public:
  void OnOpen(const Any& param = nullptr) override;
  void ReloadDatas() override;

 private:
  struct Rank : GUIGridCell {
    Child<Label> mTitle{this, "lblTitle"};
  };
  // Switches both panels and both buttons together, so they can't disagree; true is the player's
  // own page.
  void ChangeInfoPanel(bool isMine);
  void ClickMyInfo() { ChangeInfoPanel(true); }
  void ClickDetailInfo() { ChangeInfoPanel(false); }

  Slot<CardFace> mFace{this, "Me"};
  Child<Label> mName{this, "pnlMyInfo/Name"}, mBeans{this, "Beans"}, mAbout{this, "lblMyInfo", "ID_DDZ_MyCards"};
  Node mPnlMyInfo{this, "pnlMyInfo"}, mPnlDetailInfo{this, "pnlDetailInfo"};
  GUIGrid<Rank> mRanks{this, "grdRank", "prefabRankItem"};
  // This button and the next are never shown together, because each leads to the page that isn't
  // open.
  Click mBtnMyInfo{this, "btnMyInfo", &LandInfoUILogic::ClickMyInfo, "ID_DDZ_MyRecord"};
  Click mBtnDetailInfo{this, "btnDetailInfo", &LandInfoUILogic::ClickDetailInfo, "ID_DDZ_Ranks"};
  Click mCloseButton{this, "CloseButton", &LandInfoUILogic::Close};
};

// Beans for who has none left.
class PokerGameGiftsBeanUILogic : public OneByOne<Screen> {
 public:
  // The parameter must hold an int exactly. ShowGivenBeans converts its unsigned count for that
  // reason.
  void OnOpen(const Any& beans) override;   // how many, a number
  // The notice is small, and the screen beneath it stays in view.
  bool IsHidePreUI() const override { return false; }

 private:
  Child<Label> mLblTitle{this, "lblTitle", "ID_PokerGameGiftsBean_Title"}, mLblContext{this, "lblContext"},
      mLblDouNum{this, "lblDouNum"};
  // Both buttons merely close the notice; neither sends anything to the server.
  Click mBtnClose{this, "btnClose", &PokerGameGiftsBeanUILogic::Close};
  Click mBtnOK{this, "btnOK", &PokerGameGiftsBeanUILogic::Close, "ID_PokerGameGiftsBean_btnOK"};
};
