// Reads template files: splits lines into words, and puts them together by their indentation.
#include "engine/assets/template_text.h"

// The carriage return counts as blank because TakeLine cuts at the line feed only and leaves it at
// the end of lines from files with both.
static bool IsBlank(char c) { return c == ' ' || c == '\t' || c == '\r'; }

// The first word of a name wins if it is written twice. The pointer leads into this node's words
// and is invalid once that list grows.
const TemplateWord* TemplateNode::Find(std::string_view word) const {
  for (const TemplateWord& candidate : words)
    if (candidate.word == word) return &candidate;
  return nullptr;
}

std::string TemplateNode::Value(std::string_view word) const {
  // A word that is missing and one without a value both give an empty text; callers that need the
  // difference ask Has.
  const TemplateWord* found = Find(word);
  return found ? found->value : "";
}

// Up to the next blank that stands outside of quotes and brackets.
static std::string_view NextPart(std::string_view& line) {
  while (!line.empty() && IsBlank(line.front())) line.remove_prefix(1);
  // Quotes hide blanks and brackets, and brackets hide blanks, so text="Buy now" stays one part.
  // The part is cut from the caller's line, and an empty one means that the line is used up.
  std::size_t end = 0;
  int depth = 0;
  bool quoted = false;
  for (; end < line.size(); ++end) {
    const char c = line[end];
    if (c == '"') quoted = !quoted;
    if (quoted) continue;
    if (c == '(') ++depth;
    if (c == ')') --depth;
    if (IsBlank(c) && depth <= 0) break;
  }
  // The depth is also wrong if a bracket closes that was never opened: it is then below zero.
  if (quoted || depth != 0) throw GameError("a quote or a bracket is open");
  const std::string_view part = line.substr(0, end);
  line.remove_prefix(end);
  return part;
}

static std::string Unquoted(std::string_view text) {
  // Quotes go only as a pair around the whole text; the length check keeps a single quote
  // character from counting as both.
  if (text.size() >= 2 && text.front() == '"' && text.back() == '"') text = text.substr(1, text.size() - 2);
  return Replace(text, "\\n", "\n");
}

static TemplateWord ReadWord(std::string_view part) {
  TemplateWord word;
  const std::size_t bracket = part.find('('), equals = part.find('=');
  // A bracket counts as settings only if it comes before any equals sign: glow(size=3 soft) has
  // settings, while text="a (b)" is a plain value. Without an equals sign the position is npos, so
  // the comparison still holds.
  if (bracket != part.npos && bracket < equals) {
    word.word = part.substr(0, bracket);
    std::string_view inside = part.substr(bracket + 1, part.rfind(')') - bracket - 1);
    for (std::string_view one = NextPart(inside); !one.empty(); one = NextPart(inside)) {
      // A setting without an equals sign is kept with an empty value, like "soft" in glow(size=3
      // soft).
      const std::size_t at = std::min(one.find('='), one.size());
      word.settings[std::string(one.substr(0, at))] = at < one.size() ? Unquoted(one.substr(at + 1)) : "";
    }
    return word;
  }
  word.word = part.substr(0, equals);
  if (equals != part.npos) word.value = Unquoted(part.substr(equals + 1));
  return word;
}

TemplateNode ReadNode(std::string_view line, std::string place) {
  TemplateNode node;
  node.place = std::move(place);
  node.name = Unquoted(NextPart(line));
  // A part that begins with # ends the line as a comment; a # further inside a word, as in
  // color=#ff8800, belongs to it.
  for (std::string_view part = NextPart(line); !part.empty() && part.front() != '#'; part = NextPart(line))
    node.words.push_back(ReadWord(part));
  return node;
}

static PictureRule ReadPictureRule(std::string_view line) {
  // NextPart moves the line on, so the name has to be taken before the size.
  PictureRule rule{std::string(NextPart(line)), 0, 0};
  const std::string_view size = NextPart(line);
  const std::size_t cross = size.find('x');
  if (cross == size.npos) throw GameError("a picture's size is written 128x128");
  rule.width = ParseStrict<float>(size.substr(0, cross));
  rule.height = ParseStrict<float>(size.substr(cross + 1));
  return rule;
}

static std::string_view TakeLine(std::string_view& text) {
  const std::size_t end = std::min(text.find('\n'), text.size());
  const std::string_view line = text.substr(0, end);
  // The last line may lack a line feed, so the step over it is limited to what is left.
  text.remove_prefix(std::min(end + 1, text.size()));
  return line;
}

namespace {
// Builds the tree of one template, one line at a time. A bad line is logged and dropped together
// with everything indented deeper, and reading goes on with the next line at its level or above.
// It keeps a reference to the file name, so the TemplateText must outlive it.
class Reader {
 public:
  explicit Reader(const TemplateText& text) : mFile(text.file), mNumber(text.line - 1) { result.name = text.name; }

