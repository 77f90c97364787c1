// The world map and a country's hall by rules and with a server that aren't our own.
#include "data/global/records.h"
#include "data/global/worldmap/countries.h"
#include "data/global/worldmap/country_fleets.h"
#include "data/global/worldmap/escorts.h"
#include "data/global/worldmap/nobility.h"
#include "data/global/worldmap/teams.h"
#include "data/global/worldmap/war_rules.h"
#include "data/tables/queries.h"
#include "handlers/worldmap/countries.h"
#include "handlers/worldmap/escorts.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "messages/PROTO_SOCIAL_SLG_WAR_FIGHTGROUP.h"
#include "tables/StdSLGCommander.h"
#include "tables/StdSLGCountry.h"
#include "tables/StdSLGCountryJob.h"
#include "tables/StdSLGEscortParam.h"
#include "tables/StdSLGFetterBuff.h"
#include "tables/StdSLGRankingReward.h"
#include "tables/StdSLGScience.h"
#include "tables/StdSLGScienceType.h"
#include "tables/StdSLGWarItem.h"
#include "tables/StdSLGWarParam.h"
#include "tables/StdSLGWarShop.h"
#include "tables/StdSLGWarship.h"
#include "tests/world/sea_war.h"
#include "tools/standin/servers/world/purse.h"
#include "world/academy/DazuZaVareScienceTechnologyUILogic.h"
#include "world/country/DazuZaVareCountryDetailsUILogic.h"
#include "world/country/DazuZaVareCountryUILogic.h"
#include "world/country/DazuZaVareMainUILogic.h"
#include "world/gains/NationalWarShopUILogic.h"
#include "world/gains/NationalWarUseItemUILogic.h"
#include "world/gains/SLGWarIncomeUILogic.h"
#include "world/orders/ArmyGroupStationedUILogic.h"
#include "world/raids/DazuZaVarePlunderUILogic.h"
#include "world/teams/EscorSelectShipFrame.h"
#include "world/teams/FormationUILogic.h"
using namespace PROTO_SOCIAL_SLG_COUNTRY;

namespace {
constexpr int kDiamonds = 1;

// The three requests fill the data that the country pages read, and the diamonds make prices such
// as 3 or 7 affordable. The destructor empties the data again, because it is shared by the whole
// program and would reach the next test.
struct OtherRules : SeaWar {
  OtherRules() {
    SendSLGGetCountryList();
    SendSLGGetMyCountryRoleInfo();
    SendToServerSLGCountryCOUNTRY_TEAMDATA();
    standin::Earn(room, kDiamonds, 100);
  }
  ~OtherRules() override {
    Datas<Countries>() = {};
    Datas<CountryFleets>() = {};
    Datas<Escorts>() = {};
    Datas<WorldMapTeams>() = {};
  }
};
}

TEST_F(OtherRules, SuppliesMayCostMoney) {
  StdSLGWarItem item = *FirstRow(&StdSLGWarItem::Type, int(NationalWarUseItemUILogic::Recover));
  // The type and the ID together turn the price into money: one use now takes 7 diamonds where it
  // took an item.
  item.ConsumeType1 = 1;
  item.ConsumeID = kDiamonds;
  item.ConsumeNum = 7;
  SetMetaData(item);
  // The ships are damaged on the server's side, since a repair that helps nobody isn't charged.
  for (const auto& ship : standin::TeamsOf(room)[0]->WarshipList) ship->CurHp = 1;
  NationalWarUseItemUILogic::Show(NationalWarUseItemUILogic::Recover, {Team(0)});
  auto& page = GetUI<NationalWarUseItemUILogic>();
  Pass(0.5f);
  const int before = Money(kDiamonds);
  // The label shows what one has against what one use costs, so with 100 diamonds it would contain
  // 100/7.
  EXPECT_NE(GetUIComponet<Label>(CellOf(page, "GoodsGrid", 0), "Stock")->text.find(Format("{0}/7", before)),
            std::string::npos);
  Tap(page, "UseButton");
  EXPECT_EQ(Money(kDiamonds), before - 7);
}

