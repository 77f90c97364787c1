// A captain and his fleet: he finds or founds one, lives in it, and leaves.
#include <set>

#include "core/doors/guild.h"
#include "data/global/guild/guild.h"
#include "data/global/player/player.h"
#include "data/global/player/servers.h"
#include "data/global/records.h"
#include "engine/lang/parse.h"
#include "engine/lang/written.h"
#include "engine/widgets/scroll_view.h"
#include "engine/world/particle_effect.h"
#include "guild/GuildMainUILogic.h"
#include "guild/finding/GuildCreateUILogic.h"
#include "guild/home/GuildRenameUILogic.h"
#include "guild/home/GuildUpdateNoticeUILogic.h"
#include "guild/members/GuildApprovalUILogic.h"
#include "guild/recruiting/MemberInvitationUILogic.h"
#include "guild/sciences/GuildScienceUp.h"
#include "guild/settings/GuildSendMailUILogic.h"
#include "handlers/guild/guild.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/WARSHIP.h"
#include "tables/StdFleetScience.h"
#include "tests/fixtures/in_fleet.h"
#include "tests/fixtures/late_answers.h"
#include "tests/fixtures/refusals.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/common/jumps/MemberGetApproachUILogic.h"
using namespace PROTO_CLIENT_FLEET;
using standin::Room;

TEST_F(InFleet, WhoIsRemovedFindsTheSearchAndFoundsOneOfHisOwn) {
  Visit();
  EXPECT_EQ(TextOf(hub, "GuildName"), "破晓舰队");
  EXPECT_TRUE(IsShown(hub, "TW2BattleEnterButton"));   // it is still in the cup
  Tap(hub, "TerritoriaWar1Button");
  EXPECT_TRUE(IsShown(hub, "TerritoriaWarButton"));
  // Opened above the hub, so that losing the fleet has to close the page on top and the one below
  // it.
  Open<GuildUpdateNoticeUILogic>(0);
  Pass(1);
  Leave();
  EXPECT_FALSE(hub.IsVisible() || GetUI<GuildUpdateNoticeUILogic>().IsVisible());
  EXPECT_FALSE(Datas<Guild>().GuildInfo || !Datas<Guild>().GuildApply.empty());

  Visit();
  EXPECT_FALSE(IsShown(hub, "TagGrid"));
  Tap(hub, "FindCreateButton");
  auto& founding = GetUI<GuildCreateUILogic>();
  for (const char* name : {"", "   ", "A", "eight by"}) {
    GetUIComponet<InputField>(*founding.GetGameObject(), "CreateInput")->Set(name);
    Tap(founding, "CreateButton");
    EXPECT_TRUE(founding.IsVisible()) << name;
  }
  // The blanks at both ends have to go: the hub shows the name without them below.
  GetUIComponet<InputField>(*founding.GetGameObject(), "CreateInput")->Set(" 海风 ");
  Tap(founding, "CreateButton");
  Pass(1);
  EXPECT_FALSE(founding.IsVisible());
  EXPECT_TRUE(IsShown(hub, "TagGrid"));
  EXPECT_EQ(TextOf(hub, "GuildName"), "海风");
  EXPECT_EQ(TextOf(hub, "NumberValue"), "1/50");
  EXPECT_FALSE(Datas<Guild>().GuildInfo->ScienceData.empty());
}

TEST_F(InFleet, AFleetIsFoundedForThePriceThatStoodThere) {
  Leave();
  Visit();
  Tap(hub, "FindCreateButton");
  auto& founding = GetUI<GuildCreateUILogic>();
  GetUIComponet<InputField>(*founding.GetGameObject(), "CreateInput")->Set("海风");
  // The price changes while the page is open. The first tap still means the old price, so it may
  // not found the fleet; the second is made under the new one and does.
  room.Kept(SM_BASE_CONFIG).Create_Fleet_Cost *= 2;
  room.Tell(SM_BASE_CONFIG);
  Tap(founding, "CreateButton");
  EXPECT_FALSE(standin::IsInFleet(room));
  Tap(founding, "CreateButton");
  EXPECT_TRUE(standin::IsInFleet(room));
}

