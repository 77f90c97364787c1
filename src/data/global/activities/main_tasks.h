// Questions about the main voyage: a chain of tasks in chapters (StdTaskMainLine), whose state the server keeps. Its
// screen, the lobby's marks and guides ask the same ones.
#pragma once
#include "data/tables/meta_data.h"

struct StdTaskMainLine;
struct StdTaskManage;

namespace MainTasks {
enum Kind { Ship = 1, Item, Function, Chapter };   // missionsType
// Complete: its prize waits, or the chapter can be opened
enum class State { Unknown, Running, Skipped, Complete, Rewarded };

using Stop = Row<StdTaskMainLine>;
List<Stop> Chain();   // in order
State StateOf(const StdTaskMainLine& node);
std::uint32_t ProgressOf(const StdTaskMainLine& node);   // as much as it asks for, once it is complete
bool IsSkipped(const StdTaskMainLine& node);             // also when it was completed since

struct Place {
  Stop current;                  // the task that the player is at; none: nothing is known yet
  Stop reward;                   // the first one before it whose prize waits
  List<std::uint32_t> missing;   // chapters that are due, but which the server hasn't sent
};
Place WhereIs(const List<Stop>& chain);
Stop NextPrize(const List<Stop>& chain, int order);   // the next great one after that place; none: there is no more
}
