// Finds icons, colours and numbers in the names of pictures.
#include "art/skin_names.h"

#include "engine/lang/parse.h"
#include "engine/view/icons.h"

// Names written in Chinese, in the Latin words that the lists below know.
static std::string Latinised(std::string_view name) {
  // Each word is put between spaces, so ReadName finds it as a word of its own: "紫钻石" becomes zi
  // and zuanshi, which means rarity 3 and the gem. Numerals turn into digits, but "三五" makes two
  // separate runs, of which ReadName keeps only the 5.
  static constexpr std::pair<const char*, const char*> kWords[] = {{"钻石", "zuanshi"}, {"宝石", "zuanshi"},
                                                                   {"钱币", "jinbi"},   {"荣誉", "rongyu"},
                                                                   {"徽章", "badge"},   {"勋章", "medal"},
                                                                   {"积分", "star"},    {"竞技", "rank"},
                                                                   {"建材", "item"},    {"亲密", "friend"},
                                                                   {"按钮", "button"},  {"品质", "quality"},
                                                                   {"成员", "member"},  {"指挥官", "commander"},
                                                                   {"灰", "hui"},       {"白", "bai"},
                                                                   {"绿", "lv"},        {"蓝", "lan"},
                                                                   {"紫", "zi"},        {"橙", "cheng"},
                                                                   {"黄", "huang"},     {"红", "hong"},
                                                                   {"一", "1"},         {"二", "2"},
                                                                   {"三", "3"},         {"四", "4"},
                                                                   {"五", "5"},         {"六", "6"},
                                                                   {"七", "7"}};
  std::string latin(name);
  // Bytes outside ASCII are negative where char is signed, and the test relies on that. A name
  // without such bytes skips the replacements.
  if (std::all_of(name.begin(), name.end(), [](char c) { return c >= 0; })) return latin;
  for (const auto& [chinese, word] : kWords) latin = Replace(latin, chinese, std::string(" ") + word + " ");
  return latin;
}

// Splits a name into lower-case words, in their order, and one number. "MiniMap_12" gives mini,
// map and 12. The callers compare these words with lists that are in lower case throughout.
PictureName ReadName(std::string_view written) {
  const std::string name = Latinised(written);
  PictureName read;
  std::string word, digits;
  // Does nothing while no word has begun, so separators in a row add no empty words.
  const auto end = [&] {
    if (!word.empty()) read.words.push_back(word);
    word.clear();
  };
  for (std::size_t i = 0; i < name.size(); ++i) {
    const char c = name[i];
    const bool isUpper = c >= 'A' && c <= 'Z', isLower = c >= 'a' && c <= 'z', isDigit = c >= '0' && c <= '9';
    // A new run of digits replaces the one before, so the last number in the name counts:
    // "item12_34" gives 34. The run is kept when letters follow it.
    if (isDigit && (i == 0 || name[i - 1] < '0' || name[i - 1] > '9')) digits.clear();
    if (isDigit) digits += c;
    // Only a capital after a small letter begins a word. Capitals in a row stay together, so
    // "VIPIcon" is the single word vipicon.
    const bool beginsWord = isUpper && i > 0 && name[i - 1] >= 'a' && name[i - 1] <= 'z';
    // Whatever isn't a Latin letter ends the word, digits and the bytes of untranslated characters
    // included.
    if (beginsWord || (!isUpper && !isLower)) end();
    if (isUpper || isLower) word += isUpper ? char(c - 'A' + 'a') : c;
  }
  // The loop ends a word only at the character after it, so the last one is still open here.
  end();
  // Eight digits are at most 99999999, which fits an int; of a longer run the rest is dropped.
  // Without digits, number keeps its default.
  if (!digits.empty()) read.number = ParseOrZero(digits.substr(0, 8));
  return read;
}

// This is the 32-bit FNV-1a hash. Unlike std::hash it gives the same number in every run and on
// every platform; the cast to an unsigned byte is needed for that, as a negative char would change
// the upper bits too. The multiplication wraps around by design of the hash.
std::uint32_t StableNumber(std::string_view name) {
  std::uint32_t number = 2166136261u;
  for (const char c : name) number = (number ^ std::uint8_t(c)) * 16777619u;
  return number;
}

