// Numbers its questions, so that each answer finds who asked.
#include "handlers/social/messaging.h"

#include "data/global/records.h"
#include "engine/scene/clock.h"
#include "messages/CHAT_SERVICE.h"
#include "net/codec/handlers.h"
#include "net/session/net_data_processor.h"
using namespace CHAT_SERVICE;

// Runs one chat connection and hands each answer to the function that waits under its number.
// Login opens the line, the ready message puts the login question, and other questions go out only
// after that was answered with Done. gLine holds the account and gQuestions what is still open;
// Logout empties both. When the line breaks, OnDown answers the open questions with NoConnection
// and sets the time of the next attempt, which Update starts, so Update has to keep running.
constexpr double kPause = 3;   // seconds between two attempts to connect

namespace {
struct Line {
  Messaging::Account account;
  std::function<void(Messaging::Step, int)> told;
  bool isLoggedIn = false;
  double nextAttempt = 0;   // 0: none is due
};
}   // namespace
static Dict<std::uint32_t, Messaging::Answer> gQuestions;   // until the answer comes, however late, or the line breaks
// Logout does not reset it, so a late answer to an earlier login's question cannot hit a newer
// question.
static std::uint32_t gLastNumber = 0;
static std::optional<Line> gLine;   // none: logged out

template <class Ask>
static void Put(ToServer<Ask> command, Ask question, Messaging::Answer done) {
  question.No = ++gLastNumber;
  // Stored before sending, so that the answer finds its function.
  gQuestions.Add(question.No, std::move(done));
  ::Send(command, question);
}
static void Reply(std::uint32_t number, int code, const Messaging::Lines& lines) {
  // The function is taken out and its entry removed before it runs, so it may ask again or log
  // out. An answer with an unknown number calls nothing.
  const Messaging::Answer done = ValueAt(gQuestions, number);
  gQuestions.Remove(number);
  if (done) Guard("an answer of the chat service", [&] { done(code, lines); });
}
static void ReplyToAll(int code) {
  // The numbers are copied first because Reply removes entries, which must not happen while the
  // loop walks gQuestions.
  List<std::uint32_t> numbers;
  for (const auto& [number, question] : gQuestions) numbers.push_back(number);
  for (const std::uint32_t number : numbers) Reply(number, code, {});
}

static void Tell(Messaging::Step step, int code) {
  // A copy is called, since a listener that logs out or in destroys the one in gLine while it
  // runs.
  const auto told = gLine->told;
  told(step, code);
}

// The connection

static void OnDown() {
  if (!gLine) return;
  // Both are read before ReplyToAll empties the questions. Whoever was logged in hears Lost; an
  // open login hears of it through its own answer; if nothing was open, Tell reports the failure.
  const bool wasLoggedIn = std::exchange(gLine->isLoggedIn, false), wasAsking = gQuestions.Count() > 0;
  gLine->nextAttempt = gClock.seconds + kPause;
  ReplyToAll(Messaging::NoConnection);   // a login's too, which tells then
  if (wasLoggedIn)
    Messaging::Lost();
  else if (!wasAsking)
    Tell(Messaging::LoggedIn, Messaging::NoConnection);
}
static void Connect() {
  // Keeps Update from starting another attempt while this one runs. A break at second 10 sets it
  // to 13 again.
  gLine->nextAttempt = 0;
  Tell(Messaging::Connecting, Messaging::Done);
  if (Messaging::gOpenLine) return Messaging::gOpenLine();
  // With no address, nextAttempt stays 0 and no further attempt follows.
  if (NetSubSystem::SERVER_CHAT_IP.empty()) return Tell(Messaging::LoggedIn, Messaging::NoConnection);
  NetDataProcessor::Connect(CON_Chat, NetSubSystem::SERVER_CHAT_IP, NetSubSystem::SERVER_CHAT_PORT,
                            NetSessionProtocol::TCP, OnDown, {});
}

static void OnLogin(int code) {
  if (!gLine) return;
  gLine->isLoggedIn = code == Messaging::Done;
  Tell(Messaging::LoggedIn, code);
}
static void OnReady() {
  if (!gLine) return;
  NetSubSystem::SetNetSessionReady(CON_Chat, true);
  Tell(Messaging::Connected, Messaging::Done);
  Tell(Messaging::LoggingIn, Messaging::Done);
  const Messaging::Account& account = gLine->account;
  // Uses Put directly, because AskIfHere would refuse a question before the login has succeeded.
  Put(CM_LOGIN, {.Account = account.name, .Token = account.token, .ServerId = account.server},
      [](int code, const Messaging::Lines&) { OnLogin(code); });
}

