// Pictures by name: sprites of the interface, and textures by path.
#pragma once
#include "engine/widgets/widget.h"

// Widgets that show a picture by sprite name or by path, and a component that plays a list of
// names on the Sprite beside it. Both widgets add what they show to the look, on top of what
// Widget adds.
class Sprite : public Widget {
 public:
  enum class Type { Simple, Sliced, Tiled, Filled };
  enum class Fill { Horizontal, Vertical, Radial90, Radial180, Radial360 };

  std::string spriteName, atlas;
  Type type = Type::Simple;
  Fill fillDirection = Fill::Radial360;
  // Nothing is drawn at 0 or below; more than 1 counts as 1.
  float fillAmount = 1;
  bool invert = false, flipX = false, flipY = false;

  void Draw(view::Canvas& canvas, const view::Rect& place) override;
  void MakePixelPerfect() override;
  void AddLook(Fingerprint& look) const override;
};

class Texture : public Widget {
 public:
  std::string path;   // of the picture; empty shows nothing
  glm::vec4 uvRect{0, 0, 1, 1};
  std::string shader;

  void Draw(view::Canvas& canvas, const view::Rect& place) override;
  void MakePixelPerfect() override;
  void AddLook(Fingerprint& look) const override;
};

// Shows one sprite after another.
class SpriteAnimation : public Component {
 public:
  List<std::string> frames;   // names of sprites
  // At 0 or below the animation stands still.
  int framesPerSecond = 30;
  bool loop = true;
  Notification<> onFinished;

  // Goes on from the current frame. After an animation without loop has ended, use
  // ResetToBeginning to see it again.
  void Play() { mIsPlaying = true; }
  void Pause() { mIsPlaying = false; }
  void ResetToBeginning();
  bool IsPlaying() const { return mIsPlaying; }
  void Update() override;

 private:
  void Show();
  bool mIsPlaying = true;
  int mFrame = 0;
  // Time already spent on the current frame; what is left after a step carries over.
  float mSeconds = 0;
};
