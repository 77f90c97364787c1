// Gives the parts of the panel their turn, and shows the fleets to who can only look on.
#include "battle/hud/BattleInfoLogic.h"

#include <ranges>

#include "battle/control/angles.h"
#include "battle/control/controller_manager.h"
#include "battle/handlers/session.h"
#include "battle/hud/hud_places.h"
#include "battle/hud/modes.h"
#include "battle/hud/room.h"
#include "battle/hud/watching/GameWatchPower.h"
#include "battle/ships/GameWatchController.h"
#include "battle/ships/PlayerShipController.h"
#include "core/lookups/report_fields.h"
#include "engine/scene/clock.h"
#include "engine/widgets/layout.h"
#include "handlers/matches/arena.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
using namespace WARSHIP;

constexpr float kInfoStep = 0.1f;   // seconds

void BattleInfoLogic::Init(Weak<UIBase> owner, Weak<SceneObject> object) {
  Screen::Init(owner, object);
  LoadResource();   // flags and kills may be told of before the panel is shown
  OnReceiveBattleInfoArenaDataEnd = {this, &BattleInfoLogic::OnReveiveBattleInfoArenaDataEnd};   // as may this
}
void BattleInfoLogic::ReloadDatas() { mUpdateTime = 0; }

void BattleInfoLogic::OnUpdate() {
  mFlags->Update();
  mStages->Update();
  mVoices->Update();
  const auto ship = PlayerShipController::GetActivePlayerController();
  if (!ship) return ShowOrHideBattleWatchUILogic(SeesFleets());   // with the way out
  mOwn->Update(*ship);
  MakeRoomForSights();
  mUpdateTime -= gClock.delta;
  if (mUpdateTime >= 0) return;
  mUpdateTime = kInfoStep;
  mOwn->UpdateName(*ship);
  mDevice->Update();
  mClock->Update(*ship);
  mScores->Update(*ship);
  mTips->Update();
  mWarnings->Update(*ship);
  mSalvoTips.Update();
  mSkillNews->Update(SeesFleets());
  mRevive->Update();
  mModeName.SetActive(std::ranges::none_of(mUnderClock, &Node::IsActive));   // they share a place
  ShowRoom();
  ShowOrHideBattleWatchUILogic(SeesFleets());
}

void BattleInfoLogic::OnClickQuiteWatchGame() { SendToServerOverArena(); }
void BattleInfoLogic::ShowOrHideBattleWatchUILogic(bool show) {
  Datas<Arena>().IsGameWatch = show || Datas<Arena>().GameWatch;
  MakeRoomForFleets(show);
  if (mBattleWatchUILogic->IsVisible() == show) return;
  if (show) return mBattleWatchUILogic->ShowUI();
  mBattleWatchUILogic->HideUI();
  if (const auto own = PlayerShipController::GetMainPlayerController()) own->SwitchGameWatchShipController(nullptr);
}

void BattleInfoLogic::MakeRoomForFleets(bool areListed) {   // the left one stands where news are otherwise
  constexpr float kBesideIt = 188;
  if (std::exchange(mAreFleetsListed, areListed) == areListed) return;
  for (const Node& news : mNews) news->position.x += areListed ? kBesideIt : -kBesideIt;
}

void BattleInfoLogic::MakeRoomForSights() {   // who aims far away has them below the clock
  const HudPlaces& places = HudPlaces::Around(*GetGameObject());
  const auto isInTheWay = [&](const SceneObject& node, float below = 0) {
    Bounds place = BoundsOf(node, places.Object());
    place.bottom -= below;
    return std::ranges::any_of(places.Sights(), [&](auto& sight) { return Overlap(place, sight); });
  };
  for (const Node* row : {&mUnderClock[0], &mUnderClock[2]}) {
    if (!row->IsActive()) continue;
    float& alpha = (*row)->Get<Panel>()->alpha;
    alpha = Ease(alpha, isInTheWay(**row) ? 0.25f : 1, gClock.delta * 8);
  }
  constexpr float kSeconds = 19;   // units that they take below a flag
  mToWin->scale = glm::vec3(1);
  if (isInTheWay(*mToWin)) mToWin->scale = glm::vec3(0);
  for (auto& flag : mUnderClock[1]->Children()) flag->scale = glm::vec3(1);
  for (auto& flag : mUnderClock[1]->Children())   // each by itself: letters behind a sight are none
    if (flag->IsActive() && isInTheWay(*flag->Child(0), kSeconds)) flag->scale = glm::vec3(0);
}

// In wars of clans: how many returns the clan has left, and which battlefield this is.
void BattleInfoLogic::ShowRoom() {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  mQuiteWatchGame.SetActive(battle && battle->BattleManagerBattleType == PROTO_BATTLE_MANAGER::EMatch_Type_TestDrive &&
                            !Datas<Arena>().GameWatch);
  if (!battle || battle->BattleManagerBattleType != PROTO_BATTLE_MANAGER::EMatch_Type_ClanWars) return;
  mBattleInfo->text = Format("{0}{1}\n{2}{3}", Localise("ID_CurrentSupport"), Battle().Relive.SupportTimes,
                             Localise("ID_BattleInfoRoomNum"), battle->battle_index);
}

void BattleInfoLogic::OnReveiveBattleInfoArenaDataEnd() {
  if (const auto watcher = GameWatchController::GetGameWatchController()) watcher->ConsiderOthers();
  if (BattleMode() == emBattleType_Bounty) OnSendToServerCampReport({EReportField_Bounty});
  SendToServerWatchPlayerSkill();
}
