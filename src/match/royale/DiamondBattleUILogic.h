// The way into a battle of all against all: a ticket, three ships on offer, the best captains.
#pragma once
#include "handlers/activities/cycle_activities.h"
#include "handlers/items/items.h"
#include "handlers/matches/rankings.h"
#include "handlers/matches/royale.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/cells/ShipFace.h"
#include "ui/framework/screen.h"
#include "ui/lists/UIListManager.h"

// Declared by name only, as the header uses them through Row, Ref and references; the source file
// includes the full tables and messages.
struct StdDiamondBattle;
namespace PROTO_DIAMOND_BATTLE {
struct TDiamondBattle;
}
namespace PROTO_RANKING {
struct TSheetRow;
}

// One line of a ranking. The preview, the full list and the player's own line all use it, so a
// change to its children touches three layouts.
class DiamondBattleRankItem : public GUIGridCell {
 public:
  void Show(const PROTO_RANKING::TSheetRow& row, bool isOwn, const Row<StdDiamondBattle>& battle);

 private:
  Child<Label> mIndex{this, "Index"}, mName{this, "Name"}, mScore{this, "Score"};
  Child<Label> mServer{this, "ServerName?"}, mReward{this, "Reward?"};
  Node mSelf{this, "Self"};
};

class DiamondBattleUILogic : public Screen {
 public:
  void OnOpen(const Any& battle) override;   // StdDiamondBattle; none: the one that is open
  void ShowUI(const Any& battle) override;
  void LoadResource() override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  // A card for one ship. Show must fill it before a click means anything, as OnClick passes on
  // whichever id was shown last.
  struct Offer : GUIGridCell {
    void Show(std::uint32_t ship, bool isChosen);
    void OnClick();
    Click mSelf{this, ".", &Offer::OnClick};
    Child<Texture> mIcon{this, "Ship"};
    Child<Label> mName{this, "Name"}, mDesc{this, "SDesc"};
    Child<Sprite> mStar{this, "Star"};
    Node mChosen{this, "Line"}, mBack{this, "Back"}, mShine{this, "Shine"};
    // 0 in an empty cell.
    std::uint32_t ship = 0;
  };
  // May be null as long as no info is there, so test it before use. It is looked up on each call
  // and not kept as a member, so news can't leave an old one behind.
  Ref<PROTO_DIAMOND_BATTLE::TDiamondBattle> Info() const;
  Row<StdDiamondBattle> Rules() const;
  // Falls below zero once the time is over; ShowCosts still allows a refresh at exactly 0, while
  // the other tests need at least 1.
  std::int64_t ChoiceLeft() const;   // seconds
  void ShowOffers();
  void ShineOnGoodOffers();
  void AskForOffers();
  void ShowCosts();
  void OnEnterClick();
  void OnRefershShip();
  void ClickRank();
  void OnClickIntroduce();
  // Reached from the button, from the dialog and from the countdown, and therefore clears
  // mIsCounting itself.
  void StartMatch();
  void OnReciveDatas(const PROTO_RANKING::TSM_RANKING_RESULT_TEMPLATE_3& places);
  void ChooseShip(std::uint32_t ship);

