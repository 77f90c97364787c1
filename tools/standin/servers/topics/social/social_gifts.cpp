// Gifts for likes, invitations and shares: the page has its likes, and the captain has told two friends. Each share
// earns its prize once, up to some number of times.
#include "data/global/records.h"
#include "messages/PROTO_FACEBOOK.h"
#include "tables/StdFacebook.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::social_gifts {
using namespace PROTO_FACEBOOK;
using PROTO_FACEBOOK::SM_ERROR;

static std::uint32_t Reached(EGiftType type) {
  return type == EGiftType_Like ? 12'000 : type == EGiftType_Invite ? 2 : 1;
}
static void Judge(TGift& gift, const StdFacebook& row) {
  const bool isShare = gift.type == EGiftType_Share;
  const std::uint32_t most = isShare ? std::uint32_t(row.receive) : 1;
  const bool isEarned = isShare ? gift.have_count > gift.get_count : int(gift.have_count) >= row.condition;
  gift.can_get_count = most - std::min(most, gift.get_count);
  gift.status = gift.can_get_count == 0 ? EGiftStatus_finish : isEarned ? EGiftStatus_waitReward : EGiftStatus_runing;
}
static auto& GiftsOf(Room& room) {
  auto& gifts = room.Kept(SM_FB_GIFT_LIST).giftList;
  for (const auto [id, row] : GetMetaDataMap<StdFacebook>()) {
    const auto type = EGiftType(row->package_typ);
    Judge(FindOrAdd(gifts, &TGift::id, {.id = std::uint32_t(row->id), .type = type, .have_count = Reached(type)}),
          *row);
  }
  return gifts;
}
static void TellGifts(Room& room) { GiftsOf(room), room.Tell(SM_FB_GIFT_LIST); }
static void CountShare(Room& room, const TCM_SHARE_OK& share) {
  const auto gift = FindBy(GiftsOf(room), &TGift::id, share.gift_id);
  if (!gift || gift->type != EGiftType_Share) return;
  ++gift->have_count, Judge(*gift, *GetMetaData<StdFacebook>(int(gift->id)));
  room.Send(SM_UPDATE_GIFT, {.gift = {*gift}});
}
static void GiveGift(Room& room, const TCM_ASK_GET_AWARD& ask) {
  const auto gift = FindBy(room.Kept(SM_FB_GIFT_LIST).giftList, &TGift::id, ask.gift_id);
  if (!gift || gift->status != EGiftStatus_waitReward)
    return room.Send(SM_ERROR, {.error_code = PROTO_ERROR::eError_Task_CannotGetReward});
  const auto row = GetMetaData<StdFacebook>(int(ask.gift_id));
  ++gift->get_count, Judge(*gift, *row);
  for (const auto& [item, count] : {std::pair(row->item_id, row->Num), {row->item_id1, row->Num1}})
    if (item > 0) Give(room, std::uint32_t(item), std::uint32_t(count));
  room.Send(SM_UPDATE_GIFT, {.gift = {*gift}});
}
static void Hear(Room&) {}   // he may log in there and like the page; nothing follows
const Answers kSocialGifts{{CM_AKS_FB_GIFT_LIST, TellGifts},
                           {CM_ASK_GET_AWARD, GiveGift},
                           {CM_SHARE_OK, CountShare},
                           {CM_LOGIN_FB, Hear},
                           {CM_LIKE_OK, Hear}};
}
