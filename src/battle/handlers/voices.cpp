// Voices, marks on the map, chat and what is made of sinkings.
#include "battle/handlers/voices.h"

#include "battle/control/battle_events.h"
#include "battle/handlers/units.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/ships/effect_notices.h"
#include "core/device/game_prefs.h"
#include "core/device/path_manager.h"
#include "core/game_manager.h"
#include "core/random.h"
#include "core/sound/sound_player.h"
#include "core/stages/arena_connection.h"
#include "core/stages/run_flags.h"
#include "core/timers.h"
#include "data/global/battle/battle_chat.h"
#include "engine/lang/localise.h"
#include "engine/world/camera.h"
#include "messages/PROTO_ARENA_CHAT.h"
#include "messages/PROTO_ARENA_LOGIC.h"
using namespace PROTO_ARENA_LOGIC;

// What a notice tells by its TemplateId
enum : std::uint32_t { kFirstBloodNotice = 999991, kTwoSunk, kThreeSunk, kRemovedForIdling = 999995 };

namespace {
// UpdatePlayerKillNoticeNew finds a row by the notice's TemplateId. theirSpeaker counts only when
// the killer isn't on the player's team; for one of ours the speaker is Team.
struct Streak {
  std::uint32_t notice;
  const char* text;
  int kills;                  // or kFirstBlood
  int ourVoice, theirVoice;   // calls: when one of ours did it, and one of them
  VoiceOf theirSpeaker;
};
}   // namespace
// First blood differs from the other rows: when the enemy draws it, FirstLoss is spoken by a
// captain of our own team, while NotBad and Monster come from the enemy's side.
static constexpr Streak kStreaks[]{
    {kFirstBloodNotice, "一血", kFirstBlood, CaptainsCall::FirstBlood, CaptainsCall::FirstLoss, VoiceOf::Team},
    {kTwoSunk, "双杀敌舰", 2, CaptainsCall::TwoDown, CaptainsCall::NotBad, VoiceOf::Enemies},
    {kThreeSunk, "三杀敌舰", 3, CaptainsCall::ThreeDown, CaptainsCall::Monster, VoiceOf::Enemies}};

