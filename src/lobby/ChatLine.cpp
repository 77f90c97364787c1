// Puts who spoke before what was said.
#include "lobby/ChatLine.h"

#include "data/global/social/chat.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_SOCIAL_TEAM.h"

static std::string PublicLine(const PROTO_CHAT::TSM_CHAT& chat) {
  switch (chat.Type) {
    case 1: return Format("[9f52d0]{0}:[-] {1}", Localise("ID_Chat_Private", chat.RoleName), chat.Text);
    case 2: return Format("[9f52d0]{0}:[-] {1}", Localise("ID_Chat_Private_Self", chat.RoleName), chat.Text);
    case 6: return Format("[9f52d0]{0}:[-] {1}", Localise("ID_Email_System"), chat.Text);
    default: return Localise("ID_Chat_WorldContent", chat.RoleName, chat.Text);
  }
}

static std::string LineOf(const Any& message) {   // empty: nothing to show here
  if (const auto* chat = message.TryGet<Ref<PROTO_CHAT::TSM_CHAT>>()) return PublicLine(**chat);
  if (const auto* chat = message.TryGet<Ref<PROTO_CLIENT_TEAM::TSM_CHAT>>())
    return Localise("ID_Chat_TeamContent", (*chat)->Name, (*chat)->Chat_Text);
  if (const auto* chat = message.TryGet<Ref<PROTO_CLIENT_FLEET::TSM_CHAT>>())
    return Localise("ID_Chat_GuildContent", (*chat)->Name, (*chat)->Chat_Text);
  if (const auto* chat = message.TryGet<Ref<PROTO_SOCIAL_TEAM::TSCM_TEAM_CHAT>>())
    return Localise("ID_Chat_TeamContent", (*chat)->Chat_Role->RoleName, (*chat)->Chat_Text);
  return "";
}

void ChatLine::ReloadDatas() {
  const auto& lines = Datas<LobbyChat>().ComplexDataList;
  for (auto line = lines.rbegin(); line != lines.rend(); ++line)
    if (mLine->text = LineOf(*line); !mLine->text.empty()) break;
  mGround.SetActive(!mLine->text.empty() && !mIsCovered);
  mLine.SetActive(!mIsCovered);
}

void ChatLine::Cover(bool isCovered) {
  if (std::exchange(mIsCovered, isCovered) != isCovered) ReloadDatas();
}
