// Seas at the left, the voyages of one above, and the team for one of them below. Behind a button: the ships that the
// player lends.
#pragma once
#include "data/global/port/voyages.h"
#include "engine/widgets/controls.h"
#include "handlers/port/ocean_centre.h"
#include "handlers/port/port_buildings.h"
#include "port/maritime/LentShips.h"
#include "ui/cells/CarrerRewardItem.h"
#include "ui/cells/ShipFace.h"
#include "ui/common/PopUp.h"

// Touches run inwards: each kind of cell finds this window through Owner and hands over an area, a
// voyage's number or its own place in the grid. News runs through mChanges, which leads to the
// same ReloadDatas for every message it lists. Of the player's choices the window itself declares
// just mArea; the voyage and its work are asked for through Voyage() and Work(), so a caller
// should fetch them anew after a change instead of keeping them.
class NavalPortMaritimeCenterExploreUI : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  // The touch reports mArea, so a cell has to hold the area that it shows before it is touched.
  // Until then it would report 0, which the window's own mArea reads as the first area.
  struct MaritimeAreaCell : GUIGridCell {
    void ReloadData(int area, bool isChosen);
    void OnClick() { Owner<NavalPortMaritimeCenterExploreUI>().OnClickAreaCell(mArea); }
    Child<Label> mName{this, "Name"}, mInfo{this, "Info"}, mState{this, "State"};
    Node mSelect{this, "Select"}, mInProgress{this, "InProgress"}, mActivity{this, "Activity"};
    Click mTouch{this, ".", &MaritimeAreaCell::OnClick};
    int mArea = 0;
  };
  // The cell keeps the voyage's number and not its row, so the touch hands over mId and the window
  // has to find the row again from it.
  struct MaritimeExploreCell : GUIGridCell {
    void ReloadData(const StdNPExplore& voyage, bool isChosen);
    void OnClick() { Owner<NavalPortMaritimeCenterExploreUI>().OnClickExploreCell(mId); }
    Child<Texture> mBackground{this, "Background"};
    Child<Label> mTitle{this, "Title"}, mInfo{this, "Info"};
    Node mSelect{this, "Select"}, mActivity{this, "Activity"}, mFinished{this, "YRLA_fx_ui_tansuo_map"};
    Click mTouch{this, ".", &MaritimeExploreCell::OnClick};
    int mId = 0;
  };
  // Unlike the other two, this cell remembers nothing of what it shows. A touch passes Index(), so
  // the place in the grid is the place in the team, and the order in which the grid is filled must
  // match the order of the team.
  struct MaritimeAssistShipCell : GUIGridCell {
    void ReloadData(const Ref<AWarship>& ship, bool isFriends);   // none: a place to fill
    void OnClick() { Owner<NavalPortMaritimeCenterExploreUI>().ChooseShip(Index()); }
    Slot<ShipFace> mFace{this, "ShipItem"};
    Node mEmpty{this, "ShipItemEmpty"};
    Child<Label> mEmptyLabel{this, "ShipItemEmptyLabel"};
    Click mTouch{this, ".", &MaritimeAssistShipCell::OnClick};
  };
  // Adds nothing to its base, but gives the two grids below, mRewards and mAccidents, one cell
  // type that belongs to this window.
  struct Reward : CarrerRewardItem {};

  // A Row can be empty, so test the result before reading from it.
  Row<StdNPExplore> Voyage() const;
  Ref<PortWorks::Work> Work() const;
  void OnClickAreaCell(int area);
  void OnClickExploreCell(int voyage);
  void ClearTeam();
  void ShowAreas();
  void ShowVoyage();
  // This and ShowRewards take the voyage by reference, so a row must have been found before either
  // is called.
  void ShowTeam(const StdNPExplore& voyage);
  void ShowRewards(const StdNPExplore& voyage, int degree);
  // The slot is the Index() of the touched ship cell, counted as the grid counts.
  void ChooseShip(int slot);
  void ChooseFriendsShip();
  void OnFriendsShips();
  void OnClickExploreButton();
  void OnClickRecommandButton();
  void OnClickHelpButton();
  void OnClickAssistButton();

  Child<Label> mTitle{this, "ProductionTitle", "ID_MaritimeCenterExplore"}, mRate{this, "ExploreRateNum"},
      mRateTitle{this, "ExploreRateTitle", "ID_NavalPortOC_ExploreDegree"},
      mRewardTips{this, "RewardTips", "ID_NavalPortOC_RewardTips"}, mTime{this, "ExploreTime"},
      mRemainTime{this, "RemainTime"}, mActivityTime{this, "ActivityTimeLabel"},
      mSurprise{this, "AccidentTitle", "ID_NavalPortOC_AccidentReward"};
  Node mExploration{this, "Exploration"}, mDetail{this, "ExploreDetail"}, mRedPoint{this, "AssistButton/RedPoint"};
  GUIGrid<MaritimeAreaCell> mAreas{this, "AreaGrid"};
  GUIGrid<MaritimeExploreCell> mVoyages{this, "ExploreGrid"};
  GUIGrid<MaritimeAssistShipCell> mShips{this, "ShipGrid"};
  GUIGrid<Reward> mRewards{this, "RewardGrid"}, mAccidents{this, "AccidentGrid"};
  Part<LentShips> mLent{this, "ShipAssist"};
  Click mAssistButton{this, "AssistButton", &NavalPortMaritimeCenterExploreUI::OnClickAssistButton,
                      "ID_NavalPortOC_ShipAssist"};
  Click mExploreButton{this, "ExploreButton", &NavalPortMaritimeCenterExploreUI::OnClickExploreButton};
  Click mRecommandButton{this, "RecommandButton", &NavalPortMaritimeCenterExploreUI::OnClickRecommandButton,
                         "ID_NavalPortOC_RecommandSetTeam"};
  Click mHelpButton{this, "HelpButton", &NavalPortMaritimeCenterExploreUI::OnClickHelpButton};
  Click mCloseButton{this, "CloseButton", &NavalPortMaritimeCenterExploreUI::Close};
  // One full reload answers every one of these messages, so ReloadDatas must bear being called at
  // any moment while the window is shown, several times in a row and in any order.
  WhileShown mChanges{this,
                      &NavalPortMaritimeCenterExploreUI::ReloadDatas,
                      OnPortWorksChanged,
                      OnReceiveOceanCentreGetUnlockAreasCallback,
                      OnReceiveOceanCentreAddUnlockAreasCallback,
                      OnReceiveOceanCentreSupprotInfoCallback,
                      OnReceiveOceanCentreSetSupportCallback,
                      OnReceiveOceanCentreAreaLastCountCallback,
                      OnReceiveOceanCentreUpdateLastCountCallback,
                      OnReceiveOceanCentreOtherSupportUpdateCallback};
  // Kept apart from mChanges because the list of others' ships needs a step of its own, not a
  // plain reload. mIsAskingFriends links the request to this later answer.
  WhileShown mFriends{this, &NavalPortMaritimeCenterExploreUI::OnFriendsShips,
                      OnReceiveOceanCentreOtherSupportListCallback};
  int mArea = 0;                   // exploreType; 0: the first
  bool mIsAskingFriends = false;   // their ships are to be shown when they are told
};