TEST_F(InFleet, WhatOthersChangeIsSeenAtOnce) {
  Room other = NewCaptain("ben");
  standin::TakeIn(fleet, standin::CardOf(other));
  const auto ben = standin::MemberOf(fleet, other.role);
  Visit();
  EXPECT_TRUE(IsShown(hub, "SettingButton") && IsShown(hub, "DissolveButton"));
  // The server's record is changed and the client told after it, so that both agree about his
  // rank. The message alone would leave him captain on the server.
  standin::MemberOf(fleet, room.role)->job = EFleetJob_Member;
  room.Send(SM_UPDATE_JOB, {.roleid = room.role, .new_job = EFleetJob_Member});
  EXPECT_FALSE(IsShown(hub, "SettingButton") || IsShown(hub, "DissolveButton") || IsShown(hub, "NoticeButton"));
  EXPECT_TRUE(IsShown(hub, "QuitButton"));
  room.Send(SM_UPDATE_NOTICE, {.type = ENoticeType_Notice, .text = "[b]At dawn"});
  room.Send(SM_UPDATE_FLEET_NAME, {.name = "Dawn"});
  EXPECT_EQ(TextOf(hub, "Notice"), AsWritten("[b]At dawn"));
  EXPECT_EQ(TextOf(hub, "GuildName"), "Dawn");
}

TEST_F(InFleet, WhoIsInvitedReadsItWhereHeLooksForAFleet) {
  Leave();
  room.Kept(SM_FLEET_RECRUIT_INVITE_LIST).FleetList = {TFleetInfo{.Fleetid = "sea-3", .Name = "Dawn"}};
  // The same list comes twice, but its invitation may be announced just once.
  for (int times = 0; times < 2; ++times) room.Tell(SM_FLEET_RECRUIT_INVITE_LIST);
  EXPECT_EQ(std::ranges::count(Toasts(), Localise("ID_Guild_WantsYou", "Dawn")), 1);
  EXPECT_TRUE(HasGuildNews());
  Visit();
  EXPECT_EQ(GetUIComponet<Label>(CellOf(hub, "GuildGrid", 0), "RankNumber")->text, Localise("ID_Guild_InvitesYou"));
  // With a fleet that has invited him, the button for applying takes him in at once: TagGrid is
  // hidden from a captain without a fleet.
  TapCell(hub, "GuildGrid", 0, "ApplyButton");
  EXPECT_TRUE(IsShown(hub, "TagGrid"));
}

TEST_F(InFleet, TheFilterFindsAllThatTakeEverybody) {
  Leave();
  Visit();
  Tap(hub, "FindRecommendButton");   // all of them
  Tap(hub, "Filtrate");
  auto& list = *GetUIComponet<ScrollView>(*hub.GetGameObject(), "GuildScroll");
  // More pulls than 20 rows can need, so the later ones check that pulling at the end of the list
  // adds no row again.
  for (int i = 0; i < 30; ++i) {
    list.onPulledPastBottom();
    Pass(2.1f);
  }
  EXPECT_EQ(hub.GetSubUI<GuildFindUILogic>()->CountShown(), 20);
}

TEST_F(InFleet, ASearchThatFindsNothingEndsWithItsError) {
  Leave();
  Visit();
  // The server is silenced, so the test decides which answer follows which search. The old send is
  // kept and put back at the end.
  const auto answers = std::exchange(gLink.send, [](Command, const std::string&) {});
  auto& find = *hub.GetSubUI<GuildFindUILogic>();
  const auto search = [&](const char* name) {
    GetUIComponet<InputField>(*hub.GetGameObject(), "FindInput")->Set(name);
    Tap(hub, "FindButton");
  };
  const auto page = [&](const char* name) {
    const TBaseInfoShow one{.ranking = 99, .fleet_id = name, .name = name};
    Lobby::Receive(SM_FIND_FLEET_RESULT, {.svr_fleet_count = 1, .find_result = {one}});
    Pass(0.2f);
  };
  search("Nobody");
  // The error ends the search for Nobody. The result that comes next has no search to belong to,
  // so the number of rows must stay.
  Lobby::Receive(PROTO_CLIENT_FLEET::SM_ERROR, {.error_code = PROTO_ERROR::eError_Fleet_Not_Find_Fleet});
  const int shown = find.CountShown();
  page("Dusk");
  EXPECT_EQ(find.CountShown(), shown) << "it belongs to the list of all";
  search("Dawn");
  page("Dawn");
  // Here a search is under way, so the same kind of message does replace the list, with its one
  // fleet.
  EXPECT_EQ(find.CountShown(), 1);
  gLink.send = answers;
}

