// The player's own country.
#include "../opener.h"
#include "data/tables/meta_data.h"
#include "tables/StdSLGCountry.h"
#include "world/country/DazuZaVareCountryDetailsUILogic.h"

// Opens the country details on row 1 of StdSLGCountry, looked up only when the opener runs.
static const Opener kCountry{"DazuZaVareCountryDetailsUILogic",
                             [] { Open<DazuZaVareCountryDetailsUILogic>(GetMetaData<StdSLGCountry>(1)); }};
