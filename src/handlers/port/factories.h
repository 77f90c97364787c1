// What the arsenal and the shipyard of the home port make, ships and weapons of six stars too.
#pragma once
#include "engine/lang.h"

namespace PROTO_NAVALPORT_SHIPYARD {
struct TSM_GET_6STAR_WARSHIP;
}

inline namespace NetDataReceiver_Depot {
inline Notification<const PROTO_NAVALPORT_SHIPYARD::TSM_GET_6STAR_WARSHIP&> OnDelegateReceiveGetSixShipUpdate;

// Id is the product's, in the rules.
void SendToServerArsenalProduce(std::uint32_t id, std::uint32_t num);
void SendToServerArsenalUnProduce(const std::string& workId, std::uint32_t id);
void SendToServerArsenalGetItem(const std::string& workId, std::uint32_t id);   // what is finished
void SendToServerMake6StarWeapon(std::uint32_t id, std::uint32_t form_weapon);
void SendToServerGet6StarWeapon(const std::string& workId, std::uint32_t id);

void SendToServerShipyardProduce(std::uint32_t id, std::uint32_t num);
void SendToServerShipyardUnProduce(const std::string& workId, std::uint32_t id);
void SendToServerShipyardGetItem(const std::string& workId, std::uint32_t id);
void SendToServerSixShipUpgrade(std::uint32_t id, std::uint32_t formShipID);
void SendToServerGetSixShip(const std::string& workId, std::uint32_t produceId, std::uint32_t formShipId,
                            std::uint32_t toShipId);
}