TEST_F(InFleet, AFleetIsRenamedByWhomeverItsServerLets) {
  Visit();
  standin::MemberOf(fleet, room.role)->job = EFleetJob_Member;
  room.Send(SM_UPDATE_JOB, {.roleid = room.role, .new_job = EFleetJob_Member});
  // A plain member sees the button too, so the client doesn't judge by his rank here.
  EXPECT_TRUE(IsShown(hub, "RenameButton"));
  Datas<Servers>().ServerVersionInfo = PROTO_ROOM_MAIN::TSM_READY{.version = "0.9.0"};
  // The job is sent again so that the hub looks at the server's version anew, and as captain, so
  // that his rank can't be why the buttons are missing.
  room.Send(SM_UPDATE_JOB, {.roleid = room.role, .new_job = EFleetJob_Captain});
  EXPECT_FALSE(IsShown(hub, "RenameButton") || IsShown(hub, "DissolveButton")) << "it can do neither";
}

// The fleet's free letters are written by another officer while he reads the question.
TEST_F(InFleet, ALetterCostsNoMoreThanItsWriterHasRead) {
  Room mate = NewCaptain("ben");
  standin::TakeIn(fleet, standin::CardOf(mate));
  standin::MemberOf(fleet, mate.role)->job = EFleetJob_ViceCaptain;
  // Calls the server's own handler in the mate's name, so his letters count for the fleet without
  // a second client.
  const auto write = [&] {
    const PROTO_EMAIL::TCM_SEND letter{
        .mailType = PROTO_EMAIL::EmailType_FLEET, .title = "Tonight", .content = "At eight", .ex = true};
    (*standin::FindAnswer(PROTO_EMAIL::CM_SEND))(mate, Encode(letter));
  };
  const auto diamonds = [&] { return standin::AmountOf(room, WARSHIP::ECurrencyType_Diamond); };
  for (Room* one : {&room, &mate}) standin::Earn(*one, WARSHIP::ECurrencyType_Diamond, 1000);
  Visit();
  auto& page = Open<GuildSendMailUILogic>();
  Pass(1);
  for (const char* field : {"TitleInput", "ContentInput"})
    GetUIComponet<InputField>(*page.GetGameObject(), field)->Set("Tonight");
  const std::uint32_t before = diamonds();
  Tap(page, "SendButton");
  // The four letters fall between the question and his answer. The price he has read no longer
  // holds, so his yes may cost him nothing.
  for (int i = 0; i < 4; ++i) write();
  Confirm();
  EXPECT_EQ(diamonds(), before);
  const auto price = ParseStrict<std::uint32_t>(TextOf(page, "GoldNumber"));
  // A price of 0 would mean that free letters are left, and then the last check would hold without
  // any payment.
  EXPECT_GT(price, 0u);
  Tap(page, "SendButton");
  Confirm();
  EXPECT_EQ(diamonds(), before - price);
}

TEST_F(InFleet, TicksBelongToPeople) {
  const auto apply = [&](const char* role) {
    const TApply who{.roleid = role, .name = role, .level = 4};
    fleet.Kept(SM_APPLY_INFO).applyInfo.push_back(who);
    room.Send(SM_ADD_APPLY, {.applyInfo = who});
  };
  // Both sides are emptied, so that the three who apply next stand in rows 0 to 2.
  fleet.Kept(SM_APPLY_INFO).applyInfo.clear();
  Datas<Guild>().GuildApply.clear();
  for (const char* role : {"2000001", "2000002", "2000003"}) apply(role);
  auto& applicants = Open<GuildApprovalUILogic>();
  Pass(1);
  for (const int row : {0, 1, 2}) TapCell(applicants, "PlayerListGrid", row);
  // The second applicant goes and a fourth comes: 2000003 moves up to row 1 and 2000004 takes row
  // 2. Ticks kept by row would let in the fourth, whom nobody ticked.
  room.Send(SM_DEL_APPLY, {.roleId = "2000002"});
  RemoveBy(fleet.Kept(SM_APPLY_INFO).applyInfo, &TApply::roleid, "2000002");
  apply("2000004");
  Tap(applicants, "AgreeButton");
  for (const auto& [role, isIn] :
       {std::pair{"2000001", true}, {"2000002", false}, {"2000003", true}, {"2000004", false}})
    EXPECT_EQ(bool(standin::MemberOf(fleet, role)), isIn) << role;
}

