// Files, as the game's code asks for them: nothing here throws; a failure is logged and answered as each line says.
// Writes replace a file whole, so that a crash leaves the old one or the new one.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/lang/list.h"

namespace GameUtil {
bool FileExsit(const std::string& filePath);
bool DirectoryExsit(const std::string& filePath);
void DeleteFile(const std::string& filePath);
void DeleteDirectory(const std::string& filePath);           // with all inside; links are not followed
void CheckFolder(const std::string& filePath);               // makes the folder that holds it
List<std::string> FoldersIn(const std::string& directory);   // names, sorted

std::optional<std::string> GetByteFromFile(const std::string& filePath);   // none when missing
std::string GetStringFromFile(const std::string& filePath);   // empty when missing; without byte-order mark
bool SaveByteToFile(const std::string& filePath, std::string_view datas);
bool SaveStringToFile(const std::string& filePath, std::string_view content, bool append);

// A text from a server as part of a file's name: letters, digits, "_" and "-" stay, anything else gives a digest.
std::string SafeFileName(const std::string& name);

// 32 upper-case hex digits.
std::string GetMd5Hash(std::string_view bytes);
std::string GetSha256Hash(std::string_view bytes);         // 64 lower-case ones
std::string GetFileMd5Hash(const std::string& pathName);   // empty when it can't be read

std::string GZipMemory(std::string_view buffer);
std::optional<std::string> GUnzipMemory(
    std::string_view buffer);   // what isn't gzip comes back; none: damaged, or over 256 MB
}
