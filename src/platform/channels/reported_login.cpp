// Reads reports. Their values are accounts and tokens: no log has them.
#include "platform/channels/reported_login.h"

#include <nlohmann/json.hpp>

#include "core/device/services.h"
#include "core/doors/sharing.h"
#include "engine/lang.h"
#include "engine/lang/json.h"
#include "engine/lang/parse.h"
#include "platform/channels/phone_stores.h"
#include "platform/native_class.h"
using nlohmann::json;

// Turns what a channel's login report says into yes, no or "can't be read", and keeps the report's
// values for the login server. Take picks the reading by the form of the row: Bars and Json also
// fill mValues, while Number and Anything leave it empty. Parameters then walks the same row and
// gets each value from mValues, the platform, the social network or a service. So it has the
// report's values only after a Take that stored them.
static std::optional<bool> State(const std::string& text) {
  int state = 0;
  // Only 0 and 1 are states: "2", "-1" and "abc" all give none.
  if (!TryParse(text, state) || state < 0 || state > 1) return std::nullopt;
  return state == 1;
}
std::optional<bool> ReportedLogin::Take(const std::string& content) {
  if (mForm->form == LoginForm::Anything) return true;
  if (mForm->form == LoginForm::Number) return State(std::string(Trim(content)));
  if (mForm->form == LoginForm::Bars) {
    const List<std::string> parts = Split(content, "|");
    const auto isIn = State(parts[0]);
    // With "1|abc|u7" there are three parts, so a row that asks for place 3 makes the report
    // unreadable. This is checked before anything is stored, so that a report cut short leaves the
    // earlier values whole. Sources with "@" don't come from the report and aren't counted.
    for (const auto& [name, source] : mForm->parameters)
      if (isIn == true && *source != '@' && std::size_t(ParseOrZero(source)) >= parts.size()) return std::nullopt;
    if (isIn == true)
      for (std::size_t i = 1; i < parts.size(); ++i) mValues[ToText(i)] = parts[i];
    return isIn;
  }
  const json report = ParseJson(content);
  if (!report.is_object() || (mForm->reportsMore && !report.contains(mForm->state))) return std::nullopt;
  const std::string state = PlainText(report.value(mForm->state, json()));
  int number = 0;
  const auto isIn = TryParse(state, number) ? State(state) : false;   // whatever is no number, he isn't in
  // Asks whether the state could be read, not whether he is in: a report with state 0 leaves its
  // values here too.
  if (isIn)
    for (const auto& [name, value] : report.items()) mValues[name] = PlainText(value);
  return isIn;
}

std::string ReportedLogin::Value(const std::string& name) const {
  const auto value = mValues.find(name);
  return value == mValues.end() ? "" : value->second;
}
LoginParameters ReportedLogin::Parameters() const {
  LoginParameters parameters;
  for (const auto& [name, source] : mForm->parameters)
    parameters[name] = source == std::string("@token")      ? kNativeStore.Ask<std::string>("GetTokenID")
                       : source == std::string("@facebook") ? SocialNetwork::Token()
                       : *source == '@'                     ? Services::Value(source + 1)
                                                            : Value(source);
  return parameters;
}