TEST_F(InFleet, WhatHeIsDoingStaysWhileAnotherPageCoversIt) {
  Visit(T_Shop_ID);
  TapCell(hub, "StuffGrid", 0);
  ASSERT_TRUE(IsShown(hub, "Buy"));
  LookAtTheMail();
  EXPECT_TRUE(IsShown(hub, "Buy") && IsShown(hub, "Stuff"));
  const std::size_t before = standin::InfoOf(fleet).member.size();
  auto& applicants = Open<GuildApprovalUILogic>();
  Pass(1);
  // One tick, and then the mail over it. If the tick were lost, agreeing would take in nobody and
  // the count would stay as it was.
  TapCell(applicants, "PlayerListGrid", 0);
  LookAtTheMail();
  Tap(applicants, "AgreeButton");
  EXPECT_EQ(standin::InfoOf(fleet).member.size(), before + 1);
}

TEST_F(InFleet, AnswersThatComeWhileAnotherPageCoversThisOneAreAskedForAgain) {
  auto& recruiting = GetUI<MemberInvitationUILogic>();
  room.Send(PROTO_ROOM_MAIN::SM_DATA_END);
  {
    // Holds the answers back until this block ends. By then the mail covers the page, so they
    // arrive while it isn't visible, and it has to ask again on his return.
    const LateAnswers late(lobby.captain);
    Open<MemberInvitationUILogic>(int(MemberInvitationUILogic::Invite));
    Pass(0.5f);
    OpenByName("EmailUILogic");
    Pass(1);
    ASSERT_FALSE(recruiting.IsVisible());
  }
  Pass(0.5f);
  GameManager::UIManager().BackUIFrame();
  Pass(1);
  const std::string found = TextsOf(recruiting, "Name");
  EXPECT_NE(found, "");
  LookAtTheMail();
  EXPECT_EQ(TextsOf(recruiting, "Name"), found) << "once they were heard, they stay";
}

TEST_F(InFleet, TheMenuStaysWithThePersonItWasOpenedFor) {
  Visit(T_Member_ID);
  // Kept by id, because row 3 means someone else by the time the button is tapped.
  const std::string whom = Datas<Guild>().GuildInfo->member[3]->role_id;
  TapCell(hub, "MemberGrid", 3);
  for (const auto& member :
       List<Ref<TMember>>(standin::InfoOf(fleet).member))   // others log on: the list has another order
    if (!member->is_online) room.Send(SM_ONLINE, {.is_onlie = true, .roleId = member->role_id});
  // Makes sure that the order did change; otherwise a menu that remembers the row would pass as
  // well.
  EXPECT_NE(Datas<Guild>().GuildInfo->member[3]->role_id, whom);
  Tap(hub, "BombBox/TeamButton");
  Confirm();
  EXPECT_FALSE(standin::MemberOf(fleet, whom));
  EXPECT_TRUE(standin::MemberOf(fleet, Datas<Guild>().GuildInfo->member[3]->role_id));
}

TEST_F(InFleet, AScienceMayBeDescribedAnewAtEachLevel) {
  const auto& known = *Datas<Guild>().GuildInfo->ScienceData[0];
  StdFleetScience row = *GetMetaData<StdFleetScience>(int(known.ScienceID));
  // One text key for each level, parted by bars. Level 1 takes ID_A, level 2 takes ID_B, and from
  // level 3 on this test expects the last, ID_C.
  row.desc = {"ID_A|ID_B|ID_C"};
  SetMetaData(row);
  for (const char* key : {"ID_A", "ID_B", "ID_C"}) SetLocalText(key, std::string("Described by ") + key);
  Visit(T_FleetScience_Id);
  const std::string wanted = Format("Described by {0}", known.ScienceLevel == 1   ? "ID_A"
                                                        : known.ScienceLevel == 2 ? "ID_B"
                                                                                  : "ID_C");
  EXPECT_NE(TextsOf(hub, "DescLabel").find(wanted), std::string::npos) << TextsOf(hub, "DescLabel");
}

