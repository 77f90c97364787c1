// What captains say to each other, and what one client shows the others as it was said.
#include "messages/PROTO_ACTION.h"
#include "messages/PROTO_ARENA_CHAT.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tools/standin/servers/battle/part.h"
using namespace PROTO_ARENA_CHAT;
using namespace PROTO_ARENA_LOGIC;

namespace standin {
namespace {
// Passes on what one client sends, with next to no state of its own. Each message comes with the
// index of its sender, and the ship found by it gives the camp that may hear chat, quick voices
// and marks. Steps of a skill are passed on without looking for a ship.
class Talk : public Part {
 public:
  using Part::Part;
  void OnChat(std::uint32_t index, const TCM_CHAT& chat);
  void OnVoice(std::uint32_t index, const TCM_QUICK_VOICE& voice);
  void OnMark(std::uint32_t index, const TCM_MAP_NOTICE& mark);
  void OnAction(std::uint32_t index, const PROTO_ACTION::TCM_ACTION& ask);
};
const Words kTalk{{CM_CHAT, &Talk::OnChat},
                  {CM_QUICK_VOICE, &Talk::OnVoice},
                  {CM_MAP_NOTICE, &Talk::OnMark},
                  {PROTO_ACTION::CM_ACTION, &Talk::OnAction}};
}

void Talk::OnChat(std::uint32_t index, const TCM_CHAT& chat) {
  // Null if no ship has this index; then nobody is told anything.
  const Ship* speaker = mSea.Find(index);
  // Each captain gets a message of his own, since RoleFor gives the speaker's id for the one who
  // reads it. The speaker is among them and sees his own line.
  for (const SeaCaptain& captain : mBattle.Captains())
    if (speaker && captain.hasLoaded && (chat.Type == emChatChannel_All || mBattle.CampOf(captain) == speaker->camp))
      mBattle.TellOne(captain, SM_CHAT,
                      {.Type = chat.Type,
                       .RoleId = mBattle.RoleFor(captain, index),
                       .RoleName = speaker->name,
                       .Text = chat.Text,
                       .VivudezInfo = PROTO_ARENA_CHAT::TVivudezInfo{}});
}
void Talk::OnVoice(std::uint32_t index, const TCM_QUICK_VOICE& voice) {
  // The ship is named by the sender's index, and her camp limits who hears it.
  if (const Ship* ship = mSea.Find(index)) Tell(SM_QUICK_VOICE, {index, voice.VoiceSerial}, 0, ship->camp);
}
void Talk::OnMark(std::uint32_t index, const TCM_MAP_NOTICE& mark) {
  if (const Ship* ship = mSea.Find(index))
    Tell(SM_MAP_NOTICE, {index, mark.position_x, mark.position_z}, 0, ship->camp);
}

// A step of a skill: its own client waits for it, too.
void Talk::OnAction(std::uint32_t index, const PROTO_ACTION::TCM_ACTION& ask) {
  // A message without data is dropped, not passed on empty.
  if (ask.actionData) Tell(PROTO_ACTION::SM_ACTION, {.index = index, .actionData = ask.actionData});
}
}
