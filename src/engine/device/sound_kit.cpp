// Reads the recipes and adds up their layers.
#include "engine/device/sound_kit.h"

#include <fnmatch.h>

#include <cmath>
#include <numbers>
#include <sstream>

#include "engine/device/files.h"
#include "engine/lang.h"
#include "engine/lang/parse.h"

namespace {
struct Layer {
  char kind = 0;   // its first letter
  float seconds = 0, from = 0, to = 0, loudness = 0, start = 0;
};
struct Recipe {
  List<std::string> names;
  List<Layer> layers;
};

Layer ReadLayer(const std::string& text) {
  Layer layer;
  std::string kind, pitch;
  std::istringstream words(text);
  words >> kind >> layer.seconds >> pitch >> layer.loudness >> layer.start;
  layer.kind = kind[0];
  const List<std::string> ends = Split(pitch, ">");
  layer.from = ParseStrict<float>(ends[0]), layer.to = ParseStrict<float>(ends[ends.size() - 1]);
  return layer;
}

Recipe ReadRecipe(const std::string& line) {
  const List<std::string> halves = Split(line, "=");
  Recipe recipe;
  for (const std::string& name : Split(halves[0], " "))
    if (!name.empty()) recipe.names.push_back(name);
  for (const std::string& layer : Split(halves[1], "|")) recipe.layers.push_back(ReadLayer(layer));
  return recipe;
}

List<Recipe> ReadRecipes() {
  List<Recipe> recipes;
  for (const std::string& line : Split(ReadFile(AssetFile("sounds/sounds.txt")).value_or(""), "\n"))
    if (!Trim(line).empty() && line[0] != '#')
      Guard("a recipe of sounds", [&] { recipes.push_back(ReadRecipe(line)); });
  return recipes;
}

const Recipe* Find(std::string_view name) {
  static const List<Recipe> recipes = ReadRecipes();
  for (const Recipe& recipe : recipes)
    for (const std::string& pattern : recipe.names)
      if (fnmatch(pattern.c_str(), std::string(name).c_str(), 0) == 0) return &recipe;
  return nullptr;
}

// One layer's samples, one after the other. `at` runs from 0 to 1 through the layer.
class Voice {
 public:
  explicit Voice(const Layer& layer) : mLayer(layer), mIsAir(layer.kind == 'n' || layer.kind == 's') {}

  float Next(float at) {
    if (mCount++ % 16 == 0) SetPitch(mLayer.from * std::pow(mLayer.to / mLayer.from, at), at);
    return (mIsAir ? Air() : Tone(at)) * Envelope(at) * mLayer.loudness;
  }

 private:
  float Envelope(float at) const {
    const float begin = std::min(at * mLayer.seconds / 0.004f, 1.f);   // a jump would click
    if (mLayer.kind == 'p' || mLayer.kind == 's') return 0.5f - 0.5f * std::cos(2 * at * std::numbers::pi_v<float>);
    if (mLayer.kind == 'h' || mLayer.kind == 'c') return std::min({at * 12, (1 - at) * 5, 1.f});
    return begin * std::exp(-5 * at) * std::min((1 - at) * 20, 1.f);
  }

  void SetPitch(float pitch, float at) {
    if (mLayer.kind == 'c') pitch *= 1 + 0.25f * std::sin(at * std::numbers::pi_v<float>);
    mStep = pitch / kSamplesPerSecond;
    mShare = 1 - std::exp(-2 * std::numbers::pi_v<float> * mStep);
  }

  // White noise through a filter that lets pass what is below the pitch.
  float Air() {
    mSeed = mSeed * 1664525 + 1013904223;
    const float white = float(std::int32_t(mSeed)) / 2147483648.f;
    mLow += mShare * (white - mLow);
    mLower += mShare * (mLow - mLower);
    return mLower / std::sqrt(mShare) * 1.6f;   // as loud whatever the filter takes
  }

  float Tone(float at) {
    mTurn += mStep;
    const auto partial = [&](float times) { return std::sin(2 * std::numbers::pi_v<float> * mTurn * times); };
    if (mLayer.kind == 'b') return 0.6f * partial(1) + 0.25f * partial(2.76f) + 0.15f * partial(5.4f) * (1 - at);
    if (mLayer.kind == 'h' || mLayer.kind == 'c')
      return 0.5f * partial(1) + 0.3f * partial(2) + 0.15f * partial(3) + 0.1f * partial(4);
    return 0.85f * partial(1) + 0.15f * partial(2);
  }

  const Layer& mLayer;
  const bool mIsAir;
  std::uint32_t mSeed = 7;
  int mCount = 0;
  float mStep = 0, mShare = 0, mTurn = 0, mLow = 0, mLower = 0;
};

void Mix(const Layer& layer, List<float>& sum) {
  const std::size_t start = std::size_t(layer.start * kSamplesPerSecond);
  const std::size_t length = std::size_t(layer.seconds * kSamplesPerSecond);
  if (sum.size() < start + length) sum.resize(start + length);
  Voice voice(layer);
  for (std::size_t i = 0; i < length; ++i) sum[start + i] += voice.Next(float(i) / float(length));
}
}

float SoundSeconds(std::string_view name) {
  float end = 0;
  if (const Recipe* recipe = Find(name))
    for (const Layer& layer : recipe->layers) end = std::max(end, layer.start + layer.seconds);
  return end;
}

List<std::int16_t> MakeSound(std::string_view name) {
  const Recipe* recipe = Find(name);
  if (!recipe) return {};
  List<float> sum;
  for (const Layer& layer : recipe->layers) Mix(layer, sum);
  List<std::int16_t> samples;
  samples.reserve(sum.size());
  for (const float value : sum) samples.push_back(std::int16_t(32767 * std::tanh(value)));   // never cut off hard
  return samples;
}
