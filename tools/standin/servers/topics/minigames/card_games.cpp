// The card game's hall: beans, rooms, the queue, its shop, and the way to a table. The table itself:
// cards/card_table.h.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_DDZ_ARENA_LOGIN.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_DDZ.h"
#include "messages/WARSHIP.h"
#include "tables/StdDDZArena.h"
#include "tables/StdDDZFastBuy.h"
#include "tables/StdDDZMatchQueue.h"
#include "tables/StdDDZShop.h"
#include "tables/StdHeadSkin.h"
#include "tools/standin/servers/cards/card_table.h"
#include "tools/standin/servers/topics/matches/queue.h"
#include "tools/standin/servers/topics/player/profiles.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/digest.h"
#include "tools/standin/servers/world/holders.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/spoken.h"

namespace standin::card_games {
using namespace PROTO_DDZ_ARENA_BATTLE;
using namespace PROTO_SOCIAL_DDZ;
using namespace WARSHIP;

// Runs the hall of a card game: it keeps each captain's beans and recorders, sells goods, and
// brings those who queue to a table. Queue puts him on the waiting list in CardHall, and a few
// seconds later Begin seats up to three guests, fills up with computer players and sends each
// guest a ticket. With that ticket he logs in at the table's server, whose requests go to the
// CardTable found by his role. Tick drives the table until it is over, and its report goes to
// Settle, which changes purse and streak. Stakes taken for a hand are noted in the room, so that
// ReturnHand can give them back after a restart.
constexpr std::uint32_t kFirstBeans = 20000, kFirstRecorders = 5, kSuperDouble = 2160;
constexpr Goal kRounds = Goal(2102), kWins = Goal(2103);   // as the recipes of tasks number them
// Up to kPoor beans he is given kGift more, at most kGiftsADay times between two mornings.
constexpr std::uint32_t kPoor = 1000, kGift = 3000, kGiftsADay = 3;

// What all captains share: who waits for a room and who sits at which table. A role is in waiting
// at most once, and Begin moves it from there to tables.
struct CardHall {
  struct Guest {
    Room room;
    std::uint32_t queue = 0;
    // Whether he asked to play with open cards; the table gets it with his seat.
    bool isOpen = false;
  };
  List<Guest> waiting;
  struct Place {
    // Shared by the places of all guests at the table and by the timer of Tick, so it lives until
    // the last of them lets go.
    std::shared_ptr<CardTable> table;
    std::uint32_t queue = 0;
    std::string ticket;   // only his client knows it
  };
  std::map<std::string, Place> tables;   // by who sits there
  int hands = 0;
};
// Null if he sits nowhere. The pointer doesn't keep the table alive, so look it up anew for each
// request instead of storing it.
static CardTable* TableOf(Room& room) {
  const auto& tables = room.State<CardHall>().tables;
  const auto found = tables.find(room.role);
  return found == tables.end() ? nullptr : found->second.table.get();
}

// Beans

static std::uint32_t& Beans(Room& room) {
  // Beans live among the other currencies of the role. The entry is added when first asked for,
  // and the reference lets callers change the amount directly; they call TellPurse themselves.
  auto& all = room.Kept(PROTO_ROLE::SM_UPDATE_CURRENCY_INFO).Currencys;
  return FindOrAdd(all, &PROTO_ROLE::TCurrency::CurrencyType, {.CurrencyType = ECurrencyType_DDZ_Bean}).CurrencyNum;
}
const NumberName kCardScore{"card score"};
const NumberName kCardRecorders{"card recorders"};
static void TellPurse(Room& room) {
  room.Send(SCM_DDZ_ROLE_INFO, {.Score = std::uint32_t(room.Number(kCardScore)),
                                .Bean = Beans(room),
                                .CardRecorder = std::uint32_t(room.Number(kCardRecorders))});
}
static bool AddRecorders(Room& room, const StdItem_Stuff&, std::uint32_t count) {
  // Recorders are no items in storage but a mere number, which Settle lowers after each hand.
  room.Number(kCardRecorders) += count;
  TellPurse(room);
  return true;
}
constexpr int kRecorderItems = 63;   // item_type
const Goods kRecorderGoods{kRecorderItems, AddRecorders};
static void BeginAsCardPlayer(Room& room) {
  // Sets the amounts instead of adding to them, which fits only the first login.
  Beans(room) = kFirstBeans;
  room.Number(kCardRecorders) = kFirstRecorders;
}
static void RefuseCards(Room& room, std::uint32_t error) { room.Send(SCM_DDZ_ERROR, {.Error = error}); }
const NumberName kFreeBeans{"free beans"};
static void GiveBeans(Room& room) {
  // A reference, so that raising it below is what uses up one of the day's gifts.
  auto& given = room.Number(kFreeBeans);
  room.Send(SCM_DDZ_GIVEN_BEANS_INFO, {.cur_count = std::uint32_t(given), .max_count = kGiftsADay});
  // The count goes out first in any case; only then is it decided whether he is poor enough. With
  // exactly 1000 beans he still gets the gift and has 4000.
  if (Beans(room) > kPoor || given >= kGiftsADay) return;
  Beans(room) += kGift;
  ++given;
  room.Send(SCM_DDZ_GIVEN_BEANS, {.beans_num = kGift, .cur_count = std::uint32_t(given)});
  TellPurse(room);
}

// Offers and shop

enum { WithItem, WithMoney, WithBeans = 3 };   // ConsumeType
// Takes one price of the given kind. Whatever is neither item nor money is paid in beans, and too
// few of them are refused here with an error.
static bool PayOne(Room& room, int type, int id, std::uint32_t amount) {
  if (type == WithItem) return TakeAll(room, {{std::uint32_t(id), amount}});
  if (type == WithMoney) return Pay(room, std::uint32_t(id), amount);
  if (Beans(room) < amount) {
    RefuseCards(room, PROTO_ERROR::eError_DDZ_BeanLessThanArena);
    return false;
  }
  Beans(room) -= amount;
  return true;
}
enum { ToThrow, BeansAtOnce = 3, RecordersAtOnce };   // BuyType
// None: he was told why.
static Row<StdDDZFastBuy> PaidOffer(Room& room, std::uint32_t id, std::uint32_t price, bool isThrown) {
  const auto offer = FindMetaData<StdDDZFastBuy>(int(id));
  // The client names the price that it has shown, and a different one in the table stops the
  // purchase. The kind must fit as well: things to throw are sold only at a table, the rest only
  // in the hall.
  if (!offer || offer->ConsumeNum != int(price) || isThrown != (offer->BuyType == ToThrow)) {
    RefuseCards(room, PROTO_ERROR::eError_DDZ_ServerClientFastBuyDataInconformity);
    return Row<StdDDZFastBuy>();
  }
  // The row comes back only once it is paid for, so callers can hand out the goods without another
  // check.
  return PayOne(room, offer->ConsumeType, offer->ConsumeId, price) ? offer : Row<StdDDZFastBuy>();
}
static void BuyFast(Room& room, const TCSM_DDZ_FAST_BUY& ask) {
  const auto offer = PaidOffer(room, ask.StdFastBuyID, ask.ConsumeNum, false);
  // Tells the client of the failure in any case, besides the error that names the reason.
  if (!offer) return room.Send(SCM_DDZ_FAST_BUY_RESULT, {.Result = false});
  if (offer->BuyType == BeansAtOnce) Beans(room) += std::uint32_t(offer->BuyNum);
  if (offer->BuyType == RecordersAtOnce) room.Number(kCardRecorders) += offer->BuyNum;
  room.Send(SCM_DDZ_FAST_BUY_RESULT, {.Result = true});
  TellPurse(room);
}

static TGoodsInfo& GoodsOf(Room& room, const StdDDZShop& row) {
  auto& goods =
      FindOrAdd(room.Kept(SCM_DDZ_SHOP_INFO).goods, &TGoodsInfo::StdShopBuyID, {.StdShopBuyID = std::uint32_t(row.Id)});
  // The count starts afresh whenever somebody looks after its time has passed. A new entry has a
  // time of 0 and so gets its first period here.
  if (goods.ResetTime <= room.time()) {
    goods.BuyNum = 0;
    goods.ResetTime = std::uint32_t(room.time() + row.ResetTime);
  }
  if (HasForGood(room, std::uint32_t(row.TargetItemId)))
    goods.BuyNum = std::uint32_t(row.SumCount);   // sold out for him
  return goods;
}
static void ShowShop(Room& room) {
  // Brings every entry up to date or adds it before the whole list is sent.
  for (const auto& row : EveryRow<StdDDZShop>()) GoodsOf(room, *row);
  room.Tell(SCM_DDZ_SHOP_INFO);
}
static void Restock(Room& room) {
  // Sends the shop again only if a period has run out. Somebody who has never opened it has no
  // entries and hears nothing.
  if (AnyOf(room.Kept(SCM_DDZ_SHOP_INFO).goods, [&](const auto& goods) { return goods->ResetTime <= room.time(); }))
    ShowShop(room);
}
static void BuyGoods(Room& room, const TCSM_DDZ_BUY& ask) {
  const auto row = FindMetaData<StdDDZShop>(int(ask.StdShopBuyID));
  if (!row || !ask.BuyNum) return RefuseCards(room, PROTO_ERROR::eError_DDZ_StdFastBuyDataError);
  // Has to come before the limit is checked, since it resets a count whose period is over.
  TGoodsInfo& goods = GoodsOf(room, *row);
  // A SumCount of 0 means no limit. With a limit of 5 and 3 bought, another 3 make 6 and are
  // refused as a whole.
  if (row->SumCount > 0 && goods.BuyNum + ask.BuyNum > std::uint32_t(row->SumCount))
    return RefuseCards(room, PROTO_ERROR::eError_DDZ_FastBuyTodayLimit);
  Bill bill;
  std::uint32_t beans = 0;
  // Goods may have up to five prices, and the first one without an amount ends the list. Beans are
  // summed apart because the bill holds only items and money.
  for (int i = 1; i <= 5; ++i) {
    const auto id = std::uint32_t(NumberedColumn(row, "ConsumeId", i));
    const std::uint32_t amount = Times(std::uint32_t(NumberedColumn(row, "ConsumeNum", i)), ask.BuyNum);
    const int type = NumberedColumn(row, "ConsumeType", i);
    if (!amount) break;
    if (type == WithBeans)
      beans += amount;
    else
      (type == WithItem ? bill.items : bill.money)[id] += amount;
  }
  // Beans are checked before the bill is paid but taken after it, so a purchase that fails on
  // either side costs nothing.
  if (beans > Beans(room)) return RefuseCards(room, PROTO_ERROR::eError_DDZ_BeanLessThanArena);
  if (!PayBill(room, bill, RefuseCards)) return;
  Beans(room) -= beans;
  goods.BuyNum += ask.BuyNum;
  Give(room, std::uint32_t(row->TargetItemId), std::uint32_t(row->TargetItemIdNum) * ask.BuyNum);
  room.Send(SCM_DDZ_UPDATE_SHOP_GOOD, {.goods = goods});
  TellPurse(room);
}

// Rooms and the queue

static void ShowRooms(Room& room) {   // more people in the evening, and in cheaper rooms
  TSCM_DDZ_MATCH_QUEUE_LIST list;
  for (const auto& queue : EveryRow<StdDDZMatchQueue>()) {
    // The distance from nine in the evening, where the cosine has its peak. A room with ArenaId 2
    // shows about 600 people at 21:00, 360 at 15:00 and 120 at 9:00.
    const double sinceNine = SecondsOfDay(room.time()) / 3600. - 21;   // hours
    const auto crowd = std::uint32_t(1200 / queue->ArenaId * (0.6 + 0.4 * std::cos(sinceNine / 24 * 6.283)));
    // Adds 0 to 22 people, a number that changes every 7 seconds. The whole crowd is worked out
    // from the clock.
    list.ArenaList.push_back(
        TArenaInfo{.StdArenaId = std::uint32_t(queue->Id), .PlayerNum = crowd + std::uint32_t(room.time() / 7 % 23)});
  }
  room.Send(SCM_DDZ_MATCH_QUEUE_LIST, list);
}

// Tells a guest where the table's server listens, with the ticket that WhoSits will compare.
static void SendAddress(Room& room, const std::string& ticket) {
  room.Send(
      SCM_DDZ_ARENA_SVR_ENTER,
      {.address_list = {TArenaAddress{
           .id = 1, .address = "127.0.0.1", .port = std::uint32_t(room.port("cards")), .type = "1", .socket_type = 2}},
       .token = ticket});
}
// What a hand has cost him comes back if it ends with the servers.
const NumberName kPlacePaid{"beans paid for a place at a card table"}, kDoublesUsed{"super doubles at a card table"};
static void PayForPlace(Room& room, std::uint32_t price) {
  // Somebody with less than the price pays what he has, so the unsigned amount can't fall below
  // zero. Only what was really taken is noted for a return.
  const std::uint32_t paid = std::min(Beans(room), price);
  Beans(room) -= paid;
  room.Number(kPlacePaid) += paid;
}
static void ReturnHand(Room& room) {
  // Clears the note as it reads it, so the same hand can't be refunded twice.
  if (const std::int64_t paid = std::exchange(room.Number(kPlacePaid), 0)) Beans(room) += std::uint32_t(paid);
  if (const std::int64_t doubles = std::exchange(room.Number(kDoublesUsed), 0))
    Give(room, kSuperDouble, std::uint32_t(doubles));
}
static void Settle(Room room, std::uint32_t queue, const StdDDZArena& rules, const TPlayerReport& result, bool hasWon) {
  // The hand has ended properly, so there is nothing left to return.
  room.Number(kPlacePaid) = room.Number(kDoublesUsed) = 0;
  // Summed with a sign and stopped at zero: 500 beans and a loss of 800 leave 0.
  Beans(room) = std::uint32_t(std::max<std::int64_t>(std::int64_t(Beans(room)) + result.Bean, 0));
  auto& recorders = room.Number(kCardRecorders);
  // Each finished hand uses up one recorder, if he has any.
  recorders = std::max<std::int64_t>(recorders - 1, 0);
  // Streaks are counted for each room of the queue on its own, and a lost hand sets that one back
  // to 0.
  auto& streak = FindOrAdd(room.Kept(SCM_DDZ_WIN_STREAK).WinStreakDatas, &TWinStreakData::StdMatchQueueID,
                           {.StdMatchQueueID = queue});
  streak.Count = hasWon ? streak.Count + 1 : 0;
  Did(room, kRounds);
  if (hasWon) {
    Did(room, kWins);
    ++room.Number(kCardScore);
  }
  // With a WinNum of 3 the prize comes after the third, sixth and ninth win in a row. The test for
  // more than 0 also keeps the division from failing.
  if (hasWon && rules.WinNum > 0 && streak.Count % std::uint32_t(rules.WinNum) == 0)
    Give(room, std::uint32_t(rules.Item), std::uint32_t(rules.ItemNum));
  TellPurse(room);
}
// Moves the table on by the clock and calls itself again a tenth of a second later. Room and table
// are held by value, so both last until the next call.
static void Tick(Room room, std::shared_ptr<CardTable> table) {
  table->Pass(room.now());
  if (table->IsOver())
    std::erase_if(room.State<CardHall>().tables, [&](auto& place) { return place.second.table == table; });
  else
    room.after(0.1f, [room, table] { Tick(room, table); });
}

static void Cancel(Room& room) {
  // Does nothing if he isn't waiting; the answer goes out all the same.
  std::erase_if(room.State<CardHall>().waiting, [&](auto& guest) { return guest.room.role == room.role; });
  room.Send(SCM_DDZ_CANCEL_MATCH);
}
// Whoever waits for the same room sits together; the computer takes the other seats.
static void Begin(Room& room, std::uint32_t queue) {
  constexpr const char* kNames[] = {"老水手阿海|Sailor Hal",
                                    "黑潮|Black Tide",
                                    "Anna",
                                    "灯塔看守人|Lightkeeper",
                                    "蓝鲸|Blue Whale",
                                    "Captain Wren",
                                    "海雾|Seafog",
                                    "Old Tom",
                                    "珊瑚|Coral",
                                    "信天翁|Albatross"};
  CardHall& hall = room.State<CardHall>();
  const auto rules = GetMetaData<StdDDZArena>(GetMetaData<StdDDZMatchQueue>(int(queue))->ArenaId);
  // Goes through a copy, because Cancel removes entries from the list itself.
  for (const auto& guest : List<CardHall::Guest>(hall.waiting))   // he would pay for a hand that he can't play
    if (Room his = guest.room; IsAway(room, his.role)) Cancel(his);
  List<CardHall::Guest> taken;
  // Takes up to three in the order in which they came; others stay for their own call.
  for (const auto& guest : List<CardHall::Guest>(hall.waiting))
    if (guest.queue == queue && taken.size() < 3) taken.push_back(guest);
  // Each guest plans a call of his own. If one queues at second 0 and another at second 2, the
  // call at 3 seats both, and the one at 5 finds nobody.
  if (taken.empty()) return;
  std::erase_if(hall.waiting, [&](auto& guest) {
    return std::ranges::any_of(taken, [&](auto& one) { return one.room.role == guest.room.role; });
  });

  std::mt19937 dice{std::random_device{}()};
  const auto skins = EveryRow<StdHeadSkin>();
  List<CardGuest> guests;
  for (CardHall::Guest& guest : taken) {
    Room his = guest.room;
    LeaveQueue(his);   // a battle would begin without him
    // Paid before his beans are read for the table, so the table plays with what is left.
    PayForPlace(his, std::uint32_t(rules->ServiceCharge));
    const auto& role = his.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
    guests.push_back({.role = his.role,
                      .name = role ? ToText(role->Name) : "",
                      .head = SkinShownBy(his, his.role),
                      .beans = Beans(his),
                      .recorders = std::uint32_t(his.Number(kCardRecorders)),
                      .superDoubles = HeldOf(his, kSuperDouble),
                      .isOpen = guest.isOpen});
    TellPurse(his);
  }
  // Fills the seats up to three. Steps of 3 through ten names don't meet a name twice here:
  // starting at 9, the next one is 2. Their beans lie between 2 and 10 times the minimum of the
  // room, plus up to 996.
  for (std::size_t name = dice(); guests.size() < 3; name += 3)
    guests.push_back({.name = Spoken(kNames[name % std::size(kNames)]),
                      .head = skins.empty() ? 0 : std::uint32_t(InTurn(skins, dice())->HeadSkin_ID),
                      .beans = std::uint32_t(std::size_t(rules->BeanMin) * (2 + dice() % 9) + dice() % 997)});
  constexpr int kCapped = 2;   // rooms whose stakes stop at 64
  const auto table = std::make_shared<CardTable>(
      CardStakes{std::uint32_t(rules->BaseScore), std::uint32_t(rules->id), rules->id <= kCapped ? 64u : 0u}, guests,
      dice(), room.time);
  ++hall.hands;
  for (CardHall::Guest& guest : taken) {
    // All guests get the same table but each his own ticket. The place is stored before the
    // address goes out, so that his login will find it.
    const auto& place = hall.tables[guest.room.role] = {table, queue, NewSecret()};
    SendAddress(guest.room, place.ticket);
  }
  // Set before the first Tick, so that no end of a hand can be missed. The table isn't captured,
  // as it would then keep itself alive.
  table->onEnd = [room, queue, rules](const CardTable::Report& report) {
    for (const auto& result : report.Player_Report)
      if (!result->RoleID.Get().starts_with("computer"))
        Settle(room.To(result->RoleID), queue, *rules, *result, result->Camp == report.Winer_Camp);
  };
  Tick(room, table);
}

static void Queue(Room& room, const TCSM_DDZ_MATCH_ENTER& ask) {
  CardHall& hall = room.State<CardHall>();
  const auto queue = FindMetaData<StdDDZMatchQueue>(int(ask.StdMatchQueueID));
  if (!queue) return RefuseCards(room, PROTO_ERROR::eError_DDZ_MatchQueueStdIDError);
  if (TableOf(room)) return RefuseCards(room, PROTO_ERROR::eError_DDZ_InDDZMatching);
  // Checks the least amount for the room; the charge itself is taken only when he is seated.
  if (int(Beans(room)) < GetMetaData<StdDDZArena>(queue->ArenaId)->BeanMin)
    return RefuseCards(room, PROTO_ERROR::eError_DDZ_BeanLessThanArena);
  // A new request replaces the old one, so he never waits for two rooms.
  std::erase_if(hall.waiting, [&](auto& guest) { return guest.room.role == room.role; });
  hall.waiting.push_back({room, ask.StdMatchQueueID, ask.IsBrightCard});
  room.Send(SCM_DDZ_MATCH_ENTER);
  // Leaves three seconds for others to join before the computer takes the free seats.
  room.after(3, [room, id = ask.StdMatchQueueID]() mutable { Begin(room, id); });
}
// A finished table can still be listed until the next Tick removes it, so callers ask this besides
// looking it up.
static bool IsPlayed(const CardTable& table) { return table.Record().Game_Status < EGameStatus_BattleStop; }
static void TellMatch(Room& room) {
  enum { Nothing, Queued, AtTable };
  const CardHall& hall = room.State<CardHall>();
  TSCM_DDZ_MATCH_INFO info{.match_status = Nothing};
  for (const auto& guest : hall.waiting)
    if (guest.room.role == room.role) {
      info.match_status = Queued;
      info.StdMatchQueueID = guest.queue;
    }
  // A running table goes before a place in the queue. Sending the ticket again lets a client that
  // has lost its connection return to the hand.
  if (const auto place = hall.tables.find(room.role); place != hall.tables.end() && IsPlayed(*place->second.table)) {
    info.match_status = AtTable;
    info.StdMatchQueueID = place->second.queue;
    info.token = place->second.ticket;
    info.address_list = {TArenaAddress{
        .id = 1, .address = "127.0.0.1", .port = std::uint32_t(room.port("cards")), .type = "1", .socket_type = 2}};
  }
  room.Send(SCM_DDZ_MATCH_INFO, info);
}

// Across the table

static void UseAtTable(Room& room, std::uint32_t target, std::uint32_t item, std::uint32_t count) {
  // Callers have already taken the item or its price, so they make sure beforehand that he sits at
  // a table.
  CardTable* table = TableOf(room);
  if (!table) return;
  if (item != kSuperDouble) return table->Throw(room.role, target, item, count);
  // A super double is no thing to throw: the table decides whether it still counts. If it does, it
  // is noted for ReturnHand; if not, the item goes back to him.
  const bool counts = table->OnDouble(room.role, EMultipleAdd_Yes_Super);   // else the hand has begun
  if (counts)
    room.Number(kDoublesUsed) += count;
  else
    Give(room, kSuperDouble, count, Telling::Silently);
}
static void UseItem(Room& room, const TCSM_DDZ_ARENA_USE_ITEM& ask) {
  // Only what some offer names as a thing to throw may be used this way, besides the super double.
  const bool isThrown = AnyOf(EveryRow<StdDDZFastBuy>(), [&](const auto& offer) {
    return offer->BuyType == ToThrow && offer->BuyId == int(ask.Item_Stdid);
  });
  if (!isThrown && ask.Item_Stdid != kSuperDouble) return Refuse(room, PROTO_ERROR::eError_ItemPack_CannotUse);
  // The order matters: the item is taken only after it is known that he has a table. Whatever
  // number he asks for, one is used.
  if (ask.Item_Num && TableOf(room) && TakeAll(room, {{ask.Item_Stdid, 1}}))   // one at a time
    UseAtTable(room, ask.To_Seat_Index, ask.Item_Stdid, 1);
}
static void BuyAndUse(Room& room, const TCSM_DDZ_ARENA_BUY_USE_ITEM& ask) {
  // Checked first, since PaidOffer takes the price at once.
  if (!TableOf(room)) return Refuse(room, PROTO_ERROR::eError_PacketParamErr);
  if (const auto offer = PaidOffer(room, ask.StdFastBuyID, ask.ConsumeNum, true))
    UseAtTable(room, ask.To_Seat_Index, std::uint32_t(offer->BuyId), std::uint32_t(offer->BuyNum));
}

// At the table's own server

static std::string WhoSits(Room& anyone, const PROTO_DDZ_ARENA_LOGIN::TCM_LOGIN& ask) {
  const auto& tables = anyone.State<CardHall>().tables;
  const auto place = tables.find(ask.roleid);
  // The login names a role, but only the ticket that was sent to that role opens its place.
  // Otherwise no name is returned.
  return place != tables.end() && place->second.ticket == ToText(ask.token) ? place->first : "";
}
const Holders kGuests{{PROTO_DDZ_ARENA_LOGIN::CM_LOGIN, WhoSits}};
static void Sit(Room& room) {
  // Gives the table the means to reach him over this connection.
  if (CardTable* table = TableOf(room)) table->OnLogin(room.role, room.isThere, room.send);
}
// Makes a handler out of a method of the table that needs only the role. Requests of somebody
// without a table are dropped silently.
template <auto Method>
static void AtTable(Room& room) {
  if (CardTable* table = TableOf(room)) (table->*Method)(room.role);
}

const Answers kHall{{CSM_DDZ_ROLE_INFO, TellPurse},
                    {CSM_DDZ_FAST_BUY, BuyFast},
                    {CSM_DDZ_WIN_STREAK, [](Room& room) { room.Tell(SCM_DDZ_WIN_STREAK); }},
                    {CSM_DDZ_SHOP_INFO, ShowShop},
                    {CSM_DDZ_BUY, BuyGoods},
                    {CSM_DDZ_ARENA_USE_ITEM, UseItem},
                    {CSM_DDZ_ARENA_BUY_USE_ITEM, BuyAndUse},
                    {CSM_DDZ_GIVEN_BEANS_INFO, GiveBeans},
                    {CSM_DDZ_MATCH_QUEUE_LIST, ShowRooms},
                    {CSM_DDZ_MATCH_ENTER, Queue},
                    {CSM_DDZ_MATCH_CANCEL, Cancel},
                    {CSM_DDZ_MATCH_INFO, TellMatch}};
// Each request looks the table up again by role, since it may have ended since the last one.
const Answers kTable{{PROTO_DDZ_ARENA_LOGIN::CM_LOGIN, Sit},
                     {CSM_DDZ_ARENA_INFO_REQ, AtTable<&CardTable::OnAsk>},
                     {CSM_DDZ_BRIGHT_CARD, AtTable<&CardTable::OnOpen>},
                     {CSM_DDZ_DEAL_CARDS_READY, AtTable<&CardTable::OnDealt>},
                     {CSM_DDZ_CARD_OUT_READY, AtTable<&CardTable::OnReady>},
                     {CSM_DDZ_CALL_POINT,
                      [](Room& room, const TCSM_DDZ_CALL_POINT& bid) {
                        if (auto* table = TableOf(room)) table->OnBid(room.role, bid);
                      }},
                     {CSM_DDZ_MULTIPLE_ADD,
                      [](Room& room, const TCSM_DDZ_MULTIPLE_ADD& ask) {
                        // Anything but a plain yes becomes a no. A super double has to go through
                        // UseAtTable, which takes account of the item spent.
                        if (auto* table = TableOf(room))
                          table->OnDouble(room.role,
                                          ask.MultipleAdd == EMultipleAdd_Yes ? EMultipleAdd_Yes : EMultipleAdd_No);
                      }},
                     {CSM_DDZ_CARD_OUT,
                      [](Room& room, const TCSM_DDZ_CARD_OUT& play) {
                        if (auto* table = TableOf(room)) table->OnPlay(room.role, play);
                      }},
                     {CSM_DDZ_CARD_OUT_PASS,
                      [](Room& room, const TCSM_DDZ_CARD_OUT_PASS& pass) {
                        if (auto* table = TableOf(room)) table->OnPass(room.role, pass.Turn);
                      }},
                     {CSM_DDZ_TRUSTEE, [](Room& room, const TCSM_DDZ_TRUSTEE& ask) {
                        if (auto* table = TableOf(room)) table->OnTrustee(room.role, ask.Is_Trustee);
                      }}};
// ReturnHand belongs to the start of the servers: tables live only in memory, so a stake still
// noted then is from a hand that can't be finished.
const Events kCardDays{{FirstLogin, BeginAsCardPlayer},
                       {EachStart, ReturnHand},
                       {EachLogin, TellPurse},
                       {EachSecond, Restock},
                       {EachMorning, [](Room& room) { room.Number(kFreeBeans) = 0; }}};
}
// Tells other parts of the server whether he is in the middle of a hand. Waiting in the queue or
// sitting at a finished table doesn't count.
bool standin::PlaysCards(Room& captain) {
  const CardTable* table = card_games::TableOf(captain);
  return table && card_games::IsPlayed(*table);
}
