// Keeps the lines; bad words are masked on the way out.
#include "handlers/worldmap/country_chat.h"

#include "core/text/text_filter.h"
#include "data/global/social/chat.h"
#include "data/global/social/chat_blacklist.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "net/codec/handlers.h"
using namespace PROTO_SOCIAL_SLG_COUNTRY;

// Carries a country's chat both ways: incoming lines go to Datas<LobbyChat>(), outgoing ones
// through the word filter to the server. No notification is raised here.
inline namespace NetDataReceiver_SLG {
static void OnReciveSLGPolicyChat(const TSCM_COUNTRY_CHAT& msg) {
  // Lines from blacklisted roles are dropped before storing, so taking someone off the list later
  // doesn't bring them back.
  if (!CheckBlackList(msg.RoleId)) Datas<LobbyChat>().UpdateChatMessage(Ref<TSCM_COUNTRY_CHAT>(msg));
}
void SendToServerSLGCountryChat(const std::string& text) {
  Send(CSM_COUNTRY_CHAT, {.Text = TextContentFilter::Instance().Replace(text)});
}

const Handlers kCountryChat{{SCM_COUNTRY_CHAT, OnReciveSLGPolicyChat}};
}
