// Others' news move what a captain is about to touch. The touch was meant for what stood there.
#include "core/text/server_time.h"
#include "crew/recruiting/MemberRecruitUILogic.h"
#include "data/global/activities/red_points.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/global/worldmap/countries.h"
#include "data/global/worldmap/country_fleets.h"
#include "data/tables/queries.h"
#include "events/centre/ActivityMainLogic.h"
#include "handlers/worldmap/countries.h"
#include "handlers/worldmap/country_fleets.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_MEMBER_RECRUIT.h"
#include "messages/PROTO_SOCIAL_FRIEND.h"
#include "messages/PROTO_SOCIAL_PRESENT.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "ships/loadouts/ShipSaveProjectUILogic.h"
#include "social/friends/NewFriendUILogic.h"
#include "social/teams/TeamMainUILogic.h"
#include "tables/StdPresent.h"
#include "tables/StdSLGCountry.h"
#include "tests/fixtures/captain_here.h"
#include "tests/fixtures/ids.h"
#include "world/country/DazuZaVareCountryDetailsUILogic.h"

namespace {
// Checks that a touch is ignored for a short while after news has changed a screen, and counts
// again once the captain has had time to look. Each Place supplies a function that opens a screen
// and returns a button on it, and another that brings the news. The fixture counts clicks through
// a callback shared by all listeners. One test touches the same point twice after the news; the
// other touches it without news, to show that the wait comes from the news and not from the
// screen.
struct MovedByNews;
struct Place {
  const char* name;
  std::function<Weak<SceneObject>(MovedByNews&)> open;   // the button
  std::function<void(MovedByNews&)> news;
};
struct MovedByNews : CaptainHere, testing::WithParamInterface<Place> {
  // The callback is static and outlives the fixture, so the destructor has to take this listener
  // off again; otherwise the next click would call into a destroyed object.
  MovedByNews() { EventListener::onGuidClickCallback += {this, &MovedByNews::Hear}; }
  ~MovedByNews() override {
    EventListener::onGuidClickCallback -= {this, &MovedByNews::Hear};
    // These records are global, and cases here fill them, so they are emptied before the next
    // test, as is the server time that LookAtEvent sets.
    Datas<Countries>() = {};
    Datas<CountryFleets>() = {};
    ForgetServerTime();
  }
  void Hear(EventListener&) { ++mHeard; }
  // Counts only the clicks of this one touch, as the counter starts from zero each time. Whatever
  // button lies under the point is counted, not just the one the Place returned.
  int TouchedAt(glm::vec2 point) {
    mHeard = 0;
    PointerDown(0, point);
    PointerUp(0, point);
    return mHeard;
  }
  int mHeard = 0;
};
}

TEST_P(MovedByNews, AreMeantForWhatStoodThere) {
  const Weak<SceneObject> button = GetParam().open(*this);
  Pass(1);
  // The place is taken before the news, since afterwards the button may have moved, gone or come
  // to stand for something else.
  const glm::vec2 point = PlaceOnScreen(*button);
  GetParam().news(*this);
  // The first touch comes 0.2 seconds after the news and must do nothing; the second comes at 0.7
  // seconds and must count. The wait has to end between the two.
  Pass(0.2f);
  EXPECT_EQ(TouchedAt(point), 0);
  Pass(0.5f);
  EXPECT_EQ(TouchedAt(point), 1) << "he has seen what is there now";
}
TEST_P(MovedByNews, DontWaitWithoutNews) {
  const Weak<SceneObject> button = GetParam().open(*this);
  Pass(1);
  EXPECT_EQ(TouchedAt(PlaceOnScreen(*button)), 1);
}

// All sets bear the same name and ship, so only the ID tells them apart. Going from {1, 2} to {2}
// takes a set away while the one left looks just the same.
static void TellSets(MovedByNews& here, const List<std::uint32_t>& ids) {
  using namespace PROTO_WARSHIP;
  TSM_PROJECT_LIST sets;
  for (const std::uint32_t id : ids)
    sets.WeaponProjects.push_back(TWeaponProject{.StdWarshipID = kShield, .ProjectID = id, .ProjectName = "Raid"});
  here.Receive(SM_PROJECT_LIST, sets);
}
static Weak<SceneObject> DeleteSet(MovedByNews& here) {
  auto& screen = Open<ShipSaveProjectUILogic>(Datas<Warships>().GetWarship(kShield));
  here.Pass(0.5f);
  TellSets(here, {1, 2});
  return GetUIGameObject(*screen.GetGameObject(), "btnDelete");
}

