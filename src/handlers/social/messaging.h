// The service behind the chat: a connection of its own with an account, rooms, and all that was said there. Answers
// come on the main thread; 200 means that it worked. After a lost connection it logs in again by itself.
#pragma once
#include <functional>

#include "engine/lang.h"

namespace CHAT_SERVICE {
struct ChatMessage;
struct TCM_HISTORY;
struct TCM_VOICE;
}

namespace Messaging {
enum Code { Done = 200, Refused = 302, NoConnection = 415 };
enum Step { Connecting, Connected, LoggingIn, LoggedIn };   // only the last has a code of its own

using Lines = List<Ref<CHAT_SERVICE::ChatMessage>>;
using Answer = std::function<void(int code, const Lines& lines)>;

struct Account {
  std::string name, token;
  std::uint32_t server = 0;   // on which the captain plays
};
void Login(const Account& account, std::function<void(Step step, int code)> told);   // told again after each outage
void Logout();                                                                       // answers still due are dropped
bool IsLoggedIn();
void Update();   // once a frame

void Enter(const std::string& room, const List<std::string>& tags, Answer done);
void Leave(const std::string& room, Answer done);
void Send(const CHAT_SERVICE::ChatMessage& line, Answer done);   // brings the line back as the service keeps it
void Recognise(const std::string& clip, Answer done);            // brings a line with the words that were spoken
void FetchClip(const std::string& digest, std::function<void(const std::string& wav)> done);   // empty: it failed
void Join(const CHAT_SERVICE::TCM_VOICE& voice);                        // a voice channel, or leaves it
void History(const CHAT_SERVICE::TCM_HISTORY& question, Answer done);   // newest first

inline Notification<const CHAT_SERVICE::ChatMessage&> Received;
inline Notification<const std::string&> LeftRoom;   // sent away, or the room is gone
inline Notification<> Lost;

inline void (*gOpenLine)() = nullptr;   // for tests; none: to the server that the launcher named
}
