// Cards that pay every day, for a month or for good, and the reward for the first purchase with real money.
#include "tools/standin/servers/topics/shops/cards.h"

#include "data/global/records.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_VIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdCardReward.h"
#include "tools/standin/servers/topics/port/port.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/topics/social/letters.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::cards {
using namespace PROTO_DIAMOND;
using PROTO_DIAMOND::SM_ERROR;

// Sells cards that hand out items once a day, and keeps their state in SM_CARD_LIST. Sell, for
// super diamonds, and SellForMoney, for payments, both end in Hold, which marks the card as held
// and gives what comes at once. PayToday then pays the day's items and closes the card until
// PassDay opens it again in the morning and counts its days down. Beside this, SM_FIRST_RECHARGE
// carries the first purchase from running through waiting to finished.
constexpr std::uint32_t kMonth = 30, kBargain = 3 * 24 * 3600;   // days; seconds
namespace {
// Ties a card's id to its row of rules. Only monthly kinds gain RemainDays; the others, once
// bought, stay held because nothing counts them down.
struct Kind {
  ECardId id;
  int row;   // of StdCardReward
  bool isMonthly;
};
}
constexpr Kind kKinds[] = {{ECardId_Week, 3, false},
                           {ECardId_Month, 2, true},
                           {ECardId_NewPlayer, 4, false},
                           {ECardId_Member, 5, false},
                           {ECardId_SeniorMonth, 6, true}};

static void Refuse(Room& room) { room.Send(SM_ERROR, {.error = PROTO_ERROR::eError_Task_CannotGetReward}); }
// Unused reward columns hold no positive kind and are dropped, so the lists contain only real
// items.
static List<Ref<TItem>> Listed(const List<std::pair<int, int>>& columns) {
  List<Ref<TItem>> items;
  for (const auto& [kind, count] : columns)
    if (kind > 0) items.push_back(TItem{.ItemId = std::uint32_t(kind), .Count = std::uint32_t(count)});
  return items;
}
static TCard New(Room& room, const Kind& kind) {
  const auto row = GetMetaData<StdCardReward>(kind.row);
  constexpr int kPetDraws = 8;   // tenths that its holder pays for ten
  List<std::uint32_t> pays;
  // Only this card carries a parameter; the others send an empty list.
  if (kind.id == ECardId_SeniorMonth) pays = {kPetDraws};
  return {.Id = kind.id,
          .Items = Listed({{row->Reward1, row->Reward1Num},
                           {row->Reward2, row->Reward2Num},
                           {row->Reward3, row->Reward3Num},
                           {row->Reward4, row->Reward4Num}}),
          .TimelyReward = Listed({{row->TimelyReward1, row->TimelyReward1Num},
                                  {row->TimelyReward2, row->TimelyReward2Num},
                                  {row->TimelyReward3, row->TimelyReward3Num}}),
          .LimitReward =
              Listed({{row->extra1, row->extra1Num}, {row->extra2, row->extra2Num}, {row->extra3, row->extra3Num}}),
          .LimitTime = std::uint32_t(room.time()) + kBargain,
          .Desc = row->Desc1,
          .CardType = std::uint32_t(row->type),
          .BuyType = kind.isMonthly ? 2u : 1u,
          .AttachedParams = pays};
}
// Built once, in the order of kKinds. Items and rewards are copied from the rules at that moment
// and stay with the card.
static auto& CardsOf(Room& room) {
  auto& cards = room.Kept(SM_CARD_LIST).Cards;
  if (cards.empty())
    for (const Kind& kind : kKinds) cards.push_back(New(room, kind));
  return cards;
}
static Ref<TCard> Find(Room& room, ECardId id) {
  for (const auto& card : CardsOf(room))
    if (card->Id == id) return card;
  return nullptr;
}

