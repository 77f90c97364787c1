// Messages to bytes and back, in the proto2 encoding.
#pragma once
#include "net/codec/message.h"

std::string Encode(const Schema& schema, const void* message);
void Decode(const Schema& schema, void* message, std::string_view bytes);   // throws GameError on damaged bytes

template <class Message>
std::string Encode(const Message& message) {
  return Encode(SchemaOf<Message>(), &message);
}
template <class Message>
Message Decode(std::string_view bytes) {
  Message message;
  Decode(SchemaOf<Message>(), &message, bytes);
  return message;
}
