// The lesson as a table, and what plays it.
#include "guide/lesson/Lesson.h"

#include <cmath>

#include "battle/control/angles.h"
#include "battle/control/controller_manager.h"
#include "battle/control/joystick.h"
#include "battle/hud/BattleClock.h"
#include "battle/hud/BattleUILogic.h"
#include "battle/hud/hud_places.h"
#include "battle/hud/skills/BattleSkillButton.h"
#include "battle/ships/AIShipController.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/weapon_groups.h"
#include "battle/weapons/ShipBattery.h"
#include "battle/weapons/ShipTorpedo.h"
#include "battle/weapons/traverse.h"
#include "core/doors/guide.h"
#include "core/doors/publisher.h"
#include "core/stages/stage_manager.h"
#include "data/global/matches/arena.h"
#include "data/global/player/player.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/tween.h"
#include "guide/GuideController.h"
#include "guide/lesson/GuideDirKeyUILogic.h"
#include "guide/lesson/GuideShipMoveUILogic.h"
#include "guide/lesson/GuideUILogic.h"
#include "guide/tours/MainTaskGuideManager.h"
#include "tables/StdGuid.h"
#include "ui/framework/singletons.h"
#include "ui/gamepad/battle_keys.h"
#include "ui/gamepad/light.h"
#include "ui/hud/SmallMapZoom.h"

constexpr glm::vec3 kGoal{25, 0, 90}, kEnemyPlace{64, 0, 10}, kSecondPlace{0, 0, -60};
constexpr int kFirstWords = 1000000;                                                                   // in StdGuid
constexpr int kShowsChart = 8, kAims = 11, kRudder = 14, kTorpedoes = 23, kSinks = 26, kFights = 30;   // steps
constexpr int kGoalWords = 18;                                                                         // not everywhere
constexpr int kLesson = 10000;                                                                         // of the guides
constexpr int kFirstTour = 1001;                                                                       // StdProcess
constexpr int kOneTorpedo = 7000;                // what one takes at least: guns leave her so much
constexpr const char* kEnter = "Return";         // reads on, whatever the battle's keys are
constexpr float kPace = 4;                       // of the second enemy, units a second
constexpr float kPause = 0.8f, kPatience = 60;   // seconds: to see what was done; then luck helps

struct Lesson::Step {
  int number;                      // as it is told to those who count where players stop
  int doing = 0;                   // the number from which on the words were read, but what they ask for isn't done yet
  int words = 0;                   // that she says; 0: none
  float delay = 0;                 // seconds until she does
  List<const char*> controls;      // that work meanwhile
  const char* finger = nullptr;    // points at this one
  const char* tip = nullptr;       // a text beside it
  const char* withPad = nullptr;   // what she says, and the tip, for who holds a gamepad
  const char* key = nullptr;       // does the same: a control of kBattleKeys, or a key
  bool isKeyHeld = false;          // until it is done
  void (Lesson::*begin)() = nullptr;
  bool (Lesson::*isDone)() = nullptr;   // none: the player has read the words
};

