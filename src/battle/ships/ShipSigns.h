// What the others see over a ship besides her name and hit points. Skills and messages set it; the bar over her shows
// it.
#pragma once

struct ShipSigns {
  bool isRallyPoint = false;   // her enemies are to fire at her first
  double firedAt = -100;       // by the game's clock, like the next
  double ghostEnds = 0;        // until then the bar counts down the ghost's time
  float ghostSeconds = 1;      // that it lasts altogether

  void UpdateGhostShipState(double now, float secondsLeft, float seconds) {
    ghostEnds = now + secondsLeft;
    ghostSeconds = seconds > 0 ? seconds : 1;
  }
};
