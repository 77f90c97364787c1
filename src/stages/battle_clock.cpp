// Pings the battle's server every other second.
#include "core/stages/battle_clock.h"

#include "core/device/edition.h"
#include "core/doors/waiting.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ACTION.h"
#include "messages/PROTO_MATCH.h"
#include "net/codec/handlers.h"
#include "net/session/net_data_processor.h"
#include "net/session/net_subsystem.h"
#include "net/session/ping_socket_manager.h"

// Keeps a ping going to the battle's server and turns the answers into DelayTime, an outage notice
// and, after a long silence, a disconnection. StartSyncTime must come first, as TickPingPong does
// nothing before it; OnReceiveServerPong feeds the times that the ticks compare, and StopSyncTime
// ends the watch and takes the notice away. ComputeSynTimeExecuteScale uses the delay to hurry
// actions that reach the client late.
constexpr float kNoAnswer = 1000;
constexpr double PING_FREQUENCE = 2, kLateAnswer = 3, Max_PingTime = 10, kOutagePause = 3;   // seconds
static double sLastMeasured = 0;   // unlike lastPongTime, of answers that tell the delay

void ArenaSynTime::StartSyncTime() {
  if (bStartSyncTime) return;
  StopSyncTime();
  bStartSyncTime = true;
  // Counting starts now, so a server that hasn't answered yet gets the full time before it passes
  // for silent.
  lastPongTime = sLastMeasured = sSilenceChange = gClock.seconds;
  lastPingTime = 0;
}
void ArenaSynTime::StopSyncTime() {
  if (sShowsOutage) HideNetWorkOutageUI();
  bStartSyncTime = bFirstSend = bSendCloseDisArena = sShowsOutage = sIsSilent = false;
  DelayTime = 0;
}

void ArenaSynTime::TickPingPong() {
  if (!bStartSyncTime) return;
  if (!bFirstSend) TellGateway();
  bFirstSend = true;
  const double now = gClock.seconds;
  if (now - sLastMeasured > kLateAnswer) DelayTime = kNoAnswer;
  if (now - lastPingTime > PING_FREQUENCE) {
    lastPingTime = now;
    Send(PROTO_ACTION::CM_PING, {.time = {float(now)}});
  }
  WatchSilence();
}

// The lobby's server counts who arrived; the battle's learns what else was tried.
void ArenaSynTime::TellGateway() {
  using Net = NetSubSystem;
  Send(PROTO_MATCH::CM_CONNECT_ARENA_RESULT, {true, Net::SERVER_ARENA_IP, std::uint32_t(Net::SERVER_ARENA_PORT),
                                              Net::SERVER_ARENA_SOCKET_TYPE, "Connect Arena Success"});
  Send(PROTO_ACTION::CM_GATEWAY_CHOOSE, {.arena_gateway_list = PingSocketManager::GetGateWayInfo(),
                                         .choose_gate_ip = Net::SERVER_ARENA_IP,
                                         .choose_gate_port = std::uint32_t(Net::SERVER_ARENA_PORT),
                                         .clt_apk_name = kEditionNames[VeridaSDKTypeDefine::GetSDKType()]});
  PingSocketManager::ClearGateWayInfo();
}

// After a while the player sees it, and the session is cut once: then it is made again.
void ArenaSynTime::WatchSilence() {
  const double now = gClock.seconds;
  const bool isSilent = now - lastPongTime > Max_PingTime;
  // A change must last 3 seconds before the notice follows: with the last pong at second 100,
  // silence begins after 110 and is shown at about 113; a pong at 114 hides it at about 117.
  if (isSilent != std::exchange(sIsSilent, isSilent)) sSilenceChange = now;
  if (isSilent == sShowsOutage || now - sSilenceChange < kOutagePause) return;
  sShowsOutage = isSilent;
  if (!isSilent) return HideNetWorkOutageUI();
  ShowNetWorkOutageUI(Disconnected);
  if (!std::exchange(bSendCloseDisArena, true) && NetDataProcessor::IsConnected(CON_Arena))
    NetDataProcessor::DisConnect(CON_Arena, "PingPong> 10 Dis");
}

void ArenaSynTime::OnReceiveServerPong(const PROTO_ACTION::TSM_POING& pong) {
  lastPongTime = gClock.seconds;
  // Any pong proves that the server lives, but one with fewer than two times tells no delay and
  // gets no reply.
  if (pong.time.size() < 2) return;
  sLastMeasured = gClock.seconds;
  DelayTime = float(gClock.seconds) - pong.time[0];
  Send(PROTO_ACTION::CM_PONG, {.svr_time = pong.svr_time});
}

// Returns how much faster than usual an action must run to end on time, never less than 1. With
// distance 100 and speed 100 it takes 1 second; begun 0.3 seconds ago with a DelayTime of 0.1, it
// has 0.8 left, so the scale is 1.25.
float ArenaSynTime::ComputeSynTimeExecuteScale(float speed, float distance, float begin) {
  constexpr float kPrecise = 0.2f, kTooLate = 0.4f, kShortest = 0.2f;   // seconds
  const float now = float(gClock.seconds), age = now - begin;
  if (distance < 0.01f || age > kTooLate) return 1;
  if (age > kPrecise) begin += DelayTime;
  // A begin pushed past now, as by the 1000 of a missing answer, counts as now, which gives 1.
  const float usual = distance / std::max(speed, 0.1f), left = usual - (now - std::min(now, begin));
  return usual / (left < kShortest ? std::min(usual, kShortest) : left);
}
