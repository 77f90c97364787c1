// Where the player has put the controls of the battle's screen. The client keeps that for each type of ship, with
// royales apart, and so does the server, whose word counts more.
#pragma once
#include <string>

#include "data/tables/meta_data.h"
#include "engine/scene/scene_object.h"

struct StdFightUILayout;

// Moves and scales what the player has moved and scaled; the rest stays.
void LoadLayout(const SceneObject& root, int shipType, bool isDiamondBattle);
void LoadAntiAircraftGunLayout(const SceneObject& root);   // its buttons stand where those of the guns do

std::string LayoutOf(const SceneObject& root);   // as it is stored
void KeepLayout(const std::string& layout, int shipType, bool isDiamondBattle);
int LastEditedShipType(bool isDiamondBattle, int otherwise);
void KeepLastEditedShipType(int shipType, bool isDiamondBattle);

// What a row's scale belongs to: the node, or one below it.
Weak<SceneObject> ScaledBy(const StdFightUILayout& row, const Weak<SceneObject>& node);
