// Says what a server would say.
#include "tools/battle_pictures/moments.h"
#include "core/scenes/layers.h"

#include <SDL_keycode.h>

#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/TestShips.h"
#include "battle/control/angles.h"
#include "battle/control/battle_events.h"
#include "battle/control/controller_manager.h"
#include "battle/hud/BattleRankListLogic.h"
#include "battle/hud/BattleSettingUILogic.h"
#include "battle/hud/BattleUILogic.h"
#include "battle/hud/panels/BattleSelectReviveSkillUILogic.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/projectiles/ParticleManager.h"
#include "battle/projectiles/SeaMine.h"
#include "battle/ships/GameWatchController.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/weapons/ShipBattery.h"
#include "battle/weapons/SteeredTorpedo.h"
#include "core/device/game_prefs.h"
#include "core/doors/battle.h"
#include "core/game_manager.h"
#include "core/lookups/theme_paintings.h"
#include "core/text/server_time.h"
#include "core/timers.h"
#include "data/global/battle/battle_chat.h"
#include "data/global/matches/arena.h"
#include "data/tables/property_ids.h"
#include "engine/assets/templates.h"
#include "engine/device/keyboard.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/interface.h"
#include "engine/world/model.h"
#include "messages/PROTO_ARENA_CHAT.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "messages/WARSHIP.h"
#include "net/codec/handlers.h"
#include "tables/StdBullet.h"
#include "tables/StdPainting.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/battle/ship_messages.h"
#include "ui/framework/lookup.h"
#include "ui/framework/ui_manager.h"
#include "ui/hud/SmallMapZoom.h"
using namespace PROTO_ARENA_LOGIC;
using namespace WARSHIP;

// Finds the entry in the command table that comes from the server and whose body schema is the one
// made for Body, then encodes the struct and dispatches the bytes under that entry's command. The
// message therefore passes through encoding and handlers instead of changing the battle directly.
// Schemas are compared by address and the first match ends the search. A type without such an
// entry leaves the loop and nothing is sent.
template <class Body>
static void Say(const Body& body) {
  for (const CommandEntry* entry : AllCommands())
    if (entry->direction == Direction::FromServer && entry->body == &SchemaOf<Body>())
      return Dispatch(entry->command, Encode(body));
}
// Raises an event inside the client, with no encoding and no command lookup, so it suits events
// that are not messages from the wire. The body travels as Any, which is why callers spell out its
// type: std::uint32_t(12345) and std::string("...") would otherwise be an int and a char pointer.
static void Tell(MsgCommand event, const Any& body = {}) { GameManager::HandleMessage(MsgType_Arena, event, body); }

