// Friends, chat and mail.
#include "core/doors/chat.h"
#include "core/switches.h"
#include "data/global/social/chat.h"
#include "data/global/social/friends.h"
#include "data/global/social/mail.h"
#include "data/tables/feature_ids.h"
#include "handlers/social/presents.h"
#include "ui/chat/NewSocialChatShowItem.h"
#include "ui/common/lobby_entries.h"
#include "ui/framework/screen.h"
using namespace FunctionPreviewHelper;

// Connects the buttons for friends, chat and mail. The friends button first sends six requests
// about gifts and then opens its screen without waiting here for the answers; the chat buttons
// share one handler, and mail only names its screen.
static void OnClickShowFriendUI() {
  SendToServerGiftRewardList();
  SendToServerGiftRewardRecvList();
  SendToServerBlagRewardList();
  SendToServerBlagRewardRecvList();
  SendToServerGiftRewardRecvListLog();
  SendToServerGiftRewardSelfActionList();
  OpenByName("NewFriendUILogic");
}

static void OnClickChat() { OpenChatFrom(GameUtil::SocialChatFunction::Main); }
// The switch is read at each call, so a change of IsUseNewChat takes effect with the next
// question.
static bool HasNewsInChat() {
  return gSwitches.IsUseNewChat ? SocialChatSubSystem::HasUnreadWhispers() : HasChatNews();
}

// QuickChat and ShowChatButton do the same on a click, but only the second has a news check.
const LobbyEntry kEntries[]{
    {"FriendsButton", "ID_Friends_Friend", OnClickShowFriendUI, HaoYou, {.hasNews = HasFriendNews}},
    {"QuickChat", nullptr, OnClickChat, LiaoTian},
    {"ShowChatButton", nullptr, OnClickChat, LiaoTian, {.hasNews = HasNewsInChat}},
    {"ShowEmailButton", nullptr, "EmailUILogic", YouJian, {.hasNews = HasMailNews}},
};
