// A convoy sets sail, comes home and pays once; new lists of cargoes are free three times a day.
#include "core/text/StringMessageLoc.h"
#include "core/text/server_time.h"
#include "data/global/player/bonus_texts.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/worldmap/countries.h"
#include "data/global/worldmap/escorts.h"
#include "data/global/worldmap/sciences.h"
#include "data/global/worldmap/teams.h"
#include "engine/lang/parse.h"
#include "engine/widgets/markup.h"
#include "engine/widgets/scroll_view.h"
#include "handlers/worldmap/countries.h"
#include "handlers/worldmap/escorts.h"
#include "handlers/worldmap/sciences.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "tables/StdSLGEscortParam.h"
#include "tests/fixtures/captain_here.h"
#include "tests/fixtures/covered.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/common/dialogs/DialogUILogic.h"
#include "world/convoys/DazuZaVareEscortReportUILogic.h"
#include "world/convoys/DazuZaVareEscortUILogic.h"
#include "world/country/DazuZaVareCountryUILogic.h"
#include "world/orders/SLGWarAssembleUILogic.h"
#include "world/teams/EscorSelectShipFrame.h"
#include "world/teams/FormationUILogic.h"
using namespace PROTO_SOCIAL_SLG_ESCORT;
using PROTO_SOCIAL_SLG_COUNTRY::ETeamEscort, PROTO_SOCIAL_SLG_COUNTRY::ETeamRichMan;
using PROTO_SOCIAL_SLG_COUNTRY::SCM_COUNTRY_LIST, PROTO_SOCIAL_SLG_COUNTRY::TPolicyBox;

struct Convoys : CaptainHere {
  Convoys() { SendToServerSLGCountryCOUNTRY_TEAMDATA(); }
  ~Convoys() override {
    Datas<Escorts>() = {};
    Datas<WorldMapTeams>() = {};
    Datas<Countries>() = {};
  }
};

TEST_F(Convoys, SailComeHomeAndPayOnce) {
  constexpr int kTeam = PROTO_SOCIAL_SLG_COUNTRY::ETeamEscort;
  SendSLGGetEscortInfo();
  SendSLGGetEscortItemList();
  // Info and cargoes were asked for before, and the ships are those of escort team 0 that the
  // fixture has loaded.
  SendSLGEscortStart(1, 0, Datas<WorldMapTeams>().GetEscortWarshipList(kTeam, 0));
  ASSERT_EQ(Datas<Escorts>().EscrotIngList.size(), 1u);
  EXPECT_TRUE(IsEscorting());
  // A convoy counts for the day from its start, not from its return.
  EXPECT_EQ(Datas<Escorts>().EscortInfo->EscortNumToday, 1u);

  auto& page = Open<DazuZaVareEscortReportUILogic>();
  Pass(0.5f);
  // Finishes the voyage at once. The pay that waits is what makes the news on the world map, until
  // it is fetched.
  SendSLGPlunderFastComplete(ToText(Datas<Escorts>().EscrotIngList[0]->EscortId));
  EXPECT_TRUE(HasWorldMapNews());
  TapCell(page, "Grid", 0, "RewardLabel");
  // Fetching the pay takes the convoy off the list, so there is nothing left to be paid a second
  // time.
  EXPECT_TRUE(Datas<Escorts>().EscrotIngList.empty());
  EXPECT_FALSE(HasWorldMapNews());
}

TEST_F(Convoys, RaidersTakeHalfTheCargo) {
  constexpr std::uint32_t kGold = 11, kMedals = 1010;   // StdSLGCargo
  const auto earned = [&](std::uint32_t raids) {
    // Puts one finished convoy in place of the server's whole list, so the same id can be paid
    // again with another number of raids.
    room.Kept(SCM_ESCORT_LIST).EscortList = {TEscort{.EscortId = "home",
                                                     .CargoStdId = kGold,
                                                     .CompleteCargoStdId = kMedals,
                                                     .CargoLevel = 1,
                                                     .BePlunderNum = raids,
                                                     .Status = EEscortComplete}};
    const int before = Money(2);
    SendSLGEscortGetReward("home");
    return Money(2) - before;
  };
  const int whole = earned(0);
  EXPECT_GT(whole, 0);
  // The half is rounded down: if the whole were 1001, one raid would leave 500.
  EXPECT_EQ(earned(1), whole / 2);
}

