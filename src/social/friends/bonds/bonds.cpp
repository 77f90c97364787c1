// A row for each kind of bond.
#include "social/friends/bonds/bonds.h"

#include "core/text/colours.h"
#include "data/global/records.h"
#include "data/global/social/companions.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_COMPANION.h"
#include "tables/StdRelationshipClient.h"
#include "tables/StdRelationshipLevel.h"
#include "tables/StdRelationshipLimit.h"
using namespace PROTO_COMPANION;

// Looks up what sets each kind of bond apart, and works out its next goal and the texts of its
// effects. FindBond walks a constant table by relation type; the pointers it hands out stay valid
// because the table is static. Top reads the last level through the member pointer kept in the
// row, and GoalOf uses both to choose the level row to aim at.
constexpr Colour4 kRose = ColourOf(255, 115, 145);
static constexpr Bond kBonds[] = {
    {ERelationShip_Battle, "ID_Friend_Comrade", "ID_Friend_ComradeLevel", "ID_Friend_ComradeLevel",
     "ID_Comrade_Privilege", "anchor", "anchor", ColourOf(99, 192, 255), &StdRelationshipLimit::ComradeLimit},
    {ERelationShip_Companion, "ID_Friend_Fere", "ID_Fere_Level", "ID_Fere_Level_1", "ID_Fere_Privilege", "伴侣标识小",
     "伴侣标识da", kRose, &StdRelationshipLimit::partnerLimit1},
    {ERelationShip_Companion2, "ID_Friend_BestFriend", "ID_BestFriend_Level", "ID_BestFriend_Level_1",
     "ID_BestFriend_Privilege", "挚友标识小", "挚友标识da", kRose, &StdRelationshipLimit::partnerLimit2},
};

// One method serves each kind, as the row's member pointer picks the field in limits row 1.
// Without that row the top is 0.
int Bond::Top() const {
  const auto limits = GetMetaData<StdRelationshipLimit>(1);
  return limits ? (*limits).*limit : 0;
}
const Bond* FindBond(int type) {
  for (const Bond& bond : kBonds)
    if (bond.type == type) return &bond;
  return nullptr;
}
const Bond* FindBond(const Ref<CompanionUnit>& companion) {
  return companion ? FindBond(int(companion->unRelationType)) : nullptr;
}

Row<StdRelationshipLevel> GoalOf(const CompanionUnit& companion) {
  const Bond* bond = FindBond(int(companion.unRelationType));
  const int level = int(companion.unLevel);
  // With a top of 10, level 9 aims at 10 and level 10 stays at 10. A type without a bond keeps its
  // level too.
  return GetStdRelationShip(bond && level < bond->Top() ? level + 1 : level, int(companion.unRelationType));
}
List<std::string> EffectsOf(int type, int level) {
  List<std::string> texts;
  // A missing row gives an empty list, and empty keys are skipped so that they add no blank line.
  if (const auto row = GetStdRelationShipClient(type, level))
    for (const std::string& key : GetPropertyList<std::string>(row, "eachtext"))
      if (!key.empty()) texts.push_back(Localise(key));
  return texts;
}
