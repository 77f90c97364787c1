// Captains come into a fleet and leave it; all that it is to them comes and goes with it.
#include "tools/standin/servers/topics/guild/fleets.h"
#include "data/global/records.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_SOCIAL_IM.h"
#include "tables/StdFleetRedPack.h"
#include "tests/fixtures/captains_at_sea.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/world/spoken.h"
using namespace standin;
using namespace PROTO_CLIENT_FLEET;

namespace {
// Lets Ben join, leave, apply and be promoted in a fleet that Ann leads, and looks at what he is
// told and what the fleet's records say. TakeIn puts him in directly, while the requests go
// through the same checks as a player's, so tests choose the one or the other by whether entry
// itself is in question. Hear keeps only Ben's news and doesn't pass it on to the base fixture.
// InfoOf, MemberOf and Kept lead to live records, which the tests change to set up posts, places
// and levels.
struct FleetOfCaptains : CaptainsAtSea {
  void Hear(const std::string& role, Command command, const std::string& body) override {
    if (role != ben.role) return;
    if (command == SM_UPDATE_DRAW_ITEM) box = Decode<TSM_UPDATE_DRAW_ITEM>(body).draw_item;
    if (command == PROTO_SHOP::SM_SHOP_STATUS)
      if (const auto shop = Decode<PROTO_SHOP::TSM_SHOP_STATUS>(body); shop.ShowType == PROTO_SHOP::EShopShowType_Fleet)
        draws = shop.FreeBuyCount;
    if (command == PROTO_SOCIAL_IM::SCM_IM_TEAM_FLEET)
      talk = Decode<PROTO_SOCIAL_IM::TSCM_IM_TEAM_FLEET>(body).fleet_id.Get();
    // The packet that is to be filled by the fleet comes first in the list and the one for
    // purchases second. Both entries have to be there.
    if (command == SM_FLEET_REDPACKAGE_INFO) {
      const auto packages = Decode<TSM_FLEET_REDPACKAGE_INFO>(body).fleetRedPackageInfo;
      goal = packages[0]->RedPackageId;
      bought = packages[1]->process;
    }
  }
  // Members are built in the order they are declared, so Ann's room must stand before the fleet
  // that is found through her.
  Room ann = RoomOf("ann"), ben = RoomOf("ben"), fleet = FleetOf(ann);   // she leads it
  std::uint32_t box = 0, goal = 0, bought = 0, draws = 0;                // what he hears
  std::string talk;
};
}

TEST_F(FleetOfCaptains, WhoJoinsFindsAllOfItAndAFormerOneNothing) {
  TSM_FLEET_INFO& info = InfoOf(fleet);
  info.is_auto_handle_apply = true;
  info.join_vip_limit = 0;
  info.join_limit = 0;
  // Makes sure of at least one reservist. The limit then leaves one place if reservists don't
  // count: with 10 members, 2 of them reservists, it becomes 10 - 1 = 9, against 8 full members.
  // If they counted, the fleet would be over its limit.
  info.member.back()->job = EFleetJob_ready;
  info.max_member = std::uint32_t(info.member.size());
  for (const auto& member : info.member)
    if (member->job == EFleetJob_ready && member != info.member.back()) --info.max_member;
  Ask(ben, CM_APPLY_JOIN, {.fleetid = fleet.role});
  ASSERT_TRUE(IsInFleet(ben)) << "reservists take no place";
  EXPECT_GT(box, 0u) << "of the wheel";
  EXPECT_EQ(talk, fleet.role);
  TakePayment(ben, Format(R"({{"orderId": "{0}", "roleId": "{1}", "itemId": "diamonds_6", "amount": 600}})",
                          NewOrder(ben), ben.role));
  EXPECT_GE(bought, 60u) << "fills a red packet";
  const auto self = MemberOf(fleet, ben.role), leader = MemberOf(fleet, ann.role);
  auto& powers = fleet.Kept(SM_ALLOT_PERMISSION).permisoninfo;
  // He gets a power and the second-highest post, so that his requests against the captain fail for
  // her rank and not for want of any right.
  powers = {TAllotPermission{.powerID = std::uint32_t(Power::Quartermaster), .roleID = {self->role_id}}};
  self->job = EFleetJob_ViceCaptain;
  Ask(ben, CM_KICK, {.roleid = ann.role});
  Ask(ben, CM_APPOINT_JOB, {.roleid = ann.role, .job = EFleetJob_ready});
  EXPECT_EQ(leader->job, EFleetJob_Captain) << "nobody commands whom he doesn't outrank";
  EXPECT_TRUE(IsInFleet(ann));
  // Room for reservists, or the demotion could be refused for lack of it.
  InfoOf(fleet).max_member_ready = 100;
  Ask(ann, CM_APPOINT_JOB, {.roleid = ben.role, .job = EFleetJob_ready});
  EXPECT_TRUE(powers[0]->roleID.empty()) << "no power for a reservist";
  Ask(ann, CM_ASK_DISBAND);
  EXPECT_FALSE(IsInFleet(ben));
  EXPECT_EQ(talk, "");
}

