// The keyboard in forms and menus: Tab goes to the next field, the arrow keys lead from button to button, as a gamepad
// does, and Enter presses the one that is lit. If none is, it lights the golden one; of a question that he has asked
// for, it presses that.
#pragma once
#include <optional>

#include <glm/glm.hpp>

#include "engine/widgets/controls.h"

inline bool gHasHelm = true;             // the battle's screen tells when there is no ship to steer (any more),
inline bool gHasPage = false;            // and while a window, its chart or its chat lies open, which takes the gamepad
inline bool gHasChart = false;           // of these, her chart: it hides the view that arrow keys turn
inline constexpr double kGlance = 0.5;   // seconds: who presses again by then hasn't seen what that would do
inline double gEnteredAt = -1;           // by the clock: Enter was pressed
inline double gLookedAt = -1;            // the same of an arrow key that turns a battle's view
inline bool gPlaysByKeys = false;        // at sea, with a mouse or without; a finger or a gamepad ends it
void PlayByKeys();
void PutKeysAway();                        // he has taken up a gamepad
bool IsAtSea();                            // in a battle, or in the lesson before the first one
bool IsBattleOnTop();                      // no window or question lies over it; its chart or its chat may be open
bool IsAtTheHelm();                        // so, too, and he has a ship to steer
bool IsLessonInView();                     // at its helm, no window over it
bool IsBattleInView();                     // so, too, for who is sunk or looks on; no page lies over it
std::optional<glm::vec2> GoldenButton();   // where a touch reaches it; none: there isn't one in view
bool PressGoldenButton();                  // false: none is in view
bool PressWayOut();                        // of a battle, for who only looks on; false: none is in view
bool IsGolden(const SceneObject& button);
bool CostsNothing(const SceneObject& button);            // or he has been asked, or a guide wants it
void NotePress(const SceneObject& button, bool isLed);   // by Enter or A
bool IsHabit();                                          // that alone has pressed it, which pays nothing
bool IsEnter(int key);
Weak<InputField> FieldMeant();   // he writes in it, or has lit it: what he types goes there
void WriteInLitField();          // unless he writes already
bool HasMenusByKeys();           // and not by the mouse
bool LeaveField();               // for the back key; true: that is enough, as something stands there
void KeepLight();                // once a frame: as a window closes, the button that he had come from is lit again
bool AnswerMenuKey(int key);     // SDL's key code; false: it means something else here
