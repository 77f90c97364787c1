// What captains have outlives whatever happens to the servers, to their file and to the clock.
#include <gtest/gtest.h>
#include <httplib.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <filesystem>
#include <set>

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/device/files.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_FRAME.h"
#include "messages/PROTO_FUNDTASK.h"
#include "messages/PROTO_GASHAPON.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_SKILL.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "messages/WARSHIP.h"
#include "tables/StdCapsule.h"
#include "tools/standin/servers/host/standin.h"
#include "tools/standin/servers/topics/port/port.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/digest.h"
#include "tools/standin/servers/world/lasting.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;
using PROTO_DIAMOND::SM_DIAMOND;
namespace fs = std::filesystem;

namespace {
// The words are what the file stores beside the number: a line "number 7 steps of a test" is read
// back as Number(kStep) == 7, so the texts written by hand below must use the same words.
const NumberName kStep{"steps of a test"};
// An int is wide enough for the products made with it here: the largest, 2552 * 86400, is
// 220492800.
constexpr int kDay = 86400;

// Fixture for tests that end the servers and start them again on one file. Resetting or reopening
// the world stands for a restart, and what a test then reads has come from the disk.
struct KeptCaptains : testing::Test {
  static void SetUpTestSuite() { OpenMetaData(); }
  KeptCaptains() {
    fs::create_directories(folder);
    gTellPlayer = [this](auto& text) { told.push_back(text); };
  }
  // The order matters. The servers end first, while the folder, the clock and the callback are
  // still there; then the callback goes, as it holds this fixture; the folder goes last, once
  // nobody writes into it.
  ~KeptCaptains() override {
    world.reset();
    gTellPlayer = nullptr;
    fs::remove_all(folder);
  }

  // emplace() destroys the old world before it builds the new one, so two never hold the same file
  // here. If the new one throws, the optional stays empty.
  void Open(const std::string& file) { world.emplace(scenario, file); }
  // The digest covers exactly the bytes after the first line, the closing line break included. A
  // text opened this way passes as undamaged, so a test sees how its lines are read and not how
  // damage is handled.
  void OpenText(const std::string& text) {   // as the servers would have written it
    const std::string body = text + "\n";
    ASSERT_TRUE(WriteFileAtomically(file, Format("sha256 {0}\n{1}", Digest(body), body)));
    Open(file);
  }
  // Save() alone doesn't promise that the file is there yet; FinishSaving() waits for it. A file
  // that can't be read gives an empty text, so searches in it simply fail.
  std::string Written() {
    world->Save();
    world->FinishSaving();
    return ReadFile(file).value_or("");
  }
  // A login that nobody has used yet makes a new captain, so asking for a room can itself change
  // the world.
  Room RoomOf(const std::string& login) { return world->RoomOf(world->OfAccount(login)); }
  static std::uint32_t Diamonds(Room room) { return room.Kept(SM_DIAMOND).Diamond; }

  double now = 0;   // the servers look at it once more as they end
  const Scenario scenario = ReadScenario(SCENARIOS "/player.txt");
  const fs::path folder = testing::TempDir() + "kept captains";
  const std::string file = folder / "captains.txt";
  List<std::string> told;
  // Declared last and so destroyed first, before the clock, the scenario and the path it was
  // given.
  std::optional<World> world;
};

// Adds random play to the fixture, and a way to compare what a captain owns, for pulling the plug
// at moments nobody has chosen.
struct PlugPulled : KeptCaptains {
  // Three messages encoded one after the other make one text, so that a single comparison covers
  // diamonds, role and items.
  static std::string Has(Room room) {
    return Encode(room.Kept(SM_DIAMOND)) + Encode(room.Kept(PROTO_ROLE::SM_ROLE_INFO)) +
           Encode(room.Kept(PROTO_ITEM::SM_ITEM_PACK));
  }
  // Gives 0 to sides - 1. The sides must not be 0, as this divides by them.
  static std::size_t Dice(std::size_t sides) { return std::size_t(gChance()) % sides; }
  // One random step of play: a battle with 100 gold, a turn of the capsule machine or a purchase.
  // The last two go through the servers' own answers, so money and goods change together as they
  // do for a client.
  void Act(Room room) {
    // Encodes the body as a client would send it. FindAnswer's result is used unchecked, so the
    // command must be one that the servers answer.
    const auto ask = [&](auto command, const auto& body) { (*FindAnswer(command))(room, Encode(body)); };
    const auto& goods = ServerList("shops/server/goods");
    const ServerRow& row = goods[Dice(goods.size())];
    switch (Dice(3)) {
      case 0: Did(room, Goal::BATTLES); return Earn(room, WARSHIP::ECurrencyType_Gold, 100);
      case 1:
        return ask(PROTO_GASHAPON::CSM_GASHAPON_LOTTERY,
                   PROTO_GASHAPON::TCSM_GASHAPON_LOTTERY{.StdCapsuleId = std::uint32_t(machine)});
      default:
        // A row whose BuyCount is 0 is bought once, since the count is raised to at least 1.
        return ask(PROTO_SHOP::CM_SHOP_BUY, PROTO_SHOP::TCM_SHOP_BUY{.ShopID = row.Number("ShopID"),
                                                                     .ItemID = row.Number("ShopItemID"),
                                                                     .BuyCount = std::max(row.Number("BuyCount"), 1u),
                                                                     .Price = row.Number("Price")});
    }
  }
  // The rows must have been loaded before a fixture is built; SetUpTestSuite, which runs first,
  // sees to that.
  const int machine = EveryRow<StdCapsule>()[0]->StdCapsuleID;
};
}

