// The team's first round that runs says when it begins.
#include "match/seasons/PeaksFleetEsportsReadyUILogic.h"

#include "core/doors/dialogs.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/esports/season.h"
#include "data/global/records.h"
#include "data/global/social/chat_messages.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "ui/common/help.h"
#include "ui/framework/touch.h"
using namespace PROTO_SOCIAL_ESPORTS;

static const TemplateOf<PeaksFleetEsportsReadyUILogic> kTemplate{"PeaksFleetEsportReadyFrame"};
static const TemplateOf<PeaksFleetsSwitchCaptainUILogic> kRequests{"PeaksFleetFrameSub/PeaksFleetCaptainSwitchPanel"};
static EsportsSeason& Own() { return Datas<EsportsSeason>(); }
// Empty until the server has sent the fleet's info, so callers test it before reading.
static Ref<TSCM_ESPORT_FLEET_INFO> Team() { return Own().EsportFleetInfo; }

// Draws the chat from what is at hand, then asks the server for the team. The answer reaches the
// screen through mChanges, which runs ReloadDatas.
void PeaksFleetEsportsReadyUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mChat->UpdateChatData();
  SendGetFleetEsportsInfo();
}
// Copes with a team that is not there yet: no waiting members, a score of 0 and ten empty seats.
void PeaksFleetEsportsReadyUILogic::ReloadDatas() {
  mFleetMembers.Fill(Team() ? Team()->Roles.size() : 0);
  mScore->text = ToText(Team() ? Team()->Score : 0);
  ShowSeats();
  ShowButtons();
}
// Reads Team() without a test. That holds because ReloadDatas asks for rows only when there is a
// team, and for no more than it has Roles.
void PeaksFleetEsportsReadyUILogic::ShowMember(EsportsFleetMemberItem& row, int index) {
  const stRole& role = *Team()->Roles[index];
  row.mName->text = role.RoleName;
  row.mState->text = Localise(role.IsOnline ? "ID_MemberOnline" : "ID_MemberNotOnline");
  row.mState->color = role.IsOnline ? Colour4{0.39f, 0.85f, 0.55f, 1} : Colour4{0.5f, 0.5f, 0.5f, 1};
  // Every second row gets a background, beginning with index 1.
  row.mBG.SetActive(index % 2 == 1);
}
// All ten seats are drawn, however many are taken. With three members, seats 0 to 2 show them and
// 3 to 9 show the empty sign.
void PeaksFleetEsportsReadyUILogic::ShowSeats() {
  constexpr std::size_t kSeats = 10;
  mSeats.Fill(kSeats, [](EsprotsFleetTeamMemberItem& seat, int i) {
    const auto member = Team() && i < int(Team()->Members.size()) ? Team()->Members[i] : nullptr;
    seat.mMemberObj.SetActive(bool(member));
    seat.mNotMemeber.SetActive(!member);
    // An empty seat has no member to read from, so its labels are left alone.
    if (!member) return;
    seat.mName->text = member->Role->RoleName;
    seat.mReady->text = Localise(member->IsReady ? "ID_Tw2Ready" : "ID_Tw2NotReady");
    seat.mReady->color = member->IsReady ? Colour4{0.39f, 0.85f, 0.55f, 1} : Colour4{0.49f, 0.58f, 0.66f, 1};
    seat.mCpatain.SetActive(member->IsCaptain);
  });
}
// Someone outside the team sees only the button to join. A member can leave, and sees one button
// of each pair: ready or not ready, ask for the lead or view the requests. A captain who is ready
// thus gets leave, not ready and the requests.
void PeaksFleetEsportsReadyUILogic::ShowButtons() {
  const auto self = Own().GetMineEsportsFleetMemberInfo();
  mJoinTeamBtn.SetActive(!self);
  mLeaveTeamBtn.SetActive(bool(self));
  mReadyBtn.SetActive(self && !self->IsReady);
  mUnReadyBtn.SetActive(self && self->IsReady);
  mChangeCaptionBtn.SetActive(self && !self->IsCaptain);
  mShowCaptionListBtn.SetActive(self && self->IsCaptain);
  mNews.SetActive(!Own().EsportFleetApplyInfo.empty());
}
void PeaksFleetEsportsReadyUILogic::OnUpdate() {
  const auto round = Team() ? FindBy(Team()->Rounds, &stRound::IsRun, true) : nullptr;
  // The start is made signed before the subtraction, so a round that has already begun gives a
  // negative difference instead of a huge one. Without a running round the dashes are shown.
  mLeftTime->text =
      round ? GameUtil::FormatTimerStringClock1(std::int64_t(round->StartTime) - CurServerTime()) : "--:--";
}
void PeaksFleetEsportsReadyUILogic::ClickHelp() { ShowHelp("ID_PeaksCombat_Help"); }
void PeaksFleetEsportsReadyUILogic::OnMatchNull(std::uint32_t won, std::uint32_t all) {
  ShowDialog(DialogData(Localise("ID_FleetEsport_MatchResultDesc", won, all), Localise("ID_OK"), {}, "", {},
                        Localise("ID_FleetEsport_MatchResultTitle")));
}

// The talk of the fleet's team stands in the e-sports room of the chat service.
constexpr int kTalk = 14;   // its group
List<Chat::Line> EsportsFleetChatUILogic::Lines() { return TalkOf(kTalk); }
bool EsportsFleetChatUILogic::Say(const std::string& text) {
  return SocialChatSubSystem::SendTextMessage(SocialChatChannel_ESPORT, text, {.typeTag = "1"});
}

// Closes itself when no request is left or the player no longer leads the team. This runs on each
// change of the team's info, so the screen also goes away when the lead is lost while it is open.
void PeaksFleetsSwitchCaptainUILogic::ReloadDatas() {
  const auto& asks = Own().EsportFleetApplyInfo;
  const auto self = Own().GetMineEsportsFleetMemberInfo();
  if (asks.empty() || !self || !self->IsCaptain) return Close();
  mItems.Fill(asks.size(), [&](FleetPeaksSwitchItem& cell, int i) {
    StandsFor(*cell.GetGameObject(), asks[i]->RoleID);
    cell.mDesc->text = Localise("ID_StdFleetEsports_SwitchCaptain", ToText(asks[i]->RoleName));
  });
}
void PeaksFleetsSwitchCaptainUILogic::Answer(int index, bool isAgreed) {   // an answered request is done with
  // The id is copied, because RemoveBy takes the entry out of the list before the id is sent.
  const std::string role = Own().EsportFleetApplyInfo[index]->RoleID;
  RemoveBy(Own().EsportFleetApplyInfo, &stRole::RoleID, role);
  // Only a yes is sent to the server; a refusal just drops the request from the local list.
  if (isAgreed) SendGetFleetEsportsApplyTeamCaptainAgree(role);
  // Raised by hand to redraw the listeners: this list shrinks, or closes after the last answer,
  // and the red point on the team's screen is set anew.
  OnDelegateReceiveEpsortsFleetInfo();
}
