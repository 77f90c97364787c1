// Star cards and maps, from the sky to the stand-in's captain and back.
#include "data/global/ships/star_cards.h"
#include "core/device/game_prefs.h"
#include "data/global/items/storage.h"
#include "data/global/player/currencies.h"
#include "data/global/player/whole_datas.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_STARMAP.h"
#include "ships/loadouts/StarSaveProjectUILogic.h"
#include "ships/stars/CardFilter.h"
#include "ships/stars/StarAtlasPrayUILogic.h"
#include "ships/stars/StarAtlasUILogic.h"
#include "ships/stars/StarMapPackageCardInfoUILogic.h"
#include "ships/stars/StarMapPackageUILogic.h"
#include "ships/stars/StarMapUILogic.h"
#include "tables/StdStarAtlas.h"
#include "tables/StdStarAtlasLevelUp.h"
#include "tables/StdStarCardPrayCost.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/purse_last.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/common/QuickUI.h"
#include "ui/common/dialogs/DialogUILogic.h"
using namespace PROTO_STARMAP;

namespace {
struct StarCardsOfACaptain : Lobby, testing::Test {
  StarCardsOfACaptain() {
    OpenMetaData();
    // A fixed seed makes the draws come out the same on each run.
    standin::gChance.seed(1);
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    room.Tell(PROTO_ITEM::SM_ITEM_PACK);
    // Here the client also asks for what it needs instead of just being told. Maps 1 and 2 are
    // requested, which is enough for the test that changes from one to the other.
    for (const std::uint32_t map : {1, 2}) Send(CM_STARMAP_INFO, {.StarMapStdId = map});
    SendServerStarMapPackageInfo();
    Send(CM_STARMAP_STARCARD_LOTTERY_INFO);
    // With this set, the pages don't introduce themselves; the test of the jump sets it to false
    // to get the introduction.
    GamePrefs::SetBoolValue(PrefsType_StarMapInlayAndPray, true);
  }
  template <class T>
  T& Page(const Any& param = nullptr) {
    T& page = Open<T>(param);
    Pass(0.5f);
    return page;
  }
  StarAtlasUILogic& Map() {
    StarAtlasUILogic::OpenUI(1, 1);
    Pass(0.5f);
    return GetUI<StarAtlasUILogic>();
  }
  static int Diamonds() { return Datas<Currencies>().GetCurrencyNum(1); }
  static Ref<TStarCardData> CardIn(std::uint32_t place) { return Datas<StarMaps>().GetStarMapCardInfo(1, place); }
  static Ref<TStarCardData> CardNamed(const std::string& id) { return Datas<StarMaps>().StarMapCardInfo[id]; }
  static std::size_t Cards() { return Datas<StarMaps>().StarMapCardInfo.Count(); }

  standin::LobbyHere server{standin::ReadScenario(SCENARIOS "/player.txt")};
  standin::Room& room = server.room;
};
}

TEST(CardFilter, ValuesOfAKindAreAlternativesAndKindsMustAllHold) {
  StarCard orangeHeart, mainOfThree, scattered;
  orangeHeart.suit = StarCard::Heart;
  orangeHeart.quality = StarCard::Orange;
  mainOfThree.kind = StarCard::Main;
  mainOfThree.map = 3;
  scattered.kind = StarCard::Scattered;
  CardFilter filter;
  EXPECT_TRUE(filter.Passes(orangeHeart, false));
  // Together these mean Heart and (Orange or Red). The orange heart meets both kinds, while the
  // scattered card was given neither suit nor quality.
  filter.AddFilterConditions(CardFilter::Poker, StarCard::Heart);
  filter.AddFilterConditions(CardFilter::Quality, StarCard::Orange);
  filter.AddFilterConditions(CardFilter::Quality, StarCard::Red);
  EXPECT_TRUE(filter.Passes(orangeHeart, false));
  EXPECT_FALSE(filter.Passes(scattered, false));
  filter.Clear();
  // MainStar and ScatteredStar count as one kind between them: a card passes as a main star of map
  // 3 or as a scattered one, though no card could be both.
  filter.AddFilterConditions(CardFilter::MainStar, 3);
  filter.AddFilterConditions(CardFilter::ScatteredStar, 1);
  EXPECT_TRUE(filter.Passes(mainOfThree, false) && filter.Passes(scattered, false));
  EXPECT_FALSE(filter.Passes(orangeHeart, false));
  filter.AddFilterConditions(CardFilter::State, CardFilter::NotEquipped);
  EXPECT_FALSE(filter.Passes(scattered, true));
  filter.RemoveFilterConditions(CardFilter::State, CardFilter::NotEquipped);
  EXPECT_TRUE(filter.Passes(scattered, true));
}

