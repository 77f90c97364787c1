// Every message of the system, filled with values: there and back, beside protoc, cut short, and damaged.
#include <gtest/gtest.h>
#include <malloc.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/lang.h"
#include "engine/lang/parse.h"
#include "net/codec/codec.h"
#include "net/codec/registry.h"
#include "net/codec/schema.h"
#include "tests/fixtures/filled.h"

// These tests push a body for each registered message through the codec and compare what comes out
// with what went in. The bodies come from Filled, which writes them without the codec, so a
// mistake in Encode can't hide behind the same mistake in Decode. ThereAndBack is the path that
// most tests share: it makes an empty message, decodes into it and encodes it again. Other tests
// hand the result to protoc, cut or damage the input, or weigh the memory that a decoded message
// takes.
static std::string ThereAndBack(const Schema& schema, std::string_view bytes) {
  const std::shared_ptr<void> message = MakeMessage(schema);
  Decode(schema, message.get(), bytes);
  return Encode(schema, message.get());
}

TEST(AllMessages, KeepTheirBytes) {
  // A generator without a seed gives the same numbers in each run, so a failure can be repeated.
  std::mt19937 random;
  EXPECT_GT(AllMessages().size(), 4000u);
  for (const Schema* schema : AllMessages()) {
    const std::string bytes = Filled(*schema, random);
    EXPECT_EQ(ThereAndBack(*schema, bytes), bytes) << schema->name;
  }
}

TEST(AllMessages, CutShortGiveTheFieldsBeforeTheCutOrNothing) {
  std::mt19937 random;
  for (const Schema* schema : AllMessages()) {
    // A cut at 0 is an end too: an empty body is a message without fields, not a damaged one.
    std::set<std::size_t> ends{0};
    const std::string bytes = Filled(*schema, random, ends);
    // Each cut decodes the whole start again, so the work grows with the square of the size; the
    // limit of 3000 keeps large messages affordable.
    for (std::size_t cut = 0; cut < std::min<std::size_t>(bytes.size(), 3000); ++cut) {
      const std::string_view start = std::string_view(bytes).substr(0, cut);
      // The result may be longer than the start, because required numbers are written even when
      // they were cut off: 08 07 can come back as 08 07 10 00. The ends inside a nested record
      // don't count, since the length in front of the record promises more bytes.
      if (ends.contains(cut))
        EXPECT_TRUE(ThereAndBack(*schema, start).starts_with(start)) << schema->name << cut;
      else
        EXPECT_THROW(ThereAndBack(*schema, start), GameError) << schema->name << cut;
    }
  }
}

// One message with every other one inside, so that protoc runs twice and not 8,000 times.
struct Wrapper {
  std::string schema = "syntax = \"proto2\";\n", bytes;

  Wrapper() {
    std::set<std::string> files;
    std::string fields;
    std::mt19937 random;
    // Raised before its first use, so fields start at 1; 0 is no valid field number. PutCounted
    // below must use the same number as the line of schema just added.
    std::uint16_t number = 0;
    for (const Schema* message : AllMessages()) {
      const std::string name = message->name;
      // The part before the dot names the .proto file, and the set keeps one import for each
      // however many messages it holds.
      files.insert(name.substr(0, name.find('.')));
      // The leading dot makes protoc look the name up from the outermost scope.
      fields += Format("  optional .{0} f{1} = {1};\n", name, ++number);
      // The bytes pass through the codec first, so that protoc judges what Encode writes and not
      // what Filled wrote.
      PutCounted(bytes, number, ThereAndBack(*message, Filled(*message, random)));
    }
    for (const std::string& file : files) schema += Format("import \"{0}.proto\";\n", file);
    schema += "message All {\n" + fields + "}\n";
  }
};

static std::string ReadAll(const std::filesystem::path& path) {
  std::ifstream file(path, std::ios::binary);
  return {std::istreambuf_iterator<char>(file), {}};
}

