// A camera of its own for an object: it stands off so far that the object fills its view. Templates say
// PreviewController(factor=1.25).
//   auto& preview = stand.Add<PreviewController>();
//   preview.InitController(320, 200);
//   picture->path = preview.GetTexture();
#pragma once
#include "engine/scene/scene_object.h"

class Camera;

class PreviewController : public Component {
 public:
  float mFactor = 1.25f;   // how far away, in parts of the object's size

  void Start() override;                                       // unless the camera is there already
  void InitController(int width, int height);                  // takes a picture of that size, too
  const std::string& GetTexture() const { return mTexture; }   // a path for Texture; empty: there is no picture
  Weak<Camera> GetCamera() const { return mCamera; }
  void OnDestroy() override;

 private:
  void ComputeBounds();
  void CreatePreviewCamera();
  void UpdateCamera();

  Weak<Camera> mCamera;
  glm::vec3 mTarget{0};   // the middle of what is seen of the object
  float mRadius = 1;      // the mean size of its parts, and a little more
  std::string mTexture;
};
