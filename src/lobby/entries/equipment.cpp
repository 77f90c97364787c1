// What a ship is painted in.
#include "data/tables/feature_ids.h"
#include "data/tables/switch_ids.h"
#include "ui/common/lobby_entries.h"
using namespace FunctionPreviewHelper;

// A single button for painting, which asks for a rank and, abroad, for the switch of that part.
const LobbyEntry kPaints{"PaintingButton",
                         "ID_Paint",
                         "ShipPaintingUILogic",
                         TuZhuang,
                         {.needsRank = true, .abroad = FunctionSwitch::Paints}};
