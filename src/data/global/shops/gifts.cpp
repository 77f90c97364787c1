// Keeps groups of gifts and chains of packs.
#include "data/global/shops/gifts.h"

#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/records.h"
#include "data/global/shops/recharge.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_LEVELUP_PACK.h"
#include "messages/PROTO_NEW_PLAYER_GIFT.h"
#include "messages/PROTO_RECHARGE.h"
#include "tables/StdGiftGroup.h"
#include "tables/StdGiftRecharge.h"
#include "tables/StdNewPlayGift.h"
using PROTO_NEW_PLAYER_GIFT::TGiftGroup;

// Holds the gift groups by id and works out what can be shown from them. InitGiftGroupMap replaces
// the whole map and must run before RefreshGiftGroup, which updates only groups already there. The
// free functions join this state with the gift tables to give the groups on offer, the time left,
// the product and the straight-up gifts. EndOf is the common reading of a group's end, used for
// both the countdown and the opening check.
void Gifts::InitGiftGroupMap(const List<Ref<TGiftGroup>>& groups) {
  GiftGroupMap.Clear();
  for (const Ref<TGiftGroup>& group : groups) GiftGroupMap[group->GiftGroupID] = group;
}
void Gifts::RefreshGiftGroup(const Ref<TGiftGroup>& group) {
  // A group that isn't in the map yet is ignored, not added.
  if (GiftGroupMap.Contains(group->GiftGroupID)) GiftGroupMap[group->GiftGroupID] = group;
}
bool Gifts::IsOpenGift() const {
  for (const auto& [id, group] : GiftGroupMap)
    if (group->IsOpen) return true;
  return false;
}

List<Ref<TGiftGroup>> GlobalDatas::GiftGroupsOnOffer() {
  const auto rows = SortedBy(&StdGiftGroup::Order, EveryRow<StdGiftGroup>());
  List<Ref<TGiftGroup>> groups;
  for (const auto& row : rows) {
    const auto group = ValueAt(Datas<Gifts>().GiftGroupMap, std::uint32_t(row->Group));
    // Order must lie between 1 and the number of rows: with 8 rows, a group with order 0 or 9 is
    // hidden even if it is open.
    if (group && group->IsOpen && row->Order > 0 && row->Order <= int(rows.size())) groups.push_back(group);
  }
  return groups;
}
bool GlobalDatas::IsFreeGiftWaiting() {
  return AnyOf(GiftGroupsOnOffer(), [](const Ref<TGiftGroup>& group) {
    const auto gift = FindMetaData<StdNewPlayGift>(int(group->CurGiftID));
    return group->IsGrey && gift && gift->GiftType == PROTO_NEW_PLAYER_GIFT::eBuyType_Free;   // "grey" can be bought
  });
}
Ref<PROTO_LEVELUP_PACK::TPack> GlobalDatas::RunningRankPack() {
  const auto pack = Datas<Gifts>().NowLevelUpPackData;
  // A pack with ID 0 counts as none, and so does one whose ExpireTime is this very second.
  return pack && pack->ID && pack->ExpireTime > CurServerTime() ? pack : nullptr;
}

std::int64_t GlobalDatas::EndOf(const TGiftGroup& group) {   // the server says when, or for how long
  if (group.EndTime == 0) return 0;
  // An EndTime below BeginTime is a length: a start of 1700000000 and an end of 86400 give
  // 1700086400. The sum is made in 64 bits so that it can't wrap. 0 stands for no end.
  return group.EndTime < group.BeginTime ? std::int64_t(group.BeginTime) + group.EndTime : group.EndTime;
}
std::string GlobalDatas::TimeLeftText(const TGiftGroup& group, const GiftClock& clock) {
  constexpr std::int64_t kDay = 86400;
  const auto row = GetMetaData<StdGiftGroup>(int(group.GiftGroupID));
  // Counts down to the end only for a group that never resets and has an end; otherwise to the
  // next reset.
  const bool ends = row && row->ResetType == 0 && group.EndTime != 0;
  const std::int64_t left = (ends ? EndOf(group) : group.ResetTime) - CurServerTime();
  // hiddenFrom is in days: with 3, the text appears only when less than 259200 seconds are left.
  if (left <= 0 || left >= clock.hiddenFrom * kDay) return "";
  return Localise(ends ? clock.ends : clock.resets, GameUtil::FormatTimerString(left));
}
Ref<PROTO_RECHARGE::TItemInfo> GlobalDatas::ProductOf(const StdNewPlayGift& gift) {
  const auto row = FindMetaData<StdGiftRecharge>(gift.GiftID);
  return row ? Datas<Recharge>().GetRechargeById(row->Recharge) : nullptr;
}

std::string GlobalDatas::BadgeOf(const StdGiftGroup& group) {
  switch (group.GiftState1) {
    case 1: return Localise("ID_StdNewplayinggift_15");
    case 3: return Localise("ID_StdNewplayinggift_13");
    case 4: return Localise("ID_StdNewplayinggift_16");
    default: return Localise("ID_StdNewplayinggift_14");
  }
}
std::string GlobalDatas::KindOf(const StdGiftGroup& group) {
  return Localise(group.GiftState2 == 1   ? "ID_StraightUpWelfareHolidayRestrictions"
                  : group.GiftState2 == 2 ? "ID_StraightUpWelfareLifeRestrictions"
                                          : "ID_StraightUpWelfareRoutineRestrictions");
}

static bool IsStraightUp(const StdNewPlayGift& gift) {
  const std::int64_t now = CurServerTime();
  const auto group = ValueAt(Datas<Gifts>().GiftGroupMap, std::uint32_t(gift.Group));
  const auto row = group ? GetMetaData<StdGiftGroup>(gift.Group) : Row<StdGiftGroup>();
  // row is empty whenever group is, so testing row first makes it valid to read group after it.
  if (gift.Type != 1 || !row || row->Open != 1 || !group->IsOpen) return false;
  if (int(group->CurGiftID) != gift.GiftID) return false;   // its turn hasn't come
  // Only OpenType 1 is bound to time, with both ends included. EndOf gives 0 for a group without
  // an end, so such a group fails this test.
  return row->OpenType != 1 || (group->BeginTime <= now && now <= EndOf(*group));
}
List<Row<StdNewPlayGift>> GlobalDatas::StraightUpGifts() {
  return SortedBy(&StdNewPlayGift::Order, RowsWhere<StdNewPlayGift>(IsStraightUp));
}
bool GlobalDatas::IsStraightUpWelfareOpen() { return !StraightUpGifts().empty(); }
bool GlobalDatas::IsNew(const Row<StdNewPlayGift>& gift) {
  constexpr std::int64_t kDay = 24 * 60 * 60;
  // Mark is a time in seconds; the gift is new until exactly 24 hours after it.
  return CurServerTime() < gift->Mark + kDay;
}
