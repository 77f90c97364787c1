// Tactical books, which lie in the slots of a type of ship, and the layouts (projects) that the player has saved. A
// book goes by its ManualSID; all stands in Datas<TacticalBooks>().
#pragma once
#include "engine/lang.h"

namespace PROTO_LABORATORY {
struct TSlotInfo;
struct TTacticalManual;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveTacticalBooks;         // any book has changed, came or went
inline Notification<> OnReceiveTacticalBookSlots;     // slots or projects have changed
inline Notification<> OnReceiveTacticalBookRefused;   // whatever was asked
inline Notification<const List<Ref<PROTO_LABORATORY::TTacticalManual>>&> OnReceiveTacticalBooksGained,
    OnReceiveTacticalBooksIdentified;
inline Notification<const List<std::string>&> OnReceiveTacticalBooksBroken;   // they are still there

void SendLABORATORY_MANUAL_LIST();
void SendLABORATORY_MANUAL_COMPOSE(std::uint32_t book, std::uint32_t count);   // by its row in the rules
void SendLABORATORY_MANUAL_AUTHENTICATE(std::uint32_t book, std::uint32_t count);
void SendLABORATORY_MANUAL_BREAK(const List<std::string>& books);
void SendLABORATORY_MANUAL_LOCK(const std::string& book);
void SendLABORATORY_MANUAL_UNLOCK(const std::string& book);

void SendLABORATORY_PROJECT_LIST();
void SendLABORATORY_PROJECT_SAVE(std::uint32_t project, std::uint32_t shipType, const std::string& name,
                                 const List<Ref<PROTO_LABORATORY::TSlotInfo>>& slots);
void SendLABORATORY_PROJECT_EQUIP(std::uint32_t project, std::uint32_t shipType);
void SendLABORATORY_PROJECT_REMOVE(std::uint32_t project, std::uint32_t shipType);
void SendLABORATORY_PROJECT_CHANGE_NAME(std::uint32_t project, std::uint32_t shipType, const std::string& name);

void SendLABORATORY_SLOT_LIST();
void SendLABORATORY_SLOT_EQUIP(std::uint32_t shipType, std::uint32_t chart, std::uint32_t slot,
                               const std::string& book);
}
