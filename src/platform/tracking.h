// The regional publisher's editions tell him how the player gets on: the service "tracking". In others nothing leaves.
#pragma once
#include "engine/device/web_requests.h"

void Track(const char* event, const FormFields& more = {});
void TrackNetworkLogin(const std::string& id);   // to the social network; later events name it, too
void TrackReturn();                              // the game is back from a pause
