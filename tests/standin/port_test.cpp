// The home port: good spirits, what research promised, and what is written down.
#include <gtest/gtest.h>

#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_NAVALPORTMESSAGE.h"
#include "messages/PROTO_NAVALPORTROLE.h"
#include "messages/PROTO_NAVALPORTSKIN.h"
#include "messages/PROTO_NAVALPORT_OCEANCENTRE.h"
#include "messages/PROTO_NAVALPORT_SHIPYARD.h"
#include "messages/PROTO_NP_MILITARY_ACADEMY.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdMemberProp.h"
#include "tools/standin/servers/topics/port/port.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;
using namespace PROTO_NAVALPORTBUILDING;
using PROTO_NAVALPORTMESSAGE::SM_NP_MESSAGE_LIST;

namespace {
// Three buildings, then two kinds of effect; PortEffect takes the kind first and the building
// after it.
constexpr std::uint32_t kShipyard = 1003, kCommerce = 1004, kSupplies = 1005, kOutput = 105, kExtraYield = 112;

// Two captains in one world, so that one can visit the other. Ask hands a request straight to its
// handler, and what ben is sent lands in told.
struct PortLife : testing::Test {
  static void SetUpTestSuite() { OpenMetaData(); }
  PortLife() {
    for (const char* login : {"ann", "ben"}) {
      world.Meet(world.OfAccount(login));
      world.Enter(world.OfAccount(login));
    }
    // Set after both have entered, so told doesn't hold what came on entering. It keeps the last
    // body of each command: ask again before reading a state that has changed.
    world.OfAccount("ben").send = [this](Command command, const std::string& body) { told[command] = body; };
  }
  // The type of the body follows from the command alone, as type_identity_t takes the second
  // parameter out of the deduction; that is why callers can write bare braces.
  template <class Body>
  static void Ask(Room& room, ToServer<Body> command, const std::type_identity_t<Body>& body) {
    (*FindAnswer(command))(room, Encode(body));
  }
  static std::uint32_t News(Room& room) { return room.Kept(SM_NP_MESSAGE_LIST).mes.back()->messageid; }

  const Scenario scenario = ReadScenario(SCENARIOS "/player.txt");
  // The world takes the scenario and the rooms come from the world, so these members have to stand
  // in this order.
  World world{scenario};
  Room ann = world.RoomOf(world.OfAccount("ann")), ben = world.RoomOf(world.OfAccount("ben"));
  std::map<Command, std::string> told;   // to ben
};
}

TEST_F(PortLife, ALikeLiftsTheSpiritsForADay) {
  using namespace PROTO_NAVALPORTROLE;
  constexpr std::uint32_t kHarbourOfFriends = 8;
  const std::uint32_t before = PortEffect(ann, kOutput, kCommerce);
  Ask(ben, CM_NP_WORK_LIKES, {.roleid = ann.role, .workid = PortWorks(ann)[0]->workid});
  EXPECT_EQ(PortEffect(ann, kOutput, kCommerce), before + 500);
  EXPECT_EQ(News(ann), std::uint32_t(PortNews::SpiritOfVisit));
  Ask(ben, CM_NP_NAVALPORT_SEE, {.roleid = ann.role});
  Ask(ben, CM_NP_REQUEST_FRIENDSURVEY, {.friendid = ann.role});
  // Decoded from the answer to a visit made after the like, so it is what a visitor sees, not what
  // ann's room keeps.
  const auto seen = Decode<TSM_NP_NAVALPORT_INFO>(told[SM_NP_NAVALPORT_INFO]).buffs;
  ASSERT_FALSE(seen.empty());
  EXPECT_EQ(seen.back()->buffid, kHarbourOfFriends);
  EXPECT_GT(seen.back()->duetime, ann.time());
  List<std::uint32_t> shown;
  for (const auto& buff : seen) shown.push_back(buff->buffid);
  auto survey = Decode<TSM_NP_REQUEST_FRIENDSURVEY>(told[SM_NP_REQUEST_FRIENDSURVEY]);
  // Lists are compared in order, so the survey has to name the same buffs in the same sequence as
  // the visit.
  EXPECT_EQ(survey.buffs, shown);
  EXPECT_TRUE(survey.canlike) << "there is another work";
  // Goes through the first work again, too, which he has liked already; afterwards none is left to
  // like.
  for (const auto& work : PortWorks(ann)) Ask(ben, CM_NP_WORK_LIKES, {.roleid = ann.role, .workid = work->workid});
  Ask(ben, CM_NP_REQUEST_FRIENDSURVEY, {.friendid = ann.role});
  survey = Decode<TSM_NP_REQUEST_FRIENDSURVEY>(told[SM_NP_REQUEST_FRIENDSURVEY]);
  EXPECT_FALSE(survey.canlike);
}

