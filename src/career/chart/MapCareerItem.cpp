// Shows how far the player is with it.
#include "career/chart/MapCareerItem.h"

#include "career/PveCareerMainUI.h"
#include "core/doors/toasts.h"
#include "core/scenes/scene_objects.h"
#include "data/global/career/stages.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "tables/StdCampaignCheckPoint.h"

namespace {
// Shows a stage with the sprites of its kind, draws the way to the next one and decides what a
// click does. UpdateItem has to run first: it stores mStage, which the other methods read, and
// places the cell, from where SetLine measures. An accepted click goes to PveCareerMainUI, and the
// light comes back through SetSelected.
struct Signs {   // sprites
  const char *point, *passed, *light;
};
}
static const Signs& SignsOf(int kind) {
  static constexpr Signs kNormal{"标-普通", "通过标志s", "光-普通"}, kElite{"标-精英", "标-精英x", "光-精英"},
      kBoss{"标-boss", "标-bossx", "光-boss"};
  return kind == BossStage ? kBoss : kind == EliteStage ? kElite : kNormal;
}

static std::optional<glm::vec2> PointIn(const std::string& text) {   // "12,-40"
  const auto parts = Split(text, ",");
  // One number alone is no point. A part that isn't a number counts as 0.
  if (parts.size() < 2) return std::nullopt;
  return glm::vec2(ParseOrZero<float>(parts[0]), ParseOrZero<float>(parts[1]));
}

void MapCareerItem::UpdateItem(const Row<StdCampaignCheckPoint>& stage) {
  mStage = stage;
  const Signs& signs = SignsOf(stage->type);
  const StageState state = StateOf(*stage);
  mPoint->spriteName = state.isPassed ? signs.passed : signs.point;
  constexpr Colour4 kFar{0.62f, 0.7f, 0.8f, 1};
  mPoint->color = state.isUnlocked ? Colour4() : kFar;
  mCur->spriteName = signs.light;
  // The reward is pointed out until the boss is both passed and unlocked.
  mRewardTip.SetActive(stage->type == BossStage && !(state.isPassed && state.isUnlocked));
  if (const auto place = PointIn(stage->coordinate)) mRoot->position = glm::vec3(*place, 0);
}

void MapCareerItem::SetLine(const Row<StdCampaignCheckPoint>& next) {
  const auto end = next ? PointIn(next->coordinate) : std::nullopt;
  // A 0 in either coordinate counts as no place, so "0,50" hides the line just as a missing stage
  // does.
  const bool isShown = end && end->x != 0 && end->y != 0;
  mLine.SetActive(isShown);
  if (!isShown) return;
  constexpr Colour4 kSailed{1, 0.81f, 0.36f, 1}, kAhead{0.95f, 0.97f, 0.98f, 0.75f};
  // The end is made relative to this cell: from (100, 50) to (160, 20) it is (60, -30). The bend
  // is taken as it stands. Without one, odd ids hang low and even ones rise, so that successive
  // ids alternate.
  mLine->LeadTo(*end - glm::vec2(mRoot->position), PointIn(mStage->radian), mStage->id % 2);
  mLine->color = StateOf(*mStage).isPassed ? kSailed : kAhead;
}

void MapCareerItem::SetSelected(int stageId) {
  const bool isChosen = mStage->id == stageId;
  mCur.SetActive(isChosen);
  GameUtil::CreateParticle2(mEffect, isChosen ? "YRLA_fx_ui_PveCareerMainFrame_MapPoint" : "");
}

void MapCareerItem::ClickPoint() {
  const StageState state = StateOf(*mStage);
  // Tested first, so a closed stage is refused whatever its kind, bosses included.
  if (mStage->open == kClosedStage)
    ShowToast(Localise("ID_PveCarrer_NotOpen"));
  else if (!state.isUnlocked && mStage->type != BossStage)   // everybody may look at those
    ShowToast(Localise("ID_PveCarrer_UnLock"));
  else if (state.isPassed && mStage->type == NormalStage)
    ShowToast(Localise("ID_PveCarrer_HasPassed"));
  else
    Owner<PveCareerMainUI>().ChageMapPoint(mStage);
}
