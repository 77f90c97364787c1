// Draws single 3D pictures on a thread of their own.
#pragma once
#include <epoxy/egl.h>

#include <optional>

#include "engine/view/world_renderer.h"

namespace view {

// Lives on one thread, with an OpenGL context that shares nothing with the window's: neither waits for the other.
class PictureRenderer {
 public:
  explicit PictureRenderer(Quality quality);
  ~PictureRenderer();
  PictureRenderer(const PictureRenderer&) = delete;
  Image Draw(const World& world, ivec2 size);   // empty where there is no such context

 private:
  bool MakeContext();

  EGLDisplay mDisplay = nullptr;
  EGLContext mContext = nullptr;
  std::optional<WorldRenderer> mWorlds;
};

}
