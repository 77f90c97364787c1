// How the server's own chat names who speaks: beside his name stand his title and his fleet with his post there, at his
// picture his league and, abroad, his flag.
#pragma once
#include "data/tables/ladder_ids.h"
#include "engine/lang.h"

struct ChatRow;

struct Speaker {   // as his line tells it
  std::string fleet;
  std::uint32_t fleetLevel = 0;   // 0: he has none
  std::int64_t post = -1;         // EFleetJob
  std::uint32_t title = 0;
  std::int64_t ladder = -1;   // his score; below 0, or as large as it can be: none
  std::uint32_t ladderType = ELadderType_All;
  std::uint32_t nation = 0;
};
Speaker SpeakerOf(const std::string& roleId);   // as far as he is known, for lines that don't tell it
void ShowSpeaker(ChatRow& row, const Speaker& he);
