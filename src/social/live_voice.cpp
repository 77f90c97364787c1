// The place of spoken chat among the subsystems. There is no voice service on this platform.
#include "core/subsystem.h"

class LiveVoiceSubSystem : public ISubsystem {};
static const StartSubsystem<LiveVoiceSubSystem> kStart{SubSystemType::LiveVoiceManager};
