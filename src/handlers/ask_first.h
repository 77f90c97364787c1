// Before a touch takes money, goods or attempts that he can't have read about, or that a page had lit, he is asked.
#pragma once
#include "core/callback.h"
#include "engine/scene/scene_object.h"
#include "net/codec/registry.h"

bool MustAskFirst();                                       // what goes out now
bool AskFirst(Command command, const std::string& body);   // true: he is asked, and his yes sends it
Weak<SceneObject> PaysWith();                              // the button that he means, also by a yes

void AskWhetherToPay(const std::string& question, Callback pay, std::function<bool()> isDue);
bool IsAskedToPay();   // such a question stands open
