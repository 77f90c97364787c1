// Extra parts: fitted to ships, raised, rolled anew, and broken up. What a part gives is drawn from its pool.
#include "data/global/records.h"
#include "data/prices/steps.h"
#include "data/tables/queries.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_ITEM.h"
#include "tables/StdExtraPart.h"
#include "tables/StdExtraPartConsume.h"
#include "tables/StdExtraPartPropertyGroup.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::extra_parts {
using namespace PROTO_EXTRAPART;
using namespace PROTO_ERROR;

using Part = ExtraPartUnit;
using Range = Row<StdExtraPartPropertyGroup>;

// Returns nothing, so handlers can leave with it in one statement; its signature is also the one
// that PayBill and PayRoll take for their refusals.
static void RefusePart(Room& room, std::uint32_t error) { room.Send(SM_EXTRAPART_ERROR, {.error = error}); }
// Gives the kept part itself, so changes made through it stay in the room's list. Null when the
// player holds no such part, which every handler tests before going on.
static Ref<Part> PartOf(Room& room, const Text& id) {
  for (const auto& part : room.Kept(SM_EXTRAPART_LIST).list)
    if (part->partid == id) return part;
  return nullptr;
}
static Row<StdExtraPart> RowOf(const Part& part) {   // none: an earlier version had it
  return FindMetaData<StdExtraPart>(int(part.stdpartid));
}
// Sends the whole part, so it belongs after the last change, CountColours included.
static void Tell(Room& room, const Ref<Part>& part) { room.Send(SM_EXTRAPART_UPDATE, {.part = part}); }

// What a part gives

static Range RangeOf(const PropUnit& property, std::uint32_t rank) {
  // Pool, property and rank are packed into one number: pool 12, property 345 and rank 3 give
  // 120034503. The property id must stay below 100000 and the rank below 100, or the fields run
  // into each other. The same property has another row at each rank.
  const auto id = property.propgroup * 10000000 + property.propid * 100 + rank;
  return FindMetaData<StdExtraPartPropertyGroup>(int(id));
}
// Both ends can come up. They are put in order first, since the distribution requires the smaller
// one in front and a range of negative values may be listed the other way round.
static int Between(int a, int b) { return std::uniform_int_distribution(std::min(a, b), std::max(a, b))(gChance); }

// Fine values are rare.
static int Value(const Range& range) {
  // The weights add up to 100, so the last colour comes in 3 draws of 100 and the last three
  // together in 22. ColourMin and ColourMax need an entry for each of the six.
  static std::discrete_distribution<std::size_t> colours{30, 28, 20, 13, 6, 3};
  const std::size_t colour = colours(gChance);
  return Between(GetPropertyList<std::int32_t>(range, "ColourMin")[colour],
                 GetPropertyList<std::int32_t>(range, "ColourMax")[colour]);
}
static bool Has(const Part& part, int property) {
  return std::ranges::any_of(part.props, [=](const auto& one) { return int(one->propid) == property; });
}
const NumberName kProperties{"properties"};
// Overwrites the property with a new draw from the pool at the part's rank. A NoRepeat row is left
// out if the part has that property already; as the one being replaced still counts, it can't come
// back as itself.
static void Roll(Room& room, const Part& part, PropUnit& property, int pool) {   // "qulaty" weighs all alike
  const Range range = Draw<StdExtraPartPropertyGroup>("qulaty", [&](const StdExtraPartPropertyGroup& row) {
    return row.properpool_id == pool && row.qulaty == int(part.rank) && !(row.NoRepeat && Has(part, row.properid));
  });
  // With nothing left to draw, the property stays as it was.
  if (!range) return;
  property.propgroup = std::uint32_t(pool);
  property.propid = std::uint32_t(range->properid);
  property.propval = Value(range);
  property.valtype = std::uint32_t(range->percent);
  // Each roll gives the property a new id, so an id that was named before a reform no longer finds
  // it.
  property.szpropid = ToText(++room.Number(kProperties));
}

