/*
 * Draws a team's commander, ships and passing effects from whichever record the screen has. The
 * three Show methods bring different records into the same commander cell and grid of places, and
 * UpdateStrengths then refreshes the figures without filling the grid again. TeamBuffs drops
 * effects as they end and tells its caller, who can redraw what depended on them.
 */
#include "world/teams/TeamView.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/crew/members.h"
#include "data/global/records.h"
#include "data/global/worldmap/nobility.h"
#include "data/global/worldmap/war_teams.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "messages/PROTO_SOCIAL_SLG_PEERAGE.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "tables/StdSLGWarEffect.h"
using PROTO_SOCIAL_SLG_WAR::TSLGWarTeam;

static std::uint32_t OwnPeerage() {
  const auto& peerage = Datas<Nobility>().PeerageInfo;
  return peerage ? peerage->PeerageID : 0;
}
static std::uint32_t OwnStage(std::uint32_t commander) {
  const auto own = commander ? Datas<Members>().GetMemberProp(int(commander)) : nullptr;
  return own ? own->stage : 0;
}

void TeamView::ShowWarTeam(const TSLGWarTeam& team) {
  const bool isOwn = bool(Datas<WarTeams>().GetRoleTeamWar(team.TeamID));
  const TeamLeader leader{team.CommandID, isOwn ? OwnStage(team.CommandID) : team.CommandRank,
                          isOwn ? OwnPeerage() : 0};
  // Rank 0 marks the player's own commander, so a foreign rank of 0 is raised to 1. The ships
  // below follow the same rule.
  mCommonderItem->ReloadDatas(team.CommandID, isOwn ? 0 : std::max(team.CommandRank, 1u));
  mEscortShipList.Fill(kWarTeamShips, [&](EscorAddShipItem& place, int i) {
    const auto ship = WarshipAt(team, i);
    place.UpdateItem(ship ? ship->WarshipStdId : 0, ship && !isOwn ? std::max(ship->WarshipRank, 1u) : 0, leader);
    if (ship) place.Ship().SetStrength(*ship, team.Effects);
  });
}
void TeamView::UpdateStrengths(const TSLGWarTeam& team) {
  for (int i = 0; i < mEscortShipList.Size(); ++i)
    if (const auto ship = WarshipAt(team, i); ship && mEscortShipList[i].ShipId() == ship->WarshipStdId) {
      mEscortShipList[i].Ship().SetStrength(*ship, team.Effects);
      mEscortShipList[i].Ship().Update();
    }
}

void TeamView::ShowSavedTeam(std::uint32_t commander, const List<std::uint32_t>& ships) {
  const TeamLeader leader{commander, OwnStage(commander), OwnPeerage()};
  mCommonderItem->ReloadDatas(commander);
  mEscortShipList.Fill(kWarTeamShips, [&](EscorAddShipItem& place, int i) {
    // The position in the list is the place. With three ships, places 0 to 2 are filled and the
    // rest get 0, which leaves them empty.
    place.UpdateItem(std::size_t(i) < ships.size() ? ships[std::size_t(i)] : 0, 0, leader);
  });
}

void TeamView::ShowTeam(const PROTO_SOCIAL_SLG_ESCORT::TSLGTeamData& team) {
  mCommonderItem->ReloadDatas(team.CommanderStdID, std::max(team.CommanderRank, 1u));
  mEscortShipList.Fill(kWarTeamShips, [&](EscorAddShipItem& place, int i) {
    // Found by Index, not by position, so gaps and the order of the message don't matter.
    const auto ship = FindBy(team.SLGFightWarshipList, &PROTO_SOCIAL_SLG_ESCORT::TSLGFightWarship::Index, i);
    place.UpdateItem(ship ? ship->WarshipStdId : 0, ship ? std::max(ship->Rank, 1u) : 0, {});
  });
}

// Effects

void TeamBuffs::ReloadDatas(const EscorShipItem::Effects& effects) {
  mEffects = Where(effects, [](const auto& effect) { return effect->EndTime > CurServerTime(); });
  mBufflist.Fill(mEffects.size(), [&](Buff& buff, int i) {
    const auto row = FindMetaData<StdSLGWarEffect>(int(mEffects[i]->EffectID));
    buff.mBuffIcon->path = row ? PathManager::GetBuffIconPath(row->BuffIcon) : "";
    buff.mBuffdescribe = row ? Localise(row->Buffdescribe) : "";
    buff.mEnd = mEffects[i]->EndTime;
  });
  Update();
}
bool TeamBuffs::Update() {
  bool hasEnded = false;
  for (int i = 0; i < mBufflist.Size(); ++i) {
    const std::int64_t left = std::int64_t(mBufflist[i].mEnd) - CurServerTime();
    mBufflist[i].mBuffTime->text = GameUtil::FormatTimerStringMinuteSecond(left);
    hasEnded |= left <= 0;
  }
  // ReloadDatas calls Update again, but the two don't go round for ever: it keeps effects that end
  // later than now, and this branch needs one that ends now or earlier. hasEnded stays true for
  // the caller, although the ended effect is gone by then.
  if (hasEnded) ReloadDatas(mEffects);
  return hasEnded;
}
void TeamBuffs::Buff::OnPress(SceneObject&) { ShowToast(mBuffdescribe); }
