// What the lobby server says about extra parts (the storage calls them vice equipment), and what the client asks of it.
// Parts go by their partid, properties by their szpropid.
#pragma once
#include "engine/lang.h"

namespace PROTO_EXTRAPART {
struct ExtraPartUnit;
struct SelectProp;
struct TSM_EXTRAPART_DISASSEMBLY_ITEM;
struct TSM_EXTRAPART_REFINE_RETURN;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveExtraPartReformReturn;
inline Notification<> OnReceiveExtraPartAdded, OnReceiveExtraPartError;     // the second: a request was refused
inline Notification<const std::string&> OnDelegateReceiveViceEquipUpdate;   // the part that is gone
inline Notification<const Ref<PROTO_EXTRAPART::ExtraPartUnit>&> OnDelegateReceiveExtraUpUpdate,
    OnDelegateReceiveExtraChangeUpdate;
inline Notification<const PROTO_EXTRAPART::TSM_EXTRAPART_DISASSEMBLY_ITEM&> OnDelegateReceiveExtraPartDisassemblyItem;
inline Notification<const PROTO_EXTRAPART::TSM_EXTRAPART_REFINE_RETURN&> OnDelegateReceiveExtraPartRefineReturn;

void SendToServerExtraPartRankUp(const std::string& part);
void SendToServerExtraPartReForm(const std::string& part, const List<std::string>& properties, bool manyTimes = false);
void SendToServerExtraPartReFine(const std::string& part, const List<std::string>& properties, bool manyTimes = false);
void SendToServerExtraPartSuperReFine(const std::string& part, const List<std::string>& properties);
void SendToServerExtraPartDisassembly(std::uint32_t option, const std::string& part);
void SendToServerExtraPartEquip(const std::string& part, std::uint32_t ship);
void SendToServerExtraPartDisChange(const std::string& part, std::uint32_t ship);   // takes it off
void SendToServerExtraPartLockProp(const std::string& part, const std::string& property);
void SendToServerExtraPartUnLockProp(const std::string& part, const std::string& property);
void SendToServerExtraPartSelectProp(const std::string& part, const List<Ref<PROTO_EXTRAPART::SelectProp>>& chosen);
}
