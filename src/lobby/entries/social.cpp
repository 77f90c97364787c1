// Friends, chat and mail.
#include "core/switches.h"
#include "data/global/player/feature_ids.h"
#include "data/global/social/chat.h"
#include "data/global/social/friends.h"
#include "data/global/social/mail.h"
#include "messages/PROTO_SOCIAL_PRESENT.h"
#include "net/codec/handlers.h"
#include "ui/chat/NewSocialChatShowItem.h"
#include "ui/common/lobby_entries.h"
#include "ui/framework/screen.h"
using namespace FunctionPreviewHelper;

static void OnClickShowFriendUI() {
  using namespace PROTO_SOCIAL_PRESENT;
  for (const auto list : {CSM_PRESENT_LIST_GIVE_SEND, CSM_PRESENT_LIST_GIVE_RECV, CSM_PRESENT_LIST_BLAG_SEND,
                          CSM_PRESENT_LIST_BLAG_RECV, CSM_PRESENT_LIST_GIVE_RECV_LOG, CSM_PRESENT_LIST_ACTION_ROLE})
    Send(list);
  OpenByName("NewFriendUILogic");
}

static void OnClickChat() { OpenChatFrom(GameUtil::SocialChatFunction::Main); }
static bool HasOldChatNews() { return !gSwitches.IsUseNewChat && HasChatNews(); }   // the new one counts on its tabs

const LobbyEntry kEntries[]{
    {"FriendsButton", "ID_Friends_Friend", OnClickShowFriendUI, HaoYou, {.hasNews = HasFriendNews}},
    {"QuickChat", nullptr, OnClickChat, LiaoTian},
    {"ShowChatButton", nullptr, OnClickChat, LiaoTian, {.hasNews = HasOldChatNews}},
    {"ShowEmailButton", nullptr, "EmailUILogic", YouJian, {.hasNews = HasMailNews}},
};
