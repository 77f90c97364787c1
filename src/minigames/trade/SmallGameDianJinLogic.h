// A round of trade: the player and two merchants take turns to buy, and each purchase raises money, more or less of it.
// The server decides everything; the merchants wait until the last one's words have faded.
#pragma once
#include "engine/scene/routine.h"
#include "handlers/minigames/gold_trade.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/framework/screen.h"

namespace PROTO_GOLD_EXCHANGE_GAME {
struct TBuyPlayer;
struct TGOOD;
}

// Plain data news goes to ReloadDatas, which only draws. A change of turn goes to OnTurn, which
// may also start a merchant's purchase, so an event that can hand over the turn has to be tied to
// OnTurn or OnGame and not to mNews.
class SmallGameDianJinLogic : public Screen {
 public:
  // Hides the result panel, which a finished round may have left open.
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void OnClose() override;
  void ReloadDatas() override;

 private:
  struct ResItem : GUIGridCell {
    void UpdateResInfo(const PROTO_GOLD_EXCHANGE_GAME::TGOOD& good);
    void Speak(const std::string& words);
    void OnClickItem();
    // The good's index within the round, not its id in the goods table. A click passes it to Buy,
    // and OnResult compares it with the result to find the cell that speaks.
    std::uint32_t mGood = 0;
    Child<Texture> mPicture{this, "Picture"};
    Child<Sprite> mMoneyIcon{this, "MoneyIcon"};
    Child<Label> mName{this, "Name"}, mDesc{this, "Desc"}, mPrice{this, "Price"}, mNumber{this, "Number"},
        mOver{this, "Over", "ID_DianJinSelectOver"}, mWords{this, "SpeakLabel"};
    Node mSpeak{this, "Speak"};
    Click mTouch{this, ".", &ResItem::OnClickItem};
  };
  struct PlayerItem : GUIGridCell {
    void Show(const PROTO_GOLD_EXCHANGE_GAME::TBuyPlayer& buyer);
    Child<Texture> mHeadIcon{this, "HeadIcon"};
    Child<Label> mName{this, "Name"}, mRaised{this, "RaiseLabel", "ID_DianJin_QuantityOfThisCollection"},
        mMoney{this, "Money"}, mWaiting{this, "Waiting", "ID_DianJin_Wait_Raise"};
    Node mSelect{this, "SelectPlayer"};
    // The amount this row showed last. It starts at 0, so the first money a buyer raises rolls up
    // from 0, and later amounts roll only if they are higher.
    std::int64_t mShown = 0;
  };
  void Buy(std::uint32_t good);
  void OnTurn();
  // Runs on over several frames after OnTurn has returned; mIsMerchantsTurn stays true until its
  // waits are over.
  Routine MerchantsTurn();
  void OnGame();
  void OnResult(const PROTO_GOLD_EXCHANGE_GAME::TSM_EXCHANGE_RESULT& result);
  void OnFinish(const PROTO_GOLD_EXCHANGE_GAME::TSM_EXCHANGE_GAME_FINISH& finish);
  void OnClickPlayGameBtn();
  void OnClickEndGameBtn();
  void OnClickAnimtionButton();

  Slot<PlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Child<Label> mTitle{this, "Title", "ID_DianJin_GameName1"},
      mResultTitle{this, "GameResultTitle", "ID_DianJinGameResultTitel"}, mDescription{this, "Description"};
  Node mGameResult{this, "GameResult"}, mSkips{this, "SelectSprite"};
  GUIGrid<ResItem> mGoods{this, "ResTable", "ResItem"};
  GUIGrid<PlayerItem> mBuyers{this, "PlayerTable", "PlayerItem"};
  // mPlayGame and mEndGame are switched by opposite conditions in ReloadDatas, so a reload shows
  // one of them. mMask lies under GameResult and can be touched only while the result is up; it
  // closes the whole screen, not just the panel.
  Click mPlayGame{this, "PlayGameButton", &SmallGameDianJinLogic::OnClickPlayGameBtn, "ID_DianJin_StartGame"},
      mEndGame{this, "EndGameButton", &SmallGameDianJinLogic::OnClickEndGameBtn, "ID_DianJin_EndGame"},
      mAnimation{this, "AnimtionButton", &SmallGameDianJinLogic::OnClickAnimtionButton, "ID_SmallGameDianjinPlayAni"},
      mMask{this, "GameResult/Mask", &SmallGameDianJinLogic::OnClose},
      mCloseButton{this, "CloseButton", &SmallGameDianJinLogic::OnClose};
  WhileShown mNews{this, &SmallGameDianJinLogic::ReloadDatas, OnReceiveDianJinBaseDataDelegate,
                   OnReceiveDianJinUpdateExchangeDataDelegate};
  WhileShown mOnTurn{this, &SmallGameDianJinLogic::OnTurn, OnReceiveDianJinUpdataNextBuyPlayerDelegate};
  // OnGame begins by calling OnTurn, so this event needs no second subscription for the redraw.
  WhileShown mOnGame{this, &SmallGameDianJinLogic::OnGame, OnReceiveDianJinGoldExchangeDataDelegate};
  WhileShown mOnResult{this, &SmallGameDianJinLogic::OnResult, OnReceiveDianJinExchangeResultDelegate};
  WhileShown mOnFinish{this, &SmallGameDianJinLogic::OnFinish, OnReceiveDianJinExchangeGameFinishDelegate};
  bool mIsMerchantsTurn = false;   // one is about to buy
};
