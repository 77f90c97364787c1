// The academy finds somebody and teaches him.
#include "core/doors/screens.h"
#include "data/global/crew/growth.h"
#include "data/global/crew/members.h"
#include "data/global/player/player.h"
#include "data/tables/queries.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_NP_MILITARY_ACADEMY.h"
#include "port/academy/NavalPortMemberFosterUI.h"
#include "port/academy/NavalPortMemberMainUILogic.h"
#include "port/academy/NavalPortMemberOutUI.h"
#include "port/academy/academy_results.h"
#include "port/upgrades/NavalPortBuildingBase.h"
#include "tables/StdMemberProp.h"
#include "tables/StdNPBuildingFunction.h"
#include "tables/StdNPMemberRecruit.h"
#include "tests/fixtures/home_port.h"
#include "ui/common/tips/TipUILogic.h"
using namespace PROTO_NP_MILITARY_ACADEMY;

// Plays the academy in the home port: crew are found, trained and dismissed. A test sends a
// request such as SendToServerAcademyTrain, or writes members into room.Kept and has them told
// with room.Tell, for the client doesn't see them before that. It then opens a screen, touches it,
// and lets Pass or Frame run so that answers and windows can come. Rows are mostly looked up in
// the tables by their properties, so that few ids are written here.
TEST_F(HomePort, TheAcademyFindsSomebody) {
  const auto post = EveryRow<StdNPMemberRecruit>()[0];
  SendToServerAcademyRecruit(post->MemberType, post->WarshipType);
  ASSERT_TRUE(WorkAt(JUN_XIAO));
  PassUntilDue(JUN_XIAO);
  Open<NavalPortMemberMainUILogic>();
  Pass(1);
  EXPECT_FALSE(WorkAt(JUN_XIAO)) << "he is fetched as soon as the captain stands there";
  EXPECT_TRUE(GetUI<NavalPortGetMemberUILogic>().IsVisible());
  const auto& crew = room.Kept(PROTO_MEMBER::SM_MEMBER_LIST).members;
  ASSERT_EQ(crew.size(), 1u);
  EXPECT_EQ(GetMetaData<StdMemberProp>(int(crew[0]->std_id))->membertype, post->MemberType);
}

TEST_F(HomePort, WithAllPlacesTakenItsButtonIsGreyAndSaysWhy) {
  auto& screen = Open<NavalPortMemberFosterUI>();
  Pass(0.5f);
  const auto button = [&] { return GetUIComponet<Button>(*screen.GetGameObject(), "RecruitButton"); };
  EXPECT_EQ(button()->GetState(), Button::State::Normal);
  // Posts that open earliest come first, so the requests start with those that need the least
  // building.
  const auto posts = SortedBy(&StdNPMemberRecruit::UnlockBuild, EveryRow<StdNPMemberRecruit>());
  // Asks for one after another until no place is left. The number of posts ends the loop even if
  // the places never run out.
  for (std::size_t i = 1;
       NavalPortMemberHelp::RoomFor(QueueType::Recruit) != NavalPortMemberHelp::Room::None && i < posts.size(); ++i)
    SendToServerAcademyRecruit(posts[i]->MemberType, posts[i]->WarshipType);
  // The requests went past the screen, so it has to read its data again before the button can turn
  // grey.
  screen.ReloadDatas();
  Frame();
  EXPECT_EQ(button()->GetState(), Button::State::Disabled);
  // The grey button still takes the touch, as that is how the captain learns the reason.
  Touch(screen, "RecruitButton");
  Frame();
  EXPECT_EQ(Toasts().back(), Localise("ID_NavalPort_RecruitErrorTip"));
  const std::string post = TextOf(screen, "ItemName");
  // Another page is laid over the screen and taken away again, which must not change the chosen
  // post.
  OpenByName("EmailUILogic");
  Pass(1);
  GameManager::UIManager().BackUIFrame();
  Pass(1);
  EXPECT_EQ(TextOf(screen, "ItemName"), post) << "it stays chosen";
}

