// The base of pop-ups.
#include "ui/common/PopUp.h"

PopUp::PopUp() = default;
PopUp::~PopUp() = default;