// Enough properties of one colour, or better, give more.
static void CountColours(Part& part) {
  // Without a row the function leaves before the clearing below, and the part keeps the extras it
  // has.
  const auto row = RowOf(part);
  if (!row) return;
  const auto colours = GetPropertyList<std::int32_t>(row, "allColourtype"),
             needed = GetPropertyList<std::int32_t>(row, "propNumber");
  // Built anew each time, so this has to run after every change to the values or the rank.
  part.attprops.clear();
  for (std::size_t i = 0; i < colours.size(); ++i) {
    int fine = 0;
    // Colours are numbered from 1 and ColourMin from 0, so colour 4 is measured by entry 3. Values
    // of better colours pass the same threshold and count as well. Sizes are compared without
    // sign, because some properties may be negative.
    for (const auto& property : part.props)
      if (const auto range = RangeOf(*property, part.rank))
        fine +=
            std::abs(property->propval) >= std::abs(GetPropertyList<std::int32_t>(range, "ColourMin")[colours[i] - 1]);
    // The columns are numbered from 1: the first colour listed reads propid1, propvalue1 and
    // proptype1.
    const int place = int(i) + 1;
    if (fine >= needed[i])
      part.attprops.push_back(AttachPropUnit{.propid = std::uint32_t(NumberedColumn(row, "propid", place)),
                                             .propval = NumberedColumn(row, "propvalue", place),
                                             .valtype = std::uint32_t(NumberedColumn(row, "proptype", place)),
                                             .coltype = std::uint32_t(colours[i])});
  }
}
// Expects a part whose row exists; both callers check that first.
static void OpenPlaces(Room& room, Part& part) {
  const auto row = RowOf(part);
  const auto pools = GetPropertyList<std::int32_t>(row, "propertypool_id"),
             ranks = GetPropertyList<std::int32_t>(row, "lock");
  // Starts behind the places already filled, so these keep what they have. With locks 1, 1, 3 and
  // 5, a part of rank 3 with two properties gets its third and stops there. A pool of 0 ends the
  // list.
  for (std::size_t i = part.props.size(); i < pools.size() && pools[i] > 0 && ranks[i] <= int(part.rank); ++i) {
    PropUnit property{.isreform = 1};
    // Rolled before it is appended, so the NoRepeat check sees only the earlier places.
    Roll(room, part, property, pools[i]);
    part.props.push_back(property);
  }
  CountColours(part);
}

// Work on it

static bool TakesMaterial(Room& room, int id, int locks) {   // else money in its place
  // True only if the price is known and each of its items is held in full. The roll loops ask it
  // again before each round to notice when the material has run out.
  const PriceTag price = PriceOfPartRoll(id, locks);
  return price.isKnown && std::ranges::all_of(price.items, [&](auto& item) {
           return int(HeldOf(room, std::uint32_t(item.id))) >= item.count;
         });
}
// Chooses between material and its substitute at the moment of paying. The caller supplies the
// refusal, so that later rounds can fail without a message.
static bool PayRoll(Room& room, int id, int locks, void (*refuse)(Room&, std::uint32_t) = RefusePart) {
  const PriceTag price = TakesMaterial(room, id, locks) ? PriceOfPartRoll(id, locks) : InsteadOfPartRoll(id, locks);
  if (!price.isKnown) {
    refuse(room, eError_ItemStuffLack);
    return false;
  }
  Bill bill;
  Add(bill, price);
  return PayBill(room, bill, refuse);
}

static void RankUp(Room& room, const TCM_EXTRAPART_RUNKUP& ask) {
  const auto part = PartOf(room, ask.partid);
  const auto row = part ? RowOf(*part) : Row<StdExtraPart>();
  // A part that isn't there or has no row gets the same refusal as one at its highest rank.
  if (!row || int(part->rank) >= row->qualitymax) return RefusePart(room, eError_ExtraPart_RankMax);
  Bill bill;
  Add(bill, PriceOfExtraPart(*row, int(part->rank)));
  if (!PayBill(room, bill, RefusePart)) return;
  // Only after payment, since the price is that of the rank being left.
  ++part->rank;
  // A value keeps its relative place in the range: 15 out of 10 to 20 becomes 40 out of 30 to 50.
  // Multiplying before dividing keeps whole numbers from losing the fraction, and a range of a
  // single value is skipped because it would divide by zero.
  for (const auto& property : part->props) {   // as good as before, by the new measure
    const Range before = RangeOf(*property, part->rank - 1), now = RangeOf(*property, part->rank);
    if (before && now && before->property_max != before->property_min)
      property->propval = now->property_min + (property->propval - before->property_min) *
                                                  (now->property_max - now->property_min) /
                                                  (before->property_max - before->property_min);
  }
  // Comes after the rescaling, because new properties are already rolled at the new rank and must
  // not be scaled again. It also counts the colours.
  OpenPlaces(room, *part);
  Tell(room, part);
}

