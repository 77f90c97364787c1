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
  // A new frame of that size: forgets models that are gone, renews the shadows of what moved.
  // `shadowReach`: metres from the camera.
  void Begin(const World& world, ivec2 size, float shadowReach);
  void Draw(const WorldActor& actor);
  void DrawMirrored(const WorldActor& actor);
  void DrawGlass(const WorldActor& actor);   // after all that is behind it

 private:
  struct Uploaded {   // a mesh on the graphics card
    explicit Uploaded(const Mesh& mesh);
    std::vector<Mesh::Part> parts;
    int coarse, close, count;
    GlArray array = GlArray::Make();
    GlBuffer vertices = GlBuffer::Make(), indices = GlBuffer::Make();
  };
  struct Forms {   // of one mesh, by the edge of its smallest details: the further away, the fewer triangles
    std::weak_ptr<const Mesh> mesh;
    std::map<float, Uploaded> byDetail;
    GlTexture coat;
  };
  struct Shadow {                  // what an actor casts on itself; good for as long as the light comes from there
    WorldActor actor;              // as it stands now
    vec3 sun{0}, up{0};            // as seen from the model
    mat4 sunView{1}, topView{1};   // of the model
    bool IsGoodFor(const WorldActor& now, vec3 sunNow) const;
  };
  void MakeShadowMap(int shadows);
  const Uploaded& FormOf(const Model& model, float detail);
  float DetailOn(const WorldActor& actor) const;
  void BindCoat(const Model& model);
  float Distance(const WorldActor& actor) const { return glm::distance(vec3(actor.pose[3]), mEye); }
  void DrawShadow(int place, const WorldActor& actor, vec3 sun);
  int ShadowOf(const WorldActor& actor) const;   // place in mShadows, or -1
  void DrawParts(const WorldActor& actor, bool coarse, const std::string& variant, int shadow);

  Programs& mPrograms;
  std::map<const Mesh*, Forms> mMeshes;
  mat4 mView{1};
  vec3 mEye{0};
  float mPixel = 0;   // how much of what is a metre away one of them shows, in metres
  std::vector<Shadow> mShadows;
  GlTexture mShadowMap;
  GlTexture mBare;   // the coat of what has none
  int mRoom = 0;     // shadows that the map can hold
  GlFrame mShadowFrame = GlFrame::Make();
};

// Whether all that turns stands as it stood; `radars`: theirs counts too.
bool SameMounts(const WorldActor& a, const WorldActor& b, bool radars);

}
