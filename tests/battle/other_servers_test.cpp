// Battles of other servers: what their ships can do, each notice and what its player sees then; and the battle in which
// players, ships and aircraft are numbered apart (tests/fixtures/numbered_apart.h): each message reaches the right one.
#include "battle/control/fight_flags.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/skills/BufferEffectManager.h"
#include "battle/skills/SkillManager.h"
#include "battle/surroundings/GrassAreas.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "engine/world/light_ring.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "messages/PROTO_CLIENT_ARENA_RANDOM_TASK.h"
#include "tables/StdRoleTitle.h"
#include "tests/fixtures/battle_screen.h"
#include "tests/fixtures/carrier_at_sea.h"
#include "tests/fixtures/numbered_apart.h"
using namespace PROTO_ARENA_SKILL;
using namespace PROTO_CLIENT_ARENA_RANDOM_TASK;
using Place = PROTO_ARENA_LOGIC::Coordinate3D;
using SkillPlace = PROTO_ARENA_SKILL::Coordinate3D;

namespace {
// All of these are skill ids except kTitle, which is the key of a StdRoleTitle row.
constexpr std::uint32_t kCharges = 20207, kBuoy = 70010, kCover = 70042, kStrike = 20105, kPulseMode = 70030,
                        kPulse = 70031, kTitle = 8;
// Charges and the buoy are laid here. The messages carry the place as px and pz in the same units,
// which lets Rings compare it directly with positions in the scene.
constexpr glm::vec3 kBelow{10, 0, 40};

// A battle with its screen, in which a case sends messages through the helpers and then asks what
// is shown. The helpers use fixed numbers: unit 1 is the player's ship, unit 2 the enemy, unit 77
// the field.
struct OnOtherSeas : Screened {
  OnOtherSeas() {
    // Sixty ahead puts the enemy in view, where her name, title and times are drawn. The time that
    // passes next lets the screen catch up before a case begins.
    Ship(2)->SetPosition({0, 0, 60});
    Pass(0.2f);
  }
  // Gives a unit a skill at rank and level 1 with the highest count an unsigned number holds, so
  // that uses don't run out. Time passes afterwards, so a message about the skill comes when it is
  // already in place.
  void Learn(std::uint32_t unit, std::uint32_t skill) {
    Receive(TSM_CREATE_SKILL{
        .UnitIndex = unit,
        .skill_info = PROTO_ARENA_LOGIC::TSkillInfo{
            .StdSkillID = skill, .StdSkillRank = 1, .StdSkillLevel = 1, .std_cd = 100, .count_left = ~0u}});
    Pass(0.3f);
  }
  // Lays the field around x 50. A range of 1000 must reach less than 40 units, for the cases with
  // a drift want x 50 free once the centre is at x 90. Calling it twice tells of the same field
  // again, since the unit number stays 77.
  void LayField(std::uint32_t skill = 5) {
    Receive(TSM_INIT_GRASS{.unitindex = 77, .range = 1000, .position_x = 50, .skillparam = skill});
  }
  // The skill is learnt first because the effect names it by ship and skill id.
  void LayCharges() {
    Learn(1, kCharges);
    Receive(TSM_SKILL_DEPTHCHARGE_EFFECT{.AttackPos = SkillPlace{.px = kBelow.x, .pz = kBelow.z},
                                         .ShipIndex = 1,
                                         .skill_stdid = kCharges,
                                         .Radii = 2000});
  }
  // Asks which zone covers a point on the x axis. The unit is compared as well, so another zone at
  // that place doesn't count.
  static bool IsField(float x) { return GrassAreas::Here().ZoneAt({x, 0, 0}).unit == 77; }
  // The whole text of a label has to match; for a part of a text there is Has.
  bool ReadsOverShips(const std::string& text) {
    return std::ranges::any_of(Node("LocalHUD").GetBelow<Label>(), [&](auto& label) { return label->text == text; });
  }
  // Counts the light rings whose centre is less than 1 unit from the place. Looking for an exact
  // number also catches a ring that is drawn twice.
  static int Rings(glm::vec3 place) {
    return int(std::ranges::count_if(Scene().Top().GetBelow<LightRing>(), [&](auto& ring) {
      return glm::distance(ring->Object().WorldPosition(), place) < 1;
    }));
  }
};
using Sea = OnOtherSeas;
bool Has(const std::string& text, const char* part) { return text.find(part) != text.npos; }
}