TEST_F(OtherRules, RepairsForAllNameTheirTeams) {
  StdSLGWarItem item = *FirstRow(&StdSLGWarItem::Type, int(NationalWarUseItemUILogic::Recover));
  // Makes the repair one for all teams. Only Team(0) is handed to the page, yet the request has to
  // carry the IDs of the others as well.
  item.TargetType = 2;
  SetMetaData(item);
  // The counter below refers to a local variable, so the old link has to be back before the test
  // returns.
  const auto line = gLink.send;
  std::size_t named = 0;
  gLink.send = [&](Command command, std::string body) {
    if (command == PROTO_SOCIAL_SLG_WAR::CSM_SLGWAR_USE_ITEM)
      named = Decode<PROTO_SOCIAL_SLG_WAR::TCSM_SLGWAR_USE_ITEM>(body).TeamIDs.size();
  };
  NationalWarUseItemUILogic::Show(NationalWarUseItemUILogic::Recover, {Team(0)});
  Pass(0.5f);
  Tap(GetUI<NationalWarUseItemUILogic>(), "UseButton");
  EXPECT_GT(named, 1u);
  gLink.send = line;
}

TEST_F(OtherRules, NewNumbersOfTheWarHoldAtOnce) {
  constexpr int kOrders = 46;
  const int before = GetSLGMapParam().ActionNumMax;
  // The limit is read once before this change, so a value remembered from that first reading would
  // be noticed.
  SetMetaData(StdSLGWarParam{.ID = kOrders, .Param = before + 5});
  EXPECT_EQ(GetSLGMapParam().ActionNumMax, before + 5);
}

TEST_F(OtherRules, TheWarShopHasATabForEachType) {
  for (const auto& goods : EveryRow<StdSLGWarShop>()) {
    StdSLGWarShop moved = *goods;
    // Type 1 becomes 2 and the rest become 5, which leaves two types with a gap between them. The
    // shop should have tabs 0 and 1 and none at 2, so tabs can't be counted from the type numbers.
    moved.Type = goods->Type == 1 ? 2 : 5;
    moved.ConsumeType1 = 1;
    moved.ConsumeId1 = kDiamonds;
    moved.ConsumeNum1 = 3;
    SetMetaData(moved);
  }
  auto& shop = Open<NationalWarShopUILogic>();
  Pass(0.5f);
  // All goods cost diamonds now, so the purse at the top has to show these and not medals.
  EXPECT_EQ(TextOf(shop, "Medals"), ToText(Money(kDiamonds)));
  EXPECT_EQ(GetUIComponet<Label>(CellOf(shop, "SkinTypeGrid", 0), "Price")->text, "3") << "not red";
  const std::string first = TextsOf(shop, "LimitCount");
  TapCell(shop, "TypeGrid", 1);
  EXPECT_NE(TextsOf(shop, "LimitCount"), first);
  EXPECT_THROW(CellOf(shop, "TypeGrid", 2), GameError);
}

TEST_F(OtherRules, TheWarShopHasGoodsWithoutALimit) {
  // The first row by Order among those of type 1, which is the one that the page puts in cell 0.
  StdSLGWarShop goods = *SortedBy(&StdSLGWarShop::Order, RowsWhere(&StdSLGWarShop::Type, 1))[0];
  // A SumCount of -1 stands for no limit. Taken as a plain number it would look like less than
  // nothing left and lock the button.
  goods.SumCount = -1;
  SetMetaData(goods);
  auto& shop = Open<NationalWarShopUILogic>();
  Pass(0.5f);
  const auto& cell = CellOf(shop, "SkinTypeGrid", 0);
  EXPECT_EQ(GetUIComponet<Label>(cell, "LimitCount")->text, "");
  EXPECT_TRUE(GetUIComponet<Button>(cell, "BuyButoon")->isEnabled);
}

