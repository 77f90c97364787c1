// Hands on how recruiting goes.
#include "handlers/crew/recruiting.h"

#include "core/doors/toasts.h"
#include "messages/PROTO_MEMBER_RECRUIT.h"
#include "net/codec/handlers.h"
using namespace PROTO_MEMBER_RECRUIT;

// Recruiting messages pass straight through here and nothing is stored. Each answer goes on as it
// came to its own Notification, so listeners must keep what they need from it. Errors are the
// exception: they are shown to the player and raise no Notification, so a screen waiting for an
// answer is not told of a refusal here.
inline namespace NetDataReceiver_Depot {
static void OnReceiveServerMemberRecruitAllInfo(const TSCM_MEMBER_RECRUIT_ALL_INFO& msg) {
  OnDelegateReceiveServerMemberRecruitAllInfo(msg);
}
static void OnReceiveServerMemberRecruitInfo(const TSCM_MEMBER_RECRUIT_INFO& msg) {
  OnDelegateReceiveServerMemberRecruitInfo(msg);
}
static void OnReceiveServerMemberRecruit(const TSCM_MEMBER_RECRUIT& msg) { OnDelegateReceiveServerMemberRecruit(msg); }
static void OnReceiveServerMemberRecruitReset(const TSCM_MEMBER_RESET_RECRUIT& msg) {
  OnDelegateReceiveServerMemberRecruitReSet(msg);
}
static void OnReceiveServerMemberRecruitError(const TSCM_MEMBER_RECRUIT_ERROR& msg) { ForceErrorMsg(msg.Error); }

void OnSendToServerMemberRecruitAllInfo() { Send(CSM_MEMBER_RECRUIT_ALL_INFO); }
void OnSendToServerMemberRecruitInfo() { Send(CSM_MEMBER_RECRUIT_INFO); }
void OnSendToServerMemberRecruit(int itemType, std::uint32_t recruit) {
  // itemType is cast as it stands, with no check of its range, so callers must pass a value of
  // EItemType.
  Send(CSM_MEMBER_RECRUIT, {.RecruitStdId = recruit, .UseItemType = PROTO_MEMBER_RECRUIT::EItemType(itemType)});
}
void OnSendToServerMemberRecruitREFRESH() { Send(CSM_MEMBER_REFRESH); }
void OnSendToServerMemberRESETRecruit(std::uint32_t recruit) {
  Send(CSM_MEMBER_RESET_RECRUIT, {.RecruitStdId = recruit});
}

// The row ties a message id to the handler for its type; an answer without a row here would not
// reach its Notification.
const Handlers kRecruiting{{SCM_MEMBER_RECRUIT_ALL_INFO, OnReceiveServerMemberRecruitAllInfo},
                           {SCM_MEMBER_RECRUIT_INFO, OnReceiveServerMemberRecruitInfo},
                           {SCM_MEMBER_RECRUIT, OnReceiveServerMemberRecruit},
                           {SCM_MEMBER_RESET_RECRUIT, OnReceiveServerMemberRecruitReset},
                           {SCM_MEMBER_RECRUIT_ERROR, OnReceiveServerMemberRecruitError}};
}
