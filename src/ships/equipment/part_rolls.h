// Rolls a part's properties anew (reform), or only their values (refine): once, or up to ten times in a row. What is
// locked stays as it is, and good things that aren't are asked about first.
#pragma once
#include <set>

#include "data/global/items/part_places.h"
#include "data/global/items/part_properties.h"

class PartRolls : public Tracked {
 public:
  enum Kind { Reform, Refine };
  void Begin(const PartPlace& place, Kind kind);   // with nothing locked, except by the server

  bool IsTen() const { return mIsTen[mKind]; }
  void SwitchTen();                     // or tells why not
  int target = ShipUnitsUtil::Purple;   // a run of refines ends with such a property
  Cost CostOfNext() const;
  Cost InsteadOfMaterial() const;   // that is short; unknown: it isn't

  bool IsRolled(int property) const;   // properties go by their place; a reform changes some only
  bool IsLocked(int property) const;
  void ToggleLock(int property);   // or tells why not: one stays open
  int CountOpen() const;           // that a roll would change

  void Roll();
  void RollTen();               // by one request
  void Continue(bool isGood);   // the server has answered
  void End() { mLeft = 0; }
  void OnRefused();

 private:
  using Part = PROTO_EXTRAPART::ExtraPartUnit;
  int CountLocks() const;
  int PriceInstead() const;   // of the next roll; 0: it takes material
  bool HasReached(int quality) const;
  void NoteWishes();
  bool HoldsWish() const;   // that came true, and the next roll would change
  void AskAndStart();
  void Start();
  void Send();

  PartPlace mPlace;
  Kind mKind = Reform;
  bool mIsTen[2] = {};
  std::set<int> mLocks;                   // of refines; the server keeps those of reforms
  std::set<int> mAsked;                   // locks of reforms that are on their way: to be set, or opened
  Ref<Part> mAskedOf;                     // each answer brings a new record, and ends them
  int mLeft = 0;                          // of the run
  int mPriceInstead = 0;                  // as he has read it when the run began
  bool mIsMany = false;                   // the server itself goes on
  std::multiset<std::uint32_t> mWanted;   // properties that the reform was to bring, some of them several times
  std::set<std::string> mWon;             // those that it has brought
};
std::string NameOfTarget(int quality);   // "Violet or better", in its colour
