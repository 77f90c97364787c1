// The world map.
#include "core/game_manager.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/worldmap/countries.h"
#include "data/global/worldmap/escorts.h"
#include "handlers/worldmap/countries.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "net/codec/handlers.h"
#include "ui/common/lobby_entries.h"
#include "ui/framework/screen.h"
#include "ui/framework/ui_manager.h"
using namespace FunctionPreviewHelper;

namespace {
// Carries the wait from the click to the server's answer: OnClickSLG sets isAwaited, and
// CountryWatcher clears it.
struct OwnCountry : Facet {
  bool isAwaited = false;   // by the button
};
}

// Reads the country record without a check for null, so a caller must make sure that it is there,
// as both callers here do. A CountryID of 0 means no country and leads to the main screen.
static void OpenWorldMap() {
  const bool hasCountry = Datas<Countries>().CountryRoleInfo()->CountryID != 0;
  OpenByName(hasCountry ? "DazuZaVareCountryUILogic" : "DazuZaVareMainUILogic");
  FunctionPreviewHelper::CheckPreview(FunctionPreviewHelper::SLG);
}
// A known record opens the map at once. Without one the click only sends the request and notes the
// wait; OnKnown does the rest.
static void OnClickSLG() {
  if (Datas<Countries>().CountryRoleInfo()) return OpenWorldMap();
  Send(PROTO_SOCIAL_SLG_COUNTRY::CSM_COUNTRY_ROLE_MYSELF);
  Datas<OwnCountry>().isAwaited = true;
}
namespace {
struct CountryWatcher : Tracked {   // it opens however late the answer comes, unless the player has gone elsewhere
  CountryWatcher() { OnDelegateReciveSLGCountrySelfRoleInfo += {this, &CountryWatcher::OnKnown}; }
  void OnKnown() {
    const auto top = GameManager::UIManager().GetTopUI();
    const bool isInLobby = top && top->GetRootName() == "MainFrame";
    // The exchange clears the wait with each answer, even if the player has left the lobby, so a
    // later answer cannot open the map for an old click.
    const bool wasAwaited = std::exchange(Datas<OwnCountry>().isAwaited, false);
    if (wasAwaited && isInLobby && Datas<Countries>().CountryRoleInfo()) OpenWorldMap();
  }
} sWatcher;
}   // namespace

const LobbyEntry kEntries[]{
    {"SLGButton", "ID_MainUI_WorldMap", OnClickSLG, SLG, {.hasNews = HasWorldMapNews}},
};
