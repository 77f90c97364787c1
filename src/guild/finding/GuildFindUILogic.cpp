// Lists guilds, and sends the player's application.
#include "guild/finding/GuildFindUILogic.h"

#include <ranges>

#include "core/doors/toasts.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/role_names.h"
#include "data/global/guild/guild.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "guild/finding/GuildCreateUILogic.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_COMMON.h"
#include "ui/framework/touch.h"
using namespace PROTO_CLIENT_FLEET;

// Fills a page with guilds from three separate lists: recommendations, the ranking and the result
// of a search. ShowUI and scrolling go through Ask, which requests the next page; an answer is
// added to its list by OnReceiveGuildListResult and drawn by ReloadDatas only if that list is on
// show. Ranking pages and searches come back as the same message, so mAsked holds the order of the
// requests and must be kept in step with what is sent. Invitations are put on top of the
// recommendations.
const TemplateOf<GuildFindUILogic> kTemplate{"GuildFrameSub/FindGuild"};

constexpr int kPage = 20;

GuildFindUILogic::GuildFindUILogic() = default;
GuildFindUILogic::~GuildFindUILogic() = default;

void GuildFindUILogic::OnOpen(const Any&) {
  // With empty lists Ask starts again from place 1, and with mAsked cleared nothing from an
  // earlier opening counts as awaited.
  for (GuildList& list : mLists) list = {};
  mAsked.clear();
  mStatus = Recommend;
  mIsFiltered = false;
  mFindInput->SetQuietly("");
  mFindInput->defaultText = Localise("ID_Guild_FindDefaultInput");
}
void GuildFindUILogic::ShowUI(const Any& param) {
  TabPage::ShowUI(param);
  // The ranking is asked for as well, though the recommendations come first, so that it is there
  // when the player switches or when no guild is recommended.
  Ask(ALL);
  Ask(Recommend);
}

// Asking and hearing

void GuildFindUILogic::Ask(E_UIShowStatus which) {
  GuildList& list = mLists[which];
  // A search has no further pages, and a list waits for its answer before it asks again, so
  // scrolling can't request the same page twice.
  if (which == Find || list.isAsked || list.isWhole) return;
  list.isAsked = true;
  if (which == ALL) {
    mAsked.push_back(ALL);
    // With 40 guilds held this asks from place 41. The recommendations go on from the last guild's
    // ranking instead, so one ranked 75 leads to 76.
    OnSendToServerGuildAskRankList(int(list.guilds.size()) + 1, kPage);
  } else
    OnSendToServerGuildASKRecommendFleet(list.guilds.empty() ? 1 : int(list.guilds.back()->ranking) + 1, kPage);
}
void GuildFindUILogic::AskForMore(int) { Ask(mStatus); }

void GuildFindUILogic::OnReceiveGuildFindResult(const TSM_FIND_FLEET_RESULT& answer) {
  const E_UIShowStatus which = mAsked.empty() ? ALL : mAsked.front();
  if (!mAsked.empty()) mAsked.erase(mAsked.begin());
  // Returning before mStatus changes leaves the list that was on show as it is.
  if (which == Find && answer.find_result.empty()) return ShowErrorMsg(PROTO_ERROR::eError_Fleet_Not_Find_Fleet);
  if (which == Find) {
    // Add merges into what is there, so without this the guilds of an earlier search would stay in
    // the result.
    mLists[Find] = {};
    mStatus = Find;
  }
  if (which == ALL && answer.svr_fleet_count) mFriendNumber->text = ToText(answer.svr_fleet_count);
  OnReceiveGuildListResult(which, answer.find_result);
}
void GuildFindUILogic::OnRefused(std::uint32_t error) {
  if (error == PROTO_ERROR::eError_Fleet_Not_Find_Fleet) {
    // The refused search need not be the first in mAsked: a ranking page may still be due before
    // it, and has to keep its entry.
    if (const auto search = std::ranges::find(mAsked, Find); search != mAsked.end()) mAsked.erase(search);
    return;
  }
  std::erase(mAsked, ALL);   // it may have been a page: the list can be pulled on
  for (GuildList& list : mLists) list.isAsked = false;
}
void GuildFindUILogic::OnReceiveGuildRecommendResult(const TSM_FLEET_RECOMMEND_RESULT& answer) {
  OnReceiveGuildListResult(Recommend, answer.recommend);
  // This looks at the whole list, not at the page: an empty later page leaves him with the
  // recommendations he has.
  if (mStatus == Recommend && mLists[Recommend].guilds.empty()) UIShowStatusChange(ALL);   // nobody wants him
}
void GuildFindUILogic::OnReceiveGuildListResult(E_UIShowStatus which, const List<Ref<TBaseInfoShow>>& page) {
  const std::size_t before = mRows.size();
  const int added = mLists[which].Add(page);
  if (which != mStatus) return;
  ReloadDatas();
  // Say 20 new guilds arrive and none has is_auto_apply: the rows stay as they were, so the next
  // page is asked for at once. A page without new guilds stops this, since the ranking would ask
  // from the same place again.
  if (mIsFiltered && added > 0 && mRows.size() == before) Ask(which);   // none of that page was to be shown
}

