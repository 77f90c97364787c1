// Presents between friends, what is more than a friendship, and what presents can be changed for.
#include "core/doors/profile.h"
#include "core/text/server_time.h"
#include "data/global/player/currencies.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/shops/exchange.h"
#include "data/global/social/companions.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_COMPANION_TASK.h"
#include "messages/PROTO_EXCHANGE.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_PRESENT.h"
#include "messages/WARSHIP.h"
#include "social/friends/NewFriendUILogic.h"
#include "social/friends/presents/FriendGiftItemsInfoLogic.h"
#include "tables/StdRelationshipClient.h"
#include "tables/StdRelationshipLevel.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/refusals.h"
using namespace PROTO_COMPANION;
using namespace PROTO_FRIEND;
using namespace PROTO_SOCIAL_PRESENT;

namespace {
// Plays the server by hand: Receive gives the client a message, CountSent and Sent look at what it
// asked for. Of the three friends, Ann's 99 lies one below the closeness of 100 at which Ben may
// be asked to be a comrade.
struct Bonds : Lobby, testing::Test {
  // The name is also the role's id, so what a row shows can be compared with the id in a request.
  static Ref<TFriendData> Friend(int relation, const char* name, std::uint32_t closeness) {
    return TFriendData{.relation_id = relation,
                       .role_id = name,
                       .relation_type = E_RELATION_TYPE_FRIEND,
                       .name = name,
                       .unValue = closeness};
  }
  static Ref<TFriendFlag> Here(int relation) { return TFriendFlag{.relation_id = relation}; }
  static CompanionUnit Bond(const char* role, ERelationShip type, int level, int total = 0) {
    return {.friendid = role,
            .unIntimacy = 250,
            .unRelationType = type,
            .unLevel = std::uint32_t(level),
            .rolename = role,
            .unTotalIntimacy = std::uint32_t(total)};
  }
  void Bind(const CompanionUnit& bond) { Receive(SM_COMPANION_UPDATE, {.companion = bond}); }
  // A present lasts a week from when it was sent, so the sending is dated back from the time left:
  // at 1700000000 with 3 seconds left that is 1700000000 - 604800 + 3 = 1699395203.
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
    OpenMetaData();
    SetServerTime(1700000000);
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .MilitaryRank = 60};
    Receive(SM_FRIEND_LIST, {.friends = {Friend(1, "Ann", 99), Friend(2, "Ben", 100), Friend(3, "Cem", 2500)},
                             .flags = {Here(1), Here(2), Here(3)},
                             .friend_max_count = 50});
  }
  // Opens the window only when it isn't up, so tests can call this at each step; after the window
  // was closed, the same call brings it back.
  NewFriendUILogic& Window() {
    if (!GetUI<NewFriendUILogic>().IsVisible()) {
      Open<NewFriendUILogic>();
      Frame();
      Frame();
    }
    return GetUI<NewFriendUILogic>();
  }
  UIBase& Page() { return *Window().GetSubTopUI(); }
  static std::string TextOf(const SceneObject& cell, std::string_view name) {
    return GetUIComponet<Label>(cell, name)->text;
  }
  // A TextOf in the struct hides the global one, so pages need this overload beside the one for
  // cells.
  static std::string TextOf(const UIBase& page, std::string_view name) { return ::TextOf(page, name); }
};
}

TEST_F(Bonds, APresentThatRunsOutGoesAndTheOthersStay) {
  Receive(SCM_PRESENT_LIST_GIVE_RECV, {.PresentGives = {Present(1, "Ann", 3), Present(2, "Ben", 5000)}});
  Touch(Window(), "GiftItemsBtn");
  EXPECT_EQ(TextOf(CellOf(Page(), "FriendsGrid", 1), "FriendName"), "Ann");
  // Ann's 3 seconds are over after 4, Ben's 5000 are not. A row that isn't there makes CellOf
  // throw, which proves that the list became shorter.
  Pass(4);
  EXPECT_EQ(TextOf(CellOf(Page(), "FriendsGrid", 0), "FriendName"), "Ben");
  EXPECT_THROW(CellOf(Page(), "FriendsGrid", 1), GameError);
  Receive(SCM_PRESENT_LIST_ACTION_ROLE, {.Action_Roles = {TActionRole{"Ben", 1}}});
  Touch(GetUIGameObject(CellOf(Page(), "FriendsGrid", 0), "BtnGiveBack"));   // once a day
  EXPECT_EQ(Toasts().back(), Localise("ID_Present_GiveBackedDes"));
}

