// Which paints a list offers, and in which order.
#pragma once
#include "data/tables/meta_data.h"

struct StdPainting;

constexpr int kForAnyShip = 10;   // in PaintFilter::shipType
struct PaintFilter {
  int kind = 0;       // PaintType
  int shipType = 0;   // EWarShipType that it is made for; 0: all
  bool isOwned = false;
  bool takesInlays = false;
  int ship = 0;   // her own come first

  // One paint can take the looks of another, if he has both for ever: then one is chosen to be kept, and one for looks.
  enum Purpose { ToWear, ToKeep, ToLookLike } purpose = ToWear;
  int kept = 0;   // the one that changes; if it has changed already, it may have its own looks back
};
bool CanRestyle(int kind);   // the rules allow it for that PaintType
List<Row<StdPainting>> PaintsFor(const PaintFilter& filter);
List<int> ShipsOf(const StdPainting& paint);        // those that it is made for; none: any ship
List<int> NamedShipsOf(const StdPainting& paint);   // those of them that players are told
