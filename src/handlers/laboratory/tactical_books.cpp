// Keeps the books, their slots and the layouts.
#include "handlers/laboratory/tactical_books.h"

#include "core/doors/laboratory.h"
#include "core/doors/lobby.h"
#include "core/doors/toasts.h"
#include "data/global/laboratory/tactical_books.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "handlers/player/lobby_entry.h"
#include "messages/PROTO_LABORATORY.h"
#include "net/codec/handlers.h"
using namespace PROTO_LABORATORY;

// Turns the server's laboratory messages into changes of Datas<TacticalBooks>() and sends the
// player's requests about books, slots and layouts. A request changes nothing in the store: that
// happens only when a message comes in through the table at the end. Handlers write to the store
// first and notify afterwards, so a listener that reads it sees the new state; breaking books is
// the exception, with a notification before the removal as well as after it.
inline namespace NetDataReceiver_Depot {
static TacticalBooks& Books() { return Datas<TacticalBooks>(); }

static void ReceiveLABORATORY_MANUAL_LIST(const TSM_LABORATORY_MANUAL_LIST& msg) {
  // Static, so it lives on between messages and can tell the start of new data from its
  // continuation.
  static NewData newData;
  // Old books go only when new data has begun. A message for which HasBegun is false adds to the
  // books already stored, so clearing on each message would lose the earlier part of the list.
  if (newData.HasBegun())
    for (const std::string& book : Books().GetTacticalSIDList()) Books().RemoveTactical(book);
  for (const auto& book : msg.TacticalManual) Books().UpdateTactical(book);
  OnReceiveTacticalBooks();
}
// Stores no book, as the message is not even read: it only reports the success and has the screens
// read the store again.
static void ReceiveLABORATORY_MANUAL_COMPOSE(const TSM_LABORATORY_MANUAL_COMPOSE&) {
  ShowToast(Localise("ID_TacticalBookSynthesisSuccess"), Positive);
  OnReceiveTacticalBooks();
}
// The books are stored before the notification, which hands over just the ones in this message.
// OnReceiveTacticalBooks is not raised here, so a screen that must follow this change has to
// listen to OnReceiveTacticalBooksIdentified too.
static void ReceiveLABORATORY_MANUAL_AUTHENTICATE(const TSM_LABORATORY_MANUAL_AUTHENTICATE& msg) {
  for (const auto& book : msg.TacticalManual) Books().UpdateTactical(book);
  OnReceiveTacticalBooksIdentified(msg.TacticalManual);
}
static void ReceiveLABORATORY_MANUAL_APPEND(const TSM_LABORATORY_MANUAL_APPEND& msg) {
  if (!msg.TacticalManual) return;
  Books().UpdateTactical(msg.TacticalManual);
  OnReceiveTacticalBooks();
  // The lambda holds its own Ref to the book, because msg is only a reference and may be gone by
  // the time the lambda runs.
  WhenAshore([book = msg.TacticalManual] { ShowNewTacticalBook(book); });
}
static void ReceiveLABORATORY_MANUAL_BREAK(const TSM_LABORATORY_MANUAL_BREAK& msg) {
  const List<std::string> ids(msg.ManualSID.begin(), msg.ManualSID.end());
  // Must come before the removal: listeners get bare ids and can look the books up only while they
  // are stored. With two ids there is one call here, then two removals, then one general
  // notification.
  OnReceiveTacticalBooksBroken(ids);
  for (const std::string& id : ids) Books().RemoveTactical(id);
  OnReceiveTacticalBooks();
}
// Sets the flag on the stored books themselves. An id that is not in the store is skipped, and
// listeners are told once per message, however many ids it has.
static void Lock(const List<Text>& ids, bool isLocked) {
  for (const Text& id : ids)
    if (const auto book = Books().GetTTacticalManual(id)) book->bIsLock = isLocked;
  OnReceiveTacticalBooks();
}
static void ReceiveLABORATORY_MANUAL_LOCK(const TSM_LABORATORY_MANUAL_LOCK& msg) { Lock(msg.ManualSID, true); }
static void ReceiveLABORATORY_MANUAL_UNLOCK(const TSM_LABORATORY_MANUAL_UNLOCK& msg) { Lock(msg.ManualSID, false); }

// Layouts

static void ReceiveLABORATORY_PROJECT_LIST(const TSM_LABORATORY_PROJECT_LIST& msg) {
  // Separate from the static of the same name for the books, so layouts and books each keep their
  // own track of when new data begins.
  static NewData newData;
  if (newData.HasBegun()) Books().ForgetProjects();
  for (const auto& project : msg.ProjectInfo) Books().UpdateProject(project);
  OnReceiveTacticalBooks();
}
static void ReceiveLABORATORY_PROJECT_UPDATE(const TSM_LABORATORY_PROJECT_UPDATE& msg) {
  if (!msg.ProjectInfo) return;
  Books().UpdateProject(msg.ProjectInfo);
  OnReceiveTacticalBooks();
}
static void ReceiveLABORATORY_PROJECT_REMOVE(const TSM_LABORATORY_PROJECT_REMOVE& msg) {
  // A layout is found by its id and ship type together; the same pair is used for equipping and
  // renaming.
  Books().RemoveProject(msg.ProjectID, msg.Type);
  OnReceiveTacticalBooks();
}
static void ReceiveLABORATORY_PROJECT_EQUIP(const TSM_LABORATORY_PROJECT_EQUIP& msg) {
  // An unknown layout leaves the ship type's slots as they are, though the notification still goes
  // out.
  if (const auto project = Books().GetTacticalBookProject(msg.ProjectID, msg.Type)) {
    // Clearing first keeps old books out of slots that the layout does not name. If slots 1, 2 and
    // 3 are filled and the layout lists only 1 and 3, slot 2 ends up empty instead of keeping its
    // book.
    Books().ClearEquipShipTypeTacticalBookSlot(msg.Type);
    for (const auto& slot : project->SlotInfo)
      Books().UpdateEquipShipTypeTacticalBookSlot(msg.Type, slot->SlotID, slot->TacticalManualSID);
  }
  OnReceiveTacticalBooks();
}
static void ReceiveLABORATORY_PROJECT_CHANGE_NAME(const TSM_LABORATORY_PROJECT_CHANGE_NAME& msg) {
  // Renames the stored layout in place; its slots are untouched.
  if (const auto project = Books().GetTacticalBookProject(msg.ProjectID, msg.Type))
    project->ProjectName = msg.ProjectName;
  OnReceiveTacticalBooks();
}

// Slots

static void ReceiveLABORATORY_SLOT_LIST(const TSM_LABORATORY_SLOT_LIST& msg) {
  static NewData newData;
  // Same rule as for the books: the slots of the ship types are dropped only at the start of new
  // data, then filled from each message.
  if (newData.HasBegun()) Books().mSlotTypeInfo.clear();
  for (const auto& slots : msg.SlotTypeInfo) Books().UpdateEquipShipTypeTacticalBookSlotList(slots);
  OnReceiveTacticalBooks();
}
static void Fill(std::uint32_t shipType, const Ref<TSlotInfo>& slot) {   // or empty it: it names what is in it now
  // Equipping and emptying can share this because the slot is overwritten with whatever the
  // message names. Without slot info nothing is written, but listeners are still told.
  if (slot) Books().UpdateEquipShipTypeTacticalBookSlot(shipType, slot->SlotID, slot->TacticalManualSID);
  OnReceiveTacticalBooks();
}
static void ReceiveLABORATORY_SLOT_EQUIP(const TSM_LABORATORY_SLOT_EQUIP& msg) { Fill(msg.Type, msg.SlotInfo); }
static void ReceiveLABORATORY_SLOT_DOWN(const TSM_LABORATORY_SLOT_DOWN& msg) { Fill(msg.Type, msg.SlotInfo); }

static void ReceiveLABORATORY_ERROR(const TSM_LABORATORY_ERROR& msg) { ForceErrorMsg(msg.Error); }

// Requests

void SendLABORATORY_MANUAL_COMPOSE(std::uint32_t kind, std::uint32_t count) {
  Send(CM_LABORATORY_MANUAL_COMPOSE, {.TacticalManualStdID = kind, .Cnt = count});
}
void SendLABORATORY_MANUAL_AUTHENTICATE(std::uint32_t kind, std::uint32_t count) {
  Send(CM_LABORATORY_MANUAL_AUTHENTICATE, {.ManualStdID = kind, .Cnt = count});
}
void SendLABORATORY_MANUAL_BREAK(const List<std::string>& books) {
  // The message wants Text, so the ids are converted one by one; the handler for the answer
  // converts them back.
  Send(CM_LABORATORY_MANUAL_BREAK, {.ManualSID = List<Text>(books.begin(), books.end())});
}
// The message takes a list, so the single id is wrapped in a list of one. The answer is a list as
// well, which is why Lock loops.
void SendLABORATORY_MANUAL_LOCK(const std::string& book) { Send(CM_LABORATORY_MANUAL_LOCK, {.ManualSID = {book}}); }
void SendLABORATORY_MANUAL_UNLOCK(const std::string& book) { Send(CM_LABORATORY_MANUAL_UNLOCK, {.ManualSID = {book}}); }
void SendLABORATORY_SLOT_EQUIP(std::uint32_t shipType, std::uint32_t map, std::uint32_t slot, const std::string& book) {
  Send(CM_LABORATORY_SLOT_EQUIP,
       {.Type = shipType, .Chart = map, .SlotInfo = TSlotInfo{.SlotID = slot, .TacticalManualSID = book}});
}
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

// Ties message ids to the handlers above. They are static, so a new handler is reached only once
// it has a row here.
const Handlers kTacticalBooks{
    {SM_LABORATORY_MANUAL_LIST, ReceiveLABORATORY_MANUAL_LIST},
    {SM_LABORATORY_MANUAL_COMPOSE, ReceiveLABORATORY_MANUAL_COMPOSE},
    {SM_LABORATORY_MANUAL_AUTHENTICATE, ReceiveLABORATORY_MANUAL_AUTHENTICATE},
    {SM_LABORATORY_MANUAL_APPEND, ReceiveLABORATORY_MANUAL_APPEND},
    {SM_LABORATORY_MANUAL_BREAK, ReceiveLABORATORY_MANUAL_BREAK},
    {SM_LABORATORY_MANUAL_LOCK, ReceiveLABORATORY_MANUAL_LOCK},
    {SM_LABORATORY_MANUAL_UNLOCK, ReceiveLABORATORY_MANUAL_UNLOCK},
    {SM_LABORATORY_PROJECT_LIST, ReceiveLABORATORY_PROJECT_LIST},
    {SM_LABORATORY_PROJECT_UPDATE, ReceiveLABORATORY_PROJECT_UPDATE},
    {SM_LABORATORY_PROJECT_REMOVE, ReceiveLABORATORY_PROJECT_REMOVE},
    {SM_LABORATORY_PROJECT_EQUIP, ReceiveLABORATORY_PROJECT_EQUIP},
    {SM_LABORATORY_PROJECT_CHANGE_NAME, ReceiveLABORATORY_PROJECT_CHANGE_NAME},
    {SM_LABORATORY_SLOT_LIST, ReceiveLABORATORY_SLOT_LIST},
    {SM_LABORATORY_SLOT_EQUIP, ReceiveLABORATORY_SLOT_EQUIP},
    {SM_LABORATORY_SLOT_DOWN, ReceiveLABORATORY_SLOT_DOWN},
    {SM_LABORATORY_ERROR, ReceiveLABORATORY_ERROR},
};
}
