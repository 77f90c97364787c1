// The chat window over the main screen.
#include <cmath>
#include "tools/gallery/parts.h"

namespace gallery {

namespace {

// Paints a chat panel over a dimmed lobby. Draw cuts the panel into strips, each cut taking its
// part from the space that remains, so the order of cuts decides where everything lies. What is
// left in the middle goes to the messages, and each one takes its height from the top and leaves
// the rest to the next. A message's kind sets the size of its bubble and how its text is
// understood.
enum class Kind { Text, Emoji, Voice, Invite };

struct Message {
  // `text` depends on the kind: words to show, the name of an icon, the length of a voice message,
  // or the details of an invitation.
  const char *player, *text;
  int country, level;
  // Empty for no tag. It must not be null, since its first character is read.
  const char* post;
  Kind kind;
  // Own messages are mirrored: face, name and bubble stand at the right.
  bool own;
};

const std::vector<Message> MESSAGES = {
    {"海风", "军团招人，每晚一起打海域争夺！", 1, 39, "元帅", Kind::Text, false},
    {"云鹰", "8\"", 3, 41, "", Kind::Voice, false},
    {"晨曦舰长", "算我一个，我带战列舰。", 1, 42, "", Kind::Text, true},
    {"白鹭", "salute", 4, 36, "首相", Kind::Emoji, false},
    {"疾风", "海域对战 · 还差 2 人", 5, 38, "", Kind::Invite, false},
};

class Chat : public Sample {
  void Draw(Stage& stage, float seconds) override {
    // The lobby must be drawn first: the veil dims it, and the panel covers its left side.
    mLobby->Draw(stage, seconds);
    Canvas& canvas = stage.canvas;
    const vec2 size = stage.canvas.Size();
    canvas.Draw({.rect = {0, 0, size.x, size.y}, .fill = {0x03080eb8, 0x03080e90}});

    Rect window{0, 0, 800, size.y};
    canvas.Draw({.rect = {window.w - 30, 0, 60, size.y}, .soft = 30, .fill = SHADOW});
    canvas.Draw({.rect = window, .fill = {0x10243af4, 0x0a1726f8}});
    canvas.Draw({.rect = {window.w - 1, 0, 1, size.y}, .fill = LINE_STRONG});
    DrawIconButton(canvas, {window.w - 1, size.y / 2 - 44, 34, 88}, "back");
    Channels(canvas, window.Left(176));
    canvas.Draw({.rect = {window.x, 0, 1, size.y}, .fill = LINE});
    window = window.Inset(MARGIN, 0);
    Rect head = window.Top(64);
    canvas.Text(head, "世界频道", HEADING);
    canvas.Text(head, "1 服 晨曦港 · 在线 2846", CAPTION.At(Align::Right));
    canvas.Draw({.rect = {window.x, window.y, window.w, 1}, .fill = LINE});
    // The input is cut from the bottom first, so the emojis come to lie above it.
    Input(canvas, window.Bottom(76));
    Emojis(canvas, window.Bottom(62));
    window.Top(14);
    // Bubble shortens `window` itself. The five messages take 464 pixels in all with their gaps,
    // and nothing here scrolls.
    for (const Message& message : MESSAGES) Bubble(canvas, window, message);
  }

  static void Channels(Canvas& canvas, Rect rect) {
    canvas.Draw({.rect = rect, .fill = 0x050c1678});
    Rect head = rect.Top(64);
    canvas.Text(head.Inset(MARGIN, 0), "聊天", TITLE);
    struct Channel {
      const char *icon, *name, *last;
      int unread;
    };
    static const Channel channels[] = {{"chat", "世界", "疾风：海域对战", 0}, {"emblem1", "国家", "国王：今晚集合", 3},
                                       {"guild", "军团", "云鹰：收到", 12},   {"friends", "好友", "白鹭：谢谢！", 1},
                                       {"attack", "组队", "暂无队伍", 0},     {"notice", "系统", "维护预告", 0}};
    for (const Channel& c : channels) {
      const Rect row = rect.Top(68).Inset(8, 4);
      // The first channel is the chosen one, found by its address. This works because the loop
      // takes references; a copy would never match.
      const bool chosen = &c == channels;
      if (chosen)
        canvas.Draw({.rect = row, .radius = RADIUS, .border = 1, .fill = {CYAN, CYAN_LOW}, .edge = 0xd0f6ffb0});
      canvas.Icon(Rect::Around({row.x + 26, row.Centre().y}, 32), c.icon);
      canvas.Text({row.x + 52, row.y + 8, 100, 24}, c.name, LABEL.In(chosen ? INK : TEXT));
      canvas.Text({row.x + 52, row.y + 32, 100, 18}, c.last, TextStyle{12, chosen ? 0x0b3344ffu : TEXT_FAINT});
      // A count of 0 means nothing unread and draws no dot.
      if (c.unread) DrawRedDot(canvas, {row.x + row.w - 20, row.y + 20}, c.unread);
    }
    Rect mute = rect.Bottom(60).Inset(MARGIN, 16);
    DrawCheckBox(canvas, mute.Left(24, 10).Inset(0, 2), false);
    canvas.Text(mute, "免打扰", BODY.In(TEXT_SOFT));
  }