// Rolls go on, up to ten times, until one is good or can't be paid any more as the first was. The first refusal is
// told.
static void StopQuietly(Room&, std::uint32_t) {}
static bool IsFine(const Part& part, const PropUnit& property) {
  // Counted from 0, so this is the fourth of the six colours.
  constexpr std::size_t kViolet = 3;
  const Range range = RangeOf(property, part.rank);
  return range && std::abs(property.propval) >= std::abs(GetPropertyList<std::int32_t>(range, "ColourMin")[kViolet]);
}
// Pays and rolls in rounds; each round replaces all free properties, and the part is sent once at
// the end.
static void Reform(Room& room, const Text& id, int times) {
  const auto part = PartOf(room, id);
  if (!part || !RowOf(*part)) return RefusePart(room, eError_ExtraPart_Invalid);
  const auto isFree = [](const auto& property) { return property->isreform && !property->islock; };
  // Checked before paying, so that nothing is spent when there is nothing to roll.
  if (std::ranges::none_of(part->props, isFree)) return RefusePart(room, eError_ExtraPart_Invalid);
  const auto locks = std::ranges::count_if(part->props, [](const auto& property) { return property->islock; });
  const int price = RowOf(*part)->consume;
  // Remembers what the first round is paid with. With material for three rolls, a request for ten
  // makes three and stops, instead of going on with the substitute.
  const bool takesMaterial = TakesMaterial(room, price, int(locks));
  bool isFine = false;
  for (int i = 0; i < times && !isFine && TakesMaterial(room, price, int(locks)) == takesMaterial; ++i) {
    if (!PayRoll(room, price, int(locks), i ? StopQuietly : RefusePart)) {
      // A failure in the first round has changed nothing, so there is nothing to send. Later ones
      // must still reach the end, where the rounds already paid are counted and told.
      if (i == 0) return;
      break;
    }
    for (const auto& property : part->props)
      if (isFree(property)) {
        // The new property comes from the pool of the old one, so a place keeps its pool for good.
        Roll(room, *part, *property, int(property->propgroup));
        isFine |= IsFine(*part, *property);
      }
    ++part->reformnum;
  }
  // Wishes that the part now fulfils are struck off.
  std::erase_if(part->selectprops, [&](const auto& wish) { return Has(*part, int(wish->propid)); });
  CountColours(*part);
  Tell(room, part);
  room.Send(FromServer<>{{67, 7}});
}
static void Reform(Room& room, const TCM_EXTRAPART_REFORM& ask) { Reform(room, ask.partid, 1); }
static void ReformTen(Room& room, const TCM_EXTRAPART_REFORM_MULTIPLE& ask) { Reform(room, ask.partid, 10); }

// Rolls new values only; the properties and their ids stay, so the same locked list holds through
// all rounds. The locks come with the request here, not from islock, and the price is the row's
// material_id instead of consume.
static void Refine(Room& room, const Text& id, const List<Text>& locked, int times) {
  const auto part = PartOf(room, id);
  if (!part || !RowOf(*part)) return RefusePart(room, eError_ExtraPart_Invalid);
  const auto isFree = [&](const auto& property) {
    // A property without a range can't be rolled, and Value below relies on this test having found
    // one.
    return RangeOf(*property, part->rank) && !locked.Contains(property->szpropid);
  };
  if (std::ranges::none_of(part->props, isFree)) return RefusePart(room, eError_ExtraPart_Invalid);
  const auto isLocked = [&](const auto& property) { return locked.Contains(property->szpropid); };
  const int price = RowOf(*part)->material_id, locks = int(std::ranges::count_if(part->props, isLocked));
  const bool takesMaterial = TakesMaterial(room, price, locks);
  bool isFine = false;
  for (int i = 0; i < times && !isFine && TakesMaterial(room, price, locks) == takesMaterial; ++i) {
    if (!PayRoll(room, price, locks, i ? StopQuietly : RefusePart)) {
      if (i == 0) return;
      break;
    }
    for (const auto& property : part->props)
      if (isFree(property)) {
        property->propval = Value(RangeOf(*property, part->rank));
        isFine |= IsFine(*part, *property);
      }
  }
  CountColours(*part);
  Tell(room, part);
  room.Send(SM_EXTRAPART_REFINE_RETURN, {.ret = 1});
}
static void Refine(Room& room, const TCM_EXTRAPART_REFINE& ask) { Refine(room, ask.partid, ask.propids, 1); }
static void RefineTen(Room& room, const TCM_EXTRAPART_REFINE_MULTIPLE& ask) {
  Refine(room, ask.partid, ask.propids, 10);
}
// One property becomes red; each that is red already makes it dearer.
static void SuperRefine(Room& room, const TCM_EXTRAPART_SUPER_REFINE& ask) {
  // Counted from 0: the last of the six colours.
  constexpr std::size_t kRed = 5;
  const auto part = PartOf(room, ask.partid);
  const auto cost =
      part && RowOf(*part) ? FindMetaData<StdExtraPartConsume>(RowOf(*part)->material_id) : Row<StdExtraPartConsume>();
  if (!cost || ask.superpropid.size() != 1) return RefusePart(room, eError_ExtraPart_Invalid);
  // The lowest value that is red, or 0 if the property has no range; the check below refuses on 0.
  const auto redest = [&](const PropUnit& property) {
    const Range range = RangeOf(property, part->rank);
    return range ? GetPropertyList<std::int32_t>(range, "ColourMin")[kRed] : 0;
  };
  const auto isRed = [&](const PropUnit& property) {
    return redest(property) && std::abs(property.propval) >= std::abs(redest(property));
  };
  const auto chosen = FindBy(part->props, &PropUnit::szpropid, ask.superpropid[0]);
  if (!chosen || !redest(*chosen) || isRed(*chosen)) return RefusePart(room, eError_ExtraPart_Invalid);
  // With two red properties already, the third costs three times superconsume_count.
  const int times = 1 + int(std::ranges::count_if(part->props, [&](const auto& property) { return isRed(*property); }));
  if (!PayBill(room,
               {.items = {{std::uint32_t(cost->superconsume_id), std::uint32_t(cost->superconsume_count * times)}}},
               RefusePart))
    return;
  // Set to the very threshold, not drawn from the red range.
  chosen->propval = redest(*chosen);
  CountColours(*part);
  Tell(room, part);
  room.Send(SM_EXTRAPART_REFINE_RETURN, {.ret = 1});
}

