// Picks one of the guild's supplies for a member.
#pragma once
#include "guild/GuildDialog.h"
#include "guild/stores/SupplyCell.h"

// Holds the member while the player chooses; the number is asked for in the dialog that follows.
class GuildDistributionOfGoodsUILogic : public GuildDialog {
 public:
  void OnOpen(const Any& param) override;   // the member's role id
  void ReloadDatas() override;

 private:
  void ShowSupply(SupplyCell& cell, int row);
  void GuildShareItem(std::uint32_t item);
  Child<Label> mTitleLabel{this, "TitleLabel"};
  GUIGrid<SupplyCell> mSupplies{this, "StuffGrid", &GuildDistributionOfGoodsUILogic::ShowSupply, "Templet"};
  Click mCloseButton{this, "CloseButton", &GuildDistributionOfGoodsUILogic::OnClose};
  // The list depends on the stock, so it is built again when the shared items change.
  WhileShown mChanges{this, &GuildDistributionOfGoodsUILogic::ReloadDatas, DelegateOnReceiveGuildUpdateShareItem};
  std::string mRoleId;
  // Entry i belongs to grid row i.
  List<Row<StdFleetSupplies>> mRows;
};
