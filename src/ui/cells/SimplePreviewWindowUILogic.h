// What is in a box, in a window that slides up over the screen that asks: `Page<SimplePreviewWindowUILogic>
// mPreview{this, "CenterAnchor"};`, then InitDatas and PushUIBase(&*mPreview).
#pragma once
#include "data/global/items/simple_item.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"

class SimplePreviewWindowUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void InitDatas(const List<SimpleItemData>& items, const std::string& name, const std::string& desc);
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnClose() override;   // slides away, and then leaves its owner

 private:
  void Slide(float from, float to);
  void OnSlideFinished();
  Child<Label> mMainName{this, "BoxName"}, mDesc{this, "ItemDesc"};
  GUIGrid<SimpleItemBase> mGrid{this, "ItemGrid", "Item"};
  Node mTweenCenter{this, "TweenCenter"};
  Click mCloseButton{this, "CloseButton", &SimplePreviewWindowUILogic::OnClose};
  List<SimpleItemData> mItemDataList;
  std::string mName, mStrDesc;
  bool mIsClosing = false;
};
