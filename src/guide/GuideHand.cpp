// Draws the frame and lets it glide.
#include "guide/GuideHand.h"

#include <algorithm>
#include <cmath>

#include "core/scenes/front_layers.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/view/canvas.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/label.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/picture.h"
#include "engine/world/camera.h"
#include "guide/TouchFocus.h"

// Turns the one aim that counts into a rectangle in interface units and lets the frame of light
// and the darkness glide towards it. Update asks GuideFinger::Shown for the aim and Wanted for the
// rectangle, eases the Spotlight's values, and Place then sets the hand by the eased window, so
// that hand and frame move together. A swipe has no rectangle: it moves the hand alone.
constexpr float kHandSize = 76, kRoom = 8, kCorner = 14;   // units
constexpr float kGlide = 12;                               // how eagerly it follows, a second
constexpr double kPulse = 1.1, kStroke = 1.6;              // seconds

// A ring would cut the corners of anything else: charts, cards, icons.
static bool IsRound(const SceneObject& target) {
  const float size = BoundsOnScreen(target).Size().x;
  const auto isRound = [size](const Weak<Sprite>& part) {
    // The kind is what stands before the slash; without a slash it is the whole name. The part
    // must also be wider than 0.8 of the target: on a card 100 wide, a round badge of 30 doesn't
    // make it round.
    const std::string kind = part->spriteName.substr(0, part->spriteName.find('/'));
    const bool isKey = kind == "round" || kind == "disc" || kind == "rudder" || kind == "firekey" || kind == "skillkey";
    return isKey && BoundsOnScreen(part->Object()).Size().x > 0.8f * size;
  };
  return std::ranges::any_of(target.GetBelow<Sprite>(), isRound);
}

// Darkens all but a window, and draws a frame round that.
class Spotlight : public Widget {
 public:
  Bounds window;
  bool isRound = false;
  float dark = 0, frame = 0;   // 0 to 1
  void Draw(view::Canvas& canvas, const view::Rect& place) override {
    using namespace view;
    if (dark <= 0 && frame <= 0) return;
    // The window counts upwards from the middle of the screen and the canvas downwards, hence the
    // minus.
    const vec2 middle = place.Centre() + vec2(window.Centre().x, -window.Centre().y), size = window.Size();
    constexpr float kFar = 3000;
    const Rect hole = Rect::Around(middle, size.x, size.y);
    const float corner = isRound ? size.x / 2 : kCorner;
    // The dark is one ring, 3000 thick. Its outer rectangle lies 3000 beyond the window on each
    // side, so its inner edge falls on the window and keeps the corner's radius.
    if (dark > 0)
      canvas.Draw({.rect = Rect::Around(middle, size.x + 2 * kFar, size.y + 2 * kFar),
                   .radius = corner + kFar,
                   .ring = kFar,
                   .fill = Fade(0x04101cff, 0.72f * dark)});
    if (frame <= 0) return;
    // Once in 1.1 seconds the pulse goes from 0 to 1 and back: the glow grows from 4 to 11 units
    // while it fades from 0.7 to 0.2.
    const float pulse = 0.5f + 0.5f * float(std::sin(gClock.seconds / kPulse * 6.2832));
    const float grown = 4 + 7 * pulse;
    canvas.Draw({.rect = Rect::Around(middle, size.x + 2 * grown, size.y + 2 * grown),
                 .radius = corner + grown,
                 .soft = 6,
                 .ring = 7,
                 .fill = Fade(0xffcf5cff, frame * (0.7f - 0.5f * pulse))});
    canvas.Draw({.rect = hole, .radius = corner, .ring = 3, .fill = Fade(0xffdf8cff, frame)});
  }
  void AddLook(Fingerprint& look) const override {
    Widget::AddLook(look);
    look.Add(window.left, window.bottom, window.right, window.top, isRound);
    // Time counts only while the pulsing frame is drawn; a hidden one keeps the same look from
    // frame to frame.
    look.Add(dark, frame, frame > 0 ? gClock.seconds : 0);
  }
};

GuideHand::GuideHand() = default;
GuideHand::~GuideHand() = default;

void GuideHand::Awake() {
  Object().Add<Panel>();
  UICamera& front = Object().Add<UICamera>();
  front.depth = FrontLayer::Guide;
  // An empty mask takes no touches, and TouchFocus::Limit passes over such cameras, so this one is
  // never switched to the guide's layer.
  front.eventReceiverMask = 0;
  SceneObject& light = Object().NewChild("Spotlight");
  mLight = &light.Add<Spotlight>();
  mHand = &Object().NewChild("Hand");
  Texture& hand = mHand->Add<Texture>();
  hand.path = "pointinghand";
  hand.width = hand.height = kHandSize;
  hand.depth = 1;
  mHand->SetActive(false);
}

// Heights count from the middle. On a screen 720 high, a target centred below -250 has no room for
// the hand beneath it.
bool GuideHand::IsAbove(const Bounds& target) { return target.Centre().y < 110 - InterfaceSize().height / 2; }

static Bounds Around(glm::vec2 middle, float half) {
  Bounds bounds;
  bounds.Include(middle - half);
  bounds.Include(middle + half);
  return bounds;
}

// Captions of a round button that a ring round it would cross.
static List<Bounds> CaptionsAt(const SceneObject& target) {
  const Bounds button = BoundsOnScreen(target);
  List<Bounds> captions;
  if (!IsRound(target)) return captions;
  for (const auto& label : target.GetBelow<Label>()) {
    const glm::vec2 half = label->PrintedSize() / 2.f, middle = BoundsOnScreen(label->Object()).Centre();
    // The distance to the caption's farthest corner. A button 100 wide allows 54; a caption
    // centred 40 below it, with half sizes 30 and 10, reaches to (30, 50), which is 58, and is
    // listed.
    const float reach = glm::length(glm::abs(middle - button.Centre()) + half);
    if (!label->text.empty() && reach > button.Size().x / 2 + kRoom / 2)
      captions.push_back({middle.x - half.x, middle.y - half.y, middle.x + half.x, middle.y + half.y, false});
  }
  return captions;
}