TEST_F(StarCardsOfACaptain, PrayersAreFreeThenTakeTicketsThenDiamonds) {
  auto& page = Page<StarAtlasPrayUILogic>();
  const auto price = [&] { return TextOf(page, "BtnOne/LblCostNum"); };
  EXPECT_EQ(TextOf(page, "BtnTen/LblCostNum"), "405");
  // Seven draws are shown as free, those that a ticket pays for among them. OnClose() ends the
  // show of the drawn card and leaves the page open, so the next turn can touch the button again.
  for (int drawn = 0; drawn < 7; ++drawn) {
    EXPECT_EQ(price(), Localise("ID_Shop_free")) << drawn;
    Touch(page, "BtnOne/Draw");
    Pass(0.1f);
    page.OnClose();
    Pass(0.1f);
  }
  EXPECT_EQ(price(), "80");
  Touch(page, "BtnOne/Draw");
  Pass(0.5f);
  ASSERT_TRUE(IsOpenByName("DialogUILogic")) << "it was free until now";
  Touch(GetUI<DialogUILogic>(), "OKButton");
  Pass(0.1f);
  EXPECT_EQ(Diamonds(), 3680 - 80);
}

TEST_F(StarCardsOfACaptain, ATicketThatIsGoneIsNoPriceAnyMore) {
  constexpr std::uint32_t kTicket = 1203008;
  auto& page = Page<StarAtlasPrayUILogic>();
  while (standin::HeldOf(room, kTicket)) {
    ASSERT_EQ(TextOf(page, "BtnOne/LblCostNum"), Localise("ID_Shop_free"));
    // Holds back the news of the purse until Tell(), so the client hears of the drawn card before
    // it hears that the ticket is gone.
    PurseLast purse(room);
    Touch(page, "BtnOne/Draw");
    purse.Tell();
    Pass(0.1f);
    page.OnClose();
    Pass(0.1f);
  }
  const int before = Diamonds();
  // The page still says free although the last ticket is spent. The touch then takes no diamonds
  // and brings the label up to 80 instead.
  Touch(page, "BtnOne/Draw");
  Pass(0.1f);
  EXPECT_EQ(Diamonds(), before) << "he has read of a free one";
  EXPECT_EQ(TextOf(page, "BtnOne/LblCostNum"), "80");
}

TEST_F(StarCardsOfACaptain, APrayerThatTakesNoTicketLeavesHimHis) {
  constexpr std::uint32_t kTicket = 1203008;
  for (const auto& row : EveryRow<StdStarCardPrayCost>()) {
    // Each row is copied, changed and set again before the first prayer is sent and before the
    // page opens, so both go by prices that allow no ticket.
    StdStarCardPrayCost step = *row;
    step.isCanUseTicket = 0;
    SetMetaData(step);
  }
  const std::uint32_t tickets = standin::HeldOf(room, kTicket);
  ASSERT_GT(tickets, 0u);
  // Sent without the page to use up the free prayer; otherwise the touch below would cost nothing
  // and the comparison with the label would show little.
  SendToServerStarCardLottery(ELotteryWay_only, 0);   // the first one is free
  auto& page = Page<StarAtlasPrayUILogic>();
  const std::string price = TextOf(page, "BtnOne/LblCostNum");
  const std::uint32_t before = standin::AmountOf(room, 1);
  Touch(page, "BtnOne/Draw");
  Pass(0.1f);
  EXPECT_EQ(ToText(before - standin::AmountOf(room, 1)), price);
  EXPECT_EQ(standin::HeldOf(room, kTicket), tickets);
}