// A row of the table is a whole test: say sends the messages, after is the time the screen gets,
// isSeen looks at the result. To cover another notice, add a row.
TEST(OtherServers, ThePlayerSeesWhatTheySay) {
  const struct {
    const char* what;
    // Plain function pointers, so the lambdas below can't capture anything and get the battle as
    // their argument.
    void (*say)(Sea&);
    float after;   // seconds
    bool (*isSeen)(Sea&);
  } cases[] = {
      {"a title told anew, on its whole plate",
       [](Sea& sea) { sea.Receive(TSM_UPDATE_SHOW_TITLE{.Index = 2, .ShowTitle = kTitle}); }, 0.3f,
       [](Sea& sea) {
         const auto row = GetMetaData<StdRoleTitle>(kTitle);
         // A set, so a picture used by several textures counts once; the plate needs three
         // different ones.
         std::set<std::string> pieces;
         for (auto& piece : sea.Node("LocalHUD").GetBelow<Texture>())
           if (Has(piece->path, "UserTitle/")) pieces.insert(piece->path);
         return sea.ReadsOverShips(row->name) && pieces.size() == 3;
       }},
      {"an energy shield",
       [](Sea& sea) {
         // The label may hold more than the number, so it is searched for 300; the armour's label
         // below must be exactly 700.
         sea.Receive(TSM_SKILL_ENERGY_SHIELD_INFO{.unitindex = 1, .cur_shield = 300, .max_shield = 400});
       },
       0.3f, [](Sea& sea) { return sea.Node("ShieldHP").IsActive() && Has(sea.Text("ShieldLabel"), "300"); }},
      {"armour above it",
       [](Sea& sea) { sea.Receive(TSM_UPDATE_DOMEARMOR_INFO{.unitindex = 1, .armor_max = 900, .armor_value = 700}); },
       0.3f, [](Sea& sea) { return sea.Node("ArmorHP").IsActive() && sea.Text("ArmorLabel") == "700"; }},
      {"arms that hold her",
       [](Sea& sea) {
         // What holds her is read on the label of the energy shield: 600 are left of 900 after a
         // blow of 300.
         sea.Receive(TSM_UPDATE_IMPRISON_INFO{
             .unitindex = 1, .shield_max = 900, .shield_value = 600, .DecValue = 300, .Sourceindex = 2});
       },
       0.3f, [](Sea& sea) { return Has(sea.Text("ShieldLabel"), "600"); }},
      {"how long a ghost has left",
       [](Sea& sea) {
         // The flag makes her a ghost before the time is told.
         sea.Receive(TSM_PROP_CHANGE{.UnitIndex = 2, .flags = {TFightFlag{.id = kGhost, .value = true}}});
         // The time is in milliseconds: 5070 less the second that passes before the look leaves
         // 4.07 s, which reads 4.1s.
         sea.Receive(TSM_SKILL_GHOST_SHIP_INFO{.unitindex = 2, .super_time_max = 9000, .super_time_value = 5070});
       },
       1, [](Sea& sea) { return sea.ReadsOverShips("4.1s"); }},
      {"where his pulses would strike",
       [](Sea& sea) {
         sea.Learn(1, kPulseMode);
         sea.Learn(1, kPulse);
         // State 1 switches the mode on. The circle is looked for on the player's own ship, so
         // both skills are learnt by unit 1.
         sea.Receive(TSM_SKILL_EMP_INFO{
             .skill_stdid = kPulseMode, .skill_state = 1, .unitindex = 1, .shell_count = 3, .radii = 1500});
       },
       0.3f, [](Sea& sea) { return sea.Own().GetHeadFollow().IsTargetCircleVisible(); }},
      {"a pulse on its way",
       [](Sea& sea) {
         sea.Learn(1, kPulse);
         // From the origin to z 80 at speed 40 the flight takes 2 s, so after 1 s the pulse should
         // be near z 40.
         sea.Receive(TSM_SKILL_EMP_ATTACK{
             .UnitIndex = 1,
             .Shells =
                 PROTO_ARENA_SKILL::ShellInfo{
                     .UID = 9001, .StartPosition = SkillPlace{}, .AttackPosition = SkillPlace{.pz = 80}},
             .Speed = 40});
       },
       1,
       [](Sea&) {
         bool isHalfWay = false;
         BulletManager::ForEach([&](BulletBase& pulse) {
           // A height above 1 shows that the pulse flies over the water, and 10 units either way
           // allow for a quarter of a second at speed 40. One pulse that fits is enough, whatever
           // else is in the air.
           const glm::vec3 place = pulse.GetGameObject()->position;
           isHalfWay |= place.y > 1 && std::abs(place.z - 40) < 10;
         });
         return isHalfWay;
       }},
      {"a second life",
       [](Sea& sea) {
         // She has to be sunk first: the panel with the time to her return belongs to a player
         // whose ship is lost.
         sea.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
         sea.Receive(TSM_SKILL_REVIVE_SELF_INFO{.unitindex = 1, .revive_time = 8000});
       },
       1, [](Sea& sea) { return sea.Node("SkillRevive").IsActiveInHierarchy(); }},
      {"a field that grows",
       [](Sea& sea) {
         sea.LayField();
         // The look is at x 15, 35 units from the centre at x 50, so the grown field must reach at
         // least that far.
         sea.Receive(TSM_CHANGE_GRASS{77, 1000, 4000, 500});
       },
       1, [](Sea& sea) { return sea.IsField(15); }},
      {"a field that drifts",
       [](Sea& sea) {
         sea.LayField();
         // The drift ends at x 90 before the look at 1.5 s. The old place is checked too, since a
         // field that was copied or stretched would still cover x 50.
         sea.Receive(TSM_UPDATE_GRASS_MOVE_INFO{
             .index = 77,
             .move_info = TMoveInfo{
                 .Straight = TStraightMove{.TotalTime = 1, .StartPos = Place{.px = 50}, .EndPos = Place{.px = 90}}}});
       },
       1.5f, [](Sea& sea) { return sea.IsField(90) && !sea.IsField(50); }},
      {"a field that drifts on though it is told of again",
       [](Sea& sea) {
         sea.LayField();
         sea.Receive(TSM_UPDATE_GRASS_MOVE_INFO{
             .index = 77,
             .move_info = TMoveInfo{
                 .Straight = TStraightMove{.TotalTime = 1, .StartPos = Place{.px = 50}, .EndPos = Place{.px = 90}}}});
         sea.Pass(0.5f);
         // This tells of the field at x 50 once more while it is under way. The place in the
         // message must not pull it back or end the drift, so x 90 is still expected a second
         // later.
         sea.LayField();
       },
       1, [](Sea& sea) { return sea.IsField(90) && !sea.IsField(50); }},
      {"a strip that lies slantwise, where it is drawn",
       [](Sea& sea) {
         // With no position given the strip lies across the origin, turned by 45 degrees.
         sea.Receive(TSM_INIT_GRASS{
             .unitindex = 77, .circlerange_type = 1, .fAngle = 45, .fWight = 20000, .fHight = 200000, .skillparam = 5});
       },
       0.3f,
       [](Sea&) {
         const auto isIn = [](float x, float z) { return GrassAreas::Here().ZoneAt({x, 0, z}).unit == 77; };
         // Both points are equally far from the origin, one on each diagonal. They tell a strip
         // turned the right way from one turned the other way, and from a round field, which would
         // cover both or neither.
         return isIn(30, 30) && !isIn(30, -30);
       }},
      {"a field that is gone",
       [](Sea& sea) {
         sea.LayField();
         sea.Receive(TSM_DELETE_GRASS{77});
       },
       0.3f, [](Sea& sea) { return !sea.IsField(50); }},
      {"a field that went while the line was lost",
       [](Sea& sea) {
         sea.LayField();
         // The start of a new telling of the battle clears the fields: one that isn't told of
         // again must not linger from before the break.
         Dispatch(PROTO_ARENA_LOGIC::SM_INIT_BEGIN, "");
       },
       0.3f, [](Sea& sea) { return !sea.IsField(50); }},
      {"where charges wait below", [](Sea& sea) { sea.LayCharges(); }, 0.5f,
       [](Sea& sea) { return sea.Rings(kBelow) == 1; }},
      {"and that they no longer do",
       [](Sea& sea) {
         sea.LayCharges();
         // The ring is there by now, as the case above checks, so finding none later means that it
         // was taken away.
         sea.Pass(0.5f);
         // The message names the owner and no place, so the ring has to be found through her.
         sea.Receive(TSM_SKILL_DEPTHCHARGE_EFFECT_DISAPPEAR{.OwnerIndex = 1});
       },
       0.5f, [](Sea& sea) { return sea.Rings(kBelow) == 0; }},
      {"an enemy's buoy, once it is found",
       [](Sea& sea) {
         sea.Learn(2, kBuoy);
         // The circle belongs to ship 2, an enemy, so laying it must not show a ring yet. Its unit
         // number 90 is what the later message refers to.
         sea.Receive(TSM_SKILL_BUFF_CIRCLE{.attackpos = SkillPlace{.px = kBelow.x, .pz = kBelow.z},
                                           .shipindex = 2,
                                           .skill_stdid = kBuoy,
                                           .radii = 1000,
                                           .unitindex = 90});
         // Checked here because isSeen runs when the buoy has already been found.
         EXPECT_EQ(sea.Rings(kBelow), 0);
         sea.Receive(TSM_SKILL_BUOY_CIRCLE_APPER{.UnitIndex = 90, .OwnerIndex = 2, .second = 3000});
       },
       0.5f, [](Sea& sea) { return sea.Rings(kBelow) == 1; }},
      {"a light from ship to ship, which he tells of when it lands",
       [](Sea& sea) {
         // The light goes from unit 1 to unit 2. Three seconds are enough for it to land, and the
         // landing must be reported once, not in every frame after it.
         sea.Receive(TSM_SKILL_TRANSFER_EFFECT{
             .skill_stdid = kCover, .unitindex = 1, .form_index = 1, .to_index = 2, .shell_id = 1032});
       },
       3, [](Sea& sea) { return sea.Sent<TCM_SKILL_TRANSFER_EFFECT>().size() == 1; }},
      {"a skill that a press improves",
       [](Sea& sea) {
         sea.Learn(1, kStrike);
         // Skill 70025 offers to improve kStrike, which unit 1 has already learnt. While the offer
         // stands, a press on kStrike has to send the request.
         sea.Receive(TSM_SKILL_EVOLUTION_SKILL_INFO{
             .skill_stdid = 70025,
             .unitindex = 1,
             .evoSkill = {TMEvoSkill{.skill_stdid = kStrike, .evo_cnt = 1, .is_can_evo = true}}});
         sea.Own().ASkillManager().GetSkillByID(kStrike)->OnTriggerSkill(false);
       },
       0.3f,
       [](Sea& sea) {
         const auto asked = sea.Sent<TCM_SKILL_EVOLUTION_SKILL_INFO>();
         // One press makes one request, which names the improved skill. The skill must also still
         // have a picture for its button.
         return asked.size() == 1 && asked[0].Evo_Skill_Stdid == kStrike &&
                !sea.Own().ASkillManager().GetSkillByID(kStrike)->SkillIcon().empty();
       }},
      {"a jump between storeys",
       [](Sea& sea) { sea.Receive(TSM_TOWER_CLIMBING_UPDATA_POS{.unit_index = 2, .pos = Place{.px = 30, .pz = 44}}); },
       0.1f, [](Sea& sea) { return glm::distance(sea.Ship(2)->GetPosition(), {30, 0, 44}) < 1; }},
      {"his task, when he is back",
       [](Sea& sea) {
         sea.Receive(TSM_RANDOM_TASK_RELOGION{
             .task_id = 3,
             .condition_info = {TSM_RANDOM_TASK_UPDATE{.condition_id = 1, .condition_value = 7}},
             .task_info = {RANDOM_TASK_INFO{.id = 1, .value = 30, .show = 1}}});
       },
       0.3f, [](Sea& sea) { return sea.Node("TaskInfo").IsActiveInHierarchy() && !sea.Node("TaskDialog").IsActive(); }},
  };
  for (const auto& [what, say, after, isSeen] : cases) {
    // A new battle for each row, so fields, flags and skills of one case can't help or spoil the
    // next. A failed row names itself through what, and the others still run.
    Sea sea;
    say(sea);
    sea.Pass(after);
    EXPECT_TRUE(isSeen(sea)) << what;
  }
}

