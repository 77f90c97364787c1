// Reads the rules' switches.
#include "core/lookups/feature_switches.h"

#include "core/lookups/global_variables.h"
#include "core/lookups/match_modes.h"
#include "data/tables/switch_ids.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/parse.h"
#include "tables/StdFunctionSwitch.h"

// Answers yes-or-no questions about features from two tables of the rules, the global variables
// and the function switches. Each call looks the value up again, so nothing has to be refreshed
// here when the rules change.
bool GlobalDatas::AuditIsOpen() { return GameUtil::GetStdGlobalVariablesInt(Variable::StoreReview) == 1; }

bool GameUtil::IsFunctionActive(int id) {
  // Comes before the lookup, so these two stay off during an audit whatever their row says.
  if ((id == FunctionSwitch::SpecialAmmunition || id == FunctionSwitch::CupSeason) && AuditIsOpen()) return false;
  const auto feature = FindMetaData<StdFunctionSwitch>(id);
  // A feature without a row counts as active; IsFunctionFinished treats a missing row the same
  // way.
  return !feature || feature->active == 1;
}
bool GameUtil::IsFunctionFinished(int id) {
  const auto feature = FindMetaData<StdFunctionSwitch>(id);
  return !feature || feature->status == 1;
}
bool GameUtil::IsDomesticArea() {
  const auto area = FindMetaData<StdFunctionSwitch>(FunctionSwitch::Area);
  // Here a missing row means no, unlike above.
  return area && area->AreaMark == 0;
}

bool GameUtil::IsUseNewTips() { return GetStdGlobalVariablesInt(Variable::TipStyle) == 2; }

static bool IsHonourShown(std::size_t place) {
  const List<std::string> switches = Split(GameUtil::GetStdGlobalVariablesString(Variable::HonourBadges), "|");
  // With "1|0|1", places 0 and 2 are shown and 1 isn't. A place beyond the list is off.
  return place < switches.size() && ParseOrZero(switches[place]) == 1;
}
bool GameUtil::IsShowHonorInMatchMode(int mode) {
  // The numbers are places in the variable's list, not modes; place 2 belongs to rooms.
  switch (mode) {
    case emMatchMode_Normal: return IsHonourShown(1);
    case emMatchMode_Athletics: return IsHonourShown(0);
    case emMatchMode_GlobalPVE: return IsHonourShown(4);
    case emMatchMode_DiamondBattle: return IsHonourShown(3);
    default: return false;
  }
}
bool GameUtil::IsShowHonorInRoomMode() { return IsHonourShown(2); }
bool GameUtil::IsShowHonorInBattleMode() { return true; }

// "1.2.3" gives 123.
int GameUtil::GetVersion(const std::string& version) { return ParseOrZero(Replace(version, ".", "")); }
