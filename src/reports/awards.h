// What a player earned in a battle, added up by where it comes from.
#pragma once
#include <array>
#include <cstdint>

namespace PROTO_MATCH {
struct TReportPlayer;
}

enum AwardType { AwardType_Experience, AwardType_Gold, AwardType_Points, AwardType_Honour };   // Type of a TValueAward

struct BattleAwards {
  using Amounts = std::array<std::uint32_t, 4>;   // by type
  Amounts all{}, base{}, mvp{}, other{};
  std::uint32_t memberCard = 0, yearCard = 0;   // gold of one, experience of the other
};
BattleAwards AddUp(const PROTO_MATCH::TReportPlayer& player);
