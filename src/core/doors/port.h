// The home port.
#pragma once
#include "core/doors/dialogs.h"

bool IsInNavalPort();                             // it is shown in place of the lobby
void ShowNavalPortDialog(Ref<DialogData> data);   // a question that its screens ask
void ShowSixStarUpgrade(int ship);                // raises one ship to six stars, from her own page
