// Finds answers and events, and sees to it that no two numbers share a name.
#include "tools/standin/servers/world/room.h"

#include <set>

#include "engine/lang.h"
#include "net/codec/registry.h"
#include "tools/standin/servers/world/holders.h"
#include "tools/standin/servers/world/moods.h"
#include "tools/standin/servers/world/told_again.h"

namespace standin {
// Keeps the registries of answers and events, and watches each request while it is being answered.
// AddAnswer wraps a handler so that a call through FindAnswer notes the request for this thread,
// runs the handler and then checks the outcome; meanwhile NoteTold and TellCost mark that note.
// The registries are local statics, built at first use, so global tables in other files can enter
// themselves in whatever order they are constructed.
std::map<std::string, MoodCall>& AllMoods() {
  static std::map<std::string, MoodCall> moods;
  return moods;
}
std::map<Command, HolderCall>& AllHolders() {
  static std::map<Command, HolderCall> holders;
  return holders;
}

static std::map<Command, AnswerCall>& AllAnswers() {
  static std::map<Command, AnswerCall> answers;
  return answers;
}

namespace {
struct Request {
  const CommandEntry* command = nullptr;      // none: what happens comes by itself
  std::string role;                           // whose
  bool isTaken = false, isAnswered = false;   // money or goods were; he was told what he got, or a refusal
};
thread_local Request gAnswered;
// Puts the former request back even when a handler throws, so what happens inside another answer
// leaves the outer note as it was.
struct Answering {
  explicit Answering(Request request) : before(std::exchange(gAnswered, std::move(request))) {}
  ~Answering() { gAnswered = before; }
  Request before;
};
}
void NoteTold(const std::string& role, Command message) {
  if (!gAnswered.command || gAnswered.role != role) return;
  gAnswered.isAnswered |= IsAnswerTo(gAnswered.command->command, message);
}
// For a paid command that lists answers, isAnswered must be set; for one that lists none, isTaken
// is enough.
static void CheckAnswer() {   // whoever has paid waits for it
  const auto& [command, role, isTaken, isAnswered] = gAnswered;
  if (command->isPaid && !isAnswered && !(isTaken && command->answers.empty()))
    ReportFault(command->name, "none of its answers, as schema/registry.txt names them, and no refusal");
}
// True while this captain's request is being answered, whether or not he has been told anything
// yet.
bool IsAnswered(const Room& room) { return gAnswered.command && gAnswered.role == room.role; }
void TellCost() {
  gAnswered.isTaken = true;
  if (gAnswered.command && !gAnswered.command->isPaid)
    ReportFault(gAnswered.command->name, "it costs something: mark it in schema/registry.txt");
}
void AddAnswer(Command command, AnswerCall call) {
  const auto answer = [command, call = std::move(call)](Room& room, std::string_view body) {
    const Answering now({FindCommand(Direction::ToServer, command), room.role});
    call(room, body);
    // Skipped when the handler throws, so a failed request isn't also reported as unanswered.
    CheckAnswer();
  };
  if (!AllAnswers().emplace(command, answer).second)
    throw GameError(Format("two answers to {0}", NameOf(Direction::ToServer, command)));
}
const AnswerCall* FindAnswer(Command command) {
  const auto found = AllAnswers().find(command);
  return found == AllAnswers().end() ? nullptr : &found->second;
}

NumberName::NumberName(const char* words) : words(words) {
  static std::set<std::string_view> names;
  // The set keeps views, not copies: the words must live as long as the program, as literals do.
  if (!names.insert(words).second) throw GameError(Format("two numbers are called \"{0}\"", words));
}

static std::multimap<Moment, void (*)(Room&)>& AllEvents() {
  static std::multimap<Moment, void (*)(Room&)> events;
  return events;
}
Event::Event(Moment moment, void (*happen)(Room&)) { AllEvents().emplace(moment, happen); }
void Happen(Moment moment, Room& room) {
  // What an event tells or takes doesn't count for the request during which it happens.
  const Answering nothing({});
  const auto [first, end] = AllEvents().equal_range(moment);
  for (auto event = first; event != end; ++event) Guard("an event", [&] { event->second(room); });
}
}
