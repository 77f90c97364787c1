// Inside a building that earns by itself: what is in store, its next level and its science.
#pragma once
#include "engine/widgets/layout.h"
#include "handlers/port/port_earnings.h"
#include "port/buildings/BuildingScreen.h"
#include "port/earnings/earning_house.h"
#include "port/upgrades/NavalPortBuildingBase.h"

// Joins each of three self-earning buildings to an upgrade panel and a screen. Both sides look up
// the building's EarningHouse row: the panel reads it for OutputAt, the screen for what it shows.
// A click on the build button asks the virtual BuildPanel for the panel held by the concrete
// screen and opens it. Three delegates drive the screen while it is shown: collect replies, new
// earnings figures and building updates.
class MoneyBuildingPanel : public NavalPortBuildingBase {
 protected:
  // EarningHouseOf throws GameError for an id without a row, so a panel for such a building is
  // never constructed.
  explicit MoneyBuildingPanel(int buildingId) : NavalPortBuildingBase(buildingId), mHouse(EarningHouseOf(buildingId)) {}
  std::string OutputAt(int level) const override;

 private:
  const EarningHouse& mHouse;
};
struct NavalPortCommerceBuildUpUILogic : MoneyBuildingPanel {
  NavalPortCommerceBuildUpUILogic();
};
struct NavalPortMaterialsBuildUILogic : MoneyBuildingPanel {
  NavalPortMaterialsBuildUILogic();
};
struct NavalPortChemicalPlaneBuildUpUILogic : MoneyBuildingPanel {
  NavalPortChemicalPlaneBuildUpUILogic();
};

class MoneyBuildingScreen : public BuildingScreen {
 public:
  void ShowUI(const Any& param) override;
  void OnUpdate() override;
  void OnClose() override;

 protected:
  explicit MoneyBuildingScreen(const EarningHouse& house);
  // Pure here, and the panel it returns is a member of the derived struct, so it must not be
  // called from this class's constructor or destructor.
  virtual UIBase& BuildPanel() = 0;

 private:
  void AskForInfo();
  void ShowStore();
  void OnClickBuildButton() { OpenPanel(BuildPanel()); }
  void OnCollectButtonClick();
  void OnCollected(int building, std::uint32_t count);
  void OnTaken();

  // Refers to a row of a static table, so there is nothing to release and no null to test.
  const EarningHouse& mHouse;
  Click mBuildButton{this, "BuildButton", &MoneyBuildingScreen::OnClickBuildButton, "ID_ArsenalBuildTitle"};
  Click mScienceButton{this, "ScienceButton", &MoneyBuildingScreen::OpenScience, "ID_ArsenalScienceTitle"};
  Click mCollectButton{this, "CollectButton", &MoneyBuildingScreen::OnCollectButtonClick, "ID_NavalPortCollect"};
  Node mRedPoint{this, "CollectButton/RedPoint"}, mCollectGlow{this, "YRLA_jungang_jianzhu_yinbi_glow"};
  Child<Label> mStoreValue{this, "StoreValue"};
  Child<ProgressBar> mStoreBar{this, "StoreBar"};
  WhileShown mReplies{this, &MoneyBuildingScreen::OnCollected, OnDelegateReceiveEarningsCollect};
  WhileShown mInfos{this, &MoneyBuildingScreen::ShowStore, OnDelegateReceiveEarnings};
  WhileShown mRises{this, &MoneyBuildingScreen::AskForInfo, OnDelegateReceiveNavalPortBuildingUpdate};
  double mAsked = 0;               // by the clock
  std::uint32_t mCollectNum = 0;   // until the player has taken it
};

struct NavalPortCommerceFrameUILogic : MoneyBuildingScreen {
  NavalPortCommerceFrameUILogic();
  UIBase& BuildPanel() override { return *mPanel; }
  // Constructed after the MoneyBuildingScreen base that it receives through this, and destroyed
  // before it.
  Page<NavalPortCommerceBuildUpUILogic> mPanel{this, "."};
};
struct NavalPortMaterialsFrameUILogic : MoneyBuildingScreen {
  NavalPortMaterialsFrameUILogic();
  UIBase& BuildPanel() override { return *mPanel; }
  Page<NavalPortMaterialsBuildUILogic> mPanel{this, "."};
};
struct NavalPortChemicalPlaneFrameUILogic : MoneyBuildingScreen {
  NavalPortChemicalPlaneFrameUILogic();
  UIBase& BuildPanel() override { return *mPanel; }
  Page<NavalPortChemicalPlaneBuildUpUILogic> mPanel{this, "."};
};