TEST_F(OtherRules, IncomeIsAskedForThoughNoTeamHeldOut) {
  const auto line = gLink.send;
  int asked = 0;
  gLink.send = [&](Command command, std::string) {
    // The comparison gives 1 or 0, so other commands that pass leave the count alone.
    asked += command == PROTO_SOCIAL_SLG_WAR::CSM_SLGWAR_GET_STATIONED_REWARD;
  };
  auto& page = Open<SLGWarIncomeUILogic>();
  Pass(0.5f);
  Tap(page, "GetBtn");
  EXPECT_EQ(asked, 1);
  gLink.send = line;
}

TEST_F(OtherRules, OnlyNewsOfPlacesChangeWhatTheCountryHolds) {
  using namespace PROTO_SOCIAL_SLG_WAR;
  const auto count = [] { return Datas<WarMap>().MySLGCountryInfo()->OccupiedGrids.size(); };
  // Sets a known start of one grid, whatever the server told before.
  Datas<WarMap>().MySLGCountryInfo()->OccupiedGrids = {20020};
  // News of an area makes 20021 known as ours, which is enough to pass through it from 20020 to
  // 20022, but it isn't added to the country's list.
  Receive(SCM_SLGWAR_MAP_AREA, {.GridInfos = {TGridInfo{.GridID = 20021, .CountryID = 1, .Type = 2}}});
  EXPECT_EQ(count(), 1u);
  EXPECT_TRUE(Datas<WarMap>().IsMapGridReachable(20020, 20022)) << "though it is known to be ours";
  // An update of a single grid does count, so the list now holds 20020 and 20022.
  Receive(SCM_SLGWAR_GRID_UPDATE, {.GridInfo = TGridInfo{.GridID = 20022, .CountryID = 1, .Type = 2}});
  EXPECT_EQ(count(), 2u);
}

TEST_F(OtherRules, WhoeverLooksAtAGatheringAsksOnceThatItSails) {
  using namespace PROTO_SOCIAL_SLG_WAR_FIGHTGROUP;
  const auto line = gLink.send;
  int asked = 0;
  gLink.send = [&](Command command, std::string) { asked += command == CSM_SLGWAR_FIGHTGROUP_DEPART; };
  // An EndTime of 1 is long past, so the gathering is due as soon as it is shown. The originator
  // is somebody else, so the request doesn't depend on being the one who called it.
  ArmyGroupStationedUILogic::Show(int(kFishery), ArmyGroupStationedUILogic::Concentrate,
                                  TFightGroup{.FightGroupID = "1", .Originator = "somebody", .EndTime = 1});
  // A whole second with the page open, in which a request repeated at every update would be
  // counted many times.
  Pass(1);
  EXPECT_EQ(asked, 1);
  gLink.send = line;
}

TEST_F(OtherRules, ConvoysSailWithTheTeamThatTheServerChose) {
  // Written straight into the client's data, as if the server had named team 2.
  Datas<WorldMapTeams>().TeamEscortTeamData[ETeamEscort]->DefaultTeamIndex = 2;
  FormationUILogic::ShowFormation(0, 2, FormationUILogic::Edit, ETeamEscort);
  Pass(0.5f);
  EXPECT_EQ(Datas<WorldMapTeams>().NowSLGTeamId, 2u);
  auto& page = GetUI<FormationUILogic>();
  const std::string shown = TextsOf(page, "ShipNameLabel");
  page.ChooseShip(4);
  Pass(0.7f);
  auto& ships = GetUI<EscorSelectShipFrame>();
  // Confirms without a choice, which must leave the slot as it was and not clear it or fill it
  // with some first ship.
  Tap(ships, "SureOkButton");
  EXPECT_EQ(TextsOf(page, "ShipNameLabel"), shown) << "nobody was touched";
  page.ChooseShip(4);
  Pass(0.7f);
  TapCell(ships, "ShipGrid", 0);
  Tap(ships, "SureOkButton");
  // Place 4 of team 2 holds a ship once a cell was touched before confirming.
  EXPECT_NE(Datas<WorldMapTeams>().GetEscortWarship(ETeamEscort, 2, 4), 0u);
}

