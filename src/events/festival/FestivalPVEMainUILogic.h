// The festival: three ways to fight, the player's score, rankings, and the ways to tasks, shop, bonuses and prizes.
#pragma once
#include "events/festival/FestivalPVESingleBeginUILogic.h"
#include "events/festival/FestivalPVETeamBeginUILogic.h"
#include "events/festival/FestivalRanking.h"
#include "handlers/player/currencies.h"
#include "ui/cells/currency_bars.h"

// Joins the festival's buttons to short handlers that either push a page held by this screen or
// open another screen by its name. The tower and survival pages are members placed in Center and
// lie on top of this screen, so the close button leaves them before it leaves the festival. The
// two rankings take turns, switched by ShowRanking. Events and a countdown keep the numbers fresh
// while the screen is up.
class FestivalPVEMainUILogic : public Screen {
 public:
  // Hands out a reference to a page that is a member here, so it must not be kept longer than this
  // screen.
  FestivalPVESingleBeginUILogic& Tower() { return *mTower; }
  static void Show(int openType);   // a FestivalMode whose battle is prepared; 0: none
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void OnClose() override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  // The pushed page is what OnClose finds through GetSubTopUI and pops by itself.
  void OpenTower() { PushUIBase(&*mTower); }
  void OpenSurvival() { PushUIBase(&*mSurvival); }
  void OpenMonster() {}   // it has no screen
  void ShowRanking(bool isTower);
  void OnRankTeam() { ShowRanking(false); }
  void OnRankSingle() { ShowRanking(true); }
  // Opening by name spares this header the other screen's include, but the compiler can't notice a
  // misspelt name.
  void OnCheck() { OpenByName("SpringFestivalPVEBuffUILogic"); }
  void OnCheckReward() { OpenByName("SpringFestivalPVERankingRewardUILogic"); }
  void OnTask() { OpenByName("SpringFestivalPVETaskUILogic"); }
  void OnShop() { OpenByName("SpringFestivalPVEShopUILogic"); }

  Child<Texture> mGround{this, "texMainBG"};
  Child<Label> mTitle{this, "lblUITitle", "ID_FestivalPveMain_Title"},
      mRank{this, "lblRank", "ID_FestivalPveMain_RankTitle"};
  // Despite the object's name, lblUnlockTime receives the highest tower floor the player has
  // reached.
  Child<Label> mScoreNum{this, "lblScoreNum"}, mTeams{this, "lblTeamNum"}, mTopFloor{this, "lblUnlockTime"};
  Child<Sprite> mScoreSprite{this, "lblScoreSprite"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Slot<FestivalRanking> mTeamRanks{this, "PrefabTeamRank"}, mTowerRanks{this, "PrefabSingleRank"};
  Click mSingleModel{this, "btnSingleModel", &FestivalPVEMainUILogic::OpenTower, "ID_FestivalPveSingle_SingleModel"};
  Click mTeamModel{this, "btnTeamModel", &FestivalPVEMainUILogic::OpenSurvival, "ID_FestivalPveSingle_TeamModel"};
  Click mMonsterModel{this, "btnMonsterModel", &FestivalPVEMainUILogic::OpenMonster,
                      "ID_FestivalPveSingle_MonsterModel"};
  Click mRankTeam{this, "btnRankTeam", &FestivalPVEMainUILogic::OnRankTeam, "ID_FestivalPveMain_RankTeam"};
  Click mRankSingle{this, "btnRankSingle", &FestivalPVEMainUILogic::OnRankSingle, "ID_FestivalPveMain_RankSingle"};
  Click mCheck{this, "btnCheck", &FestivalPVEMainUILogic::OnCheck, "ID_FestivalPveSingle_btnCheck"};
  Click mCheckReward{this, "btnCheckReward", &FestivalPVEMainUILogic::OnCheckReward,
                     "ID_FestivalPveMain_btnCheckReward"};
  Click mTask{this, "btnTask", &FestivalPVEMainUILogic::OnTask, "ID_FestivalPveSingle_btnTask"};
  Click mShop{this, "btnShoppingMall", &FestivalPVEMainUILogic::OnShop, "ID_FestivalPveSingle_btnShoppingMall"};
  Click mClose{this, "btnClose", &FestivalPVEMainUILogic::OnClose};
  // The page may not have been made yet, so OnUpdate asks IsMade before it looks at whether it is
  // visible.
  Page<FestivalPVESingleBeginUILogic> mTower{this, "Center"};
  Page<FestivalPVETeamBeginUILogic> mSurvival{this, "Center"};
  // These events cover what ReloadDatas reads: festival info, team counts and currencies.
  WhileShown mChanges{this, &FestivalPVEMainUILogic::ReloadDatas, OnDelegateReceiveSpringFestivalPVEInfo,
                      OnDelegateReceiveSocialTeamPVESearchNum, OnDelegateReceiveUpdateCurrencyInfo};
  // It starts full, so the first question about teams goes out after 5 seconds of updates, not at
  // once.
  float mUpdateServerListTime = 5;   // seconds until it asks for the teams again
};
