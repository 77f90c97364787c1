// Passes them on: only the open page needs them.
#include "handlers/shops/privilege.h"

#include "core/doors/toasts.h"
#include "messages/PROTO_PRIVILEGE.h"
#include "net/codec/handlers.h"
using namespace PROTO_PRIVILEGE;

// Sends the requests and hands each answer straight to the listeners. Nothing is stored, so a page
// must listen before it asks, or the answer is lost to it.
inline namespace NetDataReceiver_Depot {
void SendServerPrivilegeInfo(std::uint32_t type) { Send(CSM_PRIVILEGE_INFO, {.Type = type}); }
void SendServerPrivilegeGetAward(std::uint32_t type, std::uint32_t day) {
  Send(CSM_PRIVILEGE_GETAWARD, {.Type = type, .Day = day});
}

static void OnRecivePrivilegeInfo(const TSCM_PRIVILEGE_INFO& msg) { OnDelegateRecivePrivilegeInfo(msg); }
static void OnRecivePrivilegeGetAward(const TSCM_PRIVILEGE_GETAWARD& msg) { OnDelegateRecivePrivilegeGetAward(msg); }
// An error goes to ForceErrorMsg alone; neither notification fires, so a page that waits for its
// answer hears nothing.
static void OnRecivePrivilegeError(const TSM_PRIVILEGE_ERROR& msg) { ForceErrorMsg(msg.error); }

const Handlers kPrivilege{{SCM_PRIVILEGE_INFO, OnRecivePrivilegeInfo},
                          {SCM_PRIVILEGE_GETAWARD, OnRecivePrivilegeGetAward},
                          {SM_PRIVILEGE_ERROR, OnRecivePrivilegeError}};
}