// Ranks go from 0 to 4, and -1 means that no word is a colour. The first colour in the name
// decides, while IconByWords starts from the last word.
int RarityIn(const PictureName& name) {
  // "tubeorange" and "tubered" are listed whole because ReadName can't split words written in
  // small letters throughout.
  static const Dict<std::string, int> colours{
      {"white", 0}, {"bai", 0},    {"grey", 0},   {"hui", 0},  {"green", 1},      {"lv", 1},     {"blue", 2},
      {"lan", 2},   {"violet", 3}, {"purple", 3}, {"zi", 3},   {"orange", 4},     {"cheng", 4},  {"yellow", 4},
      {"huang", 4}, {"jin", 4},    {"red", 4},    {"hong", 4}, {"tubeorange", 4}, {"tubered", 4}};
  for (const std::string& word : name.words)
    if (const int* rarity = colours.TryGet(word)) return *rarity;
  return -1;
}

// Each drawing, and the words that lead to it.
static Dict<std::string, std::string> IconWords() {
  // A drawing may have several rows, and their words add up. The order of the rows matters where a
  // word occurs twice.
  static constexpr struct {
    const char *icon, *words;
  } drawings[] = {
      {"gold", "gold jinbi xiaojin coin money currency"},
      {"silver", "xiaoyin silver yinbi"},
      {"gem", "diamond zuanshi gem"},
      {"oil", "oil you"},
      {"honour", "honor honour rongyu"},
      {"energy", "energy tili"},
      {"chest", "box baoxiang chest"},
      {"gift", "gift libao reward"},
      {"key", "key yaoshi"},
      {"ticket", "ticket quan"},
      {"manual", "book exp jingyan"},
      {"gear", "part parts peijian"},
      {"chip", "chip"},
      {"medal", "medal xunzhang"},
      {"badge", "badge"},
      {"blueprint", "tuzhi research"},
      {"crate", "item"},
      {"ship", "ship warship jian"},
      {"salvo", "weapon gun pao"},
      {"torpedo", "torpedo yulei"},
      {"shell", "bullet danyao ammo"},
      {"strike", "plane air fighter feiji"},
      {"missile", "missile daodan"},
      {"radar", "radar leida"},
      {"smoke", "smoke yanwu"},
      {"repair", "repair weixiu"},
      {"armour", "shield armor hujia"},
      {"speed", "speed sudu"},
      {"fire", "fire huo hot"},
      {"flood", "water shui"},
      {"mine", "mine"},
      {"attack", "attack fight battle zhandou kill boss pve"},
      {"guild", "guojia guild fleet juntuan country flag"},
      {"crew", "tx head touxiang role player member crew"},
      {"crew2", "girl officer"},
      {"boost", "skill jineng"},
      {"morale", "buff"},
      {"dock", "dock port gangkou"},
      {"city", "building city"},
      {"compass", "sea"},
      {"crew3", "commander"},
      {"friends", "friend friends haoyou team duiwu"},
      {"rank", "rank paiming paihang ladder"},
      {"wings", "vip title"},
      {"pet_1_head", "pet pokemon"},
      {"star", "star xing"},
      {"lock", "lock suo"},
      {"timer", "time shijian clock cd"},
      {"cross", "close guanbi"},
      {"plus", "add jia plus"},
      {"minus", "minus"},
      {"tick", "check gou finish complete"},
      {"down", "arrow jiantou"},
      {"back", "back return fanhui"},
      {"help", "help bangzhu tips info"},
      {"setting", "setting shezhi"},
      {"mail", "mail youjian"},
      {"chat", "chat liaotian xinxi"},
      {"notice", "notice gonggao"},
      {"microphone", "voice yuyin mai"},
      {"sound", "sound"},
      {"task", "task renwu"},
      {"shop", "shop shangdian buy"},
      {"bag", "bag cangku storage"},
      {"event", "activity huodong sign qiandao"},
      {"sight", "eye watch search"},
      {"map", "map ditu waters beacons territory policy expedition expeditions voyage room rooms area"},
      {"sun", "clear"},
      {"moon", "night"},
      {"emblem1", "dusk carnival"},
      {"emblem3", "sail coop"},
      {"emblem5", "snow ice"},
      {"emblem6", "earth reef beach"},
      {"smoke", "fog"},
      {"energy", "lightning"},
      {"flood", "shallows wave deep fountain"},
      {"pearl", "coral shells ware"},
      {"paint", "paint hull decal show"},
      {"uniform", "costume suit figure"},
      {"signal", "pendant"},
      {"strike", "aircraft"},
      {"ship", "class shipyard maritime escort wrecks"},
      {"attack", "arsenal war melee tactic esports"},
      {"shop", "commerce dealer"},
      {"crate", "supplies warehouse"},
      {"manual", "academy course lesson breakthrough loading"},
      {"flask", "chemistry science"},
      {"city", "hall capital railing"},
      {"star", "aurora feature"},
      {"stars", "constellation"},
      {"mail", "telegram"},
      {"beast", "wolf dragon"},
      {"octopus", "tentacle"},
      {"fire", "phoenix"},
      {"firework", "fireworks triumph year prize"},
      {"lantern", "lantern homecoming"},
      {"drum", "drums"},
      {"gift", "pack offer"},
      {"event", "season"},
      {"crown", "place career nobility"},
      {"guild", "nation"},
      {"notice", "board"},
      {"crew2", "secretary"},
      {"dock", "boarding"},
      {"repair", "hammer"},
      {"badge", "anchor biaoshi"},
      {"crate", "driftwood"},
      {"dice", "game island"},
      {"aim", "target"},
      {"buoy", "shallows"},
      {"palm", "coral"},
      {"reef", "fog"},
      {"whale", "deep"},
  };
  // A later row overwrites an earlier one: "fog" stands under smoke and then under reef, so it
  // leads to reef; in the same way "deep" ends at whale and "coral" at palm.
  Dict<std::string, std::string> icons;
  for (const auto& drawing : drawings)
    for (const std::string& word : Split(drawing.words, " ")) icons[word] = drawing.icon;
  return icons;
}

