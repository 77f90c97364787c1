// Flags as the server reports them; between two reports the clock goes on.
#include <cmath>

#include "battle/control/controller_manager.h"
#include "battle/hud/BattleInfoLogic.h"
#include "battle/hud/modes.h"
#include "battle/ships/PlayerShipController.h"
#include "core/text/durations.h"
#include "data/global/matches/arena.h"
#include "engine/lang/rounding.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
using namespace PROTO_ARENA_LOGIC;

// Keeps a state for each flag, fed by the server's messages, and draws them as a row of cells, or
// as one bar when IsSingle holds. Creating messages put a state into the list; progress and
// ownership messages find it there by its unit index, so it has to be in the list before they can
// change it. In each frame the clock carries on the captures that aren't suspended, the alarm is
// checked, and then the row or the bar is drawn from the same states.
constexpr int kFlagAlarm = 1014;
constexpr float kAlarmGap = 10;   // seconds

// False for an empty list, too, which is why Update may read mStates[0] behind it.
bool FlagBars::IsSingle() const { return mStates.size() == 1 && !HasFlagRow(); }

// Being suspended also stops the clock in Update, so the seconds stay at 0 until the next
// progress.
static void Rest(auto& state) {   // nobody takes it
  state.taker = 0;
  state.seconds = 0;
  state.isSuspended = true;
}
// While a flag is single, its taker may well be its owner. When a second one joins it, that would
// look like a capture, so it is cleared.
void FlagBars::ForgetHolders() {   // there are others: who has one and stays there takes nothing
  for (State& state : mStates)
    if (!IsSingle() && state.taker == state.owner) Rest(state);
}

void FlagBars::Create(const Any& body) {
  const auto& flag = body.Get<Ref<TSM_INIT_FLAG>>();
  std::erase_if(mStates, [&](const State& state) { return state.unit == flag->UnitIndex; });   // told again
  // Keeps the list in order of unit: with 3 and 7 there, 5 goes before 7.
  const auto next = std::ranges::find_if(mStates, [&](const State& state) { return state.unit > flag->UnitIndex; });
  // The total is in seconds and at least 1, as Show and ShowSingle divide by it: a TimeCount of 0
  // gives 1, 20000 gives 20.
  mStates.insert(
      next, {.unit = flag->UnitIndex, .owner = flag->BelongCampID, .total = std::max(flag->TimeCount / 1000.f, 1.f)});
  // After the insertion, since IsSingle goes by the number of states; SetProgress needs the new
  // state in the list as well.
  ForgetHolders();
  SetProgress(flag->UnitIndex, flag->CampID, flag->progress, flag->suspended);
  Show();
}

void FlagBars::Progress(const Any& body) {
  const auto& update = *body.Get<Ref<TSM_FLAG_UPDATE>>();
  SetProgress(update.UnitIndex, update.CampID, update.progress, update.suspended);
}
void FlagBars::SetProgress(std::uint32_t unit, std::uint32_t taker, std::uint32_t milliseconds, bool isSuspended) {
  for (State& state : mStates) {
    // With several flags a report that names the owner as taker is passed over, and the state
    // stays as it was.
    const bool isHolder = taker != 0 && taker == state.owner && !IsSingle();
    if (state.unit != unit || isHolder) continue;
    state.taker = taker;
    state.seconds = milliseconds / 1000.f;
    state.isSuspended = isSuspended || taker == 0;
  }
}

// Each side has a crystal; the player's stands on the left.
void FlagBars::CreateCrystal(const Any& body) {
  const auto& flag = *body.Get<Ref<TSM_INIT_FLAG_MULTISTAGE>>();
  // StageBar hears the same message; here it counts in crystal battles alone.
  if (BattleMode() != WARSHIP::emBattleType_Crystal) return;
  std::erase_if(mStates, [&](const State& state) { return state.unit == flag.UnitIndex; });
  const bool isOurs = flag.CampInit == Datas<Arena>().GetMyLoadingCamp();
  // Ordered by side, not by unit: ours goes to the front, the other to the end, whichever is told
  // first.
  mStates.insert(isOurs ? mStates.begin() : mStates.end(),
                 {.unit = flag.UnitIndex,
                  .owner = flag.CampInit,
                  .total = flag.TimeCount.empty() ? 1 : std::max(flag.TimeCount[0] / 1000.f, 1.f)});
  ForgetHolders();
  SetProgress(flag.UnitIndex, flag.CampID, flag.progress, flag.suspended);
}
void FlagBars::ProgressOfCrystal(const Any& body) {
  const auto& update = *body.Get<Ref<TSM_FLAG_UPDATE_MULTISTAGE>>();
  SetProgress(update.UnitIndex, update.CampID, update.progress, update.suspended);
}

