// Cuts between the records of a list. What a message says only once stands in each frame.
#include "tools/standin/servers/host/frames.h"

#include <algorithm>

#include "net/codec/registry.h"
#include "net/codec/schema.h"
#include "net/codec/wire.h"
#include "net/transport/frame.h"

namespace standin {
// Splits an encoded message that is too long for one frame into several that each decode by
// themselves. Fields that the schema marks as repeated are dealt out in their old order; the rest,
// unknown keys included, opens every frame. A body that fits, or whose command has no known
// schema, comes back whole.
List<std::string> InFrames(Command said, const std::string& body) {
  constexpr std::size_t kMost = kLongestFrame - kFrameHead;
  const CommandEntry* entry = FindCommand(Direction::FromServer, said);
  if (body.size() <= kMost || !entry || !entry->body) return {body};
  std::string once;
  List<std::string_view> records;
  for (WireReader in(body); in.at != in.end;) {
    const char* const start = in.at;
    const std::uint32_t key = in.Key();
    Skip(in, key, 0);
    const std::string_view field(start, std::size_t(in.at - start));
    const auto row = std::ranges::find(entry->body->fields, key, &Field::key);
    if (row != entry->body->fields.end() && row->rule == Rule::Repeated)
      records.push_back(field);
    else
      once += field;
  }
  List<std::string> frames{once};
  for (const std::string_view record : records) {
    // With 100 bytes said once and a limit of 1000, records of 500, 300 and 200 make two frames of
    // 900 and 300.
    if (frames.back().size() + record.size() > kMost) frames.push_back(once);
    frames.back() += record;
  }
  return frames;
}
}