static void Flags() {
  // Units 70, 71 and 72 become A, B and C at x = -60, 0 and 60. The factor 60.f matters: i is
  // unsigned, so an integer 60 * i - 60 would wrap round for i = 0. The third flag is the only one
  // that already belongs to a camp.
  for (std::uint32_t i = 0; i < 3; ++i)
    Say(TSM_INIT_FLAG{.UnitIndex = 70 + i,
                      .Name = std::string(1, char('A' + i)),
                      .TimeCount = 20000,
                      .CampID = i,
                      .progress = 6000,
                      .position_x = 60.f * i - 60,
                      .position_z = 40,
                      .BelongCampID = i == 2 ? 1u : 0u});
}
static void Points() {
  // The target is written before the two reports, so that 860 and 740 are handled with 1000
  // already in place.
  Datas<Arena>().ArenaLoadingInfo->win_value = 1000;
  Say(TSM_CAMP_REPORT_UPDATE{.CampID = 1, .Report = {TReportField{.ID = 28, .Value = 860}}});
  Say(TSM_CAMP_REPORT_UPDATE{.CampID = 2, .Report = {TReportField{.ID = 28, .Value = 740}}});
}
static void Warned() {
  Tell(MsgCmd_PlayerHangMuBeAttack);
  Tell(MsgCmd_EnimyAirforceFound);
  Tell(MsgCmd_Player_LockedByMissile, true);
  Tell(MsgCmd_AllAirforceDie);
  // This event carries a whole message struct, made with New and handed over as it is; it does not
  // go through Say and is never encoded.
  Tell(MsgCmd_PlayerQuickVoice, New<TSM_QUICK_VOICE>(TSM_QUICK_VOICE{.RoleIndex = 2, .VoiceSerial = 7017}));
  Tell(MsgCmd_SkillReviveSelfInfo, std::uint32_t(12345));
}
// Unit 1 is the player's own ship and unit 3 the enemy who sinks her. The moments about sinking
// start from this call and then add the message that suits their kind of battle.
static void SinkSelf() { Battle().DiePlayer({.Index = 1, .BeKilledIndex = 3, .BulletType = 3}); }
static void Sunk() {
  // The numbers of rebirths are told before she goes down, so they are known when the death is
  // handled; the countdown follows once she is dead.
  Say(TSM_SELF_HERO{.SelfRoleIndex = 1, .RebornCount = 2, .FreeRebornCount = 1});
  SinkSelf();
  Say(TSM_RELIVE_CD{.time = 20, .ForceTime = 28});
}
static void LookOn() {   // nothing brings the player back, so the fleets are listed
  SinkSelf();
  // Runs 120 frames of 1/30 second, four seconds of game time, before returning. The clock has to
  // be moved by hand ahead of each frame, or the frames would all fall on the same instant.
  // Callers rely on these seconds having passed.
  for (int i = 0; i < 120; ++i) {
    gClock.Advance(1 / 30.f);
    Scene().Frame();
  }
}
static void LookOnAtCarrier() {
  // Unit 4 gets her skill while the player is still afloat. The view is turned to her only after
  // LookOn has played its four seconds, so whatever follows the sinking cannot take the view away
  // again in that time.
  Say(TSM_CREATE_SKILL{
      .UnitIndex = 4,
      .skill_info = TSkillInfo{.StdSkillID = 20603, .StdSkillRank = 1, .StdSkillLevel = 1, .count_left = 2}});
  LookOn();
  WatchShip(Battle().GetShipController(4));
}
static void SunkInClanWar() {
  // Battle type 10 has to stand in the loading info before the ship sinks, so that whatever reacts
  // to the death already finds it there.
  Datas<Arena>().ArenaLoadingInfo->BattleManagerBattleType = 10;
  SinkSelf();
  Say(TSM_RELIVE_INFO{
      .time = 28, .support_total_count = 3, .support_buy_count = 1, .support_price = 120, .price_type = 2});
}
static void SunkInMoba() {
  SinkSelf();
  Say(TSM_RELIVE_INFO_MOBA{.time = 28, .support_price = 60, .price_type = 2, .canbuy_flag = true, .canbuy_count = 2});
}
static void SunkByBoss() {
  SinkSelf();
  Say(TSM_RELIVE_INFO_WORLDBOSS{
      .time = 28, .player_die = true, .die_aicount = 1, .residue_count = 2, .residue_aicount = 2, .residue_type = 4});
}
// The player stays afloat here: unit 2 is sunk by a message, and the news that follows leaves
// player_die and time at their defaults, where SunkByBoss sets both. The remaining counts are the
// same in the two.
static void HelperSunkByBoss() {
  Say(TSM_DIE{.Index = 2, .BeKilledIndex = 3});
  Say(TSM_RELIVE_INFO_WORLDBOSS{.die_aicount = 1, .residue_count = 2, .residue_aicount = 2, .residue_type = 4});
}
static void News() {
  // The event takes a weak reference to the ship herself, while the next one takes only a name.
  Tell(MsgCmd_NoticeMobaBossAppear, Weak<ShipController>(Battle().GetShipController(3)));
  Tell(MsgCmd_NoticeMobaTransAppear, std::string("远洋运输船"));
  Tell(MsgCmd_ZSXJTips);
  Tell(MsgCmd_GameTimeAdd);
}
static void Streaks() {
  Tell(MsgCmd_PlayerKillInfo, BattleDeathNotice{"晨曦号", "黑潮", true, 1});
  Tell(MsgCmd_NoticeMobaLocal, BattleKillNoticeData{1, "晨曦号"});
}
static void Unbroken() {   // a streak with a name, and all that is told beside the hit counters
  constexpr std::uint32_t kShortTexts = 1300000, kStorm = 104005;
  Say(TSM_NOTICEMOBA{.type = NOTICETYPE_KillNoDie, .Param = 3, .Params = {"晨曦号"}, .UnitIndex = 1});
  // Adds each short number to the base, so 3, 7, 11 and 14 go out as notices 1300003, 1300007,
  // 1300011 and 1300014.
  for (const std::uint32_t text : {3, 7, 11, 14}) Say(TSM_FIGHT_NOTICE{.NoticeID = kShortTexts + text});
  Say(TSM_BEATTACK{.BulletType = 1});
  Say(TSM_WEATHER_WARNING{.weather_id_ = kStorm});
}
static void Duel() {
  // Two sinkings in a row: the player, unit 1, sinks unit 5, then unit 3 sinks unit 2. That gives
  // one success and one loss for her side.
  for (int victim : {5, 2})
    Battle().DiePlayer({.Index = std::uint32_t(victim), .BeKilledIndex = victim == 5 ? 1u : 3u, .BulletType = 3});
}
static void Stages() {
  Say(TSM_INIT_FLAG_MULTISTAGE{
      .UnitIndex = 80, .progress = 12000, .stage = 1, .TimeCount = {60000, 40000, 60000}, .CampID = 1});
}
static void Buffs() {
  // The number serves twice, once raised by 100 and once plain, so the six calls pass 101, 102,
  // 113, 114, 105 and 106 beside 1, 2, 13, 14, 5 and 6. The order of the list is the order in
  // which they are added.
  for (int buff : {1, 2, 13, 14, 5, 6})
    Battle().GetShipController(1)->AddBuffer(100 + buff, buff, 18, 0, BufferType::WarShip, 2, true, false);
}
// The player's ship must be in the battle before a moment uses this, since the pointer is
// dereferenced as it comes. It is fetched anew at each call, so timer callbacks can use it without
// holding a reference from earlier.
static PlayerShipController& Own() { return *PlayerShipController::GetMainPlayerController(); }
static void Aimed() { Own().TriggerTorpedoIndicator(); }
// Turns the plain head and the aimed head together, 70 degrees to port. If only one were turned,
// the two directions the ship keeps would disagree.
static void LookToPort() {
  for (const auto& head : {Own().MeshComponent()->GetCachedShipHead(), Own().MeshComponent()->GetCachedAimedShipHead()})
    head->SetAngles({0, -70, 0});
}
static void Launched() {   // without a server they run at once
  // The play mode is shared by the whole class, so it is offline only while the tubes are fired
  // and is put back at the end. A new early return between the two would leave the battle offline.
  PlayerShipController::sPlayMode = PlayMode_Offline;
  LookToPort();
  for (auto& tubes : Own().Torpedos()) {
    // The cooldown is cleared right before the trigger, so that a tube still loading does not
    // refuse to fire.
    tubes->GetSkillBase()->ClearSkillCD();
    tubes->GetSkillBase()->OnTriggerSkill(false);
  }
  PlayerShipController::sPlayMode = PlayMode_Online;
}
static void Silenced() {   // one skill is on, another is spent, all weapons are out of order
  SkillManager& skills = Own().ASkillManager();
  // Counts only skills that are not common ones: the first gets State 1 and the second State 2,
  // whatever their places in the list. A common skill is passed over and uses up no number.
  int state = 0;
  for (int i = 0; i < skills.GetSkillCount(); ++i)
    if (const auto skill = skills.GetSkillByIndex(i); !skill->IsCommonSkill()) skill->State = ++state;
  Own().UpdateNetFlags({{kCantFire, true}});
}
static void AirDefence() {
  BattleSkillLogic& bar = GetUI<BattleUILogic>().GetBattleSkillLogic();
  // The gun panel is opened first, then each gun is told to fire as if by the server, with unit 4
  // as its target. The last line needs a ship that has skill 1017, since the result of the lookup
  // is used without a test.
  bar.OnClickOpenAircraftGun();
  for (auto& gun : Own().AntiaircraftGuns())
    gun->DoServerFire(Weak<ActorController>(Battle().GetShipController(4).Get()));
  Own().ASkillManager().GetSkillByID(1017)->OnTriggerSkill(false);
}
static void Aloft() {
  // The planes start at once and drop their load four seconds later. The callback captures nothing
  // and looks up both the ship and the squadron when it runs, so it depends on neither being at
  // the same address as now.
  Own().AirforceStartFly(TorpedoAirforce);
  GameManager::TimeManager().RegisteTime(4, [] { Own().GetAirforceManager(TorpedoAirforce)->AirforceTriggerFire({}); });
}
static void AloftFromAbove() {
  Own().AirforceStartFly(TorpedoAirforce);
  // Three seconds are left for the planes to get away. The camera goes to the squadron first and
  // only then into the top view, so that the view from above is taken of the planes and not of the
  // ship.
  GameManager::TimeManager().RegisteTime(3, [] {
    Own().SwitchAirforceCamera(*Own().GetAirforceManager(TorpedoAirforce));
    Own().TriggerCameraTopViewMode();
  });
}
static void AtTheEdge() {
  Aloft();
  // The squadron is moved only after Aloft has started it. The timer set there still runs, so the
  // load is dropped out here as well, four seconds after the start.
  Own().GetAirforceManager(TorpedoAirforce)->GetTransform()->position = {0, 12, 398};
}
static void FancyDress() {   // of 11001, 12001, 13004 or 14001
  // Goes through all paintings and wears those of the costume kind made for this very ship. With
  // several matches each is put on in turn; with none she keeps her looks and only her head is
  // turned by the line below.
  for (const auto [id, paint] : GetMetaDataMap<StdPainting>())
    if (paint->type == Paint_Cosplay && paint->extra_shipid == Own().ShipData()->id) Own().Wear({std::uint32_t(id)});
  Own().MeshComponent()->GetCachedShipHead()->SetAngles({0, 60, 0});
}
static void Steered() {   // a torpedo, hit twice, whose player looks to starboard
  // The skill is created before the torpedo and its timing are told, as both depend on the
  // player's ship having it. A count_left of ~0u is the largest 32-bit value, 4294967295, so it
  // does not run out.
  Say(TSM_CREATE_SKILL{.UnitIndex = 1,
                       .skill_info = TSkillInfo{.StdSkillID = 20601, .std_cd = 100, .count_left = ~0u}});
  // The start lies 25 units ahead of the bow, along the ship's heading and not along the view. The
  // target is then set 10 further on z, whatever that heading is.
  const glm::vec3 from = Own().GetPosition() + Ahead(Own().GetBodyRotation().y) * 25.f;
  Say(TSM_OPENAIR_TORPEDO_INIT{.RoleIndex = 1,
                               .UnitIndex = 1019,
                               .CurHP = 4,
                               .Position = Coordinate3D{.px = from.x, .pz = from.z},
                               .props = {TFightProp{.id = AtSea::Sight, .value = 10000}},
                               .TargetPosition = Coordinate3D{.px = from.x, .pz = from.z + 10}});
  Say(PROTO_ARENA_SKILL::TSM_SKILL_OPENAIR_TORPEDO_INFO{
      .skill_stdid = 20601, .Skill_State = 1, .UnitIndex = 1, .left_time = 25000, .max_time = 40000});
  // The torpedo starts with 4 and is told to have 2 left after 0.2 seconds, which makes the two
  // hits. The message can only follow the one that creates unit 1019. The look to starboard waits
  // until seven seconds have gone.
  GameManager::TimeManager().RegisteTime(0.2f, [] { Say(TSM_OPENAIR_TORPEDO_DAMAGE{.UnitIndex = 1019, .hp = 2}); });
  GameManager::TimeManager().RegisteTime(7, [] { SteeredTorpedo::Of(Own()).CameraTarget()->SetAngles({0, 20, 0}); });
}
static void Struck() {
  // The first effect, i = 0, is the burst on the ship herself. The other two are columns of water
  // beside her, at offsets (3, 0, 5) and (6, 0, 10).
  const glm::vec3 place = Battle().GetShipController(3)->GetPosition();
  for (int i = 0; i < 3; ++i)
    ParticleManager::Spawn(i ? "water_column" : "burst_missile", place + glm::vec3(3 * i, 0, 5 * i));
}
static void Horizon() {   // guns fire from out of sight
  ShipController& enemy = *Battle().GetShipController(3);
  // Puts the enemy 230 units away and 8 degrees to port of the view, then tells the client she has
  // disappeared. The 40 frames, about 1.3 seconds, let that take effect, and only then are her
  // guns fired. Fired earlier, the shots would come from a ship still in view.
  enemy.SetPosition(Own().GetPosition() + Ahead(Own().GetViewRotation().y - 8) * 230.f);
  Say(TSM_SHIP_DISAPPEAR{.Index = 3});
  for (int i = 0; i < 40; ++i) {
    gClock.Advance(1 / 30.f);
    Scene().Frame();
  }
  enemy.OnFireEffect();
}
static void ShutIn() {   // between two ships
  // The offset along the keel is the ship's own size with 15 percent to spare, so the neighbours
  // lie close without overlapping her centre.
  const glm::vec3 keel = Ahead(Own().GetBodyRotation().y) * Own().GetBodySize() * 1.15f;
  List<glm::vec3> places{keel, -keel};
  // Places are taken from the back of the list, so the first other ship goes astern and the second
  // ahead. Once both are used the remaining ships are left alone; with fewer than two others, a
  // place stays open. Full speed is ordered last, when she is already hemmed in.
  for (auto& ship : Battle().GetAllShips())
    if (!ship->IsMainActor() && !places.empty()) {
      ship->SetPosition(Own().GetPosition() + places.back());
      ship->SetRotation(Own().GetBodyRotation());
      places.pop_back();
    }
  Own().SetAutoMoveDirectionFullSpeed();
}
static void Aground() { PlayerShipController::PlayerAddLocEffectNotify(1022); }
static void Zones() {   // one of each kind, in rows ahead
  // Four to a row: x is -48, -16, 16 or 48 beside the ship, and each row is 36 further on, from 40
  // to 148. For i = 13 the column is 1 and the row 3, so unit 613 of type 14 lies at -16 and 148.
  // The division is done in integers before the cast, which keeps a row level, while the column is
  // cast first so that 1.5 can be taken from it.
  for (std::uint32_t i = 0; i < 14; ++i)
    Say(TSM_INIT_GRASS{.unitindex = 600 + i,
                       .range = 1200,
                       .position_x = Own().GetPosition().x + (float(i % 4) - 1.5f) * 32,
                       .position_z = Own().GetPosition().z + 40 + float(i / 4) * 36,
                       .type = i + 1,
                       .owercampid = i % 2 + 1,
                       .circlerange_type = i == 10 || i == 12,   // a square
                       .fWight = 40000,
                       .fHight = 40000});
}
static void BehindLand() {   // the nearest hill lies between her and the camera
  // Moves the hill 20 units back along the view, towards the camera. It is found by its name, so
  // on a map without an Island3 the moment changes nothing.
  for (auto& land : Scene().Top().GetBelow<ModelRenderer>())
    if (land->Object().name == "Island3") {
      land->Object().position = Own().GetPosition() - Ahead(Own().GetViewRotation().y) * 20.f;
    }
}
static void Offered() {
  Say(PROTO_ARENA_SKILL::TSM_SKILL_CHOOSESKILL{
      .skill_stdidbase = 70123, .skill_stdid = {20101, 20301, 20407}, .choosetime = 9000, .UnitIndex = 1});
}
// This and Lost differ only in the winning camp: 1 is the player's side and 2 the other. The
// finish is shown directly, without a message.
static void Won() { ShowBattleFinish(Ref<TSM_SEND_VICTORY_CAMP>(TSM_SEND_VICTORY_CAMP{.camp_id = 1})); }
static void Lost() { ShowBattleFinish(Ref<TSM_SEND_VICTORY_CAMP>(TSM_SEND_VICTORY_CAMP{.camp_id = 2})); }
static void ShowBoard(std::uint32_t map) {
  using namespace PROTO_ARENA_LOADING;
  auto& battle = *Datas<Arena>().ArenaLoadingInfo;
  battle.map_id = map;
  battle.map_name = "晨雾群岛";
  // The list still holds the players of the running battle, so it is emptied before twenty new
  // ones go in.
  battle.players.clear();
  static constexpr std::uint32_t ships[] = {11012, 12010, 13010, 14010, 12010, 11010};
  static constexpr const char* names[] = {"晨曦号", "疾风", "云鹰", "铁壁", "黑潮", "白鹭"};
  constexpr std::uint32_t kOfASide = 10;
  // The first ten go to camp 1 and the next ten to camp 2, while names and ships repeat every six.
  // For i = 13 that is index 14 in camp 2, the second name and ship 12010, at 520 and elite.
  for (std::uint32_t i = 0; i < 2 * kOfASide; ++i)
    battle.players.push_back(ArenaPlayer{.roleid = names[i % 6],
                                         .rolename = names[i % 6],
                                         .index = i + 1,
                                         .rolecamp = i / kOfASide + 1,
                                         .TeamName = "破浪舰队",
                                         .StdWarShipID = ships[i % 6],
                                         .procees = i * 40,
                                         .LadderScore = 1200,
                                         .EliteWarship = i % 2,
                                         .FrameStdID = i % 4,
                                         .commanderid = i + 1,
                                         .skilltree = 1,
                                         .HonorType = i % 4});
  // The battle's own interface is hidden, then the board is made and hung below the interface
  // camera. This comes after the data is filled in, so the new frame finds the names and ships
  // when it starts.
  GetUI<BattleUILogic>().HideUI();
  GetUICameraByLayer(LAYER_UI)->Object().Adopt(NewFromTemplate("LoadingUIFrame"));
}
static void Load() { ShowBoard(101); }
static void LoadClassic() {
  ShowBoard(101);
  SceneObject& interface = GetUICameraByLayer(LAYER_UI)->Object();
  // The frame that ShowBoard has just adopted is the last child, so size() - 1 finds it. It is
  // hidden, not removed, and the classic board takes its place. Anything adopted between the two
  // steps would be hidden in its stead.
  interface.Child(interface.Children().size() - 1)->SetActive(false);
  interface.Adopt(NewFromTemplate("ClassicLoadingBoard"));
}
static void FlyCamera() { Own().ControlTheCamera(); }
static void LoadAgainstBoss() {
  constexpr std::uint32_t kFleetPve = 3, kExpedition = 1003;
  // The mode is set here because ShowBoard writes the map and the players but leaves map_mode as
  // it finds it. It must be set before the call, which already creates the board.
  Datas<Arena>().ArenaLoadingInfo->map_mode = kFleetPve;
  ShowBoard(kExpedition);
}
static void ShowWeather(std::uint32_t map, std::uint32_t weather) {
  // The map number comes first, so that the weather message is handled against the intended map:
  // 101 with weather 3 for fog, 104 with weather 4 for rain.
  Datas<Arena>().ArenaLoadingInfo->map_id = map;
  Say(TSM_ADJUST_ENV_VALUE{.type = ArenaEnvironment, .id = weather});
}
static void Fog() { ShowWeather(101, 3); }
static void Rain() { ShowWeather(104, 4); }
static void Smoke() {
  // Lays the smoke on unit 3, whereas InSmoke lays a wider one, 2500 against 1500, on the player
  // herself. Both use unit 50, so one battle cannot tell the two clouds apart by their number.
  const glm::vec3 place = Battle().GetShipController(3)->GetPosition();
  Say(PROTO_ARENA_SKILL::TSM_SKILL_FOG{
      .AttackPos = PROTO_ARENA_SKILL::Coordinate3D{.px = place.x, .pz = place.z}, .UnitIndex = 50, .R = 1500});
}
static void Guarded() {   // a shield, and how far two skills reach
  Say(TSM_UPDATE_SHIELD_INFO{.unitindex = 1, .shield_max = 5000, .shield_value = 4000});
  Say(PROTO_ARENA_SKILL::TSM_SKILL_RING_INFO{.unitindex = 1, .radii_min = 1500, .radii_max = 3000});
  // The radii are told before the flag is raised, so the ring has its 1500 and 3000 by the time it
  // is switched on.
  Own().UpdateNetFlags({{kRingSkill, true}});
  Own().UpdateNetPropertys({{10008, 4500}});
}
static void Dived() {
  Own().ShipDivingDown(true);
  // Going down takes time, so 150 frames of 1/30 second give it five seconds before the function
  // returns.
  for (int i = 0; i < 150; ++i) {
    gClock.Advance(1 / 30.f);
    Scene().Frame();
  }
}
static void Decoy() {
  Say(PROTO_ARENA_SKILL::TSM_SKILL_DOPPELGANGER{.speed = 3000, .UnitIndex = 3});
  Say(PROTO_ARENA_SKILL::TSM_SKILL_DOPPELGANGER{.speed = 3000, .UnitIndex = 1});
}
static void Told() {
  // No moment gives the index 99 to a ship, so both deaths have a sinker who cannot be found among
  // them. The first names a kind of bullet, the second leaves even that at its default.
  Battle().DiePlayer({.Index = 5, .BeKilledIndex = 99, .BulletType = 107});
  Battle().DiePlayer({.Index = 6, .BeKilledIndex = 99});
}
static void Haunted() {
  Datas<Arena>().ArenaLoadingInfo->map_type = emBattleType_Zombie;
  // The value sent is a point in time, 25 seconds after the present server time, and not a length.
  // A bare 25 would lie far in the past.
  Say(TSM_ZOMBIE_DOWN_CD{.RoleIndex = 1, .CD = std::uint32_t(CurServerTime() + 25)});
}
static void Talked() {
  using namespace PROTO_ARENA_CHAT;
  GetUI<BattleUILogic>().CheckBattleChatOpen();
  const char* lines[] = {"集合打A点", "收到，马上到", "小心右边的驱逐舰，它刚放了鱼雷，我们先往岛后面躲一下再一起出来",
                         "打得漂亮"};
  for (int i = 0; i < 4; ++i)
    Datas<BattleChats>().AddBattleChat({.Type = emChatChannel_Camp,
                                        .RoleId = Battle().GetShipController(i % 2 ? 1 : 2)->GetRoleID(),
                                        .RoleName = i % 2 ? "晨曦号" : "疾风",
                                        .Text = lines[i],
                                        .VivudezInfo = PROTO_ARENA_CHAT::TVivudezInfo{}});
}
static void Writing() {
  Talked();
  // Everything touchable on the chat button hears a click, just as if it had been tapped. Talked
  // comes first, so the window opens on lines that are already there.
  for (auto& touchable : GetUIGameObject(*GetUI<BattleUILogic>().GetGameObject(), "ChatButton")->GetAll<Touchable>())
    touchable->HearClick();
}
static void Overheard() {
  // The chat is opened only after the player has sunk and four seconds have passed, so it is seen
  // from the place of someone looking on.
  LookOn();
  Writing();
}
static void Spyglass() { Own().TriggerCameraKickoffMode(false); }
static void Praised() {   // while an enemy is right behind the words
  Battle().GetShipController(3)->SetPosition(Own().GetPosition() + Ahead(Own().GetViewRotation().y) * 60.f);
  Streaks();
}
static void Crowd() {   // on the large chart
  // Units 2 to 6 stand at x = -8, -2, 4, 10 and 16 from the ship. On z they lie at 26, 12, 19, 26
  // and 12, since unit % 3 is taken before the 7, so neighbours never share a height on the chart.
  // The chart is enlarged only if the small map exists.
  for (int unit = 2; unit <= 6; ++unit)
    Battle().GetShipController(unit)->SetPosition(Own().GetPosition() + glm::vec3(6 * unit - 20, 0, 12 + unit % 3 * 7));
  if (const auto map = SmallMapZoom::Instance()) map->DoOnZoomClick(true);
}
static void Melee() {   // both fleets meet ahead, some of them behind others
  const char* names[] = {"晨星", "海燕", "Northwind", "苍龙", "老水手", "Gull", "破浪", "小鱼儿", "Anna", "赤焰"};
  const int ships[] = {11010, 12010, 13010, 14010};
  for (int i = 0; i < 10; ++i) {
    const std::uint32_t unit = 30 + i;
    // Two rows of five, 18 apart from side to side, with up to 28 of depth added so that some
    // stand behind others. For i = 7 the unit is 37, the place is x = -4 and z = 129, the camp is
    // 2 and the ship 14010.
    const glm::vec3 place = Own().GetPosition() + glm::vec3(18 * (i % 5) - 40, 0, 70 + 45 * (i / 5) + 14 * (i % 3));
    // The order is fixed: the role has to be known before its ship is described, and the ship
    // before she is made to appear.
    Say(TSM_INIT_ROLE{.Index = unit, .Camp = 1 + unit % 2, .Name = names[i], .level = 20 + unit, .RoleID = names[i]});
    Say(ShipMessage(int(unit), ships[i % 4], place, 40 * i));
    Battle().AppearPlayer(int(unit), true);
  }
}
static void Welcomed() { ShowShipDesc(1, Localise("ID_Guide_ArenaDesc1")); }   // in a player's first battles
static void Dressed() { Own().Wear({7001, 8006, 8501}); }                      // a costume, coloured smoke, an ornament
static void Hit(float part) {                                                  // she and an enemy hit each other
  // Each pair names the ship that is hit and the one who hits her. The loss is a share of full
  // health, not of what is left: with 5000 and 0.2 she loses 1000 and is set to 4000. The loss is
  // passed as a negative number and the remainder beside it.
  for (const auto& [unit, by] : {std::pair(1, 3), {3, 1}}) {
    const int most = Battle().GetShipController(unit)->Player().MaxHp(), lost = int(most * part);
    Battle().UpdatePlayerHP(unit, by, -lost, most - lost, 0, true);
  }
  Say(TSM_BEATTACK{.BulletType = 1});
}
static void Scratched() { Hit(0.01f); }
static void Wounded() { Hit(0.2f); }
static void Salvo() {   // strikes whom the sight is on, and sets her on fire; she strikes back
  Battle().GetShipController(3)->SetPosition(Own().GetPosition() + Ahead(Own().GetViewRotation().y) * 70.f);
  // Thirty frames make one second, in which the sight can settle on the enemy who has just been
  // put 70 units ahead.
  for (int i = 0; i < 30; ++i) {
    gClock.Advance(1 / 30.f);
    Scene().Frame();
  }
  // Each pair is a ship and a kind of damage, and the amount follows from both, so the numbers can
  // be told apart: (3, 0) shows -234, (3, 8) shows -858 and (1, 0) shows -78.
  for (const auto& [unit, type] : {std::pair(3, 0), {3, 8}, {3, 1}, {3, 0}, {3, 4}, {3, 8}, {1, 0}, {1, 2}})
    OnDamageShown(*Battle().GetShipController(unit), type, -78 * (unit + type));
}
static void Arms() {   // from the deep, one at each ship near by
  Say(TSM_CREATE_SKILL{.UnitIndex = 1,
                       .skill_info = TSkillInfo{.StdSkillID = 70056, .std_cd = 100, .count_left = ~0u}});
  // Spreads units 2 to 5 over the view in steps of 18 degrees, at -27, -9, 9 and 27, each 70 units
  // away. These are the same four that the attack names as targets, and the skill it uses has been
  // created above.
  for (const int unit : {2, 3, 4, 5})
    Battle().GetShipController(unit)->SetPosition(Own().GetPosition() +
                                                  Ahead(Own().GetViewRotation().y + 9.f * float(2 * unit - 7)) * 70.f);
  Say(PROTO_ARENA_SKILL::TSM_SKILL_GENERAL_ATTACK_INFO{
      .skill_stdid = 70056, .unitindex = 1, .targetindex = {2, 3, 4, 5}});
}
static void Held() {   // a finger stays on a skill
  // The press is never followed by a release, so the button stays held for the rest of the moment.
  for (auto& key : GetUIGameObject(*GetUI<BattleUILogic>().GetGameObject(), "SkillFire3")->GetAll<Touchable>())
    key->HearPress(true);
}
static void Settings() { Open<BattleSettingUILogic>(); }
static void Chained() {
  using namespace PROTO_ARENA_SKILL;
  // The setting is stored on the device, so an earlier run may have changed it. It is put back to
  // 0 before the chain is told, since the message may already look at it.
  GamePrefs::SetInt("DeathChainSkillUIYinDao", 0);   // on a device's first chain
  // The index counts from zero: 1 points at the second of three links, the one being determined,
  // with the first done and the third waiting. Unchained sends 3, one past the last link, with all
  // three done.
  Say(TSM_SKILL_DEATH_CHAIN{.skill_stdid = 62001,
                            .be_atk_index = 1,
                            .angle = 60,
                            .remain_time = 9000,
                            .determine_index = 1,
                            .chain_status = {ECHAIN_SUCCESS, ECHAIN_DETERMINING, ECHAIN_WAIT},
                            .status = ECHAIN_DETERMINING});
}
static void Unchained() {
  using namespace PROTO_ARENA_SKILL;
  Say(TSM_SKILL_DEATH_CHAIN{.skill_stdid = 62001,
                            .be_atk_index = 1,
                            .determine_index = 3,
                            .chain_status = List<int>(3, ECHAIN_SUCCESS),
                            .status = ECHAIN_SUCCESS});
}
static void Raising() {   // friends who lie near her
  constexpr int kRaises = 70049;
  // Both friends must be sunk before the panel opens, or there would be no one to choose. The
  // firing range of 100 is set so that they count as near.
  for (const int unit : {2, 4}) Battle().DiePlayer({.Index = std::uint32_t(unit), .BeKilledIndex = 3});
  Own().Player().SetCurFiringRange(100);
  // The skill is made here for the player's ship and not announced by a message. It is brought up
  // to date and its cooldown cleared before the panel sees it. If it cannot be made, the panel
  // stays closed.
  if (const auto skill = SkillFactory::CreateSkill(kRaises, Own(), false)) {
    skill->UpdateSkill();
    skill->ClearSkillCD();
    Open<BattleSelectReviveSkillUILogic>(Weak<SkillBase>(&*skill));
  }
}
static void Drawn() {   // one of three skills stays
  Say(PROTO_ARENA_SKILL::TSM_SKILL_RAND_REQUEST_INFO{.unitindex = 1, .skill_ids = {20101, 20301, 70049}});
}
// Replaces whatever keys were held by these two, and nothing here lets them go again.
static void ByKeys() { gHeldKeys = {SDLK_w, SDLK_a}; }   // best with --stick
static void InSmoke() {
  const glm::vec3 place = Own().GetPosition();
  Say(PROTO_ARENA_SKILL::TSM_SKILL_FOG{
      .AttackPos = PROTO_ARENA_SKILL::Coordinate3D{.px = place.x, .pz = place.z}, .UnitIndex = 50, .R = 2500});
}
static void MissilesReady() {   // and some on their way
  Own().TriggerMissileIndicator();
  std::uint32_t unit = 700;
  // Each launcher gets its state and one missile in flight towards unit 3. Fields are set in the
  // order written, so ++unit in UnitIndex has been done when UID reads unit: the first missile is
  // 701 in both. The slot is the launcher's remote index, which ties the missile to the launcher
  // that fired it.
  for (const Ref<ShipBattery>& launcher : Own().Missiles()) {
    const auto slot = std::uint32_t(launcher->RemoteIndex);
    Say(TSM_MISSILE_WEAPON{.UnitIndex = 1, .EquipSlot = slot, .Fire_Index = 2});
    Say(TSM_MISSILE_INIT{.RoleIndex = 1,
                         .UnitIndex = ++unit,
                         .TargetIndex = 3,
                         .Position = Coordinate3D{},
                         .UID = unit,
                         .TargetPosition = Coordinate3D{},
                         .EquipSlot = slot,
                         .state = 1,
                         .InitPosition = Coordinate3D{}});
  }
}
static void TestShips() {   // a sea without a server: keys sink her, raise her and so on
  // Unlike Launched, this leaves the game offline, because the test ship has to go on working
  // without a server after the function returns.
  PlayerShipController::sPlayMode = PlayMode_Offline;
  auto& place = Scene().NewObject("TestShip");
  place.position = Own().GetPosition() + Ahead(Own().GetViewRotation().y) * 50.f;
  place.Add<TEST_ShipController>().ProtoID = 13010;
}
static void Layout() { EditBattleLayout(); }
static void Ranks() {   // one ship of each side is elite
  // The mark is set on the first player of each side before the list is opened, so the list is
  // built with it. Both sides need at least one player, as the first entry is used without a look
  // at the size.
  for (const bool isOfTeam : {true, false}) Battle().GetCampPlayers(isOfTeam)[0]->Role->Elite = 1;
  Open<BattleRankListLogic>();
}
static void Leave() { GetUI<BattleUILogic>().OnClose(); }

