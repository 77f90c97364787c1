// Names that the servers have made up and kept, each in two languages: everybody reads them in his own. Those that
// players typed stay as they are.
#pragma once
#include <functional>

#include "engine/lang/list.h"
#include "net/codec/registry.h"

namespace standin {
// Beside whoever makes them up: `const MadeNames kShips{[] { return List<std::string>{"白浪|Whitecap"}; }};`
struct MadeNames {
  explicit MadeNames(List<std::string> (*all)());
};
void LearnNamesIn(const std::string& text);   // each "$(Chinese|English)" of a scenario

// The same one in the other language: whoever looks for somebody types the name that he has read.
std::string InOtherLanguage(std::string_view name);

using SayName = std::function<std::string(std::string_view name)>;   // in the reader's language
std::string WithNamesSaid(const Schema& schema, std::string_view record, const SayName& say);
// A record whose texts hold others: `const NamesWithin kLines{SchemaOf<ChatMessage>(), WithSpeaker};`
struct NamesWithin {
  NamesWithin(const Schema& schema, std::string (*withNames)(std::string_view record, const SayName& say));
};

// The message as he reads it.
std::string WithNamesIn(bool english, Command command, std::string_view body,
                        const std::function<bool(const std::string& name)>& isTyped);
}
