// A square tile of moving wind waves, from a wave spectrum. It repeats without a seam.
#pragma once
#include <complex>
#include <vector>

#include "engine/view/gl.h"

namespace view {

class Ocean {
 public:
  Ocean(int size, float edge, vec2 wind, float height, Filter filter);   // mean height in metres
  void Update(float seconds);                                            // uploads both textures

  GlTexture waves;    // metres: sideways x, up, sideways z; then how much the surface folds
  GlTexture slopes;   // slope x, slope z, their squared length, folding

 private:
  using Complex = std::complex<float>;
  void Transform(std::vector<Complex>& field) const;   // inverse FFT over rows and columns
  void Upload(GLuint texture, std::vector<vec4> texels) const;
  vec2 Frequency(int column, int row) const;

  int mSize;
  float mEdge;
  std::vector<Complex> mStart;   // the spectrum at second 0
};

}
