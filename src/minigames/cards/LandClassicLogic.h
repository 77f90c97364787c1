// The card table: before a hand, while others are looked for, and during it. The server says what happens; the course
// of a hand is in land_round.h, how cards are chosen in card_hand.h.
#pragma once
#include "core/stages/poker_land_stage.h"
#include "handlers/minigames/card_lobby.h"
#include "handlers/minigames/card_table.h"
#include "minigames/cards/LandClassicMatchingWaitUI.h"
#include "minigames/cards/LandClassicReport.h"
#include "minigames/cards/LandPlayerInfo.h"
#include "minigames/cards/PrefabLevelItem.h"
#include "minigames/cards/card_effects.h"
#include "minigames/cards/card_hand.h"

struct StdDDZArena;

// What the server says comes in through the WhileShown members at the end of the class, and what
// the player does through the Click members above them. Both kinds of handler work on the same
// round, routines and widgets, so each must cope with whatever the other has just changed.
class LandClassicLogic : public Screen {
 public:
  // The flag is static and outlives the screen. If it stayed set, it would go on saying that a
  // table is open after this one is gone.
  ~LandClassicLogic() override { PokerLandStage::IsOpen = false; }   // a battle ends all screens without hiding them
  void ShowUI(const Any& param = nullptr) override;
  void HideUI() override;
  void OnClose() override;
  void OnUpdate() override;
  void Begin();            // an empty table, by the reason why it opened
  // Public for the report, whose begin button calls it through its owner.
  void PlayAgain();        // in the same room
  // Reached in two ways: by the server's cancel callback (mOnCancel), and directly from the
  // waiting panel once its patience has run out. It must therefore not rely on a server message
  // having come first.
  void DDZCancelEnter();   // nobody is looked for any more

 private:
  // A seat as it is drawn: who sits there, his hand once it is open, and his last play.
  struct SeatView : GUIGridCell {
    void ShowPlay(const CardSeat& seat, CardPlace place);
    // One type serves all three seats, but the info panel has another name under each of them,
    // hence the three names.
    Slot<LandPlayerInfo> mInfo{this, "UpPlayerInfo|NextPlayerInfo|PlayerInfo"};
    CardRow mOpenCards{this, "OpenDealCards?"}, mPlayed{this, "Cards"};
  };
  struct RecordItem : GUIGridCell {   // a value, and how many of it the others hold
    void Show(int card, int left);
    Child<Label> mLblCardValue{this, "LblCardValue"}, mLblCardNum{this, "LblCardNum"};
  };

  // Before and after a hand
  void Reset();
  void AskForTable();   // whether one waits for him, or is looked for still
  void ShowRoom();
  void ShowButtons();
  void PlayBGSound();
  void OnBtnBeginGameClick() { Enter(false); }
  void OnBtnBeginBrightClick() { Enter(true); }
  // Both begin buttons end here and differ only in the flag: false for an ordinary start, true for
  // a start with the hand laid open.
  void Enter(bool withOpenCards);
  void DDZMatchEnterWait();
  void DDZMatchEnterSuccess();
  void DDZLost();
  void DDZRoleInfo();

  // What the server says
  void ClassicLandArenaInfoRES();
  void ClassicLandArenaInfo();
  void FollowState(bool isWhole);
  void ClassicLandDealCards(const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_DEAL_CARDS& deal);
  void ClassicLandBright(const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_BRIGHT_CARD& bright);
  // Bidding and playing both come as separate messages for the turn and for what was done with it:
  // CALL_TURN and then CALL_POINT, CARD_OUT_TURN and then either CARD_OUT or CARD_OUT_PASS. A turn
  // handler can't know the outcome yet.
  void ClassicTurnCallLand(const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_CALL_TURN& turn);
  void ClassicLandLootLand(const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_CALL_POINT& bid);
  void ClassicLandAddScord(const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_MULTIPLE_ADD& doubling);
  void ClassicLandTurnLandOutCard(const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_CARD_OUT_TURN& turn);
  void ClassicLandOutCard(const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_CARD_OUT& play);
  void ClassicLandPassCard(const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_CARD_OUT_PASS& pass);
  void ClassicLandTrustee(const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_TRUSTEE& trustee);
  void ClassicLandUseProp(const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_USE_ITEM& prop);
  void DDZReport(const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_REPORT_CLASSIC& report);
  bool KnowsSeats();

