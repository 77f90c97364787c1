// The board of voyages. The server throws, moves and pays; the client shows it, and asks what the player wants.
//   a throw: the die rolls (Throw), the ship hops there (SLGRichManGamePlayer), the space answers (Land)
#pragma once
#include "data/global/worldmap/voyage_places.h"
#include "handlers/player/role_queries.h"
#include "handlers/worldmap/country_roles.h"
#include "handlers/worldmap/rich_man.h"
#include "minigames/voyage/SLGRichManGameMap.h"
#include "minigames/voyage/SLGRichManPack.h"

// Most buttons only send a request or open something. The board itself changes when the server's
// news comes in through the WhileShown members, so a new action needs both halves.
class RichManGameUILogic : public Screen {
 public:
  void ShowUI(const Any& param = nullptr) override;
  void HideUI() override;
  void OnUpdate() override;
  void ReloadDatas() override;

  int OwnLattice() const;
  SLGRichManPack& Pack() { return *mPack; }
  void HideRichManUI(bool isShown);                 // shown: nothing is aimed any more
  void Aim(const StdRichManBoxCard& card);          // marks where it can be played
  void OnLattice(SLGRichManGameLattice& lattice);   // touched
  void RefreshLattice(int lattice);                 // the player's ship is there now
  // Only a real walk, with hasWalked set, gets an answer from the space.
  void Arrive(int lattice, bool hasWalked);
  void ShowBuffs(const std::string& role, int lattice);   // what his ship has set off there

 private:
  void Refresh();
  void ReloadDiceData();
  void RefreshEndBtnActive();
  void ShowLog();
  void OnNames();
  void OnPlayer(const std::string& role);
  void OnGrid(std::uint32_t grid);
  void OnThrown(std::uint32_t points);
  void OnCards() { mPack->ReloadDatas(); }
  void OnCardUsed(const PROTO_SOCIAL_RICH_MAN::TSCM_RICH_MAN_USE_ITEM& use);
  void OnFight(const PROTO_SOCIAL_RICH_MAN::TSCM_RICH_FIGHT_DATA& fight);
  void OnRoomReport(const PROTO_SOCIAL_RICH_MAN::TSCM_RICH_MAN_ROOM_REPORT& report);
  void PlayOnLattice(SLGRichManGameLattice& lattice);
  void Land(int lattice);
  void ShowRecovery();
  void ShowScore();

  // Goes on over many frames, for about 2 seconds. A second roll would fight over the same die,
  // which OnDice prevents by refusing while the map is stopped.
  Routine Throw(std::uint32_t points);
  Routine ShowBegin();

  void OnDice();
  // Answers the space he stands on once more, so the button brings back the window for leaving
  // that he may have closed on arrival.
  void OnEnd() { Land(OwnLattice()); }
  void OnAgain();
  void OnHelp();
  void OnRank();
  void OnReports();
  void OnPack() { mPack->ShowUI(); }
  void OnEstates();
  void OnForts();
  void OnScorePress(SceneObject& pressed, bool isPressed);
  void LoadResource() override;

