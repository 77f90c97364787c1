// Compares names with rules.
#include "core/device/device_quality.h"

#include "core/assets/resources.h"
#include "core/game_manager.h"
#include "engine/device/files.h"
#include "engine/device/web_requests.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"

// Chooses a picture quality by looking for the names of the hardware in lists of rules.
// CheckProcessor fetches the list for processors, has QualityOfProcessor judge it and hands the
// level to SuggestQuality; QualityOfGraphics works on its arguments alone. SuggestQuality notes
// each level it sets. If the quality in use differs from that note, somebody else has set it, and
// it stays.
void SuggestQuality(EQuality level) {
  constexpr const char* kSuggested = "SuggestedQuality";
  const bool isFirst = !GamePrefs::HasPrefsType(PrefsType_GameQuality);
  if (!isFirst && GamePrefs::GetInt(kSuggested, -1) != GameQuality::Quality()) return;
  GameQuality::SetQuality(level);
  GamePrefs::SetInt(kSuggested, level);
}

static std::string Lower(std::string text) {
  std::transform(text.begin(), text.end(), text.begin(), [](unsigned char c) { return std::tolower(c); });
  return text;
}

// Expects both in lower case. A known first word decides; otherwise "mali" or "arm" anywhere in
// the name does. An empty answer means that no rule can fit.
static std::string FamilyOf(const std::string& device, const std::string& first) {
  static const Dict<std::string, std::string> families{{"adreno", "adreno"},       {"tegra", "tegra"},
                                                       {"nvidia", "tegra"},        {"powervr", "powervr"},
                                                       {"imagination", "powervr"}, {"sgx", "powervr"}};
  if (const std::string* family = families.TryGet(first)) return *family;
  return device.find("mali") != device.npos || device.find("arm") != device.npos ? "mali" : "";
}

std::optional<EQuality> QualityOfGraphics(const std::string& rules, const std::string& device) {
  const std::string name = Lower(device);
  // Hyphens part words too, so that a rule's "g78" finds "Mali-G78".
  const List<std::string> words = Split(Replace(name, "-", " "), " ");
  if (words[0] == "vivante") return Quality_Middle;   // all of them
  const std::string family = FamilyOf(name, words[0]);
  std::optional<EQuality> level;
  for (const std::string& line : Split(Replace(rules, "\r", ""), "\n")) {
    const List<std::string> rule = Split(line, "|");
    // The family may be written in any case, but the rule's word must be in lower case, as the
    // device's words are. "Tegra|rtx|3" fits "NVIDIA GeForce RTX 3060": "nvidia" belongs to tegra,
    // and "rtx" is among the words.
    const bool fits =
        rule.size() == 3 && !family.empty() && Lower(rule[0]).starts_with(family) && words.Contains(rule[1]);
    if (fits)
      level = EQuality(std::clamp(ParseOrZero(rule[2]), int(Quality_Low), int(Quality_Ultra)));   // the last one holds
  }
  return level;
}

EQuality QualityOfProcessor(const std::string& rules, const std::string& processor) {
  const std::string name = Lower(processor);
  int best = 0;
  for (const std::string& line : Split(Replace(rules, "\r", "\n"), "\n")) {
    // The last comma parts name and rank, so a name may contain commas. Lines without a number
    // behind it, such as a heading, are skipped.
    const std::size_t comma = line.rfind(',');
    int rank = 0;
    if (comma == line.npos || !TryParse(std::string(Trim(std::string_view(line).substr(comma + 1))), rank)) continue;
    // A byte-order mark would otherwise stick to the first name, which then fits nothing.
    const std::string part = Lower(std::string(Trim(Replace(line.substr(0, comma), "\uFEFF", ""))));
    // The lowest rank wins, wherever it stands: with "ryzen,2" and "ryzen 7,1", a "Ryzen 7 5800X"
    // gets 1. Zero in best means nothing found yet.
    if (!part.empty() && name.find(part) != name.npos && (best == 0 || rank < best)) best = rank;
  }
  return best == 1 ? Quality_High : best == 3 ? Quality_Low : Quality_Middle;   // also for unknown ranks
}

static std::string Processor() {
  for (const std::string& line : Split(ReadFile("/proc/cpuinfo").value_or(""), "\n"))
    if (line.starts_with("model name")) return line.substr(line.find(':') + 1);
  return "";
}

void CheckProcessor() {
  constexpr const char* kIsChecked = "IsChecked";
  const std::string& server = ResourceManagerSubsystem::Package().Server();
  if (server.empty() || GamePrefs::GetInt(kIsChecked) > 0) return;
  // The time makes each address new, so that no cache answers with an old list.
  Request({.url = Format("{0}cpu_rule_list.csv?t={1}", server, gClock.UnixSeconds())}, [](const WebReply& reply) {
    if (!reply) return LogWarn(Net, "no rules for processors: {0}", reply.error);
    SuggestQuality(QualityOfProcessor(reply.body, Processor()));
    // Set only after a reply, so a failed request is tried again at the next call.
    GamePrefs::SetInt(kIsChecked, 1);
  });
}