// A hundred times, the file is copied while the servers still run, and new servers start from the
// copy. The step number kept with the first captain tells which moment the copy holds, and all
// three captains must have exactly what they had then.
TEST_F(PlugPulled, EachHasWhatHeHadAtTheLastSave) {
  const List<std::string> captains{"ann", "ben", "cleo"};
  // The key is the step, the value what each captain had after it, in the order of the list above.
  std::map<std::int64_t, List<std::string>> had;   // after each step
  std::int64_t step = 0, saved = 0;
  double next = 0;
  // With next at 0 the first Pass() after a start counts as a save. As each round takes at least
  // one step, saved is set afresh in each round and never refers to the servers before.
  const auto follow = [&](const std::string& name) {
    Open(folder / name);
    world->common.now = [&] { return now; };
    next = 0;
  };
  follow("0");
  for (int stop = 1; stop <= 100; ++stop) {
    for (std::size_t left = 1 + Dice(30); left > 0; --left) {
      Act(RoomOf(captains[Dice(captains.size())]));
      // Numbered before Pass(), so that a save made there already carries this step.
      RoomOf(captains[0]).Number(kStep) = ++step;
      // Follows the servers' own rhythm of saving, five seconds after the last one. Saved at 7,
      // next is 12: at 11 nothing is due, at 12 the step counts as saved.
      if (now += double(Dice(3)); now >= next) {
        saved = step;
        next = now + 5;
      }
      world->Pass();
      // After a fall back to an older save the same step numbers are used again, so what an
      // abandoned future left under this one must go.
      had[step].clear();
      for (const std::string& login : captains) had[step].push_back(Has(RoomOf(login)));
    }
    // When the die shows 0, FinishSaving() isn't called at all, and the copy below may catch an
    // earlier save.
    const bool isWritten = Dice(2) && world->FinishSaving();   // else in the middle of it, perhaps
    const std::string name = std::to_string(stop);
    // With an error code, copy_file doesn't throw when there is no file yet. The next servers then
    // start from nothing and found is 0.
    std::error_code none;
    fs::copy_file(folder / std::to_string(stop - 1), folder / name, none);
    // The old servers end only here, after the copy was made. What they write as they end goes to
    // the old name and can't mend the copy.
    follow(name);
    const std::int64_t found = RoomOf(captains[0]).Number(kStep);
    // After a finished save the copy must hold exactly that step; otherwise an older one is
    // allowed, as long as it is whole.
    if (isWritten) EXPECT_EQ(found, saved);
    // Step 0 has no entry in the map, so there would be nothing to index.
    for (std::size_t i = 0; found && i < captains.size(); ++i)
      EXPECT_EQ(Has(RoomOf(captains[i])), had[found][i]) << stop;
    if (found) EXPECT_EQ(world->common.roles().size(), captains.size());   // else nothing was written yet
    // Counting goes on from what the file knew, not from what was lost.
    step = found;
  }
}

// Four kinds of damage, one after the other, each laid over the same file. Each time the captain
// keeps her diamonds, the player is told once and the damaged bytes are still to be found in the
// folder.
TEST_F(KeptCaptains, ADamagedFileIsPutAsideAndTheLastGoodStartCounts) {
  Open(file);
  // RoomOf returns a temporary; through the pointer Pay gets an object that can be bound to a
  // reference and that lives until the call is over.
  Pay(*std::make_unique<Room>(RoomOf("ann")), WARSHIP::ECurrencyType_Diamond, 100);
  const std::uint32_t left = Diamonds(RoomOf("ann"));
  world.reset();
  // The first start found no captain in the file. This one finds Ann after her payment, so this is
  // the state to fall back on.
  Open(file);   // a good start
  const std::string good = Written();
  std::string changed = good, zeros = good;
  // "Diamond: " has 9 characters, so this is the first character of the value. Flipping its lowest
  // bit turns a 4 into a 5: the line still reads well, and only the digest can tell.
  changed[changed.find("Diamond: ") + 9] ^= 1;
  std::fill_n(zeros.begin(), 100, '\0');
  // The empty text matters too: an empty file counts as a damaged one, not as a first start.
  for (const std::string& damaged : {changed, zeros, good.substr(0, good.size() / 2), std::string()}) {
    // The servers must have ended before the file is overwritten, or their last save would replace
    // the damage. Clearing the messages after that leaves only those of the next start.
    world.reset();
    told.clear();
    ASSERT_TRUE(WriteFileAtomically(file, damaged));
    Open(file);
    EXPECT_EQ(Diamonds(RoomOf("ann")), left);
    ASSERT_EQ(told.size(), 1u);
    EXPECT_NE(told[0].find("damaged"), told[0].npos);
    // Looks for the bytes, whatever the file is called. The {} in the next line becomes a default
    // directory_iterator, which is the end.
    const auto isAside = [&](const auto& entry) { return ReadFile(entry.path()) == damaged; };
    EXPECT_TRUE(std::any_of(fs::directory_iterator(folder), {}, isAside));
  }
}

// When the file itself has vanished, the copy made at an earlier start is all that is left. Two
// more starts must leave it as it is, and only the first of them speaks of it.
TEST_F(KeptCaptains, ACopyOfAFileThatIsGoneIsNotReplaced) {
  Open(file);
  RoomOf("ann").Number(kStep) = 7;
  // Ending the servers saves the seven, and the next start finds it in the file.
  for (int start = 0; start < 2; ++start) {
    world.reset();
    Open(file);
  }
  world.reset();
  fs::remove(file);
  for (int start = 0; start < 2; ++start) {
    world.reset();
    Open(file);
  }
  ASSERT_EQ(told.size(), 1u);
  // The folder's name has a space in it, so the last word of the message begins in the middle of
  // the path, at "captains/". The next line therefore takes only what follows the last slash and
  // looks for it in the folder.
  const std::string copy = told[0].substr(told[0].rfind(' ') + 1);
  EXPECT_NE(ReadFile(folder / copy.substr(copy.rfind('/') + 1)).value_or("").find("number 7 "), std::string::npos);
}

