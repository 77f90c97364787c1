// Files with battles that players have recorded. This client keeps none, and no screen asks for them.
#include "messages/PROTO_VIDEO.h"
#include "net/codec/handlers.h"
using namespace PROTO_VIDEO;

inline namespace NetDataReceiver_Depot {
static void OnReceiveVideos() {}

const Handlers kRecordings{{SM_VIDEO_LIST, OnReceiveVideos}, {SM_HOT_VIDEO_LIST, OnReceiveVideos}};
}
