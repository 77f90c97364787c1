// Keeps the captains apart, and writes them down in the words of scenarios.
#include "tools/standin/servers/world/world.h"

#include <openssl/sha.h>

#include <chrono>
#include <cstring>
#include <ctime>

#include "engine/device/files.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_ROLE.h"
#include "tools/decode/show_message.h"
#include "tools/standin/servers/world/message_text.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/lasting.h"

namespace standin {
constexpr int kFirstUser = 70001, kFirstRole = 1000042, kBetweenRoles = 1000;   // the scenario's friends are in between
constexpr const char* kNames[] = {"晨曦舰长", "远帆舰长", "铁锚舰长", "白浪舰长", "孤星舰长", "海雀舰长"};

World::World(const Scenario& scenario, const std::string& file) : mScenario(scenario), mFile(file) {
  common.states = &mStates;
  common.time = [this] { return Time(); };
  common.now = [] {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
  };
  common.to = [this](const std::string& role) { return RoomOf(Of(role)); };
  common.roles = [this] {
    List<std::string> roles;
    for (const Captain* captain : Played()) roles.push_back(captain->role);
    return roles;
  };
  if (!scenario.clock.empty()) mAhead = Later(Time(), scenario.clock) - Time();
  mPassed = Time();
  Load();
}

// Who is who

static std::string Digest(std::string_view text) {
  unsigned char digest[SHA256_DIGEST_LENGTH];
  SHA256(reinterpret_cast<const unsigned char*>(text.data()), text.size(), digest);
  std::string digits;
  for (const unsigned char byte : digest) digits += NumberText(std::uint64_t(byte), "x2");
  return digits;
}

List<Captain*> World::Played() {
  List<Captain*> played;
  for (auto& [role, captain] : mCaptains)
    if (!captain.user.empty()) played.push_back(&captain);
  return played;
}
Captain& World::NewCaptain(const std::string& user) {
  const int before = int(Played().size()), names = int(std::size(kNames));
  Captain& captain = Of(std::to_string(kFirstRole + before * kBetweenRoles));
  captain.user = user.empty() ? std::to_string(kFirstUser + before) : user;
  captain.name = kNames[before % names];
  if (before >= names) captain.name += std::to_string(before / names + 1);
  return captain;
}
Captain& World::OfAccount(std::string_view login) {
  const std::string account = Digest(login);
  for (Captain* captain : Played())
    if (captain->account == account) return *captain;
  Captain& captain = NewCaptain("");
  captain.account = account;
  return captain;
}
Captain& World::OfUser(const std::string& user) {
  for (Captain* captain : Played())
    if (captain->user == user) return *captain;
  return NewCaptain(user);
}
Captain& World::Of(const std::string& role) {
  Captain& captain = mCaptains[role];
  captain.role = role;
  return captain;
}

// What he has, and what he is told

Room World::RoomOf(Captain& captain) {
  Room room = common;
  room.role = captain.role;
  room.numbers = &captain.numbers;
  room.isThere = [&captain] { return bool(captain.send); };
  room.send = [&captain](Command command, const std::string& body) {
    if (captain.send) captain.send(command, body);
  };
  room.post = [&captain](Command command, const std::string& body) {
    captain.send ? captain.send(command, body) : captain.posted.push_back({command, body});
  };
  room.kept = [this, &captain](Command command, const Schema& schema, std::int64_t key) {
    return Kept(captain, command, schema, key);
  };
  return room;
}

// Of a message that is said for each ship, shop or source: which one. It is the first field.
static bool IsWide(const Field& field) { return field.kind == Kind::Int64 || field.kind == Kind::Uint64; }
static std::int64_t KeyOf(const Schema& schema, const void* record) {
  const Field& field = schema.fields[0];
  const char* place = static_cast<const char*>(record) + field.offset;
  if (field.rule == Rule::Repeated || field.kind > Kind::Uint64) return 0;
  const std::int64_t key =
      IsWide(field) ? *reinterpret_cast<const std::int64_t*>(place) : *reinterpret_cast<const std::uint32_t*>(place);
  return key ? key : kKeyZero;
}
static void SetKey(const Schema& schema, void* record, std::int64_t key) {
  const Field& field = schema.fields[0];
  if (key == kKeyZero) key = 0;
  std::memcpy(static_cast<char*>(record) + field.offset, &key, IsWide(field) ? 8 : 4);
}

std::shared_ptr<void> World::Kept(Captain& captain, Command command, const Schema& schema, std::int64_t key) const {
  std::shared_ptr<void>& record = captain.kept[{command, key}];
  if (record) return record;
  record = MakeMessage(schema);
  if (key) SetKey(schema, record.get(), key);
  for (const auto& [name, server] : mScenario.servers)
    for (const auto& [question, lines] : server.answers)
      for (const Line& line : lines) {
        if (line.body != &schema || line.command != command) continue;
        const auto told = MakeMessage(schema);
        const std::string body = EncodeText(schema, Filled(line.text, &captain));
        Decode(schema, told.get(), body);
        if (!key || KeyOf(schema, told.get()) == key) Decode(schema, record.get(), body);
      }
  return record;
}

std::string World::BodyOf(const Line& line, const Captain* captain) const {
  if (!line.body) return "";
  const std::string body = EncodeText(*line.body, Filled(line.text, captain));
  if (!captain || line.body->fields.empty()) return body;
  const auto told = MakeMessage(*line.body);
  Decode(*line.body, told.get(), body);
  for (const std::int64_t key : {KeyOf(*line.body, told.get()), std::int64_t(0)})
    if (const auto kept = captain->kept.find({line.command, key}); kept != captain->kept.end())
      return Encode(*line.body, kept->second.get());
  return body;
}

static std::string NameOf(const Captain& captain) {
  const auto role = captain.kept.find({PROTO_ROLE::SM_ROLE_INFO, 0});
  if (role == captain.kept.end()) return captain.name;
  const auto& info = static_cast<const PROTO_ROLE::TSM_ROLE_INFO*>(role->second.get())->RoleInfo;
  return info ? ToText(info->Name) : captain.name;
}

std::string World::Filled(std::string text, const Captain* captain) const {
  if (text.find('$') == text.npos) return text;
  for (const auto& [name, server] : mScenario.servers)
    if (const std::string port = "$" + name + "_port"; text.find(port) != text.npos)
      text = Replace(text, port, std::to_string(common.port(name)));
  if (captain) {
    text = Replace(text, "$captain", Replace(Replace(NameOf(*captain), "\\", "\\\\"), "\"", "\\\""));
    text = Replace(Replace(text, "$role", captain->role), "$user", captain->user);
  }
  constexpr int kDay = 86400;
  return Replace(Replace(text, "$tomorrow", std::to_string(Time() + kDay)), "$now", std::to_string(Time()));
}

const NumberName kIsKnown{"is known"};
void World::Meet(Captain& captain) {
  Room room = RoomOf(captain);
  if (!std::exchange(room.Number(kIsKnown), 1)) Happen(FirstLogin, room);
}
void World::Enter(Captain& captain) {
  Room room = RoomOf(captain);
  Happen(EachLogin, room);
  for (const auto& [command, body] : std::exchange(captain.posted, {})) room.send(command, body);
}

// What time it is

std::int64_t World::Time() const { return std::time(nullptr) + mAhead; }

void World::Begin() {
  for (Captain* captain : Played()) {
    Room room = RoomOf(*captain);
    Happen(EachStart, room);
  }
  Pass();
}
void World::Pass() {
  const std::int64_t last = std::exchange(mPassed, Time());
  const bool isMorning = MorningOf(last) < MorningOf(mPassed), isMonday = MondayOf(last) < MondayOf(mPassed);
  if (std::exchange(mShared, mPassed) != mPassed && !Played().empty()) {
    Room anyone = RoomOf(Of(""));
    Happen(SharedSecond, anyone);
  }
  for (Captain* captain : Played()) {
    Room room = RoomOf(*captain);
    Happen(EachSecond, room);
    if (isMorning) Happen(EachMorning, room);
    if (isMonday) Happen(EachMonday, room);
  }
}

void World::MoveClock(const std::string& words) {
  mAhead += Later(Time(), words) - Time();
  for (Captain* captain : Played())
    RoomOf(*captain).Send(PROTO_COMMON::SM_SERVER_TIME, {.ServerTime = std::uint64_t(Time())});
  Pass();
}

// The file: `state NAME JSON` of all together, `captain ROLE USER ACCOUNT NAME`, and below it what he has

std::map<std::string, LastingState>& LastingStates() {
  static std::map<std::string, LastingState> states;
  return states;
}

static const CommandEntry* Named(std::string_view name) {
  for (const CommandEntry* entry : AllCommands())
    if (entry->direction == Direction::FromServer && name == entry->name) return entry;
  return nullptr;
}
static std::string Show(Command command, std::string_view body) {
  const CommandEntry* entry = FindCommand(Direction::FromServer, command);
  return Format("{0} {1}", entry->name, entry->body ? Replace(ShowMessage(*entry->body, body), "\n", " ") : "");
}

void World::Save() const {
  if (mFile.empty()) return;
  std::string text = Format("time {0} {1}\n", mAhead, mPassed);
  for (const auto& [type, lasting] : LastingStates())
    if (const auto state = mStates.find(type); state != mStates.end())
      text += Format("state {0} {1}\n", lasting.name, lasting.write(state->second.get()));
  for (const auto& [role, captain] : mCaptains) {
    const auto word = [](const std::string& text) { return text.empty() ? "-" : text; };
    text += Format("captain {0} {1} {2} {3}\n", role, word(captain.user), word(captain.account), word(captain.name));
    for (const auto& [name, number] : captain.numbers) text += Format("  number {0} {1}\n", number, name);
    for (const auto& [command, body] : captain.posted) text += Format("  posted {0}\n", Show(command, body));
    for (const auto& [place, record] : captain.kept) {
      const CommandEntry* entry = FindCommand(Direction::FromServer, place.first);
      text += Format("  said {0} {1}\n", place.second, Show(place.first, Encode(*entry->body, record.get())));
    }
  }
  if (!WriteFileAtomically(mFile, text, true)) LogError(Net, "the servers can't write {0}", mFile);
}

void World::Load() {
  Captain* captain = nullptr;
  for (const std::string& line : Split(mFile.empty() ? "" : ReadFile(mFile).value_or(""), "\n"))
    if (!line.empty()) Guard("a line of what the servers kept", [&] { LoadLine(Trim(line), captain); });
}
void World::LoadLine(std::string_view line, Captain*& captain) {
  constexpr std::string_view kCaptain = "captain ", kShared = " - - -";   // what many share may have spaces in its name
  const auto words = Split(std::string(line), " ");
  const auto from = [&](std::size_t word) {   // the rest of the line
    std::size_t at = 0;
    for (; word > 0 && at != line.npos; --word) at = line.find(' ', at + 1);
    return std::string(Trim(line.substr(std::min(at, line.size()))));
  };
  if (words[0] == "time")
    mAhead = ParseStrict<std::int64_t>(words[1]), mPassed = ParseStrict<std::int64_t>(words[2]);
  else if (words[0] == "state") {
    for (const auto& [type, lasting] : LastingStates())
      if (lasting.name == words[1]) mStates[type] = lasting.read(from(2));
  } else if (words[0] == "captain" && line.ends_with(kShared)) {
    captain = &Of(std::string(line.substr(kCaptain.size(), line.size() - kCaptain.size() - kShared.size())));
  } else if (words[0] == "captain") {
    const auto text = [](const std::string& word) { return word == "-" ? "" : word; };
    captain = &Of(words[1]);
    captain->user = text(words[2]), captain->account = text(words[3]), captain->name = text(from(4));
  } else if (words[0] == "number")
    captain->numbers[from(2)] = ParseStrict<std::int64_t>(words[1]);
  else if (const CommandEntry* entry = Named(words[words[0] == "said" ? 2 : 1])) {   // none: a newer version lacks it
    const std::string body = entry->body ? EncodeText(*entry->body, from(words[0] == "said" ? 3 : 2)) : "";
    if (words[0] == "posted") return captain->posted.push_back({entry->command, body});
    auto record = MakeMessage(*entry->body);
    Decode(*entry->body, record.get(), body);
    captain->kept[{entry->command, ParseStrict<std::int64_t>(words[1])}] = record;
  }
}
}