static void SetLock(Room& room, const Text& id, const Text& propertyId, bool isLocked) {
  const auto part = PartOf(room, id);
  if (!part) return RefusePart(room, eError_ExtraPart_Invalid);
  // An id that matches no property changes nothing, but the part is sent all the same.
  for (const auto& property : part->props)
    if (property->szpropid == propertyId) property->islock = isLocked;
  Tell(room, part);
}
static void Lock(Room& room, const TCM_EXTRAPART_LOCK_PROP& ask) { SetLock(room, ask.partid, ask.lockpropid, true); }
static void Unlock(Room& room, const TCM_EXTRAPART_UNLOCK_PROP& ask) {
  SetLock(room, ask.partid, ask.unlockpropid, false);
}
static void Wish(Room& room, const TCM_EXTRAPART_SELECT_PROP& ask) {
  const auto part = PartOf(room, ask.partid);
  if (!part) return RefusePart(room, eError_ExtraPart_Invalid);
  // The new wishes replace the old list as a whole.
  part->selectprops = ask.selectprops;
  Tell(room, part);
}

// Aboard

static bool Suits(const StdExtraPart& part, const StdWarship& ship) {
  // Both limits are included.
  return ship.level >= part.WarshipMinStar && ship.level <= part.WarshipMaxStar;
}
static void Fit(Room& room, const TCM_EXTRAPART_EQUIP& ask) {
  const auto part = PartOf(room, ask.partid);
  const auto row = part ? RowOf(*part) : Row<StdExtraPart>();
  const auto ship = FindMetaData<StdWarship>(int(ask.warshipid));
  // A part that is fitted anywhere must be taken off before it can go to another ship.
  if (!row || !ship || part->warshipid) return RefusePart(room, eError_ExtraPart_Invalid);
  if (!Suits(*row, *ship)) return RefusePart(room, eError_ExtraPart_StarLimit);
  // A ship carries one part of each type. Fitted parts whose row is gone have no type to compare
  // and don't stand in the way.
  for (const auto& other : room.Kept(SM_EXTRAPART_LIST).list)
    if (const auto fitted = RowOf(*other); other->warshipid == ask.warshipid && fitted && fitted->type == row->type)
      return RefusePart(room, eError_ExtraPart_PartTypeLimit);
  part->warshipid = ask.warshipid;
  Tell(room, part);
}
static void TakeOff(Room& room, const TCM_EXTRAPART_DISCHARGE& ask) {
  const auto part = PartOf(room, ask.partid);
  if (!part || part->warshipid != ask.warshipid) return RefusePart(room, eError_ExtraPart_Invalid);
  part->warshipid = 0;
  Tell(room, part);
}

