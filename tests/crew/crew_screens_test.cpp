// What a player does for his crew, from the lobby's button on. The answers are the stand-in's, the figures those of the
// rules.
#include "crew/MemberUseItemUILogic.h"
#include "crew/NewMemberBreakTips.h"
#include "crew/NewMemberMainUILogic.h"
#include "data/global/crew/growth.h"
#include "data/global/crew/members.h"
#include "data/global/items/storage.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdMemberProp.h"
#include "tests/fixtures/lights.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/refusals.h"
#include "tools/standin/servers/lobby_here.h"
#include "ui/common/dialogs/DialogUILogic.h"
using namespace PROTO_MEMBER;

namespace {
constexpr std::uint32_t kNavigationManual = 1352;
constexpr int kGunner = 3;   // his post

// Puts gunner and captain on duty for ship type 2 and opens the crew screen on it. What the room
// keeps is filled in first, because the opening screen asks for the crew and gets whatever is kept
// at that moment. A test that changes the kept list later has to ask again.
struct CrewRoom : Lobby, testing::Test {
  CrewRoom() {
    OpenMetaData();
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Level = 30, .Gold = 1000000};
    room.Kept(PROTO_ITEM::SM_ITEM_PACK).Items = {
        PROTO_ITEM::TCltItemInfo{.ItemID = 1, .StdItemId = kNavigationManual, .Count = 3}};
    // Tests reach into this list by index, members[0] for gunner and members[3] for copy, so
    // newcomers belong at the end.
    room.Kept(SM_MEMBER_LIST).members = {Crew("gunner", 20304, 11),  Crew("substitute", 20305, 1),
                                         Crew("another", 20303, 6),  Crew("copy", 20304, 1),
                                         Crew("trainer", 10903, 10), Crew("captain", 20003, 5)};
    TGroup destroyers{.unit = {TGroupUnit{.obj_id = "gunner"}, TGroupUnit{.obj_id = "captain"}}};
    room.Kept(SM_MEMBER_GET_2).groups = {TShipGroup{}, TShipGroup{.ship_unit = {destroyers}}};
    room.Send(PROTO_ROLE::SM_ROLE_INFO, room.Kept(PROTO_ROLE::SM_ROLE_INFO));
    room.Send(PROTO_ITEM::SM_ITEM_PACK, room.Kept(PROTO_ITEM::SM_ITEM_PACK));
    Open<NewMemberMainUILogic>(2);   // it asks for the crew
    Frame();
    Frame();
  }
  // Post and ship type are cut out of the kind: 20304 / 100 is 203, which leaves post 3, and 20304
  // / 10000 is ship type 2. In the same way 10903 is post 9 of ship type 1. A new kind therefore
  // decides where its member fits.
  static TMemberProp Crew(const char* id, std::uint32_t kind, std::uint32_t level) {
    return {.std_id = kind,
            .obj_id = id,
            .member_type = kind / 100 % 100,
            .ship_type = kind / 10000,
            .level = level,
            .stage = 1};
  }
  // A blank follows each id, the last one too, so expected texts end in a blank, and an empty text
  // means that nobody serves.
  static std::string Serving() {
    std::string ids;
    for (const auto& member : Datas<Members>().GetMemberPropList(1, true)) ids += ToText(member->obj_id) + " ";
    return ids;
  }
  // Reads the client's data, not the room's, so it shows what has arrived. An id that the client
  // never had is "gone" as well; mind the spelling.
  static std::string Standing(const char* id) {
    const auto member = Datas<Members>().GetMemberProp(id);
    return member ? Format("level {0}, {1} EXP, stage {2}", member->level, member->level_exp, member->stage) : "gone";
  }
  NewMemberMainUILogic& Screen() { return GetUI<NewMemberMainUILogic>(); }
  void Tap(const char* button) {
    Touch(Screen(), button);
    Frame();
    Frame();
  }
  void Tap(const char* grid, int cell, const char* button = nullptr) {
    SceneObject& object = CellOf(Screen(), grid, cell);
    Touch(button ? GetUIGameObject(object, button) : Weak<SceneObject>(&object));
    Frame();
    Frame();
  }
  // The question must already be open, so this comes straight after the tap that raises it.
  void Confirm() {
    Touch(GetUI<DialogUILogic>(), "OKButton");
    Frame();
    Frame();
  }

