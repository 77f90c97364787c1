// Keeps exclusive equipment.
#include "handlers/ships/keepsakes.h"

#include "core/doors/toasts.h"
#include "data/global/ships/keepsakes.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "net/codec/handlers.h"
using namespace PROTO_KEEPSAKE;

inline namespace NetDataReceiver_Depot {
static void OnReceiveExclusiveTaskInfo(const TSCM_TASK_INFO& msg) { OnReceiveServerExclusiveTaskInfo(msg); }
static void OnReceiveExclusiveList(const TSCM_KEEPSAKE_LIST& msg) {
  Datas<Keepsakes>().AddKeepsakeList(msg.KeepsakeList);
  OnReceiveServerExclusiveKeepsakeInfo();
}
static void OnReceiveExclusiveInfo(const TSCM_KEEPSAKE_INFO& msg) {
  if (msg.Keepsake) Datas<Keepsakes>().UpdateKeepsakeInfo(msg.Keepsake);
  OnReceiveServerExclusiveKeepsakeInfo();
}

void SendServerTaskInfo(std::uint32_t ship, std::uint32_t type) {
  Send(CSM_TASK_INFO, {.WarshipStdID = ship, .CheckType = type});
}
void SendServerKeepsakeInfo(std::uint32_t ship) { Send(CSM_KEEPSAKE_INFO, {.WarshipStdID = ship}); }
void SendServerKeepsakeList() { Send(CSM_KEEPSAKE_LIST); }

const Handlers kKeepsakes{{SCM_TASK_INFO, OnReceiveExclusiveTaskInfo},
                          {SCM_KEEPSAKE_LIST, OnReceiveExclusiveList},
                          {SCM_KEEPSAKE_INFO, OnReceiveExclusiveInfo}};
}
