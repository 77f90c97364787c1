// Suits of paints: one active on each ship. Its fourth piece brings a property that is drawn anew and raised.
#include "tools/standin/servers/topics/ships/paint_suits.h"

#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdPainting.h"
#include "tables/StdPaintingSuitNew.h"
#include "tables/StdPaintingSuitNewExpend.h"
#include "tables/StdPropertyPool.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_SKIN;
using namespace PROTO_WARSHIP;

namespace standin {
// Puts suits of paints on ships and handles the property that the fourth piece opens, with the
// state held in each ship's NewSkinSuit. Activate checks the pieces and puts them on; Draw then
// leaves a property waiting in StdFreshExtraPropId, TakeDrawn makes it the suit's own, and Raise
// lifts its level. PayForAnother is called from outside before a different paint is worn, and
// charges for it once while the suit is active. Handlers fetch the ship through ShipForSuit first,
// because the rest reads NewSkinSuit without checking it.
enum { ThreePieces, FourPieces, DrawnProperty };   // ExtraPropIdStatus
constexpr int kCommonKinds = 3;                    // hull, flag, decal

static void RefuseSuit(Room& room, std::uint32_t error) { room.Send(SM_SKIN_ERROR, {.error = error}); }
static Ref<TWarshipData> ShipForSuit(Room& room, std::uint32_t id) {   // with a place for her suit
  for (const auto& ship : room.Kept(SM_WARSHIP_LIST).Warships)
    if (ship->StdWarshipID == id) {
      // Created on demand, so whoever gets a ship from here can use NewSkinSuit straight away.
      if (!ship->NewSkinSuit) ship->NewSkinSuit = TNewSkinSuit{};
      return ship;
    }
  return nullptr;
}
static bool Owns(Room& room, int paint) {   // for ever
  for (const auto& skin : room.Kept(SM_SKIN_LIST).skins)
    if (int(skin->skin_std_id) == paint) return skin->over_time == 0;
  return false;
}
// Accepts a missing ship and gives an empty row then, so a row that is not empty also proves that
// the ship is there.
static Row<StdPaintingSuitNew> ActiveOn(const Ref<TWarshipData>& ship) {
  return ship && ship->NewSkinSuit->StdNewSuitId ? GetMetaData<StdPaintingSuitNew>(int(ship->NewSkinSuit->StdNewSuitId))
                                                 : Row<StdPaintingSuitNew>();
}
static void Tell(Room& room, const TWarshipData& ship) {
  const auto& suit = *ship.NewSkinSuit;
  // The values are given by position and have to keep the order of the message's fields.
  room.Send(SM_SKIN_CHANGE_NEW_SUIT, {ship.StdWarshipID, suit.StdNewSuitId, suit.ExtraPropIdStatus, suit.StdExtraPropId,
                                      suit.ExtraPropLevel, suit.StdFreshExtraPropId});
}

static void PutOn(Room& room, TWarshipData& ship, int paint) {
  const auto row = GetMetaData<StdPainting>(paint);
  // Clears the place first, so that a ship wears one paint of each type. IDs without a table row
  // go as well.
  std::erase_if(ship.Skins, [&](std::uint32_t id) {
    const auto worn = FindMetaData<StdPainting>(int(id));
    return !worn || worn->type == row->type;
  });
  ship.Skins.push_back(std::uint32_t(paint));
  room.Send(SM_CHANGE_SKIN, {ship.StdWarshipID, std::uint32_t(row->type), std::uint32_t(paint)});
}
static void Activate(Room& room, const TCM_ACTIVATE_SKIN_SUIT& ask) {
  const auto ship = ShipForSuit(room, ask.StdWarshipID);
  const auto suit = FindMetaData<StdPaintingSuitNew>(int(ask.StdNewSuitId));
  // haveshipid is text, so the ship's ID is turned into text to compare.
  if (!ship || !suit || suit->haveshipid != ToText(ask.StdWarshipID))
    return RefuseSuit(room, PROTO_ERROR::eError_UnknownSkin);
  // All three are checked before anything changes, so a refusal leaves the ship as she was. The
  // fourth is optional.
  for (const int piece : {suit->skin1, suit->skin2, suit->skin3})
    if (!Owns(room, piece)) return RefuseSuit(room, PROTO_ERROR::eError_Skin_NotOwn);
  auto& worn = *ship->NewSkinSuit;
  worn.StdNewSuitId = ask.StdNewSuitId;
  // A property taken earlier is still in StdExtraPropId after End, so with the fourth piece owned
  // it counts again at once.
  worn.ExtraPropIdStatus = !Owns(room, suit->skin4) ? ThreePieces : worn.StdExtraPropId ? DrawnProperty : FourPieces;
  for (const int piece : {suit->skin1, suit->skin2, suit->skin3, suit->skin4})
    if (Owns(room, piece)) PutOn(room, *ship, piece);
  Tell(room, *ship);
}
static void End(Room& room, const TCM_DISACTIVATE_SKIN_SUIT& ask) {
  const auto ship = ShipForSuit(room, ask.StdWarshipID);
  if (!ActiveOn(ship)) return RefuseSuit(room, PROTO_ERROR::eError_UnknownSkin);
  ship->NewSkinSuit->StdNewSuitId = 0;
  ship->NewSkinSuit->ExtraPropIdStatus = ThreePieces;
  // Forgets which other paints were paid for, so they cost again under the next suit. The pieces
  // stay on the ship, and the property and its level are kept.
  ship->NewSkinSuit->StdSkinIdList.clear();
  Tell(room, *ship);
}

static bool PayStep(Room& room, int id, std::uint32_t expendType) {
  enum { Items = 1, Money };
  const auto row = GetMetaData<StdPaintingSuitNewExpend>(id);
  // Checked before the bill is made; an unknown type would otherwise leave it empty.
  if (expendType != Items && expendType != Money) {
    RefuseSuit(room, PROTO_ERROR::eError_ItemStuffLack);
    return false;
  }
  Bill bill;
  if (expendType == Items) bill.items = {{std::uint32_t(row->expend_id), std::uint32_t(row->expend_count)}};
  if (expendType == Money)
    bill.money = {{std::uint32_t(row->expend_moneytype), std::uint32_t(row->expend_money_count)}};
  return PayBill(room, bill, RefuseSuit);
}
static void Draw(Room& room, const TCM_REFRESH_SKIN_SUIT_PROP& ask) {
  const auto ship = ShipForSuit(room, ask.StdWarshipID);
  const auto suit = ActiveOn(ship);
  if (!suit || !Owns(room, suit->skin4)) return RefuseSuit(room, PROTO_ERROR::eError_Skin_NotOwn);
  // Paid before drawing; PayStep has already told him if it fails.
  if (!PayStep(room, suit->refreshexpend_id, ask.ExpendType)) return;
  auto& worn = *ship->NewSkinSuit;
  const auto drawn = standin::Draw<StdPropertyPool>("qulaty", [&](auto& row) {
    // Leaves out both the property in use and the one waiting, so a paid draw brings a different
    // one.
    return row.properpool_id == suit->properpool_id && row.id != int(worn.StdExtraPropId) &&
           row.id != int(worn.StdFreshExtraPropId);
  });
  worn.StdFreshExtraPropId = std::uint32_t(drawn->id);
  room.Send(SM_SKIN_NEW_SUIT_FRESH_PROP, {ask.StdWarshipID, worn.StdFreshExtraPropId});
}
// Without a new property, the suit's own comes back.
static void TakeDrawn(Room& room, const TCM_REPLACE_SKIN_SUIT_PROP& ask) {
  const auto ship = ShipForSuit(room, ask.StdWarshipID);
  if (!ActiveOn(ship) || ship->NewSkinSuit->ExtraPropIdStatus == ThreePieces)
    return RefuseSuit(room, PROTO_ERROR::eError_Skin_NotOwn);
  auto& worn = *ship->NewSkinSuit;
  // With 7 at level 4 in use and 9 waiting, 9 comes in at level 1 and nothing waits. Called again
  // without a draw, it leaves property 0, level 0 and FourPieces.
  worn.StdExtraPropId = std::exchange(worn.StdFreshExtraPropId, 0);
  worn.ExtraPropLevel = worn.StdExtraPropId ? 1 : 0;
  worn.ExtraPropIdStatus = worn.StdExtraPropId ? DrawnProperty : FourPieces;
  Tell(room, *ship);
}
static void Raise(Room& room, const TCM_UPGRADE_SKIN_SUIT_PROP& ask) {
  const auto ship = ShipForSuit(room, ask.StdWarshipID);
  const auto suit = ActiveOn(ship);
  const auto pool =
      suit ? FindMetaData<StdPropertyPool>(int(ship->NewSkinSuit->StdExtraPropId)) : Row<StdPropertyPool>();
  // One refusal covers no active suit, no drawn property and the top level. Past this line suit is
  // set too, as pool is only looked up with it.
  if (!pool || int(ship->NewSkinSuit->ExtraPropLevel) >= pool->max_level)
    return RefuseSuit(room, PROTO_ERROR::eError_Skill_LevelMax);
  if (!PayStep(room, suit->leveexpend_id, ask.ExpendType)) return;
  ++ship->NewSkinSuit->ExtraPropLevel;
  Tell(room, *ship);
}

bool PayForAnother(Room& room, std::uint32_t shipId, int paint, std::uint32_t expendType) {
  const auto ship = ShipForSuit(room, shipId);
  const auto suit = ActiveOn(ship);
  const auto row = GetMetaData<StdPainting>(paint);
  // True means that the paint may be worn, also when nothing was due: no suit is active, or this
  // paint was paid for already.
  if (!suit || ship->NewSkinSuit->StdSkinIdList.Contains(std::uint32_t(paint))) return true;
  bool takesPlace = false;
  for (const int piece : {suit->skin1, suit->skin2, suit->skin3, suit->skin4}) {
    if (piece == paint) return true;
    // The suit is only disturbed by a paint that shares its type with one of the pieces.
    takesPlace |= GetMetaData<StdPainting>(piece)->type == row->type;
  }
  // Types 0 to 2 cost whenever they displace a piece; higher ones only if the fourth piece is
  // owned.
  if (!takesPlace || (row->type >= kCommonKinds && !Owns(room, suit->skin4))) return true;
  if (!PayStep(room, suit->enableexpend_id, expendType)) return false;
  // Noted after payment only, which makes wearing it again free until End clears the list.
  ship->NewSkinSuit->StdSkinIdList.push_back(std::uint32_t(paint));
  room.Send(SM_SKIN_FREE_SKINS, {shipId, ship->NewSkinSuit->StdSkinIdList});
  return true;
}

// A client keeps the suits of those ships alone that come with a place for one.
static void MakePlaces(Room& room) {
  // Called just for its side effect of adding the missing places.
  for (const auto& ship : room.Kept(SM_WARSHIP_LIST).Warships) ShipForSuit(room, ship->StdWarshipID);
}

const Answers kPaintSuits{{CM_ACTIVATE_SKIN_SUIT, Activate},
                          {CM_DISACTIVATE_SKIN_SUIT, End},
                          {CM_REFRESH_SKIN_SUIT_PROP, Draw},
                          {CM_REPLACE_SKIN_SUIT_PROP, TakeDrawn},
                          {CM_UPGRADE_SKIN_SUIT_PROP, Raise}};
const Events kPlaces{{FirstLogin, MakePlaces}};
}
