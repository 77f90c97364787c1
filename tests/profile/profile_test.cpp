// Captains' pages: the player's own, a friend's, and a stranger's of whom nothing is known.
#include "core/doors/profile.h"
#include "data/global/player/head_icons.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/player/role_titles.h"
#include "data/global/port/port_messages.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FRAME.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "profile/UserInfoUILogic.h"
#include "tables/StdRoleInfo.h"
#include "tables/StdRoleRank.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_COMMON;

namespace {
// Like a captain who has just come in: the tables are open and the room has sent his role before a
// page is shown. The server is built before the constructor's body and before room, which refers
// into it.
struct Profile : Lobby, testing::Test {
  Profile() {
    OpenMetaData();
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
  }
  // Waits two frames for the page that was asked for and hands out the window. A reference taken
  // earlier goes on serving when another captain is shown in it.
  UserInfoUILogic& Page() {
    Frame();
    Frame();
    return GetUI<UserInfoUILogic>();
  }
  UserInfoUILogic& OwnPage() {
    Open<UserInfoUILogic>(OwnProfile());
    return Page();
  }
  standin::LobbyHere server{standin::ReadScenario(SCENARIOS "/player.txt")};
  standin::Room& room = server.room;
};
}

TEST_F(Profile, TheOwnPageShowsTheWayThroughTheRanks) {
  const auto& page = OwnPage();
  EXPECT_EQ(TextOf(page, "Title"), Localise("ID_UserInfo_Self"));
  // Figures are grouped by four digits, as is usual in Chinese: 3,4316 is 34316 and 11,4830 is
  // 114830.
  EXPECT_EQ(TextOf(page, "dangqian") + TextOf(page, "zuidazhi"), "3,4316/11,4830");
  EXPECT_EQ(TextOf(page, "JunGangExp"), "9376/14650");
  EXPECT_EQ(TextsOf(page, "MREXPLabel"), "0, 3,9590, 9,3350, 11,4830");
  // Ranks stand on a bar 726 wide in proportion to their experience: 39590 / 114830 is 0.345 and
  // 93350 / 114830 is 0.813.
  EXPECT_NEAR(CellOf(page, "RankGrid", 1).position.x / 726, 0.34, 0.01);
  EXPECT_NEAR(CellOf(page, "RankGrid", 2).position.x / 726, 0.81, 0.01);
  EXPECT_NE(TextOf(page, "ShipCollectPer").find("]11.5%"), std::string::npos);
}

TEST_F(Profile, NoTwoRanksStandOnEachOther) {
  constexpr float kFace = 60;   // as wide as a rank's picture
  // A reference into the message that the room keeps, so what is changed here goes out with the
  // next Tell.
  auto& role = *room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  for (const auto [rank, row] : GetMetaDataMap<StdRoleRank>()) {
    role.MilitaryRank = std::uint32_t(rank);
    // Looks for the highest level whose experience does not exceed that of the rank, so that level
    // and rank fit together. It starts from 0 for each rank, or the level of a higher one would
    // stay.
    role.Level = 0;
    for (const auto [star, level] : GetMetaDataMap<StdRoleInfo>())
      if (level->lvexp <= row->lvexp) role.Level = std::max(role.Level, std::uint32_t(star));
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    // One width to the left of zero, so that the first rank may stand at 0: 0 - (-60) is just 60.
    float before = -kFace;
    for (const auto& name : OwnPage().GetGameObject()->GetBelow<Label>())
      if (name->Object().name == "MRLabel") {
        const float place = name->Object().Parent()->position.x;
        // exchange hands back the place of the rank before and keeps this one for the next round.
        // The ranks have to come from left to right, as a step back would give a negative
        // distance.
        EXPECT_GE(place - std::exchange(before, place), kFace) << rank;
      }
  }
}

TEST_F(Profile, AVeteransDamageStaysPositive) {
  // More than 32 bits can hold, signed or not (4294967295 at most), so the figure has to stay in
  // 64 bits from the message to the label.
  const std::uint64_t most = 5000000000;
  Receive(PROTO_WARSHIP::SM_TOTAL,
          {.Totals = {PROTO_WARSHIP::TCltTotalData{WARSHIP::E_WARSHIP_TOTAL_AtkOutMax, most}}});
  EXPECT_EQ(TextOf(OwnPage(), "SingleFieldHarmValue"), "50,0000,0000");
}

