/*
 * Turns what a ship carries into entries in her captain's gains. The paths read lists that the
 * room keeps, look up the matching table rows and end in AddSkill, for skills that grow with level
 * and rank, or in Add, for plain values. Values of single weapons first pass through GunShare,
 * which scales them by the places the ship has. The Aboard constants at the end tie devices,
 * keepsakes, six-star skills and weapons to these paths, while AddRune serves one learnt skill at
 * a time for its caller.
 */
#include "tools/standin/servers/topics/ships/equipment.h"

#include "data/gains/gains.h"
#include "data/global/records.h"
#include "data/tables/growth.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/Std6StarWarshipRank.h"
#include "tables/StdCannonBall.h"
#include "tables/StdKeepsake.h"
#include "tables/StdKeepsakeProp.h"
#include "tables/StdKeepsakeStar.h"
#include "tables/StdPropShow.h"
#include "tables/StdRunes.h"
#include "tables/StdRunesAttributeLibrary.h"
#include "tables/StdRunesSkill.h"
#include "tables/StdSkill.h"
#include "tables/StdSpecialDeviceUnlockStar.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipEquipSlot.h"
#include "tables/StdWeapon.h"
#include "tables/StdWeaponChangeProp.h"
#include "tables/StdWeaponSuit.h"
#include "tables/StdWeaponSuitProp.h"
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/topics/ships/weapon_refits.h"