  // What takes its time; a reset ends it
  Routine DealCards();
  Routine TurnHiddenCards();
  Routine OpenReportUI();
  // Adds to the routines under way and replaces none, so several can be kept at once. A loop over
  // mRoutines must allow for the list growing if a routine it resumes calls this.
  void Run(const Routine& routine) { mRoutines.push_back(routine); }

  void ShowHands();   // all three, and how many cards are left
  void ShowSeats();
  void ShowHidden(bool isOpen);
  void ShowRecorder();
  void ShowCountDowns();
  void SetMultiple(std::uint32_t multiple);
  // The player's own bid is drawn with widgets of the table itself (mMyLootTimes, mMyPass,
  // mMyScore) and not with those of a seat's info panel, so a change to how bids look has to be
  // made in both places.
  void ShowMyBid(int bid);   // as LandPlayerInfo::ShowLootTimes
  void OfferDoubling();

  // What the player does
  void OnChosen();
  void OnTexDesktopBGPress(SceneObject&, bool isPressed);
  void OnBtnPassClick();
  void OnBtnPlayHelpClick();
  void OnBtnPlayClick();
  // Serves the button that hands the game over as well as the one that takes it back. It isn't
  // told which was clicked, so the direction has to come from the state of the table.
  void OnBtnTrusteeClick();
  void OnBtnBrightClick();
  // Shared by the three bids and by the pass in the bidding. The button handed in is what tells
  // the four apart.
  void OnBtnTimesClick(SceneObject& button);
  void OnBtnNotAddScordClick();
  void OnBtnAddScordClick();
  void OnBtnSupperAddScordClick();

  void LoadResource() override;

  // The round and the routines are declared before the widgets, so they are built earlier and
  // destroyed later than these.
  LandRound mRound;
  List<Routine> mRoutines;
  int mHint = 0;   // which way to play is shown next
  bool mMayBegin = true, mIsQueued = false, mHasAsked = false, mIsHistoryShown = false;
  std::uint32_t mMultiple = 0;
  std::int64_t mTimeShown = 0;

