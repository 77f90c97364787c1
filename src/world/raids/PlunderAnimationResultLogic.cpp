/*
 * Plays back a recorded fight: two teams, the shells of the first round, then the result. Show
 * stores the fight's id and a callback before it opens the page; ShowUI asks for the record if it
 * isn't there yet and starts StartAnimation. That routine waits for the data, runs FireShells
 * unless the player skips it, and ends with ShowResult. ReloadDatas fills the teams as soon as the
 * record arrives, and HideUI stops the routines and runs the callback on a real close.
 */
#include "world/raids/PlunderAnimationResultLogic.h"

#include <cmath>

#include "core/device/game_prefs.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/worldmap/escorts.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/tween.h"
#include "handlers/worldmap/raids.h"
#include "messages/PROTO_SOCIAL_SLG_FIGHT.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdSLGFightParam.h"
#include "tables/StdWarship.h"
#include "world/gains/FightLog.h"
using namespace PROTO_SOCIAL_SLG_FIGHT;

const TemplateOf<PlunderAnimationResultLogic> kTemplate{"DazuZaVareSubUI/DazuZaVarePlunderAnimation"};
constexpr const char* kPlays = "PlunderAnimation";   // a preference; 0: shells are skipped
// The grid size and the bound for unit indices; Side::PlaceOf counts on the same number, as five
// lines of two.
constexpr int kPlaces = 10;

PlunderAnimationResultLogic::PlunderAnimationResultLogic()
    : mNews(this, &PlunderAnimationResultLogic::ReloadDatas, OnDelegateReciveSLGPlunderRecordFightData) {}

void PlunderAnimationResultLogic::Show(const std::string& fightId, Callback then) {
  auto& screen = GetUI<PlunderAnimationResultLogic>();
  // The id has to be set before Open, since ShowUI looks the fight up by it. A callback still
  // waiting from an earlier call is replaced without being run.
  screen.mFightID = fightId;
  screen.mThen = std::move(then);
  Open<PlunderAnimationResultLogic>();
}
Ref<TSCM_FIGHT_DATA> PlunderAnimationResultLogic::Fight() const {
  return Datas<Escorts>().GetPlunderFightData(mFightID);
}

void PlunderAnimationResultLogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mTick.SetActive(GamePrefs::GetInt(kPlays) == 0);
  for (const auto* node : {&mBattleBg, &mDuel, &mBanner}) node->SetActive(false);
  mClose.SetActive(false);
  if (!Fight()) SendGetSLGFight(mFightID);
  // The page may come back after being covered; the old routines are stopped first, and the fight
  // plays from its beginning.
  Stop();
  mRun = StartAnimation();
}
void PlunderAnimationResultLogic::HideUI() {
  Stop();
  Screen::HideUI();
  // The callback is moved out before it runs, so it runs once, and one that opens this page again
  // can leave a new callback behind.
  if (!IsOpenByName(GetUIID())) std::exchange(mThen, Callback())();   // covered by another page, it comes back
}
void PlunderAnimationResultLogic::Stop() {
  // The run and its current step are separate routines, so both are stopped. The reset makes a
  // second Stop do nothing.
  for (auto* running : {&mRun, &mStep}) {
    if (*running) (*running)->Stop();
    running->reset();
  }
}
void PlunderAnimationResultLogic::OnClickCheckBox() {   // counts from the next fight on
  // The preference is the reverse of the tick: ticked stores 0, unticked stores 1.
  const bool isSkipped = !mTick.IsActive();
  mTick.SetActive(isSkipped);
  GamePrefs::SetInt(kPlays, isSkipped ? 0 : 1);
}

// The teams

void PlunderAnimationResultLogic::ReloadDatas() {
  const auto fight = Fight();
  for (std::size_t i = 0; i < std::size(mSides); ++i) {
    // Without a record both sides are hidden. The first role goes to the left, and roles past the
    // second are not shown.
    const bool isThere = fight && i < fight->RoleList.size();
    mSides[i].SetActive(isThere);
    if (isThere) mSides[i]->Show(*fight->RoleList[i], i == 0);
  }
}
void PlunderAnimationResultLogic::Side::Show(const TFightRole& role, bool isLeft) {
  mIsLeft = isLeft;
  mLabel->text = Localise(role.IsMe ? "ID_SLG_BattleSelf" : "ID_SLG_BattleEnemy");
  mFace->spriteName = role.IsMe ? "zhandou_anniu_di" : "tayunxiangqing_an";
  mName->text = ToText(role.RoleName);
  mCommander->ReloadDatas(role.CommanderStdID, std::max(role.CommanderRank, 1u));
  // The cells are made empty first and then filled through PlaceOf, because a place's number is
  // not its position in the grid.
  mShips.Fill(kPlaces, [](Place&, int) {});
  for (int i = 0; i < kPlaces; ++i) PlaceOf(i).Show(role, i);
}
void PlunderAnimationResultLogic::Place::Show(const TFightRole& role, int place) {
  const auto unit = FindBy(role.FightUnits, &TFightUnit::Index, place);
  const auto row = unit ? FindMetaData<StdWarship>(int(unit->ID)) : Row<StdWarship>();
  // Set before the early return, so a reused cell forgets its old ship; AnalysisActionData takes 0
  // as an empty place and fires nothing from or at it.
  mType = row ? row->type : 0;
  mShip.SetActive(bool(row));
  if (!row) return;
  const auto ship = AWarship::CreateDefaultWarship(unit->ID, true, 0);
  ship->Warship->Rank = unit->Rank;
  mFace->Show(*ship);
}

// The fight

