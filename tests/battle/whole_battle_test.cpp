// Battles from the first message to the way back, fought by the whole client against the computer's captains.
#include <malloc.h>

#include "app/robots/pilot.h"
#include "battle/control/NetPlayerInfo.h"
#include "battle/control/angles.h"
#include "battle/control/controller_manager.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/BufferEffectManager.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/weapon_groups.h"
#include "core/lookups/report_fields.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "engine/device/keyboard.h"
#include "engine/lang/parse.h"
#include "lobby/DepotMainUILogic.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_MYCAREER.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "reports/BattleReportUILogic.h"
#include "tests/fixtures/interface.h"
#include "tests/fixtures/running_client.h"
#include "tools/standin/servers/battle_here.h"
#include "tools/standin/servers/topics/matches/seats.h"

namespace {
struct WholeBattle : RunningClient {
  WholeBattle() {
    // The same name as in Enter and OnLogin, by which the server and the client mean the same
    // player.
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me"};
    gOnLog = [](const LogLine&) {};
  }
  // The order within a frame matters: the clock moves first, then the server acts, then the
  // callback gives its orders, so that the scene handles them in the same frame. Taps end last,
  // after the scene has had them.
  void Play(float seconds, const std::function<void()>& frame = [] {}) {
    for (float run = 0; run < seconds; run += 1 / 30.f) {
      gClock.Advance(1 / 30.f);
      mServer.Step();
      frame();
      Scene().Frame();
      gTaps.EndFrame();
    }
  }
  void Enter(int ship) {
    mServer.Enter(ship, "me");
    AwaitStart();
  }
  // Waits up to a minute of game time, a second at a time. A failed ASSERT here ends just this
  // function, not the test that called it.
  void AwaitStart() {
    for (int wait = 0; wait < 60 && !Battle().IsGameStart(); ++wait) Play(1);
    ASSERT_TRUE(Battle().IsGameStart());
  }
  void Leave() {
    Send(PROTO_ARENA_LOGIC::CM_QUIT);
    Play(8);
    EXPECT_EQ(Current(), StageType_Depot);
  }
  // Cuts the line in both directions by swapping the two send functions for empty ones, while Play
  // keeps the server's battle going. The callback runs once the line is dead, so what it orders is
  // lost. Afterwards the client's sending is restored before the login, which hands the server its
  // old way to speak, and three seconds are left for catching up.
  void LoseLineFor(float seconds, const std::function<void()>& meanwhile = [] {}) {
    standin::SeaBattle& sea = Sea();
    standin::SeaCaptain& he = *sea.CaptainOf(sea.IndexOf(0));
    const auto say = std::exchange(he.say, [](Command, const std::string&) {});
    const auto send = std::exchange(gLink.send, [](Command, const std::string&) {});
    meanwhile();
    Play(seconds);
    gLink.send = send;
    sea.OnLogin(he.index, "me", he.isThere, say);
    Play(3);
  }
  // Takes the first battle the lobby holds and dereferences it unchecked, so one must have been
  // entered.
  standin::SeaBattle& Sea() { return *mServer.Lobby().State<standin::Seats>().byCode.begin()->second.battle; }
  standin::BattleHere mServer;
};
}

TEST_F(WholeBattle, IsAFairFightForABeginnerWhoOnlySteersAndFires) {
  int won = 0;
  // Stops at the second win, so two good battles are enough and up to three may fail.
  for (int battle = 0; battle < 5 && won < 2; ++battle) {
    Enter(11012);
    Pilot pilot;
    for (int second = 0; second < 300 && !Battle().IsGameEnd(); ++second) Play(1, [&] { pilot.Step(); });
    std::printf("%s\n", pilot.Report().c_str());
    // A win here means at least one kill, whatever the outcome of the match.
    won += pilot.Kills() > 0;
    pilot.Release();
    Leave();
  }
  EXPECT_GE(won, 2);
}

