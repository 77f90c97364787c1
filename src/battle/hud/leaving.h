// Ways out of a battle. The client goes without waiting for the server's answer.
#pragma once
#include "core/callback.h"

class SceneObject;

void LeaveAtOnce();
void TellWhoHadLeft();   // as a battle begins: the server hadn't heard it, and has led him back
// It costs only who is afloat: if his ship has come back since he was asked, he is asked anew.
void AskToLeave(const std::string& question, const Callback& leave);
void OfferToLeave();   // a player is asked first; who only looks on has nothing to lose
// The button for who has no ship to steer (any more), with its mark: B of a gamepad presses it. In each frame.
void ShowWayOut(SceneObject& wayOut, bool isShown);
