// What may be had for the battle that is looked for: a better ship, a paint, or the other skills. One at a time, beside
// the ship that waits.
#pragma once
#include <array>

#include "engine/widgets/controls.h"
#include "match/queue/offers/PushShipItem.h"
#include "ui/cells/PropertyItem.h"
#include "ui/cells/ShipPaintItem.h"

namespace PROTO_MATCH {
struct TSM_ROOM_MATCH_ENTER;
}

class ShipPush : public GUIGridCell {   // another ship, or the same one at her best
 public:
  using Search = PROTO_MATCH::TSM_ROOM_MATCH_ENTER;
  void UpdateShipPush(const Search& search, PushPlace place);   // Any: where there is room for it

 private:
  static int EstimateGain(const Search& search);   // in percent; another guess each time
  void OnClickBuyButton();

  std::array<std::uint32_t, 3> mGuessed{};   // ship and rank that are offered, ship that waits
  int mGain = 0;
  Slot<PushShipItem> mOtherShipItem{this, "OtherShipItem"};
  Child<Label> mWarshipChange{this, "WarshipChange"}, mActiveShipTitle{this, "ActiveShip/ShipTitle"};
  Node mActiveShip{this, "ActiveShip"}, mBuyItem{this, "BuyItem"};
  Child<Label> mBuyDesc1{this, "BuyDesc1", "ID_PushMatchUpCombatPower"}, mBuyDesc2{this, "BuyDesc2"};
  Child<Sprite> mBuyIcon{this, "BuyItem/Icon"};
  Child<Label> mBuyValue{this, "BuyItem/Value"};
  Click mBuyButton{this, "BuyButton", &ShipPush::OnClickBuyButton};
};

class PaintingPush : public GUIGridCell {
 public:
  void UpdatePaintInfo(const PROTO_MATCH::TSM_ROOM_MATCH_ENTER& search);

 private:
  void OnClickBuyButton();
  Child<Label> mWarshipChange{this, "WarshipChange", "ID_PushMatchBuyPainting"},
      mPropertyTitle{this, "PropertyTitle", "ID_ShuXing"};
  Slot<ShipPaintItem> mShipPaintItem{this, "PaintingItem"};
  GUIGrid<PropertyItem> mPropertys{this, "Propertys", "PropertyItem"};
  Node mBuyItem{this, "BuyItem"};
  Child<Label> mExpense{this, "ExpenseLabel", "ID_PushMatchSpend"}, mBuyValue{this, "BuyItem/Value"};
  Child<Sprite> mBuyIcon{this, "BuyItem/Icon"};
  Click mBuyButton{this, "BuyButton", &PaintingPush::OnClickBuyButton};
};

class SkillPush : public GUIGridCell {   // the two teams of skills of her type
 public:
  void UpdateSkillInfo(const AWarship& ship);

 private:
  struct Group : GUIGridCell {
    Node mSelect{this, "Select"};
    Child<Label> mName{this, "SkillNameLabel"}, mSelectLabel{this, "SelectLabel", "ID_PushMatchSkillEnabled"};
  };
  void OnFirst() { Choose(0); }
  void OnSecond() { Choose(1); }
  void Choose(std::uint32_t group);
  int mShipType = 0;
  Child<Label> mTitle{this, "WarshipChange", "ID_PushMatchChangeSkill"};
  Slot<Group> mGroups[2]{{this, "SkillTapeButton0"}, {this, "SkillTapeButton1"}};
  Click mSkillTapeButton0{this, "SkillTapeButton0", &SkillPush::OnFirst},
      mSkillTapeButton1{this, "SkillTapeButton1", &SkillPush::OnSecond};
};