TEST_F(HomePort, EachResultHasAWindowOfItsOwn) {
  Open<NavalPortMemberMainUILogic>();
  Pass(1);
  const std::uint32_t who = std::uint32_t(EveryRow<StdMemberProp>()[0]->memberid);
  // Two results of the same kind come at once; each must get a window of its own and neither may
  // replace the other.
  for (int i = 0; i < 2; ++i)
    room.Send(SM_RECRUIT_RESULT, {.Members = {TAddMember{.member_id = who, .stage = 1, .level = 1}}});
  // "he" is put into the crew and "gone" isn't, so only one of the two trainings below has
  // somebody to show.
  Datas<Members>().AddMemberProp(
      PROTO_MEMBER::TMemberProp{.std_id = who, .obj_id = "he", .ship_type = 1, .level = 2, .stage = 1});
  for (const char* trainee : {"he", "gone"})
    room.Send(SM_TRAIN_RESULT, {.MemberObjId = trainee, .AwardExp = 300, .OldLevel = 1, .NewLevel = 2});
  const auto& joined = GetUI<NavalPortGetMemberUILogic>();
  auto& trained = GetUI<NavalPortMamberTrainCompletedUI>();
  // Both newcomers are shown first, and the training waits behind them. Each round closes one
  // window with its button to let the next one come.
  for (int i = 0; i < 2; ++i) {
    Pass(1);
    ASSERT_TRUE(joined.IsVisible());
    EXPECT_FALSE(trained.IsVisible());
    const glm::vec2 card = PlaceOnScreen(*GetUIGameObject(CellOf(joined, "RewardGrid", 0), "MemberItem1"));
    // The card must be held for the tip to appear, and let go before the button is touched.
    PointerDown(0, card);
    Pass(0.5f);
    EXPECT_TRUE(GetUI<TipUILogic>().IsVisible()) << "held, it tells who he is";
    PointerUp(0, card);
    Frame();
    Touch(joined, "OKButton");
  }
  Pass(1);
  EXPECT_FALSE(joined.IsVisible());
  EXPECT_TRUE(trained.IsVisible());
  trained.OnClose();
  // Alone this time, so an open window could come from nothing but this result.
  room.Send(SM_TRAIN_RESULT, {.MemberObjId = "gone", .AwardExp = 300, .OldLevel = 1, .NewLevel = 2});
  Pass(1);
  EXPECT_FALSE(trained.IsVisible()) << "there is nobody to show";
}

TEST_F(HomePort, AllWhoAreDismissedAtOnceAreTheLeastOfAllPosts) {
  // Finds the first kind with this post and these stars that may be dismissed. The tables must
  // have such a row, for the result is used without a check.
  const auto who = [](int post, int stars) {
    return std::uint32_t(FirstRow<StdMemberProp>([=](const StdMemberProp& row) {
                           return row.membertype == post && row.memberstar == stars && row.isretire;
                         })->memberid);
  };
  // Puts somebody only into the room's list; the screen knows him after the Tell below.
  const auto join = [this](const std::string& name, std::uint32_t kind, std::uint32_t post) {
    room.Kept(PROTO_MEMBER::SM_MEMBER_LIST)
        .members.push_back(PROTO_MEMBER::TMemberProp{
            .std_id = kind, .obj_id = name, .member_type = post, .ship_type = 1, .level = 1, .stage = 1});
  };
  // With the least there are 22 for 20 places. He joins last, so a choice that simply took the
  // first twenty would miss him.
  for (int i = 0; i < 21; ++i) join(Format("best{0}", i), who(0, 5), 0);
  join("least", who(3, 3), 3);
  room.Tell(PROTO_MEMBER::SM_MEMBER_LIST);
  auto& screen = Open<NavalPortMemberOutUI>();
  Pass(0.5f);
  Touch(screen, "AllSelectedToggle");
  Frame();
  EXPECT_EQ(TextOf(screen, "SelectedMemberValue"), Localise("ID_HaveSeleced") + "  20 / 20");
  Touch(screen, "OutButton");
  Frame();
  // Nobody is dismissed until the question has been answered.
  Touch(*UIByName("NavalPortDialogUILogic"), "OKButton");
  Pass(0.5f);
  EXPECT_FALSE(Datas<Members>().GetMemberProp("least"));
}

TEST_F(HomePort, OnlyStarsThatMayBeDismissedAreAskedFor) {
  auto& screen = Open<NavalPortMemberOutUI>();
  Pass(0.5f);
  const auto& values = GetUIGameObject(CellOf(screen, "TreeGrid", 0), "Children")->Children();
  // Hidden entries stay in the grid as children, so only the active ones are counted.
  EXPECT_EQ(std::ranges::count_if(values, [](auto& value) { return value->IsActive(); }), 3);
}