namespace standin {
static void Add(ShipGains& gains, int property, float value) { gains.AddStored(ShipGain::Unlisted, property, value); }

// Walks the numbered column groups of the skill's row and lets Grown work out each value for this
// level and rank. An unknown skill id fails the loop's condition at once, so it adds nothing.
void AddSkill(ShipGains& gains, int id, int level, int rank) {
  constexpr int kGroups = 18, kOfHundredths = 2, kInPerCent = 1;   // up_type; AttrFormat
  const auto skill = FindMetaData<StdSkill>(id);
  for (int n = 1; skill && n <= kGroups; ++n) {
    const std::string group = Format("propid{0}", n);
    const int property = NumberedColumn(skill, "propid", n);
    const auto shown = property > 0 ? FindMetaData<StdPropShow>(property) : Row<StdPropShow>();
    // A group without a property, or with one that StdPropShow doesn't list, is passed over; the
    // groups after it still count.
    if (!shown) continue;
    const float value = Grown(*skill, group, level, rank);
    const bool isShare = GetProperty(*skill, group + "_up_type").Get<int>() == kOfHundredths;
    // A share of a property that isn't itself shown in per cent is kept as a percentage: a grown
    // value of 250 is stored as 2.5 with "%". For a property already in per cent the 250 goes to
    // Add unchanged.
    if (isShare && shown->AttrFormat != kInPerCent)
      gains.push_back({ShipGain::Unlisted, property, value / 100, "%"});
    else
      Add(gains, property, value);
  }
}

// Of the ship's skills

static Ref<PROTO_KEEPSAKE::TKeepsake> KeepsakeOf(Room& room, int ship) {
  return FindBy(room.Kept(PROTO_KEEPSAKE::SCM_KEEPSAKE_LIST).KeepsakeList, &PROTO_KEEPSAKE::TKeepsake::WarshipStdID,
                std::uint32_t(ship));
}
// Follows a chain from skill to rune place, to slot, to the rune in it, to the rune's row. If one
// link is missing, the rest come out null and nothing is added.
void AddRune(const SeaSkill& learnt, Boarding& boarding) {
  using namespace PROTO_SKILL_RUNES;
  const auto place = FirstRow(&StdRunesSkill::Skillid, int(learnt.id));
  if (!place) return;
  const auto& all = boarding.room.Kept(SM_SKILL_RUNES_INFO);
  // Slots are keyed by the id of the StdRunesSkill row, not by the skill's own id, hence the
  // lookup before this.
  const auto slot = FindBy(all.SlotInfo, &TRunesSlotInfo::SkillStdId, std::uint32_t(place->id));
  const auto rune = slot ? FindBy(all.RunesInfo, &TRunesInfo::RunesSID, slot->EquipRunesSID) : nullptr;
  const auto row = rune ? FindMetaData<StdRunes>(int(rune->RunesStdId)) : Row<StdRunes>();
  if (!row) return;
  ShipGains& gains = boarding.captain.gains;
  // The rune's skill grows with the level and rank of the learnt skill, not with figures of the
  // rune.
  AddSkill(gains, row->Formulaid, int(learnt.level), int(learnt.rank));
  // A rolled property counts once the slot has enough stars: one with RunesPropFromStar 3 is left
  // out at SlotStar 2 and added at 3 and above.
  for (const auto& rolled : rune->RunesProp)
    if (const auto property = FindMetaData<StdRunesAttributeLibrary>(int(rolled->RunesLibId));
        property && slot->SlotStar >= rolled->RunesPropFromStar)
      Add(gains, property->propid1, float(rolled->RunesPropValue));
}

// Of the ship

static void AddDevice(Room& room, ShipGains& gains, int ship) {
  using namespace PROTO_SPECIAL_DEVICE;
  const auto device =
      FindBy(room.Kept(SM_SPECIAL_DEVICE_INFO).deviceinfo, &TDevice_info::warshipId, std::uint32_t(ship));
  if (!device) return;
  // The row must match both the device and its exact star, so each star can bring a different
  // skill; level and rank then only decide how far that skill has grown.
  const auto step = FirstRow<StdSpecialDeviceUnlockStar>([&](const StdSpecialDeviceUnlockStar& row) {
    return row.deviceid == int(device->deviceId) && row.unlockstar1 == int(device->deviceStart);
  });
  if (step) AddSkill(gains, step->SkillID1, int(device->deviceLv), int(device->deviceRank));
}

static void AddKeepsake(Room& room, ShipGains& gains, int ship) {
  const auto keepsake = KeepsakeOf(room, ship);
  if (!keepsake) return;
  const auto star = FirstRow<StdKeepsakeStar>([&](const StdKeepsakeStar& row) {
    return row.KeepsakeID == int(keepsake->KeepsakeStdID) && row.UnlockStar == int(keepsake->Star);
  });
  // Only the star's skill depends on IsActive. The main and sub properties below are added for an
  // inactive keepsake too.
  if (star && keepsake->IsActive) AddSkill(gains, star->SkillID, 1, 1);
  // Level 1 gives the bare BaseValue: with BaseValue 100 and LevelValue 5, level 11 gives 150.
  if (const auto main = FindMetaData<StdKeepsakeProp>(int(keepsake->MainProp)))
    Add(gains, main->PropID, main->BaseValue + main->LevelValue * (float(keepsake->Level) - 1));
  for (const auto& rolled : keepsake->SubPropS)
    if (const auto property = FindMetaData<StdKeepsakeProp>(int(rolled->PropStdID)))
      Add(gains, property->PropID, float(rolled->Value));
}

// Ships of six stars learn with their ranks.
static void AddSixStarSkills(ShipGains& gains, int ship, int rank) {
  // The key joins ship and rank, so ship 1234 at rank 5 reads row 123405. A ship without such a
  // row gets nothing here.
  const auto row = FindMetaData<Std6StarWarshipRank>(ship * 100 + rank);
  if (!row) return;
  for (const auto& [skill, level] : {std::pair(row->Skill1, row->Skill1lv), std::pair(row->Skill2, row->Skill2lv),
                                     std::pair(row->Skill3, row->Skill3lv), std::pair(row->Skill4, row->Skill4lv)})
    if (level > 0) AddSkill(gains, skill, level, 1);
}

// Weapons. What one of them gives counts for its share of all that the ship has room for, so that no other one takes
// from it; its own figures are those of its kind.

struct GunShare {
  // Lives for one weapon at a time and writes straight into the ship's gains.
  ShipGains& gains;
  List<int> figures{};   // properties that weapons of this kind have
  float ofKind = 1, ofAll = 1;
  // With 4 places for this kind and 10 in all, a value of 200 adds 50 if the property is among the
  // figures of the kind, otherwise 20.
  void Add(int property, float value) {
    // The qualified name is needed, because the member Add hides the free one.
    standin::Add(gains, property, value * (figures.Contains(property) ? ofKind : ofAll));
  }
};
// The three columns are parallel lists, read as far as the shortest goes. With "2|4", "11|12" and
// "30|50", a weapon of rank 3 adds 30 to property 11 and nothing to 12. An entry whose rank reads
// as 0 is skipped.
static void AddRaised(GunShare& gun, const StdWeapon& row, int rank) {
  const auto ranks = Split(row.unlock_buff, "|"), properties = Split(row.unlock_buffid, "|"),
             values = Split(row.unlock_buffattr, "|");
  for (std::size_t i = 0; i < std::min({ranks.size(), properties.size(), values.size()}); ++i)
    if (const int from = ParseOrZero(ranks[i]); from && rank >= from)
      gun.Add(ParseOrZero(properties[i]), ParseOrZero<float>(values[i]));
}
static void AddAmmunition(GunShare& gun, std::uint32_t ball) {
  const auto row = FindMetaData<StdCannonBall>(int(ball));
  if (!row) return;
  const auto properties = GetPropertyList<int>(row, "fight_prop_id"), values = GetPropertyList<int>(row, "param");
  for (std::size_t i = 0; i < std::min(properties.size(), values.size()); ++i) gun.Add(properties[i], float(values[i]));
}
// The suit's rolled properties count in full, without a weapon's share and whether or not its
// skill is open yet.
static void AddSuit(ShipGains& gains, const PROTO_WEAPON::TWeaponSuit& suit,
                    const List<Ref<PROTO_WEAPON::TWeaponData>>& aboard) {
  for (const auto& rolled : suit.Props)
    if (const auto property = FindMetaData<StdWeaponSuitProp>(int(rolled->ID)))
      Add(gains, property->PropID, float(rolled->Value));
  const auto row = FindMetaData<StdWeaponSuit>(int(suit.StdID));
  // Signed, because a surplus on one weapon makes up for a lack on another. If each needs 100,
  // scores of 120 and 90 sum to -10 and open the skill; 120 and 70 sum to 10 and don't.
  std::int64_t lacks = 0;   // until its weapons are good enough for its skill
  for (const auto& weapon : aboard)
    if (row && weapon->StdWeaponID == suit.StdID) lacks += row->UntieSkillFraction - RefitScoreOf(*weapon);
  if (row && lacks <= 0) AddSkill(gains, row->SkillID, 1, 1);
}
// The total sits in the same map as the kinds, so this key must stay one that no weapon has as its
// Type.
constexpr int kAnyKind = 0;                      // StdWeapon.Type
static std::map<int, int> PlacesOf(int ship) {   // for weapons, by kind, those that later ranks open as well
  constexpr int kSlots = 30;
  std::map<int, int> places;
  for (int slot = 1; slot <= kSlots; ++slot) {
    // The kind of a place is that of its initial weapon, and unlock_rank is not looked at. Shares
    // therefore don't shift when a rank opens a place or when one stands empty.
    const auto row = FindMetaData<StdWarshipEquipSlot>(ship * 100 + slot);
    const auto yards = row ? FindMetaData<StdWeapon>(row->init_weapon_id) : Row<StdWeapon>();
    if (yards) {
      ++places[yards->Type];
      ++places[kAnyKind];
    }
  }
  return places;
}
static void AddWeapons(Room& room, ShipGains& gains, int ship) {
  using namespace PROTO_WEAPON;
  const auto aboard =
      Where(room.Kept(SM_WEAPON_LIST).Weapons, [&](auto& weapon) { return int(weapon->EquipedWarshipStdID) == ship; });
  const std::map<int, int> places = PlacesOf(ship);
  // A kind that has no place on this ship counts in full, which also keeps at() from throwing.
  const auto shareOf = [&](int kind) { return places.contains(kind) ? 1 / float(places.at(kind)) : 1; };
  for (const auto& weapon : aboard) {
    const auto row = FindMetaData<StdWeapon>(int(weapon->StdWeaponID));
    if (!row) continue;
    GunShare gun{gains, GetPropertyList<int>(row, "fight_prop_id"), shareOf(row->Type), shareOf(kAnyKind)};
    AddRaised(gun, *row, int(weapon->Rank));
    for (const auto& refit : weapon->ChangeProps)
      if (const auto property = FindMetaData<StdWeaponChangeProp>(int(refit->StdID)))
        gun.Add(property->PropID, float(refit->Value));
    for (const auto& ball : weapon->InstalledCannonBalls) AddAmmunition(gun, ball->CannonBallStdID);
  }
  // Suits stand outside the loop over weapons, so that each is added once however many of its
  // weapons are aboard.
  for (const auto& suit : room.Kept(SM_WEAPON_SUIT_LIST).WeaponSuits)
    if (Wears(room, std::uint32_t(ship), suit->StdID)) AddSuit(gains, *suit, aboard);
}

const Aboard kDevicesAboard{
    [](Boarding& boarding) { AddDevice(boarding.room, boarding.captain.gains, boarding.ship.id); },
    PROTO_WARSHIP::EFIGHT_CAPACITY_SpecialDevice};
const Aboard kKeepsakesAboard{
    [](Boarding& boarding) { AddKeepsake(boarding.room, boarding.captain.gains, boarding.ship.id); },
    PROTO_WARSHIP::EFIGHT_CAPACITY_Keepsake};
const Aboard kHerOwnAboard{[](Boarding& boarding) {
  AddSixStarSkills(boarding.captain.gains, boarding.ship.id, boarding.captain.rank);
  AddWeapons(boarding.room, boarding.captain.gains, boarding.ship.id);
}};
}
