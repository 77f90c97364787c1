// One of the guild's supplies: what it is, how many are handed out at a time, and how many there are. Fragment
// `FleetSupply`; the warehouse's has no button.
#pragma once
#include "data/tables/queries.h"
#include "ui/cells/ItemCell.h"

struct StdFleetSupplies;

List<Row<StdFleetSupplies>> GetGuildSupplies();   // that the guild has, or can buy for its own money

class SupplyCell : public ItemCell {
 public:
  SupplyCell();
  ~SupplyCell() override;
  void UpdataInfo(const StdFleetSupplies& supply);
  std::function<void(std::uint32_t item)> onDistribute;

 private:
  void OnClickOkButton();
  Child<Sprite> mBg{this, "RewardBg"};
  Child<Label> mHaveNum{this, "HaveNum"};
  Node mNotDistribution{this, "NotDistribution"};
  Click mOkButton{this, "OKButton?", &SupplyCell::OnClickOkButton, "ID_Distribution"};
  std::uint32_t mItemId = 0;
};
