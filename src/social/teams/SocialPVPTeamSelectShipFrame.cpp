// In a ranked team it is the player's score in teams that tells which ships may sail.
#include "social/teams/SocialPVPTeamSelectShipFrame.h"

#include <algorithm>

#include "core/doors/toasts.h"
#include "core/lookups/match_modes.h"
#include "core/lookups/ship_grades.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/global/social/social_team.h"
#include "data/global/social/team_ships.h"
#include "engine/lang/localise.h"
#include "match/modes/entry_rules.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "tables/StdTeamMode.h"
#include "tables/StdWarship.h"

// Lets the player choose the ship for his team's battle and, where the ship can stand in for other
// types, the type she sails as. The team's mode gives the limits for the list, and OtherUpdate
// then offers a ship. While that offer is untouched, changes in the team may replace it; a choice
// by the player stays. Nothing reaches the server before OnClickSureOk.
static const TemplateOf<SocialPVPTeamSelectShipFrame> kTemplate{"SocialPVPTeamSelectShipFrame"};

std::uint32_t SocialPVPTeamSelectShipFrame::OwnTeamMode() const {
  const auto& info = Datas<SocialTeam>().SocialTeamInfo;
  return info ? info->Team->Team_Mode : 0;
}

std::uint32_t SocialPVPTeamSelectShipFrame::OwnShip() const {
  const auto self = Datas<SocialTeam>().GetSocialTeamMemberInfo(Datas<Player>().RoleId());
  return self ? self->WarshipStdID : 0;
}

void SocialPVPTeamSelectShipFrame::OnOpen(const Any& param) {
  // Set before the base class opens, so that the ship he has already brought is the starting
  // choice. An OwnShip of 0 means none.
  mDefaultShip = OwnShip() ? Datas<Warships>().GetWarship(int(OwnShip())) : nullptr;
  SelectShipBase::OnOpen(param);
}
void SocialPVPTeamSelectShipFrame::ShowUI(const Any& param) {
  // Stored before the base class shows the list, because LimitShipStarOrType reads it.
  // OnTeamChange later compares against it.
  mTeamMode = OwnTeamMode();
  SelectShipBase::ShowUI(param);
}

SelectShipBase::Stars SocialPVPTeamSelectShipFrame::LimitShipStarOrType() {
  const auto mode = FindMetaData<StdTeamMode>(int(mTeamMode));
  if (!mode) return {};
  // Ordinary modes carry their own range of levels in the table. Athletics takes its range from
  // the ladder instead, and the argument true stands for the score in teams.
  if (mode->battle_mode != emMatchMode_Athletics) {
    mSelectDescLabel->text = mode->dis_name;
    return {mode->min_ship_level, mode->max_ship_level};
  }
  mSelectDescLabel->text = Localise("ID_SocialPVPTeamSelectAthleticsDesc");
  return StarsOnLadder(true);
}

// Who has none yet is offered one that may come along.
void SocialPVPTeamSelectShipFrame::OtherUpdate() {
  const auto& info = Datas<SocialTeam>().SocialTeamInfo;
  const auto fitting = std::ranges::find_if(mShipLists, [&](const Ref<AWarship>& ship) {
    // True for no ship when there is no team or he has already chosen one; the search then fails
    // and mDefaultShip is used. Otherwise the first ship in the list whose type still has room
    // wins.
    return info && !OwnShip() && HasRoomFor(*info->Team, ship->GetStdWarship()->type);
  });
  if (fitting != mShipLists.end()) return OnSelectPlayerShip(*fitting, true);
  // Without any ship that fits, an earlier default must not stay selected.
  if (mShipLists.empty()) mDefaultShip = nullptr;
  OnSelectPlayShip(mDefaultShip, true);
}
void SocialPVPTeamSelectShipFrame::OnSelectPlayShip(const Ref<AWarship>& ship, bool isOffered) {
  mIsOffered = isOffered;
  mSubShipTypes = ship ? PlayerShipHelper::GetSubShipType(int(ship->StdWarshipID())) : List<int>();
  mSubToggle.SetActive(!mSubShipTypes.empty());
  mSubTypes.Fill(mSubShipTypes.size(), [&](SubShip& cell, int i) {
    cell.mIcon->spriteName = PlayerShipHelper::GetNewShipType_D(mSubShipTypes[i]);
  });
  // A new ship starts without a chosen type, since an index into the former ship's types would
  // mean something else.
  SelectSubShip(-1);
}
void SocialPVPTeamSelectShipFrame::SelectSubShip(int index) {
  mCurSelectIndex = index;
  // Touching a type makes the ship the player's own choice, so OnTeamChange no longer offers
  // another. The reset with -1 leaves the offer standing.
  if (index >= 0) mIsOffered = false;
  for (int i = 0; i < mSubTypes.Size(); ++i) mSubTypes[i].mChosen.SetActive(i == index);
}

void SocialPVPTeamSelectShipFrame::OnClickSureOk() {
  // A ship with other types needs one of them picked. The frame stays open after the message, so
  // he can still do it.
  if (!mSubShipTypes.empty() && mCurSelectIndex < 0) return ShowMessageError("ID_SelectSubShipTip");
  SendToServerSocialTeamChangeWarship(mDefaultShip ? mDefaultShip->StdWarshipID() : 0, std::uint32_t(ChosenType()));
  Close();
}
void SocialPVPTeamSelectShipFrame::OnTeamChange() {
  const std::uint32_t mode = OwnTeamMode();
  // Stores the new mode and compares the old one in a single step. Another mode brings other
  // limits, so the whole list is loaded again and not just the offer.
  if (std::exchange(mTeamMode, mode) != mode) return ReloadDatas();
  if (mIsOffered) OtherUpdate();   // somebody else may have taken her place
}
