#include "handlers/matches/recordings.h"

#include "messages/PROTO_VIDEO.h"
#include "net/codec/handlers.h"
using namespace PROTO_VIDEO;

inline namespace NetDataReceiver_Depot {
void SendToServerAskVideo() { Send(CM_ASK_VIDEO_LIST); }
void SendToServerAskHodVideo() { Send(CM_ASK_HOT_VIDEO_LIST); }
void OnSendToServerAddFile(const TFileInfo& file) { Send(CM_ADD_FILE, {.fileinfo = file}); }
void OnSendToServerRemoveFile(const std::string& file) { Send(CM_REMOVE_FILE, {.fileid = file}); }

static void OnReceiveVideos() {}

const Handlers kRecordings{{SM_VIDEO_LIST, OnReceiveVideos}, {SM_HOT_VIDEO_LIST, OnReceiveVideos}};
}
