// Calls are posted; what the platform reports comes by a request that stays open. Logs name methods, never values.
#include "platform/native_class.h"

#include <nlohmann/json.hpp>

#include "core/device/services.h"
#include "engine/device/web_requests.h"
#include "engine/lang.h"
#include "engine/lang/json.h"
#include "engine/scene/routine.h"
#include "platform/connector.h"
#include "platform/platform_messages.h"
using nlohmann::json;

// Carries calls to the platform by web requests and keeps what it answers. Calls wait in a list
// and go out singly, the reply to one sending the next. AskPlatformAnew fills sAnswers, from which
// Answer reads, so questions asked before the reply has come find nothing. Listen and Hear take
// turns to fetch reports and hand them to ReceivePlatformMessage.
static std::map<std::string, NativeValue> sAnswers;   // "class.method"

static WebRequest To(const char* path, const json& body = {}) {
  return {.url = Services::Address("platform", path),
          .body = JsonText(body),
          .headers = {"Content-Type: application/json"}};
}

// One after the other: a list of ships begins, goes on and ends.
namespace {
struct NativeCall {
  std::string what;
  WebRequest request;
  // Kept alive by the list and then by the callback of the request, so it outlasts the sending.
  std::shared_ptr<const void> held;
};
}
using Calls = List<NativeCall>;
// Weak, because the callback under way owns the list. A strong pointer would keep a list that
// nobody empties any more, and Call would only add to it.
static std::weak_ptr<Calls> sWaiting;   // as long as one is under way; they end with a request that is forgotten
static void SendNextCall(const std::shared_ptr<Calls>& waiting) {
  if (waiting->empty()) return;
  // Copied, since the erasure below destroys the element.
  const NativeCall call = waiting->front();
  waiting->erase(waiting->begin());
  Request(call.request, [what = call.what, held = call.held, waiting](const WebReply& reply) {
    if (!reply) LogWarn(App, "the platform wasn't told {0}: {1}", what, reply.error);
    // Goes on after a failure too; the failed call isn't repeated.
    SendNextCall(waiting);
  });
}
void NativeClass::Call(const char* method, const List<NativeValue>& values, std::shared_ptr<const void> held) const {
  const std::string what = Format("{0}.{1}", mName, method);
  if (Services::Address("platform").empty()) return;
  LogInfo(App, "the platform is told {0}", what);
  json list = json::array();
  for (const NativeValue& value : values) std::visit([&](const auto& plain) { list.push_back(plain); }, value);
  constexpr std::size_t kMost = 1000;   // for a platform that has stopped answering
  const std::shared_ptr<Calls> others = sWaiting.lock(), waiting = others ? others : std::make_shared<Calls>();
  // The call under way has left the list and isn't counted. When it is full the new call is
  // dropped and the older ones stay.
  if (waiting->size() == kMost) return LogWarn(App, "the platform doesn't listen");
  WebRequest request = To("/call", {{"class", mName}, {"method", method}, {"values", list}});
  if (held) request.timeout = 60;
  waiting->push_back({what, request, std::move(held)});
  // If there was a list, a reply is still due that will get to this call; sending it now would let
  // it overtake the others.
  if (!others) {
    sWaiting = waiting;
    SendNextCall(waiting);
  }
}
const NativeValue* NativeClass::Answer(const char* method) const {
  const auto answer = sAnswers.find(Format("{0}.{1}", mName, method));
  return answer == sAnswers.end() || Services::Address("platform").empty() ? nullptr : &answer->second;
}

// Values of other kinds, such as fractions or lists, are passed over and leave an earlier answer
// in place. Whole numbers are kept as 32 bits, so only Ask<std::int32_t> finds them.
static void KeepAnswers(const WebReply& reply) {
  const json answers = ParseJson(reply.body);
  if (!answers.is_object()) return LogWarn(App, "the platform doesn't tell what it knows: {0}", reply.error);
  for (const auto& [name, value] : answers.items())
    if (value.is_string())
      sAnswers[name] = value.get<std::string>();
    else if (value.is_boolean())
      sAnswers[name] = value.get<bool>();
    else if (value.is_number_integer())
      sAnswers[name] = value.get<std::int32_t>();
}

static void Listen();
static Routine ListenAfter(float seconds) {   // in every stage: a timer would be dropped when one ends
  co_await RealSeconds(seconds);
  Listen();
}
static void Hear(const WebReply& reply) {
  constexpr float kPause = 5;   // seconds, after a failure
  const json reports = ParseJson(reply.body);
  if (reply && reports.is_array()) {
    for (const json& report : reports)
      Guard("a report of the platform", [&] {
        ReceivePlatformMessage(report.at("receiver").get<std::string>(), report.at("text").get<std::string>());
      });
    // After reports it asks again at once; after an empty list it waits half a second, so as not
    // to ask without pause.
    if (!reports.empty()) return Listen();
  }
  ListenAfter(reply ? 0.5f : kPause);
}
static void Listen() {
  WebRequest question = To("/reports");
  question.timeout = 60;
  Request(question, Hear);
}

void AskPlatformAnew(std::function<void()> told) {
  if (Services::Address("platform").empty()) {
    if (told) told();
    return;
  }
  Request(To("/answers"), [=](const WebReply& reply) {
    // Comes first, so that `told` already finds the new answers. It is called after a failure as
    // well.
    KeepAnswers(reply);
    TakePlatformFacts();
    if (told) told();
  });
}
void ConnectPlatform() {
  sAnswers.clear();
  if (Services::Address("platform").empty()) return;
  AskPlatformAnew();
  Listen();
}
