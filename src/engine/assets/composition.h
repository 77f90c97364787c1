// How whole screens are composed from what their templates list: page heads, side panels, dialogs with their buttons.
#pragma once
#include "engine/assets/template_making.h"

bool InHead(const TemplateNode& text);   // of a page
void ComposePage(Making& page, const List<const TemplateNode*>& texts);
void ComposePopup(Making& popup, const List<const TemplateNode*>& texts);
