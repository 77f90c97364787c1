// Clouds that close over the screen while the view behind them changes: between lobby, home ports and board game.
//   CloudFadeEffect::FadeIn(CloudFadeEffect::DEPOT_TO_NAVAL);   // the port shows itself, then calls FadeOut
#pragma once
#include "engine/scene/scene_object.h"

class CloudFadeEffect : public Component {
 public:
  enum CURTAIN_TYPE {
    NONE,
    DEPOT_TO_NAVAL,
    NAVAL_TO_DEPOT,
    PLAYERPORT_TO_FRIENDPORT,
    FRIENDPORT_TO_PLAYERPORT,
    SLG_TO_RICHMANGAME
  };
  static void FadeIn(CURTAIN_TYPE type);    // closes, then makes the change; nothing unless it is open
  static void Cover(CURTAIN_TYPE type);     // closed at once, where another scene was loaded; then as FadeIn
  static void FadeOut(CURTAIN_TYPE type);   // opens, if that change closed it
  static bool InProgress();                 // it closes or opens
  static bool IsLeaving();                  // what is shown is about to go: it closes, or is closed

  // What each kind changes while the screen is covered. The first two call FadeOut once the other view is ready.
  static inline void (*sChanges[6])() = {};

  void Update() override;

 private:
  enum State { Open, Closing, Closed, Opening };
  static CloudFadeEffect& Instance();
  void Begin(State state);
  void Change();
  void Place();
  void PlayFirecrackers();   // at the new year, over the home port

  State mState = Open;
  CURTAIN_TYPE mType = NONE;
  float mSeconds = 0;   // since it began to close or to open
};
