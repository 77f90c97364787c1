// Keeps it until his client has had the answer.
#include "tools/standin/servers/world/told_again.h"

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/base64.h"
#include "messages/PROTO_SHOP.h"
#include "tables/StdItem_Stuff.h"
#include "tools/standin/servers/world/lasting.h"

namespace standin {
struct UnheardGain {
  int number = 0;
  std::string role;
  std::uint32_t item = 0, count = 0;      // no item: it has words of its own
  std::uint8_t module = 0, command = 0;   // that say them
  std::string words;                      // in base64
  std::int64_t named = 0;                 // when his client does, if it shows something before
  bool hasArrived = false;                // in a game that goes on, also when its line breaks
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
void NoteThing(Room& room, int itemType, std::uint32_t thing) {
  const auto card = FirstRow<StdItem_Stuff>(
      [=](auto& item) { return item.item_type == itemType && std::uint32_t(item.item_to_xxx_param1) == thing; });
  if (card) NoteGain(room, std::uint32_t(card->id), 1);
}
void NoteWords(Room& room, Command command, const std::string& body) {
  Note(room, {.module = command.module, .command = command.number, .words = ToBase64(body)});
}

static List<UnheardGain*> GainsOf(Room& room) {
  List<UnheardGain*> gains;
  for (auto& gain : room.State<UnheardGains>().all)
    if (gain.role == room.role) gains.push_back(&gain);
  return gains;
}
void NameAfterShow(Room& room) {
  constexpr std::int64_t kShow = 7;   // seconds
  for (UnheardGain* gain : GainsOf(room)) gain->named = room.time() + kShow;
}
float UntilNamed(Room& room) {
  std::int64_t last = room.time();
  for (const UnheardGain* gain : GainsOf(room)) last = std::max(last, gain->named);
  return float(last - room.time());
}
void Arrived(Room& room, int latest) {
  for (UnheardGain* gain : GainsOf(room)) gain->hasArrived |= gain->number <= latest;
}
void BeginGame(Room& room) {
  for (UnheardGain* gain : GainsOf(room)) gain->hasArrived = false;
}

int LatestGain(Room& room) {
  const auto gains = GainsOf(room);
  return gains.empty() ? 0 : gains.back()->number;
}
void Heard(Room& room, int latest) {
  std::erase_if(room.State<UnheardGains>().all,
                [&](const auto& gain) { return gain.role == room.role && gain.number <= latest; });
}
void TellAgain(Room& room) {
  PROTO_SHOP::TSM_SHOP_SHOW_ITEM goods;
  for (const auto& gain : List<UnheardGain>(room.State<UnheardGains>().all))
    if (gain.role != room.role || gain.hasArrived)
      continue;
    else if (gain.item)
      FindOrAdd(goods.lottery, &PROTO_SHOP::TLottery::item_id, {.item_id = gain.item}).item_count += gain.count;
    else
      room.send({gain.module, gain.command}, FromBase64(gain.words).value_or(""));
  if (!goods.lottery.empty()) room.Send(PROTO_SHOP::SM_SHOP_SHOW_ITEM, goods);
}
}
