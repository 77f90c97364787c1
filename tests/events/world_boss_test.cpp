// The boss that a whole server fights.
#include "core/text/server_time.h"
#include "data/global/guild/bosses.h"
#include "data/global/player/currencies.h"
#include "data/tables/meta_data.h"
#include "events/world_boss/WorldBossUILogic.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WORLDBOSS.h"
#include "messages/WARSHIP.h"
#include "tables/StdWorldBossLimit.h"
#include "tests/fixtures/captain_here.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_WORLDBOSS;

namespace {
struct Boss : Lobby, testing::Test {
  Boss() {
    OpenMetaData();
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .Level = 60};
    room.time = [this] { return now; };
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    ForgetServerTime();
    SetServerTime(now);
    standin::Earn(room, WARSHIP::ECurrencyType_Gold, 100'000);
  }
  standin::LobbyHere server;
  standin::Room& room = server.room;
  // 28,800 seconds past a multiple of 86,400, hence 8:00 UTC. Adding 4 h 45 min gives 12:45,
  // between the 12:30 opening and the 13:00 end that the tests expect.
  std::int64_t now = 1'766'563'200;   // 8:00
};
}   // namespace

TEST_F(Boss, ItsLifeIsFollowed) {
  auto& screen = Open<WorldBossUILogic>();
  Pass(0.3f);
  // Full life is 900,000,000 here, so 180,000,000 left reads as 20.00%.
  for (const auto& [left, text] :
       {std::pair(900'000'000u, "100.00%"), {450'000'000u, "50.00%"}, {180'000'000u, "20.00%"}}) {
    Receive(SM_WORLDBOSS_UPDATE, {.stdbossType_id = 1, .hpvalue = left});
    EXPECT_EQ(TextOf(screen, "BossHPLabel"), text);
  }
  // Receive changed the client's copy and not the room's boss, so the label goes from 20% back to
  // full.
  Pass(5.2f);   // the servers know better
  EXPECT_EQ(TextOf(screen, "BossHPLabel"), "100.00%");
}

TEST_F(Boss, ItSaysWhenItComes) {
  auto& screen = Open<WorldBossUILogic>();
  Pass(0.1f);
  EXPECT_EQ(TextOf(screen, "BossTime"), Localise("ID_WorldBossNextOpenTime", "12:30"));
  SetServerTime(now += 4 * 3600 + 45 * 60);
  Pass(0.1f);
  EXPECT_EQ(TextOf(screen, "BossTime"), Localise("ID_WorldBossEndTime", "13:00"));
  // 12:45 plus ten hours is 22:45, past the day's last fight.
  SetServerTime(now += 10 * 3600);
  Pass(0.1f);
  EXPECT_EQ(TextOf(screen, "BossTime"), Localise("ID_WorldBossTodayAlreadyEnd"));
}

TEST_F(Boss, BoostsAreSoldWhileItIsThere) {
  auto& screen = Open<WorldBossUILogic>();
  Pass(0.3f);
  // The price is the difference in gold around one touch, so a refused sale gives 0.
  const auto paid = [&] {
    const int before = Datas<Currencies>().GetCurrencyNum(WARSHIP::ECurrencyType_Gold);
    Touch(GetUIGameObject(CellOf(screen, "InspireSkillGrid", 0), "AddButton"));
    return before - Datas<Currencies>().GetCurrencyNum(WARSHIP::ECurrencyType_Gold);
  };
  EXPECT_EQ(paid(), 0) << "they would be gone when it comes";
  // SetServerTime is not called here: moving the room's clock is enough to turn the refusal into a
  // sale.
  now += 4 * 3600 + 45 * 60;
  EXPECT_EQ(paid(), 20'000);
}

TEST_F(Boss, ANewOneBringsSkillsOfItsOwn) {
  Open<WorldBossUILogic>();
  Pass(0.3f);
  const auto skills = [] { return Datas<WorldBoss>().WorldBossInfo->boss_skill[0]->skill_id; };
  const auto before = skills();
  SetServerTime(now += 4 * 3600 + 45 * 60);
  Pass(5.2f);
  EXPECT_NE(skills(), before);
}

using BossHunter = CaptainHere;

TEST_F(BossHunter, KeepsHisFleetWhileAnotherPageCoversTheChoice) {
  const auto& screen = Open<WorldBossSelectShipUILogic>();
  Pass(0.5f);
  TapCell(screen, "AllShipShipGrid", 0);
  // Stops the test if the tap chose nothing, as the last check would then say nothing about the
  // covering page.
  ASSERT_TRUE(IsShown(screen, "MainSelectItem/HaveShip"));
  OpenByName("CollectingShipsUILogic");
  Pass(1);
  CloseByName("CollectingShipsUILogic");
  Pass(1);
  EXPECT_TRUE(IsShown(screen, "MainSelectItem/HaveShip"));
}

TEST_F(Boss, RulesThatAllowEveryShipOfferOnlyStarsThatShipsHave) {
  SetMetaData(StdWorldBossLimit{.id = 1, .shipStarMin = 0, .shipStarMax = 99});
  const auto& screen = Open<WorldBossSelectShipUILogic>();
  Pass(0.3f);
  std::string buttons;
  for (const auto& label : GetUIGameObject(*screen.GetGameObject(), "ShipStarGrid")->GetBelow<Label>())
    buttons += label->text + " ";
  EXPECT_EQ(buttons, Localise("ID_ALL") + " 1★ 2★ 3★ 4★ 5★ 6★ 7★ ");
  ForgetSetMetaData();
}
