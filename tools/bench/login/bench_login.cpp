// Times what a login does with a rich player's data, beside the bare reading of the same bytes: the store should add
// little to it.
#include <malloc.h>

#include <chrono>
#include <cstdio>

#include "data/global/store.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "net/codec/handlers.h"

// Encodes a large player's data once, as pairs of command and body, and runs the same pairs
// through two paths: decoding into a list, and Dispatch, which also hands them to the store. The
// difference between the two printed lines is what the store adds. Measure clears the player
// before each round, so rounds do not build on each other.
struct Sent {
  Command command;
  std::string body;
};

static List<Sent> RichPlayer() {
  // The two commands without a body open the sequence, ahead of the lists; Dispatch gets them in
  // this order.
  List<Sent> all{{PROTO_ROOM_MAIN::SM_DATA_BEGIN, ""}, {PROTO_WARSHIP::SM_WARSHIP_LIST_INIT, ""}};
  PROTO_ITEM::TSM_ITEM_PACK items;
  for (std::uint32_t i = 1; i <= 5000; ++i)
    items.Items.push_back(PROTO_ITEM::TCltItemInfo{.ItemID = i, .StdItemId = 1200000 + i, .Count = i % 99});
  PROTO_WEAPON::TSM_WEAPON_LIST weapons;
  for (std::uint32_t i = 1; i <= 2000; ++i)
    weapons.Weapons.push_back(
        PROTO_WEAPON::TWeaponData{.WeaponID = i, .StdWeaponID = 21000 + i % 100, .Rank = 3, .Level = 4});
  PROTO_WARSHIP::TSM_WARSHIP_LIST ships;
  for (std::uint32_t i = 1; i <= 300; ++i) {
    PROTO_WARSHIP::TWarshipData ship{.StdWarshipID = 11000 + i, .Rank = 3, .Equiped = 1};
    for (std::uint32_t slot = 1; slot <= 6; ++slot) {
      ship.UnlockEquipSlot.push_back(slot);
      // The numbers run from 7, for ship 1 and slot 1, to 1806, for ship 300 and slot 6. So no
      // weapon is installed twice and each one is among the 2000 in the list.
      ship.InstalledWeapons.push_back(PROTO_WARSHIP::TInstalledWeapon{.WeaponID = i * 6 + slot, .EquipSlot = slot});
    }
    ships.Warships.push_back(ship);
  }
  all.push_back({PROTO_ITEM::SM_ITEM_PACK, Encode(items)});
  all.push_back({PROTO_WEAPON::SM_WEAPON_LIST, Encode(weapons)});
  all.push_back({PROTO_WARSHIP::SM_WARSHIP_LIST, Encode(ships)});
  return all;
}

// The best of some rounds, and what one round leaves in memory.
template <class Step>
static void Measure(const char* what, const Step& step) {
  // Must agree with the counts in RichPlayer, or the figures for one record are wrong. Slots and
  // installed weapons count as part of their ship.
  constexpr int kRecords = 5000 + 2000 + 300;
  double best = 1e9;
  std::size_t bytes = 0;
  for (int round = 0; round < 10; ++round) {
    ForgetPlayer();
    const std::size_t before = mallinfo2().uordblks;
    const auto start = std::chrono::steady_clock::now();
    // Keeps the decoded messages alive until memory is read again; otherwise bare reading would
    // seem to leave nothing. Freeing them falls outside the timed span.
    [[maybe_unused]] const auto kept = step();
    best = std::min(best, std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start).count());
    // Holds the last round's figure, while best may come from an earlier one.
    bytes = mallinfo2().uordblks - before;
  }
  std::printf("%-16s %8.2f ms, %6.3f us and %4zu bytes a record\n", what, best / 1000, best / kRecords,
              bytes / kRecords);
}

int main() {
  const List<Sent> all = RichPlayer();
  Measure("bare reading", [&] {
    List<AnyMessage> kept;
    for (const Sent& message : all) kept.push_back(DecodeBody(Direction::FromServer, message.command, message.body));
    return kept;
  });
  Measure("into the store", [&] {
    for (const Sent& message : all) Dispatch(message.command, message.body);
    return 0;
  });
}
