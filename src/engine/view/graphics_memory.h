#pragma once

namespace view {
int GraphicsMemory();   // of the card, in MB; 0 where nothing draws or the driver doesn't tell
}
