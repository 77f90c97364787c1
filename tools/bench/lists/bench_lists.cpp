// Times long lists while they scroll: what a frame takes from the movement to the finished picture, and the least of it
// that a list without movement costs. 25 ms leave room for 40 frames a second on a computer without a graphics card.
#include <algorithm>
#include <chrono>
#include <cstdio>

#include "core/random.h"
#include "data/global/matches/battle_reports.h"
#include "data/tables/meta_data.h"
#include "engine/assets/screen_check.h"
#include "engine/assets/templates.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/view/screen.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/scroll_view.h"
#include "messages/PROTO_MATCH.h"
#include "reports/BattleReportUILogic.h"
#include "ui/framework/screen.h"
#include "ui/lists/GUITable.h"

// Shows three long lists in turn on a headless screen: a grid of equal cells, a table whose rows
// differ in height, and the game's own battle report. Measure and MeasureReport build a screen
// from its template, time ShowUI and pass the root to Scroll. Scroll moves the list through whole
// frames and says whether the median stayed below kLimit. The program's exit code is 1 if one of
// the lists was too slow. The templates must be added before the screens that use them are shown.
constexpr double kLimit = 25;   // milliseconds

// The names here are the ones by which Depot and Talk find their parts, such as Goods, Icon or
// Lines. Renaming one means changing both places.
constexpr auto kTemplates = R"(
@ Depot new page
  Title          title text=10,000
  View           scroll size=1200,560
    Goods        grid cols=3 cell=390,120
      Template   card row size=380,110
        Icon     texture size=90,90
        Name     strong size=120,24
        Count    label size=70,24
        Buy      button=primary size=70,44 text=+1
@ Chat new page
  Title          title text=500
  View           scroll size=900,560
    Lines        col
      Mine       card size=880,60
        Text     label size=850,20
      Theirs     card=goodscard/3 size=880,60
        Text     label size=850,20
)";

struct Depot : Screen {
  struct Item : GUIGridCell {
    Child<Texture> mIcon{this, "Icon"};
    Child<Label> mName{this, "Name"}, mCount{this, "Count"};
    Click mBuy{this, "Buy", &Item::OnBuy};
    void OnBuy() {}
  };
  void ReloadDatas() override { mGoods.Fill(10000); }
  // All that a cell shows follows from its row: row 141 gets icon 21, the name Shell 141 and the
  // count 42. The icons repeat after forty rows, so scrolling soon meets no new pictures.
  void Show(Item& item, int row) {
    item.mIcon->path = Format("Gui/Icons/Items/{0}", row % 40);
    item.mName->text = Format("Shell {0}", row);
    item.mCount->text = Format("[ffcf5c]{0}[-] / 99", row % 99);
  }
  GUIGrid<Item> mGoods{this, "Goods", &Depot::Show};
};

struct Talk : Screen {
  struct Line : GUIGridCell {
    Child<Widget> mBubble{this, "."};
    Child<Label> mText{this, "Text"};
  };
  void ReloadDatas() override {
    for (int i = 0; i < 500; ++i) {
      std::string text = Format("{0}:", i);
      for (int words = RandomRange(1, 60); words > 0; --words) text += " broadside";
      mTexts.push_back(text);
    }
    // The texts must be complete before this, because Show reads mTexts by row.
    mLines.Fill(mTexts.size());
  }
  // The result is a place in the list of templates given to mLines: even rows use Mine, odd rows
  // Theirs.
  int KindOf(int row) { return row % 2; }
  void Show(Line& line, int row) {
    line.mText->text = mTexts[row];
    line.mText->overflow = Label::Overflow::ResizeHeight;
    // The height can be read only after the text and its overflow are set, since it depends on
    // both. A text 60 high gives a bubble of 84.
    line.mBubble->height = line.mText->PrintedSize().y + 24;
  }
  List<std::string> mTexts;
  GUITable<Line> mLines{this, "Lines", {"Mine", "Theirs"}, &Talk::KindOf, &Talk::Show};
};

