// Warnings stand in one row, each as long as its cause lasts.
#include "battle/hud/news/battle_warnings.h"

#include <array>

#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/controller_manager.h"
#include "battle/hud/news/BattleQuickVoice.h"
#include "battle/hud/sights/ScreenEffect.h"
#include "battle/projectiles/ArcBullet.h"
#include "battle/ships/PlayerShipController.h"
#include "core/sound/sound_player.h"
#include "core/stages/battle_clock.h"
#include "data/global/social/chat_blacklist.h"
#include "engine/device/recording.h"
#include "engine/lang/rounding.h"
#include "engine/scene/clock.h"
#include "engine/widgets/markup.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdEffectNotify.h"

// Keeps the row of warnings up to date and plays the calls of others one by one. Messages leave
// timers and flags in BattleWarnings; its Update turns them and the ship's state into a table of
// rows, and fills the grid when the set of rows has changed. QuickVoices queues what comes in, and
// its Update takes the next when the last has been heard and its name has stood long enough.
// kCountsEach has to match how often BattleWarnings::Update is called, or the timers run at the
// wrong speed.
constexpr float kCountsEach = 0.1f, kLongDelay = 3;   // seconds
constexpr int kMissileNotice = 7023;

static bool IsAircraftAtEdge(const ShipController& ship) {
  return std::ranges::any_of(std::array{TorpedoAirforce, BomberAirforce, Fighter}, [&](EAirforceType type) {
    const auto group = ship.GetAirforceManager(type);
    return group && group->IsUp() && group->IsAtEdge();
  });
}
static bool IsShortOfAir(ShipController& ship) {   // then the boat comes up by itself
  constexpr float kLast = 10;                      // seconds
  return ship.IsQianTing() && ship.IsShipDivingDown() && ship.Player().mShipDivingTime <= kLast;
}
static bool IsLandBetween(const PlayerShipController& own) {   // missiles and aircraft fly over it
  const auto target = own.GetTarget();
  // Only guns need a free path here, so a ship with missiles or without main batteries gets no
  // warning. The path is tried from the point she aims from to the target's centre.
  return target && !own.HaveMissileWeapon() && !own.MainBatterys().empty() &&
         !ShellsReach(own.GetHeadFollow().TargetVisualCollimationBaseWorldPos(), target->GetCenterPos());
}
void BattleWarnings::Update(ShipController& ship) {
  struct Row {
    bool isOn;
    const char *icon, *text;
  };
  // Counts down and tells in one go, so each timer may pass through it only once in an Update.
  // Behind an && that fails it would not run, and the timer would stand still.
  const auto isRunning = [](float& seconds) { return (seconds = std::max(seconds - kCountsEach, 0.f)) > 0; };
  const auto own = dynamic_cast<const PlayerShipController*>(&ship);
  const bool isAtHelm = own && own->IsCameraLookAtShip();
  // obstacle is what holds the ship while the camera is on her. While the player looks elsewhere
  // it is None, and the HeldAway row stands for whatever held says.
  const Obstacle held = own ? own->HeldBy() : Obstacle::None, obstacle = isAtHelm ? held : Obstacle::None;
  const bool isAground = obstacle == Obstacle::Land;
  const WayOut out = isAtHelm ? own->FindWayOut() : WayOut::None;
  const bool hasStopped = own && own->HasLostOrder();
  const bool isGoingDown = ship.IsShipDivingDown() && !ship.GetIsRealDivingDown();
  // The order here is the order in the grid, and the place of a row is its bit in mShown, so there
  // is room for 32. own is null when the ship is no PlayerShipController; isAtHelm and hasStopped
  // are false then, which is why rows that use own ask them first.
  const Row rows[] = {{ArenaSynTime::DelayTime >= kLongDelay, "信号1", "ID_Battle_NoAnswer"},
                      {!isAtHelm && held != Obstacle::None, "anchor", "ID_Battle_HeldAway"},
                      {out == WayOut::Rudder, "anchor", "ID_Battle_ShutIn"},
                      {isAground && out == WayOut::Astern, "anchor", "ID_Battle_Aground"},
                      {isAground && out == WayOut::Ahead, "anchor", "ID_Battle_AgroundAstern"},
                      {obstacle == Obstacle::Ship && out != WayOut::Rudder, "anchor", "ID_Battle_ShipInTheWay"},
                      {obstacle == Obstacle::Edge, "anchor", "ID_Battle_SeaEnds"},
                      {hasStopped && own->HasHitShip(), "anchor", "ID_Battle_StoppedByShip"},
                      {hasStopped && !own->HasHitShip(), "anchor", "ID_Battle_EngineStopped"},
                      {isAtHelm && IsLandBetween(*own), "aim", "ID_Battle_LandBetween"},
                      {ship.Player().BeFound && !ship.IsShipDivingDown(), "sight", "ID_BeFound"},
                      {ship.Player().BeFound && isGoingDown, "sight", "ID_BeFoundUntilDeep"},
                      {ship.Player().BeFound && ship.GetIsRealDivingDown(), "sight", "ID_BeHeard"},
                      {isRunning(mCarrierTime), "strike", "ID_HangMuBeAttack"},
                      {isRunning(mSubmarineTime), "depth", "ID_QianTingBeAttack"},
                      {isRunning(mAircraftTime), "strike", "ID_EnimyAirforceFound"},
                      {mIsLocked, "aim", "ID_LockedByMissile"},
                      {IsAircraftAtEdge(ship), "rudder", "ID_AirforceAtEdge"},
                      {IsShortOfAir(ship), "depth", "ID_Battle_AirRunsOut"}};
  // This and the revive time change while the rows stay the same, so they come before the early
  // return.
  mAirforceTip->text = isRunning(mNoAircraftTime) ? Localise("ID_AllAirforceDie") : "";
  UpdateRevieSelfTime();
  List<const Row*> shown;
  std::uint32_t bits = 0;
  for (std::size_t i = 0; i < std::size(rows); ++i)
    if (rows[i].isOn) {
      shown.push_back(&rows[i]);
      bits |= 1u << i;
    }
  // The rows' texts are fixed, so the same bits mean the same cells and nothing needs filling. A
  // text with a running number in it would freeze here.
  if (std::exchange(mShown, bits) == bits) return;
  mGrid.Fill(shown.size(), [&](Warning& cell, int i) {
    cell.mIcon->spriteName = shown[i]->icon;
    cell.mText->text = Localise(shown[i]->text);
  });
}

