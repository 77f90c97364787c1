// A line that the player can say to the others, on the large sea chart. All of them rest for some seconds after one.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class BattleQuickVoice : public GUIGridCell {
 public:
  struct Line {
    int effect;   // of StdEffectNotify
    const char* text;
  };
  static List<Line> Lines();   // that the battle's mode has
  void Show(const Line& line);
  void Update();   // in each frame while it is seen

 private:
  void OnClickQuickVoice();
  static bool CanSend();
  Click mButton{this, ".", &BattleQuickVoice::OnClickQuickVoice};
  Child<Sprite> mCD{this, "CD"};
  int mEffectID = 0;
};
