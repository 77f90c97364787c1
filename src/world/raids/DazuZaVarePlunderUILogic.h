// Convoys of other captains: the player chooses one, and the team that escorts his own raids it.
#pragma once
#include "data/prices/price_tag.h"
#include "ui/framework/screen.h"
#include "world/convoys/CargoCell.h"

namespace PROTO_SOCIAL_SLG_ESCORT {
struct TPlunder;
struct TSCM_ESCORT_PLUNDER_RESULT;
}

class DazuZaVarePlunderUILogic : public Screen {
 public:
  DazuZaVarePlunderUILogic();
  // Opening forgets the old choice, so the next ReloadDatas takes the first convoy and scrolls to
  // the start. A ShowUI that comes without OnOpen keeps the choice.
  void OnOpen(const Any&) override { mChosen = ""; }
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  // Show must come first: UpdateTime and OnTouch read mPlunderInfo without a check. A cell is
  // given its convoy anew on each reload, so it must not be taken as standing for one convoy for
  // good.
  struct Convoy : CargoCell {
    void Show(const Ref<PROTO_SOCIAL_SLG_ESCORT::TPlunder>& convoy);
    void UpdateTime();
    void OnTouch() override;
    Child<Label> mOwner{this, "RoleName"}, mCountry{this, "CountryName"};
    Child<Sprite> mFlag{this, "Flag"};
    Node mEnemy{this, "Enemy"}, mSelect{this, "Select"};
    Click mTouch{this, ".", &Convoy::OnTouch, nullptr, "SLGClick"};
    Ref<PROTO_SOCIAL_SLG_ESCORT::TPlunder> mPlunderInfo;
  };
  Ref<PROTO_SOCIAL_SLG_ESCORT::TPlunder> Chosen() const;
  void ShowToday();
  void OnReciveSLGPlunderResult(const PROTO_SOCIAL_SLG_ESCORT::TSCM_ESCORT_PLUNDER_RESULT& result);
  void ClickPlunder();
  void ClickDetials();
  void ClickPlunderRefersh();
  void ClickBuyRobberyNum();
  void ClickPlunderReport();
  void ClickHelp();

  // Here mCost is the price of a new list, whatever its node is called; mRobberyCost is that of
  // one more raid.
  Child<Label> mTitle{this, "Title", "ID_SLG_PlunderTitle"}, mLeft{this, "EscortLeftTimes"}, mCost{this, "EscortCost"},
      mRobberyCost{this, "RobberyCost"};
  Child<Sprite> mCostType{this, "EscortCostType"}, mRobberyIcon{this, "RobberyIcon"};
  // Shares its role with mCostType: ShowToday shows the item or the currency, and neither when the
  // refresh is free.
  Child<Texture> mCostItem{this, "CostItemIcon"};
  GUIGrid<Convoy> mConvoys{this, "Grid", "PlunderItem"};
  Click mClose{this, "CloseButton", &DazuZaVarePlunderUILogic::OnClose, nullptr, "SLGClick"},
      mInfo{this, "InfoBtn", &DazuZaVarePlunderUILogic::ClickHelp, nullptr, "SLGClick"},
      mReport{this, "EscorReport", &DazuZaVarePlunderUILogic::ClickPlunderReport, "ID_SLG_Escort_PlunderReport",
              "SLGClick"},
      mRefresh{this, "EscortRefersh", &DazuZaVarePlunderUILogic::ClickPlunderRefersh, "ID_SLG_EscortRefershDesc",
               "SLGClick"},
      mBuy{this, "BuyRobberyNum", &DazuZaVarePlunderUILogic::ClickBuyRobberyNum, nullptr, "SLGClick"},
      mDetails{this, "EscortDetials", &DazuZaVarePlunderUILogic::ClickDetials, "ID_SLG_PlunderDetials", "SLGClick"},
      mPlunder{this, "EscortPlunder", &DazuZaVarePlunderUILogic::ClickPlunder, "ID_SLG_PlunderStart", "SLGClick"};
  // Kept apart because a result goes to its own handler, which starts the animation, while the
  // other news just redraws the page.
  WhileShown mNews, mResults;
  std::string mChosen;   // EscortId; empty: none
  // Set by ShowToday, so the refresh dialog names the price that the page showed last.
  PriceTag mPrice;       // of other convoys
};
