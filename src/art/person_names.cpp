// What a name tells of a person.
#include "art/portrait.h"

#include <algorithm>

namespace view {

using Sex = Person::Sex;
using Age = Person::Age;
using Post = Person::Post;

namespace {

template <class Value>
struct Hint {
  Value value;
  std::string_view words;   // Latin ones stand alone in a name, Chinese ones anywhere; the first hint that fits counts
};

// A literal that goes on in the next line must end with a space, or two words would run together
// and neither be found.
constexpr Hint<Sex> kSexes[] = {
    {Sex::Woman,
     "woman lady girl queen princess sister mother mermaid Anna Anya Bianca Camila Catalina Elena Emma Eve Freya Hana "
     "Heidi Hilda Inge Ingrid Isa Isabel Isla Juno Katya Layla Leah Lily Lucia Lucy Maeve Maria Mary Mira Nadia Niamh "
     "Nora Olga Rona Rosa Sarah Shirin Sofia Sophia Tara Vera Yasmin Zahra Zoe "
     "女 姐 妹 娘 婆 妈 姬 妃 公主 夫人 娜 莉 丽 婷 莎 娅 薇 芙 安妮 映雪 晚晴 望舒 听澜"},
    {Sex::Man,
     "man lord boy king prince brother father Alvin Bran Carl Connor Declan Dmitri Elio Erik Faris Finn Henry Igor "
     "Jack "
     "Jalal James John Kai Karim Kieran Leo Luca Marco Marcus Max Mikhail Nico Noah Norman Oswin Peter Rafael Roger "
     "Rowan "
     "Samir Sergei Toby Tom Vasily William Yunis "
     "男 哥 弟 爷 叔 伯 爸 郎 公子 王子 先生 少年 老王 汉"}};
constexpr Hint<Age> kAges[] = {{Age::Old, "old Old grandpa grandma 老 爷 婆 伯"},
                               {Age::Young, "young Young boy girl kid cadet 小 少 童 新兵 见习"},
                               {Age::Grown, "grown"}};
// The order settles clashes: "pirate_captain" is a Sailor, since that row stands before Captain's.
constexpr Hint<Post> kPosts[] = {{Post::Civilian, "civilian merchant cook 商 厨"},
                                 {Post::Sailor, "sailor Sailor pirate 水手 水兵 海员 海盗"},
                                 {Post::Captain, "captain Captain 船长 舰长"},
                                 {Post::Admiral, "admiral Admiral 提督 元帅 上将 司令"},
                                 {Post::Engineer, "engineer mechanic 工程 轮机 机械"},
                                 {Post::Pilot, "pilot Pilot ace 飞行 飞机"},
                                 {Post::Gunner, "gunner Gunner 炮"},
                                 {Post::Doctor, "doctor Doctor nurse 医 护士"},
                                 {Post::Officer, "officer Officer 军官 大副"}};

std::string_view CutWord(std::string_view& text) {
  const std::string_view word = text.substr(0, text.find_first_of(" _"));
  // The last word has no separator after it, so the cut is held to what is left.
  text.remove_prefix(std::min(word.size() + 1, text.size()));
  return word;
}

bool Holds(std::string_view name, std::string_view word) {
  // A negative first byte means a UTF-8 letter outside ASCII, which may stand anywhere. Other
  // words must match whole: "old" is found in "old_captain" but not in "Harold". `word` must not
  // be empty.
  if (word[0] < 0) return name.find(word) != name.npos;
  while (!name.empty())
    if (CutWord(name) == word) return true;
  return false;
}

template <class Value, std::size_t N>
Value Told(std::string_view name, const Hint<Value> (&hints)[N]) {
  for (const Hint<Value>& hint : hints)
    for (std::string_view words = hint.words; !words.empty();)
      if (Holds(name, CutWord(words))) return hint.value;
  // No hint fits: the enum's value 0.
  return {};
}

}

// Without what may stand before and behind it: other pictures of the same person.
static std::string_view Bare(std::string_view name) {
  // Each ending is cut at most once, in this order: "x_head_small" loses both, "x_small_head" only
  // "_head".
  for (const std::string_view end : {"_small", "_large", "_head", "_skin"})
    if (name.ends_with(end)) name.remove_suffix(end.size());
  if (const std::size_t face = name.find("face "); face != name.npos) name.remove_prefix(face + 5);
  const std::size_t ground = name.find(':'), motif = name.find('.');   // "letter:violet.officer_3"
  // A dot counts only after a colon, so the example becomes "officer_3".
  if (ground < motif && motif != name.npos) name.remove_prefix(motif + 1);
  // Cuts a "_skin12" together with its number, which the endings above don't match.
  return name.substr(0, name.rfind("_skin"));
}

std::uint32_t SeedOf(std::string_view name) {
  std::uint32_t seed = 0;
  // Hashing the bare name gives the small, large and other pictures of a person one seed. The
  // unsigned sum wraps on overflow.
  for (const unsigned char c : Bare(name)) seed = seed * 131 + c;
  return seed;
}

Person PersonNamed(std::string_view name) {
  Person person{.seed = SeedOf(name)};
  // The skin's number must come from the full name, before Bare cuts it off below.
  if (const std::size_t skin = name.rfind("_skin"); skin != name.npos)
    for (std::size_t i = skin + 5; i < name.size() && name[i] >= '0' && name[i] <= '9'; ++i)
      person.skin = person.skin * 10 + (name[i] - '0');
  name = Bare(name);
  person.sex = Told(name, kSexes);
  person.age = Told(name, kAges);
  person.post = Told(name, kPosts);
  // One character is read and held to 0 to 6, so "_nation3" gives 3 and "_nation9" gives 6. A name
  // that ends right after "_nation" leaves the field as it was.
  if (const std::size_t nation = name.find("_nation"); nation != name.npos && nation + 7 < name.size())
    person.nation = std::clamp(name[nation + 7] - '0', 0, 6);
  return person;
}

}