TEST_F(HomePort, WhoIsSentToATrainingMeanwhileIsNotDismissed) {
  // He must be fit for both, dismissal and training, or one half of the test couldn't happen.
  const auto row = FirstRow<StdMemberProp>(
      [](auto& one) { return one.membertype < 10 && one.memberstar == 3 && one.isretire && one.istrain; });
  // The assignment replaces the whole crew, so he is the only one to choose and the count below is
  // 1.
  room.Kept(PROTO_MEMBER::SM_MEMBER_LIST).members = {
      PROTO_MEMBER::TMemberProp{.std_id = std::uint32_t(row->memberid),
                                .obj_id = "he",
                                .member_type = std::uint32_t(row->membertype),
                                .ship_type = std::uint32_t(row->ship_type),
                                .level = 1,
                                .stage = 1}};
  room.Tell(PROTO_MEMBER::SM_MEMBER_LIST);
  auto& screen = Open<NavalPortMemberOutUI>();
  Pass(0.5f);
  Touch(screen, "AllSelectedToggle");
  Frame();
  EXPECT_EQ(TextOf(screen, "SelectedMemberValue"), Localise("ID_HaveSeleced") + "  1 / 20");
  Touch(screen, "OutButton");
  Frame();
  Touch(*UIByName("NavalPortDialogUILogic"), "CancelButton");   // nobody else can take his post
  Pass(0.7f);
  // The other screen is opened on top while he is still chosen in the first. The training thus
  // begins behind the back of that choice.
  Open<NavalPortMemberFosterUI>();
  Pass(0.5f);
  SendToServerAcademyTrain("he");
  Pass(0.5f);
  ASSERT_TRUE(NavalPortMemberHelp::TrainingOf("he"));
  GetUI<NavalPortMemberFosterUI>().Close();
  Pass(1);
  // The choice is now out of date. The button has to notice it: he stays in the crew and drops out
  // of the chosen, from 1 / 20 to 0 / 20.
  Touch(screen, "OutButton");
  Pass(0.5f);
  EXPECT_TRUE(Datas<Members>().GetMemberProp("he"));
  EXPECT_EQ(TextOf(screen, "SelectedMemberValue"), Localise("ID_HaveSeleced") + "  0 / 20");
}

TEST_F(HomePort, AMarkTellsWhosePlaceATraineeHas) {
  const auto row = FirstRow<StdMemberProp>([](auto& one) { return one.membertype < 10 && one.istrain; });
  const PROTO_MEMBER::TMemberProp he{.std_id = std::uint32_t(row->memberid),
                                     .obj_id = "he",
                                     .member_type = std::uint32_t(row->membertype),
                                     .ship_type = std::uint32_t(row->ship_type),
                                     .level = 1,
                                     .stage = 1};
  room.Kept(PROTO_MEMBER::SM_MEMBER_LIST).members = {he};
  room.Tell(PROTO_MEMBER::SM_MEMBER_LIST);
  // The training begins before the screen is opened, so the mark is there from the start.
  SendToServerAcademyTrain("he");
  auto& screen = Open<NavalPortMemberFosterUI>();
  Pass(0.5f);
  Touch(Weak<SceneObject>(&CellOf(screen, "MaterialOrWeaponGrid", 1)));
  // Moves the same training to another queue and reads the colour of the mark that is then
  // visible. Without a mark both calls would return the same colour, and the comparison below
  // would fail.
  const auto colour = [&](QueueType place) {
    NavalPortMemberHelp::TrainingOf("he")->workqueue = std::uint32_t(place);
    // The queue was written straight into the client's data, so the screens have to be told by
    // hand.
    OnPortWorksChanged();
    Pass(0.5f);
    for (const auto& mark : screen.GetGameObject()->GetBelow<Sprite>())
      if (mark->Object().name == "TranMarkSprite" && mark->Object().IsActiveInHierarchy()) return mark->color;
    return Colour4{0, 0, 0, 0};
  };
  EXPECT_NE(colour(QueueType::Member), colour(QueueType::Commander));
}

