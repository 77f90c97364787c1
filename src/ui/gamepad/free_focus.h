// Gamepads on screens that registered nothing: the directions lead from button to button, which light up as they do
// under the mouse, and A presses the one that is lit.
#pragma once
#include <optional>

#include <glm/glm.hpp>

#include "engine/scene/scene_object.h"

void LightUnderPointer();                     // a mark: A touches what is lit there, if it lies on that
void MoveToNextButton(glm::vec2 direction);   // of length 1; y is up
bool LightNextInText(bool isBackwards);       // as one reads, and then from the start; false: there is none
List<const SceneObject*> OutOfReach();        // buttons in view to which no pushes lead
void ScrollList(float steps);                 // as a mouse wheel does: the one he is in, or that there is
std::optional<glm::vec2> PlainWayOut();       // the only "OK", or a touch anywhere, as the screen says
const SceneObject& PageMeant();               // what lies on top and has the keys alone; else the whole scene
bool LightFirstButton();                      // the golden one, or where one begins to read; false: there is none
inline double gOfferedAt = -1;                // by the clock: what is lit was lit by this:
void LightWhatIsMeant(bool inMenus);          // where a guide, words or a panel leave no other choice
bool IsLitToBeTold();                         // a prize, where a touch anywhere leads on
void RelightButton();                         // of a window that has gone, to the button that he had come from
inline bool gIsRelit = false;                 // by that; Enter first only wakes it
void ForgetLeftButtons();                     // a finger has taken over
bool PressLitButton();                        // false: none is lit
bool PressGround();                           // where a touch anywhere leads on; false: it doesn't
enum class Offer { Nothing, Golden, Any };
inline double gDrawnAwayAt = -1;   // by the clock: from a button in view to a better one
void OfferButton(Offer offer);     // lights what A would press, unless the player has chosen another one
void ForgetLitButton();
std::optional<glm::vec2> PlaceOfLitButton();
bool LightButtonAt(glm::vec2 place);   // false: there is none
bool IsLitByKeys();                    // not by the mouse; it is in view, but may rest from the last press
bool IsChosenByKeys();                 // it isn't only offered
