// Shows and unpacks what is in a box.
#include "tools/standin/servers/topics/player/boxes.h"

#include "data/global/records.h"
#include "messages/PROTO_SHOP.h"
#include "tables/StdItem_Stuff.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_SHOP;

namespace standin {
// Looks up what a box holds and hands it out. ContentsOf gathers the rows of two server lists by
// box number; the preview sends them as they are, while Unpack splits them by ItemType into sure
// things and candidates for a draw. A crate that is used goes through Unpack with its own id as
// the box number, so preview and use read the same rows.
enum Certainty : std::uint32_t { kSure, kMaybe };

List<TFleetItem> ContentsOf(std::uint32_t box) {
  List<TFleetItem> contents;
  for (const char* list : {"player/server/boxes", "shops/server/boxes"})
    for (const ServerRow& row : ServerList(list))
      if (row.Number("BoxID") == box) contents.push_back(row.As<TFleetItem>());
  return contents;
}

void Unpack(Room& room, std::uint32_t box, std::uint32_t count) {
  // Adds up repeats by item: two boxes with 3 sure pieces each and one draw of 5 of the same item
  // give 11 in a single Give.
  std::map<std::uint32_t, std::uint32_t> found;
  const auto contents = ContentsOf(box);
  const auto maybe = Where(contents, [](const TFleetItem& item) { return item.ItemType == kMaybe; });
  for (const TFleetItem& item : contents)
    if (item.ItemType == kSure) found[item.ItemID] += item.ItemCount * count;
  // Each box opened brings one draw of its own; without candidates the loop is skipped, so a box
  // may hold sure things alone.
  for (std::uint32_t i = 0; i < count && !maybe.empty(); ++i) {
    const TFleetItem& item = Drawn(maybe);
    found[item.ItemID] += item.ItemCount;
  }
  // Has to live until the function ends, so that it spans all the gifts below.
  const Together panel(room);
  for (const auto& [item, pieces] : found) Give(room, item, pieces);
}

static void UnpackCrate(Room& room, const StdItem_Stuff& crate, std::uint32_t count) {
  Unpack(room, std::uint32_t(crate.id), count);
}
constexpr int kCrates = 23;   // item_type
const Uses kUnpacking{kCrates, UnpackCrate};

static void TellContents(Room& room, const TCM_SHOP_GET_ALLITEM& ask) {
  const auto contents = ContentsOf(ask.ItemID);
  room.Send(SM_SHOP_ALLITEM, {.ItemID = ask.ItemID, .Items = {contents.begin(), contents.end()}});
}
const Answer kPreview{CM_SHOP_GET_ALLITEM, TellContents};
}
