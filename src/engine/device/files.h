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

// Makes the folder when it is missing. False: others may put files into it, or another one in its place.
bool ClaimFolder(const std::string& path);
std::string UserFolder();   // where programs keep what belongs to the user: ~/.local/share

// The folder that the client may write to; ends in "/". Set once, at the start.
std::string PersistentFolder();
void SetPersistentFolder(std::string folder);

std::string ProgramFolder();   // in which this program stands

// What the client ships with: "rules/..", "templates/..". It stands beside the program where that was installed, else
// where it was built: there made files (packed tables, language files) are found, too.
std::string AssetFile(std::string_view path);

// Tests stop the program after each single step of a write.
inline void (*gOnFileStep)(const char* step) = nullptr;