TEST_F(OtherRules, EscortsShowThePropertiesThatTheirShipsHave) {
  FormationUILogic::ShowFormation(0, 2, FormationUILogic::Edit, ETeamEscort);
  Pass(0.5f);
  auto& page = GetUI<FormationUILogic>();
  // TextsOf puts a comma between the texts, so their number is the commas plus one.
  const auto figures = [&] { return std::ranges::count(TextsOf(page, "PropertyValue"), ',') + 1; };
  const auto before = figures();
  for (const auto& ship : EveryRow<StdSLGWarship>()) {
    StdSLGWarship other = *ship;
    // Takes one property from every kind of ship, so that whichever ships are in the team are
    // affected.
    other.Attribute_3 = 0;
    SetMetaData(other);
  }
  page.ReloadDatas();
  // Each ship goes from seven figures to six. Five ships would show 35 before and 30 after, and 7
  // * 30 equals 6 * 35; written this way the test needn't know how many ships there are.
  EXPECT_EQ(7 * figures(), 6 * before) << "one less for each ship";
}

TEST_F(OtherRules, APercentageIsAShareOfWhatTheShipHas) {
  constexpr int kAttack = 2, kCruiser = 1, kPercent = 2, kNew = 999999;
  constexpr std::uint32_t kLastStage = 9;
  // The three new rows form a chain: the commander names the buff by its ID and is limited to
  // cruisers, and the buff raises the property that the ship has as its first.
  SetMetaData(StdSLGFetterBuff{.id = kNew, .AddEffect = kAttack, .EffectType = kPercent, .AddValue = 2000});
  SetMetaData(StdSLGCommander{.id = kNew, .CampAdd1 = kNew, .ShipSpecies1 = kCruiser});
  SetMetaData(StdSLGWarship{.id = kNew, .Attribute_1 = kAttack, .Value_1 = 1500});
  const auto ship = GetMetaData<StdSLGWarship>(kNew);
  // The AddValue counts ten-thousandths, so 2000 is a fifth, and a fifth of 1500 is 300.
  EXPECT_EQ(EscortShipProperty::Of(ship, kCruiser, kAttack, {std::uint32_t(kNew), kLastStage}).bonus, 300);
}

TEST_F(OtherRules, ABoughtRaidCanBeUsed) {
  SendSLGGetEscortInfo();
  auto& page = Open<DazuZaVarePlunderUILogic>();
  Pass(0.5f);
  auto& today = *Datas<Escorts>().EscortInfo;
  // The free raids of the day are used up and one was bought, so exactly one is left. The page has
  // to offer the raid and also the purchase of more.
  today.PlunderNumToday = today.PlunderMaxNumToday;
  today.BuyPlunderNumToday = 1;
  page.ReloadDatas();
  EXPECT_TRUE(IsShown(page, "EscortPlunder") && IsShown(page, "BuyRobberyNum"));
  StdSLGEscortParam rules = *GetMetaData<StdSLGEscortParam>(1);
  // With no purchases allowed by the rules, the cost has to begin with 0 even though one was
  // bought earlier.
  rules.BuyPlunderNum = 0;
  SetMetaData(rules);
  page.ReloadDatas();
  EXPECT_EQ(TextOf(page, "RobberyCost").front(), '0') << "none is sold";
}

TEST_F(OtherRules, FleetsWithThreeValuesAreStillThere) {
  auto& page = Open<DazuZaVareCountryDetailsUILogic>(GetMetaData<StdSLGCountry>(1));
  Pass(1);
  // Cuts the third value from every row before the tab is opened, so that drawing the list has to
  // do without it.
  for (const auto& [rank, row] : Datas<CountryFleets>().CountryFleetRankInfos[1]) row->Value.resize(2);
  TapCell(page, "ToggleGird", 1);
  // The row is shared with the client's data, so the changes below are seen by the page at its
  // next reload.
  const auto row = Datas<CountryFleets>().CountryFleetRankInfos[1][1];
  for (const char* third : {"1200", "delete"}) {
    // Back to two values first, or the second round would append a fourth and leave the old third
    // in place.
    row->Value.resize(2);
    row->Value.push_back(third);
    page.ReloadDatas();
    EXPECT_EQ(GetUIGameObject(CellOf(page, "RankGrid", 0), "DeleteLabel")->IsActive(), third == std::string("delete"));
  }
}

