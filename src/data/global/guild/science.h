// The sciences of a guild: how far it is with one, and what that brings.
#pragma once
#include <string>

#include "engine/lang.h"

struct StdFleetScience;

struct ScienceState {
  Row<StdFleetScience> row;   // none: the rules lack it
  bool isKnown = false;       // the guild works on it
  int level = 0;
  std::int64_t exp = 0, needed = 0;   // for the next level; needed 0: there is none
  int missingGuildLevel = 0;          // that the next one asks for; 0: nothing stands in its way
};
ScienceState GetScienceState(int id);
enum class ScienceWords { Row, Page };   // the list of sciences says it at length
std::string GetScienceEffect(const ScienceState& science, ScienceWords words);
bool AreSciencesOpen();   // for a guild of this level

// One of the ways to bring a guild, or a science of it, on.
struct Donation {
  int type = 0;                        // EDonateTYpe; 0: there is no such way
  int what = 0;                        // the item or currency
  int step = 1, points = 0, exp = 0;   // for each step
  int list = 0;                        // of the rules, for the servers
};
struct DonationChoice {
  Donation first, second;   // the second takes the place of the first if the player wants
};
List<DonationChoice> DonationsFor(int science);   // 0: for the guild's level
std::int64_t GetHeldFor(const Donation& donation);
bool MayUse(const Donation& donation);   // the guild's own money is for some posts only
