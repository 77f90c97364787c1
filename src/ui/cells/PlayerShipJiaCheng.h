// What a ship brings home in plenty: an icon, how many times as much, and for how many battles.
//   GUIGrid<PlayerShipJiaCheng> mBonuses{this, "JiaChengGrid", "JiaChengItem"};   then   ShowBonuses(mBonuses, *ship);
// Fragment `ShipBonus`.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

class AWarship;
struct StdWarship;
namespace PROTO_WARSHIP {
struct TProfitUnit;
}

class PlayerShipJiaCheng : public GUIGridCell {
 public:
  enum Text { Long, Short };   // "1.5 x 5 battles"; "×1.5"
  void Init(const std::string& icon, std::uint32_t beiLv, std::uint32_t cishu, int type);
  using GUIGridCell::Init;

 private:
  Child<Sprite> mIcon{this, "Icon"};
  Child<Label> mValue{this, "Value"};
};

// Those that are left, by type. A ship that isn't the player's has those of the rules.
List<Ref<PROTO_WARSHIP::TProfitUnit>> BonusesOf(const AWarship& ship);
List<Ref<PROTO_WARSHIP::TProfitUnit>> BonusesOf(const StdWarship& row);   // those of the rules, at any rank
void ShowBonuses(GUIGrid<PlayerShipJiaCheng>& marks, const List<Ref<PROTO_WARSHIP::TProfitUnit>>& bonuses,
                 PlayerShipJiaCheng::Text text = PlayerShipJiaCheng::Short);