TEST_F(OtherRules, WhoIsSentOutOfHisCountryStaysInTheShop) {
  auto& page = Open<DazuZaVareCountryDetailsUILogic>(GetMetaData<StdSLGCountry>(1));
  Pass(1);
  Tap(page, "HideButton");
  auto& shop = Open<NationalWarShopUILogic>();
  Pass(0.5f);
  // The details are hidden and the shop is open when the news comes. What it does to the country's
  // pages mustn't reach the shop.
  Receive(SCM_COUNTRY_LEAVE, {.CountryID = 1});
  Pass(0.5f);
  EXPECT_TRUE(shop.IsVisible());
}

TEST_F(OtherRules, ACountrysNameIsTouchedLikeHerCapital) {
  auto& page = Open<DazuZaVareMainUILogic>();
  Pass(1);
  const SceneObject& country = CellOf(page, "Markers", 0);
  // Compares addresses: the touch at the middle of the name has to land on the marker itself, not
  // on the label or on something that lies over it.
  EXPECT_EQ(ObjectAt(PlaceOnScreen(*GetUIGameObject(country, "CountryName"))).Get(), &country);
}

TEST_F(OtherRules, CountriesWinPoliciesAlone) {
  StdSLGRankingReward row = *RowsWhere(&StdSLGRankingReward::SLGRankingStdID, 2000)[0];
  // Puts three pieces of a war item into a reward of a country ranking. Were it listed, its number
  // would show up in the texts checked below.
  row.RewardItem1 = FirstRow(&StdSLGWarItem::Type, 1)->ConsumeID;
  row.Count1 = 3;
  SetMetaData(row);
  auto& page = Open<DazuZaVareMainUILogic>();
  Pass(1);
  Tap(page, "HelpButton");
  EXPECT_NE(TextsOf(page, "Name"), "");
  EXPECT_EQ(TextsOf(page, "Num"), "") << "items have a number";
}

TEST_F(OtherRules, TheHallOpensThoughItsCountryIsntToldYet) {
  auto& hall = Open<DazuZaVareCountryUILogic>();
  Pass(0.5f);
  // Cleared only after the page is up, so the reload has to cope with a country that it can't
  // find. The cell is locked but still leads to the details.
  Datas<Countries>().CountryInfos.clear();
  hall.ReloadDatas();
  EXPECT_TRUE(GetUIGameObject(CellOf(hall, "Grid", 0), "FunctionLock")->IsActive());
  TapCell(hall, "Grid", 0);
  Pass(0.5f);
  EXPECT_TRUE(GetUI<DazuZaVareCountryDetailsUILogic>().IsVisible());
}

TEST_F(OtherRules, APostHasTheSeatsThatTheRulesGiveIt) {
  // The rows are fetched before they are changed, so jobs[0] can still give the name that is
  // expected at the end.
  auto jobs = EveryRow<StdSLGCountryJob>();
  for (const auto& job : jobs) {
    StdSLGCountryJob changed = *job;
    // With no seats in any post, only the first one may remain on the page.
    changed.CountMax = 0;
    SetMetaData(changed);
  }
  const auto& page = Open<DazuZaVareCountryDetailsUILogic>(GetMetaData<StdSLGCountry>(1));
  Pass(1);
  EXPECT_EQ(TextsOf(page, "Job"), ToText(jobs[0]->des1)) << "only the sovereign's";
}

TEST_F(OtherRules, ACountryBeyondTheKnownLevelsHasANotice) {
  auto& page = Open<DazuZaVareCountryDetailsUILogic>(GetMetaData<StdSLGCountry>(1));
  Pass(1);
  const auto country = Datas<Countries>().GetSLGCountryInfo(1);
  // No row of the table describes this level, so the page can't look up what the next one needs
  // and says that the level is full.
  country->Lv = 99;
  country->Notice = "Sail at dawn";
  page.ReloadDatas();
  EXPECT_EQ(TextOf(page, "Notice"), "Sail at dawn");
  EXPECT_EQ(TextOf(page, "ExpLabel"), Localise("ID_SLG_Level_is_full"));
}