TEST_F(WholeBattle, ANewcomerBeatsTheFirstEliteShipOfTheRoute) {
  using namespace PROTO_MYCAREER;
  constexpr std::uint32_t kStage = 1104, kAurora = 11001, kGoodTidings = 12002;
  standin::gSeed = 1;
  standin::Room& home = mServer.Lobby();
  home.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .Level = 1, .MilitaryRank = 5};
  home.Kept(PROTO_STAMINA::SM_STAMINA).Value = 100;
  for (const std::uint32_t ship : {kAurora, kGoodTidings})
    home.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST)
        .Warships.push_back(PROTO_WARSHIP::TWarshipData{.StdWarshipID = ship, .Rank = 1});
  // The assignment yields the server's kept list itself, so stages refers to the live entry, and
  // the last expectation reads what the battle wrote there.
  const auto& stages = home.Kept(SCM_MYCAREER_CUSTOMS).customs_info = {TCustoms{.customs_id = kStage}};
  ::Send(CSM_MYCAREER_BATTER,
         {.customs_id = kStage, .shipid = kAurora, .warshiplist = {TWarshipInfo{.warship_id = kGoodTidings}}});
  // The message above has already asked for this battle, so the player joins it instead of opening
  // one with Enter.
  mServer.Join("me");
  AwaitStart();
  Pilot pilot;
  // At most eleven minutes of game time; a battle that ends sooner stops the loop.
  for (int second = 0; second < 660 && !Battle().IsGameEnd(); ++second) Play(1, [&] { pilot.Step(); });
  pilot.Release();
  Play(8);
  EXPECT_TRUE(stages[0]->isfirstpass);
  standin::gSeed = 0;
}

// Gives the closest enemy that is visible and alive, or an empty pointer when there is none, so
// callers must check it.
static Weak<ShipController> NearestInSight(const ShipController& ship) {
  Weak<ShipController> nearest;
  float least = 1e9f;
  for (auto& enemy : Battle().GetEnemyControllers())
    if (const float far = glm::distance(enemy->GetPosition(), ship.GetPosition());
        far < least && enemy->IsVisible() && !enemy->IsDie()) {
      nearest = enemy;
      least = far;
    }
  return nearest;
}

TEST_F(WholeBattle, MissilesFlyAtWhoIsLockedAndStrike) {
  standin::gSeed = 2;
  Enter(16005);
  auto& own = *PlayerShipController::GetMainPlayerController();
  const auto missiles = own.ASkillManager().GetSkillByType<TrackingMissileGroupSkill>();
  int hits = 0, cells = 4;   // only missiles are fired
  const auto send = gLink.send;
  // Counts the reported hits and still passes each message on, so the server goes on as usual.
  gLink.send = [&](Command command, const std::string& body) {
    hits += command == PROTO_ARENA_LOGIC::CM_ATTACK_OK;
    send(command, body);
  };
  // Up to 600 half seconds, five minutes of battle, but no longer than the first hit.
  for (int step = 0; step < 600 && !hits; ++step) {
    if (const auto enemy = NearestInSight(own))
      own.MeshComponent()->GetCachedShipHead()->SetAngles({0, HeadingOf(enemy->GetPosition() - own.GetPosition()), 0});
    Play(0.5f);
    missiles->OnTriggerSkill(false);
    // Keeps the lowest count seen. Reading it once at the end could show four again after a
    // reload.
    cells =
        std::min(cells, missiles->GetSubSkill(0)->CellsLeft());   // they are loaded again, perhaps before one strikes
  }
  EXPECT_GT(hits, 0);
  EXPECT_LT(cells, 4);
  // The replacement refers to local variables of this test and must not outlive it.
  gLink.send = send;
  standin::gSeed = 0;
  Leave();
}