TEST_F(InFleet, StoresBringAScienceOn) {
  constexpr int kGunnery = 104, kFineStores = 2007;
  const std::uint32_t before = standin::MemberOf(fleet, room.role)->contribute;
  OnSendToServerFleetScienceAddExp(kGunnery, kFineStores, 12, EDonateTYpe_Item, 2);
  EXPECT_EQ(Datas<Guild>().GetGuildScience(kGunnery)->ScienceLevel, 2u);
  EXPECT_EQ(Datas<Guild>().GetGuildScience(kGunnery)->ScienceExp, 0u);
  // The 960 points for 12 pieces come to 80 for each.
  EXPECT_EQ(standin::MemberOf(fleet, room.role)->contribute - before, 960u);
}

TEST_F(InFleet, WhoGivesTheFleetsMoneyAgainGivesNoneOfHisOwnGoods) {
  constexpr std::uint32_t kFineGoods = 2007, kDiamonds = 2102;
  constexpr int kGunnery = 104;
  auto& science = Open<GuildScienceUp>(kGunnery);
  Pass(1);
  TapCell(science, "ScienceDonateGrid", 1, "SelectPushButton");
  const auto goods = standin::ItemOfKind(room, kFineGoods)->Count;
  const std::uint64_t money = standin::InStore(fleet, kDiamonds);
  // Given twice, because the choice has to outlast the first gift. If it fell back to his own
  // goods, their count would drop; as it is, the fleet pays 100 each time.
  for (int i = 0; i < 2; ++i) {
    TapCell(science, "ScienceDonateGrid", 1, "DonateButton");
    Pass(1);
  }
  EXPECT_EQ(standin::ItemOfKind(room, kFineGoods)->Count, goods);
  EXPECT_EQ(standin::InStore(fleet, kDiamonds), money - 200);
}

TEST_F(InFleet, TheBarRunsUpWithWhatMembersGive) {
  constexpr std::uint32_t kDiamonds = 2102;
  // The order of the cases counts, since the fleet keeps what it has gained: the second starts at
  // 0.64, and its 20,000 bring the bar to 0.84, past the mark Exp80.
  const struct {
    EGuildTagType tab;
    const char *page, *mark;   // that it passes
    std::uint32_t gain;
    float end;
  } cases[] = {{T_Home_ID, "HomePanel", "Exp60", 10'000, 0.64f}, {T_Donate_ID, "DonatePanel", "Exp80", 20'000, 0.84f}};
  for (const auto& [tab, page, mark, gain, end] : cases) {
    SCOPED_TRACE(page);
    Visit(tab);
    const auto& bar = *GetUIComponet<ProgressBar>(*hub.GetGameObject(), Format("{0}/ExpProgressBar", page));
    const auto& ring =
        *GetUIComponet<ParticleEffect>(*hub.GetGameObject(), Format("{0}/{1}/ExpNumberAnimation", page, mark));
    const float before = bar.Value();
    standin::GainExperience(fleet, gain);
    standin::TellStore(fleet, kDiamonds);   // draws the page anew
    // Caught on the way: although the page was drawn anew, the bar must stand between its old and
    // its new value while the effect at the mark plays.
    Pass(0.4f);
    EXPECT_GT(bar.Value(), before);
    EXPECT_LT(bar.Value(), end);
    EXPECT_TRUE(ring.IsPlaying());
    // By 1.4 seconds after the gain the run must be over, on the exact value and with the effect
    // ended.
    Pass(1);
    EXPECT_EQ(bar.Value(), end);
    EXPECT_FALSE(ring.IsPlaying());
  }
}

TEST_F(InFleet, ThePointOfTheLogGoesOnceItIsRead) {
  const auto note = [&] { standin::Note(fleet, *standin::MemberOf(fleet, room.role), EDynamicType_New_Player); };
  Visit();
  note();
  Pass(0.1f);
  EXPECT_TRUE(IsShown(hub, "DynamicRedPoint"));
  Tap(hub, "DynamicButton");
  EXPECT_FALSE(IsShown(hub, "DynamicRedPoint"));
  note();
  Pass(0.1f);
  EXPECT_FALSE(IsShown(hub, "DynamicRedPoint")) << "he reads it there";
}

