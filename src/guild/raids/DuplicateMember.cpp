// Only who sits in the team can change anything here.
#include "guild/raids/DuplicateMember.h"

#include "core/lookups/ship_grades.h"
#include "data/global/matches/guild_pve.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "engine/lang/localise.h"
#include "guild/raids/GuidlInviteUILogic.h"
#include "guild/raids/GuildDuplicateSelectShipUILogic.h"
#include "handlers/guild/guild_pve.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"
#include "ui/framework/touch.h"

// Fills one seat of a raid's team and answers touches on it. UpdateItemData keeps the member and
// the raid number that ShowShip and the click handlers use later; a null member marks a free seat.
// A player in the team may invite to a free seat or pick a ship in his own, and the captain sees a
// button to remove others.
static bool IsSelf(const PROTO_PVE_ROOM::TMemberInfo& member) {
  return ToText(member.RoleID) == Datas<Player>().RoleId();
}
void DuplicateMember::UpdateItemData(const Ref<PROTO_PVE_ROOM::TMemberInfo>& member, std::uint32_t raid) {
  mMemberinfo = member;
  mPveId = raid;
  StandsFor(*mRoot, member ? ToText(member->RoleID) : "");
  mMember.SetActive(bool(member));
  mNotMember.SetActive(!member);
  mNotMemberLabel->text =
      Localise(Datas<GuildPve>().InThePveTeam(raid) ? "ID_Team_InviteEffectText" : "ID_Room_NotMember");
  // A free seat is finished here; everything below reads the member.
  if (!member) return;
  const std::string ladder = PlayerShipHelper::GetSprotsIconName(int(member->LadderScore), int(member->Ladder_type));
  mSports.SetActive(!ladder.empty());
  mSports->spriteName = ladder;
  mMySelf.SetActive(IsSelf(*member));
  mName->text = member->RoleName;
  mKillButton.SetActive(!IsSelf(*member) && Datas<GuildPve>().IsPveCaptain(raid, Datas<Player>().RoleId()));
  mReady.SetActive(member->Ready);
  ShowShip();
}
// Needs a seated member. A ship id without a row in StdWarship counts as no ship, and then only
// the player's own seat shows the mark for choosing one.
void DuplicateMember::ShowShip() {
  const bool hasShip = bool(FindMetaData<StdWarship>(int(mMemberinfo->WarshipStdID)));
  mHaveShip.SetActive(hasShip);
  mClickSelectShip.SetActive(!hasShip && IsSelf(*mMemberinfo));
  if (!hasShip) return;
  // The seat carries just the ship's id, rank and elite value, so a warship is put together from
  // these for drawing.
  const Ref<AWarship::Record> record = PROTO_WARSHIP::TWarshipData{
      .StdWarshipID = mMemberinfo->WarshipStdID, .Rank = mMemberinfo->WarshipRank, .Elitewarship = mMemberinfo->Elite};
  mShip->Show(*New<AWarship>(record, false));
}
void DuplicateMember::OnClickMemberButton() {
  if (!Datas<GuildPve>().InThePveTeam(mPveId)) return;
  if (!mMemberinfo)
    Open<GuidlInviteUILogic>(mPveId);
  else if (IsSelf(*mMemberinfo))
    Open<GuildDuplicateSelectShipUILogic>(mPveId);
}
void DuplicateMember::OnClickKillButton() { SendToServerPveKick(mPveId, mMemberinfo->RoleID); }
