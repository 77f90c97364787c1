// From the lobby's door to the player's data.
#pragma once
#include "engine/lang.h"

namespace PROTO_ROOM_MAIN {
struct TSM_WAIT;
}

inline namespace NetDataReceiver_Depot {
inline Notification<const PROTO_ROOM_MAIN::TSM_WAIT&> OnReceiveServerLoginWait;
inline Notification<> OnReceiveDepotServerEnd, OnReceiveDepotServerEndNext;

void SendToServerClientReady();   // the server pushes the player's data then

// After a reconnection the server sends the player's data again. A list that comes in several messages begins anew with
// the first of them: `static NewData newData; if (newData.HasBegun()) list.clear();`
class NewData {
 public:
  bool HasBegun() { return std::exchange(mSeen, sCount) != sCount; }   // once for each time
  static void Begin() { ++sCount; }
  static bool IsComplete();   // all of it has come

 private:
  static inline int sCount = 0;
  int mSeen = 0;
};
}
