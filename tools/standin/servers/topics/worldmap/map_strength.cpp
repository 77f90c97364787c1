// How strong a team is on the world map: the stars of its ships, raised by all that adds to what they can do.
#include "data/tables/queries.h"
#include "tables/StdSLGCommander.h"
#include "tables/StdSLGFetterBuff.h"
#include "tables/StdSLGNobilityRank.h"
#include "tables/StdSLGWarship.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/worldmap/map_fights.h"

namespace standin {
namespace {
struct Bonus {
  Row<StdSLGFetterBuff> row;
  float share;   // of it, that counts at the commander's stage
};
}
static List<Bonus> BonusesOf(const TFightRole& fighter, const List<int>& more) {
  List<Bonus> all;
  const auto add = [&](int id, float share) {
    const auto row = id > 0 ? FindMetaData<StdSLGFetterBuff>(id) : Row<StdSLGFetterBuff>();
    if (row) all.push_back({row, share});
  };
  if (const auto leader = FindMetaData<StdSLGCommander>(int(fighter.CommanderStdID))) {
    int stages = 10;   // those that there aren't have marks below 0
    while (stages > 1 && NumberedColumn(leader, "Mark", stages) < 0) --stages;
    const float share = std::min(float(fighter.CommanderRank + 1) / float(stages), 1.f);
    for (int i = 1; i <= 4; ++i) add(NumberedColumn(leader, "CampAdd", i), share);
  }
  if (const auto title = FindMetaData<StdSLGNobilityRank>(int(fighter.PeerageID)))
    for (int i = 1; i <= 10; ++i) add(NumberedColumn(title, "BuffAddition", i), 1);
  for (const int id : more) add(id, 1);
  return all;
}

static bool IsFor(const StdSLGFetterBuff& bonus, const StdSLGWarship& ship, int type) {
  constexpr int kAllTypes = 6, kCountries = 20;   // the world map calls the first country 21
  return (bonus.AddType == 0 || bonus.AddType == kAllTypes || bonus.AddType == type) &&
         (bonus.CountryID == 0 || bonus.CountryID % kCountries == ship.CountryID);
}
// By how much her properties grow together. Her attack and strength count most.
static float GrowthOf(const Row<StdSLGWarship>& ship, const List<Bonus>& bonuses) {
  constexpr int kProperties = 8, kShares = 2;   // EffectType: ten-thousandths of her own value, else points
  const auto row = FindMetaData<StdWarship>(ship->id);
  float growth = 1;
  for (int n = 1; row && n <= kProperties; ++n) {
    const float own = GetProperty(ship, Format("Value_{0}", n)).Get<float>(), weight = n <= 2 ? 1 : 0.2f;
    for (const auto& [bonus, share] : bonuses)
      if (own > 0 && bonus->AddEffect == NumberedColumn(ship, "Attribute_", n) && IsFor(*bonus, *ship, row->type))
        growth += weight * share * float(bonus->AddValue) / (bonus->EffectType == kShares ? 10000 : own);
  }
  return growth;
}
int StrengthOf(const TFightRole& fighter, const List<int>& more) {
  constexpr float kStar = 100;
  const auto bonuses = BonusesOf(fighter, more);
  float strength = 0;
  for (const auto& unit : fighter.FightUnits)
    if (const auto ship = FindMetaData<StdSLGWarship>(int(unit->ID)))
      strength += kStar * float(ship->Star) * GrowthOf(ship, bonuses);
  return int(strength);
}
}
