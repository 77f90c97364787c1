// The waiting screen comes late here: where a request shows it itself, it is there at once.
#include "handlers/slow_answers.h"

#include <algorithm>
#include <string_view>

#include "core/doors/waiting.h"
#include "data/global/store.h"
#include "engine/scene/routine.h"
#include "engine/widgets/touch_count.h"
#include "net/codec/awaited.h"

namespace {
struct Silence : Facet {
  int touch = -1;   // the last one that has asked for something
  int number = 0;   // of the silence, which a message ends
  bool isOn = false, isShown = false;
};
}

static std::string_view NameWithoutPrefix(const CommandEntry* entry) {
  const std::string_view name = entry ? entry->name : "";
  return name.substr(std::min(name.size(), name.find('_', name.find('.'))));
}

// Some requests have none. Who pays or claims an award is always told something.
static bool HasAnswer(Command request) {
  const CommandEntry* entry = FindCommand(Direction::ToServer, request);
  const std::string_view name = entry ? entry->name : "";
  if (!entry || entry->isPaid || name.find("WARD") != name.npos) return entry;
  return std::ranges::any_of(AllCommands(), [=](const CommandEntry* other) {
    return other->direction == Direction::FromServer && other->command.module == request.module &&
           NameWithoutPrefix(other) == NameWithoutPrefix(entry);
  });
}

static Routine ShowSilence(int number) {
  constexpr float kUsual = 1.5f, kStep = 0.5f, kLongest = 20;   // seconds
  co_await Seconds(kUsual);
  for (float waited = kUsual; waited < kLongest; waited += kStep) {
    Silence& silence = Datas<Silence>();
    if (!silence.isOn || silence.number != number) co_return;
    if (!IsWaitingUIVisible()) {   // it has gone by itself
      gAwaited.reset();            // he may ask again
      silence.isShown = true;
      ShowWaitingUI();
    }
    co_await Seconds(kStep);
  }
  Datas<Silence>().isOn = false;   // there is no answer
  HideWaitingUI();
}
bool IsAnswerAwaited() { return Datas<Silence>().isOn; }
void NoteAsked(Command request) {
  Silence& silence = Datas<Silence>();
  if (silence.touch == gTouches || !HasAnswer(request)) return;
  silence.touch = gTouches;
  if (std::exchange(silence.isOn, true)) return;
  ShowSilence(++silence.number);
}
void NoteHeard() {
  Silence& silence = Datas<Silence>();
  silence.isOn = false;
  if (std::exchange(silence.isShown, false) && !gAwaited) HideWaitingUI();
}
