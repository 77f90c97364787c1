// The battle for a sea: it is fought in arenas, and the player says which he supports. Fleets and captains are ranked.
#pragma once
#include "engine/scene/routine.h"
#include "guild/war/WarHead.h"
#include "guild/war/WarPage.h"
#include "ui/framework/told_while_shown.h"

namespace PROTO_RANKING {
// A declaration is enough here, as the header uses the type only by reference and inside Ref.
struct TSM_RANKING_RESULT;
}

// Arenas, own results, standings and supports are drawn by separate Show methods that read the
// shared ClanWar data, so one can be redrawn without the others. The page itself keeps just the
// page number, the fleets' ranking, the running routines and the click limits.
class TerritorialWarBattleUILogic : public WarPage {
 public:
  TerritorialWarBattleUILogic();
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  // Each user of it has its own, so a press on one button doesn't block another. As next starts at
  // 0, the first press goes through.
  struct Pace {   // a key that answers five times a second at most
    bool MayAct();
    double next = 0;
  };
  struct TeamCell : GUIGridCell {   // an arena
    void ReloadData(const Ref<PROTO_FLEET_CLANWARS::TArena>& arena);
    void OnClickGoSupport();
    void OnClickSupporting();
    Child<Label> mNumber{this, "TeamNum"}, mAttackNum{this, "AttackNum"}, mAttackPower{this, "AttackPower"},
        mDefenceNum{this, "DefenceNum"}, mDefencePower{this, "DefencePower"};
    Click mGoSupport{this, "GoSupport", &TeamCell::OnClickGoSupport, "ID_TerritorialWarBattle_Supporting"},
        mSupporting{this, "Supporting", &TeamCell::OnClickSupporting, "ID_TerritorialWarBattle_GoSupport"};
    // The id of the arena now in the cell, which both buttons send. It is empty when the cell has
    // no arena, and then neither button is shown.
    std::string mArena;
    // Supporting and withdrawing share it, so switching to and fro in one cell is limited too. It
    // belongs to the cell and stays with it when the page turns.
    Pace mPace;
  };
  // One fleet's line in the standings: rank with name, score, best and personal score.
  struct Standing : GUIGridCell {
    Child<Label> mGuild{this, "GuildItem"}, mScore{this, "GuildScoreItem"}, mBest{this, "GuildBestItem"},
        mPerson{this, "PersonScoreItem"};
  };
  // One line of the player's own results; the text, caption included, comes from a numbered
  // language id.
  struct BattleInfo : GUIGridCell {
    Child<Label> mLabel{this, "Label"};
  };
  void GoOn() override;
  void OnWarChange();
  Routine JumpToShowAfter();
  // Runs beside the page until stopped, so whoever starts it must keep the Routine; mAsking does.
  Routine AskForRankings();
  void OnReceiveRankData(const PROTO_RANKING::TSM_RANKING_RESULT& result);
  void ShowArenas();
  void ShowResult();
  void ShowStandings();
  void ShowSupports();
  void TurnTo(int page);
  // These three don't check the page they ask for; ShowArenas brings it into range.
  void OnClickHead() { TurnTo(0); }
  void OnClickFront() { TurnTo(mCurrentPage - 1); }
  void OnClickNext() { TurnTo(mCurrentPage + 1); }
  void OnClickTail();
  void OnClickJoin();
  void OnClickSupportType();
  void OnClickBuySupport();

