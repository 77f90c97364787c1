// The place of the battle among the subsystems.
#include "battle/controller_manager.h"

static const StartSubsystem<ControllerManagerSubSystem> kStart{SubSystemType::ControllerManager};
