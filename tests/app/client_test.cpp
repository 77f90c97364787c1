// The window's events, from SDL to the objects on screen, and a clean end when it is closed.
#include "app/client.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <cstring>
#include <filesystem>
#include <thread>

#include "core/text/server_time.h"
#include "engine/device/keyboard.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/layout.h"

namespace {

// The event starts out all zero, so a helper sets just the fields that matter and the rest read as
// zero.
SDL_Event EventOf(std::uint32_t type) {
  SDL_Event event{};
  event.type = type;
  return event;
}
// SDL copies the event into its queue, so the address of this parameter need not outlive the call.
void Push(SDL_Event event) { SDL_PushEvent(&event); }

void Mouse(std::uint32_t type, std::uint8_t button, int x, int y) {
  SDL_Event event = EventOf(type);
  event.button.button = button;
  event.button.x = x;
  event.button.y = y;
  Push(event);
}
// SDL gives a finger's place as a part of the window from 0 to 1, so 0.5, 0.5 is the same spot as
// the mouse at 640, 360 in a window of 1280x720.
void Finger(std::uint32_t type, float x, float y) {
  SDL_Event event = EventOf(type);
  event.tfinger.fingerId = 7;
  event.tfinger.x = x;
  event.tfinger.y = y;
  Push(event);
}
void Type(const char* text) {
  SDL_Event event = EventOf(SDL_TEXTINPUT);
  // SDL's event has room for 32 bytes, so the text must be shorter than that in UTF-8, with its
  // closing zero counted in.
  std::strcpy(event.text.text, text);
  Push(event);
}
// The symbol is what the player's layout makes of a key, the scancode is where the key lies; a
// test sets both to play a layout other than the English one.
void PushKey(std::uint32_t type, int key, SDL_Scancode place = SDL_SCANCODE_UNKNOWN, int modifiers = 0) {
  SDL_Event event = EventOf(type);
  event.key.keysym.sym = key;
  event.key.keysym.scancode = place;
  event.key.keysym.mod = std::uint16_t(modifiers);
  Push(event);
}
void Key(int key) {
  PushKey(SDL_KEYDOWN, key);
  PushKey(SDL_KEYUP, key);
}
// The letters that a Russian layout has on the keys V and W.
constexpr int kCyrillicM = 0x43c, kCyrillicTse = 0x446;
// Ctrl+V as a Russian keyboard sends it: the symbol is a Cyrillic letter and only the scancode
// says V. The letter also comes as text, which the field has to drop, since the test expects
// "pasted" and nothing else.
void PasteInRussian() {
  SDL_SetClipboardText("pasted");
  PushKey(SDL_KEYDOWN, SDLK_LCTRL, SDL_SCANCODE_LCTRL, KMOD_LCTRL);
  PushKey(SDL_KEYDOWN, kCyrillicM, SDL_SCANCODE_V, KMOD_LCTRL);
  Type("м");
  PushKey(SDL_KEYUP, kCyrillicM, SDL_SCANCODE_V, KMOD_LCTRL);
  PushKey(SDL_KEYUP, SDLK_LCTRL, SDL_SCANCODE_LCTRL);
}
// The event tells the size in units of the desktop, which may be larger than pixels.
void Resize(int width, int height) {
  SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), width, height);
  SDL_Event event = EventOf(SDL_WINDOWEVENT);
  event.window.event = SDL_WINDOWEVENT_SIZE_CHANGED;
  // A false size on purpose: only a client that asks the window itself for 1500x600 arrives at the
  // width the test expects.
  event.window.data1 = event.window.data2 = 300;
  Push(event);
}

// A field in the middle of the screen, and a player who does one thing a second.
struct Player : Component {
  // Static, so that the test can read the results after the client's block has ended, without a
  // hold on the component.
  static inline int clicks, step;
  static inline float width;
  static inline std::string typed, pasted, title;
  static inline bool isHeld, isLetGo;
  double next = 1;
  Weak<InputField> field, below;

