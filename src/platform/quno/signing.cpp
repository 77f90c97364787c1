// Which letters change places stands in the services "quno.places" and "quno.text_places".
#include "platform/quno/signing.h"

#include <nlohmann/json.hpp>

#include "core/device/services.h"
#include "core/text/text_shield.h"
#include "engine/lang.h"
#include "engine/lang/base64.h"
#include "engine/lang/json.h"
#include "platform/signed_form.h"
using nlohmann::ordered_json;

namespace qunousdk {
// Makes lists of keys and values into JSON, hides that JSON, and signs it. map is the common
// start: result, markData and markSign pass its object on, while the two Flag methods take an
// object that is already made. Hiding and signing are separate, and neither calls the other. The
// date helpers stand apart.
ordered_json QunoUSDKUtils::map(const Pairs& pairs) {
  ordered_json values = ordered_json::object();
  // A last key without a partner is dropped; of a key given twice, the later value stands.
  for (std::size_t i = 0; i + 1 < pairs.size(); i += 2)
    if (pairs[i] && pairs[i + 1]) values[*pairs[i]] = *pairs[i + 1];
  return values;
}
std::string QunoUSDKUtils::result(const Pairs& pairs) { return JsonText(map(pairs)); }
std::string QunoUSDKUtils::markData(const Pairs& pairs) { return markDataFlag(map(pairs)); }
std::string QunoUSDKUtils::markDataFlag(const ordered_json& values) {
  return SwapPlaces(ToBase64(JsonText(values)), Services::Value("quno.places"));
}
std::string QunoUSDKUtils::BaseStringEncodeOrDecode(const std::string& text) {
  return SwapPlaces(text, Services::Value("quno.text_places"));
}
QunoUSDKUtils::Moment QunoUSDKUtils::GetDateTimeMilliseconds(std::int64_t unixMilliseconds) {
  // The zone is a fixed eight hours ahead of UTC: 0 becomes 08:00 on 1 January 1970.
  return Moment(std::chrono::hours(8) + std::chrono::milliseconds(unixMilliseconds));
}
double QunoUSDKUtils::CompanyDate(Moment first, Moment second) { return double((first - second).count()); }

std::string QunoUSDKSignUtils::markSign(const std::string& appKey, const Pairs& pairs) {
  return markSignFlag(appKey, QunoUSDKUtils::map(pairs));
}
std::string QunoUSDKSignUtils::markSignFlag(const std::string& appKey, const ordered_json& values) {
  // The map sorts by name, so the order of the caller's fields doesn't change the signature: {b:
  // 2, a: 1} gives "a=1&b=2&" and then the key.
  std::map<std::string, std::string> sorted;
  for (const auto& [name, value] : values.items())
    if (!name.empty() && name != K_SIGN) sorted[name] = PlainText(value);
  std::string text;
  for (const auto& [name, value] : sorted) text += name + "=" + value + "&";
  return encrypt(MD5, {text + appKey});
}
std::string QunoUSDKSignUtils::encrypt(const std::string& encoder, const List<std::string>& values) {
  if (encoder != MD5) throw GameError(Format("{0} isn't there", encoder.empty() ? SHA_256 : encoder));
  return values.empty() ? "" : SignatureOf(values.back());
}
}
