// Inside the arsenal or the shipyard. What is finished is handed over as soon as the player stands there.
#pragma once
#include "engine/widgets/layout.h"
#include "port/buildings/BuildingScreen.h"
#include "port/factories/factory.h"

class FactoryScreen : public BuildingScreen {
 public:
  void ShowUI(const Any& param) override;

 protected:
  FactoryScreen(int buildingId, const char* title, const char* productionScreen);
  bool IsOffered(std::uint32_t levelRow) const;   // the building has the level that StdGlobalVariables asks for
  virtual UIBase& BuildPanel() = 0;
  Child<Grid> mButtonGrid{this, "ButtonGrid"};

 private:
  void OnCheckUpItemFinish();
  void OnClickResearchButton() { OpenScreen(mProductionScreen, mBuildingId); }
  void OnClickBuildButton() { OpenPanel(BuildPanel()); }

  const char* const mProductionScreen;
  List<std::string> mClaimed;   // works
  Click mResearchButton{this, "ResearchButton", &FactoryScreen::OnClickResearchButton, "ID_ArsenaMaking"};
  Click mBuildButton{this, "BuildButton", &FactoryScreen::OnClickBuildButton, "ID_ArsenalBuildTitle"};
  Click mScienceButton{this, "ScienceButton", &FactoryScreen::OpenScience, "ID_ArsenalScienceTitle"};
  void ForgetClaims() { mClaimed.clear(); }
  WhileShown mNewLine{this, &FactoryScreen::ForgetClaims, OnPortWorksListed};
  WhileShown mWorks{this, &FactoryScreen::OnCheckUpItemFinish, OnPortWorksChanged};
};