  Slot<PlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Child<Label> mMode{this, "Title", "ID_DiamondBattleTitle"}, mTitle{this, "BattleTitle"}, mState{this, "BattleState"},
      mDesc{this, "Desc"};
  Child<Label> mLeftTime{this, "BattleLeftTime"}, mChoseLeftTime{this, "ChoseLeftTime"};
  Child<Label> mIncomeTitle{this, "BattleRewardDim", "ID_DiamondBattle_EarnReward"},
      mIncome{this, "BattleRewardDimNum"};
  Child<Label> mTickets{this, "CostItemNum"}, mCostLabel{this, "Cost/Label"}, mRefreshPrice{this, "Refersh/Price"};
  Child<Sprite> mCostIcon{this, "Cost/Icon"}, mRefreshIcon{this, "Refersh/Icon"};
  Child<Texture> mIncomeIcon{this, "BattleRewardSp"};
  Node mCost{this, "Cost"};
  // Filled with three cells even when fewer ships come.
  GUIGrid<Offer> mOffers{this, "ShipConet", "Ship1"};
  GUIGrid<DiamondBattleRankItem> mRanks{this, "Table", "RankItemTemp"};
  Child<Label> mRankTitle{this, "RankTitle"}, mMyRank{this, "MainMyRankLabel"}, mMyScore{this, "MainRankScore"};
  Node mRankListNone{this, "RankListNone"};
  Click mEnter{this, "EnterBattle", &DiamondBattleUILogic::OnEnterClick};
  Click mRefresh{this, "Refersh", &DiamondBattleUILogic::OnRefershShip, "ID_Refersh"};
  Click mRank{this, "Rank", &DiamondBattleUILogic::ClickRank},
      mHelp{this, "DescBtn", &DiamondBattleUILogic::OnClickIntroduce};
  Click mClose{this, "CloseButton", &DiamondBattleUILogic::Close};
  void OnStorageUpdate(const StorageUpdataDate& change);
  void OnPressScore(SceneObject& score, bool press);
  Child<Label> mScore{this, "UserDiamondBattleScore/Count"};
  Node mScoreButton{this, "UserDiamondBattleScore"};
  // Two kinds of news end in the same full redraw, so ReloadDatas must bear being called at any
  // time and repeatedly.
  WhileShown mNews{this, &DiamondBattleUILogic::ReloadDatas, OnDelegateReceiveDiamondBattleInfo,
                   OnReceiveRycleActivityInfoUpdateCall};
  WhileShown mTicketsCome{this, &DiamondBattleUILogic::OnStorageUpdate, OnReceiveStorageUpdate};
  // The full list listens to the same event. mIsAsking decides which of the two screens takes an
  // answer.
  WhileShown mPlaces{this, &DiamondBattleUILogic::OnReciveDatas, OnReceiveRankDataSimple3};
  // 0 means none in both. The mark can run ahead of the ship the server holds until the answer to
  // a choice is in.
  std::uint32_t mBattle = 0, mChosen = 0;        // the ship that is marked
  // The first is raised only by ReloadDatas and cleared by StartMatch; the second lasts from the
  // request until its answer.
  bool mIsCounting = false, mIsAsking = false;   // a choice that was made ends; places were asked for
  // Stays up until news with ships arrives, then plays the shine once.
  bool mIsOfferAwaited = false;                  // other ships
};

// Loads the ranking page by page while the list is scrolled and gathers the pages in mPlacesKnown.
class DiamondBattleRankLogic : public Screen {   // all places
 public:
  void OnOpen(const Any& battle) override;
  void ShowUI(const Any& battle) override;
  // The entry screen stays in view below this one, so its listeners go on hearing ranking answers.
  bool IsHidePreUI() const override { return false; }

 private:
  // The row is an index into mPlacesKnown, whose size was given to the list.
  void ShowRow(DiamondBattleRankItem& cell, int row);
  // The row is the number of places already known; 0 asks for the first page.
  void AskFrom(int row);
  void OnReciveDatas(const PROTO_RANKING::TSM_RANKING_RESULT_TEMPLATE_3& places);
  UIListManager<DiamondBattleRankItem> mRows{this, "RankGrid", &DiamondBattleRankLogic::ShowRow,
                                             &DiamondBattleRankLogic::AskFrom, "PanelRankItemTemp"};
  Child<Label> mTitle{this, "Title"}, mRankListNone{this, "RankPanelNoneList"};
  Child<Label> mHeadings[4]{{this, "RankingLabel", "ID_Rankname"},
                            {this, "NameLabel", "ID_Rankplayer"},
                            {this, "ScoreLabel", "ID_Rankscore"},
                            {this, "ServerLabel", "ID_Rankserver"}};   // servers may name them otherwise
  Slot<DiamondBattleRankItem> mOwnRow{this, "MyRank"};
  Click mClose{this, "RankCloseButton", &DiamondBattleRankLogic::Close};
  WhileShown mPlaces{this, &DiamondBattleRankLogic::OnReciveDatas, OnReceiveRankDataSimple3};
  // Grows in the order of arrival, without doubles, and is emptied in OnOpen.
  List<Ref<PROTO_RANKING::TSheetRow>> mPlacesKnown;
  Ref<PROTO_RANKING::TSheetRow> mOwn;   // none: he isn't listed
  std::uint32_t mBattle = 0;
  bool mIsAsking = false;
};
