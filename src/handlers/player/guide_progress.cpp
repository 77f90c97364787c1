// Each step is kept here at once, and sent.
#include "handlers/player/guide_progress.h"

#include "core/text/numbers.h"
#include "data/global/player/player_setting.h"
#include "data/global/player/server_settings.h"
#include "messages/PROTO_SETTING.h"
#include "net/codec/handlers.h"
using namespace PROTO_SETTING;

namespace {
// Records tutorial progress in Datas<PlayerSetting>(), in Datas<ServerSettings>() and on the lobby
// server, and ends each change with WritePlayerSetting. The current process travels as a number in
// nValue, the completed lists as one text in sValue. The values of this enum go out as setting
// ids, so renumbering them would miss what was saved before.
enum ESave2ServerID {
  MainTaskGuide_CurrentGuideProcess = 1,
  MainTaskGuide_CompletedGuideID = 2,
  MainTaskGuide_CompletedGuideProcess = 3,
};
}   // namespace
static void SaveData2Server(ESave2ServerID key, int number, const std::string& text) {
  const Ref<TCltSetting> setting = TCltSetting{.Id = key, .nValue = number, .sValue = text};
  // The server's word counts, and this is it from now on.
  Datas<ServerSettings>().AddAllSettings({.Settings = {setting}});
  Send(CM_SETTING2_SAVE, {.Settings = {setting}});
}

void LocalDeviceDataManager::StartGuideProcess(int process) {
  Datas<PlayerSetting>().CurrentGuideProcess = process;
  SaveData2Server(MainTaskGuide_CurrentGuideProcess, process, "");
  WritePlayerSetting();
}

void LocalDeviceDataManager::CompletedGuideProcess(int process) {
  auto& done = Datas<PlayerSetting>().CompletedGuideProcess;
  // 0 means that no process is under way, here and in the setting sent next.
  Datas<PlayerSetting>().CurrentGuideProcess = 0;
  SaveData2Server(MainTaskGuide_CurrentGuideProcess, 0, "");
  if (!done.Contains(process)) done.push_back(process);
  // The setting holds a single text, so the whole list goes out each time, not just the new entry.
  SaveData2Server(MainTaskGuide_CompletedGuideProcess, 0, GameUtil::ConvertList2Str(done));
  WritePlayerSetting();
}

void LocalDeviceDataManager::CompletedGuideID(const List<int>& steps) {
  auto& done = Datas<PlayerSetting>().CompletedGuideID;
  const std::size_t before = done.size();
  for (int step : steps)
    if (!done.Contains(step)) done.push_back(step);
  // With 1 and 2 done, a call with 2 and 3 adds 3 and goes on; a call with 1 and 2 adds nothing
  // and stops here, with nothing sent or written.
  if (done.size() == before) return;
  SaveData2Server(MainTaskGuide_CompletedGuideID, 0, GameUtil::ConvertList2Str(done));
  WritePlayerSetting();
}
