// Pixels in memory, and the files they come from.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/view/shape.h"

namespace view {

struct Image {
  ivec2 size{0};
  std::vector<std::uint32_t> pixels;   // rows from above; 0xAABBGGRR, alpha not multiplied in

  explicit operator bool() const { return !pixels.empty(); }
};

Image DecodeImage(std::string_view bytes);   // PNG or JPEG; empty when damaged or larger than 8192 pixels
std::string EncodePng(const Image& image);
std::string EncodeJpeg(const Image& image, int quality = 85);
Image Scaled(const Image& image, ivec2 size);

}
