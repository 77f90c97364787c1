/*
 * Keeps a list of picture sources, in which a picture's number is its index, and a map from names
 * to those numbers. Entries are only appended or emptied, so numbers stay valid, while names of
 * old images may be dropped. Named pictures are made on the first request; loaded images may be
 * replaced under the same number, which raises their version. gKept is the sum of all `kept`
 * fields and decides when old images go.
 */
#include "engine/view/pictures.h"

#include <memory>
#include <unordered_map>

#include "engine/view/icons.h"
#include "engine/view/world.h"

namespace view {

namespace {

struct Entry {
  PictureSource source;
  int version = 0;
  std::size_t kept = 0;   // pixels in memory
  long asked = 0;         // the greater, the later
};
List<Entry> gPictures{{}};   // 0: none
std::unordered_map<std::string, PictureId> gNames;
std::size_t gKept = 0;
long gAsked = 0;

std::string ImageKey(const std::string& name) { return "image " + name; }

// Images that weren't asked for lately make room: whoever wants one again loads it again.
void ForgetOldImages() {
  constexpr std::size_t kMost = 16 << 20;   // pixels: 64 MB
  while (gKept > kMost) {
    auto oldest = gNames.end();
    for (auto name = gNames.begin(); name != gNames.end(); ++name)
      if (gPictures[name->second].kept > 0 &&
          (oldest == gNames.end() || gPictures[name->second].asked < gPictures[oldest->second].asked))
        oldest = name;
    Entry& entry = gPictures[oldest->second];
    // The newest request being the oldest image that has pixels means that no other has any: an
    // image above the limit by itself stays.
    if (entry.asked == gAsked) return;   // the only one
    gKept -= std::exchange(entry.kept, 0);
    entry.source = {};
    gNames.erase(oldest);
  }
}

}

// A world is drawn only where `draw` gave nothing, and `paint` goes over a world only. The alpha
// is filled last, because `paint` still needs to see where the sky is transparent.
Image Painted(const PictureSource& source, const DrawWorld& drawWorld) {
  Image image;
  Guard("a picture", [&] {
    if (source.draw) image = source.draw();
    if (source.world && !image) {
      image = drawWorld(source.world(), source.size);
      if (source.paint && image) source.paint(image);
    }
    if (source.world)
      for (std::uint32_t& pixel : image.pixels) pixel |= 0xff000000;
  });
  return image;
}

PictureId AddPicture(PictureSource source) {
  gPictures.push_back({std::move(source)});
  return PictureId(gPictures.size() - 1);
}

PictureId PictureNamed(const std::string& name, const std::function<PictureSource()>& source) {
  const auto found = gNames.find(name);
  if (found != gNames.end()) return found->second;
  // The right side runs first, so a `source` that throws leaves no name without a picture.
  return gNames[name] = AddPicture(source());
}

PictureId DrawnPicture(const std::string& name, ivec2 size, std::function<Image()> draw) {
  return PictureNamed(name + ' ' + std::to_string(size.x) + 'x' + std::to_string(size.y),
                      [&] { return PictureSource{.size = size, .draw = std::move(draw)}; });
}

PictureId IconPicture(const std::string& name, int edge) {
  // Clamped before the name is made, so edges 0 and 1 share one picture, and 5000 becomes 1024.
  edge = std::clamp(edge, 1, 1024);
  return PictureNamed("icon " + name + ' ' + std::to_string(edge), [&] {
    if (!HasIcon(name)) LogWarn(Ui, "no picture is called {0}", name);
    return PictureSource{.size = {edge, edge}, .draw = [name, edge] { return DrawIcon(name, edge); }};
  });
}

PictureId ImagePicture(const std::string& name, Image image) {
  const ivec2 size = image.size;
  const auto pixels = std::make_shared<const Image>(std::move(image));
  const PictureId picture = ImagePicture(name, PictureSource{.size = size, .draw = [pixels] { return *pixels; }});
  // The other ImagePicture has just taken the older pixels off gKept and set `kept` to 0, so only
  // the new ones are added.
  gKept += gPictures[picture].kept = pixels->pixels.size();
  ForgetOldImages();
  return picture;
}

PictureId ImagePicture(const std::string& name, PictureSource source) {
  const auto [named, isNew] = gNames.try_emplace(ImageKey(name));
  if (isNew) named->second = AddPicture({});
  // Taken after AddPicture, which grows the list that this points into.
  Entry& entry = gPictures[named->second];
  gKept -= entry.kept;
  entry = {std::move(source), entry.version + 1, 0, ++gAsked};
  return named->second;
}

PictureId ImageNamed(const std::string& name) {
  const auto found = gNames.find(ImageKey(name));
  if (found == gNames.end()) return 0;
  gPictures[found->second].asked = ++gAsked;
  return found->second;
}

const PictureSource& SourceOf(PictureId picture) { return gPictures[picture].source; }
int VersionOf(PictureId picture) { return gPictures[picture].version; }

}
