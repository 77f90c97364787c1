// Pictures of ships as they really look, with their paint, in place of their icons. They are drawn when they are shown.
#pragma once
#include <cstdint>

class Texture;
struct StdWarship;

namespace SnapShotResManager {
bool isUseSnapshot();   // only while there is a file isUseSnapshot.txt beside the client's assets
void SetSnapshotTextureRes(const StdWarship& warShip, Texture& image, std::uint32_t paint = 0);   // id in StdPainting
}
