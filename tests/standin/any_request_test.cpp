// Whoever reaches the servers may ask for anything, in any numbers. Each request is answered or refused as a whole:
// none fails half-way, nobody pays for what he is refused, and the next one finds everything in order. ROUNDS=100 in
// the environment makes it a long run, SEED=2 another one, best on a build with sanitizers.
#include <gtest/gtest.h>

#include "data/tables/meta_data.h"
#include "engine/lang.h"
#include "messages/PROTO_CASTING_WARSHIPS.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/WARSHIP.h"
#include "net/codec/registry.h"
#include "tests/fixtures/noise.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;

// Sends each client command that has an answer a generated body and compares Ann's purse before
// and after. AnyRequest builds a world with Ann and Ben; its AskAll runs the requests, then the
// steps put off by the servers and the timed moments. Faults reach this list through the handler
// gOnFault, which the fixture replaces for its lifetime, and AskAll turns them into test failures.
// One test uses fixed fillings, the other numbers and texts learned from messages kept for Ann.
// The list is global because gOnFault is a plain function pointer, whose lambda can capture
// nothing.
static List<std::string> gFaults;

namespace {
struct Filling {
  std::uint64_t number;
  std::string text;
  int entries;   // of each list
};
// The numbers sit at the edges of integer types: 1u << 31 is the first that turns negative as a
// signed 32-bit int, ~0u is the largest 32-bit value, and ~0ull changes when it is narrowed to 32
// bits.
const Filling kFillings[] = {{0, "", 1},
                             {1, "1", 1},
                             {2, "2", 2},
                             {1u << 31, "-1", 2},
                             {~0u, std::string(3000, '9'), 3},
                             {~0ull, "a\nline", 40}};

struct AnyRequest : testing::TestWithParam<const char*> {
  static void SetUpTestSuite() { OpenMetaData(); }
  AnyRequest() {
    world.common.port = world.common.protocols = world.common.clients = [](const std::string&) { return 1; };
    // Ignores the delay and only queues the step, so no test waits; AskAll runs the queue after
    // its requests.
    world.common.after = [this](float, std::function<void()> step) { mLater.push_back(std::move(step)); };
    Captain& captain = world.OfAccount("ann");
    ann = world.RoomOf(captain);
    ben = world.RoomOf(world.OfAccount("ben"));
    captain.send = [this](Command command, const std::string&) { Hear(command); };
    ann.own = &mClient;
    world.Meet(captain);
    (*FindAnswer(PROTO_ROLE::CM_CREATE_ROLE))(ann, Encode(PROTO_ROLE::TCM_CREATE_ROLE{.RoleName = "Ann"}));
    world.Enter(captain);
    // Drops what the setup itself reported, so later failures belong to requests. The fixed seed
    // makes chance start alike in each test, whichever ran before.
    gFaults.clear();
    gChance.seed(1);
  }
  ~AnyRequest() override { gOnFault = mBefore; }

  static std::map<std::string, std::uint32_t> PurseOf(Room& room) {
    std::map<std::string, std::uint32_t> purse;
    for (int type = WARSHIP::ECurrencyType_Diamond; type <= WARSHIP::ECurrencyType_Military; ++type)
      purse[Format("money {0}", type)] = AmountOf(room, std::uint32_t(type));
    // Adds up, as the same StdItemId may stand in several entries of the pack.
    for (const auto& item : room.Kept(PROTO_ITEM::SM_ITEM_PACK).Items)
      purse[Format("item {0}", item->StdItemId)] += item->Count;
    return purse;
  }
  void Hear(Command command) {
    const std::string name = FindCommand(Direction::FromServer, command)->name;
    // These two commands don't count as a refusal, whatever their names end with, so a payment
    // that goes with them is allowed.
    const bool tellsSuccess = command == PROTO_CLIENT_FLEET::SM_ERROR || command == PROTO_CASTING_WARSHIPS::SM_ERROR;
    mIsRefused |= name.ends_with("ERROR") && !tellsSuccess;
  }
  void AskAll(const std::function<std::string(const Schema&)>& fill) {
    for (const CommandEntry* request : AllCommands()) {
      const AnswerCall* answer = request->direction == Direction::ToServer ? FindAnswer(request->command) : nullptr;
      if (!answer) continue;
      const std::string body = request->body ? fill(*request->body) : "";
      const auto before = PurseOf(ann);
      mIsRefused = false;
      Room room = ann;   // a login changes whose it is
      Guard(request->name, [&] { (*answer)(room, body); });
      // Not const, because operator[] below adds a missing entry as 0: three of an item before and
      // no entry after compare as 0 >= 3, which fails.
      auto after = PurseOf(ann);
      if (mIsRefused)
        for (const auto& [what, amount] : before) EXPECT_GE(after[what], amount) << request->name << ", " << what;
    }
    // The exchange empties mLater first, so a step may queue another without disturbing this loop;
    // that one waits for the next AskAll.
    for (const auto& step : std::exchange(mLater, {})) Guard("what the servers do later", step);
    for (const Moment moment : {EachSecond, EachMorning, EachMonday, EachStart, EachLogin}) Happen(moment, ann);
    for (const std::string& fault : std::exchange(gFaults, {})) ADD_FAILURE() << fault;
  }