// What is shown

void GuildFindUILogic::UIShowStatusChange(E_UIShowStatus status) {
  mStatus = status;
  mGuilds.Restart();
  ReloadDatas();
}
// Those that want him, the last one first: as they stand in the list, or as far as their invitations tell.
static List<Ref<TBaseInfoShow>> InvitingGuilds(const List<Ref<TBaseInfoShow>>& listed) {
  List<Ref<TBaseInfoShow>> guilds;
  const auto invitations = Datas<GuildInvitations>().FleetRecruitInviteList;
  if (!invitations) return guilds;
  for (const auto& guild : std::views::reverse(invitations->FleetList)) {
    const auto known = FindBy(listed, &TBaseInfoShow::fleet_id, guild->Fleetid);
    const auto captain = RoleInList(guild->CaptainSID);
    // The listed entry is preferred because it has more to show, such as limits and ranking. The
    // captain's name stays empty until his role data is known; its arrival reloads the page.
    guilds.push_back(known ? known
                           : TBaseInfoShow{.fleet_id = guild->Fleetid,
                                           .name = guild->Name,
                                           .level = guild->Level,
                                           .captain_name = captain ? captain->Name : Text(),
                                           .team_num = guild->FleetMemberCnt});
  }
  return guilds;
}
void GuildFindUILogic::ReloadDatas() {
  const bool isRecommend = mStatus == Recommend;
  const auto listed = mIsFiltered ? Shown().WhoTakeEverybody() : Shown().guilds;
  // Invitations pass by the filter: a guild missing from the filtered list still gets a row, made
  // from its invitation.
  mRows = isRecommend ? InvitingGuilds(listed) : List<Ref<TBaseInfoShow>>();
  mInviting = int(mRows.size());
  mFindCreateButton->normalSprite = mInviting ? "secondary" : "primary";   // what comes next is golden
  // Invitations stored as A, B over a list of B, C give the rows B, A, C with mInviting 2; B isn't
  // put in twice.
  for (const auto& guild : listed)
    if (!FindBy(mRows, &TBaseInfoShow::fleet_id, guild->fleet_id)) mRows.push_back(guild);
  mFindRecommendButton.SetText(Localise(isRecommend ? "ID_Guild_AllFleet" : "ID_Guild_Recommend"));
  mFiltrateSprite.SetActive(mIsFiltered);
  mFriendNumber.SetActive(mStatus == ALL);
  mFriendNumberIcon.SetActive(mStatus == ALL);
  mAcceptsInvites.SetActive(Datas<GuildInvitations>().GetFleetRecruitInviteIsAccept());
  mGuilds.Fill(mRows.size());
}
void GuildFindUILogic::ShowGuild(FindGuildItem& cell, int row) {
  constexpr int kBest = 3;   // recommendations
  if (row >= int(mRows.size())) return;
  // With 2 invitations, rows 0 and 1 invite, and rows 2 to 4 are the top picks.
  const bool isInviting = row < mInviting, isBest = mStatus == Recommend && row < mInviting + kBest;
  cell.ReloadDatas(*mRows[row], isInviting, isInviting ? "ID_Guild_InvitesYou" : isBest ? "ID_Guild_TopPick" : "");
}
void GuildFindUILogic::FindGuildItem::ReloadDatas(const TBaseInfoShow& guild, bool isInviting,
                                                  const std::string& praise) {
  const bool isFamous = guild.ranking >= 1 && guild.ranking <= 3, isRecommended = !praise.empty();
  mGuildId = guild.fleet_id;
  StandsFor(*mRoot, Format("{0} {1}", mGuildId, isInviting));
  mIsInviting = isInviting;
  mArms->path = "Gui/Icons/Fleet/arms:" + ToText(guild.name);
  // Without praise, place 2 gets picture 2 and no number, and place 7 gets picture 4 and a 7. With
  // praise it is picture 4 and the praise, whatever the place.
  mRankBg->spriteName = Format("战队排名2_{0}", isFamous && !isRecommended ? guild.ranking : 4);
  mRankNumber->text = isRecommended ? Localise(praise) : isFamous ? "" : ToText(guild.ranking);
  mGuildName->text = guild.name;
  mLevel->text = ToText(guild.level);
  mCapaion->text = guild.captain_name;
  mDeclaration->text = guild.manifesto;
  mApplyButton.SetText(Localise(isInviting ? "ID_jianduizhaomu016" : "ID_Guild_ApplyBtnText"));
  // Only the topmost invitation is primary; ReloadDatas of the page makes the create button
  // secondary in that case.
  mApplyButton->normalSprite = isInviting && Index() == 0 ? "primary" : "secondary";
  const bool isKnown = guild.max_num;   // more than an invitation tells
  mNumber->text = isKnown ? Format("{0}/{1}", guild.team_num, guild.max_num) : ToText(guild.team_num);
  mCondition->text = !isKnown ? ""
                              : Localise("ID_Guild_JoinLimit", guild.join_limit) + "\n" +
                                    Format("{0} {1}", Localise("ID_Recharge_Privilege"), guild.join_vip_limit);
}
void GuildFindUILogic::FindGuildItem::OnClickApply() {
  mIsInviting ? OnSendServerFleetRecruitMemberAgree(mGuildId) : OnSendToServerApplyJoinGuild(mGuildId);
}

