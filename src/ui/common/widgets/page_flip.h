// What a book on screen is made of: pages that turn, swipes that turn them, pictures that follow each other.
#pragma once
#include "engine/widgets/events.h"

class Panel;
class Texture;

enum class EFlipMode { RightToLeft, LeftToRight };

// Slides a page and the one behind it across the book, each cut off by a panel of its own.
class PageFlipBook : public Component {
 public:
  int bookWidth = 0, bookHeight = 0;
  Weak<Panel> ClipPanel, nextClipPanel;
  Weak<SceneObject> next, nextObj;             // the two pages
  Weak<SceneObject> shadowLeft, shadowRight;   // may be missing
  float speed = 0;                             // units a second
  Notification<EFlipMode> onFlipEnd;
  Notification<> onFliping;   // in each frame until then; forgotten at the end

  void StartFilp(EFlipMode mode);   // not while a page is turning
  void Stop();
  bool IsPlaying() const { return isPlaying; }
  void Start() override { Stop(); }
  void Update() override;
  void Relink(const Relinker& relink) override;

 private:
  void Place(float part);   // 0 to 1
  EFlipMode flipMode{};
  bool isPlaying = false, stoped = false;
  float dis = 0;
};

// Tells quick swipes on its object from slow or long ones.
class GestureEvent : public Touchable {
 public:
  enum GestureType { Left, Right, Up, UpDown };   // UpDown: down
  Notification<GestureType> onGestureEventCall;
  float listenMinSpeed = 3, listenMaxSpeed = 10;   // units a second
  float listendMinDis = 50, listendMaxDis = 150;   // units
  float splitAngle = 30;                           // degrees from the straight direction

  void HearDragStart() override;
  void HearDrag(glm::vec2 by) override { mWay += by; }
  void HearDragEnd() override;
  bool KeepsDrag(glm::vec2) const override { return true; }

 private:
  glm::vec2 mWay{0};
  double mStartTime = 0;
};

// Shows numbered pictures on the texture beside it: "x00" + "07", up to textureCount.
class TextureAnimate : public Component {
 public:
  std::string path = "Gui/Textures/HandbookAnimation/", textureName = "x00";
  int textureCount = 41, frame = 24;   // pictures in all, and a second
  bool autoPlay = false, isLoop = false;
  int loopCount = 0;   // how often it begins again
  Notification<> endCallBack;

  void Play(bool direction = true);   // false: backwards
  void Pause() { isPlaying = false; }
  void Resume() { isPlaying = true; }
  void RestToBegain();
  bool FirstPlay() const { return firstPlay; }   // it has been played
  bool IsPlaying() const { return isPlaying; }
  void OnEnable() override;
  void Update() override;

 private:
  int First() const { return playDir ? 0 : textureCount - 1; }
  int Last() const { return playDir ? textureCount - 1 : 0; }
  void Show();
  void Advance();
  bool isPlaying = false, playDir = true, firstPlay = false;
  int curIndex = 0, curLoopCount = 0;
  float time = 0;
};
