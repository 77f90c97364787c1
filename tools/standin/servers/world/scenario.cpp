// Reads scenario files.
#include "tools/standin/servers/world/scenario.h"

#include <glob.h>

#include <filesystem>

#include "engine/device/files.h"
#include "engine/lang/parse.h"

namespace standin {
namespace {
// Turns scenario text into a Scenario, line by line. ReadScenario starts a ScenarioReader, whose
// File hands each line to Take: a line at the margin goes to Section, which chooses where the
// indented lines below it go, and those become messages, wishes or plain text. The current server
// and section are state shared with included files, which run through the same reader, so the
// order of lines and includes matters. Whatever is thrown on the way comes out as a GameError that
// names file and line.
const CommandEntry& Named(Direction direction, std::string_view name) {
  for (const CommandEntry* entry : AllCommands())
    if (entry->direction == direction && name == entry->name) return *entry;
  throw GameError(Format("no command {0}", name));
}

class ScenarioReader {
 public:
  explicit ScenarioReader(Scenario& scenario) : mScenario(scenario) {}

  void File(const std::string& path) {
    const auto text = ReadFile(path);
    if (!text) throw GameError(Format("no scenario {0}", path));
    int number = 0;
    for (const std::string& line : Split(*text, "\n")) {
      ++number;
      try {
        Take(line, path);
      } catch (const std::exception& fault) {
        // An included file's fault is wrapped once more by the line that includes it, so the text
        // leads from the outermost file to the innermost.
        throw GameError(Format("{0}:{1}: {2}", path, number, fault.what()));
      }
    }
  }

 private:
  void Include(const std::string& pattern) {
    glob_t found{};
    glob(pattern.c_str(), GLOB_NOCHECK, nullptr, &found);   // by name; the pattern itself if there is none
    // Copied before globfree, which frees the strings that glob allotted.
    const List<std::string> paths(found.gl_pathv, found.gl_pathv + found.gl_pathc);
    globfree(&found);
    for (const std::string& path : paths) File(path);
    // An indented line after the include can't slip into the last message list of the included
    // file.
    mLines = nullptr;
  }

  // Sections stand at the margin; what belongs to them is indented. A line indented deeper goes on with the one above.
  void Take(std::string_view line, const std::string& path) {
    // Only spaces count as indentation. Blank lines and comments are skipped at any depth, so they
    // don't end a section.
    const std::size_t depth = line.find_first_not_of(' ');
    if (depth == line.npos || line[depth] == '#') return;
    const std::string_view text = line.substr(depth);
    if (depth == 0)
      Section(text, path);
    else if (mInLauncher)
      mScenario.launcher.append(text);
    else if (mInServices)
      mScenario.services.append(text).append("\n");
    else if (mInMatch)
      Wish(text);
    else if (!mLines)
      throw GameError("a message outside any section");
    else if (depth > 2 && !mLines->empty())
      mLines->back().text.append(" ").append(text);
    else
      Add(ReadLine(text));
  }
  // Looks only at the first mHadBefore lines, so one section can hold several lines of the same
  // command. With 5 earlier lines, 2 of them of this command, 3 stay and the new one is the
  // fourth; the next of this command finds none among those 3 and becomes the fifth.
  void Add(Line line) {   // what a captain has is said anew by a later file
    const auto old = mLines->begin() + std::ptrdiff_t(mHadBefore);
    const auto rest =
        std::remove_if(mLines->begin(), old, [&](const Line& had) { return had.command == line.command; });
    mHadBefore -= std::size_t(old - rest);
    mLines->erase(rest, old);
    mLines->push_back(std::move(line));
  }

