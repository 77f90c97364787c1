// Ships that aren't the player's, to be looked at: what another player shows, or any ship at a rank. Her weapons are
// lent to the player's store while she is on show.
#pragma once
#include "engine/lang.h"

class AWarship;
class AWeapon;
namespace PROTO_PLAYERSHARE {
struct TSM_PLAYERSHARE_SHAREDATA;
}

inline namespace GlobalDatas {
struct SharedShip {
  Ref<AWarship> ship;
  List<Ref<AWeapon>> weapons;
  Ref<PROTO_PLAYERSHARE::TSM_PLAYERSHARE_SHAREDATA> data;
};
SharedShip ShownShip(const PROTO_PLAYERSHARE::TSM_PLAYERSHARE_SHAREDATA& data);
SharedShip ShipAtRank(std::uint32_t shipId, std::uint32_t rank);   // her parts as good as can be, her first weapons

void Lend(const SharedShip& ship);   // in place of the one before
void EndLending();
Ref<AWarship> AsSheIsNow(const Ref<AWarship>& ship);   // in the fleet; while one is lent, as she was shown
}
