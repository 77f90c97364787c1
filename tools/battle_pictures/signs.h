/*
 * Declares two steps for a running battle, one that fills the screen with signs and one that
 * enlarges the small map.
 */
#pragma once

void ShowSigns();
void OpenChart();
