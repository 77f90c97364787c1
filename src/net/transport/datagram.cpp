// Writing and checking datagrams.
#include "net/transport/datagram.h"

#include <random>

#include "net/transport/byte_util.h"

// Packs payloads into enciphered datagrams and unpacks them. Both ways go by a DatagramRoad, whose
// id stays readable in front while the rest is enciphered in blocks of 8 bytes. Reading checks id,
// check number and package number in turn, and remembers the last.
constexpr std::size_t kIdSize = 2, kHeadSize = 7, kNumberSize = 4, kBlock = 8;
constexpr std::uint16_t kPaddingBits = 7;

std::uint32_t RandomNumber() {
  thread_local std::random_device device;
  return device();
}

std::string WriteDatagram(DatagramRoad& road, UDPCommandType command, std::string_view payload) {
  const std::size_t numberSize = command == KCP_DATA ? 0 : kNumberSize;
  // All behind the id must fill whole blocks: 10 bytes of UDP_DATA make 5 + 4 + 10 = 19, so
  // padding of 5 brings it to 24.
  const std::size_t padding = (kBlock - (kHeadSize - kIdSize + numberSize + payload.size()) % kBlock) % kBlock;
  std::string bytes;
  ByteUtil::Append<std::uint16_t>(bytes, road.id);
  // The low three bits of the tag carry the padding length, the others are random.
  ByteUtil::Append<std::uint16_t>(bytes, static_cast<std::uint16_t>((RandomNumber() & ~kPaddingBits) | padding));
  ByteUtil::Append<std::uint16_t>(bytes, road.checkNumber);
  ByteUtil::Append<std::uint8_t>(bytes, command);
  for (std::size_t i = 0; i < padding; ++i) bytes += static_cast<char>(RandomNumber());
  if (numberSize) ByteUtil::Append<std::uint32_t>(bytes, ++road.lastNumber);
  bytes += payload;
  TeaEncrypt(road.key, bytes, kIdSize);
  return bytes;
}

std::optional<Datagram> ReadDatagram(DatagramRoad& road, std::string bytes) {
  if (bytes.size() < kHeadSize || (bytes.size() - kIdSize) % kBlock != 0) return {};
  if (ByteUtil::ReadAt<std::uint16_t>(bytes, 0) != road.id) return {};
  TeaDecrypt(road.key, bytes, kIdSize);
  if (ByteUtil::ReadAt<std::uint16_t>(bytes, 4) != road.checkNumber) return {};
  const auto command = static_cast<UDPCommandType>(bytes[6]);
  std::size_t start = kHeadSize + (ByteUtil::ReadAt<std::uint16_t>(bytes, 2) & kPaddingBits);
  if (command != KCP_DATA) {
    // The padding length may point past the end: in 10 bytes, padding of 7 gives a start of 14.
    if (bytes.size() < start + kNumberSize) return {};
    const auto number = ByteUtil::Read<std::uint32_t>(bytes, start);
    // Numbers start at 1 and must grow, so a doubled or overtaken datagram is dropped.
    if (number <= road.lastNumber) return {};
    road.lastNumber = number;
  }
  if (bytes.size() < start) return {};
  return Datagram{command, bytes.substr(start)};
}
