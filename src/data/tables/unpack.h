// Archives as they are downloaded: their digest, and their files.
#pragma once
#include <string>

std::string Md5OfFile(const std::string& path);         // 32 upper-case hex digits; empty when the file can't be read
// Writes the archive's files below the folder, and nowhere else. False when any is damaged or the disk is full.
bool Unpack(const std::string& archive, const std::string& folder);
