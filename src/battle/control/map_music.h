// What is played at sea, on the title screen, in the lobby and on the world map: StdMapMusic says it.
#pragma once

void PlayMapMusic();   // each time that a scene has come
