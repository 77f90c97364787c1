// Reads the recipes and adds up their layers.
#include "engine/device/sound_kit.h"

#include <fnmatch.h>

#include <cmath>
#include <map>
#include <numbers>
#include <sstream>

#include "engine/device/files.h"
#include "engine/device/music/hall.h"
#include "engine/lang.h"
#include "engine/lang/parse.h"

namespace {
// Turns lines of text into samples. A line becomes a Recipe of layers; Find looks up the recipe
// for a name, a Mixer varies its layers and adds them up, and a Voice works out one layer sample
// by sample. Echo comes last, over the whole sum, and MakeSound presses the result into 16 bits.
// Chance comes from seeded Dice, so the same name and variant give the same samples each time. The
// recipes are read once, at the first question, and shared from then on.
enum class Kind { Tone, Bell, Pad, Horn, Noise, Swell, Cry, Crack, Thump, Rumble, Ring, Drops, Hum };
// Times are in seconds, `from` and `to` in turns per second. For the kinds made of noise these two
// move the limit of a filter instead of a tone.
struct Layer {
  Kind kind = Kind::Tone;
  float seconds = 0, from = 0, to = 0, loudness = 0, start = 0;
};
struct Recipe {
  List<std::string> names;
  List<Layer> layers;
  int variants = 1;
  float loop = 0;   // seconds after which it begins anew; what is longer sounds on there
  float echo = 0, echoSeconds = 0;
};

Kind KindOf(const std::string& name) {
  static const std::map<std::string, Kind> kinds{
      {"tone", Kind::Tone},   {"bell", Kind::Bell},     {"pad", Kind::Pad},   {"horn", Kind::Horn},
      {"noise", Kind::Noise}, {"swell", Kind::Swell},   {"cry", Kind::Cry},   {"crack", Kind::Crack},
      {"thump", Kind::Thump}, {"rumble", Kind::Rumble}, {"ring", Kind::Ring}, {"drops", Kind::Drops},
      {"hum", Kind::Hum}};
  const auto kind = kinds.find(name);
  if (kind == kinds.end()) throw GameError("no kind of sound: " + name);
  return kind->second;
}

// Reads one part between the bars. "bell 0.5 880>440 0.3 0.1" is a bell of half a second that
// falls from 880 to 440, with loudness 0.3, beginning after 0.1 seconds. A single pitch serves as
// both ends, and a missing start stays 0. The words ways, loop and echo set something for the
// whole recipe and add no layer.
void ReadLayer(const std::string& text, Recipe& recipe) {
  std::string kind, pitch;
  std::istringstream words(text);
  words >> kind;
  if (kind == "ways") return void(words >> recipe.variants);
  if (kind == "loop") return void(words >> recipe.loop);
  if (kind == "echo") return void(words >> recipe.echo >> recipe.echoSeconds);
  Layer layer{.kind = KindOf(kind)};
  words >> layer.seconds >> pitch >> layer.loudness >> layer.start;
  const List<std::string> ends = Split(pitch, ">");
  layer.from = ParseStrict<float>(ends[0]);
  layer.to = ParseStrict<float>(ends[ends.size() - 1]);
  recipe.layers.push_back(layer);
}

Recipe ReadRecipe(const std::string& line) {
  const List<std::string> halves = Split(line, "=");
  Recipe recipe;
  for (const std::string& name : Split(halves[0], " "))
    if (!name.empty()) recipe.names.push_back(name);
  for (const std::string& layer : Split(halves[1], "|")) ReadLayer(layer, recipe);
  return recipe;
}

List<Recipe> ReadRecipes() {
  List<Recipe> recipes;
  for (const std::string& line : Split(ReadFile(AssetFile("sounds/sounds.txt")).value_or(""), "\n"))
    if (!Trim(line).empty() && line[0] != '#')
      Guard("a recipe of sounds", [&] { recipes.push_back(ReadRecipe(line)); });
  return recipes;
}

// Names in the recipes may hold wildcards, and the first match in the file's order wins: a narrow
// pattern must stand before a wide one that covers it. The list never changes after it is read, so
// the pointer stays good.
const Recipe* Find(std::string_view name) {
  static const List<Recipe> recipes = ReadRecipes();
  for (const Recipe& recipe : recipes)
    for (const std::string& pattern : recipe.names)
      if (fnmatch(pattern.c_str(), std::string(name).c_str(), 0) == 0) return &recipe;
  return nullptr;
}

class Dice {
 public:
  explicit Dice(std::uint32_t seed) : mSeed(seed * 2654435761u + 7) {}
  float Next() {   // from -1 to 1
    mSeed = mSeed * 1664525 + 1013904223;
    return float(std::int32_t(mSeed)) / 2147483648.f;
  }

