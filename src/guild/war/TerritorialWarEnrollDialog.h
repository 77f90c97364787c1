// The captain or his vice chooses the sea that the fleet fights for, or another one.
#pragma once
#include "ui/common/PopUp.h"

namespace PROTO_FLEET_CLANWARS {
// Declared here only because ReloadData takes it by reference; the full message is needed just in
// the .cpp.
struct TArea;
}

// Holds the one choice for all cells. They reach it through their owner, so the selection marks
// come from a single value and cannot disagree.
class TerritorialWarEnrollDialog : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  // One sea in the grid. The cell keeps just the area id and looks up the state again when
  // touched.
  struct MapItem : GUIGridCell {
    void ReloadData(const PROTO_FLEET_CLANWARS::TArea& area, bool isChosen);
    void OnClick();
    Child<Sprite> mMainSprite{this, "MapSprite"}, mStateSprite{this, "StateSprite"};
    Child<Label> mState{this, "StateLabel"}, mName{this, "NameLabel"},
        mCondition{this, "SignCondition", "ID_Territorial_SignCondition"}, mConditionValue{this, "SignConditionValue"};
    Node mSelect{this, "SelectSprite"}, mLock{this, "Lock"};
    Click mTouch{this, ".", &MapItem::OnClick};
    // Set by ReloadData before any touch can matter; cells are refilled, so it follows the sea
    // shown now.
    std::uint32_t mArea = 0;
  };
  const char* WhyNot() const;   // a text; none: he may
  void OnClickOKButton();

  Child<Label> mTitle{this, "Title", "ID_TerritorialWar_Enroll"}, mTips{this, "Tips"};
  GUIGrid<MapItem> mAreas{this, "AreaMapGrid", "MapItem"};
  Click mClose{this, "CloseButton", &TerritorialWarEnrollDialog::OnClose},
      mOk{this, "OKButton", &TerritorialWarEnrollDialog::OnClickOKButton, "ID_OK"};
  std::uint32_t mChosen = 0;   // 0: none
};
