// Bad words in what players write and read: TextContentFilter::Instance().Replace(text) masks them.
#pragma once
#include <optional>
#include <string>

#include "engine/lang/list.h"

class TextContentFilter {
 public:
  static TextContentFilter& Instance();   // knows the words of Datas/Text/char
  static void Reload();                   // the list was replaced: it is read again when needed

  void AddFilterKeys(std::string_view content);   // a word a line
  // "*" for each letter of a bad word and for what hides between them. Line feeds go, blanks too if the rules say so.
  std::string Replace(std::string_view text) const;
  std::optional<std::string> HasBadWords(std::string_view text) const;   // the first one

 private:
  struct Word {
    std::u32string listed, letters, lower;   // as it stands in the list; without its "*", "." and "?"
  };
  template <class Test>
  const Word* FindWord(const std::u32string& text, Test test) const;

  std::unordered_map<char32_t, List<Word>> mBadWords;   // by their first letter
};

bool CanPlayVideo(const std::string& deviceModel);   // Datas/media_filter_device names those that can't
