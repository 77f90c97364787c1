// Properties that are drawn into a paint: each waits for the captain's choice, and can be raised.
#include "data/global/records.h"
#include "data/prices/shops.h"
#include "messages/PROTO_SKIN.h"
#include "tables/StdInlay.h"
#include "tables/StdInlayGroup.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::paint_inlays {
using namespace PROTO_SKIN;

// Draws properties into the numbered positions of a paint and lets the captain keep and raise
// them. Each paint and position has one record with two properties: inlay_prop is the one he has,
// rand_prop the one last drawn and still waiting, and an ID of 0 means none. Inlay takes payment
// and fills rand_prop, Select settles the choice and empties it, and Raise adds levels to
// inlay_prop.
static void RefuseInlay(Room& room, std::uint32_t error) { room.Send(SM_SKIN_ERROR, {.error = error}); }

static Ref<TSkinInlayData> PlaceOf(Room& room, std::uint32_t skin,
                                   std::uint32_t position) {   // none: nothing was drawn
  for (const auto& place : room.Kept(SM_SKIN_INLAY_LIST).skin_inlays)
    if (place->skin_std_id == skin && place->position == position) return place;
  return nullptr;
}
static bool PayCoins(Room& room, int currency, int price, std::uint32_t offered) {
  // The amount offered must equal the table's price exactly. Refusals are sent from here, so
  // callers just return on false.
  if (int(offered) != price) {
    RefuseInlay(room, PROTO_ERROR::eError_Skin_Invalid_MoneyNum);
    return false;
  }
  if (!CanPay(room, std::uint32_t(currency), offered)) {
    RefuseInlay(room, PROTO_ERROR::eError_SkinMoneyLack);
    return false;
  }
  return Pay(room, std::uint32_t(currency), offered);
}

// Another one than he has, and than the last roll brought, if there is any.
static Row<StdInlayGroup> DrawProperty(int group, bool isSenior, const TSkinInlayData& place) {
  List<Row<StdInlayGroup>> rows, known;
  for (const auto [id, row] : GetMetaDataMap<StdInlayGroup>()) {
    const auto number = std::uint32_t(row->ID);
    const bool isKnown = number == place.inlay_prop->id || number == place.rand_prop->id;
    // A row is entered once per chance. Ordinary draws enter a row 3 times, or 2 if IsRare is 1;
    // senior draws enter it once, or twice if IsRare is 1. Rows of other groups get 0.
    for (int chances = row->PropertyGroupID != group ? 0
                       : isSenior                    ? 1 + row->IsRare
                                                     : 3 - row->IsRare;
         chances > 0; --chances)
      (isKnown ? known : rows).push_back(row);
  }
  // If the group has nothing but the two known properties, one of them is drawn again.
  return Drawn(rows.empty() ? known : rows);
}
static void Inlay(Room& room, const TCM_INLAY_SKIN& ask) {
  const auto rules = FindMetaData<StdInlay>(int(ask.skin_stdid));
  const auto owned = FindBy(room.Kept(SM_SKIN_LIST).skins, &TSkinData::skin_std_id, ask.skin_stdid);
  // Positions count from 0, so InlayNum 3 allows 0 to 2.
  if (!rules || !owned || std::cmp_greater_equal(ask.position, rules->InlayNum))
    return RefuseInlay(room, PROTO_ERROR::eError_Skin_NotOwn);
  const bool isSenior = ask.inlay_type == EAdvancedInlay;
  if (!PayCoins(room, rules->CurrencyType, InlayPrice(*rules, isSenior), ask.currency_num)) return;
  Ref<TSkinInlayData> place = PlaceOf(room, ask.skin_stdid, ask.position);
  // Made only after payment, so a refused one leaves no empty record. Both properties are created
  // at once because DrawProperty reads both.
  if (!place) {
    place = TSkinInlayData{
        .skin_std_id = ask.skin_stdid, .inlay_prop = TInlayProp{}, .rand_prop = TInlayProp{}, .position = ask.position};
    room.Kept(SM_SKIN_INLAY_LIST).skin_inlays.push_back(place);
  }
  // The property still waiting is read before it is replaced, so the same one does not come twice
  // running while others are left.
  place->rand_prop = TInlayProp{.id = std::uint32_t(DrawProperty(rules->AdvancedGroup, isSenior, *place)->ID), .lv = 1};
  room.Send(SM_SKIN_INLAY_UPDATE, {.skin_inlay = place});
}
static void Select(Room& room, const TCM_INLAY_SELECT& ask) {
  const auto place = PlaceOf(room, ask.skin_stdid, ask.position);
  // Needs a waiting draw, and the choice must be either that or the one he has.
  if (!place || !place->rand_prop->id || (ask.id != place->rand_prop->id && ask.id != place->inlay_prop->id))
    return RefuseInlay(room, PROTO_ERROR::eError_Skin_NotOwn);
  if (ask.id != place->inlay_prop->id) place->inlay_prop = place->rand_prop;   // the same again: his levels stay
  // Either choice uses up the draw; the next Select is refused until Inlay has run again.
  place->rand_prop = TInlayProp{};
  room.Send(SM_SKIN_INLAY_UPDATE, {.skin_inlay = place});
}
static void Raise(Room& room, const TCM_INLAY_UPGRADE& ask) {
  const auto rules = FindMetaData<StdInlay>(int(ask.skin_stdid));
  const auto place = PlaceOf(room, ask.skin_stdid, ask.position);
  if (!rules || !place || !place->inlay_prop->id) return RefuseInlay(room, PROTO_ERROR::eError_Skin_NotOwn);
  // With LevelMax 5, level 4 can still be raised and level 5 cannot.
  if (int(place->inlay_prop->lv) >= rules->LevelMax) return RefuseInlay(room, PROTO_ERROR::eError_SkinSuit_MaxLevel);
  if (!PayCoins(room, rules->CurrencyType, rules->LevelConsume, ask.currency_num)) return;
  ++place->inlay_prop->lv;
  room.Send(SM_SKIN_INLAY_UPDATE_LV, {ask.skin_stdid, place->inlay_prop, ask.position});
}
static void TellInlays(Room& room) { room.Tell(SM_SKIN_INLAY_LIST); }

const Answers kInlays{
    {CM_INLAY_LIST, TellInlays}, {CM_INLAY_SKIN, Inlay}, {CM_INLAY_SELECT, Select}, {CM_INLAY_UPGRADE, Raise}};
}
