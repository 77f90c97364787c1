// Turns one template into objects and boxes, word by word.
#pragma once
#include "engine/assets/box.h"
#include "engine/assets/template_text.h"
#include "engine/assets/templates.h"

// Finds the fragment that `use=` names.
using FindTemplate = const TemplateNode* (*)(std::string_view path);
std::unique_ptr<SceneObject> BuildTemplate(const TemplateNode& text, FindTemplate find);

const Dict<std::string, ComponentWord::Make>& ComponentWords();
