// Keeps the captains apart, and writes them down in the words of scenarios.
#include "tools/standin/servers/world/world.h"

#include <sys/timex.h>

#include <algorithm>
#include <chrono>
#include <cstring>
#include <ctime>
#include <set>

#include "engine/lang/base64.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "tools/decode/show_message.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/lasting.h"
#include "tools/standin/servers/world/made_names.h"
#include "tools/standin/servers/world/message_text.h"
#include "tools/standin/servers/world/spoken.h"
#include "tools/standin/servers/world/told_again.h"
#include "tools/standin/servers/world/works.h"

namespace standin {
constexpr std::int64_t kDay = 86400;
constexpr std::int64_t kFirstVersion = 1'795'000'000;   // November 2026

constexpr int kFirstUser = 70001, kFirstRole = 1000042, kBetweenRoles = 1000;   // the scenario's friends are in between
constexpr const char* kNames[] = {"晨曦舰长", "远帆舰长", "铁锚舰长", "白浪舰长", "孤星舰长", "海雀舰长"};
const MadeNames kMadeNames{[] {   // until they choose others
  return List<std::string>{"晨曦舰长|Captain Dawn",     "远帆舰长|Captain Farsail",  "铁锚舰长|Captain Anchor",
                           "白浪舰长|Captain Whitecap", "孤星舰长|Captain Lonestar", "海雀舰长|Captain Petrel"};
}};

static double SecondsBy(clockid_t clock) {
  timespec now{};
  clock_gettime(clock, &now);
  return double(now.tv_sec) + double(now.tv_nsec) / 1e9;
}

World::World(const Scenario& scenario, const std::string& file) : mScenario(scenario), mFile(file) {
  common.states = &mStates;
  common.time = [this] { return Time(); };
  common.now = [] { return SecondsBy(CLOCK_MONOTONIC); };
  common.slept = [] { return SecondsBy(CLOCK_BOOTTIME) - SecondsBy(CLOCK_MONOTONIC); };
  common.to = [this](const std::string& role) { return RoomOf(Of(role)); };
  common.roles = [this] {
    List<std::string> roles;
    for (const Captain* captain : Played()) roles.push_back(captain->role);
    return roles;
  };
  if (!scenario.clock.empty()) mAhead = Later(Time(), scenario.clock) - Time();
  mPassed = mNow = Time();
  for (const auto& [name, server] : scenario.servers)
    for (const auto& [question, lines] : server.answers)
      for (const Line& line : lines) LearnNamesIn(line.text);
  Load();
}

// Who is who

List<Captain*> World::Played() {
  List<Captain*> played;
  for (auto& [role, captain] : mCaptains)
    if (!captain.user.empty()) played.push_back(&captain);
  return played;
}
Captain& World::NewCaptain(const std::string& user) {
  const int names = int(std::size(kNames));
  int before = int(Played().size());
  const auto roleOf = [](int place) { return std::to_string(kFirstRole + place * kBetweenRoles); };
  const auto isTaken = [&](int place) {   // perhaps by one whose line couldn't be read, and who may come back
    const std::string role = roleOf(place), line = Format("captain {0} ", role);
    return std::ranges::any_of(
               Played(),
               [&](auto* one) { return one->role == role || one->user == std::to_string(kFirstUser + place); }) ||
           std::ranges::any_of(mForeign, [&](auto& one) { return (one + " ").starts_with(line); });
  };
  while (isTaken(before)) ++before;
  Captain& captain = Of(roleOf(before));
  captain.user = user.empty() ? std::to_string(kFirstUser + before) : user;
  captain.name = kNames[before % names];
  if (before >= names) captain.name += std::to_string(before / names + 1);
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
  room.send = [&captain, role = room.role](Command command, const std::string& body) {
    NoteTold(role, command);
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
static bool IsKey(const Field& field) { return field.rule != Rule::Repeated && field.kind <= Kind::Uint64; }
static bool IsWide(const Field& field) { return field.kind == Kind::Int64 || field.kind == Kind::Uint64; }
static std::int64_t KeyOf(const Schema& schema, const void* record) {
  const Field& field = schema.fields[0];
  const char* place = static_cast<const char*>(record) + field.offset;
  if (!IsKey(field)) return 0;
  const std::int64_t key =
      IsWide(field) ? *reinterpret_cast<const std::int64_t*>(place) : *reinterpret_cast<const std::uint32_t*>(place);
  return key ? key : kKeyZero;
}
static void SetKey(const Schema& schema, void* record, std::int64_t key) {
  const Field& field = schema.fields[0];
  if (!IsKey(field)) return;   // whoever asks for it knows whose it is
  if (key == kKeyZero) key = 0;
  std::memcpy(static_cast<char*>(record) + field.offset, &key, IsWide(field) ? 8 : 4);
}

std::shared_ptr<void> World::Kept(Captain& captain, Command command, const Schema& schema, std::int64_t key) const {
  std::shared_ptr<void>& record = captain.kept[{command, key}];
  if (record) return record;
  record = MakeMessage(schema);
  if (key) SetKey(schema, record.get(), key);
  for (const Line& line : FirstOf(captain, command)) {
    if (line.body != &schema) continue;
    const auto told = MakeMessage(schema);
    const std::string body = Encoded(line, &captain);
    Decode(schema, told.get(), body);
    if (!key || KeyOf(schema, told.get()) == key) Decode(schema, record.get(), body);
  }
  return record;
}
Lines World::FirstOf(const Captain& captain, Command command) const {
  Lines first;
  const auto add = [&](const Lines& lines) {
    for (const Line& line : lines)
      if (line.command == command) first.push_back(line);
  };
  add(captain.given);
  if (!first.empty()) return first;
  for (const auto& [name, server] : mScenario.servers)
    for (const auto& [question, lines] : server.answers) add(lines);
  return first;
}

std::string World::Encoded(const Line& line, const Captain* captain) const {
  return (line.isKept ? EncodeKeptText : EncodeText)(*line.body, Filled(line.text, captain));
}
std::string World::BodyOf(const Line& line, const Captain* captain) const {
  if (!line.body) return "";
  const std::string body = Encoded(line, captain);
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

std::string World::ToldTo(const Captain& captain, Command command, std::string_view body) {
  const auto isTyped = [&](const std::string& name) {
    return std::ranges::any_of(Played(), [&](Captain* one) { return NameOf(*one) == name && name != one->name; });
  };
  return WithNamesIn(captain.readsEnglish, command, body, isTyped);
}

// What the list of servers says of his captain: he has one on the first of them, once he has made him.
std::string World::WithHisServer(const std::string& text, const Captain* captain) const {
  if (text.find("$his_server") == text.npos) return text;
  Ref<PROTO_ROLE::TcltRoleInfo> role;
  if (captain && !captain->role.empty()) {
    Captain known = *captain;   // who only looks at the list has nothing more afterwards
    const Command command = PROTO_ROLE::SM_ROLE_INFO;
    const auto told = Kept(known, command, *FindCommand(Direction::FromServer, command)->body, 0);
    role = static_cast<const PROTO_ROLE::TSM_ROLE_INFO*>(told.get())->RoleInfo;
  }
  if (!role)
    return Replace(Replace(text, "$his_server", "0"), "$his_captain",
                   R"(have_role: 2 role_name: "" role_level: 0 role_vip: 0)");
  const std::string his = Format(R"(have_role: 1 role_name: "$captain" role_level: {0} role_vip: 0
    role_list {{ role_name: "$captain" role_level: {0} login_time: $now }})",
                                 role->MilitaryRank);
  return Replace(Replace(text, "$his_server", "1"), "$his_captain", his);
}

std::string World::Filled(std::string text, const Captain* captain) const {
  if (text.find('$') == text.npos) return text;
  text = WithHisServer(text, captain);
  for (const auto& [name, server] : mScenario.servers)
    if (const std::string port = "$" + name + "_port"; text.find(port) != text.npos)
      text = Replace(text, port, std::to_string(common.port(name)));
  if (captain) {
    text = Replace(text, "$captain", Replace(Replace(NameOf(*captain), "\\", "\\\\"), "\"", "\\\""));
    text = Replace(Replace(text, "$role", captain->role), "$user", captain->user);
    text = Replace(text, "$token", captain->token);
  }
  text = SpokenWithin(text);
  return Replace(Replace(text, "$tomorrow", std::to_string(Time() + kDay)), "$now", std::to_string(Time()));
}

const NumberName kIsKnown{"is known"};
// What a scenario gives him at first is his from now on, whatever a later version of it says. That one only adds to it.
void World::KeepFirstThings(Captain& captain) const {
  const auto lobby = mScenario.servers.find("lobby");
  if (lobby == mScenario.servers.end()) return;
  std::set<Command> known;
  for (const Line& line : captain.given) known.insert(line.command);
  for (const Command question : {Command(PROTO_ROOM_MAIN::CM_READY), kNeverAsked}) {
    const auto lines = lobby->second.answers.find(question);
    if (lines == lobby->second.answers.end()) continue;
    for (const Line& line : lines->second)
      if (line.body && !known.contains(line.command)) captain.given.push_back(line);
  }
}
Lines World::AtLogin(const Captain& captain, const Lines& today) const {
  std::set<Command> known, told;
  for (const Line& line : today) known.insert(line.command);
  const auto& answers = mScenario.servers.at("lobby").answers;
  if (const auto has = answers.find(kNeverAsked); has != answers.end())
    for (const Line& line : has->second) known.insert(line.command);
  Lines lines;
  const auto tell = [&](const auto& isDue) { std::ranges::copy_if(captain.given, std::back_inserter(lines), isDue); };
  for (const Line& line : today) {
    if (!line.body) lines.push_back(line);
    if (!line.body || told.contains(line.command)) continue;
    if (told.empty()) tell([&](const Line& his) { return !known.contains(his.command); });
    told.insert(line.command);
    tell([&](const Line& his) { return his.command == line.command; });
  }
  return lines;
}
void World::Meet(Captain& captain) {
  KeepFirstThings(captain);
  Room room = RoomOf(captain);
  if (!std::exchange(room.Number(kIsKnown), 1)) Happen(FirstLogin, room);
}
bool World::HasPlayed(const Captain& captain) { return captain.numbers.contains(kIsKnown.words); }
void World::Enter(Captain& captain) {
  Room room = RoomOf(captain);
  Happen(EachLogin, room);
  {
    const LateGains late(room);
    for (const auto& [command, body] : std::exchange(captain.posted, {})) NoteWords(room, command, body);
  }
  TellAgain(room);
  if (mFile.HasFailed()) TellOfFailure(room);
}

// What time it is

std::int64_t World::Time() const {
  const std::int64_t own = OwnTime();
  return own + LeadOver(own);
}

void World::Begin() {
  FollowMachine();
  for (Captain* captain : Played()) {
    Room room = RoomOf(*captain);
    Happen(EachStart, room);
  }
  Pass();
}

// The machine's clock was wrong, and is set right, or the other way round. By less than a day the servers' own follows
// it back, and only mornings and Mondays wait until the latest time is reached again, so that none comes twice; else it
// goes on from there, at the same hour of the same weekday, until the machine's has overtaken it. An empty battery's
// clock knows no weekday: there nothing is skipped, and what is his for a while lasts.
std::int64_t World::LeadOver(std::int64_t own) const {
  if (const std::int64_t since = DoubtedSince(own)) return since == mDoubted ? mLead : mNow - own;
  if (own >= mPassed) return 0;
  if (mLead && !mDoubted && std::abs(own + mLead - mPassed) < kDay) return mLead;
  if (mPassed - own >= kDay && machineTime() < kFirstVersion) return mPassed - own;
  return mPassed - own < kDay ? 0 : WeeksLater(own, mPassed) - own;
}
bool IsKeptByTimeServer() {
  timex state{};
  return adjtimex(&state) >= 0 && !(state.status & STA_UNSYNC);
}
std::int64_t SecondsSinceBoot() { return std::int64_t(SecondsBy(CLOCK_BOOTTIME)); }   // also those that it slept
bool World::IsMovedByHand(std::int64_t machine) const {                               // while the servers run
  return mMachine && std::abs(machine - mMachine - (secondsAwake() - mAwake)) >= kDay;
}
// Without a time server, a leap of two years is believed when the machine has said so for three days. Until then the
// servers' clock goes on from where it stood: one evening with a wrong one would end all that is his for a while. Who
// comes back after a year is believed at once: what he rents that evening would end when the clock follows. A day is
// enough if it has gone back, or if it was set while the servers ran.
std::int64_t World::DoubtedSince(std::int64_t own) const {   // by the machine's clock; 0: it isn't doubted
  constexpr std::int64_t kLeap = 730 * kDay, kBelieved = 3 * kDay;
  if (isMachineTimeSure()) return 0;
  const std::int64_t machine = own - mAhead, leap = own - mNow;
  const bool wasBehind = mLead > 0 && leap > 0 && leap <= kLeap;
  if (!mNow || wasBehind || std::abs(leap) < kDay) return 0;   // it is set right
  if (IsMovedByHand(machine)) return machine;
  if (mDoubted && machine >= mDoubted) return machine - mDoubted < kBelieved ? mDoubted : 0;
  const bool isNewlyBehind = leap < 0 && !mLead && machine >= kFirstVersion;
  return leap > kLeap || isNewlyBehind ? machine : 0;
}
void World::FollowMachine() {
  const std::int64_t own = OwnTime(), lead = LeadOver(own), since = DoubtedSince(own);
  bool isMoved = std::exchange(mLead, lead) != lead;
  if (const std::int64_t back = mNow - own - lead; back > 0) {
    MoveWorksBack(back);
    isMoved = true;
  }
  const bool isAhead = own > mNow;
  mNow = own + lead;
  mMachine = own - mAhead;
  mAwake = secondsAwake();
  if (std::exchange(mDoubted, since) != since && since && isAhead && gTellPlayer)
    gTellPlayer("This computer's clock has leapt far ahead. If that is right, the servers follow it in three days.");
  if (isMoved) TellTime();
}
void World::MoveWorksBack(std::int64_t seconds) {
  List<Room> captains;
  for (Captain* captain : Played()) captains.push_back(RoomOf(*captain));
  if (captains.empty()) return;
  Room anyone = RoomOf(Of(""));
  MoveAll(captains, anyone, {.now = Time(), .seconds = seconds});
}
void World::Pass() {
  FollowMachine();
  PassTime();
  if (common.now() >= mNextSave) Save();
  if (!mFile.HasFailed())
    mHasTold = false;
  else if (!std::exchange(mHasTold, true))
    TellOfFailure();
}
void World::PassTime() {
  const std::int64_t last = std::exchange(mPassed, std::max(mPassed, mNow));
  const bool isMorning = MorningOf(last) < MorningOf(mPassed), isMonday = MondayOf(last) < MondayOf(mPassed);
  if (std::exchange(mShared, mNow) != mNow && !Played().empty()) {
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
  mAhead += Later(Time(), words) - OwnTime();
  mLead = mDoubted = 0;
  mNow = OwnTime();   // a leap that nobody doubts
  TellTime();
  Pass();
  Save();   // a kill a moment later mustn't bring the same day again
}
void World::TellTime() {
  for (Captain* captain : Played())
    RoomOf(*captain).Send(PROTO_COMMON::SM_SERVER_TIME, {.ServerTime = std::uint64_t(Time())});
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

// Clients choose some names, which must not look like lines of their own.
static std::string InOneLine(const std::string& name) { return Replace(name, "\n", " "); }

// What only another version knows comes first: if this one has learnt it meanwhile, what it writes itself counts.
std::string World::Written() const {
  std::string text =
      Format("time {0} {1} {2} {3} {4}\nscenario {5}\n", mAhead, mPassed, mLead, mNow, mDoubted, mScenario.name);
  for (const std::string& line : mForeign) text += line + "\n";
  for (const auto& [type, lasting] : LastingStates())
    if (const auto state = mStates.find(type); state != mStates.end())
      text += Format("state {0} {1}\n", lasting.name, lasting.write(state->second.get()));
  for (const auto& [role, captain] : mCaptains) {
    const auto word = [](const std::string& text) { return text.empty() ? "-" : text; };
    text += Format("captain {0} {1} {2} {3}\n", InOneLine(role), word(captain.user), word(captain.account),
                   word(captain.name));
    for (const std::string& line : captain.foreign) text += "  " + line + "\n";
    for (const NamedLogin& login : captain.logins)
      text += Format("  login {0} {1} {2}\n", login.salt, login.digest, ToBase64(login.name));
    for (const Line& line : captain.given)
      text += Format("  given {0} {1}\n", FindCommand(Direction::FromServer, line.command)->name, line.text);
    for (const auto& [name, number] : captain.numbers) text += Format("  number {0} {1}\n", number, InOneLine(name));
    for (const auto& [command, body] : captain.posted) text += Format("  posted {0}\n", Show(command, body));
    for (const auto& [place, record] : captain.kept) {
      const CommandEntry* entry = FindCommand(Direction::FromServer, place.first);
      text += Format("  said {0} {1}\n", place.second, Show(place.first, Encode(*entry->body, record.get())));
    }
  }
  return text;
}

// The more there is, the longer it takes, and everybody waits for it.
void World::Save() {
  constexpr double kLeast = 5, kTimes = 50;   // seconds; what it took
  const double start = common.now();
  if (!mFile.IsKept()) return;
  mFile.Write(Written());
  mNextSave = common.now() + std::max(kLeast, kTimes * (common.now() - start));
}
void World::TellOfFailure(Room& room) { room.Send(PROTO_CHAT::SM_HORSE_LAMP, {.Text = "ID_Server_CannotSave"}); }
void World::TellOfFailure() {
  for (Captain* captain : Played()) {
    Room room = RoomOf(*captain);
    TellOfFailure(room);
  }
  if (gTellPlayer)
    gTellPlayer(
        "What you have can't be saved: is the disk full, or its folder read-only? It is tried again and again.");
}

static std::string From(const std::string& line, int word) {   // the rest of it
  std::size_t at = 0;
  for (; word > 0 && at != line.npos; --word) at = line.find(' ', at + 1);
  return std::string(Trim(std::string_view(line).substr(std::min(at, line.size()))));
}

void World::Load() {
  Captain* captain = nullptr;
  for (const std::string& line : Split(mFile.Read(), "\n")) {
    const std::string text(Trim(line));
    if (text.empty()) continue;
    const bool isHis = captain && line.starts_with(' ');
    if (!isHis) captain = nullptr;   // nobody gets what stands below a line that isn't understood
    bool isKnown = false;
    Guard("a line of what the servers kept",
          [&] { isKnown = isHis ? LoadHis(*captain, text) : LoadLine(text, captain); });
    if (!isKnown) (isHis ? captain->foreign : mForeign).push_back(isHis ? text : line);
  }
}
bool World::LoadLine(const std::string& line, Captain*& captain) {
  constexpr std::string_view kCaptain = "captain ", kShared = " - - -";   // what many share may have spaces in its name
  const auto words = Split(line, " ");
  if (words[0] == "scenario") return true;   // it was chosen before
  if (words[0] == "time") {
    mAhead = ParseStrict<std::int64_t>(words[1]);
    mPassed = ParseStrict<std::int64_t>(words[2]);
    mLead = words.size() > 3 ? ParseStrict<std::int64_t>(words[3]) : 0;
    mNow = words.size() > 4 ? ParseStrict<std::int64_t>(words[4]) : mPassed;
    mDoubted = words.size() > 5 ? ParseStrict<std::int64_t>(words[5]) : 0;
    return true;
  }
  if (words[0] == "state") {
    for (const auto& [type, lasting] : LastingStates())
      if (lasting.name == words[1]) {
        mStates[type] = lasting.read(From(line, 2));
        return true;
      }
    return false;
  }
  if (words[0] != "captain") return false;
  if (line.ends_with(kShared)) {
    captain = &Of(line.substr(kCaptain.size(), line.size() - kCaptain.size() - kShared.size()));
    return true;
  }
  const auto text = [](const std::string& word) { return word == "-" ? "" : word; };
  captain = &Of(words[1]);
  captain->user = text(words[2]);
  captain->account = text(words[3]);
  captain->name = text(From(line, 4));
  return true;
}
bool World::LoadHis(Captain& captain, const std::string& line) {
  const auto words = Split(line, " ");
  if (words[0] == "login") {
    captain.logins.push_back({words[1], words[2], FromBase64(words[3]).value()});
    return true;
  }
  if (words[0] == "number") {
    captain.numbers[From(line, 2)] = ParseStrict<std::int64_t>(words[1]);
    return true;
  }
  if (words[0] == "given") {
    Line first = ReadLine(From(line, 1));
    LearnNamesIn(first.text);
    first.isKept = true;
    captain.given.push_back(first);
    return true;
  }
  const bool isSaid = words[0] == "said";
  if (!isSaid && words[0] != "posted") return false;
  const CommandEntry* entry = Named(words[isSaid ? 2 : 1]);
  if (!entry || (isSaid && !entry->body)) return false;
  const std::string body = entry->body ? EncodeKeptText(*entry->body, From(line, isSaid ? 3 : 2)) : "";
  if (!isSaid) {
    captain.posted.push_back({entry->command, body});
    return true;
  }
  auto record = MakeMessage(*entry->body);
  Decode(*entry->body, record.get(), body);
  captain.kept[{entry->command, ParseStrict<std::int64_t>(words[1])}] = record;
  return true;
}
}
