// Files: whole reads, and writes that a crash can't leave half done.
#pragma once
#include <optional>
#include <string>
#include <string_view>

std::optional<std::string> ReadFile(const std::string& path);
// Under another name first, then renamed: the file is the old one or the new one, whatever happens. False when the disk
// is full or the folder refuses; folders on the way are made. `secret` keeps other users from reading it.
bool WriteFileAtomically(const std::string& path, std::string_view content, bool secret = false);

// Whether a name that came from outside leads to something below the folder that it is put behind: no "..", no "\\".
bool StaysInside(std::string_view name);

// Makes the folder when it is missing. False: others may put files into it, or links that lead elsewhere.
bool ClaimFolder(const std::string& path);

// The folder that the client may write to; ends in "/". Set once, at the start.
std::string PersistentFolder();
void SetPersistentFolder(std::string folder);

// What the client ships with: "rules/..", "templates/..". Made files (packed tables, language files) are found too.
std::string AssetFile(std::string_view path);

// Tests stop the program after each single step of a write.
inline void (*gOnFileStep)(const char* step) = nullptr;