TEST_F(FleetOfCaptains, APowerIsHeldByMembersWhosePostAllowsIt) {
  constexpr auto kRaids = std::uint32_t(Power::ExpeditionLeader);
  // Asks for the power and reads from the fleet's own record whether Ben has it, so a silent
  // refusal gives false too.
  const auto give = [&] {
    Ask(ann, CM_ALLOT_PERMISSION_UPDATE,
        {.permisoninfo = {TAllotPermission{.powerID = kRaids, .roleID = {ben.role}}}, .isadd = true});
    const auto power = FindBy(fleet.Kept(SM_ALLOT_PERMISSION).permisoninfo, &TAllotPermission::powerID, kRaids);
    return power && power->roleID.Contains(Text(ben.role));
  };
  EXPECT_FALSE(give()) << "he has left while her page was open";
  TakeIn(fleet, CardOf(ben));
  // Being a member isn't enough, as the post he starts with doesn't allow this power.
  EXPECT_FALSE(give());
  // Whoever holds the post is moved out of it first, so that a limit on its holders can't stop the
  // appointment.
  for (const auto& other : AllBy(InfoOf(fleet).member, &TMember::job, EFleetJob_zhanlie)) other->job = EFleetJob_Member;
  Ask(ann, CM_APPOINT_JOB, {.roleid = ben.role, .job = EFleetJob_zhanlie});
  ASSERT_EQ(MemberOf(fleet, ben.role)->job, EFleetJob_zhanlie);
  EXPECT_TRUE(give());
  Ask(ben, CM_QUIT_FLEET);
  TakeIn(fleet, CardOf(ben));
  // He comes back as a new member. A power left over from his first stay would show here.
  EXPECT_FALSE(HoldsPower(fleet, *MemberOf(fleet, ben.role), Power::ExpeditionLeader));
}

TEST_F(FleetOfCaptains, AReservistNeedsAPlaceToBecomeAMember) {
  TSM_FLEET_INFO& info = InfoOf(fleet);
  // With no reservists but Ben, the size of the list tells how many places are needed once he is
  // promoted.
  for (const auto& member : info.member)
    if (member->job == EFleetJob_ready) member->job = EFleetJob_Member;
  TakeIn(fleet, CardOf(ben));
  const auto self = MemberOf(fleet, ben.role);
  self->job = EFleetJob_ready;
  for (const bool hasPlace : {false, true}) {
    // The size includes Ben himself. With 10 on the list the limit is 9 at first, filled by the
    // nine others, so he stays what he is; then it is 10 and he moves up.
    info.max_member = std::uint32_t(info.member.size() - !hasPlace);
    Ask(ann, CM_APPOINT_JOB, {.roleid = ben.role, .job = EFleetJob_Member});
    EXPECT_EQ(self->job == EFleetJob_Member, hasPlace);
  }
}

TEST_F(FleetOfCaptains, OnlyWhoIsInvitedNeedsNobodysLeave) {
  TSM_FLEET_INFO& info = InfoOf(fleet);
  info.is_auto_handle_apply = false;
  info.join_limit = info.join_vip_limit = 0;
  // One free place, no limits and no leave given by itself: only the invitation can decide.
  info.max_member = std::uint32_t(info.member.size() + 1);
  // He leaves and returns several times within one test, so the wait before joining the same fleet
  // again is switched off.
  ben.Kept(SM_BASE_CONFIG).Same_Fleet_Join_Interval_Hour = 0;
  // Two pairs of requests that do the same by different messages, from the chat and from the
  // recruiting page. Each has to keep the same rules.
  const struct {
    std::function<void()> invite, accept;
  } ways[]{{[&] { Ask(ann, CM_ASK_CHAT_INVITER, {.InviterID = ben.role}); },
            [&] { Ask(ben, CM_ACCEPT_CHAT_INVITER, {.FleetID = fleet.role}); }},
           {[&] { Ask(ann, CM_FLEET_RECRUIT_MEMBER, {.RoleSID = {ben.role}}); },
            [&] { Ask(ben, CM_FLEET_RECRUIT_MEMBER_AGREE, {.Fleetid = fleet.role}); }}};
  for (const auto& way : ways) {
    // Accepting without an invitation is treated as an application, not as an error.
    way.accept();
    EXPECT_FALSE(IsInFleet(ben));
    EXPECT_TRUE(FindBy(fleet.Kept(SM_APPLY_INFO).applyInfo, &TApply::roleid, ben.role)) << "he applies";
    way.invite();
    // Joining in any way uses up the open invitation, so after the expulsion the old one must not
    // let him in.
    TakeIn(fleet, CardOf(ben));   // by another way
    Ask(ann, CM_KICK, {.roleid = ben.role});
    way.accept();
    EXPECT_FALSE(IsInFleet(ben)) << "he has been in since";
    way.invite();
    way.accept();
    EXPECT_TRUE(IsInFleet(ben));
    Ask(ann, CM_KICK, {.roleid = ben.role});
    way.accept();
    EXPECT_FALSE(IsInFleet(ben)) << "the old invitation is used up";
    // The second way has to produce its own application, and one left from the first would hide
    // that it didn't.
    fleet.Kept(SM_APPLY_INFO) = {};
  }
}