// The defaults are what a field falls back on when its text can't be read: from "count":"many" and
// "price":8 come 3 and 8.
struct OldWares {
  int count = 3, price = 5;
};
// The names given here are also the keys in the file's state line.
KEPT_FIELDS(OldWares, count, price)
const Lasting<OldWares> kOldWares{"wares-of-a-test"};

// One unreadable value costs only itself. Whole lines that these servers don't know are kept word
// for word and written out again, for servers that do.
TEST_F(KeptCaptains, AnotherVersionsFileLosesOnlyWhatIsUnknown) {
  // The unknown field Shine holds a quoted brace and a nested group. It must be skipped as a
  // whole, or the Diamond: 37 after it would be lost.
  OpenText(R"(time 0 1700000000
state wares-of-a-test {"count":"many","price":8,"colour":1}
state from-tomorrow {"x":1}
captain 1000042 70001 - Ann
  number 7 steps of a test
  medal of-tomorrow 1
  said 0 PROTO_DIAMOND.SM_DIAMOND Shine { Colour: "}" Depth { a: 1 } } Diamond: 37 DiamondTotal: many
  said 0 PROTO_TOMORROW.SM_NEW Diamond: 5)");
  Room ann = world->RoomOf(world->OfUser("70001"));
  EXPECT_EQ(ann.Number(kStep), 7);
  EXPECT_EQ(Diamonds(ann), 37u);
  // "many" is no number, so this field stays at 0 while the one before it on the same line is
  // read.
  EXPECT_EQ(ann.Kept(SM_DIAMOND).DiamondTotal, 0u);
  EXPECT_EQ(ann.State<OldWares>().count, 3);
  EXPECT_EQ(ann.State<OldWares>().price, 8);
  const std::string written = Written();
  // A file that isn't there gives no value, unlike one that names no scenario, which gives an
  // empty text.
  EXPECT_EQ(KeptScenario(folder / "none"), std::nullopt);
  // The line breaks at both ends make sure that the whole line has survived, indentation included.
  for (const char* line : {"\nstate from-tomorrow {\"x\":1}\n", "\n  medal of-tomorrow 1\n",
                           "\n  said 0 PROTO_TOMORROW.SM_NEW Diamond: 5\n", "\nscenario player.txt\n"})
    EXPECT_NE(written.find(line), written.npos) << line;
  EXPECT_TRUE(told.empty());
}

TEST_F(KeptCaptains, ALaterScenarioTakesNothingThatHeHadFromTheFirst) {
  // As his client hears it: what he has never touched, too, and what is said in parts, by ids and in his language.
  const auto told = [](World& world, const Scenario& scenario) {
    const Captain& ann = world.OfAccount("ann");
    // Sorted, as std::ranges::includes demands, and with duplicates, so that a message told twice
    // must be told twice later on as well. Lines with $now or $tomorrow are left out because they
    // differ from start to start.
    std::multiset<std::string> bodies;
    for (const Line& line : world.AtLogin(ann, scenario.servers.at("lobby").answers.at(PROTO_ROOM_MAIN::CM_READY)))
      if (line.body && line.text.find("$now") == std::string::npos && line.text.find("$tomorrow") == std::string::npos)
        bodies.insert(
            Format("{0} {1}", FindCommand(Direction::FromServer, line.command)->name, world.BodyOf(line, &ann)));
    return bodies;
  };
  // The sizes of six lists are enough to see whether something that the first scenario gave has
  // gone.
  const auto has = [](Room ann) {
    return List<std::size_t>{ann.Kept(PROTO_SKILL::SM_SKILL_LIST).skills.size(),
                             ann.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships.size(),
                             ann.Kept(PROTO_WEAPON::SM_WEAPON_LIST).Weapons.size(),
                             ann.Kept(PROTO_WARSHIP::SM_TOTAL, 1).Totals.size(),
                             ann.Kept(PROTO_POKEMON::SM_POKEMON_LIST).pokemon_list.size(),
                             ann.Kept(PROTO_FRAME::SM_FRAME_LIST).frame_list.size()};
  };
  Open(file);
  world->Meet(world->OfAccount("ann"));   // she has only looked round
  const auto heard = told(*world, scenario);
  world.reset();
  Open(file);
  // A captain who comes for the first time shows what the scenario gives to everyone who has done
  // nothing.
  const auto given = has(RoomOf("somebody who isn't there"));
  // Without this, empty lists on both sides would pass the comparison at the end.
  for (const std::size_t count : given) EXPECT_GT(count, 0u);
  world.reset();
  Scenario later = scenario;
  // Strips the later scenario's lobby of its messages apart from the diamonds. What Ann still
  // hears of the others must then come from what was kept for her.
  for (auto& [question, lines] : later.servers.at("lobby").answers)
    std::erase_if(lines, [](const Line& line) { return line.body && line.command != PROTO_DIAMOND::SM_DIAMOND; });
  World next(later, file);
  next.Meet(next.OfAccount("ann"));
  // She may hear more than before, but nothing may be missing.
  EXPECT_TRUE(std::ranges::includes(told(next, later), heard));
  EXPECT_EQ(has(next.RoomOf(next.OfAccount("ann"))), given);
}

// The first captain's line breaks off after his number and can't be read, yet the number stays
// taken.
TEST_F(KeptCaptains, ANewCaptainTakesNobodysPlace) {
  const char* unread = "captain 1000042";
  OpenText(Format("time 0 1700000000\n{0}\ncaptain 1001042 70002 - Ben\n  number 7 steps of a test", unread));
  const Captain& cleo = world->OfAccount("cleo");
  // Roles go up by 1000: after 1000042 and 1001042 comes 1002042. Users go up by one, so 70003
  // follows Ben's 70002.
  EXPECT_EQ(cleo.role, "1002042");
  EXPECT_EQ(cleo.user, "70003");
  EXPECT_EQ(world->RoomOf(world->OfUser("70002")).Number(kStep), 7);
}