// Role 99 has never been introduced, so the alarm can't depend on knowing who fired. It counts the
// missiles by unit number and stays on while at least one of them aims at the player's ship.
TEST(OtherServers, AMissileFromOutOfSightAlarmsHimUntilItIsGone) {
  SeaBattle battle;
  // The ear keeps the last notice it heard; true in it means that the alarm is on.
  SeaBattle::Ear alarm(MsgCmd_Player_LockedByMissile);
  const auto launch = [&](std::uint32_t unit) {
    battle.Receive(TSM_MISSILE_INIT{.RoleIndex = 99, .UnitIndex = unit, .TargetIndex = 1});
  };
  launch(700);
  launch(701);
  battle.Receive(TSM_UNINIT_MISSILE{.UnitIndex = 700});
  // Missile 701 is still coming, so the end of 700 must not silence the alarm.
  EXPECT_TRUE(alarm.last.Get<bool>());
  // Missile 701 is still in the air but turns to ship 2, which leaves none that aims at the
  // player.
  battle.Receive(TSM_MISSILE_CHANGE_TARGET{.UnitIndex = 701, .IsHaveTarget = true, .TargetIndex = 2});
  EXPECT_FALSE(alarm.last.Get<bool>());
  // Raises the alarm again, so that there is something for the new telling of the battle to clear.
  launch(702);
  Dispatch(PROTO_ARENA_LOGIC::SM_INIT_BEGIN, "");   // after a lost line
  EXPECT_FALSE(alarm.last.Get<bool>());
}

