// Prints a message's names and values: decode MODULE COMMAND [sent] < BODY. "sent" is for what the client sends.
#include <cstdio>
#include <iostream>
#include <iterator>

#include "engine/lang/parse.h"
#include "tools/decode/show_message.h"

int main(int count, char** words) {
  if (count < 3) {
    std::fprintf(stderr, "usage: decode MODULE COMMAND [sent] < BODY\n");
    return 1;
  }
  const Direction direction = count > 3 ? Direction::ToServer : Direction::FromServer;
  const Command command{ParseOrZero<std::uint8_t>(words[1]), ParseOrZero<std::uint8_t>(words[2])};
  const std::string body(std::istreambuf_iterator<char>(std::cin), {});
  std::cout << "# " << NameOf(direction, command) << "\n" << ShowMessage(direction, command, body);
}
