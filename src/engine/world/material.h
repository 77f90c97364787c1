// What the game sets on the surface of a model, by the names of the properties: "_Color", "_Darkness", "_MainTex".
#pragma once
#include <glm/glm.hpp>
#include <string>

#include "engine/lang.h"

struct Material {
  std::string shader = "Standard";
  int renderQueue = 2000;
  Dict<std::string, float> numbers;
  Dict<std::string, glm::vec4> colours;      // and vectors
  Dict<std::string, std::string> textures;   // paths
  List<std::string> keywords;
};

// A renderer's material. Several may share one, and a change shows on all of them; one's own copy is made when it is
// first asked for.
class MaterialSlot {
 public:
  const Ref<Material>& Shared() const { return mMaterial; }
  void Share(Ref<Material> material) {
    mMaterial = std::move(material);
    mIsOwn = false;
  }
  const Ref<Material>& Own() {
    if (!mIsOwn) {
      mMaterial = New<Material>(*mMaterial);
      mIsOwn = true;
    }
    return mMaterial;
  }

  MaterialSlot() = default;
  MaterialSlot(const MaterialSlot& other) { *this = other; }
  MaterialSlot& operator=(const MaterialSlot& other) {   // what was one's own isn't shared with the copy
    mMaterial = other.mIsOwn ? New<Material>(*other.mMaterial) : other.mMaterial;
    mIsOwn = other.mIsOwn;
    return *this;
  }

 private:
  Ref<Material> mMaterial = New<Material>();
  bool mIsOwn = false;
};
