// The lobby's server inside the client's own process: what the client asks is answered at once.
//   LobbyHere lobby(ReadScenario(SCENARIOS "/player.txt"));
//   lobby.room.Kept(SM_ITEM_PACK)…, then do something in the client
#pragma once
#include "net/codec/handlers.h"
#include "tools/standin/servers/world/whole.h"
#include "tools/standin/servers/world/world.h"

namespace standin {
class LobbyHere {
 public:
  explicit LobbyHere(const Scenario& scenario = {}) : mScenario(scenario) {
    captain.send = [](Command command, const std::string& body) { Dispatch(command, body); };
    gLink.send = [this](Command command, const std::string& body) {
      TellMissingTexts(command, body);
      if (const AnswerCall* answer = FindAnswer(command))
        (*answer)(room, body);
      else
        throw GameError(Format("no answer to {0}", NameOf(Direction::ToServer, command)));
    };
  }
  ~LobbyHere() { gLink.send = nullptr; }
  LobbyHere(const LobbyHere&) = delete;

 private:
  Scenario mScenario;

 public:
  World world{mScenario};
  Captain& captain = world.OfUser("");
  Room room = world.RoomOf(captain);
};
}
