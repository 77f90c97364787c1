// What the arsenal and the shipyard of the home port make, ships and weapons of six stars too.
#pragma once
#include "engine/lang.h"

namespace PROTO_NAVALPORT_SHIPYARD {
struct TSM_GET_6STAR_WARSHIP;
}

inline namespace NetDataReceiver_Depot {
inline Notification<const PROTO_NAVALPORT_SHIPYARD::TSM_GET_6STAR_WARSHIP&> OnDelegateReceiveGetSixShipUpdate;

// Id is the product's, in the rules.
void SendToServerArsenalProduce(std::uint32_t Id, std::uint32_t Num);
void SendToServerArsenalUnProduce(const std::string& workId, std::uint32_t Id);
void SendToServerArsenalGetItem(const std::string& workId, std::uint32_t Id);   // what is finished
void SendToServerMake6StarWeapon(std::uint32_t Id, std::uint32_t form_weapon);
void SendToServerGet6StarWeapon(const std::string& workId, std::uint32_t Id);

void SendToServerShipyardProduce(std::uint32_t Id, std::uint32_t Num);
void SendToServerShipyardUnProduce(const std::string& workId, std::uint32_t Id);
void SendToServerShipyardGetItem(const std::string& workId, std::uint32_t Id);
void SendToServerSixShipUpgrade(std::uint32_t Id, std::uint32_t formShipID);
void SendToServerGetSixShip(const std::string& workId, std::uint32_t produceId, std::uint32_t formShipId,
                            std::uint32_t toShipId);
}
