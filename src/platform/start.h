// Once, when the client starts and its sessions are there: finds the platform, and marks the player's way from now on.
#pragma once

void StartPlatform();
void EndPlatform();   // when the client ends