  // Draws one message and moves `area` below it.
  static void Bubble(Canvas& canvas, Rect& area, const Message& m) {
    const float height = m.kind == Kind::Emoji ? 74 : m.kind == Kind::Invite ? 58 : 44;
    // The 24 is the name's line, 22 and a gap of 2, so exactly `height` is left for the bubble.
    Rect row = area.Top(24 + height, 16);
    // The face is cut off before the name and the bubble, which then share the width that remains.
    const Rect face = m.own ? row.Right(52, 14) : row.Left(52, 14);
    Avatar(canvas, {face.Centre().x, face.y + 26}, 52, m.own ? GOLD : LINE_STRONG, m.player);
    canvas.Text({face.x, face.y + 54, face.w, 16}, "Lv." + std::to_string(m.level),
                TextStyle{12, TEXT_SOFT, true}.At(Align::Centre));
    Rect name = row.Top(22, 2);
    if (m.own) {
      canvas.Text(name, m.player, BODY.In(GOLD).At(Align::Right));
    } else {
      DrawFlag(canvas, {name.x, name.y + 3, 24, 16}, m.country);
      name.Left(32);
      // Text gives back a width, so the tag starts 8 after the name however long that is.
      name.x += canvas.Text(name, m.player, BODY.In(ALLY)) + 8;
      if (*m.post) Tag(canvas, {name.x, name.y + 1}, m.post, {GOLD, GOLD_LOW}, 0x3a1c02ff);
    }
    // The 32 makes up for the inset of 16 at each side; the other kinds have fixed widths.
    const float width = m.kind == Kind::Text    ? TextWidth(m.text, LABEL) + 32
                        : m.kind == Kind::Voice ? 210
                        : m.kind == Kind::Emoji ? 90
                                                : 372;
    // For own messages the right edge is fixed and the width grows to the left.
    const Rect bubble{m.own ? row.x + row.w - width : row.x, row.y, width, height};
    const Paint fill = m.own ? Paint{0x2f9fc4ff, 0x1c6f96ff} : Paint{0x24435fff, 0x1a334bff};
    // The tail is a square turned by an eighth, centred on the bubble's edge. The bubble is drawn
    // over it, so only the outer half stands out.
    canvas.Draw({.rect = Rect::Around({m.own ? bubble.x + width : bubble.x, bubble.y + 20}, 12),
                 .radius = 2,
                 .turn = 0.125f,
                 .fill = m.own ? 0x2984a8ff : 0x20394fff});
    canvas.Draw({.rect = bubble, .radius = 12, .border = 1, .fill = fill, .edge = 0xffffff20});
    const Rect inside = bubble.Inset(16, 0);
    switch (m.kind) {
      case Kind::Text: canvas.Text(inside, m.text, TextStyle{17, TEXT}); break;
      case Kind::Emoji: canvas.Icon(Rect::Around(bubble.Centre(), 56), m.text); break;
      case Kind::Voice: Voice(canvas, inside, m.text); break;
      case Kind::Invite: Invite(canvas, inside, m.text); break;
    }
  }

  static void Voice(Canvas& canvas, const Rect& rect, const char* length) {
    canvas.Icon(Rect::Around({rect.x + 11, rect.Centre().y}, 22), "sound");
    for (int i = 0; i < 22; ++i) {   // the part already heard is bright
      // Two waves of different length give an uneven but repeatable pattern, between 6 and 24
      // high.
      const float height = 6 + 18 * std::abs(sinf(i * 1.7f) * cosf(i * 0.6f));
      canvas.Draw({.rect = Rect::Around({rect.x + 36 + i * 5.f, rect.Centre().y}, 3, height),
                   .radius = 1.5f,
                   .fill = i < 9 ? CYAN : Fade(TEXT_SOFT, 0.7f)});
    }
    canvas.Text(rect, length, BODY.In(TEXT_SOFT).At(Align::Right));
    // `rect` lies 16 inside the bubble, so 30 puts the dot 14 outside it.
    DrawRedDot(canvas, {rect.x + rect.w + 30, rect.Centre().y});
  }

  // Cuts the icon's 46 from the left, then the button from the right; `rect` is a copy, so the
  // bubble's own is untouched.
  static void Invite(Canvas& canvas, Rect rect, const char* text) {
    canvas.Icon(Rect::Around({rect.x + 17, rect.Centre().y}, 36), "attack");
    rect.Left(46);
    canvas.Text({rect.x, rect.y + 7, rect.w, 24}, "邀请你加入战斗", LABEL);
    canvas.Text({rect.x, rect.y + 31, rect.w, 20}, text, CAPTION);
    DrawButton(canvas, rect.Right(84).Inset(0, 11), "加入", ButtonKind::Secondary);
  }

  static void Emojis(Canvas& canvas, Rect rect) {
    canvas.Draw({.rect = rect.Inset(0, 3), .radius = 12, .border = 1, .fill = 0x050c1690, .edge = LINE});
    rect = rect.Inset(12, 9);
    for (const char* icon :
         {"smile", "laugh", "cool", "salute", "cry", "angry", "sleep", "heal", "fire", "luck", "star"})
      canvas.Icon(Rect::Around(rect.Left(rect.h, 7).Centre(), 34), icon);
  }

  static void Input(Canvas& canvas, Rect rect) {
    rect = rect.Inset(0, 15);
    DrawIconButton(canvas, rect.Left(46, GAP), "microphone");
    DrawButton(canvas, rect.Right(104, GAP), "发送", ButtonKind::Primary);
    // The second cut from the right, so it stands left of the send button. The field comes last
    // and fills what remains.
    DrawIconButton(canvas, rect.Right(46, GAP), "smile", true);
    DrawField(canvas, rect, "今晚八点，珊瑚海峡见", "说点什么……");
  }

  // Made once and owned here, then drawn again for each picture as the background.
  std::unique_ptr<Sample> mLobby = MakeLobby();
};

}

std::unique_ptr<Sample> MakeChat() { return std::make_unique<Chat>(); }

}
