// What an answer has given is named by no later message. If his line broke before he could hear it, he is told at each
// login until he has.
#pragma once
#include "tools/standin/servers/world/room.h"

namespace standin {
void NoteGain(Room& room, std::uint32_t stdItemId, std::uint32_t count);   // of an answer: Give and Earn say so
void NoteThing(Room& room, int itemType, std::uint32_t thing);          // that came without its card: a ship, a paint…
void NoteWords(Room& room, Command command, const std::string& body);   // that name what is no item
template <class Body>
void SendSurely(Room& room, FromServer<Body> command, const std::type_identity_t<Body>& body) {
  room.Send(command, body);
  NoteWords(room, command, Encode(SchemaOf<Body>(), &body));
}

// What he won before he left is given at his login: as long as this stands, it counts as given by an answer.
struct LateGains {
  explicit LateGains(Room& room);
  ~LateGains();
  LateGains(const LateGains&) = delete;
};

bool IsAnswered(const Room& room);   // now: he has asked for something

void NameAfterShow(Room& room);   // what this answer gives: his client first lets a light run, or cards turn

int LatestGain(Room& room);             // 0: he has heard of all
float UntilNamed(Room& room);           // seconds, until the last of them is
void Arrived(Room& room, int latest);   // all up to that one: his game names them, unless it ends before
void Heard(Room& room, int latest);     // of all up to that one
void BeginGame(Room& room);             // anew: what the last one hadn't named is told again
void TellAgain(Room& room);
}
