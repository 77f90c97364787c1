// Pictures of ships: their icons, or as they really look, with their paint.
#pragma once
#include <cstdint>

class Texture;
struct StdWarship;

void SetShipPicture(const StdWarship& ship, Texture& image);

namespace SnapShotResManager {   // drawn when they are shown
bool isUseSnapshot();            // only while there is a file isUseSnapshot.txt beside the client's assets
void SetSnapshotTextureRes(const StdWarship& warShip, Texture& image, std::uint32_t paint = 0);   // id in StdPainting
}
