// Its rules come with its mode.
#include "social/teams/SocialPVPTeamUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/match_modes.h"
#include "data/global/matches/match_records.h"
#include "data/global/matches/season.h"
#include "data/global/matches/team.h"
#include "data/global/player/currencies.h"
#include "data/global/player/money.h"
#include "data/global/social/team_ships.h"
#include "engine/lang/localise.h"
#include "match/preparation/GamePlayerBattleDataShowUILogic.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "social/teams/SocialPVPTeamSelectShipFrame.h"
#include "tables/StdTeamCtrl.h"
#include "tables/StdTeamMode.h"
#include "ui/common/purchases.h"

// Adds to the common team room what depends on the mode: the captain's menu of modes, the rule on
// ships and the fuel a battle costs. ModeOf looks the mode up anew from the team each time, so
// nothing is cached here that a change of mode could make stale. The callbacks given to mChoice in
// LoadResource send the captain's choice to the server.
static const TemplateOf<SocialPVPTeamUILogic> kTemplate{"SocialPVPTeamFrame"};

static Row<StdTeamMode> ModeOf(const PROTO_SOCIAL_TEAM::stTeam& team) {
  return FindMetaData<StdTeamMode>(int(team.Team_Mode));
}

void SocialPVPTeamUILogic::LoadResource() {
  TeamRoom::LoadResource();
  // Without a team, or for a member who isn't captain, the menu stays shut without a word. A
  // captain whose kind of team has a fixed mode is told so by a toast.
  mChoice->mayOpen = [] {
    const auto team = OwnTeam();
    if (!team || !IsCaptain()) return false;
    if (const auto control = FindMetaData<StdTeamCtrl>(int(team->Team_Ctrl_ID)); control && control->CanCTeamMode > 0)
      return true;
    ShowToast(Localise("ID_SocialTeamNoCanChangeTeamMode"), Positive);
    return false;
  };
  mChoice->onChosen = [](const StdTeamMode& mode) { SendToServerSocialTeamChangeMode(std::uint32_t(mode.mode_id)); };
}
void SocialPVPTeamUILogic::ShowSelectShipFrame() { Open<SocialPVPTeamSelectShipFrame>(); }

void SocialPVPTeamUILogic::ShowBattle(const stTeam& team) {
  RefreshShipLimit(team);
  mChoice->Show(ModeOf(team));
}
void SocialPVPTeamUILogic::RefreshShipLimit(const stTeam& team) {
  const auto mode = ModeOf(team);
  // A team whose mode has no row passes 0 as its battle mode.
  mShipRule->Show(int(team.Team_Mode), mode ? mode->battle_mode : 0, int(team.Members.size()), CountShipTypes(team));
}

bool SocialPVPTeamUILogic::MayGetReady(const stTeam& team) {
  if (const auto mode = ModeOf(team)) {
    const MatchModeData* match = GetMatchModeData(std::uint32_t(mode->battle_mode));
    const int usual = mode->battle_mode == emMatchMode_Athletics ? 5 : 20;
    // The cost goes into the shared Currencies first, because CheckEngery takes no argument.
    // Without data for the match it is 5 in athletics and 20 elsewhere; without a row for the mode
    // the former cost stays.
    Datas<Currencies>().EngeryConsume = match ? FuelFor(*match) : usual;
  }
  // True means that there is too little: the player gets the tips, and readiness is refused.
  if (!GameUtil::CheckEngery()) return true;
  ShowEngeryTipsUI();
  return false;
}
void SocialPVPTeamUILogic::Prepare(int ship) {
  const auto mode = ModeOf(*OwnTeam());
  GamePlayerBattleDataShowUILogic::ShowTeam(ship, mode ? mode->battle_mode : 0);
}
