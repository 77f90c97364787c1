// Counts down before a ship may go.
#include "ships/page/ShipBreakDialog.h"

#include <cmath>
#include <ranges>

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_grades.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "handlers/ships/warships.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdDisassemblyRe.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"

constexpr float kWait = 20;   // seconds

ShipBreakItem::ShipBreakItem() : ItemCell({"Icon", "Name", "Number", "Star", "LimitTime", "LimitTimeValue"}) {}
void ShipBreakItem::ShowGoods(int item, int count) {
  // Without an item there is no quality to read, so the frame is left alone.
  if (!ShowItem(std::uint32_t(item), ToText(count))) return;
  mQuality->spriteName = GameUtil::GoodsFrame(Item()->item_quality);
}
// A ship is no item and can't go through ShowItem, so the widgets are filled one by one from her
// row. Her rank chooses the frame, where for goods it is the item's quality.
void ShipBreakItem::ShowShip(const AWarship& ship) {
  const auto row = ship.GetStdWarship();
  mName->text = row->name;
  mCount->text = "1";
  mIcon->path = PathManager::GetItemIconPath(row->item_icon);
  mStar.SetActive(true);
  mStar->spriteName = PlayerShipHelper::GetHugeStar(row->level);
  mQuality->spriteName = PlayerShipHelper::GetShipRank(int(ship.Rank()));
}

// The row is found by recipe and rank together: recipe 12 at rank 3 is row 1203. Without such a
// row the list is empty.
List<std::pair<int, int>> PiecesOf(const StdWarship& ship, std::uint32_t rank) {
  List<std::pair<int, int>> pieces;
  const auto row = FindMetaData<StdDisassemblyRe>(ship.break_ship_recipe * 100 + int(rank));
  if (!row) return pieces;
  const List<int> items = GetPropertyList<int>(row, "itemid"), counts = GetPropertyList<int>(row, "num");
  // The two lists run side by side. The first -1 in either ends them, while a 0 merely skips its
  // pair.
  for (std::size_t i = 0; i < std::min(items.size(), counts.size()) && items[i] != -1 && counts[i] != -1; ++i)
    if (const int count = int(ship.beback_ratio * float(counts[i])); items[i] != 0 && count != 0)
      pieces.push_back({items[i], count});
  return pieces;
}

void ShipBreakDialog::OnOpen(const Any& param) {
  mWarShip = param.Get<Ref<AWarship>>();
  // The wait is counted from here, so every opening begins it afresh.
  mShownAt = gClock.seconds;
  mShip->ShowShip(*mWarShip);
  const auto pieces = PiecesOf(*mWarShip->GetStdWarship(), mWarShip->Rank());
  mGrid.Fill(pieces.size(), [&](ShipBreakItem& cell, int i) { cell.ShowGoods(pieces[i].first, pieces[i].second); });
}

// Stops at 0 and never goes below, so the callers can compare it with 0 and use it as a share of
// kWait.
float ShipBreakDialog::SecondsLeft() const { return std::max(0.f, kWait - float(gClock.seconds - mShownAt)); }
void ShipBreakDialog::OnUpdate() {
  PopUp::OnUpdate();
  const float left = SecondsLeft();
  // With 5 seconds left a quarter of the picture is filled.
  mConfirmBg->fillAmount = left / kWait;
  // Rounded up, so that 0.4 seconds read as 1 and the label doesn't show 0 while the button still
  // refuses.
  mConfirmCDValue->text =
      left > 0 ? Localise("ID_Ship_Break_CD", int(std::ceil(left))) : Localise("ID_ConfirmBreakWarShip");
}

// The button can be pressed during the wait, so the time is checked here and not just drawn. The
// last ship can't be broken up, and the fleet must have a ship that is equipped and whose rank
// isn't 0. The fleet is not changed here: the request goes to the server, and the dialog closes
// without waiting for the answer.
void ShipBreakDialog::OnClickConfirmButton() {
  if (SecondsLeft() > 0 || !mWarShip) return;
  const auto& fleet = Datas<Warships>().GetWarshipList();
  if (fleet.size() < 2) return ShowToast(Localise("ID_Ship_Tip_HaveOneOrMore"));
  if (std::ranges::none_of(fleet, [](auto& ship) { return ship->Rank() != 0 && ship->Warship->Equiped; }))
    return ShowToast(Localise("ID_Ship_Tip_OneBattle"));
  OnSendToServerBreakWarShip(mWarShip->StdWarshipID());
  Close();
}
