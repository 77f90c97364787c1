// A table of deeds: whom each fits, and what it does.
#include "social/chat/ChatOperationBoxUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/profile.h"
#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "core/switches.h"
#include "data/global/guild/guild.h"
#include "data/global/player/player.h"
#include "data/global/player/server_settings.h"
#include "data/global/records.h"
#include "data/global/social/chat.h"
#include "data/global/social/chat_blacklist.h"
#include "data/global/social/chat_partners.h"
#include "data/global/social/friends.h"
#include "data/tables/meta_data.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/written.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/layout.h"
#include "handlers/guild/guild.h"
#include "handlers/guild/guild_recruiting.h"
#include "handlers/player/role_queries.h"
#include "handlers/social/friends.h"
#include "handlers/social/social_friends.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_ROLE.h"
#include "social/chat/ChatReportUILogic.h"
#include "social/chat/SocialChatUILogic.h"
#include "social/friends/bonds/bonds.h"
#include "tables/StdGlobalVariables.h"
#include "ui/chat/chat_texts.h"
using Who = ChatClickItemData;

// Decides what can be done with a touched player and does it. Rows of kDeeds join a caption, a
// test and an action; ReloadDatas keeps the indices of the rows whose test passes, and a click
// finds its row again through that list. Tests and actions work on the ChatClickItemData copied in
// OnOpen and on the global data. Blocking, masking and reporting ask IsReallyHe whether role and
// account belong together, so OnOpen looks the role up early.
static bool IsFromHere(const Who& who) { return who.GroupID == 0; }
static void Ask(const std::string& question, Callback agreed) {
  ShowDialog(DialogData(question, Localise("ID_OK"), std::move(agreed), Localise("ID_Cancel")));
}
static std::string Named(const char* key, const Who& who) { return PutIn(Localise(key), {AsTyped(who.mRoleName)}); }

// Knowing him

static void LookAt(const Who& who) {
  ShowProfile(who.mRoleID, who.GroupID);
  Datas<LobbyFlags>().MemberInfoDetialState = 1;   // the chat comes back behind his page
}
static bool IsFriendElsewhere(const Who& who) { return Datas<Friends>().IsHasSocialFriend(who.mRoleID); }
// A private partner gets no such button. Of the others, one from this server passes at once, while
// one marked isFromAnywhere must also be a social friend.
static bool MayWhisper(const Who& who) {   // strangers elsewhere can't be reached
  return IsFromHere(who) && !who.isPartner && (!who.isFromAnywhere || IsFriendElsewhere(who));
}
static void Whisper(const Who& who) { OpenWhisperPanel(who.mRoleName, who.mRoleID, int(who.GroupID)); }
static void Befriend(const Who& who) {
  who.isFromAnywhere || who.isPartner ? SendToServerSocialFriendAdd(who.mRoleID) : SendToServerFriendAdd(who.mRoleID);
}

// Hearing no more of him. What he says of himself may name somebody else, who mustn't suffer for it: then only his
// account is blocked, on this device.

static bool IsReallyHe(const Who& who) {
  // An account that hasn't been looked up yet counts as no: value_or(false) leads to the milder
  // deed, so a role isn't blocked on an unproved claim.
  return who.mImId.empty() ||
         IsRoleOf(who.mRoleID, who.mImId).value_or(false);   // the lobby's own lines name no account
}
static void BlockAccount(const Who& who) { Datas<ChatBlacklists>().AddToChatBlacklist(who.mImId, who.mRoleName); }

