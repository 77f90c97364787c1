// Zones of the sea that both sides fight over. The battle's screen hears of each from the start on.
#include "core/game_manager.h"
#include "handlers/arena/units.h"
#include "messages/PROTO_ARENA_LOGIC.h"
using namespace PROTO_ARENA_LOGIC;

inline namespace NetDataReceiver_Arena {
template <MsgCommand event, class Message>
static void Tell(const Message& msg) {
  GameManager::HandleMessage(MsgType_Arena, event, New<Message>(msg));
}
template <MsgCommand event, class Message>
static void TellOfNew(const Message& msg) {
  Battle().OnceStarted([msg] { Tell<event>(msg); });
  NOT_BUILT_YET("the look of flags on the sea");
}

const Handlers kArenaFlags{
    {SM_INIT_FLAG, TellOfNew<MsgCmd_CreateDieFlag, TSM_INIT_FLAG>},
    {SM_FLAG_UPDATE, Tell<MsgCmd_UpdateDieFlag, TSM_FLAG_UPDATE>},
    {SM_FLAG_BELONG, Tell<MsgCmd_UpdateFlagBelong, TSM_FLAG_BELONG>},
    {SM_INIT_FLAG_MULTISTAGE, TellOfNew<MsgCmd_CreateFlagMultistage, TSM_INIT_FLAG_MULTISTAGE>},
    {SM_FLAG_UPDATE_MULTISTAGE, Tell<MsgCmd_UpdateFlagMultistage, TSM_FLAG_UPDATE_MULTISTAGE>},
};
}
