// Scores as reports write them, with what the battle has changed: "1500 +20".
#pragma once
#include <string>

namespace PROTO_MATCH {
struct TReportPlayer;
}

std::string LadderScoreOf(const PROTO_MATCH::TReportPlayer& player);
std::string GhostScoreOf(const PROTO_MATCH::TReportPlayer& player);
