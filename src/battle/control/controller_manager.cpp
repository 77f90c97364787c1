// The place of the battle among the subsystems.
#include "battle/control/controller_manager.h"

static const StartSubsystem<ControllerManagerSubSystem> kStart{SubSystemType::ControllerManager};
