// Reads the command line.
#include "app/options.h"

#include <functional>
#include <map>

#include "engine/device/files.h"
#include "engine/lang.h"
#include "engine/lang/parse.h"

static view::Quality QualityNamed(const std::string& name) {
  static const std::map<std::string, view::Quality> levels = {{"lowest", view::Quality::Lowest},
                                                              {"low", view::Quality::Low},
                                                              {"medium", view::Quality::Medium},
                                                              {"high", view::Quality::High},
                                                              {"picture", view::Quality::Picture}};
  const auto level = levels.find(name);
  // Names must match exactly: "High" or an empty word is refused, with the choices in the message.
  if (level == levels.end())
    throw GameError(Format("--quality {0}: choose lowest, low, medium, high or picture", name));
  return level->second;
}

static SLanguageType LanguageNamed(const std::string& name) {
  if (name == "chinese") return Language_SimpleChinese;
  if (name == "english") return Language_English;
  throw GameError(Format("--language {0}: choose chinese or english", name));
}

static glm::ivec2 SizeFrom(const std::string& text) {
  const List<std::string> parts = Split(text, "x");
  // "1280x720" gives two parts. "1280" or "1x2x3" becomes 0 by 0, and a part that can't be read
  // becomes 0, so the one check of the range below refuses them all. The limits themselves are
  // allowed.
  const glm::ivec2 size = parts.size() == 2 ? glm::ivec2(ParseOrZero(parts[0]), ParseOrZero(parts[1])) : glm::ivec2(0);
  if (size.x < 320 || size.y < 180 || size.x > 7680 || size.y > 4320)
    throw GameError(Format("--size {0}: write it as 1280x720", text));
  return size;
}

Options ReadOptions(int count, const char* const* words) {
  Options options{.data = UserFolder() + "/brackmoor"};
  std::string clock;
  // Each entry writes into the locals above, so the map must not outlive this call. A switch given
  // twice keeps its last value.
  const std::map<std::string, std::function<void(const std::string&)>> withValue = {
      {"--data", [&](auto& value) { options.data = value; }},
      {"--launcher", [&](auto& value) { options.launcher = value; }},
      {"--language", [&](auto& value) { options.language = LanguageNamed(value); }},
      {"--packages", [&](auto& value) { options.packages = value; }},
      {"--script", [&](auto& value) { options.script = value; }},
      {"--size", [&](auto& value) { options.size = SizeFrom(value); }},
      {"--quality", [&](auto& value) { options.quality = QualityNamed(value); }},
      {"--clock", [&](auto& value) { clock = value; }},
  };
  for (int i = 1; i < count; ++i) {
    const std::string word = words[i];
    // The dash matters: "--size=800x600" isn't skipped but looked up whole, and reported as
    // unknown.
    if (!word.starts_with("-") && word.find('=') != word.npos) continue;   // a launcher's: core/device/command_line.h
    if (word == "--headless")
      options.headless = true;
    else if (word == "--gallery")
      options.gallery = true;
    else if (const auto known = withValue.find(word); known == withValue.end())
      throw GameError(Format("unknown switch {0}; README.md lists them", word));
    else if (++i == count)
      throw GameError(Format("{0} needs a value", word));
    else
      known->second(words[i]);
  }
  // Checked after the loop, so only the last --clock counts. Empty means it wasn't given, and
  // leaves the real clock.
  if (!clock.empty() && clock != "fast" && clock != "real") throw GameError("--clock: choose fast or real");
  options.fastClock = clock == "fast";
  return options;
}
