// Turns a host name into numeric addresses, beside all else: that may take a minute.
#pragma once
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

class NameLookup {
 public:
  explicit NameLookup(const std::string& name);             // a numeric address is its own answer, at once
  std::optional<std::vector<std::string>> Result() const;   // none: still looking; empty: there is no such name
  static constexpr int kAtATime = 16;                       // of all; a match names as many gateways

  struct Answer {
    std::mutex lock;
    std::optional<std::vector<std::string>> addresses;
  };

 private:
  std::shared_ptr<Answer> mAnswer = std::make_shared<Answer>();
};