  Child<Texture> mTexDesktopBG{this, "TexDesktopBG"};
  // Index 0 is the player himself, 1 the next player and 2 the one before him. The order decides
  // which scene object an index stands for, so code that indexes by place depends on it.
  Slot<SeatView> mSeats[kCardPlaces]{{this, "MyPlayer"}, {this, "NextPlayer"}, {this, "UpPlayer"}};
  Slot<CardHand> mHand{this, "MyOpenDealCardInfo"};
  Slot<CardEffects> mEffects{this, "."};
  Node mHiddenBonus{this, "sprBlackCardMultipleTips"};
  // The parent belongs to the path, because every seat has a child named Cards too, for the cards
  // last played there.
  CardRow mHidden{this, "BlackListAndMultiple/Cards"};
  Child<Label> mHiddenMultiple{this, "LblBlackCardMultiple"}, mHiddenKind{this, "lblBlackCardMultipleTips"};
  Node mRecordList{this, "RecordList"}, mHistory{this, "RecordOutCardList"};
  Child<Label> mLblRecordTimes{this, "LblRecordTimes", "ID_DDZ_Recorder"}, mLblRecordTime{this, "LblRecordTime"},
      mRecordHint{this, "RecordHint"};
  // The jokers have fixed cells of their own outside the grid, red at index 0 and black at 1. Code
  // that fills the recorder has to serve these two as well as mRecord.
  Slot<RecordItem> mRecordJokers[2]{{this, "itemRedJoker"}, {this, "itemBlackJoker"}};
  GUIGrid<RecordItem> mRecord{this, "CardRecordGrid", "item"};
  Child<Label> mLblUpPlayer{this, "LblUpPlayer", "ID_PokerGame_UpPlayer"},
      mLblDownPlayer{this, "LblDownPlayer", "ID_PokerGame_DownPlayer"}, mUpPlays{this, "LblUpPlayerOutCardRecord"},
      mDownPlays{this, "LblDownPlayerOutCardRecord"};
  Child<Label> mLblBottomScore{this, "lblBottomScore"}, mLblSuperMultipleCard{this, "lblSuperMultipleCard"},
      mLblMultiple{this, "LblMultiple"}, mLblMyCountDown{this, "LblMyCountDown"};
  // The pass mark and the score picture both lie under MyLootTimes, so hiding that one node takes
  // the whole bid away.
  Node mMultiplePanel{this, "Multiple"}, mMyLootTimes{this, "MyLootTimes"}, mMyPass{this, "MyLootTimes/SprScorePass"};
  Child<Sprite> mMyScore{this, "MyLootTimes/SprCallScore"};
  Node mPnlModelLevels{this, "PnlModelLevels"}, mPnlTrusteeMask{this, "PnlTrusteeMask"};
  // Uses the plain level cell, not the hall's Room, so the click that opens a table from the hall
  // isn't part of it.
  Slot<PrefabLevelItem> mRoom{this, "ModelLevelItem"};
  Child<Label> mLblModelLevelRewardDes{this, "lblModelLevelRewardDes"};
  // The panel finds this table as its owner and calls DDZCancelEnter on it. It can't be moved
  // under another screen without changing that.
  Part<LandClassicMatchingWaitUI> mWait{this, "PnlWait"};
  // Bound to this table in the same way: its buttons call Close and PlayAgain here, and the timer
  // that ends its spring effect runs on this screen.
  Slot<LandClassicReport> mReport{this, "PnlReport"};

  // Goes to this class's own OnClose, while the back button of the report calls Close.
  Click mCloseButton{this, "CloseButton", &LandClassicLogic::OnClose};
  // Opened by name, so this header needn't include that screen; a changed class name there has to
  // be followed in this text.
  Click mCardRecord{this, "CardRecord", [] { OpenByName("LandBuyTimeCardUILogic", 4); }};
  Node mBtnsPlay{this, "BtnsPlay"}, mBtnsLoot{this, "BtnsLoot"}, mBtnsAddScord{this, "BtnsAddScord"};
  Click mBtnPass{this, "BtnPass", &LandClassicLogic::OnBtnPassClick, "ID_Land_BtnPass"};
  Click mBtnPlayHelp{this, "BtnPlayHelp", &LandClassicLogic::OnBtnPlayHelpClick, "ID_Land_BtnPlayHelp"};
  Click mBtnPlay{this, "BtnPlay", &LandClassicLogic::OnBtnPlayClick, "ID_Land_BtnPlay"};
  Click mBtnTrustee{this, "BtnTrusteeship", &LandClassicLogic::OnBtnTrusteeClick, "ID_Land_BtnTrustee"};
  Click mBtnUnTrustee{this, "BtnUnTrustee", &LandClassicLogic::OnBtnTrusteeClick, "ID_Land_BtnUnTrustee"};
  Click mBtnBright{this, "BtnBright", &LandClassicLogic::OnBtnBrightClick, "ID_PokerGame_OpenHand"};
  Click mBtnBeginGame{this, "BtnBeginGame", &LandClassicLogic::OnBtnBeginGameClick, "ID_PokerGame_BtnBeginGame"},
      mBtnBeginBright{this, "BtnBeginBright", &LandClassicLogic::OnBtnBeginBrightClick, "ID_PokerGame_OpenHand"};
  // The index is one less than the number of the button: mBtnTimes[0] is BtnTimes1, mBtnTimes[2]
  // is BtnTimes3.
  Click mBtnTimes[3]{{this, "BtnTimes1", &LandClassicLogic::OnBtnTimesClick, "ID_Land_BtnTimes1"},
                     {this, "BtnTimes2", &LandClassicLogic::OnBtnTimesClick, "ID_Land_BtnTimes2"},
                     {this, "BtnTimes3", &LandClassicLogic::OnBtnTimesClick, "ID_Land_BtnTimes3"}};
  Click mBtnLootPass{this, "BtnLootPass", &LandClassicLogic::OnBtnTimesClick, "ID_Land_BtnLootPass"};
  Click mBtnNotAddScord{this, "BtnNotAddScord", &LandClassicLogic::OnBtnNotAddScordClick, "ID_Land_NotAddScord"};
  Click mBtnAddScord{this, "BtnAddScord", &LandClassicLogic::OnBtnAddScordClick, "ID_Land_AddScord"};
  Click mBtnSupperAddScord{this, "BtnSupperAddScord", &LandClassicLogic::OnBtnSupperAddScordClick,
                           "ID_Land_SupperAddScord"};

