// How the publisher's unified services want their questions: JSON in Base64 with some letters in each other's places,
// and a signature.
#pragma once
#include <nlohmann/json_fwd.hpp>
#include <string>

#include "engine/device/web_requests.h"

struct FormSigner {
  std::string product, key, places;   // places: "3,17|5,29"
};
FormFields SignedFields(const nlohmann::ordered_json& data, const FormSigner& signer, std::int64_t time);
// The whole form. `service` names the product ("oppo.product"), the key ("oppo.key") and the places ("oppo.places").
std::string SignedForm(const nlohmann::ordered_json& data, const std::string& service, std::int64_t time);
std::string SwapPlaces(std::string text, const std::string& places);   // twice gives the text back; a short one stays