TEST_F(WholeBattle, ShowsTheServersTimeAfterItStoodStill) {
  using namespace PROTO_ARENA_LOGIC;
  Enter(12010);
  const standin::SeaBattle& sea = *mServer.Lobby().State<standin::Seats>().byCode.begin()->second.battle;
  // Compares the time on the client's clock with what the server has left, its agreed length minus
  // what has lasted, after a second for them to come together.
  const auto expectTheirTime = [&](const char* after) {
    Play(1);
    EXPECT_NEAR(Battle().GetGameTimeFloat(), sea.wishes.seconds - sea.Lasted(), 2) << after;
  };
  Play(20);
  // Client and server both jump by the same five minutes, 300,000 milliseconds and 300 seconds,
  // without a frame in between.
  gClock.startUnixMilliseconds += 300'000;
  mServer.slept += 300;
  expectTheirTime("five minutes' sleep of the machine");
  // The battle is suspended for thirty seconds while frames keep running, unlike the sleep before.
  Send(CM_SUSPEND, {.state = 1});
  Play(30);
  Send(CM_SUSPEND, {.state = 0});
  expectTheirTime("a scene of its story");
  // Takes back the jump, since the clock is global.
  gClock.startUnixMilliseconds -= 300'000;
  Leave();
}

TEST_F(WholeBattle, IsKnownAfterALostLineAsTheServerKnowsIt) {
  standin::gSeed = 3;
  standin::gWishes.mode = WARSHIP::emBattleType_CTF;
  Enter(12010);
  Play(40);
  // The battle goes on for 160 seconds unseen, so buffs, sinkings and sightings have to come from
  // the login, not from the messages that were lost.
  LoseLineFor(160);
  std::size_t buffs = 0;
  int kills = 0;
  for (const standin::Ship& ship : Sea().State().ships) {
    SCOPED_TRACE(ship.index);
    const auto seen = Battle().GetShipController(int(ship.index));
    ASSERT_TRUE(seen);
    const NetPlayerInfo& info = *seen->Player().NetInfo;
    EXPECT_EQ(int(info.Role->Camp), ship.camp);
    EXPECT_EQ(seen->IsDie(), !ship.IsAfloat());
    EXPECT_NEAR(seen->Player().CurHp(), ship.hitPoints, 1);
    EXPECT_EQ(seen->Player().BeFound, ship.isKnown);
    EXPECT_EQ(seen->ABufferManager().GetBuffers().size(), ship.buffs.size());
    // A ship that sank nobody may have no entry at all, which counts as zero.
    const auto sunk = ship.deeds.find(EReportField_AtkKill);
    EXPECT_EQ(info.GetPlayerKillCount(), sunk == ship.deeds.end() ? 0 : sunk->second);
    buffs += ship.buffs.size();
    kills += info.GetPlayerKillCount();
  }
  // Without a buff and a kill somewhere, the comparisons above would agree on zeros and prove
  // nothing. A new seed has to keep both.
  EXPECT_GT(buffs, 0u);
  EXPECT_GT(kills, 0);
  standin::gSeed = 0;
  standin::gWishes = {};
  Leave();
}

TEST_F(WholeBattle, ASkillThatNeverFiredIsReadyAfterALostLine) {
  Enter(12010);
  const auto own = PlayerShipController::GetMainPlayerController();
  const auto skill = own->ASkillManager().GetSkillByID(int(own->Player().NetInfo->Warship->Skills[0]->StdSkillID));
  // The press takes effect on the client but never reaches the server. After the login the
  // server's word counts, and there the skill was never used.
  LoseLineFor(1, [&] {
    EXPECT_TRUE(skill->OnTriggerSkill(false));
    EXPECT_FALSE(skill->CanTrigger());
  });
  EXPECT_TRUE(skill->CanTrigger());
  Leave();
}

