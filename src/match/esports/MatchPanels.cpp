// They are drawn anew whenever the room changes, and go when they have nothing left to show.
#include "match/esports/MatchPanels.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "data/global/esports/ban_pick.h"
#include "data/global/esports/rooms.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "handlers/matches/esports.h"
#include "match/esports/MatchBattleRoomUILogic.h"
#include "match/esports/loans.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "ui/framework/touch.h"
using namespace PROTO_SOCIAL_ESPORTS;

// Fills the room's windows from the shared records and sends the player's decisions to the server.
// Lists are rebuilt in ReloadDatas, and a touched cell is traced back by its index, so cells and
// list must keep the same order. Picking a sailor runs from Show through ClickItem to Give, either
// by the sure button or by the dialog that OnClose opens. Requests to change ships are answered in
// Answer, where a refusal is also removed from the local list.
static const TemplateOf<MatchShipSwitchUILogic> kSwitch{"MatchBattleRoom/MatchShipSwitchPanel"};
static bool IsSelf(const std::string& role) { return role == Datas<Player>().RoleId(); }
static constexpr Colour4 kOwn{1, 0.81f, 0.36f, 1}, kOther{1, 1, 1, 1}, kFree{0.49f, 0.58f, 0.66f, 1};

// Who looks on

void MatchRoomWatchTeam::ReloadDatas() {
  // The room may be gone while the window is open; its record is read right below.
  if (!MatchRoom()) return HideUI();
  const std::uint32_t kind = MatchRoom()->ES_Base->ES_Stdid;
  const int referees = GetEsportsRoomCampMemebrMaxCount(kind, ESportsCamp_Referee),
            watchers = GetEsportsRoomCampMemebrMaxCount(kind, ESportsCamp_Watcher);
  mSeats.Fill(std::size_t(referees + watchers), [&](MatchWatchPlayerItem& seat, int i) {
    // Places count from 1 within each camp. With 2 referees and 3 watchers, index 1 is referee 2,
    // index 2 is watcher 1 and index 4 is watcher 3.
    i < referees ? seat.UpdateItem(ESportsCamp_Referee, i + 1) : seat.UpdateItem(ESportsCamp_Watcher, i - referees + 1);
  });
}
void MatchRoomWatchTeam::MatchWatchPlayerItem::UpdateItem(int camp, int pos) {
  const auto member = Datas<EsportsRooms>().GetEsportsRoomCampPosMemeber(camp, std::uint32_t(pos));
  // An empty id marks a free seat, and OnClick ignores it.
  mRoleId = member ? ToText(member->Role->RoleID) : "";
  mRolePos->text = Localise(camp == ESportsCamp_Referee ? "ID_Esports_Camp_Reference" : "ID_Esports_Camp_Watcher");
  mRolePos->color = camp == ESportsCamp_Referee ? kOwn : kFree;
  mName->text = member ? ToText(member->Role->RoleName) : Localise("ID_Esports_Camp_None");
  mName->color = !member ? kFree : IsSelf(mRoleId) ? kOwn : kOther;
  mMaster.SetActive(member && IsEsportsMemeberIndentify(mRoleId, ESIdentity_Master));
}
void MatchRoomWatchTeam::MatchWatchPlayerItem::OnClick() {
  if (!mRoleId.empty() && !IsSelf(mRoleId)) Owner<MatchBattleRoomUILogic>().ShowOperatePanel(mRoleId, *mRoot);
}

// Who sails her

