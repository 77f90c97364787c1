// What a ship is fitted with and painted in.
#include "data/global/player/feature_ids.h"
#include "data/global/ships/ship_skills.h"
#include "ui/common/lobby_entries.h"
using namespace FunctionPreviewHelper;
using enum RedPontStateController::ERedPonntState;

const LobbyEntry kEntries[]{
    {"SkillButton", "ID_Skill", "SkillUILogic", JiNeng, {.abroad = 7, .hasNews = HasSkillNews, .seen = eJiNeng}},
    {"PaintingButton", "ID_Paint", "ShipPaintingUILogic", TuZhuang, {.abroad = 9}},
};
