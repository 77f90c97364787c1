// What is signed is plain, what is sent is encoded.
#include "platform/signed_form.h"

#include "core/device/services.h"
#include "core/text/text_shield.h"
#include "engine/lang.h"
#include "engine/lang/base64.h"
#include "engine/lang/json.h"
#include "engine/lang/parse.h"

// Builds the signed form: the data becomes JSON, then Base64, then has its letters swapped, and
// the signature covers that result. SwapPlaces checks the pairs before it swaps the first, so a
// text too short for one of them comes back unchanged: "3,17|5,29" needs 30 letters. Pairs that
// can't be read are skipped. SignedForm takes product, key and places from the services.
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

FormFields SignedFields(const nlohmann::ordered_json& data, const FormSigner& signer, std::int64_t time) {
  const std::string json = JsonText(data);
  FormFields fields{
      {"data", SwapPlaces(ToBase64(json), signer.places)}, {"pcode", signer.product}, {"timestamp", ToText(time)}};
  // Becomes "data=…&pcode=…&timestamp=…&". The key follows the last & but is never a field itself,
  // and another order of the fields would give another signature.
  std::string text;
  for (const auto& [name, value] : fields) text += name + "=" + value + "&";
  fields.push_back({"sign", SignatureOf(text + signer.key)});
  return fields;
}
std::string SignedForm(const nlohmann::ordered_json& data, const std::string& service, std::int64_t time) {
  const auto value = [&](const char* name) { return Services::Value(service + name); };
  return EncodeForm(SignedFields(data, {value(".product"), value(".key"), value(".places")}, time));
}
