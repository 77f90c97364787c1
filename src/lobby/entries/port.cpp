// The home port.
#include "core/scenes/CloudFadeEffect.h"
#include "data/global/port/port_works.h"
#include "data/tables/feature_ids.h"
#include "ui/common/lobby_entries.h"
using namespace FunctionPreviewHelper;

// The button names no screen: a click starts the cloud fade with DEPOT_TO_NAVAL, and the table
// adds when the button is due and when it has news.
static void OnClickNavalPortButton() { CloudFadeEffect::FadeIn(CloudFadeEffect::DEPOT_TO_NAVAL); }

const LobbyEntry kEntries[]{
    {"NavalButton",
     "ID_NavalPort_Entrance",
     OnClickNavalPortButton,
     GeRenJunGang,
     {.isDue = IsHomePortDue, .hasNews = HasPortNews}},
};