TEST_F(StarCardsOfACaptain, APlaceIsFreeAsSoonAsTheServerSaysSo) {
  auto& map = Map();
  const auto cards = Datas<StarMaps>().GetStarMapData(1)->StarCardData;
  ASSERT_FALSE(cards.empty());
  // Counts the places whose picture shows. A place without a TexIcon is passed over, and a picture
  // under a hidden parent doesn't count.
  const auto filled = [&] {
    int count = 0;
    for (const auto& place : GetUIGameObject(*map.GetGameObject(), "PnlStars")->Children())
      if (const auto picture = GetUIGameObject(*place, "TexIcon")) count += picture->IsActiveInHierarchy();
    return count;
  };
  const int pictures = filled();
  // This message tells of the place alone; the page must clear it without waiting for the one
  // about the card.
  room.Send(SM_STARMAP_STARCARD_DEMOUNT, {.StarMapId = 1, .StarSlotId = cards[0]->StarSlotId});   // the card follows
  Frame();
  EXPECT_EQ(filled(), pictures - 1);
}

TEST_F(StarCardsOfACaptain, DrawnCardsLandTurnOverAndAreNewInTheBag) {
  auto& page = Page<StarAtlasPrayUILogic>();
  const std::size_t before = Cards();
  Touch(page, "BtnTen/Draw");
  Pass(0.3f);
  EXPECT_FALSE(IsShown(page, "PnlMain"));
  // Closing this early ends the show and brings the main panel back. The ten cards are his all the
  // same, as the count of 20 at the end shows.
  page.OnClose();
  Pass(0.1f);   // too early
  EXPECT_TRUE(IsShown(page, "PnlMain"));
  Touch(page, "BtnTen/Draw");
  Pass(0.5f);
  const auto faceDown = [&] {
    int count = 0;
    for (int i = 0; i < 10; ++i) count += GetUIGameObject(CellOf(page, "RewardGrid", i), "EffectBG")->IsActive();
    return count;
  };
  // What the mask does depends on the stage: while cards are still landing it turns none, once
  // they lie there it turns the rest, and with all face up it ends the show.
  Touch(page, "SprMask");
  Pass(0.5f);
  EXPECT_EQ(faceDown(), 10);   // not all have landed
  Pass(1);
  Touch(GetUIGameObject(CellOf(page, "RewardGrid", 3), "EffectBG"));
  Pass(0.5f);
  EXPECT_EQ(faceDown(), 9);
  Touch(page, "SprMask");
  Pass(1);
  EXPECT_EQ(faceDown(), 0);
  Touch(page, "SprMask");
  Pass(0.3f);
  EXPECT_TRUE(IsShown(page, "PnlMain"));
  EXPECT_EQ(Cards(), before + 20);
  EXPECT_TRUE(IsShown(page, "TypeGrid/Package/RedPoint"));

  auto& bag = Page<StarMapPackageUILogic>();
  EXPECT_TRUE(GetUIGameObject(CellOf(bag, "SkinTypeGrid", 0), "new")->IsActiveInHierarchy());
}

TEST_F(StarCardsOfACaptain, TheLightOfKeysLeadsFromOneConstellationToAnotherAndOpensIt) {
  Page<StarMapUILogic>();
  Pass(3);   // until he looks up
  // This first press only brings the light; the second, after the move, opens what is lit. Ten
  // seconds then leave time for the flight to the map.
  gLight.Press();
  gLight.Release();
  Pass(1);
  const auto lit = [] { return gKeyFocus ? ToText(GetUIComponet<Label>(*gKeyFocus, "Name")->text) : ""; };
  const std::string first = lit();
  gLight.Move({1, 0});
  const std::string next = lit();
  EXPECT_NE(next, first);
  gLight.Press();
  gLight.Release();
  Pass(10);
  EXPECT_EQ(TextOf(GetUI<StarAtlasUILogic>(), "LblTitle"), next);
}

