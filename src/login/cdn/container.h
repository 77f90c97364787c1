// The container in which downloads travel: many named files in one, perhaps packed by gzip as a whole.
#pragma once
#include <functional>
#include <optional>
#include <string>

#include "engine/lang/list.h"

using CDNFiles = Dict<std::string, std::string>;   // from a file's name to its bytes

std::optional<CDNFiles> DecodeCDNFiles(std::string_view bytes);   // none: damaged
std::string EncodeCDNFiles(const CDNFiles& files);

// A line of the lists that resource packs carry: "Gui/Icons/a.asset 0CC175B9…". Older packs have a version in front:
// theirs is the name of the folder in which the file lies inside the pack.
struct ResourceInfo {
  std::string FileName, Md5, Version;
};
List<ResourceInfo> GetResourceListByManifest(std::string_view text);
std::string ToManifest(const List<ResourceInfo>& files);

// What a server needs: a pack of resources with its list.
std::string EncodeResources(const CDNFiles& resources);
