// Finds words whose letters are held apart by blanks, punctuation or, between ideographs, by anything else.
#include "core/text/text_filter.h"

#include <memory>

#include "core/assets/resources.h"
#include "core/lookups/global_variables.h"
#include "data/tables/variable_ids.h"
#include "engine/device/files.h"
#include "engine/lang/letters.h"
#include "engine/lang/parse.h"

namespace {
using Letters = std::u32string;
using IsGap = bool (*)(char32_t);
std::unique_ptr<TextContentFilter> gFilter;

bool IsIdeograph(char32_t c) { return c >= 0x4e00 && c <= 0x9fa5; }
bool IsLetterOrDigit(char32_t c) {
  return IsIdeograph(c) || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9');
}
bool IsFiller(char32_t c) { return !IsLetterOrDigit(c); }
bool IsMask(char32_t c) { return c == '*'; }

bool Contains(const Letters& text, const Letters& word) { return text.find(word) != text.npos; }
// A cheap test before the real search: each letter of the word must occur somewhere in the text,
// in whatever order or number.
bool HasAllLetters(const Letters& text, const Letters& word) { return word.find_first_not_of(text) == word.npos; }

// 0: the word doesn't begin at that place.
std::size_t EndOfWord(const Letters& text, std::size_t at, const Letters& word, IsGap isGap) {
  // Counts the letters of the word met so far. Other letters are passed over only once the word
  // has begun, and only if they are gaps: for "ab" in "a-b" the walk ends at 3, just past the "b".
  std::size_t found = 0;
  for (; at < text.size() && found < word.size(); ++at)
    if (text[at] == word[found])
      ++found;
    else if (found == 0 || !isGap(text[at]))
      return 0;
  // A listed line made only of "*", "." or "?" leaves an empty word; without `found > 0` it would
  // match at later places.
  return found > 0 && found == word.size() ? at : 0;
}

bool Find(const Letters& text, const Letters& word, IsGap isGap) {
  for (std::size_t at = 0; at < text.size(); ++at)
    if (EndOfWord(text, at, word, isGap)) return true;
  return false;
}

// Looks for the word in `seen`, and masks the same places of the text.
bool Mask(Letters& text, const Letters seen, const Letters& word, IsGap isGap) {
  bool isMasked = false;
  for (std::size_t at = 0; at < seen.size(); ++at)
    if (const std::size_t end = EndOfWord(seen, at, word, isGap)) {
      // `seen` is a copy, so these writes don't disturb the search even when the caller passes the
      // same text twice. It must be as long as the text, since places in one are used in the
      // other.
      std::fill(text.begin() + at, text.begin() + end, U'*');
      isMasked = true;
      // The loop's own step then leads to `end`, the first letter after the masked word.
      at = end - 1;
    }
  return isMasked;
}

Letters OnlyIdeographs(Letters text, std::optional<char32_t> inPlaceOfOthers) {
  // Erasing shifts the places, which is enough to tell whether a word is there. Masking needs a
  // letter in place of the others, so that the length stays the same.
  if (!inPlaceOfOthers)
    std::erase_if(text, [](char32_t c) { return !IsIdeograph(c); });
  else
    std::replace_if(text.begin(), text.end(), [](char32_t c) { return !IsIdeograph(c); }, *inPlaceOfOthers);
  return text;
}
}

TextContentFilter& TextContentFilter::Instance() {
  if (!gFilter) {
    gFilter = std::make_unique<TextContentFilter>();
    gFilter->AddFilterKeys(ResourceManagerSubsystem::LoadText("Datas/Text/char"));
  }
  return *gFilter;
}
// Destroys the filter, so a reference taken from Instance() must not be kept across this call.
void TextContentFilter::Reload() { gFilter.reset(); }

void TextContentFilter::AddFilterKeys(std::string_view content) {
  for (const std::string& line : Split(content, "\n")) {
    const Letters listed = ToLetters(Trim(line));
    if (listed.empty()) continue;
    Letters letters = listed;
    std::erase_if(letters, [](char32_t c) { return c == '*' || c == '.' || c == '?'; });
    Letters lower = letters;
    for (char32_t& c : lower)
      if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    // Filed under the first letter as listed, even if that is one of the marks taken out above.
    mBadWords[listed[0]].push_back({listed, letters, lower});
  }
}

// Only words that begin with a letter of the text are looked at.
template <class Test>
const TextContentFilter::Word* TextContentFilter::FindWord(const Letters& text, Test test) const {
  for (std::size_t i = 0; i < text.size(); ++i) {
    const auto words = mBadWords.find(text[i]);
    // Skips a letter that stood earlier in the text, since its words have been tried: in "aba" the
    // second "a" is found at 0, before 2.
    if (words == mBadWords.end() || text.find(text[i]) < i) continue;
    for (const Word& word : words->second)
      if (test(word)) return &word;
  }
  return nullptr;
}

std::string TextContentFilter::Replace(std::string_view from) const {
  Letters text = ToLetters(from);
  const auto mask = [&](const Word& word) {
    if (!HasAllLetters(text, word.listed)) return false;
    // The first search sees everything but ideographs as "*", so a word is found across Latin
    // letters and digits too. The second sees the text itself, with only fillers as gaps, and
    // stands before the `||` so that it runs in either case.
    const bool isHidden = Mask(text, OnlyIdeographs(text, U'*'), word.letters, IsMask);
    return Mask(text, text, word.letters, IsFiller) || isHidden;
  };
  // A test that masks something also ends FindWord, so the text doesn't change under its loop.
  // Each round turns at least one more letter into "*", which no searched word contains, and so
  // the rounds come to an end.
  while (FindWord(text, mask)) {
  }   // what is masked may have held another word apart
  // Only after the masking: until then a line feed counts as a filler between the letters of a
  // word.
  std::erase(text, U'\n');
  if (GameUtil::GetStdGlobalVariablesInt(Variable::ChatKeepsBlanks, 1) == 0) std::erase(text, U' ');
  return ToBytes(text);
}

std::optional<std::string> TextContentFilter::HasBadWords(std::string_view from) const {
  const Letters text = ToLetters(from), ideographs = OnlyIdeographs(text, {});
  const Word* word = FindWord(text, [&](const Word& word) {
    // In the last search the other letters are already gone, "甲1乙" being "甲乙", so the word's
    // letters must stand side by side there.
    return Contains(text, word.listed) || Find(text, word.lower, IsFiller) || Find(ideographs, word.letters, IsMask);
  });
  if (!word) return {};
  return ToBytes(word->listed);
}

bool CanPlayVideo(const std::string& deviceModel) {
  const auto list = ReadFile(AssetFile("Datas/media_filter_device.txt"));
  if (!list) return false;
  for (const std::string& line : Split(*list, "\n")) {
    const std::string_view entry = Trim(line);
    // The model may be a part of the line. An empty model is found in any line that isn't empty,
    // and so can't play either.
    if (entry == "All" || (!entry.empty() && entry.find(deviceModel) != entry.npos)) return false;
  }
  return true;
}
