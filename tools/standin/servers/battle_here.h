// The battle's server inside the client's own process, on its clock: ten minutes of a battle take seconds.
//   BattleHere server;
//   server.Enter(11012);
//   in each frame: gClock.Advance(…), server.Step(), Scene().Frame();
#pragma once
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_MAIN.h"
#include "messages/PROTO_MATCH.h"
#include "net/codec/handlers.h"
#include "tools/standin/servers/world/whole.h"
#include "tools/standin/servers/world/world.h"

namespace standin {
class BattleHere {
 public:
  BattleHere() {
    Room& common = mWorld.common;
    common.port = common.protocols = common.clients = [](const std::string&) { return 1; };
    common.now = [] { return gClock.seconds; };
    common.slept = [this] { return slept; };
    common.after = [this](float seconds, std::function<void()> step) {
      mLater.emplace(gClock.seconds + seconds, step);
    };
    mCaptain.send = [this](Command command, const std::string& body) { mNews.push_back({command, body}); };
    mRoom = mWorld.RoomOf(mCaptain);
    mRoom.own = &mOwn;
    gLink.send = [this](Command command, const std::string& body) {
      TellMissingTexts(command, body);
      if (const AnswerCall* answer = FindAnswer(command)) (*answer)(mRoom, body);
    };
  }
  ~BattleHere() { gLink.send = nullptr; }
  BattleHere(const BattleHere&) = delete;

  // As the player with that role. The battle begins some seconds later.
  void Enter(int ship, const std::string& role) {
    ::Send(PROTO_MATCH::CM_ROOM_MATCH_ENTER, {.ShipID = std::uint32_t(ship)});
    Join(role);
  }
  void Join(const std::string& role) {   // what his lobby has just begun
    std::string code;
    for (const auto& [command, body] : std::exchange(mNews, {}))
      if (command == PROTO_MATCH::SM_ROOM_MATCH_START)
        code = Decode<PROTO_MATCH::TSM_ROOM_MATCH_START>(body).check_code;
    ::Send(PROTO_ARENA_MAIN::CM_LOGIN, {.roleid = role, .token = code});
  }
  Room& Lobby() { return mRoom; }   // that of the same captain
  double slept = 0;                 // seconds: the machine
  void Step() {
    while (!mLater.empty() && mLater.begin()->first <= gClock.seconds) mLater.extract(mLater.begin()).mapped()();
    for (const auto& [command, body] : std::exchange(mNews, {})) Dispatch(command, body);
  }

 private:
  Scenario mNothing;
  World mWorld{mNothing};
  Captain& mCaptain = mWorld.OfUser("");
  Room mRoom;
  std::any mOwn;
  std::multimap<double, std::function<void()>> mLater;
  List<std::pair<Command, std::string>> mNews;
};
}
