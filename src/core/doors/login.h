// From the start to the lobby.
#pragma once
#include <string>

void ShowLoadingScreen();
void SaveServerList();   // for the next run
void OpenLoginScreens();
void OpenRoleSelection();                            // an account with several roles
void ShowCreateActorUI();                            // an account without any
void OfferSceneDownload(const std::string& scene);   // a map that isn't here: NeedDownloadSceneFromRemote
struct PakDownloadOver {};                           // TypeEvent<PakDownloadOver>(): there are more maps now
