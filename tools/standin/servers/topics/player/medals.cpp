// Medals that rise with deeds or are found in battles, and honours: each try to light one is surer than the last.
#include "data/prices/honours.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_MEDAL_WALL.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdMedalCondition.h"
#include "tables/StdMedalDrop.h"
#include "tables/StdMedalHonor.h"
#include "tools/standin/servers/topics/matches/reports.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_MEDAL_WALL;

namespace standin {
// Looks the id up from the front of the list and adds first only when nothing matches. For an
// entry that is already there, the other fields of first are ignored, so what it has counted so
// far stays.
template <class Entry>
static Ref<Entry> EntryOf(List<Ref<Entry>>& list, std::uint32_t Entry::* id, const Entry& first) {
  for (const auto& entry : list)
    if ((*entry).*id == first.*id) return entry;
  list.push_back(first);
  return list.back();
}
// A medal nobody has asked about yet joins the kept list at rank 1 with nothing counted, even when
// the question is only a check such as HasMedals.
static Ref<TMedalAchieveMent> MedalOf(Room& room, std::uint32_t id) {
  return EntryOf(room.Kept(SCM_MEDAL_LIST).MedalAchieveMentList, &TMedalAchieveMent::MedalStdID,
                 {.MedalStdID = id, .Rank = 1, .Count = 0});
}
static Ref<THonor> HonourOf(Room& room, std::uint32_t id) {
  return EntryOf(room.Kept(SCM_HOROR_LIST).HonorList, &THonor::HonorStdID, {.HonorStdID = id});
}

static void Medals(Room& room) { room.Tell(SCM_MEDAL_LIST); }
static void Honours(Room& room) { room.Tell(SCM_HOROR_LIST); }
static void RefuseHonour(Room& room, std::uint32_t error) { room.Send(SCM_MEDAL_ERROR, {.Error = error}); }

// The row is matched by the rank he holds now, so its Value is the count at which he leaves that
// rank.
static int CountNeeded(const TMedalAchieveMent& medal) {   // for the next rank; 0: there is none
  for (const auto& row : RowsWhere(&StdMedalCondition::MedalID, std::int32_t(medal.MedalStdID)))
    if (row->Rank == int(medal.Rank)) return row->Value;
  return 0;
}
// Deeds raise the medals of one ship type, and the report may add medals found in battle. A ship
// type outside 1 to 5 skips the first part only.
void CountForMedals(Room& room, int shipType, const std::array<int, 5>& deeds, const std::map<int, int>& report) {
  TSCM_MEDAL_UPDATE news;
  TSCM_MEDAL_RANK_UP risen;
  for (std::size_t i = 0; i < deeds.size(); ++i) {
    if (deeds[i] <= 0 || shipType < 1 || shipType > 5) continue;
    // Each ship type has a hundred of its own: type 3 with deeds[1] gives medal 302.
    const auto medal = MedalOf(room, std::uint32_t(shipType * 100 + int(i) + 1));
    medal->Count += std::uint32_t(deeds[i]);
    // Count is never lowered, so the needs are running totals and one battle can bring several
    // ranks. If ranks 1 and 2 need 10 and 30, a count of 35 goes to rank 3 and reports two rises.
    // The test for above 0 ends the loop at the last rank, where any count would pass.
    for (int needed; (needed = CountNeeded(*medal)) > 0 && int(medal->Count) >= needed;) {
      ++medal->Rank;
      risen.Medals.push_back(TMedalRankUp{medal->MedalStdID, medal->Rank});
    }
    news.MedalAchieveMentList.push_back(medal);
  }
  for (const auto& found : RowsWhere(&StdMedalDrop::Open, 1)) {   // BehaviorID: what he did for it
    if (const auto done = report.find(found->BehaviorID); done == report.end() || done->second <= 0) continue;
    const auto drop = EntryOf(room.Kept(SCM_MEDAL_LIST).MedalDropList, &TMedalDrop::MedalStdID,
                              {.MedalStdID = std::uint32_t(found->ID), .Count = 0});
    // One battle gives one of each drop, however often the deed was done in it.
    ++drop->Count;
    news.MedalDropList.push_back(drop);
  }
  // The update goes out even with empty lists; the message about ranks only when one has risen.
  room.Send(SCM_MEDAL_UPDATE, news);
  if (!risen.Medals.empty()) room.Send(SCM_MEDAL_RANK_UP, risen);
}

// Up to five pairs of Medal and Rank columns must be met, and an equal rank is enough. A medal id
// of 0 marks an unused pair.
static bool HasMedals(Room& room, const Row<StdMedalHonor>& honour) {
  for (int i = 1; i <= 5; ++i)
    if (const int medal = NumberedColumn(honour, "Medal", i);
        medal > 0 && int(MedalOf(room, std::uint32_t(medal))->Rank) < NumberedColumn(honour, "Rank", i))
      return false;
  return true;
}
// PriceOfHonour asks the lambda about the parts. It answers with all he holds but bills no more
// than is needed: with 4 held of 10 needed, 4 go on the bill and 4 is the answer.
static Bill BillFor(Room& room, const Row<StdMedalHonor>& honour) {   // what he has of it, and money for the rest
  Bill bill;
  const HonourPrice price = PriceOfHonour(honour, [&](const HonourPart& part) -> std::int64_t {
    const auto id = std::uint32_t(part.id);
    const auto item = part.isItem ? ItemOfKind(room, id) : nullptr;
    const std::uint32_t held = part.isItem ? (item ? item->Count : 0) : AmountOf(room, id);
    if (held) (part.isItem ? bill.items : bill.money)[id] += std::min(held, std::uint32_t(part.needed));
    return held;
  });
  // Added, not assigned: a part may already have put the same currency on the bill.
  if (price.money) bill.money[std::uint32_t(price.currency)] += std::uint32_t(price.money);
  return bill;
}
// All refusals come before the payment, so they cost nothing. Once the bill is paid it stays paid,
// whether the honour lights or not.
static void Light(Room& room, const TCSM_HONOR_LIGHT& ask) {
  constexpr std::uint32_t kWeights = 10, kSure = 10'000;   // of StdMedalHonor
  const auto row = GetMetaData<StdMedalHonor>(int(ask.HonorStdID));
  if (!row || !HasMedals(room, row)) return RefuseHonour(room, PROTO_ERROR::eError_ItemStuffLack);
  const auto honour = HonourOf(room, ask.HonorStdID);
  if (honour->IsBright) return RefuseHonour(room, PROTO_ERROR::eError_Medal_HonorLighted);
  if (!PayBill(room, BillFor(room, row), RefuseHonour)) return;
  // LightNum grows before it is used, so the first try reads Weight1, and the tenth and later ones
  // Weight10.
  const int weight = NumberedColumn(row, "Weight", int(std::min(++honour->LightNum, kWeights)));
  // The roll is 0 to 9999, so a weight of 2500 lights one try in four and 10000 cannot fail.
  honour->IsBright = int(gChance() % kSure) < weight;
  if (honour->IsBright) honour->ExpireTime = std::uint32_t(room.time() + row->KeepTime);
  room.Send(SCM_HONOR_UPDATE, {.Honor = honour});
}
static void Wear(Room& room, const TCSM_HONOR_ACTIVE& ask) {
  const auto honour = HonourOf(room, ask.HonorStdID);
  if (!honour->IsBright) return RefuseHonour(room, PROTO_ERROR::eError_ItemStuffLack);
  honour->IsActive = ask.IsActive;
  room.Send(SCM_HONOR_UPDATE, {.Honor = honour});
}
// Everything but the id goes back to its default, so the tries start again from the lowest weight
// and the honour is no longer worn.
static void EndHonours(Room& room) {
  for (const auto& honour : room.Kept(SCM_HOROR_LIST).HonorList)
    if (honour->IsBright && honour->ExpireTime <= room.time()) {
      *honour = THonor{.HonorStdID = honour->HonorStdID};
      room.Send(SCM_HONOR_UPDATE, {.Honor = honour});
    }
}

const Answers kMedals{
    {CSM_MEDAL_LIST, Medals}, {CSM_HONOR_LIST, Honours}, {CSM_HONOR_LIGHT, Light}, {CSM_HONOR_ACTIVE, Wear}};
const Events kHonours{{EachSecond, EndHonours}};
}
