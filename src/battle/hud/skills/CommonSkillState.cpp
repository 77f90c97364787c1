// Draws the weapons' clocks.
#include "battle/hud/skills/CommonSkillState.h"

#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/hud/skills/BattleSkillButton.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/air_group_skills.h"
#include "core/lookups/global_variables.h"
#include "data/tables/variable_ids.h"
#include "engine/scene/clock.h"
#include "engine/widgets/layout.h"
#include "ui/framework/lookup.h"

constexpr float kStateGap = 0.1f;   // seconds
constexpr int kAllLoadedNotice = 1013;

// What special ammunition does, as a picture.
static const char* IconOf(const SkillBase& weapon, const char* usual) {
  // A match here wins over the check for aircraft below, so a plane with special ammunition shows
  // the ammunition's picture.
  static const Dict<std::string, const char*> special{
      {"YRLA_ui_MissileBullet_1", "attack"}, {"YRLA_ui_MissileBullet_2", "fire"},
      {"YRLA_ui_MissileBullet_3", "speed-"}, {"YRLA_ui_MissileBullet_4", "armour-"},
      {"YRLA_ui_MissileBullet_5", "fire"},   {"YRLA_ui_MissileBullet_6", "flood"},
      {"YRLA_ui_MissileBullet_8", "honour"}, {"YRLA_ui_MissileBullet_yulei", "flood"}};
  if (const auto icon = special.TryGet(weapon.GetBulletUIEffect())) return *icon;
  const auto plane = dynamic_cast<const AirforceDropSkill*>(&weapon);
  if (!plane || !plane->HasOtherWeapons()) return usual;
  // The two pictures change places: "torpedo" becomes "strike", and any other usual picture
  // becomes "torpedo". The string_view makes this a comparison of text; two plain pointers would
  // be compared by address.
  return std::string_view(usual) == "torpedo" ? "strike" : "torpedo";
}

CommonSkillState::SkillState::SkillState() = default;
CommonSkillState::SkillState::~SkillState() = default;

void CommonSkillState::BindSkill(Weak<SkillBase> group, const char* icon) {
  mWeapons.clear();
  BindAddtionSkill(group, icon);
}
// The grid is filled again from the whole list, so weapons bound earlier keep their places in
// front. An empty group adds nothing, and the root is hidden only if the list is then empty.
void CommonSkillState::BindAddtionSkill(Weak<SkillBase> group, const char* icon) {
  for (int i = 0; group && i < group->GetSubSkillCount(); ++i) mWeapons.push_back({group->GetSubSkill(i), icon});
  const float size = GameUtil::GetStdGlobalVariablesFloat(Variable::SkillBarMarks, 1);
  GetUIGameObject(*mRoot, "Grid")->Get<Grid>()->cellWidth =
      float(GameUtil::GetStdGlobalVariablesInt(Variable::SkillBarMarks, 26));
  mStates.Fill(mWeapons.size(), [&](SkillState& state, int i) {
    state.Skill = mWeapons[i].skill;
    state.usualIcon = mWeapons[i].icon;
    state.GetGameObject()->scale = glm::vec3(size);
  });
  // Starts as if all were loaded, so binding weapons that are ready brings no notice. With three
  // guns, 3 then 3 is silent, while 3, 2, 3 gives one notice at the end.
  mLastReadySkillCount = int(mWeapons.size());
  mUpdateTime = 0;
  SetRootActive(!mWeapons.empty());
}

void CommonSkillState::Update() {
  mUpdateTime -= gClock.delta;
  if (mUpdateTime >= 0 || mStates.Size() == 0) return;
  mUpdateTime = kStateGap;
  int loaded = 0;
  for (int i = 0; i < mStates.Size(); ++i) {
    // A weapon that is gone isn't counted as loaded but still counts in Size(), so no notice can
    // come while its disc is there.
    if (!mStates[i].Skill) continue;
    mStates[i].Update();
    loaded += mStates[i].Skill->NumeratorPercent() > 0.99f;
  }
  // The exchange has to stand first: it stores the new count at each refresh, even when the second
  // condition fails.
  const bool isNews = std::exchange(mLastReadySkillCount, loaded) != loaded && loaded == mStates.Size();
  if (isNews) PlayerShipController::PlayerAddLocEffectNotify(kAllLoadedNotice);
}

void CommonSkillState::SkillState::Update() {
  const bool isBroken = Skill->IsBroken();
  mIcon->spriteName = IconOf(*Skill, usualIcon);
  mIcon->SetAlpha(Skill->IsReady() ? 1 : 0.5f);
  // The disc is covered by the part that is missing: at 0.75 loaded, a quarter stays covered. For
  // a skill that shows hit points, the cover is the lost part of those instead.
  mCD->fillAmount = 1 - (Skill->ShowHP() ? Skill->HpAmount() : Skill->NumeratorPercent());
  mCDLabel->text = BattleSkillButton::CountdownText(Skill->Numberator());
  mBroken->SetAlpha(isBroken ? 1 : 0);
  mCells.Fill(Skill->CellsLeft(), [](GUIGridCell&, int) {});
}
