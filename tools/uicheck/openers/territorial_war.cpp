// The fleets' war for the seas, for which the captain's fleet has signed up and prepared.
#include "../lobby.h"
#include "../opener.h"
#include "data/global/matches/clan_war.h"
#include "data/global/ships/warships.h"
#include "guild/war/TerritorialWarBattleUILogic.h"
#include "guild/war/TerritorialWarEnrollDialog.h"
#include "guild/war/TerritorialWarMapUILogic.h"
#include "guild/war/TerritorialWarPostwarUILogic.h"
#include "guild/war/TerritorialWarReadyUILogic.h"
#include "guild/war/TerritorialWarRewardPreviewLogic.h"
#include "guild/war/TerritorialWarRewardUILogic.h"
#include "guild/war/TerritorialWarSelectShipFrame.h"
#include "guild/war/TerritorialWarWeaponBuyWnd.h"
#include "handlers/matches/clan_wars.h"
#include "messages/PROTO_FLEET_CLANWARS.h"

// Brings the player's fleet into the war by sending requests to the server, then opens one of the
// war's pages. Every opener runs Prepare first, and it signs up only if the war's info says that
// this hasn't happened yet. So the pages can be opened in any order and repeatedly within one run.
static void Prepare() {
  constexpr std::uint32_t kSea = 1, kWeapon = 1;
  SendToServerClanWarsInfo();
  // The condition is never true, so the full 0.2 seconds pass and the answer has time to arrive
  // before it is read.
  PassUntil(0.2f, [] { return false; });
  const auto& war = Datas<ClanWar>().ClanWarsInfo;
  // Without any info there is nothing to sign up for. With signup set, an earlier opener has done
  // the rest, and a repeat would buy another weapon.
  if (!war || war->signup) return;
  SendToServerClanWarsSignUp(kSea, 0);
  SendToServerClanWarsChosseShip(true, std::uint32_t(Datas<Warships>().SelectPlayerShipID()));
  SendToServerClanWarQuickCreateTeam();
  SendToServerClanWarsBuyWeapon(kWeapon, PROTO_FLEET_CLANWARS::EWeaponBuyType_FleetGold, 1);
  // Asked for after the sign-up, ship, team and weapon, so that the answer can already contain
  // them.
  SendToServerClanWarsReadyInfo();
  PassUntil(0.3f, [] { return false; });
}

template <class Page>
static void OpenInWar() {
  Prepare();
  Open<Page>();
}
static const Opener kPages[] = {
    {"TerritorialWarReadyUILogic", OpenInWar<TerritorialWarReadyUILogic>},
    {"TerritorialWarBattleUILogic", OpenInWar<TerritorialWarBattleUILogic>},
    {"TerritorialWarPostwarUILogic", OpenInWar<TerritorialWarPostwarUILogic>},
    {"TerritorialWarRewardUILogic", OpenInWar<TerritorialWarRewardUILogic>},
    {"TerritorialWarRewardPreviewLogic", OpenInWar<TerritorialWarRewardPreviewLogic>},
    {"TerritorialWarMapUILogic", OpenInWar<TerritorialWarMapUILogic>},
    {"TerritorialWarEnrollDialog", OpenInWar<TerritorialWarEnrollDialog>},
    {"TerritorialWarWeaponBuyWnd", OpenInWar<TerritorialWarWeaponBuyWnd>},
    {"TerritorialWarSelectShipFrame",
     [] {
       // This frame is shown through its own static function instead of Open, so OpenInWar doesn't
       // fit and Prepare is called by hand.
       Prepare();
       TerritorialWarSelectShipFrame::ChooseFor(false);
     }},
};
