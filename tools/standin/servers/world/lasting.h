// State that all captains share and the servers keep while they rest:
//   NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(Market, all, refreshed)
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
    if constexpr (requires { T::kSchema; })
      record = FromJson<T>(JsonText(value));
    else
      record = value.get<T>();
  }
};
