// An egg that drifts beside the ship and holds a gift a few times a day, with a panel that tells when. The feature is
// switched on for festivals. A touch on either opens it.
#pragma once
#include "engine/world/audio_source.h"
#include "handlers/activities/colour_egg.h"
#include "ui/framework/gui_grid.h"

class ColorEgg : public GUIGridCell {
 public:
  void SetColorEggActive();   // the lobby comes up
  void OnSecond();
  void OnUpdate(bool isLobbyOnTop);   // hears touches on the egg itself

 private:
  enum class State { None, Max, CountDown, Unclaimed };
  struct Touch {
    glm::vec2 from, to;
    bool isOnEgg, isOnPanel;   // it began there
  };
  void SetColorEggState();
  void Float();
  void KeepInView();
  void Show(const char* text, bool isOpen);
  void OnBtnColorEggClick();
  void OnClickCloseColorEgg();
  void StartFireworks();
  void OnClickFireworks();
  void OnTouched(const Touch& touch);
  bool IsOnEgg(glm::vec2 point) const;

  Node mShine{this, "YRLA_fx_ui_MainFrame_ColorEgg_guoguang"};
  Node mPanel{this, "Panel"}, mWords{this, "Panel/BtnColorEgg"}, mFireworks{this, "TopLayerFireworksSub"};
  Child<Label> mTips{this, "LblColorEggStateTips"}, mCountDown{this, "LblEggCountDown"};
  Click mOpen{this, "Panel/BtnColorEgg", &ColorEgg::OnBtnColorEggClick};
  Click mFold{this, "BtnCloseColorEgg", &ColorEgg::OnClickCloseColorEgg};
  Click mFireworkMask{this, "TopLayerFireworksSub/Mask", &ColorEgg::OnClickFireworks};
  WhileShown mChanges{this, &ColorEgg::SetColorEggState, OnReceiveEggInfo};

  State mState = State::None;
  Weak<SceneObject> mEgg, mGlow;
  Weak<AudioSource> mSound;
  std::optional<Touch> mTouch;   // by the finger that is down
  int mFireworkSeconds = 0;      // that they still last; one more while they are due
};
