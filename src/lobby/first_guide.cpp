// What a new player begins with, unless it was left out at the login.
#include "core/doors/guide.h"
#include "data/global/player/server_settings.h"
#include "data/global/player/whole_datas.h"
#include "engine/lang/fault.h"
#include "handlers/player/settings.h"
#include "messages/PROTO_SETTING.h"

static void LeaveOutGuides() {
  constexpr int kGuides = 8;
  for (int guide = 1; guide <= kGuides; ++guide)
    if (!WholeDatas::GetGuideStatusByIndex(guide, Datas<ServerSettings>().GetServerSetting(PrefsType_GuideAbout)))
      SetServerStringValue(PrefsType_GuideAbout, std::to_string(guide));
}

void StartLobbyGuide() {
  if (std::exchange(Datas<LobbyFlags>().CancleGuide, false)) LeaveOutGuides();
  if (!Datas<WholeDatas>().GuideFinish) NOT_BUILT_YET("the tutorial battle");
}
