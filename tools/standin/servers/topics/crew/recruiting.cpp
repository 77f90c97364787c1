// Houses in which somebody of the crew can be won over: eight at a time, others each morning and for money.
#include "data/global/records.h"
#include "data/prices/shops.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_MEMBER_RECRUIT.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMemberRecruitGlobal.h"
#include "tables/StdMemberRecruitHouse.h"
#include "tools/standin/servers/topics/crew/crew.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::recruiting {
using namespace PROTO_MEMBER_RECRUIT;
using namespace PROTO_ERROR;
using PROTO_MEMBER_RECRUIT::EItemType;

static void RefuseRecruit(Room& room, std::uint32_t error) { room.Send(SCM_MEMBER_RECRUIT_ERROR, {.Error = error}); }
static Row<StdMemberRecruitGlobal> Rules() { return GetMetaData<StdMemberRecruitGlobal>(1); }

static TRecruitInfo& Known(Room& room, std::uint32_t house) {   // how often he was won, and how far he is this time
  return FindOrAdd(room.Kept(SCM_MEMBER_RECRUIT_ALL_INFO).RecruitInfo, &TRecruitInfo::RecruitStdID,
                   {.RecruitStdID = house});
}
// The half that he is furthest with stays. What he has paid for the others counts when their turn comes again.
static void Offer(Room& room) {
  constexpr std::size_t kHouses = 8, kStaying = kHouses / 2;
  auto& offers = room.Kept(SCM_MEMBER_RECRUIT_INFO).RecruitInfo;
  // Progress is saved before the offers are cleared. Houses already won are left out, since
  // Recruit has set their saved value to 0 and this would bring the full one back.
  for (const auto& offer : offers)   // earlier versions kept it there alone
    if (!offer->IsRecruitSuccess) Known(room, offer->RecruitStdID).RecruitValue = offer->RecruitValue;
  const auto begun = [&](const Row<StdMemberRecruitHouse>& house) {
    return Known(room, std::uint32_t(house->ID)).RecruitValue;
  };
  auto houses = EveryRow<StdMemberRecruitHouse>();
  // Shuffling comes first, so that chance decides among equals and fills the rest.
  std::shuffle(houses.begin(), houses.end(), gChance);
  // Only the front is put in order, by progress. If two houses stand at 30 and 10 and the others
  // at 0, those two stay and the other six are left to chance.
  std::ranges::partial_sort(houses, houses.begin() + std::min(kStaying, houses.size()), std::greater(), begun);
  offers.clear();
  // With fewer than eight houses in the table, he is offered what there is.
  for (std::size_t i = 0; i < std::min(kHouses, houses.size()); ++i)
    offers.push_back(Known(room, std::uint32_t(houses[i]->ID)));
}
static void TellAll(Room& room) { room.Tell(SCM_MEMBER_RECRUIT_ALL_INFO); }
static void Tell(Room& room) {
  // The first time there are no offers yet, so they are made before he is told.
  if (room.Kept(SCM_MEMBER_RECRUIT_INFO).RecruitInfo.empty()) Offer(room);
  room.Tell(SCM_MEMBER_RECRUIT_INFO);
}

static bool TakeItems(Room& room, int kind, int count) {
  const auto item = ItemOfKind(room, std::uint32_t(kind));
  // Too few of them is a refusal, and nothing is taken.
  if (!item || item->Count < std::uint32_t(count)) {
    RefuseRecruit(room, eError_MemberRecruit_ItemError);
    return false;
  }
  return Take(room, item, std::uint32_t(count));
}
static bool PayForAttempt(Room& room, const StdMemberRecruitHouse& house, EItemType way, std::uint32_t tried) {
  if (way == EItemType_Special) return TakeItems(room, house.CurrencyExclusiveItemId, house.CurrencyExclusiveItemIdNum);
  if (way == EItemType_Normal) return TakeItems(room, house.CurrencyItemId, house.CurrencyItemIdNum);
  // Money is asked for only after the free attempts. The count includes attempts made with items:
  // if three are free and he has used items three times, the next one without an item costs money.
  return int(tried) < Rules()->FreeAssemblyTimesDay ||
         Pay(room, std::uint32_t(house.CurrencyType), std::uint32_t(house.CurrencyNum));
}
static void Recruit(Room& room, const TCSM_MEMBER_RECRUIT& ask) {
  constexpr std::uint32_t kOneInFive = 5;   // counts twice
  auto& state = room.Kept(SCM_MEMBER_RECRUIT_INFO);
  const auto house = GetMetaData<StdMemberRecruitHouse>(int(ask.RecruitStdId));
  const auto offer =
      std::ranges::find(state.RecruitInfo, ask.RecruitStdId, [](auto& info) { return info->RecruitStdID; });
  // It is not enough that the house exists, it must be among those on offer now.
  if (!house || offer == state.RecruitInfo.end()) return RefuseRecruit(room, eError_MemberRecruit_invalidRecruitId);
  TRecruitInfo& info = **offer;
  if (info.IsRecruitSuccess) return RefuseRecruit(room, eError_MemberRecruit_RecruitValueMax);
  // Extra attempts raise the day's limit: 10 and 2 extra allow 12.
  if (int(state.RecruitCnt) >= Rules()->AssemblyTimesMax + int(state.ExtraUseItemCnt))
    return RefuseRecruit(room, eError_MemberRecruit_RecruitCntMax);
  if (int(info.RecruitGetCnt) >= house->RecruitCntMax) return RefuseRecruit(room, eError_MemberRecruit_RecruitMax);
  // Payment comes after the other refusals, so he does not pay for an attempt that can't take
  // place.
  if (!PayForAttempt(room, *house, ask.UseItemType, state.RecruitCnt)) return;
  const std::uint32_t rate = gChance() % kOneInFive == 0 ? 2 : 1;
  info.RecruitValue += std::uint32_t(house->AssembleValue) * rate;
  info.IsRecruitSuccess = int(info.RecruitValue) >= house->AssembleValueMax;
  TRecruitInfo& known = Known(room, ask.RecruitStdId);
  // After a success the next time starts from 0, while the offer keeps its full value and shows as
  // won. Otherwise the progress is saved, so it outlasts a change of offers.
  known.RecruitValue = info.IsRecruitSuccess ? 0 : info.RecruitValue;
  if (info.IsRecruitSuccess) info.RecruitGetCnt = ++known.RecruitGetCnt;
  // The count rises inside the message, so the client gets the number with this attempt in it. The
  // new member follows the answer.
  room.Send(SCM_MEMBER_RECRUIT, {.RecruitInfo = info, .Rate = rate, .RecruitCnt = ++state.RecruitCnt});
  if (info.IsRecruitSuccess) AddMember(room, house->MemberId);
}

