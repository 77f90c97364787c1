/*
 * Puts the names inside encoded messages into the reader's language, working on the bytes without
 * decoding whole messages. Pairs written "Chinese|English" come from the makers that MadeNames
 * registers and from scenario texts through LearnNamesIn, and lie in one table that is filled from
 * the makers at its first use. WithNamesIn finds the schema of a command, asks HoldsNames whether
 * there is anything to do, and lets WithNamesSaid rebuild the records on the way to a name.
 */
#include "tools/standin/servers/world/made_names.h"

#include <map>

#include "net/codec/given_names.h"
#include "net/codec/schema.h"

namespace standin {
namespace {
struct Names {
  // The index is the bool `english` of SaidIn: said[1] leads from Chinese to English, said[0]
  // back. Of "白浪|Whitecap", said[1] gets 白浪 as its key and said[0] gets Whitecap. A name that is
  // known already keeps its first partner, as emplace replaces nothing.
  std::map<std::string, std::string, std::less<>> said[2];   // in English, in Chinese: by the other one
  void Add(const std::string& both) {
    const std::size_t bar = both.find('|');
    if (bar == both.npos) return;
    said[0].emplace(both.substr(bar + 1), both.substr(0, bar));
    said[1].emplace(both.substr(0, bar), both.substr(bar + 1));
  }
};
}
// A static inside a function, because MadeNames objects of other files may be constructed before
// this file's own globals.
static List<List<std::string> (*)()>& Makers() {
  static List<List<std::string> (*)()> makers;
  return makers;
}
// The makers are asked once, at the first call. One that registers later isn't heard any more,
// while LearnNamesIn can add pairs at any time.
static Names& Known() {
  static Names names = [] {
    Names all;
    for (const auto maker : Makers())
      for (const std::string& both : maker()) all.Add(both);
    return all;
  }();
  return names;
}
MadeNames::MadeNames(List<std::string> (*all)()) { Makers().push_back(all); }

void LearnNamesIn(const std::string& text) {
  for (std::size_t start = 0; (start = text.find("$(", start)) != text.npos;) {
    const std::size_t end = text.find(')', start);
    if (end == text.npos) return;
    Known().Add(text.substr(start + 2, end - start - 2));
    start = end;
  }
}

// Some are numbered, too.
static std::string SaidIn(bool english, std::string_view name) {
  // Where the number at the end begins: 8 for "Whitecap12". The whole name is tried first, for
  // names that end in a digit themselves; then the part before the number, which is put back
  // behind the translation. An unknown name comes back unchanged.
  const std::size_t end = name.find_last_not_of("0123456789") + 1;
  const auto& said = Known().said[english];
  for (const std::size_t length : {name.size(), end})
    if (const auto found = said.find(name.substr(0, length)); found != said.end())
      return found->second + std::string(name.substr(length));
  return std::string(name);
}

std::string InOtherLanguage(std::string_view name) {
  const std::string english = SaidIn(true, name);
  return english == name ? SaidIn(false, name) : english;
}

static auto& RecordsInTexts() {
  static std::map<const Schema*, std::string (*)(std::string_view record, const SayName& say)> all;
  return all;
}
NamesWithin::NamesWithin(const Schema& schema, std::string (*withNames)(std::string_view, const SayName&)) {
  RecordsInTexts()[&schema] = withNames;
}

// Whether there are any to look for. Records may hold their like.
static bool HoldsNames(const Schema& schema) {
  static std::map<const Schema*, bool> known;
  if (RecordsInTexts().contains(&schema)) return true;
  if (const auto found = known.find(&schema); found != known.end()) return found->second;
  // Noted before the fields are looked at, so that a record that holds its own kind finds an
  // answer here instead of recursing without end.
  known[&schema] = false;
  for (const Field& field : schema.fields)
    if (field.kind == Kind::Record ? HoldsNames(*field.record) : field.kind == Kind::Text && IsGivenName(schema, field))
      return known[&schema] = true;
  return false;
}

// The length goes first, seven bits to a byte and the lowest first, with 128 added while more
// follow: 300 becomes 172, 2.
static void WriteCounted(std::string& out, std::string_view bytes) {
  std::size_t rest = bytes.size();
  for (; rest >= 128; rest /= 128) out += char(rest % 128 + 128);
  out += char(rest);
  out += bytes;
}
std::string WithNamesSaid(const Schema& schema, std::string_view body, const SayName& say) {
  if (const auto inTexts = RecordsInTexts().find(&schema); inTexts != RecordsInTexts().end())
    return inTexts->second(body, say);
  std::string out;
  for (WireReader in(body); in.at != in.end;) {
    // The key is copied as it came, but the length is written anew, since a translated name is
    // rarely as long. The records around it change their length too, so they are rebuilt from the
    // inside out.
    const char* const start = in.at;
    const std::uint32_t key = in.Key();
    const char* const behindKey = in.at;
    const auto field = std::ranges::find(schema.fields, key, &Field::key);
    const bool isRecord = field != schema.fields.end() && field->kind == Kind::Record,
               isName = field != schema.fields.end() && field->kind == Kind::Text && IsGivenName(schema, *field);
    if (isRecord || isName) {
      const std::string_view held = in.Counted();
      out.append(start, behindKey);
      WriteCounted(out, isName ? say(held) : WithNamesSaid(*field->record, held, say));
    } else {
      // Fields without names, and those that the schema doesn't know, are copied byte for byte.
      Skip(in, key, 1);
      out.append(start, in.at);
    }
  }
  return out;
}

std::string WithNamesIn(bool english, Command command, std::string_view body,
                        const std::function<bool(const std::string& name)>& isTyped) {
  const CommandEntry* entry = FindCommand(Direction::FromServer, command);
  if (!entry || !entry->body || !HoldsNames(*entry->body)) return std::string(body);
  return WithNamesSaid(*entry->body, body, [&](std::string_view name) {
    // isTyped is asked only about names that would change.
    const std::string said = SaidIn(english, name);
    return said == name || isTyped(std::string(name)) ? std::string(name) : said;
  });
}
}
