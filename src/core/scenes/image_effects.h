// What scenes themselves lay over the picture of their camera. Templates say it beside its View:
//   CameraFastBloom(intensity=0.75)    CameraColorCorrectionCurves(saturation=1.1 red=0,0.4,1 blue=0.1,0.5,0.9)
#pragma once
#include "engine/scene/scene_object.h"
#include "engine/view/lens.h"

class ImageEffect : public Component {
 public:
  virtual void ChangeLens(view::Lens& lens) const = 0;
};

// Bright places glow; it comes within a third of a second.
class CameraFastBloom : public ImageEffect {
 public:
  float Intensity = 0.75f;
  void EnableEffect(bool enable);
  void Update() override;
  void ChangeLens(view::Lens& lens) const override;

 private:
  float mBloomFactor = 1;
};

// What red, green and blue become, each from its curve: values at equal steps from none to full. Empty: as it is.
class CameraColorCorrectionCurves : public ImageEffect {
 public:
  List<float> redChannel, greenChannel, blueChannel;
  float saturation = 1;
  void ChangeLens(view::Lens& lens) const override;
};

// The dim green below the surface, while the camera is there. All cameras of scenes have it.
class FogControl : public ImageEffect {
 public:
  float FadeSpeed = 10, Rate = 1;   // a lower rate lets it come slowly at first
  float height = 0;                 // of the surface
  void Start() override;
  void Update() override;
  void ChangeLens(view::Lens& lens) const override;

 private:
  float mAlpha = 0;
};
