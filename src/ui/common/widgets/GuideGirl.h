// The adjutant's picture: she breathes, blinks, and moves her lips while she speaks. It sits on a texture:
//   GuideGirl::On(*mFace).Show("guide_smile", 2);
#pragma once
#include "engine/widgets/picture.h"

class GuideGirl : public Component {
 public:
  static GuideGirl& On(Texture& face);
  void Show(const std::string& mood, float speaksFor = 0);   // seconds; an unknown mood is calm
  void Update() override;

 private:
  std::string mMood = "guide_calm";
  glm::vec3 mHome{0};
  bool mHasHome = false;
  double mSpeaksUntil = 0, mBlinks = 0;   // by the clock
};
