// Inside a building: the house, whoever greets, levels, money, and what can be done there, one thing at a time. Closing
// that, in whatever way, brings the house back.
#pragma once
#include "handlers/port/port_buildings.h"
#include "port/buildings/PortHost.h"
#include "port/main/NavalPortCurrencyUI.h"
#include "ui/framework/screen.h"

class BuildingScreen : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override;   // what is open there; else the building is left

 protected:
  BuildingScreen(int buildingId, const char* title, const char* closeButton = "CloseButton");
  void OpenPanel(UIBase& panel);                                          // a part of this screen
  void OpenScreen(const std::string& className, const Any& param = {});   // one that lies over it
  void OpenScience() { OpenScreen("NavalPortScienceUpFrameUILogic", mBuildingId); }
  bool ShowHouse();   // closes what is open; false: nothing was
  const int mBuildingId;

 private:
  void CloseTab();
  void SetIdle(bool isIdle);

  Node mHero{this, "Hero?"};
  Child<Texture> mHouse{this, "House"};
  Child<Label> mTitle;
  Child<Label> mBuildingLevelValue{this, "BuildingLevelValue"}, mScienceLevelValue{this, "ScienceLevelValue"};
  Slot<PortHost> mHost{this, "Host"};
  Slot<NavalPortCurrencyUI> mNavalPortCurrency{this, "NavalPortCurrency"};
  Click mCloseButton;
  WhileShown mChanges{this, &BuildingScreen::ReloadDatas, OnDelegateReceiveNavalPortBuildingUpdate};
  Weak<UIBase> mTab;       // what is open
  bool mWasSeen = false;   // screens come up some frames after they were asked for
  double mOpened = 0;
};