TEST_F(FleetOfCaptains, WhoeverAppliedBeforeTheServersEndedCanApplyAgain) {
  const TCM_APPLY_JOIN fleet{.fleetid = "sea-4"};
  // Delayed calls are thrown away while he applies, as if the servers had ended before the fleet's
  // answer. The former function is kept and put back before he tries again.
  const auto after = std::exchange(world.common.after, [](float, const std::function<void()>&) {});
  Room before = RoomOf("ben");
  Ask(before, CM_APPLY_JOIN, fleet);
  world.common.after = after;
  // A new room for the same captain, as after a restart. The application kept from before must not
  // block a second one.
  Room now = RoomOf("ben");
  Ask(now, CM_APPLY_JOIN, fleet);
  Pass(5);
  EXPECT_TRUE(IsInFleet(now));
}

TEST_F(FleetOfCaptains, AMemberIsCalledByHisNewName) {
  TakeIn(fleet, CardOf(ben));
  Ask(ben, PROTO_ROLE::CM_CHANGE_ROLENAME, {.RoleName = "Benno"});
  // The new name reaches the fleet's list with the work done each second, not with the request
  // itself.
  Happen(EachSecond, ben);
  EXPECT_EQ(MemberOf(fleet, ben.role)->name, "Benno");
}

TEST_F(FleetOfCaptains, EachLayerOfTheBeastPaysThoughSheOpensNoBox) {
  using namespace PROTO_FLEET_BOSS;
  Ask(ann, CM_BOSS_INFO);
  auto& beast = fleet.Kept(SM_BOSS_UPDATE_HP);
  // She is listed among those who fought, which entitles her to a share.
  fleet.Kept(SM_BOSS_PERSONAL_INFO).info.push_back(TPERSONAINFO{.roleid = ann.role});
  auto& letters = ann.Kept(PROTO_EMAIL::SM_LIST).Emails;
  letters.clear();
  ann.Kept(SM_BOSS_AWARD_INFO) = {.awardidpre = 10010, .awardlayer = 10, .award = 1};   // it waits
  // Leaves one point of strength each minute until the others' blows take the layer. The loop ends
  // only when the layer changes, and the number at its start is a copy.
  for (const std::uint32_t layer = beast.layer; beast.layer == layer;) {
    beast.hp = 1;
    world.MoveClock("1 minutes");   // others fight
  }
  // The prize goes out as a letter because a box already waits for her. The letters were cleared,
  // so this one is new.
  const auto box = FindBy(letters, &PROTO_EMAIL::TEmail::Template, 67);
  ASSERT_TRUE(box);
  EXPECT_FALSE(box->items.empty());
}

TEST_F(FleetOfCaptains, EachMorningBringsNewDraws) {
  TakeIn(fleet, CardOf(ben));
  while (DrawForFleet(ben, 10)) continue;
  EXPECT_EQ(FleetDrawsLeft(ben), 0u);
  // Set to zero, so that the 5 can only come from a message sent when the day changes.
  draws = 0;
  world.MoveClock("tomorrow");
  EXPECT_EQ(draws, 5u) << "he hears of them at once";
}

TEST_F(FleetOfCaptains, AMateHearsWhatTheWheelHoldsNow) {
  TakeIn(fleet, CardOf(ben));
  const std::uint32_t before = box;
  // The wheel belongs to the whole fleet: Ann's three turns of ten draws alter what Ben was last
  // told.
  for (int draw = 0; draw < 3; ++draw) DrawForFleet(ann, 10);
  EXPECT_NE(box, before);
}