TEST_F(Bonds, APresentCanBeTakenWhoeverSentIt) {
  using namespace PROTO_COMMON;
  // Dan is not among the three friends, so the client has no name for him and must ask. The
  // presents are requested all the same.
  Receive(SCM_PRESENT_LIST_GIVE_RECV, {.PresentGives = {Present(1, "Dan", 5000)}});
  Touch(Window(), "GiftItemsBtn");
  Touch(Page(), "OnKeyReceiveBtn");   // nobody says yet who he is
  EXPECT_EQ(CountSent(CSM_PRESENT_GET_QUICK), 1);
  const auto asked = Sent(CM_QUERY_ROLE_INFO_WORLD_BY_ID);
  EXPECT_EQ(asked.RoleID.Get(), "Dan");
  Receive(SM_QUERY_ROLE_INFO, {.role = TRoleInfo{.ID = "Dan", .Name = "Dan"}, .CltParams = asked.CltParams});
  Frame();
  EXPECT_EQ(TextOf(CellOf(Page(), "FriendsGrid", 0), "FriendName"), "Dan");
}

TEST_F(Bonds, ComradesAreAskedOnceTheyAreCloseEnough) {
  Window().OpenPage(Friend_Add);
  Touch(Weak<SceneObject>(&CellOf(Window(), "RelationTypeGrid", 1)));
  EXPECT_EQ(TextOf(CellOf(Page(), "FriendFindGrid", 0), "FriendName"), "Ben");   // Ann isn't yet
  const auto button = GetUIGameObject(CellOf(Page(), "FriendFindGrid", 0), "ItemApplyButton");
  for (int i = 0; i < 2; ++i) Touch(button);   // the second time is too soon
  EXPECT_EQ(CountSent(CM_COMPANION_APPLY), 1);
  // The server confirms the player's own application here; SM_COMPANION_APPLY2 is the one that
  // tells of somebody else's. From then on the same button withdraws it.
  Receive(SM_COMPANION_APPLY, {.roleid = "Ben", .type = ERelationShip_Battle, .rolename = "Ben"});
  Pass(1);   // by now he has read "Cancel" there
  Touch(button);
  EXPECT_EQ(Sent(CM_COMPANION_CANCEL).roleid.Get(), "Ben");
}

TEST_F(Bonds, AnApplicantsRowTellsHowCloseHeIs) {
  // The message says nothing of closeness; the 2500 has to come from Cem's entry in the list of
  // friends.
  Receive(SM_COMPANION_APPLY2, {.roleid = "Cem", .type = ERelationShip_Battle});
  Window().OpenPage(Friend_Apply);
  EXPECT_EQ(TextsOf(Page(), "ConhesionValue"), "2500");
}

TEST_F(Bonds, WhoReturnsFromAProfileOrTheLobbyStandsAmongHisComradesAgain) {
  Bind(Bond("Ben", ERelationShip_Battle, 1));
  Touch(Weak<SceneObject>(&CellOf(Window(), "RelationTypeGrid", 1)));
  // Kept for its address: the checks below want this very page back, not another one that looks
  // like it.
  const UIBase& comrades = Page();
  EXPECT_EQ(TextsOf(comrades, "FriendName"), "Ben");
  ShowProfile(PROTO_COMMON::TSM_OTHER_ROLE_INFO{.ID = "Ben", .Name = "Ben"});
  Pass(0.5f);
  EXPECT_FALSE(GetUI<NewFriendUILogic>().IsVisible());
  GameManager::UIManager().GetTopUI()->OnClose();
  Pass(0.5f);
  EXPECT_EQ(&Page(), &comrades);
  GetUI<NewFriendUILogic>().OnClose();
  Pass(0.5f);
  // Cem becomes a comrade while the window is closed. The next Page() opens it again, on the page
  // left before and with both names.
  Bind(Bond("Cem", ERelationShip_Battle, 1));
  EXPECT_EQ(&Page(), &comrades);
  EXPECT_EQ(TextsOf(comrades, "FriendName"), "Ben, Cem") << "with whoever came meanwhile";
}

