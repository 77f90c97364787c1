// The laboratory's tactical books: slots, layouts, and all that is done with a book.
#pragma once
#include "engine/lang.h"

namespace PROTO_LABORATORY {
struct TSlotInfo;
struct TTacticalManual;
}

inline namespace NetDataReceiver_Depot {
// The state is in Datas<TacticalBooks>(); these say what has changed.
inline Notification<> OnReceiveTacticalBooks;   // books, layouts or slots
inline Notification<const List<Ref<PROTO_LABORATORY::TTacticalManual>>&> OnReceiveTacticalBooksIdentified;
inline Notification<const List<std::string>&> OnReceiveTacticalBooksBroken;   // they are in the store for the last time

void SendLABORATORY_MANUAL_COMPOSE(std::uint32_t kind, std::uint32_t count);
void SendLABORATORY_MANUAL_AUTHENTICATE(std::uint32_t kind, std::uint32_t count);   // identifies
void SendLABORATORY_MANUAL_BREAK(const List<std::string>& books);
void SendLABORATORY_MANUAL_LOCK(const std::string& book);
void SendLABORATORY_MANUAL_UNLOCK(const std::string& book);
void SendLABORATORY_SLOT_EQUIP(std::uint32_t shipType, std::uint32_t map, std::uint32_t slot,
                               const std::string& book);   // none: empties the slot

// Layouts
void SendLABORATORY_PROJECT_SAVE(std::uint32_t project, std::uint32_t shipType, const std::string& name,
                                 const List<Ref<PROTO_LABORATORY::TSlotInfo>>& slots);
void SendLABORATORY_PROJECT_EQUIP(std::uint32_t project, std::uint32_t shipType);
void SendLABORATORY_PROJECT_REMOVE(std::uint32_t project, std::uint32_t shipType);
void SendLABORATORY_PROJECT_CHANGE_NAME(std::uint32_t project, std::uint32_t shipType, const std::string& name);
}
