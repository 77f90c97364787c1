// One sheet with the whole icon kit.
#include <cmath>
#include "tools/gallery/parts.h"

namespace gallery {

namespace {

// Name, label
struct IconGroup {
  // Does double duty: it is printed as the heading of the row, and DrawOne compares it to choose
  // how the icons are drawn. A title changed here alone falls through to the plain icon.
  const char* title;
  // Bare pointers are enough because they point at string literals, which last as long as the
  // program.
  std::vector<std::pair<const char*, const char*>> icons;
};

// The order here is the order on the sheet, groups downwards and icons to the right. A new group
// takes another row of the page's height, and a longer one makes the cells of its row narrower.
const std::vector<IconGroup> ICON_GROUPS = {
    {"道具",
     {{"shell", "穿甲弹"},
      {"torpedo", "鱼雷"},
      {"crate", "补给箱"},
      {"blueprint", "图纸"},
      {"ingot", "钢材"},
      {"barrel", "燃油桶"},
      {"gear", "零件"},
      {"medal", "勋章"},
      {"key", "钥匙"},
      {"chest", "宝箱"},
      {"ticket", "兑换券"},
      {"manual", "教材"}}},
    {"技能",
     {{"salvo", "齐射"},
      {"spread", "雷击"},
      {"flak", "防空"},
      {"strike", "空袭"},
      {"smoke", "烟幕"},
      {"repair", "抢修"},
      {"depth", "深弹"},
      {"radar", "雷达"},
      {"boost", "加速"},
      {"reload", "装填"},
      {"mine", "布雷"},
      {"signal", "旗语"}}},
    {"状态",
     {{"attack+", "火力提升"},
      {"armour+", "装甲提升"},
      {"speed+", "航速提升"},
      {"timer-", "装填变慢"},
      {"fire", "起火"},
      {"flood", "进水"},
      {"sight+", "视野提升"},
      {"stealth", "隐蔽"},
      {"luck", "幸运"},
      {"aim+", "精度提升"},
      {"heal", "维修中"},
      {"morale+", "士气提升"}}},
    {"货币",
     {{"gold", "金币"},
      {"silver", "银币"},
      {"gem", "钻石"},
      {"oil", "石油"},
      {"honour", "荣誉"},
      {"energy", "体力"},
      {"badge", "贡献"},
      {"chip", "芯片"},
      {"no art 1", "缺图"},
      {"no art 2", "缺图"},
      {"no art 3", "缺图"},
      {"no art 5", "缺图"}}},
    {"入口",
     {{"ship", "舰船"},
      {"dock", "船坞"},
      {"crew", "船员"},
      {"bag", "仓库"},
      {"shop", "商店"},
      {"task", "任务"},
      {"mail", "邮件"},
      {"friends", "好友"},
      {"guild", "军团"},
      {"rank", "排行"},
      {"event", "活动"},
      {"gift", "福利"},
      {"chat", "聊天"},
      {"setting", "设置"}}},
    {"标记",
     {{"lock", "未解锁"},
      {"notice", "公告"},
      {"help", "帮助"},
      {"city", "城市"},
      {"microphone", "语音"},
      {"sound", "播放"},
      {"tick", "完成"},
      {"cross", "关闭"},
      {"plus", "增加"},
      {"down", "展开"},
      {"back", "返回"},
      {"marker", "方位"},
      {"star", "星级"},
      {"nostar", "空星"}}},
    {"徽章",
     {{"emblem1", "曙海"},
      {"emblem2", "北辰"},
      {"emblem3", "赤帆"},
      {"emblem4", "翠湾"},
      {"emblem5", "霜原"},
      {"emblem6", "金沙"},
      {"smile", "微笑"},
      {"laugh", "大笑"},
      {"cool", "得意"},
      {"salute", "敬礼"},
      {"cry", "难过"},
      {"angry", "生气"},
      {"sleep", "犯困"}}},
};

// Cuts the page into one strip per group, then each strip into a heading and equal cells. Nothing
// depends on time, so the seconds go unnamed.
class IconSheet : public Sample {
  void Draw(Stage& stage, float) override {
    Canvas& canvas = stage.canvas;
    Rect page = canvas.Whole();
    // Painted while page is still the whole canvas; after the inset below, the ground would leave
    // the margins bare.
    canvas.Draw({.rect = page, .fill = {0x16304aff, 0x081420ff}});
    page = page.Inset(MARGIN, 14);
    for (const IconGroup& group : ICON_GROUPS) {
      // Top takes the strip off page itself, so the next group begins below this one.
      Rect row = page.Top(92, GAP);
      DrawPanel(canvas, row);
      // Cutting off the heading moves the row's left edge, and the dividing line and cell width
      // below are reckoned from what remains.
      canvas.Text(row.Left(74), group.title, HEADING.At(Align::Centre));
      canvas.Draw({.rect = {row.x - 4, row.y + 16, 1, row.h - 32}, .fill = LINE_STRONG});
      // Cells share the row evenly but grow no wider than 96, so short groups stay packed to the
      // left. For an empty group the division gives infinity, the limit of 96 wins and no cell is
      // drawn.
      const float width = std::min(96.f, row.w / group.icons.size());
      for (const auto& [icon, label] : group.icons) {
        const Rect cell = row.Left(width);
        // The square of 54 around a point 36 down ends at 63, just above the label at 66.
        const Rect place = Rect::Around({cell.Centre().x, cell.y + 36}, 54);
        DrawOne(canvas, place, group.title, icon);
        canvas.Text({cell.x, cell.y + 66, cell.w, 22}, label, CAPTION.At(Align::Centre));
      }
    }
  }

  // Taking the title as std::string makes the comparisons below go by text; two bare char pointers
  // would be compared by address.
  static void DrawOne(Canvas& canvas, const Rect& place, const std::string& group, const std::string& icon) {
    if (group == "道具")
      DrawSlot(canvas, place, icon, int(icon.size()) % 5);
    else if (group == "技能" || group == "入口")
      RoundButton(canvas, place.Centre(), place.w, icon);
    else
      canvas.Icon(Rect::Around(place.Centre(), 48), icon);
  }
};

}

std::unique_ptr<Sample> MakeIcons() { return std::make_unique<IconSheet>(); }

}