  // Each entry from here on ties one server callback to one handler. Members are built in the
  // order of declaration and destroyed in reverse, so these bindings are made last and go first,
  // while the widgets, the round and the routines that the handlers use still exist. New members
  // that a handler needs belong above them.
  WhileShown mOnWait{this, &LandClassicLogic::DDZMatchEnterWait, OnReceiveServerDDZMatchEnterWaitCallback};
  WhileShown mOnFound{this, &LandClassicLogic::DDZMatchEnterSuccess, OnReceiveServerArenaEnterCallback};
  WhileShown mOnCancel{this, &LandClassicLogic::DDZCancelEnter, OnReceiveServerArenaCancelEnterCallback};
  WhileShown mOnLost{this, &LandClassicLogic::DDZLost, OnReceiveServerDDZLostCallback};
  // The same event also refreshes the hall and the shop, so it isn't a sign that something
  // happened at this table.
  WhileShown mOnRole{this, &LandClassicLogic::DDZRoleInfo, OnDelegateReceiveDDZRoleInfo};
  WhileShown mOnWhole{this, &LandClassicLogic::ClassicLandArenaInfoRES, OnDelegateReciveClassicLandArenaInfoRES};
  WhileShown mOnArena{this, &LandClassicLogic::ClassicLandArenaInfo, OnDelegateReciveClassicLandArenaInfo};
  WhileShown mOnDeal{this, &LandClassicLogic::ClassicLandDealCards, OnDelegateReciveClassicLandDealCards};
  WhileShown mOnBright{this, &LandClassicLogic::ClassicLandBright, OnDelegateReciveClassicLandBright};
  WhileShown mOnCall{this, &LandClassicLogic::ClassicTurnCallLand, OnDelegateReciveClassicTurnCallLand};
  WhileShown mOnBid{this, &LandClassicLogic::ClassicLandLootLand, OnDelegateReciveClassicLandLootLand};
  WhileShown mOnDouble{this, &LandClassicLogic::ClassicLandAddScord, OnDelegateReciveClassicLandAddScord};
  WhileShown mOnTurn{this, &LandClassicLogic::ClassicLandTurnLandOutCard, OnDelegateReciveClassicLandTurnLandOutCard};
  WhileShown mOnPlay{this, &LandClassicLogic::ClassicLandOutCard, OnDelegateReciveClassicLandOutCard};
  WhileShown mOnPass{this, &LandClassicLogic::ClassicLandPassCard, OnDelegateReciveClassicLandPassCard};
  WhileShown mOnTrustee{this, &LandClassicLogic::ClassicLandTrustee, OnDelegateReciveClassicLandTrustee};
  WhileShown mOnProp{this, &LandClassicLogic::ClassicLandUseProp, OnDelegateReciveClassicLandUseProp};
  WhileShown mOnReport{this, &LandClassicLogic::DDZReport, OnDelegateReciveClassicLandReport};
};
