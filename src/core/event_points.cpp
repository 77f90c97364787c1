// Knows which marks there are, and names their fields.
#include "core/event_points.h"

#include <chrono>
#include <map>

#include "core/assets/resources.h"
#include "data/tables/byte_reader.h"
#include "data/tables/unpack.h"
#include "engine/lang.h"
#include "engine/lang/parse.h"
#include "engine/lang/written.h"

namespace {
struct GamePointChunk {
  int ID = 0, ChildID = 0, PosId = 0;   // PosId: the later mark that ends the time which begins here
  std::string Name;
  // Rows that share an ID are told apart by their child: ID 20002 with ChildID 5 is found under 5.
  // Field names still go by ID.
  int Key() const { return ChildID >= 1 ? ChildID : ID; }
};
struct Points {
  std::map<int, GamePointChunk> byId;
  std::map<std::string, int> ids;      // by name
  std::map<int, std::int64_t> spans;   // when they began, in milliseconds, by the mark that ends them
};
}

static std::string ReadText(ByteReader& reader) {   // its length in front, seven bits a byte
  std::size_t length = 0;
  std::uint8_t part = 0x80;
  // The low seven bits come first, and a set top bit means that another byte follows: 0x85 0x01
  // gives 5 + 128 = 133. At most four bytes are taken, so a length stays below 2^28.
  for (int shift = 0; part & 0x80 && shift < 28; shift += 7) {
    part = reader.Read<std::uint8_t>();
    length |= std::size_t(part & 0x7f) << shift;
  }
  std::string text;
  while (text.size() < length) text += reader.Read<char>();
  return text;
}
static Points ReadPoints() {
  Points points;
  // Without the table there are no marks, and each PointEvent returns without recording.
  const auto bytes = Gunzip(ResourceManagerSubsystem::LoadText("Datas/GamePoint"));
  if (!bytes || bytes->empty()) return points;
  Guard("the marks", [&] {
    ByteReader reader(*bytes);
    for (int rows = reader.Read(); rows > 0; --rows) {
      GamePointChunk row;
      for (int* id : {&row.ID, &row.ChildID, &row.PosId}) *id = ParseOrZero(ReadText(reader));
      row.Name = ReadText(reader);
      // A row without a positive ID is still read whole, to keep the reader in step, but isn't
      // stored. Of two rows with the same key or name the first stays.
      if (row.ID > 0) {
        points.byId.insert({row.Key(), row});
        points.ids.insert({row.Name, row.Key()});
      }
    }
  });
  return points;
}
// Read at the first use and then kept, since the running spans live in it too.
static Points& AllPoints() {
  static Points points = ReadPoints();
  return points;
}

// By ID, what stands between the bars
static const char* FieldsOf(int id) {
  static const std::map<int, const char*> names{
      {20003, "login_state"},
      {20004, "sl_server_id service_state"},
      {20005, "sl_server_id waiting_state"},
      {20006, "creat_role_state creat_fail_reason"},
      {20007, "role_login_state role_login_reason"},
      {20008, "role_name role_level vip_level phy_balance currency_info"},
      {20010, "taskid get_award_state"},
      {20011, "product_id product_type order_create_time game_order_id"},
      {20012, "guide_id guide_num"},
      {30002, "role_level vip_level optional_gift_type optional_gift_id gift_rewards"},
      {30005, "fight_id client_frame"},
      {30006, "dis_ip_port disconnect_des"},
      {30007, "con_ip_port connect_des"},
      {30008, "dis_ip_port typecmd_cmd disconnect_des socket_error"},
      {30009, "bullet_guid is_remote std_bullet_id"},
      {30011, "role_level vip_level"},
      {30012, "role_level vip_level"},
      {30013, "role_level vip_level Page2_id Page2_name"},
      {30014, "role_level vip_level Page2_id Page2_name Page3_id Page3_name"},
      {30015,
       "role_level vip_level Page2_id Page2_name Page3_id Page3_name shop_id shop_type shop_number shop_information"},
      {31000,
       "role_name role_level vip_level chat_channel chat_traget_role_id chat_traget_role_key chat_traget_server_id "
       "chat_traget_role_name chat_content"},
      {31001, "role_level vip_level button_id button_name button_level"}};
  // 30018 (WebShopOpenH5_3) becomes 30014 (WebShopOpen3), so both use one list of names.
  if (id >= WebShopOpenH5_1 && id <= WebShopOpenH5_4)
    id -= WebShopOpenH5_1 - WebShopOpen1;   // the same page, on the web
  const auto known = names.find(id);
  return known == names.end() ? "" : known->second;
}
static PointTable TableOf(const GamePointChunk& row, const std::string& text, std::int64_t duration) {
  PointTable table;
  // Here the text isn't split: it is the state as a whole, and the row's child tells which update
  // step it was.
  if (row.ID == UpdateGame) {
    table["update_id"] = ToText(row.ChildID);
    table["update_state"] = text;
  }
  if (row.ID == UpdateGame || row.ID == IntoGame) table["duration_time"] = ToText(duration);
  if (row.ID == CustomException) table["customException"] = text;
  const List<std::string> names = Split(FieldsOf(row.ID), " "), fields = Split(text, "|");
  // An ID without known fields may yield one empty name, which ends the loop at once.
  for (std::size_t i = 0; i < names.size() && !names[i].empty(); ++i) {
    // Too few values: the fields matched so far are still sent. Surplus values are ignored without
    // a warning.
    if (i >= fields.size()) {
      LogWarn(App, "【打点数据异常】 {0}", row.Name);
      break;
    }
    table[names[i]] = fields[i];
  }
  if (row.ID == OptionalGift) table["buy_result"] = "1";
  return table;
}

// `id` is a row's key, so the child's number where it has one. A mark first ends the span that
// waits for it, then begins its own, and is recorded last.
void PointEvent(int id, const std::string& fields) {
  Points& points = AllPoints();
  const auto row = points.byId.find(id);
  if (row == points.byId.end()) return;
  using namespace std::chrono;
  const std::int64_t now = duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
  std::int64_t duration = 0;
  // If mark 7 has PosId 8, its time is stored under 8; when 8 comes, the difference is its
  // duration. The entry is then erased, so another 8 without a new 7 gets 0.
  if (const auto began = points.spans.find(id); began != points.spans.end()) {
    duration = now - began->second;
    points.spans.erase(began);
  }
  // Insert doesn't overwrite: if the opening mark comes twice before its end, the time counts from
  // the first.
  if (row->second.PosId > 0) points.spans.insert({row->second.PosId, now});
  const PointTable table = TableOf(row->second, WithoutNoMarks(fields), duration);
  if (gRecordAction) gRecordAction(row->second.Name, ToText(row->second.ID), table);
}
void PointEvent(const std::string& key, const std::string& fields) {
  const auto& ids = AllPoints().ids;
  if (const auto id = ids.find(key); id != ids.end()) PointEvent(id->second, fields);
}
// Spans are stored under the mark that ends them, so `key` must name the closing mark, not the
// opening one.
void PointRemoveEvent(const std::string& key) {
  const auto& ids = AllPoints().ids;
  if (const auto id = ids.find(key); id != ids.end()) AllPoints().spans.erase(id->second);
}
