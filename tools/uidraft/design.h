// Gives the nodes of a draft an arrangement that a designer could begin with.
#pragma once
#include "engine/assets/template_text.h"

void Design(TemplateNode& screen, bool isDialog);
