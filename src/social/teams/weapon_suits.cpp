// Each type of ship has weapons that say most about her: the first of them that makes a suit is shown.
#include "social/teams/weapon_suits.h"

#include "data/tables/meta_data.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"

// Finds the sprite for a member's weapons: the ship's type gives an order of kinds, the first kind
// found among his suits wins, and that kind is the index into the table of signs. Whatever the
// tables don't know ends as 0 and so as an empty name.
static int KindOf(const PROTO_SOCIAL_TEAM::stWeaponSuit& suit) {   // EShipWeaponSlotType; 0: the rules lack it
  const auto weapon = FindMetaData<StdWeapon>(int(suit.WeaponSuitID));
  return weapon ? weapon->Type : 0;
}
// The suits mustn't be empty, as the last line takes the first one unasked; SignOfWeaponSuits sees
// to that.
static int KindToShow(int shipType, const PROTO_SOCIAL_TEAM::stTeamMember& member) {
  static const List<int> kFirst[] = {
      {},     {1, 2, 3, 9, 4, 5},    {1, 3, 9, 4, 5}, {1, 2, 3, 9, 4, 5}, {5, 6, 2, 3, 4},
      {3, 9}, {1, 11, 2, 7, 8, 4, 5}};   // by EWarShipType
  const auto& suits = member.WeaponSuit;
  if (suits.size() > 1) {
    if (shipType <= 0 || shipType >= int(std::size(kFirst))) return 0;
    // A ship of type 5 with suits of kinds 9 and 3 gets 3, whatever their order, and so wuQi03.
    for (const int kind : kFirst[shipType])
      if (std::ranges::any_of(suits, [=](auto& suit) { return KindOf(*suit) == kind; })) return kind;
  }
  return KindOf(*suits[0]);
}

std::string SignOfWeaponSuits(const PROTO_SOCIAL_TEAM::stTeamMember& member) {
  static const char* const kSigns[] = {"",       "wuQi02", "wuQi05", "wuQi03", "wuQi07", "wuQi08",
                                       "wuQi01", "wuQi01", "wuQi01", "wuQi06", "wuQi06", "wuQi04"};
  const auto ship = FindMetaData<StdWarship>(int(member.WarshipStdID));
  if (member.WeaponSuit.empty() || !ship) return "";
  const int kind = KindToShow(ship->type, member);
  return kind > 0 && kind < int(std::size(kSigns)) ? kSigns[kind] : "";
}
