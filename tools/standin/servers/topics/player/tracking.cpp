// Who follows the player from outside: a regional publisher, and the maker of his phone, who may wake him later.
#include "messages/PROTO_MARK_TOKEN.h"
#include "tools/standin/servers/topics/player/platform.h"

namespace standin::tracking {
static std::string Count(Room& anyone, WebAsk& ask) {
  anyone.State<Platform>().calls.push_back("tracked " + ask.word("event"));
  return "{}";
}
static std::string ResetBadge(Room& anyone, WebAsk&) {
  anyone.State<Platform>().calls.push_back("badge");
  return "{}";
}
static std::string Recommend(Room&, WebAsk&) {
  return R"({"status":"1","name":"Harbour Lights","message":"A quiet game about lighthouses."})";
}
const WebAnswers kPublisher{{"/trk/rest.php", Count}, {"/reset_badge.php", ResetBadge}, {"/prompt.php", Recommend}};

static void KeepToken(Room& room, const PROTO_MARK_TOKEN::TCM_MARK_TOKEN_UPLOAD& upload) {
  room.State<Platform>().calls.push_back("push " + ToText(upload.mark));
}
const Answers kTokens{{PROTO_MARK_TOKEN::CM_MARK_TOKEN_UPLOAD, KeepToken}};
}
