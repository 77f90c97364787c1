// The partner is a role: his account comes with it, from the lobby's server.
#include "social/chat/SocialPrivateChatUILogic.h"

#include "core/lookups/player_names.h"
#include "core/text/durations.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/social/chat_blacklist.h"
#include "data/global/social/friends.h"
#include "engine/lang/localise.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_FRIEND.h"
#include "social/chat/ChatWindow.h"
#include "social/chat/chat_service.h"
#include "ui/chat/chat_texts.h"
using namespace SocialChatSubSystem;

// Shows the list of private partners, with presence and unread counts, and the talk with the
// chosen one. The choice is kept as a role in mCurTalkRole; ReceiverId turns it into the account
// by which lines, history and unread marks are found. ReloadDatas settles the choice, then fills
// the talk, then the list. Incoming messages and news of partners refresh only what they touch
// where that is enough, so that the reader keeps his place.
static HistoryChatMembers& Partners() { return Datas<HistoryChatMembers>(); }

// Partners without role data get it from what the friends' data already holds; the rest are asked
// for together in one query.
void SocialPrivateChatUILogic::ShowUI(const Any& param) {
  List<std::string> unknown;
  for (const auto& member : Partners().GetHistoryMembers()) {
    if (member->RoleInfo) continue;
    if (const auto known = ValueAt(Datas<Friends>().SocialOtherPlayerInfo, member->RoleId))
      Partners().SetRole(known);
    else
      unknown.push_back(member->RoleId);
  }
  if (!unknown.empty()) SendToServerQueryRoleInfoBat(unknown);
  // Only a fresh opening forgets the reading place. Showing the screen again while it is visible
  // leaves the talk where it was, so the test has to come before Screen::ShowUI.
  if (!IsVisible()) mLines->Leave();
  Screen::ShowUI(param);
}
void SocialPrivateChatUILogic::ReloadDatas() {
  const auto& members = Partners().GetHistoryMembers();
  // The choice survives as long as its role is among the partners. Otherwise the first partner
  // takes its place, or nobody if there are none.
  if (!Partners().GetHistoryMemebr(mCurTalkRole)) mCurTalkRole = members.empty() ? "" : members[0]->RoleId;
  RefSocialChatContent();   // which reads it
  RefSocialChatMembers();
}
// While the screen is hidden, this only remembers the role.
void SocialPrivateChatUILogic::Choose(const std::string& role) {
  mCurTalkRole = role;
  if (IsVisible()) ReloadDatas();
}
std::string SocialPrivateChatUILogic::ReceiverId() const {
  const auto partner = Partners().GetHistoryMemebr(mCurTalkRole);
  return partner ? partner->ImId : "";
}

// Partners

namespace {
struct Presence {
  std::string text;
  Colour4 light;
};
}
constexpr Colour4 kHere{0.39f, 0.85f, 0.55f, 1}, kFighting{1, 0.42f, 0.33f, 1}, kAway{0.49f, 0.58f, 0.66f, 0.6f};
// Works with one number: -1 for a role that is no friend, 0 for one who is online, else the time
// he left. A friend whose Flag is missing is looked up among the social friends instead.
static Presence PresenceOf(const std::string& role) {
  const Friends& friends = Datas<Friends>();
  static constexpr const char* kFights[] = {"", "ID_Friends_FightingStatus_Match", "ID_Friends_FightingStatus_Prepare",
                                            "ID_Friends_FightingStatus_Fighting"};
  std::int64_t left = -1;
  if (const auto known = friends.GetIsPlayerFriend(role); known && known->Flag) {
    left = known->Flag->offline_time;
    // Fight states 1 to 3 index the table and count only for somebody online; 0 and unknown values
    // fall through to the plain online text.
    if (const int fight = int(known->Flag->fight_flag); !left && fight >= 1 && fight <= 3)
      return {Localise(kFights[fight]), kFighting};
  } else if (const auto other = friends.GetSocialFriendData(role); other && other->SocialFriendInfo)
    left = friends.SocialFriendIsOnline(role) ? 0 : other->SocialFriendInfo->Logout;
  if (left < 0) return {Localise("ID_ChatStrangerMember"), kAway};
  if (!left) return {Localise("ID_Friends_IsOnline"), kHere};
  // At least 1, so a leaving time that seems to be now or ahead still gives a sensible text.
  const std::int64_t ago = std::max<std::int64_t>(GameUtil::OffineTime(left), 1);
  if (GameUtil::TimerMoreThanOneMonth(ago)) return {Localise("ID_TerritorialWarMemberOffline"), kAway};
  return {GameUtil::FormatTimerString(ago) + Localise("ID_Friends_Time"), kAway};
}