  // The room is a reference into the server, so the server has to be declared first.
  standin::LobbyHere server;
  standin::Room& room = server.room;
};
}

TEST_F(CrewRoom, WhoServesMayBeToldAfterWhoIsThere) {
  const std::string serving = Serving();
  // Two empty texts would satisfy the last comparison too.
  EXPECT_NE(serving, "");
  room.Send(SM_MEMBER_GET_INIT, {});
  room.Tell(SM_MEMBER_LIST);
  // The members are back, but their posts come with the groups, so nobody serves until
  // SM_MEMBER_GET_2.
  EXPECT_EQ(Serving(), "");
  room.Tell(SM_MEMBER_GET_2);
  EXPECT_EQ(Serving(), serving);
}

TEST_F(CrewRoom, TwoSwapsInARowLeaveEverybodyInOnePlace) {
  EXPECT_EQ(Serving(), "captain gunner ");
  Tap("MemberGrid", kGunner);
  Tap("ReplaceButton");
  const std::string first = TextsOf(Screen(), "LevelValue");
  Tap("MembnerListPanel", 0, "RelapceButton");
  EXPECT_EQ(Serving(), "captain substitute ");
  Tap("MembnerListPanel", 1, "RelapceButton");
  EXPECT_EQ(Serving(), "captain copy ");
  // Gunner, substitute, another and copy all fit post 3. One of the four serves, which leaves
  // three; any other number would mean that a swap lost somebody or counted him twice.
  EXPECT_EQ(Datas<Members>().GetMemberPropList(1, false, 3).size(), 3u);
  EXPECT_NE(TextsOf(Screen(), "LevelValue"), first);
  Screen().OnClose();
  Frame();
  EXPECT_NE(TextsOf(Screen(), "NameLabel").find("_20304_"), std::string::npos) << "who has come is selected";
}

TEST_F(CrewRoom, WhoIsFedGrowsAfterAQuestionAboutDearOnes) {
  Tap("MemberGrid", kGunner);
  Tap("UpLevelButton");
  Tap("Default3Star");
  Screen().OpenChoose("gunner", {});
  Screen().Feed({"trainer"});
  Frame();
  EXPECT_EQ(TextOf(Screen(), "Progress/ExpValue"), "1680/2900") << "what he will have";
  Tap("UpLvButton");
  EXPECT_EQ(Standing("gunner"), "level 11, 0 EXP, stage 1");
  const std::string lastOne = Localise("ID_Member_PostsLost", GetMetaData<StdMemberProp>(10903)->member_name);
  EXPECT_NE(TextOf(GetUI<DialogUILogic>(), "Description").find(lastOne), std::string::npos);
  Confirm();
  EXPECT_EQ(Standing("gunner"), "level 12, 1680 EXP, stage 1");
  EXPECT_EQ(Standing("trainer"), "gone");
  Tap("DefaultExp");
  Tap("ExpItemGrid", 2);
  // The manual brings 2000 EXP: 1680 + 2000 is 3680, and the 2900 that level 12 asks for leave 780
  // at level 13. Manuals raise no question, so nothing is confirmed here.
  EXPECT_EQ(Standing("gunner"), "level 13, 780 EXP, stage 1");
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(kNavigationManual), 2u);
}

TEST_F(CrewRoom, TheLightOnWhoIsFedFades) {
  Tap("MemberGrid", kGunner);
  Tap("UpLevelButton");
  for (const char* food : {"trainer", "another"}) {
    Screen().OpenChoose("gunner", {});
    Screen().Feed({food});
    Frame();
    Tap("UpLvButton");
    Confirm();
    EXPECT_EQ(Standing(food), "gone");
    EXPECT_GT(LightsOn(Screen()), 0) << food;
    Pass(1);
    EXPECT_EQ(LightsOn(Screen()), 0) << food;
  }
}

