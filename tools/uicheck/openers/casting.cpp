// What opens over a great ship that is being cast, and at her launch.
#include "../opener.h"
#include "data/global/player/player.h"
#include "handlers/port/ship_casting.h"
#include "lobby/launch/EnterWaterUILogic.h"
#include "lobby/launch/launch_gifts.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "port/casting/NavalPortCastShipSailUILogic.h"
#include "port/casting/NavalPortCastShipSelectMaterialUILogic.h"
#include "port/casting/cast_lists.h"
#include "port/casting/cast_rewards.h"
using namespace PROTO_SOCIAL_CASTSHIP;

// Gives the casting and launch screens a ship to show. Ship builds a record of ship 1 with a
// single system still being cast, which is passed directly to the material screen. Launch instead
// writes to the global data, for the two screens that open without arguments. The remaining
// screens get only the id of ship 3.
static CastShipRecord Ship() {
  return TCastship{
      .CastshipStdID = 1,
      .Castship_Status = ECastshipStatus_Casting,
      .Castsys = {TCastsys{
          .CastshipStdID = 1, .CastsysStdID = 1001, .Castsys_Status = ECastsysStatus_Casting, .CastValue_Self = 400}}};
}
static void Launch() {
  // The launch is of ship 3, with someone other than the player in first place.
  Datas<CastShips>().DownWaterInfo =
      TDownWater{.CastshipStdID = 3, .Role_Info = TRoleShowBase{.RoleID = "7", .Role_Name = "Mara"}, .Rank = 1};
}
// The 1001 in CastTarget must be the CastsysStdID of the one system in Ship, or the target would
// name a system the record lacks.
const Opener kOpeners[] = {
    {"NavalPortCastShipSelectMaterialUILogic",
     [] { Open<NavalPortCastShipSelectMaterialUILogic>(CastTarget{"", Ship(), 1001}); }},
    {"NavalPortCastShipSailUILogic", [] { Open<NavalPortCastShipSailUILogic>(3); }},
    {"NavalPortCastShipStageReward", [] { Open<NavalPortCastShipStageReward>(3); }},
    {"NavalPortCastShipRewardUILogic", [] { Open<NavalPortCastShipRewardUILogic>(3); }},
    {"NavalPortCastShipMyFans", [] { Open<NavalPortCastShipMyFans>(3); }},
    {"CastShipExhibitionUILogic",
     [] {
       // The launch must be written first, since Open passes nothing on.
       Launch();
       Open<CastShipExhibitionUILogic>();
     }},
    {"SuperWarshipOpenEnterWaterUILogic",
     [] {
       Launch();
       Open<SuperWarshipOpenEnterWaterUILogic>();
     }},
    {"NavalPortCastShipRedPacketUILogic",
     [] { NavalPortCastShipRedPacketUILogic::ShowCastShipRedPacketUI(3, Datas<Player>().RoleId()); }},
};
