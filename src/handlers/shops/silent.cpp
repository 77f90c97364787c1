// Messages that change nothing: their news comes another way too, or nobody shows them.
#include "core/doors/toasts.h"
#include "messages/PROTO_ACTIVITY_CYCLE.h"
#include "messages/PROTO_DEFEATPUSH.h"
#include "messages/PROTO_MONDAYSHOP.h"
#include "messages/PROTO_RECHARGE.h"
#include "net/codec/handlers.h"

// Gives a handler to messages whose content the client has no use for; only the defeat push error
// does something, as it is handed to ForceErrorMsg.
static void Ignore(const auto&) {}
static void IgnoreSign() {}
static void OnReceiveDefeatedPushError(const PROTO_DEFEATPUSH::TSM_DEFEATPUSH_ERROR& msg) { ForceErrorMsg(msg.error); }
// IgnoreSign takes no argument and stands for the message without a body. Ignore is a template, so
// each entry must spell out its message type.
const Handlers kSilent{
    {PROTO_DEFEATPUSH::SM_DEFEATPUSH_PUSH, IgnoreSign},
    {PROTO_DEFEATPUSH::SM_DEFEATPUSH_BUYSUCCESS, Ignore<PROTO_DEFEATPUSH::TSM_DEFEATPUSH_BUYSUCCESS>},
    {PROTO_DEFEATPUSH::SM_DEFEATPUSH_ERROR, OnReceiveDefeatedPushError},
    {PROTO_MONDAYSHOP::SM_SHOPSTATUS, Ignore<PROTO_MONDAYSHOP::TSM_SHOPSTATUS>},
    {PROTO_ACTIVITY_CYCLE::SCM_AC_INFO, Ignore<PROTO_ACTIVITY_CYCLE::TSCM_AC_INFO>},
    {PROTO_ACTIVITY_CYCLE::SCM_AC_TIME_NODE_INFO, Ignore<PROTO_ACTIVITY_CYCLE::TSCM_AC_TIME_NODE_INFO>},
    {PROTO_RECHARGE::SM_ORDER_INFO, Ignore<PROTO_RECHARGE::TSM_ORDER_INFO>}};
