// Offers, counts and prices that a page asks for as it opens are asked for again when a lost line is back: a request
// may have changed them whose answer never came. So is what was answered while another page lay over it.
#pragma once
#include "net/codec/handlers.h"

void NoteQuestion(Command command, const std::string& body);   // if a page sends it as it opens
void NoteAnswer(Command message);                              // the pages that are shown hear it
void AskAgain();                                               // for the pages that are shown
