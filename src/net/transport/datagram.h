// The datagrams of reliable UDP: u16 connection id, then enciphered u16 tag, u16 check number, u8 command, padding, u32
// package number (not in front of a reliable packet), payload.
#pragma once
#include <optional>

#include "net/transport/tea.h"

enum UDPCommandType : std::uint8_t {
  UDP_CM_SYN = 10,
  UDP_SM_SYN2 = 11,
  UDP_CM_SYN2_ACK = 12,
  UDP_FIN = 20,
  UDP_FIN_ACK = 21,
  UDP_KEEP = 30,
  UDP_KEEP_ACK = 31,
  UDP_DATA = 50,
  KCP_DATA = 60,
};
constexpr std::size_t kLongestDatagram = 500;

// What one direction of a connection agreed on.
struct DatagramRoad {
  std::uint16_t id = 0, checkNumber = 0;
  TeaKey key{};
  std::uint32_t lastNumber = 0;   // sent, or accepted
};
struct Datagram {
  UDPCommandType command;
  std::string payload;
};

std::string WriteDatagram(DatagramRoad& road, UDPCommandType command, std::string_view payload);
std::optional<Datagram> ReadDatagram(DatagramRoad& road, std::string bytes);   // none: foreign, damaged or outdated

std::uint32_t RandomNumber();   // unpredictable: ids, check numbers and keys come from it
