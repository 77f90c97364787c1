// Draws ships, land and buildings, and the shadows that they cast on themselves.
#pragma once
#include <map>
#include <memory>

#include "engine/view/gl.h"
#include "engine/view/world.h"

namespace view {

class Solids {
 public:
  explicit Solids(Programs& programs) : mPrograms(programs) {}
  // A new frame: forgets models that are gone, renews the shadows of what moved. `shadowReach`: metres from the camera.
  void Begin(const World& world, float shadowReach);
  void Draw(const WorldActor& actor, const WorldCamera& camera) const;
  void DrawMirrored(const WorldActor& actor) const;

 private:
  struct Uploaded {   // a mesh on the graphics card
    std::weak_ptr<const Mesh> mesh;
    GlArray array;
    GlBuffer vertices, indices;
  };
  struct Shadow {
    WorldActor actor;   // as it stood when the shadow was drawn
    vec3 sun{0};
    mat4 sunView{1}, topView{1};
  };
  void MakeShadowMap(int shadows);
  void Upload(const Model& model);
  void DrawShadow(int place, const WorldActor& actor, vec3 sun);
  int ShadowOf(const WorldActor& actor) const;   // place in mShadows, or -1
  void DrawParts(const WorldActor& actor, bool coarse, const std::string& variant, int shadow) const;

  Programs& mPrograms;
  std::map<const Mesh*, Uploaded> mMeshes;
  std::vector<Shadow> mShadows;
  GlTexture mShadowMap;
  int mRoom = 0;   // shadows that the map can hold
  GlFrame mShadowFrame = GlFrame::Make();
};

bool SamePose(const WorldActor& a, const WorldActor& b);

}
