// Several numbers of stars may be chosen, and one type.
#include "ships/select/ShipFilterTabs.h"

#include "core/lookups/feature_switches.h"
#include "core/lookups/ship_names.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "lobby/ship_strip/ship_filters.h"
#include "tables/StdWarship.h"

// Keeps the type and the stars that the player chose, and tells which ships pass them. Offer
// rebuilds both rows of buttons from what a mode allows and drops choices that no longer fit.
// OnStar changes the choice and raises onChange, upon which the owner is expected to read Ships
// again.
ShipFilterTabs::Stars ShipFilterTabs::Stars::ButtonsOnly(const List<int>& least, const List<int>& most) {
  Stars stars;
  // Neither list may be empty, since the smallest element of nothing is undefined.
  stars.least = std::max(stars.least, std::ranges::min(least));
  // A single 0 means that some type has no upper limit, so the default of 6 stays: 4 and 0 give 6,
  // while 4 and 5 give 5.
  if (std::ranges::min(most) > 0) stars.most = std::min(stars.most, std::ranges::max(most));
  return stars;
}

static bool IsOffered(const ShipFilter& filter) {   // the ships in the lobby keep theirs in the domestic edition
  if (filter.type == Ship_Type_HangMu) return GameUtil::IsFunctionActive(FunctionSwitch::CarrierFilter);
  return filter.IsOffered();
}

void ShipFilterTabs::Offer(const Stars& stars, const std::function<bool(int)>& isTypeTaken) {
  // Must be read before mOffered is cleared, because Type looks the tab up there.
  const int chosen = Type();
  List<const char*> captions;
  mAllowed = stars;
  mOffered.clear();
  mTypes.SetCurTagIndex(0);
  for (const ShipFilter& filter : ShipFilters()) {
    if (!IsOffered(filter) || !isTypeTaken(filter.type)) continue;   // the last ship on loan has gone: back to all
    if (filter.type == chosen) mTypes.SetCurTagIndex(int(mOffered.size()));
    mOffered.push_back(filter.type);
    captions.push_back(filter.caption);
  }
  mTypes.Fill(captions.size(), [&](LabelledTag& tab, int i) { tab.mLabel->text = Localise(captions[i]); });
  // A chosen number without a button could no longer be taken back by a touch.
  std::erase_if(mChosenStars, [&](int level) { return level < mAllowed.least || level > mAllowed.most; });
  constexpr int kMost = 7;   // that a ship has; rules without a limit name any number
  mFirstStar = std::max(mAllowed.least, 1);
  // One button for all, then one for each number: 3 to 5 stars make 5 - 3 + 2 = 4 buttons, and
  // button 1 stands for level 3 + 1 - 1 = 3.
  mStars.Fill(std::max(std::min(mAllowed.most, kMost) - mFirstStar + 2, 0), [&](StarToggle& toggle, int i) {
    const int level = mFirstStar + i - 1;
    toggle.mLabel->text = i == 0 ? Localise("ID_ALL") : Format("{0}★", level);
    toggle.mToggle->SetQuietly(i == 0 ? mChosenStars.empty() : mChosenStars.Contains(level));
  });
}

List<Ref<AWarship>> ShipFilterTabs::Ships() const {
  const int type = Type();
  const bool isLoan = type == Ship_Type_Limit;
  // Ships on loan come from a list of their own, and their row's type isn't compared then.
  return Where(Datas<Warships>().GetWarShipListByType(isLoan ? type : Ship_Type_ALL), [&](const Ref<AWarship>& ship) {
    const auto row = ship->GetStdWarship();
    return (isLoan || type == Ship_Type_ALL || row->type == type) && HasStars(row->level);
  });
}
void ShipFilterTabs::Choose(int type) {
  const auto place = std::ranges::find(mOffered, type);
  if (place != mOffered.end()) mTypes.SetCurTagIndex(int(place - mOffered.begin()));
}
bool ShipFilterTabs::HasStars(int level) const {
  if (level < mAllowed.least || level > mAllowed.most) return !mAllowed.isRule;   // there is no button for her
  return mChosenStars.empty() || mChosenStars.Contains(level);
}
void ShipFilterTabs::OnStar(int index) {
  const int level = mFirstStar + index - 1;
  // An empty choice means all, so taking back the last chosen number has the same effect as this
  // button.
  if (index == 0)
    mChosenStars.clear();
  else if (mChosenStars.Contains(level))
    std::erase(mChosenStars, level);
  else
    mChosenStars.push_back(level);
  onChange();
}
