// Templates as they are written: names, words and values, one node a line.
#pragma once
#include <string>

#include "engine/lang.h"
#include "engine/lang/parse.h"

struct TemplateWord {
  std::string word, value;                   // "size" and "760,520"; a plain word has no value
  Dict<std::string, std::string> settings;   // of a word with brackets: Fish(count=10)
};

struct TemplateNode {
  std::string name;   // "-": nobody asks for it by name
  List<TemplateWord> words;
  List<TemplateNode> children;
  std::string place;   // "storage.ui:12"

  const TemplateWord* Find(std::string_view word) const;
  bool Has(std::string_view word) const { return Find(word) != nullptr; }
  std::string Value(std::string_view word) const;   // empty when it isn't there
};

struct PictureRule {
  std::string pattern;   // of texture paths
  float width, height;
};

struct SpriteRule {
  std::string pattern;   // of sprites' names
  std::string face;      // what is drawn instead
};

struct TemplateText {   // unread until somebody asks for it: most are never shown in a run
  std::string name;     // what follows the "@"
  std::string lines;
  std::string file;
  int line;   // of the first one
};

struct TemplateFile {
  List<TemplateText> templates;
  List<PictureRule> pictures;
  List<SpriteRule> sprites;
};

// A line that can't be read is logged with its place, and left out with all below it.
TemplateFile ReadTemplates(std::string_view text, const std::string& file);
TemplateNode ReadTemplate(const TemplateText& text);

TemplateNode ReadNode(std::string_view line, std::string place);   // throws GameError

// "*" stands for anything but a slash, "**" for anything.
bool Matches(std::string_view pattern, std::string_view path);
