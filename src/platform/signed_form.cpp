// What is signed is plain, what is sent is encoded.
#include "platform/signed_form.h"

#include "core/device/services.h"
#include "core/text/text_shield.h"
#include "engine/device/web_requests.h"
#include "engine/lang.h"
#include "engine/lang/base64.h"
#include "engine/lang/json.h"
#include "engine/lang/parse.h"

std::string SwapPlaces(std::string text, const std::string& places) {
  List<std::pair<std::size_t, std::size_t>> pairs;
  for (const std::string& pair : Split(places, "|")) {
    const List<std::string> two = Split(pair, ",");
    std::size_t first = 0, second = 0;
    if (two.size() != 2 || !TryParse(two[0], first) || !TryParse(two[1], second)) continue;
    if (std::max(first, second) >= text.size()) return text;
    pairs.push_back({first, second});
  }
  for (const auto& [first, second] : pairs) std::swap(text[first], text[second]);
  return text;
}

std::string SignedForm(const nlohmann::ordered_json& data, const std::string& service, std::int64_t time) {
  const std::string json = JsonText(data);
  FormFields fields{{"data", SwapPlaces(ToBase64(json), Services::Value(service + ".places"))},
                    {"pcode", Services::Value(service + ".product")},
                    {"timestamp", ToText(time)}};
  std::string text;
  for (const auto& [name, value] : fields) text += name + "=" + value + "&";
  fields.push_back({"sign", SignatureOf(text + Services::Value(service + ".key"))});
  return EncodeForm(fields);
}
