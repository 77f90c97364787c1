// From readable fields to the bytes of a message.
#include "tools/standin/servers/world/message_text.h"

#include <cstring>

#include "engine/lang.h"
#include "engine/lang/parse.h"

namespace standin {
namespace {
// Reads from the front of mText, which shrinks with every word. It is a view, so the caller's text
// has to outlive the reader.
class TextReader {
 public:
  explicit TextReader(std::string_view text, bool skipsMisfits = false) : mText(text), mSkipsMisfits(skipsMisfits) {}

  // Reads pairs of name and value up to the closing brace, or to the end of the text at the
  // outermost level. The colon may be missing, but words end only at blanks and braces: `Level:
  // 42` is a pair, `Level:42` a single unknown name.
  std::string Record(const Schema& schema, bool nested) {
    std::string bytes;
    for (std::string word = Word(); word != (nested ? "}" : ""); word = Word()) {
      if (word.empty()) throw GameError("a record without its closing brace");
      if (word.back() == ':') word.pop_back();
      mSkipsMisfits ? ValueIfItFits(schema, word, bytes) : Value(FieldOf(schema, word), bytes);
    }
    return bytes;
  }

 private:
  // Value may have read part of the text and written part of the bytes when it throws, so both are
  // set back before the value is skipped. Records inside come through here as well, and lose just
  // the fields that don't fit.
  void ValueIfItFits(const Schema& schema, std::string_view name, std::string& bytes) {
    const std::string_view text = mText;
    const std::size_t size = bytes.size();
    try {
      Value(FieldOf(schema, name), bytes);
    } catch (const GameError&) {
      mText = text;
      bytes.resize(size);
      Skip();
    }
  }
  void Skip() {   // a word, or a record with all inside
    int depth = 0;
    do {
      SkipBlanks();
      // The end of the text counts as a closing brace, or an unclosed record would keep this loop
      // running forever. Braces within quotes don't count, as Word takes a quoted text whole.
      const char first = mText.empty() ? '}' : mText[0];
      Word();
      depth += first == '{' ? 1 : first == '}' ? -1 : 0;
    } while (depth > 0);
  }

  static const Field& FieldOf(const Schema& schema, std::string_view name) {
    for (const Field& field : schema.fields)
      if (name == field.name) return field;
    throw GameError(Format("{0} has no field {1}", schema.name, name));
  }

  void Value(const Field& field, std::string& bytes) {
    std::string word = Word();
    if (field.kind == Kind::Record) {
      if (word != "{") throw GameError(Format("{0} is a record", field.name));
      Counted(field, Record(*field.record, true), bytes);
    } else if (field.kind == Kind::Text)
      Counted(field, word, bytes);
    else if (field.kind == Kind::Float) {
      const float number = ParseStrict<float>(word);
      Varint(field.key, bytes);
      bytes.append(reinterpret_cast<const char*>(&number), sizeof number);
    } else {
      Varint(field.key, bytes);
      Varint(NumberOf(field, word), bytes);
    }
  }

  // Names of members go first, then true and false as 1 and 0. Negative numbers are widened to 64
  // bits before they lose their sign, so -1 becomes ten bytes as a varint.
  static std::uint64_t NumberOf(const Field& field, const std::string& word) {
    for (const EnumMember& member : field.members)
      if (word == member.name) return std::uint64_t(std::int64_t(member.value));
    if (word == "true" || word == "false") return word == "true";
    return word[0] == '-' ? std::uint64_t(ParseStrict<std::int64_t>(word)) : ParseStrict<std::uint64_t>(word);
  }

  // Texts and finished records are written alike: key, length, content. That is why Record returns
  // its bytes instead of appending them: the length must be known first.
  static void Counted(const Field& field, std::string_view content, std::string& bytes) {
    Varint(field.key, bytes);
    Varint(content.size(), bytes);
    bytes += content;
  }
  // The cast to char keeps the lowest eight bits, of which the highest says that more follow: 300
  // gives 172, then 2.
  static void Varint(std::uint64_t value, std::string& bytes) {
    for (; value > 127; value >>= 7) bytes += char(value | 128);
    bytes += char(value);
  }

  // When nothing but blanks is left, find_first_not_of gives npos, and the smaller size empties
  // the text.
  void SkipBlanks() { mText.remove_prefix(std::min(mText.find_first_not_of(" \t\n"), mText.size())); }
  std::string Word() {
    SkipBlanks();
    if (mText.empty()) return "";
    if (mText[0] == '"') return Quoted();
    const std::size_t end =
        mText[0] == '{' || mText[0] == '}' ? 1 : std::min(mText.find_first_of(" \t\n{}"), mText.size());
    std::string word(mText.substr(0, end));
    mText.remove_prefix(end);
    return word;
  }

  std::string Quoted() {
    std::string text;
    for (std::size_t i = 1; i < mText.size(); ++i) {
      if (mText[i] == '"') {
        mText.remove_prefix(i + 1);
        return text;
      }
      // Escaped moves i onto the last character it used, so an escaped quote doesn't end the text.
      text += mText[i] == '\\' && i + 1 < mText.size() ? Escaped(i) : mText[i];
    }
    throw GameError("a text without its closing quote");
  }

  char Escaped(std::size_t& i) const {   // \n, \" and \007
    const char letter = mText[++i];
    // A digit from 0 to 7 starts three octal ones: \101 is 1 * 64 + 0 * 8 + 1 = 65, an A. Any
    // other character stands for itself, except n.
    if (letter < '0' || letter > '7' || i + 2 >= mText.size()) return letter == 'n' ? '\n' : letter;
    i += 2;
    return char((letter - '0') * 64 + (mText[i - 1] - '0') * 8 + mText[i] - '0');
  }

  std::string_view mText;
  const bool mSkipsMisfits;
};
}

std::string EncodeText(const Schema& schema, std::string_view text) { return TextReader(text).Record(schema, false); }
std::string EncodeKeptText(const Schema& schema, std::string_view text) {
  return TextReader(text, true).Record(schema, false);
}
}