static List<Ref<HistoryMember>> FriendsNotTalkedTo() {
  using PROTO_COMMON::TRoleInfo;
  List<Ref<HistoryMember>> others;
  // Whoever is a partner already is left out, since his row comes from the partners' list.
  const auto add = [&](const Ref<TRoleInfo>& role, int server) {
    if (!Partners().GetHistoryMemebr(role->ID))
      others.push_back(HistoryMember{.RoleId = role->ID, .GroupId = server, .RoleInfo = role});
  };
  const Friends& friends = Datas<Friends>();
  // These entries carry only id, name and head, and server 0; the social friends below bring their
  // whole role data and their server.
  for (const auto& item : friends.GetFriendList(PROTO_FRIEND::E_RELATION_TYPE_FRIEND))
    add(TRoleInfo{.ID = item->Data->role_id, .Name = item->Data->name, .HeadIcon = item->Data->head_icon}, 0);
  for (const auto& item : friends.GetSocialFriendRelationList(PROTO_SOCIAL_FRIEND::ERELATION_TYPE_Friend))
    if (!friends.GetIsPlayerFriend(item->SocialFriendInfo->ID))
      add(item->SocialFriendInfo, int(item->SocialFriendInfo->SvrID));
  return others;
}

void SocialPrivateChatUILogic::RefSocialChatMembers() {
  // The grid's rows index mPeople, both in ShowMember and on a click, so the list has to be
  // complete before Fill.
  mPeople = Partners().GetHistoryMembers();
  for (const auto& other : FriendsNotTalkedTo()) mPeople.push_back(other);
  mMembers.Fill(mPeople.size());
}
void SocialPrivateChatUILogic::ShowMember(SocialChatMember& cell, int row) {
  const HistoryMember& member = *mPeople[row];
  const Presence presence = PresenceOf(member.RoleId);
  // Until the role data comes, the row shows dots and head 1.
  cell.mName->text = member.RoleInfo ? ToText(member.RoleInfo->Name) : "…";
  cell.mHead->path = GameUtil::SmallHeadIcon(member.RoleInfo ? int(member.RoleInfo->HeadIcon) : 1);
  cell.mText->text = presence.text;
  cell.mState->color = presence.light;
  cell.mSelected.SetActive(member.RoleId == mCurTalkRole);
  // Unread lines are counted by account, so a partner whose account isn't known yet shows none. A
  // count of 99 is written out; 100 becomes "99+".
  const int unread = member.ImId.empty() ? 0 : UnreadOf(member.ImId);
  cell.mRedPoint.SetActive(unread > 0);
  cell.mCount->text = unread > 99 ? "99+" : ToText(unread);
}
void SocialPrivateChatUILogic::Begin(const HistoryMember& who) {
  const std::string role = who.RoleId;   // it may go with the list
  // A friend from the lower part of the list becomes a partner first, because ReloadDatas drops a
  // choice that isn't among the partners. His details are then asked for.
  if (!Partners().GetHistoryMemebr(role)) {
    Partners().AddHistory(role, who.GroupId);
    GetSocialOtherPlayerInfo(role, true);
  }
  Choose(role);
}

// The talk

