// Times the codec beside libprotobuf on what the lobby sends at a login and on a battle.
#include <algorithm>
#include <chrono>
#include <cstdio>

#include "engine/lang/format.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "net/codec/codec.h"
#include "protoc/PROTO_ARENA_LOADING.pb.h"
#include "protoc/PROTO_ARENA_LOGIC.pb.h"
#include "protoc/PROTO_ITEM.pb.h"
#include "protoc/PROTO_ROLE.pb.h"
#include "protoc/PROTO_WARSHIP.pb.h"
#include "tests/fixtures/filled.h"

// Compares two codecs on the same random bodies, reading and writing, and prints microseconds for
// one body with the ratio of the two. Each Measure builds a Sample of kBodies bodies, has
// Microseconds time four steps over it and passes the results to Compare, which also adds them to
// gTotals. Total prints these sums for a group and clears them, so it must follow the measures of
// its own group and precede those of the next.
constexpr int kBodies = 50;

namespace {
// Many different bodies: a processor learns a single one by heart, as it never can at a true login.
template <class Ours, class Theirs>
struct Sample {
  List<std::string> bodies;

  explicit Sample(auto&& make) {
    for (int i = 0; i < kBodies; ++i) bodies.push_back(make());
  }
  // A fresh message is made for each body on both sides, so building and freeing it is part of the
  // time.
  void Read(bool ours) const {
    for (const std::string& body : bodies)
      if (ours)
        Decode<Ours>(body);
      else
        Theirs().ParseFromString(body);
  }
  // Makes steps that write, without the time for reading.
  auto Writer(bool ours) const {
    List<Ours> mine(bodies.size());
    List<Theirs> other(bodies.size());
    for (std::size_t i = 0; i < bodies.size(); ++i) {
      mine[i] = Decode<Ours>(bodies[i]);
      other[i].ParseFromString(bodies[i]);
    }
    // The closure owns the decoded messages, so it stays valid after Writer returns and can run
    // for many rounds. The written bytes are dropped.
    return [ours, mine = std::move(mine), other = std::move(other)] {
      if (ours)
        for (const Ours& message : mine) Encode(message);
      else
        for (const Theirs& message : other) message.SerializeAsString();
    };
  }
};
}

// The best of many rounds: other programs only ever add time.
static double Microseconds(auto&& step) {
  double best = 1e9;
  for (int round = 0; round < 30; ++round) {
    const auto start = std::chrono::steady_clock::now();
    step();
    best = std::min(best, std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start).count());
  }
  // Each step must handle exactly kBodies bodies: a best round of 500 us then means 10 us for one.
  return best / kBodies;
}

static double gTotals[2];   // ours, libprotobuf's
static void Compare(const char* what, double ours, double theirs) {
  gTotals[0] += ours;
  gTotals[1] += theirs;
  // The ratio is libprotobuf's time over ours, so above 1 ours is faster: 20 us against 50 us
  // prints 2.50x.
  std::printf("  %-22s %9.2f us   libprotobuf %9.2f us   %.2fx\n", what, ours, theirs, theirs / ours);
}

template <class Ours, class Theirs>
static void Measure(const char* what, const Sample<Ours, Theirs>& sample) {
  Compare(Format("{0}, read", what).c_str(), Microseconds([&] { sample.Read(true); }),
          Microseconds([&] { sample.Read(false); }));
  Compare(Format("{0}, write", what).c_str(), Microseconds(sample.Writer(true)), Microseconds(sample.Writer(false)));
}

static void Total(const char* what) {
  std::printf("%s: %.1f us, libprotobuf %.1f us, %.2fx\n\n", what, gTotals[0], gTotals[1], gTotals[1] / gTotals[0]);
  gTotals[0] = gTotals[1] = 0;
}

// Without a seed of its own it starts alike in every run, so the order of the calls in main
// decides which bodies are made.
static std::mt19937 gRandom;
template <class Message>
static std::string OneOf() {
  return Filled(SchemaOf<Message>(), gRandom);
}
template <class Entry>
static std::string ListOf(int count, int field = 1) {
  std::string out;
  // Writes each entry with its length under the same field number, which is how protobuf encodes a
  // repeated message field. The result is itself a body of the message that holds the list.
  for (int i = 0; i < count; ++i) PutCounted(out, field, OneOf<Entry>());
  return out;
}

template <class Ours, class Theirs>
static void Measure(const char* what, auto&& make) {
  // Ours and Theirs cannot be deduced from a maker, so this call, without explicit types, reaches
  // the overload that takes a Sample and does not call itself.
  Measure(what, Sample<Ours, Theirs>(make));
}

static void MeasureLogin() {
  Measure<PROTO_ROLE::TSM_ROLE_INFO, protoc::PROTO_ROLE::TSM_ROLE_INFO>(
      "role", [] { return OneOf<PROTO_ROLE::TSM_ROLE_INFO>(); });
  Measure<PROTO_ITEM::TSM_ITEM_PACK, protoc::PROTO_ITEM::TSM_ITEM_PACK>(
      "500 items", [] { return ListOf<PROTO_ITEM::TCltItemInfo>(500); });
  Measure<PROTO_WARSHIP::TSM_WARSHIP_LIST, protoc::PROTO_WARSHIP::TSM_WARSHIP_LIST>(
      "100 ships", [] { return ListOf<PROTO_WARSHIP::TWarshipData>(100); });
  Total("Lobby login");
}

static void MeasureBattle() {
  using namespace PROTO_ARENA_LOADING;
  Measure<TSM_LOADING_INFO, protoc::PROTO_ARENA_LOADING::TSM_LOADING_INFO>(
      "20 players", [] { return OneOf<TSM_LOADING_INFO>() + ListOf<ArenaPlayer>(18, 5); });
  Measure<PROTO_ARENA_LOGIC::TSM_MOVE, protoc::PROTO_ARENA_LOGIC::TSM_MOVE>(
      "a ship's move", [] { return OneOf<PROTO_ARENA_LOGIC::TSM_MOVE>(); });
  Total("Battle state");
}

int main() {
  MeasureLogin();
  MeasureBattle();
}