TEST_F(InFleet, WhoHasNothingLeftToGiveIsLedToWhereItIsHad) {
  constexpr std::uint32_t kCommonGoods = 2006;
  while (const auto goods = standin::ItemOfKind(room, kCommonGoods)) standin::Take(room, goods, goods->Count);
  Visit(T_Donate_ID);
  TapCell(hub, "DonateItemGrid", 0, "DonateButton");
  auto& ways = GetUI<MemberGetApproachUILogic>();
  ASSERT_TRUE(ways.IsVisible());
  // The shop is a tab of the same hub, reached from the donations. The first close therefore leads
  // back there, and the second closes the hub.
  TapCell(ways, "GetGrid", 1, "GotoButton");   // the fleet's shop
  EXPECT_TRUE(IsShown(hub, "Stuff"));
  Tap(hub, "GuildCloseButton");
  EXPECT_TRUE(IsShown(hub, "DonatePanel"));
  Tap(hub, "GuildCloseButton");   // and not to the shop again
  EXPECT_FALSE(hub.IsVisible());
}

TEST_F(InFleet, WhatIsRefusedChangesNothing) {
  Visit(T_Donate_ID);
  HideWaitingUI();
  Pass(0.2f);   // answers came before the sign of waiting
  ExpectRefusal(*this, hub, PROTO_CLIENT_FLEET::SM_ERROR, [&] { TapCell(hub, "DonateItemGrid", 0, "DonateButton"); });
  auto& science = Open<GuildScienceUp>(104);
  Pass(1);
  ExpectRefusal(*this, science, PROTO_CLIENT_FLEET::SM_ERROR,
                [&] { TapCell(science, "ScienceDonateGrid", 1, "DonateButton"); });
  auto& rename = Open<GuildRenameUILogic>();
  Pass(1);
  GetUIComponet<InputField>(*rename.GetGameObject(), "UserNameInput")->Set("Dawn");
  ExpectRefusal(*this, rename, PROTO_CLIENT_FLEET::SM_ERROR, [&] { Tap(rename, "OkButton"); });
  auto& applicants = Open<GuildApprovalUILogic>();
  Pass(1);
  // Tick and agreement are one act here, since without a tick there is nobody to agree to and
  // nothing to refuse.
  ExpectRefusal(*this, applicants, PROTO_CLIENT_FLEET::SM_ERROR, [&] {
    TapCell(applicants, "PlayerListGrid", 0);
    Tap(applicants, "AgreeButton");
  });
}

TEST_F(InFleet, WhoIsExpelledOnAnyPageCanJoinAnew) {
  for (const EGuildTagType tab : {T_Home_ID, T_Shop_ID, T_Welfare_ID, T_Donate_ID, T_Member_ID, T_FleetScience_Id}) {
    SCOPED_TRACE(tab);
    Visit(tab);
    // Tabs with an odd value are tried with another page above the hub, those with an even value
    // without one.
    const bool isCovered = tab % 2;
    if (isCovered) {
      Open<MemberInvitationUILogic>(int(MemberInvitationUILogic::Invite));
      Pass(1);
    }
    Leave();
    if (isCovered) {
      // The covering page has to go first. Under it the hub would be out of sight anyway, and the
      // check below would say nothing about his leaving.
      GetUI<MemberInvitationUILogic>().Close();
      Pass(1);
    }
    EXPECT_FALSE(hub.IsVisible());
    Visit(tab);
    EXPECT_FALSE(IsShown(hub, "TagGrid"));
    EXPECT_TRUE(IsShown(hub, "FindCreateButton"));
    // Taken in on the server while the hub shows the search, so the hub has to turn to the fleet's
    // tabs without being opened again.
    standin::TakeIn(fleet, standin::CardOf(room));
    Pass(1);
    EXPECT_TRUE(IsShown(hub, "TagGrid"));
    hub.OnClose();
    Pass(1);
  }
}

