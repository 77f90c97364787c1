// Tells the server what the player takes.
#include "battle/handlers/royale.h"

#include "battle/surroundings/GrassAreas.h"
#include "battle/surroundings/RoyaleSea.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
using namespace PROTO_ARENA_LOGIC;

inline namespace NetDataReceiver_Arena {
// Both numbers are sent: the bag goes out as Index, and the skill says what is taken from it.
// Nothing is changed on the sea here; a crate's contents change when SM_SKILLBAG_UPDATE comes.
void SendGetSkillPubg(std::uint32_t bag, std::uint32_t skill) {
  Send(CM_GET_SKILL_PUBG, {.Index = bag, .skillid = skill});
}
void SendRemoveSkillPubg(std::uint32_t skill) { Send(CM_REMOVE_SKILL_PUBG, {.skillid = skill}); }

// Clears grass and crates together, before the new telling adds to them. Without it, what was laid
// earlier would stay beside what is laid again.
static void ForgetWhatWasLaid() {
  GrassAreas::Here().RemoveAll();
  RoyaleSea::Here().RemoveCrates();
}

// Later messages find what was laid by its number: unitindex for filling a crate or deleting
// grass, index for moving grass.
const Handlers kRoyale{
    {SM_INIT_BEGIN, ForgetWhatWasLaid},   // what still lies there is told anew
    {SM_INIT_SKILLBAG, +[](const TSM_INIT_SKILLBAG& msg) { RoyaleSea::Here().LayCrate(msg); }},
    {SM_SKILLBAG_UPDATE,
     +[](const TSM_SKILLBAG_UPDATE& msg) { RoyaleSea::Here().FillCrate(msg.unitindex, msg.skill_id); }},
    {SM_INIT_AIRDROP, +[](const TSM_INIT_AIRDROP& msg) { RoyaleSea::Here().StartAirDrop(msg); }},
    {SM_DRUGCIRCLE, +[](const TSM_DRUGCIRCLE& msg) { RoyaleSea::Here().SetRing(msg); }},
    {SM_INIT_GRASS, +[](const TSM_INIT_GRASS& msg) { GrassAreas::Here().Add(msg); }},
    {SM_DELETE_GRASS, +[](const TSM_DELETE_GRASS& msg) { GrassAreas::Here().Remove(msg.unitindex); }},
    {SM_CHANGE_GRASS, +[](const TSM_CHANGE_GRASS& msg) { GrassAreas::Here().Resize(msg); }},
    {SM_UPDATE_GRASS_MOVE_INFO,
     +[](const TSM_UPDATE_GRASS_MOVE_INFO& msg) { GrassAreas::Here().Move(msg.index, msg.move_info); }},
};
}
