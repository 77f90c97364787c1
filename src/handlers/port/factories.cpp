// Harvests wait in the store until the player has seen them, one after the other.
#include "handlers/port/factories.h"

#include "core/doors/toasts.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/port_works.h"
#include "messages/PROTO_NAVALPORT_ARSENAL.h"
#include "messages/PROTO_NAVALPORT_SHIPYARD.h"
#include "net/codec/handlers.h"
#include "ui/framework/screen.h"
namespace Arsenal = PROTO_NAVALPORT_ARSENAL;
namespace Shipyard = PROTO_NAVALPORT_SHIPYARD;

// Serves two factories, the arsenal and the shipyard, with parallel messages. Ordinary harvests go
// into a list for each factory in Datas<PortWorks>() and share one screen. Six-star results are
// not stored: a weapon opens its own page, and a ship is passed on by a notification. Senders only
// send, and errors of either factory are shown to the player.
inline namespace NetDataReceiver_Depot {
static void ShowHarvest(int building) {
  constexpr const char* kScreen = "NavalPortProduceHarvestFrameUILogic";
  // An open screen isn't opened again and keeps the building it was given. If a shipyard harvest
  // comes while the arsenal's is on show, it stays in its own list.
  if (!IsOpenByName(kScreen)) OpenByName(kScreen, building);
}
static void OnReceiveArsenalGetItem(const Arsenal::TSM_GET_ITEM& msg) {
  // The harvest has to be in the list before the screen opens, because the screen is given only
  // the building and not the result.
  Datas<PortWorks>().NavalProtArsenalGetItemList.push_back(msg);
  ShowHarvest(NavalPortHelper::BING_GONG_CHANG);
}
static void OnReceiveShipyardGetItem(const Shipyard::TSM_GET_ITEM& msg) {
  Datas<PortWorks>().NavalProtShipyardGetItemList.push_back(msg);
  ShowHarvest(NavalPortHelper::CHUAN_WU);
}
static void OnReceiveArsenalGet6StarWeapon(const Arsenal::TSM_GET_6STAR_WEAPON& msg) {
  // The page gets the weapon's id directly, and there is no check whether it is already open.
  OpenByName("NavalPortGetWeaponFrameUILogic", msg.weaponid);
}
// Nothing keeps this message here, so a listener has to take what it needs during the call.
static void OnReceiveGetSixShip(const Shipyard::TSM_GET_6STAR_WARSHIP& msg) { OnDelegateReceiveGetSixShipUpdate(msg); }
static void OnReceiveArsenalError(const Arsenal::TSM_NP_ARSENAL_ERROR& msg) { ForceErrorMsg(msg.Error); }
static void OnReceiveShipyardError(const Shipyard::TSM_NP_SHIPYARD_ERROR& msg) { ForceErrorMsg(msg.Error); }

void SendToServerArsenalProduce(std::uint32_t Id, std::uint32_t Num) {
  // Both protocols have a CM_PRODUCE with the same fields. The prefix alone decides which factory
  // gets the order, and a mistaken one would still compile.
  Send(Arsenal::CM_PRODUCE, {.id = Id, .num = Num});
}
void SendToServerArsenalUnProduce(const std::string& workId, std::uint32_t Id) {
  Send(Arsenal::CM_UN_PRODUCE, {.workid = workId, .id = Id});
}
void SendToServerArsenalGetItem(const std::string& workId, std::uint32_t Id) {
  Send(Arsenal::CM_GET_ITEM, {.workid = workId, .id = Id});
}
void SendToServerMake6StarWeapon(std::uint32_t Id, std::uint32_t form_weapon) {
  Send(Arsenal::CM_MAKE_6STAR_WEAPON, {.id = Id, .form_weapon = form_weapon});
}
void SendToServerGet6StarWeapon(const std::string& workId, std::uint32_t Id) {
  Send(Arsenal::CM_GET_6STAR_WEAPON, {.workid = workId, .id = Id});
}
void SendToServerShipyardProduce(std::uint32_t Id, std::uint32_t Num) {
  Send(Shipyard::CM_PRODUCE, {.id = Id, .num = Num});
}
void SendToServerShipyardUnProduce(const std::string& workId, std::uint32_t Id) {
  Send(Shipyard::CM_UN_PRODUCE, {.workid = workId, .id = Id});
}
void SendToServerShipyardGetItem(const std::string& workId, std::uint32_t Id) {
  Send(Shipyard::CM_GET_ITEM, {.workid = workId, .id = Id});
}
void SendToServerSixShipUpgrade(std::uint32_t Id, std::uint32_t formShipID) {
  Send(Shipyard::CM_MAKE_6STAR_WARSHIP, {.id = Id, .form_warship = formShipID});
}
// Unlike SendToServerGet6StarWeapon, this also names the ship that is used and the one that
// results. The three numbers have the same type, so their order needs care in calls.
void SendToServerGetSixShip(const std::string& workId, std::uint32_t produceId, std::uint32_t formShipId,
                            std::uint32_t toShipId) {
  Send(Shipyard::CM_GET_6STAR_WARSHIP,
       {.workid = workId, .id = produceId, .form_warship = formShipId, .to_warship = toShipId});
}

const Handlers kFactories{
    {Arsenal::SM_GET_ITEM, OnReceiveArsenalGetItem},
    {Arsenal::SM_GET_6STAR_WEAPON, OnReceiveArsenalGet6StarWeapon},
    {Arsenal::SM_NP_ARSENAL_ERROR, OnReceiveArsenalError},
    {Shipyard::SM_GET_ITEM, OnReceiveShipyardGetItem},
    {Shipyard::SM_GET_6STAR_WARSHIP, OnReceiveGetSixShip},
    {Shipyard::SM_NP_SHIPYARD_ERROR, OnReceiveShipyardError},
};
}
