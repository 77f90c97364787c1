// Reserved for what a country is born with. The rules have no such bonuses: nothing opens it, and it shows nothing.
#pragma once
#include "ui/framework/screen.h"

class DazuZaVareInbornUILogic : public Screen {};
class DazuZaVareInbornInfo : public UIBase {};
