// Moves pages and pictures from frame to frame.
#include "ui/common/widgets/page_flip.h"

#include <cmath>

#include "engine/assets/templates.h"
#include "engine/scene/clock.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/picture.h"

// Three separate components. The book slides two pages under two panels from StartFilp until the
// whole width is covered, tells onFlipEnd, and puts its panels away one update later. The gesture
// adds up a drag and judges it once, when it ends. The picture sequence shows a picture, moves its
// index on to the one that comes next, and at the last either begins again or calls endCallBack.
void PageFlipBook::Relink(const Relinker& relink) {
  relink(ClipPanel);
  relink(nextClipPanel);
  relink(next);
  relink(nextObj);
  relink(shadowLeft);
  relink(shadowRight);
}

static void SetActive(const Weak<SceneObject>& object, bool active) {
  if (object) object->SetActive(active);
}

// The page comes from one side, the one behind it from the other; all meet in the middle.
void PageFlipBook::Place(float part) {
  // With a width of 400, right to left, a part of 0.25 puts the page and both panels at 300 and
  // the page behind at -300.
  const float from = flipMode == EFlipMode::RightToLeft ? bookWidth : -bookWidth;
  const glm::vec3 place{from * (1 - part), 0, 0};
  ClipPanel->Object().position = nextClipPanel->Object().position = next->position = place;
  nextObj->position = -place;
}

void PageFlipBook::Stop() {
  isPlaying = false;
  dis = 0;
  // Place follows both panels and both pages without a check, so these four must be set before
  // Start.
  Place(1);
  for (const auto& object :
       {Weak<SceneObject>(&ClipPanel->Object()), Weak<SceneObject>(&nextClipPanel->Object()), shadowLeft, shadowRight})
    SetActive(object, false);
}

void PageFlipBook::StartFilp(EFlipMode mode) {
  if (isPlaying) return;
  isPlaying = true;
  // If Stop was called between the end of a flip and the next Update, the flag is still set and
  // would end the new flip at once.
  stoped = false;
  flipMode = mode;
  dis = 0;
  // Regions are centre and size: the first panel shows from -bookWidth to 0 of its own place, the
  // second from 0 to bookWidth.
  ClipPanel->baseClipRegion = {-(bookWidth / 2), 0, bookWidth, bookHeight};
  nextClipPanel->baseClipRegion = {bookWidth / 2, 0, bookWidth, bookHeight};
  Place(0);
  ClipPanel->Object().SetActive(true);
  nextClipPanel->Object().SetActive(true);
  SetActive(mode == EFlipMode::RightToLeft ? shadowLeft : shadowRight, true);
}

// The last picture stays for one frame.
void PageFlipBook::Update() {
  if (std::exchange(stoped, false)) Stop();
  if (!isPlaying) return;
  dis += speed * gClock.delta;
  const float part = dis / bookWidth;
  // Capped, so that a long frame can't carry the pages past the middle.
  Place(std::min(part, 1.f));
  if (part < 1) return onFliping();
  stoped = true;
  // isPlaying is still true here, so a listener that calls StartFilp gets nothing unless it calls
  // Stop first.
  onFlipEnd(flipMode);
  onFliping.Clear();
}

void GestureEvent::HearDragStart() {
  mWay = {};
  mStartTime = gClock.seconds;
}

void GestureEvent::HearDragEnd() {
  // At least a millisecond is counted, so a drag that ends in the frame it began in doesn't divide
  // by zero.
  const float distance = glm::length(mWay), speed = distance / std::max(float(gClock.seconds - mStartTime), 0.001f);
  // With the defaults, 60 units in 10 s pass at 6 a second, while 60 in 1 s are too fast. Unless
  // the least distance is negative, a way of zero ends here, before it is divided by.
  if (speed > listenMaxSpeed || speed <= listenMinSpeed || distance > listendMaxDis || distance <= listendMinDis)
    return;
  const std::pair<GestureType, glm::vec2> directions[] = {
      {Up, {0, 1}}, {UpDown, {0, -1}}, {Left, {-1, 0}}, {Right, {1, 0}}};
  // The way (80, 30) gives 0.94 for Right, above cos 30° = 0.87, and counts; (60, 60) gives 0.71
  // for both Right and Up and calls nothing.
  for (const auto& [type, direction] : directions)
    if (glm::dot(mWay / distance, direction) > std::cos(glm::radians(splitAngle))) onGestureEventCall(type);
}

