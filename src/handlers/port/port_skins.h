// What buildings of the home port wear. The skins are in Datas<PortBuildings>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveNavalPortSkinListCallback, OnReceiveNavalPortSkinAddCallback,
    OnReceiveNavalPortSkinUpdateCallback, OnReceiveNavalPortSkinDeleteCallback;

void SendToServerNavalPortSkinList();
void SendToServerNavalPortSkinBuy(std::uint32_t skinId, std::uint32_t num);   // num: days, or 1 for ever
void SendToServerNavalPortSkinEquip(std::uint32_t skinId);
void SendToServerNavalPortSkinUnEquip(std::uint32_t skinId);
}
