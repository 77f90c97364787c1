// Features that the servers close to a player, for a time or for good.
#include "data/global/player/function_locks.h"
#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/text/dates.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ROLE_LOCK.h"
#include "net/codec/handlers.h"
using namespace PROTO_ROLE_LOCK;

// Keeps the server's locks on features in Datas<FunctionLocks>(): a list replaces what was there,
// while an update hands on one lock and a removal one function type. A lock result stores nothing;
// ReasonOf puts it into words for a notice that stays until it is read. What comes of an
// operator's request is only shown as a toast.
inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleReceiveFuncLockList(const TSM_ROLE_FUNC_LOCK_LIST& msg) {
  Datas<FunctionLocks>().RoleFuncLockList = msg.FuncLock;
}
static void OnReceiveHandleReceiveFuncLockUpdate(const TSM_ROLE_FUNC_LOCK_UPDATE& msg) {
  Datas<FunctionLocks>().UpdateRoleFuncLock(msg.FuncLock);
}
static void OnReceiveHandleReceiveFuncLockRemove(const TSM_ROLE_FUNC_LOCK_REMOVE& msg) {
  Datas<FunctionLocks>().RemoveRoleFuncLock(msg.FuncType);
}

static std::string ReasonOf(const TFuncLock& lock) {   // empty: no lock that we know
  // Becomes the end of the text key: a FuncType that reads 3 gives ID_Funclock_Time3 or
  // ID_Funclock_Forever3, so each function needs texts of its own.
  const std::string function = ToText(lock.FuncType);
  switch (lock.LockType) {
    // Only this type puts lock.Time into its text, turned into the player's local time.
    case 1: return Localise("ID_Funclock_Time" + function, ToText(LocalTime(lock.Time), "yyyy - MM - dd HH:mm:ss"));
    case 2: return Localise("ID_Funclock_Forever" + function);
    default: return "";
  }
}
static void OnReceiveHandleReceiveFuncLockResult(const TSM_ROLE_FUNC_LOCK_RESULT& msg) {
  // An unknown lock type gives an empty reason, and no notice is opened for it.
  if (const std::string reason = ReasonOf(*msg.FuncLock); !reason.empty()) ShowUntilRead({.text = reason});
}

// What an operator asked for
static void OnReceiveHandleReceiveLockResult(const TSM_ROLE_LOCK_RESULT& msg) {
  // The lock type picks the pair of texts and isDone the one of the two: a chat lock without
  // ELockResult_Success shows ID_System_ChatFail. Lock types other than chat and login show
  // nothing.
  const bool isDone = msg.result == ELockResult_Success;
  if (msg.locktype == ELockType_Chat) ShowToast(Localise(isDone ? "ID_System_ChatSuccess" : "ID_System_ChatFail"));
  if (msg.locktype == ELockType_Login) ShowToast(Localise(isDone ? "ID_System_LoginSuccess" : "ID_System_LoginFail"));
}
static void OnReceiveHandleReceiveLockError(const TSM_ROLE_LOCK_ERROR& msg) { ShowErrorMsg(msg.Error); }

const Handlers kFunctionLocks{{SM_ROLE_LOCK_RESULT, OnReceiveHandleReceiveLockResult},
                              {SM_ROLE_FUNC_LOCK_RESULT, OnReceiveHandleReceiveFuncLockResult},
                              {SM_ROLE_FUNC_LOCK_LIST, OnReceiveHandleReceiveFuncLockList},
                              {SM_ROLE_FUNC_LOCK_UPDATE, OnReceiveHandleReceiveFuncLockUpdate},
                              {SM_ROLE_FUNC_LOCK_REMOVE, OnReceiveHandleReceiveFuncLockRemove},
                              {SM_ROLE_LOCK_ERROR, OnReceiveHandleReceiveLockError}};
}
