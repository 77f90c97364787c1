// Brings all downloadable content up to date, one kind after the other, before the player logs in.
#pragma once
#include "core/callback.h"
#include "login/cdn/provider.h"

namespace CDNHelper {
void InitCDNProvider();   // forgets what was asked for
void AddCDNProvider(CDNSource source);
// `finished` runs once everything is installed, or when the player goes on without it.
void StartDownloadCDNData(Callback finished);
void UseInstalled(const std::string& type);   // from now on: it was installed or taken back
}