 private:
  std::uint32_t mSeed;
};

// A sine by turns: 1 is once round. Layers ask for millions.
float Sine(double turns) {
  // Entry 4096 repeats the first turn's start, so that whole + 1 always exists. 2.25 turns leave
  // 0.25, place 1024, the top of the wave. A fraction just below 1 may round up to place 4096; the
  // min below keeps it inside.
  static const auto table = [] {
    std::array<float, 4097> values;
    for (int i = 0; i < 4097; ++i) values[i] = std::sin(float(i) * 2 * std::numbers::pi_v<float> / 4096);
    return values;
  }();
  const float place = float(turns - std::floor(turns)) * 4096;
  const int whole = std::min(int(place), 4095);
  return table[whole] + (place - float(whole)) * (table[whole + 1] - table[whole]);
}

// One layer's samples, one after the other. `at` runs from 0 to 1 through the layer.
class Voice {
 public:
  Voice(const Layer& layer, std::uint32_t seed) : mLayer(layer), mDice(seed) {
    for (float& partial : mPartials) partial = 1 + 0.04f * mDice.Next();
  }

  float Next(float at) {
    // Pitch and envelope are costly, so they are worked out once in 16 samples, and the loudness
    // glides in between. The count has already gone up when Steer runs: its first call sees 1, not
    // 0.
    if (mCount++ % kSteps == 0) Steer(at);
    return Sound(at) * (mLoudness += mChange);
  }

 private:
  float Sound(float at) {
    switch (mLayer.kind) {
      case Kind::Noise:
      case Kind::Swell:
      case Kind::Rumble: return Air();
      case Kind::Crack: return Crack();
      case Kind::Drops: return Drops(at);
      case Kind::Thump: return std::tanh(2.5f * Turn());   // a skin, a hull: pressed flat at its loudest
      default: return Tone(at);
    }
  }

  void Steer(float at) {
    float loudness = Envelope(at) * mLayer.loudness;
    if (mLayer.kind == Kind::Rumble) {   // rolls like a storm
      mRoll += 0.06f * (mDice.Next() - mRoll);
      loudness *= std::max(1 + 3.5f * mRoll, 0.15f);
    }
    if (mCount == 1 && mLayer.kind == Kind::Hum) mLoudness = loudness;   // has always been there
    mChange = (loudness - mLoudness) / kSteps;
    // Glides by equal ratios, as the ear hears pitch: from 880 to 220 it is at 440 halfway.
    // Neither end may be 0.
    float pitch = mLayer.from * std::pow(mLayer.to / mLayer.from, at);
    if (mLayer.kind == Kind::Cry) pitch *= 1 + 0.25f * Sine(at / 2);
    // Falls by real time, not by the share of the layer: after 0.1 seconds about 6 percent of the
    // way is left, however long the layer is.
    if (mLayer.kind == Kind::Thump) pitch = mLayer.to + (mLayer.from - mLayer.to) * std::exp(-28 * at * mLayer.seconds);
    mStep = pitch / kSamplesPerSecond;
    // How far the filter moves towards each new sample. A pitch of 220.5 gives a step of 0.01 and
    // a share of about 0.06; a higher pitch follows faster and lets more through.
    mShare = 1 - std::exp(-2 * std::numbers::pi_v<float> * mStep);
  }

