// The next level of a star map, or its way back to the first: what it costs or gives back, and what changes.
#pragma once
#include "ui/framework/screen.h"

// Declares a panel that serves two ends, raising a star map and resetting it, with the same labels
// and grids. One grid lists properties now and afterwards, the other what is paid or given back,
// and mUpLevelOrReset decides which meaning holds.
struct StdStarAtlasLevelUp;

class PnlStarMapUpLevel : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct StarMapUpLevelItem : GUIGridCell {
    Child<Label> mLblPropName{this, "LblPropName"}, mLblCurLevelPropValue{this, "LblCurLevelPropValue"},
        mLblNextLevelPropValue{this, "LblNextLevelPropValue"};
    Node mSprUpLevelFlag{this, "SprUpLevelFlag"};
  };
  struct UpLevelCost : GUIGridCell {
    void Show(int item, int count, bool isPaid);
    void OnPress(SceneObject& pressed, bool isPressed);
    void Init() override;
    Child<Texture> mTexCostIcon{this, "TexCostIcon"};
    Child<Label> mLblUpLevelCost{this, "LblUpLevelCost"};
    // Kept by Show so that OnPress can find the tip for this cell.
    int item = 0;
  };
  using Level = Row<StdStarAtlasLevelUp>;
  // number is a skill column counted from 1; an empty next means there is no further level.
  void ShowProperty(StarMapUpLevelItem& cell, int number, const Level& now, const Level& next,
                    const List<Level>& levels);
  void ShowCosts(const Level& now, bool isLast);
  void OnBtnMapUpLevelClick();
  void ResetLevel();

  Child<Label> mLblTitle{this, "LblLevelTitle"}, mLblCurLevel{this, "LblCurLevel"}, mLblNextLevel{this, "LblNextLevel"},
      mLblDes{this, "LblDes"}, mCostTitle{this, "LblCosts"};
  GUIGrid<StarMapUpLevelItem> mItemList{this, "PropertyGrid", "item"};
  GUIGrid<UpLevelCost> mUpLevelCostList{this, "CostGrid", "UpLevelCost"};
  Click mBtnMapUpLevel{this, "BtnMapUpLevel", &PnlStarMapUpLevel::OnBtnMapUpLevelClick};
  Click mBtnClose{this, "BtnCloseLevel", &PnlStarMapUpLevel::HideUI};
  // True raises by one level, false goes back to the first.
  bool mUpLevelOrReset = true;
};