TEST_F(CrewRoom, TheCheapestOfTheChosenAreFedFirst) {
  auto& gunner = *room.Kept(SM_MEMBER_LIST).members[0];
  const Growth growth = MemberHelp::GrowthOf(gunner);
  // One level below the highest and a single EXP short, so the second of the two chosen isn't
  // needed. Copy is named first below, yet trainer has to go: the order of choosing doesn't
  // decide.
  gunner.level = std::uint32_t(growth.highest - 1);
  gunner.level_exp = int(growth.need(growth.highest - 1)) - 1;   // anybody is enough
  // The room's list was changed without the client hearing of it; asking again brings the change
  // over.
  SendToServerMemberGet();
  Frame();
  Tap("MemberGrid", kGunner);
  Tap("UpLevelButton");
  Tap("Default3Star");
  Screen().OpenChoose("gunner", {"copy", "trainer"});
  Frame();
  EXPECT_FALSE(IsShown(Screen(), "ShipTypeGrid")) << "another type would end his choice";
  Tap("ChooseMemberUI/OKButton");
  EXPECT_TRUE(IsShown(Screen(), "ShipTypeGrid"));
  Tap("UpLvButton");
  Confirm();
  EXPECT_EQ(Standing("trainer"), "gone");
  EXPECT_NE(Standing("copy"), "gone");
}

TEST_F(CrewRoom, ACopyGivesARankAndIsGone) {
  Tap("MemberGrid", kGunner);
  Tap("UpLevelButton");
  Tap("SwitchUpLvButton");
  Tap("UpStateButton");
  Confirm();
  EXPECT_EQ(Standing("gunner"), "level 11, 0 EXP, stage 2");
  EXPECT_EQ(Standing("copy"), "gone");
  EXPECT_TRUE(IsShown(Screen(), "StageItem/AnimationSprite")) << "it flashes";
  // Substitute and another share gunner's post, but their kinds are 20305 and 20303. Only another
  // 20304 would do, and the last one has just been spent.
  Tap("UpStateButton");
  EXPECT_EQ(Standing("gunner"), "level 11, 0 EXP, stage 2") << "there is no other copy";
}

TEST_F(CrewRoom, CopiesWithRanksAreUsedUpLast) {
  room.Kept(SM_MEMBER_LIST).members.push_back(Crew("veteran", 20304, 1));
  room.Kept(SM_MEMBER_LIST).members.back()->pormote_rank = 1;
  // With copy at level 9 and veteran at level 1, the level alone would make veteran the cheaper
  // one. His rank has to outweigh it.
  room.Kept(SM_MEMBER_LIST).members[3]->level = 9;   // the copy
  SendToServerMemberGet();
  Frame();
  Tap("MemberGrid", kGunner);
  Tap("UpLevelButton");
  Tap("SwitchUpLvButton");
  Tap("UpStateButton");
  Confirm();
  EXPECT_EQ(Standing("copy"), "gone");
  EXPECT_NE(Standing("veteran"), "gone");
}

TEST_F(CrewRoom, WhoeverHasARankIsNamedBeforeHeIsSpent) {
  auto& copy = *room.Kept(SM_MEMBER_LIST).members[3];
  copy.stage = 4;
  SendToServerMemberGet();
  Frame();
  const std::string warning = Localise("ID_Member_RanksLost", GetMetaData<StdMemberProp>(20304)->member_name);
  const auto isNamed = [&] { return TextOf(GetUI<DialogUILogic>(), "Description").find(warning) != std::string::npos; };
  Tap("MemberGrid", kGunner);
  Tap("UpLevelButton");
  Tap("Default3Star");
  Screen().OpenChoose("gunner", {});
  Screen().Feed({"copy"});
  Frame();
  Tap("UpLvButton");
  EXPECT_TRUE(isNamed());
  // Cancelling keeps copy for the second half, where he would be spent on a stage instead of on
  // EXP. Neither question is confirmed, so he must still be there at the end.
  Touch(GetUI<DialogUILogic>(), "CancelButton");
  Pass(0.5f);
  Tap("SwitchUpLvButton");
  Tap("UpStateButton");
  EXPECT_TRUE(isNamed());
  EXPECT_NE(Standing("copy"), "gone");
}

