// For buttons that draw the values of one class of skills: they override Draw.
#pragma once
#include "battle/hud/skills/BattleSkillButton.h"
#include "battle/skills/SkillBase.h"
#include "engine/assets/templates.h"
#include "ui/framework/gui_grid.h"

template <class Skill>
class ButtonOf : public SkillButtonBase {
 public:
  using SkillButtonBase::SkillButtonBase;
  void OnUpdate() override {
    if (const auto skill = dynamic_cast<Skill*>(mSkillBase.Get())) Draw(*skill);
  }

 protected:
  virtual void Draw(Skill& skill) = 0;
  void ShowTime(float left, float most) {
    mBattleButton.ShowSpecialCD(most > 0 ? left / most : 0, BattleSkillButton::CountdownText(left));
  }
};

// A panel of its own beside the button. It leaves with the skill.
template <class Panel>
class ButtonPanel {
 public:
  ButtonPanel(BattleSkillButton& button, const char* name, glm::vec3 place) {
    mObject = &button.GetGameObject()->Adopt(NewFromTemplate(name));
    mObject->position = place;
    mPanel.Bind(button, mObject);
  }
  ~ButtonPanel() { Destroy(mObject); }
  Panel* operator->() { return &mPanel; }

 private:
  Panel mPanel;
  Weak<SceneObject> mObject;
};
