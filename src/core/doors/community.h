// The platform's community lies over the lobby: a small window with live videos.
#pragma once

void FollowLobby(bool isShown);   // the window comes and goes with the main screen