// The choice of another one was open while the hours passed.
TEST_F(PortLife, AShipThatIsLentInPlaceOfAnotherLeavesHerThanks) {
  using namespace PROTO_NAVALPORT_OCEANCENTRE;
  const auto thanks = std::uint32_t(GetMetaData<StdGlobalVariables>(37)->type_int);
  const auto& ships = ann.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships;
  auto& lent = ann.Kept(SM_SUPPROT_INFO).support;
  // Lent for a day: 86400 seconds before the room's present time.
  lent = {TSUPPORT{.index = 1, .shipid = ships[0]->StdWarshipID, .settime = std::uint32_t(ann.time()) - 86400}};
  const std::uint32_t before = HeldOf(ann, thanks);
  PortWorks(ann).clear();
  constexpr std::uint32_t kLentShips = 111;
  ann.Kept(SM_NP_EFFECT_LIST).effacts = {NPEffectData{.effecttype = kLentShips, .effectvalue = 1}};
  // The same index as above, so the second ship takes the place of the first one without her being
  // called back before.
  Ask(ann, CM_SET_SUPPORT, {.index = 1, .shipid = ships[1]->StdWarshipID});
  // Had the change been refused, the count of thanks below would say nothing about it.
  ASSERT_EQ(lent[0]->shipid, ships[1]->StdWarshipID);
  EXPECT_EQ(HeldOf(ann, thanks), before + 1);
}

TEST_F(PortLife, AFriendsWorksGoOnWhileOneLooksAndLikes) {
  using namespace PROTO_NAVALPORTROLE;
  const Text host = ann.Kept(PROTO_FRIEND::SM_FRIEND_LIST).friends[0]->role_id;
  // Looks anew at each call, since the point is whether a second look changes the works.
  const auto works = [&] {
    Ask(ben, CM_NP_NAVALPORT_SEE, {.roleid = host});
    return Decode<TSM_NP_NAVALPORT_INFO>(told[SM_NP_NAVALPORT_INFO]).works;
  };
  world.MoveClock("tomorrow");
  const auto before = works();
  ASSERT_FALSE(before.empty());
  Ask(ben, CM_NP_WORK_LIKES, {.roleid = host, .workid = before[0]->workid});
  // The new time is worked out once, as the lambda is made, from the old clock; calling ben.time()
  // inside the body would make it call itself.
  ben.time = [now = ben.time() + 60] { return now; };
  // Works that were made up afresh at each look would be due at another time, now that a minute
  // has gone by.
  EXPECT_EQ(works()[0]->duetime, before[0]->duetime);
}

TEST_F(PortLife, FriendsWhomNobodyPlaysComeByThemselves) {
  const auto& likes = ann.Kept(SM_NP_MESSAGE_LIST).mes_like;
  const std::size_t before = likes.size();
  // A pass without a new day brings nobody, so the one like more below comes from the change of
  // day.
  world.Pass();
  EXPECT_EQ(likes.size(), before);
  world.MoveClock("tomorrow");
  ASSERT_EQ(likes.size(), before + 1);
  EXPECT_FALSE(IsPlayed(ann, likes.back()->roleid));
  // Needs a like that was there before: with the new one alone, front and back would be the same
  // and the comparison would fail.
  EXPECT_GT(likes.back()->messagetime, likes.front()->messagetime);
}