void Messaging::Login(const Account& account, std::function<void(Step, int)> told) {
  Logout();
  gLine = Line{account, std::move(told)};
  Connect();
}
void Messaging::Logout() {
  gQuestions = {};
  // Reset before the disconnect, so that an OnDown caused by it returns at once and plans no new
  // attempt.
  gLine.reset();
  NetDataProcessor::DisConnect(CON_Chat, "the player has left the chat");
}
bool Messaging::IsLoggedIn() { return gLine && gLine->isLoggedIn; }

void Messaging::Update() {
  if (gLine && gLine->nextAttempt > 0 && gClock.seconds >= gLine->nextAttempt) Connect();
}

// Questions

template <class Ask>
static void AskIfHere(ToServer<Ask> command, const Ask& question, Messaging::Answer done) {
  // Here `done` runs inside the call itself, so callers must be ready for an answer before their
  // request returns.
  if (!Messaging::IsLoggedIn()) return done(Messaging::NoConnection, {});
  Put(command, question, std::move(done));
}
void Messaging::Enter(const std::string& room, const List<std::string>& tags, Answer done) {
  AskIfHere(CM_ENTER, {.Room = room, .Tags = {tags.begin(), tags.end()}}, std::move(done));
}
void Messaging::Leave(const std::string& room, Answer done) { AskIfHere(CM_LEAVE, {.Room = room}, std::move(done)); }
void Messaging::Send(const ChatMessage& line, Answer done) {
  AskIfHere(CHAT_SERVICE::CM_SEND, {.Message = line}, std::move(done));
}
// In pieces, as it went there; an empty one is the end.
static void FetchRest(const std::string& digest, const std::string& begin,
                      std::function<void(const std::string&)> done) {
  constexpr std::size_t kLongest = 2'000'000;
  AskIfHere(CM_FETCH_CLIP, {.Digest = digest, .From = std::uint32_t(begin.size())},
            [=](int code, const Messaging::Lines& lines) {
              // The limit applies to what is already held: 1,990,000 bytes plus a piece of 20,000
              // are still joined, but the next answer then ends with an empty result.
              if (code != Messaging::Done || begin.size() > kLongest) return done("");
              const std::string piece = lines.empty() ? "" : lines[0]->Attach.Get();
              piece.empty() ? done(begin) : FetchRest(digest, begin + piece, done);
            });
}
void Messaging::FetchClip(const std::string& digest, std::function<void(const std::string&)> done) {
  FetchRest(digest, "", std::move(done));
}
void Messaging::Join(const CHAT_SERVICE::TCM_VOICE& voice) {
  AskIfHere(CHAT_SERVICE::CM_VOICE, voice, [](int, const Lines&) {});
}
void Messaging::History(const TCM_HISTORY& question, Answer done) { AskIfHere(CM_HISTORY, question, std::move(done)); }

void Messaging::Recognise(const std::string& clip, Answer done) {   // in pieces: a packet holds 64 kB
  constexpr std::size_t kPiece = 48'000;
  if (!IsLoggedIn()) return done(NoConnection, {});
  std::size_t at = 0;
  // A clip of 100,000 bytes goes as 48,000, 48,000 and a last piece of 4,000. Only the last goes
  // through Put, so the whole clip has one number and one answer. A clip of exactly 48,000 skips
  // the loop.
  for (; at + kPiece < clip.size(); at += kPiece) ::Send(CM_CLIP, {.Data = clip.substr(at, kPiece)});
  Put(CM_CLIP, {.Data = clip.substr(at), .IsLast = true}, std::move(done));
}

static void OnAnswer(const TSM_ANSWER& msg) { Reply(msg.No, int(msg.Code), msg.Messages); }
static void OnMessage(const TSM_MESSAGE& msg) {
  if (gLine && msg.Message) Messaging::Received(*msg.Message);
}
static void OnLeftRoom(const TSM_LEFT_ROOM& msg) {
  if (gLine) Messaging::LeftRoom(msg.Room);
}

const Handlers kMessaging{
    {SM_READY, OnReady}, {SM_ANSWER, OnAnswer}, {SM_MESSAGE, OnMessage}, {SM_LEFT_ROOM, OnLeftRoom}};
