// Gifts for likes, invitations and shares: the page has its likes, and the captain has told two friends.
#include "data/global/records.h"
#include "messages/PROTO_FACEBOOK.h"
#include "tables/StdFacebook.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::social_gifts {
using namespace PROTO_FACEBOOK;
using PROTO_FACEBOOK::SM_ERROR;

// Offers the gifts of the StdFacebook table and hands them out. What the client reports is counted
// in kReported; TellGifts turns the counts into each gift's progress, and Judge derives its
// status. GiveGift trusts that status alone, so the list has to be told before a gift can be
// taken.
const NumberName kReported{"reported to the network: {0}"};   // by EGiftType, and what was shared by its gift
static std::uint32_t Reached(Room& room, const TGift& gift) {
  // These are the counts to start from, to which his own reports are added. A share reported twice
  // stands at 1 + 2 = 3.
  const std::uint32_t before = gift.type == EGiftType_Like ? 12'000 : gift.type == EGiftType_Invite ? 2 : 1;
  return before + std::uint32_t(room.Number(kReported, gift.type == EGiftType_Share ? int(gift.id) : int(gift.type)));
}
static void Judge(TGift& gift, const StdFacebook& row) {
  const bool isShare = gift.type == EGiftType_Share;   // each one earns its prize, up to some number of times
  const std::uint32_t most = isShare ? std::uint32_t(row.receive) : 1;
  // A share is earned again with every report beyond those already rewarded; other gifts need
  // their condition once. With receive 3, have_count 2 and get_count 1, two are left and one is
  // waiting. Once that is taken, one is left and it runs on.
  const bool isEarned = isShare ? gift.have_count > gift.get_count : int(gift.have_count) >= row.condition;
  // The smaller of the two is subtracted, as these numbers are unsigned and would wrap around if
  // he had taken more than the table now allows.
  gift.can_get_count = most - std::min(most, gift.get_count);
  gift.status = gift.can_get_count == 0 ? EGiftStatus_finish : isEarned ? EGiftStatus_waitReward : EGiftStatus_runing;
}
static void TellGifts(Room& room) {
  auto& gifts = room.Kept(SM_FB_GIFT_LIST).giftList;
  for (const auto [id, row] : GetMetaDataMap<StdFacebook>()) {
    // An entry that exists keeps its get_count; only progress and status are worked out anew.
    auto& gift = FindOrAdd(gifts, &TGift::id, {.id = std::uint32_t(row->id), .type = EGiftType(row->package_typ)});
    gift.have_count = Reached(room, gift);
    Judge(gift, *row);
  }
  room.Tell(SM_FB_GIFT_LIST);
}
static void GiveGift(Room& room, const TCM_ASK_GET_AWARD& ask) {
  const auto gift = FindBy(room.Kept(SM_FB_GIFT_LIST).giftList, &TGift::id, ask.gift_id);
  if (!gift || gift->status != EGiftStatus_waitReward)
    return room.Send(SM_ERROR, {.error_code = PROTO_ERROR::eError_Task_CannotGetReward});
  const auto row = GetMetaData<StdFacebook>(int(ask.gift_id));
  // Counted before Judge, so that the update already shows the gift as taken and the same prize
  // can't be asked for twice.
  ++gift->get_count;
  Judge(*gift, *row);
  // A row has up to two prizes; an item of 0 or less marks an empty place.
  for (const auto& [item, count] : {std::pair(row->item_id, row->Num), {row->item_id1, row->Num1}})
    if (item > 0) Give(room, std::uint32_t(item), std::uint32_t(count));
  room.Send(SM_UPDATE_GIFT, {.gift = {*gift}});
}
static void TakeLike(Room& room) {
  ++room.Number(kReported, EGiftType_Like);
  TellGifts(room);
}
static void TakeShare(Room& room, const TCM_SHARE_OK& share) {
  ++room.Number(kReported, int(share.gift_id));
  TellGifts(room);
}
const Answers kSocialGifts{{CM_AKS_FB_GIFT_LIST, TellGifts},
                           {CM_ASK_GET_AWARD, GiveGift},
                           {CM_LOGIN_FB, TellGifts},
                           {CM_LIKE_OK, TakeLike},
                           {CM_SHARE_OK, TakeShare}};
}
