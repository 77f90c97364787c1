// Keeps the role's file, and tells the server.
#include "data/global/player/player_setting.h"

#include <nlohmann/json.hpp>

#include "core/device/files.h"
#include "core/device/path_manager.h"
#include "core/text/numbers.h"
#include "data/global/player/player.h"
#include "data/global/player/server_settings.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SETTING.h"
#include "net/codec/handlers.h"
using namespace PROTO_SETTING;

constexpr const char* kByteOrderMark = "\xEF\xBB\xBF";   // earlier versions want it
enum ESave2ServerID {
  MainTaskGuide_CurrentGuideProcess = 1,
  MainTaskGuide_CompletedGuideID = 2,
  MainTaskGuide_CompletedGuideProcess = 3,
};

static std::string FileOf() {   // empty: no role yet
  const auto role = Datas<Player>().PlayerInfo;
  const std::string id = role ? ToText(role->Id) : "";
  return id.empty() ? ""
                    : Format("{0}PlayerSetting/{1}.json", PathManager::GetPersistentPath(), GameUtil::SafeFileName(id));
}

static PlayerSetting Read(const std::string& text) {
  const auto json = nlohmann::json::parse(text);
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
  setting = {};
  const std::string text = GameUtil::GetStringFromFile(FileOf());
  if (text.empty()) return;
  try {
    setting = Read(text);
  } catch (const std::exception& fault) {
    LogWarn(Data, "ReadLocalDeviceData failed, Ex:{0}", fault.what());
  }
}

void LocalDeviceDataManager::WritePlayerSetting() {
  const std::string file = FileOf();
  if (file.empty()) return;
  const auto& setting = Datas<PlayerSetting>();
  const nlohmann::ordered_json json = {
      {"Annoucement", setting.Annoucement},           {"StraightUpWelfareTime", setting.StraightUpWelfareTime},
      {"CancleGuide", setting.CancleGuide},           {"CurrentGuideProcess", setting.CurrentGuideProcess},
      {"CompletedGuideID", setting.CompletedGuideID}, {"CompletedGuideProcess", setting.CompletedGuideProcess}};
  GameUtil::SaveByteToFile(file, kByteOrderMark + json.dump());
}

static void SaveData2Server(ESave2ServerID key, int number, const std::string& text) {
  const Ref<TCltSetting> setting = TCltSetting{.Id = key, .nValue = number, .sValue = text};
  Datas<ServerSettings>().AddAllSettings({.Settings = {setting}});   // the server's word counts, and this is it from now on
  Send(CM_SETTING2_SAVE, {.Settings = {setting}});
}

void LocalDeviceDataManager::StartGuideProcess(int process) {
  Datas<PlayerSetting>().CurrentGuideProcess = process;
  SaveData2Server(MainTaskGuide_CurrentGuideProcess, process, "");
  WritePlayerSetting();
}

void LocalDeviceDataManager::CompletedGuideProcess(int process) {
  auto& done = Datas<PlayerSetting>().CompletedGuideProcess;
  Datas<PlayerSetting>().CurrentGuideProcess = 0;
  SaveData2Server(MainTaskGuide_CurrentGuideProcess, 0, "");
  if (!done.Contains(process)) done.push_back(process);
  SaveData2Server(MainTaskGuide_CompletedGuideProcess, 0, GameUtil::ConvertList2Str(done));
  WritePlayerSetting();
}

void LocalDeviceDataManager::CompletedGuideID(const List<int>& steps) {
  auto& done = Datas<PlayerSetting>().CompletedGuideID;
  const std::size_t before = done.size();
  for (int step : steps)
    if (!done.Contains(step)) done.push_back(step);
  if (done.size() == before) return;
  SaveData2Server(MainTaskGuide_CompletedGuideID, 0, GameUtil::ConvertList2Str(done));
  WritePlayerSetting();
}

void LocalDeviceDataManager::CancleGuide() {
  Datas<PlayerSetting>().CancleGuide = true;
  WritePlayerSetting();
}
