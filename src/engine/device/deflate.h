// Packing with zlib, as gzip files, PNGs and archives do.
#pragma once
#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

std::string Deflate(std::string_view bytes, bool asGzip = false);
// Both forms. None: damaged, cut short, or longer than `mostBytes`.
std::optional<std::string> Inflate(std::string_view packed, std::size_t mostBytes = 256 << 20);
