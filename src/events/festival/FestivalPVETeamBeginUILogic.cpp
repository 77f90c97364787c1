/*
 * Fills the survival battle's team page and turns its buttons into requests to the server.
 * ReloadDatas looks up the battle, then draws the texts, the prizes, the team buttons and the
 * invitations from the shared SocialTeam and FestivalPve data, while OnUpdate renews only the
 * waiting time. The handlers change none of that data themselves: what they bring about is seen
 * when a later message runs ReloadDatas again. It also sets mBattle, which the handlers for
 * entries and teams need, so it has to come first.
 */
#include "events/festival/FestivalPVETeamBeginUILogic.h"

#include "core/doors/dialogs.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/carnival/festival_pve.h"
#include "data/global/carnival/festival_rules.h"
#include "data/global/items/cost.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/global/social/social_team.h"
#include "engine/lang/localise.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_SOCIAL_TEAM_PVE.h"
#include "tables/StdFestivalPVE.h"
#include "tables/StdFestivalPVEDetail.h"
#include "tables/StdFestivalPVEReward.h"
#include "ui/cells/prizes.h"
#include "ui/chat/chat_cards.h"
#include "ui/common/help.h"
#include "ui/framework/touch.h"
using PROTO_SOCIAL_TEAM::ETeamType_PVE;

const TemplateOf<FestivalPVETeamBeginUILogic> kTemplate{"FestivalPVETeamBeginFrame"};

void FestivalPVETeamBeginUILogic::ReloadDatas() {
  mBattle = FestivalBattle(FestivalMode::Survival);
  const auto mode = FestivalRow(FestivalMode::Survival);
  // Without both rows the page stays as it was. ShowInvitations is then not reached either, and it
  // needs mBattle.
  if (!mBattle || !mode) return;
  const auto own = Datas<FestivalPve>().GetTeamSurvivalData();
  // The counts are keyed by the battle's LogicMapID, the same number that goes out when a team is
  // founded. A battle without an entry counts as 0 teams.
  const auto teams = ValueAt(Datas<SocialTeam>().SocialTeamPveSearchNum, std::uint32_t(mBattle->LogicMapID));
  mDesc->text = mode->Describe;
  mEntries->text = Localise("ID_FestivalPveTeam_CanEnterTimes", FestivalEntriesLeft(*mBattle));
  mRewardsLeft->text = Localise("ID_FestivalPveTeam_RewardTimes",
                                own && own->TeamSurvival ? own->TeamSurvival->TodayCanGetRewardNum : 0);
  mTeams->text = Localise("ID_FestivalPveTeam_CurTeamsCount", teams ? teams->TeamNum : 0);

  constexpr std::size_t kMost = 3;
  const auto prize = SurvivalPrize();
  auto items = prize ? ItemsIn(*prize, "RewardItem", "RewardNum") : List<CostItem>();
  // The smaller number is taken first because resize would otherwise add blank items: five prizes
  // become three, but two stay two.
  items.resize(std::min(items.size(), kMost));
  ShowPrizes(mAwards, items);
  ShowTeamButtons();
  ShowInvitations();
}
void FestivalPVETeamBeginUILogic::Award::Init() {   // a touch lists what longer battles bring
  NewSimpleItemBase::Init();
  mListsContents = false;
  // The callback sits on the cell's root and passes no item, so it makes no difference which prize
  // is touched.
  AddClickCallback(mRoot, {this, &Award::OnClickPrizes});
}
void FestivalPVETeamBeginUILogic::Award::OnClickPrizes() {
  OpenByName("FestivalPVERewardIntroduceUILogic", int(FestivalMode::Survival));
}

// The team

