// What refits give to weapons of six stars: how their properties read, how good they are.
#pragma once
#include "core/text/colours.h"
#include "data/tables/meta_data.h"

class AWeapon;
struct StdWeaponChange;
namespace PROTO_WEAPON {
struct TChangeProp;
}

using RefitProperties = List<Ref<PROTO_WEAPON::TChangeProp>>;

struct RefitLine {
  std::string name, value, score;   // score: only in the book
  float share = 0;                  // of the best that it could be
  bool isRare = false;
  Colour4 colour;
};
RefitLine RefitLineOf(const PROTO_WEAPON::TChangeProp& property);   // empty when the rules don't know it
List<RefitLine> RefitBookOf(const AWeapon& weapon);                 // all that it can get, as ranges; rare ones first

bool IsRare(const PROTO_WEAPON::TChangeProp& property);
RefitProperties RareFirst(RefitProperties properties);
constexpr int kRefitScore = 10000;   // points that make one of the score that players read
int RefitPointsOf(const RefitProperties& properties);
int ScoreOfRefit(const AWeapon& weapon);

Row<StdWeaponChange> RefitRulesOf(const AWeapon& weapon);   // none: it can't be refitted
