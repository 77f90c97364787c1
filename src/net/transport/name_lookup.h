// Turns a host name into numeric addresses, on a thread of its own: that may take a minute.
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

 private:
  struct Answer {
    std::mutex lock;
    std::optional<std::vector<std::string>> addresses;
  };
  std::shared_ptr<Answer> mAnswer = std::make_shared<Answer>();   // the thread's too: nobody waits for it
};
