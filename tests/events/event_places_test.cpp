// Rankings of events, from the first place to the last and back.
#include "data/global/activities/activity_entries.h"
#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"
#include "engine/widgets/scroll_view.h"
#include "events/camps/CampFightUILogic.h"
#include "events/festival/FestivalPVEMainUILogic.h"
#include "events/world_boss/WorldBossUILogic.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_RANKING.h"
#include "messages/PROTO_ROLE.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
using namespace PROTO_RANKING;

namespace {
// Asks for rankings are answered here and not by the server, with as many captains as the test
// wants, named c1, c2 and so on. Answers wait in a queue until time passes, so the lists have to
// bear being scrolled before their next page is there.
struct EventPlaces : Lobby, testing::Test {
  EventPlaces() {
    OpenMetaData();
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .Level = 60};
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    standin::Happen(standin::EachLogin, room);
    // The old sender is captured before the new one takes its place, so other commands still reach
    // the server.
    gLink.send = [this, others = gLink.send](Command command, const std::string& body) {
      if (command == Command(CM_RANKING_ASK))
        Tell(Decode<TCM_RANKING_ASK>(body), SM_RANKING_RESULT, [](TSM_RANKING_RESULT& answer, std::uint32_t place) {
          answer.rows.push_back(TRankingResultRow{.rank = place,
                                                  .role_name = Format("c{0}", place),
                                                  .values_int = {1, 1, 1, 1},
                                                  .VivudezInfo = TVivudezInfo{}});
        });
      else if (command == Command(CM_RANKING_ASK_TEMPLATE_2))
        Tell(Decode<TCM_RANKING_ASK_TEMPLATE_2>(body), SM_RANKING_RESULT_TEMPLATE_2, AddRow);
      else if (command == Command(CM_RANKING_ASK_TEMPLATE_3))
        Tell(Decode<TCM_RANKING_ASK_TEMPLATE_3>(body), SM_RANKING_RESULT_TEMPLATE_3, AddRow);
      else
        others(command, body);
    };
  }
  // One function fills the rows of both templates. Labels are set only for an answer type that has
  // them, which is decided when it is compiled.
  static constexpr auto AddRow = [](auto& answer, std::uint32_t place) {
    if constexpr (requires { answer.Labels; })
      answer.Labels = {TSheetLabel{0, "Place", 30, 1}, TSheetLabel{1, "Name", 70, 2}};
    answer.row.push_back(
        TSheetRow{.value = {ToText(place), Format("c{0}", place), "", "1", "", "", Format("id{0}", place)}});
  };
  template <class Ask, class Answer, class Add>
  void Tell(const Ask& ask, FromServer<Answer> command, Add&& add) {
    // Pages are known by their first place, so a second ask from the same place fails. Whoever
    // opens another list must empty this set first, since that list begins at the same place
    // again.
    EXPECT_TRUE(asked.insert(ask.begin_rank).second) << "asked twice from " << ask.begin_rank;
    // Asking one place behind the last is allowed, since a full last page doesn't tell that it is
    // the last. With 20 captains an ask from 21 gets the error for the end, and an ask from 22 is
    // a failure.
    EXPECT_LE(ask.begin_rank, captains + 1) << "behind the end";
    if (ask.begin_rank > captains)
      return Later([this] { room.Send(SM_RANKING_ERROR, {.error = PROTO_ERROR::eError_Ranking_RankEnd}); });
    Answer answer{.ranking_type = ask.ranking_type};
    // The last page may be short: with 45 captains, 20 rows asked from 41 bring only 41 to 45.
    for (std::uint32_t place = ask.begin_rank; place < ask.begin_rank + ask.count && place <= captains; ++place)
      add(answer, place);
    // The answer is copied into the function, because the local one is gone when it is sent.
    Later([this, command, answer] { room.Send(command, answer); });
  }
  void Later(std::function<void()> answer) { mAnswers.push_back(std::move(answer)); }
  // Time passes first and the answers come after it. The queue is taken out before they are sent,
  // so an ask that they cause waits for the next call and doesn't change the list that is being
  // walked.
  void Pass(float seconds) {
    Lobby::Pass(seconds);
    for (const auto& answer : std::exchange(mAnswers, {})) answer();
    Frame();
  }