  Slot<SLGRichManGameMap> mMap{this, "."};
  Slot<SLGRichManPack> mPack{this, "."};
  Slot<SLGRichManPlayerList> mPlayerUIList{this, "PlayerMainUI"};
  // RichManUI is switched off while a card is aimed and comes back when aiming ends. The other two
  // are panels that Refresh, OnRoomReport and ShowBegin switch.
  Node mRichManUI{this, "RichManUI"}, mGameOver{this, "GameOver"}, mGameBegins{this, "GameBegins"};
  Child<Sprite> mDie{this, "Die"}, mDiceSprite{this, "DiceSprite"};
  Child<Label> mNowLattice{this, "NowLattice"}, mScore{this, "ScoreT"}, mBuffTime{this, "BuffTime"};
  Child<Label> mDiceNum{this, "DiceNum"}, mDiceSetTime{this, "DiceSetTime"},
      mLaunchDiceT{this, "LaunchDiceT", "ID_RichManChance"}, mPrice{this, "Price"};
  Child<Texture> mGoldIcon{this, "GoldIcon"}, mScoreIcon{this, "ScoreSprite"};
  Child<Label> mLogLabel{this, "LogLabel", "ID_RichManGameReport"}, mLogLabel1{this, "LogLabel1"},
      mLogLabel2{this, "LogLabel2"};
  Child<Label> mOverNowRank{this, "OverNowRank"}, mOverAllTime{this, "OverAllTime"}, mOverScore{this, "OverScore"},
      mOverRoomScore{this, "OverRoomScore"};
  Node mScoreSprite{this, "Score"};
  // Lies under RichManUI and so disappears with it while a card is aimed.
  Click mClose{this, "RichManUI/Close", &RichManGameUILogic::Close, nullptr, "touziyinxiao008"},
      mLaunchDice{this, "LaunchDice", &RichManGameUILogic::OnDice, nullptr, "touziyinxiao008"},
      mOverBtn{this, "OverBtn", &RichManGameUILogic::OnAgain, "ID_RichManEnd5", "touziyinxiao008"},
      mOverClose{this, "OverClose", &RichManGameUILogic::Close, nullptr, "touziyinxiao008"},
      mEndBtn{this, "EndBtn", &RichManGameUILogic::OnEnd, "ID_RichManOverButton", "touziyinxiao008"};
  Click mHelp{this, "Help", &RichManGameUILogic::OnHelp, nullptr, "touziyinxiao008"},
      mRank{this, "Rank", &RichManGameUILogic::OnRank, nullptr, "touziyinxiao008"},
      mLog{this, "LogBg", &RichManGameUILogic::OnReports},
      mPackBtn{this, "PackBtn", &RichManGameUILogic::OnPack, "ID_RichManBag", "touziyinxiao008"},
      mEstateBtn{this, "EstateBtn", &RichManGameUILogic::OnEstates, "ID_RichManRoomSummary", "touziyinxiao008"},
      mAreanBtn{this, "AreanBtn", &RichManGameUILogic::OnForts, "ID_RichManFortGather", "touziyinxiao008"};

  // The answer to entering a room. It redraws the whole map and hides the end panel, unlike the
  // narrower handlers below.
  WhileShown mOnRoom{this, &RichManGameUILogic::Refresh, OnDelegateReceiveRICH_MAN_ROOM_INFO_Success};
  // New ships and changed ones take the same path, as Follow is given the role in both cases.
  WhileShown mOnPlayer{this, &RichManGameUILogic::OnPlayer, OnDelegateReceiveRichManCreatePlayerSuccess,
                       OnDelegateReceiveRICH_MAN_UPDATA_PLAYER_INFO_Success};
  WhileShown mOnGrid{this, &RichManGameUILogic::OnGrid, OnDelegateReceiveRICH_MAN_UPDATA_GRID_INFO_Success};
  // Brings only the points. What the walk changes comes separately, through mOnPlayer.
  WhileShown mOnThrown{this, &RichManGameUILogic::OnThrown, OnDelegateReceiveRICH_MAN_THROW_DICESuccess};
  // A recovered die touches nothing but the dice controls, so the rest isn't reloaded.
  WhileShown mOnDice{this, &RichManGameUILogic::ReloadDiceData, OnDelegateReceiveRICH_DICE_RECOVER_Success};
  WhileShown mOnCards{this, &RichManGameUILogic::OnCards, OnDelegateReceiveRichManCARD_ITEM_UPDATASuccess};
  WhileShown mOnUsed{this, &RichManGameUILogic::OnCardUsed, OnDelegateReceiveRichManUSE_ITEMSuccess};
  WhileShown mOnLog{this, &RichManGameUILogic::ShowLog, OnDelegateReceiveRICH_MAN_REPORT_Success};
  // Names can come with the rankings or with the country roles. Either may arrive last, so both
  // write them anew.
  WhileShown mOnNames{this, &RichManGameUILogic::OnNames, OnReceiveRichManGameRanking};
  WhileShown mOnCountries{this, &RichManGameUILogic::OnNames, OnDelegateReciveSLGCountryRoleInfo};
  WhileShown mOnFight{this, &RichManGameUILogic::OnFight, OnDelegateReceiveRICH_FIGHT_DATA_Success};
  WhileShown mOnEnd{this, &RichManGameUILogic::OnRoomReport, OnDelegateReceiveRICH_MAN_ROOM_REPORT_Success};

  // Arrive adds at the end and OnUpdate takes from the front, one a frame, so landings are
  // answered in the order they happened.
  List<int> mLandings;   // walks that have ended, and wait for their answer
  // The server time OnUpdate last worked on. Starting from 0, the first update counts as a new
  // time and does its checks at once.
  std::int64_t mTimeShown = 0;
  // Set when the beginning has been shown and cleared only by the final report, so further room
  // news in the same voyage doesn't repeat it.
  bool mHasBegun = false;
};
