/*
 * Filters rows of a country's ranking by a part of the fleet's name and by three ranges. Init
 * builds the ranges from StdSLGInterval and connects the lists; a new choice or the button stores
 * the question and calls onFind, whose owner then puts its rows through Finds. A typed name counts
 * only once the button is pressed, whereas a range counts at once.
 */
#include "world/country/FleetSearch.h"

#include "core/text/enumeration.h"
#include "data/global/records.h"
#include "data/global/worldmap/country_fleets.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_FLEET_COMMON.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "tables/StdSLGInterval.h"

void FleetSearch::Init() {
  mInput->defaultText = Localise("请输入要查找的舰队名称");
  AddRanges();
  for (int i = 0; i < 3; ++i) {
    ShowChoice(i);
    // onFind is called without a test, so the owner must set it before the player can choose or
    // search.
    mLists[i]->onChosen = [this, i](int chosen) {
      mChoices[i].chosen = chosen;
      ShowChoice(i);
      onFind();
    };
  }
}

// Each row of the rules names where a range ends; the next one begins there. 0: the row has none.
void FleetSearch::AddRanges() {
  int from[] = {1, 1, 0};
  for (const auto& row : SortedBy(&StdSLGInterval::Id, EveryRow<StdSLGInterval>())) {
    // Ends of 10 and then 50 in one column give 1-10 and 10-50; as both ends belong to a range, 10
    // is found under either.
    const int ends[] = {row->Rank, row->Head, row->Degree};
    for (int i = 0; i < 3; ++i) {
      if (ends[i] > 0) mChoices[i].ranges.push_back({from[i], ends[i]});
      from[i] = ends[i];
    }
  }
}
void FleetSearch::ShowChoice(int which) {
  const Choice& choice = mChoices[which];
  List<std::string> names{Localise("ID_ALL")};
  for (const auto& [from, to] : choice.ranges) names.push_back(Format("{0}-{1}", from, to));
  mLists[which]->Show(Labelled(Localise(choice.caption), names[choice.chosen]), names, choice.chosen);
}
void FleetSearch::OnFind() {
  mName = mInput->Value();
  onFind();
}

bool FleetSearch::Choice::Holds(int value) const {
  if (chosen == 0) return true;
  // Entry 0 of the list is "all", so entry 1 stands for ranges[0].
  const auto& [from, to] = ranges[chosen - 1];
  return from == to || (from <= value && value <= to);
}
bool FleetSearch::Finds(const PROTO_SOCIAL_SLG_COUNTRY::TRankRow& row) const {
  const std::string id = row.Value.empty() ? "" : ToText(row.Value[0]);
  // A fleet that isn't known fails any search by name and counts as having 0 members.
  const auto fleet = ValueAt(Datas<CountryFleets>().FleetCaptainInfos, id);
  if (!mName.empty() && (!fleet || ToText(fleet->fleetname).find(mName) == std::string::npos)) return false;
  int contribution = 0;
  const bool isNumber = row.Value.size() > 1 && TryParse(ToText(row.Value[1]), contribution);
  return mChoices[Place].Holds(int(row.Rank)) && mChoices[Members].Holds(fleet ? int(fleet->membernum) : 0) &&
         (mChoices[Contribution].chosen == 0 || (isNumber && mChoices[Contribution].Holds(contribution)));
}
