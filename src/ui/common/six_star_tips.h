// Explanations of what a ship of six stars can do, beside the icon that is held: a skill, a part.
#pragma once
#include "core/doors/tips.h"

struct SkillTipData {
  std::string Title, Desc, UnlockDes;   // UnlockDes: what opens it
  TipsType mType = Tip_Top;
  bool mAutoClose = false;   // goes with the finger; else it stays until the next touch
};
void ShowSixStarShipSkillTip(const SkillTipData& data, Weak<SceneObject> owner);

struct PartTipsData {
  struct Line {
    std::string text, icon;   // icon: a sprite; none: no icon
  };
  std::string Title, UnlockDes;
  List<Line> Desc;
  TipsType mType = Tip_Top;
};
void ShowSixStarShipPartTip(const PartTipsData& data, Weak<SceneObject> owner);
