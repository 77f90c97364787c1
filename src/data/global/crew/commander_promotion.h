// What a commander's next stage takes, and how likely it is. Stages below the highest one are won with a number of
// orders that the player chooses; the highest with a fixed list, and a chance that grows with each failure.
#pragma once
#include "data/global/items/cost.h"

struct StdCommanderStage;
struct StdMemberMarshalStage;
namespace PROTO_MEMBER {
struct TMemberProp;
}

class OrdinaryPromotion {
 public:
  explicit OrdinaryPromotion(const PROTO_MEMBER::TMemberProp& commander);
  explicit operator bool() const { return bool(mRow); }   // false: there is none
  int Item() const;                                       // also when there is none: what the last one took
  int Count(int steps) const;                             // so many steps more than the least that it takes
  bool IsOffered(int steps) const;
  int Rate(int steps) const;          // in per cent
  int Consolation(int steps) const;   // experience for a failure
  bool HasItems(int steps) const;

 private:
  Row<StdCommanderStage> mRow, mLast;
};

class MarshalPromotion {
 public:
  explicit MarshalPromotion(const PROTO_MEMBER::TMemberProp& commander);
  explicit operator bool() const { return bool(mRow); }
  List<CostItem> Items() const;
  float Rate() const;        // in per cent
  float CardBonus() const;   // that the member's card adds to it
  int Consolation() const;

 private:
  Row<StdMemberMarshalStage> mRow;
  int mFailures = 0;
};

bool IsHighestCommanderStage(const PROTO_MEMBER::TMemberProp& commander);
bool HasMemberCard();      // which makes promotions likelier
float MemberCardBonus();   // in per cent of the chance
