// Smaller PNG files: without what isn't needed for the picture, and packed anew.
#pragma once
#include <string>

namespace RuntimePngCompressor {
std::string CompressPNG(const std::string& png);   // a damaged file comes back as it was; from any thread
}
