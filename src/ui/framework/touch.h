// Answers to touches for objects that a screen meets at run time; what stands in its template is declared as `Click`.
// A missing object makes each of these do nothing. Handlers are written {this, &Shop::OnClickBuy}.
#pragma once
#include "engine/widgets/events.h"

using ClickHandler = Notification<SceneObject&>::Method;
using PressHandler = Notification<SceneObject&, bool>::Method;
using KeyHandler = Notification<SceneObject&, int>::Method;

void AddClickCallback(Weak<SceneObject> object, const ClickHandler& handler, bool playSound = true,
                      const std::string& soundName = "UI_Button", float volume = 0.25f);
void AddUniqueClickCallback(Weak<SceneObject> object, const ClickHandler& handler, bool playSound = true,
                            const std::string& soundName = "UI_Button",
                            float volume = 0.25f);                                  // in place of all others
void AddRepreatedCallback(Weak<SceneObject> object, const ClickHandler& handler);   // again and again while it is held
void AddPressCallback(Weak<SceneObject> object, const PressHandler& handler);
void AddHoverCallback(Weak<SceneObject> object, const PressHandler& handler);
void AddKeyPressCallback(Weak<SceneObject> object, const KeyHandler& handler);

inline constexpr const char* kFreeNow = "free";   // the first price after it asks before it is paid

// What others can change under his finger: a button's price or kFreeNow, a row's person, 0 or "" for nothing. Said
// whenever it is drawn; another one than before, in the same place, is news.
//   StandsFor(mBuy.Object(), isFree ? kFreeNow : mPrice->text);   StandsFor(*mRoot, mail.id);
void StandsFor(SceneObject& object, const std::string& what);
void StandsFor(SceneObject& object, std::integral auto id) { StandsFor(object, id ? ToText(id) : std::string()); }
void NoteAgreed(const Weak<SceneObject>& button);   // he has said that he pays there
void NoteExchanged(SceneObject& button);            // it pays for another thing now, which he hasn't chosen

void ResizeColliderBox(Weak<SceneObject> object);   // a tenth larger at each call, for fingers
void AttachUIButtonClickSound(Weak<SceneObject> object, const std::string& soundName = "UI_Button",
                              float volume = 0.25f);
