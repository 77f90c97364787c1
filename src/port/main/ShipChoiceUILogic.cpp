/*
 * Lets the player pick one ship from a list that the caller hands in. Opening copies the
 * ShipChoice and builds the type tabs and the star list from it; a change of either filter runs
 * ReloadDatas(), which rebuilds mShown, the places of the ships that pass. Cells and clicks both
 * go through mShown, so a cell's number must be translated before it is used on mChoice.ships. A
 * click on a ship that is there closes the window and hands her place and id to onChosen.
 */
#include "port/main/ShipChoiceUILogic.h"

#include <set>

#include "core/doors/toasts.h"
#include "core/lookups/ship_names.h"
#include "data/global/ships/AWarship.h"
#include "engine/lang/localise.h"
#include "lobby/ship_strip/ship_filters.h"
#include "tables/StdWarship.h"

const TemplateOf<ShipChoiceUILogic> kTemplate{"ShipChoiceFrame"};

void ShipChoiceUILogic::OnOpen(const Any& param) {
  if (const auto* choice = param.TryGet<ShipChoice>()) mChoice = *choice;
  OfferTypes();
  OfferStars();
  mTitle->text = Localise(mChoice.title);
  mTips->text = *mChoice.tips ? Localise(mChoice.tips) : "";
}

void ShipChoiceUILogic::OfferTypes() {   // none of them is on loan
  List<const char*> captions;
  mTypesOffered.clear();
  for (const ShipFilter& filter : ShipFilters()) {
    // Fits() looks the type up by the tab's number, so a filter left out here must be missing from
    // both lists.
    if (filter.type == Ship_Type_Limit || !filter.IsOffered()) continue;
    mTypesOffered.push_back(filter.type);
    captions.push_back(filter.caption);
  }
  mTypes.SetCurTagIndex(0);
  mTypes.Fill(captions.size(), [&](LabelledTag& tag, int i) { tag.mLabel->text = Localise(captions[i]); });
}

static std::string NameOfStars(int stars) {
  return Localise(stars >= kSixStars ? "ID_ShipFilter_Star5x" : "ID_LevelStar", stars);
}
void ShipChoiceUILogic::OfferStars() {   // those that there are
  std::set<int> stars;
  // The set sorts the levels and drops doubles: 5, 3, 5 give the entries "all", 3 and 5.
  for (const auto& one : mChoice.ships)
    if (const auto row = one.ship ? one.ship->GetStdWarship() : Row<StdWarship>()) stars.insert(row->level);
  mStars->items = {Localise("ID_ALL")};
  for (const int count : stars) mStars->items.push_back(NameOfStars(count));
  mStars->SetQuietly(mStars->items[0]);
  // With a single level among the ships there is nothing to filter, and the list stays hidden.
  mStars.SetActive(stars.size() > 1);
}
bool ShipChoiceUILogic::Fits(const StdWarship& ship) const {
  const int type = mTypesOffered[mTypes.CurTagIndex()];
  // Stars are compared as captions, so the list and this test must both word them with
  // NameOfStars().
  return (type == Ship_Type_ALL || ship.type == type) &&
         (mStars->Value() == mStars->items[0] || NameOfStars(ship.level) == mStars->Value());
}

void ShipChoiceUILogic::ReloadDatas() {
  mShown.clear();
  for (int i = 0; i < int(mChoice.ships.size()); ++i) {
    const auto row = mChoice.ships[i].ship ? mChoice.ships[i].ship->GetStdWarship() : Row<StdWarship>();
    // The ship chosen before stays in view whatever the filters say; one without a table row is
    // never shown.
    if (row && (Fits(*row) || row->id == mChoice.chosen)) mShown.push_back(i);
  }
  mShips.Fill(mShown.size(), [&](Cell& cell, int i) {
    const ShipChoice::Candidate& one = mChoice.ships[mShown[i]];
    cell.mFace->Show(*one.ship);
    cell.mFace->Darken(!one.isThere);
    cell.mNote->text = one.note;
    cell.mSelect.SetActive(int(one.ship->StdWarshipID()) == mChoice.chosen);
    cell.mMark.SetActive(one.isReady);
    if (one.isReady) cell.mMarkLabel->text = Localise(mChoice.mark);
  });
}

void ShipChoiceUILogic::OnClickShip(int cell) {
  const int index = mShown[cell];
  const ShipChoice::Candidate& one = mChoice.ships[index];
  if (!one.isThere) return ShowToast(Localise(mChoice.absent));
  Close();
  if (mChoice.onChosen) mChoice.onChosen(index, int(one.ship->StdWarshipID()));
}