TEST_F(StarCardsOfACaptain, AJumpLeadsToAMapAndBackToWhereItBegan) {
  Datas<WholeDatas>().GuideFinish = true;   // so that each page introduces itself
  GamePrefs::SetBoolValue(PrefsType_StarMapInlayAndPray, false);
  QuickUI::ShowQuickUI(QuiickUI_StarMap);
  Pass(1);
  // The introduction is closed first, then the map. That has to lead out altogether: neither of
  // them may stay open, nor the sky, which he didn't open himself.
  CloseByName("MilitaryFunctionPreviewUILogic");
  Pass(0.5f);
  Touch(GetUI<StarAtlasUILogic>(), "CloseButton");
  Pass(0.5f);
  for (const char* screen : {"StarMapUILogic", "StarAtlasUILogic", "MilitaryFunctionPreviewUILogic"})
    EXPECT_FALSE(IsOpenByName(screen)) << screen;
}

TEST_F(StarCardsOfACaptain, OneTouchFillsTheFreePlacesOfAKindWithTheBestCards) {
  auto& map = Map();
  EXPECT_EQ(CountOfSuit(1, StarCard::Heart), 2);
  EXPECT_FALSE(CardIn(7));
  map.OpenPnlScardInfo(7, StarCard::Scattered);
  Pass(0.1f);
  Touch(map, "BtnOneKeyInlay");
  Pass(0.3f);
  // Starts at Red, and no place may hold a better card than the one before it, so the best go to
  // the lowest numbers. Equal neighbours are fine.
  int worst = StarCard::Red;
  for (std::uint32_t place = 7; place <= 11; ++place) {
    ASSERT_TRUE(CardIn(place)) << place;
    EXPECT_LE(StarCard(*CardIn(place)).quality, worst);
    worst = StarCard(*CardIn(place)).quality;
  }
  EXPECT_EQ(StarCard(*CardIn(7)).quality, StarCard::Orange);
  EXPECT_EQ(TextOf(map, "BtnSuit1/Count"), ToText(CountOfSuit(1, StarCard::Heart)));
  EXPECT_FALSE(IsShown(map, "PnlScardChange"));
}

TEST_F(StarCardsOfACaptain, ALockedCardStaysInItsPlace) {
  auto& map = Map();
  map.OpenPnlScardInfo(6, StarCard::Scattered);
  Pass(0.1f);
  for (const char* button : {"BtnRemove", "BtnChange"}) {
    Touch(map, button);
    Pass(0.1f);
    EXPECT_EQ(Toasts().back(), Localise("eError_StarMap_CardLocked"));
  }
  // Opens the lock. The same BtnRemove that was refused above then works, so the lock alone stood
  // in the way.
  Touch(map, "BtnLock");
  Pass(0.1f);
  Touch(map, "BtnRemove");
  Pass(0.1f);
  EXPECT_FALSE(CardIn(6));
}

TEST_F(StarCardsOfACaptain, ASavedSchemePutsCardsBackInTheirPlaces) {
  Touch(Map(), "BtnSaveProject");
  Pass(0.5f);
  auto& schemes = GetUI<StarSaveProjectUILogic>();
  const auto tap = [&](const char* button) {
    Touch(schemes, button);
    Pass(0.7f);
  };
  tap("btnAdd");
  GetUIComponet<InputField>(*schemes.GetGameObject(), "inpName")->Set("Storm");
  tap("btnSave");
  ASSERT_TRUE(CardIn(2));
  // Taken out by a request, not through the page, and after the scheme was saved. Place 2 is
  // therefore filled in the scheme and empty on the map when the scheme is applied.
  SendToServerStarCardDemount(1, 2);
  ASSERT_FALSE(CardIn(2));
  tap("btnApply");
  EXPECT_TRUE(CardIn(2));
}

