// Presents between friends, and what is more than a friendship.
#include "data/global/social/companions.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_COMPANION_TASK.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_SOCIAL_PRESENT.h"
#include "social/friends/NewFriendUILogic.h"
#include "tables/StdRelationshipLevel.h"
#include "tests/fixtures/lobby.h"
using namespace PROTO_COMPANION;
using namespace PROTO_FRIEND;
using namespace PROTO_SOCIAL_PRESENT;

namespace {
struct Bonds : Lobby, testing::Test {
  static Ref<TFriendData> Friend(int relation, const char* name, std::uint32_t closeness) {
    return TFriendData{.relation_id = std::uint64_t(relation),
                       .role_id = name,
                       .relation_type = E_RELATION_TYPE_FRIEND,
                       .name = name,
                       .unValue = closeness};
  }
  static Ref<TFriendFlag> Here(int relation) { return TFriendFlag{.relation_id = std::uint64_t(relation)}; }
  static CompanionUnit Bond(const char* role, ERelationShip type, int level, int total = 0) {
    return {.friendid = role,
            .unIntimacy = 250,
            .unRelationType = type,
            .unLevel = std::uint32_t(level),
            .rolename = role,
            .unTotalIntimacy = std::uint32_t(total)};
  }
  void Bind(const CompanionUnit& bond) { Receive(SM_COMPANION_UPDATE, {.companion = bond}); }
  static Ref<TPresentGive> Present(std::uint32_t id, const char* from, std::int64_t secondsLeft) {
    constexpr std::int64_t kWeek = 7 * 86400;
    return TPresentGive{.PresentBase_Info = TPresent{.PtCltID = id,
                                                     .Action_RoleID = from,
                                                     .Action_Type = EActionType_GIVE,
                                                     .Fromto_Type = EFromtoType_Recv,
                                                     .Send_Time = std::uint32_t(Now() - kWeek + secondsLeft),
                                                     .PresentStdID = 1},
                        .GetStatus = EGetStatus_CanGet};
  }
  static std::int64_t Now() { return CurServerTime(); }
  Bonds() {
    Receive(SM_FRIEND_LIST, {.friends = {Friend(1, "Ann", 99), Friend(2, "Ben", 100), Friend(3, "Cem", 2500)},
                             .flags = {Here(1), Here(2), Here(3)},
                             .friend_max_count = 50});
  }
  NewFriendUILogic& Window() {
    Open<NewFriendUILogic>();
    Frame(), Frame();
    return GetUI<NewFriendUILogic>();
  }
};
}

TEST_F(Bonds, APresentThatRunsOutGoesAndTheOthersStay) {
  Receive(SCM_PRESENT_LIST_GIVE_RECV, {.PresentGives = {Present(1, "Ann", 2), Present(2, "Ben", 5000)}});
  auto& window = Window();
  Touch(window, "GiftItemsBtn");
  EXPECT_EQ(TextsOf(window, "FriendPresentPanel/FriendName"), "Ben, Ann");
  Pass(4);
  EXPECT_EQ(TextsOf(window, "FriendPresentPanel/FriendName"), "Ben");
  Receive(SCM_PRESENT_LIST_ACTION_ROLE, {.Action_Roles = {TActionRole{"Ben", 1}}});
  Touch(window, "BtnGiveBack");   // once a day
  EXPECT_EQ(UIByName("FriendGiftItemsUILogic")->IsVisible(), false);
}

TEST_F(Bonds, ComradesAreAskedOnceTheyAreCloseEnough) {
  auto& window = Window();
  window.OpenPage(Friend_Add);
  Touch(Weak<SceneObject>(&CellOf(window, "RelationTypeGrid", 1)));
  EXPECT_EQ(TextsOf(window, "ComradeAddSubUI/FriendName"), "Ben, Cem");
  for (int i = 0; i < 2; ++i) Touch(window, "ItemApplyButton");   // the second time at once: too fast
  EXPECT_EQ(CountSent(CM_COMPANION_APPLY), 1);
  Receive(SM_COMPANION_APPLY, {.roleid = "Ben", .type = ERelationShip_Battle, .rolename = "Ben"});
  Touch(window, "ItemApplyButton");
  EXPECT_EQ(Sent(CM_COMPANION_CANCEL).roleid.Get(), "Ben");
}

TEST_F(Bonds, ALevelGainedRunsTheBarRound) {
  Bind(Bond("Cem", ERelationShip_Companion, 1, 200));
  auto& window = Window();
  Touch(window, "PartnerItem");
  EXPECT_EQ(TextOf(window, "PartnerTaskSubUI/PartnerLevel"), Localise("ID_Fere_Level", 1, 10));
  EXPECT_EQ(TextOf(window, "PartnerTaskSubUI/CohesionValue"), Localise("ID_Partner_CloseValue", 200, 300));
  Bind(Bond("Cem", ERelationShip_Companion, 2, 350));
  Frame();
  EXPECT_EQ(TextOf(window, "PartnerTaskSubUI/PartnerLevel"), Localise("ID_Fere_Level", 1, 10));   // on its way
  Pass(1);
  EXPECT_EQ(TextOf(window, "PartnerTaskSubUI/PartnerLevel"), Localise("ID_Fere_Level", 2, 10));
}

TEST_F(Bonds, APartnershipEndsWhenItsTimeIsOver) {
  CompanionUnit bond = Bond("Cem", ERelationShip_Companion, 1);
  bond.relieve_time = std::uint64_t(Now() + 3);
  Bind(bond);
  EndPartnershipWhenDue();
  EXPECT_EQ(CountSent(CM_COMPANION_RELIEVE), 0);
  Pass(4);
  for (int i = 0; i < 3; ++i) EndPartnershipWhenDue();
  EXPECT_EQ(CountSent(CM_COMPANION_RELIEVE), 1);
}
