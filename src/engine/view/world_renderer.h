// Draws a 3D scene: sky, sea, solids, particles.
#pragma once
#include <map>
#include <memory>
#include <optional>

#include "engine/lang.h"
#include "engine/view/gl.h"
#include "engine/view/levels.h"
#include "engine/view/ocean.h"
#include "engine/view/world.h"

namespace view {

class WorldRenderer {
 public:
  explicit WorldRenderer(const Level& level);
  // `backdrop` blurs and darkens the picture for a menu in front of it.
  void Draw(const World& world, const Target& screen, float backdrop = 0);

 private:
  struct ShadowViews {
    int layer;
    mat4 sun, top;
  };
  struct Views {
    Target scene, mirror, soft;
  };
  struct Solid {   // a mesh on the graphics card
    std::weak_ptr<const Mesh> mesh;
    GlArray array;
    GlBuffer vertices, indices;
    int count = 0, coarse = 0;
  };
  struct Frame;

  void MakeShadowMap();
  void MakeSeaGrid();
  Views& ViewsFor(ivec2 size);
  Frame FrameOf(const World& world, float aspect) const;
  void Send(const Frame& frame);
  const Solid& Uploaded(const Model& model);
  void ForgetSolids();   // whose mesh is gone
  void BakeSky(const Weather& weather);
  void DrawShadows(const World& world);
  void DrawWakes(const World& world);
  void DrawMirror(const World& world, const Frame& frame, const Views& views);
  void DrawScene(const World& world, const Views& views);
  void DrawSolids(const World& world, bool mirrored);
  void DrawSea(const World& world);
  void DrawPuffs(const World& world);
  void Finish(const Views& views, const Target& screen, float backdrop);
  void Instances(const void* data, std::size_t count, std::initializer_list<int> parts);
  void DrawFullScreen();

  Level mLevel;
  Program mSky{"sky"}, mSolid{"solid"}, mPlainSolid{"solid", "PLAIN"}, mShadow{"solid", "SHADOW"}, mSea{"sea"},
      mWake{"wake"};
  Program mPuff{"particle"}, mSoften{"post", "SOFTEN"}, mPost{"post"};
  Ocean mOcean;
  Target mSkyMap, mWakeMap;
  GlTexture mNoise, mShadowMap;
  GlFrame mShadowFrame = GlFrame::Make();
  GlBuffer mFrameBuffer = GlBuffer::Make(), mStream = GlBuffer::Make(), mSeaIndexBuffer = GlBuffer::Make();
  GlArray mEmpty = GlArray::Make(), mStreamArray = GlArray::Make(), mSeaArray = GlArray::Make();
  int mSeaIndices = 0;
  std::map<std::pair<int, int>, Views> mViews;   // by size of the screen
  std::map<const WorldActor*, ShadowViews> mShadowViews;
  std::map<const Mesh*, Solid> mSolids;
  std::optional<Weather> mBaked;
};

}