static std::string IconByWords(std::string_view name) {   // the last word says most; empty: none is known
  // Built once, at the first call, since the list is the same for all names.
  static const Dict<std::string, std::string> icons = IconWords();
  const PictureName read = ReadName(name);
  // Goes from the last word to the first, so "GoldShip" gives ship and not gold.
  for (auto word = read.words.rbegin(); word != read.words.rend(); ++word) {
    if (const std::string* icon = icons.TryGet(*word)) return *icon;
    // A word missing from the list may itself be the name of an icon. Words of one or two letters
    // don't get this chance; they count only if listed, as "tx" and "cd" are.
    if (word->size() > 2 && view::HasIcon(*word)) return *word;
  }
  return "";
}

// Weapons are numbered from 21000 on: 1000 places for each type of ship, and in them 20 for each kind of weapon. The
// last digit is the star, which has a colour of its own.
static std::string IconOfWeapon(std::string_view name) {
  // Kind 0 has no icon name of its own in the table below; it takes one of these by the type of
  // ship.
  static constexpr const char* guns[] = {"maingun", "lightgun", "heavygun", "maingun", "maingun", "maingun"};
  // The position in the table is the kind's number, so a row put in between would shift all that
  // follow. Empty braces make a null pointer, which is what the fallback below tests for.
  static constexpr struct {
    const char* icon;
    const char* variants[std::size(guns)];   // for each star, by type of ship; or as the first has them
  } kinds[] = {{"", {"122333", "112222", "222333", {}, {}, "112223"}},
               {"secondarygun", {"111222", {}, "112223", {}, {}, "112222"}},
               {"tubes", {"223434", "233434", {}, {}, "121212", "223234"}},
               {"machinegun", {"441234"}},
               {"flakgun", {"112222"}},
               {"torpedoplane", {}},
               {"bomber", {}},
               {"plane", {}},
               {"depthcharge", {"123456"}},
               {"mine", {}},
               {"missile", {}}};
  static constexpr const char* colours[] = {"silver", "green", "blue", "violet", "gold", "red"};
  // Names of another form become 0, which the range check below turns away.
  const int number = name.size() == 5 && name[0] == '2' ? ParseOrZero(name) : 0;
  // Take "21023": 21 % 10 - 1 is ship 0, and 23 / 20 is kind 1, the secondary gun.
  const std::size_t ship = std::size_t(number / 1000 % 10 - 1), kind = std::size_t(number % 1000 / 20);
  // The remainder of 20 is the star, counted from 1: "21023" leaves 3, so index 2. A remainder of
  // 0 wraps to a huge unsigned number, so one comparison with the size catches it as well as those
  // above 6.
  const std::size_t star = std::size_t(number % 20 - 1);
  if (ship >= std::size(guns) || kind >= std::size(kinds) || star >= std::size(colours)) return "";
  const auto& [icon, variants] = kinds[kind];
  // A type without digits of its own uses the first type's. If that has none either, as with the
  // bomber, the name gets no digit.
  const char* stars = variants[ship] ? variants[ship] : variants[0];
  // For "21023" this makes "secondarygun1:blue".
  return (kind == 0 ? guns[ship] : icon) + (stars ? std::string(1, stars[star]) : "") + ":" + colours[star];
}

