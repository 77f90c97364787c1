// Works out star cards, their maps and the prayers for them.
#include "data/global/ships/star_cards.h"

#include "data/global/items/storage.h"
#include "data/global/player/bonus_texts.h"
#include "data/prices/draws.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_STARMAP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdStarAtlas.h"
#include "tables/StdStarAtlasLevelUp.h"
#include "tables/StdStarAtlasProgram.h"
#include "tables/StdStarCardPray.h"
#include "tables/StdStarCardQuality.h"
#include "tables/StdStarCardRedEntries.h"
#include "tables/StdStarCardSpecies.h"
#include "tables/StdStarCardUpgrade.h"
#include "tables/StdStarCardsuits.h"
using PROTO_STARMAP::TStarCardData;

// Cards

StarCard::StarCard(const TStarCardData& card) : level(int(card.Level)) {
  // The card's record holds row ids; the rows turn them into the numbers of the enums. An unknown
  // CardType leaves kind, map and element at 0 together, while quality and suit are looked up
  // separately and can still be known.
  if (const auto species = FindMetaData<StdStarCardSpecies>(card.CardType)) {
    kind = species->speciesId;
    map = species->starAtlasId;
    element = species->supStarSpecies;
  }
  if (const auto row = FindMetaData<StdStarCardQuality>(card.CardQuality)) quality = row->cardQualityID;
  if (const auto row = FindMetaData<StdStarCardsuits>(card.CardSuit)) suit = row->cardSuitsId;
}

std::string StarCard::Picture() const {
  if (kind == Scattered) return "ScatteredStar";
  if (kind == Auxiliary) return GetStarCardInlayMainIcon(element);
  // A card of unknown kind asks for map 0 here and gets an empty picture unless the table has such
  // a row. Name does the same.
  const auto atlas = FindMetaData<StdStarAtlas>(kind == Main ? map : 0);
  return atlas ? atlas->starCardIcon : "";
}
std::string StarCard::Name() const {
  if (kind == Scattered) return Localise("ID_StarCardBag_SpeciesOther");
  if (kind == Auxiliary) return StarElementName(element);
  const auto atlas = FindMetaData<StdStarAtlas>(kind == Main ? map : 0);
  return atlas ? ToText(atlas->starAtlasName) : "";
}

std::string StarElementName(int element) {
  constexpr const char* kNames[]{"ID_StarCardBag_SpeciesWind",  "ID_StarCardBag_SpeciesFire",
                                 "ID_StarCardBag_SpeciesWater", "ID_StarCardBag_SpeciesEarth",
                                 "ID_PlutoAstrology",           "ID_AuxiliaryStarUranus",
                                 "ID_AuxiliaryStarSea"};
  // Elements count from 1 and the array from 0: element 2 reads kNames[1], the fire name. From 8
  // on, the name comes from the first map of that type.
  if (element >= 1 && element <= int(std::size(kNames))) return Localise(kNames[element - 1]);
  const auto atlas = FirstRow(&StdStarAtlas::starAtlasType, element);
  // 0 means no element, so it gets no name even if a map has type 0.
  return element && atlas ? ToText(atlas->starAtlasName) : "";
}

// Sorts by what is worked out once for each card.
template <class KeyOf>
static StarCards InOrderOf(const StarCards& cards, KeyOf keyOf) {
  using Key = decltype(keyOf(StarCard()));
  List<std::pair<Key, Ref<TStarCardData>>> keyed;
  // Building a StarCard takes several table lookups, so it is done once for each card and not in
  // each comparison.
  for (const auto& card : cards) keyed.push_back({keyOf(StarCard(*card)), card});
  // Compares the keys alone, and cards with equal keys keep the order they came in.
  std::stable_sort(keyed.begin(), keyed.end(), [](auto& a, auto& b) { return a.first < b.first; });
  StarCards sorted;
  for (auto& [key, card] : keyed) sorted.push_back(card);
  return sorted;
}
StarCards SortedStarCards(StarCards cards) {
  // Negated for descending order: level 2 with quality 1 gives (-2, -1, ...) and comes before
  // level 1 with quality 4, (-1, -4, ...).
  return InOrderOf(cards, [](const StarCard& card) { return std::tuple(-card.level, -card.quality, -card.suit); });
}

