// The receivers, and those that need nothing of a platform's own services.
#include "platform/platform_messages.h"

#include <map>

#include "core/device/game_quality.h"
#include "core/device/notch.h"
#include "engine/lang.h"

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

static void OnChangeRotate(const std::string& degrees) {   // the camera lies at another side
  if (AndroidDeviceMatchManager::IsNeedMatch()) AndroidDeviceMatchManager::OnChangeRotate(degrees, UpdateUIAnchor);
}

static void Ignore(const std::string&) {}
const PlatformReceiver kReceivers[] = {
    {"OnChangeRotate", OnChangeRotate},
    // A live video plays over the game.
    {"OnQuilletVLiveShouldPauseGameBgMusic", [](const std::string&) { GameQuality::PauseAudioBGMusic(); }},
    {"OnQuilletVLiveShouldResumeGameBgMusic", [](const std::string&) { GameQuality::ResumeAudioBGMusic(); }},
    {"SamSungSDKCallBack", Ignore},   // the player chooses the quality himself
};
