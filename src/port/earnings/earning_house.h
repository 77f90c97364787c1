// Three buildings earn by themselves: gold, building material and propellant. This is all that differs.
#pragma once
#include <string>

struct EarningHouse {
  int buildingId;
  const char *title, *waits, *taken;   // keys: of the building, above what was collected, and of the toast, if
                                       // the storage has none of its own
  const char* speed;                   // key, with what comes in an hour
  int (*outputAt)(int level);
  int (*goods)();   // item that stands for what it earns
  const char* sound;
  const char* flightTarget;   // node of the dialog; none: it doesn't fly
};
const EarningHouse& EarningHouseOf(int buildingId);