void TextureAnimate::OnEnable() {
  if (autoPlay) Play();
}

void TextureAnimate::Play(bool direction) {
  // A paused run doesn't count as playing: Play begins it anew, Resume goes on where it was.
  if (isPlaying) return;
  isPlaying = firstPlay = true;
  playDir = direction;
  curLoopCount = 0;
  curIndex = First();
  time = 0;
  Show();
  // With a single picture the run ends here already, so endCallBack can come from inside Play.
  Advance();
}

void TextureAnimate::Show() {
  if (const auto texture = Object().Get<Texture>())
    texture->path = Format("{0}{1}{2}{3}", path, textureName, curIndex < 10 ? "0" : "", curIndex);
}

void TextureAnimate::RestToBegain() {
  curIndex = First();
  Show();
}

void TextureAnimate::Update() {
  if (!isPlaying) return;
  time += gClock.delta;
  if (time < 1.f / frame) return;
  // Set to zero, not reduced by one interval, so a long frame delays pictures but skips none.
  time = 0;
  Show();
  Advance();
}

void TextureAnimate::Advance() {
  if (curIndex != Last()) return void(curIndex += playDir ? 1 : -1);
  // loopCount counts repeats, so 2 gives three runs; without isLoop it has no effect.
  if (isLoop && curLoopCount < loopCount) {
    curIndex = First();
    ++curLoopCount;
    return;
  }
  // Cleared before the callback, so that a listener can call Play again.
  isPlaying = false;
  endCallBack();
}

static Weak<Panel> PanelOf(const Weak<SceneObject>& object) { return object ? object->Get<Panel>() : nullptr; }
const ComponentWord kBook{"PageFlipBook", [](SceneObject& object, const TemplateSettings& settings) {
                            PageFlipBook& book = object.Add<PageFlipBook>();
                            book.bookWidth = int(settings.Number("width"));
                            book.bookHeight = int(settings.Number("height"));
                            book.speed = settings.Number("speed", 1600);
                            book.ClipPanel = PanelOf(settings.Node("clip"));
                            book.nextClipPanel = PanelOf(settings.Node("nextClip"));
                            book.next = settings.Node("next");
                            book.nextObj = settings.Node("nextObj");
                            book.shadowLeft = settings.Node("shadowLeft");
                            book.shadowRight = settings.Node("shadowRight");
                          }};
const ComponentWord kGesture{"GestureEvent", [](SceneObject& object, const TemplateSettings& settings) {
                               GestureEvent& gesture = object.Add<GestureEvent>();
                               gesture.listenMinSpeed = settings.Number("minSpeed", gesture.listenMinSpeed);
                               gesture.listenMaxSpeed = settings.Number("maxSpeed", gesture.listenMaxSpeed);
                               gesture.listendMinDis = settings.Number("minDistance", gesture.listendMinDis);
                               gesture.listendMaxDis = settings.Number("maxDistance", gesture.listendMaxDis);
                             }};
const ComponentWord kPictures{"TextureAnimate", [](SceneObject& object, const TemplateSettings& settings) {
                                TextureAnimate& pictures = object.Add<TextureAnimate>();
                                // Asked first, so that the class's own default stays when the
                                // template names none.
                                if (settings.Has("path")) pictures.path = settings.Text("path");
                                if (settings.Has("name")) pictures.textureName = settings.Text("name");
                                pictures.textureCount = int(settings.Number("count", 41));
                                pictures.frame = int(settings.Number("rate", 24));
                                pictures.autoPlay = settings.Number("play") != 0;
                              }};
