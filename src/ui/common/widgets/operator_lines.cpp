// Reads no more of XML than these lists need: elements and their attributes.
#include "ui/common/widgets/operator_lines.h"

#include <nlohmann/json.hpp>

#include "core/doors/chat.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/stages/where.h"
#include "engine/lang/json.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ARENA_CHAT.h"
#include "messages/PROTO_CHAT.h"
#include "net/codec/handlers.h"

namespace {
// Sends a typed line as chat and hands the next chat text received to a callback; apart from that,
// it finds command lists in XML by plain text search. One listener, made at the first send, hears
// both lobby and battle chat. It holds a single callback, so a new send replaces one that still
// waits.
struct ReplyListener : Tracked {
  ReplyListener() {
    OnReceiveChatContent += {this, &ReplyListener::OnChat};
    GameManager::RegisteMsgFunc({this, &ReplyListener::OnBattleChat}, MsgType_Arena, MsgCmd_BattleChat);
  }
  void OnChat(const PROTO_CHAT::TSM_CHAT& chat) { Tell(chat.Text); }
  void OnBattleChat(const Any& chat) {
    if (const auto* line = chat.TryGet<Ref<PROTO_ARENA_CHAT::TSM_CHAT>>()) Tell((*line)->Text);
  }
  void Tell(const std::string& text) {
    // Taken out before the call, so a callback runs once at most and may itself send a line with a
    // new callback.
    if (const auto told = std::exchange(replied, {})) told(text);
  }
  std::function<void(const std::string&)> replied;
};
}

void SendOperatorLine(const std::string& line, std::function<void(const std::string&)> replied) {
  static ReplyListener listener;
  listener.replied = std::move(replied);
  if (IsInLobby()) Send(PROTO_CHAT::CM_CHAT_PUBLIC, {.Text = line});   // the same one again is no advert
  if (IsInBattle())
    Send(PROTO_ARENA_CHAT::CM_CHAT,
         {.Type = PROTO_ARENA_CHAT::emChatChannel_Camp, .Text = JsonText(nlohmann::json{{"Msg", line}})});
}

static std::string Attribute(const std::string& element, const std::string& name) {
  // The space in front keeps Name from being found inside a longer name; the caller has turned
  // line breaks into spaces for this.
  const std::size_t start = element.find(" " + name + "=\"");
  if (start == element.npos) return "";
  std::string value = element.substr(start + name.size() + 3);
  // Without a closing quote find gives npos, and the smaller size keeps all the rest.
  value.resize(std::min(value.find('"'), value.size()));
  // The ampersand comes last, so that one written &amp;lt; ends as &lt; and isn't decoded twice.
  for (const auto& [written, letter] :
       {std::pair("&lt;", "<"), {"&gt;", ">"}, {"&quot;", "\""}, {"&apos;", "'"}, {"&amp;", "&"}})
    value = Replace(value, written, letter);
  return value;
}

List<CommandSet> ReadCommandSets(const std::string& xml) {
  List<CommandSet> sets;
  if (xml.find("<config") == xml.npos) return sets;
  for (std::size_t at = xml.find("<CmdSet"); at != xml.npos; at = xml.find("<CmdSet", at + 1)) {
    const std::string element = Replace(xml.substr(at, xml.find('>', at) - at), "\n", " ");
    // A missing or empty Desc drops the set; a missing Name leaves it with an empty name.
    if (const std::string desc = Attribute(element, "Desc"); !desc.empty())
      sets.push_back({Attribute(element, "Name"), Split(desc, " ")});
  }
  return sets;
}
