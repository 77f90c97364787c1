// Pets come out of a door, are made of tokens, and are let go.
#include "core/device/path_manager.h"
#include "crew/pets/gains/PetGetUILogic.h"
#include "crew/pets/gains/PetOpenDoorUILogic.h"
#include "crew/pets/kinds/PetCollectUILogic.h"
#include "crew/pets/kinds/PetComposeUILogic.h"
#include "data/global/pets/pet_draws.h"
#include "data/global/pets/pet_release.h"
#include "data/global/pets/pet_rules.h"
#include "data/tables/queries.h"
#include "engine/widgets/picture.h"
#include "engine/widgets/scroll_view.h"
#include "tables/StdPokemonCollect.h"
#include "tables/StdPokemonCollectStarAttribute.h"
#include "tables/StdPropShow.h"
#include "tests/fixtures/pets.h"
#include "ui/common/lobby_entries.h"
#include "ui/common/rewards/ItemToastUILogic.h"

// Follows pets from the shop's draws, through the door and the news window, to the handbook, the
// collection and the release page. The tests set what the server keeps with room.Kept, make it
// known with room.Tell, and then tap as a player would. Prices, stock and the number of pets are
// read afterwards to see what was really paid and gained. Windows come one after another, so time
// has to pass between the taps that dismiss them.
constexpr std::uint32_t kHalfPrice = 1490067, kFish = 1490051, kFeast = 1490053, kCatToken = 1481101;

TEST_F(PetHouse, TheFirstDrawIsFreeAndATicketHalvesTenOfThem) {
  // Asks for the draw anew at each call, because the price depends on tickets and cards held at
  // that moment. The second number is 0 as long as no ticket is held.
  const auto price = [](PROTO_POKEMON::ELotteryWay way) {
    const auto draw = NextPetDraw(way);
    return Format("{0}, {1}", draw->price, draw->ticketPrice);
  };
  Tap("ShopButton");
  EXPECT_TRUE(NextPetDraw(ELotteryWay_only)->IsFree());
  EXPECT_EQ(price(PROTO_POKEMON::ELotteryWay_ten), "720, 0");
  Have({{kHalfPrice, 1}});
  EXPECT_EQ(price(PROTO_POKEMON::ELotteryWay_ten), "720, 360");
  Tap(Page(), "BuyOne/BuyButton");
  EXPECT_EQ(price(ELotteryWay_only), "80, 40");
  // Three pets were there before, so the drawn one is the fourth and has uid 4, by which the
  // windows below are checked.
  EXPECT_EQ(PetsInOrder().size(), 4u);

  auto& door = GetUI<PetOpenDoorUILogic>();
  ASSERT_TRUE(door.IsVisible());
  Tap(door, "Mask");
  Pass(1);
  auto& news = GetUI<PetGetUILogic>();
  EXPECT_EQ(TextOf(news, "PetName"), PetNameOf(Known(4)));
  Tap(news, "Mask");
  EXPECT_FALSE(news.IsVisible());
  // The prizes are shown only after the news of the pet has been closed.
  Pass(2);
  const auto& prizes = GetUI<ItemToastUILogic>();
  EXPECT_EQ(GetUIComponet<Texture>(CellOf(prizes, "RewardGrid", 0), "txtIcon")->path,
            PathManager::GetPokemonPath(GetPokemonHeadIcon(Known(4))));
  CloseByName("ItemToastUILogic");
  Pass(0.5f);
  Tap(Page(), "BuyTen/BuyButton");
  // Ten draws at half price cost 720 / 2 = 360, and the ticket is used up with them.
  EXPECT_EQ(room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond, 2000u - 360);
  EXPECT_EQ(Held(kHalfPrice), 0u);
}

TEST_F(PetHouse, TheSeniorMonthCardMakesTenDrawsCheaper) {
  using namespace PROTO_DIAMOND;
  // Changes the server's record first and then sends it, so that page and server agree on the days
  // left.
  const auto tellDays = [&](std::uint32_t days) {
    room.Kept(SM_CARD_LIST).Cards = {TCard{.Id = ECardId_SeniorMonth, .RemainDays = days, .AttachedParams = {8}}};
    room.Tell(SM_CARD_LIST);
  };
  SetLocalText("ID_PetShopDiscountPrice", "{0}");
  tellDays(9);
  Tap("ShopButton");
  tellDays(0);
  Tap(Page(), "BuyTen/BuyButton");
  EXPECT_EQ(room.Kept(SM_DIAMOND).Diamond, 2000u) << "the card has just ended, and he has read the lower price";
  // The card is back and the price is 640 again. Two taps follow, yet only one payment may show:
  // 2000 - 640 = 1360.
  tellDays(9);
  Tap(Page(), "BuyTen/BuyButton");
  EXPECT_EQ(NextPetDraw(PROTO_POKEMON::ELotteryWay_ten)->price, 640);
  Tap(Page(), "BuyTen/BuyButton");
  EXPECT_EQ(room.Kept(SM_DIAMOND).Diamond, 2000u - 640);
}