// An update may take rows of the rules away in which captains have money.
TEST_F(KeptCaptains, WhatTheyHavePaidForOutlivesItsRules) {
  using namespace PROTO_FUNDTASK;
  // Ann holds the highest bid of 1100 on item 99 and two shares of 60 in item 98; the empty holder
  // is nobody. The doubled braces are Format's way of writing single ones.
  OpenText(Format(R"(time 0 {0}
state live-shops {{"areOpen":true,"bids":[{{"StdIndexId":99,"CurPrice":1100,"isOnSale":true}}],"highest":[[99,"1000042"]],"shares":[{{"StdIndexId":98,"Price":60}}],"holders":[[98,["1000042","1000042",""]]]}}
captain 1000042 70001 - Ann
  said 0 PROTO_DIAMOND.SM_DIAMOND Diamond: 5
  said 0 PROTO_FUNDTASK.SM_TASK_LIST tasklist {{ taskid: "fund-7" taskstdid: 7 fundid: 1 }})",
                  std::time(nullptr)));
  Room ann = world->RoomOf(world->Of("1000042"));
  world->MoveClock("2 minutes");
  // 5 + 1100 + 120 makes 1225.
  EXPECT_EQ(Diamonds(ann), 5u + 1100 + 2 * 60) << "his bid and his shares";
  (*FindAnswer(CM_FUND_LIST))(ann, "");
  // Asking for the list fills in the goals of today's rules and drops the saved goal 7, which they
  // don't have.
  const auto& goals = ann.Kept(SM_TASK_LIST).tasklist;
  EXPECT_GT(goals.size(), 1u);
  EXPECT_FALSE(FindBy(goals, &TTask::taskstdid, 7u));
}

// In this older form there is no digest line, and the captain's line carries the digest of his
// whole login where newer ones have a dash. That digest finds him once; afterwards his name and
// password do.
TEST_F(KeptCaptains, AFileFromBeforeTheDigestsIsReadAsItIs) {
  const std::string login = R"({"channel":"local","password":"old","username":"ann"})";
  ASSERT_TRUE(WriteFileAtomically(file, Format("time 0 1700000000\ncaptain 1000042 70001 {0} Ann\n"
                                               "  said 0 PROTO_DIAMOND.SM_DIAMOND Diamond: 37\n",
                                               Digest(login))));
  EXPECT_EQ(KeptScenario(file), "");
  Open(file);
  EXPECT_EQ(Diamonds(RoomOf(login)), 37u);
  EXPECT_THROW(RoomOf(Replace(login, "old", "odl")), WrongPassword) << "from now on he is known by his name";
  EXPECT_EQ(Written().find(Digest(login)), std::string::npos);
  EXPECT_TRUE(told.empty());
}

TEST_F(KeptCaptains, NobodyWritesLinesForOthersAndAnUnreadableFileIsLeftAlone) {
  Open(file);
  Room ann = RoomOf("ann");
  ann.Number(kStep) = 7;
  // Written out as it stands, this name would break into lines of its own and give Ann a number 9.
  // The 7 found after the restart shows that it stayed one name.
  ann.To(Format("x - - -\ncaptain {0} 70001 - Ann\n  number 9 {1}\ncaptain y", ann.role, kStep.words)).Number(kStep) =
      1;
  world.reset();
  Open(file);
  EXPECT_EQ(RoomOf("ann").Number(kStep), 7);
  world.reset();
  // A directory exists but can't be read as a file. The start must fail instead of beginning anew,
  // and without leaving a lock behind.
  fs::create_directories(folder / "not a file");
  EXPECT_THROW(Open(folder / "not a file"), GameError);
  EXPECT_FALSE(fs::exists(folder / "not a file.lock"));
}

// The name and password go in unescaped, so the tests keep quotes and backslashes out of them.
static std::string Login(const std::string& name, const std::string& password) {
  return Format(R"({{"username":"{0}","password":"{1}"}})", name, password);
}
// Binding a name or a store account to a guest makes further ways to the same captain, and they
// hold after a restart. An account that already has a captain of its own can't be bound.
TEST_F(KeptCaptains, ALinkedAccountLeadsToTheSameCaptain) {
  using namespace PROTO_SVRLIST;
  Open(file);
  // The user is copied, since the captain it comes from goes with the world at the restart.
  const std::string guest = R"({"account":"phone","secret":"x"})", user = world->OfAccount(guest).user;
  world->Meet(world->OfAccount(Login("ben", "b")));
  const struct {
    std::string login;
    EBindError answer;
  } cases[] = {{Login("ben", "b"), EBindError_NewAccountNoEmpty},
               {Login("ben", "?"), EBindError_PasswdWrong},
               {Login("ann ", "a"), EBindError_Sccess},
               {Login("ann", "a"), EBindError_Sccess}};
  // The cases run in order on one world: the last repeats the link that the one before it made
  // with a space after the name, and still succeeds.
  for (const auto& [login, answer] : cases) EXPECT_EQ(world->Bind(user, login), answer) << login;
  EXPECT_EQ(world->Bind("nobody", Login("cleo", "c")), EBindError_TokenInvalid);
  const std::string store = R"({"channel":"qunou","token":"t"})";
  EXPECT_EQ(world->Bind(user, store), EBindError_Sccess);
  world.reset();
  Open(file);
  for (const std::string& login : {guest, store, Login("ann", "a")})
    EXPECT_EQ(world->OfAccount(login).user, user) << login;
  EXPECT_THROW(world->OfAccount(Login("ann", "b")), WrongPassword);
  EXPECT_EQ(world->common.roles().size(), 2u);
}

