// The next level of a building or of its science: one object is shown, and asked for.
#pragma once
#include "data/global/items/cost.h"
#include "data/global/port/building_levels.h"
#include "data/global/port/port_view.h"
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

struct PortUpgrade {
  int buildingId = 0, level = 0;               // that it brings
  bool isScience = false, isHighest = false;   // isHighest: nothing more is open
  std::int64_t seconds = 0;
  Cost cost;
  List<NavalPortHelper::Need> needs;
  Ref<PortView::Work> work;   // under way

  static PortUpgrade OfBuilding(int buildingId);
  static PortUpgrade OfScience(int buildingId);
  void Ask() const;   // the server; a toast when it is the highest
};

// What it takes and its button, or what is left of it. Fragment `BuildingUpgradeFoot`.
class UpgradeFoot : public GUIGridCell {
 public:
  void Show(const PortUpgrade& upgrade);
  void CountDown();

 private:
  void OnClickUpButton();
  void OnClickSpeedUpButton();
  Node mNoUpgrade{this, "NoUpgrade"}, mUpgrading{this, "Upgrading"};
  Child<Label> mUpInfoValue{this, "UpInfoValue"}, mBuildTimeValue{this, "BuildTimeValue"},
      mUpNeedCount{this, "UpNeedCount"}, mUpTimeValue{this, "UpTimeValue"};
  Child<Sprite> mUpNeedIcon{this, "UpNeedIcon"};
  Node mBuildTime{this, "BuildTime"}, mUpNeedInfo{this, "UpNeedInfo"};
  Click mUpButton{this, "UpButton", &UpgradeFoot::OnClickUpButton, "ID_PromotionLevel"};
  Click mSpeedUpButton{this, "SpeedUpButton", &UpgradeFoot::OnClickSpeedUpButton, "ID_NavaPortSpeedUp"};
  PortUpgrade mUpgrade;
};

// One level in a few lines
struct LevelLine : GUIGridCell {
  Child<Label> mText{this, "."};
};
void ShowLines(GUIGrid<LevelLine>& grid, const List<std::string>& lines);   // empty ones are left out
