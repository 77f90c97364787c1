// The way into the war for the seas.
#pragma once

namespace TerritorialWarManager {
void ShowTerriotrialWarWnd();   // the page that fits how far it is
void ShowGuildMainWnd();        // the fleet's page; from there, what the war is about
}
