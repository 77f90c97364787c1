// The screen over the war's map: what floats on the chart, the player's teams and counters, and the ways to all else.
#pragma once
#include "ui/framework/screen.h"
#include "world/map/SLGMapHUDManager.h"
#include "world/map/SLGMapOperateUI.h"

// Lays the controls over the war's map and ties each button to its method. Other code uses the
// static functions, which find the screen through sShown; the screen itself reads the data stores
// and refills its labels when one of the WhileShown members reports a message. Two parts do work
// of their own: mMarkers, shown along with the screen, and mOperatePanel, which ShowOperate opens
// for one grid. ShowUI must have run before the static functions have an effect, and HideUI closes
// the panel before the screen goes.
class SLGMapUILogic : public Screen {
 public:
  // None of these does anything while another screen is in view.
  static bool IsOnTop();                          // the chart is free to touch
  static bool HideOperate();                      // true: the grid's panel was open
  static void ShowOperate(int gridId);            // now, or when that grid is told
  static void ShowOrHideOperateMask(bool isOn);   // while the view flies nothing can be touched

  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override;

 private:
  // One team in the short list. It keeps just the team's id and looks the team up again for each
  // refill and click, so a team that has gone makes the label's click do nothing.
  struct TeamRow : GUIGridCell {
    void UpdateItem(const std::string& teamId);
    void ClickLabel();
    void ClickRevert();
    Child<Label> mFormationLabel{this, "MoveNumber"}, mInfoLabel{this, "MoveInfo"};
    // Listens on the same node that mInfoLabel writes to: the text with the goal's coordinates is
    // itself the button.
    Click mLook{this, "MoveInfo", &TeamRow::ClickLabel};
    Click mRecoverBtn{this, "Map", &TeamRow::ClickRevert, "ID_SLGWAR_TeamRecovered"};
    std::string mTeam;
  };
  void RefershCountryInfo();
  void RefershTeamFormation();
  void RefLimitInfo();
  void RefershChat();
  void RefershRally();
  void ShowTab(int status);
  // The numbers are tab indices and values of WarTeamStatus at once. Tab 0 also lists the
  // gathering teams.
  void ClickWaitingTeam() { ShowTab(0); }
  void ClickMovingTeam() { ShowTab(1); }
  void ClickStationTeam() { ShowTab(2); }
  void ClickMainCity();
  void ClickHelp();
  void ClickMap();
  void ClickChat();
  // These screens are opened by name, so their types needn't be known here.
  void OpenFormation() { OpenByName("SLGMapFormationUILogic"); }
  void ClickBuff() { OpenByName("SLGWarIncomeUILogic"); }
  void ClickSpeedUp() { OpenByName("SLGWarSpeedUpUseItemUILogic"); }
  void ClickReport() { OpenByName("SLGWarFightReportUILogic"); }
  void ClickmapInvation() { OpenByName("SLGWarAssembleUILogic"); }
  void OnClickShop() { OpenByName("NationalWarShopUILogic"); }
  void ClickWarInfoOpen() { ShowWarInfo(true); }
  void ClickWarInfoClose() { ShowWarInfo(false); }
  void ShowWarInfo(bool isOpen);
  // Runs on news of grids and tries the awaited one again.
  void OnMessageGridInfo();

  Part<SLGMapHUDManager> mMarkers{this, "HUDPanel"};
  Part<SLGMapOperateUI> mOperatePanel{this, "SLGOperatePanel"};
  Node mOperateMask{this, "OperateMask"};

