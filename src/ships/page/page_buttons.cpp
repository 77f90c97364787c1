// One line for each button.
#include "ships/page/page_buttons.h"

#include <array>

#include "core/lookups/feature_switches.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/granted_features.h"
#include "core/lookups/ship_names.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/advancement.h"
#include "data/global/ships/ship_tasks.h"
#include "data/global/ships/warship_task_data.h"
#include "data/global/ships/warships.h"
#include "data/tables/have_type_ids.h"
#include "data/tables/meta_data.h"
#include "data/tables/switch_ids.h"
#include "data/tables/variable_ids.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdFunctionSwitch.h"
#include "tables/StdWarship.h"

namespace {
// Decides which buttons the page of a ship offers. IsOffered looks up the command in kRules and
// runs its test on the ship together with her table row. The functions after it work out the text
// key of the raise button, and the checks for prices and missing parts build on that key, so a
// changed key must be changed in them too.
constexpr int kSixStars = 6, kLastRank = 10;

// Holds references only, so it must not outlive the call. The row has to exist, which IsOffered
// makes sure of before it builds one.
struct Ship {
  const AWarship& ship;
  const StdWarship& row;
  // Rank 0 stands for a ship that the player doesn't have.
  bool IsOwned() const { return ship.Rank() > 0; }
  bool IsFree() const { return IsOwned() && row.time_limit < 1; }   // not on loan
  bool IsRank(int rank) const { return int(ship.Rank()) >= rank; }
};

// The cheap conditions come first: player data must be there, and both the player's level and the
// ship's must reach their limits. Only then are the tasks searched for one that names this ship.
bool HasTask(const Ship& it) {
  const auto& role = Datas<Player>().PlayerInfo;
  if (!role || int(role->Level) < GameUtil::GetStdGlobalVariablesInt(Variable::ShipTaskLevel) ||
      it.row.level < GameUtil::GetStdGlobalVariablesInt(Variable::ShipTaskStars))
    return false;
  for (const auto& [id, task] : Datas<ShipTasks>().WarShipTaskDatas)
    if (task->WarShipID == it.ship.StdWarshipID()) return true;
  return false;
}
bool CanTryDrive(const Ship& it) { return Datas<Warships>().CanTryDriveWarship(it.row.id); }

// One command with its condition. The test is a plain function pointer, so a lambda in the table
// can't capture anything and has to take all it needs from the ship.
struct Rule {
  ShipCommand command;
  bool forOthers;
  bool (*holds)(const Ship& it);
};
using namespace FunctionPreviewHelper;
using GameUtil::IsFunctionActive, GameUtil::IsFunctionGranted;
using enum ShipCommand;
// The first entry for a command decides, and a command without an entry is not offered. Raise has
// two cases: an owned ship with rank_max 10 has it at rank 7 but not at 10, while one that isn't
// owned has it only below six stars.
constexpr Rule kRules[] = {
    {Raise, false,
     [](const Ship& it) { return it.IsOwned() ? int(it.ship.Rank()) != it.row.rank_max : it.row.level < kSixStars; }},
    {BattleList, false, [](const Ship& it) { return it.IsOwned() && IsFunctionActive(FunctionSwitch::BattleList); }},
    {ChangeWeapons, false, [](const Ship& it) { return it.IsOwned(); }},
    {Share, false, [](const Ship& it) { return it.IsFree(); }},
    {Loadouts, false, [](const Ship& it) { return it.IsFree() && IsFunctionGranted(FunctionSwitch::Loadouts); }},
    {BreakUp, false, [](const Ship& it) { return it.IsFree() && it.row.can_break == 1 && it.row.level < kSixStars; }},
    {Increase, false,
     [](const Ship& it) {
       // Needs the last rank, where Raise has just ended for an owned ship, so the two don't show
       // together.
       return it.IsOwned() && it.IsRank(it.row.rank_max) && it.row.ShipIncreaseID && GetIsFunctionUnlock(JiaGu) &&
              it.row.type != Ship_Type_Special;
     }},
    {Leap, false, [](const Ship& it) { return it.IsOwned(); }},
    {LeapLevels, false,
     [](const Ship& it) { return it.IsOwned() && GetIsFunctionUnlock(ShipZoom) && ShipAdvancement::HasZoom(it.ship); }},
    {Upgrade, false, [](const Ship& it) { return ShipAdvancement::HasShipyardFor(it.ship); }},
    {Tasks, false,
     [](const Ship& it) { return it.IsOwned() && IsFunctionActive(FunctionSwitch::ShipTasks) && HasTask(it); }},
    {SpecialDevice, false,
     [](const Ship& it) { return it.row.level == kSixStars && IsFunctionActive(FunctionSwitch::SpecialDevices); }},
    {ScoreRank, false, [](const Ship& it) { return it.IsFree() && it.IsRank(kLastRank) && it.row.level >= kSixStars; }},
    {Compare, true,
     [](const Ship& it) {
       // Reads the switch's row itself; a row that isn't found counts as switched off.
       const auto feature = FindMetaData<StdFunctionSwitch>(FunctionSwitch::ShipComparison);
       return feature && feature->active > 0 && it.row.type != Ship_Type_Special;
     }},
    {TryDrive, true, CanTryDrive},
    {ShipCommand::StarMap, true,
     [](const Ship& it) {
       // Not offered as long as she can be taken for a trial drive.
       return it.row.level >= kSixStars && !CanTryDrive(it) && GetIsFunctionUnlock(FunctionPreviewHelper::StarMap);
     }},
};
}