TEST_F(Bonds, LongListsOfWhatComradesGainScrollAndThePagesTurn) {
  // Works on a copy of the row, fills its texts 3 to 7 with the first one to make the list long
  // enough to scroll, and hands the result to the tables by SetMetaData.
  auto gains = *GetStdRelationShipClient(ERelationShip_Battle, 1);
  gains.eachtext3 = gains.eachtext4 = gains.eachtext5 = gains.eachtext6 = gains.eachtext7 = gains.eachtext1;
  gains.columnsRead = 13;
  SetMetaData(gains);
  Window().OpenPage(Friend_Relation);
  Touch(Weak<SceneObject>(&CellOf(Window(), "RelationTypeGrid", 1)));
  Touch(Page(), "PrivilegeButton");
  Pass(1);
  SceneObject& page = CellOf(*Page().GetSubTopUI(), "Grid", 0);
  // Moves the finger in ten steps with a frame after each, so 6 a step makes 60 and -30 makes
  // -300. The line is measured before the finger lifts, since the list may settle afterwards, and
  // the two seconds give it time to do so before the next drag.
  const auto drag = [&](glm::vec2 by) {   // by how much the list's second line moves
    const SceneObject& line = *GetUIGameObject(page, "EffectGrid")->Child(2);
    const glm::vec2 place = PlaceOnScreen(line);
    PointerDown(0, place);
    for (int i = 1; i <= 10; ++i) {
      PointerMoved(0, place + by * float(i));
      Frame();
    }
    const glm::vec2 moved = PlaceOnScreen(line) - place;
    PointerUp(0, place + by * 10.f);
    Pass(2);
    return moved;
  };
  EXPECT_GT(drag({0, 6}).y, 20);
  EXPECT_LT(drag({-30, 0}).x, -100);
}

TEST_F(Bonds, ALevelGainedRunsTheBarRound) {
  Bind(Bond("Cem", ERelationShip_Companion, 1, 200));
  Touch(Window(), "PartnerItem");
  EXPECT_EQ(TextOf(Page(), "PartnerLevel"), Localise("ID_Fere_Level", 1, 10));
  EXPECT_EQ(TextOf(Page(), "CohesionValue"), Localise("ID_Partner_CloseValue", 200, 300));
  Bind(Bond("Cem", ERelationShip_Companion, 2, 350));
  // One frame after the news the old level still shows, as the bar has yet to run; a second later
  // the new one is there.
  Frame();
  EXPECT_EQ(TextOf(Page(), "PartnerLevel"), Localise("ID_Fere_Level", 1, 10));   // on its way
  Pass(1);
  EXPECT_EQ(TextOf(Page(), "PartnerLevel"), Localise("ID_Fere_Level", 2, 10));
}

TEST_F(Bonds, TheCardBesideTheListFollowsAlsoAtTheTop) {
  SetLocalText("ID_Partner_CloseValue", "{0}/{1}");
  Bind(Bond("Cem", ERelationShip_Companion, 1, 200));
  Window();
  Bind(Bond("Cem", ERelationShip_Companion, 1, 250));
  Pass(1);
  EXPECT_EQ(TextOf(Page(), "CohesionValue"), "250/300");
  std::string before;
  // exchange hands back the text of the round before and stores the present one, so 99100 is
  // compared with what 99000 showed. In the first round the comparison is with a string still
  // empty.
  for (const std::uint32_t gained : {99000, 99100}) {
    Bind(Bond("Cem", ERelationShip_Companion, 10, gained));
    Pass(5);
    EXPECT_NE(std::exchange(before, TextOf(Page(), "CohesionValue")), TextOf(Page(), "CohesionValue"));
  }
}

// The keepsake went while he read the question.
TEST_F(Bonds, WhoProposesWithAKeepsakePaysNoDiamonds) {
  const auto level = GetStdRelationShip(1, ERelationShip_Companion);
  Bind(Bond("Cem", ERelationShip_Battle, 99));
  Receive(PROTO_ITEM::SM_ITEM_PACK,
          {.Items = {PROTO_ITEM::TCltItemInfo{.ItemID = 1, .StdItemId = std::uint32_t(level->NeedItem), .Count = 1}}});
  Window().OpenPage(Friend_Add);
  Touch(Weak<SceneObject>(&CellOf(Window(), "RelationTypeGrid", 2)));
  const auto ask = [&] { Touch(GetUIGameObject(CellOf(Page(), "FriendFindGrid", 0), "ItemApplyButton1")); };
  ask();
  // The order matters: the question was asked while the keepsake was there, and the answer comes
  // after it went. No application may be sent then, or it would have to be paid for in another
  // way.
  Receive(PROTO_ITEM::SM_ITEM_REMOVE, {.ItemID = 1});
  Answer();
  EXPECT_EQ(CountSent(CM_COMPANION_APPLY), 0);
}

TEST_F(Bonds, APartnersPresentOffersNoOtherEnd) {
  Bind(Bond("Cem", ERelationShip_Companion, 5));
  Receive(SCM_PRESENT_LIST_GIVE_RECV, {.PresentGives = {Present(1, "Cem", 5000)}});
  Touch(Window(), "GiftItemsBtn");
  Touch(Weak<SceneObject>(&CellOf(Page(), "FriendsGrid", 0)));
  // The press on the row opens the choices in the window; for a partner, ending the bond is
  // offered, and neither deleting nor blocking him.
  EXPECT_TRUE(IsShown(Window(), "RelieveComradeButton"));
  EXPECT_FALSE(IsShown(Window(), "DeleteFriendButton"));
  EXPECT_FALSE(IsShown(Window(), "BlackListButton"));
}

