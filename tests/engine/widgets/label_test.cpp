// Texts with marks, and how they fit their labels.
#include "engine/view/theme.h"
#include "engine/widgets/markup.h"
#include "engine/widgets/skin.h"
#include "tests/fixtures/stage.h"

// Follows marked text from parsing to the letters on the canvas. The first test calls ReadMarkup
// and StripMarkup directly. The others put a Label under the fixture's camera, set its text and
// mode, and read back a printed size, a fitted box, a link or the shapes that DrawInterface
// leaves. PrintedSize is asked straight after each change of text with no refresh between, so it
// has to answer for the present text.
TEST(Markup, KnownMarksBecomeStyles) {
  const view::TextStyle plain{.size = 20, .colour = 0xffffffff};
  const MarkedText read = ReadMarkup("a[ff0000]b[00ff0080]c[-]d[-][b]e[/b][x][12][url=shop]f[/url]", plain);
  std::string seen;
  for (const view::TextRun& run : read.runs) seen += Format("{0}:{1:X8} ", run.text, run.style.colour);
  // Colours print as RRGGBBAA. Each [-] goes back one colour: after c the red returns, after d the
  // plain white. Unknown marks such as [x] stay in the text as letters.
  EXPECT_EQ(seen, "a:FFFFFFFF b:FF6452FF c:00FF0080 d:FF6452FF e:FFFFFFFF [x][12]:FFFFFFFF f:FFFFFFFF ");
  EXPECT_TRUE(read.runs[4].style.bold);
  EXPECT_EQ(read.links.back(), "shop");
  // The 7 goes together with its [s] marks, while the 2 inside [sup] stays. A bracket that never
  // closes is plain text.
  EXPECT_EQ(StripMarkup("[ff0000]3[-]/5 [sup]2[/sup] [s]7[/s][open"), "3/5 2 [open");
  EXPECT_EQ(StripMarkup("[ff0000]" + AsWritten("[b][x[-]") + "[-]!"), "[b][x[-]!");
}

TEST_F(InterfaceTest, LongTextsShrinkButStayLegible) {
  Label& label = Put<Label>(camera, "label", {0, 0}, {200, 30});
  label.fontSize = 20;
  label.text = "Depot";
  const glm::vec2 plain = label.PrintedSize();
  label.text = "[ff0000]De[-]pot";
  EXPECT_EQ(label.PrintedSize(), plain);
  label.text = "Ammunition for the whole fleet";
  EXPECT_LE(label.PrintedSize().x, 200);
  // Two lines at 1.3 times a letter size of 11, plus 2, make 30.6, about the label's height of 30;
  // so the 20 that was asked for has to shrink.
  EXPECT_LT(label.PrintedSize().y, 2 * 11 * 1.3f + 2);
  label.text = std::string(300, 'w');
  EXPECT_LE(label.PrintedSize().x, 200);
  EXPECT_GE(label.PrintedSize().y, 11);
  label.text = "one\n";
  label.height = 60;
  EXPECT_GT(label.PrintedSize().y, 40) << "the last line is empty";
}

TEST_F(InterfaceTest, LabelsFollowTheirTextWhenToldTo) {
  Label& label = Put<Label>(camera, "label", {0, 0}, {100, 20});
  label.text = "One word after another, line by line";
  label.overflow = Label::Overflow::ResizeHeight;
  label.Fit();
  EXPECT_EQ(label.width, 100);
  EXPECT_GE(label.height, 3 * 15);
  label.overflow = Label::Overflow::ResizeFreely;
  label.Fit();
  EXPECT_GT(label.width, 200);
  EXPECT_LT(label.height, 30);
  const float wide = label.width;
  // Fit isn't called again, so the bounds must come from the new text and not from the width
  // fitted to the old one.
  label.text = "One";
  EXPECT_LT(BoundsOf(label.Object(), camera).Size().x, wide / 4);
}

TEST_F(InterfaceTest, ALabelThatGrowsLosesNoWordBeyondItsLastLine) {
  Label& label = Put<Label>(camera, "label", {0, 0}, {100, 20});
  label.overflow = Label::Overflow::ResizeHeight;
  label.maxLineCount = 2;
  label.text = "Lottery Coupon: Half Price";
  EXPECT_LT(label.PrintedSize().y, 2 * 15 * 1.3f) << "its letters shrink";
}

TEST_F(InterfaceTest, JustifiedLinesReachBothSides) {
  Label& label = Put<Label>(camera, "label", {0, 0}, {150, 100});
  label.alignment = Label::Align::Justified;
  // The second text has no spaces, so its lines can be stretched only between the letters.
  for (const char* text : {"one two three four five six seven eight nine", "海战海战海战海战海战海战海战海战"}) {
    label.text = text;
    view::Canvas canvas;
    DrawInterface(canvas);
    float left = 1e9f, right = 0;
    for (const view::Shape& letter : canvas.Shapes())
      if (letter.rect.y < canvas.Shapes()[0].rect.y + 12)   // of the first line
      {
        left = std::min(left, letter.rect.x);
        right = std::max(right, letter.rect.x + letter.rect.w);
      }
    EXPECT_NEAR(left, 640 - 75, 3) << text;
    EXPECT_NEAR(right, 640 + 75, 3) << text;
  }
}

TEST_F(InterfaceTest, ALinkIsFoundUnderAPoint) {
  Label& label = Put<Label>(camera, "label", {100, 50}, {400, 40});
  label.pivot = Pivot::Left;
  label.text = "Join [url=fleet:7][u]our fleet[/u][/url]";
  const float join = view::TextWidth("Join ", {.size = 15});
  EXPECT_EQ(label.UrlAt({100 + join + 10, 50, 0}), "fleet:7");
  EXPECT_EQ(label.UrlAt({100 + join - 10, 50, 0}), "");
  // The label is 40 high about y = 50 and so ends at 70; 80 lies above it.
  EXPECT_EQ(label.UrlAt({100 + join + 10, 80, 0}), "");
}

TEST_F(InterfaceTest, ACaptionTakesTheInkOfItsButton) {
  Sprite& gold = PutButton(camera, "gold");
  Label& caption = Put<Label>(gold.Object(), "Label");
  const auto ink = [&] {
    view::Canvas canvas;
    DrawInterface(canvas);
    // The caption is drawn after its button's face, so the last shape is one of its letters.
    return canvas.Shapes().back().fill.from;
  };
  caption.text = "Buy";
  EXPECT_EQ(ink(), Packed(CaptionColour("gold", Button::State::Normal)));
  caption.color = {1, 0, 1, 1};
  EXPECT_EQ(ink(), 0xff00ffffu);
  caption.color = {1, 0, 0, 1};
  EXPECT_EQ(ink(), view::theme::BAD) << "plain red can't be read on a dark panel";
}
