// The chart of the four seas. A cross glides to the one that is touched, and tells what is special there and who holds
// it.
#pragma once
#include "engine/scene/routine.h"
#include "ui/common/PopUp.h"

struct StdClanWarsArea;

class TerritorialWarMapUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct Water : GUIGridCell {
    void UpdateInfo(const Row<StdClanWarsArea>& area, bool isChosen);
    void OnClick();
    Child<Texture> mPicture{this, "Picture"};
    Child<Sprite> mIcon{this, "IndexIcon"};
    Child<Label> mName{this, "NameLabel"};
    Node mLock{this, "Lock"}, mSelect{this, "Select"};
    Click mTouch{this, ".", &Water::OnClick};
    std::uint32_t mArea = 0;
  };
  struct Line : GUIGridCell {
    Child<Sprite> mIcon{this, "Icon"};
    Child<Label> mDesc{this, "Desc"};
  };
  void SelectMap(std::uint32_t area);
  Routine Glide();   // of the cross
  void ShowLines();

  Slot<Water> mMaps[4]{{this, "Map1"}, {this, "Map2"}, {this, "Map3"}, {this, "Map4"}};
  Node mMapDesc{this, "MapDesc"}, mCenterX{this, "CenterX"}, mCenterY{this, "CenterY"}, mAllDesc{this, "AllDesc"};
  Child<Label> mTitle{this, "Title", "ID_TerritorialWar_Name"}, mCenterName{this, "CenterName"};
  GUIGrid<Line> mLines{this, "DescGrid", "DescItem"};
  Click mClose{this, "CloseButton", &TerritorialWarMapUILogic::OnClose};
  std::uint32_t mChosen = 0;   // 0: none
  bool mIsGliding = false;
};
