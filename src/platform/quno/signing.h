// Signatures of the publisher's web service, and how it hides what it is sent. Lists are key, value, key, value …
#pragma once
#include <chrono>
#include <optional>

#include "engine/lang/list.h"
#include "platform/quno/records.h"

namespace qunousdk {
using Pairs = List<std::optional<std::string>>;

namespace QunoUSDKUtils {
nlohmann::ordered_json map(const Pairs& pairs);   // without those that lack a key or a value
std::string result(const Pairs& pairs);           // the same as JSON
std::string markData(const Pairs& pairs);
std::string markDataFlag(const nlohmann::ordered_json& values);      // Base64 with some letters in each other's places
std::string BaseStringEncodeOrDecode(const std::string& text);       // twice gives the text back
using Moment = std::chrono::local_time<std::chrono::milliseconds>;   // in the publisher's zone
Moment GetDateTimeMilliseconds(std::int64_t unixMilliseconds);
double CompanyDate(Moment first, Moment second);   // milliseconds from the second to the first
}

namespace QunoUSDKSignUtils {
inline constexpr const char *SHA_256 = "SHA-256", *SHA_1 = "SHA-1", *MD5 = "MD5", *K_SIGN = "sign";
std::string markSign(const std::string& appKey, const Pairs& pairs);
std::string markSignFlag(const std::string& appKey, const nlohmann::ordered_json& values);
// In small letters; of the last value. Only MD5 is there, others throw.
std::string encrypt(const std::string& encoder, const List<std::string>& values);
}
}