  void Section(std::string_view text, const std::string& path) {
    const auto words = Split(text, " ");
    mInLauncher = words[0] == "launcher";
    mInMatch = words[0] == "match";
    mInServices = words[0] == "services";
    mLines = nullptr;
    // The pattern is relative to the folder of the file that includes it, not to the working
    // directory.
    if (words[0] == "include") return Include(std::filesystem::path(path).parent_path() / words[1]);
    if (mInLauncher)
      mScenario.launcher.clear();
    else if (mInServices)
      mScenario.services.clear();
    else if (mInMatch)
      mScenario.match = {};
    else if (words[0] == "battles")
      mScenario.battles = ParseStrict<std::uint32_t>(words[1]);
    else if (words[0] == "server")
      Server(words);
    else if (words[0] == "clock")
      mScenario.clock = text.substr(words[0].size());
    else if (!mServer)
      throw GameError("name a server first");
    else if (words[0] == "weather")
      mServer->settings.weather = ReadWeather(text.substr(words[0].size()));
    else if (words[0] == "protocol")
      mServer->settings.protocols = Protocols(words);
    else if (words[0] == "closed")
      mServer->isClosed = true;
    else if (words[0] == "ready")
      mLines = &mServer->ready;
    else if (words[0] == "has")
      mLines = &mServer->answers[kNeverAsked];
    else if (words[0] == "on")
      mLines = &mServer->answers[Named(Direction::ToServer, words[1]).command];
    else if (words[0] == "after")
      mLines = &mServer->later.emplace_back(ParseStrict<float>(words[1]), Lines{}).second;
    else
      throw GameError(Format("no section {0}", words[0]));
    // Counted before any new line is added; it stays 0 for other sections, so there Add removes
    // nothing.
    mHadBefore = words[0] == "has" ? mLines->size() : 0;
    const bool isAlso = words.size() > 2 && words[2] == "also";
    if (mLines && words[0] != "has" && !isAlso) mLines->clear();   // a later file speaks instead of an earlier one
    // "on A like B" replaces what A had with B's lines; "on A also like B" adds them to it.
    if (words[0] == "on" && words.size() > 3 && words[words.size() - 2] == "like") SayLike(words.back());
  }
  // Copies what the other command has at this moment; later changes to it don't follow. It must
  // have been named for this server before, or at() throws.
  void SayLike(const std::string& other) {   // but for what answers the other one
    for (const Line& line : mServer->answers.at(Named(Direction::ToServer, other).command))
      if (line.order != "answer") mLines->push_back(line);
  }

  static List<int> Numbers(std::string_view text) {
    List<int> numbers;
    for (const std::string& word : Split(Trim(text), " ")) numbers.push_back(ParseStrict<int>(word));
    return numbers;
  }
  void Wish(std::string_view text) {
    Wishes& match = mScenario.match;
    const List<std::string> words = Split(text, " ");
    const std::string& value = words.back();
    const std::string_view rest = text.substr(words[0].size());
    if (words[0] == "skills") return void(match.skills = Numbers(rest));
    if (words[0] == "fleets") {   // ours | theirs
      const auto sides = Split(rest, "|");
      // "1 2 | 3" fills the first fleet with 1 and 2 and the second with 3. Without a bar the
      // second stays as it was.
      for (std::size_t i = 0; i < std::min(sides.size(), std::size(match.fleets)); ++i)
        match.fleets[i] = Numbers(sides[i]);
      return;
    }
    if (words[0] == "after" && words.size() > 2) {
      // The 2 stands for the spaces around the number: from " 5 name text" it skips 1 + 2
      // characters and leaves "name text".
      const Line line = ReadLine(rest.substr(words[1].size() + 2));
      return match.news.push_back({ParseStrict<float>(words[1]), line.command, line.body, line.text});
    }
    if (words.size() != 2) throw GameError("a wish is a word and what it is to be");
    if (words[0] == "mode")
      match.mode = ParseStrict<std::uint32_t>(value);
    else if (words[0] == "kind")
      match.kind = ParseStrict<std::uint32_t>(value);
    else if (words[0] == "map")
      match.map = ParseStrict<std::uint32_t>(value);
    else if (words[0] == "seconds")
      match.seconds = ParseStrict<int>(value);
    else if (words[0] == "wait")
      match.wait = ParseStrict<int>(value);
    else if (words[0] == "sea")
      match.sea = value;
    else if (words[0] == "ship")
      match.ship = ParseStrict<int>(value);
    else if (words[0] == "ends" && (value == "won" || value == "lost"))
      match.ends = value;
    else
      throw GameError(Format("no battle can have {0} {1}", words[0], value));
  }

