// What captains and fleets show: ranks, leagues and medals; frames, plates and bubbles; flags. All in motion.
#include "art/honours.h"

#include "tools/gallery/parts.h"

namespace gallery {

namespace {

// Lays out numbered art on three pages, each a stack of grids where the remainder of the index
// gives the column and integer division the row. Names for the art are put together from a prefix
// and a number counted from 1, while the loops count from 0. Ground fills the whole canvas and so
// must come first on every page. The pages keep no state; the seconds go on to the drawing calls
// that take them.
const TextStyle kSmall = CAPTION.At(Align::Centre);

void Ground(Canvas& canvas) { canvas.Draw({.rect = canvas.Whole(), .fill = {0x24577eff, 0x0c2440ff}}); }

// The number is not padded: 7 gives "league_7". Art with two-digit numbers needs its zero in the
// prefix, as Rank does.
std::string Numbered(const char* start, int number) { return start + std::to_string(number); }
// Pads the title to two digits and adds the grade: title 3, grade 2 gives "rank_03_2", and title
// 12, grade 1 gives "rank_12_1".
std::string Rank(int title, int grade) {
  return Numbered(title < 10 ? "rank_0" : "rank_", title) + '_' + std::to_string(grade);
}

class Honours : public Sample {
 public:
  void Draw(Stage& stage, float seconds) override {
    Canvas& canvas = stage.canvas;
    Ground(canvas);
    static const char* const titles[] = {"列兵",   "水兵", "一等水兵", "上等水兵", "下士", "中士",    "上士",
                                         "军士长", "准尉", "少尉",     "中尉",     "上尉", "少校",    "中校",
                                         "上校",   "准将", "少将",     "中将",     "上将", "海军元帅"};
    for (int i = 0; i < 20; ++i) {
      // The order of evaluation matters: i / 10 is an integer division before 126.f makes it a
      // float. Cell 13 comes to x 392, y 136; dividing as floats would make the rows slope.
      const Rect cell{20 + i % 10 * 124.f, 10 + i / 10 * 126.f, 124, 126};
      DrawHonour(canvas, Rect::Around({cell.Centre().x, cell.y + 52}, 100), Rank(i + 1, i % 3 + 1), seconds);
      canvas.Text({cell.x, cell.y + 103, cell.w, 18}, titles[i], kSmall);
    }
    // Every title in all three grades at small size: three icons in a row share a title, from
    // "rank_01_1" up to "rank_20_3" at i = 59.
    for (int i = 0; i < 60; ++i)
      canvas.Icon({24 + i % 30 * 41.3f, 268 + i / 30 * 40.f, 32, 32}, Rank(i / 3 + 1, i % 3 + 1));
    static const char* const leagues[] = {"铜铃", "铁锚", "银舵", "金帆", "白金罗盘", "钻石六分仪", "不灭灯塔", "海神"};
    // Two kinds share the row: the first eight are leagues, the other four seasons 1 to 4, as i -
    // 7 starts again from 1. The test on i also keeps the league names, of which there are eight,
    // from being read past their end.
    for (int i = 0; i < 12; ++i) {
      const Rect cell{20 + i * 103.3f, 354, 103, 126};
      DrawHonour(canvas, Rect::Around({cell.Centre().x, cell.y + 50}, i < 8 ? 98 : 84),
                 i < 8 ? Numbered("league_", i + 1) : Numbered("season_", i - 7), seconds);
      canvas.Text({cell.x, cell.y + 101, cell.w, 18}, i < 8 ? leagues[i] : Numbered("赛季 ", i - 7), kSmall);
    }
    // Six medals to a group, with the groups numbered 101, 202 up to 505. A row holds fifteen, so
    // groups run over the line: i = 14 is "medal_303_3" and the next row opens with "medal_303_4".
    for (int i = 0; i < 30; ++i)
      DrawHonour(canvas, {22 + i % 15 * 82.6f, 488 + i / 15 * 84.f, 80, 80},
                 Numbered("medal_", (i / 6 + 1) * 101) + '_' + std::to_string(i % 6 + 1), seconds);
    // Each branch takes off its own start so that its numbers begin at 1: 12 found, 4 place, 3
    // honour and 7 title make up the 26. Changing one count shifts the limits and offsets of the
    // branches after it.
    for (int i = 0; i < 26; ++i) {
      const std::string name = i < 12   ? Numbered("found_", i + 1)
                               : i < 16 ? Numbered("place_", i - 11)
                               : i < 19 ? Numbered("honour_", i - 15)
                                        : Numbered("title_", i - 18);
      canvas.Icon({22 + i * 47.7f, 664, 44, 44}, name);
    }
  }
};

class Frames : public Sample {
 public:
  void Draw(Stage& stage, float seconds) override {
    Canvas& canvas = stage.canvas;
    Ground(canvas);
    static const char* const frames[] = {"缆绳",     "铆钉", "柚木", "黄铜舷窗", "海图", "铁锚勋环", "银翼", "王冠",
                                         "舰队之心", "灯笼", "雪花", "烟火",     "珊瑚", "海怪",     "海蛇", "海神"};
    // One index ties together portrait, frame, name plate and label, so the names must stay in the
    // order of the frame numbers.
    for (int i = 0; i < 16; ++i) {
      const vec2 centre(97 + i % 8 * 155.f, 84 + i / 8 * 164.f);
      const Rect portrait = Rect::Around(centre, 76);
      DrawAvatar(canvas, portrait, 0, std::string("face ") + frames[i]);
      // Uses the very same square as the portrait and comes after it, so the frame lies on top.
      DrawFrame(canvas, portrait, i + 1, seconds);
      const Rect plate = Rect::Around({centre.x, 372 + i / 8 * 50.f}, 150, 46);
      DrawNamePlate(canvas, plate, i + 1, seconds);
      // The text starts 42 into the plate, and its 90 leave 18 free at the right end. Plate 5
      // alone gets dark ink in place of the usual text colour.
      canvas.Text({plate.x + 42, plate.y, 90, plate.h}, frames[i], LABEL.In(i == 4 ? 0x4a2a14ff : TEXT));
    }
    static const char* const titles[] = {"初出茅庐", "乘风破浪", "百战舰长", "天空守望", "天梯大师", "七海之主"};
    for (int i = 0; i < 6; ++i) {
      const Rect plate = Rect::Around({122 + i * 207.f, 484}, 196, 60);
      DrawTitlePlate(canvas, plate, i + 1, seconds);
      canvas.Text(plate, titles[i], LABEL.At(Align::Centre));
    }
    static const char* const lines[] = {"全速前进！",   "收到，正在返航。", "谁去打海怪？",       "今晚八点集合！",
                                        "海神祭快乐！", "外面好冷啊……",     "小心，水下有东西。", "向舰队长敬礼！"};
    for (int i = 0; i < 8; ++i) {
      const Rect bubble{24 + i % 4 * 310.f, 526 + i / 4 * 92.f, 290, 80};
      // The bubble has to be drawn before its words, both to lie under them and because it returns
      // the ink they are written in. The last argument is true for the two right-hand columns.
      const Colour ink = DrawBubble(canvas, bubble, i + 1, i % 4 > 1);
      canvas.Text({bubble.x + 26, bubble.y + 8, bubble.w, 52}, lines[i], LABEL.In(ink));
    }
  }
};

class Flags : public Sample {
 public:
  void Draw(Stage& stage, float seconds) override {
    Canvas& canvas = stage.canvas;
    Ground(canvas);
    static const char* const nations[] = {"曙海王国", "北辰联邦", "赤帆共和国", "翠湾同盟", "霜原公国", "金沙帝国"};
    for (int i = 0; i < 6; ++i) {
      const Rect flag{34 + i * 206.f, 20, 180, 120};
      // Adding i runs each flag a second ahead of the one before, so they don't all move alike.
      DrawBanner(canvas, flag, Numbered("nation_", i + 1), seconds + i);
      canvas.Text({flag.x, 148, flag.w, 22}, nations[i], LABEL.At(Align::Centre));
      // The same nation by number instead of by name; both count from 1 and must stay in step.
      DrawFlag(canvas, {flag.x, 152, 24, 16}, i + 1);
    }
    for (int i = 0; i < 30; ++i)
      canvas.Icon({24 + i % 10 * 124.f, 184 + i / 10 * 114.f, 108, 108}, Numbered("arms:舰队", i + 1));
    for (int i = 0; i < 10; ++i)
      DrawBanner(canvas, {24 + i * 124.f, 540, 112, 75}, Numbered("banner:舰队", i + 1), seconds + i * 0.7);
    // Starts at 31, where the larger coats of arms above ended, so the page shows numbers 1 to 90
    // without repeating one.
    for (int i = 0; i < 60; ++i)
      canvas.Icon({24 + i % 30 * 41.3f, 634 + i / 30 * 40.f, 32, 32}, Numbered("arms:舰队", i + 31));
  }
};

}

std::unique_ptr<Sample> MakeHonours() { return std::make_unique<Honours>(); }
std::unique_ptr<Sample> MakeFrames() { return std::make_unique<Frames>(); }
std::unique_ptr<Sample> MakeFlags() { return std::make_unique<Flags>(); }

}