static void GiveItems(Room& room, const List<Ref<TItem>>& items) {
  for (const auto& item : items) Give(room, item->ItemId, item->Count);
}
static void Hold(Room& room, const Kind& kind, std::int64_t orderedAt) {
  const auto card = Find(room, kind.id);
  GiveItems(room, card->TimelyReward);
  // What counts is when he ordered, not when the payment arrived: with a LimitTime of 1000, an
  // order from 990 that is paid at 1010 still earns the extra reward.
  if (orderedAt < card->LimitTime) GiveItems(room, card->LimitReward);
  card->BuyTime = std::uint32_t(room.time());
  card->Remain = 1;
  // The first day's items can be fetched right after buying.
  card->CanGet = true;
  // From now on Sell asks for quantityMoney instead of firstBuyDiamond.
  card->FirstBuy = 1;
  // Days add up: renewing with 4 left gives 34.
  if (kind.isMonthly) card->RemainDays += kMonth;
  room.Send(SM_CARD_UPDATE, {.Card = card});
  TellAcademy(room);   // one of them helps there
}
static const Kind* KindOf(ECardId id) {
  for (const Kind& kind : kKinds)
    if (kind.id == id) return &kind;
  return nullptr;
}

static void PayToday(Room& room, const TCM_GET_CARD_DIAMOND& ask) {
  const auto card = Find(room, ask.CardId);
  if (!card || !card->Remain || !card->CanGet) return Refuse(room);
  // Closed before the items are given; a second request on the same day is refused until PassDay
  // opens the card again.
  card->CanGet = false;
  GiveItems(room, card->Items);
  room.Send(SM_CARD_UPDATE, {.Card = card});
}
static void Sell(Room& room, const TCM_CARD_BUY_DIAMOND& ask) {
  const Kind* kind = KindOf(ask.CardId);
  const auto card = Find(room, ask.CardId);
  // Only monthly cards are sold for diamonds, and one with days left only if its FeeState is set.
  // The kind is tested first, because an unknown id has no card to look into.
  if (!kind || !kind->isMonthly || (card->RemainDays && !card->FeeState)) return Refuse(room);
  const auto row = GetMetaData<StdCardReward>(kind->row);
  const int price = card->FirstBuy == 0 ? row->firstBuyDiamond : row->quantityMoney;
  if (Pay(room, WARSHIP::ECurrencyType_SuperDiamond, std::uint32_t(price))) Hold(room, *kind, room.time());
}
// A row can be bought through either of two products, gearId or firstId. Payments for anything
// else match no row and pass by.
static void SellForMoney(Room& room, const PROTO_RECHARGE::TItemInfo& product) {
  for (const Kind& kind : kKinds) {
    const auto row = GetMetaData<StdCardReward>(kind.row);
    if (product.Type_ID != row->gearId && product.Type_ID != row->firstId) continue;
    // Cards for good aren't given twice, while a monthly card may be paid for again and gains
    // another 30 days.
    const bool isHisForGood = !kind.isMonthly && Find(room, kind.id)->Remain;
    if (!isHisForGood) Hold(room, kind, OrderedAt(room));   // else super diamonds come in its place
  }
}

static void PostStores(Room& room, const TCard& card) {   // he is promised so much for so many days
  constexpr std::uint32_t kStores = 7;                    // of StdMailTemplate
  std::map<std::uint32_t, std::uint32_t> stores;
  // Counts are summed by item, so a card that lists one item twice, with 10 and 20, posts a single
  // entry of 30.
  for (const auto& item : card.Items) stores[item->ItemId] += item->Count;
  WriteLetter(room, kStores, {}, stores);
}
const NumberName kCardEnded{"end of card {0}"};
static void PassDay(Room& room) {
  for (const auto& card : CardsOf(room)) {
    // Comes before the countdown and before CanGet is set again, as CanGet still tells here
    // whether yesterday's items were left unfetched. Cards without RemainDays get no letter.
    if (card->RemainDays && card->CanGet) PostStores(room, *card);
    if (!card->Remain) continue;
    // A card bought with 30 days pays on the day of purchase and after each of 29 mornings; the
    // thirtieth brings RemainDays to 0 and ends it.
    if (card->RemainDays && --card->RemainDays == 0) {
      card->Remain = 0;
      // MonthCard reads this time to let the card count a little longer.
      room.Number(kCardEnded, int(card->Id)) = room.time();
    }
    card->CanGet = card->Remain != 0;
    room.Send(SM_CARD_UPDATE, {.Card = card});
  }
}

