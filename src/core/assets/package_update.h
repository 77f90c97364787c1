// Brings the package of assets up to date, between the launcher's answer and the login.
#pragma once
#include "core/callback.h"

// "Res" are its resources. At once when there is no server for assets. A step that fails is tried three times more;
// then the player may try again or leave.
void PakUpdateRes(Callback finished);