std::optional<Bounds> GuideHand::Wanted() const {
  if (mAim.target) {
    Bounds bounds = BoundsOnScreen(*mAim.target);
    // Captions are taken in before the margin is added, so they get the same room as the button.
    for (const Bounds& caption : CaptionsAt(*mAim.target)) {
      bounds.Include({caption.left, caption.bottom});
      bounds.Include({caption.right, caption.top});
    }
    bounds.left -= kRoom;
    bounds.bottom -= kRoom;
    bounds.right += kRoom;
    bounds.top += kRoom;
    return bounds;
  }
  const auto camera = Camera::Main();
  if (!mAim.sea || !camera) return std::nullopt;
  const glm::vec3 seen = camera->WorldToViewport(*mAim.sea);
  if (seen.z < 0) return std::nullopt;
  const auto [width, height] = InterfaceSize();
  // The viewport runs from 0 to 1 and the interface from its middle: at 1280 by 720, (0.75, 0.5)
  // becomes (320, 0). The box round it is 52 wide.
  return Around((glm::vec2(seen) - 0.5f) * glm::vec2(width, height), 26);
}

static float Towards(float from, float to, float speed) {
  // The share is capped at 1, so a long frame arrives instead of shooting past. At speed 12, a
  // frame of 0.05 seconds goes 0.6 of the way.
  return from + (to - from) * std::min(speed * gClock.delta, 1.f);
}

void GuideHand::Update() {
  // This comes before Shown, which asks through IsWaiting who limits touches at present.
  TouchFocus::Follow();
  mAim = GuideFinger::Shown();
  const auto wanted = Wanted();
  Spotlight& light = *mLight;
  // While no frame is visible the window jumps to its target; otherwise it would glide in from the
  // last place. An aim without a frame stays at 0, so its hand jumps each time.
  const bool isNew = light.frame <= 0.01f;
  light.frame = Towards(light.frame, wanted && mAim.marks.hasFrame ? 1 : 0, kGlide);
  light.dark = Towards(light.dark, wanted && mAim.rest == GuideFinger::Rest::Dark ? 1 : 0, kGlide);
  // Easing only comes near 0, so the rest is cut off here.
  if (light.frame < 0.01f) light.frame = light.dark = 0;
  // A place at sea is round. A round key whose captions reach beyond the ring gets a rectangle
  // that holds them as well.
  if (wanted) light.isRound = !mAim.target || (IsRound(*mAim.target) && CaptionsAt(*mAim.target).empty());
  if (wanted && isNew) light.window = *wanted;
  if (wanted)
    for (float Bounds::* side : {&Bounds::left, &Bounds::bottom, &Bounds::right, &Bounds::top})
      light.window.*side = Towards(light.window.*side, (*wanted).*side, kGlide);
  light.window.isEmpty = false;
  mHand->SetActive((wanted && mAim.marks.hasHand) || mAim.swipe != 0);
  if (mHand->IsActive()) Place(light.window);
}

// It comes from where the screen has room, and taps. A stroke runs across the middle.
void GuideHand::Place(const Bounds& frame) {
  Texture& hand = *mHand->Get<Texture>();
  hand.SetAlpha(1);
  mHand->rotation = glm::angleAxis(glm::radians(mAim.hand.angle), glm::vec3(0, 0, 1));
  // One stroke lasts 1.6 seconds. The way is done after 1/1.4 of it, about 1.14 seconds, and the
  // hand rests at the end until the next begins.
  const float part = float(std::fmod(gClock.seconds, kStroke) / kStroke), way = std::min(part * 1.4f, 1.f);
  if (mAim.swipe != 0) {
    mHand->position = {mAim.swipe * (way - 0.5f) * 340, -40, 0};
    mHand->scale = glm::vec3(1.2f);
    // It fades in during the first eighth and out during the last fifth; at 0.8 both sides give 1,
    // so nothing jumps.
    hand.SetAlpha(part > 0.8f ? (1 - part) * 5 : std::min(part * 8, 1.f));
    return;
  }
  if (mAim.dropAt) {
    const glm::vec2 place = glm::mix(frame.Centre(), BoundsOnScreen(*mAim.dropAt).Centre(), way);
    mHand->position = glm::vec3(place + glm::vec2(kHandSize, -kHandSize) * 0.36f, 0);
    mHand->scale = glm::vec3(1);
    return;
  }
  const float width = InterfaceSize().width;
  // The hand stands to the right, unless the target's middle is within 130 units of the right
  // edge, and below, unless the target lies low.
  const glm::vec2 middle = frame.Centre(), side{middle.x > width / 2 - 130 ? -1 : 1, IsAbove(frame) ? 1 : -1};
  const float tap = 7 * float(std::abs(std::sin(gClock.seconds / kPulse * 3.1416)));
  // At most 30 units per axis come from the target's size, so on a large one the hand stays near
  // the middle instead of at its edge.
  const glm::vec2 off = glm::min(frame.Size() * 0.28f, glm::vec2(30)) + kHandSize * 0.36f + tap;
  mHand->position = glm::vec3(middle + side * off + mAim.hand.offset, 0);
  // Negative scales mirror the picture, so that it points at the target from whichever side it
  // stands on; right and below is the picture unmirrored.
  mHand->scale = {side.x, -side.y, 1};
}
