// Several numbers of stars may be chosen, and one type.
#include "ships/select/ShipFilterTabs.h"

#include "engine/lang/localise.h"
#include "lobby/ship_strip/ship_filters.h"

void ShipFilterTabs::Offer(const Stars& stars, const std::function<bool(int)>& isTypeTaken) {
  const int chosen = Type();
  List<const char*> captions;
  mAllowed = stars;
  mOffered.clear(), mTypes.SetCurTagIndex(0);
  for (const ShipFilter& filter : ShipFilters()) {
    if (!filter.IsOffered() || !isTypeTaken(filter.type)) continue;   // the last ship on loan has gone: back to all
    if (filter.type == chosen) mTypes.SetCurTagIndex(int(mOffered.size()));
    mOffered.push_back(filter.type), captions.push_back(filter.caption);
  }
  mTypes.Fill(captions.size(), [&](LabelledTag& tab, int i) { tab.mLabel->text = Localise(captions[i]); });
  std::erase_if(mChosenStars, [&](int level) { return level < mAllowed.least || level > mAllowed.most; });
  mStars.Fill(mAllowed.most - mAllowed.least + 2, [&](StarToggle& toggle, int i) {
    const int level = mAllowed.least + i - 1;
    toggle.mLabel->text = i == 0 ? Localise("ID_ALL") : Format("{0}★", level);
    toggle.mToggle->Set(i == 0 ? mChosenStars.empty() : mChosenStars.Contains(level), false);
  });
}

bool ShipFilterTabs::HasStars(int level) const {
  return level >= mAllowed.least && level <= mAllowed.most && (mChosenStars.empty() || mChosenStars.Contains(level));
}
void ShipFilterTabs::OnStar(int index) {
  const int level = mAllowed.least + index - 1;
  if (index == 0)
    mChosenStars.clear();
  else if (mChosenStars.Contains(level))
    std::erase(mChosenStars, level);
  else
    mChosenStars.push_back(level);
  onChange();
}