TEST(OtherServers, APlaneThatIsLostThrowsItselfAtAShip) {
  CarrierAtSea battle(BomberAirforce);
  battle.Own().AirforceStartFly(BomberAirforce);
  battle.Pass(12);
  PlayerAirForceController& plane = *battle.Group().Planes()[0];
  // Messages name a plane by its RemoteIndex, which needn't be its place in the list of planes.
  const auto slot = std::uint32_t(plane.RemoteIndex);
  // The order to strike comes before the news of the loss. The plane must then fly on to its
  // target although it is already counted as lost.
  battle.Receive(TSM_SKILL_PLANE_KAMIKAZE_SINGLE{.ownerindex = 1, .tarindex = 2, .equipslot = slot});
  battle.Receive(TSM_WARPLANE_DIE{.UnitIndex = 1, .EquipSlot = slot, .BeKilledIndex = 2});
  glm::vec3 last{0};
  // Ends when the plane is no longer active, or after 300 steps of a tenth, which are 30 s, so a
  // plane that never strikes can't hang the test.
  for (int tenths = 0; tenths < 300 && plane.GetTransform()->IsActive(); ++tenths) {
    // Read before time passes, so that last is the place where the plane was still active, at most
    // one step before its end.
    last = plane.GetPosition();
    battle.Pass(0.1f);
  }
  EXPECT_LT(glm::distance(last, battle.Ship(2)->GetPosition()), 5);
}