TEST_F(OtherRules, AFieldWithoutSciencesHasNoTab) {
  // Counted before the new type is added. It has no sciences, so the last tab stays at fields - 1.
  const int fields = int(EveryRow<StdSLGScienceType>().size());
  SetMetaData(StdSLGScienceType{.id = 99});
  const auto& page = Open<DazuZaVareScienceTechnologyUILogic>();
  Pass(0.5f);
  EXPECT_NO_THROW(CellOf(page, "STTypeGrid", fields - 1));
  EXPECT_THROW(CellOf(page, "STTypeGrid", fields), GameError);
}

TEST_F(OtherRules, TheLastOfTwelveSciencesCanBeReached) {
  StdSLGScienceType field = *EveryRow<StdSLGScienceType>()[0];
  field.Width = 300;
  field.ScienceNum = 12;
  SetMetaData(field);
  StdSLGScience last = *RowsWhere(&StdSLGScience::Type, field.id).back();
  // Twelve columns of 300 make 3600, and the last science sits in the middle of the twelfth at
  // 3450, far outside what the screen shows at first.
  last.BornX = 11 * 300 + 150;
  last.BornY = 0;
  SetMetaData(last);
  auto& page = Open<DazuZaVareScienceTechnologyUILogic>();
  Pass(0.5f);
  auto& scroll = *GetUIComponet<ScrollView>(*page.GetGameObject(), "STTreeScrollView");
  // Waits before measuring, so that the layout and any scrolling have come to rest.
  const auto placeOfLast = [&] {
    Pass(0.5f);
    return CellOf(page, "STtreePanel", int(RowsWhere(&StdSLGScience::Type, field.id).size()) - 1).WorldPosition().x;
  };
  EXPECT_GT(placeOfLast(), 640) << "off the screen";
  scroll.SetDragAmount(1, 0);
  EXPECT_LT(placeOfLast(), 640);
  // Goes to another tab and back. The panel was dragged to its end before, and that position
  // mustn't carry over.
  TapCell(page, "STTypeGrid", 1);
  TapCell(page, "STTypeGrid", 0);
  EXPECT_GT(placeOfLast(), 640) << "each tab begins at its start";
}

TEST(NobleRanks, LoseTheirGradesWhereTheyHaveSome) {
  struct Case {
    List<std::string> names;
    std::string tier, grades;
  };
  // The tier is what the names have in common, but only where real grades remain. Baron and
  // Baroness share a whole word and Marquis and Marshal share three letters, yet neither pair has
  // grades, so the first name is kept entire. The same holds for a single name, even one with a
  // space in it.
  for (const Case& one : {Case{{"Knight I", "Knight II", "Knight III"}, "Knight", "I II III "},
                          {{"见习骑士一级", "见习骑士二级"}, "见习骑士", "一级 二级 "},
                          {{"Grand Duke I", "Grand Duke II"}, "Grand Duke", "I II "},
                          {{"男爵"}, "男爵", ""},
                          {{"子爵", "伯爵"}, "子爵", ""},
                          {{"Viscount", "Count"}, "Viscount", ""},
                          {{"Sea Lord"}, "Sea Lord", ""},
                          {{"Baron", "Baron"}, "Baron", ""},
                          {{"Baron", "Baroness"}, "Baron", ""},
                          {{"Marquis", "Marshal"}, "Marquis", ""}}) {
    const NobleRankParts parts = SplitNobleRanks(one.names);
    std::string grades;
    // Each grade is followed by a space, so the expected texts end in one, and no grades at all
    // give an empty text.
    for (const std::string& grade : parts.grades) grades += grade + " ";
    EXPECT_EQ(parts.tier, one.tier);
    EXPECT_EQ(grades, one.grades) << one.tier;
  }
}
