// Draws a portrait of every ship in the rules, or of those named: ship_pictures FOLDER [ID ...] [--types 1,3] [--size
// 512x288]
#include <cstdio>

#include "art/showcase.h"
#include "battle/ships/ship_model.h"
#include "data/tables/meta_data.h"
#include "engine/device/files.h"
#include "engine/device/png_compressor.h"
#include "engine/lang/parse.h"
#include "engine/view/screen.h"
#include "tables/StdWarship.h"

namespace {
// Renders ships from the rules into PNG files without showing a window. main reads the words into
// a Wanted, opens a headless screen and then the rules, and hands each ship that passes both
// filters to Draw, which renders the portrait, compresses it and writes it under the ship's id.
struct Wanted {
  std::string folder;
  List<int> ids, types;   // empty: all
  view::ivec2 size{512, 288};
};
}

static Wanted ReadWords(int count, char** words) {
  Wanted wanted;
  for (int i = 1; i < count; ++i) {
    // next is empty after the last word. An option reads its value from it and then steps over
    // that word with ++i.
    const std::string word = words[i], next = i + 1 < count ? words[i + 1] : "";
    if (word == "--types") {
      for (const std::string& type : Split(next, ",")) wanted.types.push_back(ParseStrict(type));
      ++i;
    } else if (word == "--size") {
      const List<std::string> sides = Split(next, "x");
      wanted.size = {ParseStrict(sides[0]), ParseStrict(sides[1])};
      ++i;
    } else if (wanted.folder.empty())
      wanted.folder = word;
    else
      wanted.ids.push_back(ParseStrict(word));
  }
  if (wanted.folder.empty()) throw GameError("ship_pictures FOLDER [ID ...] [--types 1,3] [--size 512x288]");
  return wanted;
}

static void Draw(view::Screen& screen, const StdWarship& ship, const Wanted& wanted) {
  // Kept in a variable because Shot is given its address.
  const view::World world = view::SourceOf(view::ShipPicture(LookOf(ship), wanted.size)).world();
  const std::string png = view::EncodePng(screen.Shot({.world = &world}));
  const std::string smaller = RuntimePngCompressor::CompressPNG(png);
  // The first file that can't be written ends the run; pictures written before it stay.
  if (!WriteFileAtomically(Format("{0}/{1}.png", wanted.folder, ship.id), smaller)) throw GameError("can't write");
  std::printf("%d: %zu bytes, %zu before\n", int(ship.id), smaller.size(), png.size());
}

int main(int count, char** words) {
  const bool isDone = Guard("ship_pictures", [&] {
    const Wanted wanted = ReadWords(count, words);
    view::Screen screen({.size = wanted.size, .headless = true});
    if (!screen.CanDraw()) throw GameError("there is no OpenGL to draw with");
    OpenMetaData();
    // Both filters have to agree: 11012 with --types 1 draws nothing unless that ship is of type
    // 1.
    for (const auto [id, ship] : GetMetaDataMap<StdWarship>())
      if ((wanted.ids.empty() || wanted.ids.Contains(int(id))) &&
          (wanted.types.empty() || wanted.types.Contains(ship->type)))
        Draw(screen, *ship, wanted);
  });
  return isDone ? 0 : 1;
}
