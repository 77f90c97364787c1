// Which star map the ship wears.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/common/PopUp.h"

// A pop-up with a grid of star maps, in which each cell carries its own two actions. ReloadDatas
// gives a cell its map, and both presses then work with that id.
class StarMapEquipPlane : public PopUp {
 public:
  void ReloadDatas() override;

 private:
  struct MapItem : GUIGridCell {
    void OnWear();
    void OnJump();
    Click mItem{this, ".", &MapItem::OnWear};
    Click mJump{this, "StarMapJump", &MapItem::OnJump, "ID_StarCardBag_GoToAtlas"};
    Child<Texture> mGround{this, "Choose"}, mIcon{this, "Icon"};
    Child<Label> mName{this, "ItemName"};
    // 0 until ReloadDatas has filled the cell.
    std::uint32_t mMap = 0;
  };
  Click mClose{this, "StarMapClose", &StarMapEquipPlane::Close};
  GUIGrid<MapItem> mMaps{this, "Grid", "RewardItem"};
};
