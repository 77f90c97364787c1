// What the adviser says of a ship: how far each way to make her stronger has been gone, and which lags behind.
#pragma once
#include "data/tables/meta_data.h"
#include "engine/lang.h"

class AWarship;
struct StdAdviserStrongContent;
struct StdAdviserStrongTap;

inline namespace GlobalDatas {
enum AdviserGroup { Adviser_Strength = 1, Adviser_Resources };    // `Tap`
List<Row<StdAdviserStrongTap>> AdviserTabs(AdviserGroup group);   // those that the player may use come first
bool IsAdviserTabOpen(const StdAdviserStrongTap& tab);

float GetProgress(const AWarship& ship, const StdAdviserStrongContent& entry);   // about 0 to 1
bool LagsBehind(const AWarship& ship, const StdAdviserStrongContent& entry);     // below its aim, and can be raised
// The one tab to begin with: the first whose first entry lags behind. None: nothing does, or it isn't open yet.
Row<StdAdviserStrongTap> RecommendedTab(const AWarship& ship);
}
