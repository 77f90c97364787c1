// Lists are whole whoever serves them. This server sends short pages, answers each first question with an error, and
// never tells where a page begins.
#include <gtest/gtest.h>

#include <thread>

#include "messages/EErrorCode.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_RANKING.h"
#include "net/codec/codec.h"
#include "tests/road/player.h"
using standin::Standin;

namespace {
class OtherServer {
 public:
  OtherServer() : mAnswering([this](const std::stop_token& stop) { AnswerUntil(stop); }) {}
  Standin servers{Changed(R"(
server lobby
on PROTO_RANKING.CM_RANKING_ASK
on PROTO_CLIENT_GLOBAL_ROOM.CM_ASK_ROOM_LIST
on PROTO_CLIENT_FLEET.CM_ASK_DYNAMIC
on PROTO_CLIENT_FLEET.CM_ASK_DAY_RECORD
)")};

 private:
  // From row 1 this takes five pages: 6 + 6 + 6 + 6 + 1.
  static constexpr std::uint32_t kAll = 25, kPage = 6;   // rows

  void AnswerUntil(const std::stop_token& stop) {
    // The counter outlives the rounds, so a message answered in one round isn't answered again in
    // the next. A stop is noticed between rounds, about 5 ms late.
    for (std::size_t heard = 0; !stop.stop_requested(); std::this_thread::sleep_for(std::chrono::milliseconds(5))) {
      const auto asked = servers.Received("lobby");
      for (; heard < asked.size(); ++heard) Answer(asked[heard].first, asked[heard].second);
    }
  }
  void Answer(Command command, const std::string& body) {
    if (command == Command(PROTO_RANKING::CM_RANKING_ASK)) return Rank(Decode<PROTO_RANKING::TCM_RANKING_ASK>(body));
    using namespace PROTO_CLIENT_GLOBAL_ROOM;
    if (command == Command(CM_ASK_ROOM_LIST)) return ListRooms(Decode<TCM_ASK_ROOM_LIST>(body).IndexStart);
    using namespace PROTO_CLIENT_FLEET;
    if (command == Command(CM_ASK_DYNAMIC))
      servers.Send("lobby", SM_DYNAMIC,
                   {.dynamic = Events(EDynamicType_New_Player, Decode<TCM_ASK_DYNAMIC>(body).start_index)});
    if (command == Command(CM_ASK_DAY_RECORD)) ListGivers(Decode<TCM_ASK_DAY_RECORD>(body).start_index);
  }
  void ListGivers(std::uint32_t start) {   // members give meanwhile, and the others' rows move on
    using namespace PROTO_CLIENT_FLEET;
    // The start is drawn back to the row after the last one counted, so no giver can be skipped. A
    // first start of 0 sends rows 1 to 6 and counts 5; a start of 7 then becomes 6, and row 6
    // comes twice.
    const auto page = Events(EDynamicType_Donate, start = std::min(start, mGivers + 1));
    // An empty page leaves the count alone: start 26 with no rows gives 25, which is no more than
    // before.
    mGivers = std::max(mGivers, start + std::uint32_t(page.size()) - 1);
    servers.Send("lobby", SM_DAY_RECORD, {.type = EDynamicType_Donate, .dynamic = page});
  }

  template <class Row>
  static List<Ref<Row>> Page(std::uint32_t begin, auto rowOf) {
    List<Ref<Row>> page;
    // Rows count from 1, so starts of 0 and 1 give the same page. Start 20 gives rows 20 to 25,
    // start 24 only two rows, and start 26 an empty page.
    for (std::uint32_t row = std::max(begin, 1u); row <= kAll && page.size() < kPage; ++row) page.push_back(rowOf(row));
    return page;
  }
  void Rank(const PROTO_RANKING::TCM_RANKING_ASK& ask) {
    using namespace PROTO_RANKING;
    // The exchange returns the old value, so only the first ranking request gets the error and
    // later ones go on to the rows.
    if (!std::exchange(mHasRefused, true))
      return servers.Send("lobby", SM_RANKING_ERROR, {.error = PROTO_ERROR::eError_Ranking_RankEnd});
    servers.Send("lobby", SM_RANKING_RESULT,
                 {.ranking_type = ask.ranking_type,
                  .rows = Page<TRankingResultRow>(ask.begin_rank, [](std::uint32_t row) {
                    return TRankingResultRow{
                        .rank = row, .role_id = ToText(row), .role_name = Format("Captain{0}", row)};
                  })});
  }
  void ListRooms(std::uint32_t begin) {
    using namespace PROTO_CLIENT_GLOBAL_ROOM;
    servers.Send("lobby", SM_ASK_ROOM_LIST,
                 {.BriefRoomList = Page<TListNodeRoomInfo>(begin, [](std::uint32_t row) {
                    return TListNodeRoomInfo{
                        .stdIndex = 111004, .RoomID = 7000 + row, .OwerName = Format("Owner{0}", row), .MaxPlayer = 3};
                  })});
  }
  static List<Ref<PROTO_CLIENT_FLEET::TDynamicNode>> Events(PROTO_CLIENT_FLEET::EDynamicType type,
                                                            std::uint32_t begin) {
    using namespace PROTO_CLIENT_FLEET;
    return Page<TDynamicNode>(begin, [=](std::uint32_t row) {
      // Higher rows are older, so the list runs from the newest event to the oldest.
      return TDynamicNode{.event_time = 1'800'000'000 - row,
                          .type = type,
                          .operater_name = Format(type == EDynamicType_Donate ? "Giver{0}" : "Member{0}", row),
                          .operater_job = EFleetJob_Member,
                          .param = {"1", "5"}};
    });
  }

  bool mHasRefused = false;
  std::uint32_t mGivers = 0;   // who were told
  // Declared last, so the thread starts when the servers and the state exist, and is stopped and
  // joined before they are destroyed.
  std::jthread mAnswering;
};
}

// Of a list that lies there, from the middle of the screen.
static std::string ToTheEnd(int x) {
  // Six rounds of finger moves, each with a pause in which the next page can arrive; the tree at
  // the end prints what is then shown.
  std::string script = "wait 2\n";
  for (int i = 0; i < 6; ++i) {
    for (const int y : {-100, 0, 100, 200}) script += Format("finger 1 {0} {1}\n", x, y);
    script += "finger 1\nwait 0.7\n";
  }
  return script + "wait 3\ntree\n";
}

TEST(ListsRoad, AreWholeWhoeverServesThem) {
  gOnLog = [](const LogLine&) {};
  OtherServer other;
  PlayerProgram player(
      other.servers,
      "click QuickLoginButton\nwait-for MainFrame 100\n"
      "click RankButton\nwait 2\nkey Escape\nwait 2\n"   // with an error in place of its first page
      "click RankButton\n" +
          ToTheEnd(0) +
          "key Escape\nwait 1\nclick GuildButton\nwait 2\nclick NextButton\nwait 1\nclick DynamicButton\n" +
          ToTheEnd(0) + "key Escape\nwait 1\nclick DonateTab\n" + ToTheEnd(424) +
          "key Escape\nwait 1\nclick PlayButton\nwait 2\nclick =自定义房间\nwait-for BattleRoomListFrame\n" +
          ToTheEnd(0));
  EXPECT_EQ(player.Wait(), 0) << player.Log();
  const std::string seen = player.Output();
  // The row number is part of each name, so these names prove that the last page was asked for and
  // shown.
  for (const char* last : {"Captain25", "Member25", "Giver25", "Owner25"})
    EXPECT_NE(seen.find(last), seen.npos) << last;
  gOnLog = nullptr;
}
