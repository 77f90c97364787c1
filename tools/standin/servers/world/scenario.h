// What the stand-in servers know and say, read from a small text file: docs/how-to/write-a-scenario.md
#pragma once
#include <map>
#include <string>

#include "engine/lang.h"
#include "net/codec/registry.h"
#include "tools/standin/servers/world/wishes.h"
#include "tools/standin/transport/transport.h"

namespace standin {

struct Line {   // a frame to send, or an order to the servers
  Command command{};
  const Schema* body = nullptr;
  std::string text;      // of the body; $names are filled in when it is sent
  std::string order;     // "cut", "silence", "close", "weather", "clock" …
  float seconds = 0;     // how long a fault lasts
  bool isKept = false;   // by another version, perhaps: what this one doesn't know is left out
};
using Lines = List<Line>;

constexpr Command kNeverAsked{255, 255};   // what is "said" to it is only known

struct ServerScript {
  ServerSettings settings;
  bool isClosed = false;   // nobody gets in
  Lines ready;             // once the keys are agreed
  std::map<Command, Lines> answers;
  List<std::pair<float, Lines>> later;   // seconds after the client was let in (the first `later` answer)
};

struct Scenario {
  std::string name;                              // by which FindScenario knows it
  std::string clock;                             // what time it is at first, as in clock.h; empty: now
  std::string launcher;                          // the reply to the client's first question
  std::string services;                          // what the client's operator names, a line name=value each
  std::map<std::string, ServerScript> servers;   // "login", "lobby"
  std::uint32_t battles = 0;                     // the seed that they are drawn by; 0: each afresh
  Wishes match;
};
Scenario ReadScenario(const std::string& path);      // throws GameError with file and line
std::string FindScenario(const std::string& name);   // its path; without a folder it is one of ours
Line ReadLine(std::string_view text);                // "PROTO_ROLE.SM_EXP exp: 5", "cut"
Weather ReadWeather(std::string_view text);          // "loss=0.2 delay=100 jitter=50"
}