TEST_F(HomePort, NobodyIsPromisedForALevelThatIsntOpen) {
  // Works on a copy of the academy's row with another highest level. The screen is closed at the
  // end so that the next call opens it with the new row.
  const auto promised = [this](int highest) {
    StdNPBuildingFunction academy = *GetMetaData<StdNPBuildingFunction>(JUN_XIAO);
    academy.OpenLevel = highest;
    SetMetaData(academy);
    auto& screen = Open<NavalPortMemberBuildUILogic>();
    Pass(0.5f);
    const bool isAnybody = !IsShown(screen, "NotHaveUnlockItemLabel");
    screen.Close();
    Pass(0.5f);
    return isAnybody;
  };
  // A post that needs level 6 is just within reach if the academy goes up to 6, and out of reach
  // if it ends at 5.
  SetMetaData(StdNPMemberRecruit{.ID = 9999, .WarshipType = 1, .MemberType = 3, .UnlockBuild = 6});
  EXPECT_TRUE(promised(6));
  EXPECT_FALSE(promised(5));
  // The tables are shared, so the changed rows are taken back for the tests that follow.
  ForgetSetMetaData();
}

TEST_F(HomePort, ScienceAddsToATraining) {
  int id = 0;   // of one star, who trains for 300
  for (const auto [key, row] : GetMetaDataMap<StdMemberProp>())
    if (!id && row->memberstar == 1 && row->membertype < 10 && row->expmember == 0) id = key;
  const auto row = GetMetaData<StdMemberProp>(id);
  room.Kept(PROTO_MEMBER::SM_MEMBER_LIST).members = {
      PROTO_MEMBER::TMemberProp{.std_id = std::uint32_t(id),
                                .obj_id = "he",
                                .member_type = std::uint32_t(row->membertype),
                                .ship_type = std::uint32_t(row->ship_type),
                                .level = 1,
                                .stage = 1}};
  room.Tell(PROTO_MEMBER::SM_MEMBER_LIST);
  // The extra is counted in ten-thousandths: 2500 is a quarter, and a quarter of 300 is the 75
  // expected below. It is sent before the screen opens.
  room.Send(SM_UPDATE_RECRUIT_INFO, {.TrainMemberExtraPer = 2500});
  auto& screen = Open<NavalPortMemberFosterUI>();
  Pass(0.5f);
  Touch(Weak<SceneObject>(&CellOf(screen, "MaterialOrWeaponGrid", 1)));
  Pass(0.5f);
  EXPECT_EQ(TextOf(screen, "TrainPanel/GetExpValue"), Localise("ID_Member_CurGetExp", 300) + " [94E57C]+ 75[-]");
}

TEST_F(HomePort, WhoReachesHisLastLevelHasAFullBar) {
  const auto row = FirstRow<StdMemberProp>([](auto& one) { return one.membertype < 10 && one.istrain; });
  PROTO_MEMBER::TMemberProp he{.std_id = std::uint32_t(row->memberid),
                               .obj_id = "he",
                               .member_type = std::uint32_t(row->membertype),
                               .ship_type = std::uint32_t(row->ship_type),
                               .level = 1,
                               .stage = 1};
  // The highest level depends on who he is, so it can be set only after the rest of him is filled
  // in.
  he.level = std::uint32_t(MemberHelp::GrowthOf(he).highest);
  Datas<Player>().HaveArriveDepotSence = true;
  room.Kept(PROTO_MEMBER::SM_MEMBER_LIST).members = {he};
  room.Tell(PROTO_MEMBER::SM_MEMBER_LIST);
  Open<NavalPortMemberMainUILogic>();
  Pass(1);
  // The step ends exactly on the highest level: with a highest of 10 it would be from 9 to 10.
  room.Send(SM_TRAIN_RESULT, {.MemberObjId = "he", .AwardExp = 300, .OldLevel = he.level - 1, .NewLevel = he.level});
  Pass(3);
  const SceneObject& card = CellOf(GetUI<NavalPortMamberTrainCompletedUI>(), "CompletedGrid", 0);
  // Behind the last level there is no next one to count towards, so a text takes the place of the
  // numbers and the bar stands at 1.
  EXPECT_EQ(GetUIComponet<Label>(card, "ExpValue")->text, Localise("ID_MaxArrvial"));
  EXPECT_EQ(GetUIComponet<ProgressBar>(card, "ExpProgressBar")->Value(), 1);
}
