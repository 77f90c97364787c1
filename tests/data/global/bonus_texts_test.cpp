// Bonuses worked out from the rules.
#include "data/global/player/bonus_texts.h"

#include <gtest/gtest.h>

#include "core/text/server_time.h"
#include "engine/lang.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "messages/PROTO_STARMAP.h"
#include "tables/StdMemberCEquipItem.h"
#include "tables/StdPropShow.h"
#include "tables/StdSLGFetterBuff.h"
#include "tables/StdSLGWarEffect.h"
#include "tables/StdStarCardQuality.h"
#include "tables/StdStarCardRedEntries.h"
#include "tables/StdStarCardSpecies.h"
#include "tables/StdStarCardUpgrade.h"
#include "tables/StdStarCardsuits.h"
#include "tables/StdStrongCEquipItem.h"
#include "tables/StdTap.h"
using namespace GameUtil;

namespace {
struct Bonuses : testing::Test {};
// One id serves for rows of many tables; they do not clash, since each table is keyed by itself.
constexpr int kBonus = 990001;
}

// The base value is 10 × 1.5 = 15. The row for growth is found by a composed key: species 99,
// quality 03 and supStarSpecies 007 give 9903007. Its 2000 ten-thousandths add a fifth at level 1,
// so 15 becomes 18.
TEST_F(Bonuses, StarCardsGrowWithTheirLevel) {
  SetMetaData(StdPropShow{.Id = kBonus, .Name = {"armour"}, .Display = {"%"}});
  SetMetaData(StdStarCardsuits{.id = kBonus, .cardSuitsProperty = kBonus, .cardSuitsPropertyNum = 10});
  SetMetaData(StdStarCardQuality{.id = kBonus, .cardQualityID = 3, .cardCoefficient = 1.5f});
  SetMetaData(StdStarCardSpecies{.id = kBonus, .speciesId = 99, .supStarSpecies = 7});
  SetMetaData(StdStarCardUpgrade{.ID = 9903007, .PropUp1 = 2000, .RedPropUp1 = 5000});
  SetMetaData(StdStarCardRedEntries{.id = kBonus, .cardSuitsProperty1 = kBonus, .cardSuitsPropertyNum1 = -4});
  PROTO_STARMAP::TStarCardData card{.CardType = kBonus, .CardQuality = kBonus, .CardSuit = kBonus};
  EXPECT_EQ(GetStarCardProperty(card), "armour +15%");
  card.Level = 1;
  card.CardRedRim = {kBonus, kBonus};
  // A red entry comes to -4 × 1.5 = -6, with the factor applied once; twice would give -9. The
  // same entry held twice is written twice and not added up.
  EXPECT_EQ(GetStarCardProperty(card), "armour +18%\n[fe7e52]armour -6%[-]\n[fe7e52]armour -6%[-]");
}

// EffectType 2 is a percentage in hundredths whose fraction is cut: 1550 gives 15. The cut comes
// before the multiplication, so twice the effect is 30 and not 31. EffectType 1 is a plain number.
// Gains are green, losses red.
TEST_F(Bonuses, FleetsOfTheWorldMap) {
  SetMetaData(StdSLGFetterBuff{.id = kBonus, .AddEffect = 2, .EffectType = 2, .AddValue = 1550});
  SetMetaData(StdSLGFetterBuff{.id = kBonus + 1, .AddEffect = 2, .EffectType = 1, .AddValue = -120});
  const auto percent = GetMetaData<StdSLGFetterBuff>(kBonus), flat = GetMetaData<StdSLGFetterBuff>(kBonus + 1);
  EXPECT_EQ(GetSLGFltterDesc(percent), "ID_SLG_AttType_0(ID_SLG_FltterProperty_2[00ff00]15%[-])");
  EXPECT_EQ(GetSLGFltterDesc(percent, 0, 2), "ID_SLG_AttType_0(ID_SLG_FltterProperty_2[00ff00]30%[-])");
  EXPECT_EQ(GetCommderShipPorpertyDesc(flat), "([ff0000]-120[-])");

  SetServerTime(1000);
  SetMetaData(StdSLGWarEffect{.ID = kBonus, .Type = 4, .Param1 = kBonus});
  SetMetaData(StdSLGWarEffect{.ID = kBonus + 1, .Type = 4, .Param1 = kBonus + 1});
  using PROTO_SOCIAL_SLG_WAR::TEffect;
  // An effect still counts in the second of its EndTime, so the first one holds at 1000 and the
  // second has run out. What remains is 1550 ten-thousandths of 100, cut from 15.5 to 15.
  EXPECT_EQ(
      GetItemAdditionalBuffProperty(
          2, {TEffect{.EffectID = kBonus, .EndTime = 1000}, TEffect{.EffectID = kBonus + 1, .EndTime = 999}}, 100),
      15);
}

// Only rows of type 5 count: param1 2 looks up the colour, 3 the star. The sum is multiplied by
// the rarity and cut: (10 + 5.5) × 1.5 = 23.25, so 23. An empty piece scores 0.
TEST_F(Bonuses, TheScoreOfEquipment) {
  SetMetaData(StdMemberCEquipItem{.MbsEquipID = kBonus, .EquipColor = 9901});
  SetMetaData(StdStrongCEquipItem{.ID = kBonus, .rare = 1.5f});
  SetMetaData(StdTap{.ID = kBonus, .type = 5, .param1 = 2, .param2 = 9901, .value = 10});
  SetMetaData(StdTap{.ID = kBonus + 1, .type = 5, .param1 = 3, .param2 = 9902, .value = 5.5f});
  SetMetaData(StdTap{.ID = kBonus + 2, .type = 4, .param1 = 3, .param2 = 9902, .value = 99});
  const PROTO_MEMBER::TMemberEquipInfo piece{.EquipStdID = kBonus, .EquipStar = 9902};
  EXPECT_EQ(BattleScoreCalculateUtil::GetCommanderOneEquipScore(piece), 23);
  EXPECT_EQ(BattleScoreCalculateUtil::GetCommanderOneEquipScore({}), 0);
}
