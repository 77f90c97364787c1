// The keyboard in forms and menus: Tab goes to the next field, Enter presses the golden button, and the arrow keys lead
// from button to button, as a gamepad does.
#pragma once
#include <optional>

#include <glm/glm.hpp>

inline bool gHasHelm = true;    // the battle's screen tells when there is no ship to steer (any more),
inline bool gHasPage = false;   // and while a window, its chart or its chat lies open, which takes the gamepad
bool IsAtSea();                // in a battle, or in the lesson before the first one
bool IsAtTheHelm();            // of a battle, with no window over it
bool IsBattleInView();         // so, too, for who is sunk or looks on; no page lies over it
std::optional<glm::vec2> GoldenButton();   // where a touch reaches it; none: there isn't one in view
bool PressGoldenButton();      // false: none is in view
bool PressWayOut();            // of a battle, for who only looks on; false: none is in view
bool AnswerMenuKey(int key);   // SDL's key code; false: it means something else here
