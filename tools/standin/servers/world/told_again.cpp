// Keeps it until his client has had the answer.
#include "tools/standin/servers/world/told_again.h"

#include "data/global/records.h"
#include "messages/PROTO_SHOP.h"
using PROTO_SHOP::TLottery;

namespace standin {
namespace {
struct Unheard {
  struct Gain {
    int number;
    std::string role;
    Ref<TLottery> goods;   // none: it has words of its own
    Command command;
    std::string words;
  };
  List<Gain> all;
  int count = 0;   // so far
};
}

static void Note(Room& room, Unheard::Gain gain) {
  if (!IsAnswered(room)) return;   // what comes by itself has its own ways to be told
  auto& unheard = room.State<Unheard>();
  gain.number = ++unheard.count;
  gain.role = room.role;
  unheard.all.push_back(std::move(gain));
}
void NoteGain(Room& room, std::uint32_t item, std::uint32_t count) {
  Note(room, {.goods = TLottery{.item_id = item, .item_count = count}});
}
void NoteWords(Room& room, Command command, std::string body) {
  Note(room, {.command = command, .words = std::move(body)});
}

int LatestGain(Room& room) {
  int latest = 0;
  for (const auto& gain : room.State<Unheard>().all)
    if (gain.role == room.role) latest = gain.number;
  return latest;
}
void Heard(Room& room, int latest) {
  std::erase_if(room.State<Unheard>().all,
                [&](const auto& gain) { return gain.role == room.role && gain.number <= latest; });
}
void TellAgain(Room& room) {
  const auto gains = Where(room.State<Unheard>().all, [&](const auto& gain) { return gain.role == room.role; });
  Heard(room, LatestGain(room));
  PROTO_SHOP::TSM_SHOP_SHOW_ITEM goods;
  for (const auto& gain : gains)
    if (gain.goods)
      FindOrAdd(goods.lottery, &TLottery::item_id, {.item_id = gain.goods->item_id}).item_count +=
          gain.goods->item_count;
    else
      room.send(gain.command, gain.words);
  if (!goods.lottery.empty()) room.Send(PROTO_SHOP::SM_SHOP_SHOW_ITEM, goods);
}
}