const Lesson::Step Lesson::kSteps[] = {
    {.number = 2, .words = 1, .key = kEnter, .begin = &Lesson::Greet},
    {.number = 3,
     .doing = 4,
     .words = 2,
     .controls = {"Handle"},
     .finger = "MoveF",
     .withPad = "ID_Guide_PadAhead",
     .key = "Forward",
     .isKeyHeld = true,
     .begin = &Lesson::CastOff,
     .isDone = &Lesson::IsUnderWay},
    {.number = 5,
     .words = kGoalWords,
     .controls = {"Handle"},
     .key = "Forward",
     .isKeyHeld = true,
     .begin = &Lesson::ShowGoal,
     .isDone = &Lesson::HasArrived},
    {.number = 6, .begin = &Lesson::MeetEnemy, .isDone = &Lesson::IsHit},
    {.number = 7, .words = 3, .delay = 1},
    {.number = 8, .words = 4, .delay = 0.3f, .begin = &Lesson::ShowEnemy},
    {.number = 9,
     .doing = 10,
     .words = 5,
     .withPad = "ID_Guide_PadToPort",
     .key = "LookLeft",
     .isKeyHeld = true,
     .begin = &Lesson::LookToPort,
     .isDone = &Lesson::HasFoundHer},
    {.number = 11,
     .doing = 12,
     .words = 6,
     .controls = {"CommonFire"},
     .finger = "CommonFire",
     .key = "Fire",
     .begin = &Lesson::RestGuns,
     .isDone = &Lesson::HasStruck},
    {.number = 13, .words = 7, .delay = 0.4f},
    {.number = 14,
     .doing = 15,
     .words = 8,
     .controls = {"RotateRight"},
     .finger = "RotateRight",
     .tip = "ID_Guide_TiniTips1",
     .withPad = "ID_Guide_PadRudder",
     .key = "Starboard",
     .isKeyHeld = true,
     .isDone = &Lesson::HasHeld},
    {.number = 16,
     .doing = 17,
     .words = 9,
     .controls = {"CamZoom"},
     .finger = "CamZoom",
     .key = "Zoom",
     .begin = &Lesson::HoldShip,
     .isDone = &Lesson::HasPressed},
    {.number = 18,
     .doing = 19,
     .words = 10,
     .delay = 0.6f,
     .controls = {"CommonFire"},
     .finger = "CommonFire",
     .tip = "ID_Guide_PressCommonFireTips",
     .key = "Fire",
     .isKeyHeld = true,
     .begin = &Lesson::HoldShip,
     .isDone = &Lesson::HasSalvoed},
    {.number = 20,
     .doing = 21,
     .words = 11,
     .controls = {"CamZoom"},
     .finger = "CamZoom",
     .key = "Zoom",
     .isDone = &Lesson::HasPressed},
    {.number = 22,
     .doing = 23,
     .words = 12,
     .delay = 0.6f,
     .controls = {"SkillFire1"},
     .finger = "SkillFire1",
     .key = "Skill1",
     .isDone = &Lesson::HasAimed},
    {.number = 24,
     .doing = 25,
     .words = 13,
     .delay = 0.6f,
     .controls = {"SkillFire1"},
     .finger = "SkillFire1",
     .key = "Skill1",
     .begin = &Lesson::LetHerSink,
     .isDone = &Lesson::HasTorpedoed},
    {.number = 26, .words = 14, .delay = 0.8f, .begin = &Lesson::LoseSight},
    {.number = 27,
     .doing = 28,
     .words = 15,
     .withPad = "ID_Guide_PadToStarboard",
     .key = "LookRight",
     .isKeyHeld = true,
     .begin = &Lesson::MeetSecond,
     .isDone = &Lesson::HasSeenSecond},
    {.number = 29, .begin = &Lesson::RestGuns, .isDone = &Lesson::IsReady},
    {.number = 30, .words = 16, .begin = &Lesson::Fight, .isDone = &Lesson::HasSunk},
    {.number = 31, .words = 17, .delay = 1.5f, .begin = &Lesson::HoldShip},
};

// Not freed when the client ends amid a lesson: the battle that it would tidy up is gone by then.
static std::unique_ptr<Lesson>& gLesson = *new std::unique_ptr<Lesson>;
namespace {
struct LessonTries : Facet {
  bool hasBegun = false;   // in this login
};
}   // namespace

bool Lesson::IsToBegin() { return !Datas<LessonTries>().hasBegun; }
void Lesson::Begin() {
  if (std::exchange(Datas<LessonTries>().hasBegun, true)) return;
  for (const int step : {0, 1}) Publisher::TrackGuide(kLesson, step);   // the way there
  StageManagerSubsystem::EnterGuideStage();
  Publisher::TrackStep("newbee guide");
}
int Lesson::Current() { return gLesson ? gLesson->mStep : -1; }
void StartTutorialBattle() { gLesson = std::make_unique<Lesson>(); }
void EndTutorialBattle() { gLesson = nullptr; }

