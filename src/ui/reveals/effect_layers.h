// Where effects lie among the widgets of their panel, and how large they are. Templates add these by their names.
#pragma once
#include "engine/scene/scene_object.h"

class EffectPicture;
class ParticleEffect;

enum UIParticleLayerType { MinDepth, MaxDepth, Explicit };   // below all widgets, above them, at `Depth`

// Keeps the effects on its object and below it in their place. A change of panel counts once Refresh was called.
class UIParticleLayer : public Component {
 public:
  UIParticleLayerType LayerType = MaxDepth;
  int Depth = 0;
  bool IsHierarchy = true;   // they lie over each other as they did before, not all at one depth
  bool Once = true;          // false: placed anew in each frame, over widgets that come later

  void Refresh() { ForceRefresh = true; }
  void OnEnable() override { Refresh(); }
  void LateUpdate() override;

 private:
  void UpdateParticleLayer();
  int BaseDepth(const List<Weak<EffectPicture>>& own, const SceneObject& panel) const;
  bool ForceRefresh = true;
};

// Scales an effect as a whole, from the size that it had at first.
class ParticleScale : public Component {
 public:
  void Awake() override;
  void SetScale(float scale);
  void ScaleShape(float scale);   // only how far it reaches: the particles keep their size. Adds up

 private:
  struct ParticleInfo {
    float StartSize;
    Weak<ParticleEffect> Particle;
  };
  List<ParticleInfo> particleSystems;
};

// Lays all effects below it at one depth, over everything unless told otherwise.
class EffectsTest : public Component {
 public:
  int ParticleRenderQueue = 5000;
  void Start() override;
};
