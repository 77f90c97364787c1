// Actions on their way to the server and back.
#include "battle/skills/skill_actions.h"

#include "engine/scene/clock.h"
#include "messages/PROTO_ACTION.h"
#include "net/codec/handlers.h"
using namespace PROTO_ACTION;

// Given a reference to a polymorphic object, typeid names the actual class and not ActionBase. The
// receiver builds the object from that name, so both sides must know the class by the same one.
void SendToServerProtoAction(ActionBase&& action) {
  Send(CM_ACTION, {.actionData = ActionData{.actionType = ClassName(typeid(action)),
                                            .time = float(gClock.seconds),
                                            .externalData = ObjectSerializer::SerializeObjToBytes(action)}});
}

void ExecuteRemoteAction(const TSM_ACTION& msg) {
  const ActionData& data = *msg.actionData;
  const auto action =
      ObjectSerializer::SerializeObjFromBytes(data.actionType.Get(), data.externalData.Get()).As<ActionBase>();
  if (!action) return LogWarn(App, "no action {0}, or its bytes are wrong", data.actionType.Get());
  // The time comes from the envelope and not from the action's own bytes. It must be set before
  // Execute, which may read it.
  action->RemoteTime = data.time;
  action->Execute(int(msg.index));
}
