// What the rules say of battles against the computer: rows of StdGlobalPVE. Up to three of them, of growing difficulty,
// stand together in a row of StdGlobalTypeAll.
#pragma once
#include "data/tables/meta_data.h"

struct StdGlobalPVE;
struct StdGlobalTypeAll;

enum OperationType { kRaids = 1, kWaves, kDefences, kTrials = 5, kFestival, kLeaderOfTheWeek, kSealedCharts, kMasters };

struct OperationLevel {
  std::string name;
  int battle = 0;   // of StdGlobalPVE; 0: there is none on this level
};
List<OperationLevel> LevelsToChoose(const StdGlobalPVE& battle);   // none when there is nothing to choose
List<std::string> NamesOf(const List<OperationLevel>& levels);
int PlaceAmong(const List<OperationLevel>& levels, int battle);   // -1: it isn't there

Row<StdGlobalPVE> OperationOf(std::uint32_t id);              // none: there is no such battle
List<Row<StdGlobalTypeAll>> FamiliesOf(int type);             // in the order in which they are shown
Row<StdGlobalTypeAll> FamilyOf(const StdGlobalPVE& battle);   // none: it stands alone
List<int> LevelsOf(const StdGlobalTypeAll& family);           // ids of StdGlobalPVE, the easiest first
std::string WhyLocked(const StdGlobalPVE& battle);            // empty: it can be fought
bool CanGatherFor(const StdGlobalPVE& battle);                // a team; also for one that is closed for a while
std::string HotHoursToday();                                  // "10:00-12:00 19:00-22:00"