TEST_F(CrewRoom, AFreePostIsOfferedAndTaken) {
  // 50003 is post 0 and 50103 is post 1 of ship type 5, where nobody serves yet. Post 2 has no
  // candidate and must stay unmarked.
  for (const auto& [id, kind] : {std::pair("diver", 50003), {"mate", 50103}})
    room.Kept(SM_MEMBER_LIST).members.push_back(Crew(id, kind, 1));
  SendToServerMemberGet();
  Frame();
  Screen().OnClickTag(5);
  Frame();
  const auto isMarked = [&](int post) {
    return GetUIGameObject(CellOf(Screen(), "MemberGrid", post), "RedPoint")->IsActiveInHierarchy();
  };
  EXPECT_TRUE(isMarked(0)) << "somebody waits for this post";
  EXPECT_FALSE(isMarked(2));
  Tap("MemberGrid", 0);
  Tap("MembnerListPanel", 0, "RelapceButton");
  EXPECT_TRUE(Datas<Members>().GetMemberIsServiceing("diver"));
  EXPECT_TRUE(IsShown(Screen(), "MemberServiceUI")) << "back to the posts";
  Tap("MemberGrid", 1);
  Tap("MembnerListPanel", 0, "RelapceButton");
  EXPECT_NE(TextsOf(Screen(), "NameLabel").find("_50103_"), std::string::npos) << "who has come is looked at";
}

TEST_F(CrewRoom, ABreakthroughLiftsTheHighestLevel) {
  constexpr std::uint32_t kRibbon = 1490008, kVeteranBadge = 1490010;
  room.Kept(SM_MEMBER_LIST).members.push_back(Crew("master", 20104, 50));
  room.Kept(SM_MEMBER_LIST).members.back()->stage = 6;
  // This replaces the whole pack, manuals included. The breakthrough takes 80 of the 90 badges,
  // hence the 10 expected below.
  room.Kept(PROTO_ITEM::SM_ITEM_PACK).Items = {
      PROTO_ITEM::TCltItemInfo{.ItemID = 2, .StdItemId = kRibbon, .Count = 20},
      PROTO_ITEM::TCltItemInfo{.ItemID = 3, .StdItemId = kVeteranBadge, .Count = 90}};
  room.Send(PROTO_ITEM::SM_ITEM_PACK, room.Kept(PROTO_ITEM::SM_ITEM_PACK));
  SendToServerMemberGet();
  Frame();
  Screen().OpenUpLv("master");
  Frame();
  EXPECT_TRUE(IsShown(Screen(), "MemberBreach")) << "he is at his highest level";
  Tap("BreachBtn");
  EXPECT_EQ(Datas<Members>().GetMemberProp("master")->pormote_rank, 1u);
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(kVeteranBadge), 10u);
  auto& feast = GetUI<NewMemberBreakTips>();
  Touch(feast, "BGSprite");
  Frame();
  EXPECT_TRUE(feast.IsVisible()) << "not before it has come";
  Pass(1);
  Touch(feast, "BGSprite");
  Frame();
  Frame();
  EXPECT_FALSE(feast.IsVisible());
}

