// Paints: sold for a time or for ever, and worn by ships, one of each kind.
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPainting.h"
#include "tools/standin/servers/captain/paint_suits.h"
#include "tools/standin/servers/captain/purse.h"
using namespace PROTO_SKIN;
using namespace PROTO_WARSHIP;

namespace standin {
// Sells paints, puts them on ships and takes them off again. Owned paints and the ships that wear
// them live in messages kept in the room. Buying and unpacking both end in AddPaint, which adds a
// paint or prolongs one that is there. Wearing needs a known ship and an owned paint, and first
// removes what the ship wears of the same type. Once a second EndRented strips paints whose time
// is up and drops them from the list.
constexpr int kPaints = 4;   // item_type

static void RefusePaint(Room& room, std::uint32_t error) { room.Send(SM_SKIN_ERROR, {.error = error}); }
static void RefuseWear(Room& room, std::uint32_t error) { room.Send(SM_WARSHIP_ERROR, {.error = error}); }

static Ref<TSkinData> Owned(Room& room, std::uint32_t paint) {
  for (const auto& skin : room.Said(SM_SKIN_LIST).skins)
    if (skin->skin_std_id == paint) return skin;
  return nullptr;
}
static Ref<TWarshipData> ShipOf(Room& room, std::uint32_t id) {
  for (const auto& ship : room.Said(SM_WARSHIP_LIST).Warships)
    if (ship->StdWarshipID == id) return ship;
  return nullptr;
}

// For so many days; 0: for ever
static void AddPaint(Room& room, std::uint32_t paint, std::uint32_t days) {
  const std::uint32_t seconds = days * 24 * 60 * 60, now = std::uint32_t(room.time());
  if (const auto skin = Owned(room, paint)) {
    // Time is added to the old end or to now, whichever is later: with 2 days left, 7 more make 9.
    // An over_time of 0 means for ever and stays 0, so a permanent paint never turns into a rented
    // one.
    skin->over_time = days && skin->over_time ? std::max(skin->over_time, now) + seconds : 0;
    return room.Send(SM_SKIN_UPDATE, {.skin = skin});
  }
  auto& skins = room.Said(SM_SKIN_LIST).skins;
  skins.push_back(TSkinData{.skin_std_id = paint, .over_time = days ? now + seconds : 0, .show_std_id = paint});
  room.Send(SM_SKIN_APPEND, {.skin = skins.back()});
}

static void Buy(Room& room, const TCM_SKIN_BUY& ask) {
  const auto paint = GetMetaData<StdPainting>(ask.skin_stdid, false);
  if (!paint) return RefusePaint(room, PROTO_ERROR::eError_UnknownSkin);
  struct Offer {
    int money, price, days;
  };
  const Offer offers[] = {{paint->buymode_moneytype_1, paint->money_num_1, paint->validtime_1},
                          {paint->buymode_moneytype_2, paint->money_num_2, paint->validtime_2},
                          {paint->buymode_moneytype_3, paint->money_num_3, paint->validtime_3}};
  // Only modes 0 to 2 name an offer, and one whose money type is below 1 isn't sold. The bound
  // must be tested first, as the second test reads the array.
  if (ask.buy_mode >= std::size(offers) || offers[ask.buy_mode].money < 1)
    return RefusePaint(room, PROTO_ERROR::eError_Skin_Invalid_Buymode);
  const Offer& offer = offers[ask.buy_mode];
  // The client repeats the currency and the price, and both must match the table before anything
  // is paid.
  if (int(ask.money_type) != offer.money) return RefusePaint(room, PROTO_ERROR::eError_Skin_Invalid_MoneyType);
  if (int(ask.money_num) != offer.price) return RefusePaint(room, PROTO_ERROR::eError_Skin_Invalid_MoneyNum);
  // Only a permanent paint is refused; a rented one may be bought again to prolong it or to keep
  // it for ever.
  if (const auto skin = Owned(room, ask.skin_stdid); skin && skin->over_time == 0)
    return RefusePaint(room, PROTO_ERROR::eError_Skin_AlreadyHave);
  // Asked before Pay so that a lack of money is answered with a paint error instead of Pay's own
  // message.
  if (!CanPay(room, ask.money_type, ask.money_num)) return RefusePaint(room, PROTO_ERROR::eError_SkinMoneyLack);
  Pay(room, ask.money_type, ask.money_num);
  AddPaint(room, ask.skin_stdid, std::uint32_t(offer.days));
  room.Send(SM_SKIN_OPT_SUCCESS, {.opt = PROTO_SKIN::CLT_CMD(CM_SKIN_BUY.number)});
}

// Worn ids that the table doesn't know go too. True means that at least one id was removed.
static bool TakeOff(TWarshipData& ship, int kind) {
  return std::erase_if(ship.Skins, [=](std::uint32_t id) {
           const auto worn = GetMetaData<StdPainting>(id, false);
           return !worn || worn->type == kind;
         }) > 0;
}
static void Wear(Room& room, const TCM_CHANGE_SKIN& ask) {
  const auto ship = ShipOf(room, ask.StdWarshipID);
  const auto paint = GetMetaData<StdPainting>(ask.StdSkinID, false);
  if (!ship || !paint || !Owned(room, ask.StdSkinID)) return RefuseWear(room, PROTO_ERROR::eError_Skin_NotOwn);
  // An extra_shipid binds the paint to that one ship; 0 leaves it free for others.
  if (paint->extra_shipid && paint->extra_shipid != int(ask.StdWarshipID))
    return RefuseWear(room, PROTO_ERROR::eError_Warship_ExtraSkin_NotEquip);
  // Stands after the checks and before the change, so a false leaves the ship as it was.
  if (!PayForAnother(room, ask.StdWarshipID, paint->id, ask.ExpendType)) return;
  TakeOff(*ship, paint->type);
  ship->Skins.push_back(ask.StdSkinID);
  room.Send(SM_CHANGE_SKIN,
            {.StdWarshipID = ask.StdWarshipID, .SkinType = std::uint32_t(paint->type), .StdSkinID = ask.StdSkinID});
}
// The paint serves only to name a type: whatever the ship wears of that type comes off, even if
// it's another paint.
static void Strip(Room& room, std::uint32_t shipId, std::uint32_t skin) {
  const auto ship = ShipOf(room, shipId);
  const auto paint = GetMetaData<StdPainting>(skin, false);
  if (ship && paint && TakeOff(*ship, paint->type))
    room.Send(SM_CHANGE_SKIN, {.StdWarshipID = shipId, .SkinType = std::uint32_t(paint->type)});
  else
    RefuseWear(room, PROTO_ERROR::eError_Skin_NotOwn);
}
static void TakeOffOne(Room& room, const TCM_DISCHARGE_SKIN& ask) { Strip(room, ask.StdWarshipID, ask.StdSkinID); }

static void Inlays(Room& room) { room.Send(SM_SKIN_INLAY_LIST, room.Said(SM_SKIN_INLAY_LIST)); }

static void EndRented(Room& room) {
  // A copy, because the kept list shrinks inside the loop.
  const auto skins = room.Said(SM_SKIN_LIST).skins;
  for (const auto& skin : skins) {
    // The end itself counts as over: an over_time of 100 still holds at 99 and ends at 100.
    if (skin->over_time == 0 || skin->over_time > room.time()) continue;
    for (const auto& ship : room.Said(SM_WARSHIP_LIST).Warships)
      if (ship->Skins.Contains(skin->skin_std_id)) Strip(room, ship->StdWarshipID, skin->skin_std_id);
    std::erase(room.Said(SM_SKIN_LIST).skins, skin);
    room.Send(SM_SKIN_DELETE, {.skin_stdid = skin->skin_std_id});
  }
}

// Zero days make an unpacked paint permanent, also when a rented one was there. The comma returns
// true once AddPaint is done.
static bool Unpack(Room& room, const StdItem_Stuff& item, std::uint32_t) {
  return AddPaint(room, std::uint32_t(item.item_to_xxx_param1), 0), true;
}

const Answers kPaintAnswers{
    {CM_SKIN_BUY, Buy}, {CM_CHANGE_SKIN, Wear}, {CM_DISCHARGE_SKIN, TakeOffOne}, {CM_INLAY_LIST, Inlays}};
const Events kPaintTimes{{EachSecond, EndRented}};
const Goods kPaintGoods{kPaints, Unpack};
}
