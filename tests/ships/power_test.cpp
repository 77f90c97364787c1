// One power for one ship, wherever it stands; whatever a captain trains raises it.
#include "data/global/matches/season.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/fight_capacity.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "handlers/ships/fight_capacity.h"
#include "match/preparation/GamePlayerBattleDataShowUILogic.h"
#include "match/preparation/GamePlayerBattleSelectShipFrame.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_STARMAP.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/captain_here.h"
#include "tools/standin/servers/topics/ships/ships.h"

namespace {
// Compares two places where the client keeps a ship's power: the total in the FightCapacity store
// and the figure on the ship's card. The requests have to come first, since both places show what
// the server has answered.
struct Powers : CaptainHere {
  // Asks for what isn't tied to one ship, then for the weapons of the whole fleet. Tests that need
  // a single ship's own figures request those separately.
  void KnowFleet() {
    room.Tell(PROTO_STARMAP::SM_STARMAP_INFO);
    OnSendToServerShipPublicCapacity(0);
    SendWarShipWeaponFight();
  }
  static std::uint32_t Whole(std::uint32_t ship) { return Datas<FightCapacity>().GetShipTotalFightCapacity(ship); }
};
}

TEST_F(Powers, AreTheSameOnCardsAndInTheLobby) {
  room.Tell(PROTO_STARMAP::SM_STARMAP_INFO);
  OnSendToServerShipPublicCapacity(0);
  int ships = 0;
  for (const auto& ship : Datas<Warships>().GetWarshipList()) {
    // A ship that can't be used yet is passed over; no power is requested for her.
    if (!ship->IsUsable()) continue;
    OnSendToServerShipCapacity(ship->StdWarshipID(), 0);
    SendWarShipWeaponFight(List<std::uint32_t>{ship->StdWarshipID()});
    EXPECT_EQ(Whole(ship->StdWarshipID()), ship->GetServerShipCapacity()) << ship->StdWarshipID();
    ++ships;
  }
  // Guards against a loop that compared hardly anything: with an empty fleet the checks above
  // would pass unnoticed.
  EXPECT_GT(ships, 10);
}

TEST_F(Powers, OfANewShipAreKnownBeforeSheIsChosen) {
  KnowFleet();
  // Takes the first ship in the table that he doesn't own, so the test isn't tied to a number.
  const auto row = FirstRow<StdWarship>([](auto& ship) { return !Datas<Warships>().GetWarship(ship.id); });
  const auto ship = std::uint32_t(row->id);
  standin::GiveShip(room, ship);
  const std::uint32_t card = Datas<Warships>().GetWarship(ship)->GetServerShipCapacity();
  EXPECT_GT(card, 0u);
  EXPECT_EQ(card, Whole(ship));
}

TEST_F(Powers, AreCurrentWhereAShipIsChosenForBattle) {
  constexpr std::uint32_t kOther = 12013;
  KnowFleet();
  // The expected text is made before the stores are emptied. With both dictionaries cleared, the
  // cards can show this figure only if the screen has it fetched again.
  const std::string power = GameUtil::SpiltMoney(standin::PowerOf(room, kOther));
  Datas<FightCapacity>().ShipCapacityDic.Clear();
  Datas<FightCapacity>().ShipCapatityDic.Clear();
  GamePlayerBattleDataShowUILogic::ShowSingle(13013, *GetMatchModeData(1));
  Pass(0.5f);
  auto& page = GetUI<GamePlayerBattleDataShowUILogic>();
  Tap(page, "btn_Replace");
  const std::string cards = TextsOf(GetUI<GamePlayerBattleSelectShipFrame>(), "lblScore");
  EXPECT_NE(cards.find(power), cards.npos) << cards;
  // An outdated figure is planted for the ship. Choosing her must replace it, so the page may not
  // be content with finding any entry at all.
  Datas<FightCapacity>().ShipCapatityDic[kOther] = 5;   // from before his training
  page.SetShipID(kOther);
  Pass(0.5f);
  const std::string figures = TextsOf(page, "lbl_Value");
  EXPECT_NE(figures.find(power), figures.npos) << figures;
}

TEST_F(Powers, RiseWithWhatIsTrained) {
  constexpr std::uint32_t kShip = 13013;
  auto& pets = room.Kept(PROTO_POKEMON::SM_POKEMON_LIST).pokemon_list;
  // Clears this ship's companions first, so that the baseline holds none and the one added below
  // is the whole difference.
  std::erase_if(pets, [](auto& pet) { return pet->warshipid == kShip; });
  const auto power = [&] {
    // Called for its effect, with the result dropped; the figure returned is the one the client
    // holds afterwards.
    standin::PowerOf(room, kShip);
    return Whole(kShip);
  };
  const std::uint32_t without = power();
  pets.push_back(
      PROTO_POKEMON::TPokemonData{.pokemon_uid = 999, .pokemon_stdid = 1, .pokemon_starlv = 1, .warshipid = kShip});
  const std::uint32_t with = power();
  EXPECT_GT(with, without);
  // The list is a reference into the kept message, so this change counts as soon as the power is
  // worked out again.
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
  // Raises one share of the power by 1800. Card and total must both rise by just that, without a
  // new request from the test.
  standin::RaisePower(room, kShip, PROTO_WARSHIP::EFIGHT_CAPACITY_Warship, 1800);
  EXPECT_EQ(card(), before + 1800);
  EXPECT_EQ(card(), Whole(kShip));
}

TEST_F(Powers, StayWhileNothingIsTrained) {
  for (const std::uint32_t ship : {13013, 13001}) {
    OnSendToServerShipPublicCapacity(0);
    OnSendToServerShipCapacity(ship, 0);
    const std::uint32_t before = Whole(ship);
    // Asks again for the shared part alone. The ship's own part has to survive that, and since
    // nothing rose, no message about a gain may appear.
    OnSendToServerShipPublicCapacity(0);
    lobby.world.Pass();
    EXPECT_EQ(Whole(ship), before);
  }
  EXPECT_EQ(Toasts(), List<std::string>());
}
