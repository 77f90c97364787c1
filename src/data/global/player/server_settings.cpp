// Reads how far the tutorial is from the settings, and draws the loading screen's picture.
#include "data/global/player/server_settings.h"

#include "core/device/game_quality.h"
#include "core/random.h"
#include "core/text/numbers.h"
#include "data/global/player/player.h"
#include "data/global/player/player_setting.h"
#include "data/global/player/whole_datas.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SETTING.h"
#include "tables/StdLoadCurve.h"

// Keeps two lists of settings and answers from them how far the tutorial is; it also picks the
// loading picture and tests a notice's condition against the player. AddServerSetting fills the
// list that AreFirstGuidesOver reads, AddAllSettings the one that the MainTaskGuide getters ask
// before they fall back on PlayerSetting. RandomExtract and SetLoadingTextrue read the player's
// VIP level, level and rank, and give an answer even while there is no PlayerInfo.
enum { kCurrentGuideProcess = 1, kCompletedGuideID };   // ids in the second list
constexpr int kArenaGuide = 1, kLobbyGuide = 2;         // indices in the guide setting

// "index,step|index,step": each guide keeps the first step that it is told.
static void ReadGuideSteps(const std::string& text, Dict<int, int>& steps) {
  for (const std::string& record : Split(text, "|")) {
    const List<std::string> parts = Split(record, ",");
    int step = 0;
    if (parts.size() < 2 || !TryParse(parts[1], step)) continue;
    // The key comes from the step, not from the index before the comma: "1,10005|2,20003|2,20007"
    // stores 10005 under 1 and 20003 under 2, then finds 2 taken and drops 20007.
    if (!steps.Contains(step / 10000)) steps[step / 10000] = step;
  }
}

// Steps are read only from what the server sent, while GuideFinish follows a guide setting from
// either source, as long as it has a value. The setting replaces the one stored under its Id in
// each case.
void ServerSettings::AddServerSetting(const Ref<TCltSetting>& setting, bool isFromServer) {
  if (setting->Id == PrefsType_GuideAbout && setting->sValue.IsSet()) {
    if (isFromServer) ReadGuideSteps(setting->sValue, GuideSteps);
    Datas<WholeDatas>().GuideFinish = WholeDatas::GetGuideStatusByIndex(kArenaGuide, setting);
  }
  mSettings[setting->Id] = setting;
}
Ref<PROTO_SETTING::TCltSetting> ServerSettings::GetServerSetting(PrefsType key) const {
  return ValueAt(mSettings, key);
}
// Merges: an Id that comes again replaces the old entry, and entries that the message lacks stay.
void ServerSettings::AddAllSettings(const PROTO_SETTING::TSM_SETTING2& settings) {
  for (const auto& setting : settings.Settings) mAllSettings[setting->Id] = setting;
}

bool GlobalDatas::AreFirstGuidesOver() {
  const auto guides = Datas<ServerSettings>().GetServerSetting(PrefsType_GuideAbout);
  return WholeDatas::GetGuideStatusByIndex(kArenaGuide, guides) &&
         WholeDatas::GetGuideStatusByIndex(kLobbyGuide, guides);
}

int ServerSettings::GetMainTaskGuide_CurrentGuideProcess() const {
  const auto setting = ValueAt(mAllSettings, kCurrentGuideProcess);
  return setting ? setting->nValue : Datas<PlayerSetting>().CurrentGuideProcess;
}
List<int> ServerSettings::GetMainTaskGuide_CompletedGuideID() const {
  const auto setting = ValueAt(mAllSettings, kCompletedGuideID);
  return setting ? GameUtil::ConvertStr2List(ToText(setting->sValue)) : Datas<PlayerSetting>().CompletedGuideID;
}

int ServerSettings::GetSetting(int key) const {
  const int* value = mOptions.TryGet(key);
  return value ? *value : -999;
}

// Each limit must be exceeded, not just met: with viplv 3, VIP level 3 doesn't pass and 4 does.
// Method 1 wants all three passed, method 2 at least one, and any other method shows the picture
// to everyone.
static bool MayShow(const StdLoadCurve& picture, int vipLevel, const PROTO_ROLE::TcltRoleInfo& role) {
  const int passed =
      (vipLevel > picture.viplv) + (int(role.Level) > picture.portslv) + (int(role.MilitaryRank) > picture.ranklv);
  if (picture.method == 1) return passed == 3;
  return picture.method != 2 || passed > 0;
}
int GlobalDatas::RandomExtract(int count) {
  const auto role = Datas<Player>().PlayerInfo;
  const int vipLevel = Datas<Player>().PlayerVIPLevel;
  if (vipLevel == -1 || !role) return RandomRange(0, count);
  const auto pictures = RowsWhere<StdLoadCurve>([&](auto& picture) { return MayShow(picture, vipLevel, *role); });
  int total = 0;
  for (const auto& picture : pictures) total += picture->weight;
  const int drawn = RandomRange(1, total);
  // Each picture owns a stretch as long as its weight, counted from 1: with weights 3 and 5, a
  // draw of 1 to 3 takes the first and 4 to 8 the second. Ids start at 1, the result at 0.
  int end = 1;
  for (const auto& picture : pictures)
    if (drawn < (end += picture->weight)) return picture->id - 1;
  return drawn - 1;
}

bool GameUtil::SetLoadingTextrue(const std::string& condition) {
  const List<std::string> fields = Split(condition, "&");
  if (fields.size() < 2) return true;
  // An absent field becomes -1, which even level 0 reaches, so under type 1 it excludes nobody:
  // "1&5" asks for VIP level 5 alone.
  const auto field = [&](std::size_t i) { return i < fields.size() ? ParseOrZero(fields[i]) : -1; };
  const auto& player = Datas<Player>();
  const int level = player.PlayerInfo ? int(player.PlayerInfo->Level) : 0;
  const bool hasVip = player.PlayerVIPLevel >= field(1), hasLevel = level >= field(2),
             hasRank = player.MilitaryRank() >= field(3);
  enum { UntilAllAreReached = 1, UntilOneIsReached };
  switch (field(0)) {
    case UntilAllAreReached: return !(hasVip && hasLevel && hasRank);
    case UntilOneIsReached: return !(hasVip || hasLevel || hasRank);
    default: return true;
  }
}

void GlobalDatas::PlayDepotMainBgm() {
  if (const std::string& name = Datas<LobbyFlags>().DepotMainBgmName; !name.empty())
    GameQuality::ChangeAudioBGMMusic(name);
}
