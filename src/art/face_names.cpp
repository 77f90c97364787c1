// Finds the face that a picture's name means.
#include "art/honours.h"
#include "art/skin_names.h"
#include "art/textures.h"
#include "engine/lang/parse.h"
#include "engine/widgets/skin_faces.h"

namespace {

// True as soon as one of the words is in the name.
bool HasAny(const PictureName& name, std::initializer_list<const char*> words) {
  for (const char* word : words)
    if (name.Has(word)) return true;
  return false;
}

// Families of names that mean one thing: a number behind `start` is the face's, `step` higher; -1: there is none.
struct Family {
  std::string_view start, face;
  int step = 0;
};
// The first entry wins whose start fits and whose rest InFamily accepts. An entry with another
// rest is passed over, so a longer start may stand before or after a shorter one as long as the
// shorter one's rest is no number.
constexpr Family kFamilies[] = {
    {"chuan_bg", "shipcard", 1},
    {"lianChouCard0", "goodscard", 1},
    {"iconDi0", "slot", -1},
    {"wuQiIteamDi0", "slot", -1},
    {"品质短-", "slot"},
    {"PinzhiDi0", "panelhead", 1},
    {"shipPinjie0", "slot", 1},
    {"Star", "starrow"},
    {"jin_a", "badge"},   // honours: gold, silver and bronze
    {"yin_b", "badge", 1},
    {"tong_c", "badge", 2},
    {"UpJianTou01", "speed"},
    {"UpJianTou02", "morale"},
    {"UpJianTou03", "star"},
    {"gaijian", "gear"},
    {"huodong_qiandao", "digits"},   // the day of a sign-in
    {"Notice_Btn_Selected", "sideOn"},
    {"Notice_Btn_Highlight", "rowface/own"},
    {"Notice_Btn_Gray", "rowface"},
    {"Notice_Spr_CornerMarker_Hot", "tag/4"},
    {"Notice_Spr_CornerMarker_New", "tag/3"},
    {"活动页签l", "sideOn"},
    {"活动页签h", "pill"},
    {"newbg", "discount"},   // "new" and "hot" at a card's corner
    {"XXX", "none"},
    {"xxx", "none"},
    {"icon可升级", "upgrade"},
    {"icon锁定", "lock"},
    {"icon-推荐", "star"},   // why a commander is recommended
    {"星小", "stars"},
    {"星空小", "starplaces"},
    // buttons
    {"Common_gold", "primary"},
    {"Common_champagne", "secondary"},
    {"赠送按钮", "secondary"},
    {"按钮_黄5", "secondary"},   // a yellow one that is dimmed
    {"按钮_黄6", "secondary"},
    {"button_已锁", "lock"},
    {"button_未锁", "key"},
    {"单选_选中", "radioOn"},
    {"单选_未选中", "radio"},
    {"槽位提示-开启状态png", "radioOn"},
    {"槽位提示-未开启状态png", "radio"},
    {"小长条按钮轻", "tabOn"},
    {"小长条按钮重", "price"},
    {"聊天_文本框", "price"},
    {"通用遮罩", "price"},
    {"30%透明底板", "rowface/own"},
    {"10%透明底板", "rowface"},
    {"gaiLiang_select", "glow"},
    {"gaiLiang_unSelect", "none"},
    // ships, their parts, weapons and skills
    {"阶金币", "slot/4"},
    {"配件_蓝_", "none"},   // the leaves behind a rank's "+1"
    {"配件_紫_", "none"},
    {"配件_6橙_", "none"},
    {"品阶b", "none"},
    {"品阶c", "none"},
    {"品阶e", "none"},
    {"p蓝_加", "tag/2"},
    {"p紫_加", "tag/3"},
    {"p黄_加", "tag/4"},
    {"研发树船背景黑", "shipcard/0"},
    {"研发树船背景", "shipcard/2"},
    {"研发树活动船背景", "shipcard/3"},
    {"研发树金币船背景", "shipcard/4"},
    {"活动船背景", "none"},
    {"金币船背景", "none"},
    {"研发提示背景", "none"},
    {"R_研发提示背景", "none"},
    {"Y_研发提示背景", "none"},
    {"精英1", "medal"},
    {"精英2", "medal"},
    {"精英3", "medal"},
    {"奖励01", "manual"},   // what a ship brings home in plenty
    {"奖励02", "gold"},
    {"奖励03", "badge"},
    {"奖励05", "crate"},
    {"奖励06", "gold"},
    {"奖励07", "honour"},
    {"shield_blue", "shieldbar/blue"},       // ordinary
    {"shield_violet", "shieldbar/violet"},   // holds her fast
    {"shield_gold", "shieldbar/gold"},       // of energy
    {"shield_back", "groove"},
    {"属性条1", "fill"},
    {"属性条4", "fill/gold"},
    {"属性底渐变", "none"},
    {"icon_属性", "light"},
    {"icon_属性-改良", "sparkles"},
    {"icon_属性副底", "light"},
    {"buff_bitu", "slot/2"},
    {"buff_wu", "slot"},
    {"技能_底", "slot"},
    {"技能_种类1", "slot/4"},   // active
    {"技能_种类2", "slot/2"},   // passive
    {"技能_学习技能", "manual"},
    {"技能_提升技能", "boost"},
    {"技能_1已启用", "tabOn"},
    {"技能_2已启用", "tabOn"},
    {"技能_1未启用", "none"},
    {"技能_2未启用", "none"},
    {"tuicon", "paint"},
    {"tuz_jieri", "event"},
    {"tuz_jieri_hui", "event"},
    {"icon1a", "ship"},   // what can be done for a ship; "b" when chosen
    {"icon1b", "ship"},
    {"icon2a", "boost"},
    {"icon2b", "boost"},
    {"icon3a", "maingun2"},
    {"icon3b", "maingun2"},
    {"icon4a", "gearset"},
    {"icon4b", "gearset"},
    {"icon5a", "turbine"},
    {"icon5b", "turbine"},
    {"icon6a", "paintcan"},
    {"icon6b", "paintcan"},
    // prizes, days of a calendar, draws
    {"jn_tba", "badge/1"},
    {"jn_tbb", "badge/2"},
    {"jn_tbc", "badge/3"},
    {"jn_tbd", "badge/4"},
    {"jn_tbe", "badge/5"},
    {"jn_wek", "slot/3"},
    {"jn_hoongdi", "slot/4"},
    {"jn_ax", "nostar"},
    {"jn_hx", "star"},
    {"jn_hx-05", "star"},
    {"img_jyx", "radioOn"},
    {"img_jyd", "radio"},
    {"TS0", "light"},
    {"icon_night", "slot"},
    {"chouqu_di", "rowface"},
    {"item_yiduijinbi", "gold"},
    {"抽奖_jin", "none"},
    {"抽奖背景图_", "none"},
    {"抽奖卡牌", "slot", 1},   // the back of a card
    {"item_yiduiyinbi", "silver"},
};
// The order gives the number of the class, counted from 1, and must be that of the icons in
// ShipClassMark.
constexpr std::string_view kShipTypes[] = {"巡洋", "驱逐", "战列", "航母", "潜艇", "特殊"};

// What to look up instead; empty: the name is of no such family.
std::string InFamily(std::string_view name) {
  for (const Family& family : kFamilies) {
    if (!name.starts_with(family.start)) continue;
    const std::string_view number = name.substr(family.start.size());
    int value = 0;
    // "shipPinjie03" leaves 3, and with a step of 1 becomes "slot/4"; "iconDi01" has a step of -1
    // and becomes "slot/0". Results below 0 are raised to 0.
    if (TryParse(number, value)) return Format("{0}/{1}", family.face, std::max(0, value + family.step));
    // Without a number the face is taken as the table has it. Another rest means that the name
    // merely begins alike, and the search goes on.
    if (number.empty() || number == "_hou" || number == "_F" || number == "_E") return std::string(family.face);
  }
  // The example loses its "2" and then the word for ship, which leaves an ending found in
  // kShipTypes at 0, so "class/1".
  std::string_view type = name.substr(0, name.size() - name.ends_with('2'));   // "匹配_巡洋舰2"
  if (type.ends_with("舰")) type.remove_suffix(std::string_view("舰").size());
  for (std::size_t i = 0; i < std::size(kShipTypes); ++i)
    if (type.ends_with(kShipTypes[i])) return Format("class/{0}", i + 1);
  // Division later limits the number to 1 to 8.
  for (const std::string_view start : {"old_", "G-", "Z-"})
    if (name.starts_with(start)) return Format("division/{0}", ReadName(name).number);
  // "o1-3" and "1-3" both give "grade/3": the digit after the dash counts, the one before it just
  // has to be there. The test of the length comes first, because the others read single
  // characters.
  const std::string_view steps = name.substr(name.starts_with('o'));
  if (steps.size() == 3 && steps[1] == '-' && std::isdigit(steps[0]) && std::isdigit(steps[2]))
    return Format("grade/{0}", steps[2] - '0');
  // Must stand before the next test, which takes names with this sign anywhere in them as a rarity
  // and would turn a stage into a slot.
  if (const int rank = ReadName(name).number; rank > 0 && name.ends_with("阶")) return Format("stage/{0}", rank);
  // A name that tells no rarity gets the lowest slot, 0.
  if (name.find("颜色_") != name.npos || name.find("阶") != name.npos)
    return Format("slot/{0}", std::max(0, RarityIn(ReadName(name))));
  return "";
}

// The slash is written even without a detail, as in "danger/".
std::string Made(std::string_view word, std::string_view detail = "") { return Format("{0}/{1}", word, detail); }

std::string FlagOf(int number, std::string_view name) {
  constexpr std::uint32_t kFlags = 6;
  // Flags repeat after six: 6 stays 6, 7 becomes 1. Without a positive number the name itself
  // picks one, so the same name keeps its flag. The result lies within 1 to 6, as FlagFace needs
  // it.
  return Made("flag", std::to_string((number > 0 ? std::uint32_t(number) - 1 : StableNumber(name)) % kFlags + 1));
}

// The game's own names: "button_hong", "S_violet", "d_lv", "iconBottomNewD_01", "flag3". Empty: it is an icon.
std::string FaceByWords(std::string_view name) {
  // The tests go from special to general, and the first that fits decides. Moving one changes what
  // names with several known words become; the words for grounds and lines are so common that they
  // have to wait until the end. Honours leave at once, before their names can be mistaken for
  // something else.
  if (view::HasHonour(name)) return "";
  if (name.size() == 1 && std::isdigit(name[0])) return Made("digits", name);
  const PictureName read = ReadName(name);
  const int rarity = RarityIn(read);
  // A second word is needed, so a bare "button" isn't taken here. Red is asked first: a name with
  // both red and yellow becomes "danger".
  if (HasAny(read, {"button", "btn", "anniu", "an"}) && read.words.size() > 1) {
    if (HasAny(read, {"hong", "red"})) return Made("danger");
    return Made(HasAny(read, {"yellow", "huang", "orange", "cheng"}) ? "primary" : "secondary");
  }
  // What follows the start is used for the choice if there is no number, so two names with the
  // same ending get the same flag.
  for (const std::string_view onMap : {"shahe_zhanqi", "shahe_qi"})   // a country's, called as the rules like
    if (name.starts_with(onMap)) return FlagOf(read.number, name.substr(onMap.size()));
  if (read.Has("flag") && read.number > 0) return FlagOf(read.number, name);
  if (read.Has("type") && HasAny(read, {"ship", "warship"}) && read.number > 0)
    return Made("class", std::to_string(read.number));
  if (HasAny(read, {"shuzi", "numb", "num", "sz"}) && read.number >= 0)
    return Made("digits", std::to_string(read.number));
  // "vip" with 12 gives "badge/V12", without a number "badge/V".
  if (read.Has("vip") || read.Has("vipf"))
    return Made("badge", read.number < 0 ? "V" : "V" + std::to_string(read.number));
  // A name that also tells a rarity is left for the slots further down; the same holds for the
  // badges in the next test.
  if (HasAny(read, {"jinjie", "jie"}) && read.number > 0 && rarity < 0)
    return Made("stage", std::to_string(read.number));
  if (HasAny(read, {"paiming", "juewei", "stage", "level", "lv", "rank", "cunjie"}) && read.number > 0 && rarity < 0)
    return Made("badge", std::to_string(read.number));
  // An arrow without one of these three directions isn't finished here, but goes through the
  // remaining tests.
  if (HasAny(read, {"arrow", "jiantou"}))
    for (const char* way : {"right", "left", "up"})
      if (read.Has(way)) return Made("arrow", way);
  // Stars that aren't lit are drawn as their empty places, with the same number.
  const bool isUnlit = name.starts_with("s_y_") || name.starts_with("s_d_");
  if (name.ends_with("颗星")) return Made(isUnlit ? "starplaces" : "stars", std::to_string(read.number));
  if (name.starts_with("信号")) return Made("signal", std::to_string(read.number));
  if (HasAny(read, {"banner", "guanggao"})) return Made("backcloth", name);
  if (HasAny(read, {"point", "hongdian"}) && HasAny(read, {"red", "hongdian"})) return Made("dot");
  if (HasAny(read, {"select", "selected", "choose", "xuan", "xuanzhong", "highlight", "guang"})) return Made("glow");
  // A colour alone, or one beside "s" or "d", is a slot. Longer names with a colour must also
  // contain a word for a ground.
  if (read.words.size() <= 2 && rarity >= 0 && (read.words.size() == 1 || HasAny(read, {"s", "d"})))
    return Made("slot", std::to_string(rarity));
  const bool isGround = HasAny(read, {"bottom", "quality", "pinzhi", "kuang", "frame", "slot", "keng", "di", "bg", "bj",
                                      "background", "ground", "base", "pinzhikuang"});
  // The rarity goes before the number. Numbers count from 1 and slots from 0, so 3 gives "slot/2";
  // a missing number ends at 0 and high ones at 4.
  if (isGround && (rarity >= 0 || HasAny(read, {"bottom", "quality", "pinzhi", "kuang", "slot", "keng"})))
    return Made("slot", std::to_string(rarity >= 0 ? rarity : std::clamp(read.number - 1, 0, 4)));
  // What is left are grounds with neither a rarity nor a word for a slot, such as a plain "bg".
  if (isGround) return Made("rowface");
  if (read.Has("line") || read.Has("xian")) return Made("divider");
  if (read.Has("tiao") || read.Has("bar")) return Made("fill");
  if (read.Has("mask") || read.Has("zhezhao")) return Made("mask");
  return "";
}

}

// The assignment runs while static objects are set up, and the constant is there just to give it a
// place outside a function. Code that runs in another file's static setup can't count on the words
// being there yet.
static const bool kTellsWords = (gPictureWords = {InFamily, FaceByWords, IconFor, DrawNamedTexture}, true);
