// The keyboard in forms and menus: Tab goes to the next field, or moves the light as arrow keys do; Enter presses what
// is lit. And who has the keys and the gamepad: a ship, or a page.
#pragma once
#include <glm/glm.hpp>

#include "engine/widgets/controls.h"

inline bool gHasHelm = true;     // the battle's screen tells when there is no ship to steer (any more),
inline bool gHasPage = false;    // and while a window, its chart or its chat lies open, which takes the gamepad
inline bool gHasChart = false;   // of these, her chart
inline double gLookedAt = -1;    // by the clock: he steered, or turned a battle's view
bool IsBattleOnTop();            // no window or question lies over it; its chart or its chat may be open
bool IsAtTheHelm();              // so, too, and he has a ship to steer
bool IsLessonInView();           // at its helm, no window over it
bool IsBattleInView();           // so, too, for who is sunk or looks on; no page lies over it
bool LooksAbout();               // a push is meant for that, and not for the light
bool IsEnter(int key);
Weak<InputField> FieldMeant();   // he writes in it, or has lit it: what he types goes there
void WriteInLitField();          // unless he writes already
bool LeaveField();               // for the back key; true: that is enough, as something stands there
bool AnswerMenuKey(int key);     // SDL's key code; false: it means something else here