TEST_F(InFleet, AMateWhoHoldsTheFleetUpIsToldAlsoWithoutHisName) {
  // Gives the number of toasts that one error adds, so those from before don't count.
  const auto toasts = [&](std::uint32_t error, const List<Text>& details) {
    const std::size_t before = Toasts().size();
    room.Send(SM_ERROR, {.error_code = error, .param = details});
    Pass(0.1f);
    return Toasts().size() - before;
  };
  using namespace PROTO_ERROR;
  for (const auto error : {eError_Team_NotSelectShip, eError_PVE_NotSelectWarship, eError_Team_Somebody_NotReady}) {
    EXPECT_EQ(toasts(error, {"Mia"}), 1u);
    EXPECT_EQ(toasts(error, {}), 1u);
  }
  EXPECT_EQ(toasts(eError_Fleet_In_Other_Fleet, {}), 0u) << "its text needs the fleet's name";
}

// Three times round, and on to the prize.
TEST_F(InFleet, TheWheelsLightBeginsAtTheFirstPrize) {
  Visit(T_Welfare_ID);
  Tap(hub, "OneKeyLotteryButton");   // one draw at a time
  List<std::string> lit;
  Touch(hub, "StartButton");
  // 600 steps of 0.01 seconds make 6 seconds. The steps are this small so that no light goes on
  // and off between two looks.
  for (int frame = 0; frame < 600; ++frame) {
    Pass(0.01f, 0.01f);
    // A panel is noted when the light moves to it, not again for each step that it stays there.
    for (const auto& light : hub.GetGameObject()->GetBelow<Sprite>())
      if (light->Object().name == "BackgroundLight" && light->Object().IsActiveInHierarchy())
        if (const std::string panel = light->Object().Parent()->name; lit.empty() || lit.back() != panel)
          lit.push_back(panel);
  }
  ASSERT_FALSE(lit.empty());
  EXPECT_EQ(lit[0], "1_1PrizePanel");
  // 37 is three rounds of 12 panels and the first panel of the next. A prize at index 0 ends the
  // list at 37 entries, one at index 4 at 41. The search finds the panel's first lighting, in the
  // first round, so its position is that index.
  EXPECT_EQ(lit.size(), 37 + std::ranges::find(lit, lit.back()) - lit.begin());
}

TEST_F(InFleet, AWheelThatWasTouchedBeforeItWasFilledTurnsAfterwards) {
  OpenGuild(T_Home_ID);
  Pass(1);
  Skip();
  {
    // Until this block ends the answers are held back, so the first touch on the button meets a
    // wheel that hasn't been filled.
    const LateAnswers late(lobby.captain);
    Touch(hub, "WelfareTab");
    Pass(0.6f);
    Touch(hub, "StartButton");
    Pass(0.6f);
  }
  Pass(1);
  // The early touch must not have left the wheel stuck: this one has to set it going until no draw
  // is left.
  Touch(hub, "StartButton");
  Pass(60);
  EXPECT_EQ(Datas<Guild>().GuildLotteryCount(), 0u);
}

TEST_F(InFleet, TheWheelShowsWhatItHoldsAlsoWhenOthersHaveDrawn) {
  Visit(T_Welfare_ID);
  const auto prizes = [&] {
    std::set<std::string> names;
    for (const auto& label : hub.GetGameObject()->GetBelow<Label>())
      if (label->Object().name == "PrizeName") names.insert(label->text);
    return names;
  };
  const auto before = prizes();
  Room mate = NewCaptain("mate");
  standin::TakeIn(fleet, standin::CardOf(mate));
  // Thirty draws by another member and none by the captain, whose page stays open. The new names
  // have to reach it through the server's news.
  for (int draw = 0; draw < 3; ++draw) standin::DrawForFleet(mate, 10);
  Pass(1);
  EXPECT_NE(prizes(), before);
}

TEST_F(InFleet, WhoLeavesTheWheelDrawsNoMore) {
  Visit(T_Welfare_ID);
  Tap(hub, "StartButton");
  Pass(2);
  Tap(hub, "HomeTab");
  // Counted once he has left the tab. It must be above 0, as a wheel without draws would stand
  // still anyway.
  const std::uint32_t left = Datas<Guild>().GuildLotteryCount();
  EXPECT_GT(left, 0u);
  Pass(10);
  EXPECT_EQ(Datas<Guild>().GuildLotteryCount(), left);
  Tap(hub, "WelfareTab");
  // Leaving stops the wheel but may not block it: started again, it uses up the draws that were
  // left.
  Tap(hub, "StartButton");
  Pass(60);
  EXPECT_EQ(Datas<Guild>().GuildLotteryCount(), 0u);
}
