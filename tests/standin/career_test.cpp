// The career's prizes, and what is told of it.
#include "data/global/records.h"
#include "messages/PROTO_MYCAREER.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tests/fixtures/captains_at_sea.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
using namespace standin;
using namespace PROTO_MYCAREER;

TEST_F(CaptainsAtSea, AStageOfTheCareerPaysOnce) {
  constexpr std::uint32_t kFirst = 1101, kDiamonds = 908888;
  Room ann = RoomOf("ann");
  gWishes.ends = "won", gWishes.seconds = 5;
  const std::uint32_t had = AmountOf(ann, WARSHIP::ECurrencyType_Diamond);
  Ask(ann, CSM_MYCAREER_BATTER,
      {.customs_id = kFirst, .shipid = ann.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships[0]->StdWarshipID});
  Pass(300);
  const auto& entry = *FindBy(reports.at(ann.role).Players, &PROTO_MATCH::TReportPlayer::RoleID, ann.role);
  const auto listed = FindBy(entry.PVEAwardItems, &PROTO_MATCH::TItem::stdId, kDiamonds);
  ASSERT_TRUE(listed);
  EXPECT_EQ(AmountOf(ann, WARSHIP::ECurrencyType_Diamond), had + listed->num);
  const auto isEnemy = [&](auto& player) { return player->Camp != entry.Camp; };
  EXPECT_TRUE(std::ranges::any_of(reports.at(ann.role).Players, isEnemy));
  EXPECT_EQ(DoneSoFar(ann, Goal::CAREER_STAGE), kFirst);
}