TEST_F(FleetOfCaptains, WhoChangesFleetsHasTheGoalsOfTheNewOne) {
  TSM_FLEET_INFO& info = InfoOf(fleet);
  info.level = 3;
  TakeIn(fleet, CardOf(ben));
  // A goal is known by its packet, and the table says for which fleet level that packet is meant.
  const auto levelOf = [](std::uint32_t package) { return GetMetaData<StdFleetRedPack>(int(package))->FleetLevel; };
  EXPECT_EQ(levelOf(goal), 3);
  Ask(ben, CM_QUIT_FLEET);
  const TSM_FLEET_INFO young{.name = "Young", .level = 1};
  TakeIn(NewFleet(ben, "fleet-young", young), CardOf(ben));
  EXPECT_EQ(levelOf(goal), 1);
}

TEST_F(FleetOfCaptains, TheComputersFleetsSpeakTheLanguageOfWhoAsks) {
  // Takes text as English if it isn't empty and all its bytes are plain ASCII. Bytes of other
  // scripts in UTF-8 are negative where char is signed.
  const auto isEnglish = [](const Text& text) {
    return !text.Get().empty() && std::ranges::all_of(text.Get(), [](char c) { return c > 0; });
  };
  // The flag is global and stands only for this request. The new fleet's texts are made in its
  // language, which is why they are still English afterwards.
  gAsksInEnglish = true;
  Ask(ben, CM_APPLY_JOIN, {.fleetid = "sea-13"});   // takes everybody
  gAsksInEnglish = false;
  ASSERT_TRUE(IsInFleet(ben));
  Room his = FleetOf(ben);
  const TSM_FLEET_INFO& info = InfoOf(his);
  EXPECT_TRUE(isEnglish(info.name) && isEnglish(info.notice) && isEnglish(info.manifesto)) << info.name.Get();
  EXPECT_TRUE(isEnglish(info.member[0]->name)) << info.member[0]->name.Get();
}

TEST_F(FleetOfCaptains, NamesThatWereKeptAreReadInEachOnesLanguage) {
  TSM_FLEET_INFO info{.name = "铁锚舵手舰队"};   // of an earlier version
  info.member = {TMember{.name = "晨曦舰长"}, TMember{.name = "老船长"}, TMember{.name = "晨曦的风"}};
  Captain reader = world.Of(ben.role);
  // Sends the record through the same translation as a real message and decodes the result, while
  // info itself stays as it was.
  const auto told = [&](bool english) {
    reader.readsEnglish = english;
    return Decode<TSM_FLEET_INFO>(world.ToldTo(reader, SM_FLEET_INFO, Encode(info)));
  };
  EXPECT_EQ(told(true).name, "Iron Helms");
  EXPECT_EQ(told(true).member[0]->name, "Captain Dawn");
  EXPECT_EQ(told(true).member[1]->name, "Old Skipper");
  // Only whole names are translated. This one merely begins like a known name, so it stays.
  EXPECT_EQ(told(true).member[2]->name, "晨曦的风");
  // For a reader of the other language the message must come through byte for byte.
  EXPECT_EQ(Encode(told(false)), Encode(info));
  ben.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->Name = "老船长";
  EXPECT_EQ(told(true).member[1]->name, "老船长") << "he chose it himself";
}

TEST_F(FleetOfCaptains, CaptainsAndFleetsAreFoundByTheNamesThatEachOneReads) {
  int captains = 0, whispers = 0, fleets = 0;
  // Counts the answers Ben receives, each comparison adding 0 or 1. An empty search result is an
  // answer too, so fleets are counted only if something was found.
  world.OfAccount("ben").send = [&](Command command, const std::string& body) {
    captains += command == PROTO_FRIEND::SM_FRIEND_FIND_ADD;
    whispers += command == PROTO_CHAT::SM_CHAT;
    if (command == SM_FIND_FLEET_RESULT) fleets += !Decode<TSM_FIND_FLEET_RESULT>(body).find_result.empty();
  };
  Room reader = RoomOf("ben");
  for (const char* name : {"晨曦舰长", "Captain Dawn"}) {
    Ask(reader, PROTO_FRIEND::CM_FRIEND_FIND, {.role_name = name});
    Ask(reader, PROTO_CHAT::CM_CHAT_PRIVATE_NAME, {.RoleName = name, .Text = "Ahoy"});
  }
  for (const char* name : {"破晓", "Daybreak"}) Ask(reader, CM_FIND_FLEET, {.name = name});
  // Each captain and fleet is looked for under both names, so two means that neither of them
  // failed.
  EXPECT_EQ(captains, 2);
  EXPECT_EQ(whispers, 2);
  EXPECT_EQ(fleets, 2);
}
