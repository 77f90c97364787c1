// What a member of a camp does for it: battles, other tasks; how all stand, and the camps' shop.
#pragma once
#include "data/global/matches/camp_fight.h"
#include "data/global/matches/ranking.h"
#include "engine/widgets/picture.h"
#include "events/camps/CampTotals.h"
#include "events/cells/TaskButton.h"
#include "handlers/matches/rankings.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/cells/VIPItem.h"
#include "ui/lists/SteadyOrder.h"
#include "ui/lists/TagUI.h"
#include "ui/lists/UIListManager.h"

// Shows the battle tasks as a grid, and one chosen task with its description, rewards and button.
// The choice is kept as an id rather than a reference: Show looks it up in the current tasks each
// time, so it survives new data.
class CampFightCampMenuBattle : public GUIGridCell {   // one after the other
 public:
  // Draws nothing itself; the next Show falls back to the first task.
  void Begin() { mStdId = 0; }
  void Show();

 private:
  struct TaskCell : GUIGridCell {
    void OnClickTaskButton();
    Child<Label> mUniLabel{this, "UniLabel"}, mNameLabel{this, "NameLabel"}, mProgress{this, "Progress"};
    Child<Sprite> mMarkSprite{this, "MarkSprite"};
    Node mChosen{this, "Chosen"}, mRedPoint{this, "RedPoint"};
    Click mTouch{this, ".", &TaskCell::OnClickTaskButton};
    // Set when the page fills the grid, and handed back to the page as the new choice on a touch.
    std::uint32_t mTask = 0;
    // Whether a touch may choose this task. It holds what the last Show worked out, and a cell not
    // yet filled refuses.
    bool mCheckable = false;
  };
  void ShowChosen(const Ref<CampFight::Task>& task);
  GUIGrid<TaskCell> mTaskGrid{this, "BattleGrid", "Task"};
  GUIGrid<NewSimpleItemBase> mItemGrid{this, "BattleAwardGrid", "Item"};
  Child<Label> mTaskTitleLabel{this, "TaskTitleLabel"}, mTaskInfoLabel{this, "TaskInfoLabel"},
      mAwardTitleLabel{this, "AwardTitleLabel", "ID_CampFight_CampAward"};
  Slot<TaskButton> mAwardButton{this, "AwardButton"};
  std::uint32_t mStdId = 0;   // the chosen one; 0: the first
};

// Has the rewards and the button in each cell, so unlike the battles it has no choice to remember.
class CampFightCampMenuTask : public GUIGridCell {
 public:
  void Show();

 private:
  struct TaskCell : GUIGridCell {
    Child<Label> mTaskTitleLabel{this, "TaskTitleLabel"}, mTaskContentLabel{this, "TaskContentLabel"},
        mProgress{this, "Progress"};
    GUIGrid<NewSimpleItemBase> mItemGrid{this, "TaskItemGrid", "Item"};
    Slot<TaskButton> mGotoButton{this, "GoToButton"};
  };
  GUIGrid<TaskCell> mTaskGrid{this, "TaskGrid", "Task"};
  SteadyOrder mOrder{this};
};

// Brings the ranking in page by page: mRanks is given AskForRanks to ask for more, the answer
// arrives in OnReceiveRankData, which adds it to mRanking and fills the list again.
class CampFightCampMenuRank : public GUIGridCell {
 public:
  void Begin();   // anew, from its first page

 private:
  struct RankCell : GUIGridCell {
    void Show(const Ranking::Row& row);
    Child<Sprite> mBGSprite{this, "BGSprite"}, mLvSprite{this, "RankingLvSp"}, mFlag{this, "Flag"};
    Child<Label> mRankingValue{this, "RankingValue"}, mNameValue{this, "NameValue"},
        mMilitaryRankValue{this, "MilitaryRankValue"}, mCampValue{this, "CampValue"}, mScoreValue{this, "ScoreValue"},
        mFleetNameValue{this, "FleetNameValue"}, mServerNameValue{this, "ServerNameValue"};
    Slot<VIPItem> mVIPItem{this, "VIPPanel"};
  };
  // The row has to be below Rows().size(), which is the count ShowRanks fills the list with.
  void ShowRank(RankCell& cell, int row) { cell.Show(*mRanking.Rows()[std::size_t(row)]); }
  void ShowRanks();
  void AskForRanks(int);
  void OnReceiveRankData(const PROTO_RANKING::TSM_RANKING_RESULT& answer);

  // Begin replaces this with the ranking by camp score.
  Ranking mRanking{0};
  Child<Label> mTitles[8]{
      {this, "RankingLabel", "ID_Rank_Ranking"},     {this, "VipLabel", "ID_Recharge_Privilege"},
      {this, "NameLabel", "ID_PlayerName"},          {this, "MilitaryRankLabel", "ID_Rank_PlayerRankName"},
      {this, "CampLabel", "ID_Rank_Camp"},           {this, "ScoreLabel", "ID_Rank_Score"},
      {this, "FleetNameLabel", "ID_Rank_FleetName"}, {this, "ServerNameLabel", "ID_Rank_ServerName"}};
  UIListManager<RankCell> mRanks{this, "RankGrid", &CampFightCampMenuRank::ShowRank,
                                 &CampFightCampMenuRank::AskForRanks, "Rank"};
  // The same cell type as in the list, so both read a row alike. Hidden from Begin until the first
  // accepted answer.
  Slot<RankCell> mPlayerRankCell{this, "OwnRankItem"};
  WhileShown mAnswers{this, &CampFightCampMenuRank::OnReceiveRankData, NetDataReceiver_Depot::OnReceiveRankData};
};

class CampFightCampMenu : public GUIGridCell {
 public:
  // The order matters: the names of the tabs follow it, and "up to Tasks" stands for both task
  // pages. kTabs is their number.
  enum Tab { Battle, Tasks, Rank, Shop, kTabs };
  void Begin();   // at the battles
  // Redraws the current tab without changing it, so it can be called whenever data changes.
  void Show();

 private:
  struct MenuTag : LabelledTag {
    Node mRedPoint{this, "RedPoint"};
  };
  void OnTab(int tab);
  void ShowTabs();
  Slot<CampTotals> mScores{this, "Scores"};
  TagUI<MenuTag> mTabs{this, "Tabs", &CampFightCampMenu::OnTab, "Tab"};
  Slot<CampFightCampMenuBattle> mMenuBattle{this, "Battle"};
  Slot<CampFightCampMenuTask> mMenuTask{this, "Task"};
  Slot<CampFightCampMenuRank> mMenuRank{this, "Rank"};
};
