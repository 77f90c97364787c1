// The guild.
#include "data/global/guild/guild.h"
#include "data/global/player/feature_ids.h"
#include "ui/common/lobby_entries.h"
#include "ui/framework/screen.h"
using namespace FunctionPreviewHelper;

// Both click handlers open the same guild screen and differ only in the number they pass, 0 for
// the home tab and 5 for the battles. The table ties them to their buttons, while the recruiting
// entry names its screen directly.
static void OnClickGuildButton() { OpenByName("GuildMainUILogic", 0); }        // EGuildTagType: home
static void OnClickEndLessPveButton() { OpenByName("GuildMainUILogic", 5); }   // its battles

const LobbyEntry kEntries[]{
    {"GuildButton", "ID_Guild_Title", OnClickGuildButton, JianDui, {.hasNews = HasGuildNews}},
    {"EndLessPveButton",
     "ID_EndLessPveButtonName",
     OnClickEndLessPveButton,
     ShengCunZhan,
     {.part = 63, .hasNews = HasEndLessNews}},
    {"FleetRecruitInviteList",
     "ID_jianduizhaomu027",
     "MemberInvitationUILogic",
     JianDui,
     {.isDue = IsGuildInvitationDue}},
};
