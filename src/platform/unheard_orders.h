// Orders that a store may have taken without a word. This machine keeps them until it has said yes or no, or until
// their captain has read that he may have paid, however often the client ends before that.
#pragma once

struct Purchase;

bool KeepOrder(const Purchase& purchase);     // before the store gets it; false: the disk is full
void ForgetOrder(const Purchase& purchase);   // it has answered