// Mines round her, and a circle that her depth charges would cover.
static void Mined() {
  const auto own = PlayerShipController::GetMainPlayerController();
  const glm::vec3 ship = own->GetPosition();
  const float bow = own->GetBodyRotation().y;
  std::uint32_t unit = 900;
  // Each entry is an angle from the bow, a distance, a skill and an owner. The first mine, unit
  // 901, lies 25 degrees to starboard at 45 units; the last, unit 904, belongs to the enemy and
  // lies 35 degrees to port.
  for (const auto& [side, ahead, skill, owner] :
       {std::tuple{25, 45.f, 20209, 1}, {-15, 60.f, 70010, 1}, {12, 30.f, 70021, 1}, {-35, 50.f, 20209, 3}}) {
    const glm::vec3 place = ship + Ahead(bow + float(side)) * ahead;
    const Coordinate3D at{.px = place.x, .pz = place.z};
    // Start and target are the same point, so the mine is laid where it stands and has no way to
    // travel. It has to be created under its unit number before TSM_APPEAR can refer to it.
    Say(TSM_INIT_MINE{.ShipIndex = std::uint32_t(owner),
                      .UnitIndex = ++unit,
                      .type = 2,
                      .skill_id = std::uint32_t(skill),
                      .Shell_info = ShellInfo{.StartPosition = at, .AttackPosition = at}});
    Say(TSM_APPEAR{.Index = unit, .Position = at});
  }
  // The charges are a skill made on the spot, with its cooldown cleared so that the trigger is
  // accepted. Without such a skill the mines are still laid and only the circle is left out.
  if (const auto charges = SkillFactory::CreateSkill(20207, *own, false)) {
    charges->ClearSkillCD();
    charges->OnTriggerSkill(false);
  }
}

