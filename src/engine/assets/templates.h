// Everything that is copied from a template: screens, their parts, cells, effects. Layout is worked out once, when a
// template is first used; after that the places belong to the code. docs/how-to/write-a-template.md shows the language.
#pragma once
#include <memory>
#include <optional>
#include <string>

#include "engine/scene/scene_object.h"

// A copy of the template at a path; a bare name means "Gui/DepotPrefab/NAME". None, with a line in the log, when no
// entry and no pattern fits.
std::unique_ptr<SceneObject> NewFromTemplate(std::string_view path);
bool HasTemplate(std::string_view path);
bool HasFlag(std::string_view path, std::string_view word);   // whether the template's first line has that word

// The size of a picture that the texture rules know; none: there is no such picture.
std::optional<glm::vec2> TextureSize(std::string_view path);

void AddTemplates(std::string_view text, const std::string& file);   // tests bring their own; a later entry wins
void RemoveTemplate(std::string_view path);                          // an entry, a pattern or a texture rule
void ResetTemplates();                                               // back to what assets/templates holds
const List<std::string>& TemplateNames();                            // full paths, patterns left out

// What stands in brackets behind a component's word: SmallGameFishing2DShow(maxFishCount=10 Round=@Round)
class TemplateSettings {
 public:
  TemplateSettings(const Dict<std::string, std::string>& settings, SceneObject& root)
      : mSettings(settings), mRoot(root) {}
  bool Has(const std::string& name) const { return mSettings.Contains(name); }
  std::string Text(const std::string& name) const;
  float Number(const std::string& name, float fallback = 0) const;
  glm::vec3 Place(const std::string& name) const;          // "0,12,-95"
  Weak<SceneObject> Node(const std::string& name) const;   // "@Round": the node of that name

 private:
  const Dict<std::string, std::string>& mSettings;
  SceneObject& mRoot;
};

// Gives a component of the project its word in templates:
//   const ComponentWord kFishing{"SmallGameFishing2DShow", [](SceneObject& object, const TemplateSettings& settings)
//   {…}};
struct ComponentWord {
  using Make = void (*)(SceneObject& object, const TemplateSettings& settings);
  ComponentWord(std::string_view word, Make make);
};
template <class T>
void AddPlain(SceneObject& object, const TemplateSettings&) {   // for those without settings
  object.Add<T>();
}