static PlayerShipController& Own() { return *PlayerShipController::GetMainPlayerController(); }
static GuideUILogic& Talk() { return GetUI<GuideUILogic>(); }
static Weak<SceneObject> Control(const char* name) {
  const auto screen = GetUI<BattleUILogic>().GetGameObject();
  return name && screen ? GetUIGameObject(*screen, name) : nullptr;
}
static bool Yes() { return true; }

Lesson::Lesson() {
  BattleClock::onDeleteGuideStep = SmallMapZoom::onDeleteGuideStep = Yes;
  BattleJoystickUILogic::onDeleteBoolGuideStep = Yes;   // only ahead
  BattleJoystickUILogic::onDeleteBoolGuideStepPressRight = [this](bool isHeld) { OnRudder(isHeld); };
  BattleSkillLogic::onDeleteGuideStep += {this, &Lesson::OnPressed};
  TorpedoGroupSkill::onDeleteGuideStep += {this, &Lesson::OnPressed};
  PlayerShipController::onDeleteGuideStep += {this, &Lesson::OnPressed};
  TorpedoGroupSkill::onDeleteBoolGuideStep = [this] { return mStep >= kTorpedoes && mStep < kSinks; };
  MissileGroupSkill::onDeleteGuideStep += {this, &Lesson::OnSalvo};
  AIShipController::onStruck += {this, &Lesson::OnStruck};
  BattleSkillButton::onDeleteFirstGuideStep = [this] { return !MayFire(); };   // a finger may still be on it
  Run();
}
Lesson::~Lesson() {
  BattleClock::onDeleteGuideStep = SmallMapZoom::onDeleteGuideStep = nullptr;
  BattleJoystickUILogic::onDeleteBoolGuideStep = nullptr;
  BattleJoystickUILogic::onDeleteBoolGuideStepPressRight = nullptr;
  TorpedoGroupSkill::onDeleteBoolGuideStep = nullptr;
  BattleSkillButton::onDeleteFirstGuideStep = nullptr;
  for (const auto& control : mDimmed)
    if (control) SetAlphaOf(*control, 1);
}

static void ShowControls(float alpha, float seconds = 0) {
  const auto screen = GetUI<BattleUILogic>().GetGameObject();
  if (!screen) return;
  if (seconds)
    TweenAlpha::Begin(*screen, seconds, alpha);
  else
    SetAlphaOf(*screen, alpha);
}

bool Lesson::HasWords(const Step& step) { return step.words && FindMetaData<StdGuid>(kFirstWords + step.words); }

Routine Lesson::Run() {
  for (; Battle().GetGameWaitTime() > 0; co_await NextFrame()) ShowControls(0);   // they come with her first words
  Open<GuideUILogic>();
  co_await NextFrame();
  co_await NextFrame();
  GetUI<BattleUILogic>().GetGameObject()->GetOrAdd<HudPlaces>().AddPanels(*Talk().GetGameObject());
  ShowControls(1, 0.4f);
  for (const Step& step : kSteps) {
    Begin(step);
    co_await Seconds(HasWords(step) ? step.delay : 0);
    Show(step);
    co_await Until([this, &step] { return IsDone(step); });
    if (step.doing && mStep == step.number) Count(step.doing);
  }
  GoHome();
}

// The battle's screen shows some of them again when it is laid out.
static void HideIdleControls() {
  for (const char* idle :
       {"PlayerShipHp/Score", "PlayerShipHp/Kills", "PlayerShipHp/MobleInfo", "BulletViewNode",
        "OpenAntiAircraftGunNode", "HelperViewNode", "TopViewNode", "RankButton", "ChatButton", "BattleChat"})
    if (const auto node = Control(idle)) node->SetActive(false);
  GetUI<BattleUILogic>().GetBattleSkillLogic().HideSomeFuncForGuide();
}

void Lesson::Count(int step) {
  LogInfo(Ui, "The lesson's step {0}|{1}", kLesson, step);
  Publisher::TrackGuide(kLesson, step);
  mStep = step;
}

