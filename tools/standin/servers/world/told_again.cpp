// Keeps it until his client has had the answer.
#include "tools/standin/servers/world/told_again.h"

#include "data/global/records.h"
#include "engine/lang/base64.h"
#include "messages/PROTO_SHOP.h"
#include "tools/standin/servers/world/lasting.h"

namespace standin {
struct UnheardGain {
  int number = 0;
  std::string role;
  std::uint32_t item = 0, count = 0;      // no item: it has words of its own
  std::uint8_t module = 0, command = 0;   // that say them
  std::string words;                      // in base64
};
struct UnheardGains {   // his game may have ended with his line, and the servers with it
  List<UnheardGain> all;
  int last = 0;   // of the numbers
};
KEPT_FIELDS(UnheardGain, number, role, item, count, module, command, words)
KEPT_FIELDS(UnheardGains, all, last)
const Lasting<UnheardGains> kUnheard{"unheard-gains"};

static thread_local std::string gLate;   // whose old gains are handed over
LateGains::LateGains(Room& room) { gLate = room.role; }
LateGains::~LateGains() { gLate.clear(); }

static void Note(Room& room, UnheardGain gain) {
  if (!IsAnswered(room) && gLate != room.role) return;   // what comes by itself has its own ways to be told
  auto& unheard = room.State<UnheardGains>();
  gain.number = ++unheard.last;
  gain.role = room.role;
  unheard.all.push_back(std::move(gain));
}
void NoteGain(Room& room, std::uint32_t item, std::uint32_t count) { Note(room, {.item = item, .count = count}); }
void NoteWords(Room& room, Command command, const std::string& body) {
  Note(room, {.module = command.module, .command = command.number, .words = ToBase64(body)});
}

int LatestGain(Room& room) {
  int latest = 0;
  for (const auto& gain : room.State<UnheardGains>().all)
    if (gain.role == room.role) latest = gain.number;
  return latest;
}
void Heard(Room& room, int latest) {
  std::erase_if(room.State<UnheardGains>().all,
                [&](const auto& gain) { return gain.role == room.role && gain.number <= latest; });
}
void TellAgain(Room& room) {
  PROTO_SHOP::TSM_SHOP_SHOW_ITEM goods;
  for (const auto& gain : List<UnheardGain>(room.State<UnheardGains>().all))
    if (gain.role != room.role)
      continue;
    else if (gain.item)
      FindOrAdd(goods.lottery, &PROTO_SHOP::TLottery::item_id, {.item_id = gain.item}).item_count += gain.count;
    else
      room.send({gain.module, gain.command}, FromBase64(gain.words).value_or(""));
  if (!goods.lottery.empty()) room.Send(PROTO_SHOP::SM_SHOP_SHOW_ITEM, goods);
}
}