// Paints are called by what they colour, with a number from 1000 on whose last digit stands for a colour.
static std::string IconOfPaint(std::string_view name) {
  static constexpr std::pair<const char*, const char*> kinds[] = {
      {"hull", "paintcan"},   {"flag", "guild"}, {"decal", "decal"}, {"shells", "shell"},    {"aircraft", "plane"},
      {"torpedo", "torpedo"}, {"mine", "mine"},  {"smoke", "smoke"}, {"pendant", "sparkles"}};
  static constexpr const char* colours[] = {"steel",  "red",   "blue",   "gold", "green",
                                            "violet", "white", "orange", "cyan", "pink"};
  const PictureName read = ReadName(name);
  // The name has to be exactly one of these words with a number of four digits: "hull_1003" gives
  // "paintcan:gold". A plain "hull" fails here and is left to IconByWords, which knows it as
  // paint.
  for (const auto& [word, icon] : kinds)
    if (read.number >= 1000 && read.number < 10000 && read.words.size() == 1 && read.words[0] == word)
      return std::string(icon) + ":" + colours[read.number % 10];
  return "";
}

// What the name doesn't say, its folder may: "Gui/Icons/MiniMap/Dawnmist" is a map.
std::string IconFor(std::string_view path) {
  const std::size_t slash = path.rfind('/');
  // Without a slash, npos + 1 wraps to 0 and the whole path is the name.
  const std::string name(path.substr(slash + 1));
  if (view::HasIcon(name)) return name;
  if (path.find("MiniMap/") != path.npos) return "map";   // whatever the waters are called
  // Paints come before words, because IconByWords would answer to "hull" or "flag" and lose the
  // colour. Weapon names are bare numbers without words, so they pass both and reach IconOfWeapon.
  std::string icon = IconOfPaint(name);
  if (icon.empty()) icon = IconByWords(name);
  if (icon.empty()) icon = IconOfWeapon(name);
  // Only the innermost folder is read: "Gui/Shop/Xyz" yields "Shop". Below a folder whose path
  // contains "Items" this is left out, so an unknown name there stays unknown.
  if (icon.empty() && slash != path.npos && path.substr(0, slash).find("Items") == path.npos)
    icon = IconByWords(path.substr(path.rfind('/', slash - 1) + 1, slash - path.rfind('/', slash - 1) - 1));
  // If nothing fits, the bare name goes back, so the result needn't be an icon that exists.
  return icon.empty() ? name : icon;
}
