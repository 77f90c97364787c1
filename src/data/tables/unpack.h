// Archives as they are downloaded: their digest, and their files.
#pragma once
#include <optional>
#include <string>
#include <string_view>

std::string Md5OfFile(const std::string& path);   // 32 upper-case hex digits; empty when the file can't be read
std::optional<std::string> Gunzip(std::string_view packed);   // what isn't gzip comes back as it is; none when damaged
bool CanUnpack(std::string_view archive);   // its bytes; false: no archive, or one that writes outside its folder
// Writes the archive's files below the folder. False when one of them leads elsewhere, is damaged, or the disk is full.
bool Unpack(const std::string& archive, const std::string& folder);
// Writes an archive anew, uncompressed: of one file, or of all files in a folder but its "….meta".
bool Pack(const std::string& fileOrFolder, const std::string& archive, bool withSubfolders = true);
