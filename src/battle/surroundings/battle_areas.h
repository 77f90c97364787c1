// Stretches of the sea that battles against the computer open and close: lines of light round them, and walls that
// nobody sees where no ship may pass.
#pragma once
#include <cstdint>

namespace CreateArenaManager {
void Create(std::uint32_t area);   // StdPVEArena
void DisappearAre(std::uint32_t area);
}