void Lesson::Begin(const Step& step) {
  Count(step.number);
  mNow = &step;
  Talk().HideBase();
  Talk().HideTiniTips();
  GetUI<GuideDirKeyUILogic>().HideUI();
  mFinger.Hide();
  mFocus.reset();
  HideIdleControls();
  mBegan = gClock.seconds;
  mReached = -1;
  mHasPressed = false;
  mHits = mSalvos = 0;
  mHeld = 0;
  if (step.begin) (this->*step.begin)();
  mFocus.emplace(mFinger, TouchFocus::Controls{});
}

// What doesn't work yet looks so.
void Lesson::DimIdleControls(const Step& step) {
  constexpr float kIdle = 0.35f, kSeconds = 0.2f;
  for (const char* name : {"Handle", "AutoType", "CommonFireNode", "SkillFire1Node", "CamZoomNode"}) {
    const auto control = Control(name);
    if (!control) continue;
    const bool works = step.number == kFights || std::ranges::any_of(step.controls, [&](const char* one) {
                         const auto open = Control(one);
                         return open && open->IsBelow(*control);
                       });
    if (!control->Get<Widget>()) control->Add<Widget>().takesRoom = false;   // what stands below shares its alpha
    TweenAlpha::Begin(*control, kSeconds, works ? 1 : kIdle);
    if (!mDimmed.Contains(control)) mDimmed.push_back(control);
  }
}

static bool HoldsPad() { return gHand == Hand::Pad; }

void Lesson::Show(const Step& step) {
  TouchFocus::Controls open;
  for (const char* name : step.controls) open.push_back(Control(name));
  const std::string withPad = HoldsPad() && step.withPad ? Localise(step.withPad) : "";
  if (HasWords(step)) {
    Talk().Say(kFirstWords + step.words, step.isDone, withPad);
    open.push_back(Talk().NextButton());
  }
  mFocus.reset();
  if (step.number != kFights) mFocus.emplace(mFinger, open);
  DimIdleControls(step);
  if (const auto target = Control(step.finger)) mFinger.PointAt(target);
  if (step.number == kShowsChart) PointAtChart();
  ShowKey(step.key, step.isKeyHeld);
  if (!HasWords(step)) ShowHints(step);
}
void Lesson::ShowKey(const char* control, bool isHeld) {
  if (!control || HoldsPad()) return;
  const std::string chosen = KeyOf(control), key = chosen.empty() ? control : chosen, caption = KeyName(key);
  const char* words = isHeld ? "ID_Guide_HoldKey" : "ID_Guide_KeyDoesTheSame";
  GetUI<GuideDirKeyUILogic>().ShowUI(KeyCode(key), caption, Localise(words, caption));
}
// He has done it; what comes of it is still to be seen.
void Lesson::Reach() {
  mReached = gClock.seconds;
  mFinger.Hide();
  GetUI<GuideDirKeyUILogic>().HideUI();
}
void Lesson::ShowHints(const Step& step) {
  const auto target = Control(step.finger ? step.finger : "CamViewCollimation");   // that he is to turn
  const char* tip = HoldsPad() && step.withPad ? step.withPad : step.tip;
  if (tip && target) Talk().ShowTiniTips(Localise(tip), *target, Control("MoveSpeed"));
}

// What she asks for counts at once. Who reads on first gets the hints in place of her words.
bool Lesson::IsDone(const Step& step) {
  LayGuns();
  if (!step.isDone) return !HasWords(step) || Talk().HasRead();
  if (HasWords(step) && Talk().TakeRead()) {
    Talk().HideBase();
    ShowHints(step);
    if (step.doing) Count(step.doing);
  }
  return (this->*step.isDone)();
}

