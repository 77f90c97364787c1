#include "engine/view/pictures.h"

#include "engine/view/icons.h"
#include "engine/view/world.h"

namespace view {

namespace {

struct Entry {
  PictureSource source;
  int version = 0;
};
List<Entry> gPictures{{}};   // 0: none
std::unordered_map<std::string, PictureId> gNames;

}

PictureId AddPicture(PictureSource source) {
  gPictures.push_back({std::move(source)});
  return PictureId(gPictures.size() - 1);
}

PictureId PictureNamed(const std::string& name, const std::function<PictureSource()>& source) {
  const auto found = gNames.find(name);
  if (found != gNames.end()) return found->second;
  return gNames[name] = AddPicture(source());
}

PictureId IconPicture(const std::string& name, int edge) {
  edge = std::clamp(edge, 1, 1024);
  return PictureNamed("icon " + name + " " + std::to_string(edge), [&] {
    return PictureSource{.size = {edge, edge}, .draw = [name, edge] { return DrawIcon(name, edge); }};
  });
}

PictureId ImagePicture(const std::string& name, Image image) {
  const ivec2 size = image.size;
  return ImagePicture(name, PictureSource{.size = size, .draw = [image = std::move(image)] { return image; }});
}

PictureId ImagePicture(const std::string& name, PictureSource source) {
  const auto found = gNames.find("image " + name);
  if (found == gNames.end()) return gNames["image " + name] = AddPicture(std::move(source));
  Entry& entry = gPictures[found->second];
  entry = {std::move(source), entry.version + 1};
  return found->second;
}

PictureId ImageNamed(const std::string& name) {
  const auto found = gNames.find("image " + name);
  return found == gNames.end() ? 0 : found->second;
}

const PictureSource& SourceOf(PictureId picture) { return gPictures[picture].source; }
int VersionOf(PictureId picture) { return gPictures[picture].version; }

}
