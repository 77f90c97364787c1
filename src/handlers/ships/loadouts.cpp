// Hands saved loadouts on to whoever shows them.
#include "handlers/ships/loadouts.h"

#include "messages/PROTO_WARSHIP.h"
#include "net/codec/handlers.h"
using namespace PROTO_WARSHIP;

// Passes the server's answers about saved loadouts straight to their notifications and stores
// nothing, so whoever isn't listening when an answer comes can't get it from here later. The Send
// functions take the type as an int and cast it to EProjectType on the way out.
inline namespace NetDataReceiver_Depot {
static void ReceiveProjectList(const TSM_PROJECT_LIST& msg) { OnDelegateReceiveProjectList(msg); }
static void ReceiveProjectUpdate(const TSM_PROJECT_UPDATE& msg) { OnDelegateReceiveProjectUpdate(msg); }
static void ReceiveProjectRemove(const TSM_PROJECT_REMOVE& msg) { OnDelegateReceiveProjectRemove(msg); }
static void ReceiveProjectChangeName(const TSM_PROJECT_CHANGE_NAME& msg) { OnDelegateReceiveProjectChangeName(msg); }

void SendServerProjectList(std::uint32_t ship) { Send(CM_PROJECT_LIST, {.StdWarshipID = ship}); }
// No ProjectID goes along, unlike in the requests about a loadout that exists already. The parts
// themselves aren't sent either, only the ship, the type and the name.
void SendServerAddProject(std::uint32_t ship, int type, const std::string& name) {
  Send(CM_PROJECT_APPEND, {.StdWarshipID = ship, .ProjectType = EProjectType(type), .ProjectName = name});
}
// Fills the same four fields as SendServerProjectChangeName; only the message number tells the two
// requests apart.
void SendServerSaveProject(std::uint32_t ship, std::uint32_t project, int type, const std::string& name) {
  Send(CM_PROJECT_SAVE,
       {.StdWarshipID = ship, .ProjectID = project, .ProjectType = EProjectType(type), .ProjectName = name});
}
void SendServerEquipProject(std::uint32_t ship, std::uint32_t project, int type) {
  Send(CM_PROJECT_EQUIP, {.StdWarshipID = ship, .ProjectID = project, .ProjectType = EProjectType(type)});
}
void SendServerRemoveProject(std::uint32_t ship, std::uint32_t project, int type) {
  Send(CM_PROJECT_REMOVE, {.StdWarshipID = ship, .ProjectID = project, .ProjectType = EProjectType(type)});
}
// The name stands before the project here, while SendServerSaveProject has it last.
void SendServerProjectChangeName(std::uint32_t ship, const std::string& name, std::uint32_t project, int type) {
  Send(CM_PROJECT_CHANGE_NAME,
       {.StdWarshipID = ship, .ProjectID = project, .ProjectType = EProjectType(type), .ProjectName = name});
}

const Handlers kLoadouts{{SM_PROJECT_LIST, ReceiveProjectList},
                         {SM_PROJECT_UPDATE, ReceiveProjectUpdate},
                         {SM_PROJECT_REMOVE, ReceiveProjectRemove},
                         {SM_PROJECT_CHANGE_NAME, ReceiveProjectChangeName}};
}
