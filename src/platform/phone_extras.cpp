// What some makers' phones can do beside: they are told what runs, and say how smoothly it may.
#include "platform/phone_extras.h"

#include <nlohmann/json.hpp>

#include "core/doors/gaming_phone.h"
#include "core/doors/screens.h"
#include "core/frame_rate.h"
#include "core/stages/stage_manager.h"
#include "core/stages/where.h"
#include "core/versions.h"
#include "engine/lang/json.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_MATCH.h"
#include "platform/heard.h"
#include "platform/native_class.h"
#include "platform/platform_messages.h"
using nlohmann::json;

// Tells two makers' connectors what the game is doing and takes the screen's frame rates from one
// of them. GreetPhone and TellPhone speak at set moments, while FollowGame is meant to be called
// over and over and sends mostly what has changed. The GamingPhone functions all lead to
// kRedMagic, whose reports come back through RedMagicSDKCallBack and end in FrameRate::UseRates.
static constexpr NativeClass kRedMagic("com.games.Zunq.SDK.RedMagicSDK.RedMagicSDKConnector"),
    kSamSung("com.games.Zunq.SDK.SamSungSDK.SamSungSDKConnector");

void GreetPhone() {
  kRedMagic.Do("GetSystemInfo");
  kSamSung.Do("UpdateGameVersion", std::string(VERSION));
}
void TellPhone(StageType stage) {
  // Both stages are told as loading; what follows is for the depot alone.
  if (stage == StageType_Arena || stage == StageType_Depot) GamingPhone::TellScene(GamingPhone::Loading);
  if (stage != StageType_Depot) return;
  kRedMagic.Do("GetSystemInfo");
  GamingPhone::UsePower(1);
}

// One maker wants to know what is on screen and how smoothly it runs, the other how smoothly it is meant to.
static std::int32_t SceneNow() {
  // Ashore follows Loading and is 4.
  enum { Loading = 3, Ashore, AtSea = 7 };
  if (IsLoadingScreenShown()) return Loading;
  return IsAtSea() ? AtSea : Ashore;
}
void FollowGame() {
  constexpr double kPause = 5;   // seconds
  static std::int32_t scene = 0, rate = 0;
  static double told = 0;
  // The exchange stores the new scene and gives back the old one, so only a change is sent. The
  // first call is sent for certain, as no scene is 0.
  if (const std::int32_t now = SceneNow(); std::exchange(scene, now) != now) kSamSung.Do("UpdateGameSceneId", now);
  if (const std::int32_t now = FrameRate::gTarget; std::exchange(rate, now) != now)
    kRedMagic.Do("ReportFrameRate", now);
  // Takes the distance in either direction: if the clock fell from 300 back to 0, a plain
  // difference would stay silent until 305.
  if (std::abs(gClock.seconds - told) < kPause) return;
  told = gClock.seconds;
  kSamSung.Do("UpdateGameFPS", FrameRate::AverageFPS());
}

static void TellMatch() {
  GamingPhone::LightUp(GamingPhone::MatchFound, 3000);
  GamingPhone::Shake({0, 1000});
}
const Heard kTold{{PROTO_MATCH::SM_ROOM_MATCH_START, TellMatch}};

void GamingPhone::TellScene(Scene scene) {
  static int told = 0;
  // The same scene twice in a row is told once.
  if (std::exchange(told, int(scene)) != scene) kRedMagic.Do("ReportScenceId", std::int32_t(scene));
}
void GamingPhone::LightUp(Light light, int milliseconds) {
  kRedMagic.Do("SetLightEffect", std::int32_t(light), std::int32_t(milliseconds));
}
void GamingPhone::Shake(const List<std::int64_t>& pattern) {
  constexpr std::int32_t kOnce = -1;
  kRedMagic.Do("GameVibrator", kOnce, pattern);
}
void GamingPhone::UsePower(int level) { kRedMagic.Do("SetPerformance", std::int32_t(level), std::int32_t(level)); }
// Reads a command from a chat line, in capitals or not: "@RedMagic SetLightEffect 2" lights effect
// 2 for 1000 milliseconds, as the missing number takes its default. Other lines do nothing.
void GamingPhone::Obey(const std::string& chatLine) {
  std::string line = chatLine;
  // Without the cast, bytes of letters beyond ASCII could be negative, for which tolower is
  // undefined.
  for (char& letter : line) letter = char(std::tolower(static_cast<unsigned char>(letter)));
  const List<std::string> words = Split(line, " ");
  if (words[0] != "@redmagic" || words.size() < 2) return;
  const auto number = [&](std::size_t i, int otherwise) {
    return i < words.size() && !words[i].empty() ? ParseOrZero(words[i]) : otherwise;
  };
  if (words[1] == "setlighteffect") LightUp(Light(number(2, 0)), number(3, 1000));
  if (words[1] == "gameshake") Shake({1000, 2000, 3000});
}

// "type|JSON": 2 tells which phone it is, 4 what its screen can show.
static void RedMagicSDKCallBack(const std::string& text) {
  enum { Device = 2, Rates = 4 };
  const std::size_t bar = text.find('|');
  // Without a bar there is no JSON, and the check for an object below ends it.
  const json data = bar == text.npos ? json() : ParseJson(text.substr(bar + 1));
  const int type = ParseOrZero(text.substr(0, bar));
  if (!data.is_object()) return;
  if (type == Device && data.value("production_id", "") == "红魔 5G" && data.value("os", "") == "Red Magic")
    FrameRate::UseRates({60, 90, 144});
  if (type != Rates) return;
  List<int> rates;
  for (const std::string& rate : Split(data.value("refresh_rate", ""), ","))
    if (int number = 0; TryParse(rate, number)) rates.push_back(number);
  // 120 is given up only where 144 is there too: "60,120,144" leaves 60 and 144, while "60,120"
  // stays whole.
  if (rates.Contains(120) && rates.Contains(144)) std::erase(rates, 120);
  // If no number could be read, the rates remain as they were.
  if (!rates.empty()) FrameRate::UseRates(rates);
}
// Reports under either name reach the same function.
const PlatformReceiver kReceivers[]{{"RedMagicCallBack", RedMagicSDKCallBack},
                                    {"RedMagicSDKCallBack", RedMagicSDKCallBack}};
