// Whether the launcher's server has newer files than the launcher installed. Only games that a launcher started ask.
#pragma once
#include <functional>
#include <string>

enum class CDNUpdateCheckerResult { None, NeedUpdate, SerializeError, NotFoundConfig, Error };

namespace CDNUpdateChecker {
void StartCheck(std::function<void(CDNUpdateCheckerResult)> onResult);
CDNUpdateCheckerResult Compare(const std::string& answer, const std::string& installed);
}

// In each frame of the lobby: asks every 20 s, and tells the player once nothing lies over the main screen.
void UpdateResourceUpdateChecker();