  // Captains are known by their labels: "c17" gives 17. A lone "c" is left out.
  static List<int> InView(const UIBase& screen, std::string_view grid) {   // the captains' numbers
    List<int> shown;
    for (auto& label : GetUIGameObject(*screen.GetGameObject(), grid)->GetBelow<Label>())
      if (label->text.starts_with("c") && label->text.size() > 1)
        shown.push_back(ParseOrZero<int>(label->text.substr(1)));
    return shown;
  }
  // Scrolls through a list and gathers the places seen on the way. At each step no place may stand
  // there twice and no more than 30 may have cells, so a list that makes a cell for each captain
  // fails with 45 or 100 of them.
  void ScrollThrough(const UIBase& screen, std::string_view grid, std::size_t most) {
    auto& view = *GetUIGameObject(*screen.GetGameObject(), grid)->GetInParents<ScrollView>();
    std::set<int> seen;
    if (captains) EXPECT_EQ(InView(screen, grid)[0], 1) << "it begins at its first place";
    // The first 140 steps go down by 60 each. After that ten steps down and ten up take turns,
    // which brings cells back to places that they have already shown.
    for (int step = 0; step < 220; ++step) {   // a finger goes down, then to and fro
      const List<int> shown = InView(screen, grid);
      EXPECT_EQ(std::set<int>(shown.begin(), shown.end()).size(), shown.size()) << "a place stands there twice";
      EXPECT_LE(shown.size(), 30u) << "cells are used again";
      seen.insert(shown.begin(), shown.end());
      view.MoveRelative({0, step < 140 || step % 20 < 10 ? 60 : -60, 0});
      view.RestrictWithinBounds(true);
      Pass(0.1f);
    }
    // A list may end before the captains do: with 100 captains and a limit of 50, fifty different
    // places are expected.
    EXPECT_EQ(seen.size(), std::min<std::size_t>(captains, most)) << "from the first to the last";
  }

  standin::LobbyHere server;
  standin::Room& room = server.room;
  std::uint32_t captains = 0;
  std::set<std::uint32_t> asked;

 private:
  List<std::function<void()>> mAnswers;
};
}   // namespace

TEST_F(EventPlaces, ShowEachCaptainOnceAndAskForEachPageOnce) {
  // The numbers of captains are 0, 1, 20, 45 and 100; the next would be 155 and ends the loop.
  for (captains = 0; captains <= 100; captains += captains == 0 ? 1 : captains == 1 ? 19 : captains == 20 ? 25 : 55) {
    SCOPED_TRACE(captains);
    const auto expect = [&](const char* list, const UIBase& screen, std::string_view grid, std::size_t most = 100) {
      SCOPED_TRACE(list);
      ScrollThrough(screen, grid, most);
      asked.clear();
    };
    SendToServerCampBaseData();
    Pass(1);
    auto& camps = GetUI<CampFightUILogic>();
    camps.ShowCampMenuPage();
    // What was asked while the page opened is forgotten, so that only the asks of the list itself
    // are counted.
    asked.clear();
    Touch(&CellOf(camps, "Tabs", CampFightCampMenu::Rank));
    Pass(0.5f);
    expect("camps", camps, "Rank/RankGrid");
    camps.Close();

    auto& boss = Open<WorldBossUILogic>();
    Pass(0.5f);
    Touch(boss, "CRankButton");
    Pass(0.5f);
    expect("world boss", boss, "RankScrollView/RankGrid");
    boss.Close();

    // This screen is opened by name, so it is reached afterwards as the topmost one. It is held to
    // 50 places.
    OpenByName("ActivityRankLogic", Datas<Activities>().GetActivityByActivityType(PROTO_ACTIVITY::ID_TimingRank));
    Pass(0.5f);
    expect("race", *GameManager::UIManager().GetTopUI(), "RankGrid", 50);
    GameManager::UIManager().PopAllUIS();
    Pass(0.5f);
    asked.clear();

    auto& festival = Open<FestivalPVEMainUILogic>();
    Pass(0.5f);
    // The festival may ask for rankings as it opens, and those must not count against the tower's
    // list, which is opened by the touch below.
    asked.clear();
    Touch(festival, "btnRankSingle");
    Pass(0.5f);
    expect("tower", festival, "PrefabSingleRank/RankGrid");
    festival.Close();
    Pass(0.5f);
    asked.clear();
  }
}