  float Envelope(float at) const {
    // `end` is 1 until the last twentieth of the layer and then runs down to 0, since an
    // exponential alone would never get there and would stop with a click.
    const float seconds = at * mLayer.seconds, end = std::min((1 - at) * 20, 1.f);
    const float begin = std::min(seconds / 0.004f, 1.f);   // a jump would click
    switch (mLayer.kind) {
      case Kind::Pad:
      case Kind::Swell: return 0.5f - 0.5f * std::cos(2 * at * std::numbers::pi_v<float>);
      case Kind::Horn:
      case Kind::Cry: return std::min({at * 12, (1 - at) * 5, 1.f});
      case Kind::Hum: return 1;
      case Kind::Crack: return std::exp(-8 * at) * end;   // this one shall
      case Kind::Thump: return std::min(seconds / 0.002f, 1.f) * std::exp(-4 * at) * end;
      case Kind::Rumble: return std::min(at * 9, 1.f) * std::exp(-3.5f * at) * end;
      case Kind::Drops: return std::min(at * 6, 1.f) * (1 - at) * (1 - at);
      default: return begin * std::exp(-5 * at) * end;
    }
  }

  // White noise through a filter that lets pass what is below the pitch.
  float Air() {
    mLow += mShare * (mDice.Next() - mLow);
    mLower += mShare * (mLow - mLower);
    return mLower / std::sqrt(mShare) * 1.6f;   // as loud whatever the filter takes
  }
  float Crack() {   // what is above it
    const float white = mDice.Next();
    mLow += mShare * (white - mLow);
    return white - mLow;
  }
  // Bubbles and spray: short chirps, each somewhere between the two pitches.
  float Drops(float at) {
    // mDrop runs from 0 to 1 through a chirp and starts out at 1, so the first call begins one. A
    // chirp lasts 12 to 32 ms, and its pitch is drawn between the logarithms of both ends, so that
    // low ones are as likely as high ones.
    if (mDrop >= 1) {
      mDrop = 0;
      mDropLength = 0.012f + 0.02f * std::abs(mDice.Next());
      mDropStep =
          std::exp(std::lerp(std::log(mLayer.from), std::log(mLayer.to), std::abs(mDice.Next()))) / kSamplesPerSecond;
      mDropLoudness = std::abs(mDice.Next()) * (1 - 0.5f * at);
    }
    mDrop += 1 / (mDropLength * kSamplesPerSecond);
    mTurn += mDropStep * (1 + 0.5f * mDrop);
    return Sine(mTurn) * (1 - mDrop) * std::min(mDrop * 12, 1.f) * mDropLoudness;
  }

  float Turn() { return Sine(mTurn += mStep); }
  float Tone(float at) {
    mTurn += mStep;
    const auto partial = [&](float times) { return Sine(mTurn * times); };
    switch (mLayer.kind) {
      case Kind::Bell: return 0.6f * partial(1) + 0.25f * partial(2.76f) + 0.15f * partial(5.4f) * (1 - at);
      case Kind::Horn:
      case Kind::Cry: return 0.5f * partial(1) + 0.3f * partial(2) + 0.15f * partial(3) + 0.1f * partial(4);
      case Kind::Ring: return Steel(at);
      case Kind::Hum:
        return 0.5f * partial(1) + 0.3f * partial(2) + 0.2f * partial(3) + 0.2f * partial(5) + 0.1f * partial(8);
      default: return 0.85f * partial(1) + 0.15f * partial(2);
    }
  }
  // A plate: many tones that fit nowhere; the high ones are gone first.
  float Steel(float at) {
    static constexpr float times[] = {1, 1.59f, 2.14f, 2.83f, 3.91f, 5.27f};
    float sum = 0, left = 1;
    // `left` is (1 - at) to the power of i: halfway through, the lowest tone is still whole and
    // the sixth is down to 1/32.
    for (int i = 0; i < 6; ++i, left *= 1 - at) sum += left * Sine(mTurn * times[i] * mPartials[i]);
    return 0.3f * sum;
  }