TEST_F(Profile, NothingStaysOfTheCaptainBefore) {
  // The friend fills the window first. The newcomer's message then holds no more than an id and a
  // name, so whatever else is still shown would be left over from the friend.
  ShowProfile("1000077");   // a friend, who has everything
  auto& page = Page();
  EXPECT_EQ(TextOf(page, "Title"), Localise("ID_UserInfo_Others"));
  EXPECT_EQ(TextOf(page, "Superman"), "潮汐");
  EXPECT_EQ(TextOf(page, "CombatAmountValue"), "211");
  EXPECT_TRUE(IsShown(page, "HaveShip"));
  // These belong to the captain himself: on another's page he could otherwise change his own name,
  // frame or flag.
  for (const char* owners : {"RoleCommon", "UserRenameButton", "SetFrameButton", "SkinButton", "FlagButton",
                             "RoleIdLabel", "ProgressBar", "MRankRewardButton"})
    EXPECT_FALSE(IsShown(page, owners)) << owners;

  Receive(SM_OTHER_ROLE_INFO, {.ID = "7", .Name = "Newcomer"});
  Page();
  EXPECT_EQ(TextOf(page, "Superman"), "Newcomer");
  EXPECT_EQ(TextOf(page, "MRankLabel"), GetRoleRankName(1)) << "rank 0 counts as the first";
  EXPECT_EQ(TextOf(page, "FleetName"), Localise("ID_UserInfo_FleetName"));
  EXPECT_EQ(TextOf(page, "RoleTitleName"), Localise("ID_RoleTitle_NoTitleText"));
  // Two labels in one: "0" battles and "0 %" hits.
  EXPECT_EQ(TextOf(page, "CombatAmountValue") + TextOf(page, "HitProbabilityValue"), "00 %");
  EXPECT_EQ(GetUIComponet<Texture>(*page.GetGameObject(), "UserFrameT")->path, "");
  EXPECT_FALSE(IsShown(page, "HaveShip"));
  EXPECT_FALSE(IsShown(page, "FleetMemberLabel"));

  // The third change of captain checks the other way round: what was hidden for others must come
  // back for the owner.
  OwnPage();
  EXPECT_TRUE(IsShown(page, "RoleCommon"));
  EXPECT_TRUE(IsShown(page, "SetFrameButton"));
}

TEST_F(Profile, AProfileOfAnotherGroupOfServersIsAskedForThere) {
  Command sent{};
  std::string body;
  // Keeps the last command and its body instead of sending them, so no answer comes and the page
  // itself is not looked at. Both are local, so the old sender must be put back.
  const auto server = std::exchange(gLink.send, [&](Command command, const std::string& text) {
    sent = command;
    body = text;
  });
  ShowProfile("1000077", 7);
  EXPECT_EQ(sent, Command(CM_QUERY_ROLE_INFO_WORLD));
  EXPECT_EQ(Decode<TCM_QUERY_ROLE_INFO_WORLD>(body).GroupID, 7u);
  gLink.send = server;
}

TEST_F(Profile, ANewNameIsPaidAndShownAtOnce) {
  auto& page = OwnPage();
  Touch(page, "UserRenameButton");
  EXPECT_EQ(TextOf(page, "DiamondNum"), "200");
  const auto field = GetUIComponet<InputField>(*page.GetGameObject(), "UserNameInput");
  // One name is empty and the other has eight letters, one more than the seven that are accepted
  // below. Each leaves the panel open and gives one toast, which makes the two counted after the
  // loop.
  for (const char* refused : {"", "Eight888"}) {
    field->Set(refused);
    Touch(page, "RenamePanel/OkButton");
    EXPECT_TRUE(IsShown(page, "RenamePanel"));
  }
  EXPECT_EQ(Toasts().size(), 2u);
  field->Set("Seven77");
  Receive(PROTO_ROLE::SM_GET_ROLENAME, {.name = "Late"});   // the server's proposal, after he has written his own
  Touch(page, "RenamePanel/OkButton");
  Frame();
  EXPECT_FALSE(IsShown(page, "RenamePanel"));
  EXPECT_EQ(TextOf(page, "Superman"), "Seven77");

  // Read after the first change has been paid, so that it is the sum that the second OK must leave
  // untouched.
  const int left = GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Diamond);
  Touch(page, "UserRenameButton");
  EXPECT_EQ(field->Value(), "Seven77");
  Touch(page, "RenamePanel/OkButton");
  Frame();
  EXPECT_FALSE(IsShown(page, "RenamePanel"));
  EXPECT_EQ(GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Diamond), left) << "the name is his already";
}

