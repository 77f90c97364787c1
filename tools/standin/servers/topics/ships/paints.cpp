// Paints: sold for a time or for ever, and worn by ships, one of each kind.
#include "data/global/records.h"
#include "data/tables/feature_ids.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdFunctionUnlock.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPainting.h"
#include "tools/standin/servers/topics/ships/paint_suits.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/told_again.h"

namespace standin::paints {
using namespace PROTO_SKIN;
using namespace PROTO_WARSHIP;

// Sells paints, keeps how long each is his, and puts them on ships. Sell takes the money and
// AddPaint writes the paint into the owner's skin list, where an over_time of 0 means for ever.
// Wear checks ownership and the price of disturbing a suit before PutOn swaps the paint in, so a
// ship has one of each type. EndRented runs each second, takes expired paints off and out of the
// list, and brings back the lasting paint that RememberBelow noted when the rented one went on.
constexpr int kPaints = 4;   // item_type

static void RefusePaint(Room& room, std::uint32_t error) { room.Send(SM_SKIN_ERROR, {.error = error}); }

static Ref<TSkinData> Owned(Room& room, std::uint32_t paint) {
  for (const auto& skin : room.Kept(SM_SKIN_LIST).skins)
    if (skin->skin_std_id == paint) return skin;
  return nullptr;
}

// For so many days; 0: for ever
static void AddPaint(Room& room, std::uint32_t paint, std::uint32_t days) {
  const std::uint32_t seconds = days * 24 * 60 * 60, now = std::uint32_t(room.time());
  if (const auto skin = Owned(room, paint)) {
    // New days are added to what is left: 2 days left and 7 bought make 9, while an expired time
    // counts from now. A lasting paint stays lasting, and 0 days make a rented one lasting.
    skin->over_time = days && skin->over_time ? std::max(skin->over_time, now) + seconds : 0;
    return room.Send(SM_SKIN_UPDATE, {.skin = skin});
  }
  auto& skins = room.Kept(SM_SKIN_LIST).skins;
  // A paint starts in its own looks, so show_std_id is its own ID.
  skins.push_back(TSkinData{.skin_std_id = paint, .over_time = days ? now + seconds : 0, .show_std_id = paint});
  room.Send(SM_SKIN_APPEND, {.skin = skins.back()});
}

// Sells it to him or to a friend, who may lie in another room.
template <class Ask>
static bool Sell(Room& room, Room& owner, const Ask& ask) {
  // Sends the refusal to the buyer's room and returns false, so each check below is a single line.
  const auto refuse = [&](std::uint32_t error) {
    RefusePaint(room, error);
    return false;
  };
  const auto paint = FindMetaData<StdPainting>(ask.skin_stdid);
  if (!paint) return refuse(PROTO_ERROR::eError_UnknownSkin);
  struct Offer {
    int money, price, days;
  };
  const Offer offers[] = {{paint->buymode_moneytype_1, paint->money_num_1, paint->validtime_1},
                          {paint->buymode_moneytype_2, paint->money_num_2, paint->validtime_2},
                          {paint->buymode_moneytype_3, paint->money_num_3, paint->validtime_3}};
  // Modes count from 0 to 2, and an offer whose money type is below 1 is not for sale.
  if (ask.buy_mode >= std::size(offers) || offers[ask.buy_mode].money < 1)
    return refuse(PROTO_ERROR::eError_Skin_Invalid_Buymode);
  const Offer& offer = offers[ask.buy_mode];
  // Money type and price must match the table, so he pays what he was shown or nothing.
  if (int(ask.money_type) != offer.money) return refuse(PROTO_ERROR::eError_Skin_Invalid_MoneyType);
  if (int(ask.money_num) != offer.price) return refuse(PROTO_ERROR::eError_Skin_Invalid_MoneyNum);
  // Looks at the one who receives it, not at the buyer. A rented paint passes and has its time
  // extended.
  if (const auto skin = Owned(owner, ask.skin_stdid); skin && skin->over_time == 0)
    return refuse(PROTO_ERROR::eError_Skin_AlreadyHave);
  // Checked before paying, so the paint is added only if the buyer has the money.
  if (!CanPay(room, ask.money_type, ask.money_num)) return refuse(PROTO_ERROR::eError_SkinMoneyLack);
  Pay(room, ask.money_type, ask.money_num);
  AddPaint(owner, ask.skin_stdid, std::uint32_t(offer.days));
  NoteThing(owner, kPaints, ask.skin_stdid);
  return true;
}
static void Done(Room& room, Command command) {
  room.Send(SM_SKIN_OPT_SUCCESS, {.opt = PROTO_SKIN::CLT_CMD(command.number)});
}
static void Buy(Room& room, const TCM_SKIN_BUY& ask) {
  if (Sell(room, room, ask)) Done(room, CM_SKIN_BUY);
}
static void GiveAway(Room& room, const TCM_SKIN_GIVE& ask) {
  // Gifts go only to someone on his friend list.
  if (!FindBy(room.Kept(PROTO_FRIEND::SM_FRIEND_LIST).friends, &PROTO_FRIEND::TFriendData::role_id, ask.role_id))
    return RefusePaint(room, PROTO_ERROR::eError_Skin_NotGive);
  Room other = room.To(ask.role_id);
  // The buyer's room pays and is told of the success; the paint goes to the friend's room.
  if (Sell(room, other, ask)) Done(room, CM_SKIN_GIVE);
}

// One paint in another's looks; in its own, it gets them back.
static void Restyle(Room& room, const TCM_CHANGE_SHOW_SKIN& ask) {
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  if (!role || int(role->MilitaryRank) < GetMetaData<StdFunctionUnlock>(FunctionPreviewHelper::HuanHua)->unlockLevel)
    return RefusePaint(room, PROTO_ERROR::eError_LevelLack);
  const auto skin = Owned(room, ask.skin_stdid), look = Owned(room, ask.show_stdid);
  // Both must exist before their over_time can be read on the next line.
  if (!skin || !look) return RefusePaint(room, PROTO_ERROR::eError_Skin_NotOwn);
  if (skin->over_time || look->over_time) return RefusePaint(room, PROTO_ERROR::eError_Skin_Limitime);
  // Compared with the looks it has now, not with its own ID, so asking for its own ID is how the
  // old looks return.
  if (skin->show_std_id == ask.show_stdid) return RefusePaint(room, PROTO_ERROR::eError_Skin_ShowStdID_Equal);
  const auto paint = GetMetaData<StdPainting>(ask.skin_stdid), shown = GetMetaData<StdPainting>(ask.show_stdid);
  if (paint->type != shown->type) return RefusePaint(room, PROTO_ERROR::eError_Skin_DifferentType);
  // The price is that of the paint being changed, not of the one whose looks it takes.
  if (int(ask.money_num) != paint->currency_num) return RefusePaint(room, PROTO_ERROR::eError_Skin_Invalid_MoneyNum);
  if (!CanPay(room, std::uint32_t(paint->currency_type), ask.money_num))
    return RefusePaint(room, PROTO_ERROR::eError_SkinMoneyLack);
  Pay(room, std::uint32_t(paint->currency_type), ask.money_num);
  skin->show_std_id = ask.show_stdid;
  room.Send(SM_SKIN_UPDATE, {.skin = skin});
  Done(room, CM_CHANGE_SHOW_SKIN);
}

static void HideInBattles(Room& room, const TCM_PAINTING_SET& ask) {
  room.Kept(SM_PAINTING_RESULT).PaintingResult = ask.PaintingSet;
  room.Tell(SM_PAINTING_RESULT);
}
static void TellFavourites(Room& room) { room.Tell(SM_SKIN_COLLECT_LIST); }
static void Collect(Room& room, const TCM_COLLECT_SKIN& ask) {
  auto& favourites = room.Kept(SM_SKIN_COLLECT_LIST);
  const bool isAdded = ask.isCollect == 1, isThere = favourites.skin_stdids.Contains(ask.skin_stdid);
  // Refuses a request that would change nothing; as both flags are equal here, isThere alone picks
  // the error.
  if (isAdded == isThere)
    return RefusePaint(room, isThere ? PROTO_ERROR::eError_SkinCollected : PROTO_ERROR::eError_SkinNotCollect);
  // Once max_num is reached nothing is added, and the list he gets back shows that.
  if (isAdded && favourites.skin_stdids.size() < favourites.max_num) favourites.skin_stdids.push_back(ask.skin_stdid);
  if (!isAdded) std::erase(favourites.skin_stdids, ask.skin_stdid);
  TellFavourites(room);
}

// True if anything came off. IDs without a table row are dropped along with those of the kind and
// count as well.
static bool TakeOff(TWarshipData& ship, int kind) {
  return std::erase_if(ship.Skins, [=](std::uint32_t id) {
           const auto worn = FindMetaData<StdPainting>(id);
           return !worn || worn->type == kind;
         }) > 0;
}
static void PutOn(Room& room, TWarshipData& ship, const StdPainting& paint) {
  const auto kind = std::uint32_t(paint.type), id = std::uint32_t(paint.id);
  // Must come before the push, or it would take off the new paint too.
  TakeOff(ship, paint.type);
  ship.Skins.push_back(id);
  room.Send(SM_CHANGE_SKIN, {.StdWarshipID = ship.StdWarshipID, .SkinType = kind, .StdSkinID = id});
}
// What is his for ever and gives way to a rented one is put on again when that ends.
const NumberName kBelowRented{"paint below the rented one, ship {0}, kind {1}"};
static void RememberBelow(Room& room, const TWarshipData& ship, const StdPainting& rented) {
  std::uint32_t below = 0;
  for (const std::uint32_t id : ship.Skins)
    if (const auto worn = FindMetaData<StdPainting>(int(id)); worn && worn->type == rented.type) below = id;
  const auto skin = Owned(room, below);
  // A rented paint is not noted, so the older note survives: with lasting 11 worn, renting 12
  // notes 11, and renting 13 over 12 still leaves 11. If nothing of the kind was worn, 0 is noted.
  if (!skin || !skin->over_time) room.Number(kBelowRented, ship.StdWarshipID, rented.type) = below;
}
static void PutOnAgain(Room& room, TWarshipData& ship, const StdPainting& rented) {
  // Reading the note also clears it, so it is used once.
  const auto below = std::uint32_t(std::exchange(room.Number(kBelowRented, ship.StdWarshipID, rented.type), 0));
  const auto paint = FindMetaData<StdPainting>(int(below));
  if (paint && Owned(room, below)) PutOn(room, ship, *paint);
}
static void Wear(Room& room, const TCM_CHANGE_SKIN& ask) {
  const auto ship = WarshipOf(room, ask.StdWarshipID);
  const auto paint = FindMetaData<StdPainting>(ask.StdSkinID);
  if (!ship || !paint || !Owned(room, ask.StdSkinID)) return RefuseShip(room, PROTO_ERROR::eError_Skin_NotOwn);
  // An extra_shipid of 0 fits any ship.
  if (paint->extra_shipid && paint->extra_shipid != int(ask.StdWarshipID))
    return RefuseShip(room, PROTO_ERROR::eError_Warship_ExtraSkin_NotEquip);
  // Last of the checks, so nothing is paid for a paint that would be refused anyway.
  if (!PayForAnother(room, ask.StdWarshipID, paint->id, ask.ExpendType)) return;
  // Has to run before PutOn, which takes off the paint to be remembered.
  if (Owned(room, ask.StdSkinID)->over_time) RememberBelow(room, *ship, *paint);
  PutOn(room, *ship, *paint);
  Did(room, Goal::PAINT);
}
static void Strip(Room& room, std::uint32_t shipId, std::uint32_t skin) {
  const auto ship = WarshipOf(room, shipId);
  const auto paint = FindMetaData<StdPainting>(skin);
  // Takes off whatever is of the same type as the named paint. The message leaves out StdSkinID,
  // as nothing of that type is worn now.
  if (ship && paint && TakeOff(*ship, paint->type))
    room.Send(SM_CHANGE_SKIN, {.StdWarshipID = shipId, .SkinType = std::uint32_t(paint->type)});
  else
    RefuseShip(room, PROTO_ERROR::eError_Skin_NotOwn);
}
static void TakeOffOne(Room& room, const TCM_DISCHARGE_SKIN& ask) { Strip(room, ask.StdWarshipID, ask.StdSkinID); }

static void EndRented(Room& room) {
  // A copy, because the loop erases from the kept list while it runs.
  const auto skins = room.Kept(SM_SKIN_LIST).skins;
  for (const auto& skin : skins) {
    // Ends in the very second that over_time names, not one later.
    if (skin->over_time == 0 || skin->over_time > room.time()) continue;
    for (const auto& ship : room.Kept(SM_WARSHIP_LIST).Warships)
      if (ship->Skins.Contains(skin->skin_std_id)) {
        // The old paint is taken off and told first; PutOnAgain then finds the note by ship and
        // type, and does nothing if there is none.
        Strip(room, ship->StdWarshipID, skin->skin_std_id);
        if (const auto paint = FindMetaData<StdPainting>(int(skin->skin_std_id))) PutOnAgain(room, *ship, *paint);
      }
    std::erase(room.Kept(SM_SKIN_LIST).skins, skin);
    room.Send(SM_SKIN_DELETE, {.skin_stdid = skin->skin_std_id});
  }
}

static bool Unpack(Room& room, const StdItem_Stuff& item, std::uint32_t) {
  // The item's first parameter is the paint's ID; 0 days make it last for ever, even if he had it
  // rented.
  AddPaint(room, std::uint32_t(item.item_to_xxx_param1), 0);
  return true;
}
static bool HasPaint(Room& room, const StdItem_Stuff& item) {
  const auto skin = Owned(room, std::uint32_t(item.item_to_xxx_param1));
  // A rented paint does not count as had, since the item would still make it lasting.
  return skin && skin->over_time == 0;
}
static Substitute Broken(const StdItem_Stuff& item) {
  const auto paint = FindMetaData<StdPainting>(item.item_to_xxx_param1);
  // What a paint breaks down into comes from its table row; without a row the Substitute stays
  // empty.
  return paint ? Substitute{std::uint32_t(paint->DecomGetItemID), std::uint32_t(paint->DecomGetItemNum)} : Substitute{};
}

const Answers kPaintAnswers{{CM_SKIN_BUY, Buy},
                            {CM_SKIN_GIVE, GiveAway},
                            {CM_CHANGE_SHOW_SKIN, Restyle},
                            {CM_CHANGE_SKIN, Wear},
                            {CM_DISCHARGE_SKIN, TakeOffOne},
                            {CM_PAINTING_SET, HideInBattles},
                            {CM_COLLECT_LIST, TellFavourites},
                            {CM_COLLECT_SKIN, Collect}};
const Events kPaintTimes{{EachSecond, EndRented}};
const Goods kPaintGoods{kPaints, Unpack, HasPaint, Broken};
}
