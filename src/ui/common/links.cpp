// Where links lead.
#include "core/doors/links.h"

#include <SDL2/SDL_misc.h>

#include "core/assets/resources.h"
#include "engine/lang/parse.h"
#include "engine/widgets/label.h"
#include "ui/common/QuickUI.h"
#include "ui/common/help.h"
#include "ui/common/widgets/small_widgets.h"
#include "ui/framework/touch.h"

// Follows a link according to how it begins: web pages go to the browser, texts under Datas/ to
// the help, and a positive number to a jump; the rest is ignored. Labels get there by a click
// component on their own scene object.
static bool IsPage(const std::string& link) {
  std::string start = link.substr(0, 8);
  for (char& letter : start) letter = char(std::tolower(static_cast<unsigned char>(letter)));
  return start.starts_with("http://") || start == "https://";
}

void OpenInBrowser(const std::string& url) {
  if (!IsPage(url)) return LogWarn(Ui, "not opened: no page");
  // A gOpenPage that is set takes the place of SDL, whose call returns 0 on success.
  const bool isOpen = gOpenPage ? gOpenPage(url) : SDL_OpenURL(url.c_str()) == 0;
  if (!isOpen) LogWarn(Ui, "no browser opens the page");
}

const QuickUI::Jump kJump{QuickUI_OpenURL, [](const Any& argument) { OpenInBrowser(QuickUI::TextIn(argument)); }};

void FollowLink(const std::string& link) {
  if (IsPage(link)) return OpenInBrowser(link);
  if (link.starts_with("Datas/")) return ShowHelp(Replace(ResourceManagerSubsystem::LoadText(link), "\\n", "\n"));
  int panel = 0;
  // "12_3" passes because 12 is above 0. This check also keeps words away from ParseStrict in
  // ShowQuickUI, which splits the whole link again.
  if (TryParse(Split(link, "_")[0], panel) && panel > 0) QuickUI::ShowQuickUI(link);
}

namespace {
struct LinkOpener : Component {
  void Open(const std::string& link) { FollowLink(link); }
};
}

void AddLinkClickEvevnt(Weak<Label> label) {
  if (!label) return;
  SceneObject& object = label->Object();
  object.GetOrAdd<BoxCollider>();
  object.GetOrAdd<OnClickLabelURL>().action = {&object.GetOrAdd<LinkOpener>(), &LinkOpener::Open};
  AttachUIButtonClickSound(&object);
}
