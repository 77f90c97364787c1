// Gamepads on screens that registered nothing: the directions lead from button to button, which light up as they do
// under the mouse, and A presses the one that is lit.
#pragma once
#include <optional>

#include <glm/glm.hpp>

void MoveToNextButton(glm::vec2 direction);   // of length 1; y is up
bool PressLitButton();                        // false: none is lit
bool PressGround();                           // where a touch anywhere leads on; false: it doesn't
enum class Offer { Nothing, Golden, Any };
void OfferButton(Offer offer);                 // lights what A would press, unless the player has chosen another one
void ForgetLitButton();
std::optional<glm::vec2> PlaceOfLitButton();
bool LightButtonAt(glm::vec2 place);            // false: there is none
void NameButtonToGoOn();                       // in place of "Tap anywhere"
bool IsLitByKeys();                            // not by the mouse