Routine PlunderAnimationResultLogic::StartAnimation() {
  constexpr float kPatience = 5, kLook = 2, kLongLook = 4;
  const double until = gClock.seconds + kPatience;
  // A record that arrives after 3 seconds ends this wait at once, and the close button stays
  // hidden. After 5 seconds without one the button appears, and the next wait has no limit.
  co_await Until([this, until] { return Fight() || gClock.seconds > until; });
  mClose.SetActive(!Fight());   // who waits in vain may leave
  co_await Until([this] { return bool(Fight()); });
  const bool isSkipped = GamePrefs::GetInt(kPlays) == 0;
  co_await Seconds(isSkipped ? kLongLook : kLook);
  if (!isSkipped) {
    // Kept in mStep and not in a local, so that Stop can reach the step while this routine waits
    // for it.
    mStep = FireShells();
    co_await Until(*mStep);
  }
  mStep = ShowResult();
}

Routine PlunderAnimationResultLogic::FireShells() {   // of the first round alone
  constexpr float kPause = 0.8f;
  const auto fight = Fight();
  // A fight without rounds gives 0, and the result follows at once.
  const std::size_t count = fight->RoundData.empty() ? 0 : fight->RoundData[0]->Actions.size();
  for (std::size_t i = 0; i < count; ++i) {
    // The two shells take turns: 0, 1, 0 and so on. One comes up again after 1.6 seconds, well
    // past its flight of 0.45. An action that fires nothing still takes its pause.
    AnalysisActionData(*fight->RoundData[0]->Actions[i], int(i % std::size(mShells)));
    co_await Seconds(kPause);
  }
}
void PlunderAnimationResultLogic::AnalysisActionData(const TActionData& action, int shell) {
  // Gives null for a missing unit, an index out of range, a hidden side or an empty place, so the
  // indices from the record are checked before they reach the arrays.
  const auto placeOf = [&](const Ref<TActionUnit>& unit) -> Place* {
    if (!unit || unit->RoleIndex >= std::size(mSides) || !mSides[unit->RoleIndex].IsActive()) return nullptr;
    if (unit->FightUnitIndex >= kPlaces) return nullptr;
    Place& place = mSides[unit->RoleIndex]->PlaceOf(int(unit->FightUnitIndex));
    return place.mType ? &place : nullptr;
  };
  const Place *source = placeOf(action.Source), *target = placeOf(action.Target);
  if (!source || !target || action.ActionType == EActionOver) return;
  constexpr int kTypes = 5, kEven = 10000;
  // The rows form a table of five target types for each source type, counted from 1: source 3
  // against target 2 is (3 - 1) * 5 + 2 = 12. A missing row counts as a strong shot, like a Param
  // of 10000 or more.
  const auto match = FindMetaData<StdSLGFightParam>((source->mType - 1) * kTypes + target->mType);
  mShells[shell]->Play(source->mShip->WorldPosition(), target->mShip->WorldPosition(), !match || match->Param >= kEven);
  UISoundPlayer::PlayUISound("SLGShot");
}
Routine PlunderAnimationResultLogic::Shell::Play(glm::vec3 from, glm::vec3 to, bool isStrong) {
  constexpr float kFlight = 0.45f;
  SceneObject& shell = *mShell;
  mShell.SetActive(true);
  mGreen.SetActive(isStrong);
  mRed.SetActive(!isStrong);
  // Turns the shell along its path: a target straight to the right gives 0 degrees, one equally
  // far right and up gives 45.
  shell.SetAngles({0, 0, glm::degrees(std::atan2(to.y - from.y, to.x - from.x))});
  // The shell is put on the target for a moment to read that point in local coordinates, which the
  // tween needs as its goal; then it goes to the start.
  shell.SetWorldPosition(to);
  const glm::vec3 goal = shell.position;
  shell.SetWorldPosition(from);
  mFlash.Object().SetWorldPosition(from);
  mFlash->Rewind();
  mFlash->Play();
  TweenPosition::Begin(shell, kFlight, goal);
  // As long as the tween, so the shell vanishes and the blast starts when it arrives.
  co_await Seconds(kFlight);
  mShell.SetActive(false);
  mBlast.Object().SetWorldPosition(to);
  mBlast->Rewind();
  mBlast->Play();
}

Routine PlunderAnimationResultLogic::ShowResult() {
  constexpr float kFade = 0.5f, kDuel = 3.2f, kBanner = 0.5f;
  // Needs the record to be there, which StartAnimation has waited for. The outcome is read once,
  // before the pauses, so sound and sprites agree.
  const bool isWon = IsFightWon(*Fight());
  UISoundPlayer::PlayUISound("SLGRob");
  mBattleBg.SetActive(true);
  SetAlphaOf(*mBattleBg, 0);
  TweenAlpha::Begin(*mBattleBg, kFade, 1);
  co_await Seconds(kFade);
  mDuel.SetActive(true);
  co_await Seconds(kDuel);
  mDuel.SetActive(false);
  mBanner.SetActive(true);
  UISoundPlayer::PlayUISound(isWon ? "SLGWin" : "SLGFail");
  mResultBg->spriteName = isWon ? "buzhen_03" : "buzhen_04";
  mResultName->spriteName = isWon ? "buzhen_031" : "buzhen_041";
  // The banner starts too large and shrinks to its normal size in 0.25 seconds, within the half
  // second before the close button appears.
  mBanner->scale = glm::vec3(1.6f, 1.6f, 1);
  TweenScale::Begin(*mBanner, 0.25f, glm::vec3(1));
  co_await Seconds(kBanner);
  mClose.SetActive(true);
}
