// What captains take along into an e-sports match, and the ships that they swap.
#include "tools/standin/servers/topics/esports/duels.h"

namespace standin::duels {
// Changes what a member of an e-sports room has with him and tells the players in that room. The
// four Equip handlers differ only in the field they set and the news they send; Equip does the
// rest by a pointer to the member's field. A swap of ships takes two steps: AskForSwap notes the
// offer in the room, and AnswerSwap carries it out through Exchange if both ships are still the
// same. A captain whom nobody plays agrees by himself after a short while.
template <class Answer>
static void Equip(Room& room, std::uint32_t stESMember::* place, std::uint32_t thing, FromServer<Answer> command,
                  const Answer& news) {
  const auto duel = DuelOf(room);
  const auto self = duel ? Find(*duel, room.role) : nullptr;
  if (!self) return Refuse(room, PROTO_ERROR::eError_ESports_ESMemberNotInESports);
  (*self).*place = thing;
  // The sender is a member too, so this news is also his own confirmation.
  TellRoom(room, *duel, command, news);
}
// The ship in the message is only passed on to the others; the member's own ship stays as it was.
static void EquipDevice(Room& room, const TCSM_ESPORTS_EQUIP_SDEVICE& ask) {
  Equip<TSCM_ESPORTS_EQUIP_SDEVICE>(
      room, &stESMember::ESpecialDeviceStdid, ask.ESDeviceStdid, SCM_ESPORTS_EQUIP_SDEVICE,
      {.Member_RoleID = room.role, .ESWarshipStdid = ask.ESWarshipStdid, .ESDeviceStdid = ask.ESDeviceStdid});
}
static void EquipSkill(Room& room, const TCSM_ESPORTS_EQUIP_SKILL& ask) {
  Equip<TSCM_ESPORTS_EQUIP_SKILL>(
      room, &stESMember::ESkillGroupStdid, ask.ESkillGroupStdid, SCM_ESPORTS_EQUIP_SKILL,
      {.Member_RoleID = room.role, .ESWarshipStdid = ask.ESWarshipStdid, .ESkillGroupStdid = ask.ESkillGroupStdid});
}
static void EquipCommander(Room& room, const TCSM_ESPORTS_EQUIP_COMMANDER& ask) {
  Equip<TSCM_ESPORTS_EQUIP_COMMANDER>(room, &stESMember::ESCommanderStdid, ask.ESCommanderStdid,
                                      SCM_ESPORTS_EQUIP_COMMANDER,
                                      {.Member_RoleID = room.role, .ESCommanderStdid = ask.ESCommanderStdid});
}
static void EquipPet(Room& room, const TCSM_ESPORTS_EQUIP_POKEMON& ask) {
  Equip<TSCM_ESPORTS_EQUIP_POKEMON>(room, &stESMember::ESPokemonStdid, ask.ESPokemonStdid, SCM_ESPORTS_EQUIP_POKEMON,
                                    {.Member_RoleID = room.role, .ESPokemonStdid = ask.ESPokemonStdid});
}

// Skills and device go along with the ship, while commander and pet stay with their captain. Seats
// don't change.
static void Exchange(Room& room, const Duel& duel, const Ref<stESMember>& one, const Ref<stESMember>& other) {
  std::swap(one->ESWarshipStdid, other->ESWarshipStdid);
  std::swap(one->ESkillGroupStdid, other->ESkillGroupStdid);
  std::swap(one->ESpecialDeviceStdid, other->ESpecialDeviceStdid);
  // Sent after the swaps, because the message carries both members whole and must show their new
  // gear.
  TellRoom(room, duel, SCM_ESPORTS_SWAP_WARSHIP_ANSWER,
           TSCM_ESPORTS_SWAP_WARSHIP_ANSWER{.From_Member = one, .To_Member = other});
}
static void AskForSwap(Room& room, const TCSM_ESPORTS_SWAP_WARSHIP_ASK& ask) {
  const auto duel = DuelOf(room);
  const auto from = duel ? Find(*duel, room.role) : nullptr, to = duel ? Find(*duel, ask.To_Member_Roleid) : nullptr;
  // One error serves for all cases: no room, a partner who isn't in it, or one in another camp.
  if (!from || !to || from->CampID != to->CampID) return Refuse(room, PROTO_ERROR::eError_ESports_CampNotSame);
  // Noted before the other is asked, since his answer is checked against it. Each captain has one
  // open offer; a new one replaces the former.
  duel->swaps[room.role] = {ask.To_Member_Roleid, from->ESWarshipStdid, to->ESWarshipStdid};
  if (IsPlayed(room, ask.To_Member_Roleid))
    return room.To(ask.To_Member_Roleid)
        .Send(SCM_ESPORTS_SWAP_WARSHIP_ASK, {.From_Member_Roleid = room.role,
                                             .From_Member_ESWarshipStdid = from->ESWarshipStdid,
                                             .To_Member_Roleid = ask.To_Member_Roleid,
                                             .To_Member_ESWarshipStdid = to->ESWarshipStdid});
  // The callback keeps both members alive, and swaps the ships that they have at that moment.
  room.after(kThought, [room, duel, from, to]() mutable { Exchange(room, *duel, from, to); });   // he likes to
}
static void AnswerSwap(Room& room, const TCSM_ESPORTS_SWAP_WARSHIP_ANSWER& answer) {
  const auto duel = DuelOf(room);
  const auto from = duel ? Find(*duel, answer.From_Member_Roleid) : nullptr,
             to = duel ? Find(*duel, room.role) : nullptr;
  if (!from || !to) return;
  // Built from the ships of now and compared with the offer. If 11 was offered for 22 and the
  // asker has since changed to 33, the two differ and nothing is swapped.
  const Duel::Swap agreed{room.role, from->ESWarshipStdid, to->ESWarshipStdid};   // both may have changed theirs
  // The exchange stands before the test of Is_OK, so a refusal uses up the offer as well, and a
  // late second answer can't bring it back.
  if (std::exchange(duel->swaps[from->Role->RoleID], {}) == agreed && answer.Is_OK) Exchange(room, *duel, from, to);
}

const Answers kGear{{CSM_ESPORTS_EQUIP_SDEVICE, EquipDevice},      {CSM_ESPORTS_EQUIP_SKILL, EquipSkill},
                    {CSM_ESPORTS_EQUIP_COMMANDER, EquipCommander}, {CSM_ESPORTS_EQUIP_POKEMON, EquipPet},
                    {CSM_ESPORTS_SWAP_WARSHIP_ASK, AskForSwap},    {CSM_ESPORTS_SWAP_WARSHIP_ANSWER, AnswerSwap}};
}
