// How far away the battle's server is, and whether it still answers (defined in src/stages/). Times are seconds of the
// client's clock, also in messages.
#pragma once

namespace PROTO_ACTION {
struct TSM_POING;
}

class ArenaSynTime {
 public:
  static inline float DelayTime = 0;   // seconds of the last message there and back; 1000: it doesn't answer

  static void StartSyncTime();   // the battle's data has come
  static void StopSyncTime();
  static void TickPingPong();   // once a frame
  static void OnReceiveServerPong(const PROTO_ACTION::TSM_POING& pong);

  // How much faster than usual to play what somebody else's client began at that time, so that it arrives in time with
  // his.
  static float ComputeSynTimeExecuteScale(float moveSpeed, float distance, float remoteTime);

 private:
  static void TellGateway();
  static void WatchSilence();
  static inline bool bStartSyncTime = false, bFirstSend = false, bSendCloseDisArena = false, sShowsOutage = false;
  static inline double lastPingTime = 0, lastPongTime = 0, sSilenceChange = 0;
  static inline bool sIsSilent = false;
};