void MatchRoomChoseMember::Show(std::uint32_t ship) {
  // A ship without a row is ignored, and the window keeps its former state.
  if (!LentShipRow(ship)) return;
  mShip = ship;
  // Forgets the choice made for the last ship, so that ReloadDatas starts with the first member
  // who has none.
  mChosen.clear();
  ShowUI();
}
void MatchRoomChoseMember::ReloadDatas() {
  mTitle->text = Localise("ID_StdESportsLanguage_012", LentShipName(mShip));
  mTeaminfo = Datas<EsportsBanPick>().GetLastEsportsBpMember(GetEsportsMemeberCamp(Datas<Player>().RoleId()));
  const auto needsShip = [](const Ref<stESMember>& member) { return member->ESWarshipStdid == 0; };
  const auto chosen = std::ranges::find(mTeaminfo, mChosen, [](auto& member) { return ToText(member->Role->RoleID); });
  // The choice survives a redraw as long as that member is still in the list and without a ship.
  // Otherwise it passes to the first one without, or to nobody when all have theirs.
  if (chosen == mTeaminfo.end() || !needsShip(*chosen)) {
    const auto first = std::ranges::find_if(mTeaminfo, needsShip);
    mChosen = first == mTeaminfo.end() ? "" : ToText((*first)->Role->RoleID);
  }
  mMembers.Fill(mTeaminfo.size(), [&](MatchRoomChoseMemberItem& cell, int i) {
    const std::string role = mTeaminfo[i]->Role->RoleID;
    cell.mName->text = mTeaminfo[i]->Role->RoleName;
    cell.mName->color = IsSelf(role) ? kOwn : kOther;
    cell.mPicked.SetActive(!needsShip(mTeaminfo[i]));
    cell.mSelected.SetActive(role == mChosen);
  });
}
void MatchRoomChoseMember::ClickItem(int index) {
  // Members with a ship stay in the list under a mask, so a touch on them has to be turned away
  // here.
  if (mTeaminfo[index]->ESWarshipStdid) return ShowToast(Localise("ID_Esports_SelectHasShip"));
  mChosen = mTeaminfo[index]->Role->RoleID;
  ReloadDatas();
}
void MatchRoomChoseMember::Give(const stESMember& member) {
  // The turn is sent along with the seat and the ship. If no turn is known, nothing is sent, but
  // the window closes all the same.
  if (const auto turn = Datas<EsportsBanPick>().GetLastEsportBPInfo())
    SendServerEsprotSelectShip(turn->BP_Turn, member.CampID, member.CampPos, mShip);
  HideUI();
}
void MatchRoomChoseMember::OnClickSure() {
  const auto member = Datas<EsportsRooms>().GetEsportRoomMemebr(mChosen);
  if (!member) return ShowToast(Localise("ID_Esports_SelectShipTips"));
  Give(*member);
}
void MatchRoomChoseMember::GiveToFirst() {
  // Runs when the dialog of OnClose is confirmed: the first in the list without a ship gets her.
  // The list is the one from the last ReloadDatas; if everyone in it has a ship, the window just
  // closes.
  const auto member = std::ranges::find_if(mTeaminfo, [](auto& one) { return one->ESWarshipStdid == 0; });
  member == mTeaminfo.end() ? HideUI() : Give(**member);
}
// Does not hide the window itself; that happens in GiveToFirst after the OK. The weak reference
// lets the condition turn false when the window no longer exists.
void MatchRoomChoseMember::OnClose() {
  ShowDialog(DialogData(Localise("ID_Esports_AutoSelectShip"), Localise("ID_OK"),
                        {this, &MatchRoomChoseMember::GiveToFirst}, Localise("ID_Cancel")),
             [self = Weak<MatchRoomChoseMember>(this)] { return self && self->IsVisible(); });
}

// Who wants the player's ship

MatchShipSwitchUILogic::MatchShipSwitchUILogic()
    : mChanges{this, &MatchShipSwitchUILogic::ReloadDatas, OnDelegateReciveEsportRoomUpdate} {}
void MatchShipSwitchUILogic::ReloadDatas() {
  // The shared list may also hold requests to other members, so it is narrowed to those addressed
  // to this player. Answer takes its index from this narrowed list.
  mAsks = Where(Datas<EsportsBanPick>().GetEsportsSwapShipList(),
                [](const Ref<Ask>& ask) { return IsSelf(ask->To_Member_Roleid); });
  if (mAsks.empty()) return Close();
  mItems.Fill(mAsks.size(), [&](MatchShipSwitchItem& cell, int i) {
    // The sender may have left the room; his name then stays empty.
    const auto member = Datas<EsportsRooms>().GetEsportRoomMemebr(mAsks[i]->From_Member_Roleid);
    StandsFor(*cell.GetGameObject(), mAsks[i]->From_Member_Roleid);
    cell.mDesc->text =
        Localise("ID_StdESportsLanguage_014", member ? ToText(member->Role->RoleName) : "",
                 LentShipName(mAsks[i]->From_Member_ESWarshipStdid), LentShipName(mAsks[i]->To_Member_ESWarshipStdid));
  });
}
void MatchShipSwitchUILogic::Answer(int index, bool isAgreed) {
  // Holds its own reference, because the delegate below leads back to ReloadDatas, which replaces
  // mAsks.
  const Ref<Ask> ask = mAsks[index];
  SendServerEsprotSwapWarshipAnswer(ask->From_Member_Roleid, ask->To_Member_Roleid, isAgreed);
  if (isAgreed) return;   // the exchange itself is told by the server
  Datas<EsportsBanPick>().RemoveEsportsSwapShip(ask);
  // Makes this window and the room draw themselves again, so the request and its red point
  // disappear at once.
  OnDelegateReciveEsportRoomUpdate();
}

// Out of the room

void MatchRoomQuitRoom::ReloadDatas() {
  const std::string self = Datas<Player>().RoleId();
  mQuitDesc->text =
      Localise(IsEsportRoomMaster(self)                                  ? "ID_Room_QuitTeam_Owner_Desc"
               : IsEsportsMemeberIndentify(self, ESIdentity_TeamCaptain) ? "ID_Room_QuitTeam_Captain_Desc"
                                                                         : "ID_Room_QuitTeam_Member_Desc");
}
void MatchRoomQuitRoom::OnClickOkButton() {
  HideUI();
  // The room may have ended while the question stood open; then there is nothing to leave.
  if (!MatchRoom()) return;
  // The last member deletes the room by its id, while anyone else just leaves it.
  IsEsportsRoomLastMember() ? SendServerEsportDelete(MatchRoom()->ES_Base->ESportsID) : SendServerEsportQuitRoom();
}
