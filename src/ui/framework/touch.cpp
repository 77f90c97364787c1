// Answers to touches, their sound, and room for fingers.
#include "ui/framework/touch.h"

#include "core/sound/ui_sound_player.h"
#include "engine/scene/clock.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/rest.h"
#include "ui/common/widgets/small_widgets.h"

// Hangs click, press, hover and key handlers on objects, and gives a click its sound by leaving a
// ClickSound on the object, which one shared listener reads when a click is accepted. The last
// functions keep a Meaning on an object: what it stands for and whether paying there asks first. A
// redraw calls StandsFor, which compares the new meaning with the one before to find news.
constexpr std::string_view kUsualSound = "UI_Button";

namespace {
struct ClickSound : Component {
  std::string name;
  float volume = 0;
};

// Hears of every click that is accepted, whatever becomes of the object's own handlers.
struct ClickSounds : Tracked {
  ClickSounds() { EventListener::onGuidClickCallback += {this, &ClickSounds::Play}; }
  void Play(EventListener& clicked) {
    const auto sound = clicked.Object().Get<ClickSound>();
    if (!sound || (sound->name == kUsualSound && clicked.Object().Get<Toggle>())) return;   // toggles have their own
    const auto button = clicked.Object().Get<Button>();
    if (sound->name == kUsualSound && button && button->normalSprite.starts_with("tab"))
      return UISoundPlayer::PlayAnswer(UISoundPlayer::TabChosen);
    UISoundPlayer::PlayClick(sound->name, sound->volume);
  }
};
}

void AttachUIButtonClickSound(Weak<SceneObject> object, const std::string& soundName, float volume) {
  // Made by the first call and once only: however often sounds are attached, a click is heard by
  // one listener and sounds once.
  static ClickSounds sounds;
  if (!object) return;
  auto& sound = object->GetOrAdd<ClickSound>();
  sound.name = soundName;
  sound.volume = volume;
}

void ResizeColliderBox(Weak<SceneObject> object) {
  if (auto box = object ? object->Get<BoxCollider>() : nullptr) box->enlarged *= 1.1f;
}

void AddClickCallback(Weak<SceneObject> object, const ClickHandler& handler, bool playSound,
                      const std::string& soundName, float volume) {
  if (!object) return;
  // Adds to the handlers already there, and the touch area grows as well: from 1, two calls make
  // `enlarged` 1.21. Code that runs at each redraw is better served by AddUniqueClickCallback,
  // which replaces the handlers and leaves the area alone.
  EventListener::Get(*object).onClick += handler;
  ResizeColliderBox(object);
  if (playSound) AttachUIButtonClickSound(object, soundName, volume);
}

void AddUniqueClickCallback(Weak<SceneObject> object, const ClickHandler& handler, bool playSound,
                            const std::string& soundName, float volume) {
  if (!object) return;
  EventListener::Get(*object).onClick = handler;
  if (playSound) AttachUIButtonClickSound(object, soundName, volume);
}

void AddRepreatedCallback(Weak<SceneObject> object, const ClickHandler& handler) {
  if (!object) return;
  UIButtonRepeated::Get(*object).func += handler;
  ResizeColliderBox(object);
}
void AddPressCallback(Weak<SceneObject> object, const PressHandler& handler) {
  if (object) EventListener::Get(*object).onPress += handler;
}
void AddHoverCallback(Weak<SceneObject> object, const PressHandler& handler) {
  if (object) EventListener::Get(*object).onHover += handler;
}
void AddKeyPressCallback(Weak<SceneObject> object, const KeyHandler& handler) {
  if (object) EventListener::Get(*object).onKey += handler;
}

void StandsFor(SceneObject& object, const std::string& what) {
  Meaning& meaning = object.GetOrAdd<Meaning>();
  const std::string before = std::exchange(meaning.what, what);
  const bool isScrolled = meaning.place != glm::vec2(object.position);
  // The first meaning isn't news, nor is another one on an object that has moved, as rows do when
  // their list is scrolled.
  if (!before.empty() && before != what && !isScrolled) NoteNews(object);
  // From kFreeNow to "100" sets it, "100" to "120" keeps it, and going back to kFreeNow clears it.
  // Drawing the same price again changes nothing, so what NoteAgreed has noted stays.
  if (before != what) meaning.asksFirst = before == kFreeNow || (meaning.asksFirst && what != kFreeNow);
}
void NoteAgreed(const Weak<SceneObject>& button) {
  if (const Weak<Meaning> meaning = button ? button->Get<Meaning>() : nullptr) meaning->asksFirst = false;
}
void NoteExchanged(SceneObject& button) { button.GetOrAdd<Meaning>().asksFirst = true; }
