// What open pages have asked.
#include "handlers/ask_again.h"

#include "data/global/store.h"
#include "handlers/player/lobby_entry.h"
#include "ui/framework/showing.h"

namespace {
struct PageQuestion {
  Weak<UIBase> screen;
  int showing;   // a page asks anew each time that it opens
  Command command;
  std::string body;
};
struct PageQuestions : Facet {
  List<PageQuestion> all;
};
}

void NoteQuestion(Command command, const std::string& body) {
  const Showing* now = Showing::Latest();
  if (!now || !NewData::IsComplete()) return;
  auto& all = Datas<PageQuestions>().all;
  std::erase_if(all, [=](const PageQuestion& one) {
    return !one.screen || (one.screen == now->screen && one.showing != now->number);
  });
  all.push_back({now->screen, now->number, command, body});
}

void AskAgain() {
  for (const PageQuestion& one : List<PageQuestion>(Datas<PageQuestions>().all))
    if (one.screen && one.screen->IsVisible()) SendBytes(one.command, one.body);
}
