// Machines for capsules. An ordinary try may cost a level, and the last one breaks the ball; a protected one costs
// none.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_GASHAPON.h"
#include "tables/StdCapsule.h"
#include "tables/StdCapsuleAward.h"
#include "tables/StdCapsuleCommodity.h"
#include "tables/StdCapsuleLevel.h"
#include "tables/StdCapsuleVarWt.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::capsules {
using namespace PROTO_GASHAPON;

// Runs machines in which a captain draws a ball, raises it level by level and trades it for a
// prize. Draw pays for a ball of level 1, Raise tries to lift it as far as level 7, TellPrize
// shows what it holds, and GivePrize hands that over and empties the machine. Ball, number of
// draws, prizes taken and purchases are kept for each machine. A gashaponId of 0 means that there
// is no ball: then raising and taking are refused, while with a ball in it drawing is.
constexpr std::uint32_t kProtected = 2, kLevels = 7;
constexpr double kRises = 0.55;

static void RefuseCapsule(Room& room, std::uint32_t error) { room.Send(SCM_GASHAPON_ERROR, {.error = error}); }
// Returns true so that a caller can refuse and give its result in one expression, as PayCoins does
// with !Refused.
static bool Refused(Room& room, std::uint32_t error) {
  RefuseCapsule(room, error);
  return true;
}
// Makes sure that there is a ball record, if only an empty one, so callers may dereference
// gashaponinfo without a check.
static TSCM_GASHAPON_INFO& MachineOf(Room& room, std::uint32_t machine) {
  auto& info = room.Kept(SCM_GASHAPON_INFO, machine);
  info.StdCapsuleId = machine;
  if (!info.gashaponinfo) info.gashaponinfo = TGashaponInfo{};
  return info;
}
// True means that he may go on: a price of 0 or less costs nothing. Lack of money is tested first,
// to answer with this feature's own error.
static bool PayCoins(Room& room, const StdCapsule& machine, int price) {
  if (price > 0 && !CanPay(room, std::uint32_t(machine.MoneyType), std::uint32_t(price)))
    return !Refused(room, PROTO_ERROR::eError_Cashapon_currencyNotEnough);
  return price <= 0 || Pay(room, std::uint32_t(machine.MoneyType), std::uint32_t(price));
}

const NumberName kDrawnPlace{"drawn prize of capsule machine {0}"};
// The drawn place belongs to one ball at one level. If it stayed, PlaceOf would use it for the
// award of the next level, where he may have that place already or where it may not exist.
static void Change(Room& room, std::uint32_t machine, const TGashaponInfo& ball) {   // what it held is gone
  MachineOf(room, machine).gashaponinfo = ball;
  room.Number(kDrawnPlace, machine) = 0;
}

