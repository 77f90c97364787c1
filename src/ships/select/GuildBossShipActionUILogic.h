// What a ship that the computer sails shall do in the battle. Its parameter is the ship, a Ref<GuildBossShipAIData>.
#pragma once
#include "ships/select/ship_orders.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

// Holds one ship, the orders of her type and the pending choice. The index that the icon list
// passes to SelectAction is a place in mOrders, so ReloadDatas fills both together. The ship keeps
// her old order until OnClickOkButton passes the new one on; the close button passes nothing.
class GuildBossShipActionUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct Action : TagItem {
    void Selected(bool isChosen) override { mSelect.SetActive(isChosen); }
    Node mSelect{this, "Select"};
    Child<Texture> mIcon{this, "Sprite"};
  };
  void SelectAction(int index);
  void OnClickOkButton();

  Child<Label> mTitle{this, "ActionTitle", "ID_GuildBossShipActionTitle"}, mDesc{this, "ActionDesc"};
  TagUI<Action> mActions{this, "ActionGrid", &GuildBossShipActionUILogic::SelectAction, "ActionItem"};
  Click mClose{this, "CloseButton", &GuildBossShipActionUILogic::OnClose};
  Click mOk{this, "OkButton", &GuildBossShipActionUILogic::OnClickOkButton, "ID_GuildBossShipActionOk"};
  Ref<GuildBossShipAIData> mShip;
  List<GuildBossShipActionData> mOrders;
  int mCurSelectActionId = 0;
};