// Roles, ships and groups of aircraft have different numbers here, and the messages differ in
// which of them they use. A row fails if a handler takes one kind of number for another.
TEST(NumberedApart, EachMessageReachesTheRightOne) {
  using Apart = NumberedApart;
  constexpr std::uint32_t kEscort = 212;   // a buff
  // Static, so that the lambdas of the table can use it without a capture, which function pointers
  // don't allow. It gives the number by which messages name the first bomber.
  static const auto slot = [](Apart& battle) { return std::uint32_t(battle.Bombers().Planes()[0]->RemoteIndex); };
  const struct {
    const char* what;
    void (*say)(Apart&);
    bool (*isSo)(Apart&);
  } cases[] = {
      {"bombers that appear before their first move", [](Apart& battle) { battle.SendBombers(); },
       [](Apart& battle) { return battle.Bombers().IsUp() && battle.Bombers().IsVisibleOnMap(); }},
      {"and are out of sight again",
       [](Apart& battle) {
         battle.SendBombers();
         // The index is that of the group, not of the carrier, so the bombers leave the map and
         // not their ship.
         battle.Receive(TSM_DISAPPEAR{.Index = Apart::kBombers});
       },
       [](Apart& battle) { return !battle.Bombers().IsVisibleOnMap(); }},
      {"a buff for them while they are on deck",
       [](Apart& battle) {
         // The group is introduced but not sent off. Its number must already be known by then, or
         // the buff would find nobody.
         battle.Receive(TSM_INIT_WARPLANE{.RoleIndex = Apart::kCarriersCaptain, .UnitIndex = Apart::kBombers});
         battle.Receive(
             TSM_ADDBUFF{.UnitIndex = Apart::kBombers, .buff = TBuffInfo{.id = 5, .stdid = kEscort, .dura = 9000}});
       },
       [](Apart& battle) {
         // The buff is kept by the carrier, in the part for aircraft, so it is there before any
         // plane has flown.
         return bool(battle.Ship(Apart::kCarrier)->ABufferManager().GetBufferById(kEscort, BufferType::Airforce));
       }},
      {"a hit on one of them",
       [](Apart& battle) {
         battle.SendBombers();
         // UnitIndex is a mate's ship here and must not decide whose plane is hit; the group's
         // number in WarplaneIndex does, and the slot picks the plane within it.
         battle.Receive(TSM_WARPLANE_DAMAGE{
             .UnitIndex = Apart::kMatesShip, .EquipSlot = slot(battle), .hp = 300, .WarplaneIndex = Apart::kBombers});
       },
       [](Apart& battle) { return battle.Bombers().Planes()[0]->CurHp() == 300; }},
      {"its repair",
       [](Apart& battle) {
         battle.SendBombers();
         // The hp in the message is what the plane has afterwards, not what is added: 400 is read
         // back as 400.
         battle.Receive(TSM_WARPLANE_INC_HP{.EquipSlot = slot(battle), .hp = 400, .WarplaneIndex = Apart::kBombers});
       },
       [](Apart& battle) { return battle.Bombers().Planes()[0]->CurHp() == 400; }},
      {"the loss of one",
       [](Apart& battle) {
         battle.SendBombers();
         // The loss names the carrier and the slot but no group number, unlike the hit and the
         // repair above.
         battle.Receive(TSM_WARPLANE_DIE{.UnitIndex = Apart::kCarrier, .EquipSlot = slot(battle)});
       },
       [](Apart& battle) { return battle.Bombers().Planes()[0]->IsDie(); }},
      {"their landing, whatever their state",
       [](Apart& battle) {
         battle.SendBombers();
         // State 1 must not keep the bombers from landing, and the news that they are out of
         // sight, which follows, must not undo it.
         battle.Receive(TSM_WARPLANE_LAND{.Index = Apart::kCarrier, .UnitIndex = Apart::kBombers, .state = 1});
         battle.Receive(TSM_DISAPPEAR{.Index = Apart::kBombers});
       },
       [](Apart& battle) { return battle.Bombers().IsInShip(); }},
      {"a seaplane that is held",
       [](Apart& battle) {
         battle.SendSeaplane();
         // Seaplanes are named by their ship and the kind of group. State 1 means held here: the
         // plane stays up.
         battle.Receive(TSM_WARPLANE_OFFLINE{.Index = Apart::kScout, .GroupIndex = WaterAirforce, .State = 1});
       },
       [](Apart& battle) { return battle.Seaplane().IsUp() && battle.Seaplane().IsHeld; }},
      {"called back",
       [](Apart& battle) {
         battle.SendSeaplane();
         // The same state 1 in this message sends the plane back, so the number has a meaning only
         // together with its message.
         battle.Receive(TSM_WARPLANE_LAND{.Index = Apart::kScout, .GroupIndex = WaterAirforce, .state = 1});
       },
       [](Apart& battle) { return battle.Seaplane().State() == AirforceState_Back; }},
      {"hit",
       [](Apart& battle) {
         battle.SendSeaplane();
         // No slot is given: the group's number alone is enough for a seaplane.
         battle.Receive(TSM_WARPLANE_DAMAGE{.hp = 300, .WarplaneIndex = Apart::kSeaplane});
       },
       [](Apart& battle) { return battle.Seaplane().HitPoints() == 300; }},
      {"shot down",
       [](Apart& battle) {
         battle.SendSeaplane();
         battle.Receive(TSM_WARPLANE_DIE{.UnitIndex = Apart::kScout, .GropIndex = WaterAirforce});
       },
       [](Apart& battle) { return !battle.Seaplane().IsUp(); }},
  };
  for (const auto& [what, say, isSo] : cases) {
    Apart battle;
    say(battle);
    EXPECT_TRUE(isSo(battle)) << what;
  }
}

