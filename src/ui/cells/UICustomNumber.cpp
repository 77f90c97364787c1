// Sprites side by side.
#include "ui/cells/UICustomNumber.h"

#include "engine/assets/templates.h"
#include "engine/lang/letters.h"
#include "engine/widgets/skin.h"

// Turns a text into child objects, one sprite for each glyph, laid out from left to right. This
// overload cuts the text into letters and hands them to the list overload, which removes the old
// sprites, adds the new ones and then shifts the whole object according to its pivot. The sprites
// are remembered in goList, through which they are coloured and removed later.
void UICustomNumber::SetString(const std::string& text) {
  List<std::string> glyphs;
  for (const char32_t letter : ToLetters(text)) glyphs.push_back(ToBytes({&letter, 1}));
  SetString(glyphs);
}

void UICustomNumber::SetString(const List<std::string>& glyphs) {
  Clear();
  mStrNum.clear();
  for (const std::string& glyph : glyphs) mStrNum += glyph;
  if (glyphs.empty()) return;
  // Taken once, at the first text that isn't empty: the shift below moves the object, and reading
  // its place again would add one shift to the next.
  if (!std::exchange(isInit, true)) originalPos = Object().position;
  float x = 0;
  for (const std::string& glyph : glyphs) x += AddGlyph(glyph, x);
  Object().position = originalPos - glm::vec3(x * OffsetOf(pivot).x, 0, 0);
}

float UICustomNumber::AddGlyph(const std::string& glyph, float x) {
  SceneObject& object = Object().NewChild(prefix + glyph);
  object.layer = Object().layer;
  object.position.x = x;
  Sprite& sprite = object.Add<Sprite>();
  const glm::vec2 size = PictureSize(sprite.spriteName = prefix + glyph);
  sprite.width = std::trunc(size.x * Scale);
  sprite.height = std::trunc(size.y * Scale);
  // Whole division drops the column: 5 / 3 * 3 is 3. So x is a glyph's left edge, which the
  // running sum in SetString relies on.
  sprite.pivot = Pivot(int(pivot) / 3 * 3);   // the left one of the same row
  sprite.depth = depth;
  goList.push_back(&sprite);
  // The truncated width, so that the next glyph begins where this one ends: 15 at a scale of 1.5
  // counts as 22, not 22.5.
  return sprite.width;
}

// Reaches only the sprites that are there now; those of a later SetString are made without this
// colour.
void UICustomNumber::SetSprColor(Colour4 color) {
  for (const auto& sprite : goList)
    if (sprite) sprite->color = color;
}
void UICustomNumber::Clear() {
  for (const auto& sprite : goList)
    if (sprite) Destroy(Weak<SceneObject>(&sprite->Object()));
  goList.clear();
}

static const ComponentWord kWord{"UICustomNumber", [](SceneObject& object, const TemplateSettings& settings) {
                                   auto& number = object.Add<UICustomNumber>();
                                   number.prefix = settings.Text("prefix");
                                   number.Scale = settings.Number("scale", 1);
                                 }};
