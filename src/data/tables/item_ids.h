// Items that stand for what isn't one, by their numbers in StdItem_Stuff.
#pragma once

namespace ItemId {
enum : int {
  Gold = 2101,       // of a fleet: its silver
  Diamonds = 2102,   // of a fleet: its gold
  PaintPoints = 2103,
  ShopPoints = 2105,
  Fuel = 2106,
  VipExperience = 2107,
  Honour = 2108,
  RankedPoints = 2109,
  ShipTaskMoney = 2114,
  SuperDiamonds = 2115,
  BuildingMaterial = 2116,
  MallPoints = 2671,
  MallGrowth = 2672,
};
}