static void TellMachine(Room& room, const TCSM_GASHAPON_INFO& ask) {
  room.Send(SCM_GASHAPON_INFO, MachineOf(room, ask.StdCapsuleId));
}
static void Draw(Room& room, const TCSM_GASHAPON_LOTTERY& ask) {
  const auto rules = FindMetaData<StdCapsule>(int(ask.StdCapsuleId));
  auto& machine = MachineOf(room, ask.StdCapsuleId);
  if (!rules || machine.gashaponinfo->gashaponId) return RefuseCapsule(room, PROTO_ERROR::eError_Cashapon_lotteryError);
  // The first StartCurrencyFree draws cost nothing: with 1 there, the draw at buycnt 0 is free and
  // the one at buycnt 1 is paid. The count rises only after the payment.
  if (!PayCoins(room, *rules, int(machine.buycnt) < rules->StartCurrencyFree ? 0 : rules->StartCurrency)) return;
  const auto balls = RowsWhere(&StdCapsuleVarWt::CapsuleID, rules->StdCapsuleID);
  const auto ball = balls[std::uniform_int_distribution<std::size_t>(0, balls.size() - 1)(gChance)];
  ++machine.buycnt;
  Change(room, ask.StdCapsuleId, {.gashaponId = std::uint32_t(ball->StdCapsuleVarWtID), .lv = 1, .isSuccess = true});
  // Comes with each draw, whatever becomes of the ball.
  Earn(room, std::uint32_t(rules->FailedMoneyType), std::uint32_t(rules->Num));
  room.Send(SCM_GASHAPON_LOTTERY,
            {.gashaponId = machine.gashaponinfo->gashaponId, .lv = 1, .StdCapsuleId = ask.StdCapsuleId});
}
static void Raise(Room& room, const TCSM_GASHAPON_ADD& ask) {
  const auto rules = FindMetaData<StdCapsule>(int(ask.StdCapsuleId));
  // A copy, so the kept ball stays as it was if the payment fails; Change stores the result.
  TGashaponInfo ball = *MachineOf(room, ask.StdCapsuleId).gashaponinfo;
  if (!rules || !ball.gashaponId) return RefuseCapsule(room, PROTO_ERROR::eError_Cashapon_LotteryFirst);
  if (ball.lv >= kLevels) return RefuseCapsule(room, PROTO_ERROR::eError_Cashapon_UnkownAdd);
  const bool isProtected = ask.addType == kProtected;
  // A protected try has a price for each level, in the column numbered like the ball's present
  // level; an ordinary one costs the same at all levels.
  if (!PayCoins(room, *rules, isProtected ? NumberedColumn(rules, "PursueProtect", int(ball.lv)) : rules->PursueFree))
    return;
  // The try is counted before the test, and tries without a rise add up: with SureUp at 5, the
  // fifth rises for certain and chance isn't asked.
  ball.isSuccess = int(++ball.addCnt) >= rules->SureUp || std::bernoulli_distribution(kRises)(gChance);
  // A rise sets the count of tries back. An ordinary failure takes a level but keeps that count:
  // level 3 becomes 2, and level 1 becomes 0, which replaces the ball by an empty one, so that
  // Draw is open again. A protected failure changes only the count.
  if (ball.isSuccess) {
    ++ball.lv;
    ball.addCnt = 0;
  } else if (!isProtected && --ball.lv == 0)
    ball = TGashaponInfo{};
  // Done after a failure, too, so even a protected one makes the ball draw its prize afresh.
  Change(room, ask.StdCapsuleId, ball);
  room.Send(SCM_GASHAPON_ADD, {.addType = ask.addType, .gashaponinfo = ball, .StdCapsuleId = ask.StdCapsuleId});
}

