// A number drawn with sprites, one for each letter: `Combo UICustomNumber(prefix=combo_ scale=1.5)`.
#pragma once
#include "engine/widgets/picture.h"

class UICustomNumber : public Component {
 public:
  std::string prefix;   // of the sprites' names, before the letter
  Pivot pivot = Pivot::Centre;
  float Scale = 1;
  int depth = 0;

  void SetString(const std::string& text);
  void SetString(const List<std::string>& glyphs);   // for sprites named by more than one letter
  void SetNumber(int number) { SetString(ToText(number)); }
  void SetProNumber(int a, int b) { SetString(Format("{0}/{1}", a, b)); }
  void SetSprColor(Colour4 color);
  void Clear();
  const std::string& StrNum() const { return mStrNum; }

 private:
  float AddGlyph(const std::string& glyph, float x);   // its width
  List<Weak<Sprite>> goList;
  glm::vec3 originalPos{0};   // its place before the first number
  bool isInit = false;
  std::string mStrNum;
};