static Weak<SceneObject> RefuseFriend(MovedByNews& here) {
  using namespace PROTO_SOCIAL_FRIEND;
  using PROTO_COMMON::TRoleInfo;
  auto& window = Open<NewFriendUILogic>();
  here.Pass(0.5f);
  Touch(window, "BtnAllServer");
  window.OpenPage(Friend_Apply);
  here.Pass(0.5f);
  // The applications carry only IDs; the names come with the message after it. TheFirstIsAFriend
  // reads those names, so both must have arrived.
  here.Receive(SCM_FRIEND_LIST_RECV_APPLY, {.RecvApplys = {TRelation{"ann", ERELATION_TYPE_RecvApply},
                                                           TRelation{"ben", ERELATION_TYPE_RecvApply}}});
  here.Receive(PROTO_COMMON::SM_QUERY_ROLE_INFO_BAT,
               {.roles = {TRoleInfo{.ID = "ann", .Name = "Ann"}, TRoleInfo{.ID = "ben", .Name = "Ben"}}});
  here.Pass(0.5f);
  return GetUIGameObject(CellOf(window, "FriendApplicationGrid", 0), "DeleteButton");
}
static void TheFirstIsAFriend(MovedByNews& here) {
  using namespace PROTO_SOCIAL_FRIEND;
  // Reads who stands first instead of presuming an order. Befriending the second applicant would
  // leave the touched row as it was, and the case would prove nothing.
  const char* first =
      TextsOf(*GetUI<NewFriendUILogic>().GetSubTopUI(), "FriendName").starts_with("Ann") ? "ann" : "ben";
  here.Receive(SCM_FRIEND_UPDATE_RELATION, {.RelationID = first, .RelationType = ERELATION_TYPE_Friend});
}

static Weak<SceneObject> SendMateAway(MovedByNews& here) {
  using namespace PROTO_CLIENT_TEAM;
  // The player is made captain of his own team, with two mates, so that one is left after Ann is
  // removed.
  const std::string self = Datas<Player>().RoleId();
  here.Receive(SM_TEAM_INFO, {.Captain_RoleId = self,
                              .Max_Team_Count = 3,
                              .MemberInfo = {TMemberInfo{.Position = 1, .RoleID = self, .RoleName = "me"},
                                             TMemberInfo{.Position = 2, .RoleID = "ann", .RoleName = "Ann"},
                                             TMemberInfo{.Position = 3, .RoleID = "ben", .RoleName = "Ben"}}});
  here.Pass(1);
  // The window is fetched, not opened: the team message and the second that follows must have
  // brought it up.
  return GetUIGameObject(CellOf(GetUI<TeamMainUILogic>(), "MembersGrid", 0), "KickButton");
}

static void TellOffers(MovedByNews& here, bool isTurned) {
  using namespace PROTO_MEMBER_RECRUIT;
  TSCM_MEMBER_RECRUIT_INFO offers = here.room.Kept(SCM_MEMBER_RECRUIT_INFO);
  std::uint32_t value = 10;   // whoever is nearly won comes first
  // Unturned, the values run 10, 9, 8 and so on, so the first offer leads; turned, they run 10,
  // 11, 12, so the last one does. The offers stay the same and only their order changes.
  for (auto& offer : offers.RecruitInfo) offer->RecruitValue = isTurned ? value++ : value--;
  here.Receive(SCM_MEMBER_RECRUIT_INFO, offers);
}
static Weak<SceneObject> Recruit(MovedByNews& here) {
  auto& page = Open<MemberRecruitUILogic>();
  here.Pass(0.5f);
  TellOffers(here, false);
  return GetUIGameObject(CellOf(page, "listGrdRecruit", 0), "btnRecruit");
}

static Weak<SceneObject> TellFleet(MovedByNews& here) {
  using PROTO_SOCIAL_SLG_COUNTRY::TFleetWait;
  SendSLGGetCountryList();
  SendSLGGetMyCountryRoleInfo();
  auto& page = Open<DazuZaVareCountryDetailsUILogic>(GetMetaData<StdSLGCountry>(1));
  here.Pass(1);
  here.TapCell(page, "ToggleGird", 2);
  // Written straight into the records, with no message to announce it, so the page has to be told
  // to reload. Both fleets wait for country 1, the one the page was opened for.
  Datas<CountryFleets>().FleetWaits = {TFleetWait{.CountryID = 1, .FleetID = "gulls"},
                                       TFleetWait{.CountryID = 1, .FleetID = "terns"}};
  page.ReloadDatas();
  return GetUIGameObject(CellOf(page, "ApplyGrid", 0), "ApplyButton");
}

