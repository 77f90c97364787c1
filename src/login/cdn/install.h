// Puts downloaded files where the client looks for them. Runs beside the frames.
#pragma once
#include <atomic>

#include "login/cdn/container.h"

// Why every client refuses these files; empty: none does.
std::string FaultIn(const std::string& cdnType, const CDNFiles& files);

// False: something is wrong with the files or the disk, and what was there before is as it was. `progress` goes from 0
// to 1.
bool InstallCDNFiles(const std::string& cdnType, const CDNFiles& files, std::atomic<float>& progress);
