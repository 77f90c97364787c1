// While a payment has no answer, no other one goes out: requests that schema/registry.txt marks as paid ask here first.
#pragma once
#include "engine/lang.h"
#include "net/codec/registry.h"

// True for what isn't marked; else he reads or is asked why not.
bool MayPay(Command command, const std::string& body);
bool MustWait();   // for the last answer, and he reads so: he can't decide yet about what it brings
inline Notification<Command> OnPaymentSent;   // perhaps long after his touch, as he is asked first
