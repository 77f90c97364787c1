// What open pages have asked.
#include "handlers/ask_again.h"

#include "data/global/store.h"
#include "engine/scene/clock.h"
#include "handlers/player/lobby_entry.h"
#include "ui/framework/showing.h"

namespace {
// Keeps the requests that pages send and sends them again when needed. NoteQuestion files a
// request under its page and showing, and NoteAnswer marks it when a message of its module comes.
// AskAgain repeats those of visible pages, answered or not, while uncovering a page repeats only
// what is unanswered, once. All of them work on the one list in Datas<PageQuestions>().
struct PageQuestion {
  Weak<UIBase> screen;
  int showing;   // a page asks anew each time that it opens
  Command command;
  std::string body;
  double at;
  bool isAnswered = false;   // as far as anybody can tell
};
struct PageQuestions : Facet {
  List<PageQuestion> all;
};
}

void NoteQuestion(Command command, const std::string& body) {
  const Showing* now = Showing::Latest();
  if (!now || !NewData::IsComplete()) return;
  auto& all = Datas<PageQuestions>().all;
  const bool isUncovered = now->screen->IsShowUIRestored();   // it may ask for a part only
  std::erase_if(all, [=](const PageQuestion& one) {
    return !one.screen || (one.screen == now->screen && one.showing != now->number &&
                           (!isUncovered || one.isAnswered || one.command == command));
  });
  all.push_back({now->screen, now->number, command, body, gClock.seconds});
}
// Only the module is compared, so one message marks all questions of that module on visible pages.
// Those of a covered page stay open until it is uncovered.
void NoteAnswer(Command message) {
  for (PageQuestion& one : Datas<PageQuestions>().all)
    if (!one.isAnswered && one.command.module == message.module && one.screen && one.screen->IsVisible())
      one.isAnswered = true;
}

void AskAgain() {
  // Walks a copy, so that a change of the list during SendBytes can't upset the loop.
  for (const PageQuestion& one : List<PageQuestion>(Datas<PageQuestions>().all))
    if (one.screen && one.screen->IsVisible()) SendBytes(one.command, one.body);
}

namespace {
struct Uncovered : Tracked {
  Uncovered() { OnPageUncovered += {this, &Uncovered::AskForWhatWasMissed}; }
  void AskForWhatWasMissed() {   // once: some questions have no answer
    List<PageQuestion> missed;
    for (PageQuestion& one : Datas<PageQuestions>().all)
      if (!one.isAnswered && one.at != gClock.seconds && one.screen && one.screen->IsVisible()) {
        // Marked before anything is sent, so the next uncovering doesn't repeat it.
        one.isAnswered = true;
        missed.push_back(one);
      }
    for (const PageQuestion& one : missed) SendBytes(one.command, one.body);
  }
} sUncovered;
}
