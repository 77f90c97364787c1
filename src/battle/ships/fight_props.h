// Fight properties: what the server counts of a unit, as numbered whole numbers. Actors declare what they read as rows:
//   constexpr PropRow<ShipPlayer> kStats[] = {{AtSea::Turning, &ShipPlayer::mShipRotateSpeed}, …};
// A property that a message leaves out changes nothing.
#pragma once
#include <optional>
#include <span>

#include "battle/control/ActorController.h"
#include "data/tables/property_ids.h"

namespace PROTO_ARENA_LOGIC {
struct TBuffInfo;
struct TFightFlag;
struct TFightProp;
}

template <class T>
struct PropRow {
  SeaProperty property;
  float T::* value;
};

inline std::optional<float> ReadProp(const FightProps& props, const SeaProperty& property) {
  const int* value = props.TryGet(property);
  return value ? std::optional(float(*value) / property.divisor) : std::nullopt;
}
template <class T>
void ReadProps(const FightProps& props, std::span<const PropRow<T>> rows, T& into) {
  for (const PropRow<T>& row : rows)
    if (const auto value = ReadProp(props, row.property)) into.*row.value = *value;
}

namespace NetPropertyHelper {
FightProps GetProperyMapping(const List<Ref<PROTO_ARENA_LOGIC::TFightProp>>& props);   // of two with one id the later
FightFlags GetFlagMapping(const List<Ref<PROTO_ARENA_LOGIC::TFightFlag>>& flags);
}
void AddBuff(ActorController& actor, int guid, const PROTO_ARENA_LOGIC::TBuffInfo& buff, std::uint32_t layers,
             bool showEffect, bool playerAdd, BufferType type = BufferType::WarShip);
