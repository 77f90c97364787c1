// The keyboard in forms and menus: Tab goes to the next field, Enter presses the golden button, and the arrow keys lead
// from button to button, as a gamepad does.
#pragma once

bool IsAtTheHelm();            // of a battle, with no window over it
bool AnswerMenuKey(int key);   // SDL's key code; false: it means something else here
