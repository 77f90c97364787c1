// Packs of which each opens the next: Datas<Gifts>().ChainPackDic.
#pragma once
#include "engine/lang.h"

struct StdFeelPack;

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveChainPackPackList;   // all of them, or one
}

void SendToServerPackList();
// Asks for it; the answer pays. `choices`: what the player wants in each place of a pack that he fills, by place from 1
// on.
void BuyChainPack(std::uint32_t pack, const List<std::pair<int, Row<StdFeelPack>>>& choices = {});