TEST_F(StarCardsOfACaptain, AnAnswerAmidAChangeOfMapsLeavesAllButtonsWorking) {
  auto& map = Map();
  EXPECT_EQ(map.StarAtlasId(), 1u);
  Touch(map, "BtnRightMap");
  Pass(0.5f);
  EXPECT_TRUE(map.IsChanging());
  Touch(map, "BtnUpLevel");
  Pass(0.1f);
  EXPECT_FALSE(IsShown(map, "PnlMapUpLevel"));
  // The answer comes while the change is still running. It ends the change at once, with map 2 in
  // place; if IsChanging() stayed true, the button that did nothing above would go on doing
  // nothing.
  SendToServerStarCardDemount(1, 2);
  EXPECT_FALSE(map.IsChanging());
  EXPECT_EQ(map.StarAtlasId(), 2u);
  Pass(0.1f);
  Touch(map, "BtnUpLevel");
  Pass(0.1f);
  EXPECT_TRUE(IsShown(map, "PnlMapUpLevel"));
}

TEST_F(StarCardsOfACaptain, AMapRisesAndGivesBackWhatItTook) {
  const int levels = GetMetaData<StdStarAtlas>(1)->starAtlasLevelUp;
  // An extra row for the same growth, at level 0 and without a price. The amounts below have to
  // come out right with it in the table.
  SetMetaData(StdStarAtlasLevelUp{.id = 9999, .starLelProgm = levels, .starLv = 0});   // other rules begin there
  auto& map = Map();
  const auto crystals = [] { return Datas<Storage>().GetStuffCountByStdID(2131); };
  Touch(map, "BtnUpLevel");
  Pass(0.1f);
  EXPECT_EQ(TextsOf(map, "LblUpLevelCost").substr(0, 3), "x40");
  Touch(map, "BtnMapUpLevel");
  Pass(0.1f);
  EXPECT_EQ(TextOf(map, "LblLevel"), Localise("ID_UtilityLV_1", 4));
  EXPECT_EQ(crystals(), 260u - 40);
  Touch(map, "BtnCloseLevel");
  Touch(map, "BtnUpLevelReset");
  Pass(0.1f);
  EXPECT_EQ(TextsOf(map, "LblUpLevelCost").substr(0, 3), "x56");   // four fifths of 10, 20 and 40
  SendToServerStarMapRESET(1);
  Pass(0.1f);
  // 260 less the 40 of the last rise, plus 56 of the 70 that three rises took: 276.
  EXPECT_EQ(crystals(), 260u - 40 + 56);
  Touch(map, "BtnMapUpLevel");
  Pass(0.1f);
  EXPECT_EQ(Toasts().back(), Localise("ID_StarMapLevelResetTips"));
}

TEST_F(StarCardsOfACaptain, ThreeEqualCardsBecomeABetterOne) {
  auto& bag = Page<StarMapPackageUILogic>();
  Touch(bag, "Synthesis");
  Pass(0.1f);
  Touch(bag, "ScatteredStar");
  Touch(bag, "Green");
  Pass(0.1f);
  const std::size_t before = Cards();
  // The first card touched is the one that stays: s4 is kept and rises to level 1, and the two
  // chosen after it are used up, so the bag holds two fewer.
  Touch(&CellOf(bag, "SkinTypeGrid", 0));
  Pass(0.1f);
  const std::string kept = "s4";
  EXPECT_EQ(TextOf(bag, "Chosen"), "1/3");
  const std::string fee = Format("RoleCommon/{0}", NextMerge(*CardNamed(kept)).currency), pieces = "RoleCommon/2134";
  EXPECT_TRUE(IsShown(bag, fee) && !IsShown(bag, pieces));   // the purse shows what the merge takes
  Touch(bag, "SynthesisChoose");
  Pass(0.1f);
  EXPECT_EQ(Toasts().back(), Localise("ID_StarCardSynthesisCardNum", 3));
  for (const int card : {1, 2}) {
    Touch(&CellOf(bag, "SkinTypeGrid", card));
    Pass(0.1f);
  }
  // A fourth card is refused, but the three chosen before stay chosen, since the merge then goes
  // through.
  Touch(&CellOf(bag, "SkinTypeGrid", 3));
  Pass(0.1f);
  EXPECT_EQ(Toasts().back(), Localise("eError_StarMap_SelectionMax"));
  Touch(bag, "SynthesisChoose");
  Pass(1);
  EXPECT_EQ(Cards(), before - 2);
  EXPECT_EQ(CardNamed(kept)->Level, 1u);
  const auto& viewer = GetUI<StarMapPackageCardInfoUILogic>();
  EXPECT_TRUE(IsShown(viewer, "Aim"));
  Pass(2);
  EXPECT_TRUE(IsShown(viewer, "Info"));
}

