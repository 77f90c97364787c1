// The world map.
#include "lobby/entries/world_map.h"

#include "data/global/player/feature_unlocks.h"
#include "data/global/worldmap/countries.h"
#include "data/global/worldmap/escorts.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "net/codec/handlers.h"
#include "ui/common/lobby_entries.h"
#include "ui/framework/screen.h"
using namespace FunctionPreviewHelper;

constexpr double kPatience = 5;        // seconds: a later answer doesn't open anything
static double sAskedForCountry = -1;   // when; below 0: the player doesn't wait for it

static void OpenWorldMap() {
  const bool hasCountry = Datas<Countries>().CountryRoleInfo()->CountryID != 0;
  OpenByName(hasCountry ? "DazuZaVareCountryUILogic" : "DazuZaVareMainUILogic");
  FunctionPreviewHelper::CheckPreview(FunctionPreviewHelper::SLG);
}
static void OnClickSLG() {
  if (Datas<Countries>().CountryRoleInfo()) return OpenWorldMap();
  Send(PROTO_SOCIAL_SLG_COUNTRY::CSM_COUNTRY_ROLE_MYSELF);
  sAskedForCountry = gClock.seconds;
}
void OpenWorldMapWhenKnown() {
  if (sAskedForCountry < 0 || !Datas<Countries>().CountryRoleInfo()) return;
  if (gClock.seconds - std::exchange(sAskedForCountry, -1) < kPatience) OpenWorldMap();
}

const LobbyEntry kEntries[]{
    {"SLGButton", "ID_MainUI_WorldMap", OnClickSLG, SLG, {.hasNews = HasWorldMapNews}},
};
