// What an answer works with: one captain, what he has, what he is told, and everybody else. README.md shows it in use.
#pragma once
#include <any>
#include <functional>
#include <limits>
#include <map>
#include <memory>

#include "engine/lang/format.h"
#include "net/codec/codec.h"
#include "net/codec/schema.h"

namespace standin {
// Stands for the key 0, since 0 is a message without a key.
constexpr std::int64_t kKeyZero = std::numeric_limits<std::int64_t>::min();

// What no message tells, such as how often he has drawn: `const NumberName kDraws{"draws"};` beside its feature, or
// with places for keys, `{"bought in {0}: {1}"}`. The kept file says these words: changed ones are forgotten.
struct NumberName {
  explicit NumberName(const char* words);   // throws GameError for a second one of that name
  const char* words;
};

// A copy may be kept, and used on the servers' thread: what is sent to a client who has left is lost.
class Room {
 public:
  template <class Body>
  void Send(FromServer<Body> command, const std::type_identity_t<Body>& body) {
    send(command, Encode(SchemaOf<Body>(), &body));
  }
  void Send(FromServer<> command) { send(command, ""); }
  // At once, or when he is back: for words that his state doesn't repeat at his next login, such as a line of chat.
  template <class Body>
  void Post(FromServer<Body> command, const std::type_identity_t<Body>& body) {
    post(command, Encode(SchemaOf<Body>(), &body));
  }

  // His state: a message as the server says it from now on, also at his next login and after the servers ran anew. It
  // begins as the scenario has it, or empty. With a key: one of several, each for the ship, shop or source that is its
  // first field.
  template <class Body>
  Body& Kept(FromServer<Body> command) {
    return *static_cast<Body*>(kept(command, SchemaOf<Body>(), 0).get());
  }
  template <class Body>
  Body& Kept(FromServer<Body> command, std::int64_t key) {
    return *static_cast<Body*>(kept(command, SchemaOf<Body>(), key ? key : kKeyZero).get());
  }
  template <class Body, std::integral... Key>
  void Tell(FromServer<Body> command, Key... key) {   // his client, how it stands now
    Send(command, Kept(command, key...));
  }
  // Kept like his state; begins at 0.
  template <class... Keys>
  std::int64_t& Number(const NumberName& name, const Keys&... keys) {
    return (*numbers)[Format(name.words, keys...)];
  }
  // Of all captains together, and only as long as the servers run: who waits for a battle. Lasting (lasting.h): longer.
  template <class T>
  T& State() {
    std::shared_ptr<void>& state = (*states)[typeid(T).name()];
    if (!state) state = std::make_shared<T>();
    return *static_cast<T*>(state.get());
  }

  // Another captain, there or not. What many share has a room of its own: To("fleet-7").Kept(SM_FLEET_INFO).
  Room To(const Text& roleId) const { return to(roleId); }
  // What concerns several: of all captains, `roles()`; of a fleet, its members.
  template <class Body>
  void SendAll(const List<std::string>& roleIds, FromServer<Body> command,
               const std::type_identity_t<Body>& body) const {
    for (const std::string& roleId : roleIds) To(roleId).Send(command, body);
  }
  std::string role;                           // his number, as in SM_ROLE_INFO
  std::function<List<std::string>()> roles;   // of all captains that clients play, there or not
  std::function<bool()> isThere;              // his client is in the lobby

  std::function<std::int64_t()> time;   // Unix seconds by the servers' clock, which can be moved
  std::function<double()> now;     // seconds, by a steady clock that can't; it stands still while the machine sleeps
  std::function<double()> slept;   // how long the machine has, since it was started
  std::function<void(float seconds, std::function<void()>)> after;   // by the steady one, while the servers run

  std::function<int(const std::string& server)> port, protocols, clients;   // of that server; how many are there
  std::any* own = nullptr;                                                  // whatever is kept about this client

  // What all this rests on
  std::function<void(Command, const std::string&)> send, post;
  std::function<std::shared_ptr<void>(Command, const Schema&, std::int64_t key)> kept;
  std::function<Room(const std::string&)> to;
  std::map<std::string, std::int64_t>* numbers = nullptr;
  std::map<std::string, std::shared_ptr<void>>* states = nullptr;
};

// By a client, here or not.
inline bool IsPlayed(Room& room, const std::string& role) { return room.roles().Contains(role); }

// What a server does beyond fixed answers, a table in each file: `const Answers kShips{{CM_RANKUP_WARSHIP, RankUp},
// …};`
using AnswerCall = std::function<void(Room&, std::string_view body)>;
void AddAnswer(Command command, AnswerCall call);          // throws GameError for a second one
const AnswerCall* FindAnswer(Command command);             // none: there is no answer
void NoteTold(const std::string& role, Command message);   // what he is told while his request is answered
void TellCost();   // a fault if the request that is being answered isn't marked as paid

// The compiler checks that an answer takes its command's body; one that doesn't need it takes the room alone.
struct Answer {
  template <class Body>
  Answer(ToServer<Body> command, void (*answer)(Room&, const std::type_identity_t<Body>&)) {
    AddAnswer(command, [answer](Room& room, std::string_view bytes) { answer(room, Decode<Body>(bytes)); });
  }
  template <class Body>
  Answer(ToServer<Body> command, void (*answer)(Room&)) {
    AddAnswer(command, [answer](Room& room, std::string_view) { answer(room); });
  }
};
struct Answers {
  Answers(std::initializer_list<Answer>) {}   // each has added itself
};

// What happens by itself, to each captain whether he is there or not: `const Events kTasks{{EachMorning, Renew}, …};`
// The day begins at five. Mornings that were slept through happen once. FirstLogin comes before he is told his state,
// and EachLogin after it. EachStart: the servers begin anew, without what only lasted as long as they ran.
// SharedSecond comes once for all, in nobody's room: so goes on what captains share, such as a war.
// EachVipLevel: he has reached one more, or several.
enum Moment { FirstLogin, EachLogin, EachSecond, EachMorning, EachMonday, EachStart, SharedSecond, EachVipLevel };
struct Event {
  Event(Moment moment, void (*happen)(Room&));
};
struct Events {
  Events(std::initializer_list<Event>) {}
};
void Happen(Moment moment, Room& room);
}