  // "far like lobby": it says what the lobby server says up to here.
  void Server(const List<std::string>& words) {
    // Names a new server or goes on with a known one. mServer is kept across sections and
    // includes, so entries must not move when others are added.
    mServer = &mScenario.servers[words[1]];
    // A copy of the whole script, settings included, which replaces whatever this server had.
    if (words.size() == 4 && words[2] == "like") *mServer = mScenario.servers.at(words[3]);
  }

  static std::uint32_t Protocols(const List<std::string>& words) {
    std::uint32_t protocols = 0;
    for (const std::string& word : words)
      if (word != words[0])
        protocols |= word == "udp" ? kReliableUdp : word == "tcp" ? kTcp : throw GameError("tcp or udp");
    return protocols;
  }

  Scenario& mScenario;
  ServerScript* mServer = nullptr;
  Lines* mLines = nullptr;
  std::size_t mHadBefore = 0;   // lines that earlier files have of what a captain has
  bool mInServices = false, mInLauncher = false, mInMatch = false;
};
}

// A first word with a dot names a server's message, any other is an order: "wait 2.5" gives the
// order "wait" with 2.5 seconds. A message's text is kept unread, since Take may still add lines
// to it.
Line ReadLine(std::string_view text) {
  const std::string word(text.substr(0, text.find(' ')));
  // The minimum keeps substr from throwing when the word stands alone.
  const std::string_view rest = text.substr(std::min(word.size() + 1, text.size()));
  if (word.find('.') == word.npos)
    return {.text = std::string(rest), .order = word, .seconds = ParseOrZero<float>(rest)};
  const CommandEntry& entry = Named(Direction::FromServer, word);
  return {.command = entry.command, .body = entry.body, .text = std::string(rest)};
}

// Begins with the defaults, so a setting that isn't named doesn't keep its value from an earlier
// weather line. In "delay=80" the name ends at index 5 and the value begins at 6; fractions of a
// millisecond are cut off.
Weather ReadWeather(std::string_view text) {
  Weather weather;
  for (const std::string& setting : Split(Trim(text), " ")) {
    if (setting.empty()) continue;
    const std::size_t equals = std::min(setting.find('='), setting.size());
    const std::string name = setting.substr(0, equals);
    const double value = ParseStrict<double>(setting.substr(std::min(equals + 1, setting.size())));
    if (name == "loss")
      weather.loss = value;
    else if (name == "delay")
      weather.delay = Milliseconds(int(value));
    else if (name == "jitter")
      weather.jitter = Milliseconds(int(value));
    else
      throw GameError(Format("no weather has {0}", name));
  }
  return weather;
}

static std::filesystem::path OurFolder() {   // beside the program where it was installed
  const std::filesystem::path own = ProgramFolder() + "/scenarios";
  return std::filesystem::exists(own) ? own : SCENARIOS;
}
std::string FindScenario(const std::string& name) { return OurFolder() / name; }
static std::string NameOf(const std::string& path) {   // the same in every checkout, if it comes from there
  std::error_code missing;
  // With an error code, canonical gives an empty path for a missing file instead of throwing; the
  // fault then comes from File, which names the path.
  const std::string whole = std::filesystem::canonical(path, missing),
                    ours = std::filesystem::canonical(OurFolder(), missing).string() + "/";
  return whole.starts_with(ours) ? whole.substr(ours.size()) : whole;
}
Scenario ReadScenario(const std::string& path) {
  Scenario scenario{.name = NameOf(path)};
  ScenarioReader(scenario).File(path);
  return scenario;
}
}