TEST_F(StarCardsOfACaptain, AllButKeptOnesAreDecomposedAtOnce) {
  // Locked before the bag opens; s4 matches both filters and would otherwise go with the rest when
  // all are chosen.
  SendToServerStarCardBreakLock("s4", true);
  Pass(0.1f);
  auto& bag = Page<StarMapPackageUILogic>();
  Touch(bag, "Decompose");
  Pass(0.1f);
  Touch(bag, "ScatteredStar");
  Touch(bag, "Green");
  Pass(0.1f);
  const std::size_t before = Cards();
  Touch(bag, "AllChoose");
  Touch(bag, "DecomposeChoose");
  Pass(0.5f);
  EXPECT_LT(Cards(), before);
  EXPECT_TRUE(CardNamed("s4"));
}

TEST_F(StarCardsOfACaptain, OfMergedCardsTheOneThatWasTouchedFirstIsRaised) {
  auto& bag = Page<StarMapPackageUILogic>();
  Touch(bag, "Synthesis");
  Pass(0.1f);
  Touch(bag, "ScatteredStar");
  Touch(bag, "Green");
  Pass(0.1f);
  // Works out the bag's list by hand: scattered green cards that are in no map, in the order of
  // AllStarCards(). The indices used below are right as long as the bag filters and sorts the same
  // way.
  const StarCards all = AllStarCards(),
                  shown = Where(all, [](auto& card) {
                    const StarCard kind(*card);
                    return kind.kind == StarCard::Scattered && kind.quality == StarCard::Green && !card->StarMapId;
                  });
  int last = 0;
  for (int i = 1; i < int(shown.size()); ++i)
    if (AreSameForMerging(*shown[0], *shown[i])) last = i;
  const std::string wanted = shown[last]->StarCardSId;
  // Once touched, the wanted card moves to cell 0, and cells 1 and 2 then hold others. It has to
  // start at 2 or beyond, so that it isn't already among the first two.
  ASSERT_GE(last, 2);
  for (const int card : {last, 1, 2}) {   // it leads the list from now on
    Touch(&CellOf(bag, "SkinTypeGrid", card));
    Pass(0.1f);
  }
  Touch(bag, "SynthesisChoose");
  Pass(1);
  EXPECT_EQ(CardNamed(wanted)->Level, 1u);
}

TEST_F(StarCardsOfACaptain, AfterAMergeTheBagStaysAtEqualCards) {
  auto& bag = Page<StarMapPackageUILogic>();
  Touch(bag, "Synthesis");
  Pass(0.1f);
  GetUIComponet<Toggle>(*bag.GetGameObject(), "Skip")->Set(true);   // no show of the risen card
  Touch(bag, "ScatteredStar");
  Touch(bag, "Green");
  Pass(0.1f);
  Touch(&CellOf(bag, "SkinTypeGrid", 0));
  Pass(0.1f);
  for (const int card : {1, 2}) {
    Touch(&CellOf(bag, "SkinTypeGrid", card));
    Pass(0.1f);
  }
  Touch(bag, "SynthesisChoose");
  Pass(1);
  // Nothing is chosen any more, yet the bag still counts towards three, so the next merge can
  // start from here.
  EXPECT_EQ(TextOf(bag, "Chosen"), "0/3");
}

