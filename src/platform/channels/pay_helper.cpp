// What it says comes through a pipe, which is looked into now and then: four bytes of length, then JSON.
#include "platform/channels/pay_helper.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstring>
#include <memory>
#include <nlohmann/json.hpp>

#include "core/device/services.h"
#include "engine/lang.h"
#include "engine/lang/base64.h"
#include "engine/lang/json.h"
#include "engine/lang/parse.h"
#include "engine/scene/routine.h"
using nlohmann::json;

// Starts the helper program and hears its answers. Start passes the order as encoded words and
// ties the program's output to a pipe; Listen looks into that pipe, TakeMessages cuts the bytes
// into messages, and Read turns the JSON of each into a Message for the caller's callback.
extern char** environ;

// An empty text is sent as "0", which gives "MA==".
std::string EncodeTesmirOAuthParameter(const std::string& text) {
  return ToBase64(EncodeForm(text.empty() ? "0" : text));
}

static TesmirOAuthInterface::Message Read(const std::string& text) {
  TesmirOAuthInterface::Message message;
  const json told = ParseJson(text);
  const auto value = [&](const char* key) {
    if (!told.is_object() || !told.contains(key)) return std::string();
    return PlainText(told[key]);
  };
  int state = 0;
  // Without a readable type and result the message keeps its default state, DeserializeError.
  if (!TryParse(value("type"), message.type) || !TryParse(value("result"), state)) return message;
  message.state = TesmirOAuthInterface::State(state);
  message.uid = value("uid");
  message.token = value("token");
  message.orderNumber = value("orderNum");
  message.transactionId = value("transactionId");
  message.extra = value("extra");
  // A login is of no use without both of these, whatever its result says; a payment may lack them.
  if (message.type == 1 && (message.uid.empty() || message.token.empty()))
    message.state = TesmirOAuthInterface::DeserializeError;
  return message;
}
List<TesmirOAuthInterface::Message> TakeMessages(std::string& bytes) {
  constexpr std::uint32_t kMost = 1 << 20;
  List<TesmirOAuthInterface::Message> messages;
  // The erase uses the length read in the same round. The break skips it, so an unfinished message
  // stays with its length: after a length of 10 and 7 bytes, these 11 bytes wait for the rest.
  for (std::uint32_t length = 0; bytes.size() >= sizeof length; bytes.erase(0, sizeof length + length)) {
    std::memcpy(&length, bytes.data(), sizeof length);
    // Above 1048576 bytes the length can't be believed, and then no later message's start can be
    // found either.
    if (length > kMost) {
      bytes.clear();
      return messages;
    }   // nonsense, and whatever follows it
    if (bytes.size() - sizeof length < length) break;
    messages.push_back(Read(bytes.substr(sizeof length, length)));
  }
  return messages;
}

// Each program has a pipe and a buffer of its own.
static Routine Listen(int pipe, pid_t process, TesmirOAuthInterface::Heard heard) {
  std::string bytes;
  char some[4096];
  bool hasAnswered = false;
  for (bool isOpen = true; isOpen;) {
    const ssize_t count = read(pipe, some, sizeof some);
    if (count > 0) bytes.append(some, std::size_t(count));
    // Zero means that the writing end is closed; EAGAIN means that there is nothing yet. Any other
    // error ends the listening.
    isOpen = count > 0 || (count < 0 && errno == EAGAIN);
    for (const auto& message : TakeMessages(bytes)) {
      hasAnswered = true;
      heard(message);
    }
    if (count <= 0 && isOpen) co_await RealSeconds(0.1f);
  }
  close(pipe);
  int status = 0;
  // Collects the ended process, which would otherwise stay behind as a zombie.
  waitpid(process, &status, 0);
  if (!hasAnswered && status != 0) heard({});   // it broke down, perhaps after he had paid
}

bool TesmirOAuthInterface::Start(int type, const FormFields& fields, Heard heard) {
  const std::string program = Services::Value("helper");
  int ends[2];
  // O_CLOEXEC keeps both ends out of started programs; the copy made for standard output doesn't
  // inherit the flag.
  if (program.empty() || pipe2(ends, O_CLOEXEC) != 0) return false;
  List<std::string> words{program, Format("TYPE={0}", type), Format("PROCESS={0}", getpid()), "PARENT=0",
                          "APPKEY=" + EncodeTesmirOAuthParameter(Services::Value("helper.key"))};
  for (const auto& [name, value] : fields) words.push_back(name + "=" + EncodeTesmirOAuthParameter(value));
  // Everybody on the machine can read a program's words, but not its surroundings.
  std::string secret = "APPSECRET=" + EncodeTesmirOAuthParameter(Services::Value("helper.secret"));
  List<char*> arguments, surroundings{secret.data()};
  // These pointers lead into the strings, so words and secret mustn't change before the spawn.
  for (std::string& word : words) arguments.push_back(word.data());
  for (char** one = environ; *one; ++one) surroundings.push_back(*one);
  arguments.push_back(nullptr);
  surroundings.push_back(nullptr);
  posix_spawn_file_actions_t actions;
  posix_spawn_file_actions_init(&actions);
  posix_spawn_file_actions_adddup2(&actions, ends[1], STDOUT_FILENO);
  pid_t process = 0;
  const bool isStarted =
      posix_spawn(&process, program.c_str(), &actions, nullptr, arguments.data(), surroundings.data()) == 0;
  posix_spawn_file_actions_destroy(&actions);
  // While this process kept the writing end open, read would never return zero and Listen wouldn't
  // end.
  close(ends[1]);
  if (!isStarted) {
    close(ends[0]);
    return false;
  }
  // Otherwise read would hold up the game until the helper says something.
  fcntl(ends[0], F_SETFL, O_NONBLOCK);
  Listen(ends[0], process, std::move(heard));
  return true;
}
