// A program of the publisher's that asks the player to log in or to pay, in windows of its own. It ends when he has
// answered. The service "helper" names it.
#pragma once
#include <functional>
#include <string>

#include "engine/device/web_requests.h"

class TesmirOAuthInterface {
 public:
  enum State { None, Success, DeserializeError, Cancel };
  struct Message {
    int type = 0;   // 1: a login, 2: a payment
    State state = DeserializeError;
    std::string uid, token, orderNumber, transactionId, extra;
  };
  using Heard = std::function<void(const Message&)>;

  // Its words: NAME=VALUE, encoded. False: it couldn't be started.
  bool Login(const std::string& state, Heard heard) { return Start(1, {{"STATE", state}}, std::move(heard)); }
  bool Recharge(const FormFields& order, Heard heard) { return Start(2, order, std::move(heard)); }

 private:
  static bool Start(int type, const FormFields& words, Heard heard);
};
std::string EncodeTesmirOAuthParameter(const std::string& text);
List<TesmirOAuthInterface::Message> TakeMessages(std::string& bytes);   // whole ones; the rest stays
