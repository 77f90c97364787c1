// War funds: diamonds for gold, once or ten times. What came lies on cards, ten a page.
#pragma once
#include "engine/scene/routine.h"
#include "handlers/player/currencies.h"
#include "handlers/shops/gold_exchange.h"
#include "ui/cells/currency_bars.h"
#include "ui/framework/screen.h"

// Holds the widgets of the exchange screen and the little state it needs between calls. While the
// screen is shown, mChanges reruns ReloadDatas for news of the exchange, the party or the player's
// money, and mResults hands over how many results have just come, so prices and cards are
// refreshed by separate paths. The page in view, the last reading of the wheel and the running
// reveal are what the methods share.
class GoldExchangeUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;

 private:
  // A card is filled in two steps: UpdateInfo writes the result with its effects off, and PlayShow
  // then starts one of the two, for results that have just come.
  struct GoldExchangRewardItem : GUIGridCell {
    void UpdateInfo(int place);   // among all that came
    void PlayShow();
    Child<Texture> mItemIcon{this, "ItemIcon"};
    Child<Label> mItemNum{this, "ItemNum"}, mMultipleNum{this, "MultipleNum"};
    Node mMultipleBG{this, "MultipleBG"}, mEffect{this, "Effect"}, mGreatEffect{this, "GreatEffect"};
    // Worked out in UpdateInfo and read in PlayShow, so a card has to be filled before it plays.
    bool mIsGreat = false;   // by the rules
  };
  // Pages count from 0. During a reveal, shown runs behind the number of results, which keeps back
  // those whose turn hasn't come.
  void ShowPage(int page, int shown);   // of the results, so many are known to the player
  void Turn(int pages);
  // A finished routine stays in mReveal until the next one or HideUI, so a value alone doesn't
  // mean that it still runs.
  bool IsRevealing() const { return mReveal && !mReveal->IsOver(); }
  Routine Reveal(int first);
  void Exchange(int times);
  void OnExchangeGoldTypeInfo(int count);
  void OnClickOneBuyButton() { Exchange(1); }
  void OnClickTenBuyButton() { Exchange(10); }
  void OnClickLeftButton() { Turn(-1); }
  void OnClickRightButton() { Turn(1); }
  void OnClickHelpButton();
  void OnClickRankButton();

  Child<Label> mTitle{this, "Title", "ID_GoldExchangeTitle"}, mDesc{this, "GoldExchangeDesc"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Child<Label> mCanBuyNumber{this, "CanBuyNumber"}, mHaveExchangeNum{this, "HaveExchangeNum"};
  Child<Label> mFromPrice{this, "FromPrice"}, mToPrice{this, "ToPrice"}, mDiscountNumber{this, "DiscountNumber"},
      mTenPrice{this, "TenPrice"};
  Child<Sprite> mFromMoneyIcon{this, "FromMoneyIcon"}, mToMoneyIcon{this, "ToMoneyIcon"},
      mTenMoneyIcon{this, "TenMoneyIcon"};
  Node mDiscount{this, "Discount"};
  Click mOneBuyButton{this, "OneBuyButton", &GoldExchangeUILogic::OnClickOneBuyButton, "ID_GoldExchangeOneBuyText"};
  Click mTenBuyButton{this, "TenBuyButton", &GoldExchangeUILogic::OnClickTenBuyButton, "ID_GoldExchangeTenBuyText"};

  Child<Label> mPartyName{this, "PartyName", "ID_GoldExChangePartyName"}, mTurntableCount{this, "TurntableCount"},
      mTurntableTimes{this, "TurntableTimes"};
  Child<ProgressBar> mTurntableProgess{this, "TurntableProgess"};
  Node mNewTurn{this, "NewTurn"};
  Click mTurntableButton{this, "TurntableButton", [] { OpenByName("CollectingPartyUILogic"); }};

  GUIGrid<GoldExchangRewardItem> mRewards{this, "RewardGrid", "RewardItem"};
  Child<Label> mCurPage{this, "CurPage"};
  Node mNoCards{this, "NoCards"};
  Click mLeftButton{this, "LeftButton", &GoldExchangeUILogic::OnClickLeftButton},
      mRightButton{this, "RightButton", &GoldExchangeUILogic::OnClickRightButton};
  Click mRankButton{this, "RankButton", &GoldExchangeUILogic::OnClickRankButton, "ID_GoldExchangeRankButtonText"};
  Click mHelpButton{this, "HelpButton", &GoldExchangeUILogic::OnClickHelpButton};
  Click mGoButton{this, "GoButton", [] { OpenByName("RechargeUILogic"); }, "ID_Recharge_Title"};
  Click mCloseButton{this, "CloseButton", &GoldExchangeUILogic::Close};
  WhileShown mChanges{this, &GoldExchangeUILogic::ReloadDatas, OnDelegateReceiveExchangeGoldInfo,
                      OnDelegateReceiveExchangeGoldShootUpdate, OnDelegateReceiveUpdateCurrencyInfo};
  WhileShown mResults{this, &GoldExchangeUILogic::OnExchangeGoldTypeInfo, OnDelegateReceiveExchangeGoldTypeInfo};

  int mPage = 0;
  // Empty from ShowUI until the party is first read, which tells a first reading from a gain.
  std::optional<std::uint32_t> mTurns;   // of the party's wheel, as he last read them
  // Kept so that HideUI or a newer batch can stop it; the routine goes on using this screen's
  // cards after each wait.
  std::optional<Routine> mReveal;
};