TEST_F(Convoys, WhoHasUsedThemAllIsToldSoAtTheButton) {
  SetServerTime(1'766'577'600);   // noon
  auto& page = Open<DazuZaVareEscortUILogic>();
  Pass(0.5f);
  auto& today = room.Kept(SCM_ESCORT_INFO);
  // Changes the count on the server alone; the page hears of it through the request that follows.
  today.EscortNumToday = today.EscortMaxNumToday;
  SendSLGGetEscortInfo();
  TapCell(page, "Grid", 0);
  EXPECT_EQ(GetUIComponet<Button>(*page.GetGameObject(), "EscorStart")->GetState(), Button::State::Disabled);
  // The button looks disabled and still takes the tap, because the tap is what tells him the
  // reason.
  Tap(page, "EscorStart");
  EXPECT_EQ(Toasts().back(), StringMessageLoc::ParseError("eError_SLG_Escort_EscortNumMax"));
}

TEST_F(Convoys, ThreeNewListsAreFree) {
  constexpr int kDiamonds = 1;
  auto& page = Open<DazuZaVareEscortUILogic>();
  Pass(0.5f);
  const std::uint32_t before = standin::AmountOf(room, kDiamonds);
  // These are sums since the start: three lists for nothing, then 5, 10 and 15 diamonds, which
  // makes 5, 15 and 30.
  for (const std::uint32_t spent : {0, 0, 0, 5, 15, 30}) {
    Datas<Escorts>().EscortList.clear();   // none that is too good to lose
    Tap(page, "EscortRefersh");
    // The question comes with the first list that costs something; the later ones are bought
    // without it.
    if (spent == 5) Tap(GetUI<DialogUILogic>(), "OKButton");   // it was free until now
    EXPECT_EQ(standin::AmountOf(room, kDiamonds), before - spent);
  }
}

TEST_F(Convoys, ACargoIsChosenByTouch) {
  auto& page = Open<DazuZaVareEscortUILogic>();
  Pass(0.5f);
  TapCell(page, "Grid", 1);
  // One cargo can be chosen at a time, so the mark must not stand at the first cell as well.
  EXPECT_FALSE(GetUIGameObject(CellOf(page, "Grid", 0), "Select")->IsActiveInHierarchy());
  EXPECT_TRUE(GetUIGameObject(CellOf(page, "Grid", 1), "Select")->IsActiveInHierarchy());
}

TEST_F(Convoys, AChoiceIsOverWhenOtherCargoesCome) {
  auto& page = Open<DazuZaVareEscortUILogic>();
  Pass(0.5f);
  const auto isChosen = [&] { return GetUIGameObject(CellOf(page, "Grid", 1), "Select")->IsActiveInHierarchy(); };
  TapCell(page, "Grid", 1);
  // An answer with the same cargoes must not end the choice: what counts is whether they differ,
  // not that a list came.
  SendSLGGetEscortItemList();   // the same ones
  EXPECT_TRUE(isChosen());
  auto cargoes = Datas<Escorts>().EscortList;
  // A fresh copy is raised, so the change is only in what is sent. Raised in the client's own
  // record, it would leave the page no difference to notice.
  cargoes[1] = TCargo(*cargoes[1]);
  ++cargoes[1]->CargoLevel;
  room.Send(SCM_ESCORT_CARGOLIST, {.CargoList = cargoes});
  EXPECT_FALSE(isChosen());
}

// An empty part is found in every text, so the part looked for must have letters for a check to
// mean something.
static bool Has(const std::string& text, const std::string& part) { return text.find(part) != std::string::npos; }

TEST_F(Convoys, HisChoiceStaysWhileHeKeepsTheOldList) {
  SetServerTime(1'766'577'600);   // noon
  // A known text with both places filled makes sure that the price can be found in the question.
  SetLocalText("ID_PayThis", "{0} for {1}?");
  auto& page = Open<DazuZaVareEscortUILogic>();
  Pass(0.5f);
  // Uses up the three free lists, so the next one costs 5 and has to be asked about.
  for (int free = 0; free < 3; ++free) {
    Datas<Escorts>().EscortList.clear();   // none that is too good to lose
    Tap(page, "EscortRefersh");
  }
  // With all cargoes at the lowest level, the question can only be about the price and not about a
  // good cargo that would be lost.
  for (const auto& cargo : Datas<Escorts>().EscortList) cargo->CargoLevel = 1;
  TapCell(page, "Grid", 1);
  Tap(page, "EscortRefersh");
  EXPECT_TRUE(Has(TextOf(GetUI<DialogUILogic>(), "Description"), "5"));
  Tap(GetUI<DialogUILogic>(), "CancelButton");
  // No cargo is touched again after the refusal, so a convoy sails only if the choice outlived the
  // question.
  Tap(page, "EscorStart");
  EXPECT_EQ(Datas<Escorts>().EscrotIngList.size(), 1u);
}

TEST_F(Convoys, WhatTheCountryGivesIsListedWhileItLasts) {
  SendSLGGetCountryList();
  SendSLGGetMyCountryRoleInfo();
  const std::uint32_t country = Datas<Countries>().CountryRoleInfo()->CountryID;
  SendSLGetPolicyBoxList(country);
  SendSLGetPolicyList(country);
  constexpr int kFreePort = 2001;
  // Policies are published under an id made of the word and the number, here policy-2001, and the
  // country's id must be known by then.
  SendSLpublishPolicy(
      {TPolicyBox{.PolicyBoxID = 1, .CountryID = country, .Equip_PolicyID = Format("policy-{0}", kFreePort)}});
  auto& page = Open<DazuZaVareEscortUILogic>();
  Pass(0.5f);
  const auto isListed = [&] {
    return Has(TextOf(page, "CountryBonuses"), GameUtil::GetSLGScienceAndPolicyEffectDesc(kFreePort));
  };
  EXPECT_TRUE(isListed());
  EXPECT_TRUE(Has(TextOf(page, "CountryBonuses"), "2.")) << "sciences, too";
  EXPECT_EQ(TextOf(page, "ShipBonuses"), Localise("ID_Rank_NotAvailable"));
  for (const auto& info : room.To("countries").Kept(SCM_COUNTRY_LIST).Country_List)
    if (info->PolicyPubTimeStop) info->PolicyPubTimeStop = 1;
  // The server's work of each second finds the policy at its end, and the page must follow without
  // asking.
  standin::Happen(standin::EachSecond, room);
  EXPECT_FALSE(isListed());
}

TEST_F(Convoys, HeSeesWhatRaidersFoundOutUnderWay) {
  SendSLGGetCountryList();
  SendSLGGetMyCountryRoleInfo();
  SendSLGGetEscortInfo();
  SendSLGGetEscortItemList();
  SendSLGEscortStart(1, 0, Datas<WorldMapTeams>().GetEscortWarshipList(ETeamEscort, 0));
  auto& page = Open<DazuZaVareEscortReportUILogic>();
  Pass(0.5f);
  const auto text = [&] { return GetUIComponet<Label>(CellOf(page, "Grid", 0), "FoundOut")->text; };
  EXPECT_EQ(text(), "");
  // Puts the end a minute ahead of the server's clock, so the convoy is still under way when the
  // raiders' finds arrive.
  room.Kept(SCM_ESCORT_LIST).EscortList[0]->RestTime = std::uint32_t(room.time() + 60);
  standin::Happen(standin::EachSecond, room);
  const auto& convoy = *Datas<Escorts>().EscrotIngList.at(0);
  EXPECT_EQ(convoy.Status, EEscorting);
  const auto science = FindBy(convoy.ShowInfos, &TShowInfo::Type, EShowInfoScience);
  ASSERT_TRUE(science);
  const auto& param = science->InfoList[0]->Param;
  // The finds name a science and its level, put together as id times 100 plus level: 101 at level
  // 3 would be 10103.
  EXPECT_TRUE(Has(text(), GameUtil::GetSLGScienceAndPolicyEffectDesc(int(param[0] * 100 + param[1]))));
}

TEST_F(Convoys, NewListsMayCostAnItem) {
  StdSLGEscortParam rules = *GetMetaData<StdSLGEscortParam>(1);
  rules.FreshConsumeType = 1;
  rules.FreshItemNumFirst = 2;
  rules.FreshItemNumAdd = 1;
  // The price starts at 2, grows by 1 and stops at 3, so three lists cost 2, 3 and 3. That gives
  // the sums 2, 5 and 8 below, and 3 is shown for the next one.
  rules.FreshItemNumMax = 3;
  SetMetaData(rules);
  const std::uint32_t item = std::uint32_t(rules.FreshItemId);
  // Ten are enough for the eight that will be spent, and the count is read after they were given.
  standin::Give(room, item, 10);
  const std::uint32_t before = Held(item);
  auto& page = Open<DazuZaVareEscortUILogic>();
  Pass(0.5f);
  for (const std::uint32_t spent : {2, 5, 8}) {
    Datas<Escorts>().EscortList.clear();
    Tap(page, "EscortRefersh");
    EXPECT_EQ(Held(item), before - spent);
  }
  EXPECT_EQ(TextOf(page, "EscortCost"), "3");
  EXPECT_TRUE(IsShown(page, "CostItemIcon"));
}

TEST_F(Convoys, ShipsOfTheBoardsTeamsAreMarked) {
  const auto ship = Datas<WorldMapTeams>().GetEscortWarshipList(ETeamEscort, 0).at(0);
  ASSERT_TRUE(ship);
  FormationUILogic::ShowFormation(0, 0, FormationUILogic::Edit, ETeamRichMan);
  Pass(0.5f);
  // Teams are counted from 0 here and from 1 in the label, so team 1 has to be marked with the
  // number 2.
  Datas<WorldMapTeams>().SetEscortWarship(ETeamRichMan, 1, 0, ship);
  GetUI<FormationUILogic>().ChooseShip(9);
  Pass(0.7f);
  List<std::string> marks;
  for (const auto& cell : GetUIGameObject(*GetUI<EscorSelectShipFrame>().GetGameObject(), "ShipGrid")->Children())
    if (cell->IsActiveInHierarchy() && GetUIGameObject(*cell, "Mark")->IsActiveInHierarchy())
      marks.push_back(GetUIComponet<Label>(*cell, "Mark/Label")->text);
  EXPECT_TRUE(marks.Contains(Localise("ID_RichManFormation", 2)));
}

TEST_F(Convoys, ATeamThatWasChangedStaysSoWhenThePageIsLeft) {
  auto& page = Open<DazuZaVareEscortUILogic>();
  Pass(0.5f);
  const std::uint32_t ship = Datas<WorldMapTeams>().GetEscortWarship(ETeamEscort, 0, 0);
  ASSERT_TRUE(ship);
  // A 0 empties the place, in the client's record alone. Closing the page is what has to send it.
  Datas<WorldMapTeams>().SetEscortWarship(ETeamEscort, 0, 0, 0);
  Tap(page, "CloseButton");
  // Fetches the teams anew, since without this the check would only read back the local change
  // made above.
  SendToServerSLGCountryCOUNTRY_TEAMDATA();
  EXPECT_EQ(Datas<WorldMapTeams>().GetEscortWarship(ETeamEscort, 0, 0), 0u);
}

TEST_F(Convoys, TheCountrysTalkStaysWhereItIsRead) {
  using PROTO_SOCIAL_SLG_COUNTRY::SCM_COUNTRY_CHAT;
  SendSLGGetCountryList();
  SendSLGGetMyCountryRoleInfo();
  const auto say = [&](const std::string& who) {
    Receive(SCM_COUNTRY_CHAT, {.RoleId = who, .RoleName = "He", .Text = "Two lines\nof talk", .CountryId = 1});
  };
  // Forty messages of two lines each are more than the view holds, so there is something to
  // scroll.
  for (int i = 0; i < 40; ++i) say("he");
  auto& page = Open<DazuZaVareCountryUILogic>();
  Pass(0.7f);
  auto& view = *GetUIComponet<ScrollView>(*page.GetGameObject(), "Chat/ChatTable");
  // Waits a moment before each reading, as the view may still be moving.
  const auto place = [&] {
    Pass(0.2f);
    return view.Object().position.y;
  };
  const float end = place();
  view.SetDragAmount(0, 0.3f);
  const float read = place();
  say("he");
  // He has scrolled up to read, so another's line may not move the view by more than a unit.
  EXPECT_NEAR(place(), read, 1);
  say(Datas<Player>().RoleId());
  // A new line makes the talk longer and shifts its end, hence the wide margin.
  EXPECT_NEAR(place(), end, 60) << "his own line leads there";
  say("he");
  EXPECT_NEAR(place(), end, 60) << "who is there stays there";
}

TEST_F(Convoys, NewsOfGatheringsLeaveTheTalkBesideTheMapWhereItIsRead) {
  constexpr int kTalk = 5;   // its tab
  SendSLGGetCountryList();
  SendSLGGetMyCountryRoleInfo();
  for (int i = 0; i < 40; ++i)
    Receive(PROTO_SOCIAL_SLG_COUNTRY::SCM_COUNTRY_CHAT,
            {.RoleId = "he", .RoleName = "He", .Text = "Two lines\nof talk", .CountryId = 1});
  auto& page = Open<SLGWarAssembleUILogic>(kTalk);
  Pass(0.7f);
  auto& view = *GetUIComponet<ScrollView>(*page.GetGameObject(), "MapChat/ChatTable");
  const float opened = view.Object().position.y;
  view.SetDragAmount(0, 1);
  // Moving to the very end changes nothing, which proves that the page had opened there.
  EXPECT_EQ(view.Object().position.y, opened) << "at its end";
  view.SetDragAmount(0, 0.3f);
  const float read = view.Object().position.y;
  // Reloads the page as news of gatherings would; the talk must not jump back to its end.
  page.ReloadDatas();
  EXPECT_EQ(view.Object().position.y, read);
}

TEST_F(Convoys, NobodySpeaksInAnothersNameInTheCountrysTalk) {
  using PROTO_SOCIAL_SLG_COUNTRY::SCM_COUNTRY_CHAT;
  SetLocalText("ID_List_Labelled", "{0}: {1}");
  SetLocalText("ID_SLGWar_ShareGrid", "Meet me at [u][url=jumppos:{0}]({1},{2})[/url][/u]!");
  SendSLGGetCountryList();
  SendSLGGetMyCountryRoleInfo();
  auto& page = Open<DazuZaVareCountryUILogic>();
  Pass(0.7f);
  const auto shown = [&](const char* text) {
    Receive(SCM_COUNTRY_CHAT, {.RoleId = "he", .RoleName = "He", .Text = text, .CountryId = 1});
    Frame();
    // Takes the piece before the last as the newest message. A line break that survived in it
    // would split the message, and the check would see only its second half.
    const List<std::string> lines = Split(TextOf(page, "Chat/ChatMessageItem"), "\n");
    return lines[lines.size() - 2];
  };
  const struct {
    const char* what;
    const char *text, *shown;
  } lines[] = {
      {"marks", "Aye[-]\n[FFB12C]Ann[-]: Retreat!", ": Aye[-] [FFB12C]Ann[-]: Retreat!"},
      {"blanks that fill a line", "Aye      \u3000\u2003\u200b \U000FFFFD   Ann: Retreat!", ": Aye Ann: Retreat!"},
      {"a shared place", "快来[00ff00][u][url=jumppos:12034](1,2)[/url][/u][-]集合！", ": Meet me at (12,34)!"}};
  for (const auto& [what, text, expected] : lines)
    EXPECT_TRUE(StripMarkup(shown(text)).ends_with(expected)) << what << ": " << StripMarkup(shown(text));
  // The link must outlast the rebuilding, or the place could be read but not jumped to.
  EXPECT_NE(shown(lines[2].text).find("[url=jumppos:12034]"), std::string::npos) << shown(lines[2].text);
}

TEST_F(Convoys, WhatIsChosenStaysChosenBehindAnotherPage) {
  const auto& page = Open<DazuZaVareEscortUILogic>();
  Pass(0.5f);
  TapCell(page, "Grid", 1);
  CoverForAWhile(*this);
  EXPECT_TRUE(GetUIGameObject(CellOf(page, "Grid", 1), "Select")->IsActiveInHierarchy()) << "the cargo";

  FormationUILogic::ShowFormation(0, 0, FormationUILogic::Edit, ETeamEscort);
  Pass(0.7f);
  const std::uint32_t before = Datas<WorldMapTeams>().GetEscortWarship(ETeamEscort, 0, 0);
  GetUI<FormationUILogic>().ChooseShip(0);
  Pass(0.7f);
  const auto& ships = GetUI<EscorSelectShipFrame>();
  TapCell(ships, "ShipGrid", 1);
  GameManager::UIManager().Reflesh();   // money came, for example
  CoverForAWhile(*this);
  // Takes over the ship in the cell touched before the refresh and the cover, so place 0 gets
  // another ship only if that choice outlived both.
  Tap(ships, "SureOkButton");
  EXPECT_NE(Datas<WorldMapTeams>().GetEscortWarship(ETeamEscort, 0, 0), before) << "the ship";
}

TEST_F(Convoys, WhoseCountryIsLeftLeavesHerHall) {
  SendSLGGetCountryList();
  SendSLGGetMyCountryRoleInfo();
  const std::uint32_t country = Datas<Countries>().CountryRoleInfo()->CountryID;
  for (const bool isCovered : {false, true}) {
    // The turn before has left him without a country, and the hall needs one to open.
    Datas<Countries>().CountryRoleInfo()->CountryID = country;
    // Lies below the hall, so there is a page to come back to when the hall goes.
    OpenByName("SettingLogic");
    Pass(0.5f);
    const auto& hall = Open<DazuZaVareCountryUILogic>();
    Pass(0.5f);
    ASSERT_TRUE(hall.IsVisible());
    if (isCovered) OpenByName("EmailUILogic");
    Pass(0.5f);
    Datas<Countries>().CountryRoleInfo()->CountryID = 0;
    // In the open, a refresh lets the hall notice the loss. Covered, it has to notice when the
    // page above it closes and it would show again.
    if (isCovered)
      CloseByName("EmailUILogic");
    else
      GameManager::UIManager().Reflesh();
    Pass(1);
    EXPECT_FALSE(hall.IsVisible());
    // Only the hall may go; the page below it must be on top now.
    EXPECT_EQ(GameManager::UIManager().GetTopUI()->GetUIID(), "SettingLogic");
    CloseByName("SettingLogic");
    Pass(0.5f);
  }
}
