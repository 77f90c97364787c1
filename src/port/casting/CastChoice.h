// What goes into a system of a great ship at once: how many pieces of each material. They go in whole units, and no
// more of them than the system still needs.
#pragma once
#include "data/global/ships/casting.h"

struct StdCastitem;
struct StdCastsys;
namespace PROTO_SOCIAL_CASTSHIP {
struct TCastitem;
}

class CastChoice {
 public:
  CastChoice() = default;
  // `state`: how far the system is; none: nobody has begun. A helper gives to another captain's ship.
  CastChoice(const Row<StdCastsys>& system, const Ref<PROTO_SOCIAL_CASTSHIP::TCastsys>& state, bool isHelper);

  void Choose(const StdCastitem& item, int count);   // as many of these as fit
  void Clear() { mChosen.clear(); }
  int CountOf(int itemId) const;
  int UnitValue(const StdCastitem& item) const;   // what one unit adds: less while helpers are tired

  int Now() const;   // what the system holds, with what is chosen
  int Target() const { return mTarget; }
  int Value() const;                                      // of all that is chosen
  int PaidPieces() const;                                 // for diamonds
  List<PROTO_SOCIAL_CASTSHIP::TCastitem> Items() const;   // in the order in which they were chosen

 private:
  struct Chosen {
    Row<StdCastitem> item;
    int count;
  };
  int ValueOf(const Chosen& chosen) const;
  int Needed(int exceptItem) const;

  List<Chosen> mChosen;
  int mHeld = 0, mTarget = 0;   // what the bar shows: of the whole, or of the helpers' share
  int mLeft = 0;                // that may still come in
  int mWorth = 10'000;          // of a material, in ten-thousandths
};

int HeldOf(const StdCastitem& item);   // pieces, or money
