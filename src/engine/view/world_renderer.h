// Draws a 3D scene: sky, sea, solids, particles.
#pragma once
#include <list>
#include <map>

#include "engine/lang.h"
#include "engine/view/lens.h"
#include "engine/view/levels.h"
#include "engine/view/ocean.h"
#include "engine/view/sea_chart_renderer.h"
#include "engine/view/sky_map.h"
#include "engine/view/solids.h"

namespace view {

class WorldRenderer {
 public:
  explicit WorldRenderer(const Level& level);
  // The result belongs to the renderer and may be smaller than `size`: enlarge it. `backdrop` blurs and darkens it, 0
  // to 1.
  const Target& Draw(const World& world, ivec2 size, float backdrop = 0, const Lens& lens = {});
  void ForgetPictures() { mPlaces.clear(); }   // of sizes that aren't asked for again

 private:
  struct Frame;
  // A picture whose unmoving parts are drawn once and copied from then on.
  struct Layered {
    Target whole, still;
    std::vector<bool> held;   // the actors that `still` shows; empty: it shows nothing
  };
  struct Views {
    Detail detail;
    int samples = 1;
    Layered scene, mirror;
    Target quarter, soft, developed, smooth;
    float backdrop = -1;   // of the latest drawing; negative: something other than the sea changed since
    Lens lens;             // of the latest drawing
    float drawnAt = 0;     // seconds of the latest drawing
  };
  struct Place {   // on the screen, or the size of a small picture
    struct Rest {
      WorldActor since;   // where it stood when it came to rest
      int frames;
    };
    World shown;               // where its actors stand in the picture
    std::vector<Rest> rests;   // one for each of them
    int settled = 0;           // frames since the view changed
    Views moving, resting;

    std::array<Layered*, 4> Pictures() { return {&moving.scene, &moving.mirror, &resting.scene, &resting.mirror}; }
  };

  void MakeSeaGrid();
  std::vector<bool> WhatIsStill(Place& place, const World& now) const;
  Views& ViewsFor(Place& place, ivec2 size, bool resting);
  Frame FrameOf(const World& world, float aspect) const;
  void ChooseSky(const World& world, float aspect);
  void DriftClouds(float seconds);
  void Send(const Frame& frame);
  void DrawLayered(const World& world, Layered& picture, const std::vector<bool>& still, bool mirrored);
  void DrawActors(const World& world, const std::vector<bool>& chosen, bool value, bool mirrored);
  void DrawSky();
  void DrawWakes(const World& world);
  void DrawSea(const World& world, bool mirror, float aspect);
  void DrawPuffs(const World& world);
  const Target& DrawChart(const World& world, ivec2 size, float backdrop, const Lens& lens);
  const Target& Develop(Views& views, const Lens& lens, float backdrop, float from);
  void Instances(const void* data, std::size_t count, std::initializer_list<int> parts);
  void DrawFullScreen();

  Level mLevel;
  Programs mPrograms;
  Ocean mOcean;
  std::list<SkyMap> mSkies;            // the latest first
  float mSeconds = 0, mDrifting = 0;   // of the latest drawing; for how long clouds have drifted
  Solids mSolids;
  SeaChartRenderer mCharts;
  Target mWakeMap;
  GlTexture mNoise, mPuffs;
  GlBuffer mFrameBuffer = GlBuffer::Make(), mStream = GlBuffer::Make(), mSeaIndexBuffer = GlBuffer::Make();
  GlArray mEmpty = GlArray::Make(), mStreamArray = GlArray::Make(), mSeaArray = GlArray::Make();
  int mSeaIndices = 0;
  std::map<std::pair<int, int>, Place> mPlaces;   // by size
};

}
