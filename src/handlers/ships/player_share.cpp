// Opens what others show, and files their links with the chat.
#include "handlers/ships/player_share.h"

#include "core/doors/chat.h"
#include "core/doors/crew.h"
#include "core/doors/ships.h"
#include "core/doors/toasts.h"
#include "data/global/player/player.h"
#include "data/global/social/chat.h"
#include "data/global/social/chat_blacklist.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_PLAYERSHARE.h"
#include "messages/PROTO_ROLE.h"
#include "net/codec/handlers.h"
using namespace PROTO_PLAYERSHARE;

// Opens shared ships and commanders when their data arrives, and passes chat links to the chat's
// data. A link that carries the player's own RoleID is also posted to the server channel. The Send
// functions ask for a share, for a look at one, or report what came of a picture.
inline namespace NetDataReceiver_Depot {
static void ReceiveHandleShareData(const TSM_PLAYERSHARE_SHAREDATA& msg) {
  // A ShareType other than these two is ignored without a message.
  if (msg.ShareType == E_ShareType_Warship) return ShowSharedShip(msg);
  if (msg.ShareType == E_ShareType_Member) ShowSharedCommander(msg);
}
static void ReceiveHandleChatLink(const TSM_PLAYERSHARE_CHATLINK& msg) {
  // This comes before the update, so a link from a blocked role never reaches the chat's data.
  if (CheckBlackList(msg.RoleID)) return;
  Datas<LobbyChat>().UpdateChatMessage(Ref<TSM_PLAYERSHARE_CHATLINK>(msg));
  // Links of other players end here. Without this check each client that receives a link would
  // post it again under its own player.
  if (ToText(msg.RoleID) != Datas<Player>().RoleId()) return;
  SocialChatSubSystem::SendCoustomMessage(SocialChatChannel_SERVER, SocialChatType::SHARE, msg, {.isSilent = true});
  ShowToast(Localise("ID_Facebook_ShareNum"), Positive);
}
static void ReceiveHandleShareError(const TSM_PLAYERSHARE_FEEDBACK& msg) { ShowErrorMsg(msg.error); }

void SendToServerOneKeyShare(int type, std::uint32_t id) {
  // Only a commander's share names the player. For a ship, or while PlayerInfo isn't there yet,
  // `he` is null, and RoleID and RoleName go out empty.
  const auto he = type == E_ShareType_Member ? Datas<Player>().PlayerInfo : nullptr;
  Send(CM_PLAYERSHARE_KEYSHARE, {.ShareType = std::uint32_t(type),
                                 .RoleID = he ? ToText(he->Id) : "",
                                 .RoleName = he ? ToText(he->Name) : "",
                                 .UID = id,
                                 .Text = ""});
}
void SendToServerViewShare(const std::string& share) { Send(CM_PLAYERSHARE_VIEWSHARE, {.shareid = share}); }
void SendToServerShareSNS(int network, int outcome) {
  Send(CM_PLAYERSHARE_SNS, {.sns_id = ESNS_ID(network), .sns_state = ESNS_STATE(outcome)});
}

const Handlers kPlayerShare{
    {SM_PLAYERSHARE_SHAREDATA, ReceiveHandleShareData},
    {SM_PLAYERSHARE_CHATLINK, ReceiveHandleChatLink},
    {SM_PLAYERSHARE_FEEDBACK, ReceiveHandleShareError},
};
}