TEST_F(PortLife, ASpiritIsGoodForTheBuildingThatItNames) {
  constexpr std::uint32_t kSpringTide = 2;   // a fifth more gold
  const std::uint32_t gold = PortEffect(ann, kOutput, kCommerce), stuff = PortEffect(ann, kOutput, kSupplies);
  ann.Kept(SM_NP_REWARDBUFF_LIST)
      .buffs.push_back(NPRewardBuffData{.buffid = kSpringTide, .duetime = std::uint32_t(ann.time()) + 60});
  // The buff was written straight into the record, so the effects have to be worked out again
  // before they are read.
  TellEffects(ann);
  // Effects are counted in ten-thousandths: 2000 is the fifth that the buff promises.
  EXPECT_EQ(PortEffect(ann, kOutput, kCommerce), gold + 2000);
  EXPECT_EQ(PortEffect(ann, kOutput, kSupplies), stuff);
  // A friend's visit would leave a good spirit of its own, and the last check wants the plain
  // figure back once the 60 seconds of the buff are over.
  ann.Kept(PROTO_FRIEND::SM_FRIEND_LIST).friends.clear();   // nobody comes by
  world.MoveClock("tomorrow");
  EXPECT_EQ(PortEffect(ann, kOutput, kCommerce), gold);
}