void FlagBars::Belong(const Any& body) {   // the capture is over
  const auto& owner = *body.Get<Ref<TSM_FLAG_BELONG>>();
  for (State& state : mStates)
    if (state.unit == owner.UnitIndex) {
      state.owner = owner.CampID;
      // With several the next capture starts from nothing. A single one keeps taker and seconds,
      // for its bar shows them.
      if (!IsSingle()) Rest(state);
    }
}

// A single flag's comes at once, those of several after a while.
void FlagBars::Init() { mCurFlagVoiceTime = HasScores() ? kAlarmGap : 0; }
void FlagBars::SoundAlarm(bool isThreatened) {
  const bool isTaken = std::ranges::any_of(mStates, [](const State& state) { return !state.isSuspended; });
  // With scores the gap runs down only under threat. Without them our own capture uses it up, too,
  // so the alarm can be due as soon as the enemy takes over.
  if (HasScores() ? isThreatened : isTaken) mCurFlagVoiceTime -= gClock.delta;
  if (!isThreatened || mCurFlagVoiceTime > 0) return;
  PlayerShipController::PlayerAddLocEffectNotify(kFlagAlarm);
  mCurFlagVoiceTime = kAlarmGap;
}

void FlagBars::Update() {
  bool isThreatened = false;
  const std::uint32_t mine = Datas<Arena>().GetMyLoadingCamp();
  for (State& state : mStates) {
    if (!state.isSuspended) state.seconds += gClock.delta;
    // A single one may run past its total, as its time is shown counting up. The others stop
    // there, or the time left would fall below 0.
    if (!IsSingle()) state.seconds = std::min(state.seconds, state.total);
    // An enemy who holds a single flag is a threat for as long as he does; with several, only one
    // who takes what isn't his.
    isThreatened |= !state.isSuspended && state.taker != mine && (IsSingle() || state.taker != state.owner);
  }
  SoundAlarm(isThreatened);
  mGrid->SetActive(Battle().IsGameStart() && !IsSingle());
  mFlagObj.SetActive(IsSingle() && mStates[0].taker != 0);
  if (mFlagObj.IsActive()) ShowSingle(mStates[0]);
  if (mGrid->IsActive()) Show();
}

static Colour4 ColourOf(std::uint32_t camp) {
  if (camp == 0) return {0.33f, 0.42f, 0.52f, 1};   // letters are white
  return camp == Datas<Arena>().GetMyLoadingCamp() ? Colour4{0.36f, 0.78f, 1, 1} : Colour4{1, 0.42f, 0.33f, 1};
}

void FlagBars::ShowSingle(const State& flag) {
  const bool isOurs = flag.taker == Datas<Arena>().GetMyLoadingCamp();
  mFlagForeground->spriteName = isOurs ? "fill" : "fill/bad";
  // The seconds may exceed the total here: 30 of 20 still fills the bar just once.
  mFlagForeground->fillAmount = std::min(flag.seconds / flag.total, 1.f);
  mFlagTime->text = Localise(isOurs ? "ID_FLAG_TIME_MyTeam" : "ID_FLAG_TIME_EnTeam") + " " +
                    GameUtil::FormatTimerStringMinuteSecond(WholePart(flag.seconds));
}

void FlagBars::Show() {
  // Cells are made anew only when the number of flags changes; otherwise the old ones are
  // refilled.
  if (int(mStates.size()) != mGrid.Size()) mGrid.Fill(mStates.size(), [](Flag&, int) {});
  for (int i = 0; i < mGrid.Size(); ++i) {
    const State& state = mStates[i];
    Flag& cell = mGrid[i];
    cell.mFace->color = ColourOf(state.owner);
    cell.mFill->color = ColourOf(state.taker);
    cell.mFill->fillAmount = state.taker ? state.seconds / state.total : 0;
    const auto buoy = Battle().GetArenaFlag().GetCampFlag(int(state.unit));
    cell.mName->text = buoy ? buoy->FlagIcon() : "";
    // A taker who is held up gets the text for a contest, a flag at rest gets none. Otherwise it
    // is the time left, rounded up: 12.3 of 20 seconds leaves 7.7 and shows 8.
    cell.mTime->text = state.taker && state.isSuspended ? Localise("ID_BattleContention_Text")
                       : state.isSuspended              ? ""
                                           : Format("{0}", WholePart(std::ceil(state.total - state.seconds)));
  }
}
