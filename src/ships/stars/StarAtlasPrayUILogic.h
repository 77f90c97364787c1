// Star cards are drawn here, one or ten at a time: `StarAtlasPrayUILogic::OpenUI()`.
#pragma once
#include "engine/scene/routine.h"
#include "handlers/ships/star_maps.h"
#include "ships/stars/StarAtlasRewardSubUI.h"
#include "ships/stars/StarTabs.h"
#include "ui/cells/currency_bars.h"

// Declares the screen for drawing star cards, with two pay buttons, a picture that changes by
// itself and the panel of drawn cards as a part of it. Two messages drive it while it is shown:
// one reloads prices and counts, the other brings the cards. The reward panel calls back to hide
// the main part while it covers it.
class StarAtlasPrayUILogic : public Screen {
 public:
  static void OpenUI() { Open<StarAtlasPrayUILogic>(); }
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void OnClose() override;   // the cards that were drawn first
  void ReloadDatas() override;
  // Called by the reward panel: false when it appears, true when it goes.
  void SetPnlMainShow(bool isShown) { mPnlMain.SetActive(isShown); }

 private:
  struct PrayButton : GUIGridCell {
    void Show(int lotteryWay);
    void OnClick();
    Child<Sprite> mSprCostType{this, "SprCostType"};
    Child<Label> mLblCostNum{this, "LblCostNum"}, mLblDisCount{this, "LblDisCount"};
    Click mButton{this, "Draw", &PrayButton::OnClick};
    // Set by Show and read by OnClick, so Show has to run before a click means anything.
    int way = 0;   // ELotteryWay
  };
  Routine ShowCardIcons();
  void OnHelp();
  void OnReceiveStarCardLotteryCardInfo(const PROTO_STARMAP::TSM_STARMAP_STARCARD_LOTTERY_CARDINFO& msg);

  Slot<StarTabs> mTabs{this, "TypeGrid"};
  Slot<NewPlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Node mPnlMain{this, "PnlMain"};
  Slot<PrayButton> mOne{this, "BtnOne"}, mTen{this, "BtnTen"};
  Child<Texture> mTexIcon{this, "ScardCenter/TexIcon"};
  Child<Sprite> mSprSuit{this, "sprSuit"};
  Child<Label> mLblPropertyTitle{this, "lblPropertyTitle"}, mLblProperty{this, "lblProperty"},
      mLblRedCardTips{this, "LblRedCardTips"}, mLblTenTips{this, "LblTenTips", "ID_StarMap_Pray_BtnTenTips"};
  Part<StarAtlasRewardSubUI> mStarAtlasRewardSubUI{this, "PnlReward"};
  Click mBtnClose{this, "CloseButton", &StarAtlasPrayUILogic::OnClose};
  Click mBtnFrameHelp{this, "BtnFrameHelp", &StarAtlasPrayUILogic::OnHelp};
  WhileShown mCounts{this, &StarAtlasPrayUILogic::ReloadDatas, OnReceiveStarCardLottery};
  WhileShown mDrawn{this, &StarAtlasPrayUILogic::OnReceiveStarCardLotteryCardInfo,
                    NetDataReceiver_Depot::OnReceiveStarCardLotteryCardInfo};
  // Empty until the screen is first shown; kept so that HideUI can stop the picture.
  std::optional<Routine> mShowing;
};
