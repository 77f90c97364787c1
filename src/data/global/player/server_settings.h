// Settings that the server keeps for the player, and what the lobby has yet to show.
#pragma once
#include "core/device/game_prefs.h"
#include "data/global/store.h"

namespace PROTO_SETTING {
struct TCltSetting;
struct TSM_SETTING2;
}

inline namespace GlobalDatas {
struct ServerSettings : Facet {
  using TCltSetting = PROTO_SETTING::TCltSetting;

  void AddServerSetting(const Ref<TCltSetting>& setting, bool save);   // save: it came from the server
  Ref<TCltSetting> GetServerSetting(PrefsType prefsKey) const;
  void AddAllSettings(const PROTO_SETTING::TSM_SETTING2& settings);

  // The tutorial. Its guides' last steps, by guide (step / 10000).
  Dict<int, int> GuideSteps;
  // What this device remembers counts until the server tells.
  int GetMainTaskGuide_CurrentGuideProcess() const;
  List<int> GetMainTaskGuide_CompletedGuideID() const;

  // Choices that other players' clients respect.
  void AddSetting(int key, int value) { mOptions[key] = value; }   // ESettingOpt
  int GetSetting(int key) const;                                   // -999: not told

 private:
  Dict<int, Ref<TCltSetting>> mSettings;                // by PrefsType
  Dict<std::uint32_t, Ref<TCltSetting>> mAllSettings;   // the second list
  Dict<int, int> mOptions;
};

struct LobbyFlags : Facet {
  bool NewRole = false, CancleGuide = false;

  // Red points of the storage's tabs
  bool StorageViceEquipRedPoint = false, StorageSpecialDevicesRedPoint = false;

  std::string DepotMainBgmName;    // music for the lobby; empty: the usual
  int MemberInfoDetialState = 0;   // who asked for a member's details: 1 the chat, 2 the ranks of red packets
};

bool AreFirstGuidesOver();   // of the first battle and of the lobby

void PlayDepotMainBgm();   // the lobby's music, after another screen had its own

int RandomExtract(int max);   // which picture the loading screen shows, from 0
}

namespace GameUtil {
// Whether a notice is shown to this player: "type&VIP&level&rank". 1: to all who lack one of the three; 2: only to
// those who lack all.
bool SetLoadingTextrue(const std::string& condition);
}
