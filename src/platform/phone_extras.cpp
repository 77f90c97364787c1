// What some makers' phones can do beside: they are told what runs, and say how smoothly it may.
#include <nlohmann/json.hpp>

#include "core/device/game_quality.h"
#include "core/frame_rate.h"
#include "engine/lang/json.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "platform/heard.h"
#include "platform/native_class.h"
#include "platform/platform_messages.h"
using nlohmann::json;

static constexpr NativeClass kRedMagic("com.games.Zunq.SDK.RedMagicSDK.RedMagicSDKConnector"),
    kSamSung("com.games.Zunq.SDK.SamSungSDK.SamSungSDKConnector");

static void TellLobby() {
  constexpr std::int32_t kLobby = 3, kCalm = 1;
  kRedMagic.Do("GetSystemInfo"), kRedMagic.Do("ReportScenceId", kLobby), kRedMagic.Do("SetPerformance", kCalm, kCalm);
  kSamSung.Do("UpdateGameSceneId", kLobby), kSamSung.Do("UpdateGameFPS", FrameRate::AverageFPS());
}
const Heard kTold{{PROTO_ROOM_MAIN::SM_DATA_END, TellLobby}};

// "type|JSON": 2 tells which phone it is, 4 what its screen can show.
static void RedMagicSDKCallBack(const std::string& text) {
  enum { Device = 2, Rates = 4 };
  const std::size_t bar = text.find('|');
  const json data = bar == text.npos ? json() : ParseJson(text.substr(bar + 1));
  const int type = ParseOrZero(text.substr(0, bar));
  if (!data.is_object()) return;
  if (type == Device && data.value("production_id", "") == "红魔 5G" && data.value("os", "") == "Red Magic")
    FrameRate::UseRates({60, 90, 144});
  if (type != Rates) return;
  List<int> rates;
  for (const std::string& rate : Split(data.value("refresh_rate", ""), ","))
    if (int number = 0; TryParse(rate, number)) rates.push_back(number);
  if (rates.Contains(120) && rates.Contains(144)) std::erase(rates, 120);
  if (!rates.empty()) FrameRate::UseRates(rates);
}
// It is getting warm: 0 asks for the best quality, 2 for the plainest.
static void SamSungSDKCallBack(const std::string& text) {
  constexpr int kLevels = 3;
  if (const int wish = ParseOrZero(text); wish >= 0 && wish < kLevels)
    GameQuality::SetQuality(EQuality(kLevels - 1 - wish));
}
const PlatformReceiver kReceivers[]{{"RedMagicCallBack", RedMagicSDKCallBack},
                                    {"SamSungSDKCallBack", SamSungSDKCallBack}};
