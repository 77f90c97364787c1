// The card in the lobby that offers to use what the player has just gained; the newest gain first.
#pragma once
#include "core/doors/items.h"
#include "ui/cells/Common2023Item.h"
#include "ui/framework/screen.h"

class QuickUseItemUILogic : public Screen {
 public:
  QuickUseItemUILogic();
  void ReloadDatas() override;

 private:
  void OnUse();
  void OnDismiss();

  Node mItemQuickUse{this, "ItemQuickUse"};
  Slot<Common2023Item> mQuickUseItem{this, "QuickUseItem"};
  Click mUseBtn{this, "UseBtn", &QuickUseItemUILogic::OnUse, "ID_UseItem"};
  Click mClose{this, "Close", &QuickUseItemUILogic::OnDismiss};
  WhileShown mGains{this, &QuickUseItemUILogic::ReloadDatas, OnReceiveQuickUseItemUpdate};
};