static double Milliseconds(auto&& step) {
  const auto start = std::chrono::steady_clock::now();
  step();
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

static bool Scroll(view::Screen& screen, const SceneObject& root, const char* what, double filled) {
  // Takes the first scroll view below the root, so the root must contain one, and the wanted one
  // must come first.
  ScrollView& view = *root.GetBelow<ScrollView>()[0];
  const auto frame = [&](float by) {
    gClock.Advance(1 / 30.f);
    // A still frame leaves the view untouched, as even a move by nothing might cause work.
    if (by != 0) view.MoveRelative({0, by, 0});
    Scene().Frame();
    view::Canvas canvas = screen.MakeCanvas();
    DrawInterface(canvas);
    screen.Show({.canvas = &canvas});
  };
  for (int i = 0; i < 30; ++i) frame(40);   // pictures and letters are made once
  std::vector<double> moving, still;
  // Moving and still frames alternate, so both lists meet the same state of the machine and of the
  // scroll view. After the warm-up of 1200 units the list moves another 2760.
  for (int i = 0; i < 120; ++i) {
    moving.push_back(Milliseconds([&] { frame(23); }));
    still.push_back(Milliseconds([&] { frame(0); }));
  }
  std::sort(moving.begin(), moving.end());
  std::sort(still.begin(), still.end());
  std::printf("%s: filled in %.0f ms; scrolling median %.2f ms, worst %.2f; still %.2f; %zu objects\n", what, filled,
              moving[60], moving.back(), still[60], root.GetBelow<Widget>(true).size());
  // The median decides, not the worst frame, so a single disturbance by another program does not
  // fail the run.
  return moving[60] < kLimit;
}

template <class T>
static bool Measure(view::Screen& screen, const char* name, const char* what) {
  const Weak<SceneObject> root = ShowTemplate(Format("Gui/DepotPrefab/{0}", name));
  T list;
  list.Init(nullptr, root);
  // Only ShowUI is timed; making the template and binding its parts in Init come before.
  const double filled = Milliseconds([&] { list.ShowUI(nullptr); });
  return Scroll(screen, *root, what, filled);
}

// A battle that two hundred fought: each has a line in its report.
static bool MeasureReport(view::Screen& screen) {
  using namespace PROTO_MATCH;
  TSM_ROOM_BATTLE_REPORT report{.WinCamp = 1};
  // The camps alternate, a hundred players each. Captain 10, for example, is in camp 1 with 3 in
  // field 3 and 7310 in field 4.
  for (std::uint32_t i = 0; i < 200; ++i)
    report.Players.push_back(TReportPlayer{.Camp = 1 + i % 2,
                                           .RoleID = Format("{0}", i),
                                           .RoleName = Format("Captain {0}", i),
                                           .Warship = TFightWarship{.StdWarShipID = 11012},
                                           .Fields = {TReportField{3, int(i % 7)}, TReportField{4, int(i) * 731}},
                                           .VivudezInfo = TVivudezInfo{},
                                           .random_task = TRandomTaskReport{}});
  // The screen gets no report as an argument; the report and its flag have to be in the shared
  // data before ShowUI.
  Datas<BattleReports>().MBattleReport = report;
  Datas<BattleReports>().MReceiveReportFinish = true;
  const Weak<SceneObject> root = ShowTemplate("Gui/DepotPrefab/BattleReportFrame");
  BattleReportUILogic list;
  list.Init(nullptr, root);
  const double filled = Milliseconds([&] { list.ShowUI(nullptr); });
  // Opens the page with the lines before scrolling. Its cost is not in the filling time, which has
  // been taken already.
  GetUIGameObject(*root, "ZCTongjiButton")->Get<Toggle>()->Set(true);
  // Passes the page and not the whole frame, because Scroll takes the first scroll view that it
  // finds.
  return Scroll(screen, *GetUIGameObject(*root, "ZCTongJi"), "200 lines of a report", filled);
}

int main() {
  AddTemplates(kTemplates, "bench_lists");
  view::Screen screen({.title = "bench", .headless = true});
  if (!screen.CanDraw()) {
    // A machine without OpenGL counts as a success, with nothing measured.
    std::puts("no OpenGL here");
    return 0;
  }
  SetScreenSize(screen.Pixels().x, screen.Pixels().y);
  // The results are kept in variables, so that a slow list does not stop the later ones from being
  // measured.
  const bool depot = Measure<Depot>(screen, "Depot", "10,000 goods in three columns");
  const bool chat = Measure<Talk>(screen, "Chat", "500 lines of a chat");
  OpenMetaData();
  const bool report = MeasureReport(screen);
  ResetScene();
  if (!depot || !chat || !report) std::printf("slower than %.0f ms a frame\n", kLimit);
  return !depot || !chat || !report;
}
