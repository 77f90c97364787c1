// Shows each message of the server's own chat as it comes, unless the servers share another one.
#include "lobby/ChatLine.h"

#include "core/switches.h"
#include "data/global/matches/clan_war.h"
#include "engine/widgets/controls.h"
#include "lobby/chat_lines.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"

// Keeps one line of text, fed by broadcasts as they come and by the stored messages when the lobby
// is drawn again. Both ways end in Show, which hides the ground and turns the touch box off while
// the line is empty or covered.
void ChatLine::OnReceiveChatContent(const Any& message) {
  const bool isSystem = message.TryGet<Ref<PROTO_CHAT::TSM_SYSMSG>>();   // the shared chat has none of these
  if (gSwitches.IsUseNewChat && !isSystem) return;
  if (const auto line = ChatLineOf(message)) mLine->text = *line;
  const bool isHorn = message.TryGet<Ref<PROTO_FLEET_CLANWARS::TSM_CLANWARS_LABA>>(),
             isCall = message.TryGet<Ref<PROTO_SOCIAL_CASTSHIP::TSCM_CASTSHIP_SELF_CATE_SEEK>>();
  if (isHorn || isCall) Datas<ClanWar>().SetClanWarsLaba(nullptr);   // either is the latest horn
  Show();
}
void ChatLine::ReloadDatas() {
  if (gSwitches.IsUseNewChat) return ShowUI(GameUtil::SocialChatFunction::Main);
  const auto& lines = Datas<LobbyChat>().ComplexDataList;
  // The search runs from the back of the list and stops at the first message that yields text. A
  // line already shown ends it before it begins.
  for (auto line = lines.rbegin(); line != lines.rend() && mLine->text.empty(); ++line)
    mLine->text = ChatLineOf(*line).value_or("");
  if (const auto horn = Datas<ClanWar>().GetClanWarsLaba(); horn && mLine->text.empty()) OnReceiveChatContent(horn);
  Show();
}
void ChatLine::Show() {
  const bool isSeen = !mLine->text.empty() && !mIsCovered;
  mGround.SetActive(isSeen);
  GetGameObject()->Get<BoxCollider>()->SetEnabled(isSeen);
  mLine.SetActive(!mIsCovered);
}
void ChatLine::Cover(bool isCovered) {
  // The lobby calls this each frame, so only a change of state leads to a new drawing.
  if (std::exchange(mIsCovered, isCovered) != isCovered) Show();
}
