// One node of a template on its way to become an object; what the words of the language work on.
#pragma once
#include "engine/assets/box.h"
#include "engine/assets/template_text.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/layout.h"

class TemplateSettings;

inline constexpr view::vec2 kScreen{1280, 720};   // anchors follow other widths

struct Making {
  const TemplateNode& text;
  SceneObject& object;
  Box box;
  const Making* parent = nullptr;   // none: the root
  bool leftAligned = false;         // texts begin at the left edge, here and below
  bool isFace = false;              // draws something itself, with its children on top
  bool isWhole = false;             // as large as the screen

  // What the kind brings along, below and above what is written. A written child of that name replaces it, and takes
  // from it what it doesn't say itself.
  List<TemplateNode> grounds, captions;
  void (*finish)(SceneObject& object) = nullptr;   // once all children are there

  bool Has(std::string_view word) const { return text.Has(word); }
};

// Kinds give an object its components and its usual size; they are used as words in templates.
using MakeKind = void (*)(Making& making, const std::string& value);
MakeKind KindNamed(std::string_view word);
bool IsTextRole(std::string_view word);   // "label", "title", …

struct AttributeWord {
  std::string_view word;
  MakeKind apply;
};
const List<AttributeWord>& AttributeWords();   // in the order in which they are applied, after the kinds

float LineHeightOf(float fontSize);
Colour4 ColourNamed(std::string_view name);                                 // of the theme, or "ff8800"
glm::vec4 ColourIn(const TemplateSettings& settings, glm::vec4 fallback);   // its "color"
view::vec2 PairOf(std::string_view text);                                   // "760,520"; one number counts for both
