// What a ship's page asks for beside raising her: what she carries, wears and shows to others.
#include "engine/lang/parse.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_PLAYERSHARE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TEST_DRIVE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "tools/standin/servers/topics/crew/pets.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/topics/ships/weapon_refits.h"
#include "tools/standin/servers/world/purse.h"

namespace standin {
// Answers a ship's page: scores of the weapons aboard, the count of test drives, and what players
// show each other. Share sends all roles a link made of the captain's role and a number. View
// takes such a link apart, opens that role's room and reads the ship or commander from its lists
// as they are at that moment, so the link itself holds no details. Shown and ShownCommander do the
// looking up for both. Mounting or raising weapons elsewhere calls TellWeaponScores to send fresh
// scores.
void TellWeaponScores(Room& room, std::uint32_t shipId) {
  using namespace PROTO_WARSHIP;
  TSM_FIGHT_CAPACITY_WARSHIP_DETAIL told{.StdWarshipID = shipId};
  // The weapon's own note of its ship decides, not the ship's list. The refit score goes along as
  // a detail of its own, and a ship without weapons still gets an answer, with an empty list.
  for (const auto& weapon : room.Kept(PROTO_WEAPON::SM_WEAPON_LIST).Weapons)
    if (weapon->EquipedWarshipStdID == shipId)
      told.WeaponCapatitys.push_back(
          TWeaponCapacity{.WeaponUID = weapon->WeaponID,
                          .FightCapacity = ScoreOf(*weapon),
                          .CapacityDetails = {TCapacityDetail{.Type = WeaponChange,
                                                              .FightCapacity = std::uint32_t(RefitScoreOf(*weapon))}}});
  room.Send(SM_FIGHT_CAPACITY_WARSHIP_DETAIL, told);
}
}

namespace standin::ship_page {
static void TellScores(Room& room, const PROTO_WARSHIP::TCM_FIGHT_CAPACITY_WARSHIP_DETAIL& ask) {
  // For this type Param holds the number as text, and text that is no number counts as 0. The
  // other types get the weapon scores of the ship.
  if (ask.Type == PROTO_WARSHIP::EFIGHT_CAPACITY_Pokemon)
    return TellPetScores(room, ParseOrZero<std::uint32_t>(ToText(ask.Param)));
  TellWeaponScores(room, ask.StdWarshipID);
}
static void TellDrives(Room& room) {
  constexpr std::uint32_t kDrives = 3;   // a day
  // The count is taken modulo 3, so 0, 1, 2 and 3 give 3, 2, 1 and 3 again; the answer is never 0.
  room.Send(PROTO_TEST_DRIVE::SM_GET_COUNT, {.count = kDrives - std::uint32_t(room.Number(kTestDrives)) % kDrives});
}

// What players show each other: "captain/ship" is the link
static Ref<PROTO_PLAYERSHARE::TWarshipData> Shown(Room& other, std::uint32_t id) {
  using namespace PROTO_PLAYERSHARE;
  for (const auto& ship : other.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships) {
    if (ship->StdWarshipID != id) continue;
    // Equiped goes out as 1 whatever the ship's own value is.
    PROTO_PLAYERSHARE::TWarshipData shown{
        .StdWarshipID = id, .Rank = ship->Rank, .Equiped = 1, .UnlockEquipSlot = ship->UnlockEquipSlot};
    for (const auto& part : ship->Parts)
      shown.Parts.push_back(PROTO_PLAYERSHARE::TWarshipPartData{.Index = part->Index, .Rank = part->Rank});
    // The weapons come from the other captain's whole list, filtered by the ship they name,
    // because kind, level and rank stand there.
    for (const auto& weapon : other.Kept(PROTO_WEAPON::SM_WEAPON_LIST).Weapons)
      if (weapon->EquipedWarshipStdID == id)
        shown.InstalledWeapons.push_back(
            PROTO_PLAYERSHARE::TInstalledWeapon{.WeaponID = std::to_string(weapon->WeaponID),
                                                .WeaponStdID = weapon->StdWeaponID,
                                                .Level = weapon->Level,
                                                .Rank = weapon->Rank,
                                                .EquipSlot = weapon->EquipedSlot});
    return shown;
  }
  return nullptr;
}
static Ref<PROTO_PLAYERSHARE::TMemberData> ShownCommander(Room& other, std::uint32_t id) {
  for (const auto& member : other.Kept(PROTO_MEMBER::SM_MEMBER_LIST).members)
    if (member->std_id == id)
      return PROTO_PLAYERSHARE::TMemberData{.StdMemberID = id, .Level = member->level, .Stage = member->stage};
  return nullptr;
}
static void Share(Room& room, const PROTO_PLAYERSHARE::TCM_PLAYERSHARE_KEYSHARE& ask) {
  using namespace PROTO_PLAYERSHARE;
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  // The number is looked up among ships and commanders alike, whatever ShareType says. A ship
  // gives her rank, else a commander his stage, and with neither the rank sent is 0.
  const auto ship = Shown(room, ask.UID);
  const auto commander = ShownCommander(room, ask.UID);
  // The link joins role and number: role "7" and ship 1203 make "7/1203", which View splits at the
  // first slash.
  room.SendAll(room.roles(), SM_PLAYERSHARE_CHATLINK,
               {.ShareType = ask.ShareType,
                .RoleID = room.role,
                .RoleName = role ? role->Name : Text(),
                .stdid = ask.UID,
                .rank = ship        ? ship->Rank
                        : commander ? commander->Stage
                                    : 0,
                .shareid = room.role + "/" + std::to_string(ask.UID),
                .VivudezInfo = PROTO_PLAYERSHARE::TVivudezInfo{}});
}
static void View(Room& room, const PROTO_PLAYERSHARE::TCM_PLAYERSHARE_VIEWSHARE& ask) {
  using namespace PROTO_PLAYERSHARE;
  // Without a slash both halves are the whole link: find gives npos, the first substr then takes
  // everything, and npos + 1 wraps to 0 for the second. An ending that is no number becomes 0
  // through atoi.
  const std::string link = ToText(ask.shareid), role = link.substr(0, link.find('/'));
  Room other = room.To(role);
  const auto id = std::uint32_t(std::atoi(link.substr(link.find('/') + 1).c_str()));
  const auto ship = Shown(other, id);
  // A commander is shown only if no ship has that number, the same preference as in Share.
  if (const auto commander = ShownCommander(other, id); commander && !ship)
    return room.Send(SM_PLAYERSHARE_SHAREDATA,
                     {.Roleid = role, .ShareType = E_ShareType_Member, .memberdata = commander});
  if (!ship) return room.Send(SM_PLAYERSHARE_FEEDBACK, {.error = PROTO_ERROR::eError_ItemStuffLack});
  room.Send(SM_PLAYERSHARE_SHAREDATA, {.Roleid = role, .ShareType = E_ShareType_Warship, .WarshipData = ship});
}
static void HearOfPicture(Room&, const PROTO_PLAYERSHARE::TCM_PLAYERSHARE_SNS&) {}   // no reward for it here

const Answers kShipPage{{PROTO_WARSHIP::CM_FIGHT_CAPACITY_WARSHIP_DETAIL, TellScores},
                        {PROTO_TEST_DRIVE::CM_GET_COUNT, TellDrives},
                        {PROTO_PLAYERSHARE::CM_PLAYERSHARE_KEYSHARE, Share},
                        {PROTO_PLAYERSHARE::CM_PLAYERSHARE_VIEWSHARE, View},
                        {PROTO_PLAYERSHARE::CM_PLAYERSHARE_SNS, HearOfPicture}};
}
