// A great prize among what was drawn: she alone, as large as the screen allows.
#pragma once
#include "ui/reveals/SpecialGoodsBase.h"

class ShopSpecialGoodsUILogic : public SpecialGoodsBase {};
