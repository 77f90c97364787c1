// Cargoes that wait for an escort: the player chooses one, and his team sails with it. He may ask for others.
#pragma once
#include "data/prices/price_tag.h"
#include "ui/framework/screen.h"
#include "world/convoys/CargoCell.h"

struct StdSLGEscortParam;

class DazuZaVareEscortUILogic : public Screen {
 public:
  DazuZaVareEscortUILogic();
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void OnClose() override;
  void ReloadDatas() override;

 private:
  // A touch reaches OnTouch by two ways: through mTouch on the cell itself, and through CargoCell
  // when one of its goods is pressed.
  struct Cargo : CargoCell {
    // The index is a place in Escorts::EscortList and has to lie within it; ReloadDatas fills the
    // grid with exactly that many cells.
    void Show(int index);
    void OnTouch() override;
    Node mSelect{this, "Select"};
    Click mTouch{this, ".", &Cargo::OnTouch, nullptr, "SLGClick"};
  };
  struct ShipPicture : GUIGridCell {
    Child<Texture> mPicture{this, "Picture"};
  };
  void ShowTeam();
  void ShowBonuses();
  void ShowToday();
  // The number of refreshes made today goes into the price, so it is worked out again with each
  // ShowToday.
  void ShowPriceOfCargoes(const StdSLGEscortParam& rules, int refreshes);
  void OnReciveSLGStartEscort();
  std::string WhyNot() const;   // the team can't sail; empty: it can
  void ClickEscortStart();
  void ClickRefersh();
  void ClickTeam();
  void ClickEscortDetials();
  void ClickPlunder();
  void ClickReport();
  void ClickHelp();

  Child<Label> mTitle{this, "Title", "ID_SLGEscort_Title"}, mDesc{this, "EscortDesc1", "ID_SLG_EscortSelectDesc"},
      mEscorting{this, "EscortNum"}, mToday{this, "EscortStackNum"}, mCost{this, "EscortCost"},
      mTeamTitle{this, "TeamTitle", "ID_SLG_EscortReport_Escort"}, mCommander{this, "Commander"},
      mCommanderTitle{this, "CommonderProperty", "ID_SLGEscort_CommonderPropertyTitle"},
      mShipTitle{this, "ShipProperty", "ID_SLGEscort_ShipProperty"},
      mCountryTitle{this, "CountryProperty", "ID_SLGEscort_CoutryPropertyTitle"},
      mCommanderBonuses{this, "CommonderBonuses"}, mShipBonuses{this, "ShipBonuses"},
      mCountryBonuses{this, "CountryBonuses"};
  // This sprite is for a price in currency, mCostItem for one in items. ShowPriceOfCargoes never
  // shows both at once.
  Child<Sprite> mCostType{this, "EscortCostType"};
  Child<Texture> mCostItem{this, "CostItemIcon"};
  // ReloadDatas sets both marks anew through ShowToday; ClickReport puts out the second one by
  // itself.
  Node mRedPoint{this, "EscortListBtn/RedPoint"}, mNewReports{this, "ReportBtn/RedPoint"};
  GUIGrid<Cargo> mCargoes{this, "Grid", "EscortItem"};
  GUIGrid<ShipPicture> mShips{this, "ShipGrid", "Ship"};
  Click mClose{this, "CloseButton", &DazuZaVareEscortUILogic::OnClose, nullptr, "SLGClick"},
      mInfo{this, "InfoBtn", &DazuZaVareEscortUILogic::ClickHelp, nullptr, "SLGClick"},
      mStart{this, "EscorStart", &DazuZaVareEscortUILogic::ClickEscortStart, "ID_SLG_Escort_BtnDesc", "SLGClick"},
      mRefresh{this, "EscortRefersh", &DazuZaVareEscortUILogic::ClickRefersh, "ID_SLG_EscortRefershDesc", "SLGClick"},
      mTeam{this, "TeamButton", &DazuZaVareEscortUILogic::ClickTeam, "ID_RichManLineupBaoTi", "SLGClick"},
      mList{this, "EscortListBtn", &DazuZaVareEscortUILogic::ClickEscortDetials, "ID_SLG_Escort_ListBtn", "SLGClick"},
      mRaid{this, "PlunderStart", &DazuZaVareEscortUILogic::ClickPlunder, "ID_SLG_Plunder_BtnDesc", "SLGClick"},
      mReport{this, "ReportBtn", &DazuZaVareEscortUILogic::ClickReport, "ID_SLG_Escort_PlunderReport", "SLGClick"};
  // A start has its own handler because it does more than redraw: it clears the choice, shows a
  // toast and plays a sound.
  WhileShown mNews, mStarts;
  // Set by ShowPriceOfCargoes and read again when ClickRefersh names the price in its dialog.
  PriceTag mPrice;      // of other cargoes
  // -1 means none. ReloadDatas puts it back to that when the offer at this index is no longer the
  // one in mCargo.
  int mChosen = -1;     // of the cargoes on offer
  // Has a meaning only together with mChosen, so whoever sets a choice must set both, as
  // Cargo::OnTouch does.
  std::string mCargo;   // that one, as it was when he chose it
};
