/*
 * Ties both screens to the frames they are built from.
 */
#include "match/preparation/BattleChangeShipUILogic.h"

const TemplateOf<BattleChangeShipUILogic> kTemplate{"BattleChangeShip/BattleChangeShipFrame"};
const TemplateOf<ChangeShipChooseUILogic> kChoice{"BattleChangeShip/ChangeShipChooseFrame"};
