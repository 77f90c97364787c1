// What the research tree lists: the ships of a type in sections, by how one gets them.
#pragma once
#include "data/global/store.h"

class AWarship;

enum class ShipSource { Common, Gold, Special, Activity, CastShip };
enum class ShaiXuan { All, HaveGet, HaveNoGet, CanTryDrive };

struct TreeFilter {
  ShaiXuan ownership = ShaiXuan::All;
  int stars = 0;            // 0: any
  bool isPromote = false;   // shows the six-star ships that these become, whatever their stars
};
struct TreeSection {
  ShipSource source;
  List<Ref<AWarship>> ships;
};
List<TreeSection> SectionsOf(int shipType, const TreeFilter& filter);   // EWarShipType; those that have ships

// How many of the six-star ships that a section leads to are the player's: "Six-star: 1/4".
std::string GetHaveSixShipStr(const List<Ref<AWarship>>& ships);

List<Ref<AWarship>> ShipsOfGroup(const List<int>& ids);   // those that rose to six stars as such
bool HasFinishedTask(const AWarship& ship);               // its reward waits