// On another player's ship a rule without forOthers fails before its test is run.
bool IsOffered(ShipCommand command, const AWarship& ship, bool isAnothers) {
  const auto row = ship.GetStdWarship();
  if (!row) return false;
  for (const Rule& rule : kRules)
    if (rule.command == command) return (rule.forOthers || !isAnothers) && rule.holds({ship, *row});
  return false;
}

std::string RaiseTextOf(const AWarship& ship) {
  const auto row = ship.GetStdWarship();
  // Comes before any use of the row, so an owned ship gets this key even if her row is not found.
  if (ship.Rank() > 0) return "ID_RankUp";
  const bool isResearched =
      row && !HaveType::IsGiven(row->have_type) && Datas<Player>().MilitaryRank() >= row->Roleinfo;
  // A ship that is bought can be researched at any military rank. Otherwise the rank must reach
  // Roleinfo and her type must not be a given one: with Roleinfo 5, rank 4 yields "ID_Check" and
  // rank 5 "ID_Research". Without a row it is "ID_Check".
  return row && (row->have_type == HaveType::Bought || isResearched) ? "ID_Research" : "ID_Check";
}
// Counts up to the first part at level 0. Levels 1, 1, 0, 1 give 2, and if none is at 0 the result
// is kParts, which is no valid part number.
int MissingPart(const AWarship& ship) {
  int part = 0;
  while (part < AWarship::kParts && ship.GetWarshipPartLv(part) > 0) ++part;
  return part;
}
// True at player levels below 3, for a researched ship that isn't owned yet. Without player data
// or a row it is false.
bool IsBuiltOfParts(const AWarship& ship) {
  constexpr int kBeginnersEnd = 3;   // the player's level
  const auto row = ship.GetStdWarship();
  const auto& role = Datas<Player>().PlayerInfo;
  return row && ship.Rank() == 0 && row->have_type == HaveType::Researched && role && int(role->Level) < kBeginnersEnd;
}
bool IsPartMissing(const AWarship& ship, int part) {
  return IsBuiltOfParts(ship) && RaiseTextOf(ship) == "ID_Research" && !ship.GetWarshipPartLv(part);
}
bool IsPriceShown(const AWarship& ship) {
  // The raise button must be there and must mean research, so an owned ship shows no price here.
  return IsOffered(ShipCommand::Raise, ship) && RaiseTextOf(ship) == "ID_Research" && !IsOnLoan(ship);
}
// The counterpart of IsFree, which wants a time_limit below 1. A ship without a row doesn't count
// as lent.
bool IsOnLoan(const AWarship& ship) { return ship.GetStdWarship() && ship.GetStdWarship()->time_limit >= 1; }
