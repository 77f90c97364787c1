// Lets the client's own wanderer touch whatever is there.
#include "touches.h"

#include <filesystem>
#include <map>

#include "app/robots/wanderer.h"
#include "core/doors/dialogs.h"
#include "core/doors/screens.h"
#include "core/game_manager.h"
#include "core/stages/stage_manager.h"
#include "engine/device/files.h"
#include "engine/widgets/label.h"
#include "lobby.h"
#include "opener.h"
#include "screens.h"
#include "ui/framework/ui_manager.h"

namespace {
constexpr int kMood = 200;   // touches, after which he is calm or hurries again, and the server is quick or slow

List<std::string> gTouchFaults;
std::string gLastTouch;

// Works as the log hook. A line about a touch replaces the last one, and a line with "opened last"
// becomes a fault that quotes it.
void NoteLine(const LogLine& line) {
  if (line.text.find(" touches ") != line.text.npos || line.text.starts_with("touches ")) gLastTouch = line.text;
  if (line.text.find("opened last") != line.text.npos) gTouchFaults.push_back(line.text + "\n  after " + gLastTouch);
}

// Each question wants one answer.
std::map<int, int> gAnswers;   // by its number
int gQuestions = 0;

void Ask(std::mt19937& random) {
  const int number = ++gQuestions;
  const std::string text = Format("Question {0}", number);
  // The number is captured by value, as the answer can come long after Ask has returned.
  const Callback yes = [number] {
    // Only the second answer is noted: a count of 1 is what is wanted, and 3 or more add no
    // further line.
    if (++gAnswers[number] == 2) gTouchFaults.push_back(Format("question {0} was answered twice", number));
  };
  switch (random() % 5) {
    case 0: return ShowDialog(DialogData(text, "Yes", yes, "No"));
    case 1: return ShowNewDialog(DialogData(text, "Yes", yes, "No"));
    case 2: return ShowCostDialog(CostDialogData(text, "", 1, 5, "Yes", yes, "No"));
    case 3: return ShoConfirmDialog(text, yes, 0);
    default: return AskUnlessNotToday("", text, yes);
  }
}

// One that was answered is seen no more.
void FindDeadQuestions() {
  // While screens change, an answered question could still be on its way out. Otherwise a number
  // counts as answered once it has an entry in gAnswers, which only the yes callback makes; a
  // refused question never gets one.
  if (GameManager::UIManager().IsChanging()) return;
  for (const Weak<UIBase>& screen : GameManager::UIManager().GetInView())
    for (const Weak<Label>& label : screen->GetGameObject()->GetBelow<Label>())
      if (int number = 0; std::sscanf(label->text.c_str(), "Question %d", &number) && gAnswers.contains(number))
        gTouchFaults.push_back(Format("question {0} is asked again, though it was answered", number));
}

// What the server may tell of at any moment.
void BringNews(std::mt19937& random) {
  static const List<std::string> kNews{
      "ItemToastUILogic",       "ItemToastOneUILogic", "ItemToasByStarCardtUILogic",   "GoodsChangeUILogic",
      "CommonderToastUILogic",  "GiftsResultUILogic",  "LotteryShipRewardShowUILogic", "LadderRankUpFrameUILogic",
      "MedalUpRankTipsUILogic", "GetWarShipUILogic"};
  if (random() % 2) return Ask(random);
  const std::string& name = kNews[random() % kNews.size()];
  // Set by hand, since news is no touch of the wanderer: a fault that follows is then blamed on
  // the news.
  gLastTouch = "news: " + name;
  Guard("news", [&] {
    // A registered opener goes first; a name without one is opened by the name alone.
    if (const auto* opener = Opener::All().TryGet(name))
      (*opener)();
    else
      OpenByName(name);
  });
}
}

TouchReport TouchAtRandom(int touches, std::uint32_t seed) {
  const std::filesystem::path folder = std::filesystem::temp_directory_path() / Format("touches{0}", getpid());
  std::filesystem::create_directories(folder);
  StartGame();
  // Must follow StartGame, whose first run sets a folder of its own and would replace this one.
  SetPersistentFolder(folder.string());   // an earlier run may have ticked "not today"
  gOnLog = NoteLine;
  gOnFault = [](const std::string&) {};
  EnterLobby();
  // The condition never holds, so only the time can end the wait.
  PassUntil(10, [] { return false; });
  std::mt19937 random(seed);
  Wanderer wanderer(seed);
  wanderer.answerTime = {};
  while (wanderer.Touches() < touches) {
    // Touches 0 to 199 are calm with quick answers, 200 to 399 hasty and quick, 400 to 599 calm
    // and slow, 600 to 799 hasty and slow; at 800 it starts over. A slow answer takes 0 to 2.9,
    // drawn anew on each turn.
    const int mood = wanderer.Touches() / kMood;
    wanderer.isHasty = mood % 2;
    gAnswerDelay = mood / 2 % 2 ? float(random() % 30) / 10 : 0;
    if (random() % 600 == 0) BringNews(random);
    Guard("a touch", [&] { wanderer.Step(); });
    PassUntil(0.05f, [] { return false; });
    FindDeadQuestions();
    // A touch may have led out of the lobby, so he is brought back before the next one.
    if (GameManager::StageManager().GetCurStageType() != StageType_Depot) EnterLobby();
  }
  gOnLog = nullptr;
  gOnFault = nullptr;
  std::filesystem::remove_all(folder);
  return {wanderer.Report(), gTouchFaults};
}
