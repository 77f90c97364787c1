// Drives the sessions, and leads what they receive to the handlers.
#include "core/subsystem.h"
#include "net/session/net_hooks.h"
#include "net/session/net_subsystem.h"

class NetDriver : public ISubsystem {
 public:
  void Init() override { NetSubSystem::Init(); }
  void Update() override { NetSubSystem::Update(); }
  void Exit() override { NetSubSystem::Exit(); }
  void OnDestroy() override { NetSubSystem::Exit(); }
};
static const StartSubsystem<NetDriver> kStart{SubSystemType::NetManager};
