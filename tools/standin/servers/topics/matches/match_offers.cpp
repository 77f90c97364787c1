// Boosts run as those from the storage do; a ship, a paint or a rank is lent for the one battle.
#include "tools/standin/servers/topics/matches/match_offers.h"

#include "core/lookups/match_modes.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_SKILL.h"
#include "messages/PROTO_SKIN.h"
#include "tables/StdMatchBuyItem.h"
#include "tables/StdPainting.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/matches/queue.h"
#include "tools/standin/servers/topics/matches/reports.h"
#include "tools/standin/servers/topics/player/boosts.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_MATCH;

namespace standin {
// Sells two things to a captain who waits for a battle: boosts, and one main offer that lends him
// a ship, a rank or a paint. AddOffers fills the queue's message and remembers the main offer by
// role, so that BuyMain can hold a purchase against what was shown. The price of the main offer
// lies in kPaidInQueue until SailWithOffer moves it to kPaidAtSea or PayBackOffer returns it.
// Boosts are used up or paid for at once and touch neither sum.
constexpr std::uint32_t kPaidInDiamonds = 1, kPrice = 30;
constexpr int kOffered = 3;   // boosts

struct Offers {
  std::map<std::string, TRecommendMain> main;   // by role: what he was offered last
};

// A row can be paid with six kinds of item, but item1 names the boost that runs when he pays
// money, and the one whose end AddOffers shows.
static std::uint32_t BoostOf(const StdMatchBuyItem& boost) { return std::uint32_t(boost.item1); }
// The same type, one level up: for a ship of level 4, the first row of her type at level 5.
// Without a ship no row matches, so the result is empty.
static Row<StdWarship> BetterThan(const Row<StdWarship>& ship) {
  return FirstRow<StdWarship>(
      [&](const StdWarship& other) { return ship && other.type == ship->type && other.level == ship->level + 1; });
}
static Row<StdPainting> PaintFor(Room& room) {   // one that helps at sea, and isn't his
  using PROTO_SKIN::TSkinData;
  const auto& own = room.Kept(PROTO_SKIN::SM_SKIN_LIST).skins;
  return FirstRow<StdPainting>([&](const StdPainting& paint) {
    return paint.combat_attributes > 0 && !FindBy(own, &TSkinData::skin_std_id, std::uint32_t(paint.id));
  });
}

// What he has paid comes back unless he sails with it.
const NumberName kPaidInQueue{"paid for an offer in the queue"}, kPaidAtSea{"paid for offers in battles that go on"};
void PayBackOffer(Room& room) {
  // The sum is emptied as it is read, so a second call finds 0 and pays nothing.
  if (const std::int64_t paid = std::exchange(room.Number(kPaidInQueue), 0))
    Earn(room, kPaidInDiamonds, std::uint32_t(paid));
}
static void PayBackAll(Room& room) {
  // Both sums may be open at once: with 30 at sea and 30 in the queue, 60 go back in one payment
  // and both end at 0.
  room.Number(kPaidInQueue) += std::exchange(room.Number(kPaidAtSea), 0);
  PayBackOffer(room);
}
void SailWithOffer(Room& room, SeaBattle& battle) {
  // Out of the queue's sum, so that PayBackOffer can't return it once he sails; PayBackAll still
  // finds it in the other one.
  if (const std::int64_t paid = std::exchange(room.Number(kPaidInQueue), 0))
    CountAtSea(battle, room, room.Number(kPaidAtSea), PayBackAll, paid);
}
static void PayBackLost(Room& room) {   // he left, and the others have sailed
  if (!IsQueued(room)) PayBackOffer(room);
}
const Events kPaidBack{{EachStart, PayBackAll}, {EachLogin, PayBackLost}};

const NumberName kSearches{"searches"};
static TRecommendMain NewOffer(Room& room, const TSM_ROOM_MATCH_ENTER& search) {
  constexpr int kKinds = ERecommendType_Skin - ERecommendType_Not;   // all but "none"
  const auto ship = FindMetaData<StdWarship>(int(search.selectWarshipId));
  const auto better = search.Mode == emMatchMode_Athletics ? Row<StdWarship>()   // his division may not allow her
                                                           : BetterThan(ship);
  const auto paint = PaintFor(room);
  // The counter moves on with each new offer, so the kinds take turns: at 0 the offset is 2 %
  // kKinds, at 1 it is 3 % kKinds.
  int kind = ERecommendType_NotWeight + int((room.Number(kSearches)++ + 2) % kKinds);
  // These two fallbacks must stand before the offer is filled: they ensure that `better` and
  // `paint` aren't empty where their ids are read below.
  if (kind == ERecommendType_Skin && !paint) kind = ERecommendType_FullRankWarship;
  if (kind == ERecommendType_ChangeWarship && !better) kind = ERecommendType_FullRankWarship;
  TRecommendMain offer{.Recomm_Type = ERecommendType(kind),
                       .Warship_StdId = search.selectWarshipId,
                       .Warship_Rank = std::uint32_t(ship ? ship->rank_max : 1),
                       .currency_type = kPaidInDiamonds,
                       .currency_count = kPrice};
  if (kind == ERecommendType_ChangeWarship) offer.Warship_StdId = std::uint32_t(better->id);
  if (kind == ERecommendType_Skin) offer.skin_id = std::uint32_t(paint->id);
  return offer;
}
void AddOffers(Room& room, TSM_ROOM_MATCH_ENTER& search) {
  for (int boost = 1; boost <= kOffered; ++boost) {
    const auto row = FindMetaData<StdMatchBuyItem>(boost);
    const std::int64_t end = row ? BoostEnd(room, BoostOf(*row)) : 0;
    // An end that has passed counts as none, and is sent as 0.
    const bool isActive = end > room.time();
    search.RecommItem.push_back(TRecommendItem{std::uint32_t(boost), isActive, isActive ? std::int32_t(end) : 0});
  }
  TRecommendMain& offer = room.State<Offers>().main[room.role];
  // An offer that he has paid for is shown again as it is, even if he searches anew. When the
  // money has gone to sea or back to him, the next search draws another.
  if (!offer.is_activity || !room.Number(kPaidInQueue)) offer = NewOffer(room, search);
  search.Recomm_Type = offer.Recomm_Type;
  search.Recomm_Main = offer;
}

// The boost that he has, or else the first one for money. 0: he has neither.
static std::uint32_t PayBoost(Room& room, const StdMatchBuyItem& row) {
  // The first kind that he holds decides. If it can't be taken, the answer is 0, and his money
  // isn't tried instead.
  for (const int item : {row.item1, row.item2, row.item3, row.item4, row.item5, row.item6})
    if (const auto held = item > 0 ? ItemOfKind(room, std::uint32_t(item)) : nullptr)
      return Take(room, held, 1) ? std::uint32_t(item) : 0;
  return Pay(room, std::uint32_t(row.currencytype), std::uint32_t(row.price)) ? BoostOf(row) : 0;
}
static bool BuyMain(Room& room, std::uint32_t wanted) {
  TRecommendMain& offer = room.State<Offers>().main[room.role];
  // Not in the queue: false. Bought already: true, without paying twice.
  if (!IsQueued(room) || offer.is_activity) return IsQueued(room);   // it is his already
  // He must name what was offered last, the paint's id or else the ship's; an outdated choice
  // fails here, before any money is taken.
  if (wanted != (offer.Recomm_Type == ERecommendType_Skin ? offer.skin_id : offer.Warship_StdId)) return false;
  if (!Pay(room, offer.currency_type, offer.currency_count)) return false;
  offer.is_activity = true;
  room.Number(kPaidInQueue) = offer.currency_count;
  // A paint goes on the ship he has queued with. The other kinds put a ship and rank in the queue,
  // for a full rank his own ship at her highest.
  if (offer.Recomm_Type == ERecommendType_Skin)
    PaintQueuedShip(room, offer.skin_id);
  else
    ChangeQueuedShip(room, int(offer.Warship_StdId), int(offer.Warship_Rank));
  return true;
}
static void Buy(Room& room, const TCM_ROOM_MATCH_BUY& ask) {
  TSM_ROOM_MATCH_BUY_RESULT answer{.buy_type = ask.buy_type, .buy_std_id = ask.buy_std_id};
  if (ask.buy_type == EBuyType_Item) {
    const auto row = FindMetaData<StdMatchBuyItem>(int(ask.buy_std_id));
    const std::uint32_t boost = row ? PayBoost(room, *row) : 0;
    answer.is_success = boost != 0;
    if (boost) {
      // Started first, so that the end read next is already the new one.
      StartBoost(room, boost, 1);
      answer.item_due_time = std::int32_t(BoostEnd(room, boost));
    }
  } else {
    answer.is_success = BuyMain(room, ask.buy_std_id);
  }
  room.Send(SM_ROOM_MATCH_BUY_RESULT, answer);
}

// The skill topic's own answer does the work, as if he had sent its command himself; it has to be
// registered, as the lookup is used unchecked. The result only tells the queue's screen that it is
// done.
static void ChangeSkills(Room& room, const TCM_ROOM_MATCH_CHANGE_SKILL_TEAM& ask) {
  using namespace PROTO_SKILL;
  (*FindAnswer(CM_SKILL_CHANGE_SKILLTEAM))(
      room,
      Encode(TCM_SKILL_CHANGE_SKILLTEAM{.warship_type = ask.warship_type, .skill_team_index = ask.skill_team_index}));
  room.Send(SM_ROOM_MATCH_BUY_RESULT, {.buy_type = EBuyType_ChangeSkill, .is_success = true});
}
static void PackBoosts(Room& room) {   // two of the first one
  if (const auto row = FindMetaData<StdMatchBuyItem>(1)) Give(room, std::uint32_t(row->item1), 2);
}

const Answers kOffers{{CM_ROOM_MATCH_BUY, Buy}, {CM_ROOM_MATCH_CHANGE_SKILL_TEAM, ChangeSkills}};
const Event kFirstBoosts{FirstLogin, PackBoosts};
}
