// Keeps the state of the second password. Neither passwords nor codes are kept or logged.
#include "handlers/player/second_password.h"

#include "core/doors/toasts.h"
#include "core/type_events.h"
#include "data/global/player/second_password.h"
#include "messages/PROTO_SECOND_PASSWORD.h"
#include "net/codec/handlers.h"
using namespace PROTO_SECOND_PASSWORD;

// Turns calls into messages about the second password, and hands the answers on as type events. Of
// the answers, TSM_PASSWORD_INFO alone is stored; the others just pass through. The senders return
// nothing, so a caller learns the outcome by listening to the events.
inline namespace NetDataReceiver_Depot {
static void ReceivePASSWORD_INFO(const TSM_PASSWORD_INFO& msg) {
  // Stored before the event is raised, so that a listener who reads Datas<SecondPassword>() finds
  // the new state.
  Datas<SecondPassword>().SetPasswordInfo(msg);
  TypeEvent<TSM_PASSWORD_INFO>()(msg);
}
static void ReceiveERROR_NUMBER(const TSM_CODE_NUMBER& msg) { TypeEvent<TSM_CODE_NUMBER>()(msg); }
static void ReceiveERROR(const PROTO_SECOND_PASSWORD::TSM_ERROR& msg) {
  // Listeners get the error first, and the message for the player follows.
  TypeEvent<PROTO_SECOND_PASSWORD::TSM_ERROR>()(msg);
  ShowErrorMsg(msg.error);
}

void SendQERUEST_DATE() { Send(CM_QERUEST_DATE); }
void SendPASSWORD_SET(const std::string& password) { Send(CM_PASSWORD_SET, {.password = password}); }
void SendPASSWORD_MODIFY(const std::string& old, const std::string& now) {
  Send(CM_PASSWORD_MODIFY, {.old_password = old, .new_password = now});
}
void SendPASSWORD_VERIFY(const std::string& password, bool isFree) {
  Send(CM_PASSWORD_VERIFY, {.password = password, .free_verify = isFree});
}
void SendQERUEST_CODE(const std::string& phone, int type) {
  // The cast checks no range, so the caller must pass a number that is a value of EQuestType. The
  // same holds for SendCODE.
  Send(CM_QERUEST_CODE, {.phone = phone, .type = EQuestType(type)});
}
void SendCODE(const std::string& code, int type) { Send(CM_CODE, {.code = code, .type = EQuestType(type)}); }
void SendQERUEST_NEWPHONE_CODE(const std::string& phone) { Send(CM_QERUEST_NEWPHONE_CODE, {.new_phone = phone}); }
void SendQERUEST_CHANGEPHONE_VERIFY(const std::string& phone, const std::string& code) {
  Send(CM_QERUEST_CHANGEPHONE_VERIFY, {.new_phone = phone, .code = code});
}

const Handlers kSecondPassword{
    {SM_PASSWORD_INFO, ReceivePASSWORD_INFO},
    {SM_CODE_NUMBER, ReceiveERROR_NUMBER},
    {PROTO_SECOND_PASSWORD::SM_ERROR, ReceiveERROR},
};
}
