// Shows the guild as the store has it, and leads to what its officers do.
#include "guild/home/GuildHomeUILogic.h"

#include "core/doors/dialogs.h"
#include "core/text/dates.h"
#include "data/global/guild/clan_war_cup.h"
#include "data/global/guild/guild.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/player/servers.h"
#include "data/global/records.h"
#include "data/tables/item_ids.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/tween.h"
#include "guild/GuildDialog.h"
#include "guild/GuildMainUILogic.h"
#include "guild/home/GuildRenameUILogic.h"
#include "guild/home/GuildUpdateNoticeUILogic.h"
#include "guild/log/GuildDynamicUILogic.h"
#include "guild/members/GuildApprovalUILogic.h"
#include "guild/powers/GuildAuthorityUILogic.h"
#include "guild/recruiting/MemberInvitationUILogic.h"
#include "guild/stores/GuildStrogeUILogic.h"
#include "handlers/guild/guild_recruiting.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CW_CUP.h"
#include "tables/StdFleetRedPack.h"
using namespace PROTO_CLIENT_FLEET;

// Shows the state of the guild and turns clicks into dialogs or other windows. The page keeps no
// guild data of its own: ShowUI sends the requests, and when news comes the listeners call
// ReloadDatas, RefreshWars or ChooseWarOrCup, which read the Datas stores afresh. OnUpdate keeps
// the countdowns running and flips the ranking panel on a timer. The tab is registered with
// HasNews, which holds while a package can be received or requests are waiting.
static bool HasNews() { return Datas<Guild>().IsHasGuildRedPackCanRecive() || HasGuildRequests(); }
const TemplateOf<GuildHomeUILogic> kTemplate{"GuildFrameSub/HomePanel"};
const TabOf<GuildMainUILogic> kTab{T_Home_ID, "HomeTab", "ID_Guild_Home", typeid(GuildHomeUILogic), HasNews};

constexpr double kFlipTime = 3;                                             // seconds between the rankings
constexpr std::uint32_t kSilver = ItemId::Gold, kGold = ItemId::Diamonds;   // as fleets call them

void GuildHomeUILogic::ShowUI(const Any& param) {
  mIsSeasonRank = false;
  // Counted from this showing, so the ranking by score stands for its full three seconds first.
  mFlipsAt = gClock.seconds + kFlipTime;
  // Both are asked for at once, because the panel flips between them without asking again.
  for (const RankType type : {RankType_Score, RankType_CurSeason}) OnSendToServerGuildRank(type);
  OnSendServerFleetRedPackageInfo();
  OnSendServerFleetPermission();
  SendToServerClanWarsInfo();
  SendServerCwcubInfoSimple();
  SendServerCwcupRank();
  TabPage::ShowUI(param);
  // Chosen from what is known now; when the cup info requested above arrives, mCups chooses again.
  ChooseWarOrCup();
}