// Moves all parts of one ship to another. With 0 as the target no ship is found, so each part
// simply comes off.
static void FollowShip(Room& room, std::uint32_t from, std::uint32_t to) {
  const auto ship = to ? FindMetaData<StdWarship>(int(to)) : Row<StdWarship>();
  for (const auto& part : room.Kept(SM_EXTRAPART_LIST).list) {
    if (part->warshipid != from) continue;
    const auto row = RowOf(*part);
    // Parts that don't suit the stars of the new ship come off instead of following.
    part->warshipid = ship && row && Suits(*row, *ship) ? to : 0;
    Tell(room, part);
  }
}
const Belongings kFitted{FollowShip};

// New ones come from items, old ones turn into what improves others.

const NumberName kParts{"parts"};
static bool Unpack(Room& room, const StdItem_Stuff& item, std::uint32_t count) {
  for (std::uint32_t i = 0; i < count; ++i) {
    const std::int64_t id = ++room.Number(kParts);
    Part part{.partid = Format("part-{0}", id), .stdpartid = std::uint32_t(item.item_to_xxx_param1), .rank = 1};
    // All parts of one item share the same row, so this fails on the first or not at all, and
    // never leaves half of them handed out.
    if (!RowOf(part)) return false;
    // Filled before it is stored and sent, so that the message carries the first properties.
    OpenPlaces(room, part);
    room.Kept(SM_EXTRAPART_LIST).list.push_back(part);
    room.Send(SM_EXTRAPART_ADD, {.itemid = std::uint32_t(item.id), .part = part});
  }
  return true;
}
constexpr int kPartItems = 17;   // item_type
const Goods kPartGoods{kPartItems, Unpack};

static void Break(Room& room, const TCM_EXTRAPART_DISASSEMBLY& ask) {
  enum { Sure = 1 };
  const auto part = PartOf(room, ask.partid);
  // A fitted part gets no row here and is refused below.
  const auto row = part && part->warshipid == 0 ? RowOf(*part) : Row<StdExtraPart>();
  const auto reform = row ? FindMetaData<StdExtraPartConsume>(row->consume) : Row<StdExtraPartConsume>(),
             refine = row ? FindMetaData<StdExtraPartConsume>(row->material_id) : Row<StdExtraPartConsume>();
  if (!reform || !refine) return RefusePart(room, eError_ExtraPart_Invalid);
  // A part of level 3 and rank 2 gives 5 of the first item and 3 of the second.
  const std::uint32_t oil = std::uint32_t(reform->consume_id), alloy = std::uint32_t(refine->consume_id),
                      count = std::uint32_t(row->level) + part->rank;
  // With opt 0 the request only asks what would come out; the part stays.
  if (ask.opt == 0)
    return room.Send(SM_EXTRAPART_DISASSEMBLY_ITEM,
                     {.partid = ask.partid,
                      .itemlist = {DropItem{oil, count, Sure}, DropItem{alloy, std::uint32_t(row->level), Sure},
                                   DropItem{std::uint32_t(refine->superconsume_id), 1, 0}}});
  // The local reference keeps the part alive after it has left the list.
  std::erase(room.Kept(SM_EXTRAPART_LIST).list, part);
  Give(room, oil, count);
  Give(room, alloy, std::uint32_t(row->level));
  // From 0 to 5, each as likely, so one time in six there is none; the preview lists this item as
  // not sure.
  if (const int luck = Between(0, 5)) Give(room, std::uint32_t(refine->superconsume_id), std::uint32_t(luck));
  room.Send(SM_EXTRAPART_DEL, {.partid = ask.partid});
}

static void TellParts(Room& room) {
  // The extras are worked out again before the list goes out, so they match the current tables.
  for (const auto& part : room.Kept(SM_EXTRAPART_LIST).list) CountColours(*part);
  room.Tell(SM_EXTRAPART_LIST);
}
const Events kPartsAtLogin{{EachLogin, TellParts}};
// Reform and Refine each have a second overload; the message type of the entry picks the one that
// takes the request.
const Answers kExtraParts{{CM_EXTRAPART_RUNKUP, RankUp},
                          {CM_EXTRAPART_REFORM, Reform},
                          {CM_EXTRAPART_REFINE, Refine},
                          {CM_EXTRAPART_LOCK_PROP, Lock},
                          {CM_EXTRAPART_UNLOCK_PROP, Unlock},
                          {CM_EXTRAPART_SELECT_PROP, Wish},
                          {CM_EXTRAPART_REFORM_MULTIPLE, ReformTen},
                          {CM_EXTRAPART_REFINE_MULTIPLE, RefineTen},
                          {CM_EXTRAPART_SUPER_REFINE, SuperRefine},
                          {CM_EXTRAPART_EQUIP, Fit},
                          {CM_EXTRAPART_DISCHARGE, TakeOff},
                          {CM_EXTRAPART_DISASSEMBLY, Break}};
}
