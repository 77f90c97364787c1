// Goes by the wire form: a text that was never set isn't written.
#include "tools/standin/servers/world/whole.h"

#include <set>

#include "engine/lang.h"
#include "net/codec/registry.h"
#include "net/codec/schema.h"

namespace standin {
// The client leaves these unset on purpose.
static bool MayBeMissing(const std::string& text) {
  static const std::set<std::string> kTexts{
      "PROTO_CLIENT_GLOBAL_ROOM.TCM_REFUSE_INVITE.InviterRoleName",
      "PROTO_WARSHIP.TCM_FIGHT_CAPACITY_WARSHIP_DETAIL.Param",
      "PROTO_NAVALPORT_OCEANCENTRE.TCM_PRODUCE.roleid",   // of a friend who may lend a ship
  };
  return kTexts.contains(text) || text.starts_with("PROTO_SOCIAL_GMDP_SHOP.TPayInfo.") ||
         text.starts_with("CHAT_SERVICE.ChatMessage.");   // the service says who speaks, and when
}

static void FindMissing(const Schema& schema, std::string_view record, List<std::string>& missing) {
  std::set<std::uint32_t> written;
  for (WireReader in(record); in.at != in.end;) {
    const std::uint32_t key = in.Key();
    written.insert(key);
    const auto field = std::ranges::find(schema.fields, key, &Field::key);
    if (field != schema.fields.end() && field->kind == Kind::Record)
      FindMissing(*field->record, in.Counted(), missing);
    else
      Skip(in, key, 1);
  }
  for (const Field& field : schema.fields) {
    const std::string text = Format("{0}.{1}", schema.name, field.name);
    if (field.kind == Kind::Text && field.rule == Rule::Required && !written.contains(field.key) && !MayBeMissing(text))
      missing.push_back(text);
  }
}

void TellMissingTexts(Command request, std::string_view body) {
  const CommandEntry* entry = FindCommand(Direction::ToServer, request);
  if (!entry || !entry->body) return;
  List<std::string> missing;
  Guard(entry->name, [&] { FindMissing(*entry->body, body, missing); });
  for (const std::string& text : missing) ReportFault(entry->name, text + " is required, and isn't set");
}
}
