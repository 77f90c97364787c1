// Pictures of ships: their icons, or as they really look, with their paint.
#pragma once
#include <cstdint>

class AWarship;
class Texture;
struct StdWarship;

void SetShipPicture(const StdWarship& ship, Texture& image);   // as she leaves the yard
void SetShipPicture(const AWarship& ship, Texture& image);     // in what she wears

namespace SnapShotResManager {   // drawn when they are shown
bool isUseSnapshot();            // only while there is a file isUseSnapshot.txt beside the client's assets
void SetSnapshotTextureRes(const StdWarship& warShip, Texture& image, std::uint32_t paint = 0);   // id in StdPainting
}
