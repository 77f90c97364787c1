// The room's record only changes when the server has agreed.
#include "match/esports/MatchSelect.h"

#include "handlers/matches/esports.h"
#include "match/esports/loans.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"

// Lets the player choose a pet, a commander or a special device from those that are lent to him.
// MatchSelect does the common work: it shows the cards with the current choice and, on
// confirmation, sends a different one and closes. The three windows supply the list, the current
// value and the message to send, all read from the player's own member record.
static const TemplateOf<MatchPetSelectUILogic> kPets{"MatchBattleRoom/MatchBattlePetSelect"};
static const TemplateOf<MatchCommanderSelectUILogic> kCommanders{"MatchBattleRoom/MatchBattleCommanderSelect"};
static const TemplateOf<MatchSpecialSelectUILogic> kDevices{"MatchBattleRoom/MatchBattleSpecialSelect"};

void CloseMatchSelects() {
  // These strings repeat the class names and are not checked by the compiler, so a renamed class
  // has to be changed here too.
  for (const char* one : {"MatchPetSelectUILogic", "MatchCommanderSelectUILogic", "MatchSpecialSelectUILogic"})
    CloseByName(one);
}

void MatchSelect::ReloadDatas() { mCards->Show(All(), Current()); }
void MatchSelect::OnClickGoOnBoardButton() {
  // Nothing is sent if the choice is unchanged or the player has no member record any more; the
  // window closes either way.
  if (MatchSelf() && mCards->Chosen() != Current()) Send(mCards->Chosen());
  Close();
}

// Reads one field of the player's record, named by a pointer to member; 0 if he has none.
static std::uint32_t Now(std::uint32_t PROTO_SOCIAL_ESPORTS::stESMember::* what) {
  const auto self = MatchSelf();
  return self ? (*self).*what : 0;
}
static std::uint32_t OwnShip() { return Now(&PROTO_SOCIAL_ESPORTS::stESMember::ESWarshipStdid); }

List<Companion> MatchPetSelectUILogic::All() const { return LentPets(); }
std::uint32_t MatchPetSelectUILogic::Current() const { return Now(&PROTO_SOCIAL_ESPORTS::stESMember::ESPokemonStdid); }
void MatchPetSelectUILogic::Send(std::uint32_t chosen) const { SendServerEsprotSelectPokemon(chosen); }

List<Companion> MatchCommanderSelectUILogic::All() const { return LentCommanders(); }
std::uint32_t MatchCommanderSelectUILogic::Current() const {
  return Now(&PROTO_SOCIAL_ESPORTS::stESMember::ESCommanderStdid);
}
void MatchCommanderSelectUILogic::Send(std::uint32_t chosen) const { SendServerEsprotSelectCommonder(chosen); }

// The list of devices depends on the ship, so it is asked for with the one he has now, or with 0
// before he has any.
List<Companion> MatchSpecialSelectUILogic::All() const { return LentDevices(OwnShip()); }
std::uint32_t MatchSpecialSelectUILogic::Current() const {
  return Now(&PROTO_SOCIAL_ESPORTS::stESMember::ESpecialDeviceStdid);
}
void MatchSpecialSelectUILogic::Send(std::uint32_t chosen) const {
  // The ship is read again at this moment, so the device goes out with the one he has when he
  // confirms.
  SendServerEsprotSelectSpecialDevice(OwnShip(), chosen);
}
