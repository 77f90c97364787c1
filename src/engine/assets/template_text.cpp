// Reads template files: splits lines into words, and puts them together by their indentation.
#include "engine/assets/template_text.h"

static bool IsBlank(char c) { return c == ' ' || c == '\t' || c == '\r'; }

const TemplateWord* TemplateNode::Find(std::string_view word) const {
  for (const TemplateWord& candidate : words)
    if (candidate.word == word) return &candidate;
  return nullptr;
}

std::string TemplateNode::Value(std::string_view word) const {
  const TemplateWord* found = Find(word);
  return found ? found->value : "";
}

// Up to the next blank that stands outside of quotes and brackets.
static std::string_view NextPart(std::string_view& line) {
  while (!line.empty() && IsBlank(line.front())) line.remove_prefix(1);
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
  if (quoted || depth != 0) throw GameError("a quote or a bracket is open");
  const std::string_view part = line.substr(0, end);
  line.remove_prefix(end);
  return part;
}

static std::string Unquoted(std::string_view text) {
  if (text.size() >= 2 && text.front() == '"' && text.back() == '"') text = text.substr(1, text.size() - 2);
  return Replace(text, "\\n", "\n");
}

static TemplateWord ReadWord(std::string_view part) {
  TemplateWord word;
  const std::size_t bracket = part.find('('), equals = part.find('=');
  if (bracket != part.npos && bracket < equals) {
    word.word = part.substr(0, bracket);
    std::string_view inside = part.substr(bracket + 1, part.rfind(')') - bracket - 1);
    for (std::string_view one = NextPart(inside); !one.empty(); one = NextPart(inside)) {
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
  for (std::string_view part = NextPart(line); !part.empty() && part.front() != '#'; part = NextPart(line))
    node.words.push_back(ReadWord(part));
  return node;
}

static PictureRule ReadPictureRule(std::string_view line) {
  PictureRule rule{std::string(NextPart(line)), 0, 0};
  const std::string_view size = NextPart(line);
  const std::size_t cross = size.find('x');
  if (cross == size.npos) throw GameError("a picture's size is written 128x128");
  rule.width = ParseStrict<float>(size.substr(0, cross));
  rule.height = ParseStrict<float>(size.substr(cross + 1));
  return rule;
}

namespace {
class Reader {
 public:
  explicit Reader(std::string file) : mFile(std::move(file)) {}

  void Read(std::string_view line) {
    ++mNumber;
    const std::size_t indent = std::min(line.find_first_not_of(' '), line.size());
    const std::string_view content = Trim(line);
    if (content.empty() || content.front() == '#') return;
    if (mSkippedBelow && indent > *mSkippedBelow) return;
    mSkippedBelow.reset();
    try {
      Add(content, indent);
    } catch (const GameError& error) {
      LogError(Assets, "{0}: {1}", Place(), error.what());
      mSkippedBelow = indent;
    }
  }

  TemplateFile result;

 private:
  std::string Place() const { return Format("{0}:{1}", mFile, mNumber); }

  void Add(std::string_view content, std::size_t indent) {
    if (indent == 0 && content.starts_with("@ ")) {
      result.templates.push_back(ReadNode(content.substr(2), Place()));
      mDepth = 0;
    } else if (indent == 0 && content.starts_with("texture ")) {
      result.pictures.push_back(ReadPictureRule(content.substr(8)));
    } else if (indent == 0 && content.starts_with("sprite ")) {
      const std::size_t gap = content.rfind(' ');
      if (gap <= 6) throw GameError("a sprite's name, then what it looks like");
      result.sprites.push_back({std::string(Trim(content.substr(7, gap - 7))), std::string(content.substr(gap + 1))});
    } else {
      AddBelow(ReadNode(content, Place()), indent);
    }
  }

  // Two blanks a level: walks down along the last child of each level.
  void AddBelow(TemplateNode node, std::size_t indent) {
    if (indent % 2 || indent == 0) throw GameError("a level is indented by two blanks");
    if (result.templates.empty()) throw GameError("a node outside of any template");
    if (indent / 2 > mDepth + 1) throw GameError("indented too far");
    TemplateNode* parent = &result.templates.back();
    for (std::size_t level = 1; level < indent / 2; ++level) parent = &parent->children.back();
    parent->children.push_back(std::move(node));
    mDepth = indent / 2;
  }

  std::string mFile;
  int mNumber = 0;
  std::size_t mDepth = 0;
  std::optional<std::size_t> mSkippedBelow;
};
}

TemplateFile ReadTemplates(std::string_view text, const std::string& file) {
  Reader reader(file);
  for (const std::string& line : Split(text, "\n")) reader.Read(line);
  return std::move(reader.result);
}

bool Matches(std::string_view pattern, std::string_view path) {
  if (pattern.empty()) return path.empty();
  if (pattern.front() != '*')
    return !path.empty() && pattern.front() == path.front() && Matches(pattern.substr(1), path.substr(1));
  const bool anything = pattern.starts_with("**");
  const std::string_view rest = pattern.substr(anything ? 2 : 1);
  for (std::size_t length = 0; length <= path.size(); ++length) {
    if (Matches(rest, path.substr(length))) return true;
    if (length < path.size() && path[length] == '/' && !anything) return false;
  }
  return false;
}
