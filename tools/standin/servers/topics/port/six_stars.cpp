// What the arsenal and the shipyard raise to six stars: the old one is gone when the new one is handed over. A ship
// keeps her rank. A weapon begins anew, and what its old rank costs comes by letter.
#include "data/prices/steps.h"
#include "messages/PROTO_NAVALPORT_ARSENAL.h"
#include "messages/PROTO_NAVALPORT_SHIPYARD.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdNPWarshipPromote.h"
#include "tables/StdNPWeaponPromote.h"
#include "tools/standin/servers/topics/port/port.h"
#include "tools/standin/servers/topics/ships/fitting_out.h"
#include "tools/standin/servers/topics/ships/raises.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/topics/social/letters.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/told_again.h"

namespace standin::six_stars {
using namespace PROTO_NAVALPORTBUILDING;
using namespace PROTO_WARSHIP;
using namespace PROTO_WEAPON;
namespace Arsenal = PROTO_NAVALPORT_ARSENAL;
namespace Shipyard = PROTO_NAVALPORT_SHIPYARD;

// The rank and the level of a weapon are both measured against kHighest, so it must stand at 10 in
// each before it can be raised.
constexpr std::uint32_t kArsenal = 1002, kShipyard = 1003, kHighest = 10;
constexpr std::uint32_t kMaterials = 74;   // a letter

// Looks only at the kind of work, not at its time: a raise that is finished but not yet fetched
// still counts, until the hand-over calls RemoveWork. So at most one weapon and one ship are being
// raised at once.
static bool IsBusy(Room& room, NPWorkType type) {
  for (const auto& work : PortWorks(room))
    if (work->worktype == std::uint32_t(type)) return true;
  return false;
}
// Sets the flag that is kept and tells the player in one go, so that the two agree. RaiseWeapon
// sets it once the work has begun, HandOverWeapon clears it.
static void Mark(Room& room, TWeaponData& weapon, bool isInWorks) {
  weapon.IsBreak = isInWorks;
  room.Send(SM_WEAPON_WORKSTATUS, {.WeaponID = weapon.WeaponID, .WeaponState = isInWorks});
}
static void RaiseWeapon(Room& room, const Arsenal::TCM_MAKE_6STAR_WEAPON& ask) {
  const auto step = FindMetaData<StdNPWeaponPromote>(int(ask.id));
  const auto weapon = WeaponOf(room, ask.form_weapon);
  // The row names the one kind of weapon it can raise. A request that pairs its id with a weapon
  // of another kind is refused here, before anything is paid.
  if (!step || !weapon || int(weapon->StdWeaponID) != step->weapon_id || weapon->Rank < kHighest ||
      weapon->Level < kHighest || int(PortLevel(room, kArsenal)) < step->UnLockLeve)
    return RefuseArsenal(room, PROTO_ERROR::eError_NavalPortArsenal_ProduceidUnlock);
  if (IsBusy(room, WorkType_12)) return RefuseArsenal(room, PROTO_ERROR::eError_NavalPortArsenal_Produceing);
  Bill bill;
  AddRow(bill, step, "itemID", "itemNum");
  // The order matters: the place is asked for first, so that nobody pays for work that can't
  // begin. PayBill gets RefuseArsenal to answer with when the bill can't be paid.
  if (!HasFactoryPlace(room) || !PayBill(room, bill, RefuseArsenal)) return;
  // The work keeps the row's id and the weapon's own id. HandOverWeapon finds both again from
  // these alone, since its request brings nothing but the workid.
  BeginWork(room, {.buildingid = kArsenal, .worktype = WorkType_12, .produceid = ask.id, .weaponid = ask.form_weapon},
            step->MakeTime);
  Mark(room, *weapon, true);
}
static void HandOverWeapon(Room& room, const Arsenal::TCM_GET_6STAR_WEAPON& ask) {
  const auto work = FinishedWork(room, ask.workid);
  // Without a finished work there is no row and no weapon, so an unknown workid and one that isn't
  // ready yet end in the same refusal below.
  const auto step = work ? FindMetaData<StdNPWeaponPromote>(int(work->produceid)) : Row<StdNPWeaponPromote>();
  const auto weapon = work ? WeaponOf(room, work->weaponid) : nullptr;
  if (!step || !weapon) return RefuseArsenal(room, PROTO_ERROR::eError_NavalPortArsenal_NotProduceFinish);
  Mark(room, *weapon, false);
  NoteThing(room, kWeaponType, std::uint32_t(step->promoteWeaponID));
  // What BeginAnew returns is the worth of the old rank. It is held until the weapon has been
  // handed over and only then goes into the letter.
  const auto materials = BeginAnew(room, *weapon, std::uint32_t(step->promoteWeaponID));
  // Both ids are the same on purpose: the weapon stays the same piece with the same WeaponID, and
  // only its StdWeaponID becomes another.
  room.Send(SM_WEAPON_STDID_1_TO_2,
            {.from_WeaponID = weapon->WeaponID, .to_WeaponID = weapon->WeaponID, .to_Weapon = weapon});
  // The old kind is taken from the row, because the weapon itself is to carry the new one by now.
  room.Send(Arsenal::SM_GET_6STAR_WEAPON, {.id = work->produceid,
                                           .form_weapon = std::uint32_t(step->weapon_id),
                                           .to_weapon = weapon->StdWeaponID,
                                           .weaponid = weapon->WeaponID});
  // A weapon that gives nothing back brings no empty letter.
  if (!materials.empty()) WriteLetter(room, kMaterials, {}, materials);
  Report(room, PortNews::WeaponRaised, weapon->StdWeaponID);
  // Comes last, since the answer above still reads produceid from the work. From here on IsBusy
  // lets the next weapon in.
  RemoveWork(room, work);
}

static void RaiseShip(Room& room, const Shipyard::TCM_MAKE_6STAR_WARSHIP& ask) {
  const auto step = FindMetaData<StdNPWarshipPromote>(int(ask.id));
  const auto ship = WarshipOf(room, ask.form_warship);
  // Without a row the price is a default tag, which has to count as unknown: isKnown is asked
  // first below, and the conditions after it read step without asking again.
  const PriceTag price = step ? PriceOfPromotion(*step) : PriceTag();
  // FormWarship is a list, so several ships may lead to the same six-star ship. The player's
  // choice must be among them, and her rank, the shipyard's level and the player's military rank
  // must all reach what the row asks.
  if (!price.isKnown || !ship || !GetPropertyList<std::int32_t>(step, "FormWarship").Contains(int(ask.form_warship)) ||
      int(ship->Rank) < step->WarshipRank || int(PortLevel(room, kShipyard)) < step->UnLockLeve ||
      int(room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->MilitaryRank) < step->RoleRankLv)
    return RefuseShipyard(room, PROTO_ERROR::eError_NavalPortArsenal_ProduceidUnlock);
  // A player has a given ship only once. This is asked before paying, and again in HandOverShip,
  // because she may arrive while the work goes on.
  if (WarshipOf(room, std::uint32_t(step->WarshipStdID)))
    return RefuseShipyard(room, PROTO_ERROR::eError_NavalPortShipyard_AlreadyHaveToWarship);
  if (IsBusy(room, WorkType_11)) return RefuseShipyard(room, PROTO_ERROR::eError_NavalPortArsenal_Produceing);
  Bill bill;
  Add(bill, price);
  // As with weapons, the place comes before the bill, and the work begins only when both are
  // settled. The ship's id travels in producenum, where HandOverShip looks for it.
  if (HasFactoryPlace(room) && PayBill(room, bill, RefuseShipyard))
    BeginWork(room,
              {.buildingid = kShipyard, .worktype = WorkType_11, .produceid = ask.id, .producenum = ask.form_warship},
              step->MakeTime);
}
// Builds the bill from the same PriceOfPromotion as RaiseShip, so that what was taken comes back:
// money through Earn, things through Give. Whoever changes how the one reckons must change the
// other.
static void PayBack(Room& room, const StdNPWarshipPromote& step) {
  Bill bill;
  Add(bill, PriceOfPromotion(step));
  for (const auto& [currency, price] : bill.money) Earn(room, currency, price);
  for (const auto& [kind, count] : bill.items) Give(room, kind, count);
}
static void HandOverShip(Room& room, const Shipyard::TCM_GET_6STAR_WARSHIP& ask) {
  const auto work = FinishedWork(room, ask.workid);
  const auto step = work ? FindMetaData<StdNPWarshipPromote>(int(work->produceid)) : Row<StdNPWarshipPromote>();
  const auto ship = work ? WarshipOf(room, work->producenum) : nullptr;
  if (!step || !ship) return RefuseShipyard(room, PROTO_ERROR::eError_NavalPortShipyard_NotProduceFinish);
  if (WarshipOf(room, std::uint32_t(step->WarshipStdID))) {   // she came by another road meanwhile
    PayBack(room, *step);
    // The work goes even though the player is refused. If it stayed, it could be fetched again and
    // would be paid back each time.
    RemoveWork(room, work);
    return RefuseShipyard(room, PROTO_ERROR::eError_NavalPortShipyard_AlreadyHaveToWarship);
  }
  // Must be read before the next line overwrites it: the fitting out, both messages and the move
  // of her belongings need to know who she was.
  const std::uint32_t from = ship->StdWarshipID;
  // The same record lives on under a new id, so her rank and whatever else it holds stay without
  // being copied.
  ship->StdWarshipID = std::uint32_t(step->WarshipStdID);
  NoteThing(room, kShipType, ship->StdWarshipID);
  FitOut(room, *ship, from);
  room.Send(SM_WARSHIP_STDID_1_TO_2,
            {.from_WarshipStdID = from, .to_WarshipStdID = ship->StdWarshipID, .to_Warship = ship});
  // Things that are kept under the ship's id rather than in her record have to follow her from the
  // old id to the new one.
  MoveBelongings(room, from, ship->StdWarshipID);
  ReviewAlbums(room);
  room.Send(Shipyard::SM_GET_6STAR_WARSHIP,
            {.id = work->produceid, .form_warship = from, .to_warship = ship->StdWarshipID});
  Report(room, PortNews::ShipRaised, ship->StdWarshipID);
  DidAtPort(room, PortDeed::BrokeThrough, work->buildingid);
  // Last again, because the answer and the deed above read produceid and buildingid from the work.
  RemoveWork(room, work);
}

// Each raise takes two requests: the first pays and begins the work, the second fetches the result
// once the time is over.
const Answers kSixStars{{Arsenal::CM_MAKE_6STAR_WEAPON, RaiseWeapon},
                        {Arsenal::CM_GET_6STAR_WEAPON, HandOverWeapon},
                        {Shipyard::CM_MAKE_6STAR_WARSHIP, RaiseShip},
                        {Shipyard::CM_GET_6STAR_WARSHIP, HandOverShip}};
}
