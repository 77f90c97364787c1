// Changes stages: the old one is left before the new one is entered, and each learns of the other.
#include "core/stages/stage_manager.h"

#include "core/doors/community.h"
#include "core/event_points.h"
#include "core/game_manager.h"
#include "data/global/matches/arena.h"
#include "platform/phone_extras.h"
#include "stages/stages.h"

// Holds the current stage and passes the frame's updates to it. The static Enter functions build a
// stage and hand it to Enter, which turns away one of the type already running unless told
// otherwise; EnterStage then makes the change. The card game is the exception: it is started
// directly and never becomes the current stage.
static const StartSubsystem<StageManagerSubsystem> kStart{SubSystemType::StageManager};

// The number of the stage is the index, so the names must stand in the order of StageType, and a
// new stage needs its name at the same place.
const char* ToText(StageType stage) {
  static constexpr const char* names[] = {"StageType_None",  "StageType_Update", "StageType_Login",
                                          "StageType_Depot", "StageType_Arena",  "StageType_LandBattle",
                                          "StageType_Guide", "StageType_Naval",  "StageType_SLG"};
  return names[stage];
}

StageType StageManagerSubsystem::GetCurStageType() const {
  return mCurStage ? mCurStage->GetStageType() : StageType_None;
}

// While the old stage is being left it still counts as the current one; when the new one is
// entered, it is current already. From login to port, LoginStage is told StageType_Naval, then
// NavalStage is told StageType_Login and so knows to wait for data.
void StageManagerSubsystem::EnterStage(std::unique_ptr<IStage> stage) {
  if (stage->GetStageType() == StageType_Login) PointEvent(SwitchLoginScene);
  TellPhone(stage->GetStageType());
  FollowLobby(false);
  LogInfo(App, "{0} follows {1}", stage->GetStageType(), GetCurStageType());
  if (mCurStage) {
    mLastStageType = mCurStage->GetStageType();
    mCurStage->OnLeaveStage(stage->GetStageType());
  }
  Destroy(std::exchange(mCurStage, std::move(stage)));   // the old one may be the caller
  mCurStage->OnEnterStage(mLastStageType);
}

void StageManagerSubsystem::Update() {
  if (mCurStage) Guard("a stage's update", [&] { mCurStage->OnUpdate(); });
}
void StageManagerSubsystem::LateUpdate() {
  if (mCurStage) Guard("a stage's late update", [&] { mCurStage->OnLateUpdate(); });
}

// A stage that is turned away has been built all the same and is destroyed unentered, so its work
// belongs in OnEnterStage and not in a constructor.
static void Enter(std::unique_ptr<IStage> stage, bool evenAgain = false) {
  StageManagerSubsystem& manager = GameManager::StageManager();
  if (evenAgain || manager.GetCurStageType() != stage->GetStageType()) manager.EnterStage(std::move(stage));
}
void StageManagerSubsystem::EnterUpdateStage() { Enter(std::make_unique<UpdateStage>(), true); }
void StageManagerSubsystem::EnterLoginStage() { Enter(std::make_unique<LoginStage>()); }
void StageManagerSubsystem::EnterDepotStage() { Enter(std::make_unique<DepotStage>()); }
// A battle that is watched goes on when its loading data comes again.
void StageManagerSubsystem::EnterArenaStage() { Enter(std::make_unique<ArenaStage>(), !Datas<Arena>().GameWatch); }
void StageManagerSubsystem::EnterGuideStage() { Enter(std::make_unique<GuideStage>()); }
void StageManagerSubsystem::EnterNavalStage() { Enter(std::make_unique<NavalStage>()); }
void StageManagerSubsystem::EnterSLGStage() { Enter(std::make_unique<SLGStage>()); }
// The stage below it stays current, so Update above does not reach the card game's OnUpdate.
void StageManagerSubsystem::EnterPokerStage() { PokerLandStage::Instance().OnEnterStage(StageType_LandBattle); }

void StageManagerSubsystem::StepToStageByLoadingNetLoss() {
  // Read once, before any change: after a step from arena to depot the second test still sees the
  // arena, so a call goes back one stage at most.
  const StageType current = GetCurStageType();
  if (current == StageType_Arena && mLastStageType == StageType_Depot) EnterDepotStage();
  if (current == StageType_Depot && mLastStageType == StageType_Login) EnterLoginStage();
}
