// Finds icons, colours and numbers in the names of pictures.
#include "engine/widgets/skin_names.h"

#include "engine/lang/parse.h"
#include "engine/view/icons.h"

// Turns picture names into something to draw or sort by: lowercase words and a number, a hash, a
// rarity or an icon. ReadName does the splitting; RarityIn takes its result, while IconFor calls
// it itself and looks the words up in the table of IconWords. The tables are built on first use
// and don't change afterwards, so calls need no order.
PictureName ReadName(std::string_view name) {
  PictureName read;
  std::string word, digits;
  // Between two separators the word is empty, and no empty word may get into the list.
  const auto end = [&] {
    if (!word.empty()) read.words.push_back(word);
    word.clear();
  };
  for (std::size_t i = 0; i < name.size(); ++i) {
    const char c = name[i];
    const bool isUpper = c >= 'A' && c <= 'Z', isLower = c >= 'a' && c <= 'z', isDigit = c >= '0' && c <= '9';
    // A new run of digits drops the one before, so the last run counts: "ship3_part12" gives 12.
    if (isDigit && (i == 0 || name[i - 1] < '0' || name[i - 1] > '9')) digits.clear();
    if (isDigit) digits += c;
    // Only a small letter before a capital splits: "goldCoin" gives gold and coin, but "HPBar"
    // stays hpbar.
    const bool beginsWord = isUpper && i > 0 && name[i - 1] >= 'a' && name[i - 1] <= 'z';
    // This comes before the letter is added, since a capital belongs to the word it begins.
    if (beginsWord || (!isUpper && !isLower)) end();
    if (isUpper || isLower) word += isUpper ? char(c - 'A' + 'a') : c;
  }
  end();
  // Eight digits make at most 99999999, which fits 32 bits. Without digits the number keeps its
  // default.
  if (!digits.empty()) read.number = ParseOrZero(digits.substr(0, 8));
  return read;
}

// 32-bit FNV-1a: the same name gives the same number in each run, which std::hash doesn't promise.
// Different names may still share one.
std::uint32_t StableNumber(std::string_view name) {
  std::uint32_t number = 2166136261u;
  // Without the cast, bytes above 127 would be negative where char is signed, and the number would
  // differ between platforms. The product wraps around, as unsigned numbers do.
  for (const char c : name) number = (number ^ std::uint8_t(c)) * 16777619u;
  return number;
}

int RarityIn(const PictureName& name) {
  static const Dict<std::string, int> colours{
      {"white", 0}, {"bai", 0}, {"grey", 0}, {"hui", 0}, {"green", 1}, {"lv", 1}, {"blue", 2}, {"lan", 2}, {"violet", 3},
      {"purple", 3}, {"zi", 3}, {"orange", 4}, {"cheng", 4}, {"yellow", 4}, {"huang", 4}, {"jin", 4}, {"red", 4}, {"hong", 4}};
  // The first colour from the left decides: "red_blue" gives 4, not 2.
  for (const std::string& word : name.words)
    if (const int* rarity = colours.TryGet(word)) return *rarity;
  // Not 0, which is the rarity of white and grey.
  return -1;
}

