// Keeps the role's file.
#include "data/global/player/player_setting.h"

#include <nlohmann/json.hpp>

#include "core/device/files.h"
#include "core/device/path_manager.h"
#include "core/text/numbers.h"
#include "data/global/player/player.h"
#include "engine/lang/json.h"
#include "messages/PROTO_ROLE.h"

constexpr const char* kByteOrderMark = "\xEF\xBB\xBF";   // earlier versions want it

static std::string FileOf() {   // empty: no role yet
  const auto role = Datas<Player>().PlayerInfo;
  const std::string id = role ? ToText(role->Id) : "";
  return id.empty() ? ""
                    : Format("{0}PlayerSetting/{1}.json", PathManager::GetPersistentPath(), GameUtil::SafeFileName(id));
}

// A missing key gets its default, so files from before a field was added still load. A value of
// the wrong type throws, and LoadPlayerSetting catches it.
static PlayerSetting Read(const std::string& text) {
  const auto json = ParseJson(text);
  PlayerSetting setting;
  setting.Annoucement = json.value("Annoucement", "");
  setting.StraightUpWelfareTime = json.value("StraightUpWelfareTime", std::int64_t(0));
  setting.CancleGuide = json.value("CancleGuide", false);
  setting.CurrentGuideProcess = json.value("CurrentGuideProcess", 0);
  for (const int id : json.value("CompletedGuideID", std::vector<int>())) setting.CompletedGuideID.push_back(id);
  for (const int id : json.value("CompletedGuideProcess", std::vector<int>()))
    setting.CompletedGuideProcess.push_back(id);
  return setting;
}

void LocalDeviceDataManager::LoadPlayerSetting() {
  auto& setting = Datas<PlayerSetting>();
  // Cleared before reading: a role without a file starts from the defaults and doesn't inherit the
  // progress of the role before it.
  setting = {};
  const std::string text = GameUtil::GetStringFromFile(FileOf());
  if (text.empty()) return;
  try {
    // Read fills an object of its own, so if it throws halfway nothing is assigned and the
    // defaults from above stay.
    setting = Read(text);
  } catch (const std::exception& fault) {
    LogWarn(Data, "ReadLocalDeviceData failed, Ex:{0}", fault.what());
  }
}

void LocalDeviceDataManager::WritePlayerSetting() {
  const std::string file = FileOf();
  // Before the role is known there is no file to write to, and the change lives in memory only.
  if (file.empty()) return;
  const auto& setting = Datas<PlayerSetting>();
  // The whole setting is written each time, so LoadPlayerSetting has to come first, or defaults
  // would replace the role's progress. The keys must match those in Read. The ordered kind keeps
  // them in this sequence; plain json would sort them.
  const nlohmann::ordered_json json = {
      {"Annoucement", setting.Annoucement},           {"StraightUpWelfareTime", setting.StraightUpWelfareTime},
      {"CancleGuide", setting.CancleGuide},           {"CurrentGuideProcess", setting.CurrentGuideProcess},
      {"CompletedGuideID", setting.CompletedGuideID}, {"CompletedGuideProcess", setting.CompletedGuideProcess}};
  GameUtil::SaveByteToFile(file, kByteOrderMark + JsonText(json));
}

void LocalDeviceDataManager::CancleGuide() {
  Datas<PlayerSetting>().CancleGuide = true;
  WritePlayerSetting();
}
