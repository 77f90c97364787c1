// Finds templates by path, builds each one once, and hands out copies.
#include "engine/assets/templates.h"

#include <filesystem>
#include <map>

#include "engine/assets/template_builder.h"
#include "engine/device/files.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "engine/widgets/skin.h"

namespace {
// Keeps template texts unparsed until somebody asks for one, builds its objects at the first copy,
// and copies those from then on. One store, filled from the shipped folder at first use, holds
// entries by whole path, patterns, and the picture and sprite rules. A lookup tries the exact path
// and then the patterns, longest first. Adding or removing templates drops all that is built,
// since building one may look up others.
class Entry {
 public:
  explicit Entry(TemplateText text) : mText(std::move(text)) {}
  const std::string& Name() const { return mText.name; }
  const TemplateNode& Read() const {
    // The node lives on the heap, so its address stays the same when a sort or an insert moves the
    // entry.
    if (!mNode) mNode = std::make_unique<TemplateNode>(ReadTemplate(mText));
    return *mNode;
  }

 private:
  TemplateText mText;
  mutable std::unique_ptr<TemplateNode> mNode;
};

struct Store {
  bool isLoaded = false;
  std::map<std::string, Entry> entries;   // by whole path
  List<Entry> patterns;
  List<PictureRule> pictures;
  List<SpriteRule> sprites;
  List<std::string> names;
  std::map<std::string, std::unique_ptr<SceneObject>> built;
};
}

static Store& Everything() {
  static Store store;
  return store;
}

static std::string WholePath(std::string_view path) {
  // "Shop" becomes "Gui/DepotPrefab/Shop"; a path with a slash stays as it is.
  return path.find('/') == path.npos ? Format("Gui/DepotPrefab/{0}", path) : std::string(path);
}

static void Add(Store& store, std::string_view text, const std::string& file) {
  TemplateFile read = ReadTemplates(text, file);
  for (TemplateText& text : read.templates) {
    if (text.name.find('*') != text.name.npos) {
      // A pattern keeps its name as written, without the default folder, though it is compared
      // with whole paths.
      store.patterns.insert(store.patterns.begin(), Entry(std::move(text)));
      continue;
    }
    const std::string path = WholePath(text.name);
    // Asked before the insert, so that a path whose text is replaced isn't listed twice in names.
    if (store.entries.contains(path))
      LogWarn(Assets, "{0}: {1} takes the place of an earlier template", file, text.name);
    else
      store.names.push_back(path);
    store.entries.insert_or_assign(path, Entry(std::move(text)));
  }
  Sort(store.patterns, [](auto& a, auto& b) { return a.Name().size() > b.Name().size(); });   // the closest one first
  store.pictures.insert(store.pictures.begin(), read.pictures.begin(), read.pictures.end());
  Sort(store.pictures, [](auto& a, auto& b) { return a.pattern.size() > b.pattern.size(); });
  store.sprites.insert(store.sprites.begin(), read.sprites.begin(), read.sprites.end());
  store.built.clear();
}

static void LoadShipped() {
  // Set before the work, so that a lookup on the way doesn't start loading again, nor does a
  // missing folder get searched at each call.
  Everything().isLoaded = true;
  const std::string folder = AssetFile("templates");
  if (!std::filesystem::is_directory(folder)) return;
  List<std::string> files;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
    if (entry.path().extension() == ".ui") files.push_back(entry.path().string());
  // The system lists a folder in no set order, and a later file wins; sorting makes the winner the
  // same everywhere.
  Sort(files, [](const std::string& a, const std::string& b) { return a < b; });
  for (const std::string& file : files)
    if (const auto text = ReadFile(file)) Add(Everything(), *text, file.substr(folder.size() + 1));
}

static Store& Loaded() {
  if (!Everything().isLoaded) LoadShipped();
  return Everything();
}

void AddTemplates(std::string_view text, const std::string& file) { Add(Loaded(), text, file); }
// Clears isLoaded too, so the next call reads the shipped files anew. Nodes found before are gone.
void ResetTemplates() { Everything() = {}; }
const List<std::string>& TemplateNames() { return Loaded().names; }

void RemoveTemplate(std::string_view path) {
  Store& store = Loaded();
  store.entries.erase(WholePath(path));
  std::erase(store.names, WholePath(path));
  std::erase_if(store.patterns, [&](const Entry& pattern) { return pattern.Name() == path; });
  std::erase_if(store.pictures, [&](const PictureRule& rule) { return rule.pattern == path; });
  store.built.clear();
}

// The node belongs to the store: it is good until its entry is replaced or removed.
static const TemplateNode* FindTemplateText(std::string_view path) {
  const Store& store = Loaded();
  const std::string whole = WholePath(path);
  if (const auto entry = store.entries.find(whole); entry != store.entries.end()) return &entry->second.Read();
  for (const Entry& pattern : store.patterns)
    if (Matches(pattern.Name(), whole)) return &pattern.Read();
  return nullptr;
}

bool HasTemplate(std::string_view path) { return FindTemplateText(path) != nullptr; }
bool HasFlag(std::string_view path, std::string_view word) {
  const TemplateNode* text = FindTemplateText(path);
  return text && text->Has(word);
}

std::optional<glm::vec2> TextureSize(std::string_view path) {
  for (const PictureRule& rule : Loaded().pictures)
    if (Matches(rule.pattern, path)) return glm::vec2(rule.width, rule.height);
  return std::nullopt;
}

// Rules are tried as they stand, those of the file added last in front. With "fish_*" and the face
// "icon_*", "fish_12" becomes "icon_12"; a face without a star is taken whole.
static std::string SpriteFace(std::string_view name) {
  for (const SpriteRule& rule : Loaded().sprites) {
    if (rule.pattern == name) return rule.face;
    if (!rule.pattern.ends_with('*') || !Matches(rule.pattern, name)) continue;
    if (!rule.face.ends_with('*')) return rule.face;
    return rule.face.substr(0, rule.face.size() - 1) + std::string(name.substr(rule.pattern.size() - 1));
  }
  return "";
}

// The value is of no interest: setting it hooks both functions up while the program's statics are
// made.
static const bool kTellsSizes = (gTextureSize = TextureSize, gSpriteFace = SpriteFace, true);

static const SceneObject& Built(const TemplateNode& text) {
  Store& store = Everything();
  // By the node's name, so all paths that fit one pattern share one built object.
  std::unique_ptr<SceneObject>& built = store.built[text.name];
  if (!built) built = BuildTemplate(text, FindTemplateText);
  return *built;
}

// Texts are keys until the copy is made, since the player may change the language.
static void TranslateTexts(SceneObject& object) {
  const auto translate = [](std::string& text) {
    if (text.starts_with("ID_")) text = Localise(text);
  };
  for (const Weak<Label>& label : object.GetBelow<Label>(true)) translate(label->text);
  for (const Weak<InputField>& field : object.GetBelow<InputField>(true)) translate(field->defaultText);
}

std::unique_ptr<SceneObject> NewFromTemplate(std::string_view path) {
  const TemplateNode* text = FindTemplateText(path);
  if (!text) {
    LogWarn(Assets, "no template {0}", path);
    return nullptr;
  }
  std::unique_ptr<SceneObject> copy = Built(*text).Copy();
  // For a bare name rfind gives npos, and npos + 1 wraps to 0: the whole name is kept.
  copy->name = path.substr(path.rfind('/') + 1);
  TranslateTexts(*copy);
  return copy;
}
