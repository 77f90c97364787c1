// What a player does with his pets, from the lobby's button on. The answers are the stand-in's, the figures those of
// the rules.
#include "core/device/game_prefs.h"
#include "crew/pets/PetUILogic.h"
#include "data/global/items/storage.h"
#include "data/global/pets/pet_sheet.h"
#include "data/global/pets/pets.h"
#include "data/global/records.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_POKEMON.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
using namespace PROTO_POKEMON;

namespace {
constexpr std::uint32_t kBiscuit = 1490052;
enum Kind { kCat = 1, kPup = 2 };

struct PetHouse : Lobby, testing::Test {
  PetHouse() {
    OpenMetaData();
    GamePrefs::ClearPrefs();
    room.Said(PROTO_ITEM::SM_ITEM_PACK).Items = {
        PROTO_ITEM::TCltItemInfo{.ItemID = 1, .StdItemId = kBiscuit, .Count = 12}};
    room.Said(SM_POKEMON_LIST).pokemon_list = {Pet(1, kCat, 1), Pet(2, kPup, 9), Pet(3, kCat, 50)};
    room.Said(SM_POKEMON_SKIN_LIST).skin_list = {101};
    room.Send(PROTO_ITEM::SM_ITEM_PACK, room.Said(PROTO_ITEM::SM_ITEM_PACK));
    room.Send(SM_POKEMON_SKIN_LIST, room.Said(SM_POKEMON_SKIN_LIST));
    SendToServerPokemonList();
    Open<PetUILogic>();
    Frame(), Frame();
  }
  static TPokemonData Pet(std::uint32_t uid, Kind kind, std::uint32_t level) {
    return {.pokemon_uid = uid, .pokemon_stdid = kind, .pokemon_sex = EPokemonSex_girl, .pokemon_lv = level};
  }
  static const TPokemonData& Known(std::uint32_t uid) { return *ValueAt(Datas<Pets>().PokemonDataDic, uid); }
  static std::string Order() {
    std::string uids;
    for (const auto& pet : PetsInOrder()) uids += ToText(pet->pokemon_uid) + " ";
    return uids;
  }
  PetUILogic& Screen() { return GetUI<PetUILogic>(); }
  SceneObject& Cell(const char* grid, int cell) { return CellOf(Screen(), grid, cell); }
  void Tap(const char* button) { Touch(Screen(), button), Frame(), Frame(); }
  void Tap(const char* grid, int cell) { Touch(Weak<SceneObject>(&Cell(grid, cell))), Frame(), Frame(); }

  standin::LobbyHere server;
  standin::Room& room = server.room;
};
}

TEST_F(PetHouse, ABiscuitGivesExperienceAndTwelveGiveSevenLevels) {
  EXPECT_EQ(Order(), "2 3 1 ");
  Tap("PetGrid", 2);
  Tap("FoodButton");
  Tap("FoodGrid", 1);
  EXPECT_EQ(TextOf(Screen(), "PetLevelValue"), Localise("ID_UtilityLV_1", Known(1).pokemon_lv));
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(kBiscuit), 11u);
  SendToServerPokemonEat(1, {TExpendItem{.ItemID = kBiscuit, .Count = 11}});
  Frame();
  EXPECT_EQ(TextOf(Screen(), "ProgressBar/Label"), "240/840");
  EXPECT_EQ(Known(1).pokemon_lv, 8u);
  Tap("FoodGrid", 1);
  EXPECT_NE(Toasts().back().find("ID_Pet_NoEnoughExpItem"), std::string::npos) << Toasts().back();
}

TEST_F(PetHouse, ALevelTakesMoreThanItsNeed) {
  const Growth growth = GrowthOf(Known(1));
  const std::int64_t need = growth.need(1);
  EXPECT_EQ(growth.After(need).level, 1);
  EXPECT_EQ(growth.After(need + 1).level, 2);
}

TEST_F(PetHouse, ThePinnedOneComesFirstAndALockAndASkinAreShown) {
  Tap("PetGrid", 2);
  Tap("SetTopButton");
  EXPECT_EQ(Order(), "1 2 3 ");
  Tap("btnLock");
  EXPECT_TRUE(Known(1).IsLock);
  Tap("btnSkin");
  Tap("listGrdSkins", 0);
  Tap("btnWear");
  EXPECT_EQ(Known(1).pokemon_skinid, 101u);
  Tap("btnTakeOff");
  EXPECT_EQ(Known(1).pokemon_skinid, 0u);
}