TEST_F(WholeBattle, LeavesNothingBehind) {
  standin::gSeed = 1;
  List<std::size_t> objects, bytes;
  using namespace WARSHIP;
  // One mode for each battle, so what a mode loads for the first time is counted too.
  const std::uint32_t modes[] = {emBattleType_Die, emBattleType_Bounty, emBattleType_Crystal, emBattleType_FightDeath,
                                 emBattleType_DiamondBattle};
  for (int battle = 0; battle < 5; ++battle) {
    standin::gWishes.mode = modes[battle];
    Enter(battle % 2 ? 13013 : 11012);
    Pilot pilot;
    Play(60, [&] { pilot.Step(); });
    pilot.Release();
    Leave();
    std::size_t count = 0;
    Scene().Top().Walk([&](const SceneObject&) {
      ++count;
      return true;
    });
    objects.push_back(count);
    // The bytes in use by the program, not what the allocator holds from the system, so freed
    // memory does not count.
    bytes.push_back(mallinfo2().uordblks);
    std::printf("%zu objects, %zu kB\n", objects.back(), bytes.back() / 1024);
  }
  standin::gSeed = 0;
  standin::gWishes = {};
  // The last battle is measured against the second, since the first also brings in what is loaded
  // once and stays.
  EXPECT_LE(objects[4], objects[1]);
  constexpr std::size_t kKept = 3 << 20;   // the last ships for a while, and what each mode loads once
  EXPECT_LT(bytes[4], bytes[1] + kKept);
}

// What the report's screen shows below a node: its figures, without the marks between thousands.
static int Shown(const char* node, int place) {
  const auto labels = GetUIGameObject(*GetUI<BattleReportUILogic>().GetGameObject(), node)->GetBelow<Label>();
  // Counts just the labels named "Count", from zero: place 2 is the third of them. "1,250" is read
  // as 1250, and -1 means there are too few, which no real figure would be mistaken for.
  for (auto& label : labels)
    if (label->Object().name == "Count" && place-- == 0) return ParseOrZero<int>(Replace(label->text, ",", ""));
  return -1;
}

TEST_F(WholeBattle, PaysWhatItsReportShowsAndCountsWhatTheRankListSaid) {
  using namespace PROTO_ROLE;
  mServer.Lobby().Kept(SM_ROLE_INFO).RoleInfo = TcltRoleInfo{.Id = "me", .Level = 30, .Gold = 1000, .MilitaryRank = 20};
  // The client is told the same gold that the server keeps, so that both reckon from 1000.
  mServer.Lobby().Send(SM_GOLD, {.gold = 1000});
  Play(0.1f);
  standin::gWishes.seconds = 120;
  standin::gSeed = 1;
  int allDamage = 0;
  for (int battle = 0; battle < 2; ++battle) {
    SCOPED_TRACE(battle);
    // Taken before the battle, to measure the pay as the difference afterwards.
    const auto gold = GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Gold),
               points = GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Score);
    Enter(11012);
    Pilot pilot;
    int kills = 0, damage = 0;
    // The battle is set to 120 seconds; the rest of the 200 is for the way back to the depot.
    for (int second = 0; second < 200 && Current() != StageType_Depot; ++second)
      Play(1, [&] {
        const auto own = PlayerShipController::GetMainPlayerController();
        const auto info = own ? own->Player().NetInfo : nullptr;
        // There is no ship of ours before the start or after leaving. The last figures seen then
        // stay, and they are what the report is compared with.
        if (!info) return;
        // The pilot stops at the end of the battle, but the figures are still read, in case the
        // last ones come late.
        if (!Battle().IsGameEnd()) pilot.Step();
        kills = info->GetPlayerKillCount();
        damage = info->GetPlayerDamageCount();
      });
    pilot.Release();
    Play(1);
    ASSERT_TRUE(IsOpenByName("BattleReportUILogic"));
    const auto own = Datas<BattleReports>().GetReportPlayer("me");
    allDamage += damage;
    EXPECT_EQ(TextOf(GetUI<BattleReportUILogic>(), "MyInfo/KillCount"), ToText(kills));
    EXPECT_EQ(BattleReports::GetReportPlayerField(own, 4), damage);
    Play(3);   // the figures have counted up
    EXPECT_EQ(GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Gold) - gold, Shown("AllAward", 0));
    EXPECT_EQ(GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Score) - points, Shown("AllAward", 2));
    GetUI<BattleReportUILogic>().OnClose();
    Play(2);
    EXPECT_TRUE(IsOpenByName("DepotMainUILogic"));
  }
  // Guards against two battles without damage, in which the comparisons would hold for zeros
  // alone.
  EXPECT_GT(allDamage, 0);
  standin::gSeed = 0;
  standin::gWishes = {};
}
