// Reads the festival's screen from its file.
#include "data/global/activities/navigation.h"

#include <nlohmann/json.hpp>

#include "core/assets/resources.h"
#include "core/lookups/feature_switches.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/red_points.h"
#include "data/global/records.h"
#include "engine/lang.h"
#include "engine/lang/json.h"
#include "messages/PROTO_ACTIVITY.h"
using nlohmann::json;

// Turns the JSON text of the festival's screen into plain structs, once, and answers from them
// which resources a button has and whether the screen or its buttons deserve attention. Read is
// the base of it: a key that is absent or null leaves the value as it was, so the defaults in the
// structs stay in force. Vectors are read axis by axis through the same function, so one that
// gives just x keeps its other defaults. A value of the wrong type throws, which
// GetActivityNavigationData has to deal with.
template <class T>
static void Read(const json& object, const char* key, T& value) {
  const auto found = object.find(key);
  if (found == object.end() || found->is_null()) return;
  if constexpr (std::is_same_v<T, glm::vec2> || std::is_same_v<T, glm::vec3>) {
    const char* const axes[] = {"x", "y", "z"};
    for (int i = 0; i < T::length(); ++i) Read(*found, axes[i], value[i]);
  } else {
    found->get_to(value);
  }
}

static ActivityNavigationButtonData ReadButton(const json& object) {
  ActivityNavigationButtonData button;
  Read(object, "ActivityID", button.ActivityID);
  Read(object, "JumpTo", button.JumpTo);
  Read(object, "Partical", button.Partical);
  Read(object, "ButtonName", button.ButtonName);
  Read(object, "BGName", button.BGName);
  Read(object, "ButtonPos", button.ButtonPos);
  Read(object, "BGPos", button.BGPos);
  Read(object, "BGSize", button.BGSize);
  Read(object, "TitleScale", button.TitleScale);
  // An entry that isn't a string becomes an empty one instead of being dropped, so that the others
  // keep their positions.
  for (const json& resource : object.value("FunctionResources", json::array()))
    button.FunctionResources.push_back(resource.is_string() ? resource.get<std::string>() : "");
  return button;
}

ActivityNavigationData ReadActivityNavigation(const std::string& text) {
  ActivityNavigationData data;
  const json object = ParseJson(text);
  Read(object, "ThemeID", data.ThemeID);
  Read(object, "ThemeName", data.ThemeName);
  Read(object, "EndTime", data.EndTime);
  Read(object, "IsActivityOpen", data.IsActivityOpen);
  // The first entry is spelled out as a pair to fix the type for the braced ones after it.
  for (const auto& [key, value] : {std::pair("BGName", &data.BGName),
                                   {"ActivityPic", &data.ActivityPic},
                                   {"ActivityJumpTo", &data.ActivityJumpTo},
                                   {"ShopJumpTo", &data.ShopJumpTo},
                                   {"Shop1JumpTo", &data.Shop1JumpTo},
                                   {"RankJumpTo", &data.RankJumpTo},
                                   {"Rank1JumpTo", &data.Rank1JumpTo}})
    Read(object, key, *value);
  for (const json& button : object.value("ButtonList", json::array())) data.ButtonList.push_back(ReadButton(button));
  return data;
}

const ActivityNavigationData& GetActivityNavigationData() {
  static std::optional<ActivityNavigationData> data;
  if (!data) {
    data.emplace();   // a damaged file isn't read again
    // The result is assigned after the whole text was read, so if reading throws, the defaults
    // remain and not a half-filled screen.
    Guard("the festival's screen",
          [] { data = ReadActivityNavigation(ResourceManagerSubsystem::LoadText("Datas/ActivityNavigationData")); });
  }
  return *data;
}
List<std::string> GetActivityFunctionResources(int id) {
  for (const ActivityNavigationButtonData& button : GetActivityNavigationData().ButtonList)
    if (button.ActivityID == id) return button.FunctionResources;
  return {};
}

bool IsNavigationDue() {
  constexpr int kNavigation = 90000;
  // The entry must be within its show time and the audit switch must be off.
  return IsInShowTime(Datas<Activities>().GetActivityEntryByActivityId(kNavigation)) && !AuditIsOpen();
}
bool HasNavigationNews() {
  return AnyOf(GetActivityNavigationData().ButtonList, [](auto& button) {
    // The button gives just an id; the type that IsRedPoint needs comes from the activity's entry.
    // A button whose activity has no entry adds no news.
    const auto activity = Datas<Activities>().GetActivityEntryByActivityId(button.ActivityID);
    return activity && IsRedPoint(activity->type, button.ActivityID);
  });
}
