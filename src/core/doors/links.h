// Links in texts, "[url=...]", and pages in the player's browser.
#pragma once
#include <string>

#include "engine/lang.h"

class Label;

// A touched link opens a page, a text of the game ("Datas/Text/agreement"), or one of its screens: "12_abc" is quick
// panel 12 with the parameter abc.
void AddLinkClickEvevnt(Weak<Label> label);
void FollowLink(const std::string& link);

// Pages only: what doesn't begin with http:// or https:// is refused.
void OpenInBrowser(const std::string& url);
inline bool (*gOpenPage)(const std::string& url) = nullptr;   // none: the system's browser