TEST_F(PortLife, HarvestsBringTheExtrasThatResearchPromised) {
  namespace Yard = PROTO_NAVALPORT_SHIPYARD;
  // 10'000 ten-thousandths make one whole piece more for each one, and effectrange ties this to
  // the shipyard.
  ben.Kept(SM_NP_EFFECT_LIST).effacts = {
      NPEffectData{.effecttype = kExtraYield, .effectrange = kShipyard, .effectvalue = 10'000}};
  const auto work = FindBy(PortWorks(ben), &PortWork::buildingid, kShipyard);
  ASSERT_TRUE(work);
  // Taken before the harvest, which may change the work or remove it.
  const std::uint32_t count = work->producenum;
  work->status = WorkStatus_finish;
  Ask(ben, Yard::CM_GET_ITEM, {.workid = work->workid, .id = work->produceid});
  const auto harvest = Decode<Yard::TSM_GET_ITEM>(told[Yard::SM_GET_ITEM]);
  ASSERT_EQ(harvest.items_ex.size(), 1u);
  EXPECT_EQ(harvest.items_ex[0]->item_num, count) << "one more for each piece";
  const auto& news = ben.Kept(SM_NP_MESSAGE_LIST).mes;
  // Looked for in the whole list, as it needn't be the latest news.
  EXPECT_TRUE(FindBy(news, &PROTO_NAVALPORTMESSAGE::NPMessageData::messageid, int(PortNews::MadeMore)));
}

TEST_F(PortLife, WhoHasComeIsNotSentAwayByALateCancel) {   // "Stop looking?" was open
  using namespace PROTO_NP_MILITARY_ACADEMY;
  // Already finished when the cancel arrives, so the cancel must leave it in the list.
  PortWorks(ann).push_back(PortWork{.workid = "found", .buildingid = 1006, .status = WorkStatus_finish});
  Ask(ann, CM_CANCEL_RECRUIT, {.WorkId = "found"});
  EXPECT_TRUE(FindBy(PortWorks(ann), &PortWork::workid, "found"));
}

TEST_F(PortLife, ResearchBringsTopCrew) {
  using namespace PROTO_NP_MILITARY_ACADEMY;
  constexpr std::uint32_t kLuck = 106, kGunners = 101;
  // The whole of ten thousand, so that no draw may fall short.
  ann.Kept(SM_NP_EFFECT_LIST).effacts = {NPEffectData{.effecttype = kLuck, .effectvalue = 10'000}};
  // A single good draw could be mere chance; twenty in a row say more.
  for (int i = 0; i < 20; ++i) {
    PortWorks(ann).push_back(PortWork{.workid = "found",
                                      .buildingid = 1006,
                                      .worktype = WorkType_03,
                                      .status = WorkStatus_finish,
                                      .produceid = kGunners});
    Ask(ann, CM_GET_RECRUIT_MEMBER, {.WorkId = "found"});
    const auto& member = ann.Kept(PROTO_MEMBER::SM_MEMBER_LIST).members.back();
    ASSERT_GE(GetMetaData<StdMemberProp>(int(member->std_id))->memberstar, 4);
  }
}

TEST_F(PortLife, TheSkillMedalHelpsCrewsToLearn) {
  using namespace PROTO_NP_MILITARY_ACADEMY;
  using namespace PROTO_DIAMOND;
  const auto training = [&] { return ann.Kept(SM_UPDATE_RECRUIT_INFO).TrainMemberExtraPer; };
  const std::uint32_t before = training();
  FindBy(ann.Kept(SM_CARD_LIST).Cards, &TCard::Id, ECardId_NewPlayer)->Remain = 1;
  // The card was changed behind the academy's back, so it has to reckon again before its figure is
  // read.
  TellAcademy(ann);
  EXPECT_EQ(training(), before + 2000);
}

TEST_F(PortLife, HighCommandersHelpEverybodyToLearn) {
  using namespace PROTO_NP_MILITARY_ACADEMY;
  using namespace PROTO_MEMBER;
  constexpr std::uint32_t kHelps = 300;   // ten-thousandths, by one of five stars
  world.OfAccount("ann").send = [](Command, const std::string&) {};
  // The record in ann's room, which hides the fixture's map of the same name. Being a reference,
  // it shows each later change.
  const auto& told = ann.Kept(SM_UPDATE_RECRUIT_INFO);
  auto& members = ann.Kept(SM_MEMBER_LIST).members;
  // Commanders that the scenario brings would already be in the two sums that serve as the start.
  std::erase_if(members, [](auto& one) { return one->member_type == 10; });
  TellAcademy(ann);
  const std::uint32_t crews = told.TrainMemberExtraPer, commanders = told.TrainCommanderExtraPer;
  // One level short: at 14 the first tick must change nothing, at 15 the second one must add 300
  // to both sums. Nobody calls TellAcademy in between, so the tick itself has to notice the new
  // level.
  members.push_back(
      TMemberProp{.std_id = 101, .obj_id = "a", .member_type = 10, .ship_type = 7, .level = 14, .stage = 3});
  Happen(EachSecond, ann);
  EXPECT_EQ(told.TrainMemberExtraPer, crews) << "not yet";
  ++members.back()->level;
  Happen(EachSecond, ann);
  EXPECT_EQ(told.TrainMemberExtraPer, crews + kHelps);
  EXPECT_EQ(told.TrainCommanderExtraPer, commanders + kHelps);
}

TEST_F(PortLife, VisitorsSeeWhatIsBuiltThere) {
  using namespace PROTO_NAVALPORTROLE;
  const auto open = [&](const Text& host) {
    Ask(ben, CM_NP_NAVALPORT_SEE, {.roleid = host});
    const auto seen = Decode<TSM_NP_NAVALPORT_INFO>(told[SM_NP_NAVALPORT_INFO]).buildings;
    return std::ranges::count_if(seen, [](auto& one) { return one->unlockstatus && one->buildinglevel; });
  };
  // Both fields become 1 for building 1001 and 0 for the others. As ben's own port is cut down as
  // well, the sixteen buildings at the friend's can't be his own.
  for (Room* room : {&ann, &ben})
    for (const auto& building : room->Kept(SM_NP_BUILDING_INFO).buildings)
      building->unlockstatus = building->buildinglevel = building->buildingid == 1001;
  EXPECT_EQ(open(ann.role), 1);
  EXPECT_EQ(open(ann.Kept(PROTO_FRIEND::SM_FRIEND_LIST).friends[0]->role_id), 16) << "nobody plays him";
}

TEST_F(PortLife, ALookThatEndsTakesNoOtherOneWithIt) {
  using namespace PROTO_NAVALPORTSKIN;
  constexpr std::uint32_t kLanterns = 10021, kSnow = 10022, kEnds = 1;
  // The lanterns ended at second 1, long ago; the snow has no end set.
  ann.Kept(SM_NP_SKINLIST).skins = {NPSkin{.skinid = kLanterns, .duetime = kEnds}, NPSkin{.skinid = kSnow}};
  const auto arsenal = FindBy(ann.Kept(SM_NP_BUILDING_INFO).buildings, &NPBuildingData::buildingid, 1002);
  arsenal->skin = kSnow;
  world.Pass();
  EXPECT_EQ(ann.Kept(SM_NP_SKINLIST).skins.size(), 1u);
  // The building wears the look that stays, so clearing away the other one must not undress it.
  EXPECT_EQ(arsenal->skin, kSnow);
}
