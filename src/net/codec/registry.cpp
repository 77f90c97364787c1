// Looks commands up in the tables that the build generates from schema/registry.txt.
#include "net/codec/registry.h"

#include <ranges>

#include "engine/lang/format.h"
#include "net/codec/codec.h"
#include "net/codec/schema.h"

// Joins the generated tables into two lists, one of commands and one of message schemas, each
// built when it is first asked for and kept from then on. Lookups by direction and command are
// binary searches in the sorted command list; names for logs, the check for answers and the
// decoding of bodies all rest on them.
extern const std::span<MessageTables (*const)()> kMessageTables;   // one for each generated source

static auto KeyOf(const CommandEntry* entry) { return std::pair(entry->direction, entry->command); }

static List<const CommandEntry*> SortedCommands() {
  List<const CommandEntry*> all;
  for (auto tables : kMessageTables)
    for (const CommandEntry& entry : tables().commands) all.push_back(&entry);
  // FindCommand searches by the same KeyOf; another order here would make it miss entries.
  std::ranges::sort(all, {}, KeyOf);
  return all;
}

std::span<const CommandEntry* const> AllCommands() {
  // The language lets one thread build a static local while others wait, so DecodeBody may come
  // here from any thread.
  static const List<const CommandEntry*> commands = SortedCommands();
  return commands;
}

static List<const Schema*> CollectMessages() {
  List<const Schema*> all;
  for (auto tables : kMessageTables) all.insert(all.end(), tables().messages.begin(), tables().messages.end());
  return all;
}

std::span<const Schema* const> AllMessages() {
  static const List<const Schema*> messages = CollectMessages();
  return messages;
}

const CommandEntry* FindCommand(Direction direction, Command command) {
  const auto all = AllCommands();
  // lower_bound stops at the first entry that isn't smaller, which may be a different command or
  // the end; hence the comparison below.
  const auto found = std::ranges::lower_bound(all, std::pair(direction, command), {}, KeyOf);
  return found != all.end() && KeyOf(*found) == std::pair(direction, command) ? *found : nullptr;
}

bool IsAnswerTo(Command request, Command message) {
  // None for an unknown request: then only messages whose names end in ERROR count as its answers.
  const CommandEntry* asked = FindCommand(Direction::ToServer, request);
  return (asked && std::ranges::count(asked->answers, message)) ||
         NameOf(Direction::FromServer, message).ends_with("ERROR");   // he may lack what another module keeps
}

std::string NameOf(Direction direction, Command command) {
  const CommandEntry* entry = FindCommand(direction, command);
  return Format("{0} {1} {2}", command.module, command.number, entry ? entry->name : "(unknown)");
}

AnyMessage DecodeBody(Direction direction, Command command, std::string_view bytes) {
  const CommandEntry* entry = FindCommand(direction, command);
  if (!entry || !entry->body) return {};
  std::shared_ptr<void> record = MakeMessage(*entry->body);
  // The record already has its owner, so it is freed when damaged bytes throw here.
  Decode(*entry->body, record.get(), bytes);
  return {*entry->body, std::move(record)};
}
