// The community's pages, a button each.
#pragma once
#include "platform/community/community.h"
#include "ui/framework/gui_grid.h"
#include "ui/framework/screen.h"

// Shows a grid of buttons that is filled again when OnCommunityChanged fires while the screen is
// up. A click goes through OpenCommunityPage, which fires that notification itself, so the red
// point of the clicked button is judged anew.
class CommunityUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  struct PageButton : GUIGridCell {
    void OnClick() { OpenCommunityPage(*mPage); }
    Click mTouch{this, "Button", &PageButton::OnClick};
    Node mRedPoint{this, "RedPoint"};
    // Set by ReloadDatas for each cell it fills. It points into a static table, so it stays valid.
    const CommunityPage* mPage = nullptr;
  };
  Child<Label> mTitle{this, "Title", "ID_Quillet_SDK"};
  GUIGrid<PageButton> mPages{this, "Pages", "Page"};
  Click mCloseButton{this, "CloseButton", &CommunityUILogic::Close};
  WhileShown mChanges{this, &CommunityUILogic::ReloadDatas, OnCommunityChanged};
};
