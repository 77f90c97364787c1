// Skills that are found in a battle of all against all: a few to use, a few that help by themselves.
#pragma once
#include "data/tables/meta_data.h"
#include "engine/lang.h"

class ShipController;
class SkillBase;

namespace RoyaleSkills {
constexpr std::size_t kOfEachKind = 4;
struct Held {
  List<int> active, passive;   // ids of found ones
  std::size_t onBar = 0;       // places there that are taken: learnt ones stand there, too
  std::size_t PlacesTaken(bool isPassive) const { return isPassive ? passive.size() : onBar; }
};
Held HeldBy(ShipController& ship);   // but for the bar
bool IsPassive(const SkillBase& skill);
int FirstSlot(int weaponGroups);   // of those to use, on the bar: behind the weapons

List<std::uint32_t> WorthTaking(const List<std::uint32_t>& offered, const Held& held);   // without being asked
const char* WhyNot(std::uint32_t skill, const Held& held);   // a text's key; none: he may take it
}
