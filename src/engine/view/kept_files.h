// What takes long to draw is kept in the player's folder for the next start.
#pragma once
#include <cstring>
#include <string>
#include <vector>

#include "engine/device/files.h"

namespace view {

// Where a file of this name is or will be, until the program or its shaders change.
std::string KeptFile(const std::string& name);

template <class Texel>
std::vector<Texel> KeptTexels(const std::string& name, std::size_t count, std::vector<Texel> (*make)()) {
  const std::string file = KeptFile(name);
  if (const auto bytes = ReadFile(file); bytes && bytes->size() == count * sizeof(Texel)) {   // else it is damaged
    std::vector<Texel> texels(count);
    std::memcpy(texels.data(), bytes->data(), bytes->size());
    return texels;
  }
  std::vector<Texel> texels = make();
  WriteFileAtomically(file, {reinterpret_cast<const char*>(texels.data()), texels.size() * sizeof(Texel)});
  return texels;
}

}