void BattleWarnings::OnLockedByMissile(const Any& locked) {
  mIsLocked = locked.Get<bool>();
  if (mIsLocked) PlayerShipController::PlayerAddLocEffectNotify(kMissileNotice);
  const auto lens = ScreenEffect::Instance();
  if (lens) mIsLocked ? lens->EnableCameraMissiletrack() : lens->DisableCameraMissiletrack();
}

void BattleWarnings::OnSkillRevieSelfInfo(const Any& milliseconds) {
  const int seconds = int(milliseconds.Get<int>() / 1000);
  // Counts whole seconds: 4500 ms give 4. Less than 1000 ms ends it, since -1 lies behind the
  // clock and UpdateRevieSelfTime then hides the node.
  mRevieSelfEnd = seconds ? gClock.seconds + seconds : -1;
}
void BattleWarnings::UpdateRevieSelfTime() {
  const float left = float(mRevieSelfEnd - gClock.seconds);
  mSkillRevive.SetActive(left > 0);
  if (left > 0)
    mReviveTime->text =
        Localise("ID_BattleSkillReviveTime", left > 10 ? Format("{0}", WholePart(left)) : Format("{0:0.0}", left));
}

// Voices

constexpr float kNameStays = 1.5f;
enum { kHeardByTeam = 1, kHeardByAll };   // StdEffectNotify.play_camp

