// One power for one ship, wherever it stands; whatever a captain trains raises it.
#include "data/global/ships/AWarship.h"
#include "data/global/ships/fight_capacity.h"
#include "data/global/ships/warships.h"
#include "handlers/ships/fight_capacity.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_STARMAP.h"
#include "messages/PROTO_WARSHIP.h"
#include "tests/fixtures/captain_here.h"
#include "tools/standin/servers/topics/ships/ships.h"

namespace {
struct Powers : CaptainHere {
  static std::uint32_t Whole(std::uint32_t ship) { return Datas<FightCapacity>().GetShipTotalFightCapacity(ship); }
};
}

TEST_F(Powers, AreTheSameOnCardsAndInTheLobby) {
  room.Tell(PROTO_STARMAP::SM_STARMAP_INFO);
  OnSendToServerShipPublicCapacity(0);
  int ships = 0;
  for (const auto& ship : Datas<Warships>().GetWarshipList()) {
    if (!ship->IsUsable()) continue;
    OnSendToServerShipCapacity(ship->StdWarshipID(), 0);
    SendWarShipWeaponFight(List<std::uint32_t>{ship->StdWarshipID()});
    EXPECT_EQ(Whole(ship->StdWarshipID()), ship->GetServerShipCapacity()) << ship->StdWarshipID();
    ++ships;
  }
  EXPECT_GT(ships, 10);
}

TEST_F(Powers, RiseWithWhatIsTrained) {
  constexpr std::uint32_t kShip = 13013;
  auto& pets = room.Kept(PROTO_POKEMON::SM_POKEMON_LIST).pokemon_list;
  std::erase_if(pets, [](auto& pet) { return pet->warshipid == kShip; });
  const auto power = [&] {
    standin::PowerOf(room, kShip);
    return Whole(kShip);
  };
  const std::uint32_t without = power();
  pets.push_back(
      PROTO_POKEMON::TPokemonData{.pokemon_uid = 999, .pokemon_stdid = 1, .pokemon_starlv = 1, .warshipid = kShip});
  const std::uint32_t with = power();
  EXPECT_GT(with, without);
  pets.back()->pokemon_starlv = 3;
  EXPECT_GT(power(), with);
}

TEST_F(Powers, RiseOnCardsToo) {
  constexpr std::uint32_t kShip = 13013;
  room.Tell(PROTO_STARMAP::SM_STARMAP_INFO);
  OnSendToServerShipPublicCapacity(0);
  OnSendToServerShipCapacity(kShip, 0);
  const auto card = [] { return Datas<Warships>().GetWarship(kShip)->GetServerShipCapacity(); };
  const std::uint32_t before = card();
  standin::RaisePower(room, kShip, PROTO_WARSHIP::EFIGHT_CAPACITY_Warship, 1800);
  EXPECT_EQ(card(), before + 1800);
  EXPECT_EQ(card(), Whole(kShip));
}

TEST_F(Powers, StayWhileNothingIsTrained) {
  for (const std::uint32_t ship : {13013, 13001}) {
    OnSendToServerShipPublicCapacity(0);
    OnSendToServerShipCapacity(ship, 0);
    const std::uint32_t before = Whole(ship);
    OnSendToServerShipPublicCapacity(0);
    lobby.world.Pass();
    EXPECT_EQ(Whole(ship), before);
  }
  EXPECT_EQ(Toasts(), List<std::string>());
}