TEST_F(PetHouse, TheGoldenDrawIsOneThatHeCanPay) {
  // Must be set before the shop opens: a free draw would not depend on the diamonds, and the
  // limits of 80 and 720 could not be seen.
  room.Kept(PROTO_POKEMON::SM_POKEMON_LOTTERY_INFO).lottery_list = {
      TLotteryInfo{.lottery_way = ELotteryWay_only, .times = 1}};   // the free one is over
  const auto goldenWith = [&](std::uint32_t diamonds) {
    room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond = diamonds;
    room.Tell(PROTO_DIAMOND::SM_DIAMOND);
    Frame();
    // Gathers the names of all golden buttons, so that two at once or none would show in the
    // result as well.
    std::string golden;
    for (const char* draw : {"BuyOne", "BuyTen"})
      if (GetUIGameObject(*Page().GetGameObject(), Format("{0}/BuyButton", draw))->Get<Button>()->normalSprite ==
          "primary")
        golden += draw;
    return golden;
  };
  Tap("ShopButton");
  // With 720 he could pay for either, and the bigger one is golden. With 79 even the single draw
  // for 80 is out of reach, and 719 is one short of ten.
  EXPECT_EQ(goldenWith(720), "BuyTen");
  EXPECT_EQ(goldenWith(79), "");
  EXPECT_EQ(goldenWith(719), "BuyOne");
  Tap(Page(), "BuyTen/BuyButton");
  EXPECT_EQ(Toasts().back(), "ID_eError_DiamondLack");
}

TEST_F(PetHouse, WhoIsLetGoLeavesAPartOfWhatItAte) {
  TPokemonData cat = Pet(1, kCat, 10);
  cat.pokemon_exp = 90;
  cat.pokemon_starlv = 2;
  cat.pokemon_starexp = 40;
  List<Ref<TPokemonData>> pets{cat};
  // Adds uids 2 to 24, which makes 24 pets with the cat, more than the 20 that can be marked.
  for (std::uint32_t uid = 2; uid < 25; ++uid) pets.push_back(Pet(uid, kPup, 1));
  Own(pets);
  std::string promised;
  // Reckons for the cat alone, before anything is marked; the stock after the release is held
  // against this.
  for (const CostItem& item : GetDecomposeAllItem({1})) promised += Format("{0}x{1} ", item.mCount, item.itemId);
  EXPECT_EQ(promised, "19x1490058 3x1490053 1x1490052 1x1490051 6x1481101 ");

  Tap("FreeButton");
  for (int cell = 0; cell < 12; ++cell) Tap(Page(), "PetGrid", cell);
  EXPECT_EQ(TextOf(Page(), "MarkedCount"), "12/20");
  Tap(Page(), "PetStarGrid", 1);   // two stars: the cat; marks stay
  // Under the star filter cell 0 is the cat, who was not among the first twelve, so the count goes
  // to 13.
  Tap(Page(), "PetGrid", 0);
  EXPECT_EQ(TextOf(Page(), "MarkedCount"), "13/20");
  Tap(Page(), "StartFreeButton");
  Confirm();
  // 24 - 13 = 11 stay. The twelve pups of level 1 add nothing to the feasts, fish and cat tokens,
  // which are just what was promised for the cat.
  EXPECT_EQ(PetsInOrder().size(), 11u);
  EXPECT_EQ(Held(kFeast), 3u);
  EXPECT_EQ(Held(kFish), 1u);
  EXPECT_EQ(Held(kCatToken), 6u);
}

TEST_F(PetHouse, TokensBringAPetAndEachKindGivesARewardOnce) {
  // A cat takes 30 tokens. The one left over is too few for another, so making all at once is
  // refused below.
  Have({{kCatToken, 31}});
  Tap("HandbookButton");
  Tap(Page(), "PetGrid", 0);
  Tap(GetUI<PetComposeUILogic>(), "ComposeButton");
  EXPECT_EQ(Held(kCatToken), 1u);
  EXPECT_EQ(PetsInOrder().size(), 4u);
  GetUI<PetGetUILogic>().OnClose();
  Frame();
  Frame();
  Tap(Page(), "btnComposeAll");
  EXPECT_EQ(Toasts().back(), Localise("ID_PetNotCanCompose"));
  Tap(Page(), "btnCollect");
  auto& collection = GetUI<PetCollectUILogic>();
  const auto pets = GetUIGameObject(CellOf(collection, "listGrdGroups", 0), "listGrdPet");
  // The list may hold cells that are switched off, so the first active one is taken as the cat's.
  const auto cat = std::ranges::find_if(pets->Children(), [](auto& cell) { return cell->IsActiveInHierarchy(); });
  const auto claim = GetUIGameObject(**cat, "btnClaimReward");
  Touch(claim);
  Frame();
  Frame();
  EXPECT_TRUE(Datas<Pets>().PokemonClaimedReward(kCat));
  EXPECT_FALSE(claim->IsActive());
}