// OfOwner finds whose file it is even when a guest comes with a secret nobody has seen, while
// OfAccount makes a new captain of such a guest.
TEST_F(KeptCaptains, WhoseFileItIsGoesOnWithoutHisOldSecret) {
  const auto guest = [](const char* secret) { return Format(R"({{"account":"a","secret":"{0}"}})", secret); };
  const auto play = [&](const char* name) {
    Captain& captain = world->OfAccount(guest(name));
    world->Meet(captain);
    return captain.role;
  };
  Open(file);
  const std::string ann = play("ann"), ben = play("ben");
  // Each start builds on those before it. The first unknown secret goes to Ann and is remembered;
  // Ben then starts, so the next unknown one goes to him; Ann's, known from the first start, leads
  // back to her.
  const struct {
    std::string login, role;
    const char* why;
  } starts[] = {{guest("ann's new computer"), ann, "nobody had written down whose it is"},
                {guest("ben"), ben, "he is known"},
                {guest("ben's new computer"), ben, "he was the last to start the servers"},
                {guest("ann's new computer"), ann, "she has come back"}};
  for (const auto& [login, role, why] : starts) {
    world.reset();
    Open(file);
    EXPECT_EQ(world->OfOwner(login).role, role) << why;
  }
  const std::string cleo = world->OfOwner(Login("cleo", "c")).role;
  EXPECT_NE(cleo, ann) << "who has a name is asked for it";
  // Cleo was the last to come as the owner, but she has a name and a password, so an unknown guest
  // isn't given her captain.
  world->RoomOf(world->OfOwner(Login("cleo", "c"))).Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo =
      PROTO_ROLE::TcltRoleInfo{.Name = "Cleo"};
  EXPECT_NE(world->OfOwner(guest("her brother's")).role, cleo) << "and nobody comes in without it";
  EXPECT_NE(world->OfAccount(guest("dora")).role, ann) << "a second player";
}

// The last owner has a named account, so a guest with an unknown secret may be the same player. He
// is told about accounts instead of silently beginning anew.
TEST_F(KeptCaptains, OnANewComputerAGuestIsToldOfAccounts) {
  Open(file);
  world->Meet(world->OfOwner(Login("cleo", "c")));
  world->OfOwner(R"({"account":"a","secret":"new computer"})");
  ASSERT_FALSE(told.empty());
  EXPECT_NE(told.back().find("Account"), std::string::npos) << told.back();
}

// OfVisitor finds or makes a captain without making him the owner; OfOwner does make him so.
// Addresses are compared because it must be the very same captain, not one like him.
TEST_F(KeptCaptains, WhoeverComesAfterAnotherDeviceBeginsAnew) {
  const std::string visitor = R"({"account":"a","secret":"ann"})", owner = R"({"account":"b","secret":"ben"})";
  Open(file);
  Captain& ann = world->OfVisitor(visitor);
  world->Meet(ann);
  EXPECT_FALSE(world->HasOwner());
  Captain& ben = world->OfOwner(owner);
  EXPECT_NE(&ben, &ann);
  // As long as the owner hasn't been met, the visitor may still give orders; Meet(ben) ends that.
  EXPECT_TRUE(world->MayGiveOrders(ann));
  world->Meet(ben);
  EXPECT_TRUE(world->MayGiveOrders(ben) && !world->MayGiveOrders(ann)) << "a guest moves nobody's clock";
  EXPECT_EQ(&world->OfOwner(R"({"account":"b","secret":"another folder"})"), &ben);
  EXPECT_EQ(&world->OfVisitor(visitor), &ann);
  // Coming as the owner with a secret known from a visit passes the ownership to that captain, so
  // the next unknown secret leads to Ann and no longer to Ben.
  world->OfOwner(visitor);   // it was his own all the time
  EXPECT_EQ(&world->OfOwner(R"({"account":"a","secret":"a third folder"})"), &ann);
}

// Only a login with a user name that no captain has is a new name. A guest has no name to mistype,
// so he isn't asked even when nobody has seen him before.
TEST_F(KeptCaptains, AMistypedNameIsAskedAboutBeforeItMakesANewCaptain) {
  Open(file);
  world->OfAccount(Login("ann", "a"));
  EXPECT_FALSE(world->IsNewName(Login("ann", "a")));
  EXPECT_FALSE(world->IsNewName(R"({"account":"phone","secret":"x"})"));
  EXPECT_TRUE(world->IsNewName(Login("anm", "a")));
}

// A user's number counts only together with the token given to that same captain since the servers
// started.
TEST_F(KeptCaptains, NobodyComesInByAnothersNumber) {
  Open(file);
  const Captain &ann = world->OfAccount(Login("ann", "a")), &ben = world->OfAccount(Login("ben", "b"));
  EXPECT_TRUE(world->HasLoggedIn(ann.user, ann.token));
  for (const std::string& token : {ben.token, std::string(), std::string("standin")})
    EXPECT_FALSE(world->HasLoggedIn(ann.user, token)) << token;
  // Copies, because both references die with the world in the next line.
  const std::string user = ann.user, token = ann.token;
  world.reset();
  Open(file);
  EXPECT_FALSE(world->HasLoggedIn(user, token) || world->HasLoggedIn(user, "")) << "his client logs in anew";
}

// The second start fails while the first still holds the file, and its error repeats the
// launcher's address. The first must therefore have named it before.
TEST_F(KeptCaptains, WhoeverComesSecondIsToldHowToJoin) {
  Open(file);
  world->NameLauncher("http://127.0.0.1:4321");
  try {
    World(scenario, file);
    FAIL() << "two at once";
  } catch (const GameError& fault) {
    EXPECT_NE(std::string(fault.what()).find("--launcher http://127.0.0.1:4321"), std::string::npos) << fault.what();
  }
}

