// How single texts look in editions for other countries, where words are longer.
#pragma once
#include "data/tables/meta_data.h"

struct StdOverseas;

namespace GameUtil {
Row<StdOverseas> GetOverseasData(const std::string& contentID);   // of a text's key; none: it looks as everywhere
}