  Child<Sprite> mFlag{this, "CountryFlag"};
  Child<Label> mCountryName{this, "CountryName"}, mCountryInfomation{this, "MapCountryInfo/Label"},
      mMyInfomation{this, "MapMyInfo/Label"};
  Node mWarInfo{this, "MapWarInfo"};
  // Visible only while attacks aren't open; RefLimitInfo switches it.
  Child<Label> mWarTip{this, "MapWarTip", "ID_StdSLGWar_weikaiqi"};
  Child<Label> mActionNum{this, "MapActionNum"}, mFightGroupFree{this, "MapFightGroupFree"},
      mFightGroupCost{this, "MapFightGroupCost"};
  Child<Label> mTips[4]{{this, "MapActionNumTip", "ID_SLGWar_ActionNum"},
                        {this, "MapFightGroupTip", "ID_SLGWar_FightGroupFree"},
                        {this, "MapFightGroupCostTip", "ID_SLGWar_FightGroupPay"},
                        {this, "MapWarOpenLabel", "ID_SLGWar_MapWarInfo"}};
  // Shown and hidden opposite to mWarInfo, so that either the panel or the button that opens it is
  // there.
  Click mWarOpen{this, "MapWarOpen", &SLGMapUILogic::ClickWarInfoOpen},
      mWarClose{this, "MapWarInfoClose", &SLGMapUILogic::ClickWarInfoClose};

  // The order is fixed: ShowTab compares the index with the status to choose the pressed look. The
  // first tab gets no text here because ShowUI joins it from two.
  Click mTabs[3]{{this, "BtnWait", &SLGMapUILogic::ClickWaitingTeam},
                 {this, "BtnMoveWar", &SLGMapUILogic::ClickMovingTeam, "ID_SLGWAR_TeamMoving"},
                 {this, "BtnStation", &SLGMapUILogic::ClickStationTeam, "ID_SLGWAR_TeamStation"}};
  GUIGrid<TeamRow> mTeams{this, "MapTeamSmpifyGrid", "MapTeamSmpifyInfo"};
  Node mChatItem{this, "ChatItem"};
  Child<Label> mChatLine{this, "ChatItem/Label"}, mRallyLine{this, "RallyItem/Label"};
  Node mRallyItem{this, "RallyItem"};
  // The line about a rally opens the same screen as the MapWarInvation button.
  Click mLookAtRally{this, "RallyItem", &SLGMapUILogic::ClickmapInvation};

  Click mClose{this, "Close", &SLGMapUILogic::OnClose}, mHelp{this, "Help", &SLGMapUILogic::ClickHelp};
  Click mButtons[9]{{this, "MainCityBtn", &SLGMapUILogic::ClickMainCity, "ID_SLGWAR_MainCity"},
                    {this, "MapBtn", &SLGMapUILogic::ClickMap, "ID_SLGWAR_MiniMap"},
                    {this, "Report", &SLGMapUILogic::ClickReport, "ID_SLGWAR_FightReport"},
                    {this, "SpeedUpBtn", &SLGMapUILogic::ClickSpeedUp, "ID_SLGWAR_SpeedUp"},
                    {this, "BuffBtn", &SLGMapUILogic::ClickBuff, "ID_SLGWAR_BuffReward"},
                    {this, "ShopBtn", &SLGMapUILogic::OnClickShop},
                    {this, "FormationBtn", &SLGMapUILogic::OpenFormation, "ID_SLGWAR_MyTeam"},
                    {this, "MapWarInvation", &SLGMapUILogic::ClickmapInvation, "ID_SLGWAR_FightInfos"},
                    {this, "ChatItem/Label", &SLGMapUILogic::ClickChat}};
  // Bound in the constructor, where each gets one method and the messages after which it runs.
  WhileShown mCountryNews, mTeamNews, mLimits, mGridNews, mChats, mRallyNews;

  int mTeamType = 0;      // WarTeamStatus of the teams in the list
  int mAwaited = 0;       // the grid whose panel opens when it is told
  float mCheckDely = 0;   // seconds until the rows are filled anew
  // Set by ShowUI and not cleared by HideUI, so check that the screen is visible before using it.
  static inline Weak<SLGMapUILogic> sShown;

 public:
  SLGMapUILogic();
};