static bool gHasLocks = true;
// Being defined in the program itself, this is found before the C library's function. It makes the
// system call directly, as calling flock by name would lead back here.
extern "C" int flock(int file, int operation) noexcept {   // in place of the system's
  return gHasLocks ? int(syscall(SYS_flock, file, operation)) : (errno = ENOLCK, -1);
}
TEST_F(KeptCaptains, ADiskWithoutLocksKeepsNobodyAshore) {
  // EXPECT_NO_THROW goes on after a failure, so the flag is set back in either case and later
  // tests have locks again.
  gHasLocks = false;
  EXPECT_NO_THROW(Open(file));
  gHasLocks = true;
}

// Whether he comes through the link or straight to the file, it is one file with one lock, and
// saving writes through the link instead of putting a new file in its place.
TEST_F(KeptCaptains, ALinkLeadsToTheSameFileAndLock) {
  fs::create_directories(folder / "synchronised");
  const fs::path target = folder / "synchronised/captains.txt";
  Open(target);
  RoomOf("ann").Number(kStep) = 7;
  world.reset();
  fs::create_symlink(target, file);
  Open(file);
  // Read as 7 and left at 8, which must then be found under the target's own name.
  EXPECT_EQ(RoomOf("ann").Number(kStep)++, 7);
  world->NameLauncher("http://127.0.0.1:4321");
  EXPECT_THROW(World(scenario, target), GameError);
  world.reset();
  Open(target);
  EXPECT_EQ(RoomOf("ann").Number(kStep), 8);
  EXPECT_TRUE(fs::is_symlink(file));

  world.reset();
  fs::remove(file);
  fs::create_symlink("synchronised/captains.txt", file);   // from where it stands
  const fs::path before = fs::current_path();
  // A name without a folder, and a link that is relative to where the link stands. The current
  // path belongs to the whole process, so it is put back right after the start.
  fs::current_path(folder);
  Open("captains.txt");
  fs::current_path(before);
  EXPECT_EQ(RoomOf("ann").Number(kStep), 8);

  world.reset();
  fs::rename(folder / "synchronised", folder / "elsewhere");   // that disk isn't there
  // The link is there but the folder it leads to isn't. Beginning anew here would leave two sets
  // of captains once the disk is back. With the folder there and only the file missing, a new
  // start is allowed.
  EXPECT_THROW(World(scenario, file), GameError) << "nobody may take his place meanwhile";
  fs::create_directories(folder / "synchronised");
  Open(file);
  RoomOf("ann").Number(kStep) = 1;   // he begins anew there
  world.reset();
  EXPECT_TRUE(fs::is_symlink(file) && fs::is_regular_file(target));
}

TEST_F(KeptCaptains, WhatRealMoneyHasBoughtIsSavedBeforeTheStoreAnswers) {
  // A directory with something in it stands where the new file is to be written, and can be
  // neither opened as a file nor replaced by one. That makes saving fail as on a full disk.
  fs::create_directories(file + ".new/in the way");   // before the first save
  gOnLog = [](const LogLine&) {};
  const Standin servers(scenario, file);
  // Sends the same order each time, as a store does that has had no answer.
  const auto pay = [&] {
    const auto answer = httplib::Client(servers.LauncherUrl())
                            .Post("/pay", R"({"orderId": "1-7", "roleId": "1", "itemId": "diamonds_6", "amount": 600})",
                                  "application/json");
    return answer ? answer->body : "no answer";
  };
  for (int i = 0; i < 2; ++i) EXPECT_EQ(pay(), "") << "the disk is full: nobody knows yet";
  gOnLog = nullptr;
  fs::remove_all(file + ".new");
  // Once saving works, the same order is answered as paid, and by then the file already names it:
  // nothing here asks for a save in between.
  EXPECT_EQ(pay(), R"({"state":"paid"})");
  EXPECT_NE(ReadFile(file).value_or("").find("sold by order 1-7"), std::string::npos);
}

TEST_F(KeptCaptains, WhatCannotBeSavedIsToldOnce) {
  Open(file);
  int heard = 0;
  // Counts how often the running line reaches her client; other commands add 0.
  world->OfAccount("ann").send = [&](Command command, const std::string&) {
    heard += command == PROTO_CHAT::SM_HORSE_LAMP;
  };
  world->common.now = [&] { return now; };
  fs::create_directories(file + ".new/in the way");
  gOnLog = [](const LogLine&) {};
  // Ten seconds are more than the five between two saves, so each round tries again and fails
  // again.
  for (int i = 0; i < 3; ++i) {
    now += 10;
    world->Pass();
    EXPECT_FALSE(world->FinishSaving());
  }
  // One more pass, so that a message about the last failure would be counted too.
  world->Pass();
  gOnLog = nullptr;
  EXPECT_EQ(heard, 1);
  EXPECT_EQ(told.size(), 1u);
  fs::remove_all(file + ".new");
  now += 10;
  world->Pass();
  EXPECT_TRUE(world->FinishSaving());
}

// The machine's clock is 2552 days behind the file. The servers go on from the time they last
// wrote and count the seconds that pass, then follow the machine again once it is right.
TEST_F(KeptCaptains, AClockThatWasWrongForAnEveningTakesNothingOnceItIsRight) {
  const std::int64_t now = std::time(nullptr);
  std::int64_t machine = now - 2552 * kDay;   // an empty battery
  const auto begin = [&](const std::string& text) {
    world.reset();
    OpenText(text);
    // The clocks must be replaced before Begin(), which settles what time it is.
    world->machineTime = [&] { return machine; };
    world->secondsAwake = world->machineTime;   // so much time has really passed
    world->Begin();
  };
  begin(Format("time 0 {0}\ncaptain 1000042 70001 - Ann", now));
  machine += 3600;
  world->Pass();
  const std::int64_t shown = world->Time();
  EXPECT_GE(shown, now);
  EXPECT_LE(shown, now + 3601) << "what is his for a while isn't over sooner";
  const std::string kept = Written();
  for (const bool isRunning : {true, false}) {   // when it is set right
    machine = now + 2 * 3600;
    // The written text starts with its digest line. That is cut off here because OpenText puts a
    // new one in front.
    isRunning ? world->Pass() : begin(kept.substr(kept.find('\n') + 1));
    EXPECT_EQ(world->Time(), machine);
    machine = now + 10 * kDay;
    world->Pass();
    EXPECT_EQ(world->Time(), machine);
  }
}

