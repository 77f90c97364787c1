// The storage's tab of special ammunition.
#pragma once
#include "core/local_messages.h"
#include "handlers/items/cannon_balls.h"
#include "ships/storage/cannon_balls_shown.h"
#include "ui/lists/TabPage.h"

// A storage tab with a grid of ammunition under a choice of type and star toggles. The toggles go
// through their own handlers, which settle the filter before redrawing, while search input, type
// changes and ammunition messages lead straight to ReloadDatas as long as the tab is shown.
class StorgaeCannonBallUILogic : public TabPage {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct ItemCell : CannonBallCell {
    Click mSelf{this, ".", &ItemCell::OnClickIcon};
    void OnClickIcon();
  };
  void OnAllStars();
  void OnStar();
  List<int> Stars() const;   // those that are chosen

  GUIGrid<ItemCell> mCannonBallGrid{this, "CallonBallBaseGrid"};
  Slot<CannonBallTypeChoice> mBallType{this, "."};
  Child<Label> mSearchTips{this, "SearchTips", "ID_StorageItem_SearchNoneTips"};
  Child<Toggle> mAllToggle{this, "AllStarToggle", &StorgaeCannonBallUILogic::OnAllStars, "ID_ALL"};
  // The order matters: the code takes index plus 3 as the number of stars.
  Child<Toggle> mStarToggles[3]{{this, "3StarToggle", &StorgaeCannonBallUILogic::OnStar},
                                {this, "4StarToggle", &StorgaeCannonBallUILogic::OnStar},
                                {this, "5StarToggle", &StorgaeCannonBallUILogic::OnStar}};
  WhileShown mSearch{this, &StorgaeCannonBallUILogic::ReloadDatas, MsgType_Logic, MsgCmd_StorgeSearchInputChange};
  // Reads mBallType while the members are being built, so mBallType has to stay declared above it.
  WhileShown mTypes{this, &StorgaeCannonBallUILogic::ReloadDatas, mBallType->onChange};
  WhileShown mChanges{this, &StorgaeCannonBallUILogic::ReloadDatas, OnDelegateOnReceiveCannonBallUpdate,
                      OnDelegateOnReceiveCannonBallAppend, OnDelegateOnReceiveCannonBallDelete};
};
