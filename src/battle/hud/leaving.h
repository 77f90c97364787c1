// Ways out of a battle. The client goes without waiting for the server's answer.
#pragma once

class SceneObject;

void LeaveAtOnce();
void OfferToLeave();   // a player is asked first; who only looks on has nothing to lose
// The button for who has no ship to steer (any more), with its mark: B of a gamepad presses it. In each frame.
void ShowWayOut(SceneObject& wayOut, bool isShown);