TEST_F(KeptCaptains, AClockThatLeaptAheadAndBackStopsNothing) {
  // Two leads of the file over the machine: 3000 seconds, after which the machine is simply
  // followed, and 400 days, after which the servers stay ahead.
  const std::int64_t now = std::time(nullptr), soon = now + 3000, farOff = now + 400 * kDay;
  std::int64_t machine = now;
  bool isSure = true;
  const auto begin = [&](std::int64_t passed) {
    world.reset();
    OpenText(Format("time 0 {0}\ncaptain 1000042 70001 - Ann", passed));
    world->machineTime = [&] { return machine; };
    world->secondsAwake = world->machineTime;
    world->isMachineTimeSure = [&] { return isSure; };
    world->Begin();
  };
  begin(soon);
  EXPECT_EQ(world->Time(), now);
  // The time shown goes back, but the file still notes how far the days have been dealt with.
  EXPECT_NE(Written().find(Format("time 0 {0} ", soon)), std::string::npos) << "no morning comes twice";
  for (const bool isTold : {true, false}) {   // by a time server
    isSure = isTold;
    machine = now;
    begin(farOff);
    if (!isSure) {
      EXPECT_EQ(world->Time(), farOff) << "it may be set right";
      machine += 3 * kDay;
      world->Pass();
    }
    EXPECT_GE(world->Time(), farOff);
    // From farOff on, a moment with the machine's weekday and time of day comes within seven days.
    // The lead is kept and the week still fits the player's.
    EXPECT_LT(world->Time(), farOff + 7 * kDay + 7200);
    EXPECT_EQ(WeekdayOf(world->Time()), WeekdayOf(machine));
    EXPECT_NEAR(SecondsOfDay(world->Time()), SecondsOfDay(machine), 60);
  }
}

// A leap of 1800 days isn't believed at once when no time server vouches for it, so what he has
// rented for 20 days survives. Only after days of running by that clock does it count.
TEST_F(KeptCaptains, AClockThatIsYearsAheadForAnEveningEndsNothing) {
  constexpr std::int64_t kYears = 1800 * kDay;
  const std::int64_t now = std::time(nullptr);
  std::int64_t machine = now;
  bool isSure = false;
  const auto begin = [&] {
    world.reset();
    Open(file);
    world->machineTime = [&] { return machine; };
    world->secondsAwake = world->machineTime;   // so much time has really passed
    world->isMachineTimeSure = [&] { return isSure; };
    world->Begin();
    world->Pass();
  };
  // Asks for the list anew each time, since begin() replaces the world it lies in.
  const auto frames = [&]() -> auto& { return RoomOf("ann").Kept(PROTO_FRAME::SM_FRAME_LIST).frame_list; };
  const auto hasRented = [&] { return bool(FindBy(frames(), &PROTO_FRAME::FrameUnit::stdframeid, 9u)); };
  begin();
  frames() = {PROTO_FRAME::FrameUnit{.stdframeid = 9, .endtime = std::uint64_t(now + 20 * kDay)}};
  for (const bool isRunning : {true, false}) {   // when it leaps, and when it is set right
    const auto goOn = [&] { isRunning ? world->Pass() : begin(); };
    machine += kYears;
    goOn();
    EXPECT_NEAR(double(world->Time()), double(machine - kYears), 5);
    machine += 3600;
    world->Pass();
    begin();   // again, as long as it is wrong
    EXPECT_NEAR(double(world->Time()), double(machine - kYears), 5);
    // Takes the 1800 days off again and lets one day pass, so the right time is a day on. Both
    // rounds together use up little more than two of the rented 20 days.
    machine += kDay - kYears;
    goOn();
    EXPECT_EQ(world->Time(), machine);
    EXPECT_TRUE(hasRented());
  }
  machine += kYears;
  begin();   // he was away for so long
  // He plays on for four days and the clock still says the same; then it is taken for the right
  // one and the rented frame has ended.
  for (int day = 0; day < 4; ++day) {
    machine += kDay;
    world->Pass();
  }
  EXPECT_EQ(world->Time(), machine);
  EXPECT_FALSE(hasRented());
  machine += 400 * kDay;
  begin();
  EXPECT_EQ(world->Time(), machine) << "what he rents now mustn't end in three days";
  isSure = true;
  machine += kYears;
  begin();
  EXPECT_EQ(world->Time(), machine) << "a time server knows better";
}