TEST_F(PetHouse, NewsOfAPetThatCanBeMadeLastUntilTheHandbookIsOpen) {
  Have({{kCatToken, 30}});
  for (const LobbyEntry* entry : LobbyEntries())
    if (entry->node == std::string("PetButton")) OpenEntry(*entry);
  Frame();
  // Opening the pet page alone does not take the news away; only the handbook does.
  EXPECT_TRUE(HasPetNews());
  Tap("HandbookButton");
  EXPECT_FALSE(HasPetNews());
}

TEST_F(PetHouse, TheHandbookIsWhereHeHasLeftItForAnotherPage) {
  Tap("HandbookButton");
  const auto list = Page().GetGameObject()->GetBelow<ScrollView>()[0];
  const float top = list->Object().position.y;
  list->MoveRelative({0, 60, 0});
  Pass(0.5f);
  OpenByName("EmailUILogic");
  Pass(1);
  // Goes back to the page instead of opening it anew, which is what the kept position is about.
  GameManager::UIManager().BackUIFrame();
  Pass(1);
  EXPECT_NEAR(list->Object().position.y, top + 60, 1);
}

// A kind that the rules don't have, and a bonus that is a plain number.
TEST_F(PetHouse, TheCollectionsOfOtherRulesAreShown) {
  constexpr int kGroup = 990001, kNoKind = 990002, kProperty = 990003;
  SetMetaData(StdPropShow{.Id = kProperty, .Name = "Luck", .Conversion = 0.5f, .Display = " m"});
  // One of the two kinds in this group has no row of its own, so only the cat may get a cell.
  SetMetaData(StdPokemonCollect{.Id = kGroup, .AttributeGroup = kGroup, .RealId1 = kNoKind, .RealId2 = int(kCat)});
  StdPokemonCollectStarAttribute bonus{.Id = kGroup, .AttributeGroup = kGroup, .Num1 = 1};
  bonus.PropID1 = kProperty;
  bonus.PropValue1 = 40;
  // The same 40 is read in three ways: as it is, as hundredths of a percent step (40 / 100 =
  // 0.4%), and times the row's Conversion with its Display behind (40 * 0.5 = 20 m).
  for (const auto& [mode, text] : std::map<int, std::string>{{1, "Luck 40"}, {2, "Luck 0.4%"}, {3, "Luck 20 m"}}) {
    bonus.PropMode1 = mode;
    SetMetaData(bonus);
    EXPECT_EQ(TextOf(PokemonPropDatas(kGroup).at(0)), text);
  }
  auto& collection = Open<PetCollectUILogic>();
  Frame();
  Frame();
  // Counts on the added group being the last row, so its index is the number of rows less one.
  const int last = int(EveryRow<StdPokemonCollect>().size()) - 1;
  const auto pets = GetUIGameObject(CellOf(collection, "listGrdGroups", last), "listGrdPet");
  EXPECT_EQ(std::ranges::count_if(pets->Children(), [](auto& cell) { return cell->IsActive(); }), 1);
}

TEST_F(PetHouse, BehindEveryDoorSomebodyIsFound) {
  Own({Pet(1, kCat, 1), Pet(2, kPup, 1)});
  auto& door = GetUI<PetOpenDoorUILogic>();
  auto& news = GetUI<PetGetUILogic>();
  // Both openings come before any tap, so the second pet has to wait its turn and must not replace
  // the first. Both doors are passed before the news is read, and the news then comes in the same
  // order.
  for (const std::uint32_t pet : {1, 2}) Open<PetOpenDoorUILogic>(NewPets{{pet}, {}});
  for (int i = 0; i < 2; ++i) {
    Pass(1);
    Tap(door, "Mask");
  }
  Pass(1);
  for (const std::uint32_t pet : {1, 2}) {
    EXPECT_EQ(TextOf(news, "PetName"), PetNameOf(Known(pet)));
    Tap(news, "Mask");
    Pass(1);
  }
  EXPECT_FALSE(news.IsVisible());
}
