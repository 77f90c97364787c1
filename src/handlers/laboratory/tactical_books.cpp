// Keeps the tactical books and where they lie.
#include "handlers/laboratory/tactical_books.h"

#include "core/doors/toasts.h"
#include "data/global/laboratory/tactical_books.h"
#include "engine/lang/localise.h"
#include "handlers/player/lobby_entry.h"
#include "messages/PROTO_LABORATORY.h"
#include "net/codec/handlers.h"
using namespace PROTO_LABORATORY;

inline namespace NetDataReceiver_Depot {
static TacticalBooks& Books() { return Datas<TacticalBooks>(); }
static TacticalBooks& NewBooks() {   // for lists: after a reconnection, the first of them begins anew
  static NewData newData;
  if (newData.HasBegun()) Books() = TacticalBooks();
  return Books();
}

static void Keep(const List<Ref<TTacticalManual>>& books) {
  for (const auto& book : books) Books().UpdateTactical(book);
  OnReceiveTacticalBooks();
}
static void ReceiveLABORATORY_MANUAL_LIST(const TSM_LABORATORY_MANUAL_LIST& msg) {
  NewBooks();
  Keep(msg.TacticalManual);
}
static void ReceiveLABORATORY_MANUAL_APPEND(const TSM_LABORATORY_MANUAL_APPEND& msg) {
  Keep({msg.TacticalManual});
  OnReceiveTacticalBooksGained({msg.TacticalManual});
}
static void ReceiveLABORATORY_MANUAL_AUTHENTICATE(const TSM_LABORATORY_MANUAL_AUTHENTICATE& msg) {
  Keep(msg.TacticalManual);
  OnReceiveTacticalBooksIdentified(msg.TacticalManual);
}
static void ReceiveLABORATORY_MANUAL_COMPOSE(const TSM_LABORATORY_MANUAL_COMPOSE&) {
  ShowToast(Localise("ID_TacticalBookSynthesisSuccess"));
  OnReceiveTacticalBooks();
}
static void ReceiveLABORATORY_MANUAL_BREAK(const TSM_LABORATORY_MANUAL_BREAK& msg) {
  OnReceiveTacticalBooksBroken({msg.ManualSID.begin(), msg.ManualSID.end()});
  for (const Text& book : msg.ManualSID) Books().RemoveTactical(book);
  OnReceiveTacticalBooks();
}
static void SetLock(const List<Text>& books, bool isLock) {
  for (const Text& sid : books)
    if (const auto book = Books().GetTTacticalManual(sid)) book->bIsLock = isLock;
  OnReceiveTacticalBooks();
}
static void ReceiveLABORATORY_MANUAL_LOCK(const TSM_LABORATORY_MANUAL_LOCK& msg) { SetLock(msg.ManualSID, true); }
static void ReceiveLABORATORY_MANUAL_UNLOCK(const TSM_LABORATORY_MANUAL_UNLOCK& msg) { SetLock(msg.ManualSID, false); }

// Projects
static void ReceiveLABORATORY_PROJECT_LIST(const TSM_LABORATORY_PROJECT_LIST& msg) {
  for (const auto& project : msg.ProjectInfo) NewBooks().UpdateProject(project);
  OnReceiveTacticalBookSlots();
}
static void ReceiveLABORATORY_PROJECT_UPDATE(const TSM_LABORATORY_PROJECT_UPDATE& msg) {
  Books().UpdateProject(msg.ProjectInfo);
  OnReceiveTacticalBookSlots();
}
static void ReceiveLABORATORY_PROJECT_REMOVE(const TSM_LABORATORY_PROJECT_REMOVE& msg) {
  Books().RemoveProject(msg.ProjectID, msg.Type);
  OnReceiveTacticalBookSlots();
}
static void ReceiveLABORATORY_PROJECT_CHANGE_NAME(const TSM_LABORATORY_PROJECT_CHANGE_NAME& msg) {
  if (const auto project = Books().GetTacticalBookProject(msg.ProjectID, msg.Type))
    project->ProjectName = msg.ProjectName;
  OnReceiveTacticalBookSlots();
}
static void ReceiveLABORATORY_PROJECT_EQUIP(const TSM_LABORATORY_PROJECT_EQUIP& msg) {
  if (const auto project = Books().GetTacticalBookProject(msg.ProjectID, msg.Type)) {
    Books().ClearEquipShipTypeTacticalBookSlot(msg.Type);
    for (const auto& slot : project->SlotInfo)
      Books().UpdateEquipShipTypeTacticalBookSlot(msg.Type, slot->SlotID, slot->TacticalManualSID);
  }
  OnReceiveTacticalBookSlots();
}

// Slots
static void ReceiveLABORATORY_SLOT_LIST(const TSM_LABORATORY_SLOT_LIST& msg) {
  for (const auto& slots : msg.SlotTypeInfo) NewBooks().UpdateEquipShipTypeTacticalBookSlotList(slots);
  OnReceiveTacticalBookSlots();
}
template <class Message>
static void ReceiveSlot(const Message& msg) {   // what lies in it now, perhaps nothing
  Books().UpdateEquipShipTypeTacticalBookSlot(msg.Type, msg.SlotInfo->SlotID, msg.SlotInfo->TacticalManualSID);
  OnReceiveTacticalBookSlots();
}
static void ReceiveLABORATORY_ERROR(const TSM_LABORATORY_ERROR& msg) {
  ShowErrorMsg(msg.Error, true);
  OnReceiveTacticalBookRefused();
}

void SendLABORATORY_MANUAL_LIST() { Send(CM_LABORATORY_MANUAL_LIST); }
void SendLABORATORY_MANUAL_COMPOSE(std::uint32_t book, std::uint32_t count) {
  Send(CM_LABORATORY_MANUAL_COMPOSE, {.TacticalManualStdID = book, .Cnt = count});
}
void SendLABORATORY_MANUAL_AUTHENTICATE(std::uint32_t book, std::uint32_t count) {
  Send(CM_LABORATORY_MANUAL_AUTHENTICATE, {.ManualStdID = book, .Cnt = count});
}
void SendLABORATORY_MANUAL_BREAK(const List<std::string>& books) {
  Send(CM_LABORATORY_MANUAL_BREAK, {.ManualSID = {books.begin(), books.end()}});
}
void SendLABORATORY_MANUAL_LOCK(const std::string& book) { Send(CM_LABORATORY_MANUAL_LOCK, {.ManualSID = {book}}); }
void SendLABORATORY_MANUAL_UNLOCK(const std::string& book) { Send(CM_LABORATORY_MANUAL_UNLOCK, {.ManualSID = {book}}); }

void SendLABORATORY_PROJECT_LIST() { Send(CM_LABORATORY_PROJECT_LIST); }
void SendLABORATORY_PROJECT_SAVE(std::uint32_t project, std::uint32_t shipType, const std::string& name,
                                 const List<Ref<TSlotInfo>>& slots) {
  Send(CM_LABORATORY_PROJECT_SAVE, {.ProjectID = project, .Type = shipType, .ProjectName = name, .SlotProject = slots});
}
void SendLABORATORY_PROJECT_EQUIP(std::uint32_t project, std::uint32_t shipType) {
  Send(CM_LABORATORY_PROJECT_EQUIP, {.ProjectID = project, .Type = shipType});
}
void SendLABORATORY_PROJECT_REMOVE(std::uint32_t project, std::uint32_t shipType) {
  Send(CM_LABORATORY_PROJECT_REMOVE, {.ProjectID = project, .Type = shipType});
}
void SendLABORATORY_PROJECT_CHANGE_NAME(std::uint32_t project, std::uint32_t shipType, const std::string& name) {
  Send(CM_LABORATORY_PROJECT_CHANGE_NAME, {.ProjectID = project, .ProjectName = name, .Type = shipType});
}
void SendLABORATORY_SLOT_LIST() { Send(CM_LABORATORY_SLOT_LIST); }
void SendLABORATORY_SLOT_EQUIP(std::uint32_t shipType, std::uint32_t chart, std::uint32_t slot,
                               const std::string& book) {
  Send(CM_LABORATORY_SLOT_EQUIP,
       {.Type = shipType, .Chart = chart, .SlotInfo = TSlotInfo{.SlotID = slot, .TacticalManualSID = book}});
}

const Handlers kTacticalBooks{
    {SM_LABORATORY_MANUAL_LIST, ReceiveLABORATORY_MANUAL_LIST},
    {SM_LABORATORY_MANUAL_COMPOSE, ReceiveLABORATORY_MANUAL_COMPOSE},
    {SM_LABORATORY_MANUAL_AUTHENTICATE, ReceiveLABORATORY_MANUAL_AUTHENTICATE},
    {SM_LABORATORY_MANUAL_BREAK, ReceiveLABORATORY_MANUAL_BREAK},
    {SM_LABORATORY_MANUAL_APPEND, ReceiveLABORATORY_MANUAL_APPEND},
    {SM_LABORATORY_MANUAL_LOCK, ReceiveLABORATORY_MANUAL_LOCK},
    {SM_LABORATORY_MANUAL_UNLOCK, ReceiveLABORATORY_MANUAL_UNLOCK},
    {SM_LABORATORY_PROJECT_LIST, ReceiveLABORATORY_PROJECT_LIST},
    {SM_LABORATORY_PROJECT_UPDATE, ReceiveLABORATORY_PROJECT_UPDATE},
    {SM_LABORATORY_PROJECT_REMOVE, ReceiveLABORATORY_PROJECT_REMOVE},
    {SM_LABORATORY_PROJECT_EQUIP, ReceiveLABORATORY_PROJECT_EQUIP},
    {SM_LABORATORY_PROJECT_CHANGE_NAME, ReceiveLABORATORY_PROJECT_CHANGE_NAME},
    {SM_LABORATORY_SLOT_LIST, ReceiveLABORATORY_SLOT_LIST},
    {SM_LABORATORY_SLOT_EQUIP, ReceiveSlot<TSM_LABORATORY_SLOT_EQUIP>},
    {SM_LABORATORY_SLOT_DOWN, ReceiveSlot<TSM_LABORATORY_SLOT_DOWN>},
    {SM_LABORATORY_ERROR, ReceiveLABORATORY_ERROR},
};
}
