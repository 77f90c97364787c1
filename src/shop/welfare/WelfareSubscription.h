// The subscription: what it is, and what it pays today. It is made and restored in the platform's store, not here.
#pragma once
#include "shop/welfare/WelfareItemCell.h"
#include "ui/framework/screen.h"

class WelfareSubscription : public Screen {
 public:
  void ReloadDatas() override;

 private:
  void OnClickSubDrawButton();
  void OnClickSubHelpButton();
  Node mSubed{this, "Sub"}, mUnSub{this, "UnSub"};
  Click mDrawButton{this, "DrawButton", &WelfareSubscription::OnClickSubDrawButton};
  GUIGrid<WelfareItemCell> mItems{this, "ItemGrid", "Item"};
  Click mHelpButton{this, "HelpButton", &WelfareSubscription::OnClickSubHelpButton, "ID_FuLi_DingYue_Help"};
};
