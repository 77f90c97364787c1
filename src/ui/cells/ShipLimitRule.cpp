// Compares a team with the rules.
#include "ui/cells/ShipLimitRule.h"

#include "core/lookups/ship_grades.h"
#include "data/global/matches/team.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "tables/StdTeamShipLimit.h"

// Show draws one item for each count, index 0 being type 1, and gathers in mIsEnough whether all
// of them fit the rule. Without a rule in force the cell hides and the team counts as sufficient.
// ShowAdvice fills the same items from a text and leaves mIsEnough as it was.
void ShipLimitRule::Show(int teamMode, int battleMode, int members, std::span<const int> ships) {
  constexpr Colour4 kFits{0.84f, 0.89f, 0.94f, 1}, kWrong{1, 0.42f, 0.36f, 1};
  const auto rule = GetTeamShipLimitData(teamMode, battleMode, members);
  const bool isLimited = rule && rule->ship_limit == 1;
  SetRootActive(isLimited);
  mIsEnough = true;
  if (!isLimited) return;
  mItems.Fill(ships.size(), [&](Item& item, int i) {
    const int type = i + 1, least = NumberedColumn(rule, "min_amount", type),
              most = NumberedColumn(rule, "max_amount", type);
    const bool fits = ships[i] >= least && ships[i] <= most;
    mIsEnough &= fits;
    item.mIcon->spriteName = PlayerShipHelper::GetShipType(type);
    // Two ships with limits 1 to 3 read "2/1-3"; with no minimum, or one equal to the maximum,
    // only the maximum follows, as in "2/2".
    item.mNumber->text =
        least > 0 && least < most ? Format("{0}/{1}-{2}", ships[i], least, most) : Format("{0}/{1}", ships[i], most);
    item.mNumber->color = fits ? kFits : kWrong;
    item.mNotEnough.SetActive(!fits);
  });
}

void ShipLimitRule::ShowAdvice(const std::string& ships) {
  const auto all = Split(ships, ",");
  mItems.Fill(all.size(), [&](Item& item, int i) {
    const auto parts = Split(all[i], "#");
    int type = 0;
    const bool isKnown = parts.size() == 2 && TryParse(parts[0], type);
    // Every piece between commas gets an item, so one that isn't a number, "#" and a count has to
    // be hidden.
    item.SetRootActive(isKnown);
    item.mNotEnough.SetActive(false);
    if (!isKnown) return;
    item.mIcon->spriteName = PlayerShipHelper::GetShipType(type);
    item.mNumber->text = "×" + parts[1];
  });
}
