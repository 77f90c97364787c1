// What members choose and read, while others change it.
#include "data/global/guild/guild.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "guild/log/EventPages.h"
#include "guild/log/event_texts.h"
#include "guild/powers/GuildAuthorityPowersUILogic.h"
#include "guild/powers/power_choices.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tables/StdPowerContent.h"
#include "tests/fixtures/lobby.h"
using namespace PROTO_CLIENT_FLEET;
using Event = EventPages::Event;

namespace {
// Checks lists that may change while a member reads or edits them. EventPages asks for pages by a
// start counted from 1, joins them with pushed events and must hold each event once; its tests run
// with the start repeated in the answer (true) or with 0 in its place (false). Further tests cover
// the order and wording of events. PowerChoices is compared with the permissions in force, and the
// page of holders is checked for its order.
struct GuildEvents : testing::TestWithParam<bool> {};   // whether the servers tell where a page begins
}
INSTANTIATE_TEST_SUITE_P(Servers, GuildEvents, testing::Bool());

TEST_P(GuildEvents, EachStandsThereOnceWhateverHappensMeanwhile) {
  List<Event> log;   // of the servers, the newest first
  const auto happen = [&] {
    // Two neighbours share a time (the first two both have 1000), so time alone can't tell events
    // apart. The number in param can, and the final comparison uses it.
    log.insert(log.begin(), Event(TDynamicNode{.event_time = std::uint32_t(1000 + log.size() / 2)}));
    log.front()->param = {std::to_string(log.size())};
  };
  while (log.size() < 70) happen();

  int asked = 0;
  EventPages pages([&](int start, int) { asked = start; });
  const auto answer = [&](int start) {
    List<Event> page;
    // The page is cut from the log as it stands now. If 20 events are held, 21 is asked for and
    // one happens meanwhile, log[20] is an event already held, which must not be added twice.
    for (std::size_t i = std::size_t(start) - 1; i < log.size() && page.size() < 20; ++i) page.push_back(log[i]);
    pages.Receive(GetParam() ? std::uint32_t(start) : 0, page);
  };
  pages.Begin();
  // Four odd rounds add an event each, making 74, and four pages of 20 would hold them; the other
  // rounds ask past the end.
  for (int round = 0; round < 8; ++round) {
    pages.AskForMore();   // again, while the answer is on its way
    if (round % 2) {
      happen();
      pages.Push(log.front());
    }
    // Starts begin at 1, so 0 is free to mean that nothing was asked.
    const int start = std::exchange(asked, 0);
    if (start) {
      answer(start);
      answer(start);
    }   // the second one answers nothing
    pages.AskForMore();
  }
  const auto numbers = [](const List<Event>& events) {
    List<std::string> list;
    for (const Event& event : events) list.push_back(event->param[0]);
    return list;
  };
  EXPECT_EQ(numbers(pages.All()), numbers(log));
}

TEST_P(GuildEvents, AreAskedForAgainAfterAnError) {
  List<int> asked;
  EventPages pages([&](int start, int) { asked.push_back(start); });
  pages.Begin();
  // No answer has come, so the same start is asked for again; this is how a failed page is
  // recovered.
  pages.AskForMore();
  EXPECT_EQ(asked, (List<int>{1, 1}));
  const List<Event> page{Event(TDynamicNode{.event_time = 7})};
  pages.Receive(GetParam() ? 1 : 0, page);
  pages.AskForMore();
  // The repeated event adds nothing, one event is still held, and so the next question is for 2
  // again.
  pages.Receive(GetParam() ? 2 : 0, page);
  EXPECT_EQ(pages.All().size(), 1u) << "the same page again";
  pages.AskForMore();
  pages.Receive(GetParam() ? 2 : 0, {});
  pages.AskForMore();
  EXPECT_EQ(asked, (List<int>{1, 1, 2, 2})) << "an empty page is the end";
}

TEST(GuildRecords, StandInTheOrderOfTheDayWhateverTheServersOrder) {
  EventPages pages([](int, int) {});
  pages.Begin();
  const auto at = [](std::uint32_t time) { return Event(TDynamicNode{.event_time = time}); };
  pages.Receive(1, {at(3), at(9), at(5)});
  pages.Push(at(7));
  List<std::uint32_t> times;
  for (const Event& event : pages.NewestFirst()) times.push_back(event->event_time);
  EXPECT_EQ(times, (List<std::uint32_t>{9, 7, 5, 3}));
}

struct GuildLog : Lobby, testing::Test {};

TEST_F(GuildLog, WhatOfficersHandOutHasAReceiverAndACount) {
  OpenMetaData();
  SetLocalTexts({{"ID_Guild_DynamicPool", "{0}: {1}, {3}"}});
  // The text's places don't follow the order of param: the count, third here, fills {1}, and the
  // receiver, first here, fills {3}.
  const TDynamicNode gift{.type = EDynamicType_DispatchPool,
                          .operater_name = "Ann",
                          .operater_job = EFleetJob_Member,
                          .param = {"Bob", "2101", "300"}};   // as the servers write it
  EXPECT_EQ(TextOfEvent(gift), "[489ECF]Ann[-]: 300, Bob");
  SetLocalTexts({});
}

struct GuildPowers : Lobby, testing::Test {};

TEST_F(GuildPowers, AChoiceThatEqualsWhatStandsIsNone) {
  Datas<Guild>().FleetPermission =
      TSM_ALLOT_PERMISSION{.permisoninfo = {TAllotPermission{.powerID = 1, .roleID = {"a", "b", "c"}}}};
  PowerChoices choices;
  choices.Choose(1, {});
  EXPECT_EQ(choices.Against().removed[0]->roleID.size(), 3u);
  // A new choice replaces the former one, and the order of names doesn't count.
  choices.Choose(1, {"c", "a", "b"});
  EXPECT_TRUE(choices.Against().AreNone());
  // Against a, b and c this removes b and c and adds d; a is in neither list.
  choices.Choose(1, {"a", "d"});
  EXPECT_EQ(choices.Against().removed[0]->roleID.size(), 2u);
  EXPECT_EQ(choices.Against().added[0]->roleID[0], "d");
}

TEST_F(GuildPowers, WhoMayHoldOneStandsAsInTheListOfMembers) {
  OpenMetaData();
  SetMetaData(StdPowerContent{.Powerid = 77, .PowerLevel2 = 1, .PeopleUpperlimit = 3, .PowerSwitch = 1});
  const auto member = [](const char* name, std::uint64_t given, bool isHere) {
    return TMember{.role_id = name, .name = name, .job = EFleetJob_Member, .contribute = given, .is_online = isHere};
  };
  // Dan leads as the present holder, though he is away and gave nothing. Then come those online by
  // contribution, Cid with 5 before Bob with 1, and last Ann, whose 9 doesn't outweigh her
  // absence.
  Datas<Guild>().GuildInfo = TSM_FLEET_INFO{
      .member = {member("Ann", 9, false), member("Bob", 1, true), member("Cid", 5, true), member("Dan", 0, false)}};
  Datas<Guild>().FleetPermission =
      TSM_ALLOT_PERMISSION{.permisoninfo = {TAllotPermission{.powerID = 77, .roleID = {"Dan"}}}};
  auto& holders = Open<GuildAuthorityPowersUILogic>(77);
  Frame();
  EXPECT_EQ(TextsOf(holders, "LblName"), "Dan, Cid, Bob, Ann");
}
