// Star maps, the cards that are laid into them, and prayers for new ones.
#include "data/gains/star_cards.h"
#include "data/gains/gains.h"
#include "data/gains/property_values.h"
#include "data/prices/draws.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_STARMAP.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdStarAtlas.h"
#include "tables/StdStarAtlasCollect.h"
#include "tables/StdStarAtlasLevelUp.h"
#include "tables/StdStarAtlasProgram.h"
#include "tables/StdStarCardPray.h"
#include "tables/StdStarCardPrayShop.h"
#include "tables/StdStarCardQuality.h"
#include "tables/StdStarCardRedEntries.h"
#include "tables/StdStarCardSpecies.h"
#include "tables/StdStarCardUpgrade.h"
#include "tables/StdStarCardsuits.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/topics/ships/equipment.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/once.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/told_again.h"

namespace standin::star_cards {
using namespace PROTO_STARMAP;
using namespace PROTO_ERROR;
using PROTO_STARMAP::ELotteryWay;
using PROTO_STARMAP::ELotteryWay_only;
using PROTO_STARMAP::ELotteryWay_ten;

// Answers requests about star maps and star cards out of lists kept in the room. A card's
// StarMapId and StarSlotId say where it lies, 0 meaning the bag, and ListInlaid rebuilds a map's
// own card list from them. RaiseMap, Merge and Pray check first, then take payment, and only then
// change the lists and send the result. Prayers add cards, while merging and decomposing use up
// cards from the bag. For a ship that goes aboard, AddStars turns the map that it wears, the cards
// in it and their suits into gains.
static void RefuseStars(Room& room, std::uint32_t error) { room.Send(SM_STARMAP_ERROR, {.Error = error}); }

// What he has

static Ref<TStarMapData> MapOf(Room& room, std::uint32_t id) {   // one of each, at first at level 1
  // This is the kept list itself, so a map added below is found again by the next request.
  auto& maps = room.Kept(SM_STARMAP_INFO).StarMapData;
  for (const auto& map : maps)
    if (map->StarMapStdID == id) return map;
  // An id without an atlas row adds nothing and gives null, which callers have to test for.
  if (!FindMetaData<StdStarAtlas>(id)) return nullptr;
  maps.push_back(TStarMapData{.StarMapStdID = id, .StarMapLv = 1});
  return maps.back();
}
// Hands out the kept list by reference: a push or an erase through it changes what the player
// owns.
static List<Ref<TStarCardData>>& CardsOf(Room& room) { return room.Kept(SM_STARMAP_STARCARD_INFO).StarCardData; }
static Ref<TStarCardData> CardOf(Room& room, const Text& id) {
  for (const auto& card : CardsOf(room))
    if (ToText(card->StarCardSId) == ToText(id)) return card;
  return nullptr;
}
// Map 0 finds nothing. Cards in the bag have StarMapId 0, so without that test a request for map
// 0, place 0 would find one of them.
static Ref<TStarCardData> CardIn(Room& room, std::uint32_t map, std::uint32_t place) {
  for (const auto& card : CardsOf(room))
    if (map && card->StarMapId == map && card->StarSlotId == place) return card;
  return nullptr;
}
static void ListInlaid(Room& room, std::uint32_t id) {   // a map's own list follows the cards
  const auto map = MapOf(room, id);
  if (!map) return;
  // Emptied before it is filled again; otherwise cards would be listed twice and removed ones
  // would stay.
  map->StarCardData.clear();
  for (const auto& card : CardsOf(room))
    if (card->StarMapId == id) map->StarCardData.push_back(card);
}

static void TellMap(Room& room, const TCM_STARMAP_INFO& ask) {
  // The list is rebuilt before the map is sent, and an id unknown to the atlas gets no answer at
  // all.
  ListInlaid(room, ask.StarMapStdId);
  if (const auto map = MapOf(room, ask.StarMapStdId)) room.Send(SM_STARMAP_INFO, {.StarMapData = {map}});
}
static void TellCards(Room& room) {
  const auto& cards = CardsOf(room);
  // The total goes out ahead of the cards themselves, also when it is 0.
  room.Send(SM_STARMAP_STARCARD_INFO_INIT, {.StarCard_Count_All = std::uint32_t(cards.size())});
  room.Send(SM_STARMAP_STARCARD_INFO, {.StarCardData = cards});
}

// Maps

static void WearMap(Room& room, const TCM_STARMAP_INLAY& ask) {
  for (const auto& map : room.Kept(SM_STARMAP_INFO).StarMapData) {
    // The ship is taken off each map before it is put on the one asked for. So it wears one map at
    // most, and asking twice doesn't list it twice. With IsInlay false only the removal remains.
    std::erase(map->WarshipId, ask.WarshipId);
    if (ask.IsInlay && map->StarMapStdID == ask.StarMapStdId) map->WarshipId.push_back(ask.WarshipId);
  }
  room.Send(SM_STARMAP_INLAY, {.StarMapStdId = ask.StarMapStdId, .WarshipId = ask.WarshipId, .IsInlay = ask.IsInlay});
}

static void FollowShip(Room& room, std::uint32_t from, std::uint32_t to) {
  for (const auto& map : room.Kept(SM_STARMAP_INFO).StarMapData) {
    // Acts on one map at most, since WearMap takes the old ship off all of them. WearMap changes
    // only the ship lists inside the maps, so the list walked here keeps its length.
    if (!map->WarshipId.Contains(from)) continue;
    WearMap(room, {.WarshipId = from, .StarMapStdId = map->StarMapStdID});
    // If the new ship wore another map, WearMap takes it off that one first. With 0 as the new
    // ship, the map is left without the old one and nobody takes it over.
    if (to) WearMap(room, {.WarshipId = to, .StarMapStdId = map->StarMapStdID, .IsInlay = true});
  }
}
const Belongings kWorn{FollowShip};

// A level's row holds the price of leaving that level: RaiseMap reads row 3 to go from 3 to 4, and
// ResetMap adds up rows 1 and 2 for a map at 3. The same row also names the skills that AddStars
// grants at that level.
static Row<StdStarAtlasLevelUp> LevelOf(const StdStarAtlas& atlas, std::uint32_t level) {
  return FirstRow<StdStarAtlasLevelUp>([&](const StdStarAtlasLevelUp& row) {
    return row.starLelProgm == atlas.starAtlasLevelUp && row.starLv == int(level);
  });
}
static void RaiseMap(Room& room, const TCM_STARMAP_LVUP& ask) {
  const auto map = MapOf(room, ask.StarMapId);
  const auto atlas = FindMetaData<StdStarAtlas>(ask.StarMapId);
  if (!map || !atlas) return RefuseStars(room, eError_StarMap_NotExict);
  const auto level = LevelOf(*atlas, map->StarMapLv);
  // Two things end the climb: the limit in the atlas, and a level that has no row and therefore no
  // price.
  if (int(map->StarMapLv) >= atlas->starAtlasLevelULimit || !level) return RefuseStars(room, eError_StarMap_LVMax);
  const auto item = ItemOfKind(room, std::uint32_t(level->starLelItemId));
  if (!item || int(item->Count) < level->starLelItemNum) return RefuseStars(room, eError_StarMap_LvItemNotEnough);
  // Items were counted above but are taken only after the money is paid, so a failed payment costs
  // no items.
  if (!Pay(room, std::uint32_t(level->starLelMoneyId), std::uint32_t(level->starLelMoneyNum))) return;
  Take(room, item, std::uint32_t(level->starLelItemNum));
  room.Send(SM_STARMAP_LVUP_UPDATE, {.StarMapId = ask.StarMapId, .Lv = ++map->StarMapLv});
}
static void ResetMap(Room& room, const TCM_STARMAP_RESET& ask) {
  const auto map = MapOf(room, ask.StarMapStdId);
  const auto atlas = FindMetaData<StdStarAtlas>(ask.StarMapStdId);
  // At level 1 nothing has been spent yet, so there is nothing to give back.
  if (!map || !atlas || map->StarMapLv < 2) return RefuseStars(room, eError_StarMap_CannotReset);
  // Sums stay fractions until all levels are added, and are cut to whole numbers once. With a
  // ratio of 8000 and 3 items for each of three levels, 2.4 + 2.4 + 2.4 gives back 7; cutting each
  // level by itself would give 6.
  std::map<std::uint32_t, float> items, money;
  // Stops below the present level, because the price in that level's row hasn't been paid.
  for (std::uint32_t level = 1; level < map->StarMapLv; ++level)
    if (const auto row = LevelOf(*atlas, level)) {
      items[std::uint32_t(row->starLelItemId)] += float(atlas->ItemReturnRatio) / 10000 * float(row->starLelItemNum);
      money[std::uint32_t(row->starLelMoneyId)] +=
          float(atlas->CurrencyReturnRatio) / 10000 * float(row->starLelMoneyNum);
    }
  for (const auto& [item, count] : items) Give(room, item, std::uint32_t(count));
  for (const auto& [currency, amount] : money) Earn(room, currency, std::uint32_t(amount));
  // Only now, as the loop above still needed the old level. Cards and ships stay with the map.
  map->StarMapLv = 1;
  ListInlaid(room, ask.StarMapStdId);
  room.Send(SM_STARMAP_RESET, {.StarMapData = map});
}

// Cards in maps

static std::uint32_t Misfit(Room& room, const TStarCardData& card, std::uint32_t mapId,
                            std::uint32_t placeId) {   // 0: it fits
  const auto atlas = FindMetaData<StdStarAtlas>(mapId);
  const auto place = FindMetaData<StdStarAtlasProgram>(int(placeId));
  const auto species = FindMetaData<StdStarCardSpecies>(int(card.CardType));
  // Must come first, since the checks below read both rows.
  if (!atlas || !species) return eError_StarMap_NotExict;
  // A place belongs to a program of places, and the map has to use that very program.
  if (!place || place->starAtlasSlotProgm != atlas->starAtlasProgram) return eError_StarMap_SlotIdError;
  // A card can't move straight from one map to another; it has to be removed first. Likewise the
  // next check never pushes out a card that already lies in the place.
  if (card.StarMapId) return eError_StarMap_CardInlaid;
  if (CardIn(room, mapId, placeId)) return eError_StarMap_SlotInlaid;
  if (species->speciesId != place->slotType) return eError_StarMap_SlotTypeError;
  // Species 1 fits only the one map named in its row, species 2 fits maps whose type equals its
  // supStarSpecies, and others fit wherever the place's type allows them.
  const bool belongs = species->speciesId == 1   ? species->starAtlasId == int(mapId)
                       : species->speciesId == 2 ? species->supStarSpecies == atlas->starAtlasType
                                                 : true;
  return belongs ? 0 : std::uint32_t(eError_StarMap_CardNotBelongStarMap);
}
static void Inlay(Room& room, const TCM_STARMAP_STARCARD_INLAY& ask) {
  const auto card = CardOf(room, ask.StarCardSId);
  if (!card) return RefuseStars(room, eError_StarMap_CardNotExict);
  if (const std::uint32_t error = Misfit(room, *card, ask.StarMapId, ask.StarSlotId)) return RefuseStars(room, error);
  // Map and place are set together, and before ListInlaid, which finds a map's cards by StarMapId.
  card->StarMapId = ask.StarMapId;
  card->StarSlotId = ask.StarSlotId;
  ListInlaid(room, ask.StarMapId);
  room.Send(SM_STARMAP_STARCARD_INFO, {.StarCardData = {card}});
  room.Send(SM_STARMAP_STARCARD_INLAY, {.StarMapId = ask.StarMapId,
                                        .StarSlotId = ask.StarSlotId,
                                        .StarCardStdId = card->StarCardStdId,
                                        .StarCardSId = card->StarCardSId});
  // Reached only when the card was really laid in; each refusal above returns earlier.
  Did(room, Goal::STAR_MAP);
}
static void Remove(Room& room, const TCM_STARMAP_STARCARD_DEMOUNT& ask) {
  const auto card = CardIn(room, ask.StarMapId, ask.StarSlotId);
  if (!card) return RefuseStars(room, eError_StarMap_SlotNotInlay);
  // The lock set by Lock holds a card in its place until it is lifted again.
  if (card->IsLock) return RefuseStars(room, eError_StarMap_CardLocked);
  // 0 marks the card as lying in the bag, which is what Misfit, Decompose and Merge test before
  // they use it.
  card->StarMapId = card->StarSlotId = 0;
  ListInlaid(room, ask.StarMapId);
  room.Send(SM_STARMAP_STARCARD_INFO, {.StarCardData = {card}});
  room.Send(SM_STARMAP_STARCARD_DEMOUNT, {.StarMapId = ask.StarMapId, .StarSlotId = ask.StarSlotId});
}
// Finds the card by its place, so only cards in maps can get this lock. It bars Remove and is
// separate from IsBreakLock, which Keep sets by card id and which guards against being used up.
static void Lock(Room& room, const TCM_STARMAP_STARCARD_LOCK& ask) {
  const auto card = CardIn(room, ask.StarMapId, ask.StarSlotId);
  if (!card) return RefuseStars(room, eError_StarMap_SlotNotInlay);
  card->IsLock = ask.IsLock;
  room.Send(SM_STARMAP_STARCARD_LOCK, {.StarMapId = ask.StarMapId,
                                       .StarSlotId = ask.StarSlotId,
                                       .StarCardId = card->StarCardSId,
                                       .IsLock = ask.IsLock});
}

// Cards in the bag

static void Keep(Room& room, const TCM_STARMAP_STARCARD_BREAK_LOCK& ask) {
  const auto card = CardOf(room, ask.StarCardSId);
  if (!card) return RefuseStars(room, eError_StarMap_CardNotExict);
  card->IsBreakLock = ask.IsLock;
  room.Send(SM_STARMAP_STARCARD_UPDATE, {.StarCardData = card});
}

// Doesn't refresh the maps' own lists, so callers pass only cards that lie in the bag. An id whose
// card is already gone finds null and erases nothing, though it is still sent back with the
// others.
static void Lose(Room& room, const List<Text>& ids) {
  for (const Text& id : ids) std::erase(CardsOf(room), CardOf(room, id));
  room.Send(SM_STARMAP_STARCARD_BREAK, {.StarCardId = ids});
}
static void Decompose(Room& room, const TCM_STARMAP_STARCARD_BREAK& ask) {
  std::map<std::uint32_t, std::uint32_t> crystals;
  for (const Text& id : Once(ask.StarCardId)) {
    const auto card = CardOf(room, id);
    // The loop only checks and adds up. One refused card therefore ends the request with all cards
    // still there.
    if (!card) return RefuseStars(room, eError_StarMap_CardNotExict);
    if (card->IsBreakLock) return RefuseStars(room, eError_StarMap_BreakLock);
    if (card->StarMapId) return RefuseStars(room, eError_StarMap_CardInlaid);
    if (const auto quality = FindMetaData<StdStarCardQuality>(int(card->CardQuality)))
      crystals[std::uint32_t(quality->cardDecomposeItem)] += std::uint32_t(quality->cardDecomposeNum);
  }
  // Empty when no card was named, or when none of them has a quality row to say what it yields.
  if (crystals.empty()) return RefuseStars(room, eError_StarMap_NullCardBreak);
  Lose(room, ask.StarCardId);
  for (const auto& [item, count] : crystals) Give(room, item, count);
}

// Draws by weight until there are enough entries. Those already chosen are left out, so no entry
// comes twice; the table must hold at least as many entries as are asked for.
static List<std::uint32_t> DrawRedEntries(std::size_t count) {
  List<std::uint32_t> entries;
  while (entries.size() < count)
    if (const auto row = Draw<StdStarCardRedEntries>("cardSuitsWeight", [&](const StdStarCardRedEntries& one) {
          return !entries.Contains(std::uint32_t(one.id));
        }))
      entries.push_back(std::uint32_t(row->id));
  return entries;
}
static void Recast(Room& room, const TCM_STARMAP_STARCARD_RESET_REDENTRIES& ask) {
  List<Ref<TStarCardData>> cards;
  for (const Text& id : ask.StarCardId)
    if (const auto card = CardOf(room, id)) cards.push_back(card);
  // The number of entries stays, but is at least one: a card with 3 gets 3 new ones, a card with
  // none gets 1. Old entries may come up again.
  for (const auto& card : cards) card->CardRedRim = DrawRedEntries(std::max<std::size_t>(1, card->CardRedRim.size()));
  room.Send(SM_STARMAP_STARCARD_RESET_REDENTRIES, {.StarCardData = cards});
}

static void Merge(Room& room, const TCM_STARMAP_STARCARD_UPGRADE& ask) {
  List<Ref<TStarCardData>> cards;
  // Cards that are unknown, laid into a map or named twice are left out here, and the sizes
  // compared below then differ. Three ids with one repeated give two cards, and the merge is
  // refused.
  for (const Text& id : ask.StarCardSIDs)
    if (const auto card = CardOf(room, id); card && !card->StarMapId && !cards.Contains(card)) cards.push_back(card);
  if (cards.empty() || cards.size() != ask.StarCardSIDs.size()) return RefuseStars(room, eError_StarMap_CardNotExict);
  // The first card named is the one that rises; the others are used up for it.
  const auto& kept = cards[0];
  for (const auto& card : cards) {
    if (card->Level != kept->Level || card->CardQuality != kept->CardQuality)
      return RefuseStars(room, eError_StarMap_CardUpgradeNotSame);
    // The first card may be locked against breaking, because it survives the merge.
    if (card != kept && card->IsBreakLock) return RefuseStars(room, eError_StarMap_BreakLock);
  }
  const auto species = FindMetaData<StdStarCardSpecies>(int(kept->CardType));
  // The row id is put together from three figures: species 2, quality 3 and supStarSpecies 15 give
  // 203015. Without a species the id is 0.
  const auto step = FindMetaData<StdStarCardUpgrade>(
      species ? species->speciesId * 100000 + int(kept->CardQuality) * 1000 + species->supStarSpecies : 0);
  // There are two steps, from 0 to 1 and from 1 to 2, so a card at level 2 can't rise further.
  if (!step || kept->Level > 1) return RefuseStars(room, eError_StarMap_CardStdUpgarde);
  const bool isFirst = kept->Level == 0;
  // The number includes the card that is kept: 3 means that two others are used up.
  if (int(cards.size()) != (isFirst ? step->CardNum1 : step->CardNum2))
    return RefuseStars(room, eError_StarMap_CardUpgradeNum);
  if (!Pay(room, std::uint32_t(isFirst ? step->CurrencyType1 : step->CurrencyType2),
           std::uint32_t(isFirst ? step->CurrencyNum1 : step->CurrencyNum2)))
    return;
  // Comes after the payment, so a failed one loses no cards. The first id can be skipped because
  // each id passed the checks, which puts cards[0] and the first id on the same card.
  Lose(room, {ask.StarCardSIDs.begin() + 1, ask.StarCardSIDs.end()});
  ++kept->Level;
  room.Send(SM_STARMAP_STARCARD_UPDATE, {.StarCardData = kept});
}

// Prayers

static Ref<TStarCardLotteryInfo> CountOf(Room& room, int way) {
  auto& counts = room.Kept(SM_STARMAP_STARCARD_LOTTERY_INFO).lotteryInfo;
  for (const auto& count : counts)
    if (count->LotteryType == way) return count;
  // The first question about a way makes its entry, with nothing counted yet.
  counts.push_back(TStarCardLotteryInfo{.LotteryType = ELotteryWay(way)});
  return counts.back();
}
static void TellCounts(Room& room) {
  // Called for what they add: both ways must have an entry before the list is told.
  CountOf(room, ELotteryWay_only);
  CountOf(room, ELotteryWay_ten);
  room.Tell(SM_STARMAP_STARCARD_LOTTERY_INFO);
}
static void BeginDay(Room& room) {
  // Only the day's count starts again. AccumulativeCnt stays, since the wait for a red card runs
  // on over the days.
  for (const int way : {ELotteryWay_only, ELotteryWay_ten}) CountOf(room, way)->LotteryCnt = 0;
  TellCounts(room);
}

const NumberName kCardsDrawn{"star cards"};
static Ref<TStarCardData> NewCard(Room& room, bool isRed) {
  const auto species = Draw<StdStarCardSpecies>("cardSpeciesWeight", [](auto&) { return true; });
  // When a red card is due, only rows with cardQualityID 4 take part in the draw; otherwise all
  // do, by weight.
  const auto quality = Draw<StdStarCardQuality>(
      "cardQualityWeight", [&](const StdStarCardQuality& one) { return !isRed || one.cardQualityID == 4; });
  const auto suit = Draw<StdStarCardsuits>("cardSuitsWeight", [](auto&) { return true; });
  // The card's id in the tables joins species and quality: species 213 with quality 4 gives 2134.
  // Red entries begin with cardQualityID 3, which gets one, while 4 gets two and lower ones none.
  return TStarCardData{.StarCardStdId = std::uint32_t(species->id * 10 + quality->id),
                       .StarCardSId = Format("card-{0}", ++room.Number(kCardsDrawn)),
                       .CardType = std::uint32_t(species->id),
                       .CardQuality = std::uint32_t(quality->id),
                       .CardSuit = std::uint32_t(suit->id),
                       .CardRedRim = DrawRedEntries(std::size_t(std::max(0, quality->cardQualityID - 2)))};
}

static std::uint32_t WhyNoPrayer(Room& room, const PriceTag& price, std::uint32_t ticket) {   // 0: he may
  if (!price.isKnown) return ticket ? eError_StarMap_ShopNotTicket : eError_StarMap_StdStarCardPrayCostDataError;
  // Asks only whether he holds the ticket at all, and only if the price contains items.
  const bool lacksTicket = !price.items.empty() && !HeldOf(room, ticket);
  return lacksTicket ? std::uint32_t(eError_StarMap_ShopTicketNotEnough) : 0;
}
// Counts cards rather than requests, so a prayer of ten adds up to ten. Both ways share it.
const NumberName kPrayersSinceRed{"prayers since a red card"};
static void Pray(Room& room, const TCM_STARMAP_STARCARD_LOTTERY& ask) {
  const auto count = CountOf(room, ask.LotteryType);
  const auto rules = FindMetaData<StdStarCardPray>(ask.LotteryType);
  const auto offer = FindMetaData<StdStarCardPrayShop>(1);
  if (!rules || !offer) return RefuseStars(room, eError_StarMap_ShopDataError);
  // Each way has its own daily limit, and a prayer of ten counts once towards it.
  if (int(count->LotteryCnt) >= rules->buyTime) return RefuseStars(room, eError_StarMap_LotteryMaxToday);
  // The price is looked up with the prayers already made today, so this has to happen before the
  // count is raised.
  const PriceTag price = PriceOfPrayer(ask.LotteryType, int(count->LotteryCnt), int(ask.ItemId));
  if (const std::uint32_t error = WhyNoPrayer(room, price, ask.ItemId)) return RefuseStars(room, error);
  Bill bill;
  Add(bill, price);
  if (!PayBill(room, bill, Refuse)) return;
  ++count->LotteryCnt;
  TSM_STARMAP_STARCARD_LOTTERY_CARDINFO drawn;
  for (int i = 0; i < (ask.LotteryType == ELotteryWay_ten ? 10 : 1); ++i) {
    auto& sinceRed = room.Number(kPrayersSinceRed);
    // With minGranteeNum 50, 49 cards without a red one make the 50th red. The test runs for each
    // card, so a red card in the middle of a ten starts the count again for the rest.
    drawn.lotteryCardInfo.push_back(NewCard(room, ++sinceRed >= offer->minGranteeNum));
    if (drawn.lotteryCardInfo.back()->CardQuality == 4) sinceRed = 0;
    CardsOf(room).push_back(drawn.lotteryCardInfo.back());
  }
  // Both entries show the same figure, because there is only one count behind them.
  for (const int way : {ELotteryWay_only, ELotteryWay_ten})
    CountOf(room, way)->AccumulativeCnt = std::uint32_t(room.Number(kPrayersSinceRed));
  TellCounts(room);
  SendSurely(room, SM_STARMAP_STARCARD_LOTTERY_CARDINFO, drawn);
}

// At sea: what the ship's map has reached, what its cards add, and what so many of one suit bring

static void AddStars(Boarding& boarding) {
  ShipGains& gains = boarding.captain.gains;
  for (const auto& map : boarding.room.Kept(SM_STARMAP_INFO).StarMapData) {
    const auto atlas = FindMetaData<StdStarAtlas>(map->StarMapStdID);
    // Only a map worn by this very ship counts, which WearMap keeps to one at most.
    if (!atlas || !map->WarshipId.Contains(std::uint32_t(boarding.ship.id))) continue;
    // Skills come from the row of the present level alone; rows of lower levels aren't added to
    // it.
    if (const auto level = LevelOf(*atlas, map->StarMapLv))
      for (const int skill : GetPropertyList<int>(level, "starLelSkill")) AddSkill(gains, skill, 1, 1);
    // Counted anew for each map, so cards in different maps never complete a suit together.
    std::map<int, int> suits;
    for (const auto& card : CardsOf(boarding.room)) {
      if (card->StarMapId != map->StarMapStdID) continue;
      for (const auto& [property, value] : GameUtil::GetStarCardGains(*card))
        gains.push_back({ShipGain::Unlisted, property, value, GameUtil::PropUnit(property)});
      if (const auto suit = FindMetaData<StdStarCardsuits>(int(card->CardSuit))) ++suits[suit->cardSuitsId];
    }
    // Each bonus that is reached counts. With rows for 2 and 4 cards of a suit, 4 cards bring both
    // skills, and 3 only the first.
    for (const auto& bonus : RowsWhere(&StdStarAtlasCollect::starAtlasID, atlas->id))
      if (suits[bonus->starCollectType] >= bonus->starCollectNub) AddSkill(gains, bonus->starCollectSkill1, 1, 1);
  }
}
const Aboard kStarsAboard{AddStars, PROTO_WARSHIP::EFIGHT_CAPACITY_StarMap};

const Answers kStarCards{{CM_STARMAP_INFO, TellMap},
                         {CM_STARMAP_INLAY, WearMap},
                         {CM_STARMAP_LVUP, RaiseMap},
                         {CM_STARMAP_RESET, ResetMap},
                         {CM_STARMAP_STARCARD_INFO, TellCards},
                         {CM_STARMAP_STARCARD_INLAY, Inlay},
                         {CM_STARMAP_STARCARD_DEMOUNT, Remove},
                         {CM_STARMAP_STARCARD_LOCK, Lock},
                         {CM_STARMAP_STARCARD_BREAK_LOCK, Keep},
                         {CM_STARMAP_STARCARD_BREAK, Decompose},
                         {CM_STARMAP_STARCARD_RESET_REDENTRIES, Recast},
                         {CM_STARMAP_STARCARD_UPGRADE, Merge},
                         {CM_STARMAP_STARCARD_LOTTERY_INFO, TellCounts},
                         {CM_STARMAP_STARCARD_LOTTERY, Pray}};
// Without this, a player who had once reached buyTime would be refused on all later days too.
const Events kStarDays{{EachMorning, BeginDay}};
}
