// The choice is kept by the server, which is told when it is confirmed.
#include "ships/paints/ShipPaintArenaSettingUILogic.h"

#include "core/lookups/theme_paintings.h"
#include "data/global/ships/skins.h"
#include "data/global/ships/warships.h"
#include "handlers/ships/skins.h"

// Fills a grid of toggles for hiding kinds of paint, with one cell in front that switches them
// all. Opening loads the value held in Skins, clicks change the setting through GameUtil, and only
// the OK button sends the result.
constexpr int kAll = 999;   // in place of a PaintType
// Place 0 is the switch for all, and the kinds follow one place later: place 1 is kind 0, place 4
// is kind 3.
static int KindAt(int place) { return place == 0 ? kAll : place - 1; }
static bool IsHidden(int kind) { return kind == kAll ? GameUtil::AllPaintingHide() : GameUtil::HasPaintingHide(kind); }

void ShipPaintArenaSettingUILogic::OnOpen(const Any&) { GameUtil::SetPaintingHideValue(Datas<Skins>().PaintingResult); }
void ShipPaintArenaSettingUILogic::ReloadDatas() {
  mGrid.Fill(1 + Paint_Max, [](PaintSettingBtn& cell, int place) {
    cell.mLabel->text = GameUtil::GetPaintingTypeName(KindAt(place));
    cell.mSelect.SetActive(IsHidden(KindAt(place)));
  });
}
void ShipPaintArenaSettingUILogic::PaintSettingBtn::OnClick() {
  const int kind = KindAt(Index());
  const bool hides = !IsHidden(kind);
  kind == kAll ? GameUtil::SetAllPaintingHide(hides) : GameUtil::SetPaintingHide(kind, hides);
  // Refills the whole grid, because a click on one cell may change the marks of others.
  Owner<ShipPaintArenaSettingUILogic>().ReloadDatas();
}
void ShipPaintArenaSettingUILogic::OnClickOk() {
  SendToServerPaintingSet(std::uint32_t(Datas<Warships>().PaintingHideData));
  Close();
}
