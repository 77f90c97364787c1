// Shows the paints that the rules put in the spotlight.
#include "ships/paints/ShipPaintAdUI.h"

#include "core/lookups/global_variables.h"
#include "core/lookups/items.h"
#include "core/switches.h"
#include "data/global/ships/ShipPaintingHelp.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/parse.h"
#include "ships/paints/ShipPaintingUILogic.h"
#include "tables/StdPainting.h"
#include "ui/common/reminders.h"

// Reads a list of paint ids from a global variable and shows them as cards in two grids, with a
// toggle that keeps the pop-up away for the day. IsDue is the test for showing it at all, and it
// reads the same list as ReloadDatas does, so an empty selection is not due. A touched card hands
// its paint to the owning workshop, whose strip is hidden for as long as this pop-up is shown.
constexpr const char* kSign = "PaintAD";

// The first three places are the captain's picks, all others official ones.
struct Picks {
  List<Row<StdPainting>> captains, official;
};
static Picks PicksOfToday() {
  constexpr int kCaptains = 3;
  Picks picks;
  // Counts places in the list rather than paints found. With four ids of which the second has no
  // row, the captain gets the first and third, and the fourth is still official.
  int place = 0;
  for (const std::string& id : Split(GameUtil::GetStdGlobalVariablesString(Variable::SpotlightPaints), "|")) {
    const auto paint = FindMetaData<StdPainting>(ParseOrZero(id));
    if (paint) (place < kCaptains ? picks.captains : picks.official).push_back(paint);
    ++place;
  }
  return picks;
}
bool ShipPaintAdUI::IsDue() {
  const Picks picks = PicksOfToday();
  return !gSwitches.IsReView && !IsOffToday(kSign) && !(picks.captains.empty() && picks.official.empty());
}

void ShipPaintAdUI::ShowUI(const Any& param) {
  PopUp::ShowUI(param);
  Owner<ShipPaintingUILogic>().ShowStrip(false);
}
// Must stay paired with ShowUI, or the workshop's strip would remain hidden after closing.
void ShipPaintAdUI::HideUI() {
  Owner<ShipPaintingUILogic>().ShowStrip(true);
  PopUp::HideUI();
}

void ShipPaintAdUI::ReloadDatas() {
  const Picks picks = PicksOfToday();
  const auto fill = [](auto& grid, const List<Row<StdPainting>>& paints) {
    grid.Fill(paints.size(), [&](SubPaintTuiJian& card, int i) { card.Init(*paints[i]); });
  };
  fill(mCaptainsPicks, picks.captains);
  fill(mOfficialPicks, picks.official);
  mOfficial.SetActive(!picks.official.empty());
  mPopUpButton->SetQuietly(IsOffToday(kSign));
}
void ShipPaintAdUI::OnClickPopUpButton() { SetOffToday(kSign, mPopUpButton->Value()); }

void ShipPaintAdUI::SubPaintTuiJian::Init(const StdPainting& paint) {
  mPaint = paint.id;
  ShowPaintPicture(*mPaintIcon, paint.id, Owner<ShipPaintingUILogic>().Filter().ship);
  mPaintName->text = ToText(paint.name);
  mPaintQuality->spriteName = GameUtil::GetNewQualityName(paint.painting_quality);
  mSubZhuangShuName->text = paint.extra_shiptype ? ShipPaintingHelp::GetShipSkinSpecial(paint.extra_shiptype) : "";
}
// The card keeps only the id, so the row is looked up again here, and nothing happens if there is
// none.
void ShipPaintAdUI::SubPaintTuiJian::OnClickObJect() {
  if (const auto paint = GetMetaData<StdPainting>(mPaint)) Owner<ShipPaintingUILogic>().Choose(*paint);
}
