// Who receives the player in a building: greets, and tells what is going on there. Fragment `PortHost`, at the edge of
// a page, from where it comes in by itself.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

class PortHost : public GUIGridCell {
 public:
  void Welcome(int buildingId);   // comes in half a second, so nobody sees those who turn round at the door
  void Leave();
  void Update();   // in every frame

 private:
  Child<Texture> mGuide{this, "Guide"};
  Child<Sprite> mBubble{this, "Bubble"};
  Child<Label> mWords{this, "SpeakWordLabel"};
  int mBuildId = 0;
  std::string mTalk1;   // what was chosen to say
  double mComes = -1;   // by the clock; below 0: is here, or isn't expected
};

List<std::string> WorkLinesOf(int buildingId);   // what the host tells of the works there, and of what was earned