  // The order of these members matters: world is built from scenario, and mBefore comes after
  // both, so the new fault handler is in place only once the world exists.
  const Scenario scenario = ReadScenario(Format("{0}/{1}.txt", SCENARIOS, GetParam()));
  World world{scenario};
  Room ann, ben;

 private:
  void (*mBefore)(const std::string&) = std::exchange(gOnFault,
                                                      [](const std::string& fault) { gFaults.push_back(fault); });
  List<std::function<void()>> mLater;
  std::any mClient;
  bool mIsRefused = false;
};
}

static std::string Filled(const Schema& schema, const Filling& filling, int depth = 0) {
  std::string out;
  for (const Field& field : schema.fields)
    for (int i = 0; i < (field.rule == Rule::Repeated ? filling.entries : 1); ++i) {
      // Records at depth 3 are written empty. Without that limit a schema which contains itself
      // would never end, and nested lists of 40 would grow forty-fold with each level.
      if (field.kind == Kind::Record)
        PutCounted(out, field.Number(), depth < 3 ? Filled(*field.record, filling, depth + 1) : "");
      else if (field.kind == Kind::Text)
        PutCounted(out, field.Number(), filling.text);
      else if (PutVarint(out, field.key); field.kind != Kind::Float)
        PutVarint(out, filling.number);
      else {
        const float value = static_cast<float>(filling.number);
        out.append(reinterpret_cast<const char*>(&value), sizeof value);
      }
    }
  return out;
}

// What he has, and what else there is, as requests name it.
static void Learn(const Schema& schema, std::string_view bytes, Noise& noise) {
  for (WireReader in(bytes); in.at != in.end;) {
    const std::uint32_t key = in.Key();
    const auto field = std::ranges::find(schema.fields, key, &Field::key);
    // Skip has to move past the value, or the loop would take its bytes for the next key.
    if (field == schema.fields.end() || field->kind == Kind::Float)
      Skip(in, key, 0);
    else if (field->kind == Kind::Record)
      Learn(*field->record, in.Counted(), noise);
    else if (field->kind == Kind::Text)
      noise.texts.emplace_back(in.Counted());
    else
      noise.known.push_back(std::uint32_t(in.Varint()));
  }
}

TEST_P(AnyRequest, IsAnsweredOrRefusedAsAWhole) {
  const auto bens = PurseOf(ben);
  // An empty body leaves out each field, unlike the first filling, which writes 0 and ""
  // explicitly.
  AskAll([](const Schema&) { return ""; });
  for (const Filling& filling : kFillings) AskAll([&](const Schema& body) { return Filled(body, filling); });
  auto left = PurseOf(ben);
  for (const auto& [what, amount] : bens) EXPECT_GE(left[what], amount) << what;
}

TEST_P(AnyRequest, AboutWhatThereIs) {
  Noise noise;
  for (const auto& [which, message] : world.Of(ann.role).kept) {
    const Schema& schema = *FindCommand(Direction::FromServer, which.first)->body;
    Learn(schema, Encode(schema, message.get()), noise);
  }
  // Three rounds by default; atoi reads a word without digits as 0, and then no round runs.
  const char* wanted = std::getenv("ROUNDS");
  for (int round = wanted ? std::atoi(wanted) : 3; round > 0; --round) {
    // Topped up in each round, since earlier requests may have spent the money and poverty alone
    // would then refuse the later ones.
    Earn(ann, WARSHIP::ECurrencyType_Diamond, 100'000);
    Earn(ann, WARSHIP::ECurrencyType_Gold, 10'000'000);
    AskAll([&](const Schema& body) { return noise.Body(body); });
  }
}
INSTANTIATE_TEST_SUITE_P(Of, AnyRequest, testing::Values("newcomer", "player"));
