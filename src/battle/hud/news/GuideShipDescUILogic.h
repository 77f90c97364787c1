// The adjutant explains what one of a player's first battles is about, until he has read it.
// `Open<…>().InitUI(0, text)`
#pragma once
#include "engine/world/audio_source.h"
#include "ui/framework/screen.h"

class GuideShipDescUILogic : public Screen {
 public:
  void InitUI(int step, const std::string& text);
  void HideUI() override;
  void OnUpdate() override;
  bool IsHidePreUI() const override { return false; }

 private:
  Child<Label> mTitle{this, "Title", "ID_Guide_Name"}, mDescription{this, "Description"};
  Click mNextButton{this, "NextButton", &GuideShipDescUILogic::Close, "ID_Team_CloseSelectShip"};
  double mSince = 0;
  Weak<AudioSource> mAudioSource;   // his voice
};