// What ships can do on other servers only; tools/standin/scenarios/battles/elsewhere.txt plays it

static Coordinate3D At(float ahead, float aside = 0) {   // of the player's ship
  // Measures along the ship's heading and at right angles to it, with starboard positive: At(45,
  // -14) is 45 units ahead and 14 to port. Height is left at its default, as the messages place
  // things on the water.
  const float bow = Own().GetBodyRotation().y;
  const glm::vec3 place = Own().GetPosition() + Ahead(bow) * ahead + Ahead(bow + 90) * aside;
  return {.px = place.x, .pz = place.z};
}
// The two message families each have a Coordinate3D of their own, so the point is copied over
// field by field. The name is shared with the moment above that takes no arguments; ahead must
// stay without a default, or a bare Struck() would fit both. In the table the type of the field
// picks the right one.
static PROTO_ARENA_SKILL::Coordinate3D Struck(float ahead, float aside = 0) {
  const Coordinate3D place = At(ahead, aside);
  return {.px = place.px, .pz = place.pz};
}
// Gives the player's ship a skill she may not have by herself. Call it before any message that
// names the skill.
static void Learn(std::uint32_t skill) {
  Say(TSM_CREATE_SKILL{
      .UnitIndex = 1,
      .skill_info = PROTO_ARENA_LOGIC::TSkillInfo{
          .StdSkillID = skill, .StdSkillRank = 1, .StdSkillLevel = 1, .std_cd = 100, .count_left = ~0u}});
}
static void Shielded() {   // with titles told anew
  for (const std::uint32_t unit : {1, 2, 3}) {
    Say(PROTO_ARENA_SKILL::TSM_SKILL_ENERGY_SHIELD_INFO{.unitindex = unit, .cur_shield = 3000, .max_shield = 4000});
    Say(TSM_UPDATE_DOMEARMOR_INFO{.unitindex = unit, .armor_max = 2000, .armor_value = 1500});
    // The titles are 8, 9 and 10 for units 1, 2 and 3, so each ship shows a different one.
    Say(TSM_UPDATE_SHOW_TITLE{.Index = unit, .ShowTitle = 7 + unit});
  }
}
static void HeldFast() {
  // The numbers agree with each other: 5000 less the 800 taken off is the 4200 that is left. Unit
  // 3 is named as the one who holds her.
  Say(TSM_UPDATE_IMPRISON_INFO{
      .unitindex = 1, .shield_max = 5000, .shield_value = 4200, .DecValue = 800, .Sourceindex = 3});
}
static void Ghosts() {
  for (const std::uint32_t unit : {1, 2, 3}) {
    // Each ship is first flagged as a ghost, and only then is her time told, 8000 of 10000.
    Say(TSM_PROP_CHANGE{.UnitIndex = unit, .flags = {TFightFlag{.id = kGhost, .value = true}}});
    Say(PROTO_ARENA_SKILL::TSM_SKILL_GHOST_SHIP_INFO{
        .unitindex = unit, .super_time_max = 10000, .super_time_value = 8000});
  }
}
static void Pulses() {
  constexpr std::uint32_t kMode = 70030, kPulse = 70031;
  // Both skills have to exist before the messages, which refer to the mode by its number. The
  // state reports two of three shells left, and the shell then flies from the ship to a point 60
  // ahead and 25 to starboard.
  Learn(kMode);
  Learn(kPulse);
  Say(PROTO_ARENA_SKILL::TSM_SKILL_EMP_INFO{.skill_stdid = kMode,
                                            .skill_state = 1,
                                            .unitindex = 1,
                                            .shell_max = 3,
                                            .shell_count = 2,
                                            .radii = 1500,
                                            .effect_time = 25000});
  Say(PROTO_ARENA_SKILL::TSM_SKILL_EMP_ATTACK{
      .UnitIndex = 1,
      .Shells = PROTO_ARENA_SKILL::ShellInfo{.UID = 9001, .StartPosition = Struck(0), .AttackPosition = Struck(60, 25)},
      .Speed = 40,
      .skill_stdid = kMode});
}
static void MinesCleared() {
  for (const std::uint32_t unit : {901, 902, 903}) {
    // The unit number gives the place: 901 lies 14 to port, 902 straight ahead and 903 14 to
    // starboard. The cast comes before the subtraction, because in unsigned numbers 901 - 902
    // would wrap round. After a second the middle mine goes off and the outer two remain.
    const Coordinate3D place = At(45, 14 * (float(unit) - 902));
    Say(TSM_INIT_MINE{.ShipIndex = 3,
                      .UnitIndex = unit,
                      .type = 2,
                      .skill_id = 20209,
                      .Shell_info = ShellInfo{.StartPosition = place, .AttackPosition = place}});
    Say(TSM_APPEAR{.Index = unit, .Position = place});
  }
  GameManager::TimeManager().RegisteTime(1, [] { Say(TSM_SETOFF_MINE{.UnitIndex = 902}); });
}
static void Painted() {   // torpedoes and mines in all colours, and an enemy's mines beyond them
  constexpr int kTorpedoes = 2200, kMines = 2300;
  for (int colour = 1; colour <= 6; ++colour) {
    // Gives each colour a lane of its own, 5 units wide and centred on the bow: colour 1 runs 12.5
    // to port and colour 6 runs 12.5 to starboard. Everything of one colour shares that lane, at
    // different distances.
    const auto place = [&](float ahead) {
      const Coordinate3D at = At(ahead, (float(colour) - 3.5f) * 5);
      return glm::vec3(at.px, 0, at.pz);
    };
    BulletManager::Spawn(GetMetaData<StdBullet>(kTorpedoes + colour), -1)->Fire(&Own(), 9, place(10), place(72));
    for (const auto& [owner, ahead] : {std::pair{1, 28.f}, {3, 46.f}}) {
      // These are spawned directly and not by messages, so the fields a message would fill are set
      // by hand, before Fire. bRemote is true for the enemy's mines only. Rows 2301 to 2306 must
      // describe sea mines, since the cast result is used without a test.
      const auto mine = dynamic_cast<SeaMine*>(BulletManager::Spawn(GetMetaData<StdBullet>(kMines + colour), -1).Get());
      mine->mCircle = 2;
      mine->bRemote = owner != 1;
      mine->Fire(Battle().GetShipController(owner), 0, place(ahead), place(ahead));
      mine->AppearBullet(place(ahead));
    }
  }
}
static void ChargesBelow() {
  constexpr std::uint32_t kCharges = 20207;
  Learn(kCharges);
  Say(PROTO_ARENA_SKILL::TSM_SKILL_DEPTHCHARGE_EFFECT{
      .AttackPos = Struck(50), .ShipIndex = 1, .skill_stdid = kCharges, .Radii = 2000});
  // Half of an unsigned step is wanted, hence the float: 911 lies 10 to port of the circle's
  // centre and 912 lies 10 to starboard. After one second the first is taken away and the second
  // stays.
  for (const std::uint32_t unit : {911, 912})
    Say(PROTO_ARENA_SKILL::TSM_SKILL_DEPTHCHARGE_BULLT{
        .AttackPos = Struck(50, 20 * (float(unit) - 911.5f)), .ShipIndex = 1, .UnitIndex = unit});
  GameManager::TimeManager().RegisteTime(
      1, [] { Say(PROTO_ARENA_SKILL::TSM_SKILL_DEPTHCHARGE_BULLT_DISAPPEAR{.UnitIndex = 911}); });
}
static void Relayed() {   // and the next press improves a skill
  constexpr std::uint32_t kLight = 1032;
  Say(PROTO_ARENA_SKILL::TSM_SKILL_TRANSFER_EFFECT{
      .skill_stdid = 70042, .unitindex = 1, .form_index = 1, .to_index = 3, .shell_id = kLight});
  PROTO_ARENA_SKILL::TSM_SKILL_EVOLUTION_SKILL_INFO news{.skill_stdid = 70025, .unitindex = 1};
  // The ids are read from the skills she really has, so the news fits any ship. Those at even
  // places, 0, 2, 4 and so on, may be improved and the others may not, which shows both states
  // side by side.
  for (int i = 0; i < Own().ASkillManager().GetSkillCount(); ++i)
    news.evoSkill.push_back(
        PROTO_ARENA_SKILL::TMEvoSkill{.skill_stdid = std::uint32_t(Own().ASkillManager().GetSkillByIndex(i)->Id()),
                                      .evo_cnt = 1,
                                      .is_can_evo = i % 2 == 0});
  Say(news);
}
static void SecondLife() {
  // She must be dead before the news of her revival comes, which then allows 12000 until she
  // returns.
  SinkSelf();
  Say(PROTO_ARENA_SKILL::TSM_SKILL_REVIVE_SELF_INFO{.unitindex = 1, .revive_time = 12000});
}

