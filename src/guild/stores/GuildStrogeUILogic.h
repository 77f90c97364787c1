// What the guild has in store, and who may hand it out.
#pragma once
#include "guild/GuildDialog.h"
#include "guild/stores/SupplyCell.h"

class GuildStrogeUILogic : public GuildDialog {
 public:
  void ReloadDatas() override;

 private:
  void ShowSupply(SupplyCell& cell, int row);
  Child<Label> mDescLabel{this, "DescLabel"};
  GUIGrid<SupplyCell> mSupplies{this, "StrogeGrid", &GuildStrogeUILogic::ShowSupply, "Templet"};
  Click mCloseButton{this, "CloseButton", &GuildStrogeUILogic::OnClose};
  WhileShown mChanges{this, &GuildStrogeUILogic::ReloadDatas, DelegateOnReceiveGuildUpdateShareItem};
  List<Row<StdFleetSupplies>> mRows;
};
