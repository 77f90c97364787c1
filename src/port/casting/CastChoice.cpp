// The server reckons in the same way; the rules' units are the pieces that are taken at once.
#include "port/casting/CastChoice.h"

#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "tables/StdCastitem.h"
#include "tables/StdCastsys.h"
#include "tables/StdItem_Stuff.h"
using namespace PROTO_SOCIAL_CASTSHIP;

// Works out how much of each material goes into a system. The constructor takes from the rules and
// the state how much may still come in and what a material is worth. Choose then cuts a wish down
// to what HeldOf finds, to what is needed and to whole units, and the other methods sum up the
// list that it keeps.
int HeldOf(const StdCastitem& item) {
  constexpr int kMoney = 1;   // item_type
  const auto stuff = FindMetaData<StdItem_Stuff>(item.linkitem);
  return stuff && stuff->item_type == kMoney ? GameUtil::GetCurrencyNum(stuff->item_to_xxx_param1)
                                             : int(Datas<Storage>().GetStuffCountByStdID(std::uint32_t(item.linkitem)));
}

CastChoice::CastChoice(const Row<StdCastsys>& system, const Ref<TCastsys>& state, bool isHelper) {
  const int own = state ? int(state->CastValue_Self) : 0, fans = state ? int(state->CastValue_Fans) : 0;
  const int all = own + fans - (state ? int(state->Damped_CastValue) : 0);
  mHeld = isHelper ? fans : all;
  mTarget = isHelper ? system->CastValueFans : system->CastValueAll;
  // A helper meets two limits, the helpers' share and the whole: with 50 left of the share and 30
  // of the whole, mLeft is 30.
  mLeft = isHelper ? std::min(system->CastValueFans - fans, system->CastValueAll - all) : system->CastValueAll - all;
  // The lower worth holds from fanscastdampedmin up to, but not at, fanscastdampedmax; a minimum
  // of 0 turns it off.
  if (isHelper && state && system->fanscastdampedmin && all >= system->fanscastdampedmin &&
      all < system->fanscastdampedmax)
    mWorth = system->dampedpervalue;
}

int CastChoice::UnitValue(const StdCastitem& item) const {
  // In 64 bits, since the product can outgrow an int. The division drops the rest: 15 at a worth
  // of 5000 gives 7.
  return int(std::int64_t(item.AddCastValue) * mWorth / 10'000);
}
int CastChoice::ValueOf(const Chosen& chosen) const {
  const int unit = chosen.item->CostCountUnit;
  return unit ? chosen.count / unit * UnitValue(*chosen.item) : 0;
}
int CastChoice::Value() const {
  int value = 0;
  for (const Chosen& chosen : mChosen) value += ValueOf(chosen);
  return value;
}
int CastChoice::Now() const { return mHeld + Value(); }
int CastChoice::Needed(int exceptItem) const {
  int needed = mLeft;
  for (const Chosen& chosen : mChosen)
    if (chosen.item->Id != exceptItem) needed -= ValueOf(chosen);
  return std::max(needed, 0);
}

void CastChoice::Choose(const StdCastitem& item, int count) {
  // Needed leaves out what was chosen of this item before, because the new count replaces the old
  // one.
  const std::int64_t unit = item.CostCountUnit, value = UnitValue(item), needed = Needed(item.Id);
  // Rounded up, so the last unit may go past the need: with 250 needed and 100 a unit, three units
  // fit. At 10 pieces a unit that allows 30, and a wish for 27 is then cut to 20.
  const std::int64_t units = value > 0 ? (needed + value - 1) / value : needed > 0;   // worth nothing now: only one
  const int most = int(std::min<std::int64_t>(std::min(count, HeldOf(item)), units * unit));
  const int fits = unit > 0 ? int(std::max(most, 0) / unit * unit) : 0;
  const auto known = std::ranges::find_if(mChosen, [&](const Chosen& chosen) { return chosen.item->Id == item.Id; });
  // An item that is cut to 0 keeps its place in the list; Items passes over it.
  if (known != mChosen.end())
    known->count = fits;
  else if (fits)
    mChosen.push_back({Row<StdCastitem>(&item), fits});
}
int CastChoice::CountOf(int itemId) const {
  for (const Chosen& chosen : mChosen)
    if (chosen.item->Id == itemId) return chosen.count;
  return 0;
}
int CastChoice::PaidPieces() const {
  constexpr int kForDiamonds = 2;
  int pieces = 0;
  for (const Chosen& chosen : mChosen) pieces += chosen.item->Costtype == kForDiamonds ? chosen.count : 0;
  return pieces;
}
List<TCastitem> CastChoice::Items() const {
  List<TCastitem> items;
  for (const Chosen& chosen : mChosen)
    if (chosen.count) items.push_back({.StdID = std::uint32_t(chosen.item->Id), .Count = std::uint32_t(chosen.count)});
  return items;
}