static bool IsSilenced(const std::string& name) {   // by the player
  const bool* isSilenced = Datas<ChatBlacklists>().BattleShieldPlayerInfo.TryGet(name);
  return isSilenced && *isSilenced;
}

void QuickVoices::Init() { mQuickVoice.SetActive(false); }

void QuickVoices::PushPlayerQuickVoice(const Any& call) {
  mQuickVoices.push_back({.call = call.Get<Ref<PROTO_ARENA_LOGIC::TSM_QUICK_VOICE>>()});
}
void QuickVoices::PlayerRealVoice(const Any& speech) {
  mQuickVoices.push_back({.speech = speech.Get<Ref<PROTO_ARENA_LOGIC::TSM_VOICE>>()});
}

void QuickVoices::Update() {
  mLeastTime -= gClock.delta;
  if (mLeastTime > 0 || (mPlayedQuickVoice && mPlayedQuickVoice->IsPlaying())) return;
  mPlayedQuickVoice = nullptr;
  mQuickVoice.SetActive(false);
  if (mQuickVoices.empty()) return;
  // Copied, since the erase below takes the entry out of the list.
  const Heard next = mQuickVoices[0];
  mQuickVoices.erase(mQuickVoices.begin());
  // If Play refuses a call, the node stays hidden and mLeastTime is not set again, so the next in
  // the queue gets its turn in the next frame.
  mQuickVoice.SetActive(next.call ? Play(*next.call) : Play(*next.speech));
}

bool QuickVoices::Play(const PROTO_ARENA_LOGIC::TSM_QUICK_VOICE& call) {
  const auto own = PlayerShipController::GetMainPlayerController();
  const auto speaker = Battle().GetShipController(int(call.RoleIndex));
  const auto line = FindMetaData<StdEffectNotify>(int(call.VoiceSerial));
  if (!own || !speaker || !line) return false;
  if (IsSilenced(speaker->Player().NetInfo->Role->Name.Get())) return false;   // the computer's captains have keys
  // A line for the team is dropped when the speaker isn't of it, and so is a line with any other
  // play_camp.
  if (line->play_camp != kHeardByAll && !(line->play_camp == kHeardByTeam && speaker->IsTeam())) return false;
  mPlayedQuickVoice = own->AddLocEffectNotify(int(call.VoiceSerial));
  std::string said;
  // Looks for the words among the lines of this mode. A serial that isn't there still sounds and
  // shows the name, just without words.
  for (const auto& known : BattleQuickVoice::Lines())
    if (known.effect == int(call.VoiceSerial)) said = Localise(known.text);
  ShowSpeaker(speaker->GetPlayerRoleName(false), speaker->IsTeam(), said);
  return true;
}
void QuickVoices::ShowSpeaker(const std::string& name, bool isOfTeam, const std::string& said) {
  mLeastTime = kNameStays;
  mQuickVoiceName->text = Format("[{0}]{1}[-] {2}", isOfTeam ? "54fdff" : "ffa866", AsWritten(name), said);
  mQuickVoice.SetActive(true);
}

// What he has recorded. A talk as it happens comes over the voice channel.
bool QuickVoices::Play(const PROTO_ARENA_LOGIC::TSM_VOICE& speech) {
  if (IsSilenced(speech.RoleName.Get())) return false;
  // If the recording can't be read, the name still stands for kNameStays, without a sound.
  if (const auto recording = ReadRecording(speech.DataStream.Get()))
    mPlayedQuickVoice = SoundPlayer::PlayVoice(std::make_shared<SoundClip>(*recording));
  const auto speaker = Battle().GetShipController(int(speech.RoleIndex));
  // A speaker whose ship isn't found gets the team's colour.
  ShowSpeaker(speech.RoleName.Get(), !speaker || speaker->IsTeam(), "");
  return true;
}
