// Finds maps and cards, and follows what the server has confirmed.
#include "data/global/ships/star_maps.h"

#include "core/text/dates.h"
#include "data/global/records.h"
#include "data/global/ships/star_cards.h"
#include "data/tables/feature_ids.h"
#include "data/tables/queries.h"
#include "messages/PROTO_STARMAP.h"
#include "tables/StdFunctionUnlock.h"
#include "tables/StdStarAtlas.h"
#include "tables/StdStarCardQuality.h"
#include "tables/StdStarCardSpecies.h"
#include "tables/StdStarCardsuits.h"
using namespace PROTO_STARMAP;

// Keeps maps, cards and draw counts, and applies changes to them one at a time. A laid card is
// held twice: in StarMapCardInfo, where its own record names its map and slot, and in the
// StarCardData of its map. Methods that change one side leave the other alone unless they write to
// both, as the lock does. The two checks read the map's list, while GetStarMapCardInfo reads the
// records. For draws, this getter stores an empty entry for a new way, which the count does not.
Ref<TStarCardLotteryInfo> StarMaps::GetStarCardLotteryInfo(int way) {
  Ref<TStarCardLotteryInfo>& info = StarMapPrayInfo[way];
  if (!info) info = TStarCardLotteryInfo{};
  return info;
}
std::uint32_t StarMaps::GetStarMapCardLotteryCount(int way) const {
  const auto info = ValueAt(StarMapPrayInfo, way);
  return info ? info->LotteryCnt : 0;
}

Ref<TStarMapData> StarMaps::GetStarMapData(std::uint32_t map) const { return ValueAt(StarMapInfo, map); }
// Replaces the whole record, its list of cards included.
void StarMaps::UpdateStarMapInfo(const Ref<TStarMapData>& map) { StarMapInfo[map->StarMapStdID] = map; }
void StarMaps::UpdateStarMapLevel(std::uint32_t id, std::uint32_t level) {
  if (const auto map = GetStarMapData(id)) map->StarMapLv = level;
}
std::uint32_t StarMaps::GetWarshipWearStarMapID(std::uint32_t ship) const {
  for (const auto& [id, map] : StarMapInfo)
    if (map->WarshipId.Contains(ship)) return id;
  return 0;
}

static List<Ref<TStarCardData>> CardsOf(const StarMaps& maps, std::uint32_t id) {
  const auto map = maps.GetStarMapData(id);
  // The list is a copy, but its Refs lead to the same cards. Changing a card through it works;
  // adding or removing has to go to map->StarCardData itself.
  return map ? map->StarCardData : List<Ref<TStarCardData>>();
}
void StarMaps::InlayStarMapInfoCard(std::uint32_t id, std::uint32_t slot) {
  const auto map = GetStarMapData(id);
  // Finds the card by the map and slot in its own record, so that record must be up to date before
  // this call, or nothing is laid.
  const auto card = GetStarMapCardInfo(id, slot);
  // The check by card id keeps a repeated call from adding the card twice.
  if (map && card && !CheckStarCardInlayInfoByStarMap(id, card->StarCardSId)) map->StarCardData.push_back(card);
}
void StarMaps::RemoveStarMapInfoCard(std::uint32_t id, std::uint32_t slot) {
  // Only the map's list shrinks. The card stays in StarMapCardInfo with the map and slot that its
  // record names.
  if (const auto map = GetStarMapData(id))
    std::erase_if(map->StarCardData, [=](const Ref<TStarCardData>& card) { return card->StarSlotId == slot; });
}
void StarMaps::UpdateStarMapInfoLock(const TSM_STARMAP_STARCARD_LOCK& data) {
  for (const auto& card : AllBy(CardsOf(*this, data.StarMapId), &TStarCardData::StarSlotId, data.StarSlotId))
    card->IsLock = data.IsLock;
  // The card in the map's list and the one in StarMapCardInfo can be separate objects, so both are
  // set.
  if (const auto own = GetStarMapCardInfo(data.StarMapId, data.StarSlotId)) own->IsLock = data.IsLock;
}
bool StarMaps::CheckStarCardInlayInfoByStarMap(std::uint32_t id, const std::string& card) const {
  return bool(FindBy(CardsOf(*this, id), &TStarCardData::StarCardSId, card));
}
bool StarMaps::CheckStarMapAllegationInlayInfoByStarMap(std::uint32_t id, std::uint32_t slot) const {
  return bool(FindBy(CardsOf(*this, id), &TStarCardData::StarSlotId, slot));
}

void StarMaps::UpdateStarMapCardInfo(const Ref<TStarCardData>& card) { StarMapCardInfo[card->StarCardSId] = card; }
void StarMaps::UpdateStarMapCardRedentries(const List<Ref<TStarCardData>>& cards) {
  for (const auto& card : cards)
    if (const auto own = ValueAt(StarMapCardInfo, card->StarCardSId)) own->CardRedRim = card->CardRedRim;
}
void StarMaps::UpdateNewCardSign(const std::string& card) {
  if (!NewCardSign.Contains(card)) NewCardSign.push_back(card);
}
Ref<TStarCardData> StarMaps::GetStarMapCardInfo(std::uint32_t map, std::uint32_t slot) const {
  // The key is StarCardSId, so finding a card by place means going through the cards.
  for (const auto& [id, card] : StarMapCardInfo)
    if (card->StarMapId == map && card->StarSlotId == slot) return card;
  return nullptr;
}

// A main card belongs to one map, an auxiliary one to those of its element.
static bool Suits(const StdStarCardSpecies& species, const Row<StdStarAtlas>& map, std::uint32_t mapId) {
  // Only auxiliary cards need the map's row; without it they fit nowhere. Scattered cards fall to
  // the default and fit any map.
  switch (species.speciesId) {
    case StarCard::Auxiliary: return map && species.supStarSpecies == map->starAtlasType;
    case StarCard::Main: return species.starAtlasId == int(mapId);
    default: return true;
  }
}
List<Ref<TStarCardData>> StarMaps::GetStarMapCards(std::uint32_t mapId, std::uint32_t type,
                                                   const List<int>& suits) const {
  const auto map = GetMetaData<StdStarAtlas>(mapId);
  List<Ref<TStarCardData>> found;
  for (const auto& [id, card] : StarMapCardInfo) {
    const auto species = GetMetaData<StdStarCardSpecies>(card->CardType);
    const auto suit = GetMetaData<StdStarCardsuits>(card->CardSuit);
    // StarMapId 0 marks a free card. The null tests stand first because the rest of the line and
    // the next one read the rows.
    if (!species || !suit || card->StarMapId != 0 || species->speciesId != int(type)) continue;
    // An empty list of suits matches no card; it doesn't mean all suits.
    if (suits.Contains(suit->cardSuitsId) && Suits(*species, map, mapId)) found.push_back(card);
  }
  return found;
}

std::string GlobalDatas::GetStarCardInlayMainIcon(int type) {
  // Maps can share a type; the first row found gives the icon.
  const auto map = FirstRow(&StdStarAtlas::starAtlasType, type);
  return map ? map->starCardInlayMainIcon : "";
}

std::string StarMapName() {
  const auto feature = FindMetaData<StdFunctionUnlock>(FunctionPreviewHelper::StarMap);
  return feature ? ToText(feature->funcName) : Localise("ID_Pet_StarAtlasName");
}
