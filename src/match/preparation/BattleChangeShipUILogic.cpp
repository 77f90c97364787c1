#include "match/preparation/BattleChangeShipUILogic.h"

const TemplateOf<BattleChangeShipUILogic> kTemplate{"BattleChangeShipFrame"};
const TemplateOf<ChangeShipChooseUILogic> kChoice{"ChangeShipChooseFrame"};
