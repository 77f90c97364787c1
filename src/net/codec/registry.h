// Which body each command of the servers and of the client carries.
#pragma once
#include <memory>
#include <span>

#include "net/codec/message.h"

enum class Direction : std::uint8_t { FromServer, ToServer };

struct CommandEntry {
  Direction direction;
  Command command;
  const char* name;                   // "PROTO_ROLE.SM_EXP"
  const Schema* body;                 // none: the command has no body
  bool isPaid = false;                // it takes money, goods or attempts
  std::span<const Command> answers;   // which tell him what he got for it; none: he only hears what was taken
};
std::span<const CommandEntry* const> AllCommands();   // by direction, module and number
std::span<const Schema* const> AllMessages();         // also those of no command
const CommandEntry* FindCommand(Direction direction, Command command);
bool IsAnswerTo(Command paid, Command message);             // one of its answers, or any refusal
std::string NameOf(Direction direction, Command command);   // for logs: "11 4 PROTO_ROLE.SM_EXP"

// A message of any type, as it travels from a session to the handlers. Empty when its command has no body.
class AnyMessage {
 public:
  AnyMessage() = default;
  AnyMessage(const Schema& schema, std::shared_ptr<void> record) : mSchema(&schema), mRecord(std::move(record)) {}
  template <class Message>
  AnyMessage(Ref<Message> message) : mSchema(&SchemaOf<Message>()), mRecord(message.Share()) {}
  explicit operator bool() const { return mRecord != nullptr; }
  const Schema* Type() const { return mSchema; }
  const void* Get() const { return mRecord.get(); }
  template <class Message>
  Ref<Message> As() const {   // none for another type
    return Ref<Message>(mSchema == &SchemaOf<Message>() ? std::static_pointer_cast<Message>(mRecord) : nullptr);
  }

 private:
  const Schema* mSchema = nullptr;
  std::shared_ptr<void> mRecord;
};

// Any thread. Damaged bytes throw GameError; a command without a known body gives an empty message.
AnyMessage DecodeBody(Direction direction, Command command, std::string_view bytes);

// For generated sources: what one of them adds.
struct MessageTables {
  std::span<const CommandEntry> commands;
  std::span<const Schema* const> messages;
};