static std::string InStore(std::uint32_t item) {
  const auto held = Datas<Guild>().GetGuildShareItem(item);
  return GameUtil::SpiltMoney(held ? std::int64_t(held->llCount) : 0);
}
void GuildHomeUILogic::ReloadDatas() {
  // The store's amounts are set before the check for GuildInfo, so they are shown even while that
  // is missing.
  mGoldValue->text = InStore(kGold);
  mSilverCoinValue->text = InStore(kSilver);
  const auto guild = Datas<Guild>().GuildInfo;
  // ShowMembers dereferences GuildInfo without a check of its own and counts on this return.
  if (!guild) return;
  mArms->path = "Gui/Icons/Fleet/arms:" + ToText(guild->name);
  mGuildName->text = guild->name;
  mEstablishTime->text = guild->create_time ? ToText(LocalTime(guild->create_time), "yyyy/MM/dd") : "";
  mNotice->text = guild->notice;
  mDeclaration->text = guild->manifesto;
  mLevelValue->text = ToText(guild->level);
  // With max_exp at 0 there is no level left to reach, so a text replaces numbers such as
  // 300/1000.
  mExpValue->text =
      guild->max_exp > 0 ? Format("{0}/{1}", guild->exp, guild->max_exp) : Localise("ID_GuildScience_MaxLevel");
  mExp->Show(guild->exp, guild->max_exp);
  ShowMembers();
  ShowButtons();
  SetRank();
  // The kinds count from 1 and the slots from 0, so Active goes to slot 0, as it does in
  // OnPackageOpened.
  for (const int kind : {int(Active), int(Reacharge)}) mPackages[kind - 1]->Show(kind);
}
void GuildHomeUILogic::ShowMembers() {
  const Guild& guild = Datas<Guild>();
  const TSM_FLEET_INFO& info = *guild.GuildInfo;
  // If no member has the job, the label keeps what it had.
  if (const auto captain = FindBy(info.member, &TMember::job, EFleetJob_Captain))
    mCaptainNameValue->text = captain->name;
  mNumberValue->text = Format("{0}/{1}", guild.GuildMemberCount(), info.max_member);
  mPreparatoryMembers.SetActive(info.max_member_ready != 0);
  mPreparatoryMembersValue->text = Format("{0}/{1}", guild.GuildMemberCount(EFleetJob_ready), info.max_member_ready);
}
void GuildHomeUILogic::ShowButtons() {
  const Guild& guild = Datas<Guild>();
  const int job = guild.GetGuildMemberJob(Datas<Player>().RoleId());
  // A lower number is a higher job here, so a new job numbered below EFleetJob_ViceCaptain would
  // get the officers' buttons too.
  const bool isCaptain = job == EFleetJob_Captain, isOfficer = job <= EFleetJob_ViceCaptain;
  const bool knowsThem = Datas<Servers>().GetCurClientVersion() > 0;   // the first servers can do neither of the two
  // A captain can't quit here, and nobody else can dissolve the guild.
  mQuitButton.SetActive(!isCaptain);
  mDissolveButton.SetActive(isCaptain && knowsThem);
  for (const Click* button : {&mNoticeButton, &mDeclarationButton, &mApproveButton}) button->SetActive(isOfficer);
  mRenameButton.SetActive(knowsThem);
  mAuthorityButton.SetActive(guild.GetState("PermissionButton"));
  mMemberInvitationButton.SetActive(guild.GetState("Approval"));
  mApproveRedPoint.SetActive(HasGuildRequests());
  // Comes last, so that the grid is laid out after the buttons have been switched on or off.
  mDeeds->Reposition();
}

// Two rankings share a panel: it shuts, and opens with the other one.

void GuildHomeUILogic::SetRank() {
  const auto rank = ValueAt(Datas<Guild>().GuildRank, mIsSeasonRank ? RankType_CurSeason : RankType_Score);
  mRankBackground->spriteName = mIsSeasonRank ? "战队排名_5" : "战队排名_4";
  mRankSprite->spriteName = mIsSeasonRank ? "战队_赛季排名" : "战队_积分排名";
  mRankLabel->text = Localise(mIsSeasonRank ? "ID_GuildRank_SeasonRanking" : "ID_GuildRank_Standings");
  mIntegralLabel->text = Localise(mIsSeasonRank ? "ID_Rank_SeasonIntergral" : "ID_Rank_TotalIntergral");
  if (!rank) return;
  // The two special results are looked at first; the place is shown only when neither applies.
  mRankValue->text = rank->result == EResult_NotJoinRank ? Localise("ID_Rank_NotListed")
                     : rank->result == EResult_NotOpen   ? Localise("ID_CurSeason_DidNotOpen")
                                                         : ToText(rank->fleet_score_rank);
  mIntegralValue->text = GameUtil::SpiltMoney(std::int64_t(rank->score));
}
// The panel narrows to nothing in 0.3 s, changes its ranking while it can't be seen, and opens in
// another 0.3 s. These 0.6 s must stay below kFlipTime, or two flips would overlap.
Routine GuildHomeUILogic::FlipRank() {
  constexpr float kHalf = 0.3f;
  TweenScale::Begin(*mRankPenel, kHalf, {0, 1, 1});
  co_await Seconds(kHalf);
  // Changed only at the half, so a ReloadDatas during the shutting still fills in the old ranking.
  mIsSeasonRank = !mIsSeasonRank;
  SetRank();
  TweenScale::Begin(*mRankPenel, kHalf, glm::vec3(1));
}
void GuildHomeUILogic::OnUpdate() {
  mDynamicRedPoint.SetActive(Datas<Guild>().HasNewDynamic);   // the log may be read right now
  mWar->ShowTimeLeft();
  mCup->ShowTimeLeft();
  if (gClock.seconds < mFlipsAt) return;
  // Reckoned from now and not from the time that was due, so a long pause brings one flip instead
  // of a burst to catch up.
  mFlipsAt = gClock.seconds + kFlipTime;
  FlipRank();
}

