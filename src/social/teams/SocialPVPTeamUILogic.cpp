// A mode has levels of ships; the ladder has a single one.
#include "social/teams/SocialPVPTeamUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/match_modes.h"
#include "data/global/matches/match_records.h"
#include "data/global/matches/season.h"
#include "data/global/matches/team.h"
#include "data/global/player/currencies.h"
#include "data/global/player/money.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "match/preparation/GamePlayerBattleDataShowUILogic.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "social/teams/SocialPVPTeamSelectShipFrame.h"
#include "tables/StdTeamCtrl.h"
#include "tables/StdTeamMode.h"
#include "tables/StdWarship.h"
#include "ui/common/purchases.h"

static const TemplateOf<SocialPVPTeamUILogic> kTemplate{"SocialPVPTeamFrame"};

static Row<StdTeamMode> ModeOf(const PROTO_SOCIAL_TEAM::stTeam& team) {
  return GetMetaData<StdTeamMode>(int(team.Team_Mode), false);
}

void SocialPVPTeamUILogic::LoadResource() {
  TeamRoom::LoadResource();
  const auto mayChange = [] {
    const auto team = OwnTeam();
    if (!team || !IsCaptain()) return false;
    if (const auto control = GetMetaData<StdTeamCtrl>(int(team->Team_Ctrl_ID), false);
        control && control->CanCTeamMode > 0)
      return true;
    ShowToast(Localise("ID_SocialTeamNoCanChangeTeamMode"), Positive);
    return false;
  };
  mTeamBattleMode->mayOpen = mTeamSelectLevel->mayOpen = mayChange;
  mTeamBattleMode->onChosen = [this](int i) {
    const auto levels = GetStdTeamModeFileData(int(mModes[i]));
    if (!levels.empty()) SendToServerSocialTeamChangeMode(std::uint32_t(levels[0]->mode_id));
  };
  mTeamSelectLevel->onChosen = [this](int i) { SendToServerSocialTeamChangeMode(std::uint32_t(mLevels[i]->mode_id)); };
}
void SocialPVPTeamUILogic::ShowSelectShipFrame() { Open<SocialPVPTeamSelectShipFrame>(); }

void SocialPVPTeamUILogic::RefreshShipLimit(const stTeam& team) {
  const auto mode = ModeOf(team);
  ShipLimitRule::Counts counts{};
  for (const auto& member : team.Members) {
    const auto ship = GetMetaData<StdWarship>(int(member->WarshipStdID), false);
    const int type = !ship ? 0 : member->ReplaceShipType ? int(member->ReplaceShipType) : ship->type;
    if (type >= 1 && type <= int(counts.size())) ++counts[type - 1];
  }
  mShipRule->Show(int(team.Team_Mode), mode ? mode->battle_mode : 0, int(team.Members.size()), counts);
}

static int BestStars() {   // of the player's ships
  int best = 1;
  for (const auto& ship : Datas<Warships>().GetWarshipList())
    if (const auto row = ship->GetStdWarship()) best = std::max(best, row->level);
  return best;
}
void SocialPVPTeamUILogic::UpdateTopMenu(const stTeam& team) {
  const auto mode = ModeOf(team);
  if (!mode) return;
  mModes.clear();
  List<std::string> names;
  int chosen = -1;
  for (const auto& [id, match] : ModeDataList()) {
    if (!match.IsTeamOpen) continue;
    if (match.ModeID == mode->battle_mode) chosen = int(names.size());
    mModes.push_back(std::uint32_t(match.ModeID)), names.push_back(match.ModeName);
  }
  const bool isLadder = mode->battle_mode == emMatchMode_Athletics;
  mTeamBattleMode->Show(Localise(isLadder ? "ID_Team_Mode_2" : "ID_Team_Mode_1"), names, chosen);

  mLevels = GetStdTeamModeFileData(mode->battle_mode);
  if (!isLadder) std::erase_if(mLevels, [best = BestStars()](auto& level) { return level->min_ship_level > best; });
  names.clear(), chosen = -1;
  for (const auto& level : mLevels) {
    if (level->mode_id == mode->mode_id) chosen = int(names.size());
    names.push_back(level->dis_name);
  }
  mTeamSelectLevel->Show(mode->dis_name, names, chosen);
}

bool SocialPVPTeamUILogic::MayGetReady(const stTeam& team) {
  if (const auto mode = ModeOf(team)) {
    const MatchModeData* match = GetMatchModeData(std::uint32_t(mode->battle_mode));
    const int usual = mode->battle_mode == emMatchMode_Athletics ? 5 : 20;
    Datas<Currencies>().EngeryConsume = match ? match->Stamina : usual;
  }
  if (!GameUtil::CheckEngery()) return true;
  ShowEngeryTipsUI();
  return false;
}
void SocialPVPTeamUILogic::Prepare(int ship) {
  const auto mode = ModeOf(*OwnTeam());
  GamePlayerBattleDataShowUILogic::ShowTeam(ship, mode ? mode->battle_mode : 0);
}
