// At the start on a map: what is special there. The player can have it left out next time.
#pragma once
#include "ui/framework/gui_grid.h"
#include "ui/framework/screen.h"

struct MapTip {
  std::string title, text, picture;   // each may be missing
};

class BattleTipItem : public GUIGridCell {
 public:
  void UpdateItem(const MapTip& tip);

 private:
  Child<Label> mTitle{this, "TipTitle"}, mContent{this, "TipDesc"};
  Child<Texture> mTipTexture{this, "Texture"};
};

class BattleMapTipUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override;
  void OnUpdate() override;
  bool IsHidePreUI() const override { return false; }   // the battle goes on

 private:
  void ClickToggle();
  Child<Label> mTitle{this, "Title", "ID_BattleMapTipTitle"}, mCloseTip{this, "TimeTip"};
  GUIGrid<BattleTipItem> mTipGrid{this, "Grid", "MapTipItem"};
  Child<Toggle> mToggle{this, "ToggleBg", &BattleMapTipUILogic::ClickToggle, "ID_BattleMapNoTip"};
  Click mBg{this, "BG", &BattleMapTipUILogic::OnClose};
  double mEnds = 0;
};