StarCards AllStarCards() {
  const auto& maps = Datas<StarMaps>();
  StarCards all;
  for (const auto& [id, card] : maps.StarMapCardInfo) all.push_back(card);
  // Sorted before the split, so that each group below inherits the order and needs no sort of its
  // own.
  all = SortedStarCards(all);
  const auto groupOf = [&](const Ref<TStarCardData>& card) {
    // The sign is tested first, so a new card leads the list even if it already lies in a map.
    return maps.NewCardSign.Contains(card->StarCardSId) ? 0 : card->StarMapId == 0 ? 1 : 2;
  };
  StarCards groups[3];
  for (const auto& card : all) groups[groupOf(card)].push_back(card);
  StarCards shown;
  for (const StarCards& group : groups) shown.insert(shown.end(), group.begin(), group.end());
  return shown;
}

static bool HasEntry(const TStarCardData& card, const StdStarCardRedEntries& wanted) {
  return std::any_of(card.CardRedRim.begin(), card.CardRedRim.end(), [&](std::uint32_t id) {
    const auto entry = FindMetaData<StdStarCardRedEntries>(int(id));
    // Entries match by property and number, so two different ids can count as the same red line.
    return entry && entry->cardSuitsProperty1 == wanted.cardSuitsProperty1 &&
           entry->cardSuitsPropertyNum1 == wanted.cardSuitsPropertyNum1;
  });
}
bool AreSameForMerging(const TStarCardData& one, const TStarCardData& other) {
  const StarCard a(one), b(other);
  if (a.element != b.element || a.quality != b.quality || a.suit != b.suit || a.level != b.level) return false;
  if (one.CardRedRim.size() != other.CardRedRim.size()) return false;
  return std::all_of(one.CardRedRim.begin(), one.CardRedRim.end(), [&](std::uint32_t id) {
    const auto entry = FindMetaData<StdStarCardRedEntries>(int(id));
    // An id without a row is passed over and doesn't keep the cards from merging.
    return !entry || HasEntry(other, *entry);
  });
}

MergeStep NextMerge(const TStarCardData& card) {
  const auto row = GameUtil::GetSynthesisStdStarUpgrade(card);
  // The row holds both steps side by side: the first columns lead from level 0 to 1, the second
  // from 1 to 2. A card at level 2 or above, or one without a row, falls through to the empty
  // step.
  if (row && card.Level == 0) return {row->CardNum1, row->CurrencyType1, row->CurrencyNum1};
  if (row && card.Level == 1) return {row->CardNum2, row->CurrencyType2, row->CurrencyNum2};
  return {};
}

// Maps

List<Row<StdStarAtlas>> EveryStarMap() { return SortedBy(&StdStarAtlas::id, EveryRow<StdStarAtlas>()); }
List<Row<StdStarAtlasProgram>> PlacesOfStarMap(std::uint32_t mapId) {
  const auto map = FindMetaData<StdStarAtlas>(mapId);
  if (!map) return {};
  // Places belong to a program that the map names, so maps with the same program share the same
  // places and ids.
  return SortedBy(&StdStarAtlasProgram::id, RowsWhere(&StdStarAtlasProgram::starAtlasSlotProgm, map->starAtlasProgram));
}
Ref<TStarCardData> CardInPlace(std::uint32_t mapId, std::uint32_t place) {
  const auto& maps = Datas<StarMaps>();
  // Two sources are used: the map's own list says whether the place is taken, but the card comes
  // from the list of all cards. If only the first has it, the result is still null.
  return maps.CheckStarMapAllegationInlayInfoByStarMap(mapId, place) ? maps.GetStarMapCardInfo(mapId, place) : nullptr;
}

List<InlaidCard> PlanInlay(std::uint32_t mapId, int kind, const List<int>& suits) {
  const auto& maps = Datas<StarMaps>();
  // The best quality goes first; within one quality the lowest suit number does, unlike in
  // SortedStarCards.
  const StarCards cards = InOrderOf(maps.GetStarMapCards(mapId, std::uint32_t(kind), suits),
                                    [](const StarCard& card) { return std::tuple(-card.quality, card.suit); });
  List<InlaidCard> plan;
  for (const auto& place : PlacesOfStarMap(mapId)) {
    const bool isFree =
        place->slotType == kind && !maps.CheckStarMapAllegationInlayInfoByStarMap(mapId, std::uint32_t(place->id));
    // The size of the plan is also the index of the next card. With places 1, 2 and 3, of which 2
    // is taken, and cards A and B, the plan is 1 with A and 3 with B. When the cards run out, the
    // remaining places are left out. The maps themselves stay unchanged.
    if (isFree && plan.size() < cards.size()) plan.push_back({std::uint32_t(place->id), cards[plan.size()]});
  }
  return plan;
}

