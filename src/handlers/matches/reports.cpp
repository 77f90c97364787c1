// What the client reports of itself.
#include "handlers/matches/reports.h"

#include "engine/lang/log.h"
#include "messages/PROTO_GAMELOG.h"
#include "messages/PROTO_IDENTITY.h"
#include "messages/PROTO_MARK_TOKEN.h"
#include "messages/PROTO_MATCH.h"
#include "net/codec/handlers.h"

// Sends short reports about the client and stores nothing. The one message handled here is the
// refusal of a push token.
inline namespace NetDataReceiver_Depot {
void SendServerCertification() { Send(PROTO_IDENTITY::CM_IDENTITY); }
// The three times are narrowed to unsigned 32 bits, so they must not be negative; a 0 passes
// through unchanged.
void SendServerBattleReportTimeOut(int quit, int report, int back) {
  Send(PROTO_MATCH::CM_ROOM_BATTLE_REPORT_TIMEOUT, {.tm_quit_arean = std::uint32_t(quit),
                                                    .tm_recv_report = std::uint32_t(report),
                                                    .tm_back_room = std::uint32_t(back)});
}

void SendToServerPushToken(const std::string& mark, const std::string& token) {
  Send(PROTO_MARK_TOKEN::CM_MARK_TOKEN_UPLOAD, {.mark = mark, .token = token});
}
// The refusal is only logged: the token isn't sent again and the player isn't told.
static void OnReceivePushTokenError(const PROTO_MARK_TOKEN::TSM_MARK_TOKEN_ERROR& msg) {
  LogError(Net, "the push token was refused: {0}", msg.error);
}

const Handlers kReports{
    {PROTO_MARK_TOKEN::SM_MARK_TOKEN_ERROR, OnReceivePushTokenError},
};
}
