// What makes a ship strong, source by source and added up.
#include "data/global/ships/ship_gains.h"

#include "data/gains/AProperty.h"
#include "data/global/player/role_titles.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/research_costs.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapons.h"
#include "data/tables/property_ids.h"
#include "messages/PROTO_PLAYERSHARE.h"
#include "messages/PROTO_ROLETITLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdExpend.h"
#include "tables/StdFightProp.h"
#include "tables/StdPainting.h"
#include "tables/StdPaintingSuit.h"
#include "tables/StdPropShow.h"
#include "tables/StdRoleTitle.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/lobby.h"
using PROTO_WARSHIP::TWarshipData;

namespace {
// Each gain becomes property=value with its unit right behind it, and a space stands before all
// but the first. The text follows the order of the list, so a test that compares it checks the
// order as well.
std::string Describe(const List<ShipGain>& gains) {
  std::string text;
  for (const ShipGain& gain : gains)
    text += Format("{0}{1}={2}{3}", text.empty() ? "" : " ", gain.property, gain.value, gain.unit);
  return text;
}
struct Gains : Lobby, testing::Test {
  Gains() {
    SetLocalText("ID_Knots", "kn");
    // Order puts hull before speed in what the tests expect.
    SetMetaData(StdPropShow{.Id = AtSea::Hull, .Order = 1});
    // Conversion turns the raw figure into the one that is shown: a speed of 40 reads as 20, with
    // the unit that ID_Knots stands for.
    SetMetaData(StdPropShow{.Id = AtSea::Speed, .Conversion = 0.5f, .Display = {"ID_Knots"}, .Order = 2});
    SetMetaData(StdWarship{.id = 9, .type = 3, .level = 5});
    // A rate: 500 in param2 comes out as 5%. Row 72 below has a fixed amount in param1 instead,
    // and its 8 reads as 4kn after the conversion.
    SetMetaData(StdFightProp{.stdfightpropid = 71, .propid1 = AtSea::Hull, .param1 = 0, .param2 = 500, .param3 = 0});
    SetMetaData(StdFightProp{.stdfightpropid = 72, .propid1 = AtSea::Speed, .param1 = 8, .param2 = 0, .param3 = 0});
    SetMetaData(StdPainting{.id = 31, .combat_attributes = 71, .suit_id1 = 6, .suit_id2 = -1});
    // This paint has no gain of its own. It is here to complete suit 6, whose combat_attributes2
    // counts for two skins.
    SetMetaData(StdPainting{.id = 32, .combat_attributes = 0, .suit_id1 = 6, .suit_id2 = -1});
    SetMetaData(StdPaintingSuit{.id = 6, .skin1 = 31, .skin2 = 32, .combat_attributes2 = 72});
    // The ship's type is 3, which stands in typeid1_2, so the title has to be matched against more
    // than the first type.
    SetMetaData(StdRoleTitle{.id = 4,
                             .combat_attributes1 = 72,
                             .typeid1_1 = 2,
                             .typeid1_2 = 3,
                             .typeid1_3 = -1,
                             .limittype1 = 1,
                             .combat_attributes2 = -1});
    // Speed goes in before hull, against their Order, so the expected "1=2000 5=20kn" can't come
    // from merely walking through the dictionary.
    own.MProperDic.Add(
        0, PropDetail{.mId = AtSea::Speed, .mPropShow = GetMetaData<StdPropShow>(AtSea::Speed), .mList = {40}});
    own.MProperDic.Add(
        1, PropDetail{.mId = AtSea::Hull, .mPropShow = GetMetaData<StdPropShow>(AtSea::Hull), .mList = {2000}});
  }
  AProperty own;
};
}

TEST_F(Gains, RatesCountForHerOwnFigure) {
  // Skin 99 has no StdPainting row and must be passed over.
  const Ref<AWarship> ship = New<AWarship>(TWarshipData{.StdWarshipID = 9, .Rank = 1, .Skins = {31, 32, 99}}, false);
  Datas<Warships>().AddWarship(ship);
  Datas<RoleTitles>().mQuipedTitleID = 4;
  const auto gains = GetShipGains(*ship, own);
  EXPECT_EQ(Describe(gains), "1=2000 5=20kn 1=5% 5=4kn 5=4kn")
      << "a paint, her suit of two, the title for her type; nothing of a paint that the rules lack";
  // The rate is taken of her own hull: 2000 and 5% of it make 2100. Speed adds up as 20 + 4 + 4 =
  // 28.
  EXPECT_EQ(Describe(AddUpShipGains(gains)), "1=2100 5=28kn");
}

TEST_F(Gains, AnotherPlayersShipHasOnlyWhatHeShowed) {
  Datas<RoleTitles>().mQuipedTitleID = 4;
  // The shared record has paint 31 alone, so the suit of two is not complete. The title put on
  // above must not count either, which leaves a single gain after her own figures.
  Datas<Weapons>().ShareData = PROTO_PLAYERSHARE::TSM_PLAYERSHARE_SHAREDATA{
      .WarshipData = PROTO_PLAYERSHARE::TWarshipData{.StdWarshipID = 9, .Rank = 1, .Skins = {31}}};
  const Ref<AWarship> ship = New<AWarship>(TWarshipData{.StdWarshipID = 9, .Rank = 1}, false);
  EXPECT_EQ(Describe(GetShipGains(*ship, own)), "1=2000 5=20kn 1=5%");
}

TEST_F(Gains, PartsTakeWhatStandsBehindAFreePlace) {
  // Places 1 and 3 are free, marked by -1. Reading must go on past them: stopping at the first
  // would find nothing, stopping at the third would lose item 8.
  SetMetaData(
      StdExpend{.stdexpendid = 5, .item1 = -1, .item2 = 7, .itemnum2 = 3, .item3 = -1, .item4 = 8, .itemnum4 = 1});
  List<int> needed;
  for (const CostItem& item : Cost(PriceInPartsRow(GetMetaData<StdExpend>(5))).items) needed.push_back(item.itemId);
  EXPECT_EQ(needed, (List<int>{7, 8}));
}