TEST_F(Bonds, APartnershipEndsWhenItsTimeIsOver) {
  CompanionUnit bond = Bond("Cem", ERelationShip_Companion, 1);
  // Due 3 seconds from now: the first call comes too early, and of the three calls after 4 seconds
  // one alone sends the request.
  bond.relieve_time = std::uint64_t(CurServerTime() + 3);
  Bind(bond);
  EndPartnershipWhenDue();
  EXPECT_EQ(CountSent(CM_COMPANION_RELIEVE), 0);
  Pass(4);
  for (int i = 0; i < 3; ++i) EndPartnershipWhenDue();
  EXPECT_EQ(CountSent(CM_COMPANION_RELIEVE), 1);
}

TEST_F(Bonds, IntimacyIsThatWithThePartner) {
  EXPECT_EQ(GameUtil::GetMoneyCount(WARSHIP::ECurrencyType_Intimacy), 0);
  CompanionUnit bond = Bond("Cem", ERelationShip_Companion, 1);
  bond.unIntimacy = 30;
  Bind(bond);
  EXPECT_EQ(GameUtil::GetMoneyCount(WARSHIP::ECurrencyType_Intimacy), 30);
}

TEST_F(Bonds, OffersTakeWhatTheyCostAndCountUp) {
  using namespace PROTO_EXCHANGE;
  Receive(PROTO_ACTIVITY::SM_ACTIVITY,
          {.Activitys = {PROTO_ACTIVITY::TActivity{.id = 7, .type = PROTO_ACTIVITY::ID_NewExChange}}});
  // The first offer costs 3 pieces and can be taken twice, the second is withdrawn, the third has
  // no limit. The withdrawn one costs nothing, so it would be news at once if it were counted.
  Receive(SM_LIST_DATA,
          {.ExchangeDatas = {TExchangeData{.ExchangeID = 1,
                                           .ActivityID = 7,
                                           .LimitCount = 2,
                                           .ItemFrom = {TItem{1600101, 3}},
                                           .ItemTo = {TItem{1600102, 1}}},
                             TExchangeData{.ExchangeID = 2, .ActivityID = 7, .IsDelete = true},
                             TExchangeData{.ExchangeID = 3, .ActivityID = 7, .ItemFrom = {TItem{1600103, 1}}}}});
  Receive(SM_LIST, {});   // nothing was taken yet
  EXPECT_FALSE(HasNewExchangeNews()) << "the page doesn't show a withdrawn offer";
  Receive(PROTO_ITEM::SM_ITEM_PACK,
          {.Items = {PROTO_ITEM::TCltItemInfo{.ItemID = 1, .StdItemId = 1600101, .Count = 3}}});
  EXPECT_TRUE(HasNewExchangeNews());
  Open<FriendGiftItemsInfoLogic>();
  Frame();
  Frame();
  auto& screen = GetUI<FriendGiftItemsInfoLogic>();
  Touch(GetUIGameObject(CellOf(screen, "OfferGrid", 0), "BtnExchange"));
  EXPECT_EQ(Sent(CM_EXCHANGE).ExchangeID, 1u);
  // Both times are used up, so the offer is no news though the 3 pieces are still held. The other
  // offer asks for 1600103, which he lacks.
  Receive(SM_COUNT, {.ExchangeID = 1, .Count = 2});
  EXPECT_EQ(TextOf(CellOf(screen, "OfferGrid", 0), "LblCount"), "2/2");
  // Row 1 is the third offer, since the withdrawn one gets no row.
  EXPECT_FALSE(GetUIGameObject(CellOf(screen, "OfferGrid", 1), "LblCount")->IsActive()) << "it has no limit";
  EXPECT_FALSE(HasNewExchangeNews());
  const std::string before = AllTextsOf(screen);
  Receive(PROTO_ITEM::SM_ITEM_REMOVE, {.ItemID = 1});
  EXPECT_NE(AllTextsOf(screen), before) << "the goods may leave after the answer";

  // Item 2102 is paid from the purse and not from the pack: currency 1 decides, where 4 are too
  // few for a price of 5 and 5 suffice.
  const TExchangeData forDiamonds{.ExchangeID = 2, .ActivityID = 7, .ItemFrom = {TItem{2102, 5}}};
  Datas<Currencies>().SetAmount(1, 4);
  EXPECT_FALSE(Datas<Exchange>().CanExchange(forDiamonds));
  Datas<Currencies>().SetAmount(1, 5);
  EXPECT_TRUE(Datas<Exchange>().CanExchange(forDiamonds));
}
