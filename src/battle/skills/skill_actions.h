// Steps of skills that one client takes and all others repeat: an air group attacks, comes home. The server only passes
// them on.
//   struct SortieAction : ActionBase { int PlayerIndex = 0; void DeclareFields(Fields&) override; void Execute(int)
//   override; }; const SerializedClass<SortieAction> kSortie; SendToServerProtoAction(SortieAction{…});
#pragma once
#include "core/object_serializer.h"

namespace PROTO_ACTION {
struct TSM_ACTION;
}

struct ActionBase : SerializedObject {
  float RemoteTime = 0;                  // when it happened, by this client's clock; it doesn't travel
  virtual void Execute(int index) = 0;   // the unit whose client sent it
};

void SendToServerProtoAction(ActionBase&& action);
void ExecuteRemoteAction(const PROTO_ACTION::TSM_ACTION& msg);