void SocialPrivateChatUILogic::ShowPartner() {
  const auto partner = Partners().GetHistoryMemebr(mCurTalkRole);
  mNobody.SetActive(!partner);
  mOther.SetActive(partner && partner->RoleInfo);
  mTitle->text = partner && partner->RoleInfo ? ToText(partner->RoleInfo->Name) : "";
  mState->text = partner ? PresenceOf(mCurTalkRole).text : "";
}
void SocialPrivateChatUILogic::OnPartners() {   // the talk stays where it is read, unless it can only begin now
  // A new partner begins with ReceiverId and mAccount both empty, and only the title and list are
  // renewed. When his account arrives the two differ, and the whole talk is loaded.
  if (mCurTalkRole.empty() || ReceiverId() != mAccount) return ReloadDatas();
  ShowPartner();
  RefSocialChatMembers();
}
void SocialPrivateChatUILogic::RefSocialChatContent() {
  const std::string account = ReceiverId();
  mAccount = account;
  ShowPartner();
  FetchHistoryWith(account);
  MarkRead(std::uint32_t(SocialChatTagType::PRIVATE), account);
  // This filter has to agree with the test in OnMessageRecive, or a line would appear on arrival
  // and vanish at the next reload, or the other way round.
  mShown =
      Where(Datas<MessageFeature>().GetMessageGroup(std::uint32_t(SocialChatTagType::PRIVATE)).GetListBykey(account),
            [](const auto& message) { return !IsSilenced(*message) && message->ChatType() == SocialChatType::COMMON; });
  // The account names the talk: filling the same one again keeps a reader who is further up in his
  // place. The function reads mShown by row, so that list and the number of lines must grow
  // together.
  mLines->Fill(account, int(mShown.size()), [this](int i) {
    ChatRow row = RowOf(*mShown[i], false);
    row.time = TimeBetween(i ? &*mShown[i - 1] : nullptr, *mShown[i]);
    row.name = row.rank = "";
    row.speaker.reset();   // there are only two
    return row;
  });
}
void SocialPrivateChatUILogic::OnMessageRecive(const Ref<MessageAdapter>& message) {
  if (message->Channel() != SocialChatChannel_PRIVATE) return;
  const std::string account = ReceiverId();
  // The account must not be empty: with nobody chosen, no message may count as part of the talk
  // shown.
  const bool isHere = !account.empty() && message->TalkId() == account &&
                      message->ChatType() == SocialChatType::COMMON && !IsSilenced(*message);
  if (isHere && message->Message->IsOffline)
    RefSocialChatContent();   // it belongs further up
  else if (isHere && !mShown.Contains(message)) {
    // The line belongs to the open talk, so it is marked as read before the list below draws its
    // red points.
    MarkRead(std::uint32_t(SocialChatTagType::PRIVATE), account);
    mShown.push_back(message);
    mLines->Add(message->IsOwn());
  }
  // Done for lines of other talks too, whose unread counts have changed.
  RefSocialChatMembers();
}
void SocialPrivateChatUILogic::OnMsgHistory(const Any& talk) {
  // History of another talk, or a message that carries no account, changes nothing here.
  if (const auto id = talk.TryGet<std::string>(); id && *id == ReceiverId()) RefSocialChatContent();
}

// Looking for somebody

void SocialPrivateChatUILogic::ClickSearch() {
  if (!mSearchInput->Value().empty()) SendFindSimpleRoleInfoByName(mSearchInput->Value());
}
void SocialPrivateChatUILogic::OnReciveFriendFind(const PROTO_COMMON::TSM_SIMP_ROLE_INFO& found) {
  mSearchInput->Set("");
  // The person found has to be a partner before Choose, for the same reason as in Begin.
  Partners().AddHistory(found.ID);
  GetSocialOtherPlayerInfo(found.ID, true);
  Choose(found.ID);
}

void SocialPrivateChatUILogic::ClickDetials() {
  const auto partner = Partners().GetHistoryMemebr(mCurTalkRole);
  if (!partner || !partner->RoleInfo) return;
  const PROTO_COMMON::TRoleInfo& role = *partner->RoleInfo;
  // The box gets a server number only for a partner from elsewhere: with the player on server 12,
  // a partner on 7 gives 7 and one on 12 gives 0.
  const auto& player = Datas<Player>().PlayerInfo;
  OnFaceTouched({.mRoleID = partner->RoleId,
                 .mRoleName = role.Name,
                 .mFleetName = role.FleetName,
                 .mImId = partner->ImId,
                 .mVip = role.VipLevel,
                 .mLevel = role.Level,
                 .GroupID = player && role.SvrID != player->SvrID ? role.SvrID : 0,
                 .mChannel = SocialChatChannel_PRIVATE,
                 .isPartner = true,
                 .mUIobj = mOther});
}
