// The receivers, and those that need nothing of a platform's own services.
#include "platform/platform_messages.h"

#include "core/device/game_quality.h"
#include "engine/lang.h"
#include "engine/widgets/interface.h"

static std::map<std::string, void (*)(const std::string&)>& Receivers() {
  static std::map<std::string, void (*)(const std::string&)> receivers;
  return receivers;
}
PlatformReceiver::PlatformReceiver(const char* name, void (*receive)(const std::string&)) {
  Receivers()[name] = receive;
}

void ReceivePlatformMessage(const std::string& receiver, const std::string& text) {
  const auto known = Receivers().find(receiver);
  if (known == Receivers().end()) return LogWarn(App, "nobody receives {0}", receiver);
  Guard(known->first.c_str(), [&] { known->second(text); });
}

// The device was turned: "90" and "270" lie on one side, anything else stands upright. Screens find their edges anew.
static void OnChangeRotate(const std::string& text) {
  static std::string last;
  if (std::exchange(last, text) != text) OnScreenResized();
}

static void Ignore(const std::string&) {}
const PlatformReceiver kReceivers[] = {
    {"OnChangeRotate", OnChangeRotate},
    // A live video plays over the game.
    {"OnQuilletVLiveShouldPauseGameBgMusic", [](const std::string&) { GameQuality::PauseAudioBGMusic(); }},
    {"OnQuilletVLiveShouldResumeGameBgMusic", [](const std::string&) { GameQuality::ResumeAudioBGMusic(); }},
    {"SamSungSDKCallBack", Ignore},   // the player chooses the quality himself
};
