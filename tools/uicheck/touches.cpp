// Lets the client's own wanderer touch whatever is there.
#include "touches.h"

#include <filesystem>

#include "app/wanderer.h"
#include "core/game_manager.h"
#include "core/stages/stage_manager.h"
#include "engine/device/files.h"
#include "lobby.h"
#include "opener.h"
#include "ui/framework/ui_manager.h"

namespace {
constexpr int kMood = 200;   // touches, after which he is calm or hurries again, and the server is quick or slow

List<std::string> gTouchFaults;
std::string gLastTouch;

void NoteLine(const LogLine& line) {
  if (line.text.find(" touches ") != line.text.npos || line.text.starts_with("touches ")) gLastTouch = line.text;
  if (line.text.find("opened last") != line.text.npos) gTouchFaults.push_back(line.text + "\n  after " + gLastTouch);
}

// As if the server had told of it just now.
void BringNews(std::mt19937& random) {
  const auto& news = Opener::All();
  auto one = news.begin();
  for (int skipped = int(random() % std::uint32_t(news.Count())); skipped > 0; --skipped) ++one;
  gLastTouch = "news: " + (*one).first;
  Guard("news", (*one).second);
}
}

TouchReport TouchAtRandom(int touches, std::uint32_t seed) {
  const std::filesystem::path folder = std::filesystem::temp_directory_path() / Format("touches{0}", getpid());
  std::filesystem::create_directories(folder);
  SetPersistentFolder(folder.string());
  gOnLog = NoteLine;
  gOnFault = [](const std::string&) {};
  EnterLobby();
  PassUntil(10, [] { return false; });
  std::mt19937 random(seed);
  Wanderer wanderer(seed);
  while (wanderer.Touches() < touches) {
    const int mood = wanderer.Touches() / kMood;
    wanderer.isHasty = mood % 2, gAnswerDelay = mood / 2 % 2 ? float(random() % 30) / 10 : 0;
    if (random() % 400 == 0) BringNews(random);
    Guard("a touch", [&] { wanderer.Step(); });
    PassUntil(0.05f, [] { return false; });
    if (GameManager::StageManager().GetCurStageType() != StageType_Depot) EnterLobby();
  }
  gOnLog = nullptr, gOnFault = nullptr;
  std::filesystem::remove_all(folder);
  return {wanderer.Report(), gTouchFaults};
}