// The first purchase

static auto& FirstOf(Room& room) { return room.Kept(SM_FIRST_RECHARGE); }
static void NoteFirst(Room& room, const PROTO_RECHARGE::TItemInfo&) {
  // Only the step from running is taken, so later payments can't open the reward again.
  if (FirstOf(room).status != ERewardStatus_runing) return;
  FirstOf(room).status = ERewardStatus_waitReward;
  room.Send(SM_FIRST_RECHARGE_UPDATE, {.status = ERewardStatus_waitReward});
}
// Row 1 belongs to no card of kKinds; it holds the gifts of the first purchase, in four columns
// instead of the three that New reads.
static List<Ref<TItem>> FirstGifts() {
  const auto row = GetMetaData<StdCardReward>(1);
  return Listed({{row->TimelyReward1, row->TimelyReward1Num},
                 {row->TimelyReward2, row->TimelyReward2Num},
                 {row->TimelyReward3, row->TimelyReward3Num},
                 {row->TimelyReward4, row->TimelyReward4Num}});
}
static void RewardFirst(Room& room) {
  if (FirstOf(room).status != ERewardStatus_waitReward) return Refuse(room);
  FirstOf(room).status = ERewardStatus_finish;
  for (const auto& item : FirstGifts()) Give(room, item->ItemId, item->Count);
  room.Send(SM_FIRST_RECHARGE_UPDATE, {.status = ERewardStatus_finish});
}

static void HoldBargains(Room& room) {   // until his rank shows him the cards
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  for (const auto& card : CardsOf(room)) {
    const Kind* kind = KindOf(card->Id);
    // Unlocktime is compared with the military rank, so it is a rank here and not a time. While he
    // is below it, each login moves the end of the bargain to three days from now.
    if (role && kind && int(role->MilitaryRank) < GetMetaData<StdCardReward>(kind->row)->Unlocktime)
      card->LimitTime = std::uint32_t(room.time()) + kBargain;
  }
}
static void TellAll(Room& room) {
  // Has to come first: it also fills the card list, which is then sent as it stands.
  HoldBargains(room);
  room.Tell(SM_CARD_LIST);
  room.Send(SM_FIRST_RECHARGE, {.status = FirstOf(room).status, .Items = FirstGifts()});
}

const Answers kCards{
    {CM_GET_CARD_DIAMOND, PayToday}, {CM_CARD_BUY_DIAMOND, Sell}, {CM_FIRST_RECHARGE_REWARD, RewardFirst}};
const Paid kForMoney{SellForMoney};
const PaymentSeen kFirst{NoteFirst};
const Events kDays{{EachLogin, TellAll}, {EachMorning, PassDay}};
}

Ref<PROTO_DIAMOND::TCard> standin::MonthCard(Room& room, std::uint32_t id) {
  using PROTO_DIAMOND::TCard;
  const auto card = FindBy(room.Kept(PROTO_DIAMOND::SM_CARD_LIST).Cards, &TCard::Id, PROTO_DIAMOND::ECardId(id));
  // A card counts while it has days left, and for kOnTheWay after its noted end. One that has
  // never ended has 0 there, which lies far in the past.
  const bool isHeld = card && (card->RemainDays > 0 || room.time() < room.Number(cards::kCardEnded, id) + kOnTheWay);
  return isHeld ? card : nullptr;
}
Ref<PROTO_DIAMOND::TCard> standin::CardOfType(Room& room, std::uint32_t type) {
  using PROTO_DIAMOND::TCard;
  // Looks the card up by the type from its row, then leaves it to MonthCard to decide whether it
  // is held.
  const auto card = FindBy(room.Kept(PROTO_DIAMOND::SM_CARD_LIST).Cards, &TCard::CardType, type);
  return card ? MonthCard(room, std::uint32_t(card->Id)) : nullptr;
}