  Slot<TerritorialWarTime> mTime{this, "Time"};
  Slot<TerritorialWarTarget> mTarget{this, "Target"};
  Child<Label> mArenasTitle{this, "TeamTitle", "ID_TerritorialWarBattle_BattleAreList"},
      mHeads[6]{{this, "Titles/TeamNum", "ID_TerritorialWarBattle_TeamNum"},
                {this, "Titles/AttackNum", "ID_TerritorialWarBattle_AttackNum"},
                {this, "Titles/AttackPower", "ID_TerritorialWarBattle_AttackPower"},
                {this, "Titles/DefenceNum", "ID_TerritorialWarBattle_DefenceNum"},
                {this, "Titles/DefencePower", "ID_TerritorialWarBattle_DefencePower"},
                {this, "Titles/SupportChoose", "ID_TerritorialWarBattle_SupportChoose"}},
      mSupportMode{this, "TeamDesc1"}, mPage{this, "CurrentPageLabel"},
      mResultTitle{this, "InfoTitle", "ID_TerritorialWarBattle_MyBattle"}, mStandingsTitle{this, "ReportTitle"},
      mStandingHeads[4]{{this, "Guild", "ID_PactShadow"},
                        {this, "GuildScore", "ID_TerritorialWar_FleetScore"},
                        {this, "GuildBest", "ID_Guild_Best"},
                        {this, "PersonScore", "ID_Rank_Territorial_Person"}},
      mStandingsTips{this, "ReportTips", "ID_TerritorialWar_Report_Tips"},
      mSupportsLabel{this, "TeamDesc2", "ID_TerritorialWarBattle_SupportTime"}, mSupports{this, "SupportTimeLabel"},
      mNoMore{this, "NoTimeLabel"}, mBought{this, "AddTime"}, mPrice{this, "AddPrice"},
      mJoinDesc{this, "JoinCWDesc", "ID_TerritorialWarBattle_JoinState"};
  Child<Sprite> mPriceIcon{this, "AddPriceIcon"};
  // mBuyPart holds the whole offer, while mHaveTime goes off once the purchases allowed are used
  // up.
  Node mBuyPart{this, "AddSupportPrice"}, mHaveTime{this, "HaveTime"}, mJoined{this, "JoinCWButtonSprite"},
      mSwitchOn{this, "SupportSwitchOn"}, mSwitchOff{this, "SupportSwitchOff"};
  GUIGrid<TeamCell> mArenas{this, "TeamGrid", "TeamCell"};
  // Always four lines, one for each value that ShowResult lists.
  GUIGrid<BattleInfo> mInfos{this, "InfoGrid", "BattleInfo"};
  GUIGrid<Standing> mStandings{this, "ReportGrid", "ReportItem"};
  Click mHead{this, "HeadPage", &TerritorialWarBattleUILogic::OnClickHead, "ID_TerritorialWarBattle_HeadPage"},
      mFront{this, "FrontPage", &TerritorialWarBattleUILogic::OnClickFront, "ID_TerritorialWarBattle_FrontPage"},
      mNext{this, "NextPage", &TerritorialWarBattleUILogic::OnClickNext, "ID_TerritorialWarBattle_NextPage"},
      mTail{this, "TailPage", &TerritorialWarBattleUILogic::OnClickTail, "ID_TerritorialWarBattle_TailPage"},
      mJoin{this, "JoinCWButton", &TerritorialWarBattleUILogic::OnClickJoin, "ID_Button_TerrioTrial_Battle"},
      mSwitch{this, "SupportSwitchBtn", &TerritorialWarBattleUILogic::OnClickSupportType},
      mBuy{this, "AddButton", &TerritorialWarBattleUILogic::OnClickBuySupport, "ID_Buy"};
  // Any of these redraws the whole page, which is simpler than matching each one to its part. News
  // that should show up here must be added to this list, or the page keeps the old values until
  // the next redraw.
  WhileShown mArenaNews{this,
                        &TerritorialWarBattleUILogic::ReloadDatas,
                        OnDelegateOnReceiveClanWarGetArenaList,
                        OnDelegateOnReceiveClanWarArenaUpdate,
                        OnDelegateOnReceiveOnReceiveClanWarArenaAdd,
                        OnDelegateOnReceiveClanWarArenaDelete,
                        OnDelegateOnReceiveClanWarArenaSupportList,
                        OnDelegateOnReceiveClanWarArenaSupportType,
                        OnDelegateOnReceiveClanWarArenaSupportCount,
                        OnDelegateOnReceiveClanWarArenaIsJoinCW,
                        OnDelegateOnReceiveClanWarsBattleScore};
  // Its delegates are given in the constructor: the war's info and its change of state, either of
  // which can reveal the end.
  WhileShown mEnd;
  WhileShown mRankings;
  // The counterpart of the true sent in ShowUI: it tells the server that the arena data is no
  // longer needed.
  ToldWhileShown mClosed{this, nullptr, [] { SendToServerClanWarNeedArenaData(false); }};
  // The last fleet ranking received. It is null until one arrives, and ShowStandings then draws an
  // empty list.
  Ref<PROTO_RANKING::TSM_RANKING_RESULT> mGuildRankData;
  // Whether mJump is filled also tells OnWarChange that the countdown has begun, so it must be
  // reset and not just stopped.
  std::optional<Routine> mJump, mAsking;
  // Joining and switching the support type are limited apart from each other and from the arena
  // cells.
  Pace mJoinPace, mSwitchPace;
  // Counted from 0, while the label shows it from 1. It outlasts redraws, so news doesn't throw
  // the player back to the first page; OnOpen does reset it.
  int mCurrentPage = 0;
};