  static constexpr int kSteps = 16;   // samples between two looks at pitch and loudness
  // Only a reference: the layer must outlive the voice. Mix passes a temporary to Add, which lasts
  // until Add returns.
  const Layer& mLayer;
  Dice mDice;
  std::array<float, 6> mPartials{};
  int mCount = 0;
  double mTurn = 0;   // a float would go out of tune
  float mStep = 0, mShare = 0, mLow = 0, mLower = 0, mLoudness = 0, mChange = 0, mRoll = 0;
  float mDrop = 1, mDropLength = 1, mDropStep = 0, mDropLoudness = 0;
};

class Mixer {
 public:
  Mixer(const Recipe& recipe, int variant)
      : mRecipe(recipe), mDice(std::uint32_t(variant) + 1), mIsFirst(variant == 0) {}
  List<float> Mix() {
    // A loop has its full length from the start, and Add doesn't let it grow. Without one this is
    // 0, and each layer makes the room it needs.
    mSum.resize(SamplesIn(mRecipe.loop));
    for (const Layer& layer : mRecipe.layers) Add(Varied(layer));
    if (mRecipe.echo > 0) AddEcho();
    return std::move(mSum);
  }

 private:
  static std::size_t SamplesIn(float seconds) { return std::size_t(seconds * kSamplesPerSecond); }

  Layer Varied(Layer layer) {
    if (mIsFirst) return layer;
    // One factor for both ends keeps the interval of a glide. Pitch moves by up to 7 percent, and
    // a layer that starts at 0 still does, as its start is multiplied too.
    const float pitch = 1 + 0.07f * mDice.Next();
    layer.from *= pitch;
    layer.to *= pitch;
    layer.loudness *= 1 + 0.12f * mDice.Next();
    layer.start *= 1 + 0.15f * mDice.Next();
    return layer;
  }
  void Add(const Layer& layer) {
    const std::size_t start = SamplesIn(layer.start), length = SamplesIn(layer.seconds);
    if (mRecipe.loop == 0 && mSum.size() < start + length) mSum.resize(start + length);
    Voice voice(layer, std::uint32_t(mDice.Next() * 1e6f));
    for (std::size_t i = 0; i < length; ++i)
      mSum.begin()[(start + i) % mSum.size()] += voice.Next(float(i) / float(length));
  }
  void AddEcho() {
    Hall hall(kSamplesPerSecond, mRecipe.echoSeconds);
    // Room for the echo to die away. SoundSeconds counts the same 0.7, so both must change
    // together; the last 2000 samples, about 90 ms, are faded to silence.
    mSum.resize(mSum.size() + SamplesIn(mRecipe.echoSeconds * 0.7f));
    for (std::size_t i = 0; i < mSum.size(); ++i) {
      const float end = std::min(float(mSum.size() - i) / 2000, 1.f), value = mSum.begin()[i] * mRecipe.echo;
      float wet = 0, other = 0;
      hall.Add(value, value, wet, other);
      mSum.begin()[i] += (wet + other) * end;
    }
  }

  const Recipe& mRecipe;
  Dice mDice;
  bool mIsFirst;
  List<float> mSum;
};
}

// Worked out from the recipe as written, which is variant 0. In other variants the layers may
// start a little earlier or later, so their true length can differ slightly.
float SoundSeconds(std::string_view name) {
  const Recipe* recipe = Find(name);
  if (!recipe || recipe->loop > 0) return recipe ? recipe->loop : 0;
  float end = 0;
  for (const Layer& layer : recipe->layers) end = std::max(end, layer.start + layer.seconds);
  return end + recipe->echoSeconds * 0.7f;
}

int SoundVariants(std::string_view name) {
  const Recipe* recipe = Find(name);
  return recipe ? recipe->variants : 1;
}

List<std::int16_t> MakeSound(std::string_view name, int variant) {
  const Recipe* recipe = Find(name);
  if (!recipe) return {};
  List<std::int16_t> samples;
  for (const float value : Mixer(*recipe, variant).Mix())
    samples.push_back(std::int16_t(32767 * std::tanh(value)));   // never cut off hard
  return samples;
}