  // The collider of 200x50 is the area that takes the clicks, and the same size comes back in the
  // rectangles told to SDL.
  InputField& NewField(float y) {
    SceneObject& place = Object().NewChild("Field");
    place.position.y = y;
    place.Add<Panel>();
    place.Add<Label>();
    place.Add<BoxCollider>().size = {200, 50, 0};
    return place.Add<InputField>();
  }
  void Awake() override {
    // Statics would keep their values from an earlier run, and a step above 10 would leave the
    // player idle, so that nothing closes the window.
    clicks = step = 0;
    Object().Add<UICamera>().depth = 100;
    field = &NewField(0);
    below = &NewField(-200);
    EventListener::Get(field->Object()).onClick += {this, &Player::OnClick};
  }
  void OnClick(SceneObject&) { ++clicks; }
  // Were Alt+Enter taken for a plain Enter, this would turn "pasted" into "pasted and sent" and
  // the comparison at the end would fail.
  void OnSubmit() { pasted += " and sent"; }
  // Takes at most one step in each second of the game's clock. Events pushed in one step are
  // handled in the frames after it, so what they did is read at the start of the next step, before
  // anything new is pushed.
  void Update() override {
    if (gClock.seconds < next) return;
    next = gClock.seconds + 1;
    switch (step++) {
      case 0:
        // Steps 0 to 2 press the field with the left button, the right button and a finger; two
        // clicks are expected of these three.
        Mouse(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT, 640, 360);
        return Mouse(SDL_MOUSEBUTTONUP, SDL_BUTTON_LEFT, 640, 360);
      case 1:
        Mouse(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_RIGHT, 640, 360);
        return Mouse(SDL_MOUSEBUTTONUP, SDL_BUTTON_RIGHT, 640, 360);
      case 2: Finger(SDL_FINGERDOWN, 0.5f, 0.5f); return Finger(SDL_FINGERUP, 0.5f, 0.5f);
      // One letter l too many, which the backspace takes away again: "Shelll" becomes "Shell".
      case 3: Type("炮弹 Shelll"); return Key(SDLK_BACKSPACE);
      case 4:
        typed = field->Value();
        // Emptied after it was read, so that the next value holds only what was pasted.
        field->Set("");
        return PasteInRussian();
      case 5:
        pasted = field->Value();
        field->onSubmit += {this, &Player::OnSubmit};
        PushKey(SDL_KEYDOWN, SDLK_RETURN, SDL_SCANCODE_RETURN, KMOD_LALT);
        return PushKey(SDL_KEYUP, SDLK_RETURN, SDL_SCANCODE_RETURN, KMOD_LALT);
      // Choosing the second field makes the client tell SDL a second rectangle.
      case 6: return below->SetSelected(true);
      case 7:
        below->SetSelected(false);
        // Held keys are kept under their plain names: 1 on the number pad counts as '1', and the
        // Cyrillic letter at the place of W as 'w'.
        PushKey(SDL_KEYDOWN, SDLK_KP_1, SDL_SCANCODE_KP_1, KMOD_NUM);
        return PushKey(SDL_KEYDOWN, kCyrillicTse, SDL_SCANCODE_W);
      case 8:
        isHeld = gHeldKeys == std::set<int>{'1', 'w'};
        PushKey(SDL_KEYUP, SDLK_KP_1, SDL_SCANCODE_KP_1);
        // Let go under another symbol, as when the layout changes while the key is down. The
        // scancode is the same, so 'w' must not stay held.
        return PushKey(SDL_KEYUP, 'w' + 1, SDL_SCANCODE_W);
      case 9: isLetGo = gHeldKeys.empty(); return Resize(1500, 600);
      case 10:
        width = InterfaceSize().width;
        title = SDL_GetWindowTitle(SDL_GL_GetCurrentWindow());
        return Push(EventOf(SDL_QUIT));
    }
  }
};

List<SDL_Rect> gFieldsTold;

// One frame that takes a second, as on a machine that is busy.
struct SlowFrame : Component {
  static inline double played, passed;
  double before = 0;

  void Update() override {
    // Zero means "not yet" for both numbers: played ends the work, before tells the first frame
    // from the second. Should the clock still read 0 in the first frame, the next one begins anew.
    if (played) return;
    if (before) {
      played = gClock.seconds - before;
      // The server's time was set to 1000 just before the sleep, so what is above that is the time
      // that really passed.
      passed = ServerSeconds() - 1000;
      return Push(EventOf(SDL_QUIT));
    }
    before = gClock.seconds;
    SetServerTime(1000);
    std::this_thread::sleep_for(std::chrono::seconds(1));
  }
};

}

// In place of SDL's own: where an input method shows what can be chosen.
extern "C" void SDL_SetTextInputRect(const SDL_Rect* field) { gFieldsTold.push_back(*field); }

TEST(Window, TheServersTimeGoesOnThroughASlowFrame) {
  SlowFrame::played = 0;
  {
    Client client({.data = testing::TempDir() + "slow_frame_test", .headless = true});
    Scene().NewObject("Slow").Add<SlowFrame>();
    EXPECT_EQ(client.Run(), 0);
  }
  // The server's time outlives the client; without this, later tests would go on from 1000.
  ForgetServerTime();
  // A real second went by, yet the game's clock may move by less than 0.4 in a single frame, while
  // the server's time has to count all of it.
  EXPECT_LT(SlowFrame::played, 0.4) << "the game goes on where it was";
  EXPECT_GE(SlowFrame::passed, 0.99);
}

TEST(Window, TellsTheScreenOfMouseFingersTextAndSize) {
  const std::string data = testing::TempDir() + "window_test";
  // Preferences left by an earlier run would steer this one, and would let the last check pass
  // though nothing was written.
  std::filesystem::remove_all(data);
  {
    Client client({.data = data, .language = Language_English, .headless = true, .fastClock = true});
    Scene().NewObject("Player").Add<Player>();
    EXPECT_EQ(client.Run(), 0);
  }
  EXPECT_EQ(Player::clicks, 2);
  EXPECT_EQ(Player::typed, "炮弹 Shell");
  ASSERT_EQ(gFieldsTold.size(), 2u);
  for (const int i : {0, 1}) {
    // Around the middle of 1280x720: 640 - 100 = 540 and 360 - 25 = 335. The second field is 200
    // lower, at 535, as y grows upwards in the scene but downwards on the screen.
    const SDL_Rect field{540, i ? 535 : 335, 200, 50};
    EXPECT_TRUE(SDL_RectEquals(&gFieldsTold[i], &field)) << i;
  }
  EXPECT_EQ(Player::pasted, "pasted") << "nor is Alt+Enter meant for the game";
  EXPECT_TRUE(Player::isHeld && Player::isLetGo) << "W, whatever it is called";
  // The interface stays 720 high and its width follows the window: 1500 * 720 / 600 = 1800.
  EXPECT_EQ(Player::width, 1800);
  EXPECT_EQ(Player::title, "Song of the Dawn Sea");
  EXPECT_TRUE(std::filesystem::exists(data + "/preferences.json"));
}