// Each wish is sent as many seconds from now as its ID says, so a higher ID is a later wish.
// Adding 3 to {1, 2} puts it on top and pushes 2 down from the touched place.
static void TellWishes(MovedByNews& here, const List<std::uint32_t>& ids) {   // the last one first
  using namespace PROTO_SOCIAL_PRESENT;
  TSCM_PRESENT_LIST_BLAG_RECV wishes;
  for (const std::uint32_t id : ids)
    wishes.Presents.push_back(TPresent{.PtCltID = id,
                                       .Action_RoleID = "ann",
                                       .Action_Type = EActionType_BLAG,
                                       .Fromto_Type = EFromtoType_Recv,
                                       .Send_Time = std::uint32_t(CurServerTime()) + id,
                                       .PresentStdID = std::uint32_t(EveryRow<StdPresent>()[0]->id)});
  here.Receive(SCM_PRESENT_LIST_BLAG_RECV, wishes);
}
static Weak<SceneObject> GrantWish(MovedByNews& here) {
  using PROTO_COMMON::TRoleInfo;
  here.Receive(PROTO_COMMON::SM_QUERY_ROLE_INFO_BAT, {.roles = {TRoleInfo{.ID = "ann", .Name = "Ann"}}});
  auto& window = Open<NewFriendUILogic>();
  here.Pass(0.5f);
  window.OpenPage(Friend_AskItems);
  TellWishes(here, {1, 2});
  window.ReloadDatas();
  here.Pass(0.5f);
  return GetUIGameObject(CellOf(*window.GetSubTopUI(), "FriendsGrid", 0), "BtnGift");
}

static Weak<SceneObject> LookAtEvent(MovedByNews& here) {
  constexpr std::int64_t kNow = 1'800'000'000;
  here.room.time = [] { return kNow; };
  // The room and the client get the same fixed time before the login runs, so both agree on which
  // events are on.
  SetServerTime(kNow);
  standin::Happen(standin::EachLogin, here.room);
  auto& centre = Open<ActivityMainLogic>(ActivityPath{.activity = int(EventsInCentre()[0]->id)});
  here.Pass(1);
  return GetUIGameObject(*centre.GetGameObject(), "CloseButton");
}
static void TheEventEnds(MovedByNews&) {
  // A stop time of 1 lies far before the fixed 1'800'000'000, so the event is over as soon as the
  // centre reloads.
  EventsInCentre()[0]->ShowStopTime = 1;
  GetUI<ActivityMainLogic>().ReloadDatas();
}

// Eight places under two tests make sixteen cases. The last argument names each case after its
// Place; GoogleTest needs those names to be unique and free of spaces.
INSTANTIATE_TEST_SUITE_P(, MovedByNews,
                         testing::Values(Place{"SavedSet", DeleteSet, [](auto& here) { TellSets(here, {2}); }},
                                         Place{"Friend", RefuseFriend, TheFirstIsAFriend},
                                         Place{"Wish", GrantWish, [](auto& here) { TellWishes(here, {1, 2, 3}); }},
                                         Place{"WishesToldAnew", GrantWish,
                                               [](auto& here) {
                                                 // The list is empty for one frame before it is told
                                                 // again. The touch must still wait, though the new
                                                 // rows were filled in from nothing.
                                                 TellWishes(here, {});
                                                 here.Frame();
                                                 TellWishes(here, {1, 2, 3});
                                               }},
                                         Place{"Recruit", Recruit, [](auto& here) { TellOffers(here, true); }},
                                         Place{"Event", LookAtEvent, TheEventEnds},
                                         Place{"Mate", SendMateAway,
                                               [](auto& here) {
                                                 here.Receive(PROTO_CLIENT_TEAM::SM_REMOVE_MEMBER, {.RoleID = "ann"});
                                               }},
                                         Place{"Fleet", TellFleet,
                                               [](auto&) {
                                                 // Changes the records directly, as TellFleet did, so
                                                 // the reload is what brings the news to the page.
                                                 Datas<CountryFleets>().RemoveFleetWaitInfos("gulls");
                                                 GetUI<DazuZaVareCountryDetailsUILogic>().ReloadDatas();
                                               }}),
                         [](auto& test) { return std::string(test.param.name); });