// Buttons

void GuildFindUILogic::OnSubmit() { mFindInput->SetQuietly(NameManager::Cut(mFindInput->Value())); }
void GuildFindUILogic::OnClickFindButton() {
  constexpr int kSearch = 24;   // of StdUiSound
  UISoundPlayer::PlayUISound(kSearch);
  const std::string name(Trim(mFindInput->Value()));
  if (name.empty()) return ShowToast(Localise("ID_Guild_FindDefaultInput"));
  // Noted together with the sending: without this entry the answer would be taken for a page of
  // the ranking.
  mAsked.push_back(Find);
  OnSendToServerGuildFind(name);
}
void GuildFindUILogic::OnClickFindCreateButton() { Open<GuildCreateUILogic>(); }
void GuildFindUILogic::OnClickFindRecommendButton() {
  mIsFiltered = false;
  // A search result isn't Recommend, so from there the button leads to the recommendations.
  UIShowStatusChange(mStatus == Recommend ? ALL : Recommend);
}
void GuildFindUILogic::OnClickFiltrate() {
  mIsFiltered = !mIsFiltered;
  UIShowStatusChange(mStatus);
}
// Asks for the opposite of the tick on show; the tick itself moves only when ReloadDatas reads the
// store again.
void GuildFindUILogic::OnClickAcceptInvite() { OnSendServerFleetRecruitChooseAccept(!mAcceptsInvites.IsActive()); }