// Keys are matched against words from ReadName, so they must be small letters without digits.
// IconFor returns the values without asking HasIcon.
static const Dict<std::string, std::string>& IconWords() {
  static const Dict<std::string, std::string> icons{
      // money and goods
      {"gold", "gold"}, {"jinbi", "gold"}, {"coin", "gold"}, {"money", "gold"}, {"currency", "gold"}, {"silver", "silver"},
      {"yinbi", "silver"}, {"diamond", "gem"}, {"zuanshi", "gem"}, {"gem", "gem"}, {"oil", "oil"}, {"you", "oil"},
      {"honor", "honour"}, {"honour", "honour"}, {"rongyu", "honour"}, {"energy", "energy"}, {"tili", "energy"},
      {"box", "chest"}, {"baoxiang", "chest"}, {"chest", "chest"}, {"gift", "gift"}, {"libao", "gift"}, {"reward", "gift"},
      {"key", "key"}, {"yaoshi", "key"}, {"ticket", "ticket"}, {"quan", "ticket"}, {"book", "manual"}, {"exp", "manual"},
      {"jingyan", "manual"}, {"part", "gear"}, {"parts", "gear"}, {"peijian", "gear"}, {"chip", "chip"}, {"medal", "medal"},
      {"xunzhang", "medal"}, {"badge", "badge"}, {"tuzhi", "blueprint"}, {"research", "blueprint"}, {"item", "crate"},
      // ships and battle
      {"ship", "ship"}, {"warship", "ship"}, {"jian", "ship"}, {"weapon", "salvo"}, {"gun", "salvo"}, {"pao", "salvo"},
      {"torpedo", "torpedo"}, {"yulei", "torpedo"}, {"bullet", "shell"}, {"danyao", "shell"}, {"ammo", "shell"},
      {"plane", "strike"}, {"air", "strike"}, {"fighter", "strike"}, {"feiji", "strike"}, {"radar", "radar"},
      {"leida", "radar"}, {"smoke", "smoke"}, {"yanwu", "smoke"}, {"repair", "repair"}, {"weixiu", "repair"},
      {"shield", "armour"}, {"armor", "armour"}, {"hujia", "armour"}, {"speed", "speed"}, {"sudu", "speed"},
      {"fire", "fire"}, {"huo", "fire"}, {"water", "flood"}, {"shui", "flood"}, {"mine", "mine"}, {"attack", "attack"},
      {"fight", "attack"}, {"battle", "attack"}, {"zhandou", "attack"}, {"kill", "attack"}, {"pve", "attack"},
      {"skill", "boost"}, {"jineng", "boost"}, {"buff", "morale"}, {"dock", "dock"}, {"port", "dock"}, {"gangkou", "dock"},
      {"building", "city"}, {"city", "city"}, {"map", "compass"}, {"ditu", "compass"}, {"sea", "compass"},
      // people
      {"head", "crew"}, {"touxiang", "crew"}, {"role", "crew"}, {"player", "crew"}, {"member", "crew"}, {"crew", "crew"},
      {"commander", "crew3"}, {"officer", "crew2"}, {"friend", "friends"}, {"friends", "friends"}, {"haoyou", "friends"},
      {"team", "friends"}, {"duiwu", "friends"}, {"guild", "guild"}, {"fleet", "guild"}, {"juntuan", "guild"},
      {"country", "guild"}, {"flag", "guild"}, {"rank", "rank"}, {"paiming", "rank"}, {"paihang", "rank"}, {"ladder", "rank"},
      {"vip", "wings"}, {"title", "wings"}, {"pet", "luck"}, {"pokemon", "luck"},
      // marks and controls
      {"star", "star"}, {"xing", "star"}, {"lock", "lock"}, {"suo", "lock"}, {"time", "timer"}, {"shijian", "timer"},
      {"clock", "timer"}, {"cd", "timer"}, {"close", "cross"}, {"guanbi", "cross"}, {"add", "plus"}, {"jia", "plus"},
      {"plus", "plus"}, {"minus", "minus"}, {"check", "tick"}, {"gou", "tick"}, {"finish", "tick"}, {"complete", "tick"},
      {"arrow", "down"}, {"jiantou", "down"}, {"back", "back"}, {"return", "back"}, {"fanhui", "back"}, {"help", "help"},
      {"bangzhu", "help"}, {"tips", "help"}, {"info", "help"}, {"setting", "setting"}, {"shezhi", "setting"},
      {"mail", "mail"}, {"youjian", "mail"}, {"chat", "chat"}, {"liaotian", "chat"}, {"xinxi", "chat"}, {"notice", "notice"},
      {"gonggao", "notice"}, {"voice", "microphone"}, {"yuyin", "microphone"}, {"mai", "microphone"}, {"sound", "sound"},
      {"task", "task"}, {"renwu", "task"}, {"shop", "shop"}, {"shangdian", "shop"}, {"buy", "shop"}, {"bag", "bag"},
      {"cangku", "bag"}, {"storage", "bag"}, {"activity", "event"}, {"huodong", "event"}, {"sign", "event"},
      {"qiandao", "event"}, {"eye", "sight"}, {"watch", "sight"}, {"search", "sight"}, {"target", "aim"}, {"hot", "fire"}};
  return icons;
}

// Goes from the surest match to the weakest: "ui/icon_goldBox2" isn't an icon itself, say, so its
// words are tried from the end, and box gives chest before gold is looked at.
std::string IconFor(std::string_view path) {
  // Without a slash rfind gives npos, and adding 1 wraps to 0: the whole path is the name.
  const std::string name(path.substr(path.rfind('/') + 1));
  // Asked before splitting, which would lose capitals and digits: "crew2" would become crew.
  if (view::HasIcon(name)) return name;
  const PictureName read = ReadName(name);
  for (auto word = read.words.rbegin(); word != read.words.rend(); ++word) {
    // The table goes before an icon of the same name, so an entry here can redirect a word.
    if (const std::string* icon = IconWords().TryGet(*word)) return *icon;
    // Words of one or two letters count only if the table has them, as "cd" does.
    if (word->size() > 2 && view::HasIcon(*word)) return *word;
  }
  // Nothing matched: the caller gets the bare name, which HasIcon has already denied.
  return name;
}
