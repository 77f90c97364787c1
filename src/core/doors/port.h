// The home port.
#pragma once
#include "core/doors/dialogs.h"

void ShowNavalPortDialog(Ref<DialogData> Data);   // a question that its screens ask