// Her guns stay on the first enemy. In the fight the player finds his target; then they aim ahead of her bow for him.
void Lesson::LayGuns() {
  constexpr float kFlight = 1.5f;   // seconds
  if (!mEnemy || mEnemy->IsDie()) return;
  const Weak<ActorController> enemy = mEnemy.Get();
  const bool isFirst = mStep >= kAims && mStep < kSinks, isFound = mStep == kFights && Own().GetTarget() == enemy;
  const glm::vec3 way = AheadOf(*mEnemy->GetActorBody()) * (isFound ? kPace * kFlight : 0);
  if (isFirst || isFound) Own().SetTarget(enemy, mEnemy->GetPosition() + way);
}

void Lesson::GoHome() {
  constexpr int kWayHome = 32;
  Count(kWayHome);
  Battle().GuideGameEnd();
  if (MainTaskGuideManager::IsOpenGuide()) MainTaskGuideManager::StartGuide(kFirstTour);
  StageManagerSubsystem::EnterDepotStage();
}

float Lesson::Passed() const { return float(gClock.seconds - mBegan); }

// Under way

void Lesson::Greet() { Battle().GuideGameStart(); }
void Lesson::CastOff() { Own().SetReady(true); }
bool Lesson::IsUnderWay() { return Own().GetShipMoveSpeed() > 0.05f; }

void Lesson::ShowGoal() {
  constexpr float kRadius = 9;
  mGoal.Show(kGoal, kRadius, {0.8f, 0.36f, 0.02f, 1});
  mFinger.PointAtSea(kGoal + glm::vec3(0, 1, 0));
}
bool Lesson::HasArrived() {
  if (mReached < 0 && Own().GetPosition().z >= kGoal.z) return false;
  if (mReached < 0) {
    Reach();
    HoldShip();
    mGoal.Hide();
  }
  return gClock.seconds - mReached > kPause;
}
void Lesson::HoldShip() { Own().SetAutoMoveStopNow(); }

// Under fire

void Lesson::MeetEnemy() {
  constexpr int kShip = 11010;
  HoldShip();   // he may have asked for more since she arrived
  mEnemy = OwnSea::AddEnemy(2, kShip, kEnemyPlace, 200);
  if (mEnemy) mEnemy->spared = kOneTorpedo;
  Own().Guide.BeHitted = true;
  mFireAgain = 0;
}
bool Lesson::IsHit() {   // she fires until she hits
  constexpr float kReload = 4;
  if (mEnemy && (mFireAgain -= gClock.delta) <= 0) {
    mFireAgain = kReload;
    mEnemy->FireAt(Own().GetPosition());
  }
  return mHasPressed || Passed() > kPatience;
}
void Lesson::ShowEnemy() {
  Own().Guide.BeHitted = false;
  if (mEnemy) mEnemy->ShowShipOnMap(true);
}
void Lesson::PointAtChart() { mFinger.Light(Control("MapBG")); }

// Aiming

void Lesson::LookTo(float way) {
  Own().Guide = {.DisableFireRotate = true, .AimedActor = Weak<ActorController>(mEnemy.Get())};
  Own().ResponseInput = true;
  mOff = Off();
  mFinger.Swipe(way);
}
void Lesson::LookToPort() { LookTo(-1); }

// How far his view is from her, in degrees. A quick finger may pass her between two frames.
float Lesson::Off() const {
  return mEnemy ? Near(HeadingOf(mEnemy->GetPosition() - Own().GetPosition()) - Own().GetViewRotation().y, 0) : 0;
}
bool Lesson::HasFoundHer() {
  constexpr float kOnHer = 2;
  const float before = std::exchange(mOff, Off());
  const bool hasPassedHer = before * mOff < 0 && std::abs(before - mOff) < 180;   // not the point opposite
  return mHasPressed || std::abs(mOff) < kOnHer || hasPassedHer;
}
bool Lesson::HasSeenSecond() {   // she is found, and he has looked at her for a moment
  auto& mark = GetUI<GuideShipMoveUILogic>();
  if (mReached < 0 && HasFoundHer()) {
    Reach();
    RestGuns();
    Talk().HideBase();
    mark.ShowUI();
    mFocus.reset();
    mFocus.emplace(mFinger, TouchFocus::Controls{mark.GetGameObject()});
  }
  if (mReached >= 0 && mark.MayGoOn() && !GetUI<GuideDirKeyUILogic>().IsVisible()) ShowKey(kEnter);
  return mReached >= 0 && !mark.IsVisible();
}
void Lesson::RestGuns() {   // the finger may still be on the screen
  Own().Guide = {};
  Own().ResponseInput = Own().RotateFire = false;
}

