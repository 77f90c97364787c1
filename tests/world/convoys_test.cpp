// A convoy sets sail, comes home and pays once; new lists of cargoes are free three times a day.
#include "core/text/StringMessageLoc.h"
#include "core/text/server_time.h"
#include "data/global/worldmap/escorts.h"
#include "data/global/worldmap/teams.h"
#include "handlers/worldmap/countries.h"
#include "handlers/worldmap/escorts.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "tests/fixtures/captain_here.h"
#include "tools/standin/servers/world/purse.h"
#include "world/convoys/DazuZaVareEscortReportUILogic.h"
#include "world/convoys/DazuZaVareEscortUILogic.h"
using namespace PROTO_SOCIAL_SLG_ESCORT;

struct Convoys : CaptainHere {
  Convoys() { SendToServerSLGCountryCOUNTRY_TEAMDATA(); }
  ~Convoys() override { Datas<Escorts>() = {}, Datas<WorldMapTeams>() = {}; }
};

TEST_F(Convoys, SailComeHomeAndPayOnce) {
  constexpr int kTeam = PROTO_SOCIAL_SLG_COUNTRY::ETeamEscort;
  SendSLGGetEscortInfo(), SendSLGGetEscortItemList();
  SendSLGEscortStart(1, 0, Datas<WorldMapTeams>().GetEscortWarshipList(kTeam, 0));
  ASSERT_EQ(Datas<Escorts>().EscrotIngList.size(), 1u);
  EXPECT_TRUE(IsEscorting());
  EXPECT_EQ(Datas<Escorts>().EscortInfo->EscortNumToday, 1u);

  auto& page = Open<DazuZaVareEscortReportUILogic>();
  Pass(0.5f);
  SendSLGPlunderFastComplete(ToText(Datas<Escorts>().EscrotIngList[0]->EscortId));
  EXPECT_TRUE(HasWorldMapNews());
  TapCell(page, "Grid", 0, "RewardLabel");
  EXPECT_TRUE(Datas<Escorts>().EscrotIngList.empty());
  EXPECT_FALSE(HasWorldMapNews());
}

TEST_F(Convoys, WhoHasUsedThemAllIsToldSoAtTheButton) {
  SetServerTime(1'766'577'600);   // noon
  auto& page = Open<DazuZaVareEscortUILogic>();
  Pass(0.5f);
  auto& today = room.Kept(SCM_ESCORT_INFO);
  today.EscortNumToday = today.EscortMaxNumToday;
  SendSLGGetEscortInfo();
  TapCell(page, "Grid", 0);
  EXPECT_EQ(GetUIComponet<Button>(*page.GetGameObject(), "EscorStart")->GetState(), Button::State::Disabled);
  Tap(page, "EscorStart");
  EXPECT_EQ(Toasts().back(), StringMessageLoc::ParseError("eError_SLG_Escort_EscortNumMax"));
}

TEST_F(Convoys, ThreeNewListsAreFree) {
  constexpr int kDiamonds = 1;
  auto& page = Open<DazuZaVareEscortUILogic>();
  Pass(0.5f);
  const std::uint32_t before = standin::AmountOf(room, kDiamonds);
  for (const std::uint32_t spent : {0, 0, 0, 5, 15, 30}) {
    Datas<Escorts>().EscortList.clear();   // none that is too good to lose
    Tap(page, "EscortRefersh");
    EXPECT_EQ(standin::AmountOf(room, kDiamonds), before - spent);
  }
}

TEST_F(Convoys, ACargoIsChosenByTouch) {
  auto& page = Open<DazuZaVareEscortUILogic>();
  Pass(0.5f);
  TapCell(page, "Grid", 1);
  EXPECT_FALSE(GetUIGameObject(CellOf(page, "Grid", 0), "Select")->IsActiveInHierarchy());
  EXPECT_TRUE(GetUIGameObject(CellOf(page, "Grid", 1), "Select")->IsActiveInHierarchy());
}
