// What the captain of the scenario pays and gets. The lobby's answers share it.
#pragma once
#include "tools/standin/servers/standin.h"

namespace PROTO_ITEM {
struct TCltItemInfo;
}

namespace standin {
bool Pay(Room& room, std::uint32_t currency, std::uint32_t price);   // ECurrencyType; false: he was told that he can't
void Earn(Room& room, std::uint32_t currency, std::uint32_t amount);

Ref<PROTO_ITEM::TCltItemInfo> ItemOf(Room& room, std::uint32_t itemId);   // none: he hasn't got it
Ref<PROTO_ITEM::TCltItemInfo> ItemOfKind(Room& room, std::uint32_t stdItemId);
bool Take(Room& room, const Ref<PROTO_ITEM::TCltItemInfo>& item, std::uint32_t count);   // false: as with Pay
void Give(Room& room, std::uint32_t stdItemId, std::uint32_t count);                     // onto the stack that is there
}