static void Refresh(Room& room) {
  auto& state = room.Kept(SCM_MEMBER_RECRUIT_INFO);
  if (int(state.RefreshCnt) >= Rules()->ResertTimes) return RefuseRecruit(room, eError_MemberRecruit_ResertCntMax);
  // The price depends on how many refreshes went before. One without money in it is free.
  const PriceTag price = PriceOfRecruitRefresh(int(state.RefreshCnt));
  if (price.money && !Pay(room, std::uint32_t(price.currency), std::uint32_t(price.money))) return;
  // The count rises only once he has paid, and before Tell sends it.
  ++state.RefreshCnt;
  Offer(room);
  Tell(room);
}
static void Reset(Room& room, const TCSM_MEMBER_RESET_RECRUIT& ask) {
  const auto house = GetMetaData<StdMemberRecruitHouse>(int(ask.RecruitStdId));
  // A reset is possible only where the house allows it and its number of successes is used up.
  if (!house || !house->Resettable || int(Known(room, ask.RecruitStdId).RecruitGetCnt) < house->RecruitCntMax)
    return RefuseRecruit(room, eError_MemberRecruit_CannotRefRecruitCnt);
  if (!Pay(room, std::uint32_t(house->ResetRecruitCurrencyType), std::uint32_t(house->ResetRecruitCurrencyNum))) return;
  Known(room, ask.RecruitStdId).RecruitGetCnt = 0;
  room.Send(SCM_MEMBER_RESET_RECRUIT, {.RecruitStdId = ask.RecruitStdId, .RecruitCnt = 0});
  const auto offer =
      FindBy(room.Kept(SCM_MEMBER_RECRUIT_INFO).RecruitInfo, &TRecruitInfo::RecruitStdID, ask.RecruitStdId);
  // The saved count is reset in any case. The offers change, and are sent again, only if the house
  // is among them.
  if (!offer) return;
  offer->RecruitGetCnt = 0;
  Tell(room);
}
static void Renew(Room& room) {
  auto& state = room.Kept(SCM_MEMBER_RECRUIT_INFO);
  // Extra attempts are used up only beyond the daily number. With 10 a day, 13 made and 5 extra, 3
  // go and 2 are left. After 7 the difference is negative and the clamp takes none. This must come
  // before the counts are set to 0.
  const int used = int(state.RecruitCnt) - Rules()->AssemblyTimesMax;
  state.ExtraUseItemCnt -= std::uint32_t(std::clamp(used, 0, int(state.ExtraUseItemCnt)));
  state.RecruitCnt = state.RefreshCnt = 0;
  Offer(room);
  Tell(room);   // he may be looking at them
}

constexpr int kOrders = 71;   // item_type
static void UseOrder(Room& room, const StdItem_Stuff&, std::uint32_t count) {
  // Extra attempts add up and outlast the morning until they are used, as Renew takes away just
  // the used ones.
  room.Kept(SCM_MEMBER_RECRUIT_INFO).ExtraUseItemCnt += count;
  Tell(room);
}
const Uses kMoreAttempts{kOrders, UseOrder};

const Answers kRecruiting{{CSM_MEMBER_RECRUIT_ALL_INFO, TellAll},
                          {CSM_MEMBER_RECRUIT_INFO, Tell},
                          {CSM_MEMBER_RECRUIT, Recruit},
                          {CSM_MEMBER_REFRESH, Refresh},
                          {CSM_MEMBER_RESET_RECRUIT, Reset}};
const Events kMornings{{EachMorning, Renew}};
}