  void Read(std::string_view line) {
    // Counts before anything can return, so blank and skipped lines keep the numbers in messages
    // right. The constructor starts one below the template's line for this reason.
    ++mNumber;
    const std::size_t indent = std::min(line.find_first_not_of(' '), line.size());
    const std::string_view content = Trim(line);
    if (content.empty() || content.front() == '#') return;
    if (mSkippedBelow && indent > *mSkippedBelow) return;
    mSkippedBelow.reset();
    try {
      if (content.starts_with("@ "))
        result = ReadNode(content.substr(2), Place());
      else
        AddBelow(ReadNode(content, Place()), indent);
    } catch (const GameError& error) {
      LogError(Assets, "{0}: {1}", Place(), error.what());
      mSkippedBelow = indent;
    }
  }

  TemplateNode result;

 private:
  std::string Place() const { return Format("{0}:{1}", mFile, mNumber); }

  // Two blanks a level: walks down along the last child of each level.
  void AddBelow(TemplateNode node, std::size_t indent) {
    if (indent % 2 || indent == 0) throw GameError("a level is indented by two blanks");
    // One level deeper than the last node is the limit, which also guarantees that the walk below
    // finds a child on each level. After a node at 2 blanks, 4 are fine and 6 are refused.
    if (indent / 2 > mDepth + 1) throw GameError("indented too far");
    TemplateNode* parent = &result;
    for (std::size_t level = 1; level < indent / 2; ++level) parent = &parent->children.back();
    parent->children.push_back(std::move(node));
    mDepth = indent / 2;
  }

  const std::string& mFile;
  int mNumber;
  std::size_t mDepth = 0;
  std::optional<std::size_t> mSkippedBelow;
};
}

TemplateNode ReadTemplate(const TemplateText& text) {
  Reader reader(text);
  for (std::string_view left = text.lines; !left.empty();) reader.Read(TakeLine(left));
  return std::move(reader.result);
}

// True means that the line was a rule and belongs to no template. Rules are recognised only at the
// very start of a line, so an indented node called "sprite" stays a node.
static bool ReadRule(std::string_view line, TemplateFile& file) {
  if (line.starts_with("texture ")) {
    file.pictures.push_back(ReadPictureRule(line.substr(8)));
    return true;
  }
  if (!line.starts_with("sprite ")) return false;
  const std::string_view rule = Trim(line.substr(7));
  // Splits at the last blank, so the name itself may contain blanks, but the look may not.
  const std::size_t gap = rule.rfind(' ');
  if (gap == rule.npos) throw GameError("a sprite's name, then what it looks like");
  file.sprites.push_back({std::string(Trim(rule.substr(0, gap))), std::string(rule.substr(gap + 1))});
  return true;
}

static bool IsNode(std::string_view line) { return !Trim(line).empty() && Trim(line).front() != '#'; }

// Only sorts lines to their templates; ReadTemplate parses the nodes later. An error costs its
// line, or the template whose head it is, and the rest of the file is still read.
TemplateFile ReadTemplates(std::string_view text, const std::string& file) {
  TemplateFile result;
  TemplateText damaged, *current = nullptr;   // the one to which the next lines belong
  for (int number = 1; !text.empty(); ++number) {
    std::string_view line = TakeLine(text);
    try {
      if (line.starts_with("@ ")) {
        // Set before the head is read: if that throws, the lines below go to the discarded text
        // and not to the previous template.
        current = &damaged;
        std::string_view head = line.substr(2);
        current = &result.templates.emplace_back(TemplateText{Unquoted(NextPart(head)), "", file, number});
      } else if (ReadRule(line, result)) {
        // Rules and failed lines leave an empty line behind, so that Reader's count still matches
        // the file.
        line = "";
      } else if (!current && IsNode(line)) {
        // From here on stray nodes are collected silently, so a whole block of them is reported
        // once.
        current = &damaged;
        throw GameError("a node outside of any template");
      }
    } catch (const GameError& error) {
      LogError(Assets, "{0}:{1}: {2}", file, number, error.what());
      line = "";
    }
    if (current) current->lines.append(line) += '\n';
  }
  return result;
}

bool Matches(std::string_view pattern, std::string_view path) {
  if (pattern.empty()) return path.empty();
  if (pattern.front() != '*')
    return !path.empty() && pattern.front() == path.front() && Matches(pattern.substr(1), path.substr(1));
  const bool anything = pattern.starts_with("**");
  const std::string_view rest = pattern.substr(anything ? 2 : 1);
  // Tries each length for the star, none included, and matches the rest of the pattern behind it.
  // The slash is checked after the attempt, because the rest may begin with that very slash.
  for (std::size_t length = 0; length <= path.size(); ++length) {
    if (Matches(rest, path.substr(length))) return true;
    if (length < path.size() && path[length] == '/' && !anything) return false;
  }
  return false;
}
