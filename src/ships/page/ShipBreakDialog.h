// Breaking a ship up can't be undone: she, what comes back, and a button that waits for 20 seconds.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/cells/ItemCell.h"
#include "ui/common/PopUp.h"

class AWarship;

// Also where ships and items are exchanged. Fragment `RewardCell`.
class ShipBreakItem : public ItemCell {
 public:
  ShipBreakItem();
  void ShowGoods(int itemId, int count);
  void ShowShip(const AWarship& ship);

 private:
  Child<Sprite> mQuality{this, "ItemBackground"};
};

struct StdWarship;
List<std::pair<int, int>> PiecesOf(const StdWarship& ship, std::uint32_t rank);   // items and how many of each

class ShipBreakDialog : public PopUp {
 public:
  void OnOpen(const Any& param) override;   // a Ref<AWarship>
  void OnUpdate() override;

 private:
  float SecondsLeft() const;
  void OnClickConfirmButton();

  Slot<ShipBreakItem> mShip{this, "Ship"};
  GUIGrid<ShipBreakItem> mGrid{this, "RewardGrid", "RewardItem"};
  Click mConfirmButton{this, "BreakConfirmButton", &ShipBreakDialog::OnClickConfirmButton, "ID_ConfirmBreakWarShip"};
  Child<Sprite> mConfirmBg{this, "BreakConfirmButton/CD"};
  Child<Label> mConfirmCDValue{this, "BreakConfirmButton/CDLabel"};
  Click mCloseButton{this, "CloseBreakButton", &ShipBreakDialog::Close};
  Ref<AWarship> mWarShip;
  double mShownAt = 0;   // on the clock
};
