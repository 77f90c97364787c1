/*
 * Simulates wind waves as a sum of many sine waves, added up by a fast Fourier transform. The
 * constructor rolls a random spectrum once and gives both textures their storage. Update turns the
 * phases of that spectrum to the given second, transforms it into heights and sideways shifts,
 * derives slopes and folding from neighbouring points, and uploads the lot. It depends only on the
 * time passed in, not on earlier calls.
 */
#include "engine/view/ocean.h"

#include <cmath>
#include <glm/gtc/constants.hpp>
#include <random>

#include "engine/view/sizes.h"

namespace view {

// `size` must be a power of two, as Transform halves it down to 1, and `wind` must not be zero,
// since it is normalised.
Ocean::Ocean(int size, float edge, vec2 wind, float height, Filter filter)
    : mSize(size), mEdge(edge), mStart(std::size_t(size) * size) {
  // The fixed seed gives the same sea at each start.
  std::mt19937 random(7);
  std::normal_distribution<float> normal;
  // Waves much longer than `longest` or shorter than `shortest` fade out. A wind of 10 m/s gives
  // 10.2 m; an edge of 64 m with 128 points gives 0.75 m.
  const float longest = glm::dot(wind, wind) / 9.81f, shortest = edge / size * 1.5f;
  for (int row = 0; row < size; ++row)
    for (int column = 0; column < size; ++column) {
      const vec2 k = Frequency(column, row);
      const float length = glm::length(k);
      const Complex dice(normal(random), normal(random));
      // The constant term stays zero: it would divide by zero below, and would lift the whole sea.
      if (length < 1e-5f) continue;
      const float along = glm::dot(k / length, glm::normalize(wind));
      // Frequencies along the wind get 1.06, those against it 0.31, and those across it 0.06.
      const float spread = along * along * (along < 0 ? 0.25f : 1.f) + 0.06f;
      const float power =
          expf(-1 / powf(length * longest, 2)) / powf(length, 4) * spread * expf(-powf(length * shortest, 2));
      mStart[row * size + column] = dice * sqrtf(power);
    }
  float energy = 0;
  // Update adds two terms for each entry, hence the 2. After scaling, the height has a root mean
  // square of `height`, averaged over time.
  for (const Complex& wave : mStart) energy += 2 * std::norm(wave);
  for (Complex& wave : mStart) wave *= height / sqrtf(energy);
  waves = MakeTexture({size, size}, GL_RGBA16F, filter, GL_REPEAT);
  slopes = MakeTexture({size, size}, GL_RGBA16F, filter, GL_REPEAT);
  for (const GLuint texture : {GLuint(waves), GLuint(slopes)}) {   // room for the smaller sizes
    BindTexture(WORK_UNIT, texture);
    // Upload writes with glTexSubImage2D, which needs storage that already exists at each level.
    FillSizes(std::vector<vec4>(mStart.size()), {size, size, 1});
  }
}

vec2 Ocean::Frequency(int column, int row) const {
  // The upper half of the indices stands for negative frequencies: with 8 points, index 5 means
  // -3. Whole multiples of one turn per edge are what make the tile repeat.
  const auto centred = [&](int i) { return i < mSize / 2 ? i : i - mSize; };
  return vec2(centred(column), centred(row)) * glm::two_pi<float>() / mEdge;
}

void Ocean::Transform(std::vector<Complex>& field) const {
  std::vector<Complex> turn(mSize / 2);
  for (int i = 0; i < mSize / 2; ++i) turn[i] = std::polar(1.f, glm::two_pi<float>() * i / mSize);
  const auto line = [&](Complex* data, int stride) {
    // Puts the entries in bit-reversed order, as the loops below expect; with 8 points, 1 swaps
    // with 4 and 3 with 6. The test i < j keeps a pair from being swapped back.
    for (int i = 1, j = 0; i < mSize; ++i) {
      int bit = mSize >> 1;
      for (; j & bit; bit >>= 1) j ^= bit;
      j ^= bit;
      if (i < j) std::swap(data[i * stride], data[j * stride]);
    }
    for (int span = 2; span <= mSize; span *= 2)
      for (int start = 0; start < mSize; start += span)
        for (int i = 0; i < span / 2; ++i) {
          Complex &a = data[(start + i) * stride], &b = data[(start + i + span / 2) * stride];
          const Complex w = turn[i * (mSize / span)];
          const Complex turned(b.real() * w.real() - b.imag() * w.imag(), b.real() * w.imag() + b.imag() * w.real());
          // b first, because it needs the old a.
          b = a - turned;
          a += turned;
        }
  };
  for (int i = 0; i < mSize; ++i) line(&field[i * mSize], 1);
  for (int i = 0; i < mSize; ++i) line(&field[i], mSize);
}

// With all its smaller sizes: the driver would make each of them in a drawing of its own.
void Ocean::Upload(GLuint texture, std::vector<vec4> texels) const {
  BindTexture(WORK_UNIT, texture);
  for (int level = 0, size = mSize; size > 0; ++level, size /= 2) {
    // Averaging blocks of four gives the next level, down to a single texel.
    glTexSubImage2D(GL_TEXTURE_2D, level, 0, 0, size, size, GL_RGBA, GL_FLOAT, texels.data());
    for (int y = 0; y < size / 2; ++y)   // in place: what is written has been read
      for (int x = 0; x < size / 2; ++x) {
        const vec4* corner = &texels[std::size_t(y) * 2 * size + x * 2];
        texels[std::size_t(y) * (size / 2) + x] = (corner[0] + corner[1] + corner[size] + corner[size + 1]) / 4.f;
      }
  }
}

void Ocean::Update(float seconds) {
  // Both results of each transform are real, so two share one complex field.
  std::vector<Complex> upAndX(mStart.size()), onlyZ(mStart.size());
  for (int row = 0; row < mSize; ++row)
    for (int column = 0; column < mSize; ++column) {
      const vec2 k = Frequency(column, row);
      const float length = std::max(glm::length(k), 1e-5f);
      const std::size_t here = row * mSize + column;
      // The entry for the negated frequency: with 8 points, column 3 pairs with 5, and 0 with
      // itself. Adding its conjugate makes the transformed height real.
      const std::size_t opposite = ((mSize - row) % mSize) * mSize + (mSize - column) % mSize;
      const Complex phase = std::polar(1.f, sqrtf(9.81f * length) * seconds);
      const Complex height = mStart[here] * phase + std::conj(mStart[opposite] * phase);
      const Complex i(0, 1);
      // After the transform the real part holds the height and the imaginary part the shift along
      // x.
      upAndX[here] = height + i * (-i * (k.x / length) * height);
      onlyZ[here] = -i * (k.y / length) * height;
    }
  Transform(upAndX);
  Transform(onlyZ);

  const auto at = [&](int x, int y) { return ((y + mSize) % mSize) * mSize + (x + mSize) % mSize; };
  // The distance between the left and right neighbours, two grid steps apart.
  const float cell = 2 * mEdge / mSize, choppy = 1.15f;
  std::vector<vec4> wave(mStart.size()), slope(mStart.size());
  for (int y = 0; y < mSize; ++y)
    for (int x = 0; x < mSize; ++x) {
      const int left = at(x - 1, y), right = at(x + 1, y), below = at(x, y - 1), above = at(x, y + 1), here = at(x, y);
      const vec2 s =
          vec2(upAndX[right].real() - upAndX[left].real(), upAndX[above].real() - upAndX[below].real()) / cell;
      const float xx = 1 + choppy * (upAndX[right].imag() - upAndX[left].imag()) / cell;
      const float zz = 1 + choppy * (onlyZ[above].real() - onlyZ[below].real()) / cell;
      const float xz = choppy * (upAndX[above].imag() - upAndX[below].imag()) / cell;
      // The bracket is the factor by which the sideways shifts change the area of a patch. Factors
      // 0.5 and 0.9 without shear leave 0.45, so the fold is 0.55; above 1 the surface has turned
      // over.
      const float fold = glm::clamp(1 - (xx * zz - xz * xz), 0.f, 1.5f);
      wave[here] = {choppy * upAndX[here].imag(), upAndX[here].real(), choppy * onlyZ[here].real(), fold};
      // The squared length is stored because averaging loses it: slopes of 0.3 and -0.3 average to
      // 0 in a smaller level, their squares to 0.09.
      slope[here] = {s, glm::dot(s, s), fold};
    }
  Upload(waves, std::move(wave));
  Upload(slopes, std::move(slope));
}

}
