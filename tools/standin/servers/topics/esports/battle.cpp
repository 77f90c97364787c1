// An e-sports room sails.
#include "tables/StdESportsWarship.h"
#include "tables/StdMapIcon.h"
#include "tools/standin/servers/topics/esports/duels.h"
#include "tools/standin/servers/topics/esports/season.h"
#include "tools/standin/servers/topics/matches/queue.h"
#include "tools/standin/servers/topics/social/bonds.h"
#include "tools/standin/servers/world/chance.h"

namespace standin::duels {
void Sail(Room& room, const std::shared_ptr<Duel>& duel) {
  constexpr std::uint32_t kContest = 24, kSeason = 28;   // EMATCH_TYPE
  const auto map = MapOf(*duel, Base(*duel).ES_MapStdid);
  // Without a map, or without an icon row for it, sea stays empty and the battle is given map 0.
  const auto sea = FirstRow<StdMapIcon>([&](const StdMapIcon& row) { return map && row.Mapicon == map->Mapicon; });
  List<TeamMate> captains;
  const auto isHere = [&](const std::string& role) {   // he may have lost his line for a moment
    Room his = room.To(role);
    return IsPlayed(room, role) && !IsBusy(his);
  };
  for (const int camp : {ESportsCamp_Blue, ESportsCamp_Red})
    for (const auto& member : Camp(*duel, camp)->Members) {
      const auto ship = FindMetaData<StdESportsWarship>(int(member->ESWarshipStdid));
      // A member whose ship has no row is left out. One who is away or busy still sails, with
      // isPlayed false.
      if (!ship) continue;
      captains.push_back({.role = member->Role->RoleID,
                          .name = member->Role->RoleName,
                          .ship = ship->WarshipStdid,
                          .rank = ship->WarshipRank,
                          .isPlayed = isHere(member->Role->RoleID),
                          .side = camp == ESportsCamp_Red,
                          .isLent = true});
    }
  // Referees and watchers join the same list without a ship, set apart by their side.
  for (const int camp : {ESportsCamp_Referee, ESportsCamp_Watcher})
    for (const auto& member : Camp(*duel, camp)->Members)
      captains.push_back({.role = member->Role->RoleID, .isPlayed = isHere(member->Role->RoleID), .side = kLooksOn});
  SetStatus(room, duel, ESportStatus_VS, 0);
  // Searched once the list is complete, because adding to it could invalidate the iterator.
  const auto own = std::ranges::find(captains, room.role, &TeamMate::role);
  // Season results are noted only if the room's own player is among those listed.
  const bool isOfSeason = Base(*duel).ES_Mode == ESportsMode_Season && own != captains.end();
  const int ship = isOfSeason ? own->ship : 0;
  // The ship is captured by value, since this may run after Sail has returned.
  const Prize note = [ship](Room& home, PROTO_MATCH::TReportPlayer& entry, bool hasWon) {
    esports_season::ShowSeason(home, entry, hasWon);
    esports_season::NoteSeasonMatch(home, ship, hasWon);
  };
  SeaBattle& battle = SailTogether(
      room, captains, {.kind = isOfSeason ? kSeason : kContest, .map = sea ? std::uint32_t(sea->Id) : 0},
      [room, duel](int) mutable { Reset(room, duel); }, false, isOfSeason ? note : Prize());
  // The place is kept as an index into the battle's captains, who must stand in the order of the
  // list above. If he left the battle, the match is noted as lost.
  if (isOfSeason)
    battle.onOver.push_back([room, ship, place = own - captains.begin(), &battle]() mutable {
      if (battle.Captains()[std::size_t(place)].hasLeft) esports_season::NoteSeasonMatch(room, ship, false);
    });
}

void SeatInSeasonMatch(Room& room) {
  const auto kind = FirstRow<StdESports>(&StdESports::ESMode, int(ESportsMode_Season));
  // Nothing happens without a season kind, or if he already is in a duel.
  if (!kind || DuelOf(room)) return;
  stESMember self = MemberFrom(room.role, NameOf(room));
  self.CampID = ESportsCamp_Blue;
  self.CampPos = 1;
  const auto duel = NewDuel(DuelsOf(room).all.rbegin()->first + 1, std::uint32_t(kind->id), self, "");
  // Blue's first place is his, and the others alternate. With 3 places a side, i runs from 1 to 5:
  // odd numbers fill red 1, 2 and 3, even ones blue 2 and 3.
  for (int i = 1; i < 2 * Places(*duel, ESportsCamp_Blue); ++i) {
    // Each i draws from its own block of 300, such as 600 to 899 for 2, so no two numbers are
    // alike.
    stESMember he = Newcomer(std::uint32_t(i * 300) + std::uint32_t(gChance() % 300));
    he.CampID = i % 2 ? ESportsCamp_Red : ESportsCamp_Blue;
    he.CampPos = std::uint32_t(i / 2 + 1);
    Camp(*duel, he.CampID)->Members.push_back(he);
  }
  // Done once all are seated, as IdentityOf is given the whole duel.
  for (const auto& camp : duel->room->ESCamps)
    for (const auto& member : camp->Members) member->identity = IdentityOf(*duel, *member);
  Base(*duel).ES_MapStdid = AnyMap(*duel);
  DuelsOf(room).all[Base(*duel).ESportsID] = duel;
  ShowInside(room, *duel);
  // The map is drawn already, so the duel goes straight to the bans without a choice of map.
  BeginBans(room, duel);
}
}
