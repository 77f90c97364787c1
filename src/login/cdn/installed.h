// What was downloaded and lies on disk: a list of MD5s for each kind of content, kept in ResourceMD5.txt.
#pragma once
#include <cstdint>
#include <string>

#include "login/cdn/container.h"

namespace CDNHelper {
// "script…": code; "data", "DataLang": the rules and their texts; "resource": pictures, sounds and models, of which
// "ResMini" holds the few that are needed first, "LoadingImg" those of loading screens, "ResMultiLang" a language's.
// In the order in which they are updated: new resources may sweep away what other packs have put among them.
inline const List<std::string> CDNTypes{"script1",  "script2",    "script3", "script4",      "data",    "notice",
                                        "resource", "LoadingImg", "ResMini", "ResMultiLang", "DataLang"};

// The MD5s of a type's files, joined by ";". Empty when there are none, or when the files themselves are gone.
std::string GetMD5ByType(const std::string& type);
void SetMD5Config(const std::string& type, const std::string& md5s);
void DeleteMD5Configs(const List<std::string>& types);

void DeleteCDNCache(const std::string& type);   // the files; the list stays
void DeleteCDNCache();                          // all that can be downloaded again
// A server that offers nothing of what is installed has started anew, or speaks another language: the old files go.
void CheckNewestResource(const std::string& type, const std::string& checkFile);
void NoteLanguageFiles(const List<ResourceInfo>& files);   // they go with their language

std::string CodePatchFile(const std::string& type);   // its path; only script types have one
std::string HumanReadableFilesize(double bytes);      // "12KB", "1.2MB", "1.25GB"
}