inline namespace NetDataReceiver_Arena {
void SendToServerPlayerQuickVoice(int id) { Send(CM_QUICK_VOICE, {.VoiceSerial = std::uint32_t(id)}); }
// Picks one of the computer's captains at random and posts the same local event as
// OnReceiveHandleQuickVoice, so the screen gets his line just as it gets one from the server.
void RandomPlayQuickVoice(int id, VoiceOf who) {
  // The upper bound is left out, as the index drawn below relies on: 0 to 8 come up, and 0, 1 and
  // 2 go on.
  if (RandomRange(0, 9) > 2) return;   // they speak one time in three
  List<int> speakers;
  for (auto& ship : Battle().GetAllShips())
    if (ship->IsAIShip() && (who == VoiceOf::All || ship->IsTeam() == (who == VoiceOf::Team)))
      speakers.push_back(ship->RemoteIndex);
  // Without this an empty list would be indexed, for instance when Enemies is asked for and no
  // computer sails on that side.
  if (speakers.empty()) return;
  const int speaker = speakers[RandomRange(0, int(speakers.size()))];
  Tell(MsgCmd_PlayerQuickVoice,
       New<TSM_QUICK_VOICE>(TSM_QUICK_VOICE{.RoleIndex = std::uint32_t(speaker), .VoiceSerial = std::uint32_t(id)}));
}
void SendToServerPlayerVoiceSwitch() {
  Send(CM_VOICE_SWITCH, {.type = GamePrefs::GetIntValue(PrefsType_GameRealVoice, 0) != 0});
}
// The map's y travels as position_z, and OnReceiveHandleMapNotice puts it back into y; the two
// must stay in step.
void SendToServerMapNotice(glm::vec3 place) { Send(CM_MAP_NOTICE, {.position_x = place.x, .position_z = place.y}); }
void SendBattleChat(int channel, const std::string& text) {
  Send(PROTO_ARENA_CHAT::CM_CHAT, {.Type = PROTO_ARENA_CHAT::EChatChannel(channel), .Text = text});
}

static void OnReceiveHandleQuickVoice(const TSM_QUICK_VOICE& msg) {
  Tell(MsgCmd_PlayerQuickVoice, New<TSM_QUICK_VOICE>(msg));
}
static void OnReceiveHandleRealVoice(const TSM_VOICE& msg) { Tell(MsgCmd_PlayerRealVoice, New<TSM_VOICE>(msg)); }
static void OnReceiveHandleNoticeMoba(const TSM_NOTICEMOBA& msg) { Tell(MsgCmd_NoticeMoba, New<TSM_NOTICEMOBA>(msg)); }
static void OnReciveBattleChat(const PROTO_ARENA_CHAT::TSM_CHAT& msg) { Datas<BattleChats>().AddBattleChat(msg); }
static void OnReceiveHandleMapNotice(const TSM_MAP_NOTICE& msg) {
  const auto ship = Battle().GetShipController(int(msg.RoleIndex));
  // Marks from the other side, or from a number that no ship has, are dropped.
  if (ship && ship->IsTeam()) Tell(MsgCmd_UpdateMapNotice, glm::vec3(msg.position_x, msg.position_z, 0));
}

// The server takes away who doesn't play. He isn't to come back by himself, and reads why.
static void UpdatePlayerKillNotice(ShipController& ship, const TSM_NOTICE& msg) {
  if (!ship.IsMainActor() || msg.TemplateId != kRemovedForIdling) return;
  gRunFlags.AutoConnect = false;
  ArenaFailedMsg = Localise("ID_GuaJiTiShi");
}
// Example: 999992 from an enemy matches kTwoSunk, so NotBad goes to a captain of Enemies and the
// screen is told of 2 kills. A TemplateId without a row does nothing.
static void UpdatePlayerKillNoticeNew(ShipController& killer, const TSM_NOTICE& msg) {
  constexpr float kCaptainsSpeak = 5;   // seconds later
  for (const Streak& streak : kStreaks) {
    if (msg.TemplateId != streak.notice) continue;
    const int line = killer.IsTeam() ? streak.ourVoice : streak.theirVoice;
    const VoiceOf speaker = killer.IsTeam() ? VoiceOf::Team : streak.theirSpeaker;
    // line and speaker are copied, since the callback runs after this function has returned.
    // Whether the battle is over is asked only when the time is up.
    GameManager::TimeManager().RegisteTime(kCaptainsSpeak, [line, speaker] {
      if (!Battle().IsGameEnd()) RandomPlayQuickVoice(line, speaker);
    });
    Tell(MsgCmd_PlayerKillInfo,
         BattleDeathNotice{killer.GetPlayerRoleName(false), streak.text, true, streak.kills, killer.RemoteIndex});
  }
}

const Handlers kArenaVoices{
    {SM_QUICK_VOICE, OnReceiveHandleQuickVoice},
    {SM_VOICE, OnReceiveHandleRealVoice},
    {SM_NOTICEMOBA, OnReceiveHandleNoticeMoba},
    {SM_MAP_NOTICE, OnReceiveHandleMapNotice},
    {PROTO_ARENA_CHAT::SM_CHAT, OnReciveBattleChat},
    ToShip(SM_NOTICE,
           [](ShipController& ship, const TSM_NOTICE& msg) {
             // Both get the same message and sort it by TemplateId; 999995 stands in no streak
             // row, so at most one of them acts.
             UpdatePlayerKillNotice(ship, msg);
             UpdatePlayerKillNoticeNew(ship, msg);
           }),
    ToShip(SM_VOICE_EFFECT,
           [](ShipController&, const TSM_VOICE_EFFECT& msg) {
             // It sounds from where the camera is; the ship serves only to let the message through
             // ToShip.
             SoundPlayer::PlayAudioSource(PathManager::GetSoundPath(msg.Params.Get()),
                                          ActorController::GetCachedCamera().Object().WorldPosition(), 1, 50,
                                          SoundType::BattleRecord);
           }),
};
}
