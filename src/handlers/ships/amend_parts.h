// What the lobby server says about amended parts of ships: each was made better by a plan. They go by AmendPartStdId.
#pragma once
#include "engine/lang.h"

namespace PROTO_AMENDPART {
struct TAmendPart;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveAmendpartList;
inline Notification<const Ref<PROTO_AMENDPART::TAmendPart>&> OnDelegateReceiveAmendPartInfo;

void SendToServerAmendPartReform(std::uint32_t part, std::uint32_t planItem, std::uint32_t count);
void SendToServerAmendPartLevelUp(std::uint32_t part);
}
