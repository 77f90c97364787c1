// The two camps, from left to right, and what the player sees of them.
#pragma once
#include "data/global/matches/camp_fight.h"

namespace PROTO_CAMP_FIGHT {
struct TCampData;
}

struct Camp {
  std::uint32_t id;
  int name, shortName;   // rows of StdCampText
};
inline constexpr Camp kCamps[] = {{2, 2, 4}, {1, 3, 5}};   // blue, red

std::string CampText(int row);
Ref<PROTO_CAMP_FIGHT::TCampData> CampNow(std::uint32_t id);   // none: the servers haven't told
bool HasJoinedCamp();
List<Ref<CampFight::Task>> CampTasks(bool inBattle);   // of his camp; none before he has joined