static bool IsSearching() {
  const auto& own = Datas<SocialTeam>().SocialMemberMatchInfo;
  return own && own->IsSearch;
}
// IsSearching comes first because it also proves that the match info is there before PVEId is read
// from it.
bool FestivalPVETeamBeginUILogic::IsSearchingHere() const {
  return IsSearching() && mBattle && int(Datas<SocialTeam>().SocialMemberMatchInfo->PVEId) == mBattle->LogicMapID;
}
void FestivalPVETeamBeginUILogic::ShowTeamButtons() {
  mFindTeam.SetText(Localise(IsSearching() ? "ID_SocialTeamPVECancelSearch" : "ID_FestivalPveTeam_btnFindTeam"));
  mCreateTeam.SetText(Localise(Datas<SocialTeam>().GetSocialETeamType() ? "ID_FestivalPveTeam_btnCreateTeam_JoinTeam"
                                                                        : "ID_FestivalPveTeam_btnCreateTeam"));
  // During a search the button is gone, so no team can be founded from here until the search ends.
  mCreateTeam.SetActive(!IsSearching());
  mSearchState.SetActive(IsSearching());
}
// The wait grows without any message from the server, so it can't be left to ReloadDatas. The
// difference is worked out even when nobody searches, but it is shown only for a search for this
// battle.
void FestivalPVETeamBeginUILogic::OnUpdate() {
  const auto waited = std::int64_t(GameTime() - Datas<SocialTeam>().SearchBegan);
  mSearchState->text =
      IsSearchingHere() ? Localise("ID_SocialPVEFindTeamWaitingTime", GameUtil::FormatTimerStringMinuteSecond(waited))
                        : "";
}
void FestivalPVETeamBeginUILogic::OnFindTeam() {
  // The same button stops a search that runs for this battle. Otherwise it leads to the choice of
  // a ship, provided there is neither a search nor a team. The search itself is sent from that
  // screen, so nothing goes out here yet.
  if (IsSearchingHere()) return SendToServerSocialTeamCreateSearchTeamCancel();
  if (!IsSearching() && !Datas<SocialTeam>().GetSocialETeamType())
    OpenByName("FestivalPVETeamSelectShipUILogic", mBattle->LogicMapID);
}
void FestivalPVETeamBeginUILogic::OnCreateTeam() {
  // Three cases: a PVE team opens its own page, type 0 means no team and founds one, and a team of
  // another type does nothing. The type is read once, so both tests see the same value.
  const int type = Datas<SocialTeam>().GetSocialETeamType();
  if (type == ETeamType_PVE) OpenByName("SocialPveTeamUILogic");
  if (!type) SendToServerSocialTeamPVECreate(std::uint32_t(mBattle->LogicMapID));
}

void FestivalPVETeamBeginUILogic::ShowInvitations() {
  constexpr std::size_t kMost = 30;
  const auto calls = Datas<SocialTeam>().GetSocialPveInviteInfoList(std::uint32_t(mBattle->LogicMapID));
  mInvitations.Fill(std::min(calls.size(), kMost), [&](Invitation& row, int i) {
    // The row keeps its own reference to the invitation. A touch then joins the team that the row
    // shows, without looking into the list again by position.
    row.mData = calls[std::size_t(i)];
    const auto& role = *row.mData->Role;
    const auto& team = *row.mData->Chat_TeamInfo;
    const auto call = NewChatHelpUtil::SocialTeamInviteItemContent({.TeamType = std::uint32_t(team.Team_Type),
                                                                    .TeamMode = team.Team_Mode,
                                                                    .PveID = team.PVEID,
                                                                    .MemberCount = team.Member_Count});
    // Rows 0, 2 and 4 get a full background and rows 1 and 3 a faint one, which tells neighbours
    // apart.
    row.mGround->SetAlpha(i % 2 ? 0.1f : 1);
    row.mText->text = Format("[00ffdc]{0}[-]:[EEAA4E]【{1}】[-][c8dcf0]{2}[-]", Localise("ID_Chat_TeamInvite"),
                             ToText(role.SvrName), ToText(role.RoleName));
    // With no text for the battle the label stays blank, so that numbers such as 2/3 don't stand
    // there alone.
    row.mBattle->text = call.text.empty() ? "" : Format("{0} {1}/{2}", call.text, call.members, call.most);
  });
}
void FestivalPVETeamBeginUILogic::Invitation::OnClick() {
  const auto& team = *mData->Chat_TeamInfo;
  // The battle's id goes along only for a PVE team; other types send 0.
  SendToServerSocialTeamEnter(team.TeamID, team.Team_Type == ETeamType_PVE ? team.PVEID : 0);
}

// Entries

void FestivalPVETeamBeginUILogic::OnHelp() {
  if (const auto mode = FestivalRow(FestivalMode::Survival))
    ShowHelp(ToText(mode->instanceDes) + "\n\n" + ToText(mode->BossDes), Localise("ID_FestivalPveSingleSkillDesTitle"));
}
void FestivalPVETeamBeginUILogic::OnAddTimes() {
  // Only the OK button has a callback, so cancelling sends nothing. The price comes from the
  // battle's row.
  ShowDialog(DialogData(Localise("ID_FestivalPveTeam_CurrencyBuyTimes", mBattle->CurrencyNum,
                                 GameUtil::GetCurrencyText(mBattle->CurrencyType)),
                        Localise("ID_OK"), {this, &FestivalPVETeamBeginUILogic::BuyEntry}, Localise("ID_Cancel")));
}
// Runs after the player's answer, so the mode's row is looked up afresh. The request carries the
// ID of the mode, not the LogicMapID that the team requests use, and buys one entry for each
// confirmation.
void FestivalPVETeamBeginUILogic::BuyEntry() {
  if (const auto mode = FestivalRow(FestivalMode::Survival))
    SendServerSpringFestivalPVEBuyJoinNum(std::uint32_t(mode->ID), 1);
}