// Two buttons take turns in one place: node 6 while the mode is off, node 7 while it is on. What
// happens to other skills meanwhile must not switch them back.
TEST(OtherServers, PulsesStayInReachWhileTheirModeIsOn) {
  Sea sea;
  // The third skill is there only to be taken away later, while the mode is on.
  for (const std::uint32_t skill : {kPulseMode, kPulse, kCharges}) sea.Learn(1, skill);
  // Makes the buttons take up the skills that were just learnt.
  GetUI<BattleUILogic>().GetBattleSkillLogic().ReloadDatas();
  const auto isPulseShown = [&] {
    sea.Pass(0.3f);
    // Checked at every call: one of the two buttons is shown, never both and never neither.
    EXPECT_NE(sea.Node("SkillFire6Node").IsActive(), sea.Node("SkillFire7Node").IsActive());
    return sea.Node("SkillFire7Node").IsActive();
  };
  EXPECT_FALSE(isPulseShown());
  sea.Receive(TSM_SKILL_EMP_INFO{.skill_stdid = kPulseMode, .skill_state = 1, .unitindex = 1, .shell_count = 3});
  EXPECT_TRUE(isPulseShown());
  GameManager::HandleMessage(MsgType_Arena, MsgCmd_ChangeSkillButtonPos);
  EXPECT_TRUE(isPulseShown()) << "another new skill was used";
  sea.Receive(TSM_DELETE_SKILL{.UnitIndex = 1, .skill_id = kCharges});
  EXPECT_TRUE(isPulseShown()) << "another skill has gone";
  // State 2 ends the mode, and the first button has to return.
  sea.Receive(TSM_SKILL_EMP_INFO{.skill_stdid = kPulseMode, .skill_state = 2, .unitindex = 1});
  EXPECT_FALSE(isPulseShown());
}
