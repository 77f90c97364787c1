// Reads the rules of refits.
#include "data/global/ships/weapon_refits.h"

#include <cmath>

#include "core/text/numbers.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/weapons.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdPropShow.h"
#include "tables/StdTap.h"
#include "tables/StdWeapon.h"
#include "tables/StdWeaponChange.h"
#include "tables/StdWeaponChangeProp.h"
using PROTO_WEAPON::TChangeProp;
using Rule = Row<StdWeaponChangeProp>;

// Scores, orders and describes the properties that refits give to weapons. A property that a
// weapon has goes through RuleOf, and one without a usable rule adds no points, sorts last and
// gets an empty line. RefitBookOf goes the other way: from the weapon's RefitRulesOf to the whole
// library of rules that it can draw from. Points stay at kRefitScore times the score that is
// shown, and are divided only when a score is read.
static Rule RuleOf(const TChangeProp& property) {   // none, too, when it can't be named
  const Rule rule = FindMetaData<StdWeaponChangeProp>(int(property.StdID));
  return rule && FindMetaData<StdPropShow>(rule->PropID) ? rule : Rule();
}

// Scores: the best value of a property counts as much as the rules give for its kind.

static float WeightOf(const StdWeaponChangeProp& rule) {
  constexpr int kRare = 20104, kPlain = 20004;
  const auto row = FindMetaData<StdTap>(rule.RareProp == 1 ? kRare : kPlain);
  // A kind without its row weighs 0, so its properties add no points.
  return row ? row->value : 0;
}
static int PointsOf(const StdWeaponChangeProp& rule, float value) {
  const int best = int(rule.Max);
  // With Max 50, a weight of 20 and a value of 25: 25 * 10000 / 50 is 5000, times 20 is 100000
  // points, a score of 10. A best of 0 gives no points instead of a division by zero.
  return best ? int(std::floor(WeightOf(rule) * float(std::int64_t(double(value) * kRefitScore) / best))) : 0;
}
int RefitPointsOf(const RefitProperties& properties) {
  int points = 0;
  for (const auto& property : properties)
    if (const Rule rule = RuleOf(*property)) points += PointsOf(*rule, float(property->Value));
  return points;
}
// Divided once, after adding up: two properties of 6000 points each make 12000 and score 1, while
// dividing each first would give 0.
int ScoreOfRefit(const AWeapon& weapon) { return RefitPointsOf(weapon.Weapon->ChangeProps) / kRefitScore; }

bool IsRare(const TChangeProp& property) {
  const Rule rule = RuleOf(property);
  return rule && rule->RareProp == 1;
}
RefitProperties RareFirst(RefitProperties properties) {
  // The missing rule has to be tested first, because IsRare answers false for it too and would
  // place it among the plain ones.
  const auto placeOf = [](const TChangeProp& property) { return !RuleOf(property) ? 2 : IsRare(property) ? 0 : 1; };
  Sort(properties, [&](const auto& a, const auto& b) { return placeOf(*a) < placeOf(*b); });
  return properties;
}

// Texts

constexpr Colour4 kRareColour = ColourOf(0xfc, 0xda, 0x88), kPlainColour = ColourOf(0xdd, 0xf1, 0xfb);
static RefitLine LineOf(const StdWeaponChangeProp& rule) {
  const auto shown = FindMetaData<StdPropShow>(rule.PropID);
  const bool isRare = rule.RareProp == 1;
  return {.name = Format("{0}{1}", rule.RepeatMaxNum == 1 ? Localise("ID_WeaponChangeRepeatMaxNum") : "",
                         shown ? ToText(shown->Name) : ""),
          .isRare = isRare,
          .colour = isRare ? kRareColour : kPlainColour};
}
static std::string ValueText(const StdWeaponChangeProp& rule, float value) {
  return Format("{0}{1}", GameUtil::PropShownValue(rule.PropID, value), GameUtil::PropUnit(rule.PropID));
}
RefitLine RefitLineOf(const TChangeProp& property) {
  // Tested before the rule is looked up, since a property without a rule would come back as an
  // empty line.
  if (!property.StdID)   // a place that is still to be rolled
    return {.name = "xxxxxxxxx", .value = "xxx", .isRare = true, .colour = kPlainColour};
  const Rule rule = RuleOf(property);
  if (!rule) return {};
  const float value = float(property.Value), range = rule->Max - rule->Min;
  RefitLine line = LineOf(*rule);
  line.value = ValueText(*rule, value);
  // Where the value lies between the rule's ends: 30 in a range from 10 to 50 gives 0.5. Values
  // outside are held to 0 or 1, and a range without width gives 0.
  line.share = range > 0 ? std::clamp((value - rule->Min) / range, 0.f, 1.f) : 0;
  return line;
}
List<RefitLine> RefitBookOf(const AWeapon& weapon) {
  const auto rules = RefitRulesOf(weapon);
  // A weapon that can't be refitted gets no rows, and so an empty book.
  List<Rule> rows = rules ? RowsWhere(&StdWeaponChangeProp::PropLibraryID, rules->AttributeWareID) : List<Rule>();
  Sort(rows, [](const Rule& a, const Rule& b) { return a->RareProp > b->RareProp; });
  List<RefitLine> lines;
  for (const Rule& rule : rows) {
    lines.push_back(LineOf(*rule));
    lines.back().value = Format("{0}~{1}", ValueText(*rule, rule->Min), ValueText(*rule, rule->Max));
    // The upper end is the weight itself, as Max earns all of it. With Min 10, Max 50 and a weight
    // of 20, the lower end is 40000 points or 4, so the range runs from 4 to 20.
    lines.back().score = Format("{0}~{1}", PointsOf(*rule, rule->Min) / kRefitScore, WeightOf(*rule));
  }
  return lines;
}

Row<StdWeaponChange> RefitRulesOf(const AWeapon& weapon) {
  const auto row = weapon.GetStdWeapon();
  // The rules hang on the type of ship and the type of weapon, so weapons that share both share
  // their rules.
  return row ? GlobalDatas::GetStdWeaponChange(row->WarshipType1, row->Type) : Row<StdWeaponChange>();
}
