// The four seas beside their prizes. Derive a list of prizes from it; the table's first sea is chosen.
#pragma once
#include "ui/common/PopUp.h"

struct StdClanWarsArea;

class WarAreaList : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 protected:
  virtual int FirstChoice() const;   // StdClanWarsArea; 0: none
  virtual void ShowPrizesOf(const StdClanWarsArea& area) = 0;

 private:
  struct Area : GUIGridCell {
    void UpdataInfo(const StdClanWarsArea& area, bool isChosen);
    void OnClick();
    Child<Label> mName{this, "NameLabel"};
    Child<Sprite> mPicture{this, "MapSprite"};
    Node mSelect{this, "SelectSprite"}, mOwn{this, "Own"}, mNotOpen{this, "NotOpen"};
    Click mTouch{this, ".", &Area::OnClick};
    int mArea = 0;
  };
  GUIGrid<Area> mAreas{this, "AreaMapGrid", "AreaMapItem"};
  Click mClose{this, "RewardCloseButton", &WarAreaList::OnClose};
  int mCurSelectId = 0;
};