std::span<const Moment> Moments() {
  // One function may serve several rows, as Points, Layout, SunkInMoba and LookOnAtCarrier do.
  // Where a moment sets a timer, its fifth value is larger than the delay: 8 against 7 for
  // "steered", 6 against 4 for "aloft", 1.4 against 1 for "mines-cleared". Keep that in step when
  // either number changes. Rows with a sixth value need that ship for what their functions use.
  static constexpr Moment moments[] = {{"waiting", emBattleType_CTF, Flags, nullptr},
                                       {"classic-board", emBattleType_CTF, nullptr, LoadClassic},
                                       {"camera", emBattleType_CTF, nullptr, FlyCamera, 3},
                                       {"chained", emBattleType_CTF, nullptr, Chained},
                                       {"unchained", emBattleType_CTF, nullptr, Unchained},
                                       {"raising", emBattleType_CTF, nullptr, Raising},
                                       {"drawn", emBattleType_CTF, nullptr, Drawn},
                                       {"keys", emBattleType_CTF, nullptr, ByKeys},
                                       {"in-smoke", emBattleType_CTF, nullptr, InSmoke, 5},
                                       {"missiles", emBattleType_CTF, nullptr, MissilesReady, 1, 16005},
                                       {"test-ships", emBattleType_CTF, nullptr, TestShips, 3},
                                       {"flags", emBattleType_CTF, Flags, Points},
                                       {"warned", emBattleType_CTF, nullptr, Warned},
                                       {"sunk", emBattleType_CTF, nullptr, Sunk},
                                       {"clanwar", emBattleType_CTF, nullptr, SunkInClanWar},
                                       {"moba", emBattleType_MobaPVE, nullptr, SunkInMoba},
                                       {"worldboss", emBattleType_WorldBoss, nullptr, SunkByBoss},
                                       {"helperless", emBattleType_WorldBoss, nullptr, HelperSunkByBoss},
                                       {"news", emBattleType_MobaPVE, nullptr, News},
                                       {"streaks", emBattleType_CTF, nullptr, Streaks},
                                       {"unbroken", emBattleType_CTF, nullptr, Unbroken},
                                       {"killshow", emBattleType_Die, Flags, Duel},
                                       {"stages", emBattleType_FlagDefine, Stages, nullptr},
                                       {"bounty", emBattleType_Bounty, nullptr, Points},
                                       {"zombies", emBattleType_Zombie, nullptr, nullptr},
                                       {"watching", emBattleType_Die, Flags, LookOn},
                                       {"watching-carrier", emBattleType_Die, Flags, LookOnAtCarrier, 3},
                                       {"watching-coop", emBattleType_PVE, nullptr, LookOnAtCarrier, 3},
                                       {"buffs", emBattleType_CTF, nullptr, Buffs},
                                       {"torpedoes", emBattleType_CTF, nullptr, Aimed, 0.8f, 12010},
                                       {"launched", emBattleType_CTF, LookToPort, Launched, 0.8f, 12010},
                                       {"silenced", emBattleType_CTF, nullptr, Silenced},
                                       {"airdefence", emBattleType_CTF, nullptr, AirDefence},
                                       {"aloft", emBattleType_CTF, nullptr, Aloft, 6, 14001},
                                       {"from-above", emBattleType_CTF, nullptr, AloftFromAbove, 9, 14001},
                                       {"edge", emBattleType_CTF, nullptr, AtTheEdge, 6, 14001},
                                       {"steered", emBattleType_CTF, nullptr, Steered, 8},
                                       {"fancy-dress", emBattleType_CTF, nullptr, FancyDress, 6, 11001},
                                       {"offered", emBattleType_CTF, nullptr, Offered},
                                       {"struck", emBattleType_CTF, nullptr, Struck},
                                       {"horizon", emBattleType_CTF, nullptr, Horizon, 0.1f},
                                       {"aground", emBattleType_CTF, nullptr, Aground, 0.35f},
                                       {"shut-in", emBattleType_CTF, nullptr, ShutIn, 8},
                                       {"zones", emBattleType_DiamondBattle, nullptr, Zones, 5},
                                       {"behind-land", emBattleType_CTF, nullptr, BehindLand},
                                       {"won", emBattleType_CTF, nullptr, Won},
                                       {"lost", emBattleType_CTF, nullptr, Lost},
                                       {"loading", emBattleType_Die, nullptr, Load},
                                       {"loadingboss", emBattleType_PVE, nullptr, LoadAgainstBoss},
                                       {"fog", emBattleType_CTF, nullptr, Fog},
                                       {"rain", emBattleType_CTF, nullptr, Rain},
                                       {"smoke", emBattleType_CTF, nullptr, Smoke},
                                       {"guarded", emBattleType_CTF, nullptr, Guarded},
                                       {"dived", emBattleType_CTF, Dived, nullptr, 0.8f, 15012},
                                       {"decoy", emBattleType_CTF, nullptr, Decoy},
                                       {"mined", emBattleType_CTF, nullptr, Mined},
                                       {"painted", emBattleType_CTF, nullptr, Painted, 1.4f},
                                       {"told", emBattleType_CTF, nullptr, Told},
                                       {"shielded", emBattleType_CTF, nullptr, Shielded},
                                       {"held-fast", emBattleType_CTF, nullptr, HeldFast},
                                       {"ghosts", emBattleType_CTF, nullptr, Ghosts, 2},
                                       {"pulses", emBattleType_CTF, nullptr, Pulses, 1},
                                       {"mines-cleared", emBattleType_CTF, nullptr, MinesCleared, 1.4f},
                                       {"charges-below", emBattleType_CTF, nullptr, ChargesBelow, 1.4f},
                                       {"relayed", emBattleType_CTF, nullptr, Relayed, 1.2f},
                                       {"second-life", emBattleType_CTF, nullptr, SecondLife, 2},
                                       {"haunted", emBattleType_Zombie, nullptr, Haunted},
                                       {"welcomed", emBattleType_CTF, nullptr, Welcomed},
                                       {"dressed", emBattleType_CTF, Dressed, nullptr},
                                       {"talked", emBattleType_CTF, nullptr, Talked},
                                       {"writing", emBattleType_CTF, nullptr, Writing},
                                       {"overheard", emBattleType_Die, Flags, Overheard},
                                       {"spyglass", emBattleType_CTF, Flags, Spyglass},
                                       {"praised", emBattleType_CTF, Flags, Praised},
                                       {"crowd", emBattleType_CTF, Flags, Crowd},
                                       {"melee", emBattleType_CTF, Flags, Melee, 2},
                                       {"scratched", emBattleType_Die, Flags, Scratched, 0.3f},
                                       {"wounded", emBattleType_Die, Flags, Wounded, 0.3f},
                                       {"held", emBattleType_CTF, nullptr, Held, 2},
                                       {"salvo", emBattleType_CTF, Flags, Salvo, 0.75f},
                                       {"arms", emBattleType_CTF, nullptr, Arms, 0.8f},
                                       {"towers", emBattleType_Moba, nullptr, SunkInMoba},
                                       {"settings", emBattleType_CTF, nullptr, Settings},
                                       {"layout", emBattleType_CTF, nullptr, Layout},
                                       {"royale-layout", emBattleType_DiamondBattle, nullptr, Layout},
                                       {"ranks", emBattleType_CTF, nullptr, Ranks},
                                       {"leave", emBattleType_CTF, nullptr, Leave}};
  // The span only points at the table and does not copy it. The array is static, so the view stays
  // valid after the function has returned.
  return moments;
}