// He looks at what another day would bring, or tries another program, and sets the machine's clock right again.
TEST_F(KeptCaptains, AClockThatIsSetForAWhileAsHePlaysEndsNothing) {
  const std::int64_t start = std::time(nullptr);
  for (const auto& [days, isBefore] :
       {std::pair(40, false), {2, false}, {-2, false}, {-40, false}, {-2, true}, {-40, true}})
    for (const bool isRunning : {true, false}) {   // when it is set right; before: the servers begin with a wrong one
      const std::string name = Format("{0} days, {1} {2}", days, isBefore, isRunning), his = folder / name;
      SCOPED_TRACE(name);
      // The seconds that have really passed and the error of the machine's clock are kept apart,
      // so start + awake is the right time throughout, whatever the machine says.
      std::int64_t awake = 0, wrong = 0;
      const auto begin = [&] {
        world.reset();
        Open(his);
        world->machineTime = [&] { return start + awake + wrong; };
        world->secondsAwake = [&] { return awake; };
        world->isMachineTimeSure = [] { return false; };
        world->Begin();
      };
      // However wrong the clock is, the servers must show exactly the time that has really passed.
      const auto pass = [&](std::int64_t seconds) {
        awake += seconds;
        world->Pass();
        EXPECT_EQ(world->Time(), start + awake);
      };
      begin();
      pass(1);
      wrong = days * kDay;
      // Here the servers end and start again with the clock already wrong; otherwise it changes
      // under them as they run.
      if (isBefore) begin();
      EXPECT_NEAR(double(world->Time()), double(start + awake), 1);
      world->Pass();
      pass(600);
      wrong = 0;
      if (!isRunning) begin();
      pass(1);
      pass(kDay);
    }
}

// The clock leaps 2552 days forward in an instant, but ends only ten days after the time in the
// file, and is followed at once.
TEST_F(KeptCaptains, AnEmptyBatterysClockIsSetRightAsHePlays) {
  const std::int64_t now = std::time(nullptr);
  std::int64_t machine = now - 2552 * kDay;
  OpenText(Format("time 0 {0}\ncaptain 1000042 70001 - Ann", now - 10 * kDay));
  world->machineTime = [&] { return machine; };
  world->isMachineTimeSure = [] { return false; };
  world->Begin();
  EXPECT_NEAR(double(world->Time()), double(now - 10 * kDay), 5);
  machine = now;
  world->Pass();
  EXPECT_EQ(world->Time(), now);
}

// Counts what comes to the captains. The handlers below are registered for the whole program, so a
// test clears the counts before it relies on them.
static std::map<std::string, int> gCame;
const Events kComings{{EachSecond, [](Room&) { ++gCame["second"]; }},
                      {EachMorning, [](Room&) { ++gCame["morning"]; }},
                      {SharedSecond, [](Room&) { ++gCame["shared second"]; }}};

// A second system had left local time in the machine's clock: eight hours ahead, over the morning.
TEST_F(KeptCaptains, AClockThatIsSetRightStopsNoWorks) {
  using namespace PROTO_NAVALPORTBUILDING;
  constexpr std::int64_t kAhead = 8 * 3600;
  // In the first round the eight hours lead over a morning, and after the clock is put back the
  // same morning is reached a second time.
  std::int64_t machine = MorningOf(std::time(nullptr)) + kDay - 3600;   // an hour before the next one
  const auto begin = [&] {
    world.reset();
    Open(file);
    world->machineTime = [&] { return machine; };
    world->secondsAwake = world->machineTime;   // so much time has really passed
    world->Begin();
  };
  const auto works = [&] {
    return AllBy(RoomOf("ann").Kept(SM_NP_WORK_INFO).works, &NPWorkData::status, WorkStatus_running).size();
  };
  Open(file);
  world->machineTime = [&] { return machine; };
  world->secondsAwake = world->machineTime;
  world->OfAccount("ann");
  world->Pass();
  for (const bool isRunning : {true, false}) {   // when it is set right
    SCOPED_TRACE(isRunning);
    Room ann = RoomOf("ann");
    // Low enough to rise again with time. The assignment gives back the 5 for the comparison
    // below.
    const std::uint32_t fuel = ann.Kept(PROTO_STAMINA::SM_STAMINA).Value = 5;
    machine += kAhead;
    world->Pass();
    BeginWork(ann, {.buildingid = 1, .worktype = WorkType_01}, 600);
    const std::uint32_t seconds = ann.Kept(SM_NP_WORK_INFO).works.back()->canacctime;   // he builds faster
    machine += 60;
    world->Pass();
    ASSERT_EQ(works(), 1u);
    const std::uint32_t recovered = ann.Kept(PROTO_STAMINA::SM_STAMINA).Value;
    EXPECT_GT(recovered, fuel);
    machine -= kAhead;
    gCame.clear();
    isRunning ? world->Pass() : begin();
    EXPECT_EQ(world->Time(), machine);
    // 60 seconds went by under the wrong clock. With seconds - 61 more, the work is one second
    // short and still runs; the next second ends it. For a work of 540 that is 60 + 479 = 539,
    // then 540.
    machine += seconds - 61;
    world->Pass();
    EXPECT_EQ(works(), 1u);
    machine += 1;
    world->Pass();
    EXPECT_EQ(works(), 0u);
    EXPECT_EQ(RoomOf("ann").Kept(PROTO_STAMINA::SM_STAMINA).Value, recovered) << "no hour brings fuel twice";
    // What comes by the second must go on after the clock has gone back, and not wait until the
    // old time is reached again.
    for (const char* each : {"second", "shared second"}) EXPECT_GE(gCame[each], 3) << each;
    // Back to where the wrong clock had already been: no morning comes for these hours a second
    // time. The day after brings exactly one.
    machine += kAhead;
    world->Pass();
    EXPECT_EQ(gCame["morning"], 0);
    machine += kDay;
    world->Pass();
    EXPECT_EQ(gCame["morning"], 1);
  }
}

TEST_F(KeptCaptains, AClockThatWasMovedIsSavedAtOnce) {
  Open(file);
  world->OfAccount("ann");
  // With this clock standing still no regular save falls due after the first, so the new time gets
  // into the file only if moving the clock saves by itself.
  world->common.now = [] { return 0.0; };
  world->Pass();
  world->MoveClock("3 weeks");
  EXPECT_TRUE(world->FinishSaving());
  // The first number of the time line is the shift in seconds: three weeks are 21 * 86400 =
  // 1814400.
  EXPECT_NE(ReadFile(file).value_or("").find(Format("\ntime {0} ", 21 * kDay)), std::string::npos);
}
