// Frames for the favourite ship: tried on her card, bought, worn and taken off.
#pragma once
#include "handlers/player/frames.h"
#include "profile/FrameShip.h"
#include "profile/looks/Wardrobe.h"

// Keeps the state of the frame screen and binds its widgets and server events. Two grids drive it:
// mSorts sets mKind and mFrames sets mSelected, and both touches reload. The rows behind the grids
// are held in mKinds and mListed because cells are filled and touches answered by index after
// those lists were made.
struct StdFrame;
struct StdFrameType;

class RoleFramePanelLogic : public Wardrobe {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param = nullptr) override;
  void ReloadDatas() override;

 private:
  // mId is copied from the row at filling, so a touch does not depend on the order of mListed.
  struct RoleFrameTreeItem : GUIGridCell {
    void OnClickItemBtn();
    Child<Sprite> mGround{this, "BG"};
    Child<Label> mName{this, "ItemName"};
    Node mWorn{this, "UseBG"};
    Click mTouch{this, ".", &RoleFrameTreeItem::OnClickItemBtn};
    std::uint32_t mId = 0;
  };
  // Has no id of its own: a touch finds the kind through Index() in mKinds.
  struct FrameSortItem : GUIGridCell {
    void OnClickItem();
    Child<Label> mName{this, "SortItemName"};
    Click mTouch{this, ".", &FrameSortItem::OnClickItem};
  };
  List<Row<StdFrame>> Listed() const;   // the worn one first
  void ShowRow(RoleFrameTreeItem& cell, int row);
  void ShowChosen();
  void ShowTime() override;
  // Folds the list of kinds out and in; choosing a kind folds it in as well.
  void OnSort() { mSortList.SetActive(!mSortList.IsActive()); }

  Click mClose{this, "FrameCloseButton", &RoleFramePanelLogic::Close};
  Click mSort{this, "FrameSortButton", &RoleFramePanelLogic::OnSort};
  Node mSortList{this, "FrameSortScrollView"};
  GUIGrid<FrameSortItem> mSorts{this, "FrameSortGrid", "FrameSortItem"};
  GUIGrid<RoleFrameTreeItem> mFrames{this, "FrameNamesGrid", &RoleFramePanelLogic::ShowRow, "FrameNameItem"};
  Slot<FrameShip> mShip{this, "ShipItem"};
  Child<Label> mPlayerName{this, "PlayerName"}, mGetBy{this, "LimitDesc1"}, mUseBy{this, "LimitDesc2"},
      mTime{this, "LimitTimeValue"}, mPrice{this, "BuyCount"};
  // The order matters, as ShowChosen pairs each strip with a path by index.
  Child<Texture> mStrips[4]{{this, "UserFrame0"}, {this, "UserFrame1"}, {this, "UserFrame2"}, {this, "UserFrame3"}};
  Child<Sprite> mPriceIcon{this, "BuyIcon"};
  Node mLimit{this, "LimitTime"}, mBuy{this, "BuyFrameInfo"}, mNotOwned{this, "IsNotGetLabel"};
  Click mUse{this, "FrameTrueButton", &RoleFramePanelLogic::OnUse};
  // Reloading keeps mSelected while that frame is still listed, so an update does not move the
  // captain's choice.
  WhileShown mChanges{this, &RoleFramePanelLogic::ReloadDatas, OnDelegateOnReceiveFrameList,
                      OnDelegateOnReceiveFrameUpdate};
  // If the lost frame was the chosen one and is no longer listed, the first row takes its place.
  WhileShown mLosses{this, &RoleFramePanelLogic::ReloadDatas, OnDelegateOnReceiveFrameDel};
  List<Row<StdFrameType>> mKinds;
  // Made anew by ReloadDatas before mFrames is filled, since ShowRow reads it by row number.
  List<Row<StdFrame>> mListed;
  int mKind = 0;                 // 0: all
  std::uint32_t mSelected = 0;   // 0: the first one
};