static bool MayBlock(const Who& who) { return who.isFromAnywhere ? IsFriendElsewhere(who) : IsFromHere(who); }
static void BlockRole(const Who& who, int relation) {
  who.isFromAnywhere ? SendToServerAddSocialBlackList(who.mRoleID, 0) : SendToServerAddBlackList(who.mRoleID, relation);
}
// Asks once, or twice if a friendship would end. A relation other than 0 is one sign of it;
// isFromAnywhere is the other, because MayBlock lets such a player through only as a social
// friend. If a bond is found, the second question names it.
static void Block(const Who& who) {
  const auto known = Datas<Friends>().GetIsPlayerFriend(who.mRoleID);
  const int relation = known ? int(known->Data->relation_id) : 0;
  const bool endsFriendship = relation || who.isFromAnywhere;
  const Bond* bond = known ? FindBond(known->Companion) : nullptr;
  const std::string question =
      bond ? Localise("ID_Chat_BlockEndsBond", Localise(bond->name)) : Localise("ID_isconfirm_jion_blacklist");
  // Copies of who and relation are kept, since the box is hidden and may show another player
  // before the answer comes. IsReallyHe runs only on agreement, which gives the lookup begun in
  // OnOpen time to finish.
  const auto block = [who, relation] { IsReallyHe(who) ? BlockRole(who, relation) : BlockAccount(who); };
  Ask(Named("ID_ChatAddBlackListTip", who), [=] { endsFriendship ? Ask(question, block) : block(); });
}
static bool MayMask(const Who& who) {   // rules that don't say for how long know no such thing
  return FindMetaData<StdGlobalVariables>(Variable::MuteSeconds) && !Datas<Friends>().GetIsPlayerFriend(who.mRoleID);
}
static void Mask(const Who& who) {
  Ask(Named("ID_Chat_MaskMassageTips", who), [who] {
    if (!IsReallyHe(who)) return BlockAccount(who);
    // The same request that BlockRole sends with 0, here with a number of seconds.
    SendToServerAddSocialBlackList(who.mRoleID,
                                   std::uint32_t(GameUtil::GetStdGlobalVariablesInt(Variable::MuteSeconds)));
  });
}
static bool MayReport(const Who& who) { return IsFromHere(who) && !gSwitches.ChatReport.url.empty(); }
static void Report(const Who& who) {
  if (IsReallyHe(who))
    Open<ChatReportUILogic>(who);
  else
    ShowToast(Localise("ID_Chat_NotHisName"));
}

// The guild

static bool HasGuild(const Who& who) {   // his lines may not tell it
  // What the lobby told goes before his own line, even when it names no guild; the line counts
  // only while nothing is known of him.
  const auto known = ValueAt(Datas<Friends>().SocialOtherPlayerInfo, who.mRoleID);
  return known ? !known->FleetName.Get().empty() : !who.mFleetName.empty();
}
static bool MayInvite(const Who& who) {
  using namespace PROTO_CLIENT_FLEET;
  const Guild& guild = Datas<Guild>();
  // Invite reads GuildInfo without a test of its own, so this check must stay ahead of it.
  if (!guild.GuildInfo || !IsFromHere(who) || who.isFromAnywhere || who.mChannel == SocialChatChannel_ALL) return false;
  if (HasGuild(who)) return false;
  const int job = guild.GetGuildMemberJob(Datas<Player>().RoleId());
  return job == EFleetJob_Captain || job == EFleetJob_ViceCaptain;
}
static void Invite(const Who& who) {
  auto& invited = Datas<LobbyChat>().GuildChatInviteCount;
  // A role is invited once until the counts are cleared, which ChatWindow::ShowUI does.
  if (invited.Contains(who.mRoleID)) return ShowToast(Localise("ID_AlreadyInvitedThisPlayerTips"));
  const auto& guild = *Datas<Guild>().GuildInfo;
  const auto& player = *Datas<Player>().PlayerInfo;
  OnSendToServerGuildAskChatInvite(who.mRoleID);
  // The lobby's request has gone out already; this adds a chat message with him as its one target,
  // if his account is known. isEchoed = false keeps OnSent from filing it among the player's own
  // lines. The level is held at 0 or more, because -1 would turn into 4294967295 as an unsigned
  // number.
  if (!who.mImId.empty())
    SocialChatSubSystem::SendCoustomMessage(
        SocialChatChannel_SERVER, SocialChatType::FLEETINVATE,
        PROTO_CLIENT_FLEET::TSM_ASK_CHAT_INVITER{
            .FleetID = guild.fleetid,
            .FleetName = guild.name,
            .InviterID = player.Id,
            .InviterName = player.Name,
            .RoleName = player.Name,
            .vip_level = std::uint32_t(std::max(Datas<Player>().PlayerVIPLevel, 0))},
        {.targets = {who.mImId}, .isEchoed = false});
  const std::string news = PutIn(Localise("ID_InviteJoinGuildChat"), {player.Name, who.mRoleName});
  OnSendToServerGuildChat(WithoutNoMarks(news));
  invited[who.mRoleID] = 1;
}

// His place among the private talks