List<StarMapGain> GainsOfStarCards(const StarCards& cards) {
  List<StarMapGain> gains;
  for (const auto& data : cards)
    for (const auto& gain : GameUtil::GetStarCardGains(*data)) {
      const StarCard card(*data);
      // Sums are kept for each pair of kind and property, so a property that both main and
      // auxiliary cards give has two entries.
      const auto known = std::find_if(gains.begin(), gains.end(), [&](const StarMapGain& other) {
        return other.kind == card.kind && other.property == gain.property;
      });
      const auto suit = FindMetaData<StdStarCardsuits>(data->CardSuit);
      // A card's gains can come from its suit or from elsewhere; only the suit's own property is
      // credited to it.
      const bool isOwn = suit && suit->cardSuitsProperty == gain.property;
      if (known == gains.end())
        gains.push_back({card.kind, gain.property, gain.value, isOwn ? card.suit : 0});
      else
        known->value += gain.value;
    }
  return gains;
}
List<StarMapGain> GainsOfStarMap(std::uint32_t mapId) {
  const auto map = Datas<StarMaps>().GetStarMapData(mapId);
  return map ? GainsOfStarCards(map->StarCardData) : List<StarMapGain>();
}

int CountOfSuit(std::uint32_t mapId, int suit) {
  const auto map = Datas<StarMaps>().GetStarMapData(mapId);
  if (!map) return 0;
  // Goes by the suit's number in the rules, so cards whose suit has no row count under 0.
  return int(std::count_if(map->StarCardData.begin(), map->StarCardData.end(),
                           [=](const auto& card) { return StarCard(*card).suit == suit; }));
}

List<Row<StdStarAtlasLevelUp>> LevelsOfStarMap(std::uint32_t mapId) {
  const auto atlas = FindMetaData<StdStarAtlas>(mapId);
  if (!atlas) return {};
  return SortedBy(&StdStarAtlasLevelUp::starLv, RowsWhere(&StdStarAtlasLevelUp::starLelProgm, atlas->starAtlasLevelUp));
}

List<Refund> RefundOfStarMap(std::uint32_t mapId) {
  const auto atlas = FindMetaData<StdStarAtlas>(mapId);
  const auto map = Datas<StarMaps>().GetStarMapData(mapId);
  List<Refund> refunds;
  if (!atlas || !map) return refunds;
  const auto add = [&](int item, int ratio, int count) {
    // Ratios are in ten-thousandths: 8000 of 50 gives back 40. The cast to float comes before the
    // division, which would otherwise cut 8000 / 10000 down to 0.
    const float back = float(ratio) / 10000 * float(count);
    for (Refund& known : refunds)
      if (known.item == item) return void(known.count += back);
    refunds.push_back({item, back});
  };
  for (const auto& level : LevelsOfStarMap(mapId)) {
    // A level's row holds the cost of leaving it, so the present level isn't paid back. A map at
    // level 3 returns rows 1 and 2, and one at level 1 returns nothing.
    if (level->starLv >= int(map->StarMapLv)) continue;
    add(level->starLelItemId, atlas->ItemReturnRatio, level->starLelItemNum);
    add(level->starLelMoneyId, atlas->CurrencyReturnRatio, level->starLelMoneyNum);
  }
  return refunds;
}

// Prayers

Prayer::Prayer(int way) : made(Datas<StarMaps>().GetStarMapCardLotteryCount(way)) {
  const auto priceWith = [&](std::uint32_t item) { return PriceOfPrayer(way, int(made), int(item)); };
  // Item 0 asks for the price without a ticket.
  const PriceTag full = priceWith(0);
  // Only made is set by now. The limit stays 0, so IsUsedUp is true for a way without a price.
  if (!full.isKnown) return;
  isKnown = true;
  limit = std::uint32_t(GetMetaData<StdStarCardPray>(way)->buyTime);
  currency = full.currency;
  price = full.money;
  for (const auto& item : Datas<Storage>().mStorageItemsList) {
    // An item counts as a ticket for this way if the rules have a price with it.
    if (!priceWith(item->StdItemId).isKnown) continue;
    const int tenths = GetMetaData<StdItem_Stuff>(item->StdItemId)->item_to_xxx_param2;
    // The ticket that leaves the smallest part of the price wins, and the earlier one on a tie.
    // Testing ticket first lets the first one in, since ticketTenths starts at 0.
    if (ticket && tenths >= ticketTenths) continue;
    ticket = item->StdItemId;
    ticketTenths = tenths;
  }
  // Without a ticket this asks for item 0 again, so toPay equals the full price.
  const PriceTag withTicket = priceWith(ticket);
  toPay = withTicket.money;
  takesTicket = !withTicket.items.empty();
}
