// Living pictures of the interface: effects over buttons and prizes, figures that move.
#pragma once
#include "engine/widgets/picture.h"
#include "engine/world/particle_effect.h"

// Shows the ParticleEffect beside it.
class EffectPicture : public Widget {
 public:
  EffectPicture() { takesRoom = false; }
  void Draw(view::Canvas& canvas, const view::Rect& place) override;
  void AddLook(Fingerprint& look) const override;
};

// A texture that lives where it shows an icon that can move. Other pictures stand still in it.
class LivingTexture : public Texture {
 public:
  void Draw(view::Canvas& canvas, const view::Rect& place) override;
  void AddLook(Fingerprint& look) const override;
};

// Somebody who moves: an icon that can, and what it does.
class SkeletalFigure : public Widget {
 public:
  std::string figure;   // an icon

  void Play(const std::string& animation, bool loop);   // from its begin; one that doesn't repeat takes a second
  void Stop() { mBegan = -1; }
  bool IsPlaying() const;
  const std::string& Animation() const { return mAnimation; }

  void OnEnable() override;
  void Draw(view::Canvas& canvas, const view::Rect& place) override;
  void AddLook(Fingerprint& look) const override;

 private:
  std::string mAnimation = "animation";
  bool mLoops = true;
  double mBegan = -1;   // by the clock; below 0: it stands still
};