TEST_F(StarCardsOfACaptain, ARecastCardShowsItsNewLines) {
  auto& bag = Page<StarMapPackageUILogic>();
  Touch(bag, "Recast");
  Pass(0.1f);
  const std::string before = TextsOf(bag, "LblPro2");
  for (int i = 0; i < 3; ++i) {
    Touch(&CellOf(bag, "SkinTypeGrid", i));
    Pass(0.1f);
  }
  Touch(bag, "RecastChoose");
  Pass(0.2f);
  // The lines of the whole page are joined into one string, so one changed line is enough.
  EXPECT_NE(TextsOf(bag, "LblPro2"), before);
}

TEST_F(StarCardsOfACaptain, ThousandsOfCardsTakeAFewCells) {
  // Put straight into the client's data, with the remainders spreading them over types, qualities
  // and suits: card 20 gets type 4, quality 1 and suit 9. The grid must then make do with fewer
  // than 40 children, so it can't hold a cell for each card.
  for (int i = 0; i < 2000; ++i)
    Datas<StarMaps>().UpdateStarMapCardInfo(TStarCardData{.StarCardSId = "x" + ToText(i),
                                                          .CardType = std::uint32_t(i % 17 + 1),
                                                          .CardQuality = std::uint32_t(i % 4 + 1),
                                                          .CardSuit = std::uint32_t(i % 12 + 1)});
  auto& bag = Page<StarMapPackageUILogic>();
  EXPECT_LT(GetUIGameObject(*bag.GetGameObject(), "SkinTypeGrid")->ChildCount(), 40u);
}

TEST_F(StarCardsOfACaptain, TheSkyTurnsAndATouchOnAConstellationFliesThere) {
  GamePrefs::SetIntValue(PrefsType_StarMap, 1);   // no guide
  auto& sky = Page<StarMapUILogic>();
  Pass(2);
  SceneObject& ground = *GetUIGameObject(*sky.GetGameObject(), "Skybox");
  const auto cellOf = [&](int i) {
    return GetUIGameObject(*sky.GetGameObject(), "3dImage")->Child(std::size_t(i) + 1);
  };
  const glm::vec2 place = cellOf(0)->position;
  PointerDown(1, place);
  Frame();
  // The finger moves in two steps, with a frame after each, before it is lifted; that turns the
  // sky instead of choosing a constellation. The wide margin lets the cell end anywhere from 45 to
  // 135 to the right.
  PointerMoved(1, place + glm::vec2(20, 0));
  Frame();
  PointerMoved(1, place + glm::vec2(90, 0));
  Frame();
  PointerUp(1, place + glm::vec2(90, 0));
  Pass(0.2f);
  EXPECT_NEAR(cellOf(0)->position.x - place.x, 90, 45);
  EXPECT_TRUE(ground.IsActiveInHierarchy());
  Pass(1);
  // The place is read again, since the sky has turned and the old one could miss the cell. Down
  // and up at the same point make it a touch, not a drag.
  const glm::vec2 now = cellOf(0)->position;
  PointerDown(1, now);
  Frame();
  PointerUp(1, now);
  Pass(0.2f);
  // Has no effect while the flight runs: the sky stays, and the map opens as if nothing had been
  // asked.
  sky.OnClose();
  Pass(0.2f);   // not amid the flight
  EXPECT_TRUE(sky.IsVisible());
  Pass(5);
  EXPECT_TRUE(GetUI<StarAtlasUILogic>().IsVisible());
  EXPECT_EQ(GetUI<StarAtlasUILogic>().StarAtlasId(), 1u);
  GetUI<StarAtlasUILogic>().Close();
  Pass(1.5f);
  EXPECT_TRUE(sky.IsVisible());
}
