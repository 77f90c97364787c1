// Works out bonuses from the rules.
#include "data/global/worldmap/escort_bonuses.h"

#include "core/text/numbers.h"
#include "data/global/crew/members.h"
#include "data/global/worldmap/sciences.h"
#include "data/tables/queries.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdSLGCommander.h"
#include "tables/StdSLGFetterBuff.h"
#include "tables/StdSLGNobilityRank.h"

// Turns table rows into lists of EscortProperty and picks single bonuses out of them. Commanders
// give up to four, scaled by a share that grows with the stage, and ranks of nobility up to ten.
// Lists are built anew at each call, except the one that CacluteEscortCommondertPropertyUpDateList
// stores in EscortBonuses. The lookup by ship and property alone reads that stored list, so it
// finds nothing until the list has been filled.
static int CountStages(const Row<StdSLGCommander>& commander) {   // stages that there aren't have marks below 0
  int stage = 10;
  while (stage > 0 && NumberedColumn(commander, "Mark", stage) < 0) --stage;
  return stage;
}
// Stages count from 0: stage 2 of 6 gives 3 / 6 = 0.5, and stage 5 the full 1. The cast keeps the
// division from being done in integers, and no stages give 0 instead of a division by zero.
static float ShareAt(int stage, int stages) { return stages > 0 ? GameUtil::Round(float(stage + 1) / stages, 2) : 0; }

static List<EscortProperty> BonusesOf(const Row<StdSLGCommander>& commander, int stage) {
  const float share = ShareAt(stage, CountStages(commander));
  List<EscortProperty> bonuses;
  for (int i = 1; i <= 4; ++i) {
    const int id = NumberedColumn(commander, "CampAdd", i);
    // An id of 0 is an empty slot. The same i picks the country and the ship type, so a skipped
    // slot doesn't shift the others.
    const auto buff = id ? GetMetaData<StdSLGFetterBuff>(id) : Row<StdSLGFetterBuff>();
    if (!buff) continue;
    bonuses.push_back({.country = NumberedColumn(commander, "Nationality", i),
                       .ship = NumberedColumn(commander, "ShipSpecies", i),
                       .propertyId = id,
                       .addEffect = buff->AddEffect,
                       .addEffectBuff = buff,
                       .prencet = share});
  }
  return bonuses;
}
List<EscortProperty> GlobalDatas::CacluteEscortCommondertProperty(std::uint32_t id) {
  if (id == 0) return {};
  const auto commander = GetMetaData<StdSLGCommander>(id);
  const auto owned = Datas<Members>().GetMemberProp(int(id));
  if (commander && owned) return BonusesOf(commander, owned->stage);
  // This is also reached when the commander has a row but the player doesn't own him.
  LogError(Data, "不是报错 - 表StdSLGCommander里没有这个指挥官id:{0}", id);
  return {};
}
List<EscortProperty> GlobalDatas::CacluteEscortCommondertProperty(std::uint32_t id, int stage) {
  // With the stage given, the player needn't own the commander.
  const auto commander = id ? GetMetaData<StdSLGCommander>(id) : Row<StdSLGCommander>();
  return commander ? BonusesOf(commander, stage) : List<EscortProperty>();
}
void GlobalDatas::CacluteEscortCommondertPropertyUpDateList(std::uint32_t id) {
  // An id of 0, or of a commander he doesn't own, empties the stored list.
  Datas<EscortBonuses>().mCommonderProperty = CacluteEscortCommondertProperty(id);
}

List<EscortProperty> GlobalDatas::CaclutePeerageInfoProperty(std::uint32_t rank) {
  const auto row = rank ? GetMetaData<StdSLGNobilityRank>(rank) : Row<StdSLGNobilityRank>();
  List<EscortProperty> bonuses;
  // Without a row the loop doesn't start, and the list stays empty.
  for (int i = 1; row && i <= 10; ++i) {
    const int id = NumberedColumn(row, "BuffAddition", i);
    const auto buff = id ? GetMetaData<StdSLGFetterBuff>(id) : Row<StdSLGFetterBuff>();
    if (!buff) continue;
    bonuses.push_back(
        {.country = -1, .ship = buff->AddType, .propertyId = id, .addEffect = buff->AddEffect, .addEffectBuff = buff});
  }
  return bonuses;
}
List<EscortProperty> GlobalDatas::GetScienceAndPolicyProperty() {
  List<EscortProperty> bonuses = Datas<CountrySciences>().CacluteSciencePolicy();
  // Sciences come first, then policies. Equal bonuses aren't merged.
  for (const EscortProperty& bonus : Datas<CountrySciences>().CaclutePolicyProperty()) bonuses.push_back(bonus);
  return bonuses;
}

static std::optional<EscortProperty> For(const List<EscortProperty>& bonuses, int shipType, int property) {
  for (const EscortProperty& bonus : bonuses)
    if (bonus.ship == shipType && bonus.addEffect == property) return bonus;
  return std::nullopt;
}
std::optional<EscortProperty> GlobalDatas::GetCommonderPropertyIdByShip(int shipType, int property) {
  return For(GetCommonderProperty(), shipType, property);
}
std::optional<EscortProperty> GlobalDatas::GetCommonderPropertyIdByShip(std::uint32_t id, int stage, int shipType,
                                                                        int property) {
  return For(CacluteEscortCommondertProperty(id, stage), shipType, property);
}
std::optional<EscortProperty> GlobalDatas::GetPeerageInfoPropertyIdByShip(std::uint32_t rank, int shipType,
                                                                          int property) {
  return For(CaclutePeerageInfoProperty(rank), shipType, property);
}