TEST_F(Profile, ANameIsPaidAsTheCaptainHasRead) {
  // The card that pays for a name is taken from the player's own data, so the test follows
  // whatever item is set there.
  const std::uint32_t card = Datas<Player>().PlayerInfo->Change_Name_Cost->StdItemId;
  standin::Give(room, card, 1);
  auto& page = OwnPage();
  Touch(page, "UserRenameButton");
  EXPECT_EQ(TextOf(page, "DiamondNum"), "x1");
  // The card goes while the panel still says "x1". The first OK may then do no more than show the
  // new price of 200; the second OK agrees to that price and is carried out.
  standin::TakeAll(room, {{card, 1}});
  GetUIComponet<InputField>(*page.GetGameObject(), "UserNameInput")->Set("Seven77");
  Touch(page, "RenamePanel/OkButton");
  Frame();
  EXPECT_TRUE(IsShown(page, "RenamePanel")) << "it costs diamonds now";
  EXPECT_EQ(TextOf(page, "DiamondNum"), "200");
  Touch(page, "RenamePanel/OkButton");
  Frame();
  EXPECT_FALSE(IsShown(page, "RenamePanel"));
}

TEST_F(Profile, ASecondTouchWhileTheServerIsSlowPaysNothing) {
  auto& page = OwnPage();
  const auto server = gLink.send;
  List<std::string> asked;
  // Put in after the page has opened, so its own requests are not counted. Nothing is answered,
  // which keeps the first request open.
  gLink.send = [&](Command, const std::string& body) { asked.push_back(body); };
  Touch(page, "UserRenameButton");
  const auto field = GetUIComponet<InputField>(*page.GetGameObject(), "UserNameInput");
  // The same name again and then another one: neither may send a second request while the first is
  // unanswered.
  for (const char* name : {"Seven77", "Seven77", "Eight8"}) {
    field->Set(name);
    Touch(page, "RenamePanel/OkButton");
    EXPECT_EQ(asked.size(), 1u) << "his card may pay for the first one alone";
  }
  // An error is an answer too and has to free the button; otherwise one refusal would end all
  // renaming on this page.
  Receive(PROTO_ROLE::SM_ROLE_ERROR, {1});
  Touch(page, "RenamePanel/OkButton");
  EXPECT_EQ(asked.size(), 2u) << "after an answer he can try again";
  gLink.send = server;
}

TEST_F(Profile, TypesOfShipThatACaptainHasComeFirst) {
  Receive(SM_OTHER_ROLE_INFO,
          {.ID = "7",
           .Name = "Newcomer",
           .totals = {TTotalData{WARSHIP::E_TOTAL_TYPE_QuZhu, WARSHIP::E_WARSHIP_TOTAL_FightCount, 9}},
           .WarshipCount = {TWarshipCountData{2, 3}}});
  auto& page = Page();
  Touch(page, "WarShipStatisticsButton");
  // TextsOf joins the labels with commas, so being equal to one text also means that no second
  // type shows a number of ships.
  EXPECT_EQ(TextsOf(page, "OwnNum"), "x3");
  EXPECT_EQ(TextsOf(page, "WarshipCombatNum"), "9" + Localise("ID_UserInfo_CanZhan"));
  EXPECT_FALSE(IsShown(page, "UserCombatDataPanel"));
  Touch(page, "CombatDataButton");
  EXPECT_TRUE(IsShown(page, "UserCombatDataPanel"));
}

TEST_F(Profile, TheRanksAheadBeginWithTheNextOne) {
  auto& page = OwnPage();
  Touch(page, "MRankRewardButton");
  Frame();
  const int rank = int(OwnProfile().PlayerInfo->MilitaryRank);
  // Position 0 means that the joined names begin with the next rank; a rank that was merely
  // somewhere in the list would be found further on.
  EXPECT_EQ(TextsOf(page, "MilitaryLabel").find(GetRoleRankName(rank + 1)), 0u);
  Touch(page, "MilitaryRankReward/CloseButton");
  Frame();
  EXPECT_FALSE(IsShown(page, "MilitaryRankReward"));
}

TEST_F(Profile, EachRedPointIsForWhatLiesBehindIt) {
  // He wears neither title nor frame but owns one frame. The data is set before the page opens, so
  // its points are lit from this state.
  Datas<RoleTitles>().mQuipedTitleID = 0;
  Datas<HeadIcons>().FrameUnitDic = {{1u, PROTO_FRAME::FrameUnit{.stdframeid = 1}}};
  auto& role = *Datas<Player>().PlayerInfo;
  role.RoleFrameStdID = 0;
  auto& page = OwnPage();
  EXPECT_TRUE(IsShown(page, "SetFrameRedPoint"));
  EXPECT_FALSE(IsShown(page, "RoleTitleBG/RedPoint")) << "he has no title";
  // Changed in the client's own data, without the server; the answer must follow the rank at the
  // moment of asking, though the frame is still unworn.
  role.MilitaryRank = 1;
  EXPECT_FALSE(HasRoleTitleNews()) << "frames are for higher ranks";
}