// The war for areas and the cup share a place too; the player turns from one to the other.

void GuildHomeUILogic::ShowWarOrCup(bool isCup) {
  mWar.SetActive(!isCup);
  mCup.SetActive(isCup);
  // Each panel's switch leads to the other one. The handlers are assigned, not added, so calling
  // this again doesn't pile them up.
  mWar->onSwitch = [this] { ShowWarOrCup(true); };
  mCup->onSwitch = [this] { ShowWarOrCup(false); };
  RefreshWars();
}
void GuildHomeUILogic::RefreshWars() {
  // Both panels are refreshed, the hidden one too, so that it is up to date when the player turns
  // to it.
  mWar->RefreshTerritorialInfo();
  mCup->RefreshTerritorialInfo();
  const auto cup = Datas<ClanWarCup>().CwCupRank;
  mCubMatchBuff.SetActive(cup && cup->rank == 1);
}

// News

void GuildHomeUILogic::RefreshUI(ERefreshUI, const Any& detail) {
  const auto guild = Datas<Guild>().GuildInfo;
  // Must come before ReloadDatas. ShowGain sets the bar's goal, and the Show in ReloadDatas then
  // finds the same goal and leaves the run alone; the other way round the bar would jump there and
  // ShowGain would do nothing.
  if (guild && detail) mExp->ShowGain(guild->exp, guild->max_exp);
  ReloadDatas();
}
void GuildHomeUILogic::OnReceiveGuildLevelUp() { mExp->ShowLevelUp(); }
void GuildHomeUILogic::OnPackageOpened(const TSM_FLEET_REDPACKAGE& package) {
  // Done first because it calls Show on both packages, and ShowOpened is to come after that.
  ReloadDatas();
  const auto row = GetMetaData<StdFleetRedPack>(package.redpackageID);
  // A package without a table row only gets the reload; a row of another type than Active goes to
  // the second slot.
  if (row) mPackages[row->TaskType == Active ? 0 : 1]->ShowOpened();
}

// Buttons

void GuildHomeUILogic::OnClickQuitButton() {
  const auto config = Datas<Guild>().GuildBaseConfig;
  // Without a config the text is filled with the defaults of TSM_BASE_CONFIG.
  const TSM_BASE_CONFIG rules = config ? *config : TSM_BASE_CONFIG();
  // The request to quit is sent by the OK handler alone, so opening this dialog changes nothing
  // yet.
  AskInGuild(DialogData(
      Localise("ID_Guild_QuitTip", rules.Same_Fleet_Join_Interval_Hour, rules.Many_Days_Leave_Day,
               rules.Max_Many_Days_Leave_Time),
      Localise("ID_OK"), [] { OnSendToServerGuildQuit(); }, Localise("ID_Cancel")));
}
void GuildHomeUILogic::OnClickDissolveButton() {
  ShowCountDownDialog(DialogData(
      Localise("ID_Guild_DissolveTips", Datas<Guild>().GuildInfo ? Datas<Guild>().GuildInfo->member.size() : 0),
      Localise("ID_OK"), [] { OnSendToServerGuildDisband(); }, Localise("ID_Cancel")));
}
// One window serves both the notice and the manifesto; the number passed says which is edited.
void GuildHomeUILogic::OnClickNoticeButton() { Open<GuildUpdateNoticeUILogic>(int(ENoticeType_Notice)); }
void GuildHomeUILogic::OnClickDeclarationButton() { Open<GuildUpdateNoticeUILogic>(int(ENoticeType_Manifesto)); }
void GuildHomeUILogic::OnClickRenameButton() { Open<GuildRenameUILogic>(); }
void GuildHomeUILogic::OnClickApproveButton() { Open<GuildApprovalUILogic>(); }
void GuildHomeUILogic::OnClickDynamicButton() { Open<GuildDynamicUILogic>(); }
void GuildHomeUILogic::OnClickStorgeButton() { Open<GuildStrogeUILogic>(); }
void GuildHomeUILogic::OnClickAuthorityButton() { Open<GuildAuthorityUILogic>(); }
void GuildHomeUILogic::OnClickMemberInvitationButton() {
  Open<MemberInvitationUILogic>(int(MemberInvitationUILogic::Invite));
}