static Row<StdCapsuleLevel> LevelOf(const TGashaponInfo& ball, std::uint32_t machine) {
  return FirstRow<StdCapsuleLevel>(
      [&](auto& row) { return row.CapsuleID == int(machine) && row.CapsuleLevel == int(ball.lv); });
}
// The kind of ball picks the column, so kind 3 reads Capsule3Award1, unless the level names a
// special award, which then holds for all kinds.
static Row<StdCapsuleAward> AwardOf(const TGashaponInfo& ball, const StdCapsuleLevel& level) {
  const int kind = GetMetaData<StdCapsuleVarWt>(int(ball.gashaponId))->CapsuleType;
  return GetMetaData<StdCapsuleAward>(
      level.IfUseSpecial == 1 ? level.CapsuleSpecial
                              : GetProperty(Row<StdCapsuleLevel>(&level), Format("Capsule{0}Award1", kind)).Get<int>());
}
// Places count from 0 and columns from 1: place 0 is Reward1ID. A column that is missing or holds
// no int gives 0, which ends the loop in PlacesLeft.
static std::uint32_t ColumnOf(const Row<StdCapsuleAward>& award, const char* column, std::uint32_t place) {
  const Any value = GetProperty(award, Format(column, place + 1));
  const int* number = value.TryGet<int>();
  return number ? std::uint32_t(*number) : 0;   // 0: there is no such place
}
// Some collections give each of their things once.
static List<std::uint32_t> PlacesLeft(Room& room, std::uint32_t machine, const Row<StdCapsuleAward>& award) {
  const auto& taken = room.Kept(SCM_GASHAPON_AWARDINFO, machine).awardinfo;
  List<std::uint32_t> places;
  for (std::uint32_t place = 0; ColumnOf(award, "Reward{0}ID", place); ++place)
    if (award->IsReuseItem != 1 || !AnyOf(taken, [&](auto& one) {
          // Award and place together tell what was taken, so the same place in the award of
          // another level stays open.
          return int(one->AwardID) == award->StdCapsuleAwardID && one->ItemIdx == place;
        }))
      places.push_back(place);
  return places;
}
// One of what its level holds; it stays the same until the ball changes. None: he has all of it, and gets fragments.
static std::optional<std::uint32_t> PlaceOf(Room& room, std::uint32_t machine, const Row<StdCapsuleAward>& award) {
  const auto places = PlacesLeft(room, machine, award);
  if (places.empty()) return std::nullopt;
  // Kept one higher, so that 0 can mean that nothing is drawn: of places 0 and 3 left, the second
  // is stored as 4 and returned as 3.
  std::int64_t& drawn = room.Number(kDrawnPlace, machine);   // from 1 on
  if (!drawn) drawn = places[std::uniform_int_distribution<std::size_t>(0, places.size() - 1)(gChance)] + 1;
  return std::uint32_t(drawn - 1);
}
static TAwardInfo PrizeAt(const Row<StdCapsuleAward>& award, std::optional<std::uint32_t> place) {
  return {.AwardID = std::uint32_t(award->StdCapsuleAwardID),
          .ItemID = place ? ColumnOf(award, "Reward{0}ID", *place) : 0,
          .Count = place ? ColumnOf(award, "Reward{0}Num", *place) : 0};
}
static void TellPrize(Room& room, const TCSM_GASHAPON_GETAWARDINFO& ask) {
  const TGashaponInfo& ball = *MachineOf(room, ask.StdCapsuleId).gashaponinfo;
  if (!ball.gashaponId) return RefuseCapsule(room, PROTO_ERROR::eError_Cashapon_LotteryFirst);
  const auto award = AwardOf(ball, *LevelOf(ball, ask.StdCapsuleId));
  // PlaceOf draws the prize here if need be and keeps it, so GivePrize later hands over the one
  // shown.
  room.Send(SCM_GASHAPON_GETAWARDINFO,
            {.awardinfo = PrizeAt(award, PlaceOf(room, ask.StdCapsuleId, award)), .StdCapsuleId = ask.StdCapsuleId});
}
static void GivePrize(Room& room, const TCSM_GASHAPON_GETAWARD& ask) {
  TGashaponInfo& ball = *MachineOf(room, ask.StdCapsuleId).gashaponinfo;
  if (!ball.gashaponId) return RefuseCapsule(room, PROTO_ERROR::eError_Cashapon_GetdAward);
  const auto level = LevelOf(ball, ask.StdCapsuleId);
  const auto award = AwardOf(ball, *level);
  const auto place = PlaceOf(room, ask.StdCapsuleId, award);
  // Ball, place and prize have to be worked out before Change, which empties the very ball that
  // the reference points to.
  const TAwardInfo prize = PrizeAt(award, place);
  place ? Give(room, prize.ItemID, prize.Count)
        : Earn(room, std::uint32_t(level->MoneyType), std::uint32_t(level->AwardReuse));
  Change(room, ask.StdCapsuleId, {});
  const Ref<TGetedAwardInfo> taken = TGetedAwardInfo{.AwardID = prize.AwardID, .ItemIdx = place.value_or(0)};
  // Without a place he got fragments, and there is nothing new to note as taken.
  if (place) room.Kept(SCM_GASHAPON_AWARDINFO, ask.StdCapsuleId).awardinfo.push_back(taken);
  room.Send(SCM_GASHAPON_GETAWARD, {.StdCapsuleId = ask.StdCapsuleId, .awardinfo = taken});
}
static void TellTaken(Room& room, const TCSM_GASHAPON_AWARDINFO& ask) {
  auto& taken = room.Kept(SCM_GASHAPON_AWARDINFO, ask.StdCapsuleId);
  taken.StdCapsuleId = ask.StdCapsuleId;
  room.Send(SCM_GASHAPON_AWARDINFO, taken);
}

