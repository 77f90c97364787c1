// Which paints a list offers, and in which order.
#pragma once
#include "data/tables/meta_data.h"

struct StdPainting;

constexpr int kForAnyShip = 10;   // in PaintFilter::shipType
struct PaintFilter {
  int kind = 0;       // PaintType
  int shipType = 0;   // EWarShipType that it is made for; 0: all
  bool isOwned = false;
  int ship = 0;   // her own come first
};
List<Row<StdPainting>> PaintsFor(const PaintFilter& filter);
List<int> ShipsOf(const StdPainting& paint);   // those that it is made for; none: any ship