static HistoryChatMembers& Partners() { return Datas<HistoryChatMembers>(); }
// Who already stands first has nowhere to go. The list is tested for being empty before its first
// member is read.
static bool IsFurtherDown(const Who& who) {
  const auto& members = Partners().GetHistoryMembers();
  return who.isPartner && !members.empty() && members[0]->RoleId != who.mRoleID;
}
static void MoveUp(const Who& who) {
  Partners().AddHistory(who.mRoleID);
  GetUI<SocialChatUILogic>().TalkTo(who.mRoleID);
}
// Lines are filed by account and partners by role, so both keys are needed. Forgetting that the
// history was fetched matters too: otherwise FetchTalk would refuse to ask for it if he came back.
static void Remove(const Who& who) {
  Datas<MessageFeature>().RemoveMessageGroupByKey(std::uint32_t(SocialChatTagType::PRIVATE), who.mImId);
  Datas<MessageFeature>().RemoveHistoryQurried(who.mImId);
  Partners().RemoveHistory(who.mRoleID);
  GetUI<SocialChatUILogic>().ReloadPartners();
}

// The order of the rows is the order of the buttons. Lambdas here must capture nothing, or they
// wouldn't turn into plain function pointers.
static constexpr struct {
  const char* caption;
  bool (*fits)(const Who&);
  void (*act)(const Who&);
} kDeeds[] = {
    {"ID_Friends_UserInfo", [](const Who&) { return true; }, LookAt},
    {"ID_Friends_Chat", MayWhisper, Whisper},
    {"ID_Add_Friend", [](const Who& who) { return IsFromHere(who) && !Datas<Friends>().IsFriend(who.mRoleID); },
     Befriend},
    {"ID_InvitationGuildButton", MayInvite, Invite},
    {"ID_Chat_MoveTop", IsFurtherDown, MoveUp},
    {"ID_Chat_RemoveMember", [](const Who& who) { return who.isPartner; }, Remove},
    {"ID_Chat_MaskMessages", MayMask, Mask},
    {"ID_Friend_AddBlackList", MayBlock, Block},
    {"ID_BattleReport", MayReport, Report},
};

void ChatOperationBoxUILogic::OnOpen(const Any& param) {
  if (const auto* who = param.TryGet<ChatClickItemData>()) mItemData = *who;
  if (!mItemData.mImId.empty()) RoleInList(mItemData.mRoleID);   // known by the time that something is chosen
}
// mDeeds must be complete before the grid and the panel's height are made from it.
void ChatOperationBoxUILogic::ReloadDatas() {
  mDeeds.clear();
  for (std::size_t i = 0; i < std::size(kDeeds); ++i)
    if (kDeeds[i].fits(mItemData)) mDeeds.push_back(int(i));
  mRoleName->text = mItemData.mRoleName;
  // Two steps lead to the caption: with mDeeds {0, 2, 8}, the second button shows kDeeds[2], which
  // is ID_Add_Friend.
  mButtonGrid.Fill(mDeeds.size(), [&](Deed& cell, int i) { cell.mLabel->text = Localise(kDeeds[mDeeds[i]].caption); });
  SetPanelPosition();
}
void ChatOperationBoxUILogic::Deed::OnClick() {
  auto& box = Owner<ChatOperationBoxUILogic>();
  // The player is copied and the row found before the box is hidden, so the deed depends on
  // nothing that hiding or a later opening changes.
  const ChatClickItemData who = box.Who();
  const auto& deed = kDeeds[box.mDeeds[Index()]];
  box.HideUI();
  deed.act(who);
}

// Beside the face, but on the screen.
void ChatOperationBoxUILogic::SetPanelPosition() {
  constexpr float kHead = 62, kLowest = -350, kRight = 130;
  const auto grid = mButtonGrid.Object().Get<Grid>();
  // Three deeds in cells 50 high give 3 * 50 + 62 = 212.
  mBackgound->height = float(mDeeds.size()) * grid->cellHeight + kHead;
  // Without a touched object the box keeps its last place, though its height already fits.
  if (!mItemData.mUIobj) return;
  const glm::vec2 place = PlaceOnScreen(*mItemData.mUIobj) - PlaceOnScreen(*mRoot);
  mBox->position.x = place.x / ScreenScale(*mBox) + kRight;
  // The top is kept high enough for the whole height to end at -350. With a height of 212 the
  // limit is -138: a face at -200 puts the box at -138, one at 0 leaves it at 0.
  mBox->position.y = std::max(place.y / ScreenScale(*mBox), kLowest + mBackgound->height);
}
