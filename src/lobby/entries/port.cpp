// The home port.
#include "core/scenes/CloudFadeEffect.h"
#include "data/global/player/feature_ids.h"
#include "data/global/port/port_works.h"
#include "ui/common/lobby_entries.h"
#include "ui/framework/screen.h"
using namespace FunctionPreviewHelper;

static void OnClickNavalPortButton() {
  const bool isBuilt = CloudFadeEffect::sChanges[CloudFadeEffect::DEPOT_TO_NAVAL];   // else clouds would hide nothing
  isBuilt ? CloudFadeEffect::FadeIn(CloudFadeEffect::DEPOT_TO_NAVAL) : void(OpenByName("NavalPortMainUILogic"));
}

const LobbyEntry kEntries[]{
    {"NavalButton",
     "ID_NavalPort_Entrance",
     OnClickNavalPortButton,
     GeRenJunGang,
     {.isDue = IsHomePortDue, .hasNews = HasPortNews}},
};
