// The first row also tells who the fleet's heroes are.
#include "rankings/CubMatchRankUILogic.h"

#include "core/lookups/player_names.h"
#include "engine/lang/parse.h"

void CubMatchRankUILogic::ShowUI(const Any& param) {
  RankUIBase::ShowUI(param);
  mIsUp = false;
  mTweenPos->Object().position = mTweenPos->from;
  mTweenPos->SetEnabled(false);
}

void CubMatchRankUILogic::ReloadDatas() {
  RankUIBase::ReloadDatas();
  const RankRow none;
  const RankRow& first = Data().Rows().empty() ? none : *Data().Rows()[0];
  const auto word = [&](std::size_t n) { return first.values.size() > n ? ToText(first.values[n]) : "-"; };
  const auto face = [&](std::size_t n) {
    return first.values.size() > n ? GameUtil::GetHeadIcon(ParseOrZero(ToText(first.values[n])), false) : "";
  };
  mFirstFleetName->text = ToText(first.role_name);
  mMVPName->text = word(4), mMVPHeadIcon->path = face(5);
  mKillRoleName->text = word(7), mKillHeadIcon->path = face(8);
  mHelpKillRoleName->text = word(10), mHelpKillHeadIcon->path = face(11);
}

void CubMatchRankUILogic::OnUpdate() {
  constexpr float kPull = 50, kNearTop = 300;
  const float place = mScroll->Object().position.y;
  if (!mScroll->IsDragged()) mHeldAt = place;
  const float pulled = place - mHeldAt;
  if (mIsUp ? pulled > -kPull || place > kNearTop : pulled < kPull || Data().Rows().empty()) return;
  mIsUp = !mIsUp, mHeldAt = place;
  mTweenPos->Play(mIsUp);
}
