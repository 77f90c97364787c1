// State that all captains share and the servers keep while they rest:
//   KEPT_FIELDS(Market, all, refreshed)
//   const Lasting<Market> kGoodsOnSale{"market"};   // from now on room.State<Market>() is as the servers left it
// Messages may stand in it, behind a Ref.
#pragma once
#include <nlohmann/json.hpp>

#include "engine/lang/json.h"
#include "net/codec/record_json.h"
#include "tools/standin/servers/world/room.h"

namespace standin {
struct LastingState {
  std::string name;   // one word, in the kept file
  std::string (*write)(const void*);
  std::shared_ptr<void> (*read)(const std::string& json);
};
std::map<std::string, LastingState>& LastingStates();   // by type, as Room::State tells them apart

// One that another version left out, or wrote otherwise, stays as it is.
template <class T>
void ReadKept(const nlohmann::json& fields, const char* name, T& value) {
  const auto field = fields.find(name);
  if (field == fields.end()) return;
  try {
    value = field->template get<T>();
  } catch (const nlohmann::json::exception&) {
  }
}
#define READ_KEPT(field) ::standin::ReadKept(nlohmann_json_j, #field, nlohmann_json_t.field);
#define KEPT_FIELDS(Type, ...)                                                          \
  inline void to_json(nlohmann::json& nlohmann_json_j, const Type& nlohmann_json_t) {   \
    NLOHMANN_JSON_EXPAND(NLOHMANN_JSON_PASTE(NLOHMANN_JSON_TO, __VA_ARGS__))            \
  }                                                                                     \
  inline void from_json(const nlohmann::json& nlohmann_json_j, Type& nlohmann_json_t) { \
    NLOHMANN_JSON_EXPAND(NLOHMANN_JSON_PASTE(READ_KEPT, __VA_ARGS__))                   \
  }

template <class T>
struct Lasting {
  explicit Lasting(const char* name) {
    LastingStates()[typeid(T).name()] = {
        name, [](const void* state) { return JsonText(nlohmann::json(*static_cast<const T*>(state))); },
        [](const std::string& json) -> std::shared_ptr<void> {
          return std::make_shared<T>(ParseJson(json).template get<T>());
        }};
  }
};
}

template <class T>
struct nlohmann::adl_serializer<Ref<T>> {
  static void to_json(json& value, const Ref<T>& record) {
    if constexpr (requires { T::kSchema; })
      value = ParseJson(ToJson(*record));
    else
      value = *record;
  }
  static void from_json(const json& value, Ref<T>& record) {
    if constexpr (requires { T::kSchema; }) {
      json fitting = json::object();
      for (const auto& [name, field] : value.items())
        if (FromJson<T>(JsonText(json{{name, field}}))) fitting[name] = field;
      record = FromJson<T>(JsonText(fitting));
    } else
      record = value.get<T>();
  }
};