static TSCM_GASHAPON_EXCHANGE& ShopOf(Room& room, std::uint32_t machine) {
  auto& shop = room.Kept(SCM_GASHAPON_EXCHANGE, machine);
  shop.StdCapsuleId = machine;
  for (const auto& goods : EveryRow<StdCapsuleCommodity>())
    if (HasForGood(room, std::uint32_t(goods->CommodityItem))) {   // sold out for him
      const auto id = std::uint32_t(goods->StdCapsuleCommodityID);
      // Counting such goods as bought up to their limit makes the ordinary limit check refuse
      // them: with a limit of 3, Count becomes 3.
      FindOrAdd(shop.StdExchangeInfo, &TExchageItemInfo::StdID, {.StdID = id}).Count = std::uint32_t(goods->Limit_Num);
    }
  return shop;
}
static void TellShop(Room& room, const TCSM_GASHAPON_EXCHANGEINFO& ask) {
  room.Send(SCM_GASHAPON_EXCHANGE, ShopOf(room, ask.StdCapsuleId));
}
static void SellForFragments(Room& room, const TCSM_GASHAPON_EXCHANGE& ask) {
  const auto goods = FindMetaData<StdCapsuleCommodity>(int(ask.StdDropItemId));
  if (!goods) return RefuseCapsule(room, PROTO_ERROR::eError_Cashapon_StdCapsuleCommodity);
  auto& shop = ShopOf(room, ask.StdCapsuleId);
  auto& bought = FindOrAdd(shop.StdExchangeInfo, &TExchageItemInfo::StdID, {.StdID = ask.StdDropItemId});
  // A limit of 0 means that there is none.
  if (goods->Limit_Num && int(bought.Count) >= goods->Limit_Num)
    return RefuseCapsule(room, PROTO_ERROR::eError_Cashapon_ExchangeCntNotEnough);
  if (!CanPay(room, std::uint32_t(goods->MoneyType), std::uint32_t(goods->MoneyNum)))
    return RefuseCapsule(room, PROTO_ERROR::eError_Cashapon_DebrisNotEnough);
  Pay(room, std::uint32_t(goods->MoneyType), std::uint32_t(goods->MoneyNum));
  ++bought.Count;
  Give(room, std::uint32_t(goods->CommodityItem), std::uint32_t(goods->Num));
  room.Send(SCM_GASHAPON_EXCHANGE, shop);
}

static void BeginAnew(Room& room, std::uint32_t activity) {   // the ball that he has raised stays
  for (const auto& rules : RowsWhere(&StdCapsule::ActivityID, int(activity))) {
    const auto machine = std::uint32_t(rules->StdCapsuleID);
    // With the count back at 0, the free draws are there again.
    MachineOf(room, machine).buycnt = 0;
    room.Kept(SCM_GASHAPON_AWARDINFO, machine).awardinfo.clear();
    // The old place was drawn from what he still lacked. Now that nothing counts as taken, the
    // ball that stays draws from all places of its award.
    room.Number(kDrawnPlace, machine) = 0;
    room.Kept(SCM_GASHAPON_EXCHANGE, machine).StdExchangeInfo.clear();
    TellMachine(room, {.StdCapsuleId = machine});
    TellTaken(room, {.StdCapsuleId = machine});
    TellShop(room, {.StdCapsuleId = machine});
  }
}
const Rounds kMachineRounds{BeginAnew};

const Answers kCapsules{{CSM_GASHAPON_INFO, TellMachine},
                        {CSM_GASHAPON_LOTTERY, Draw},
                        {CSM_GASHAPON_ADD, Raise},
                        {CSM_GASHAPON_GETAWARDINFO, TellPrize},
                        {CSM_GASHAPON_GETAWARD, GivePrize},
                        {CSM_GASHAPON_AWARDINFO, TellTaken},
                        {CSM_GASHAPON_EXCHANGEINFO, TellShop},
                        {CSM_GASHAPON_EXCHANGE, SellForFragments}};
}
