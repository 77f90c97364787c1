// How a channel reports a login, and what the game's login server gets of it. Channels differ in nothing else there, so
// that each is a row:
//   {.form = Json, .state = "Login", .parameters = {{"token", "token"}, {"uid", "userId"}}}
#pragma once
#include <optional>

#include "platform/connector.h"

struct LoginForm {
  enum Form {
    Json,
    Bars,
    Number,
    Anything
  } form = Json;                 // Bars: values between "|", by their place; the first is the state
  const char* state = "Login";   // 1: the player is in
  // From the login server's name to the report's. "@token" is what the platform's GetTokenID says, "@facebook" the
  // player's token of the social network, "@NAME" the service NAME.
  List<std::pair<const char*, const char*>> parameters;
  bool reportsMore = false;   // JSON without a state is about something else; with others it is a refusal
};

class ReportedLogin {
 public:
  explicit ReportedLogin(const LoginForm& form) : mForm(&form) {}
  std::optional<bool> Take(const std::string& content);   // whether he is in; none: it can't be read
  LoginParameters Parameters() const;
  std::string Value(const std::string& name) const;   // of the report; empty: it had none

 private:
  const LoginForm* mForm;
  std::map<std::string, std::string> mValues;   // kept until others come
};
