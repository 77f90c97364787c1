// Finds who sits at the table.
#include "data/global/minigames/landlord.h"

#include "data/global/records.h"
#include "messages/PROTO_DDZ_ARENA_BATTLE.h"
using PROTO_DDZ_ARENA_BATTLE::TPlayer;

// Searches the players of the current table by role or by seat; without a table both searches give
// null, so the result has to be checked before use.
Ref<TPlayer> Landlord::GetLandPlayer(const std::string& role) const {
  return ClassicLandArenaInfo ? FindBy(ClassicLandArenaInfo->Player_List, &TPlayer::RoleID, role) : nullptr;
}
Ref<TPlayer> Landlord::GetLandPlayer(std::uint32_t seat) const {
  return ClassicLandArenaInfo ? FindBy(ClassicLandArenaInfo->Player_List, &TPlayer::Seat_Index, seat) : nullptr;
}
