// Files with battles that players have recorded. This client keeps none, and no screen asks for them.
#pragma once
#include <string>

namespace PROTO_VIDEO {
struct TFileInfo;
}

inline namespace NetDataReceiver_Depot {
void SendToServerAskVideo();      // his own
void SendToServerAskHodVideo();   // those that many have seen
void OnSendToServerAddFile(const PROTO_VIDEO::TFileInfo& file);
void OnSendToServerRemoveFile(const std::string& file);
}