TEST(AllMessages, AreWhatProtocReadsAndWrites) {
  if (std::system("protoc --version > /dev/null 2>&1")) GTEST_SKIP() << "protoc isn't installed";
  // The process number keeps runs at the same time out of each other's folders.
  const auto folder = std::filesystem::temp_directory_path() / Format("codec_test_{0}", getpid());
  std::filesystem::create_directory(folder);
  const Wrapper wrapper;
  // Both streams are temporaries that close at the end of their statement, so the files are
  // complete before the command reads them.
  std::ofstream(folder / "all.proto") << wrapper.schema;
  std::ofstream(folder / "in", std::ios::binary) << wrapper.bytes;
  // Bytes become text and text becomes bytes again; the second protoc runs only if the first
  // succeeded, and adds its complaints to the same log.
  const std::string command = Format(
      "cd {0} && protoc -I. -I{1}/messages --decode=All all.proto < in > text 2> log &&"
      " protoc -I. -I{1}/messages --encode=All all.proto < text > out 2>> log",
      folder.string(), SCHEMA_DIR);
  EXPECT_EQ(std::system(command.c_str()), 0) << ReadAll(folder / "log").substr(0, 2000);
  // EXPECT_TRUE on a comparison, unlike EXPECT_EQ, doesn't print both bodies when they differ.
  EXPECT_TRUE(ReadAll(folder / "out") == wrapper.bytes);
  // In its text protoc shows a field that the schema lacks by number, while a known field has a
  // name, which can't begin with a digit. Nested fields are indented, hence the Trim.
  for (const std::string& line : Split(ReadAll(folder / "text"), "\n")) {
    const std::string_view text = Trim(line);
    EXPECT_FALSE(!text.empty() && std::isdigit(text[0])) << "protoc doesn't know the field: " << text;
  }
  std::filesystem::remove_all(folder);
}

// Damages a good body here and there, or makes one up.
static std::string Damaged(const Schema& schema, std::mt19937& random) {
  // Three in four start from a good body; the rest are 0 to 199 zero bytes, which the loop below
  // overwrites.
  std::string bytes = random() % 4 ? Filled(schema, random) : std::string(random() % 200, '\0');
  // A filled body can't begin with a zero byte, because its first byte belongs to a key and field
  // numbers start at 1. The test must come before the loop, which changes the bytes.
  const bool isMadeUp = bytes.starts_with('\0');
  for (char& byte : bytes)
    if (isMadeUp || random() % 30 == 0) byte = static_cast<char>(random() >> random() % 8);
  return bytes;
}

TEST(AllMessages, RandomBodiesAreReadOrRefused) {
  std::mt19937 random;
  int read = 0, refused = 0;
  for (int i = 0; i < 100000; ++i) {
    const Schema& schema = *AllMessages()[random() % AllMessages().size()];
    const std::string bytes = Damaged(schema, random);
    try {
      const std::string once = ThereAndBack(schema, bytes);
      ++read;
      // Compared with the first result and not with the damaged input, which may be readable and
      // still be written differently, as with a missing required number. What the codec wrote
      // itself must come back unchanged.
      EXPECT_TRUE(ThereAndBack(schema, once) == once) << schema.name;
    } catch (const GameError&) {
      ++refused;
    }
  }
  // Both counts must be large, or the test would exercise just one of the two outcomes.
  EXPECT_GT(read, 10000);
  EXPECT_GT(refused, 10000);
}

static std::size_t MemoryInUse() {
  // glibc counts blocks from its heap and blocks mapped on their own separately; large lists may
  // be in either.
  const struct mallinfo2 info = mallinfo2();
  return info.uordblks + info.hblkhd;
}

// The smallest body with something in each list and record, down to a depth.
static std::string Smallest(const Schema& schema, int depth) {
  // Records can contain themselves, so the depth is what ends the recursion. At depth 0 the body
  // is empty, and an entry for a field below 16 takes just two bytes, its key and a length of 0.
  std::string out;
  for (const Field& field : schema.fields)
    if (depth > 0 && (field.kind == Kind::Record || field.rule == Rule::Repeated))
      PutCounted(out, field.Number(), field.record ? Smallest(*field.record, depth - 1) : "");
  return out;
}

TEST(AllMessages, TakeAtMostAHundredTimesTheirBytes) {
  for (const Schema* schema : AllMessages())
    for (const Field& field : schema->fields)
      for (int depth = 0; depth < 3 && field.rule == Rule::Repeated; ++depth) {
        // Tiny entries are the worst case: at two bytes each, 20000 bytes hold 10000 records,
        // which together must stay below 2,000,000 bytes of memory.
        const std::string entry = field.record ? Smallest(*field.record, depth) : "";
        std::string bytes;
        while (bytes.size() < 20000) PutCounted(bytes, field.Number(), entry);
        // Taken after the body is built, so that only the message counts. It is declared outside
        // the try block and so still holds its memory at the check.
        const std::size_t before = MemoryInUse();
        const std::shared_ptr<void> message = MakeMessage(*schema);
        try {
          Decode(*schema, message.get(), bytes);
        } catch (const GameError&) {   // what was read until then is still there
        }
        EXPECT_LT(MemoryInUse() - before, 100 * bytes.size()) << schema->name << ' ' << field.name;
      }
}
