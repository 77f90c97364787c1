// A newcomer's first battle. It is played out between ships that only this client knows of, so that nothing can go
// wrong: 33 steps, each with what the adjutant says, the controls that work, and what the player has to do.
#pragma once
#include <optional>

#include "battle/skills/SeaCircle.h"
#include "engine/scene/routine.h"
#include "guide/GuideFinger.h"
#include "guide/TouchFocus.h"
#include "guide/lesson/own_sea.h"

class AIShipController;

class Lesson : public Tracked {
 public:
  static void Begin();   // leaves the lobby; once a login, should its sea not be there
  static bool IsToBegin();
  static int Current();   // number of the step; -1: no lesson runs

  Lesson();
  ~Lesson() override;

 private:
  struct Step;
  static const Step kSteps[];
  Routine Run();
  void Begin(const Step& step);
  static bool HasWords(const Step& step);
  void Count(int step);
  void Show(const Step& step);
  void ShowHints(const Step& step);
  void ShowKey(const char* control, bool isHeld = false);
  void Reach();
  void DimIdleControls(const Step& step);
  bool IsDone(const Step& step);
  void LayGuns();
  void GoHome();
  float Passed() const;   // seconds since the step began
  bool MayFire() const;

  // What steps do when they begin
  void Greet();
  void CastOff();
  void ShowGoal();
  void MeetEnemy();
  void ShowEnemy();
  void PointAtChart();
  void LookTo(float way);
  void LookToPort();
  void RestGuns();
  void HoldShip();
  void LetHerSink();
  void LoseSight();
  void MeetSecond();
  void Fight();

  // What the player has to do
  bool IsReady() { return true; }
  bool IsUnderWay();
  bool HasArrived();
  bool IsHit();
  bool HasFoundHer();
  bool HasSeenSecond();
  float Off() const;
  bool HasStruck() { return mHits > 0; }
  bool HasHeld();
  bool HasPressed() { return mHasPressed; }
  bool HasAimed();
  bool HasSalvoed();
  bool HasSunk();
  bool HasTorpedoed();

  // What the battle tells
  void OnPressed() { mHasPressed = true; }
  void OnSalvo() { ++mSalvos; }
  void OnStruck(AIShipController& enemy);
  void OnRudder(bool isHeld);
  Routine Patrol();

  OwnSea mSea;
  Weak<AIShipController> mEnemy;
  SeaCircle mGoal;
  GuideFinger mFinger;
  std::optional<TouchFocus> mFocus;
  List<Weak<SceneObject>> mDimmed;   // controls that have been, now or before
  const Step* mNow = nullptr;
  int mStep = -1;
  double mBegan = 0, mReached = -1;   // by the clock
  bool mHasPressed = false, mIsRudderHeld = false, mIsKeyHeld = false;
  float mHeld = 0, mFireAgain = 0;   // seconds
  float mOff = 0;                    // degrees
  int mHits = 0, mSalvos = 0;
};
