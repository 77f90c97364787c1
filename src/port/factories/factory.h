// The arsenal and the shipyard make things in the same way. This is all that differs.
#pragma once
#include <functional>

#include "engine/lang.h"

struct Product {   // a row of StdNPArsenal or of StdNPShipyard
  std::uint32_t id = 0;
  int ItemId = 0, sort = 0, UnLockLeve = 0, class_1 = 0, class_2 = 0, BuildTime = 0, moneytype = 0, moneynum = 0;
  List<int> most;   // at once, from the building's first level on

  int MaxCount(int buildingLevel) const;
};

struct Factory {
  struct Kind {         // class_1, from 1 on
    int function = 0;   // that opens it
    const char* name;
    List<const char*> groups;   // class_2, from 1 on
    const char* otherGroups;
  };
  int buildingId = 0, workType = 0;
  List<Kind> kinds;
  std::function<List<Product>()> products;
  void (*produce)(std::uint32_t product, std::uint32_t count);
  void (*cancel)(const std::string& work, std::uint32_t product);
  void (*claim)(const std::string& work, std::uint32_t product);
};
const Factory& FactoryOf(int buildingId);