TEST_F(CrewRoom, ManualsAreCountedUpToWhatHeHasAUseFor) {
  Open<MemberUseItemUILogic>(std::string("gunner"));
  Frame();
  Frame();
  auto& screen = GetUI<MemberUseItemUILogic>();
  SceneObject& manual = CellOf(screen, "listGrdItems", 2);
  // Five touches against a stock of three: the count has to stop at 3, and the button below then
  // uses up exactly those.
  for (int i = 0; i < 5; ++i) {
    Touch(GetUIGameObject(manual, "PlusButton"));
    Frame();
  }
  EXPECT_EQ(GetUIComponet<Label>(manual, "CountLabel")->text, "3") << "he has three";
  Touch(screen, "btnSure");
  Frame();
  Frame();
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(kNavigationManual), 0u);
  EXPECT_FALSE(screen.IsVisible());
}

TEST_F(CrewRoom, TheArrowsKeepWhatIsFedAndWhoRoseLastIsLookedAt) {
  Tap("MemberGrid", kGunner);
  Tap("UpLevelButton");
  const std::string gunner = TextOf(Screen(), "DescriptionValue");
  Tap("Default3Star");
  // Which arrow is shown depends on gunner's place in the row. With two members serving, either
  // one leads to captain.
  const char* arrow = IsShown(Screen(), "MemberUpLvUI/NextButton") ? "NextButton" : "UpButton";
  Tap(arrow);
  EXPECT_NE(TextOf(Screen(), "DescriptionValue"), gunner);
  EXPECT_TRUE(IsShown(Screen(), "EatGrid")) << "members, not manuals";
  Screen().OpenChoose("captain", {});
  Screen().Feed({"trainer"});
  Tap("UpLvButton");
  Confirm();
  EXPECT_NE(Standing("captain"), "level 5, 0 EXP, stage 1");
  Screen().OnClose();
  Pass(0.5f);
  EXPECT_NE(TextOf(Screen(), "Details/NameLabel").find("20003"), std::string::npos) << "the captain's name";
}

// Four requests are refused in turn: a swap, a manual, a feeding and a new stage. As none of them
// may leave a trace, gunner keeps his post and each step can start from where the one before
// stopped.
TEST_F(CrewRoom, WhatIsRefusedChangesNothing) {
  Tap("MemberGrid", kGunner);
  Tap("ReplaceButton");
  ExpectRefusal(*this, Screen(), SM_MEMBER_ERROR, [&] { Tap("MembnerListPanel", 0, "RelapceButton"); });
  Screen().OnClose();
  Frame();
  Frame();
  Tap("UpLevelButton");
  ExpectRefusal(*this, Screen(), SM_MEMBER_ERROR, [&] { Tap("ExpItemGrid", 2); });
  Screen().OpenChoose("gunner", {});
  Screen().Feed({"trainer"});
  Frame();
  // Confirming belongs inside the callback, because feeding takes effect only after the question
  // is answered.
  ExpectRefusal(*this, Screen(), SM_MEMBER_ERROR, [&] {
    Tap("UpLvButton");
    Confirm();
  });
  Tap("SwitchUpLvButton");
  ExpectRefusal(*this, Screen(), SM_MEMBER_ERROR, [&] {
    Tap("UpStateButton");
    Confirm();
  });
}

TEST_F(CrewRoom, OfAShipTypeWithACrewNothingStaysForOneWithout) {
  constexpr int kSubmarines = 5, kDestroyers = 2;
  Screen().OnClickTag(kSubmarines);
  Frame();
  // Nobody in this room belongs to submarines, so this is how the screen reads without a crew. The
  // last line wants exactly this text again.
  const std::string without = AllTextsOf(Screen());
  EXPECT_TRUE(IsShown(Screen(), "MemberServiceUI"));
  Screen().OnClickTag(kDestroyers);
  Frame();
  Tap("MemberGrid", kGunner);
  // Shows that the texts did change in between; otherwise the last comparison would prove nothing.
  EXPECT_NE(AllTextsOf(Screen()), without);
  Screen().OnClickTag(kSubmarines);
  Frame();
  EXPECT_EQ(AllTextsOf(Screen()), without);
}