void Lesson::OnRudder(bool isHeld) {
  if (mStep != kRudder && mStep != kRudder + 1) return;
  mIsRudderHeld = isHeld;
  isHeld ? GetUI<BattleUILogic>().GetBattleJoystick().OnClickHalfSpeedMove() : HoldShip();
}
bool Lesson::HasHeld() {
  constexpr float kLongEnough = 3;
  const bool isKeyHeld = Joystick::IsHeld() && Joystick::GetPosition.x > 0;
  if (std::exchange(mIsKeyHeld, isKeyHeld) != isKeyHeld) OnRudder(isKeyHeld);   // without way she doesn't turn
  if (mIsRudderHeld) mHeld += gClock.delta;
  if (const auto rudder = Control("RotateRight"); mIsRudderHeld && rudder)
    Talk().ShowTiniTips(Localise("ID_Guide_HoldOn", int(std::ceil(kLongEnough - mHeld))), *rudder,
                        Control("MoveSpeed"));
  return mHeld >= kLongEnough;
}
bool Lesson::HasSalvoed() {   // held down, or pressed again and again
  if (mReached < 0 && mSalvos >= 2) Reach();
  return mReached >= 0 && gClock.seconds - mReached > kPause;
}

// Sinking

void Lesson::OnStruck(AIShipController&) { ++mHits; }
bool Lesson::MayFire() const {
  return mNow && (mNow->number == kFights || std::ranges::any_of(mNow->controls, [](std::string_view control) {
                    return control == "CommonFire" || control == "SkillFire1";
                  }));
}
bool Lesson::HasAimed() { return mHasPressed || Passed() > kPatience; }   // tubes may not bear
void Lesson::LetHerSink() {
  if (mEnemy) mEnemy->spared = 0;
}
bool Lesson::HasSunk() {
  if (mStep != kFights && mEnemy && !mEnemy->IsDie() && Passed() > kPatience) mEnemy->OnDie();   // her magazine
  return !mEnemy || mEnemy->IsDie();
}
bool Lesson::HasTorpedoed() {   // while they run there is nothing to press
  constexpr float kRun = 8;     // seconds; then they have missed
  if (std::exchange(mHasPressed, false)) {
    Reach();
    Talk().HideBase();
  }
  if (mReached >= 0 && gClock.seconds - mReached > kRun) {
    mReached = -1;
    mFinger.PointAt(Control(mNow->finger));
    ShowKey(mNow->key);
  }
  return HasSunk();
}
void Lesson::LoseSight() { HoldShip(); }

void Lesson::MeetSecond() {
  constexpr int kShip = 13010;
  Battle().DestroyPlayer(2);
  mEnemy = OwnSea::AddEnemy(3, kShip, kSecondPlace, 40);
  if (mEnemy) mEnemy->ShowShipOnMap(true);
  LookTo(1);
}
void Lesson::Fight() {
  GuideController::Finish(Guide_ArenaGuideEnd);             // he has learnt it all, and may leave
  BattleJoystickUILogic::onDeleteBoolGuideStep = nullptr;   // he may stop and go astern, too
  RestGuns();
  Own().ResponseInput = true;
  Patrol();
}
Routine Lesson::Patrol() {   // to and fro, at the pace of a ship that looks for somebody
  constexpr float kReport = 0.3f, kEnd = 60;
  for (float heading = 40; mEnemy && !mEnemy->IsDie();) {
    const float z = mEnemy->GetPosition().z;
    if (z > kEnd) heading = 220;
    if (z < -kEnd) heading = 40;
    mEnemy->Sail(heading, kPace);
    co_await Seconds(kReport);
  }
}
